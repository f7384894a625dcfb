"""The old sewer: brick vaults, dripping pipes, and ducks that took the wrong drain."""
import math

from icons import stroke
from kit import INK, move, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, lump, night, start
from ui import tone

THEME = 'sewage'
STONE, JOINT, SLIME, SLUDGE = '#C9CDB4', '#A3A98F', '#A6D84A', '#5E9A4A'
BRICK = '#6F9A98', '#4E7880', '#94BCB4'
RUST = '#C4774E', '#8A4A44', '#E8A878'
ROAD = Road(THEME, ('#3F6268', 94), (SLUDGE, 87), (SLIME, 80), ('#7F866E', 74), (STONE, 68), (JOINT, 68, 0, (2.6, 22.4)), (JOINT, 2.6, 0))
ROUND = ' stroke-linecap="round"'


def draw():
    ROAD.tiles(tone('M-38 -20q4 -8 12 -4q8 0 6 7q-8 5 -18 -3ZM16 18q4 -8 14 -4q8 2 4 8q-10 5 -18 -4Z', '#B4D080'),
               tone('M-34 12q4 -8 14 -4q8 2 4 8q-10 5 -18 -4Z', '#B4D080'))
    start(THEME, ROAD, door, '#2F4E58')
    field()
    gate(THEME, ROAD, ('sacks', '0 18', ducks), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#FFC83D', '#D98E2B'), '#FFF1A8', '#4E6E8A', ('#38324E', '#484262', '#2D2742'), buckles())
    crate(THEME, barrel, '#EEF2D0', '#B9C28E')
    island()
    sky()


def buckles():
    """A yellow raincoat with its press studs."""
    return (stroke(''.join(f'M{x} -505h.1M{x} 16h.1' for x in range(110, 610, 120)), '#B5701E', 11, ROUND)
            + stroke(''.join(f'M{x} -506h.1M{x} 15h.1' for x in range(110, 610, 120)), '#FFF1A8', 6, ROUND))


def door(s):
    """A big pipe; the lid hangs open."""
    return (s.solid('M-60 20V-34A48 48 0 0 1 36 -34V20Z', BRICK,
                    stroke('M-60 0H-44M20 0H36M-58 -26H-42M18 -26H36M-48 -58L-36 -48M-26 -76L-20 -62M4 -76L-2 -62M26 -58L12 -48', BRICK[1], 3.4),
                    (-9, 0))
            + '<path d="M-44 20V-34A32 32 0 0 1 20 -34V20H10V-34A22 22 0 0 0 -34 -34V20Z" fill="#C4774E"/>\n'
            + night(s, 'M-34 18V-34A22 22 0 0 1 10 -34V18Z', -12, -26)
            + '\n' + s.solid('M12 -50Q34 -62 38 -40V16Q34 32 12 18Z', RUST, '', (-8, 0))
            + '<circle cx="26" cy="-16" r="8" fill="none" stroke-width="8"/>'
              '<circle cx="26" cy="-16" r="8" fill="none" stroke="#F2505E" stroke-width="3.4"/>'
            + lump('M-60 -30Q-58 -44 -50 -50Q-42 -44 -46 -34Q-48 -20 -52 -32Q-56 -18 -60 -30Z', SLIME))


def duck():
    return ('<ellipse cx="2" cy="12" rx="26" ry="8" fill="#7FB84E"/>'
            + tone('M-20 -2Q-22 12 -6 13H10Q24 12 22 -6Q14 0 8 -3Q12 -20 -2 -22T-16 -10L-26 -7Z', '#FFD93B')
            + tone('M-20 -2Q-22 12 -6 13H10Q24 12 22 -6Q20 4 4 5T-20 -2Z', '#E0A62E') + tone('M-16 -12L-26 -8L-16 -5Z', '#FF9A3C')
            + stroke('M-7 -14h.1', '#3A2F4A', 4.6, ROUND))


def drain():
    return ('<circle r="28" fill="#4E7880"/><circle r="23" fill="#2F4A56"/>' + stroke('M-11 -20V20M0 -23V23M11 -20V20', '#6F9A98', 5)
            + tone('M-26 8Q-16 2 -6 10T16 10T27 6A28 28 0 0 1 -26 8Z', SLIME))


def pipe():
    return (stroke('M-30 6H4Q16 6 16 -6V-26', RUST[1], 20) + stroke('M-30 2H4Q12 2 12 -6V-26', RUST[0], 10)
            + tone('M-38 -8H-28V20H-38ZM4 -34H28V-25H4Z', RUST[1]) + tone('M-44 16Q-34 8 -28 16Q-14 20 -30 25Q-50 26 -44 16Z', SLIME))


def fungus():
    cap = lambda x, y, k: (f'<g transform="translate({x} {y}) scale({k})"><path d="M-4 14V-2H4V14Z" fill="#E8E2D0"/>'
                           '<path d="M-16 0Q-14 -18 0 -18T16 0Q0 6 -16 0Z" fill="#C77FD0"/>'
                           '<path d="M-6 -9h.1M5 -11h.1" stroke="#FBE0FF" stroke-width="5" stroke-linecap="round"/></g>')
    return cap(0, 0, 1.1) + cap(-17, 7, .75) + cap(16, 8, .65)


def field():
    f = Field(THEME, '#8FB0A8', '#86A7A0')
    f.light('#F0FFC0', '#1F2F5A')
    f.defs.append('<path id="course" d="M-50 0H750M-50 25H750' + ''.join(f'M{x} 0v25M{x + 50} 25v25' for x in range(-25, 750, 100)) + '"/>')
    f.ground.insert(2, '<g stroke="#789A94" stroke-width="2.4" opacity=".7">'
                    + ''.join(f'<use href="#course" y="{y}"/>' for y in range(-600, 80, 50)) + '</g>')
    f.sign('wet', tone('M-24 2Q-24 -8 -8 -7Q8 -12 22 -4Q30 4 12 8Q-6 12 -24 2Z', '#6FA0A4') + stroke('M-12 -1Q-4 -4 4 -3', '#B8DAD4', 3, ROUND))
    f.sign('slime', tone('M-16 -4Q-6 -12 6 -6Q18 -8 16 2Q10 8 8 2Q4 14 -2 4Q-6 8 -10 3Q-18 4 -16 -4Z', SLIME))
    f.sign('brick', tone('M-12 -6H12V6H-12Z', '#B4CFC4') + tone('M-12 2H12V6H-12Z', '#94B4AC'))
    f.sign('bubble', '<circle r="4.500" fill="#C8E88A"/><circle cx="9" cy="-5" r="2.800" fill="#C8E88A"/>')
    f.scatter('wet', (60, -344), (236, -452), (440, -150), (655, -36), (344, -240), (140, -40), (560, -340), (30, -140), (520, -460))
    f.scatter('slime', (150, -340), (262, -366), (452, -352), (352, -150), (548, -148), (70, -26), (668, -450), (640, -260), (120, -452), (430, -240))
    f.scatter('brick', (38, -262), (300, -362), (478, -162), (676, -162), (200, -62), (620, -387), (575, -62), (330, -437))
    f.scatter('bubble', (180, -360), (420, -332), (326, -128), (668, -130), (86, -66), (590, -40), (258, -262), (520, -436), (390, -40))
    for name, sign in ('duck', duck()), ('drain', drain()), ('pipe', pipe()), ('fungus', fungus()):
        f.sign(name, sign)
    f.plant('duck', (0, 0), (5, 1), scale=.9)
    f.plant('drain', (4, 1), (3, 4), (0, 1))
    f.plant('pipe', (6, 0), (3, 3))
    f.plant('fungus', (0, 3), (6, 2), (2, 1))
    mouths = ''.join(f'<circle cx="{x}" cy="-596" r="{r}" fill="#8A4A44"/><circle cx="{x}" cy="-596" r="{r - 7}" fill="#25384A"/>'
                     + tone(f'M{x - r + 9} -590Q{x} -598 {x + r - 9} -590V-552Q{x + r - 14} -534 {x + r - 20} -550Q{x + 2} -528 {x - 4} -548'
                            f'Q{x - r + 16} -530 {x - r + 9} -552Z',
                            SLIME)
                     + stroke(f'M{x - 8} -584V-560', '#D8F59A', 4, ROUND)
                     for x, r in ((10, 34), (172, 27), (330, 36), (486, 27), (640, 34)))
    f.finish(tone('M-50 -640H750V-540H-50Z', '#4E7880')
             + '<g stroke="#41666E" stroke-width="3"><use href="#course" y="-640"/><use href="#course" y="-590"/></g>'
             + tone('M-50 -552H750V-536H-50Z', '#3A5862') + mouths,
             tube('M-60 8H760M-60 56H760', RUST[0], 8) + tube(''.join(f'M{x} 2V64' for x in range(-40, 750, 32)), '#9C6A5C', 6, 3)
             + stroke(''.join(f'M{x} -3h.1' for x in range(-40, 750, 32)), INK, 15)
             + stroke(''.join(f'M{x} -3h.1' for x in range(-40, 750, 32)), RUST[2], 7.5)
             + lump(''.join(f'M{x} 3h{w}v10q-5 {d} -10 0q-6 {d - 6} -12 0q-4 {d + 4} -{w - 22} 0Z'
                            for x, w, d in ((-30, 40, 14), (120, 46, 20), (236, 40, 12), (470, 44, 18), (590, 40, 12), (690, 46, 20))),
                    SLIME))


def ducks(s):
    one = (('<path d="M-20 -2Q-22 14 -6 15H10Q24 14 22 -6Q14 0 8 -3Q12 -22 -2 -24T-16 -12L-27 -8Z" fill="#FFD93B"/>'
            '<path d="M-16 -14L-27 -10L-16 -7" fill="#FF9A3C" stroke-width="3"/>')
           + stroke('M-7 -16h.1', INK, 5))
    return move(-104, 3, one) + move(104, 3, f'<g transform="scale(-1 1)">{one}</g>')


def bar(s):
    """A pipe that somebody cut off."""
    return (tube('M-54 -14H54', RUST[0], 10) + stroke('M-50 -17H50', RUST[2], 3) + '<path d="M-8 -23H8V-5H-8Z" fill="#8A4A44"/>'
            + lump('M20 -9q10 -2 18 0q-2 16 -7 4q-5 10 -11 -4Z', SLIME))


def posts(s):
    post = lambda x: (s.solid(f'M{x - 17} 18V-74H{x + 17}V18Z', BRICK,
            stroke(f'M{x - 20} -52h40M{x - 20} -30h40M{x - 20} -8h40M{x} -74v22M{x - 7} -52v22M{x + 7} -30v22M{x - 5} -8v26', BRICK[1], 3), (-9, 0))
                      + f'<path d="M{x - 22} -84H{x + 22}V-70Q{x + 16} -56 {x + 10} -70Q{x + 2} -50 {x - 6} -70'
                        f'Q{x - 14} -60 {x - 22} -70Z" fill="{SLIME}"/>')
    return post(-62) + '\n' + post(62)


def lamps(s):
    return ''.join(f'<path d="M{x - 13} -86Q{x - 13} -108 {x} -108T{x + 13} -86Z" fill="#FFE27A"/>'
                   f'<path d="M{x - 17} -86H{x + 17}M{x} -108V-114" stroke-width="6"/>'
                   f'<path d="M{x - 5} -106V-88M{x + 5} -106V-88" stroke-width="2.6"/>'
                   for x in (-62, 62))


def barrel(s):
    """A drum; better not to ask."""
    return (s.solid('M-35 -34Q0 -44 35 -34V36Q0 46 -35 36Z', ('#6FA6C0', '#44708E'), '', (-8, 0))
            + '<ellipse cy="-33" rx="35" ry="9" fill="#8FD047"/>' + stroke('M-36 -12Q0 -4 36 -12M-36 24Q0 32 36 24', INK, 11)
            + stroke('M-36 -12Q0 -4 36 -12M-36 24Q0 32 36 24', '#A9CCDC', 4.6)
            + '<path d="M-35 -32Q-20 -22 0 -24T35 -32V-22Q32 -6 26 -18Q20 -26 14 -18Q8 2 2 -16Q-6 -22 -12 -16Q-20 -4 -24 -20'
              'Q-34 -14 -35 -32Z" fill="#8FD047"/>'
            + stroke('M-20 -36h.1M8 -37h.1', '#E2F7B8', 6))


def island():
    s = Island(THEME)
    soil = 'M-552 20L-530 140H-450V236H-330V320H-200V390H-70V430H90V390H210V320H330V236H450V140H540L566 10Z'
    rows = (''.join(f'M-560 {y}H580' for y in range(150, 440, 34))
            + ''.join(f'M{x} {y}v34' for j, y in enumerate(range(116, 430, 34)) for x in range(-540 + j % 2 * 44, 560, 88)))
    mouths = ((-360, 190, 40), (-130, 300, 50), (140, 300, 44), (370, 190, 36))
    s.layer('earth', s.flat(soil, BRICK[0], stroke(rows, BRICK[1], 7) + tone('M-560 60Q0 320 580 50V0H-560Z', '#35566A', .75)
                            + tone('M90 60H580V440H90Z', '#35566A', .25))
            + ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{RUST[0]}"/><circle cx="{x}" cy="{y}" r="{r - 15}" fill="#25384A"/>'
                      f'<path d="M{x - r + 15} {y + 4}H{x + r - 15}V{y + 70}Q{x} {y + 100} {x - r + 15} {y + 66}Z" fill="{SLIME}"/>'
                      for x, y, r in mouths))
    s.layer('ground',
            '<path d="M-556 0C-556 60 -540 90 -506 104Q-490 160 -466 122Q-430 140 -400 146Q-386 200 -360 158Q-300 184 -240 186Q-220 240 -190 194'
            'Q-90 214 -20 206Q0 250 24 206Q100 206 170 190Q190 240 220 180Q290 168 340 152Q360 196 380 138Q440 120 474 104Q500 140 514 84'
            f'Q560 50 566 0Z" fill="{SLIME}"/>\n'
            + s.flat(s.TOP, '#9CBBB0',
                     stroke('M-560 -120H580M-560 -70H580M-560 -20H580M-560 30H580M-560 80H580M-560 130H580M-440 -170v50M-240 -170v50M-40 -170v50'
                            'M160 -170v50M360 -170v50M-500 -120v50M-320 -120v50M-130 -120v50M60 -120v50M260 -120v50M450 -120v50M-420 -70v50'
                            'M-220 -70v50M0 -70v50M220 -70v50M430 -70v50M-510 -20v50M-310 -20v50M-100 -20v50M110 -20v50M320 -20v50M520 -20v50'
                            'M-420 30v50M-200 30v50M20 30v50M240 30v50M460 30v50M-300 80v50M-90 80v50M130 80v50M340 80v50',
                            '#80A29A', 5)
                     + tone('M-580 30Q0 250 620 -10V240H-580Z', '#4E7880', .35) + stroke(s.PATH, '#3F6268', 116) + stroke(s.PATH, SLIME, 106)
                     + stroke(s.PATH, '#7F866E', 96) + stroke(s.PATH, STONE, 88) + stroke(s.PATH, JOINT, 88, ' stroke-dasharray="5 36"')))
    tower = lambda h: (f'M-44 30V{-h}H44V30Z', f'M-50 {-h}H50V{-h - 22}H-50Z')
    def chimney(x, y, h, scale):
        body, top = tower(h)
        return s.put(x, y, s.solid(body, BRICK, stroke(''.join(f'M-44 {v}h88' for v in range(-h + 26, 30, 26))
                    + ''.join(f'M{-16 + i % 2 * 32} {v}v26' for i, v in enumerate(range(-h, 30, 26))), BRICK[1], 6), (-18, 0))
                     + f'<path d="{top}" fill="{RUST[0]}"/>'
                       f'<path d="M-50 {-h}H10Q8 {-h + 44} -4 {-h + 10}Q-14 {-h + 60} -24 {-h + 12}Q-36 {-h + 36} -50 {-h}Z" fill="{SLIME}"/>',
                     scale)
    elbow = 'M410 40V-60Q410 -96 446 -96H520'
    s.layer('trees', chimney(-396, -64, 120, 1) + chimney(-298, -110, 90, .85) + stroke(elbow, INK, 54) + stroke(elbow, RUST[0], 38)
            + stroke('M400 30V-60Q400 -106 446 -106H510', RUST[2], 9) + '<path d="M512 -126H534V-66H512ZM380 16H440V36H380Z" fill="#8A4A44"/>'
            + s.put(-490, 14,
                    '<path d="M-40 -4Q-44 26 -12 28H20Q48 26 44 -12Q28 0 16 -6Q24 -42 -4 -46T-32 -22L-54 -14Z" fill="#FFD93B"/>'
                    '<path d="M-32 -26L-54 -18L-32 -12" fill="#FF9A3C"/><path d="M-14 -30h.1" stroke-width="13"/>',
                    .95))
    s.finish(door(s))


