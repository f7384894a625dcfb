"""What icons share: the pen, the colours, and the signs that come back in many of them.

An icon fills a box of 100 units and must still read at 40 pixels: one object, few parts, thick lines.
Signs are functions that draw themselves about (0, 0) in full size; `put` makes them small without
thinning their line.
"""
import math

from kit import INK, Svg, short

LINE = 5.5

# light, shade, gleam
RED = '#F2505E', '#BE2C50', '#FFB0A8'
CORAL = '#F2705E', '#C2405A', '#FFB79A'
ORANGE = '#F58A4B', '#C2542E', '#FFD0A0'
GOLD = '#FFC83D', '#F2962E', '#FFF1A8'
LEAF = '#6FC544', '#3C8A3A', '#C2F08C'
TEAL = '#3FD9B4', '#1FA59A', '#C9FFE9'
PINE = '#46B8A4', '#2B8A88', '#BDF0DC'
ICE = '#6CCBF2', '#2F86C8', '#D9F6FF'
BLUE = '#4A90DC', '#2E5FAE', '#A4DBF8'
VIOLET = '#A56CEB', '#6F40BC', '#E3C9FF'
PINK = '#F25FA6', '#B5337F', '#FFC2DF'
STEEL = '#C7D2DF', '#8E9CB4', '#F6FAFD'
IRON = '#7C7796', '#534D70', '#B4B0CA'
WOOD = '#D98A4C', '#A65E36', '#F5BC84'
PAPER = '#FFF9EC', '#DDCDBB', '#FFFFFF'
SKIN = '#FCD0A6', '#F0AC80', '#FFE9D2'
SLEEPER = '#B9A4EA', '#8B76C8', '#DDD0FA'
ACID = '#E4E04A', '#A9A32A', '#FBF9B8'
NIGHT = '#4B3A78', '#33205A', '#8873BE'


class Picture(Svg):
    """An SVG whose outlines name themselves."""

    def __init__(self, box='-50 -50 100 100'):
        super().__init__(box)
        self.outlines = 0

    def flat(self, d, colour, more):
        """A body in one colour. `more` is drawn inside of it, under its line."""
        self.outlines += 1
        return self.shape(f'o{self.outlines}', d, colour, more)

    def solid(self, d, tones, more='', shift=(-7, -6)):
        """A body whose shade lies at its back and below, as far as the light is shifted."""
        x, y = shift
        return self.flat(d, tones[1], f'<use href="#o{self.outlines + 1}" x="{x}" y="{y}" fill="{tones[0]}"/>{more}')


def icon(name, paint, x=0, y=0, scale=1):
    """Writes icons/<name>.svg. `paint` is given the Picture and returns the markup; x, y and scale centre it."""
    s = Picture()
    place = f' transform="translate({x} {y}) scale({scale})"' if x or y or scale != 1 else ''
    s.add(f'<g stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round" stroke-linecap="round"{place}>\n{paint(s).strip()}\n</g>')
    s.save('icons/' + name)


def put(x, y, markup, scale=1, turn=0, line=LINE):
    """A sign at another place and size; its outline keeps the width `line`."""
    turned = f' rotate({turn:g})' if turn else ''
    return f'<g transform="translate({x:g} {y:g}){turned} scale({scale:g})" stroke-width="{short(line / scale)}">{markup}</g>'


def stroke(d, colour, width, more=''):
    """A line without an outline: gleams, seams, creases."""
    return f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width:g}"{more}/>'


def cord(d, colour, width, rim=4.5):
    """A line with an outline: handles, ropes, signs made of strokes."""
    return stroke(d, INK, width + 2 * rim) + stroke(d, colour, width)


def dash(d):
    """Marks of motion and noise, to be seen on any ground."""
    return cord(d, '#FFF', 4.5, 4)


