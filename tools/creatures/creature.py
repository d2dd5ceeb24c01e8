"""All that a race needs besides its tables: drawings, templates, its head's entry, and what skins say of it."""
from dataclasses import dataclass, field
from pathlib import Path
from typing import Callable

from drawing import Head, draw, measure, save

NARROWEST = 2  # units of the world; so shots that fly side by side hit all monsters alike
SMALLEST = 1.5  # units of the world; smaller monsters are shown as if they were this high


def mixed(below, above):
    """What a viewer shows for an area that runs from one colour to another."""
    return "#" + "".join(f"{(int(below[i:i + 2], 16) + 2 * int(above[i:i + 2], 16) + 1) // 3:02x}" for i in (1, 3, 5))


@dataclass
class Creature:
    name: str
    note: str
    colors: dict  # its colours: c1 to c8 have one each, c9 to c12 one below and one above
    density: float  # how many units of the drawing's points are one unit of the world
    feet: tuple  # the point between its feet
    front: Callable = None  # draws the parts as seen from the front, the lowest one first
    back: Callable = None
    view: Callable = None  # draws both sides, for monsters that look alike from both: view(behind)
    back_feet: tuple = None
    clips: str = ""  # animations of its own
    head: dict = field(default_factory=dict)  # see Head

    def write(self, out: Path):
        front, back = self.front or (lambda: self.view(False)), self.back or (lambda: self.view(True))
        height = measure(self.density, self.feet, front)[2]
        self.density *= min(1, height / SMALLEST)
        low = self.name.lower()
        flat = {area: color if isinstance(color, str) else mixed(*color) for area, color in self.colors.items()}
        pictures = out / "pictures/monsters"
        draw(pictures / low / "front.svg", f"{self.name}: {self.note}", flat, self.density, self.feet, front,
             Head(pictures / f"heads/{low}.svg", **self.head))
        draw(pictures / low / "back.svg", f"{self.name}, from behind.", flat, self.density, self.back_feet or self.feet, back)
        clips = f"  clips=[{self.clips}]" if self.clips else ""
        for side, turned in ("Front", ""), ("Back", " scale=-1,1,1"):
            save(out / f"monsters/{self.name}_{side}.template",
                 f"monsters/Monster {self.name}_{side}  sprite=monsters/{low}/{side.lower()}{turned}{clips}\n")
        save(out / f"data/heads/{low}.json", f'''{{
 "baseTexture": "monsters/heads/{low}",
 "colorMaskTexture": "monsters/heads/{low}_mask",
 "lightingTexture": "monsters/heads/{low}_light"
}}
''')

    def look(self):
        """What skins say of it: its head, its sizes and its own colours."""
        width, trunk, height = measure(self.density, self.feet, self.front or (lambda: self.view(False)))
        areas = [self.colors.get(f"c{i + 1}") for i in range(max(int(area[1:]) for area in self.colors))]
        return {"headAssetRef": f"data/heads/{self.name.lower()}", "spriteSizeForCamera": round(height, 1),
                "hitBoxSize": f"{max(NARROWEST, round(width, 1)):g},{trunk:.1f},2",  # no drawing says how deep it is
                "own": {"colors": [[] if not color else [color] if isinstance(color, str) else [color[0]] for color in areas],
                        "colors_Top": [[color[1]] if color and not isinstance(color, str) else [] for color in areas]}}
