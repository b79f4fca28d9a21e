#!/usr/bin/env python3
"""What a player of an hour a day earns, worked out from the game's tables; then whether the economy holds: everything
that is given has a use and a source, items tell the truth about where to get them, and no chain of purchases gains
anything. Ends with 1 when something doesn't hold, or the table in docs/content.md is out of date; "economy.py write"
renews it."""
import collections
import csv
import pathlib
import re
import sys

REPOSITORY = pathlib.Path(__file__).parent.parent
ROOT = REPOSITORY / "assets/bundles/com/data/tables"
DOCS = REPOSITORY / "docs/content.md"
GOLD, EXPERIENCE, STAMINA, DIAMONDS, KEYS, OIL, SCRAP = 1, 2, 47, 20, 36, 46, 5
LETTERS, EMBLEMS = range(50, 53), range(55, 63)
UNITS, DIAMONDS_FOR_UNIT = 9999, 10
WIN_ONCE, BY_THE_HOUR = 888, 777  # marks of rewards

# How far such a player is: (day, so many levels won). Between these days it is a straight line. This is the middle between
# a steady and a clever player of build/release/weeks.
STORY = [(0, 0), (1, 11), (3, 21), (7, 26), (12, 35), (17, 40)]
HARD = [(1, 0), (7, 11), (12, 20), (20, 24), (30, 35), (40, 40)]
NIGHTMARE = [(3, 0), (7, 2), (12, 8), (20, 12), (30, 18), (60, 33), (90, 40)]
TOWER = [(1, 0), (7, 30), (12, 50), (20, 60)]
TIDE = [(3, 0), (17, 21), (90, 100)]  # rounds
DEEP = [(3, 0), (21, 22), (90, 40)]
BATTLES = 19  # in an hour
TOWER_TICKETS = 18  # a day
CLASHES, CLASH_LEVEL, HUNT_LEVEL = 3, 8, 21  # a day, and the levels that open them and the invasion


def table(name):
    file = next(ROOT.glob(f"*/{name}.csv"))
    return list(csv.DictReader(file.open(encoding="utf8")))


ITEMS = table("DataItem(Cloud)")


def codes(row, prefix="item"):
    """The rewards of a row: (item, count, mark)."""
    for column, cell in row.items():
        if column.startswith(prefix) and "|" in (cell or "") and cell[0].isdigit():
            item, count, *mark = map(int, cell.split("|"))
            yield item, count, mark[0] if mark else 0


def opened(item, count):
    """What is in boxes, as the mean of all chances; other items are themselves."""
    kind, inside = ITEMS[item]["type"], ITEMS[item]["id"]
    if kind not in ("randomBox", "moreBox"):
        return collections.Counter({item: count})
    entries = inside.split("=")
    share = count / (len(entries) if kind == "randomBox" else 1)
    found = collections.Counter()
    for what, number in (entry.split("|") for entry in entries):
        if what.isdigit():
            found += opened(int(what), int(number) * share)
    return found


def things_in(pack):
    for entry in PACKS[int(pack)]["id"].split("|"):
        what, number = entry.split("=")
        if what.isdigit():
            yield int(what), int(number)


def pieces(item, count):
    """What is in a box, if that can be counted."""
    return opened(item, count) or collections.Counter({item: count})


def packed(pack):
    return sum((pieces(item, count) for item, count in things_in(pack)), collections.Counter())


PACKS, GIFT_PACKS = table("DataPack"), table("DataStoreGiftPack")


def reached(way, day):
    for (first, low), (last, high) in zip(way, way[1:]):
        if day <= last:
            return low + (high - low) * max(0, day - first) / (last - first)
    return way[-1][1]


class Day:
    def __init__(self, day):
        self.day, self.battles, self.found = day, 0, collections.Counter()
        self.stamina = 0

    def add(self, rewards, times=1):
        for item, count in rewards.items():
            self.found[item] += count * times

    def win(self, row, first, part=1, extra=None):
        """Half of a story level comes again."""
        self.battles += 1
        self.stamina += int(row.get("_ticketNeed") or 0)
        for item, count, mark in codes(row):
            if mark == BY_THE_HOUR or (mark == WIN_ONCE and not first):
                continue
            chance = mark / 100 if 0 < mark <= 100 else 1
            count = (count + (extra or {}).get(item, 0)) * (1 if first else part) * chance
            self.add(opened(item, count))


def stars_on(day):
    """Not every victory on normal brings all three."""
    return 2.7 * reached(STORY, day) + reached(HARD, day) + reached(NIGHTMARE, day)


def climb_row(layer):
    return layer if layer < 30 else 20 + layer % 10


