"""What flies: a shot of every fighter, the pillow of a boss, muzzle flashes, lightning."""
from effects import ACID, FIRE, TYPES, WATER, bolt, burst, cloud, disc, effect, glow, plain
from icons import GOLD, LEAF, PAPER, RED, STEEL, VIOLET, WOOD, stroke
from kit import INK, move, tube

FROST, ELECTRIC, POISON, PHYSICAL = TYPES['Frost'], TYPES['Electric'], TYPES['Poison'], TYPES['Physical']


def draw():
    for name, (width, height, paint) in SHOTS.items():
        effect('shot-' + name, width, height, paint)
    for name, tones in TYPES.items():
        effect('flash-' + name, 60, 60, lambda s: glow('M0 24Q-20 4 -16 -10L-8 -4L0 -27L8 -4L16 -10Q20 4 0 24Z', tones)
               + plain('M0 20Q-9 6 -6 -4L0 -14L6 -4Q9 6 0 20Z', tones[2]))
    effect('flash-Firefighter', 60, 60, splash)
    effect('flash-TheBoy', 60, 60, twang)
    for i, points in enumerate((((-50, 0), (-30, -9), (-18, 7), (4, -8), (14, 6), (34, -6), (50, 0)),
                                ((-50, 0), (-36, 8), (-16, -8), (-4, 8), (20, -7), (30, 7), (50, 0)),
                                ((-50, 0), (-24, -6), (-22, 9), (0, -4), (6, 10), (28, -9), (50, 0))), 1):
        effect(f'lightning-{i}', 112, 36, bolt(points, 4.5, ELECTRIC))


def splash(s):
    """What a hose spits besides its jet."""
    return (glow('M-7 25Q-13 8 -24 4Q-15 -2 -11 2Q-16 -14 -10 -19Q-6 -12 -4 -8L0 -28L4 -8Q6 -12 10 -19Q16 -14 11 2Q15 -2 24 4Q13 8 7 25Z', WATER)
            + plain('M-3 22Q-7 6 -5 0L0 -16L5 0Q7 6 3 22Z', WATER[2]))


def twang(s):
    """The rubber of a slingshot snaps."""
    lines = 'M-14 8L-20 -2M0 -6V-20M14 8L20 -2'
    return stroke(lines, TYPES['Physical'][1], 8) + stroke(lines, '#FFF', 4)


def pebble(tones):
    return lambda s: s.solid('M-10 3C-12 -8 -3 -13 5 -11S13 0 9 7S-8 12 -10 3Z', tones, stroke('M-4 -4Q-2 -8 3 -8', tones[2], 2.6))


def bullet(tones, length=26, width=12):
    def paint(s):
        h, w = length / 2, width / 2
        return (s.solid(f'M{-w} {h}V{-h * .15:g}Q{-w} {-h * .8:g} 0 {-h}Q{w} {-h * .8:g} {w} {-h * .15:g}V{h}Z', tones,
                        stroke(f'M{-w * .35:g} {-h * .4:g}V{h * .5:g}', tones[2], 2.6), (-3, 0))
                + stroke(f'M{-w} {h * .45:g}H{w}', INK, 3))
    return paint


def fish(s):
    return (s.solid('M-15 -14Q-15 -18 -11 -18H11Q15 -18 15 -14V14Q15 18 11 18H-11Q-15 18 -15 14Z', FROST, stroke('M-9 -8V4', '#FFF', 3.4)
                    + stroke('M8 12V8', '#FFF', 3))
            + '<path d="M0 -10Q8 -2 3 6L8 12H-8L-3 6Q-8 -2 0 -10Z" fill="#FF9A4C" stroke-width="2.4"/>' + disc(2, -3, 1.5, INK))


def dart(tones):
    return lambda s: ('<path d="M0 4L-9 12V23L0 17L9 23V12Z" fill="%s"/>' % tones[0] + stroke('M0 -8V14', INK, 8) + stroke('M0 -8V14', WOOD[2], 2.6)
                      + f'<path d="M0 -24L6 -8H-6Z" fill="{STEEL[0]}"/>')


