#!/usr/bin/env python3
"""Makes the lobby's islands of the later chapters, and the pages with the buttons that stand on them."""
import json
import math
import pathlib
import random

TEMPLATES = pathlib.Path(__file__).parent.parent / "assets/bundles/scene/lobby/templates"
HEIGHT, BEHIND, PITCH, LENS = 75.8, -72.5, math.radians(48), math.tan(math.radians(13)) / 540  # of the lobby's camera

# first level; where the levels are on the screen, from its middle; colours; where the islands leave a hole; landmarks
CHAPTERS = {
    2: dict(about="The next harbour, with a lamp of its own.", first=10, islands="grass=A3AE7A;earth=8A6248", leaf="leaf=autumn;leafLight=E3AE6B", gaps=[(-9.3, -5.8), (-2.6, 4.2), (-6.3, -8.6)],
            levels=[(-600, -130), (-460, -205), (-285, -140), (-405, 5), (-225, 85), (-40, 0), (120, 115)],
            sights=[("lighthouse", 215, 215, 1.5), ("house", -560, -40, 1.2), ("house", -520, 10, 1), ("house", -640, 20, 1.1), ("house", 40, 210, 1.1),
                    ("windmill", -330, 170, 1.2), ("lamp", -180, -200, 1.2), ("crates", -130, 90, 1.2), ("mountain", -70, 260, 1)]),
    3: dict(about="The reef with the sunken fleet.", first=17, islands="grass=7F9A84;earth=6E6A66;beach=C9C2AE", leaf="", gaps=[(-1.4, 1.6)],
            levels=[(-590, -70), (-500, -190), (-345, -215), (-225, -110), (-395, -30), (-555, 90), (-370, 150), (-190, 80), (-30, -25), (125, 95)],
            trees=["tree_pine", "rock", "rock", "rock"],
            sights=[("dock_hull", -130, -205, 1.1), ("dock_hull", 30, 190, 1.2), ("warship", -480, 235, 1), ("dock_hull", -700, 180, 1), ("mountain", 210, 230, 1),
                    ("lamp", -300, 60, 1.2), ("crates", -460, -110, 1.2), ("mountain", -270, 250, 0.8)]),
    4: dict(about="The ground of the sea, below the tide line.", first=27, islands="grass=D2BC8C;earth=9A8468;beach=B7A27C", leaf="leaf=C58A9A;leafLight=DDA6B2", gaps=[(-3.7, 1.5), (0.5, 6.3)],
            levels=[(-595, -95), (-515, -205), (-385, -222), (-235, -190), (-285, -70), (-445, -60), (-595, 50), (-495, 150), (-325, 165), (-225, 70),
                    (-75, -50), (45, 70), (150, 150)], trees=["rock", "rock", "tree_leaf"],
            sights=[("lair", 215, 285, 1.2), ("warship", -130, 190, 1.1), ("dock_hull", -680, 190, 1), ("mountain", 60, 260, 1), ("dock_hull", 60, -110, 1), ("rock", -370, 50, 2)]),
}


def ground(x, y):
    """The point of the ground that is seen there, from the chapter's middle."""
    down, forward = math.sin(PITCH), math.cos(PITCH)
    up = y * LENS
    fall, reach = down - up * forward, forward + up * down
    return x * LENS * HEIGHT / fall, BEHIND + reach * HEIGHT / fall


def thing(shape, x, z, angle=0, scale=1.0, y=0, **look):
    wide = [scale] * 3 if not isinstance(scale, (tuple, list)) else list(scale)
    place = {"position": [round(x, 1), y, round(z, 1)], "angles": [0, round(angle), 0], "scale": wide}
    if shape in ("windmill", "lighthouse"):  # templates, as they move
        return {"use": shape} | place
    return {"name": shape} | place | {"Model": {"shape": shape} | {key: value for key, value in look.items() if value}}


