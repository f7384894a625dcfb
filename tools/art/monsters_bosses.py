"""The six bosses: twice as high as the others, crowned with bed springs."""
import math

from kit import INK, move, tube
from monsters import BLUE, CREAM, FUR, GOLD, GREEN, MOUTH, PINK, PLUM, STEEL, WHITE, Monster, lids, line, patches, puff, springs

BOX = '-130 -230 260 270'


def draw():
    for boss in (alarm_clock, nanny, quilt_king, weathercock, bath_baron, double_bed):
        boss()


def paw(x, y, colour, size=1.0):
    """A mitten of a hand."""
    return move(x, y, f'<path d="M-13 1q1 -13 14 -11t13 12t-13 13t-14 -14Z" fill="{colour}"/>', size)


def alarm_clock():
    """Bells for ears, hands for eyebrows. While he races, `ring` shows."""
    s = Monster('-140 -230 280 270')
    skin = PLUM[0]
    bell = ('M-33 2C-34 -38 34 -38 33 2Q0 10 -33 2Z', GOLD, '<path d="M6 -22Q18 -18 21 -8" stroke="#FFF3B0" stroke-width="5" fill="none"/>', (12, -4))
    s.part('arm-far', '34 -34', tube('M30 -36Q58 -40 66 -22', '#C9D6F8', 15) + paw(70, -14, PLUM[1]))
    s.part('leg-back', '-20 10', '<path d="M-40 2H-6V31H-42Z" fill="#4FA4C0"/>')
    s.part('leg-front', '20 10', '<path d="M2 2H38V15Q56 16 56 31H2Z" fill="#6FD0DC"/><path d="M45 18v5" stroke-width="3"/>')
    stripes = ''.join(f'M{x} -60V30' for x in range(-42, 60, 15))
    s.part('body', '0 14', s.cloth('M-26 -48H30C48 -30 52 -8 46 12C24 21 -20 21 -42 12C-48 -8 -44 -30 -26 -48Z', CREAM,
                                   f'<path d="{stripes}" stroke="#7E9BE0" stroke-width="7"/>', 'M-60 -60H-22Q-40 -20 -22 26H-60Z'), shoot='4 -70')
    s.part('bells', '4 -140', s.crown(5, -152, 54, 20)
           + ''.join('\n' + move(x, -138, '<path d="M0 8V-2" stroke-width="12"/>' + s.solid(*bell) + '<circle cy="-30" r="5" fill="#FFF3B0"/>',
                                 turn=a)
                     for x, a in ((-56, -44), (66, 44))), parent='head')
    ticks = ''.join(f'M{5 + 49 * math.cos(a):.1f} {-92 + 49 * math.sin(a):.1f}L{5 + 42 * math.cos(a):.1f} {-92 + 42 * math.sin(a):.1f}'
                    for a in [i * math.pi / 6 for i in range(12)])
    s.part('head', '4 -40',
           s.solid('M5 -160A68 68 0 0 1 5 -24A68 68 0 0 1 5 -160Z', ('#E8566A', '#A83058'),
                   '<path d="M40 -144Q60 -128 65 -104" stroke="#FF9AA0" stroke-width="6" fill="none"/>', (12, -7))
           + '\n' + s.solid('M5 -147A55 55 0 0 1 5 -37A55 55 0 0 1 5 -147Z', (CREAM, '#DCCDE0'),
                            f'<path d="{ticks}" stroke="{INK}" stroke-width="4"/>', (11, -6))
           + '\n' + lids(-6, 28, -94, skin, (13, 10.5), 3)
           + f'<path d="M10 -104L-24 -121L-14 -106ZM12 -104L38 -124L33 -108Z" fill="{INK}"/><circle cx="11" cy="-103" r="5" fill="#E8566A"/>'
           f'<path d="M-12 -70Q12 -80 36 -71Q36 -52 13 -52Q-10 -52 -12 -70Z" fill="{MOUTH}"/>'
           '<path d="M-4 -73L1 -62L8 -75ZM20 -75L25 -64L31 -73Z" fill="#FFF" stroke-width="2.4"/>')
    s.eyes_shut(-6, 28, -94, skin, (13, 10.5), '4 -40', (46, -74, 10))
    s.part('ring', '4 -140', line('M-100 -176Q-114 -160 -115 -140M-84 -196Q-92 -192 -100 -184M110 -176Q124 -160 125 -140M94 -196Q102 -192 110 -184',
            '#FFD93B', 4.6, 11), parent='head', hidden=1)
    s.part('arm-near', '-26 -34', tube('M-24 -36Q-58 -36 -64 -12', CREAM, 17) + paw(-66, -4, skin, 1.1))
    s.save('monsters/boss-mad')


