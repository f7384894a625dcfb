"""What flashes up for a moment: hits, explosions, the end of a monster, casts, healing."""
import math

from effects import ACID, FIRE, TYPES, WATER, burst, cloud, disc, drop, effect, flake, glow, heart, inked, light, plain
from icons import GOLD, LEAF, RED, VIOLET, star_path, stroke
from kit import move

FROST, ELECTRIC, POISON, PHYSICAL = TYPES['Frost'], TYPES['Electric'], TYPES['Poison'], TYPES['Physical']
SMOKE = '#E9E2F2', '#9C90B4', '#FFFFFF'


def draw():
    for name, (size, markup) in HITS.items():
        if name.startswith('hit-'):             # many a second, and whom they hit must stay visible
            size, markup = round(size * .74), move(0, 0, markup, .74)
        effect(name, size, size, markup)
    for name, tones in {**TYPES, 'None': VIOLET}.items():
        cast(name, tones)
    effect('streak', 16, 100, plain('M-6 -38Q0 -50 6 -38L0 46Z', '#FFF'))


def spikes(count, near, far, colour, width=4, turn=0):
    """Short lines that fly apart."""
    d = ''
    for i in range(count):
        a = 2 * math.pi * i / count + math.radians(turn)
        d += f'M{near * math.sin(a):.1f} {-near * math.cos(a):.1f}L{far * math.sin(a):.1f} {-far * math.cos(a):.1f}'
    return stroke(d, colour, width)


def splat(tones, r=1.0):
    """A liquid that bursts."""
    return move(0, 0,
                glow('M0 -20Q6 -34 12 -30Q12 -22 16 -16Q30 -20 30 -12Q24 -4 22 2Q34 12 26 18Q16 14 10 18Q8 34 0 32Q-4 20 -10 18Q-24 26 -28 18'
                     'Q-22 8 -22 2Q-36 -8 -28 -14Q-18 -12 -14 -16Q-14 -32 -6 -30Q-2 -26 0 -20Z',
                     tones)
                + disc(-6, -4, 6, tones[2]) + disc(8, 6, 4, tones[2]) + disc(33, -26, 4, tones[0], f' stroke="{tones[1]}" stroke-width="3"')
                + disc(-34, 28, 3.6, tones[0], f' stroke="{tones[1]}" stroke-width="3"'), r)


def feathers(*places):
    return ''.join(move(x, y, glow('M0 -13Q9 -3 3 8L0 14L-3 8Q-9 -3 0 -13Z', ('#FFFDF4', '#9C90B4'), 2.8) + stroke('M0 -7V6', '#C9BEDC', 2), turn=a)
                   for x, y, a in places)


def fire(scale, tones=FIRE, hot='#FF9A3C'):
    """Three rings of flame."""
    return move(0, 0, glow(star_path(11, [50, 42, 47], 33, 8), (tones[0], tones[1])) + plain(star_path(11, [38, 31, 36], 25, 20), hot)
                + plain(star_path(9, [25, 20], 15), tones[2]) + disc(0, 0, 9, '#FFF'), scale)


def ring(colour, r, width):
    return disc(0, 0, r, 'none', f' stroke="{colour}" stroke-width="{width}"')


def cast(name, tones):
    """A circle on the ground around the fighter whose ability begins; `ring` turns, `sparks` rise."""
    def paint(s):
        light(s, 'ring', '0 0', f'<ellipse rx="62" ry="34" fill="{tones[0]}" fill-opacity=".3" stroke="{tones[1]}" stroke-width="7"/>'
               f'<ellipse rx="62" ry="34" fill="none" stroke="{tones[2]}" stroke-width="3" stroke-dasharray="16 11"/>')
        light(s, 'sparks', '0 0', ''.join(glow(f'M{x} {y - h}L{x + 5} {y - 5}L{x} {y}L{x - 5} {y - 5}Z', (tones[2], tones[1]), 2.6)
                                        for x, y, h in ((-52, 4, 30), (-30, 22, 40), (0, 28, 32), (30, 22, 44), (52, 2, 28), (-18, -22, 26),
                                                        (20, -24, 22))))
    effect(f'cast-{name}', 150, 130, paint)


