"""The swamp: log roads over black pools, lanterns in the mist, and frogs that have seen it all."""
from icons import stroke
from kit import INK, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, night, start, use
from ui import tone

THEME = 'swamp'
MUD, POOL, REED = '#5E6B4C', '#3F6F72', '#A9B45C'
LOG = '#BFA06C', '#76604A', '#DCC490'
ROAD = Road(THEME, ('#6C7C52', 92), (MUD, 84), (LOG[1], 74, 0, (9, 3.5)), (LOG[0], 66, 0, (8, 4.5)), (LOG[2], 34, -10, (4, 8.5)))
ROUND = ' stroke-linecap="round"'
SLIME = '#8FD047'


def draw():
    ROAD.tiles(tone('M-22 22Q-26 12 -16 12Q-10 6 -4 14Q4 18 -4 24Q-14 28 -22 22ZM24 -22Q26 -30 34 -27Q42 -24 36 -18Q28 -14 24 -22Z', '#7FA050'),
               tone('M-20 -4Q-22 -14 -12 -12Q-4 -16 -2 -8Q2 0 -8 0Q-16 4 -20 -4Z', '#7FA050'))
    start(THEME, ROAD, door, '#4C5A40')
    field()
    gate(THEME, ROAD, ('reeds', '0 18', reeds), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#8A8F5E', '#5C6344'), '#E3DFA0', '#5FA08A', ('#3B344E', '#4B4560', '#302942'), patches())
    crate(THEME, barrel, '#E9E2B0', '#B3A56C')
    island()
    sky()


def patches():
    """Mended so often that nobody knows the first cloth."""
    return (tone('M110 -526h60v34h-60ZM470 -528h44v36h-44ZM250 -2h70v34h-70ZM560 0h40v30h-40Z', '#B98A5A')
            + tone('M330 -528h40v36h-40ZM130 0h50v30h-50ZM-30 -300h34v60h-34ZM698 -220h34v60h-34Z', '#7A6AA8'))


def door(s):
    """An outhouse on crooked legs; the moon in the door is real."""
    return (stroke('M-40 10L-46 24M16 10L22 24', INK, 12)
            + s.solid('M-44 16L-50 -58L16 -66L24 12Z', ('#A8875A', '#6C5644'), stroke('M-38 -56V14M4 -60V12M16 -60L20 10', '#6C5644', 3), (-8, 0))
            + '<path d="M-60 -52L-26 -88L28 -62L24 -52L-22 -74L-54 -42Z" fill="#6F8A4C"/>\n'
            + night(s, 'M-33 16L-37 -36Q-36 -52 -16 -54T5 -38L9 14Z', -14, -22)
            + '\n' + s.solid('M8 -46L33 -56L38 22L12 12Z', ('#C2A06A', '#80674A'), stroke('M16 -46L20 14M25 -50L30 17', '#80674A', 2.6), (-8, 0))
            + '<path d="M22 -36A6 6 0 1 0 28 -28A5 5 0 0 1 22 -36Z" fill="#FFE9A0" stroke-width="2.4"/>')


def pool():
    return (tone('M-44 4Q-46 -18 -20 -18Q4 -30 28 -18Q52 -10 42 10Q24 26 -10 22Q-40 22 -44 4Z', '#54683F')
            + tone('M-38 4Q-38 -12 -18 -13Q4 -24 26 -13Q44 -6 36 8Q20 20 -10 17Q-34 17 -38 4Z', POOL)
            + stroke('M-22 -4Q-12 -10 0 -8', '#7FB3AE', 4, ROUND)
            + tone('M4 4A12 8 0 1 1 20 10L14 4Z', '#8CC060') + tone('M-22 10A9 6 0 1 1 -10 13L-14 9Z', '#8CC060')
            + '<circle cx="12" cy="-2" r="3.400" fill="#F7A8C8"/>')


def cattail():
    return (stroke('M-10 18Q-12 -6 -18 -20M0 18V-30M10 18Q12 0 16 -14M-4 18Q-14 8 -24 4M6 18Q18 8 26 2', '#6E8440', 4, ROUND)
            + stroke('M-18 -16L-19 -26M0 -22V-38M16 -8L18 -20', '#8A5A3C', 8, ROUND))


def frog():
    return (tone('M-22 14Q-26 4 -14 2Q-14 -10 0 -10T14 2Q26 4 22 14Q0 20 -22 14Z', '#7DB84C') + tone('M-12 14Q0 2 12 14Q0 18 -12 14Z', '#D6E89A')
            + stroke('M-8 -10h.1M8 -10h.1', '#7DB84C', 14, ROUND) + stroke('M-8 -11h.1M8 -11h.1', '#FFF3A0', 9, ROUND)
            + stroke('M-8 -10h.1M8 -10h.1', '#3A2F4A', 4.4, ROUND) + stroke('M-7 1Q0 5 7 1', '#4A7A34', 2.6, ROUND))


def glowcap():
    cap = lambda x, y, k: (f'<g transform="translate({x} {y}) scale({k})"><path d="M-4 14V-2H4V14Z" fill="#D8E8D0"/>'
                           '<path d="M-16 0Q-14 -18 0 -18T16 0Q0 6 -16 0Z" fill="#5FE0C8"/>'
                           '<path d="M-7 -9h.1M5 -11h.1" stroke="#D8FFF4" stroke-width="5" stroke-linecap="round"/></g>')
    return '<circle cy="-4" r="28" fill="#8FFFE0" opacity=".22"/>' + cap(0, 0, 1.1) + cap(-17, 8, .7) + cap(16, 9, .6)


def field():
    f = Field(THEME, '#92A468', '#899B61')
    f.light('#F4F0A8', '#1F3F50')
    f.sign('tuft', stroke('M0 0Q-5 -9 -11 -10M0 0Q-1 -12 -2 -17M0 0Q4 -10 10 -12', '#66783F', 4, ROUND))
    f.sign('puddle', tone('M-22 2Q-22 -8 -6 -7Q8 -12 20 -4Q28 4 12 8Q-6 12 -22 2Z', '#5A8580') + stroke('M-10 -1Q-4 -4 4 -3', '#8FBAB0', 3, ROUND))
    f.sign('bubble', '<circle r="4.500" fill="#B9CB62"/><circle cx="9" cy="-5" r="2.800" fill="#B9CB62"/>')
    f.sign('bone', stroke('M-7 3L7 -3', '#E9E2C0', 4.4, ROUND) + stroke('M-8 1h.1M-6 6h.1M8 -1h.1M6 -6h.1', '#E9E2C0', 6, ROUND))
    f.scatter('puddle', (60, -344), (236, -452), (440, -150), (650, -36), (344, -240), (140, -40), (560, -340), (30, -140), (520, -460))
    f.scatter('tuft', (38, -362), (150, -330), (262, -366), (452, -352), (238, -140), (352, -156), (548, -148), (655, -158), (70, -30), (668, -450),
              (560, -30), (30, -250), (430, -240), (120, -452), (640, -260), (330, -440))
    f.scatter('bubble', (180, -360), (420, -332), (326, -128), (668, -130), (86, -66), (590, -60), (258, -262), (520, -436), (390, -40))
    f.scatter('bone', (300, -350), (478, -166), (200, -52), (630, -380))
    for name, sign in ('pool', pool()), ('cattail', cattail()), ('frog', frog()), ('glowcap', glowcap()):
        f.sign(name, sign)
    f.plant('pool', (0, 1), (4, 1), (3, 3))
    f.plant('cattail', (6, 0), (0, 3), (6, 2), scale=1.1)
    f.plant('frog', (5, 1), (3, 4), scale=.9)
    f.plant('glowcap', (0, 0), (2, 1))
    trunk = 'M-14 8Q-6 -10 -9 -50Q-20 -70 -34 -78L-30 -84Q-14 -78 -5 -68L-6 -96H4L5 -72Q16 -84 28 -86L31 -80Q16 -70 9 -52Q8 -12 18 8Z'
    f.sign('dead', tone(trunk, '#4A4A4A') + stroke('M-26 -78V-58M-18 -74V-62M20 -80V-56M27 -80V-66', '#7C9450', 5, ROUND))
    dead = ''.join(use('dead', x, y, k) for x, y, k in ((0, -546, .95), (122, -552, .75), (250, -544, .9), (372, -552, .7), (480, -546, .95), (610,
                -552, .78), (706, -544, .92)))
    stakes = [(x, 4 + x * 7 % 5 * 4, (x * 3 % 7 - 3) * 1.5) for x in range(-46, 750, 38)]
    f.finish(tone('M-50 -640H750V-540Q690 -526 620 -538T480 -530T350 -538T210 -530T80 -538T-50 -530Z', '#6F8250')
             + tone('M-50 -640H750V-560Q640 -552 500 -560T240 -558T-50 -562Z', '#3F5C60') + dead
             + tone('M-50 -596Q80 -614 200 -598T440 -598T750 -602V-580Q600 -566 440 -578T180 -576T-50 -580Z', '#C8DCC0', .35),
             ''.join(f'<path d="M{x} 68L{x + a:g} {y}L{x + 9 + a:g} {y - 9}L{x + 18 + a:g} {y + 2}'
                     f'L{x + 20} 68Z" fill="{LOG[0] if i % 3 else "#A58A5E"}"/>'
                     for i, (x, y, a) in enumerate(stakes))
             + stroke(''.join(f'M{x + 15 + a * .8:g} {y + 8}L{x + 16} 66' for x, y, a in stakes), LOG[1], 5)
             + tube('M-55 34Q60 42 170 32T400 36T620 32T755 36', '#8A7A50', 5, 3) + tube('M-55 54Q90 48 220 56T480 52T755 54', '#8A7A50', 5, 3)
             + tone(''.join(f'M{x - 2} {y + 12}Q{x + 2} {y} {x + 12} {y - 6}L{x + 22} {y + 4}Q{x + 20} {y + 16} {x + 12} {y + 8}'
                            f'Q{x + 6} {y + 20} {x - 2} {y + 12}Z'
                            for x, y, _ in stakes[::4]),
                    '#8CB04E'))


def reeds(s):
    d = 'M{0} 18V-30M{1} 18Q{1} -6 {2} -16M{3} 18V-12M{4} 18Q{4} 0 {5} -6'
    tips = ''.join(f'M{x} {y}v-14' for x, y in ((-108, -22), (-122, -6), (-92, -4), (108, -22), (122, -6), (92, -4)))
    stems = d.format(-108, -118, -122, -92, -100, -84) + d.format(108, 118, 122, 92, 100, 84)
    return stroke(stems, INK, 10) + stroke(stems, REED, 4) + stroke(tips, INK, 16) + stroke(tips, '#A0683F', 9)


def bar(s):
    return (tube('M-54 -12Q-20 -18 0 -13T54 -15', LOG[0], 8) + stroke('M-30 -12V2M-6 -12V6M22 -14V2', INK, 8)
            + stroke('M-30 -12V2M-6 -12V6M22 -14V2', '#8CB04E', 3.4))


def posts(s):
    """Two frogs of wood."""
    def post(x, k):
        return (s.solid(f'M{x - 14} 18L{x - 11} -50H{x + 11}L{x + 14} 18Z', LOG, stroke(f'M{x - 4} -40V-10M{x + 3} -14V10', LOG[1], 3), (-10, 0))
                + s.solid(f'M{x - 23} -50Q{x - 26} -66 {x - 16} -72Q{x - 16} -84 {x - 8} -84T{x} -76Q{x} -84 {x + 8} -84T{x + 16} -72'
                          f'Q{x + 26} -66 {x + 23} -50Q{x} -42 {x - 23} -50Z',
                          (SLIME, '#4B8F35'), '', (-6, -4))
                + ''.join(f'<circle cx="{x + e}" cy="-75" r="5.500" fill="#FFF3A0" stroke-width="2.8"/>' + stroke(f'M{x + e} -75h.1', INK, 4)
                          for e in (-8, 8))
                + stroke(f'M{x - 14} -58Q{x} -50 {x + 14} -58', INK, 3.2))
    return post(-62, 1) + '\n' + post(62, -1)


def lamps(s):
    """Green light on a stick."""
    lamp = lambda x: (f'<circle cx="{x}" cy="-102" r="12" fill="#D8FF9A"/><path d="M{x} -114V-120M{x - 9} -92H{x + 9}" stroke-width="5"/>'
                      + stroke(f'M{x - 4} -105h.1', '#FFF', 5))
    return lamp(-62) + lamp(62)


def barrel(s):
    """A barrel that the swamp has nearly swallowed."""
    return (s.solid('M-32 -40H32Q44 0 32 42H-32Q-44 0 -32 -40Z', ('#A8875A', '#6C5644'),
                    stroke('M-16 -42Q-22 0 -16 44M0 -42V44M16 -42Q22 0 16 44', '#6C5644', 3), (-8, 0))
            + stroke('M-36 -24Q0 -16 36 -24M-36 26Q0 34 36 26', INK, 12) + stroke('M-36 -24Q0 -16 36 -24M-36 26Q0 34 36 26', '#8C99AC', 5.4)
            + '<path d="M-36 -38Q-38 -48 -22 -46Q-10 -52 4 -46Q20 -52 34 -46Q42 -40 34 -32Q30 -20 24 -30Q18 -38 10 -32Q4 -16 -4 -30Q-12 -38 -18 -30'
              'Q-26 -14 -30 -30Q-36 -32 -36 -38Z" fill="#8FD047"/>'
            + stroke('M-24 -41H-8M12 -41H20', '#D6F2A4', 3.6))


def island():
    s = Island(THEME)
    trunk = ('M-36 36Q-14 -10 -20 -86Q-50 -130 -86 -146L-76 -164Q-36 -148 -14 -120L-18 -190H12L14 -126Q40 -156 76 -166L84 -150Q44 -124 26 -84'
             'Q22 -16 46 36Q0 50 -36 36Z')
    moss = 'M4 -110Q2 -40 10 20M-60 -148V-96M-40 -134V-104M58 -152V-90M40 -138V-110'
    stems, heads = 'M-16 30Q-18 -20 -26 -50M0 30V-74M18 30Q20 -10 28 -34', 'M-26 -46l-2 -22M0 -66v-28M28 -30l4 -22'
    s.defs += [f'<g id="dead"><path d="{trunk}" fill="#7C6A5A"/>'
               f'{stroke(moss, "#6F8F48", 13, ROUND)}<path d="{trunk}" fill="none"/></g>',
               f'<g id="reed">{stroke(stems, INK, 20)}{stroke(stems, REED, 7)}{stroke(heads, INK, 30)}{stroke(heads, "#A0683F", 16)}</g>']
    soil = ('M-552 20C-540 120 -500 170 -440 190Q-410 300 -390 196Q-350 210 -330 250Q-300 400 -270 270Q-220 300 -190 340Q-150 470 -120 330'
            'Q-60 340 -30 380Q0 470 40 370Q90 350 130 330Q170 450 200 310Q250 290 280 260Q320 380 350 240Q390 210 420 190Q450 280 470 160'
            'C520 120 556 80 566 10Z')
    s.layer('earth', s.flat(soil, '#6A5C4E', tone('M-560 60Q0 330 580 50V0H-560Z', '#453E44')
                            + stroke('M-380 220h34M-240 290h50M60 320h50M260 230h40M-40 350h24', '#94836A', 16, ROUND))
                            + stroke('M-330 330h.1M-124 420h.1M176 400h.1M322 330h.1', SLIME, 22, ROUND))
    s.layer('ground',
            '<path d="M-556 0C-556 50 -546 84 -506 104Q-494 190 -470 128Q-430 150 -400 148Q-380 250 -350 164Q-290 196 -230 188Q-200 300 -170 198'
            'Q-90 214 -30 208Q0 320 40 206Q110 206 170 188Q200 290 230 172Q290 166 350 148Q376 230 400 132Q450 120 480 102Q500 160 514 84'
            'Q556 60 566 0Z" fill="#587040"/>\n'
            + s.flat(s.TOP, '#98AC66', tone('M-580 30Q0 250 620 -10V240H-580Z', '#7F9456') + stroke(s.PATH, MUD, 108) + stroke(s.PATH, LOG[1], 92)
                     + stroke(s.PATH, LOG[0], 88, ' stroke-dasharray="18 6"')
                     + tone('M-500 10Q-500 -40 -430 -40Q-350 -60 -310 -20Q-300 30 -380 40Q-470 60 -500 10ZM400 20Q420 -20 480 -10Q540 10 500 40'
                            'Q430 70 400 20Z',
                            POOL)
                     + tone('M-440 -10A34 18 0 1 1 -400 6L-420 -8ZM440 24A26 14 0 1 1 470 34L456 24Z', SLIME)
                     + stroke('M-470 0Q-450 -16 -430 -18', '#8FC4BE', 8, ROUND)
                     + stroke('M-150 -110l10 -20l12 20M-20 -20l10 -20l12 20M330 110l10 -20l12 20M-200 100l10 -20l12 20', '#66783F', 8, ROUND)))
    s.layer('trees', use('dead', -330, -110, .95) + use('dead', 470, -66, .85) + use('reed', -504, 4, .9) + use('reed', 528, 40, .8)
            + use('reed', -430, -60, .7))
    s.finish(door(s))


def sky():
    """A moon that is too big, and mist."""
    s = Sky(THEME, (0, '#274B5E'), (.34, '#4F8C80'), (.55, '#C9D89A'), (.7, '#8FA86A'))
    s.add('<circle cx="380" cy="520" r="330" fill="#F4F7C0" opacity=".16"/><circle cx="380" cy="520" r="230" fill="#F7F3B8"/>'
          + stroke('M290 450h.1M440 600h.1M340 640h.1', '#E3DB94', 60, ROUND) + stroke('M470 430h.1', '#E3DB94', 36, ROUND))
    s.add(tone('M-20 760Q260 680 560 760T1100 740T1460 780V880Q1200 940 900 880T300 900T-20 880ZM-20 1180Q300 1100 640 1190T1460 1160V1270'
               'Q1100 1340 700 1290T-20 1310Z',
               '#DCEBC8', .25))
    tree = 'M{0} 2100L{1} 900Q{1} 700 {2} 560L{3} 590Q{4} 720 {4} 780Q{5} 660 {6} 640L{7} 670Q{8} 760 {9} 960L{10} 2100Z'
    def dead(x, k): return tree.format(*(x + k * v for v in (-60, -26, -120, -96, -20, 30, 110, 120, 50, 34, 70)))
    s.add(tone(dead(60, 1.3) + dead(1360, -1.4), '#2A4650')
          + stroke('M-40 620V820M10 660V900M150 700V980M190 720V860M1230 680V920M1280 700V840M1480 600V880', '#3F6A5C', 22, ROUND))
    s.hills(('M0 1800Q220 1700 470 1780T940 1760T1440 1800', '#6F8F66'), ('M0 1940Q330 1820 700 1920T1440 1900', '#567A5E'),
            ('M0 2130Q420 2020 820 2110T1440 2080', '#41655A'), ('M0 2430Q500 2340 900 2410T1440 2390', '#315050'))
    s.add(stroke('M150 1990V1700M220 2000V1780M1240 1990V1680M1310 1990V1760M1180 1990V1800', '#2E4A48', 14, ROUND)
          + stroke('M150 1770V1690M220 1840V1770M1240 1750V1670M1310 1820V1750', '#5A4038', 40, ROUND)
          + stroke('M330 1860h.1M560 1960h.1M980 1900h.1M1100 1420h.1M300 1500h.1M820 2020h.1', '#C8FF8A', 20, ROUND + ' opacity=".85"'))
    s.finish()