def nanny():
    """As round as she is strict, and the pram is full."""
    s = Monster('-140 -230 290 270')
    skin = PINK[0]
    dress, red = ('#4E8FD8', '#3563A8'), ('#E8566A', '#A83058')
    s.part('arm-far', '-10 -76', tube('M-14 -74Q20 -74 34 -60', dress[1], 16) + paw(38, -56, PINK[1], .9))
    s.part('leg-back', '-72 14', '<path d="M-92 6H-62V31H-92Z" fill="#5B4A8C"/>')
    s.part('leg-front', '-34 14', '<path d="M-50 6H-22V18Q-6 19 -6 31H-50Z" fill="#7A64B8"/>')
    s.part('body', '-52 14', s.solid('M-52 -104C-8 -104 22 -70 22 -34C22 0 -4 20 -52 20S-126 0 -126 -34C-126 -70 -96 -104 -52 -104Z', dress,
            shift=(20, -6))
           + '\n' + s.solid('M-34 -88Q-2 -76 12 -36Q8 -4 -16 8Q-52 16 -70 4Q-80 -40 -60 -86Z', (WHITE, '#CFC6E2'),
                            '<path d="M-62 -8Q-26 4 4 -14" fill="none" stroke="#F58CA8" stroke-width="4" stroke-dasharray="7 6"/>', (10, -4))
           + '\n<path d="M-26 -26q-9 -10 -15 -2t15 16q16 -8 13 -16t-13 2Z" fill="#F2505E" stroke-width="3"/>', shoot='-40 -76')
    s.part('head', '-46 -96',
           s.solid(puff(-48, -128, 49, 45, 13, 1.2, .1), (WHITE, '#CFC6E2'), shift=(9, -5))
           + '\n' + s.solid('M-80 -124C-80 -146 -62 -157 -42 -157S-4 -146 -4 -122S-22 -90 -42 -90S-80 -102 -80 -124Z', PINK,
                            '<circle cx="-54" cy="-106" r="8" fill="#F58CA8"/><circle cx="-9" cy="-107" r="7" fill="#F58CA8"/>', (12, -6))
           + '\n' + lids(-42, -15, -126, skin, (11, 9), 3)
           + '<path d="M-54 -142L-32 -138M-20 -138L-6 -143" stroke-width="5.6"/>'
             '<path d="M-38 -103Q-26 -112 -14 -103Q-16 -95 -26 -95T-38 -103Z" fill="#B8304E"/>\n'
           + s.crown(-46, -162, 62))
    s.eyes_shut(-42, -15, -126, skin, (11, 9), '-46 -96', (0, -112, 9))
    rabbit = (f'<path d="M-7 -6l-3 -24q6 -9 10 0l1 14h4l1 -14q5 -9 10 0l-3 24Z" fill="{FUR[0]}"/>'
              f'<path d="M-14 12q0 -18 17 -18t17 18Z" fill="{FUR[0]}"/>'
              f'<path d="M-7 12q1 -11 11 -11t11 11Z" fill="{skin}" stroke-width="2.8"/><path d="M1 8h.1M9 8h.1" stroke-width="4.4"/>')
    s.part('prop', '82 30',
           line('M24 -66Q34 -72 42 -60L54 -34', GOLD[0], 5, 12) + move(66, -62, rabbit, 1.05) + move(96, -57, rabbit, .95)
           + '\n' + s.solid('M44 -36H138Q136 8 92 8T44 -36Z', red,
                            f'<path d="M50 -25H132" stroke="{CREAM}" stroke-width="4" stroke-dasharray="7 6"/>', (14, -4))
           + '\n' + s.solid('M110 -36Q100 -76 122 -80Q146 -66 140 -36Z', red,
                            f'<path d="M119 -80Q112 -58 116 -34M131 -74Q126 -58 128 -34" stroke="{red[1]}" stroke-width="4" fill="none"/>', (0, 0))
           + '\n<path d="M70 4L64 16M112 4L118 16" stroke-width="6"/>')
    for name, x in (('wheel-back', 62), ('wheel-front', 120)):
        s.part(name, f'{x} 16', f'<circle cx="{x}" cy="16" r="14.5" fill="{CREAM}"/><path d="M{x - 11} 16h22M{x} 5v22" stroke="#A5886A"/>'
               f'<circle cx="{x}" cy="16" r="3.6" fill="{GOLD[0]}" stroke-width="2.6"/>', parent='prop')
    s.part('arm-near', '-66 -74', tube('M-64 -72Q-30 -46 16 -58', dress[0], 18)
           + f'<path d="M4 -66L6 -47" stroke="{WHITE}" stroke-width="8" stroke-linecap="butt"/>' + paw(26, -62, skin))
    s.save('monsters/boss-round')


