from creature import Creature
from pieces import *


# Mane and tail are shards of glass, like Prismouse's ears.
def shard(x, y, L, w, turn, c):
    return area(c, sharp(put([(0, 0), (-w, -L * .35), (0, -L), (w, -L * .4)], x, y, 1, 1, turn)),
        mark("#ffffff55", sharp(put([(0, 0), (-w, -L * .35), (0, -L)], x, y, 1, 1, turn))), shade=0, w=7)


C = ["c10", "c11", "c12"]


def fan(*p):
    return "".join(shard(x, y, L, w, t, C[i % 3]) for i, (x, y, L, w, t) in enumerate(p))


def mane(dx=0):
    return fan([330 + dx, 150, 150, 26, 16], [352 + dx, 180, 170, 30, 36], [372 + dx, 222, 180, 32, 56],
        [384 + dx, 270, 180, 32, 76], [392 + dx, 320, 170, 30, 96], [404 + dx, 370, 140, 26, 116])


def tail(x):
    return fan([x, 500, 170, 30, 40], [x, 500, 270, 36, 66], [x, 500, 300, 38, 90], [x, 506, 270, 36, 114],
        [x, 510, 190, 30, 138])


def hoof(x, y, w):
    return sock("c10", x, y, w)


def front():
    return [
        part("Tail", 600, 500, "Body", tail(630)),
        leg("ArmRight", "far", 360, 600, 800, 76, hoof(360, 756, 70)),
        leg("LegRight", "far", 540, 590, 796, 78, hoof(540, 752, 70)),
        part("Mane", 360, 300, "Head", mane()),
        part("Body", 450, 660, "Figure",
            area("c9", "260,520 280,400 290,320 350,300 410,350 440,430 540,430 630,470 650,560 590,620 480,620 380,660 290,630",
                mark("c1", "250,560! 280,480 340,470 380,540 370,660 280,660"), shade=30,
                gloss="450,452 530,448 600,476 530,470 456,470")),
        leg("LegLeft", "hind", 594, 490, 812, 118, hoof(594, 770, 90)),
        # One hoof is already in the air.
        part("ArmLeft", 300, 580, "Figure",
            area("c9", "262,550 330,540 352,600 300,650 230,660 220,720 180,740 150,700 170,620 230,600",
                mark("c10", "130,690! 240,690! 230,760! 130,760!"), shade=18)),
        part("EarRight", 320, 150, "Head", area("c9", "290,150! 320,70 360,40! 380,100 350,170!", shade=8)),
        part("EarLeft", 210, 150, "Head",
            area("c9", "232,150! 204,76 164,50! 156,110 190,180!", mark("c1", "214,140 194,92 172,74! 172,118"), shade=8)),
        part("Head", 310, 360, "Body",
            area("c9", "160,230 176,164 260,130 340,164 360,240 340,320 290,360 250,410 190,430 140,400 140,340",
                mark("c1", "100,360! 170,340 230,360 270,420! 200,470 110,440!"), shade=24,
                gloss="182,210 198,176 236,156 214,186 200,218")),
        mouths(180, 398, 26, two=False),
        part("Nose", 170, 366, "Head", mark("#2a1450", put("0,-8 7,0 0,8 -7,0", 160, 362), put("0,-8 7,0 0,8 -7,0", 206, 364))),
        eyes([(196, 256, 24, 34), (300, 254, 29, 37)], slant=-.06, open=.9, iris="#8a5cf0", dark="#24104a", glint="#f0d8ff",
            brow=.8),
        part("Crest", 246, 140, "Head", fan([224, 160, 90, 18, -18], [262, 156, 120, 22, 4], [296, 164, 100, 20, 26])),
    ]


def back():
    return [
        leg("ArmRight", "far", 240, 580, 770, 76, hoof(240, 728, 70)),
        part("EarRight", 200, 150, "Head",
            area("c9", "222,150! 194,76 154,50! 146,110 180,180!", mark("c1", "204,140 184,92 162,74! 162,118"), shade=8)),
        part("Crest", 230, 140, "Head", fan([206, 160, 90, 18, -18], [244, 156, 120, 22, 4], [278, 164, 100, 20, 26])),
        part("Head", 310, 360, "Body",
            area("c9", "160,230 176,164 260,130 350,164 380,240 360,340 300,370 240,400 150,430 90,410 84,360 130,310",
                mark("c1", "40,370! 110,350 160,370 170,440! 60,470!"), shade=24),
            mark("#2a1450", put("0,-8 7,0 0,8 -7,0", 106, 368)), line(6, "96,398 130,404 160,392")),
        eye(186, 250, 20, 35, slant=-.06, open=.9, iris="#8a5cf0", dark="#24104a", glint="#f0d8ff", brow=.8),
        part("EarLeft", 320, 150, "Head", area("c9", "290,150! 320,70 360,40! 380,100 350,170!", shade=8)),
        leg("LegRight", "far", 330, 600, 800, 80, hoof(330, 756, 70)),
        part("Body", 400, 660, "Figure",
            area("c9", "220,540 240,420 280,320 370,310 410,400 500,430 580,490 600,580 540,640 420,650 310,650 240,620",
                shade=30, gloss="270,480 284,420 316,380 300,430 290,490")),
        part("Mane", 330, 300, "Head", mane(-40)),
        leg("LegLeft", "hind", 520, 500, 814, 130, hoof(520, 772, 90)),
        part("Tail", 510, 500, "Body", tail(540)),
    ]


creature = Creature(name="Chromare", note="the light that Prismouse split has become a mane.",
    colors=dict(c9=("#4f3a98", "#9a7ae0"), c1="#e8dcff", c10=("#ff4a7a", "#ff9a4a"), c11=("#ffc82a", "#7ae07a"),
        c12=("#3fa8f0", "#9a6af4")), density=375, feet=(440, 812), back_feet=(400, 812), head=dict(small=dict(Crest=.8, Mane=.8)),
    front=front, back=back)
