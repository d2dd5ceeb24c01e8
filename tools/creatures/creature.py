"""All that a race needs besides its tables: drawings, templates, its head's entry, and its colours in each skin."""
import json
import re
from dataclasses import dataclass, field
from pathlib import Path
from typing import Callable

from drawing import Head, draw, measure, save

NARROWEST = 2  # units of the world: shots that fly side by side hit everybody alike
SMALLEST = 1.5  # units of the world: so high everybody is shown at least
CONTENT = Path(__file__).parent.parent.parent / "content"


def mixed(below, above):
    """What a viewer shows for an area that runs from one colour to another."""
    return "#" + "".join(f"{(int(below[i:i + 2], 16) + 2 * int(above[i:i + 2], 16) + 1) // 3:02x}" for i in (1, 3, 5))


@dataclass
class Creature:
    name: str
    note: str
    colors: dict  # of its areas: c1 to c8 one each, c9 to c12 one below and one above
    density: float  # how many units of the points are one of the world
    feet: tuple  # the point between them
    front: Callable = None  # gives the parts seen from there, the lowest first
    back: Callable = None
    view: Callable = None  # both in one, for those alike from both sides: view(behind)
    back_feet: tuple = None
    clips: str = ""  # moves of its own
    head: dict = field(default_factory=dict)  # see Head

    def write(self):
        front, back = self.front or (lambda: self.view(False)), self.back or (lambda: self.view(True))
        height = measure(self.density, self.feet, front)[2]
        self.density *= min(1, height / SMALLEST)
        low = self.name.lower()
        flat = {area: color if isinstance(color, str) else mixed(*color) for area, color in self.colors.items()}
        pictures = CONTENT / "pictures/monsters"
        draw(pictures / low / "front.svg", f"{self.name}: {self.note}", flat, self.density, self.feet, front,
             Head(pictures / f"heads/{low}.svg", **self.head))
        draw(pictures / low / "back.svg", f"{self.name}, from behind.", flat, self.density, self.back_feet or self.feet, back)
        clips = f"  clips=[{self.clips}]" if self.clips else ""
        for side, facing in ("Front", ""), ("Back", " facing=-1,1,1"):
            save(CONTENT / f"monsters/{self.name}_{side}.template",
                 f"monsters/Monster {self.name}_{side}  sprite=monsters/{low}/{side.lower()}{facing}{clips}\n")
        save(CONTENT / f"data/heads/{low}.json", f'''{{
 "baseTexture": "monsters/heads/{low}",
 "colorMaskTexture": "monsters/heads/{low}_mask",
 "lightingTexture": "monsters/heads/{low}_light"
}}
''')
        self.write_skins(*measure(self.density, self.feet, front))

    def write_skins(self, width, trunk, height):
        low = self.name.lower()
        race = re.search(rf"^{self.name},(\d+),", (CONTENT / "tables/monstersDefs.csv").read_text(), re.M)[1]
        for skin, recolor in ("base", self.own_colors), ("dusk", self.dusk_colors):
            file = CONTENT / f"data/skins/{skin}.json"
            text = file.read_text()
            entry = re.search(rf'\n  "{race}": (\{{.*\}})', text)
            look = json.loads(entry[1])
            look.update(monsterSkinPrefab_Front=f"monsters/{self.name}_Front", monsterSkinPrefab_Back=f"monsters/{self.name}_Back",
                        headAssetRef=f"data/heads/{low}", spriteSizeForCamera=round(height, 1),
                        hitBoxSize=f"{max(NARROWEST, round(width, 1)):g},{trunk:.1f},2")  # how deep it is no drawing says
            recolor(look["Chromas_v2"][0])
            file.write_text(text[:entry.start(1)] + json.dumps(look, separators=(",", ":"), ensure_ascii=False) + text[entry.end(1):])

    def own_colors(self, chroma):
        areas = [self.colors.get(f"c{i + 1}") for i in range(max(int(area[1:]) for area in self.colors))]
        chroma["colors"] = [[] if not color else [color] if isinstance(color, str) else [color[0]] for color in areas]
        chroma["colors_Top"] = [[color[1]] if color and not isinstance(color, str) else [] for color in areas]

    def dusk_colors(self, chroma):
        """Four choices for each area that has none yet."""
        colors, tops = chroma["colors"], chroma["colors_Top"]

        def turned(choices, area):  # areas that glow side by side differ
            return [choices[(i + max(0, area - 10)) % 4] for i in range(4)]

        for area in (int(name[1:]) for name in self.colors):
            while len(colors) < area:
                colors.append([])
                tops.append([])
            if not colors[area - 1]:
                colors[area - 1] = (["#3f6f9a", "#5a4a9a", "#9a4a80", "#4a8a50"] if area < 9 else
                                    turned(["#21a0c2", "#6a3ff0", "#e03fb0", "#3fb84a"], area))
            if area > 8 and not tops[area - 1]:
                tops[area - 1] = turned(["#b0fff4", "#d7b8ff", "#ffd0f2", "#f4ff9a"], area)
