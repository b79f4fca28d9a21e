#!/usr/bin/env python3
"""Gives the enemies of some of the story's levels another share of the health that they have, whatever their kind.

    tools/enemy_health.py 1 1.1 9,27-39

makes those of level 9 and of chapter 5 a tenth stronger on normal; 2 is hard, 3 nightmare. It writes `_hpUp` of the
wave tables. Play the weeks afterwards."""
import csv
import io
import pathlib
import sys

BUNDLES = pathlib.Path(__file__).parent.parent / "assets/bundles"
DIFFICULTIES = {"1": ("normal", 0), "2": ("hard", 2), "3": ("nightmare", 4)}  # and how much more health they bring
HEALTH, LEVEL, ENEMIES = (f"waveChildData.{field}" for field in ("_hpUp", "_level", "_enemyLines"))
GROWTH = 1.2  # of health, for the growth of everything else


def scale(path, factor, more, enemies):
    with open(path, newline="", encoding="utf8") as file:
        text = file.read()
    rows = list(csv.DictReader(io.StringIO(text)))
    columns = list(rows[0])
    if HEALTH not in columns:
        columns.append(HEALTH)
    for row in rows:
        growth = float(enemies[int(row[ENEMIES].split("|")[0])]["_levelUpPer"])
        up = float(row.get(HEALTH) or 0)
        whole = 1 + GROWTH * growth * float(row.get(LEVEL) or 0) + up + more
        row[HEALTH] = f"{up + (factor - 1) * whole:.2f}".rstrip("0").rstrip(".")
    with open(path, "w", newline="", encoding="utf8") as file:
        writer = csv.DictWriter(file, columns, lineterminator="\r\n" if "\r\n" in text else "\n")
        writer.writeheader()
        writer.writerows(rows)


def main(difficulty, factor, levels):
    name, more = DIFFICULTIES[difficulty]
    with open(BUNDLES / "com/data/tables/EnemyDataClass/DataEnemy(RO).csv", encoding="utf8") as file:
        enemies = list(csv.DictReader(file))
    for part in levels.split(","):
        first, last = (int(level) for level in (part.split("-") * 2)[:2])
        for level in range(first, last + 1):
            scale(BUNDLES / f"data/data_{name}/tables/WaveDataClass/level_{level}.csv", float(factor), more, enemies)


if __name__ == "__main__":
    if len(sys.argv) != 4:
        sys.exit(__doc__)
    main(*sys.argv[1:])
