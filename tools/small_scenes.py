#!/usr/bin/env python3
"""Makes the pictures of places on the sea: small scenes put together from the game's own models."""
import json
import math
import pathlib
import re

BUNDLES = pathlib.Path(__file__).parent.parent / "assets/bundles"


def read(name):
    file = next(BUNDLES.glob(f"**/models/{name}.json"))
    return json.loads(re.sub(r"^\s*//.*$", "", file.read_text(), flags=re.M))


def times(a, b):
    return [[sum(a[i][k] * b[k][j] for k in range(3)) for j in range(3)] for i in range(3)]


def turned(rotation, at):
    return [sum(rotation[i][k] * at[k] for k in range(3)) for i in range(3)]


def rotation_by(angles):
    """Degrees about x, y and z, applied in the order z, x, y."""
    (sx, cx), (sy, cy), (sz, cz) = [(math.sin(math.radians(a)), math.cos(math.radians(a))) for a in angles]
    about_x, about_y = [[1, 0, 0], [0, cx, -sx], [0, sx, cx]], [[cy, 0, sy], [0, 1, 0], [-sy, 0, cy]]
    return times(about_y, times(about_x, [[cz, -sz, 0], [sz, cz, 0], [0, 0, 1]]))


def angles_of(m):
    return [math.degrees(a) for a in (math.asin(max(-1, min(1, -m[1][2]))), math.atan2(m[0][2], m[2][2]), math.atan2(m[1][0], m[1][1]))]


def whole(name):
    """A model with all that it uses."""
    model, pieces, parts, colors = read(name), [], {}, {}
    for used in model.get("uses", []):
        more = whole(used)
        pieces, parts, colors = pieces + more[0], parts | more[1], colors | more[2]
    parts |= {part["name"]: part for part in model.get("parts", [])}
    return pieces + model["pieces"], parts, colors | model.get("colors", {})


def placed(name, x=0, z=0, y=0, angles=(0, 0, 0), scale=1, recolor=None):
    """The pieces of a model that stands somewhere, its parts at rest."""
    pieces, parts, colors = whole(name)
    colors |= recolor or {}
    result = []
    for piece in pieces:
        at, rotation, size = piece["at"], rotation_by(piece.get("angles", [0, 0, 0])), piece["size"]
        part = parts.get(piece.get("part"))
        while part:
            pivot, turn = part.get("pivot", [0, 0, 0]), rotation_by(part.get("angles", [0, 0, 0]))
            grown, offset = part.get("scale", [1, 1, 1]), part.get("offset", [0, 0, 0])
            way = turned(turn, [(at[i] - pivot[i]) * grown[i] for i in range(3)])
            at = [way[i] + pivot[i] + offset[i] for i in range(3)]
            rotation, size = times(turn, rotation), [size[i] * grown[i] for i in range(3)]
            part = parts.get(part.get("parent"))
        turn = rotation_by(angles)
        way, color = turned(turn, at), piece.get("color", "FFFFFF")
        while color in colors and colors[color] != color:
            color = colors[color]
        more = {key: value for key, value in piece.items() if key in ("taper", "chamfer", "sides", "flat", "glow")}
        result.append({"primitive": piece["primitive"],
                       "at": [round(way[0] * scale + x, 2), round(way[1] * scale + y, 2), round(way[2] * scale + z, 2)],
                       "angles": [round(a, 1) for a in angles_of(times(turn, rotation))],
                       "size": [round(length * scale, 2) for length in size], "color": color, **more})
    return result


def stall():
    """A counter with goods below a striped awning."""
    posts = [shape("Cylinder", [x, 2.4, z], [0.3, 4.8, 0.3], "6B4A3C") for x in (-3, 3) for z in (-1.2, 1.6)]
    cloth = [shape("Box", [-2.8 + 1.12 * i, 4.9, 0], [1.12, 0.2, 4.2], "D9573F" if i % 2 == 0 else "F1E4C8", angles=[-16, 0, 0], chamfer=0) for i in range(6)]
    goods = [shape("Sphere", [-2.2 + 0.75 * i, 2.35, -0.9], [0.7, 0.7, 0.7], color) for i, color in enumerate(("F0AE38", "F0AE38", "8FBF5A", "8FBF5A"))]
    gems = [shape("Octahedron", [1.1 + 0.8 * i, 2.45, -0.9], [0.6, 0.9, 0.6], color, flat=True, glow=0.4) for i, color in enumerate(("7FD0F8", "BC90E9", "78ED8C"))]
    return [shape("Box", [0, 1, -0.6], [6.4, 2, 1.7], "8A5A3C"), shape("Box", [0, 2, -0.6], [6.8, 0.24, 2.1], "B98355")] + posts + cloth + goods + gems