def spark_ball(s):
    return burst(8, 19, 10, ELECTRIC, .55) + disc(0, 0, 6, '#FFF')


def peppermint(s):
    wedges = ''.join(f'M0 0L{x} {y}L{u} {v}Z' for x, y, u, v in ((0, -14, 11, -9), (14, 2, 8, 12), (-3, 14, -12, 8), (-14, -3, -8, -12)))
    return ('<path d="M-10 -6L-20 -11V11L-10 6ZM10 -6L20 -11V11L10 6Z" fill="#FFD9DF" stroke-width="3"/>'
            + s.flat('M0 -12A12 12 0 0 1 0 12A12 12 0 0 1 0 -12Z', '#FFF', plain(wedges, RED[0])))


def log(s):
    return (s.solid('M-10 -16H10V17Q0 23 -10 17Z', WOOD, stroke('M-3 -6V12M5 0V14', WOOD[1], 2.6), (-5, 0))
            + '<ellipse cy="-16" rx="10" ry="6" fill="#F5D9A8"/><ellipse cy="-16" rx="4" ry="2" fill="none" stroke="#A65E36" stroke-width="2.4"/>')


def flask(liquid, glass='#E4F2FF'):
    return lambda s: (s.flat('M-5 -18H5V-6Q17 0 17 8Q17 19 0 19T-17 8Q-17 0 -5 -6Z', glass, plain('M-20 3Q-6 -3 4 3T20 3V24H-20Z', liquid[0])
            + plain('M-20 12H20V24H-20Z', liquid[1])
                      + disc(-4, 8, 2.4, liquid[2]) + disc(6, 12, 1.8, liquid[2]) + stroke('M-11 6Q-11 2 -7 0', '#FFF', 3))
                      + f'<path d="M-6 -24H6V-16H-6Z" fill="{WOOD[0]}" stroke-width="3"/>')


def toad(s):
    return (s.solid('M-17 8Q-19 -8 -8 -12Q0 -17 8 -12Q19 -8 17 8Q10 17 0 17T-17 8Z', LEAF, disc(-6, 7, 2.6, LEAF[1]) + disc(5, 10, 2, LEAF[1])
                    + disc(9, 3, 2.4, LEAF[1]), (-4, -5))
            + '<path d="M-12 14L-20 20M12 14L20 20" stroke-width="5"/>' + disc(-8, -13, 6, '#FFF3A0', ' stroke-width="3"')
            + disc(8, -13, 6, '#FFF3A0', ' stroke-width="3"')
            + stroke('M-8 -15h.1M8 -15h.1', INK, 4.6) + stroke('M-8 -2Q0 3 8 -2', INK, 3))


def pot(s):
    """Hot sauce, as it flies and as it waits on the road."""
    return ('<path d="M-33 -4H-24M33 -4H24" stroke-width="11"/>'
            + s.solid('M-27 -12H27V8Q25 25 0 25T-27 8Z', ('#7C7796', '#534D70'), stroke('M-17 2Q-17 12 -11 16', '#B4B0CA', 4))
            + f'<ellipse cy="-12" rx="28" ry="10" fill="{FIRE[0]}"/>' + disc(-11, -13, 4, '#FFB36B') + disc(8, -10, 5, '#FFB36B')
            + disc(2, -16, 2.6, '#FFB36B'))


def axe(s):
    return (tube('M0 24V-14', WOOD[0], 4.6, 3.2) + s.solid('M-3 -24Q-20 -28 -22 -6Q-12 -8 -3 -6ZM3 -24Q16 -24 24 -16Q14 -12 3 -8Z', FROST,
            stroke('M-16 -12Q-14 -18 -9 -20', '#FFF', 3), (-3, -4))
            + '<path d="M-5 -25H5V-5H-5Z" fill="#C7D2DF" stroke-width="3"/>')