def quilt_king():
    """He throws his pillow, and whoever catches it sleeps."""
    s = Monster(BOX)
    skin = PLUM[0]
    s.part('cape', '-10 -90',
           s.cloth('M-52 -104C-20 -116 20 -114 44 -104C66 -60 84 -16 88 24L72 31L54 22L36 31L18 24L-4 31L-26 24L-48 31L-70 23L-92 31L-108 20'
                   'C-106 -34 -84 -78 -52 -104Z',
                   '#E8566A',
           patches(-110, -112, 8, 6, 25, ('#E8566A', '#58B4C8', '#FFC83D', '#A478E2')), 'M-120 -120H-56Q-106 -50 -96 40H-120Z'))
    s.part('leg-back', '-24 16', '<path d="M-46 4H-8V31H-48Z" fill="#4A9CB4"/>')
    s.part('leg-front', '24 16', '<path d="M4 4H46V17Q62 18 62 31H4Z" fill="#58B4C8"/><path d="M52 19v5" stroke-width="3"/>')
    stripes = ''.join(f'M{x} -100Q{x * 1.5:.0f} -40 {x} 30' for x in (-40, -22, -4, 14, 32, 50))
    s.part('body', '0 16', s.cloth('M-30 -92H36C64 -70 72 -30 62 8C30 22 -20 22 -48 8C-58 -30 -52 -70 -30 -92Z', CREAM,
           f'<path d="{stripes}" stroke="#7E9BE0" stroke-width="7" fill="none"/>', 'M-70 -100H-20Q-48 -40 -20 30H-70Z')
           + '\n' + line('M10 -52h.1M14 -30h.1M14 -8h.1', GOLD[0], 5.5, 11), shoot='6 -70')
    s.part('head', '6 -88',
           f'<ellipse cx="-42" cy="-118" rx="10" ry="13" fill="{PLUM[1]}"/>\n'
           + s.solid('M-42 -126C-42 -152 -20 -164 8 -164S60 -150 60 -122C66 -100 50 -76 10 -76S-50 -96 -42 -126Z', PLUM, shift=(17, -9))
           + '\n' + lids(14, 42, -128, skin, (12, 9.5), 3)
           + '<path d="M0 -143L26 -137M37 -137L54 -143" stroke-width="6"/>'
           f'<path d="M6 -106Q26 -116 50 -107Q52 -90 30 -89Q10 -90 6 -106Z" fill="{MOUTH}"/>'
           '<path d="M14 -109L18 -99L25 -111ZM38 -110L42 -100L47 -108ZM22 -90L27 -98L32 -90Z" fill="#FFF" stroke-width="2.4"/>\n'
           + s.crown(8, -146, 98))
    s.eyes_shut(14, 42, -128, skin, (12, 9.5), '6 -88', (60, -112, 10))
    s.part('arm-near', '-30 -70', tube('M-30 -66Q-66 -70 -70 -104', CREAM, 18)
           + '<path d="M-62 -87L-74 -82M-55 -75L-64 -66M-41 -68.5L-44 -58.5" stroke="#7E9BE0" stroke-width="6" stroke-linecap="butt"/>')
    s.part('weapon', '-70 -112', s.solid('M-112 -178Q-76 -162 -38 -180Q-28 -148 -38 -118Q-76 -130 -112 -114Q-102 -146 -112 -178Z', ('#FFFDF4',
                '#D5CDE4'),
           '<path d="M-78 -164A15 15 0 1 0 -66 -143A13 13 0 0 1 -78 -164Z" fill="#7E9BE0"/>'
           '<path d="M-56 -156v.1M-52 -140v.1" stroke="#7E9BE0" stroke-width="6" stroke-linecap="round"/>',
           (6, -12)),
           parent='arm-near')
    s.part('hand', '-70 -112', paw(-71, -112, skin, 1.15), parent='arm-near')
    s.save('monsters/boss-disabler')


