"""What lies on the field or on the cloth: traps, bogs, storms, mines, puddles, marks of cells.

Field effects fill one cell and join with their neighbours. Names end in a fighter's id; `-max` is its fourth tier.
"""
import math

from effects import ACID, FIRE, TYPES, disc, effect, flake, glow, light, plain
from icons import GOLD, LEAF, RED, STEEL, Picture, stroke
from kit import INK, move
from effects_shots import axe, pot

FROST, ELECTRIC, POISON, PHYSICAL = TYPES['Frost'], TYPES['Electric'], TYPES['Poison'], TYPES['Physical']
BOG = '#7E8F3C', '#4D5E33', '#B9CB62'


def draw():
    for tier, gold in ('', False), ('-max', True):
        ground(f'field-GreenSnake{tier}', nest, gold)
        ground(f'field-Shotgun{tier}', trap, gold)
        ground(f'field-Shaman{tier}', bog, gold)
        ground(f'field-MrBlizzard{tier}', storm, gold)
    effect('field-Sniper', 110, 110, disc(0, 0, 34, '#FFF', f' fill-opacity=".25" stroke="{RED[1]}" stroke-width="9"')
           + disc(0, 0, 34, 'none', f' stroke="{RED[0]}" stroke-width="4"')
           + stroke('M0 -46V-22M0 46V22M-46 0H-22M46 0H22', RED[1], 9) + stroke('M0 -46V-22M0 46V22M-46 0H-22M46 0H22', RED[0], 4)
           + disc(0, 0, 5, RED[0]))
    effect('field-preview', 100, 100,
           '<rect x="-43" y="-43" width="86" height="86" rx="18" fill="#FFF" fill-opacity=".35" stroke="#FFF" stroke-width="5" stroke-dasharray="14 9.8"/>')
    effect('column-preview', 220, 100, plain('M-110 -50H110V50H-110Z', '#FFF', .22) + stroke('M-106 -50V50M106 -50V50', '#FFF', 6)
           + stroke('M-30 14L0 -16L30 14M-30 40L0 10L30 40', '#FFF', 9))
    ground('world-Molotov', mine)
    ground('world-Mutant', lambda s, _: puddle(s, ACID))
    ground('world-Mutant-poison', lambda s, _: puddle(s, POISON))
    ground('world-Tomahawk', axe_storm)
    effect('path-arrow', 70, 70, stroke('M-16 14L0 -10L16 14', INK, 20) + stroke('M-16 14L0 -10L16 14', '#FFF', 12.5))


def ground(name, paint, *more):
    size = {'world-Tomahawk': 280, 'world-Mutant': 180, 'world-Mutant-poison': 180}.get(name, 124)
    s = Picture(f'{-size / 2:g} {-size / 2:g} {size} {size}')
    paint(s, *(more or (False,)))
    s.save('effects/' + name)


def nest(s, gold):
    """A hollow in the grass; whoever steps in is bitten. `head` darts out at each bite."""
    rim, scales = (GOLD, GOLD) if gold else (LEAF, LEAF)
    blades = ''.join(f'M{42 * math.cos(a):.0f} {8 + 30 * math.sin(a):.0f}L{58 * math.cos(a):.0f} {8 + 44 * math.sin(a) - 6:.0f}'
                     f'L{42 * math.cos(a + .38):.0f} {8 + 30 * math.sin(a + .38):.0f}'
                     for a in [i * math.pi / 7 for i in range(14)])
    light(s, 'hole', '0 10', glow(blades, (rim[0], rim[1]), 3)
          + f'<ellipse cy="8" rx="45" ry="32" fill="#3C6B3A" stroke="{rim[1]}" stroke-width="4"/><ellipse cy="13" rx="37" ry="24" fill="#1F4034"/>'
           + disc(-20, 24, 4, POISON[0]) + disc(16, 28, 3, POISON[0]) + disc(24, 18, 4.4, POISON[0]))
    s.part('head', '0 14', s.solid('M-9 16Q-9 -2 -18 -10Q-22 -30 0 -31T18 -10Q9 -2 9 16Q0 21 -9 16Z', scales, plain('M-4 -4H4V22H-4Z', scales[2]))
           + disc(-8, -19, 4.6, '#FFF3A0', ' stroke-width="2.8"') + disc(8, -19, 4.6, '#FFF3A0', ' stroke-width="2.8"')
           + stroke('M-8 -18h.1M8 -18h.1', INK, 3.6)
           + stroke('M0 -8V0M0 0l-4 5M0 0l4 5', '#E8566A', 2.8))


def trap(s, gold):
    """Steel jaws with a biscuit for bait; `shine` shows while it is set to kill, the jaws close on their pivots."""
    steel = GOLD if gold else STEEL
    jaw = lambda k: s.solid(f'M{-46 * k} 6Q{-46 * k} -34 0 -36V-25Q{-8 * k} -25 {-9 * k} -15L{-17 * k} -22L{-20 * k} -9L{-29 * k} -13L{-29 * k} 0'
                            f'L{-37 * k} 0L{-36 * k} 8Z',
                            steel, '', (2, -4))
    light(s, 'shine', '0 0', disc(0, 4, 52, '#FFF3A0', ' fill-opacity=".6"'), hidden=1)
    s.part('plate', '0 10', f'<ellipse cy="12" rx="46" ry="20" fill="{steel[1]}"/><ellipse cy="9" rx="34" ry="13" fill="#5B4A70"/>')
    s.part('bait', '0 6', disc(0, 5, 13, '#E3A45C') + stroke('M-5 1h.1M4 -1h.1M1 8h.1M-5 9h.1M7 6h.1', '#7A4326', 4.4))
    s.part('jaw-left', '-40 10', jaw(1))
    s.part('jaw-right', '40 10', jaw(-1))


