from creature import Creature
from pieces import *


def lit(*shape):
    return mark("#ffffff38", *map(sharp, shape))


def dim(*shape):
    return mark("#3a254730", *map(sharp, shape))


def stone(shape, inside="", **how):
    return area("c9", sharp(shape), inside, shade=0, **how)


def foot(name, x, y, w, far=False):
    return part(name, x, y - 120, "Figure",
        stone(put("-.5,-130 .5,-130 .62,-40 .5,0 -.5,0 -.62,-46", x, y, w, 1), dim(put(".1,-130 .7,-130 .7,9 .2,9", x, y, w, 1)),
            **(dict(far=.26) if far else dict())))


# Hikers' things: a tent, a flag, a small fire.
def camp(x, y):
    return (line(9, [(x + 118, y + 14), (x + 122, y - 130)])
        + area("c10", sharp(" ".join(f"{x + a},{y + b}" for a, b in ((120, -130), (196, -106), (122, -78)))), shade=0, w=7)
        + area("c11", sharp(move("-96,26 -10,-118 84,20", x, y)), mark("#ffffff40", sharp(move("-96,26 -10,-118 -30,26", x, y))),
            shade=0)
        + mark("#4a2438", sharp(move("-34,24 -8,-66 20,22", x, y))))


def gem(x, y, size):
    return area("c10", sharp(put("-30,-6! -6,-40! 28,-22! 30,14! 0,38! -26,24!", x, y, size)),
        lit(put("-30,-6! -6,-40! 0,0!", x, y, size)), shade=0, w=6)


def ears(behind=False):
    return [
        part("EarRight", 330, 340, "Head", stone("300,350 350,330 384,236 270,320")),
        part("EarLeft", 130, 340, "Head", stone("170,330 110,350 60,246 200,310")),
    ]


def front():
    return [
        part("Crest", 470, 250, "Body", camp(470, 236)),
        part("Tail", 750, 520, "Body", stone("720,470 800,500 826,560 760,580 710,550", dim("780,520 826,560 760,580"))),
        foot("ArmRight", 350, 760, 100, 1),
        foot("LegRight", 600, 756, 100, 1),
        part("Body", 480, 720, "Figure",
            stone("180,560 220,430 330,330 400,260 560,240 640,320 730,400 780,540 730,650 560,690 330,690 220,640",
                lit("330,330 400,260 560,240 520,340 410,400", "220,430 330,330 410,400 300,500") + dim("640,320 730,400 780,540 690,500",
                    "690,500 780,540 730,650 560,690 600,580", "300,620 600,580 560,690 330,690"))
            + line(6, sharp("410,400 520,340 690,500 600,580"), sharp("300,500 410,400")), gem(560, 450, 1.2), gem(650, 420, .7),
            area("c3", sharp("360,300 400,256 560,236 640,316 600,330 580,296 540,330 500,290 450,330 420,296 384,326"),
                shade=0)),
        foot("LegLeft", 690, 776, 130),
        foot("ArmLeft", 290, 780, 130),
        ears(),
        part("Head", 230, 540, "Body",
            stone("100,430 140,330 240,300 330,330 370,430 340,530 240,570 130,530",
                lit("140,330 240,300 230,370 120,420") + dim("330,330 370,430 340,530 300,440",
                    "130,530 240,570 340,530 240,530"))),
        part("Mouth", 216, 500, "Head",
            area("#fff4dc", sharp("150,476 290,470 282,514 160,516"),
                line(5, "184,474 184,516", "218,472 218,516", "252,470 252,516"), shade=0, w=6)),
        hidden(part("MouthOpen", 216, 500, "Head",
                area("#a3263f", sharp("146,470 294,464 286,536 158,540"),
                    mark("#fff4dc", sharp("150,470 290,464 288,486 152,490"), sharp("160,540 284,536 284,520 160,522")), shade=0,
                    w=6))),
        hidden(part("MouthHurt", 216, 500, "Head", line(8, sharp("150,500 176,484 202,504 228,484 254,504 284,486")))),
        eyes([(172, 408, 27, 28), (284, 404, 31, 30)], slant=.3, open=.7, iris="#f5a21c", dark="#2a1a10", brow=.7),
    ]


def back():
    return [
        foot("ArmRight", 250, 730, 100, 1),
        ears(),
        part("Head", 230, 540, "Body",
            stone("90,440 136,330 240,300 340,330 380,430 350,530 240,570 116,540",
                lit("136,330 240,300 250,380 150,410") + dim("90,440 150,410 130,480 116,540") + dim("340,330 380,430 350,530 300,440")),
            line(7, "104,506 132,504 156,510")),
        eye(140, 424, 17, 28, slant=.3, open=.7, iris="#f5a21c", dark="#2a1a10", brow=.7),
        part("Crest", 470, 250, "Body", camp(450, 240)),
        foot("LegRight", 370, 770, 110, 1),
        part("Body", 480, 720, "Figure",
            stone("210,580 240,440 340,330 410,260 550,250 650,330 720,430 750,560 690,670 520,700 340,690 240,650",
                lit("340,330 410,260 550,250 500,350 400,420", "240,440 340,330 400,420 300,520") + dim("650,330 720,430 750,560 640,500",
                    "640,500 750,560 690,670 520,700 560,600"))
            + line(6, sharp("400,420 500,350 640,500 560,600")), gem(420, 520, 1.2), gem(510, 470, .7),
            area("c3", sharp("370,300 410,256 550,246 650,326 610,340 580,300 540,340 500,296 460,336 424,300 396,326"),
                shade=0)),
        foot("LegLeft", 620, 786, 140),
        part("Tail", 540, 560, "Body", stone("500,540 560,530 600,590 560,640 510,620", dim("560,530 600,590 560,640"))),
    ]


creature = Creature(name="Cragback", note="Pebblit, with enough room for a tent.",
    clips="monsters/HeavyAttack monsters/HeavyDead",
    colors=dict(c9=("#86644f", "#cbb48c"), c3="#7f9a3f", c10=("#2fb0c4", "#9af0f0"), c11=("#d8402f", "#ff7a4a")), density=350,
    feet=(460, 784), back_feet=(440, 788), front=front, back=back)