def sky():
    """The vault goes on for ever."""
    s = Sky(THEME, (0, '#22344A'), (.4, '#3F7078'), (.62, '#A8D070'))
    for i, (r, colour) in enumerate(((1060, '#2A4458'), (860, '#355A68'), (670, '#457480'), (490, '#5C9490'), (330, '#8CBF84'), (190, '#D8F0A0'))):
        s.add(tone(f'M{720 - r} 2200V1050A{r} {r} 0 0 1 {720 + r} 1050V2200Z', colour))
        if i < 4:
            s.add(stroke(''.join(f'M{720 + (r - 14) * math.cos(a):.0f} {1050 - (r - 14) * math.sin(a):.0f}'
                                 f'L{720 + (r - 130) * math.cos(a):.0f} {1050 - (r - 130) * math.sin(a):.0f}'
                                 for a in [k * math.pi / (12 - i) for k in range(1, 12 - i)]),
                         '#22344A', 7, ' opacity=".35"'))
    drip = lambda x, y, w, h: f'M{x} {y}q{w / 2:g} -40 {w} 0v{h}q{-w / 4:g} {w * .7:g} {-w / 2:g} 0q{-w / 4:g} {w * .4:g} {-w / 2:g} 0Z'
    s.add(''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="#8A4A44"/><circle cx="{x}" cy="{y}" r="{r - 26}" fill="#1C2A3C"/>'
                  + tone(drip(x - r + 34, y + 10, 2 * r - 68, h), SLIME)
                  for x, y, r, h in ((70, 860, 130, 300), (1380, 660, 140, 380), (1300, 1400, 100, 220))))
    s.hills(('M0 1780Q240 1730 480 1780T960 1780T1440 1780', '#D2EE7A'), ('M0 1830Q240 1780 480 1830T960 1830T1440 1830', SLIME),
            ('M0 1970Q330 1890 700 1960T1440 1940', '#7FB84E'), ('M0 2150Q420 2070 820 2140T1440 2110', '#4F8A54'),
            ('M0 2430Q500 2350 900 2410T1440 2390', '#356660'))
    s.add(stroke('M200 1880h.1M430 1920h.1M980 1890h.1M1210 1920h.1M700 1870h.1M330 2030h.1M1100 2050h.1', '#E6F9B4', 34, ROUND))
    s.finish()