def carrot(s):
    return ('<path d="M-2 14Q-14 22 -10 27M0 14V29M2 14Q14 22 10 27" fill="none" stroke-width="8"/>'
            + stroke('M-2 14Q-14 22 -10 27M0 14V29M2 14Q14 22 10 27', LEAF[0], 3)
            + s.solid('M0 -29Q10 0 9 10Q6 17 0 17T-9 10Q-10 0 0 -29Z', ('#FF9A3C', '#D9622E'), stroke('M-8 4h6M8 -4H3M-5 -9h4', '#B8481E', 2.6),
                      (-4, 0)))


def toast(s):
    return (s.flat('M-16 -10Q-20 -20 -8 -20H8Q20 -20 16 -10V17Q16 20 13 20H-13Q-16 20 -16 17Z', '#C97B3C',
                   plain('M-11 -9Q-14 -16 -6 -16H6Q14 -16 11 -9V15H-11Z', '#FFDF9C'))
            + f'<path d="M4 -12L-8 3H0L-4 14L8 -2H0Z" fill="{ELECTRIC[0]}" stroke-width="2.8"/>')


def slime(tones):
    return lambda s: (glow('M0 -24C14 -14 20 -4 18 8C16 20 8 22 0 22S-16 20 -18 8C-20 -4 -12 -14 0 -24Z', tones, 3.6) + disc(-6, 4, 4.6, tones[2])
                      + disc(7, 10, 3, tones[2]) + disc(5, -5, 2.4, tones[2]))


def spanner(s):
    return s.solid('M-4 24V-6Q-13 -12 -10 -23L-3 -16H3L10 -23Q13 -12 4 -6V24Q0 28 -4 24Z', STEEL, '', (-3, 0))


def coin(s):
    return (s.solid('M0 -15A15 15 0 0 1 0 15A15 15 0 0 1 0 -15Z', GOLD, stroke('M-8 -2A8 8 0 0 1 0 -9', '#FFF1A8', 3.4), (-3, -3))
            + plain('M0 -6Q6 0 4 6H-4Q-6 0 0 -6Z', GOLD[1]))


def glove(s):
    return (s.solid('M-11 12V-2Q-18 -4 -16 -12T-8 -16Q-6 -23 4 -22Q15 -21 15 -9Q15 2 9 12Z', RED, stroke('M-4 -14Q0 -18 6 -16', RED[2], 3), (-4, -3))
            + '<path d="M-12 10H10V21H-12Z" fill="#FFF4DC"/>')


def feather(s):
    return s.solid('M0 -24Q16 -6 6 14L2 16L0 26L-2 16L-6 14Q-16 -6 0 -24Z', PAPER, stroke('M0 -12V14', '#B5A9C8', 2.6), (-5, 0))


def pillow(s):
    return (s.solid('M-26 -19Q0 -12 26 -20Q20 0 26 18Q0 12 -26 20Q-20 0 -26 -19Z', ('#FFFDF4', '#D5CDE4', ''),
                    plain('M3 -9A9 9 0 1 0 9 4A8 8 0 0 1 3 -9Z', '#7E9BE0'), (-3, -5))
            + stroke('M-12 30V38M0 28V42M12 30V38', '#FFF', 4))


def jet(s):
    """Water on its way from the hose to the field."""
    return (glow('M-15 44Q-19 0 -9 -34Q0 -46 9 -34Q19 0 15 44Q0 50 -15 44Z', WATER) + stroke('M-6 32Q-8 0 -3 -24M6 34Q8 10 6 -8', WATER[2], 4)
            + disc(-20, -26, 4, WATER[0]) + disc(19, -38, 3, WATER[0]))


