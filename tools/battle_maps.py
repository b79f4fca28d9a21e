#!/usr/bin/env python3
"""Makes the scenes of battle maps from their plans, and checks these. Run mini_maps.py afterwards. With "check" it only
tells whether the scenes still are what the plans make.

A letter is a cell of 4 units, row A is farthest from the player:
  > < v ^  road and its direction   +  two roads     =  road over water, to the right   |  downwards
  #  platform     o  ground cell    G  gate          B  base     ~  water     t  trees and so on     .  free
"""
import json
import math
import pathlib
import random
import sys

SCENES = pathlib.Path(__file__).parent.parent / "assets/bundles/scene"
ROAD, ARROWS = "><v^+=|", {">": 90, "=": 90, "<": 270, "v": 180, "|": 180, "^": 0}
CAMERA = {"name": "Main Camera", "position": [0.6, 40.91, -36.42], "angles": [49.4, 0, 0], "Camera": {"fieldOfView": 29.5}, "CameraZoomControl": {}}
DRY, LUSH, WET = "grass=B7A765;earth=8A6248", "grass=8FB56E;beach=EBD2A0", "grass=7F9A84"
NIGHT = {"sun": "A9C4FF", "strength": 1.1, "sky": "5A74B4", "ground": "3E4A70", "fog": "22345C"}
CLOUDS = {"_speed": 0.4, "_randomIntensity": 0.12}  # they pass before the sun
AUTUMN = {"colors": "leaf=autumn;leafLight=E3AE6B"}
WHOLE = [(-12, 1, 1.4, 1.3), (13, 2, 1.25, 1.35), (0, -1, 1.5, 1.3)]  # islands: x, z, and their scales

# Levels on which every map has the same trouble
UNDER_FIRE, HIGH_WATER = range(10, 17), range(10, 17)