def isles(number, chapter):
    dice = random.Random(number)
    spots = [ground(*spot) for spot in chapter["levels"]]
    sights = [(name, *ground(x, y), scale) for name, x, y, scale in chapter["sights"]]
    islands, stones, ways, things, woods = [], [], [], [], []

    def raise_island(x, z, wide):
        islands.append((x, z, 10 * wide))
        things.append(thing("island", x, z, dice.randrange(360), (round(wide * dice.uniform(0.95, 1.1), 2), 1, round(wide, 2)), colors=chapter["islands"]))

    for x, z in spots:
        raise_island(x, z, dice.uniform(0.56, 0.68))
    for name, x, z, scale in sights:
        if min(math.dist((x, z), (i[0], i[1])) - i[2] for i in islands) > -3:
            raise_island(x, z, 0.5 if name in ("lamp", "crates", "rock") else 0.62)
    for x, z in chapter["gaps"]:
        things.append(thing("island", x, z, 0, (0.32, 1, 0.32), colors=chapter["islands"]))
    for i, (a, b) in enumerate(zip(spots, spots[1:])):
        length = math.dist(a, b)
        raise_island((a[0] + b[0]) / 2, (a[1] + b[1]) / 2, 0.45)
        first = len(stones)
        for step in range(int(length / 2.2)):
            part = (step + 0.5) / int(length / 2.2)
            if 3.2 < part * length < length - 3.2:
                x, z = a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part
                stones.append(thing("path_stone", x + dice.uniform(-0.3, 0.3), z + dice.uniform(-0.3, 0.3), dice.randrange(180), 1.9))
        # Between close levels there is room for one in the middle
        shown = stones[first:] or [thing("path_stone", (a[0] + b[0]) / 2, (a[1] + b[1]) / 2, 40 * i, 1.9)]
        ways.append({"name": f"stones_{chapter['first'] + i + 1}", "children": shown})  # seen once that level is open
    for name, x, z, scale in sights:
        lies = {"dock_hull": 160 + dice.randrange(-40, 40), "warship": 60}.get(name, dice.randrange(-20, 20))
        woods.append(thing(name, x, z, lies, scale, y=-0.5 if name in ("dock_hull", "warship") else 0))
    taken = spots + [(s[1], s[2]) for s in sights] + [(s["position"][0], s["position"][2]) for s in stones]
    for _ in range(900):
        x, z, wide = dice.choice(islands)
        angle, far = dice.uniform(0, math.tau), wide * math.sqrt(dice.uniform(0.1, 0.62))
        x, z = x + math.cos(angle) * far, z + math.sin(angle) * far
        if len(woods) < 60 and all(math.dist((x, z), spot) > 3.3 for spot in taken):
            taken.append((x, z))
            tree = dice.choice(chapter.get("trees", ["tree_leaf", "tree_pine", "tree_leaf", "rock"]))
            woods.append(thing(tree, x, z, dice.randrange(360), round(dice.uniform(0.8, 1.15), 2), colors=chapter["leaf"] if tree == "tree_leaf" else ""))
    afloat = {"Animator": {"controller": "afloat"}}
    woods += [thing("sailboat", x, z, 20, 1.2, -2.4) | afloat for x, z in ((10.5, -18), (20.5, 5))]
    woods.append({"name": "cloud", "position": [29, 8, 2], "scale": [0.8] * 3, "Model": {"shape": "cloud"}} | afloat)
    sea = {"name": "sea", "Model": {"shape": "sea"}}
    return {"children": [{"name": "land", "children": [sea] + things}, {"name": "way", "children": ways}, {"name": "sights", "children": woods}]}


def page(number, chapter):
    buttons = [{"use": "level_button", "name": f"level_{chapter['first'] + i}", "at": list(spot), "UI_LevelBtnSelect": {"_dataLevelLine": chapter["first"] + i},
                "text": str(i + 1)} for i, spot in enumerate(chapter["levels"])]
    return {"anchors": "stretch", "children": [{"name": "levels", "anchors": "stretch", "children": buttons}, {"use": "chapter_title", "text": f"L_chapter_{number}"}]}


def written(part, depth=0):
    """Children of the second level stand on lines of their own."""
    children = part.get("children", [])
    if depth == 2 or not children:
        return json.dumps(part)
    indent = "  " * (depth + 1)
    rest = json.dumps({key: value for key, value in part.items() if key != "children"})[1:-1]
    return "{" + rest + (", " if rest else "") + '"children": [\n' + ",\n".join(indent + written(child, depth + 1) for child in children) + "\n" + indent[2:] + "]}"


for number, chapter in CHAPTERS.items():
    head = f"// {chapter['about']} Made by tools/lobby_isles.py.\n"
    (TEMPLATES / f"isles_{number}.json").write_text(head + written(isles(number, chapter)) + "\n")
    (TEMPLATES / f"chapter_{number}.json").write_text(head + written(page(number, chapter)) + "\n")