def wave(tones, half, duck=''):
    """A wall of water as wide as it hits, foam in front; it rolls up the field."""
    count = round(half / 13)
    step = 2 * half / count
    crest = [(-half + step * (i + .5), -12 - 20 * (1 - ((i + .5) / count * 2 - 1) ** 2), 15 + i * 5 % 7) for i in range(count)]
    tail = ''.join(f'q{-step * .5:.1f} {18 if i % 3 else 30} {-step:.1f} 0' for i in range(count))
    streaks = ''.join(f'M{x:.0f} {y + 20 + i % 2 * 6:.0f}v{16 + i * 7 % 12}' for i, (x, y, _) in enumerate(crest) if i % 3)
    return (glow(f'M{-half} -8Q0 -46 {half} -8V26{tail}Z', tones, 4) + stroke(streaks, tones[2], 4)
            + cloud(crest, ('#FFF', tones[1], tones[2]), (0, 4)) + duck)


DUCK = move(0, -18,
            '<path d="M-20 -18Q-22 -6 -6 -4H10Q24 -6 22 -22Q14 -14 8 -18Q12 -36 -2 -38T-16 -26L-26 -22Z" fill="#FFD93B"/>'
            '<path d="M-15 -29L-25 -25L-15 -22" fill="#FF9A3C" stroke-width="3"/>'
            + stroke('M-7 -30h.1', INK, 5), 1.1)

# width, height, picture
SHOTS = {
    'TheBoy': (40, 40, pebble(('#B8B2CC', '#837BA0', '#EDEAF6'))),
    'TheBoy-poison': (40, 40, pebble(LEAF)),
    'Iceman': (44, 50, fish),
    'GreenSnake': (40, 60, dart(POISON)),
    'GreenSnake-ability': (40, 60, dart(GOLD)),
    'Marine': (30, 44, bullet(PHYSICAL)),
    'Electrician': (56, 56, spark_ball),
    'Shotgun': (52, 40, peppermint),
    'Lumberjack': (40, 56, log),
    'DamageFlag': (44, 56, glove),
    'Sniper': (30, 60, bullet(STEEL, 40, 12)),
    'Sniper-ability': (30, 60, bullet(RED, 44, 13)),
    'Chemist': (48, 60, flask(VIOLET)),
    'SpeedFlag': (44, 62, feather),
    'Shaman': (52, 52, toad),
    'Molotov': (72, 56, lambda s: move(0, -1, pot(s), .85)),
    'Molotov-grenade': (50, 76, lambda s: stroke('M1 -20Q2 -28 9 -28', INK, 9) + stroke('M1 -20Q2 -28 9 -28', LEAF[0], 3.4)
                        + s.solid('M-8 -18Q0 -23 9 -18Q14 6 -4 26Q-2 10 -8 2Q-13 -8 -8 -18Z', RED, stroke('M-4 -12Q-5 -6 -3 0', RED[2], 3),
                                  (-4, -3))),
    'Tomahawk': (62, 66, axe),
    'MrBlizzard': (44, 70, carrot),
    'Engineer': (44, 66, spanner),
    'Mine': (44, 44, coin),
    'Android': (52, 54, toast),
    'Mutant': (52, 60, slime(ACID)),
    'Mutant-ability': (60, 66, lambda s: slime(ACID)(s) + disc(-6, -2, 6, '#FFF', ' stroke-width="3"')
                       + disc(8, -4, 4.6, '#FFF', ' stroke-width="3"') + stroke('M-5 -1h.1M8 -3h.1', INK, 4.4)),
    'Mutant-poison': (52, 60, slime(POISON)),
    'Firefighter': (240, 110, wave(WATER, 110)),
    'Firefighter-low': (56, 110, jet),
    'Firefighter-ability': (340, 150, wave(WATER, 154, DUCK)),
    'Firefighter-corrosion': (240, 110, wave(ACID, 110)),
    'Firefighter-ability-corrosion': (340, 150, wave(ACID, 154, DUCK)),
    'ElectricCoil': (56, 56, spark_ball),
    'pillow': (64, 90, pillow),
}
