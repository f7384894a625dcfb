"""The winter: trodden snow, a fence of skis, an igloo with somebody else's door."""
from icons import stroke
from kit import INK, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, lump, night, start, use
from ui import tone

THEME = 'winter'
SNOW, RIM, SHADE = '#FFFFFF', '#7EA4D2', '#B4CBE8'
TRACK = '#B3CDEA'
ICE = '#BFE4F7', '#74AEDD', '#FFFFFF'
ROAD = Road(THEME, (SNOW, 92), (RIM, 77), (TRACK, 69), ('#9DBCE0', 6, -16, (9, 5)), ('#9DBCE0', 6, 16, (9, 5)), ('#C6DBF1', 12, 0))
ROUND = ' stroke-linecap="round"'


def draw():
    ROAD.tiles(stroke('M-30 26h6M20 -25h8M34 3h5', SNOW, 6, ROUND), stroke('M-12 -12h6M-34 25h4', SNOW, 6, ROUND))
    start(THEME, ROAD, door, RIM)
    field()
    gate(THEME, ROAD, ('snowballs', '0 18', snowballs), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#5C8FD6', '#3A62A8'), '#DCEBFF', '#F4F8FF', ('#3E3560', '#4D4577', '#322A52'), knit())
    crate(THEME, ice_block, '#F2FAFF', '#B7D3EA')
    island()
    sky()


def knit():
    """Two rows of a pullover along the upper edge."""
    return stroke(''.join(f'M{x} -521l7 6l7 -6M{x} 14l7 6l7 -6' for x in range(70, 630, 14)), '#DCEBFF', 3)


def door(s):
    """An igloo with a wooden door."""
    return (s.solid('M-56 20C-58 -48 -40 -86 -10 -86S42 -48 40 20Q-8 28 -56 20Z', ('#F4FAFF', '#A9C6E6'),
                    stroke('M-56 -6H-36M14 -6H44M-54 -34H-34M12 -34H40M-46 -58H30M-44 20V-6M-48 -6V-34M28 -6V-34M26 20V-6M-26 -58V-84M8 -58V-84',
                           '#8DB2DA', 3),
                    (8, -3))
            + '\n' + s.solid('M-38 18V-32Q-36 -62 -11 -62T16 -32V18H7V-31Q5 -52 -11 -52T-29 -31V18Z', ('#D98A4C', '#A65E36'), shift=(-5, 0))
            + '\n' + night(s, 'M-29 17V-31Q-28 -52 -11 -52T7 -31V17Z', -12, -20)
            + '\n' + s.solid('M14 -40L34 -48V26L14 15Z', ('#E2574C', '#A83048'), stroke('M20 -20L29 -23M20 0L29 2', '#A83048', 3), (-8, 0))
            + '<circle cx="30" cy="-10" r="2.6" fill="#FFC83D" stroke-width="2.4"/>')


def pine():
    d = 'M0 -52L20 -24H12L30 4H-30L-12 -24H-20Z'
    return (tone('M-5 2H5V14H-5Z', '#8A5A48') + tone(d, '#3F8A86')
            + tone('M0 -52L20 -24Q12 -28 8 -22Q2 -28 -4 -22Q-10 -28 -20 -24ZM-12 -24L-30 4Q-20 -2 -14 4Q-4 -4 4 4Q16 -4 30 4L22 -8Q10 -14 4 -8'
                   'Q-6 -16 -16 -8Z',
                   SNOW))


def drift():
    return tone('M-34 14Q-30 -4 -12 -2Q0 -18 16 -6Q32 -6 36 14Q0 20 -34 14Z', SNOW) + tone('M-34 14Q-10 4 6 10T36 14Q0 20 -34 14Z', SHADE)


def snowman():
    return (tone('M-23 16A23 20 0 1 1 23 16Q0 23 -23 16Z', '#8FAFD8') + '<circle cy="-19" r="15.5" fill="#8FAFD8"/>'
            + tone('M-18 14A19 16 0 1 1 20 12Q2 18 -18 14Z', SNOW) + '<circle cx="1" cy="-20" r="12.5" fill="#FFF"/>'
            + tone('M-13 -29H14V-33H9L7 -45H-6L-8 -33H-13Z', '#4B4680') + stroke('M-4 -22h.1M5 -22h.1M1 2h.1M1 9h.1', '#4B4680', 4, ROUND)
            + tone('M0 -19L15 -16L0 -14Z', '#FF9A3C') + stroke('M-11 -9Q0 -4 12 -9L14 2', '#E2574C', 5, ROUND))


def pond():
    return (tone('M-42 2Q-40 -16 -14 -14Q14 -22 34 -10Q48 4 28 14Q-4 22 -30 16Q-42 12 -42 2Z', '#8CC4EA')
            + stroke('M-22 -2L-4 -8M-8 8L16 -2M22 6l6 -3', '#DFF3FF', 4, ROUND))


def field():
    f = Field(THEME, '#E6F0FA', '#DCE8F6')
    f.light('#FFF6E0', '#5A7FC0')
    f.sign('steps', stroke('M0 0v3M8 -9v3M0 -18v3M8 -27v3', '#B4CBE8', 6, ROUND))
    f.sign('hump', stroke('M-14 4Q-6 -6 2 0T16 0', '#B9CFEA', 4.4, ROUND))
    f.sign('berry', stroke('M0 6Q-2 -4 -9 -9M0 6Q1 -4 6 -12', '#8A5A48', 3, ROUND) + stroke('M-9 -11h.1M6 -13h.1M-1 -4h.1', '#E2574C', 6.5, ROUND))
    f.sign('glint', tone('M0 -7Q1 -1 7 0Q1 1 0 7Q-1 1 -7 0Q-1 -1 0 -7Z', SNOW))
    f.scatter('hump', (38, -352), (262, -366), (452, -352), (238, -140), (352, -156), (548, -148), (70, -30), (668, -450), (560, -30), (30, -250),
              (430, -240), (120, -452), (640, -260), (330, -440))
    f.scatter('steps', (160, -330), (655, -140), (470, -30), (250, -240), (30, -150), (560, -440))
    f.scatter('berry', (300, -354), (86, -66), (676, -66), (478, -160), (200, -52), (40, -440), (630, -372))
    f.scatter('glint', (180, -360), (420, -332), (326, -128), (668, -130), (590, -60), (258, -262), (520, -440), (20, -36), (390, -40), (140, -150),
              (560, -250))
    for name, sign in ('pine', pine()), ('drift', drift()), ('snowman', snowman()), ('pond', pond()):
        f.sign(name, sign)
    f.plant('pine', (0, 0), (6, 2), (3, 3))
    f.plant('drift', (6, 0), (0, 1), (3, 4))
    f.plant('snowman', (0, 3), (5, 1), scale=.9)
    f.plant('pond', (4, 1), (2, 1))
    peaks = 'M-50 -560L40 -632L96 -588L170 -640H230L300 -592L370 -640H470L540 -590L610 -640H690L750 -596V-540H-50Z'
    trees = ''.join(use('pine', x, y, k) for x, y, k in ((-24, -540, 1.25), (60, -532, 1.05), (134, -538, 1.3), (226, -530, 1.1), (300, -538, 1.2),
            (386, -532, 1.05), (462, -538, 1.3), (548, -530, 1.1), (628, -538, 1.25), (712, -532, 1.15)))
    colours = '#F2505E', '#FFC83D', '#4A90DC', '#46B8A4', '#A56CEB'
    skis = ''.join(f'<path d="M{x} 68V10Q{x} -8 {x + 8} -13Q{x + 16} -8 {x + 16} 10V68Z" fill="{colours[i * 3 % 5]}"/>'
                   f'<path d="M{x + 8} 4V66" stroke="#FFF" stroke-width="4" opacity=".6"/>'
                   for i, x in enumerate(range(-48, 750, 29)))
    f.finish(tone('M-50 -640H750V-560H-50Z', '#A9CCF0') + tone(peaks, '#7FA3D6')
             + tone('M40 -632L96 -588L70 -596L50 -584L24 -600L0 -600ZM170 -640H230L262 -618L236 -626L214 -608L190 -624L150 -624ZM370 -640H470'
                    'L502 -616L470 -626L440 -604L400 -626L346 -622ZM610 -640H690L722 -616L690 -622L660 -606L630 -622L582 -620Z',
                    '#EAF4FF')
             + tone('M-50 -552Q60 -572 180 -556T420 -560T640 -552T750 -558V-536Q640 -526 500 -534T240 -530T-50 -534Z', '#F4F9FF') + trees,
             skis + tube('M-55 30H755', '#FFF4DC', 5, 3)
             + lump('M-55 70V52Q-40 44 -22 52Q0 40 24 50Q50 42 74 52Q100 42 128 50Q160 42 186 52Q214 40 240 50H460Q490 40 516 50Q546 42 572 52'
                    'Q600 42 628 50Q656 40 684 50Q716 42 755 52V70Z',
                    '#F4F9FF'))


def snowballs(s):
    ball = lambda x, y: (f'<circle cx="{x}" cy="{y}" r="14" fill="#FFF"/>'
                         f'<path d="M{x - 8} {y + 7}Q{x} {y + 11} {x + 8} {y + 6}" fill="none" stroke="{SHADE}" stroke-width="5"/>')
    return ''.join(ball(x, y) for x, y in ((-118, 6), (-92, 6), (-105, -16), (92, 6), (118, 6), (105, -16)))


def bar(s):
    """A ski pole, striped like a sweet."""
    return (tube('M-54 -14H54', '#FFF9EC', 10)
            + '<path d="M-44 -14h10M-22 -14h10M0 -14h10M22 -14h10M44 -14h8" stroke="#EA4B3C" stroke-width="10" stroke-linecap="butt"/>')


def posts(s):
    """Pillars of snow bricks."""
    def pillar(x):
        return (s.solid(f'M{x - 18} 18V-66H{x + 18}V18Z', ('#EAF5FF', '#9FC2E6'),
                        stroke(f'M{x - 20} -46h40M{x - 20} -24h40M{x - 20} -2h40M{x} -66v20M{x - 8} -46v22M{x + 6} -24v22M{x - 4} -2v20', '#7EA4D2',
                               3),
                        (-9, 0))
                + f'<path d="M{x - 22} -60Q{x - 24} -74 {x - 12} -74Q{x} -84 {x + 12} -74Q{x + 24} -74 {x + 22} -60Q{x + 14} -54 {x + 8} -62'
                  f'Q{x} -54 {x - 6} -62Q{x - 16} -52 {x - 22} -60Z" fill="#FFF"/>')
    return pillar(-62) + '\n' + pillar(62)


def lamps(s):
    candle = lambda x: (f'<path d="M{x - 6} -76V-94H{x + 6}V-76Z" fill="#F2505E"/>'
                        f'<path d="M{x} -112Q{x + 9} -102 {x} -95Q{x - 9} -102 {x} -112Z" fill="#FFD75E"/>')
    return candle(-62) + candle(62)


def ice_block(s):
    """A block of ice; somebody has lost a mitten in it."""
    return (s.solid('M-40 -32Q-40 -40 -32 -40H32Q40 -40 40 -32V34Q40 42 32 42H-32Q-40 42 -40 34Z', (ICE[0], ICE[1]),
                    '<path d="M-8 30V4Q-18 2 -15 -8T-4 -14Q-2 -28 10 -27T22 -12Q23 6 18 30Z" fill="#E2574C" opacity=".75"/>'
                    '<path d="M-8 20H19V30H-8Z" fill="#FFF" opacity=".75"/>'
                    + tone('M-46 -10L6 -46H24L-46 12Z', '#FFF', .4), (-7, -7)) + stroke('M-30 -28V-12M-30 -28H-18M30 32H14', '#FFF', 4.6)
            + '<path d="M-42 -34Q-40 -46 -26 -42Q-14 -50 0 -43Q14 -50 26 -43Q42 -46 42 -34Q36 -26 30 -33Q24 -24 16 -32Q6 -22 -2 -32Q-14 -24 -20 -33'
              'Q-34 -24 -42 -34Z" fill="#FFF"/>')


def island():
    s = Island(THEME)
    d = 'M0 -178L62 -82H34L88 10H-88L-34 -82H-62Z'
    s.defs += [f'<g id="pine"><path d="M-14 6H14V42H-14Z" fill="#8A5A48"/><path d="{d}" fill="#3F8A86"/>'
               '<path d="M0 -178L62 -82Q44 -94 28 -78Q10 -96 -8 -78Q-26 -94 -62 -82ZM-34 -82L-88 10Q-62 -10 -40 8Q-14 -14 10 8Q40 -12 88 10L58 -42'
               f'Q30 -58 8 -40Q-20 -60 -52 -50Z" fill="#FFF" stroke="none"/><path d="{d}" fill="none"/></g>']
    soil = ('M-552 20L-500 150L-440 170L-400 280L-330 250L-280 330L-210 300L-150 410L-80 350L10 446L90 360L150 400L230 290L300 320L370 220L440 240'
            'L490 130L566 10Z')
    s.layer('earth', s.flat(soil, '#9CD0F0', tone('M-560 60Q0 300 580 50V0H-560Z', '#5E92CC')
            + tone('M-400 280L-330 250L-380 120L-440 140ZM-150 410L-80 350L-130 190L-210 300ZM10 446L90 360L60 190L-40 210ZM230 290L300 320L280 160'
                   'L180 190ZM440 240L490 130L440 110L390 150Z',
                   '#6FA8DC')
            + stroke('M-360 200L-330 230M-250 240L-220 280M-20 290L10 360M190 240L210 270M350 180L366 200', '#E4F6FF', 14, ROUND)))
    s.layer('ground',
            '<path d="M-556 0C-556 40 -550 74 -520 96L-506 170L-484 116Q-450 140 -420 134L-400 220L-374 150Q-320 186 -290 172L-262 270L-232 184'
            'Q-180 212 -130 196L-100 300L-66 200Q-20 222 30 198L66 310L98 194Q160 204 200 178L226 262L254 166Q300 176 340 150L362 230L386 140'
            'Q420 146 450 112L476 176L494 90Q556 70 566 0Z" fill="#E4F4FF"/>\n'
            + s.flat(s.TOP, '#F6FBFF', tone('M-580 30Q0 250 620 -10V240H-580Z', '#D3E4F6') + stroke(s.PATH, RIM, 106) + stroke(s.PATH, TRACK, 92)
                     + stroke('M-470 0q20 -14 40 0M-150 -110q20 -14 40 0M400 60q20 -14 40 0M-20 -10q20 -14 40 0M330 110q20 -14 40 0M-420 70'
                              'q20 -14 40 0',
                              '#AFC8E6', 9, ROUND)))
    snowman = ('<path d="M-56 34A56 50 0 1 1 56 34Q0 52 -56 34Z" fill="#FFF"/><circle cy="-58" r="36" fill="#FFF"/>'
               '<path d="M-36 -82H36V-94H22L18 -128H-18L-22 -94H-36Z" fill="#4B4680"/>'
               + stroke('M-12 -64h.1M14 -64h.1M0 0h.1M0 22h.1', INK, 11) + '<path d="M0 -54L44 -46L0 -42Z" fill="#FF9A3C"/>'
               + stroke('M-34 -30Q0 -14 34 -30', INK, 20) + stroke('M-34 -30Q0 -14 34 -30', '#E2574C', 9))
    s.layer('trees', use('pine', -396, -90, 1.1) + use('pine', -292, -136, .86) + use('pine', 70, -166, .8) + use('pine', 460, -70, .95)
            + s.put(-498, -22, snowman, .8) + s.put(536, 24,
                '<path d="M-34 14Q-30 -14 -12 -10Q0 -34 16 -14Q34 -16 38 14Q0 24 -34 14Z" fill="#FFF"/>', 1.2))
    s.finish(door(s))


def sky():
    """Northern lights over the mountains."""
    s = Sky(THEME, (0, '#2B3A86'), (.3, '#5C7FC8'), (.5, '#A9CCF0'), (.62, '#F3E6F4'))
    s.add(tone('M-20 420Q260 200 520 420T1000 380T1460 240V520Q1240 640 1000 640T520 700T-20 700Z', '#6FF0C0', .28)
          + tone('M-20 620Q300 420 620 600T1460 420V600Q1100 800 700 760T-20 860Z', '#B48CF4', .3))
    s.add(stroke('M120 180h.1M330 90h.1M560 240h.1M820 120h.1M1060 210h.1M1300 110h.1M1390 380h.1M70 460h.1M720 60h.1M1180 330h.1M420 330h.1'
                 'M940 300h.1',
                 '#FFF', 11, ROUND))
    s.hills(('M0 1700L180 1420L330 1600L560 1280L800 1620L960 1450L1180 1700L1320 1560L1440 1690', '#8FB0DE'),)
    s.add(tone('M180 1420L330 1600L260 1560L210 1610L150 1540L96 1552ZM560 1280L700 1478L620 1440L570 1500L510 1440L434 1462ZM960 1450L1060 1566'
               'L1000 1540L960 1580L910 1530L882 1534Z',
               '#F3F8FF'))
    s.hills(('M0 1840Q260 1690 560 1800T1060 1770T1440 1800', '#E9F2FC'), ('M0 1990Q330 1850 700 1970T1440 1940', '#D3E3F5'),
            ('M0 2180Q420 2050 820 2160T1440 2120', '#B9D0EC'), ('M0 2460Q500 2350 900 2440T1440 2410', '#9CB9E0'))
    s.add(stroke('M310 850h.1M300 1200h.1M520 1000h.1M90 1600h.1M1150 930h.1M1350 1330h.1M1130 1120h.1M700 820h.1M980 860h.1M240 1500h.1M1240 1560h.1'
                 'M640 1750h.1M900 1700h.1M420 700h.1',
                 '#FFF', 22, ROUND + ' opacity=".9"'))
    s.finish()
