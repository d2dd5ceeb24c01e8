#!/usr/bin/env python3
"""bundles.py OUT: draws what the shop sells by the handful, the bag and the barrel."""
import sys
from pathlib import Path

OUT = Path(sys.argv[1]) / "pictures/ShopBundles"

GEM = '''<path d="M-52 -56H52L84 -14L0 76L-84 -14z" fill="#22c7b8"/>
      <path d="M-52 -56L-34 -14L0 76L-84 -14z" fill="#fff" fill-opacity=".35" stroke="none"/>
      <path d="M52 -56L34 -14L0 76L84 -14z" fill="#1b1050" fill-opacity=".22" stroke="none"/>
      <path d="M-52 -56H52L34 -14H-34z" fill="#fff" fill-opacity=".6" stroke="none"/>
      <path d="M-84 -14H84M-34 -14L-52 -56M34 -14L52 -56M-34 -14L0 76L34 -14" stroke-opacity=".45" stroke-width="5"/>
      <path d="M-52 -56H52L84 -14L0 76L-84 -14z"/><path d="M-38 -44H-6" stroke="#fff"/>'''
COIN = '''<circle r="66" fill="#ffb820"/>
      <path d="M0 -63A63 63 0 0 0 -61 16A66 66 0 0 1 61 16A63 63 0 0 0 0 -63z" fill="#fff" fill-opacity=".35" stroke="none"/>
      <circle r="46" fill="#ffd54a" stroke="#d98a0c" stroke-width="6"/>
      <path d="M0 -30L9 -11L31 -8L14 7L19 29L0 18L-19 29L-14 7L-31 -8L-9 -11z" fill="#fff0a8" stroke="#d98a0c" stroke-width="6"/>
      <path d="M-48 -24A53 53 0 0 1 -26 -47" stroke="#fff"/>'''
CANDY = '''<path d="M-40 0L-84 -34C-74 -14 -74 14 -84 34zM40 0L84 -34C74 -14 74 14 84 34z" fill="#fff0f4"/>
      <circle r="50" fill="#ff6f91"/>
      <path d="M-6 -49C-32 -26 -32 -8 -4 0S24 24 0 49L26 41C44 22 38 4 14 -4S0 -28 20 -46z" fill="#fff" stroke="none"/>
      <path d="M-48 12A50 50 0 0 0 48 12A54 44 0 0 1 -48 12z" fill="#6b1050" fill-opacity=".2" stroke="none"/>
      <circle r="50"/><path d="M-32 -13A35 35 0 0 1 -17 -31" stroke="#fff"/>'''
STONE = '''<path d="M0 -86L71 -46V38L0 86L-71 38V-46z" fill="url(#rainbow)"/>
      <path d="M0 -86L71 -46L29 -25H-29L-71 -46z" fill="#fff" fill-opacity=".55" stroke="none"/>
      <path d="M-29 -25L-71 -46V38L0 86z" fill="#fff" fill-opacity=".22" stroke="none"/>
      <path d="M29 -25L71 -46V38L0 86z" fill="#3a1c6b" fill-opacity=".18" stroke="none"/>
      <path d="M-71 -46L-29 -25H29L71 -46M-29 -25L0 86L29 -25" stroke="#fff" stroke-opacity=".75" stroke-width="5"/>
      <path d="M0 -86L71 -46V38L0 86L-71 38V-46z"/><path d="M-36 -52L-4 -69" stroke="#fff"/>'''
# The same as on the counter: content/pictures/ui_icons/rainbow_stone.svg
RAINBOW = '''
  <linearGradient id="rainbow" x2="1" y2="1">
    <stop offset=".05" stop-color="#ff5a7a"/><stop offset=".28" stop-color="#ffb13d"/><stop offset=".45" stop-color="#f8ea55"/>
    <stop offset=".6" stop-color="#5fdc7a"/><stop offset=".78" stop-color="#45b4ff"/><stop offset=".97" stop-color="#a468ff"/>
  </linearGradient>'''

