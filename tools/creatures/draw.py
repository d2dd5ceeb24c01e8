#!/usr/bin/env python3
"""draw.py OUT: draws all monsters that have a file in races/, and makes the skins of all and the gallery's page "Monsters"."""
import importlib
import json
import sys
from pathlib import Path

import skins
from drawing import save

CONTENT = Path(__file__).parent.parent.parent / "content"
MOVES = ("Attack", 3), ("Idle", 3.8), ("Cast", 5), ("Attack", 6.5), ("Idle", 7.3), ("Damage", 9), ("Dead", 11), ("Spawn", 14), ("Idle", 15)


def write_page(out, looks):
    """All races in their own colours and true sizes, who move, strike, get hurt and fall, over and over."""
    text = '''# All races side by side.
SampleWorld Monsters  at=fill world=Wall

Object Wall
  + Timeline  clip=Moves
  Camera Camera  background=#cfe6f4 farthest=200 samples=4 pos=0,0,-60 fieldOfView=13.6
'''
    for place, (race, look) in enumerate(looks.items()):
        text += f'''  monsters/{look["name"]}_Front M{race}  pos={(place % 10 - 4.5) * 2.55:.2f},{4.55 - place // 10 * 2.72:.2f},0 scale=0.78
    . colors=[{" ".join(values(look["own"]))}]
    + SampleActor
'''
    text += "\nclip Moves  loop=yes length=16\n"
    text += "".join(f"  M{race}.Do({what})  at={at}\n" for race in looks for what, at in MOVES)
    save(out / "gallery/Monsters.template", text)


def values(own):
    for area, (color, top) in enumerate(zip(own["colors"], own["colors_Top"]), 1):
        if color:
            yield f"Color{area}:{color[0]}" if area < 9 else f"Color{area}_Base:{color[0]}"
            if area > 8:
                yield f"Color{area}_Top:{(top or color)[0]}"


def main():
    out = Path(sys.argv[1])
    looks = json.loads((CONTENT / "monsters/looks.json").read_text())
    for file in sorted((Path(__file__).parent / "races").glob("*.py")):
        creature = importlib.import_module(f"races.{file.stem}").creature
        creature.write(out)
        looks[creature.name] = creature.look() | looks.get(creature.name, {})
    races = [line.split(",")[:2] for line in (CONTENT / "tables/monstersDefs.csv").read_text().splitlines()[1:]]
    looks = {number: {"name": name} | looks[name] for name, number in races}
    skins.write(out, looks)
    write_page(out, looks)


if __name__ == "__main__":
    main()