def pool(outline, tones, ripples):
    """A liquid that lies flat below its bank and lets the road show through. With a line around it, it would read as a bush."""
    return f'<g opacity=".76">{plain(outline, tones[1])}{move(0, 5, plain(outline, tones[0]))}{stroke(ripples, tones[2], 3)}</g>'


def bubbles(tones, *places):
    """Half out of the liquid."""
    return ''.join(plain(f'M{x - r} {y}A{r} {r} 0 0 1 {x + r} {y}A{r} {r * .45:.1f} 0 0 1 {x - r} {y}Z', tones[2])
                   + stroke(f'M{x - r} {y}A{r} {r * .45:.1f} 0 0 0 {x + r} {y}', tones[1], 2.6) + stroke(f'M{x - r * .4:.1f} {y - r * .4:.1f}h.1', '#FFF', r * .4)
                   for x, y, r in places)


def bog(s, gold):
    """Bubbling mud; `hands` hold whoever is in it while the witch casts."""
    tones = ('#8A6BC8', '#5A3F94', '#CDB4F5') if gold else BOG
    light(s, 'mud', '0 4', pool('M-53 3C-54 -12 -38 -23 -13 -22C6 -30 42 -25 51 -7C58 12 36 28 13 25C-8 34 -51 26 -53 3Z', tones,
                                'M-44 4Q-32 -4 -20 2M-4 -14Q8 -20 20 -13M2 18Q16 11 32 17'))
    light(s, 'bubbles', '0 4', bubbles(tones, (26, 0, 9), (-14, 14, 7), (-28, -6, 5), (6, 2, 5)))
    hand = s.solid('M-7 18Q-10 0 -8 -8L-15 -18Q-12 -23 -7 -18L-6 -26Q-2 -31 1 -26L2 -19L8 -25Q13 -25 11 -19L7 -8Q11 4 8 18Z', POISON, '', (-3, 0))
    s.part('hands', '0 0', move(-30, -6, hand, .95, -14) + move(30, -8, hand, .95, 16) + move(0, 14, hand, 1, 3), hidden=1)


def storm(s, gold):
    """Driven snow; `gale` joins it while the storm is at its height."""
    tones = ('#FFE9A8', '#D9A441', '#FFFFFF') if gold else ('#E9F6FF', '#9CC8EA', '#FFFFFF')
    light(s, 'snow', '0 0',
          glow('M-52 8Q-56 -14 -38 -20Q-40 -44 -12 -42Q8 -56 26 -42Q52 -40 48 -14Q60 6 44 22Q36 48 8 42Q-14 54 -32 38Q-54 32 -52 8Z', tones, 4)
           + plain('M-40 14Q-20 2 2 12T42 6Q38 34 8 32Q-24 42 -40 14Z', FROST[0], .28))
    light(s, 'flakes', '0 0', move(-20, -14, flake(13, FROST, 3.4)) + move(20, -4, flake(15, FROST, 3.6), turn=20)
          + move(-6, 22, flake(10, FROST, 3), turn=10))
    curl = 'M-50 -6Q-26 -26 -4 -14T24 -24Q36 -38 22 -42T12 -30M-46 18Q-16 0 14 14T46 4M-30 36Q0 22 26 34'
    light(s, 'gale', '0 0', stroke(curl, FROST[1], 10) + stroke(curl, '#FFF', 5.4), hidden=1)


def mine(s, _):
    """A pot of sauce that waits for somebody to step on it; `lamp` blinks."""
    light(s, 'shade', '0 20', plain('M-30 22Q0 34 30 22Q30 12 0 12T-30 22Z', INK, .25))
    s.part('pot', '0 22', pot(s))
    s.part('lamp', '0 -18', stroke('M0 -14V-24', INK, 9) + disc(0, -29, 8, '#FFD93B', ' stroke-width="3.4"') + disc(-2, -31, 2.4, '#FFF'))


def puddle(s, tones):
    """Acid, 0.8 cells in radius; `bubbles` rise and burst."""
    light(s, 'puddle', '0 4', pool('M-86 4C-88 -18 -62 -33 -24 -32C6 -45 68 -40 83 -10C94 14 62 39 22 37C-14 50 -83 38 -86 4Z', tones,
                                   'M-66 6Q-52 -4 -38 2M-8 -22Q6 -30 22 -21M8 26Q26 17 44 24M40 -8Q52 -14 64 -8'))
    light(s, 'bubbles', '0 4', bubbles(tones, (-28, -6, 11), (18, 4, 9), (44, 14, 12), (-6, 24, 7), (-54, 16, 6)))


def axe_storm(s, _):
    """The circling axe, 1.3 cells in radius: `ring` lies still, `axes` turn, `snowflakes` come with a mastery."""
    light(s, 'ring', '0 0', disc(0, 0, 124, FROST[2], f' fill-opacity=".35" stroke="{FROST[1]}" stroke-width="4" stroke-dasharray="30 16"'))
    trail = 'M0 -100A100 100 0 0 0 -87 -50M87 50A100 100 0 0 1 0 100'
    s.part('axes', '0 0', stroke(trail, '#FFF', 16) + move(12, -98, axe(s), 1.25, 80) + move(-12, 98, axe(s), 1.25, 260))
    light(s, 'snowflakes', '0 0', ''.join(move(62 * math.cos(a), 62 * math.sin(a), flake(17, FROST, 4)) for a in (.3, 1.6, 2.8, 4.1, 5.3)), hidden=1)
