"""Ready pieces of monsters: faces, legs, and shapes that many have."""
import math

from pencil import *

# ---- Faces

def eyes(places, *, iris="#e0562a", dark="#3a1a2c", glint="#ffd36a", slant=0, open=1, brow=1, on="Head", look=-.13, w=9, pale=""):
    """Open, closed and hurt ones. places: x, y and both radii of each. slant above 0 looks fierce; a lid cuts off their top at
    `open` (1: none); brow: how high it sits, 0: none; look: to the left below 0; pale: a rim of closed eyes, for dark coats."""
    middle = sum(place[0] for place in places) / len(places)
    opened = closed = hurt = ""
    for x, y, rx, ry in places:
        inner = -1 if len(places) < 2 else (middle > x) - (middle < x)
        tilt = slant * inner * ry  # how much lower the lid is at the nose
        lid = -ry * open + (ry * .12 if slant else 0)
        opened += _ball(x, y, rx, ry, tilt, lid, look, (iris, dark, glint))

        def top(side):
            return y + lid + tilt * side

        if slant:
            opened += line(w + 3, [(x - rx * 1.08, top(-1.08)), (x, top(0) - 3), (x + rx * 1.08, top(1.08))])
        if brow:
            outer = ry * (.32 + (.12 if slant else -.1)) * brow
            opened += line(w, [(x - rx * .95, top(-.95) - outer), (x, top(0) - ry * .62 * brow), (x + rx * .95, top(.95) - outer)])

        def lit(width, shape):
            rim = line(width + 9, shape).replace('class="line"', f'fill="none" stroke="{pale}"') if pale else ""
            return rim + line(width, shape)

        closed += lit(w, [(x - rx, y + ry * .12), (x, y + ry * .45), (x + rx, y + ry * .12)])
        hurt += lit(w + 1, [(x - inner * rx * .8, y - ry * .5, True), (x + inner * rx * .7, y, True), (x - inner * rx * .8, y + ry * .5, True)])
    joint = middle, places[0][1]
    return [part("Eyes", *joint, on, opened), hidden(part("EyesClosed", *joint, on, closed)), hidden(part("EyesHurt", *joint, on, hurt))]


def _ball(x0, y0, rx, ry, tilt, lid, look, colors):
    scale, name = paper.scale, paper.id()
    x, y = paper.x(x0), paper.y(y0)
    rim = []
    for i in range(25):
        angle = i / 24 * 2 * math.pi - math.pi / 2
        px = math.cos(angle) * rx
        rim.append(f"{tenth(x + px * scale)} {tenth(y + max(math.sin(angle) * ry, lid + tilt * px / rx) * scale)}")
    lx, ly = x + look * rx * 1.3 * scale, y + ry * .08 * scale

    def ellipse(color, dy, width, height):
        return (f'<ellipse cx="{whole(lx)}" cy="{whole(ly + dy * ry * scale)}" rx="{tenth(width * rx * scale)}" '
                f'ry="{tenth(height * ry * scale)}" fill="{color}"/>')

    def glint(dx, dy, radius):
        return (f'<circle cx="{whole(lx + dx * rx * scale)}" cy="{whole(ly + dy * ry * scale)}" r="{tenth(radius * rx * scale)}" '
                f'fill="#fff"/>')

    return (f'\n      <clipPath id="{name}c"><path id="{name}" d="M{"L".join(rim)}z"/></clipPath><g clip-path="url(#{name}c)" stroke="none">'
            f'<use href="#{name}" fill="#fff"/>{ellipse(colors[0], 0, .74, .8)}{ellipse(colors[1], -.06, .44, .56)}'
            f'{ellipse(colors[2], .55, .4, .14)}{glint(-.3, -.34, .3)}{glint(.3, .32, .15)}</g>'
            f'<use href="#{name}" fill="none" stroke="{INK}" stroke-width="6"/>')


def eye(x, y, rx, ry, **how):
    """The one that is seen from behind."""
    return eyes([(x, y, rx, ry)], **{"look": -.3, **how})


def mouths(x, y, width, *, two=True, fang=False, side=30, tongue="#ff8f8f", inside="#a3263f", tooth=None):
    """A smile of two bows or one, with or without a fang; and open and hurt ones."""
    size = width / 50

    def at(shape):
        return put(shape, x, y, size)

    smile = line(7, at("-46,-10 -24,6 0,-10"), at("0,-10 26,8 50,-14")) if two else line(7, at("-46,-8 -18,8 14,8 50,-12"))
    if fang:
        smile += area("#fff", at(f"{side - 9},0! {side},22! {side + 10},-3!"), shade=0, w=4)
    rest = part("Mouth", x, y, "Head", smile)
    teeth = mark("#fff", at("-42,-16! -30,10! -18,-12!"), at("22,-14! 34,8! 46,-20!")) if (fang if tooth is None else tooth) else ""
    tongue = mark(tongue, at("-30,30 0,14 32,28 0,54"))
    shout = area(inside, at("-50,-14! 0,-8 54,-20! 38,30 0,44 -36,28"), tongue + teeth, shade=0, w=6)
    return [rest, hidden(part("MouthOpen", x, y - 10, "Head", shout)),
            hidden(part("MouthHurt", x, y, "Head", line(7, at("-44,4 -28,-10 -12,4 4,-10 20,4 42,-8"))))]