INSIDE = '\n  <ellipse cx="128" cy="110" rx="68" ry="26" fill="#6e4430" stroke="none"/>'
# What lies behind and before the thing that holds it: across, down, turn, scale.
ONE = [(128, 128, 0, 1.15)], "", []
HANDFUL = [(72, 88, -16, .64), (186, 86, 16, .64), (128, 160, 0, .98)], "", []
BAG = [(82, 84, -24, .48), (176, 82, 22, .48), (128, 60, -4, .56), (106, 104, 8, .44), (152, 106, -10, .44)], '''
  <path d="M56 118C38 150 30 216 58 234C92 246 164 246 198 234C226 216 218 150 200 118C176 136 80 136 56 118z" fill="#c98a4c"/>
  <path d="M178 130C196 160 196 212 170 240L198 234C226 216 218 150 200 118z" fill="#5c2a18" fill-opacity=".28" stroke="none"/>
  <path d="M66 150C56 176 56 200 64 216" stroke="#f3c98e" stroke-width="8"/>
  <path d="M48 112C60 136 196 136 208 112C216 120 214 132 206 138C180 156 76 156 50 138C42 132 40 120 48 112z" fill="#e0a868"/>
  <path d="M112 148L100 182M146 148L156 180" stroke-opacity=".35" stroke-width="5"/>''', [(206, 214, 14, .4)]
BARREL = [(76, 82, -26, .46), (180, 80, 24, .46), (104, 54, -10, .5), (154, 50, 12, .5), (128, 84, 0, .56)], '''
  <path d="M60 106C48 146 48 196 62 240H194C208 196 208 146 196 106C170 122 86 122 60 106z" fill="#b8703e"/>
  <path d="M92 116C84 156 84 200 92 240M128 118V240M164 116C172 156 172 200 164 240" stroke-opacity=".4" stroke-width="5"/>
  <path d="M172 114C184 156 182 204 170 240H194C208 196 208 146 196 106z" fill="#3a1220" fill-opacity=".26" stroke="none"/>
  <path d="M53 144C90 158 166 158 203 144L205 166C166 180 90 180 51 166zM56 204C92 216 164 216 200 204L196 226C162 236 94 236 60 226z" fill="#9aa3ba"/>
  <path d="M66 156C74 160 84 162 94 163M70 214C78 217 88 219 96 220" stroke="#e8edf7" stroke-width="5"/>
  <path d="M54 100C68 122 188 122 202 100C208 106 208 116 200 122C176 138 80 138 56 122C48 116 48 106 54 100z" fill="#dc9a5c"/>''', [
    (44, 214, -18, .42), (214, 218, 14, .36)]

SOLD = {"candy": (CANDY, {1: HANDFUL, 2: BAG, 3: BARREL}), "gold": (COIN, {4: HANDFUL, 5: BAG, 6: BARREL}),
        "stones": (STONE, {7: ONE, 8: BAG}), "gems": (GEM, {9: HANDFUL, 10: BAG, 11: BARREL})}


def main():
    for kind, (piece, sizes) in SOLD.items():
        for number, (behind, holder, before) in sizes.items():
            def lying(places):
                return "".join(f'\n  <use href="#piece" transform="translate({x} {y}) rotate({turn}) scale({scale})" stroke-width="{7 / scale:.1f}"/>'
                               for x, y, turn, scale in places)
            (OUT / kind).mkdir(parents=True, exist_ok=True)
            (OUT / kind / f"Bundle_{number}.svg").write_text(
                f'''<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" data-labels="ShopBundles"
     stroke="#3a2547" stroke-width="8" stroke-linejoin="round" stroke-linecap="round" fill="none">{RAINBOW if piece is STONE else ""}
  <defs>
    <g id="piece">
      {piece}
    </g>
  </defs>{INSIDE if holder else ""}{lying(behind)}{holder}{lying(before)}
</svg>
''')


if __name__ == "__main__":
    main()