def fight(today):
    day, before = today.day, today.day - 1
    won = int(reached(STORY, day))
    for way, rows in zip((STORY, HARD, NIGHTMARE), LEVELS):
        for level in range(int(reached(way, before)), min(int(reached(way, day)), len(rows))):
            today.win(rows[level], True)
    tickets, top = TOWER_TICKETS, int(reached(TOWER, day))
    for layer in range(int(reached(TOWER, before)), top):
        today.win({**TOWER_ROWS[layer], "_ticketNeed": 0}, True)
        tickets -= int(TOWER_ROWS[layer]["_ticketNeed"])
    if top:  # what is left sweeps the highest floor
        row, battles = TOWER_ROWS[top - 1], today.battles
        for _ in range(max(0, tickets) // int(row["_ticketNeed"])):
            today.win({**row, "_ticketNeed": 0}, False)
        today.battles = battles
    for layer in range(int(reached(TIDE, before)), int(reached(TIDE, day))):
        more = {GOLD: 5 * layer, EXPERIENCE: 5 * layer, 45: 3 * layer}
        today.win({**TIDE_ROWS[climb_row(layer)], "_ticketNeed": 0}, True, 1, more)
    if won >= CLASH_LEVEL:
        for _ in range(CLASHES):
            today.win(table("DataChongTu(Cloud)")[0], False)
    if won >= HUNT_LEVEL:
        today.win({**table("DataLevelJinJiMoWu(Cloud)")[min(day // 9, 9)], "_ticketNeed": 0}, False)
    if reached(DEEP, day) >= 1:
        for _ in range(3):
            layer = int(reached(DEEP, day))
            today.win({**DEEP_ROWS[climb_row(layer)], "_ticketNeed": 0}, True, 1, {OIL: 5 * layer, 4: layer // 5})
    if day >= 4:  # two days a week
        row = CHALLENGES[min((day - 4) // 5, len(CHALLENGES) - 1)]
        if day % 7 in (3, 6):
            today.win(row, True), today.win(row, False)
    again = 2 if reached(NIGHTMARE, day) >= 1 else 1 if reached(HARD, day) >= 1 else 0  # the highest difficulty
    rows, top = LEVELS[again], max(1, int(reached((STORY, HARD, NIGHTMARE)[again], day)))
    while today.battles < BATTLES:
        today.win(rows[min(top, len(rows)) - 1 - today.battles % min(3, top)], False, 0.5)


def claim(today):
    """What waits each day. The harbour is emptied twice and earns 8 hours each time."""
    day, before = today.day, today.day - 1
    for row in table("DataAutoIncome(Cloud)"):
        grows = int(row["item"]) not in (18, 19, STAMINA)
        steps = 160 if day == 1 else 320
        today.found[int(row["item"])] += float(row["_upPer"]) * steps * (1 + 0.02 * stars_on(day) * grows)
    for name, share in ("DataTaskDaily(Cloud)", 1), ("DataTaskWeek(Cloud)", 1 / 7):
        for row in table(name):
            if int(row["factorID"].split("|")[1]) < reached(STORY, day) and (share == 1 or day >= 7):
                for item, count, _ in codes(row):
                    today.add(opened(item, count), share)
    for row in table("DataTaskMain(Cloud)") + table("DataTaskBranch(Cloud)"):
        needed = int(row["factorID"].split("|")[1])
        if reached(STORY, before) <= needed + 1 < reached(STORY, day):
            for item, count, _ in codes(row):
                today.add(opened(item, count))
    for row in table("DataLevelStageReward(Cloud)"):  # the boxes at the ends of chapters: "chapter|difficulty=level"
        difficulty, level = map(int, row["previousLevel"].split("|")[1].split("="))
        way = (STORY, HARD, NIGHTMARE)[difficulty - 1]
        if reached(way, before) < level + 1 <= reached(way, day):
            for item, count, _ in codes(row):
                today.add(opened(item, count))
    gifts = table("DataDailyPackage")
    line = gifts[(day - 1) // 7 % len(gifts)]
    today.add(packed(line[f"day{(day - 1) % 7 + 1}_itemLine"]))
    for row in GIFT_PACKS:
        if row["_needCount"] == "" and row["giftPackType"] in ("dayPack", "weekPack"):
            today.add(packed(row["_line"]), 1 if row["giftPackType"] == "dayPack" else 1 / 7)
    for row in table("DataStoreMoney"):  # free; the first of each size is doubled
        pause = int(row["_refreshNeedDay"])
        if (day - 1) % pause == 0 and (day > 1 or pause == 1):
            today.found[DIAMONDS] += int(row["_count"]) * (2 if day == max(1, pause + (pause > 1)) else 1)
    for row, since in zip(table("DataStoreVIPCard"), (1, 2, 30)):  # what they return at once is a part of their price
        if day >= since:
            for thing in row["linkageID"].split("="):
                item, count = map(int, thing.split("|"))
                today.found[item] += count
    for name, counted in TRACKS.items():
        for row in table(name):
            if counted(before) < int(row["_needStar"]) <= counted(day):
                for item, count, _ in codes(row):
                    today.add(opened(item, count))


def week(last):
    """The mean of the days up to this one, at most seven."""
    days = [Day(day) for day in range(max(1, last - 6), last + 1)]
    for day in days:
        fight(day), claim(day)
    mean = collections.Counter()
    for day in days:
        for item, count in day.found.items():
            mean[item] += count / len(days)
    mean[STAMINA] = sum(day.stamina for day in days) / len(days)
    return mean


LEVELS = [table(name) for name in ("DataLevel(Cloud)", "DataLevel_Hard(Cloud)", "DataLevel_Mare(Cloud)")]
TOWER_ROWS, TIDE_ROWS = table("DataLevelPaTa(Cloud)"), table("DataLevelXunHuan(Cloud)")
DEEP_ROWS, CHALLENGES = table("DataLevelSeason(Cloud)"), table("DataLevelChall(Cloud)")
TRACKS = {
    "DataStarReward": stars_on,
    "DataJiJinReward(Cloud)": stars_on,  # the fund is bought on the first day
    "DataBuildCountReward(Cloud)": lambda day: 3 * day,
    "DataOpenBoxReward(Cloud)": lambda day: 10 * day,
    "DataUseDiamondReward(Cloud)": lambda day: 900 * day,
    "DataUseMoneyReward(Cloud)": lambda day: 8 * day,
}

def given_by(*names):
    return {item for name in names for row in table(name) for item, _, _ in codes(row)}


def sold(name):
    return {int(row["_line"]) for row in table(name) if row["type"] == "item"}


def givers():
    """What is given where the guides of "where to get it" lead, by their numbers."""
    tracks = given_by(*TRACKS, "DataTalentWashReward(Cloud)", "DataTalentUpReward(Cloud)", "DataRuneUpReward(Cloud)",
                      "DataChangTuStageReward", "DataLevelStageReward(Cloud)")
    return {
        2: given_by("DataLevel(Cloud)"),
        3: given_by("DataTaskMain(Cloud)", "DataTaskBranch(Cloud)", "DataTaskWeek(Cloud)") | tracks,
        14: {30, 31, 32},  # opened cases, from the forge
        17: sold("DataStore"),
        18: {48, 49, 84},  # what cores become
        25: given_by("DataLevelPaTa(Cloud)"),
        26: given_by("DataTaskDaily(Cloud)"),
        27: given_by("DataChongTu(Cloud)", "DataChongTuLevelReward(Cloud)"),
        28: {int(row["item"]) for row in table("DataAutoIncome(Cloud)")} | given_by("DataLevelChall(Cloud)"),
        30: sold("DataStoreDiamond"),
        34: {item for row in GIFT_PACKS for item, _ in things_in(row["_line"])},
        35: {DIAMONDS},
        41: given_by("DataLevel_Hard(Cloud)"),
        42: given_by("DataLevel_Mare(Cloud)"),
        44: given_by("DataLevelSeason(Cloud)"),
        59: sold("DataStoreSeason"),
    }


def wrong_ways():
    places = givers()
    for number, item in enumerate(ITEMS):
        for way in filter(None, (item["getWay"] or "").split("|")):
            if number not in places.get(int(way), set()):
                yield f"{number} {item['name']} isn't to be had where guide {way} leads"


# What the code takes: chips, essence, ink, alloy, blueprints, files, bells, seals, tickets, cases, keys, weapons to feed,
# reels, oil, stamina, core essence, letters, emblems and medals
GROWTH = {1, 2, 6, 7, *range(10, 17), 18, 19, *range(27, 33), *range(36, 44), 46, 47, *range(49, 53), *range(54, 66), 83}


def without_use_or_source():
    invasion = given_by("DataJinJiMoWu_DeadBoxReward(Cloud)", "DataLevelJinJiMoWu(Cloud)")
    given = invasion.union(*givers().values(), *(inside for _, _, inside in OFFERS))
    given |= {item for found in list(given) for item in opened(found, 1)}
    boxes = {number for number, item in enumerate(ITEMS) if item["type"] in ("randomBox", "moreBox")}
    used = GROWTH | boxes | {price for price, _, _ in OFFERS}
    for number in sorted(given - used):
        yield f"{number} {ITEMS[number]['name']} has no use"
    for number in sorted(GROWTH - given):
        yield f"{number} {ITEMS[number]['name']} is needed, and nobody gives it"


def offers():
    """(price item, price, what comes): everything that can be bought again and again."""
    for name in "DataStore", "DataStoreDiamond", "DataStoreSeason", "DataStoreTalentChip":
        for row in table(name):
            if row["type"] == "item":
                yield int(row["_needItem"]), int(row["_needCount"]), pieces(int(row["_line"]), int(row["_count"]))
    for row in GIFT_PACKS:
        price = int(row["_needCount"] or 0)
        if price and not row["linkageID"]:
            item = int(row["_needItem"])
            if item == UNITS:
                item, price = DIAMONDS, price * DIAMONDS_FOR_UNIT
            yield item, price, packed(row["_line"])


def broken_up():
    """The same for things that become weapons or devices, which are taken apart: (item, 1, what is left at best)."""
    scrap, oil = (2, 4, 10, 25, 60), (15, 30, 45, 60, 75)  # by quality
    for number, item in enumerate(ITEMS):
        if item["type"] in ("bprint", "bprintHigh"):
            yield number, 1, {SCRAP: max(scrap)}
        elif item["type"] == "timeBox":
            yield number, 1, {int(item["id"].split("|")[0]): 1}
        elif item["type"] in ("randomBox", "moreBox"):
            gear = [entry.split("|") for entry in item["id"].split("=") if entry[0] in "wd"]
            for left, kind, worth in (SCRAP, "w", scrap), (OIL, "d", oil):
                best = max((worth[int(quality)] for what, quality in gear if what[0] == kind), default=0)
                yield number, 1, {left: best * (len(gear) if item["type"] == "moreBox" else 1)}


def gains():
    """The most of an item that one of it can be turned into by buying; above 1 somebody grows rich by it."""
    for money in GOLD, DIAMONDS, 48, 4:
        worth = collections.Counter({money: 1})
        for _ in range(20):
            for price_item, price, things in [*OFFERS, *broken_up()]:
                value = sum(worth[item] * count for item, count in things.items()) / price
                if value > worth[price_item] + 1e-9:
                    if price_item == money:
                        yield f"{ITEMS[money]['name']}: buying gives {value:.2f} for each"
                        return
                    worth[price_item] = value


OFFERS = list(offers())


def dear_packs():
    """Packs for diamonds that cost more than the same things one by one."""
    prices = {}
    for row in table("DataStore") + table("DataStoreDiamond"):
        things = pieces(int(row["_line"]), int(row["_count"]))
        if row["type"] == "item" and row["_needItem"] == str(DIAMONDS) and len(things) == 1:
            (item, count), = things.items()
            prices[item] = min(int(row["_needCount"]) / count, prices.get(item, 1e9))
    for row in GIFT_PACKS:
        things = sum((pieces(*thing) for thing in things_in(row["_line"])), collections.Counter())
        worth = sum(prices.get(item, 1e9) * count for item, count in things.items())
        if row["_needItem"] == str(DIAMONDS) and int(row["_needCount"] or 0) > worth:
            yield f"{row['name']} costs more than {worth:.0f} diamonds, for which its things are sold"


def shown(count):
    return f"{round(count, -2 if count > 2000 else -1 if count > 100 else 0):,.0f}"


def main():
    days = {day: week(day) for day in (1, 7, 30, 90)}
    print("| | " + " | ".join(f"Day {day}" for day in days) + " |\n|---|" + "---|" * len(days))
    kinds = {"Gold": [GOLD], "Experience": [EXPERIENCE], "Stamina used": [STAMINA], "Diamonds": [DIAMONDS],
             "Recruiting letters": LETTERS, "Core keys": [KEYS], "Emblems": EMBLEMS, "Machine oil": [OIL]}
    old = text = DOCS.read_text(encoding="utf8")
    for kind, items in kinds.items():
        counts = [sum(found[item] for item in items) for found in days.values()]
        row = f"| {kind} | " + " | ".join(map(shown, counts)) + " |"
        print(row)
        text = re.sub(rf"^\| {kind} \|( [\d,]+ \|){{4}}", row, text, flags=re.M)
    faults = []
    if "write" in sys.argv:
        DOCS.write_text(text, encoding="utf8")
    elif text != old:
        faults.append("docs/content.md tells other figures: economy.py write")
    faults += [*wrong_ways(), *without_use_or_source(), *gains(), *dear_packs()]
    print("\n".join(faults), file=sys.stderr)
    return bool(faults)


if __name__ == "__main__":
    sys.exit(main())