def weathercock():
    """Three hoods on springs for a comb, in the colours of shock, frost and poison. He thrives on that of the upright one."""
    s = Monster(BOX)
    suit = '#FF9A4C', '#D0593A'
    feathers = (('M-34 -40C-84 -60 -108 -100 -98 -146C-78 -150 -70 -128 -64 -104C-54 -84 -40 -70 -26 -62Z', ('#58A8E0', '#3B74BC')),
                ('M-34 -30C-84 -36 -116 -62 -120 -104C-100 -114 -88 -96 -78 -78C-64 -60 -46 -54 -28 -52Z', ('#46C0AE', '#2F8F8A')),
                ('M-34 -16C-74 -10 -110 -24 -124 -60C-108 -74 -94 -62 -82 -50C-66 -38 -48 -38 -28 -40Z', ('#F2705E', '#C23C56')))
    s.part('tail', '-36 -34', '\n'.join(s.solid(d, tones, shift=(9, -7)) for d, tones in feathers))
    for name, x, colour in (('leg-back', -16, '#DA9A2B'), ('leg-front', 14, GOLD[0])):
        s.part(name, f'{x} 0', tube(f'M{x} -8V22', colour, 7)
               + f'<path d="M{x - 12} 31q0 -11 12 -11h8q16 1 17 11Z" fill="#5662C8"/>'
                 f'<circle cx="{x + 19}" cy="21" r="5" fill="{WHITE}" stroke-width="3"/>')
    s.part('body', '0 0', s.solid('M-10 -104C26 -108 44 -74 46 -44C48 -12 26 6 0 6S-46 -8 -50 -40C-52 -70 -30 -100 -10 -104Z', suit,
           '<path d="M50 -90Q0 -60 14 10H60V-90Z" fill="#FFE3A8"/>'
           '<path d="M24 -54q5 7 10 0M18 -36q5 7 10 0M32 -36q5 7 10 0M22 -18q5 7 10 0" fill="none" stroke="#D98A4C" stroke-width="3"/>',
           (13, -4)),
           shoot='4 -70')
    s.part('arm-far', '34 -66', s.solid('M30 -74C54 -78 76 -68 88 -50Q80 -44 72 -46Q70 -36 60 -38Q54 -28 44 -34Q32 -46 30 -74Z', (suit[1], suit[1])))
    s.part('vane', '0 -96', line('M-60 -96H70', STEEL, 5, 12)
           + f'<path d="M66 -112L92 -96L66 -80Z" fill="{STEEL}"/><path d="M-78 -110H-58L-48 -96L-58 -82H-78L-68 -96Z" fill="#8C99AC"/>')
    s.part('head', '8 -96',
           s.solid('M-32 -122C-34 -148 -14 -160 10 -160S52 -148 52 -122S36 -86 10 -86S-30 -98 -32 -122Z', suit, shift=(13, -5))
           + '\n' + s.solid('M-14 -122C-14 -142 0 -149 18 -149S48 -140 48 -121S36 -94 17 -94S-14 -104 -14 -122Z', GREEN, shift=(10, -5))
           + '\n' + lids(7, 32, -126, GREEN[0], (10, 8), 3)
           + f'<path d="M-6 -140L16 -135M26 -135L42 -141" stroke-width="5"/><path d="M34 -116L60 -108L34 -99Q22 -107 34 -116Z" fill="{GOLD[0]}"/>'
             '<path d="M34 -107L52 -108" stroke-width="2.6"/>'
           '<path d="M27 -99q-2 14 6 17q8 -4 5 -16Z" fill="#E8566A"/>')
    s.eyes_shut(7, 32, -126, GREEN[0], (10, 8), '8 -96')
    hood = 'M-19 -22Q-20 -52 -2 -62Q14 -70 26 -58Q14 -54 17 -40Q20 -30 19 -22Q0 -14 -19 -22Z'
    for name, x, y, turn, tones in (('hood-call', 10, -158, 0, ('#8FD047', '#4B8F35')), ('hood-speed', -16, -152, -50, ('#FFD93B', '#D9861F')),
                                    ('hood-pillow', 36, -152, 50, ('#6CCBF2', '#2F7FC8'))):
        s.part(name, f'{x} {y}', move(x, y, springs([(0, 2)]) + '\n' + s.solid(hood, tones, shift=(9, -2))
               + line('M-19 -22Q0 -14 19 -22', WHITE, 4, 10.5) + f'<circle cx="27" cy="-56" r="6.5" fill="{WHITE}"/>', .95, turn), parent='head')
    s.part('arm-near', '-14 -66', s.solid('M-22 -78C4 -80 22 -66 26 -40Q18 -36 12 -40Q8 -28 -4 -32Q-12 -22 -24 -30Q-38 -50 -22 -78Z', ('#FFB25E',
                suit[1]), shift=(9, -4)))
    s.save('monsters/boss-switcher')


