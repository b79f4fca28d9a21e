#!/usr/bin/env python3
"""Makes the small pictures of battle maps from their scenes. Run it after a map has changed."""
import json
import pathlib
import re

BUNDLES = pathlib.Path(__file__).parent.parent / "assets/bundles"

# What stands for a model or template of the scenes: primitive, size, height of its middle, colour. Those with a name can
# be replaced, so that a map looks like the region where it lies.
SIGNS = {
    "island": ("Cylinder", [20, 0.9, 20], -0.5, "grass"),
    "meadow": ("Cylinder", [7, 0.2, 6], 0.02, "meadow"),
    "route_tile": ("Box", [4, 0.3, 4], 0.1, "route"),
    "way_tile": ("Box", [4, 0.3, 4], 0.1, "route"),
    "bridge_tile": ("Box", [4, 0.5, 4], 0.1, "97673F"),
    "basin": ("Box", [4, 0.2, 3.6], 0.1, "5A8CA6"),
    "ground_cell": ("Box", [3.5, 0.5, 3.5], 0.2, "paver=C3CB9C"),
    "raised_cell": ("Box", [3.4, 2.4, 3.4], 1.2, "66749A"),
    "mountain": ("Cone", [6, 6, 6], 3, "75869F"),
    "tree_pine": ("Cone", [2, 3.4, 2], 1.9, "pine"),
    "tree_leaf": ("Sphere", [2.2, 2.2, 2.2], 1.6, "leaf"),
    "house": ("Box", [2.6, 2.4, 2.6], 1.2, "C8694A"),
}


def read(file):
    return json.loads(re.sub(r"^\s*//.*$", "", file.read_text(), flags=re.M))


def without_further_gates(things):
    return [thing | ({"children": without_further_gates(thing["children"])} if "children" in thing else {})
            for thing in things if not thing.get("name", "").startswith("portal_")]


def pieces_of(things, templates, base=(0, 0)):
    """(sign, place, scale, its own colours) of everything that is shown, and of portal and base; without an opponent's
    half and what only some levels show."""
    for thing in things:
        if "FindMe_EnenmyHome" in thing or "LevelScenery" in thing:
            continue
        template = templates / f"{thing.get('use')}.json"
        if template.exists():
            yield from pieces_of([read(template)], templates, base)
        x, _, z = thing.get("position", [0, 0, 0])
        place = (base[0] + x, base[1] + z)
        scale = thing.get("scale", 1)
        shape = thing.get("use") or thing.get("Model", {}).get("shape")
        colors = dict(part.split("=") for part in thing.get("Model", {}).get("colors", "").split(";") if part)
        yield shape, place, scale if isinstance(scale, list) else [scale] * 3, colors
        yield from pieces_of(thing.get("children", []), templates, place)


def mini_map(scene, templates, is_reversed):
    """Its pieces, and its colours by name: those of the first thing that has one, as all of its kind look alike."""
    named = {"sea": "sea"}

    def own(color, colors):
        name, _, usual = color.partition("=")
        if name.islower():
            named.setdefault(name, colors.get(name, usual or name))
        return name

    def piece(primitive, place, height, size, color, **more):
        at = [round(place[0], 1), height, round(place[1], 1)]
        return {"primitive": primitive, "at": at, "size": [round(length, 1) for length in size], "color": color, **more}

    pieces = [piece("Box", (0, 0), -2.4, [70, 0.2, 50], "sea")]
    for shape, place, scale, colors in pieces_of(scene, templates):
        if shape in SIGNS:
            primitive, size, height, color = SIGNS[shape]
            color = own(color, colors)
            size = [size[i] * scale[i] for i in range(3)]
            round_ = {"sides": 11, "flat": True} if primitive in ("Cylinder", "Cone") else {}
            pieces.append(piece(primitive, place, height, size, color, **round_))
            if shape == "raised_cell":
                pieces.append(piece("Box", place, 2.7, [3.8, 0.7, 3.8], "F0DCC0"))
            if shape == "island":
                for more, depth, beach in ((1.5, -1.5, "beach"), (4, -2.2, "shallows")):
                    pieces.append(piece(primitive, place, depth, [size[0] + more, 0.9, size[2] + more], own(beach, colors), **round_))
        elif shape in ("portal", "base_crystal"):
            if (shape == "portal") == is_reversed:
                pieces.append(piece("Cylinder", place, 0.8, [5, 1.6, 5], "D8CCBC"))
                pieces.append(piece("Cone", place, 4.4, [3.4, 6, 3.4], "3FA9F0", sides=6, flat=True, glow=0.5))
            else:
                for side in (-2.1, 2.1):
                    pieces.append(piece("Box", (place[0] + side, place[1]), 2.4, [1.2, 4.8, 1.6], "3E2A4A"))
                pieces.append(piece("Box", place, 5.2, [6, 1.2, 2], "3E2A4A"))
                pieces.append(piece("Box", place, 2.4, [3, 4.6, 0.6], "D45CF5", glow=0.9))
    return {"colors": named, "pieces": pieces}


models, sprites = [], []
for folder in sorted(BUNDLES.glob("scene/lvid*")):
    number = folder.name.removeprefix("lvid")
    scene = read(next(folder.glob("scenes/*.json")))
    for is_reversed in (False, True):
        name = f"id{number}" + ("_1" if is_reversed else "")
        models.append({"name": f"map_{name}", "isGround": True} | mini_map(scene, folder / "templates", is_reversed))
        sprites.append({"name": name, "portrait": f"map_{name}"})
    # For levels whose waves only come through the first gate
    one_gate = without_further_gates(scene)
    name = f"map_id{number}"
    if one_gate != scene:
        name += "_gate"
        models.append({"name": name, "isGround": True} | mini_map(one_gate, folder / "templates", False))
    sprites.append({"name": f"id{number}_gate", "portrait": name})

for file, things in (("resources/models", models), ("icon/icon_minimap/sprites", sprites)):
    lines = []
    for thing in things:
        pieces = thing.pop("pieces", None)
        text = json.dumps(thing)
        if pieces:
            text = text[:-1] + ', "pieces": [\n    ' + ",\n    ".join(map(json.dumps, pieces)) + "\n  ]}"
        lines.append("  " + text)
    (BUNDLES / file / "mini_maps.json").write_text(
        "// Made by tools/mini_maps.py.\n[\n" + ",\n".join(lines) + "\n]\n")