def nose(x, y, width, color="#5a2440"):
    return part("Nose", x, y, "Head", area(color, put("-1,-.35 0,-.6 1,-.35 .6,.4 0,.8 -.6,.4", x, y, width), shade=0, w=5))


# ---- Legs, about the middle of their upper edge, one wide and one high

LEGS = {
    "fore": "-.44,.24 .05,0 .52,.25 .45,.67 .56,.87 .47,.98 0,1 -.45,.98 -.55,.88 -.40,.67",
    "hind": "-.46,.31 -.06,0 .46,.13 .55,.49 .38,.71 .46,.88 .38,.98 0,1 -.37,.98 -.45,.89 -.33,.71",
    "far": "-.48,0! -.40,.6 -.56,.85 -.44,.98 0,1 .46,.97 .56,.85 .42,.6 .5,0!",
}


def leg(name, kind, x, top, bottom, width, over="", color="c9"):
    """fore and hind: near ones, with shoulder or haunch; far: cut off by the body."""
    how = dict(far=.25, shade=0) if kind == "far" else dict(shade=22)
    return part(name, x, top + (bottom - top) * .35, "Figure",
                area(color, put(LEGS[kind], x, top, width, bottom - top), over=over, **how))


def sock(color, x, y, width):
    """For a leg's `over`: its lowest part."""
    return mark(color, [(x - width, y, True), (x, y - 12), (x + width, y, True), (x + width, y + 150, True), (x - width, y + 150, True)])


def toes(x, y, apart=16):
    return line(5, *([(x + side, y - 18), (x + side, y - 1)] for side in (-apart, apart)))


# ---- Shapes

def disc(x, y, rx, ry=None):
    return put("0,-1 .71,-.71 1,0 .71,.71 0,1 -.71,.71 -1,0 -.71,-.71", x, y, rx, ry)


FLAME = "-.30,.0 -.50,-.30 -.44,-.68! -.27,-.52 -.20,-.86 .06,-1.30! .10,-.95 .28,-.72 .33,-.95! .52,-.52 .42,-.15 .2,.03 0,.07"


def flame(x, y, width, height, turn=0):
    return area("c10", put(FLAME, x, y, width, height, turn), mark("c1", put(FLAME, x, y, width * .58, height * .56, turn)), shade=0)


def strip(shape, width):
    """The outline of a thread or tail that runs through these points."""
    middle, left, right = points(shape), [], []
    for i, p in enumerate(middle):
        before, after = middle[max(0, i - 1)], middle[min(len(middle) - 1, i + 1)]
        reach = width / 2 / (math.hypot(after.x - before.x, after.y - before.y) or 1)
        dx, dy = (after.y - before.y) * reach, (before.x - after.x) * reach
        left.append((p.x + dx, p.y + dy))
        right.append((p.x - dx, p.y - dy))
    return left + right[::-1]


def spiral(x, y, radius, turns=1.6, start=0, flip=1):
    shape = []
    for i in range(int(turns * 8) + 1):
        angle, reach = math.radians(start + i * 45), radius * (1 - i / (turns * 8 + 2))
        shape.append((x + flip * math.cos(angle) * reach, y + math.sin(angle) * reach))
    return shape


def cloud(x, y, rx, ry, bumps=9, start=0, deep=.86):
    """Wool, clouds, icing."""
    shape = []
    for i in range(bumps):
        for along, reach in ((0, deep), (.28, 1.01), (.72, 1.01)):
            angle = (i + along + start) / bumps * 2 * math.pi
            shape.append((x + math.sin(angle) * rx * reach, y - math.cos(angle) * ry * reach, not along))
    return shape


def burst(x, y, inner, outer, spikes, start=0, end=360, tall=1, uneven=.12):
    """Spikes around a middle, from one angle to another; 0 is up."""
    shape = []
    for i in range(spikes + 1):
        valley, tip = (math.radians(start + (end - start) * (i + half) / spikes) for half in (0, .5))
        reach = outer * (1 + uneven * (-1 if i % 2 else 1 if i % 3 else .4))
        if i < spikes or end - start < 360:
            shape.append((x + math.sin(valley) * inner, y - math.cos(valley) * inner * tall, True))
        if i < spikes:
            shape.append((x + math.sin(tip) * reach, y - math.cos(tip) * reach * tall, True))
    return shape
