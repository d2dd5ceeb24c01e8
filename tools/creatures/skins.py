#!/usr/bin/env python3
"""skins.py: makes the skins that shops sell from every race's own colours. What was light stays light, so that faces and markings
stay readable; the coat takes the skin's colours, and what glows takes its second ones."""
import json
from pathlib import Path

SKINS = Path(__file__).parent.parent.parent / "content/data/skins"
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


def main():
    base = json.loads((SKINS / "base.json").read_text())
    for name, (price, coat, glow) in MADE.items():
        lines = []
        for race, look in base["SkinDefs"].items():
            own = look["Chromas_v2"][0]
            look.pop("Chromas", None)  # only a race's own skin has these
            look = look | {"Chromas_v2": [{"name": name.lower(), "colors": recolored(own["colors"], coat, glow),
                                           "colors_Top": recolored(own["colors_Top"], coat, glow)}]}
            lines.append(f'  "{race}": {json.dumps(look, separators=(",", ":"))}')
        (SKINS / f"{name.lower()}.json").write_text(
            f'{{\n "Id": "{name.lower()}", "Name": "{name}", "LocalizedName": "Skin_{name}", "IsBaseSkin": false, '
            f'"GemsPrice": {price}, "ColorReRollPrice": 1,\n "SkinDefs": {{\n' + ",\n".join(lines) + "\n }\n}\n")


if __name__ == "__main__":
    main()
