from creature import Creature
from pieces import *


# Peppermint: bent wedges that meet in the middle.
def swirl(x, y, radius, count=6, turn=0):
    def wedge(start):
        def at(angle, reach, corner=False):
            return x + math.cos(angle) * radius * reach, y + math.sin(angle) * radius * reach, corner

        end = start + math.pi / count
        return [(x, y, True), at(start + .35, .5), at(start, 1.15, True), at(end, 1.15, True), at(end + .35, .5)]

    return mark("c3", *(wedge(math.radians(i / count * 360 + turn)) for i in range(count)))


# A pincer about 0,0, opening upwards: finger and thumb.
CLAW = ("-.30,.86 -.85,.50 -1.04,-.15 -.84,-.80 -.34,-1.20 .10,-1.28! -.20,-.96 -.28,-.62 -.12,-.34! .14,-.52 .34,-.80 "
    ".30,-1.10! .80,-.82 1.02,-.10 .80,.54 .28,.88")


def fist(x, y, radius, turn, t):
    return area("c1", put(CLAW, x, y, radius, radius * 1.06, turn), swirl(x, y + radius * .16, radius * 1.1, 6, t), shade=22,
        gloss=put("-.78,.02 -.66,-.46 -.34,-.78 -.46,-.36 -.60,.06", x, y, radius, radius, turn))


def cane(shape, x0, y0, dx):
    return area("c1", shape,
        mark("c3", *[put("-50,14! 50,-14! 50,2! -50,30!", x0 + dx * i, y0 + 36 * i, 1) for i in (0, 1, 2, 3)]), shade=12)


# The wrapper's twisted end, on top; and one behind.
def fan(x, y, w=1, turn=0):
    return (area("c10",
            put("-28,0! -50,-62 -118,-126! -84,-128! -86,-184! -42,-154! -12,-212! 18,-160! 66,-194! 72,-144! 116,-148! 56,-68 "
                "28,0!", x, y, w, w, turn),
            mark("c1", put("-26,0! -46,-82 -86,-184! -42,-154! -12,-60!", x, y, w, w, turn),
                put("2,0! 2,-90 18,-160! 66,-194! 34,-80!", x, y, w, w, turn)), shade=16)
        + line(5, put("-16,-12 -38,-72 -58,-116", x, y, w, w, turn), put("0,-14 2,-80 2,-130", x, y, w, w, turn),
            put("16,-12 40,-70 64,-112", x, y, w, w, turn)))


def front():
    return [
        part("Tail", 460, 480, "Body", fan(452, 486, .82, 98)),
        part("LegRight", 400, 540, "Figure", cane("376,520 424,520 436,580 424,624 408,632! 392,600 384,570", 400, 520, 4),
            cane("250,520 296,520 292,580 276,618 262,626! 246,600 250,560", 270, 520, 0)),
        part("ArmRight", 440, 430, "Body", area("c9", "410,420 470,392 514,340 556,376 500,440 430,466", shade=12),
            fist(548, 290, 94, 10, 10)),
        part("Crest", 328, 262, "Head", fan(328, 270)),
        part("Body", 320, 560, "Figure",
            area("c9", "172,440 182,348 240,280 326,258 412,280 466,350 478,450 446,532 330,560 206,534", shade=30,
                gloss="204,372 220,326 262,296 246,330 222,378"),
            area("c10",
                "168,452! 206,474! 226,500! 258,484! 290,512! 330,492! 368,514! 398,484! 436,496! 452,466! 484,446! 478,500 "
                "440,548 330,566 214,548 176,506",
                mark("c1", "226,500! 258,484! 290,512! 290,600! 236,600!", "368,514! 398,484! 436,496! 410,600! 360,600!"),
                shade=18)),
        part("LegLeft", 430, 540, "Figure", cane("420,524 466,512 490,562 486,614 472,628! 452,596 430,570", 452, 524, 8),
            cane("190,516 240,528 232,576 214,618 196,630! 178,598 180,558", 212, 524, -6)),
        part("Head", 300, 480, "Body"),
        part("Mouth", 268, 436, "Head", line(7, "206,430 236,448 274,450 332,420"),
            area("#fff", "232,445! 247,472! 262,451!", shade=0, w=5)),
        hidden(part("MouthOpen", 268, 430, "Head",
                area("#5f8a10", "200,420! 262,434 338,414! 322,468 266,486 214,470",
                    mark("#d8f552", "218,474 264,450 318,468 266,496")
                    + mark("#fff", "212,422! 228,452! 244,430!", "290,430! 308,450! 324,418!"), shade=0, w=6))),
        hidden(part("MouthHurt", 268, 436, "Head", line(7, "208,448 230,430 250,446 270,430 290,446 320,430"))),
        eyes([(222, 366, 33, 40), (332, 362, 39, 43)], slant=.3, open=.82, iris="#8fd11c", dark="#26380a", glint="#e9ff8a",
            brow=0),
        part("ArmLeft", 196, 470, "Body", area("c9", "222,460 176,434 120,424 100,470 150,506 212,498", shade=12),
            fist(70, 398, 104, -16, 0)),
    ]


