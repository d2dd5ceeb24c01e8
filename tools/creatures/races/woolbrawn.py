from creature import Creature
from pieces import *


def wool(x, y, rx, ry, bumps, start, inside=""):
    return (area("c9", cloud(x, y, rx, ry, bumps, start), inside, shade=26)
        + line(5, [(x + a * rx, y + b * ry) for a, b in ((-.3, -.35), (-.1, -.5), (.1, -.35))],
            [(x + a * rx, y + b * ry) for a, b in ((.2, .2), (.4, .05), (.55, .2))]))


def horn(x, y, flip):
    return (area("c3", put("0,-34 60,-50 100,-10 96,50 50,78 14,56 24,22! 50,34 62,10 44,-8 10,10", x, y, flip, 1), shade=12)
        + line(5, put("40,-46 44,-14", x, y, flip, 1), put("88,-30 64,-2", x, y, flip, 1), put("98,30 66,20", x, y, flip, 1),
            put("66,72 54,42", x, y, flip, 1)))


def fist(x, y):
    return area("c1", put("-52,-40! 0,-52 52,-40! 58,16 34,46 -34,46 -58,16", x, y), shade=16) + line(6, put("-2,-4 0,44", x, y))


# Where the scissors won: a bare patch with a plaster.
def patch(x, y):
    return (area("c1", bare(x, y),
            line(4,
                *[[(x + a, y + b), (x + a + 3, y + b + 8)] for a, b in ((-30, -14), (-8, -22), (14, -12), (-20, 10), (24, 12))]),
            shade=0, w=6)
        + area("c11", put("-40,-11! 40,-11! 40,11! -40,11!", x + 6, y + 2, 1, 1, -28), shade=0, w=5)
        + area("c11", put("-40,-11! 40,-11! 40,11! -40,11!", x + 6, y + 2, 1, 1, 34),
            mark("#fff4e0", put("-11,-11! 11,-11! 11,11! -11,11!", x + 6, y + 2, 1, 1, 34)), shade=0, w=5))


def bare(x, y):
    return put("-58,-40! -30,-30! -6,-46! 20,-32! 52,-42! 58,30! 24,40! 0,30! -30,44! -56,30!", x, y)


def arm(name, x, flip):
    return part(name, x, 380, "Body", area("c1", put("-40,0! 40,0! 44,120! -44,120!", x + flip * 34, 470), shade=14),
        fist(x + flip * 36, 600), wool(x + flip * 20, 430, 108, 112, 8, 0))


def front():
    return [
        leg("LegRight", "far", 400, 600, 716, 92, sock("c3", 400, 690, 70), "c1"),
        leg("LegLeft", "far", 264, 604, 722, 98, sock("c3", 264, 696, 70), "c1"),
        arm("ArmRight", 506, 1),
        part("Body", 330, 640, "Figure", wool(330, 450, 210, 190, 11, .5, ""), patch(420, 520)),
        part("Head", 322, 330, "Body", wool(322, 220, 124, 104, 9, .5),
            area("c1", "226,270 240,210 322,190 406,212 420,274 396,340 316,366 244,340",
                mark("c2", "230,330 280,300 316,308 356,300 410,330 370,400 260,400"), shade=20)),
        part("EarRight", 430, 240, "Head", horn(410, 236, 1)),
        part("EarLeft", 216, 240, "Head", horn(234, 236, -1)),
        mouths(296, 334, 38),
        nose(296, 304, 18),
        eyes([(262, 262, 21, 25), (356, 260, 25, 28)], slant=.34, open=.7, iris="#8a5ad8", dark="#2a1a40", glint="#e0c8ff",
            brow=0),
        part("Crest", 322, 130, "Head", area("c9", cloud(322, 128, 54, 44, 6, .5), shade=12)),
        arm("ArmLeft", 150, -1),
    ]


def back():
    return [
        leg("LegRight", "far", 264, 600, 716, 92, sock("c3", 264, 690, 70), "c1"),
        leg("LegLeft", "far", 400, 604, 722, 98, sock("c3", 400, 696, 70), "c1"),
        arm("ArmRight", 156, -1),
        part("Crest", 322, 130, "Head", area("c9", cloud(322, 128, 54, 44, 6, .5), shade=12)),
        part("EarRight", 216, 240, "Head", horn(226, 236, -1)),
        part("Snout", 220, 300, "Head",
            area("c1", "270,210 214,226 184,290 196,334 240,356 300,344", mark("c2", "170,310 210,300 240,320 240,360 180,360"),
                shade=14), line(6, "192,318 208,324 224,316")),
        part("Head", 330, 330, "Body", wool(352, 240, 116, 118, 9, .5)),
        eye(234, 272, 14, 24, slant=.34, open=.7, iris="#8a5ad8", dark="#2a1a40", glint="#e0c8ff", brow=0),
        part("EarLeft", 420, 240, "Head", horn(420, 240, 1)),
        part("Body", 330, 640, "Figure", wool(330, 460, 210, 190, 11, .5)),
        part("Tail", 330, 560, "Body", area("c9", cloud(330, 580, 52, 46, 6), shade=12)),
        arm("ArmLeft", 504, 1),
    ]


creature = Creature(name="Woolbrawn", note="Fluffin’s fluff, trained. The plaster is from the pair of scissors.",
    colors=dict(c9=("#bdb2cf", "#fbf6ff"), c1="#f2c9b4", c2="#fff0e4", c3="#8a6248", c11=("#e0803a", "#ffbe7a")), density=355,
    feet=(330, 724), front=front, back=back)
