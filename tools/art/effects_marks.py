"""What hangs on a monster or a fighter, and the small bits that fly about."""
import math

from effects import ACID, FIRE, TYPES, WATER, bolt, disc, drop, effect, flake, glow, heart, inked, plain
from icons import BLUE, GOLD, LEAF, RED, VIOLET, Picture, star_path, stroke
from kit import INK, Svg, move

FROST, ELECTRIC, POISON, PHYSICAL = TYPES['Frost'], TYPES['Electric'], TYPES['Poison'], TYPES['Physical']


def draw():
    for name, (size, markup) in {**MARKS, **BITS}.items():
        effect(name, size, size, markup)
    sheep()
    counter()
    cell()
    frame()


def sheep():
    """A stunned monster counts them; they walk in a circle over its head."""
    s = Picture('-60 -30 120 60')
    for name, x, y in ('sheep-1', -34, 6), ('sheep-2', 0, -8), ('sheep-3', 34, 6):
        s.part(name, f'{x} {y}', move(x, y, stroke('M-5 8V13M5 8V13', INK, 4)
                + '<path d="M-11 4Q-15 -4 -8 -8Q-4 -14 3 -10Q12 -12 12 -3Q16 6 8 9Q0 13 -6 9Q-12 10 -11 4Z" fill="#FFF9EC" stroke-width="3"/>'
                                          + '<path d="M9 -6Q19 -8 18 0Q16 6 10 4Z" fill="#5B4A70" stroke-width="2.6"/>' + disc(14, -2, 1.4, '#FFF'),
                                          1.05))
    s.save('effects/status-stun')


def counter():
    """A number over a fighter: `fill` is to be coloured, `fire` burns at the highest number."""
    s = Picture('-40 -50 80 90')
    s.part('fire', '0 10',
           '<path d="M0 -44Q18 -26 24 -10Q32 12 14 24Q0 32 -14 24Q-32 12 -24 -10Q-20 -16 -14 -22Q-8 -16 -8 -12Q2 -26 0 -44Z" fill="#F2705E"/>'
           + plain('M0 -24Q14 -8 15 4Q14 18 0 19T-15 4Q-14 -4 -9 -9Q-6 -4 -4 -4Q2 -12 0 -24Z', '#FFD75E'), hidden=1)
    s.part('fill', '0 6', disc(0, 6, 21, '#FFF'))
    s.save('effects/counter')


def cell():
    """A backpack cell under a dragged fighter; white, to be coloured."""
    s = Picture()
    s.add('<path d="M-30 -46H30Q46 -46 46 -30V30Q46 46 30 46H-30Q-46 46 -46 30V-30Q-46 -46 -30 -46Z" fill="#FFF" opacity=".7"/>')
    s.add('<path d="M-30 -43H30Q43 -43 43 -30V30Q43 43 30 43H-30Q-43 43 -43 30V-30Q-43 -43 -30 -43Z" fill="none" stroke="#FFF" stroke-width="6"/>')
    s.save('effects/cell')


def frame():
    """Around a lifted fighter; it stretches to any shape."""
    rim = 'M26 5H74Q95 5 95 26V74Q95 95 74 95H26Q5 95 5 74V26Q5 5 26 5Z'
    s = Svg('0 0 100 100', slice='32 32 32 32')
    s.add(f'<path d="{rim}" fill="none" stroke="{INK}" stroke-width="9" opacity=".8"/>')
    s.add(f'<path d="{rim}" fill="none" stroke="#FFD75E" stroke-width="5"/>')
    s.save('effects/frame')


ICE_BLOCK = ('<path d="M-40 34Q-46 -6 -36 -44L-20 -58L6 -52L26 -60L42 -38Q48 0 40 34'
             f'Q0 42 -40 34Z" fill="{FROST[0]}" fill-opacity=".5" stroke="{FROST[1]}" stroke-width="4"/>'
             + stroke('M-26 -34L-30 10M-14 -42L-16 -22M30 -30Q34 -6 30 12', '#FFF', 6)
             + stroke('M-20 -58L-12 -44L6 -52M26 -60L28 -42L42 -38', FROST[1], 3))

MARKS = {
    'status-immune': (140, disc(0, 0, 60, '#D9F4FF', ' fill-opacity=".1" stroke="#FFF" stroke-width="3"')
                      + stroke('M-44 -16Q-38 -40 -14 -46', '#FFF', 5) + stroke('M40 22Q34 36 22 42', '#F7B8DC', 6)
                      + stroke('M48 -4Q48 6 46 12', '#B8F0D0', 6)),
    'frozen': (134, ICE_BLOCK),
    'electrified': (100, bolt([(-40, -20), (-24, -28), (-28, -10), (-12, -16)], 3.4, ELECTRIC)
                    + bolt([(38, -26), (24, -16), (32, -6), (16, 4)], 3.4, ELECTRIC)
                    + bolt([(-30, 30), (-16, 18), (-10, 30), (4, 20)], 3.4, ELECTRIC)),
}


