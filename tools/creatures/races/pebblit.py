from creature import Creature
from pieces import *


def lit(*shapes):
    return mark("#ffffff38", *map(sharp, shapes))


def dim(*shapes):
    return mark("#3a254730", *map(sharp, shapes))


def stone(shape, inside="", **how):
    return area("c9", sharp(shape), inside, shade=0, **how)


def foot(name, x, y, far=False):
    return part(name, x, y - 90, "Figure",
        stone(move("-44,-110 44,-110 54,-30 42,0 -42,0 -52,-34", x, y), dim(move("10,-110 80,-110 80,10 20,10", x, y)), far=.26 if far else 0))


# Stones that look like somebody.
def friend(x, y, size, color, turn, smile):
    return (area(color, put("-44,10! -34,-30! 4,-44! 40,-24! 46,16! 10,40! -28,34!", x, y, size, size, turn), shade=10, w=7)
        + mark("#3a2547", disc(x - 14 * size, y - 6 * size, 5, 8), disc(x + 14 * size, y - 6 * size, 5, 8))
        + line(5, move(f"-12,{10 - smile} 0,{10 + smile} 12,{10 - smile}", x, y)))


def wheel(x, y):
    return area("c7", disc(x, y, 56), shade=12) + area("c10", disc(x, y, 18), shade=0, w=6)


def wagon(x, y):
    return part("Tail", x - 190, y, "Body", line(14, [(x - 250, y - 20), (x - 120, y + 40)]),
        friend(x - 68, y - 78, 1.45, "c1", -8, 6), friend(x + 70, y - 74, 1.35, "c3", 12, -5), friend(x + 2, y - 142, 1.2, "c10", 4, 4),
        area("c11", sharp(move("-152,-50 152,-50 130,80 -130,80", x, y)), mark("#ffffff40", sharp(move("-152,-50 152,-50 146,-20 -146,-20", x, y))), shade=24),
        wheel(x - 84, y + 90), wheel(x + 84, y + 90))


def view(behind):
    mood = dict(slant=.16, open=.9, iris="#f5a21c", dark="#2a1a10", brow=.8)
    head = "76,240 110,140 220,96 330,136 372,240 336,340 220,376 110,340"
    return [
        [] if behind else wagon(680, 500),
        foot("ArmRight", 240, 620, True),
        foot("LegRight", 400, 616, True),
        part("Body", 320, 590, "Figure",
            stone("150,430 200,340 340,320 450,370 486,470 440,560 300,580 180,550", lit("200,340 340,320 360,400 230,420") + dim("450,370 486,470 440,560 390,470"))),
        foot("LegLeft", 440, 636),
        foot("ArmLeft", 190, 636),
        part("EarRight", 310, 140, "Head", stone("270,130 350,170 376,40 300,70", dim("330,60 376,40 350,170"))),
        part("EarLeft", 130, 140, "Head", stone("172,130 92,170 66,40 142,70", lit("66,40 142,70 110,110"))),
        part("Head", 230, 370, "Body",
            stone(head, lit("110,140 220,96 210,170 90,230") + dim("330,136 372,240 336,340 310,240", "110,340 220,376 336,340 220,330")
                + mark("c3", sharp("160,100 220,80 290,100 262,130 240,112 220,140 196,112 180,134")))),
        [eye(108, 232, 16, 30, **mood), part("Mouth", 120, 310, "Head", line(7, "104,304 130,308 154,300"))] if behind else [
            part("Mouth", 204, 306, "Head", area("#fff4dc", sharp("150,290 262,286 254,326 158,328"), line(5, "186,288 186,328", "222,288 222,328"), shade=0, w=6)),
            hidden(part("MouthOpen", 204, 306, "Head", area("#a3263f", sharp("140,284 274,280 264,348 152,350"),
                mark("#fff4dc", sharp("140,284 274,280 270,300 144,302"), sharp("150,352 266,350 266,334 150,336")), shade=0, w=6))),
            hidden(part("MouthHurt", 204, 306, "Head", line(8, sharp("146,314 168,298 190,316 212,298 234,316 262,300")))),
            eyes([(160, 230, 31, 36), (276, 226, 35, 39)], **mood)],
        wagon(600, 510) if behind else [],
    ]


creature = Creature(name="Pebblit", note="collects stones that look like its friends, and takes them for walks.",
    colors=dict(c9=("#86644f", "#cbb48c"), c1="#e8e0d4", c3="#7f9a3f", c7="#5a4a6a", c10=("#2fb0c4", "#9af0f0"), c11=("#d8402f", "#ff7a4a")),
    density=460, feet=(330, 644), head=dict(small=dict(EarLeft=.9, EarRight=.9)), view=view)