MAPS = {
    4: dict(about="Customs Quay: two gates, whose roads meet in the middle.", plan="""
        G . # o # # o # . G
        > > > > v < < < < <
        o t o . v o o o o t
        t # t # > > > > B B
        . . . . o o o o B B""", ways={"A0 B0 B4 D4 D7": 41, "A9 B9 B4 D4 D7": 45}, teaches=True,
        props={"C1": "crates", "C9": "crates", "D0": ("house", -15, 0.9), "D2": "lamp"}, trees=["tree_leaf", "tree_leaf", "crates"],
        lights={18: {"sun": "E6ECF2", "strength": 0.9, "sky": "C3CEDA", "ground": "9AA4AE", "fog": "B9C4CE", "fogFrom": 52, "fogTo": 110}}),
    5: dict(about="The Toll Bridge: a channel, and one way over it.", plan="""
        G . # o ~ ~ # o # t
        > > > v ~ # > > v #
        o o t v ~ ~ ^ o v t
        . t # > = = ^ o B B
        t . . o ~ ~ o . B B""", ways={"A0 B0 B3 D3 D6 B6 B8 C8": 57}, colors=DRY,
        land=[(-13, 0, 1, 1.45), (14, 0, 1.12, 1.5), (2, 4, 0.28, 0.28)], trees=["tree_leaf", "tree_leaf", "tree_pine"], leaf=AUTUMN,
        props={"D1": ("house", 30, 0.85)}, ship=(1, -15, 0), marks={35: "D4 D5 B5"}),
    6: dict(about="Beacon Island: the base stands in the middle, and they come from both sides.", plan="""
        G . t t . . t t . G
        v t # o t t o # t v
        v # > > B B < < # v
        v o ^ o B B o ^ o v
        > > ^ o # # o ^ < <""", ways={"A0 E0 E2 C2 C3": 37, "A9 E9 E7 C7 C6": 37}, colors=LUSH, trees=["tree_pine", "tree_leaf", "rock"],
        props={"B4": ("rock", 0, 1.5), "B5": ("lighthouse", 0, 0.8), "A3": ("rock", 70, 1.6)}),
    7: dict(about="The Net Lofts: the longest road, and three platforms.", plan="""
        G . > > v . > > v t
        v # ^ o v # ^ o v #
        v o ^ o v o ^ o v t
        > > ^ t > > ^ t B B
        o o o . o o o . B B""", ways={"A0 D0 D2 A2 A4 D4 D6 A6 A8 C8": 89}, trees=["tree_leaf", "tree_pine", "net_rack"],
        props={"D3": ("net_rack", 12, 1), "D7": ("rowing_boat", 40, 1), "C9": ("net_rack", -80, 1)},
        ship=(20.5, 15.5, -115), marks={25: "B5 B1 C5"}),
    8: dict(about="The Mole: half of the road runs over the water.", plan="""
        G . # # o ~ # ~ # ~
        v t # > > = = = v ~
        v t o ^ o ~ ~ ~ | #
        > > > ^ ~ ~ B B < ~
        o o o o ~ ~ B B ~ ~""", ways={"A0 D0 D3 B3 B8 D8": 61}, trees=["tree_pine", "rock", "crates"],
        land=[(-12, 0, 1.15, 1.5), (8, -6.5, 0.62, 0.6), (6, 8.5, 0.3, 0.3), (14.5, 8.6, 0.3, 0.3), (18.6, 0, 0.28, 0.3)],
        bridges="B8 D8", props={"C1": ("rowing_boat", 70, 0.9)}),
    9: dict(about="The Bowline: the road passes itself.", plan="""
        G . # # v < < < # t
        v # t o v o o ^ # t
        > > > > + > > ^ t t
        o o o o v o o o B B
        . . . . > > > > B B""", ways={"A0 C0 C7 A7 A4 E4 E7": 85}, colors=LUSH, trees=["tree_leaf", "tree_pine"],
        props={"B9": ("windmill", -10, 1.1), "C8": "crates"}),
    10: dict(about="The Dry Dock: two roads around it.", plan="""
        G . # # o # # o t t
        + > > > > > > v t t
        v o ~ ~ ~ ~ o v # t
        > > > > > > > > B B
        o o o o o o o o B B""", ways={"A0 B0 B7 D7": 41, "A0 D0 D7": 41}, colors="grass=9AAA7C", trees=["tree_leaf", "crates", "rock"],
        basins="C2 C3 C4 C5", props={"B8": ("house", 15, 0.9), "C9": "lamp"}, more=[{"name": "hull", "position": [-4, -0.3, 0.2], "scale": [0.85, 0.75, 0.85], "Model": {"shape": "dock_hull"}}],
        lights={23: {"sun": "FFB070", "strength": 1.15, "sky": "8E7FB0", "ground": "8A5A58", "fog": "A0667A"}}),
    11: dict(about="The Old Battery: a cannon looks down the long straight.", plan="""
        G . t # t # t # B B
        v t # t t t t > B B
        v t # o t t # ^ o t
        > > > > > > > ^ o .
        o o o o o o o o . .""", ways={"A0 D0 D7 B7": 49}, colors=DRY, trees=["tree_leaf", "rock", "crates", "tree_pine"],
        props={"B4": ("house", 25, 0.9), "B6": ("house", -12, 0.8)}, cannon=14),
    12: dict(about="The Locks: three floors, and gates between them that break after the third wave.", plan="""
        G > > > > > > v # t
        t t o o v o o v # t
        # # v < + < < < t t
        # o v o v o o . B B
        . . > > + > > > B B""", ways={"A0 A7 C7 C2 E2 E7": 85, "A0 A4 E4 E7": 45}, colors=WET, trees=["tree_pine", "rock", "crates"], locks="B4 D4",
        openLocks=[f"{difficulty}|{row}" for difficulty in (2, 3) for row in (20, 26, 36)], props={"C8": ("house", -30, 0.9)}),
    13: dict(about="The Fishermen's Steps: the shortest road, platforms above and ground cells below.", plan="""
        G . # # # t t t ~ ~
        > > > v # # t t ~ ~
        o o o > > v # # t ~
        t t t o o > > > B B
        . . . . . o o o B B""", ways={"A0 B0 B3 C3 C5 D5 D7": 41}, trees=["tree_leaf", "rowing_boat", "net_rack", "tree_pine"], teaches=True,
        props={"C8": ("house", -25, 0.9), "D0": ("net_rack", 10, 1), "D1": ("rowing_boat", 60, 1), "D2": "crates", "A6": ("house", 10, 0.9)}),
    14: dict(about="Lighthouse Beach on the last night, with a second gate.", plan="""
        t G . # o # # o # .
        t > > > > > > > v t
        # t o o t o o o v G
        B B < < < < < < < <
        B B o o o o o o o .""", ways={"A1 B1 B8 D8 D2": 65, "C9 D9 D2": 33}, colors="grass=5F8A78;beach=B9B3A6", light=NIGHT,
        trees=["tree_pine", "tree_leaf", "rock"], props={"A9": ("lighthouse", 0, 1), "C4": "crates", "B9": "lamp"}, gateAside=1),
}
MAPS[18] = MAPS[4] | dict(about="The Customs Quay from the other side.", mirrored=True, teaches=False, lights={})


def everywhere(row):
    """A level of the story on all difficulties."""
    return [f"{difficulty}|{row}" for difficulty in (1, 2, 3)]


