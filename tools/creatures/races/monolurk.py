from creature import Creature
from pieces import *


def stone(shape, inside="", **how):
    return area("c9", sharp(shape), inside, shade=0, **how)


def lit(shape):
    return mark("#ffffff34", sharp(shape))


def dim(shape):
    return mark("#3a254730", sharp(shape))


def star(x, y, size):
    return mark("c10", put("0,-14! 4,-4! 14,0! 4,4! 0,14! -4,4! -14,0! -4,-4!", x, y, size))


def gem(x, y, size, turn=0):
    return area("c10", sharp(put("-20,30! -26,-20! 0,-60! 24,-18! 20,30!", x, y, size, size, turn)),
        mark("#ffffff60", sharp(put("-26,-20! 0,-60! -4,30! -20,30!", x, y, size, size, turn))), shade=0, w=6)


def pillar(name, x, flip):
    return part(name, x, 380, "Figure",
        stone(" ".join(f"{x + a * flip},{b}" for a, b in ((-66, 330), (66, 330), (60, 520), (78, 640), (70, 790), (-74, 790),
                (-80, 650), (-60, 500))),
            dim(f"{x + 16},300 {x + 100},300 {x + 100},800 {x + 10},800 {x + 30},600") + lit(f"{x - 90},300 {x - 40},300 {x - 50},500 {x - 90},600")
            + mark("c3", sharp(f"{x - 90},740 {x - 40},716 {x - 10},744 {x + 30},710 {x + 90},740 {x + 90},800 {x - 90},800"))),
        line(6, sharp(f"{x - 30},420 {x + 4},452 {x - 10},500")))


def view(behind):
    return [
        # Between the pillars it is always night.
        part("Chest", 330, 600, "Figure",
            area("c7", "210,300! 450,300! 452,560 424,600! 400,560 372,640! 340,590 312,680! 286,600 250,640! 214,560",
                mark("c11", "190,520 250,500 290,540 340,500 400,530 470,500 470,800 190,800") + star(280, 440, 1.3)
                + star(380, 400, .9) + star(350, 490, 1.7) + star(260, 560, .8) + star(410, 540, .9) + star(300, 570, 1)
                + mark("c10", "396,440 430,452 440,490 420,520! 428,480 414,456!"), shade=0)),
        pillar("LegRight", 500, -1),
        pillar("LegLeft", 160, 1),
        part("EarRight", 500, 110, "Head", stone("440,120 560,130 604,6 500,50")),
        part("EarLeft", 160, 110, "Head", stone("220,120 100,130 56,6 160,50")),
        part("Crest", 330, 90, "Head", gem(300, 84, 1.1, -14), gem(372, 88, .9, 16), gem(334, 74, 1.5)),
        part("Head", 330, 340, "Figure",
            stone("40,190 90,100 320,74 570,100 620,180 600,330 400,360 200,352 60,330",
                lit("90,100 320,74 300,150 110,180 40,190") + dim("620,180 600,330 400,360 430,280 560,240")),
            mark("c10",
                *[sharp(put("-14,-50! 14,-50! 14,-10! 40,10! 20,30! 0,10! -20,50! -34,40! -14,0!", x, 220)) for x in (250, 330,
                    410)])
            if behind else ""),
        [
            eye(74, 220, 18, 32, slant=.2, open=.7, iris="#7a5cff", dark="#120c30", glint="#d8ccff", brow=.6),
            part("Mouth", 80, 300, "Head", line(7, sharp("56,294 84,298 110,292"))),
        ] if behind else [
            part("Mouth", 280, 300, "Head",
                area("#fff4dc", sharp("190,280 372,276 366,318 196,322"),
                    line(5, sharp("228,280 228,320"), sharp("264,278 264,320"), sharp("300,278 300,320"),
                        sharp("336,278 336,320")), shade=0, w=6)),
            hidden(part("MouthOpen", 280, 300, "Head",
                    area("#a3263f", sharp("184,268 378,264 370,336 192,340"),
                        mark("#fff4dc", sharp("184,264 378,260 374,282 188,286"), sharp("190,324 372,320 370,340 192,344")),
                        shade=0, w=6))),
            hidden(part("MouthHurt", 280, 300, "Head",
                    line(8, sharp("190,306 222,288 254,308 286,288 318,308 350,288 374,300")))),
            eyes([(196, 208, 36, 34), (350, 204, 42, 37)], slant=.26, open=.66, iris="#7a5cff", dark="#120c30", glint="#d8ccff",
                brow=.7),
        ],
    ]


creature = Creature(name="Monolurk", note="a stone gate that was always there; what it keeps is the night.",
    clips="monsters/HeavyAttack",
    colors=dict(c9=("#6a5a70", "#b0a0b4"), c3="#6f8a4a", c7="#1d1747", c10=("#8a5cff", "#d8ccff"), c11=("#2a2470", "#5a3fb0")),
    density=335, feet=(330, 796), head=dict(small=dict(Crest=.8)), view=view)
