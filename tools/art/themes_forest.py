"""The forest: mossy ground, toadstools, doors in hollow trees, and eyes between the trunks."""
from effects import plain
from icons import stroke
from kit import INK, move, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, lump, night, start, use
from ui import tone

THEME = 'forest'
EARTH, RIM, MOSS = '#D2A878', '#8E6440', '#4E8252'
BARK = '#A8704A', '#6E4334', '#D09A68'
ROAD = Road(THEME, (MOSS, 90), (RIM, 78), (EARTH, 69), ('#C69A69', 8, -14, (62, 38)), ('#C69A69', 8, 12, (36, 14)))
ROUND = ' stroke-linecap="round"'
TREE = 'M0 -178Q54 -150 44 -118Q74 -100 62 -66Q92 -40 66 -8Q34 8 0 2Q-34 8 -66 -8Q-92 -40 -62 -66Q-74 -100 -44 -118Q-54 -150 0 -178Z'


def draw():
    ROAD.tiles(stroke('M-30 24Q-20 16 -8 22T10 18M20 -24Q28 -18 36 -22', RIM, 4.4, ROUND) + tone('M26 14l7 -4l1 8ZM-38 -20l6 -5l3 7Z', '#E8824A'),
               stroke('M-14 -16Q-4 -14 2 -4M-36 22h4', RIM, 4.4, ROUND) + tone('M-28 -22l7 -4l1 8Z', '#E8824A'))
    start(THEME, ROAD, door, MOSS)
    field()
    gate(THEME, ROAD, ('logs', '0 18', logs), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#7C9A56', '#4F6E42'), '#E4E9B0', '#A8704A', ('#3F3553', '#4E4463', '#332A46'))
    crate(THEME, woodpile, '#F3E3B4', '#C9A56C')
    island()
    sky()


def door(s):
    """A hollow tree with a door that somebody forgot to shut."""
    return (s.solid('M-52 20Q-40 8 -42 -20T-50 -64L-64 -82L-54 -88L-40 -76Q-30 -92 -12 -90L-8 -104L4 -102L2 -88Q18 -84 24 -70L40 -84L46 -76L30 -56'
                    'Q22 -30 26 -6T38 20Q24 24 12 18L-32 18Q-42 24 -52 20Z',
                    BARK,
                    stroke('M-36 -58Q-32 -40 -36 -20M16 -62Q12 -46 14 -34', BARK[1], 3, ROUND), (-6, 0))
            + '\n' + night(s, 'M-30 16V-40Q-30 -70 -10 -70T10 -40V16Z', -11, -32)
            + '\n' + s.solid('M10 -42L32 -52V24L10 14Z', ('#C9864E', '#8E5634'), stroke('M17 -43V18M25 -47V22', '#8E5634', 2.4), (-8, 0))
            + '<circle cx="27" cy="-12" r="2.6" fill="#FFC83D" stroke-width="2.4"/>'
            + plain('M-46 -86Q-30 -96 -16 -92Q-24 -82 -36 -80Z', '#7FB25C'))


def toadstool():
    return (tone('M-5 16Q-7 2 -5 -4H5Q7 2 5 16Z', '#F6E8CF') + tone('M-20 -2Q-20 -24 0 -25T20 -2Q0 5 -20 -2Z', '#E2574C')
            + tone('M-20 -2Q0 5 20 -2Q12 2 0 2T-20 -2Z', '#B23A48')
            + stroke('M-9 -13h.1M5 -17h.1M11 -7h.1M-2 -5h.1', '#FFF4DC', 6, ROUND))


def fern():
    leaf = ''.join(f'M0 14Q{x * .4:.0f} {y * .7:.0f} {x} {y}' for x, y in ((-30, -2), (-20, -16), (-6, -24), (10, -23), (22, -14), (31, 0)))
    return stroke(leaf, '#3F7A4C', 9, ROUND) + stroke(leaf, '#7FBF62', 3.4, ROUND + ' stroke-dasharray="4 5"')


def stump():
    return (tone('M-26 14Q-18 8 -20 -10H20Q18 8 27 14Q14 20 0 18T-26 14Z', BARK[0]) + tone('M6 -10H20Q18 8 27 14Q14 20 6 18Z', BARK[1])
            + '<ellipse cy="-11" rx="20" ry="9" fill="#EFCB94"/>'
            + '<ellipse cy="-11" rx="11" ry="4.6" fill="none" stroke="#C08A54" stroke-width="3"/>'
            + tone('M-22 2Q-14 -4 -8 4Q-14 10 -24 8Z', '#7FB25C'))


def field():
    f = Field(THEME, '#86B36A', '#7DAA63')
    f.light('#F6F3A0', '#1F4A4A')
    f.sign('tuft', stroke('M0 0Q-5 -7 -11 -7M0 0Q-1 -11 -3 -14M0 0Q5 -9 9 -12', MOSS, 4, ROUND))
    f.sign('leaf', tone('M0 -6Q7 -3 5 4L0 7L-5 4Q-7 -3 0 -6Z', '#E8824A') + stroke('M0 -3V6', '#B8543A', 1.8))
    f.sign('moss', tone('M-20 4Q-22 -6 -10 -6Q-4 -12 6 -8Q20 -10 20 2Q10 8 0 6T-20 4Z', '#98C576'))
    f.sign('cone', tone('M-4 6Q-7 -2 0 -7Q7 -2 4 6Z', '#9A6040') + stroke('M-4 1H4M-3 -3H3', '#6E4334', 1.6))
    f.scatter('moss', (60, -344), (236, -452), (440, -150), (650, -46), (344, -240), (140, -40), (560, -340), (30, -140), (520, -460))
    f.scatter('tuft', (38, -352), (150, -336), (262, -366), (452, -352), (238, -140), (352, -156), (548, -148), (655, -158), (70, -30), (668, -450),
              (560, -30), (30, -250), (430, -240), (120, -452), (640, -260))
    f.scatter('leaf', (180, -360), (420, -332), (326, -128), (668, -130), (86, -66), (590, -60), (258, -262), (520, -440), (20, -430), (390, -40),
              (630, -380), (480, -70))
    f.scatter('cone', (300, -354), (478, -170), (676, -66), (200, -52), (40, -300), (556, -240))
    f.sign('toadstool', toadstool())
    f.sign('fern', fern())
    f.sign('stump', stump())
    f.plant('toadstool', (0, 0), (0, 3), (5, 1))
    f.plant('fern', (6, 0), (3, 3), (0, 1), (4, 1))
    f.plant('stump', (6, 2), (3, 4), (2, 1))
    trunks = ''.join(tone(f'M{x} -560Q{x + 5} -600 {x} -640H{x + w}Q{x + w - 4} -600 {x + w + 5} -556Q{x + w / 2} -548 {x - 5} -556Z', colour)
                     for x, w, colour in ((-44, 40, BARK[0]), (40, 26, '#7A5040'), (104, 48, BARK[0]), (200, 24, '#7A5040'), (262, 40, BARK[0]),
                                          (346, 28, '#7A5040'), (410, 46, BARK[0]), (500, 24, '#7A5040'), (560, 42, BARK[0]), (640, 26, '#7A5040'),
                                          (700, 44, BARK[0])))
    eyes = stroke('M78 -590h.1M90 -590h.1M320 -598h.1M332 -598h.1M538 -586h.1M549 -586h.1', '#FFE27A', 7, ROUND)
    leaves = 'M-50 -640H750V-606' + ''.join(f'q-18 {24 if i % 2 else 14} -40 {0}' for i in range(20)) + 'Z'
    top = 14
    poles = [(x, top + (x * 7 % 5) * 3 - 12) for x in range(-50, 750, 33)]
    f.finish(tone('M-50 -640H750V-540Q690 -528 630 -538T500 -532T370 -536T230 -530T90 -536T-50 -530Z', '#4E8252')
             + tone('M-50 -640H750V-556H-50Z', '#274B4C') + trunks + eyes + tone(leaves, '#3B7350'),
             ''.join(f'<path d="M{x} 68V{y}Q{x + 15} {y - 9} {x + 30} {y}V68Z" fill="{BARK[0] if i % 2 else "#BC8256"}"/>'
                     for i, (x, y) in enumerate(poles))
             + stroke(''.join(f'M{x + 24} {y + 6}V66' for x, y in poles), BARK[1], 6)
             + stroke(''.join(f'M{x + 8} {y + 12}v14m0 9v8' for x, y in poles), BARK[1], 2.6)
             + tone(''.join(f'M{x} {y + 8}Q{x - 1} {y} {x + 6} {y - 3}Q{x + 18} {y - 8} {x + 30} {y + 1}V{y + 9}q-5 7 -9 0q-4 8 -9 1q-6 7 -12 -2Z'
                            for x, y in poles[::3]),
                    '#8CC062')
             + tube('M-55 44H755', '#E8D29A', 4.4, 3))


def logs(s):
    end = lambda x, y: (f'<circle cx="{x}" cy="{y}" r="13" fill="{BARK[0]}"/><circle cx="{x}" cy="{y}" r="8.500" fill="#F0CF98" stroke="none"/>'
                        f'<circle cx="{x}" cy="{y}" r="3.600" fill="none" stroke="#C08A54" stroke-width="2.4"/>')
    return ''.join(end(x, y) for x, y in ((-116, 6), (-90, 6), (-103, -16), (90, 6), (116, 6), (103, -16)))


def bar(s):
    return (tube('M-56 -14Q0 -22 56 -13', BARK[2], 8)
            + lump('M-22 -20Q-30 -36 -14 -36Q-10 -28 -18 -20ZM16 -20Q14 -36 30 -34Q32 -24 20 -19Z', '#7FBF62'))


def posts(s):
    """Two owls carved out of trunks; they never sleep either."""
    def owl(x):
        return move(x, 0, s.solid('M-18 18V-58Q-22 -70 -18 -78Q-10 -72 0 -72T18 -78Q22 -70 18 -58V18Z', BARK, '', (-13, 0))
                    + '<path d="M-9 -26q9 8 18 0M-9 -12q9 8 18 0M-9 2q9 8 18 0" fill="none" stroke-width="3"/>'
                    + ''.join(f'<circle cx="{e}" cy="-54" r="8" fill="#FFF3A0" stroke-width="3"/>' + stroke(f'M{e} -54h.1', INK, 6) for e in (-8, 8))
                    + '<path d="M-3 -46H3L0 -39Z" fill="#FFC83D" stroke-width="2.4"/>')
    return owl(-62) + '\n' + owl(62)


def lamps(s):
    """Fireflies in jars."""
    jar = lambda x: ((f'<path d="M{x - 10} -82Q{x - 12} -104 {x - 7} -106H{x + 7}Q{x + 12} -104 {x + 10} -82Z" fill="#D8F7A0"/>'
                      f'<path d="M{x - 8} -109H{x + 8}" stroke-width="7"/>')
                     + stroke(f'M{x - 3} -96h.1M{x + 4} -89h.1', '#FFF', 5))
    return jar(-62) + jar(62)


def woodpile(s):
    """Logs, stacked as high as the cell."""
    end = lambda x, y, r: (f'<circle cx="{x}" cy="{y}" r="{r}" fill="{BARK[0]}"/>'
                           f'<circle cx="{x}" cy="{y}" r="{r * .68:.1f}" fill="#F0CF98" stroke="none"/>'
                           f'<circle cx="{x}" cy="{y}" r="{r * .3:.1f}" fill="none" stroke="#C08A54" stroke-width="2.6"/>')
    return (s.flat('M-40 -36Q-40 -40 -36 -40H36Q40 -40 40 -36V38Q40 42 36 42H-36Q-40 42 -40 38Z', BARK[1], '')
            + ''.join(end(x, y, r) for x, y, r in ((-22, 23, 17), (17, 25, 15), (-24, -22, 15), (11, -22, 18), (32, 2, 9), (33, -28, 6), (-3, 4, 9),
                    (-33, 2, 7)))
            + lump('M-42 -38Q-34 -50 -20 -43Q-6 -50 4 -42Q-2 -32 -12 -36Q-24 -26 -32 -34Z', '#8CC062'))


def island():
    s = Island(THEME)
    s.defs += [f'<g id="tree"><path d="M-18 -10Q-12 20 -26 44H26Q12 20 18 -10Z" fill="{BARK[0]}"/><path d="{TREE}" fill="#2F6B56"/>'
               f'<path d="{TREE}" transform="translate(-8 -10) scale(.9 .92)" fill="#5BA05A" stroke="none"/>'
               '<path d="M-34 -112Q-30 -136 -10 -144M-54 -58Q-50 -78 -34 -84" fill="none" stroke="#A3D47C" stroke-width="9"/>'
               f'<path d="{TREE}" fill="none"/></g>',
               '<g id="toadstool"><path d="M-12 30Q-16 8 -10 -4H10Q16 8 12 30Z" fill="#F6E8CF"/>'
               '<path d="M-40 2Q-40 -42 0 -44T40 2Q0 16 -40 2Z" fill="#E2574C"/>'
               f'{stroke("M-18 -22h.1M10 -28h.1M22 -8h.1M-4 -6h.1", "#FFF4DC", 12)}</g>']
    soil = ('M-552 20C-540 110 -490 160 -430 186C-380 240 -330 220 -300 270C-250 330 -180 300 -140 350C-90 400 -40 380 0 430C50 390 110 396 140 340'
            'C190 330 240 310 270 270C330 250 370 240 420 190C500 150 556 90 566 10Z')
    roots = ('M-420 150Q-430 240 -390 280Q-370 310 -384 350M-260 220Q-250 320 -290 350Q-300 380 -280 410M-80 240Q-70 360 -100 400M90 250'
             'Q70 350 110 390Q120 420 104 452M260 210Q290 290 250 330Q240 360 262 392M410 150Q400 230 430 260Q440 290 424 320')
    s.layer('earth', s.flat(soil, '#8A5A44', tone('M-560 60Q0 320 580 50V0H-560Z', '#5C3A3C')
                            + stroke('M-380 210h40M-160 290h50M60 330h40M200 250h40', '#B98260', 16, ROUND))
            + stroke(roots, INK, 34, ROUND) + stroke(roots, BARK[0], 18, ROUND))
    s.layer('ground',
            '<path d="M-556 0C-556 60 -540 96 -500 104Q-470 150 -430 130Q-380 190 -330 160Q-270 226 -210 184Q-140 246 -80 194Q-20 250 40 194'
            'Q110 240 170 180Q230 216 290 158Q350 186 390 136Q440 150 470 104Q550 96 566 0Z" fill="#3F7350"/>\n'
            + s.flat(s.TOP, '#8FBF6C', tone('M-580 30Q0 250 620 -10V240H-580Z', '#74A85E') + stroke(s.PATH, RIM, 106) + stroke(s.PATH, EARTH, 90)
                     + stroke('M-470 0l14 -20l10 20M-150 -110l14 -20l10 20M410 60l14 -20l10 20M330 110l14 -20l10 20M-420 70l14 -20l10 20', MOSS, 8)
                     + stroke('M-380 50h.1M-60 -96h.1M420 -10h.1M20 140h.1M-200 -20h.1M260 130h.1', '#E8824A', 16, ROUND)))
    s.layer('trees', use('tree', -410, -76, 1.25) + use('tree', -300, -128, 1) + use('tree', 60, -160, .9) + use('tree', 470, -64, 1.15)
            + use('toadstool', -500, -4) + use('toadstool', 540, 22, .85) + use('toadstool', 498, 40, .6))
    s.finish(door(s))


def sky():
    """Light falls into a clearing."""
    s = Sky(THEME, (0, '#2C6F6A'), (.3, '#5DAA7C'), (.52, '#D9EFA0'), (.7, '#8CC27A'))
    s.add(tone('M500 0L-200 2000H300L760 0ZM860 0L700 2100H1180L1080 0ZM1200 0L1400 1900H1700L1340 0Z', '#FFFBD0', .2))
    s.add(tone(''.join(f'M{x} 0h{w}l{w * .2:.0f} 2000h{-w * 1.4:.0f}Z' for x, w in ((330, 60), (560, 44), (800, 66), (1040, 50), (1180, 40))),
               '#4C9272', .45))
    s.add(tone(''.join(f'M{x} 0h{w}l{w * .2:.0f} 2100h{-w * 1.4:.0f}Z' for x, w in ((250, 80), (1090, 90))), '#3A7A66', .8))
    s.add(tone('M-20 0H250Q170 60 190 300T150 900T210 1700T60 2300H-20ZM1460 0H1230Q1290 120 1270 420T1310 1100T1240 1800T1400 2300H1460Z', '#2A4F4E')
          + tone('M0 0H1440V190Q1380 280 1290 210Q1210 320 1100 220Q1000 300 900 190Q790 270 700 180Q590 280 480 200Q370 300 270 210Q150 320 0 230Z',
                 '#1F4547'))
    s.hills(('M0 1960Q330 1820 700 1930T1440 1900', '#3F7F5E'), ('M0 2140Q420 2010 820 2120T1440 2090', '#33694F'),
            ('M0 2430Q500 2330 900 2410T1440 2390', '#285643'))
    s.add(stroke('M180 2060h.1M330 1990h.1M1130 2000h.1M1290 2080h.1M980 1900h.1M120 1420h.1M1310 1330h.1M420 1180h.1M1060 1040h.1', '#F4FF9A', 18,
                 ROUND + ' opacity=".85"'))
    s.finish()
