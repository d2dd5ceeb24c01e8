from creature import Creature
from pieces import *


# One can't tell what it is: an animal, or somebody's knitting.
def needle(x, y, turn):
    return (area("c11", put("-11,-330! 11,-330! 11,300! 0,360! -11,300!", x, y, 1, 1, turn), shade=8)
        + area("c10", put(disc(0, -350, 36), x, y, 1, 1, turn), shade=12))


def thread():
    return part("Tail", 500, 560, "Body",
        area("c9", strip("470,540 550,600 620,616 676,600 700,556 676,516 636,516 616,552 636,596 700,622 790,606", 22), shade=6, w=7))


def foot(name, x, far=False):
    return part(name, x, 560, "Figure",
        area("c1", move("-32,-70! 32,-70! 36,0 30,24 0,30 -30,24 -36,0", x, 600), mark("c3", move("-60,4! 0,-4 60,4! 60,50! -60,50!", x, 600)),
            shade=10, far=.25 if far else 0))


def ear(name, x, flip):
    return part(name, x, 330, "Head",
        area("c1", put("0,-10 50,-40 96,-20 104,14 60,34 8,24", x, 330, flip, 1), mark("c2", put("20,0 54,-18 84,-4 56,16", x, 330, flip, 1)), shade=10))


def curl(x, y, flip=1):
    return line(6, spiral(x, y, 34, 1.1, 200, flip))


def view(behind):
    mood = dict(open=.95, iris="#8a5ad8", dark="#2a1a40", glint="#e0c8ff", brow=.8)
    return [
        part("Needles", 350, 330, "Body", needle(350, 300, -52), needle(350, 300, 48)),
        foot("ArmRight", 270, True),
        foot("LegRight", 470, True),
        [] if behind else thread(),
        part("Body", 350, 590, "Figure", area("c9", cloud(350, 340, 246, 226, 12, .3, .9), shade=44, gloss="150,250 200,180 280,136 220,200 176,262"),
            curl(480, 250), curl(520, 400), curl(400, 170, -1), curl(410, 500)),
        foot("LegLeft", 410),
        foot("ArmLeft", 220),
        ear("EarRight", 330, 1),
        ear("EarLeft", 190, -1),
        [part("Head", 260, 440, "Body", area("c9", cloud(230, 330, 120, 110, 8, .2, .88), shade=20)), eye(132, 340, 13, 28, **mood),
            part("Tail", 400, 500, "Body", area("c9", cloud(400, 470, 66, 58, 7, 0, .86), shade=16))] if behind else [
            part("Head", 260, 440, "Body",
                area("c1", "166,360 176,300 260,272 346,300 356,360 320,420 260,434 200,420", mark("c2", "180,390 220,370 260,380 300,370 340,390 310,450 210,450"),
                    shade=18),
                area("c9", cloud(260, 268, 96, 52, 6, .4, .84), shade=14)),
            mouths(250, 398, 26),
            nose(250, 378, 13),
            part("Cheeks", 260, 380, "Head", mark("#ff9fb0", disc(196, 386, 15, 9), disc(322, 384, 16, 9))),
            eyes([(220, 346, 20, 27), (300, 344, 23, 29)], **mood)],
    ]


creature = Creature(name="Fluffin", note="nine tenths of it is fluff; somebody has already begun to knit.",
    colors=dict(c9=("#bdb2cf", "#fbf6ff"), c1="#f2c9b4", c2="#fff0e4", c3="#8a6248", c10=("#d8406a", "#ff8fae"), c11=("#e0803a", "#ffbe7a")),
    density=480, feet=(350, 634), view=view)
