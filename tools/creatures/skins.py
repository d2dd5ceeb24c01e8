"""Makes all skins. Those that shops sell come from every race's own colours: what was light stays light, so that faces and markings
stay readable; the coat takes the skin's colours, and what glows takes its second ones."""
import json
from itertools import zip_longest
from pathlib import Path

from drawing import save
from palettes import palettes

# name: price in gems; the coat's colours and those of what glows, from dark to light
MADE = {
    "Frost": (180, ["#22356e", "#4f8fd8", "#a9e0fb", "#fbffff"], ["#5b3fc0", "#8f8bff", "#e3dcff"]),
    "Gilded": (320, ["#5c2a18", "#c9761a", "#ffc93c", "#fff6cf"], ["#a81f3c", "#f04b4a", "#ffc0a0"]),
    "Sweet": (180, ["#7a2f5c", "#f27fb0", "#ffc4dc", "#fffaf2"], ["#2fa79a", "#7fe6cf", "#e8fff6"]),
}


def parts(color):
    return [int(color[i:i + 2], 16) for i in (1, 3, 5)]


def on(ramp, color):
    """The ramp's colour that is as bright."""
    red, green, blue = parts(color)
    place = (0.3 * red + 0.59 * green + 0.11 * blue) / 255 * (len(ramp) - 1)
    low = min(int(place), len(ramp) - 2)
    pairs = zip(parts(ramp[low]), parts(ramp[low + 1]))
    return "#" + "".join(f"{round(a + (b - a) * (place - low)):02x}" for a, b in pairs)


def recolored(areas, coat, glow):
    return [[on(glow if i > 8 else coat, color) for color in area] for i, area in enumerate(areas)]


def dusk(own, chosen):
    """Four choices for each area that has none yet."""
    def filled(name, below, above):
        colors = []
        for i, (color, given) in enumerate(zip_longest(own[name], chosen.get(name, []))):
            usual = below if i < 8 else above
            turn = max(0, i - 9)  # areas that glow side by side differ
            colors.append(given or (usual[turn:] + usual[:turn] if color else []))
        return colors

    return {"colors": filled("colors", ["#3f6f9a", "#5a4a9a", "#9a4a80", "#4a8a50"], ["#21a0c2", "#6a3ff0", "#e03fb0", "#3fb84a"]),
            "colors_Top": filled("colors_Top", [], ["#b0fff4", "#d7b8ff", "#ffd0f2", "#f4ff9a"])}


def write(out: Path, looks):
    """looks: by the race's number what creatures and content/monsters/looks.json say of it."""
    def skin(name, price, colors):
        entries = []
        for race, look in looks.items():
            told = {key: value for key, value in look.items() if key not in ("name", "own", "dusk")}
            entry = {"monsterSkinPrefab_Front": f"monsters/{look['name']}_Front", "monsterSkinPrefab_Back": f"monsters/{look['name']}_Back",
                     "trainerRelativePosition_player": "-2.4,0,2", "trainerRelativePosition_enemy": "-1.9,0,-2.5",
                     "chromaVersion": "V2"} | told | colors(look)
            entries.append(f'  "{race}": {json.dumps(entry, separators=(",", ":"))}')
        save(out / f"data/skins/{name.lower()}.json",
             f'{{\n "Id": "{name.lower()}", "Name": "{name}", "LocalizedName": "Skin_{name}", "IsBaseSkin": {json.dumps(name == "Base")}, '
             f'"GemsPrice": {price}, "ColorReRollPrice": 1,\n "SkinDefs": {{\n' + ",\n".join(entries) + "\n }\n}\n")

    def one(name, colors):
        return {"Chromas_v2": [{"name": name.lower()} | colors]}

    # the game offers colours where there are two of "Chromas"
    skin("Base", 0, lambda look: {"Chromas_v2": palettes(look["own"]), "Chromas": [{}, {}]})
    skin("Dusk", 150, lambda look: one("dusk", dusk(look["own"], look.get("dusk", {}))))
    for name, (price, coat, glow) in MADE.items():
        skin(name, price, lambda look: one(name, {key: recolored(areas, coat, glow) for key, areas in look["own"].items()}))
    save(out / "catalogue.txt", "".join(f"json data/skins/{name} data/skins/{name}.json labels=FamilySkinDefs\n"
                                        for name in ("base", "dusk", *map(str.lower, MADE))))