def button(tones):
    return inked(disc(0, 0, 10, tones[0], ' stroke-width="3"') + disc(0, 0, 5.4, 'none', f' stroke="{tones[1]}" stroke-width="2"')
                 + stroke('M-2 -2h.1M2 -2h.1M-2 2h.1M2 2h.1', INK, 2.4), 3)


def star(tones):
    return inked(f'<path d="{star_path(5, 14, 7)}" fill="{tones[0]}" stroke-width="3.4"/>' + stroke('M-5 -2L-1 -6', tones[2], 3))


BITS = {
    'bit-feather': (34, glow('M0 -14Q9 -3 3 8L0 14L-3 8Q-9 -3 0 -14Z', ('#FFFDF4', '#9C90B4'), 2.6) + stroke('M0 -7V7', '#C9BEDC', 2)),
    'bit-button-red': (28, button(RED)),
    'bit-button-gold': (28, button(GOLD)),
    'bit-button-blue': (28, button(BLUE)),
    'bit-thread': (34, stroke('M-12 6Q-8 -10 0 0T12 -6', INK, 6.6) + stroke('M-12 6Q-8 -10 0 0T12 -6', '#F58CA8', 2.8)),
    'bit-stuffing': (34, glow('M-10 6Q-15 -2 -8 -6Q-4 -13 4 -9Q13 -9 11 0Q14 9 4 9Q-4 13 -10 6Z', ('#FFF', '#B5A9C8'), 2.6)),
    'bit-coin': (40, inked(disc(0, 0, 14, GOLD[1], ' stroke-width="3.4"') + disc(0, -1.5, 12, GOLD[0]) + plain('M0 -8Q6 -1 4 6H-4Q-6 -1 0 -8Z',
                GOLD[1]) + stroke('M-9 -4Q-7 -9 -3 -10', GOLD[2], 2.6))),
    'bit-xp': (38, star(('#4FB4F2', '#2E78C4', '#D9F4FF'))),
    'bit-xp-green': (38, star(LEAF)),
    'bit-star': (38, star(GOLD)),
    'bit-heart-green': (38, heart((LEAF[0], INK, LEAF[2]), 3.2)),
    'bit-note': (42, inked(stroke('M-6 11V-11L10 -15V7', INK, 9) + disc(-10, 11, 7, VIOLET[0], ' stroke-width="3"') + disc(6, 7, 7, VIOLET[0],
                ' stroke-width="3"') + stroke('M-5 11V-11L10 -15V7', VIOLET[0], 3))),
    'bit-spark': (30, glow(star_path(4, 13, 4), (ELECTRIC[2], ELECTRIC[1]), 2.6)),
    'bit-bolt': (36, glow('M4 -15L-8 2H0L-4 15L8 -3H0Z', ELECTRIC, 2.8)),
    'bit-ember': (26, glow('M0 -10Q8 -1 5 6Q0 11 -5 6Q-8 -1 0 -10Z', (FIRE[2], FIRE[0]), 2.8)),
    'bit-smoke': (40, glow('M-12 6Q-18 -2 -10 -8Q-4 -16 5 -11Q15 -12 14 -1Q17 9 6 11Q-5 15 -12 6Z', ('#E9E2F2', '#9C90B4'), 3)),
    'bit-dust': (34, glow('M-10 5Q-14 -2 -8 -6Q-3 -12 4 -8Q12 -9 11 0Q13 8 5 8Q-4 11 -10 5Z', ('#F5DFAC', '#C9A063'), 2.6)),
    'bit-snowflake': (34, flake(12, FROST, 3)),
    'bit-ice': (30, glow('M0 -13L7 -2L2 12L-6 4Z', (FROST[2], FROST[1]), 2.8)),
    'bit-bubble': (32, disc(0, 0, 11, '#D9F4FF', ' fill-opacity=".6" stroke="#FFF" stroke-width="2.8"') + stroke('M-5 -3Q-4 -6 -1 -6', '#FFF', 3)),
    'bit-drop-water': (30, drop(0, 3, 8, WATER)),
    'bit-drop-poison': (30, drop(0, 3, 8, POISON)),
    'bit-drop-acid': (30, drop(0, 3, 8, ACID)),
    'bit-splinter': (34, inked('<path d="M-12 4L8 -9L12 -4L-7 9Z" fill="#E3A45C" stroke-width="2.8"/>')),
}