HITS = {
    'hit-Physical': (90, burst(9, [34, 27, 31], 15, PHYSICAL) + spikes(5, 34, 42, PHYSICAL[1], 4, 20)),
    'hit-Electric': (90, burst(7, [40, 28], 11, ELECTRIC, .5, 9) + spikes(4, 26, 42, ELECTRIC[1], 4, 40)),
    'hit-Frost': (90, burst(6, 34, 15, FROST, .6)
                  + ''.join(move(38 * math.sin(a), -38 * math.cos(a), glow('M0 -5L4 0L0 5L-4 0Z', (FROST[2], FROST[1]), 2.6))
                            for a in (.5, 1.6, 2.6, 3.7, 4.7, 5.8))),
    'hit-Poison': (90, splat(POISON)),
    'hit-acid': (90, splat(ACID)),
    'hit-water': (120, burst(8, [30, 24], 16, WATER, .5)
                  + ''.join(drop(x, y, 5, WATER, a) for x, y, a in ((-36, -18, -50), (34, -22, 50), (-24, -38, -20), (22, -40, 20), (0, -44, 0)))),
    'hit-crit': (120, burst(10, [54, 40], 24, ('#F2505E', '#A82A44', '#FFD75E'), .62) + plain(star_path(10, [20, 15], 9), '#FFF')),
    'hit-perk': (90, burst(5, 36, 16, VIOLET, .55) + spikes(5, 30, 40, VIOLET[1], 4, 36)),
    'hit-bonus': (100, burst(4, 44, 11, ('#FFC83D', '#DA7C2B', '#FFF6C9'), .55) + burst(4, 24, 8, ('#FFC83D', '#DA7C2B', '#FFF6C9'), .5, 45)),
    'poison-proc': (100, glow('M-32 16Q-46 4 -34 -8Q-40 -28 -20 -28Q-10 -44 6 -32Q28 -40 30 -18Q46 -8 36 8Q36 26 16 24Q2 36 -12 26Q-28 32 -32 16Z',
            POISON)
                    + disc(-14, -10, 8, POISON[2]) + disc(12, -16, 5, POISON[2]) + disc(10, 8, 9, POISON[2]) + disc(-12, 14, 5, POISON[2])),
    'kill': (130, cloud(((-24, 6, 20), (0, -16, 24), (26, 2, 21), (4, 16, 22), (-20, -18, 14), (22, -22, 13)), SMOKE)
             + feathers((-46, -28, -50), (44, -34, 40), (-10, -50, 10), (50, 20, 110), (-44, 34, -130))),
    'kill-instant': (170, burst(12, [66, 50], 32, GOLD, .7) + plain(star_path(12, [40, 30], 20), '#FFF')
                     + feathers((-56, -36, -50), (54, -42, 40), (0, -64, 5), (58, 34, 120), (-52, 42, -120), (6, 62, 170))),
    'explosion': (150, cloud(((-44, 14, 18), (42, 18, 17), (-34, -32, 15), (36, -34, 16), (0, 46, 15)), SMOKE) + fire(1.2)),
    'explosion-big': (240, cloud(((-74, 30, 26), (72, 34, 25), (-62, -52, 22), (64, -56, 24), (0, 80, 24), (0, -84, 18)), SMOKE) + fire(2)),
    'explosion-acid': (170, splat(ACID, 2.1)),
    'explosion-frost': (170, burst(12, [74, 54, 66], 36, FROST, .7) + flake(34, FROST, 5)),
    'puff': (80, cloud(((-14, 4, 13), (6, -8, 16), (16, 8, 11), (-6, 12, 10)), SMOKE)),
    'heal': (130, ring(LEAF[2], 50, 5) + inked(stroke('M0 -26V26M-26 0H26', '#2A1A3A', 27) + stroke('M0 -26V26M-26 0H26', LEAF[0], 18)
            + stroke('M-5 -26V-5H-26', LEAF[2], 4))
             + ''.join(move(x, y, heart(RED), k) for x, y, k in ((-44, -28, .8), (42, -36, .9), (46, 24, .7)))),
    'flash': (160, plain(star_path(8, [76, 46], 22), '#FFF') + disc(0, 0, 34, '#FFF')),
    'sparkle': (40, plain('M0 -18Q2 -2 18 0Q2 2 0 18Q-2 2 -18 0Q-2 -2 0 -18Z', '#FFF')),
}