def bath_baron():
    """He takes his bath along, so nothing sticks to him for long."""
    s = Monster(BOX)
    skin = BLUE[0]
    for name, x, colour in (('leg-back', -42, GOLD[1]), ('leg-front', 36, GOLD[0])):
        s.part(name, f'{x} 4',
               f'<path d="M{x - 14} -6h26q-4 18 4 23q10 3 8 14H{x - 16}q-2 -17 2 -37Z" fill="{colour}"/>'
               f'<path d="M{x + 6} 31v-7M{x + 15} 31v-6" stroke-width="3"/>')
    s.part('arm-far', '30 -84', tube('M28 -82Q54 -80 60 -62', BLUE[1], 14) + paw(62, -60, BLUE[1]))
    s.part('head', '6 -84',
           s.solid('M-30 -92H38L46 -36H-38Z', BLUE,
                   '<path d="M14 -72q4 5 8 0M6 -64q4 5 8 0M22 -62q4 5 8 0" fill="none" stroke="#2A1A3A" stroke-width="2.6"/>', (14, 0))
           + '\n' + s.solid('M-36 -120C-36 -142 -16 -154 8 -154S52 -142 52 -116S36 -78 8 -78S-36 -94 -36 -120Z', BLUE, shift=(14, -7))
           + '\n' + lids(9, 36, -120, skin, (11, 9), 3)
           + line('M36 -133A13 13 0 0 1 36 -107A13 13 0 0 1 36 -133Z', GOLD[0], 3, 8)
           + f'<path d="M46 -111Q56 -96 46 -82" fill="none" stroke="{GOLD[0]}" stroke-width="2.6"/><path d="M-6 -136L18 -131" stroke-width="5.6"/>\n'
           + s.solid('M24 -104Q40 -110 50 -100Q62 -92 72 -106Q70 -84 52 -84Q34 -84 24 -92Q10 -82 -8 -84Q-30 -86 -28 -108Q-16 -94 -4 -100'
                     'Q10 -110 24 -104Z',
                     (WHITE, '#D5CDE4'), shift=(0, -8))
           + '\n' + s.solid(puff(5, -150, 42, 17, 9, 1.25), ('#F58CA8', '#CF5E86'),
                            '<path d="M4 -156h.1M26 -146h.1M-14 -143h.1" stroke="#FFF" stroke-width="7" stroke-linecap="round"/>', (12, -5))
           + '\n' + s.crown(6, -163, 52, 18))
    s.eyes_shut(9, 36, -120, skin, (11, 9), '6 -84', (58, -126, 9))
    s.part('body', '0 10',
           '<path d="M-78 -48Q-84 -64 -68 -66Q-64 -78 -50 -72Q-38 -82 -28 -70Q-14 -78 -4 -68Q10 -78 20 -68Q34 -80 44 -68Q60 -76 64 -62'
           'Q80 -62 76 -48Z" fill="#FFF"/>\n'
           + s.solid('M-84 -50H86Q84 12 44 12H-42Q-82 12 -84 -50Z', (WHITE, '#CFC6E2'),
                     '<path d="M62 -32Q60 -14 50 -4" fill="none" stroke="#FFF" stroke-width="6"/>', (18, -10))
           + '\n' + s.solid('M-87 -56H89A7.5 7.5 0 0 1 89 -41H-87A7.5 7.5 0 0 1 -87 -56Z', GOLD, shift=(3, -5))
           + '\n<path d="M30 -18q0 -10 -9 -10t-9 8q-10 -2 -16 4q4 12 18 12t16 -14Z" fill="#FFD93B" stroke-width="3"/>'
             '<path d="M30 -21l7 2l-7 3" fill="#FF9A3C" stroke-width="2.6"/><path d="M22 -22h.1" stroke-width="4"/>',
           shoot='6 -74')
    s.part('arm-near', '-26 -80', tube('M-24 -78Q-62 -74 -72 -100', skin, 17))
    bristles = ''.join(f'M{-112 + 10 * i} {-181 - 2 * i}l-4 -18' for i in range(5))
    s.part('weapon', '-74 -104', tube('M-71 -84L-88 -172', '#E39A58', 7) + line(bristles, CREAM, 4, 9)
           + s.solid('M-118 -164L-64 -174Q-58 -188 -70 -192L-110 -185Q-122 -180 -118 -164Z', ('#D98A4C', '#9A5234'), shift=(4, -6)),
           parent='arm-near')
    s.part('hand', '-74 -104', paw(-74, -104, skin, 1.1), parent='arm-near')
    s.save('monsters/boss-clean')