def cell(name):
    return int(name[1]), "ABCDE".index(name[0])


def name_of(column, row):
    return f"{'ABCDE'[row]}{column}"


def place(column, row):
    return -18 + 4 * column, 8 - 4 * row


class Plan:
    def __init__(self, number, plan, ways, mirrored=False, **_):
        self.rows = [line.split() for line in plan.split("\n") if line.strip()]
        self.ways = [[cell(name) for name in way.split()] for way in ways]
        if mirrored:
            turned = {">": "<", "<": ">"}
            self.rows = [[turned.get(letter, letter) for letter in reversed(row)] for row in self.rows]
            self.ways = [[(9 - column, row) for column, row in way] for way in self.ways]
        self.cells = [(x, z) for z in range(5) for x in range(10)]
        assert [len(row) for row in self.rows] == 5 * [10], f"map {number}: a plan has 5 rows of 10 cells"
        self.check(number, list(ways.values()))

    def at(self, x, z):
        return self.rows[z][x] if 0 <= x < 10 and 0 <= z < 5 else "."

    def all(self, letters):
        return [c for c in self.cells if self.at(*c) in letters]

    def base(self):
        cells = self.all("B")
        return [sum(place(*c)[i] for c in cells) / len(cells) for i in (0, 1)]

    def points(self, way):
        """From the gate to 1 unit beyond the last cell, towards the base."""
        points = [place(*c) for c in way]
        x, z = points[-1]
        near = min((place(*c) for c in self.all("B")), key=lambda b: math.dist(b, (x, z)))
        length = math.dist(near, (x, z))
        return points + [(x + (near[0] - x) / length, z + (near[1] - z) / length)]

    def check(self, number, lengths):
        """Rules that all maps keep."""
        for c in self.cells:
            assert self.at(*c) in ROAD + "#oGB~t.", f"map {number}: {name_of(*c)} is \"{self.at(*c)}\", which stands for nothing"
        for way in self.ways:
            for (x, z), (toX, toZ) in zip(way, way[1:]):
                steps = max(abs(toX - x), abs(toZ - z))
                for c in [(x + (toX - x) * i // steps, z + (toZ - z) * i // steps) for i in range(steps + 1)]:
                    assert self.at(*c) in ROAD + "G", f"map {number}: a way leaves the road at {name_of(*c)}"
        for way, length in zip(self.ways, lengths):
            points = self.points(way)
            found = sum(math.dist(a, b) for a, b in zip(points, points[1:]))
            assert abs(found - length) < 0.1, f"map {number}: a way of {found} units, not {length}"
        for x, z in self.all("#"):
            assert self.at(x, z - 1) not in ROAD + "Go", f"map {number}: a platform hides what lies behind it at {name_of(x, z)}"
        for x, z in self.all("o"):
            around = [(x + 1, z), (x - 1, z), (x, z + 1), (x, z - 1)]
            assert any(self.at(*c) in ROAD for c in around), f"map {number}: a ground cell far from the road at {name_of(x, z)}"
        assert len(self.all("#o")) >= 13, f"map {number}: few places"

    def best(self, letters):
        """Cells by the length of road that is near them."""
        def worth(c):
            spots = [p for way in self.ways for a, b in zip(self.points(way), self.points(way)[1:])
                     for p in [(a[0] + (b[0] - a[0]) * i / 8, a[1] + (b[1] - a[1]) * i / 8) for i in range(8)] for _ in range(int(math.dist(a, b)))]
            reach = 13 if letters == "#" else 6
            return sum(math.dist(place(*c), spot) < reach for spot in spots)
        return sorted(self.all(letters), key=worth, reverse=True)


def thing(name, x, z, y=0, angle=0, scale=None, **more):
    result = {"name": name, "position": [round(x, 1), y, round(z, 1)]}
    if angle:
        result["angles"] = [0, round(angle), 0]
    if scale:
        result["scale"] = scale
    return result | more


def model(name, x, z, angle=0, scale=None, **look):
    wide = [scale] * 3 if scale and scale != 1 else None
    if name in ("windmill", "lighthouse"):  # templates, as they move
        return {"use" if key == "name" else key: value for key, value in thing(name, x, z, angle=angle, scale=wide).items()}
    return thing(name, x, z, angle=angle, scale=wide, Model={"shape": name} | look)


def ground(plan, number, info):
    things = []
    for i, way in enumerate(plan.ways):
        x, z = place(*way[0])
        if [way[0] for way in plan.ways].index(way[0]) == i:
            name = "portal" if i == 0 else f"portal_{i}"
            aside = info.get("gateAside", 0) if x > 0 else 0
            things.append(thing(name, x + aside, z + (0.6 if z > 0 else 0), Model={"shape": "portal"}))
    count = 0
    for x, z in plan.cells:
        letter = plan.at(x, z)
        if letter not in ROAD:
            continue
        at = place(x, z)
        isBridge = letter in "=|" or name_of(x, z) in info.get("bridges", "").split()
        things.append({"use": "bridge_tile" if isBridge else "way_tile", "name": "road", "position": [at[0], 0, at[1]]}
                      | ({"angles": [0, 90, 0]} if isBridge and letter != "=" else {}))
        for dx, dz in ((0, -1), (0, 1), (-1, 0), (1, 0)):
            if not isBridge and plan.at(x + dx, z + dz) not in ROAD + "GB":
                things.append(thing("curb", at[0] + 2 * dx, at[1] - 2 * dz, angle=90 if dx else 0, Model={"shape": "route_curb"}))
        count += 1
        if count % 2 == 0 and not isBridge and letter in ARROWS:
            things.append(thing("arrow", *at, angle=ARROWS[letter], Model={"shape": "route_arrow"}))
    for name in info.get("basins", "").split():
        things.append(thing("basin", *place(*cell(name)), Model={"shape": "basin"}))
    return things


def decoration(plan, number, info):
    """Props in the plan's free cells, trees around, and boats on the sea."""
    dice = random.Random(number)
    islands = info.get("land", WHOLE)

    def isLand(x, z):
        return any(((x - i[0]) / (9 * i[2])) ** 2 + ((z - i[1]) / (9 * i[3])) ** 2 < 1 for i in islands)

    def grown(shape, x, z, scale=1.0):
        look = info.get("leaf", {}) if shape == "tree_leaf" else {}
        size = round(scale * dice.uniform(0.85, 1.15), 2) if shape.startswith("tree") else scale
        return model(shape, x, z, dice.randrange(360), size, **look)

    things = []
    for c in plan.all("t"):
        x, z = place(*c)
        prop = info.get("props", {}).get(name_of(9 - c[0] if info.get("mirrored") else c[0], c[1]))
        if isinstance(prop, tuple):
            things.append(model(prop[0], x, z, prop[1], prop[2]))
        else:
            things.append(grown(prop or dice.choice(info["trees"]), x + dice.uniform(-0.7, 0.7), z + dice.uniform(-0.6, 0.6)))
    gates = [place(*way[0]) for way in plan.ways]
    for step in range(-24, 26, 4):
        for x, z in ((step + dice.uniform(-1, 1), dice.uniform(11.4, 13)), (dice.choice((-22.5, 23)), step / 2.4 + dice.uniform(-1, 1))):
            if isLand(x, z) and all(math.dist((x, z), gate) > 4.5 for gate in gates):
                things.append(grown(dice.choice(["tree_pine", "tree_leaf", "tree_leaf", "tree_pine", "rock"]), x, z))
    for x in range(-16, 18, 5):
        z = -11.4 + dice.uniform(-0.4, 0.4)
        if isLand(x, z):
            things.append(model(dice.choice(["grass_tuft", "grass_tuft", "rock"]), x + dice.uniform(-1, 1), z, dice.randrange(360)))
    for x, z, angle in ((27, -3, 80), (-26, 12, 20)):
        things.append(thing("sailboat", x, z, -2.4, angle, Model={"shape": "sailboat"}, Animator={"controller": "afloat"}))
    return things


def ship(info, name, levels, marks):
    """A bombardment of these cells."""
    x, z, angle = info.get("ship", (20.5, 15.5, -115))
    points = [thing(f"point_{i}", place(*c)[0] - x, place(*c)[1] - z) for i, c in enumerate(marks)]
    return {"use": "bombardment", "name": name, "position": [x, 0, z], "LevelScenery": {"levels": levels},
            "children": [{"name": "ship", "angles": [0, angle, 0], "scale": [0.75] * 3}, {"name": "points", "children": points}]}


def hazards(plan, number, info):
    things = list(info.get("more", []))
    for row, light in info.get("lights", {}).items():
        things.append({"name": "weather", "LevelScenery": {"levels": everywhere(row), "hides": ["sun"]}, "children": [{"name": "light", "Light": light, "LightAnimation": CLOUDS}]})
    for i, (row, marks) in enumerate(info.get("marks", {}).items()):
        things.append(ship(info, f"ship_{i}", everywhere(row), [cell(name) for name in marks.split()]))
    things.append(ship(info, "ship", [f"2|{row}" for row in UNDER_FIRE], plan.best("#")[:2] + plan.best("o")[:1]))
    low = [c for c in plan.all("o") if c[1] == 4]
    if low:
        hidden = [f"x={plan.all('o').index(c)}" for c in low]
        things.append({"name": "highWater", "LevelScenery": {"levels": [f"3|{row}" for row in HIGH_WATER], "hides": hidden},
                       "children": [thing("pool", *place(*c), Model={"shape": "flooded_cell"}) for c in low]})
    if "cannon" in info:
        things += [{"use": "cannon", "name": "cannon", "position": [18.4, 0, -4], "LevelScenery": {"levels": everywhere(info["cannon"]), "hides": ["silentGun"]},
                    "children": [{"name": "gun", "angles": [0, -90, 0]}]},
                   thing("silentGun", 18.4, -4, angle=-60, Model={"shape": "cannon"})]
    if "locks" in info:
        gates = [place(*cell(name)) for name in info["locks"].split()]
        things += [{"name": "locks", "WayWarEvent": {"b_haveEvent": True, "_waveInt": 3, "_delayTime": 1, "_eventLifeTime": 3, "trueObject": "water",
                                                     "_trueObjLifeTime": 3, "blockObject": "gates", "_blockDelay": 0.7}, "children": [
            {"name": "gates", "children": [thing(f"gate_{i}", *at, Model={"shape": "lock_gate"}) for i, at in enumerate(gates)]},
            {"name": "water", "children": [thing(f"splash_{i}", *at, 0.4, Effect={"kind": "splash"}) for i, at in enumerate(gates)]}]},
                   {"name": "openLocks", "LevelScenery": {"levels": info["openLocks"], "hides": ["gates"]}}]
    return things


def scene(number, info):
    plan = Plan(number, **info)
    look = {"colors": info["colors"]} if "colors" in info else {}
    islands = [thing(f"island{i}", x, z, angle=(10, 25, 40, 0, 0)[i], scale=[wide, 1, deep], Model={"shape": "island"} | look)
               for i, (x, z, wide, deep) in enumerate(info.get("land", WHOLE))]
    way = plan.points(plan.ways[0])
    middle = way[len(way) // 2]
    base = plan.base()
    parts = [
        CAMERA,
        {"name": "sun", "Light": info.get("light", {})},
        {"name": "land", "children": [{"name": "sea", "Model": {"shape": "sea"}}] + islands},
        {"name": "ground", "children": ground(plan, number, info)},
        {"name": "decoration", "children": decoration(plan, number, info)},
        {"name": "TableCells", "children": [{"use": "raised_cell", "name": f"Px={i}", "position": [place(*c)[0], 3, place(*c)[1]]} for i, c in enumerate(plan.all("#"))]},
        {"name": "GroundCells", "children": [{"use": "ground_cell", "name": f"x={i}", "position": [place(*c)[0], 0.3, place(*c)[1]]} for i, c in enumerate(plan.all("o"))]},
        {"name": "base", "position": [base[0], 0, base[1]], "Model": {"shape": "base_crystal"}, "Home": {}},
        *[thing("remind", *middle, 0.5, SphereCollider={"radius": 1.4, "isTrigger": True}, BattleEventActive=direction)
          for direction in ({}, {"IAmReverse": True})],
        {"name": "ways", "GetWaypointManager": {}, "children": [
            {"name": f"way_{i}", "GetWaypoint": {}, "children": [{"name": f"point_{j}", "position": [x, 0.06, z]} for j, (x, z) in enumerate(plan.points(points))]}
            for i, points in enumerate(plan.ways)]},
    ]
    if info.get("teaches"):
        parts.append({"name": "firstBattles", "NewGameManager": {}})
    return parts + hazards(plan, number, info)


def written(part):
    """One line for each child."""
    if len(part.get("children", [])) < 2:
        return "  " + json.dumps(part)
    rest = json.dumps({key: value for key, value in part.items() if key != "children"})[:-1]
    return "  " + rest + ', "children": [\n    ' + ",\n    ".join(map(json.dumps, part["children"])) + "\n  ]}"


for number, info in MAPS.items():
    folder = SCENES / f"lvid{number}/scenes"
    text = f"// {info['about']} Made by tools/battle_maps.py.\n[\n" + ",\n".join(written(part) for part in scene(number, info)) + "\n]\n"
    file = folder / f"LvID{number}.json"
    if sys.argv[1:] == ["check"]:
        assert file.read_text() == text, f"{file.name} isn't what its plan makes: change the plan, then run this"
    else:
        folder.mkdir(parents=True, exist_ok=True)
        file.write_text(text)
