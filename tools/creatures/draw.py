#!/usr/bin/env python3
"""draw.py NAME…: draws these monsters, and the gallery's page "Monsters"; without names all that have a file in races/."""
import importlib
import json
import sys
from pathlib import Path

from creature import CONTENT
from drawing import save

MOVES = ("Attack", 3), ("Idle", 3.8), ("Cast", 5), ("Attack", 6.5), ("Idle", 7.3), ("Damage", 9), ("Dead", 11), ("Spawn", 14), ("Idle", 15)


def write_page():
    """All races in their own colours and true sizes, who move, strike, get hurt and fall, over and over."""
    skins = json.loads((CONTENT / "data/skins/base.json").read_text())["SkinDefs"]
    races = [line.split(",")[1] for line in (CONTENT / "tables/monstersDefs.csv").read_text().splitlines()[1:]]
    text = '''# All races side by side. tools/creatures writes this page.
SampleWorld Monsters  at=fill world=Wall

Object Wall
  + Timeline  clip=Moves
  Camera Camera  background=#cfe6f4 farthest=200 samples=4 pos=0,0,-60 fieldOfView=13.6
'''
    for place, race in enumerate(races):
        look = skins[race]
        text += f'''  {look["monsterSkinPrefab_Front"]} M{race}  pos={(place % 10 - 4.5) * 2.55:.2f},{4.55 - place // 10 * 2.72:.2f},0 scale=0.78
    . colors=[{" ".join(values(look["Chromas_v2"][0]))}]
    + SampleActor
'''
    text += "\nclip Moves  loop=yes length=16\n"
    text += "".join(f"  M{race}.Do({what})  at={at}\n" for race in races for what, at in MOVES)
    save(CONTENT / "gallery/Monsters.template", text)


def values(chroma):
    for area, (color, top) in enumerate(zip(chroma["colors"], chroma["colors_Top"]), 1):
        if color:
            yield f"Color{area}:{color[0]}" if area < 9 else f"Color{area}_Base:{color[0]}"
            if area > 8:
                yield f"Color{area}_Top:{(top or color)[0]}"


if __name__ == "__main__":
    known = sorted(file.stem for file in (Path(__file__).parent / "races").glob("*.py"))
    for name in sys.argv[1:] or known:
        importlib.import_module(f"races.{name.lower()}").creature.write()
    write_page()