def double_bed():
    """Two heads, one blanket, no agreement. When it falls, each walks on alone."""
    s = Monster(BOX)
    wood = '#D98A4C', '#9A5234'
    s.part('leg-back', '-50 14', f'<path d="M-72 4H-36V31H-72Z" fill="{PLUM[1]}"/>')
    s.part('leg-front', '44 14', f'<path d="M26 4H60V17Q76 18 76 31H26Z" fill="{GREEN[0]}"/>')
    pillow = 'M{0} -126Q{1} -134 {2} -126Q{3} -90 {2} -52Q{1} -46 {0} -52Q{4} -90 {0} -126Z'
    s.part('board', '0 20', tube('M-86 24V-138M92 24V-138', wood[0], 13)
           + f'<circle cx="-86" cy="-148" r="10" fill="{GOLD[0]}"/><circle cx="92" cy="-148" r="10" fill="{GOLD[0]}"/>\n'
           + s.solid('M-80 -50V-132Q-54 -176 3 -176T86 -132V-50Z', wood,
                     '<path d="M-62 -128Q-42 -156 3 -156T68 -128" fill="none" stroke="#F0B27C" stroke-width="5"/>', (16, -6))
           + '\n' + s.solid(pillow.format(-76, -40, -6, 0, -82), ('#FFFDF4', '#D5CDE4'))
           + s.solid(pillow.format(12, 46, 82, 88, 6), ('#FFFDF4', '#D5CDE4')))
    s.part('head-far', '-38 -62', f'<ellipse cx="-68" cy="-86" rx="8" ry="10" fill="{PLUM[1]}"/>'
           + s.solid('M-68 -92C-68 -112 -56 -122 -38 -122S-8 -112 -8 -90S-20 -54 -38 -54S-68 -68 -68 -92Z', PLUM, shift=(11, -6))
           + '<path d="M-52 -92q8 7 15 0M-28 -92q6 6 12 0" fill="none" stroke-width="4"/>'
             f'<path d="M-36 -74Q-24 -82 -13 -74Q-12 -62 -24 -62T-36 -74Z" fill="{MOUTH}"/>\n'
           + s.crown(-37, -116, 46, 18, 2))
    s.part('head', '46 -62', s.solid('M14 -92C14 -114 28 -124 48 -124S80 -114 80 -90S66 -54 46 -54S14 -68 14 -92Z', GREEN, shift=(11, -6))
           + '\n' + lids(42, 66, -94, GREEN[0], (10.5, 8.5), 3)
           + '<path d="M28 -110L50 -105M60 -105L75 -110" stroke-width="5"/>'
             '<path d="M42 -71Q56 -80 70 -71M46 -73l3 6l4 -8M60 -76l4 7l3 -5" fill="none" stroke-width="3.4"/>\n'
           + s.crown(47, -118, 48, 18, 2))
    s.eyes_shut(42, 66, -94, GREEN[0], (10.5, 8.5), '46 -62')
    s.part('body', '0 16', s.cloth('M-88 -44Q3 -54 94 -44Q100 -10 94 20Q74 26 54 19Q28 27 3 20Q-22 27 -48 19Q-68 26 -88 20Q-94 -10 -88 -44Z', CREAM,
           patches(-94, -48, 7, 3, 28), 'M-104 -60H-62Q-76 -10 -62 34H-104Z') + '\n' + line('M-89 -46Q3 -57 95 -46', WHITE, 10, 17), shoot='4 -74')
    s.part('arm-far', '-58 -46', paw(-56, -46, PLUM[0]))
    s.part('arm-near', '64 -46', paw(62, -47, GREEN[0]))
    s.save('monsters/boss-split')
