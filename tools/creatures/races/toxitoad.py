from creature import Creature
from pieces import *


def crown(x, y):
    def at(shape):
        return put(shape, x, y, 1, 1, -10)

    return part("Crest", x, y, "Head",
        area("c10", at("-84,10! -104,-110! -50,-62! 0,-140! 50,-62! 104,-110! 84,10! 0,26"), shade=18),
        *(area("c11", at(disc(u, v, 15)), shade=0, w=6) for u, v in ((-104, -118), (0, -148), (104, -118))),
        area("c3", at("0,-44! 20,-20! 0,6! -20,-20!"), shade=0, w=6))


# They burst when they like.
def warts(*places):
    return "".join(area("c3", disc(x, y, size), mark("#ffffff70", disc(x - size * .3, y - size * .3, size * .3)), shade=8, w=7) for x, y, size in places)


def arm(name, x, flip):
    return part(name, x, 520, "Figure",
        area("c9", put("-34,-150! 40,-150! 44,-10 84,24 60,44 26,36 0,52 -26,36 -66,44 -84,20 -40,-14", x, 600, flip, 1), shade=14))


def thigh(name, x, flip):
    return part(name, x, 560, "Figure",
        area("c9", put("-60,-90 20,-140 110,-100 130,-20 100,20 140,40 110,62 30,56 -50,50 -80,0", x, 590, flip, 1), mark("c3", put(disc(60, -50, 20, 16), x, 590, flip, 1)), shade=20))


def lips(*pieces):
    return area("c11", *pieces, shade=8)


def view(behind):
    mood = dict(open=.7, slant=-.04, iris="#f0b82a", dark="#1c1a10", glint="#fff0a0", brow=0)
    arms = [arm("ArmRight", 400, 1), arm("ArmLeft", 250, -1)]
    return [
        part("Tail", 480, 470, "Body", warts((520, 420, 34), (566, 480, 26), (490, 360, 24))) if not behind else [],
        arms if behind else [],
        thigh("LegRight", 450, 1),
        part("Body", 330, 620, "Figure",
            area("c9", "150,560 170,440 260,380 400,380 510,440 540,550 480,620 330,636 190,620", "" if behind else mark("c2", "200,560 230,470 320,440 410,470 440,560 400,650 240,650"),
                shade=34)),
        thigh("LegLeft", 200, -1),
        [] if behind else arms,
        part("EarRight", 420, 220, "Head", area("c9", disc(424, 206, 66, 64), shade=14)),
        part("EarLeft", 190, 220, "Head", area("c9", disc(196, 210, 66, 64), shade=14)),
        part("Head", 320, 440, "Body",
            area("c9", "70,350 110,260 210,216 320,210 430,216 520,260 556,350 510,430 320,470 120,430",
                (mark("c3", disc(250, 300, 30, 22), disc(400, 340, 38, 28), disc(320, 400, 24, 18)) if behind else mark("c2", "60,380! 200,360 320,370 440,360 570,380! 520,500! 100,500!")),
                shade=34, gloss="108,320 140,270 206,240 164,280 136,326"),
            "" if behind else warts((500, 262, 24), (536, 306, 16), (110, 290, 18))),
        crown(310, 200),
        [eye(152, 208, 17, 36, **mood), part("Mouth", 110, 390, "Head", lips("70,372 100,356 124,372 112,388 122,404 96,416 74,402 84,388"))] if behind else [
            part("Mouth", 300, 390, "Head", lips("226,388 262,352 300,364 338,352 376,386 340,424 300,434 260,424"), line(6, "232,388 266,384 300,394 334,384 370,386")),
            hidden(part("MouthOpen", 300, 390, "Head", lips("190,372 250,346 300,356 352,346 414,370 390,440 300,474 214,442"),
                area("#5a1430", "218,376 300,376 386,374 366,424 300,444 238,426", mark("#ff8f8f", "250,430 300,404 350,428 300,460"), shade=0, w=6))),
            hidden(part("MouthHurt", 300, 390, "Head", lips("216,396 250,370 300,380 350,368 386,394 350,416 300,408 252,420"))),
            part("Cheeks", 300, 380, "Head", mark("c11", disc(142, 378, 24, 14), disc(470, 374, 26, 15))),
            eyes([(196, 208, 40, 42), (424, 204, 44, 45)], **mood)],
        part("Tail", 330, 520, "Body", warts((300, 480, 34), (370, 520, 28), (290, 560, 22), (420, 460, 20))) if behind else [],
    ]


creature = Creature(name="Toxitoad", note="kissing it is possible, but only once. The crown belonged to the last one who tried.",
    colors=dict(c9=("#654a96", "#ae86d0"), c2="#cfb0ea", c3="#5fb04a", c10=("#f0b82a", "#fff0a0"), c11=("#d84a7a", "#ff9ab8")),
    density=470, feet=(330, 652), head=dict(small=dict(Crest=.8)), view=view)