def star_path(points, outer, inner, turn=0, squash=1):
    """A star or burst about (0, 0)."""
    d = ''
    for i in range(2 * points):
        r = inner if i % 2 else outer[i // 2 % len(outer)] if isinstance(outer, (list, tuple)) else outer
        a = math.pi * i / points + math.radians(turn)
        d += f"{'L' if d else 'M'}{r * math.sin(a):.1f} {-r * squash * math.cos(a):.1f}"
    return d + 'Z'


# Signs

STAR = ('M0 -43Q4 -43 6 -38L14 -18L36 -16Q44 -14 39 -7L23 8L28 31Q29 40 20 36L0 24L-20 36Q-29 40 -28 31L-23 8'
        'L-39 -7Q-44 -14 -36 -16L-14 -18L-6 -38Q-4 -43 0 -43Z')
BOLT = 'M14 -45L-33 7H-7L-17 45L35 -12H8L24 -45Z'
DROP = 'M0 -42C16 -20 29 -6 29 12A29 29 0 0 1 -29 12C-29 -6 -16 -20 0 -42Z'
HEART = 'M0 40C-30 22 -43 4 -42 -14C-40 -38 -10 -42 0 -20C10 -42 40 -38 42 -14C43 4 30 22 0 40Z'
FLAME = 'M2 -21C12 -10 17 -3 15 8C13 18 5 21 0 21S-14 18 -15 7C-15 -1 -9 -4 -8 -11Q-2 -9 -2 -4Q4 -10 2 -21Z'
FLAKE = 'M0 -34V34M-29.500 -17L29.500 17M-29.500 17L29.500 -17M-9 -27L0 -18L9 -27M-9 27L0 18L9 27M-28 -6L-16 -9L-19 -21M28 6L16 9L19 21M-28 6L-16 9L-19 21M28 -6L16 -9L19 -21'


def star(s, tones=GOLD):
    return s.solid(STAR, tones, stroke('M-26 -8L-12 -10L-5 -26', tones[2], 5))


def bolt(s, tones=GOLD):
    return s.solid(BOLT, tones, stroke('M9 -34L-16 -6', tones[2], 5.5), (-8, -2))


def drop(s, tones=LEAF):
    return s.solid(DROP, tones, stroke('M-17 12Q-16 -2 -7 -14', tones[2], 6))


def heart(s, tones=RED):
    return s.solid(HEART, tones, stroke('M-30 -12Q-29 -25 -18 -27', tones[2], 6.5))


def flake(tones=ICE, width=8):
    return cord(FLAKE, tones[0], width)


def coin(s):
    """The run's and the camp's money: a camp fire on gold."""
    return (s.flat('M-40 -3A40 40 0 0 1 40 -3V5A40 40 0 0 1 -40 5Z', '#D9772A',
                    '<circle cy="-4" r="40" fill="#FFC83D"/><circle cy="-4" r="29" fill="#F2A02E"/><circle cy="-1" r="28" fill="#FFB52E"/>')
            + f'<path d="{FLAME}" transform="translate(0 -4)" fill="#FFF1A8" stroke="none"/>'
            + stroke('M-32 -12Q-27 -29 -12 -34', '#FFF7D0', 5.5))


def small_coin(x, y, scale=.5):
    """A coin among others: no room for the fire."""
    return put(x, y, '<circle r="36" fill="#FFC83D"/><circle r="19" fill="#F2962E" stroke="none"/>'
               + stroke('M-25 -8Q-21 -21 -9 -25', '#FFF7D0', 7), scale, 0, 4.8)


def fist(s, sleeve=RED):
    """Damage. The band at the wrist tells whose it is."""
    return (s.solid('M-19 22H21V42Q21 46 17 46H-15Q-19 46 -19 42Z', sleeve)
            + s.solid('M-36 -18Q-36 -32 -24 -32Q-20 -43 -8 -42Q0 -43 3 -39Q18 -43 23 -32Q37 -31 36 -16V2Q36 19 22 27H-20Q-36 18 -36 2Z', SKIN)
            + stroke('M-17 -31V-12M3 -37V-12M22 -30V-12', INK, 4)
            + f'<path d="M-36 -4Q-30 -14 -18 -13L10 -12Q21 -11 20 -2Q19 7 9 7L-6 7Q-8 15 -16 17" fill="{SKIN[0]}"/>')


def watch(s, tones=BLUE):
    """Time between two shots."""
    return (cord('M0 -30V-41', STEEL[0], 7) + stroke('M-9 -42H9', INK, 13) + stroke('M-8 -42H8', STEEL[0], 4.5) + cord('M27 -21L32 -26', STEEL[0], 5)
            + s.solid('M0 -31A36 36 0 0 1 0 41A36 36 0 0 1 0 -31Z', tones, stroke('M-29 -3Q-25 -18 -12 -24', tones[2], 4.5))
            + f'<circle cy="5" r="22" fill="{PAPER[0]}" stroke-width="4"/><path d="M0 5V-17A22 22 0 0 1 21 9Z" fill="{GOLD[0]}" stroke="none"/>'
            + stroke('M0 -10V5L11 9', INK, 5.5))


def target(s):
    """Chance of a critical hit: a dart in the middle."""
    return (s.solid('M-4 -34A38 38 0 0 1 -4 42A38 38 0 0 1 -4 -34Z', RED, '', (-5, -4))
            + '<circle cx="-4" cy="4" r="25" fill="#FFF9EC" stroke="none"/><circle cx="-4" cy="4" r="13" fill="#F2505E" stroke="none"/>'
            + cord('M-4 4L26 -26', STEEL[0], 4, 4)
            + f'<path d="M18 -18L22 -38L38 -46L37 -37L46 -38L38 -22Z" fill="{GOLD[0]}" stroke-width="4.5"/>')


def burst(s, tones=GOLD, inner=ORANGE, radius=45):
    """A critical hit."""
    k = radius / 45
    return (s.solid(star_path(9, [45 * k, 39 * k, 44 * k], 28 * k, 8), tones, '', (-4, -4))
            + f'<path d="{star_path(9, [29 * k, 25 * k], 18 * k, 12)}" fill="{inner[0]}" stroke="none"/>')


def arrow_up(s, tones=LEAF):
    return s.solid('M0 -40L38 0Q40 4 35 4H18V34Q18 38 14 38H-14Q-18 38 -18 34V4H-35Q-40 4 -38 0Z', tones, stroke('M-22 -7L-4 -26', tones[2], 6))


def backpack(s):
    """The whole squad."""
    return (stroke('M-13 -34Q-13 -46 0 -46T13 -34', INK, 7)
            + s.solid('M-34 -6Q-34 -38 0 -38T34 -6V34Q34 42 26 42H-26Q-34 42 -34 34Z', ('#E8785A', '#B84A48'),
                      stroke('M-23 -10Q-22 -26 -10 -29', '#FFB79A', 5.5), (-9, -4))
            + '<path d="M-22 12H22V31Q22 35 18 35H-18Q-22 35 -22 31Z" fill="#FFC83D" stroke-width="4.5"/>' + stroke('M-22 12Q0 24 22 12', INK, 4.5)
            + stroke('M0 17v6', INK, 7))


def crate(s):
    """A blocked cell of the backpack."""
    return (s.solid('M-37 -40H37Q41 -40 41 -36V36Q41 40 37 40H-37Q-41 40 -41 36V-36Q-41 -40 -37 -40Z', WOOD,
                    '<path d="M-27 -26H27V26H-27Z" fill="#8F4F3C"/><path d="M-27 -10L-11 -26H27V-21L-20 26H-27ZM27 4V20L21 26H5Z" fill="#E9A263"/>', (-5, -5))
            + stroke('M-27 -26H27V26H-27Z', INK, 4) + stroke('M-33 -33h.1M33 -33h.1M-33 33h.1M33 33h.1', INK, 7))


def mine(s):
    """What the cook throws on the road."""
    return (s.solid('M-13 -14V-26Q-13 -31 -8 -31H8Q13 -31 13 -26V-14Z', RED)
            + s.solid('M-43 21Q-41 -17 0 -17T43 21V26Q43 34 35 34H-35Q-43 34 -43 26Z', IRON, stroke('M-30 6Q-25 -5 -12 -8', IRON[2], 5.5))
            + stroke('M-42 18H42', INK, 4) + stroke('M-27 26h.1M0 26h.1M27 26h.1', GOLD[0], 7))


def coil(s):
    """The engineer's humming spool."""
    return (s.solid('M-24 -18H24V26H-24Z', ORANGE, stroke('M-30 -10L30 -14M-30 2L30 -2M-30 14L30 10M-30 26L30 22', '#8F3A2E', 4.5))
            + s.solid('M-32 22H32Q38 22 38 28V36Q38 42 32 42H-32Q-38 42 -38 36V28Q-38 22 -32 22Z', WOOD, '', (-5, -5))
            + s.solid('M-27 -28H27Q32 -28 32 -23V-18Q32 -13 27 -13H-27Q-32 -13 -32 -18V-23Q-32 -28 -27 -28Z', WOOD, '', (-5, -5))
            + f'<path d="M5 -49L-13 -33H-2L-7 -21L14 -38H3L10 -49Z" fill="{GOLD[0]}" stroke-width="4.5"/>')


def banner(s, tones):
    return (cord('M-29 -39V43', WOOD[0], 6, 4.5)
            + s.solid('M-26 -37H43L32 -13L43 13H-26Z', tones, stroke('M-19 -29H28M-19 5H28', tones[2], 4, ' stroke-dasharray="7 8"'), (0, -8)))


SHIELD = 'M0 -43Q18 -33 37 -32V-2Q36 30 0 44Q-36 30 -37 -2V-32Q-18 -33 0 -43Z'


def melting_shield(s):
    """Corrosion: acid eats the armour."""
    return s.solid(SHIELD, STEEL,
                   '<path d="M-50 -60H50V2Q44 20 37 4Q34 -10 26 -4Q24 -2 24 12Q17 28 10 12Q10 -8 0 -8T-9 4Q-10 22 -17 20Q-24 18 -24 0Q-30 -12 -36 2H-50Z" fill="#E4E04A"/>'
                   + stroke('M-26 -20Q-12 -22 -2 -29', ACID[2], 5.5) + stroke('M18 -18v.1M27 -10v.1', ACID[1], 8))


def sleeper(s, eyes='half', cap=True):
    """A sleepwalker's head: half asleep, or knocked out ('cross')."""
    face = s.solid('M-33 0C-34 -28 -20 -37 0 -37S34 -28 33 0C34 28 22 40 0 40S-34 28 -33 0Z', SLEEPER)
    if eyes == 'half':
        face += ('<path d="M-27 4A12 12 0 0 1 -3 4A12 12 0 0 1 -27 4ZM3 4A12 12 0 0 1 27 4A12 12 0 0 1 3 4Z" fill="#FFE98A" stroke-width="4"/>'
                 f'<path d="M-27 4A12 12 0 0 1 -3 4ZM3 4A12 12 0 0 1 27 4Z" fill="{SLEEPER[1]}" stroke-width="4"/>' + stroke('M-13 9v.1M13 9v.1', INK, 6.5)
                 + '<path d="M-8 26Q0 18 8 26Q8 34 0 34T-8 26Z" fill="#5B2350" stroke-width="4"/>')
    else:
        face += (stroke('M-23 -6L-9 8M-9 -6L-23 8M9 -6L23 8M23 -6L9 8', INK, 6)
                 + '<path d="M-3 21H11V28Q11 36 4 36T-3 28Z" fill="#F25FA6" stroke-width="4"/>' + stroke('M-14 21H14', INK, 5))
    if cap:
        face += (s.solid('M-34 -10Q-31 -43 4 -43Q36 -43 43 0Q40 6 36 2Q32 -16 24 -20V-10Z', RED, stroke('M-12 -50V-10M12 -50Q18 -30 20 -10', '#FFF9EC', 6),
                         (-4, -5))
                 + s.solid('M-33 -19H26Q32 -19 32 -13T26 -7H-33Q-39 -7 -39 -13T-33 -19Z', PAPER, '', (0, -4))
                 + '<circle cx="40" cy="6" r="8" fill="#FFF9EC"/>')
    return face


def nightcap(s):
    """Monsters sent to bed."""
    return (s.solid('M-34 20Q-34 -38 8 -38Q42 -36 40 8Q38 16 31 14Q28 -2 20 -6Q24 6 24 20Z', RED,
                    stroke('M-14 -50Q-20 -10 -18 30M6 -50Q6 -10 8 30', '#FFF9EC', 7), (-5, -6))
            + s.solid('M-36 14H26Q35 14 35 23T26 32H-36Q-45 32 -45 23T-36 14Z', PAPER, '', (0, -5)) + '<circle cx="36" cy="14" r="10" fill="#FFF9EC"/>')


def hourglass(s):
    """Something lasts longer."""
    return (s.solid('M-23 -34H23Q23 -10 6 0Q23 10 23 34H-23Q-23 10 -6 0Q-23 -10 -23 -34Z', ('#DDF4FB', '#A9D5EA'),
                    '<path d="M-20 -16H20Q12 -6 3 0V16Q18 20 22 36H-22Q-18 20 -3 16V0Q-12 -6 -20 -16Z" fill="#FFB52E"/>', (-4, 0))
            + s.solid('M-28 -44H28Q32 -44 32 -40V-36Q32 -32 28 -32H-28Q-32 -32 -32 -36V-40Q-32 -44 -28 -44Z', WOOD, '', (-4, -4))
            + s.solid('M-28 32H28Q32 32 32 36V40Q32 44 28 44H-28Q-32 44 -32 40V36Q-32 32 -28 32Z', WOOD, '', (-4, -4)))


def flask(s, tones, bubbles=True):
    return (s.solid('M-11 -40H11V-14L33 26Q39 41 26 42H-26Q-39 41 -33 26L-11 -14Z', ('#E6F4F7', '#B4CFDC'),
                    f'<path d="M-50 6Q-24 -2 0 6T50 6V50H-50Z" fill="{tones[0]}"/><path d="M14 0L46 50H-40V34Q20 40 14 0Z" fill="{tones[1]}"/>'
                    + (stroke('M-12 18h.1M2 28h.1M6 14h.1', tones[2], 7) if bubbles else ''), (-5, 0))
            + s.solid('M-13 -45H13Q17 -45 17 -41T13 -37H-13Q-17 -37 -17 -41T-13 -45Z', PAPER, '', (0, -3)))


def card(s, tones, x=0, y=0, turn=0, scale=1):
    """A fighter's card, face down."""
    return put(x, y, s.solid('M-21 -34H21Q27 -34 27 -28V28Q27 34 21 34H-21Q-27 34 -27 28V-28Q-27 -34 -21 -34Z', tones,
                             f'<rect x="-19" y="-26" width="38" height="52" rx="5" fill="none" stroke="{tones[2]}" stroke-width="3.5" stroke-dasharray="6 6"/>',
                             (-4, -4)), scale, turn)


def stone(s, x=0, y=0, scale=1):
    """What a slingshot sends."""
    return put(x, y, s.solid('M-22 -12Q-10 -26 8 -22T24 2Q22 22 0 22T-26 6Q-26 -6 -22 -12Z', STEEL, stroke('M-13 -6Q-8 -13 0 -13', STEEL[2], 5)), scale)


def badge(markup, scale=.56, x=21, y=21, turn=0):
    """A second sign at the lower right corner."""
    return put(x, y, markup, scale, turn, 5)