def back():
    return [
        part("LegRight", 400, 540, "Figure", cane("376,520 424,520 436,580 424,624 408,632! 392,600 384,570", 400, 520, 4),
            cane("250,520 296,520 292,580 276,618 262,626! 246,600 250,560", 270, 520, 0)),
        part("ArmRight", 200, 430, "Body", area("c9", "226,420 170,396 128,350 88,384 140,446 210,466", shade=12),
            fist(96, 300, 92, -12, 10)),
        part("Crest", 312, 262, "Head", fan(312, 270)),
        part("Body", 320, 560, "Figure",
            area("c9", "162,440 174,348 232,280 318,258 404,280 460,350 472,450 440,532 324,560 200,534",
                mark("c2", "300,300! 322,340! 366,346! 334,374! 342,418! 302,396! 264,418! 272,374! 240,346! 284,340!"), shade=30,
                gloss="410,316 440,350 452,400 428,366 404,336"),
            area("c10",
                "158,452! 196,474! 216,500! 248,484! 280,512! 320,492! 358,514! 388,484! 426,496! 442,466! 478,446! 470,500 "
                "432,548 322,566 206,548 166,506",
                mark("c1", "216,500! 248,484! 280,512! 280,600! 226,600!", "358,514! 388,484! 426,496! 400,600! 350,600!"),
                shade=18)),
        part("Head", 300, 480, "Body"),
        part("Mouth", 186, 430, "Head", line(7, "166,424 186,436 208,432")),
        hidden(part("MouthOpen", 186, 430, "Head",
                area("#5f8a10", "162,418! 186,430 216,420! 208,456 184,468 166,456", shade=0, w=6))),
        eyes([(194, 362, 20, 39)], slant=.3, open=.82, iris="#8fd11c", dark="#26380a", glint="#e9ff8a", brow=0, look=-.3),
        part("LegLeft", 430, 540, "Figure", cane("420,524 466,512 490,562 486,614 472,628! 452,596 430,570", 452, 524, 8),
            cane("190,516 240,528 232,576 214,618 196,630! 178,598 180,558", 212, 524, -6)),
        part("ArmLeft", 440, 450, "Body", area("c9", "420,430 470,410 516,372 556,410 500,470 430,484", shade=12),
            fist(556, 330, 104, 14, 0)),
        part("Tail", 340, 500, "Body", fan(330, 506, .74, 150)),
    ]


creature = Creature(name="Candyclaw", note="a boxer in a sweet’s wrapper, with peppermints for fists.",
    clips="monsters/CandyclawAttack",
    colors=dict(c9=("#f0508f", "#ff8fc0"), c1="#fff4ec", c2="#ffd1e2", c3="#d92f5c", c10=("#ffb93a", "#ffe27a")), density=340,
    feet=(330, 640), back_feet=(325, 640), head=dict(also=("Body",), without=("Tail",), small=dict(Crest=.62)), front=front,
    back=back)
