"""Bars, badges, light behind rewards, tutorial signs."""
from icons import SKIN, star_path
from ui import *
from ui_buttons import knob


def draw():
    bars()
    badges()
    lights()
    hands()


def bars():
    s = Piece(400, 60, '34 0 34 0')
    s.inked(block(4, 4, 392, 52, 26), '#553E6C', tone('M0 0H400V16H0Z', LINING[1]))
    s.save('ui/bar')
    for name, face, light, shade in (('gold', '#FFC83D', '#FFF1A8', '#F2962E'), ('blue', '#4FB4F2', '#B4E2FF', '#2F86D0'),
                                     ('teal', '#3FD9B4', '#C9FFE9', '#1FA59A'), ('green', '#6FC544', '#C2F08C', '#46993A'),
                                     ('violet', '#A56CEB', '#E3C9FF', '#7A48C4'),
                                     ('white', '#FFFFFF', '#FFFFFF', '#D6D6D6')):
        s = Piece(120, 44, '24 0 24 0')
        s.add(s.flat(block(0, 0, 120, 44, 21), face, tone('M0 8H120V16H0Z', light, .8) + tone('M0 34H120V44H0Z', shade)))
        s.save('ui/bar-fill-' + name)
    s = Piece(140, 32, '18 0 18 0')
    s.inked(block(3, 3, 134, 26, 13), '#553E6C', line=6)
    s.save('ui/hp-bar')
    for name, face, light in (('hp-fill', '#F2505E', '#FF9C94'), ('hp-fill-boss', '#FF9A3C', '#FFD08A')):
        s = Piece(60, 20, '10 0 10 0')
        s.add(tone(block(0, 0, 60, 20, 10), face) + tone('M9 3H51V8H9Z', light))
        s.save('ui/' + name)


def badges():
    for name, tones in (('badge', RED), ('badge-good', LEAF), ('badge-blue', BLUE)):
        s = Piece(80, 80, '39 0 39 0')
        s.inked(block(5, 5, 70, 70, 35), tones[1], tone(block(5, -2, 70, 70, 35), tones[0]), 6)
        s.save('ui/' + name)
    s = Piece(240, 240)
    s.add(f'<g transform="translate(120 120)" stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round">{s.solid(star_path(14, 112, 94), CORAL, "", (-6, -8))}<path d="{star_path(14, 88, 76)}" fill="none" stroke="#FFE0C0" stroke-width="4.5" stroke-dasharray="12 10"/></g>')
    s.save('ui/badge-discount')
    s = Piece(300, 96, '40 30 80 40')
    s.inked('M5 5H290L262 44L290 83H5Z', RED[1], tone('M5 -6H290L262 33L290 72H5Z', RED[0]))
    s.add(seam('M22 18H262M22 62H262', RED[2], 4.5, 12))
    s.save('ui/tag')


def lights():
    """White, so that the game can tint them; made of steps, not of gradients."""
    s = Picture('-300 -300 600 600')
    s.add(tone(star_path(12, 298, 96), '#FFF', .35) + tone(star_path(12, [200, 262], 110, 15), '#FFF', .35))
    s.save('ui/rays')
    s = Piece(400, 400)
    s.add(''.join(f'<circle cx="200" cy="200" r="{r}" fill="#FFF" fill-opacity=".0275"/>' for r in range(198, 50, -3)))
    s.save('ui/glow')
    s = Piece(300, 300, '100 100 100 100')
    s.add(''.join(tone(block(i * 5, i * 5, 300 - i * 10, 300 - i * 10, 84 - i * 4), '#FFF', .13) for i in range(10)))
    s.save('ui/glow-box')
    s = Piece(100, 100)
    s.add(tone('M0 0H100V100H0Z', '#FFF'))
    s.save('ui/square')
    s = Piece(1440, 2960, '260 260 260 260')
    s.add(''.join(f'<path d="M0 0H1440V2960H0Z{hole(i * 26)}" fill="#FFF" fill-rule="evenodd" opacity=".11"/>' for i in range(1, 9)))
    s.save('ui/vignette')
    s = Piece(200, 60)
    s.add('<ellipse cx="100" cy="30" rx="98" ry="28" fill="#2A1A3A" opacity=".14"/><ellipse cx="100" cy="30" rx="84" ry="22" fill="#2A1A3A" opacity=".2"/>')
    s.save('ui/shadow')
    s = Piece(224, 224, '72 72 72 72')
    s.add(f'<path d="M0 0H224V224H0Z{block(12, 12, 200, 200, 44)}" fill="#FFF" fill-rule="evenodd"/>')
    s.save('ui/hole')
    s = Piece(400, 400, '70 70 70 70')
    s.add(stroke(block(10, 10, 380, 380, 54), INK, 20) + seam(block(10, 10, 380, 380, 54), GOLD[0], 9, 26))
    s.save('ui/highlight')
    s = Piece(160, 164)
    s.add(knob(80, 77, 70))
    s.save('ui/spinner')
    s = Piece(40, 40)
    s.add(f'<circle cx="20" cy="20" r="15" fill="#C99F6B" stroke="{INK}" stroke-width="6"/>')
    s.save('ui/page')


def hole(i):
    return 'M' + block(i, i, 1440 - 2 * i, 2960 - 2 * i, 150)[1:]


def hands():
    """Tutorial signs; what points has its tip at (0, 0)."""
    hand('hand-point', 0)
    rings = 'M-34 22A40 40 0 0 1 -18 -36M18 -36A40 40 0 0 1 40 -4'
    hand('hand-press', 14, stroke(rings, INK, 21, ' stroke-linecap="round"') + stroke(rings, '#FFF', 9, ' stroke-linecap="round"'))
    s = Picture('-80 -170 160 180')
    s.add(f'<g stroke="{INK}" stroke-width="9" stroke-linejoin="round">'
          + s.solid('M0 0L-64 -70Q-70 -80 -58 -80H-28V-152Q-28 -160 -20 -160H20Q28 -160 28 -152V-80H58Q70 -80 64 -70Z', GOLD,
                    stroke('M-14 -144V-76', GOLD[2], 9)) + '</g>')
    s.save('ui/hint-arrow')


def hand(name, bent, marks=''):
    """A hand with its first finger out; pressing, the finger is shorter by `bent`."""
    k = 78 - bent
    s = Picture('-60 -60 290 300')
    palm = (f'M-20 20A20 20 0 0 1 20 20V{k}Q24 {k - 14} 40 {k - 14}T60 {k + 2}Q66 {k - 6} 80 {k - 4}T96 {k + 14}Q102 {k + 8} 112 {k + 12}T124 {k + 36}V{k + 76}Q124 {k + 112} 92 {k + 126}H14'
            f'Q-12 {k + 118} -28 {k + 92}L-62 {k + 46}Q-74 {k + 26} -58 {k + 18}Q-44 {k + 12} -32 {k + 26}L-20 {k + 38}Z')
    s.add(marks + f'<g transform="rotate(-28)" stroke="{INK}" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">'
          + s.solid(f'M8 {k + 112}H98V{k + 162}Q98 {k + 170} 90 {k + 170}H16Q8 {k + 170} 8 {k + 162}Z', RED, stroke(f'M0 {k + 146}H110', '#FFF', 10), (-9, 0))
          + s.solid(palm, SKIN, stroke('M-9 24V58', SKIN[2], 7), (-10, -4)) + stroke(f'M20 {k}V{k + 34}M60 {k + 4}V{k + 34}M96 {k + 16}V{k + 38}', INK, 7)
          + '</g>')
    s.save('ui/' + name)
