"""A pencil for monsters. It draws through points: "120,40 160,80! 200,90" is a smooth line with a corner in its middle.

What is drawn are pieces of SVG text. Shapes may also be lists of (x, y) and (x, y, corner)."""
import math
from typing import NamedTuple

INK = "#3a2547"
NOTHING = (1e9, 1e9, -1e9, -1e9)


class Point(NamedTuple):
    x: float
    y: float
    corner: bool = False


class Holed(NamedTuple):
    """An area that one can look through."""
    outline: object
    holes: list


class Part(NamedTuple):
    """A piece that clips turn about x, y; `on` carries it along. `box` is left, top, right, bottom of all in it, in the file's pixels."""
    name: str
    x: float
    y: float
    on: str
    box: tuple
    body: str
    hidden: bool = False


class Paper:
    """Where the next stroke goes: points are moved, then scaled to the file's pixels."""

    def __init__(self):
        self.begin(1, (0, 0))

    def begin(self, scale, shift):
        self.scale, self.shift, self.ids = scale, shift, 0
        self.box = self.part_box = NOTHING

    def x(self, x):
        return (x + self.shift[0]) * self.scale

    def y(self, y):
        return (y + self.shift[1]) * self.scale

    def id(self):
        self.ids += 1
        return f"a{self.ids}"


paper = Paper()


def whole(number):
    return math.floor(number + .5)


def tenth(number):
    return f"{math.floor(number * 10 + .5) / 10:g}"


def grown(box, x, y):
    return min(box[0], x), min(box[1], y), max(box[2], x), max(box[3], y)


def points(shape):
    if isinstance(shape, str):
        shape = [(*map(float, word.rstrip("!").split(",")), word.endswith("!")) for word in shape.split()]
    return [Point(*point) for point in shape]


def put(shape, x, y, width=1, height=None, turn=0):
    """A shape about 0,0 in its place: turned by degrees, sized (negative: mirrored), moved."""
    height = width if height is None else height
    cos, sin = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return [Point(x + p.x * width * cos - p.y * height * sin, y + p.x * width * sin + p.y * height * cos, p.corner) for p in points(shape)]


def move(shape, x, y=0):
    return [Point(p.x + x, p.y + y, p.corner) for p in points(shape)]


def mirror(shape, x):
    return [Point(2 * x - p.x, p.y, p.corner) for p in points(shape)]


def sharp(shape):
    return [p._replace(corner=True) for p in points(shape)]


def smooth(shape):
    return [p._replace(corner=False) for p in points(shape)]


def path(shape, is_open=False):
    """The curve through these points, as SVG writes it."""
    spots = [Point(paper.x(p.x), paper.y(p.y), p.corner) for p in points(shape)]
    count = len(spots)
    for p in spots:
        paper.box = grown(paper.box, p.x, p.y)
        paper.part_box = grown(paper.part_box, p.x, p.y)

    def at(i):
        return spots[max(0, min(count - 1, i))] if is_open else spots[i % count]

    def handle(i, direction, length):
        p, before, after = at(i), at(i - 1), at(i + 1)
        if p.corner or is_open and i in (0, count - 1):
            return None
        across = math.hypot(after.x - before.x, after.y - before.y) or 1
        reach = direction * length * .37 / across
        return p.x + (after.x - before.x) * reach, p.y + (after.y - before.y) * reach

    text = f"M{whole(spots[0].x)} {whole(spots[0].y)}"
    for i in range(count - 1 if is_open else count):
        a, b = at(i), at(i + 1)
        length = math.hypot(b.x - a.x, b.y - a.y)
        first, second = handle(i, 1, length), handle(i + 1, -1, length)
        if not first and not second:
            text += f"L{whole(b.x)} {whole(b.y)}"
            continue
        first = first or ((a.x + second[0]) / 2, (a.y + second[1]) / 2)
        second = second or ((b.x + first[0]) / 2, (b.y + first[1]) / 2)
        text += "C" + " ".join(str(whole(v)) for v in (*first, *second, b.x, b.y))
    return text + ("" if is_open else "z")


def fill(color):
    """A class c1 to c12 takes the colours that a player chose."""
    return f'class="{color}"' if color[0] == "c" else f'fill="{color}"'


def area(color, outline, inside="", *, shade=26, dark=.2, far=0, gloss=None, w=None, over=""):
    """An area with its line. What lies `inside` may run over the edge. shade: how wide the dark band along the lower right is;
    far: how much darker the whole is, for what stands behind; gloss: a light shape; over: what glows, and is never shaded."""
    name = paper.id()
    if isinstance(outline, Holed):
        shape = path(outline.outline) + "".join(path(hole) for hole in outline.holes)
    else:
        shape = path(outline)
    text = (f'\n      <clipPath id="{name}c"><path id="{name}" d="{shape}"/></clipPath><use href="#{name}" {fill(color)} stroke="none"/>'
            f'<g clip-path="url(#{name}c)" stroke="none">{inside}')
    if shade:
        style = "" if dark == .2 else f' style="stroke-opacity:{dark:g}"'
        text += (f'<use href="#{name}" class="shade edge"{style} stroke-width="{whole(shade * 2 * paper.scale)}" '
                 f'transform="translate({-whole(shade * .55 * paper.scale)} {-whole(shade * .85 * paper.scale)})"/>')
    if far:
        text += f'<use href="#{name}" class="shade" fill="{INK}" fill-opacity="{far:g}"/>'
    if gloss:
        text += f'<path class="light" fill="#fff" fill-opacity=".28" d="{path(gloss)}"/>'
    width = f' stroke-width="{w:g}"' if w else ""
    return text + f'{over}</g><use href="#{name}" class="line"{width}/>'


def mark(color, *shapes):
    """Without a line, for the inside of an area: it doesn't make the drawing larger."""
    boxes = paper.box, paper.part_box
    text = f'<path {fill(color)} stroke="none" d="{"".join(path(shape) for shape in shapes)}"/>'
    paper.box, paper.part_box = boxes
    return text


def line(width, *shapes):
    """Open lines; those wider than 11 grow with the drawing."""
    return (f'<path class="line" stroke-width="{whole(width * paper.scale) if width > 11 else width:g}" '
            f'd="{"".join(path(shape, is_open=True) for shape in shapes)}"/>')


def part(name, x, y, on, *pieces):
    """Takes all that was drawn since the last part."""
    box, paper.part_box = paper.part_box, NOTHING
    return Part(name, x, y, on, box, "".join(pieces))


def hidden(shown):
    return shown._replace(hidden=True)


def flat(parts):
    """Lists of parts may hold further lists."""
    return [p for some in parts for p in (flat(some) if isinstance(some, list) else [some])]


def moved(x, y, draw):
    """The parts that `draw` gives, drawn elsewhere."""
    before = paper.shift
    paper.shift = before[0] + x, before[1] + y
    parts = draw()
    paper.shift = before
    return [p._replace(x=p.x + x, y=p.y + y) for p in flat(parts)]
