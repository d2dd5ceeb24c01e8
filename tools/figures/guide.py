#!/usr/bin/env python3
"""guide.py OUT [MOODS]: draws the tutorial's guide in pieces that its template puts together, and tells where each of them lies.
The file MOODS shows her moods side by side."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).parent.parent / "creatures"))
from pencil import INK, NOTHING, area, line, mark, mirror, paper, put  # noqa: E402

out = pathlib.Path(sys.argv[1]) / "pictures/guide"
MARGIN = 8  # for lines, around the points
SKIN, HAIR, DEEP, COAT, GOLD = "#ffd2ab", "#8b5be0", "#5b37a8", "#fbf7ff", "#ffcb45"
LINE = 7

pieces = {}


def piece(name, *drawing):
    """All that was drawn since the last one."""
    pieces[name] = paper.part_box, "".join(drawing)
    paper.part_box = NOTHING


def disc(x, y, wide, high=None):
    high = high or wide
    return put("0,-1 0.7,-0.7 1,0 0.7,0.7 0,1 -0.7,0.7 -1,0 -0.7,-0.7", x, y, wide, high)


def eye(x, side):
    white = disc(x, 300, 37, 45)
    iris = mark("#7a3fe0", disc(x - 3 * side, 304, 27, 35)) + mark("#5a28b4", disc(x - 3 * side, 292, 25, 22)) + \
        mark("#24123c", disc(x - 3 * side, 302, 15, 21)) + mark("#b98bff", disc(x - 3 * side, 326, 14, 7)) + \
        mark("#ffffff", disc(x - 12, 286, 12)) + mark("#ffffff", disc(x + 9, 320, 5))
    lid = put("-42,-14 -34,-40 0,-51 34,-40 44,-16", x, 300)
    lash = [put("36,-38 52,-50", x, 300), put("42,-26 60,-34", x, 300)]
    lash = lash if side > 0 else [mirror(l, x) for l in lash]
    return area("#ffffff", white, iris, shade=0, w=5) + line(11, lid) + line(6, *lash)


def hand(x, y, outline, folds=(), turn=0):
    return area(SKIN, put(outline, x, y, 1, turn=turn), shade=12, w=LINE) + \
        (line(5, *(put(f, x, y, 1, turn=turn) for f in folds)) if folds else "")


def sleeve(x, y, lean):
    """From the shoulder up to a wrist."""
    arm = [(430, 700), (452, 610), (x - 44, y + 66), (x - 36, y + 8, True), (x + 38, y + 14, True), (x + 40, y + 90), (560, 700), (520, 780)]
    cuff = put("-44,2! 44,2! 48,34! -48,34!", x, y, 1, turn=lean)
    return area(COAT, arm, shade=20, w=LINE) + area(GOLD, cuff, shade=8, w=LINE)


def chick(x, y):
    """Sits in her pocket, half in its shell."""
    star = [(-40, -14, True), (-34, -52), (0, -68), (34, -52), (40, -14, True), (26, -28, True), (13, -12, True), (0, -28, True), (-13, -12, True), (-26, -28, True)]
    return area("#ffe27a", disc(x, y, 40, 38), mark("#fff6cf", disc(x, y + 20, 24, 18)), shade=9, w=6) + \
        mark(INK, disc(x - 13, y + 2, 6, 8), disc(x + 13, y + 2, 6, 8)) + mark("#ffffff", disc(x - 15, y - 1, 2.4), disc(x + 11, y - 1, 2.4)) + \
        area("#ff8b3d", put("-8,0! 8,0! 0,11!", x, y + 12), shade=0, w=4) + area("#ffffff", put(star, x, y), shade=8, w=6)


def draw():
    piece("back",
          area(DEEP, "302,56 420,92 476,210 476,340 500,440 548,500 520,548 452,540 420,590 310,560 200,590 164,540 96,548 70,500 118,440 138,340 134,210 186,92", shade=0, w=LINE))
    piece("body",
          area(SKIN, "278,380 344,380 352,460 312,486 270,460", mark("#e8a983", "270,392 352,392 350,424 312,436 272,424"), shade=0, w=LINE),
          area("#25b39b", "250,452! 312,490! 372,452! 392,860! 232,860!", shade=0, w=LINE),
          area(COAT, "252,440! 170,478 96,548 62,660 52,860! 286,860! 296,680! 262,560!", shade=22, w=LINE),
          area(COAT, "370,440! 452,478 528,548 562,660 572,860! 336,860! 326,680! 360,560!", shade=22, w=LINE),
          chick(176, 640),
          area(COAT, "124,660! 230,660! 224,752 176,766 130,752", shade=10, w=LINE), line(6, "128,682 227,682"),
          area(GOLD, "254,430! 196,474! 226,520! 210,542! 296,680! 272,560!", shade=10, w=LINE),
          area(GOLD, "368,430! 426,474! 396,520! 412,542! 326,680! 350,560!", shade=10, w=LINE))
    cheeks = mark("#ff8d78", disc(206, 348, 24, 13), disc(406, 348, 24, 13))
    piece("face",
          area(SKIN, put("0,0 -14,-20 -30,-8 -28,16 -12,30 2,26", 178, 300), shade=6, w=LINE),
          area(SKIN, put("0,0 14,-20 30,-8 28,16 12,30 -2,26", 436, 300), shade=6, w=LINE),
          area(GOLD, put("0,-15! 5,-5! 15,-4! 8,4! 10,15! 0,9! -10,15! -8,4! -15,-4! -5,-5!", 162, 344), shade=0, w=4),
          area(GOLD, put("0,-15! 5,-5! 15,-4! 8,4! 10,15! 0,9! -10,15! -8,4! -15,-4! -5,-5!", 452, 344), shade=0, w=4),
          area(SKIN, "306,140 400,166 440,250 436,326 396,392 306,424 218,392 176,326 172,250 212,166", cheeks, shade=24, w=LINE),
          line(6, "300,340 306,347 313,340"))
    piece("eyes", eye(248, -1), eye(366, 1))
    piece("eyes_glad", line(12, "212,312 248,276 284,312", "330,312 366,276 402,312"))
    piece("mouth", line(9, "272,368 306,386 342,366"))
    tongue = mark("#ff8f8f", disc(307, 406, 22, 14))
    piece("mouth_talk", area("#a3263f", "276,366 306,372 338,365 334,392 307,404 282,392", mark("#ff8f8f", disc(307, 400, 18, 10)) +
                             mark("#ffffff", "280,362! 336,362! 328,376 288,376"), shade=0, w=LINE))
    piece("mouth_laugh", area("#a3263f", "262,358! 306,366 352,356! 346,392 308,412 270,392", tongue + mark("#ffffff", "266,352! 350,352! 340,374 276,374"), shade=0, w=LINE))
    piece("mouth_oh", area("#a3263f", disc(307, 382, 17, 21), mark("#ff8f8f", disc(307, 396, 12, 9)), shade=0, w=LINE))
    brows = area(DEEP, "214,232 244,216 278,224 276,232 246,228 218,242", shade=0, w=3) + area(DEEP, "400,232 370,216 336,224 338,232 368,228 396,242", shade=0, w=3)
    rims = "".join(f'<ellipse cx="{paper.x(x):.0f}" cy="{paper.y(300):.0f}" rx="57" ry="60" fill="#ffffff" fill-opacity=".1" stroke="{INK}" stroke-width="17"/>'
                   f'<ellipse cx="{paper.x(x):.0f}" cy="{paper.y(300):.0f}" rx="57" ry="60" fill="none" stroke="{GOLD}" stroke-width="8"/>' for x in (247, 367))
    bridge = "".join(f'<path fill="none" stroke="{c}" stroke-width="{w}" d="M{paper.x(300):.0f} {paper.y(290):.0f}Q{paper.x(307):.0f} {paper.y(280):.0f} {paper.x(314):.0f} {paper.y(290):.0f}"/>' for c, w in ((INK, 17), (GOLD, 8)))
    shine = f'<path fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="6" d="M{paper.x(204):.0f} {paper.y(284):.0f}q5 -20 20 -30M{paper.x(324):.0f} {paper.y(284):.0f}q5 -20 20 -30"/>'
    piece("hair",
          rims, bridge, shine, brows,
          area("#ff8b3d", "396,66! 500,-14! 512,0! 410,84!", mark("#fff0d0", "484,-12! 520,-20! 516,20! 498,8!"), shade=5, w=5),
          area(HAIR, disc(392, 62, 66, 58), shade=16, gloss="350,50 372,22 404,16 384,40", w=LINE), line(6, "360,84 392,74 420,44", "412,92 436,72 440,50"),
          area(GOLD, "336,92! 372,122! 398,108! 352,74!", shade=6, w=5),
          area(HAIR, "312,86 228,96 152,166 134,270 142,360 122,430 132,470 172,440 190,380 184,310 204,250 262,214 330,150! 344,210 400,236 432,300 426,372 446,440 484,468 496,430 474,360 482,262 462,164 396,104",
               shade=20, gloss="176,220 196,160 250,122 300,116 250,150 214,196", w=LINE),
          line(6, "330,150 318,118 322,96", "204,250 176,290 170,330", "432,300 444,270 436,236"))
    piece("arm_point", sleeve(548, 470, 6), hand(550, 474, "-30,0! -38,-34 -36,-66 -20,-80 -20,-140 -12,-160 6,-160 14,-140 14,-84 40,-80 50,-58 44,-26 30,0!", ["14,-84 12,-58 22,-46", "-34,-56 -14,-44 6,-52"], 6))
    piece("arm_wave", sleeve(560, 450, 14), hand(564, 454, "-28,0! -34,-34 -62,-52 -74,-76 -60,-88 -32,-74 -40,-122 -34,-146 -18,-146 -10,-112 -8,-150 4,-164 18,-152 16,-110 28,-142 42,-148 52,-134 42,-98 58,-114 70,-112 70,-96 54,-58 40,-28 28,0!", ["-8,-112 -6,-92", "16,-110 15,-92", "42,-98 36,-82"], 14))
    piece("arm_cheer", sleeve(566, 400, 16), hand(570, 404, "-32,0! -44,-36 -40,-74 -14,-92 22,-90 46,-72 48,-38 32,0!", ["-14,-92 -12,-62", "8,-94 8,-62", "28,-88 28,-60", "-42,-44 -10,-36 12,-46 10,-62"], 16))


def svg(width, height, box, body):
    return f'''<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="{box[0]} {box[1]} {width} {height}">
  <style>.line,.edge{{fill:none;stroke:{INK}}}.edge{{stroke-opacity:.16}}</style>
  <g stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round" stroke-linecap="round">{body}
  </g>
</svg>
'''


paper.begin(1, (0, 0))
draw()
out.mkdir(parents=True, exist_ok=True)
for name, (box, body) in pieces.items():
    grow = 18 if name == "hair" else MARGIN
    left, top, right, bottom = (round(v) for v in (box[0] - grow, box[1] - grow, box[2] + grow, min(box[3] + grow, 760)))
    (out / f"{name}.svg").write_text(svg(right - left, bottom - top, (left, top), body))
    print(f"{name}: pos={(left + right) // 2 - 312},{760 - (top + bottom) // 2} size={right - left},{bottom - top}")
if len(sys.argv) > 2:
    moods = [("eyes", "mouth", "arm_point"), ("eyes", "mouth_laugh", "arm_wave"), ("eyes_glad", "mouth_laugh", "arm_cheer"), ("eyes", "mouth_oh", None), ("eyes", "mouth_talk", "arm_point")]
    body = ""
    for i, (eyes, lips, arm) in enumerate(moods):
        names = ["back", "body", "face", eyes, lips, "hair", *([arm] if arm else [])]
        body += f'<g transform="translate({i * 660} 0)">' + "".join(pieces[n][1].replace('id="a', f'id="m{i}a').replace('href="#a', f'href="#m{i}a').replace("(#a", f"(#m{i}a") for n in names) + "</g>"
    pathlib.Path(sys.argv[2]).write_text(svg(3300, 800, (0, -30), body))