def shape(primitive, at, size, color, **more):
    return {"primitive": primitive, "at": at, "size": size, "color": color, **more}


def islet(width, grass="grass"):
    """A small island in the sea."""
    round_ = {"sides": 11, "flat": True}
    return [shape("Box", [0, -2.4, 0], [27, 0.2, 27], "sea"),
            shape("Cylinder", [0, -2.2, 0], [width + 5, 0.2, width + 5], "shallows", **round_),
            shape("Cylinder", [0, -2, 0], [width + 2.6, 0.2, width + 2.6], "foam", **round_),
            shape("Cylinder", [0, -1.5, 0], [width + 1.4, 0.9, width + 1.4], "beach", **round_),
            shape("Cylinder", [0, -0.6, 0], [width, 1.2, width], grass, **round_)]


def whirl():
    """Rings of water that sink towards a dark middle."""
    pieces = [shape("Box", [0, -6, 0], [27, 0.2, 27], "1B3550")]
    for i, color in enumerate(("sea", "79AEBF", "3B6A8C", "9CC4CF", "325F80", "79AEBF", "24486A", "5A8CA6")):
        pieces.append(shape("Torus", [0.16 * i, -0.55 * i, 0.1 * i], [27 - 3.1 * i, 2.6, 27 - 3.1 * i], color))
    return pieces


SCENES = {
    "place_clash": lambda: islet(15)
    + placed("base_crystal", -4.4, 0.6, scale=0.85) + placed("portal", 4.6, 0.6, scale=0.75)
    + placed("weapon_sword", 0.2, -4.6, 0.6, (90, 40, 0), 2.2) + placed("tree_leaf", -1, 5.2) + placed("tree_pine", 4.4, 5.4),
    "place_tower": lambda: islet(13) + placed("spire", 0.4, 0.6, scale=0.5)
    + placed("tree_pine", -4.4, 1.6) + placed("tree_leaf", 4.6, -1.4, scale=0.8) + placed("rock", -3.6, -3.4),
    "place_tavern": lambda: islet(14) + placed("house", -1.4, 1.2, scale=1.9) + placed("house", 4, 2.6, scale=1.1, recolor={"roof": "E0953F"})
    + placed("lamp", -5.2, -1.6, scale=1.2) + placed("lamp", 2, -2.6, scale=1.2) + placed("crates", 4.2, -1.6) + placed("tree_leaf", 5.6, 0.6, scale=0.7)
    # Its picture is so high that the sea would end in it: there is a coast behind.
    + [shape("Box", [0, -1.8, 12.2], [27, 1, 2.6], "beach"), shape("Box", [0, -0.2, 12.5], [27, 3, 2], "grass")]
    + [piece for x in (-9, -5.4, 0.6, 7.6, 10.4) for piece in placed("tree_pine", x, 12.4, 1.2, scale=0.8)],
    "place_market": lambda: islet(14) + stall() + placed("crates", -5, -1.2, angles=(0, 30, 0), scale=0.9) + placed("crates", 4.9, -1.6, angles=(0, 100, 0), scale=0.8)
    + placed("lamp", -4.2, 2.2, scale=1.1) + placed("chest", 3, -3.2, angles=(0, 160, 0), scale=0.8) + placed("tree_leaf", 5.2, 2.4, scale=0.8),
    "place_loop": lambda: whirl() + placed("sailboat", -6.6, -5.4, 0.6, (0, 30, 14), 1.3),
    "place_season": lambda: islet(14, "8FA7A0")
    + [shape("Icosahedron", [-4, 2, 2], [6, 7, 6], "5B6B84", angles=[10, 20, 12]), shape("Icosahedron", [4.2, 2.2, 2], [6, 7.6, 6], "66778F", angles=[0, 50, -10]),
       shape("Icosahedron", [0, 5.4, 3.4], [8, 4, 5], "75869F", angles=[0, 10, 4]), shape("Sphere", [0, 1, 1.6], [4.6, 4.6, 4], "14213A"),
       shape("Sphere", [0, 1.2, -1.4], [2.8, 2.8, 2.8], "7FE3F0", glow=0.9),
       shape("Octahedron", [-4.6, 0.9, -3.2], [1.6, 2.8, 1.6], "BC90E9", flat=True, glow=0.5), shape("Octahedron", [4.4, 1, -3], [1.8, 3.2, 1.8], "BC90E9", flat=True, glow=0.5)],
}

models = []
for name, make in SCENES.items():
    rows = ",\n    ".join(json.dumps(piece) for piece in make())
    models.append(f'  {{"name": "{name}", "isGround": true, "pieces": [\n    {rows}\n  ]}}')
(BUNDLES / "resources/models/small_scenes.json").write_text("// Made by tools/small_scenes.py.\n[\n" + ",\n".join(models) + "\n]\n")
