from creature import Creature
from pieces import *


def wrap(x, y, size=1):
    return (area("c1", disc(x, y, 46 * size, 42 * size), shade=14)
        + line(5, [(x - 40 * size, y - 12), (x, y - 2), (x + 40 * size, y - 16)],
            [(x - 42 * size, y + 8), (x, y + 20), (x + 40 * size, y + 6)]))


def bud(x, flip):
    return area("c3", put("-10,24! 0,-20 34,-40 62,-20 58,14 36,16! 40,-6 22,-10 20,24!", x, 150, flip, 1), shade=8)


def leaf(x, y, turn):
    return (area("c11", put("0,0! -26,-34 -16,-80 4,-110! 34,-76 34,-30", x, y, 1, 1, turn), shade=8, w=7)
        + line(5, put("0,0 4,-40 6,-74", x, y, 1, 1, turn)))


def foot(name, x, f=0):
    return part(name, x + 20, 560, "Figure",
        area("c9", put("-30,-120 40,-130 70,-70 50,-20 56,10 40,34 -60,36 -120,30 -126,6 -70,-10 -30,-40", x, 620),
            mark("c3", put("-150,-10! -84,-16! -76,50! -150,50!", x, 620)), **(dict(far=.25, shade=0) if f else dict(shade=20))))


def front():
    return [
        part("Tail", 440, 560, "Body",
            area("c9", "400,520 480,560 560,560 620,510 660,520 650,580 580,640 480,650 410,620",
                mark("c3", "610,480! 700,500! 680,620! 616,570!"), shade=18)),
        foot("LegRight", 420, 1),
        part("ArmRight", 390, 420, "Body", area("c9", "370,400 420,390 470,360 486,390 430,440 380,446", shade=8),
            wrap(488, 352)),
        part("Body", 350, 620, "Figure",
            area("c9", "250,470 280,390 350,370 420,400 460,500 440,600 360,640 280,600",
                mark("c2", "240,470 280,430 330,440 350,520 320,610 250,590"), shade=24)),
        foot("LegLeft", 330),
        part("EarRight", 400, 180, "Head",
            area("c9", "376,196 420,130 490,120 500,160 460,220 410,240", mark("c2", "410,190 440,150 480,146 450,196"),
                shade=10)),
        part("EarLeft", 200, 180, "Head",
            area("c9", "224,196 180,130 110,120 100,160 140,220 190,240", mark("c2", "190,190 160,150 120,146 150,196"),
                shade=10)),
        part("Horns", 300, 150, "Head", bud(356, 1), bud(244, -1)),
        part("Head", 310, 390, "Body",
            area("c9", "176,270 190,180 300,132 410,180 424,270 390,360 296,394 210,360",
                mark("c2", "190,330 226,290 276,300 320,290 370,330 350,410 230,410"), shade=24,
                gloss="198,236 212,192 252,162 230,198 214,240")),
        part("Band", 300, 190, "Head", area("c11", "180,206! 300,170 420,206! 424,236! 300,202 176,236!", shade=6, w=7)),
        mouths(274, 346, 36),
        nose(274, 308, 19),
        eyes([(232, 270, 27, 34), (346, 268, 32, 37)], slant=.14, open=.9, iris="#3a9a5a", dark="#12301c", glint="#c8ffd0",
            brow=.7),
        part("Crest", 330, 180, "Head", leaf(326, 186, 24)),
        part("ArmLeft", 270, 430, "Body", area("c9", "290,410 240,410 180,400 160,430 210,470 280,470", shade=10),
            wrap(146, 410, 1.1)),
    ]


def back():
    return [
        part("ArmRight", 250, 430, "Body", area("c9", "270,410 220,410 170,390 150,420 200,460 260,466", shade=10),
            wrap(134, 396)),
        foot("LegRight", 300, 1),
        part("Horns", 300, 150, "Head", bud(360, 1), bud(250, -1)),
        part("EarRight", 200, 180, "Head",
            area("c9", "224,196 180,130 110,120 100,160 140,220 190,240", mark("c2", "190,190 160,150 120,146 150,196"),
                shade=10)),
        part("Snout", 200, 320, "Head", area("c2", "230,260 180,284 150,314 160,344 210,356 250,350", shade=10),
            area("#5a2440", disc(156, 312, 17, 13), shade=0, w=5), line(6, "166,338 190,342 210,334")),
        part("Head", 310, 390, "Body",
            area("c9", "196,270 206,180 310,132 420,180 434,270 400,360 306,394 224,350", shade=24,
                gloss="226,226 244,186 284,160 260,194 242,234")),
        part("Band", 300, 190, "Head", area("c11", "196,206! 310,170 430,206! 434,236! 310,202 192,236!", shade=6, w=7),
            area("c11", "420,210! 470,230 520,220! 500,260 440,246!", shade=6, w=7)),
        eye(214, 280, 17, 34, slant=.14, open=.9, iris="#3a9a5a", dark="#12301c", glint="#c8ffd0", brow=.5),
        part("EarLeft", 400, 180, "Head", area("c9", "376,196 420,130 490,120 500,160 460,220 410,240", shade=10)),
        part("Crest", 330, 180, "Head", leaf(326, 186, 24)),
        part("Body", 350, 620, "Figure",
            area("c9", "250,470 280,390 350,370 430,400 466,500 446,600 360,640 270,600",
                mark("c3", "330,400! 390,400! 360,470!", "330,470! 390,470! 360,540!"), shade=24)),
        foot("LegLeft", 430),
        part("ArmLeft", 420, 430, "Body", area("c9", "410,400 450,400 500,440 490,476 440,470 400,450", shade=10),
            wrap(508, 470, 1.1)),
        part("Tail", 400, 580, "Body",
            area("c9", "350,540 410,540 480,590 560,590 610,540 650,556 636,620 560,670 450,670 370,620",
                mark("c3", "600,500! 700,530! 670,660! 600,610!"), shade=18)),
    ]


creature = Creature(name="Jabroo", note="its horns are two buds yet, and the leaf on its head is one it missed.",
    clips="monsters/CandyclawAttack",
    colors=dict(c9=("#b8503a", "#ee9a6a"), c1="#fff6ea", c2="#ffe0c0", c3="#5f3340", c11=("#3f8f3f", "#8ad05a")), density=380,
    feet=(340, 660), head=dict(small=dict(Crest=.8, EarLeft=.9, EarRight=.9)), front=front, back=back)
