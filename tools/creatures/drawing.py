"""Writes the parts of a monster as a drawing of the content, and its head as another."""
import math
import re
from pathlib import Path

from pencil import INK, NOTHING, flat, grown, paper, part, whole

DENSITY = 330  # pixels for a unit of the world, however large the points' units are, so that all lines are equally thick
DETAIL = 210  # pixels for a unit of the world in the finished pictures at scale 1
MARGIN = 24  # room for lines, around the points


def style(colors):
    return "".join(f".{area}{{fill:{color}}}" for area, color in colors.items()) + \
        f".line,.edge{{fill:none;stroke:{INK}}}.edge{{stroke-opacity:.2}}"


def save(file, text):
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(text)


def measure(density, feet, parts):
    """In units of the world: how wide and high trunk and head are, and how high the whole."""
    paper.begin(1 / density, (0, 0))
    shown = [p for p in flat(parts()) if not p.hidden and p.box != NOTHING]
    trunk = [p.box for p in shown if p.name in ("Body", "Head")]
    ground = feet[1] / density
    return (max(box[2] for box in trunk) - min(box[0] for box in trunk), ground - min(box[1] for box in trunk),
            ground - min(p.box[1] for p in shown))


def draw(file: Path, note, colors, density, feet, parts, head=None):
    """density: how many units of the points are one of the world; feet: the point between them; parts: gives them;
    head: see Head. Without one only the figure is drawn."""
    scale = DENSITY / density
    paper.begin(scale, (0, 0))
    parts()  # drawn once only to measure it
    left, top, right, bottom = paper.box
    paper.begin(scale, ((MARGIN - left) / scale, (MARGIN - top) / scale))
    drawn = flat(parts())
    width, height = (math.ceil((size + 2 * MARGIN) / 4) * 4 for size in (right - left, bottom - top))

    def group(p):
        on, away = f' data-on="{p.on}"' if p.on else "", ' data-hidden="yes"' if p.hidden else ""
        body = f">{p.body}\n    </g>" if p.body else "/>"
        return f'\n    <g id="{p.name}" data-joint="{whole(paper.x(p.x))} {whole(paper.y(p.y))}"{on}{away}{body}'

    groups = "".join(map(group, [part("Figure", feet[0], feet[1] - 6, ""), *drawn]))
    pivot = f"{paper.x(feet[0]) / width:.3f} {(height - paper.y(feet[1])) / height:.3f}"
    save(file, f'''<!-- {note} -->
<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" data-recolor="yes" data-density="{DENSITY}" data-figure="{DETAIL}" data-pivot="{pivot}">
  <style>{style(colors)}</style>
  <g stroke="{INK}" stroke-width="8" stroke-linejoin="round" stroke-linecap="round">{groups}
  </g>
</svg>
''')
    if head:
        head.write(drawn, colors)


class Head:
    """The part "Head" and all that hangs on it, cut out for lists. also, without: further parts, and those left out;
    small: parts drawn smaller, so that the face fills the frame."""

    def __init__(self, file, also=(), without=(), small=None):
        self.file, self.also, self.without, self.small = file, also, without, small or {}

    def write(self, parts, colors):
        shown = [p for p in parts if not p.hidden and self._hangs_on_head(p, parts) and p.name not in self.without]
        box = NOTHING
        for p in shown:
            if p.box == NOTHING:
                continue
            size, x, y = self._joint(p)
            box = grown(box, x + (p.box[0] - x) * size, y + (p.box[1] - y) * size)
            box = grown(box, x + (p.box[2] - x) * size, y + (p.box[3] - y) * size)
        side = whole(max(box[2] - box[0], box[3] - box[1]) * 1.06)
        x, y = whole((box[0] + box[2] - side) / 2), whole((box[1] + box[3] - side) / 2)

        def thicker(match):
            width = float(match[1])
            return match[0] if width > 11 else f'stroke-width="{whole(width * side / 376 * 1.15)}"'

        body = re.sub(r'stroke-width="([\d.]+)"', thicker, "".join(map(self._sized, shown)))
        save(self.file, f'''<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="{x} {y} {side} {side}" data-recolor="yes" data-alone="yes">
  <style>{style(colors)}</style>
  <g stroke="{INK}" stroke-width="{whole(side * 13 / 376)}" stroke-linejoin="round" stroke-linecap="round">{body}
  </g>
</svg>
''')

    def _hangs_on_head(self, wanted, parts):
        if wanted.name in self.also:
            return True
        named = {p.name: p for p in reversed(parts)}
        while wanted and wanted.name != "Head":
            wanted = named.get(wanted.on)
        return wanted is not None

    def _joint(self, p):
        return self.small.get(p.name, 1), whole(paper.x(p.x)), whole(paper.y(p.y))

    def _sized(self, p):
        size, x, y = self._joint(p)
        return p.body if size == 1 else f'\n    <g transform="translate({x} {y}) scale({size:g}) translate({-x} {-y})">{p.body}</g>'
