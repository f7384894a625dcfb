"""The nine ordinary Sleepless."""
from kit import INK, tube
from monsters import BLUE, CREAM, FUR, GREEN, ICE, MOUTH, PINK, STEEL, VIOLET, WHITE, Monster, lids, line, puff


def draw():
    for monster in (dozer, runner, duvet, mattress, socket, shiver, syrup, bunk, teddy):
        monster()


def dozer():
    """Nightcap, striped pyjamas, arms stretched out."""
    s = Monster()
    skin, shade = VIOLET
    band, cap = '#58B4C8', ('#F2705E', '#C2405A')
    s.part('arm-far', '8 -8', tube('M8 -10L42 -14', CREAM, 8)
           + f'<path d="M43 -20Q54 -20 53 -9Q52 0 45 -4Q41 -10 43 -20Z" fill="{shade}"/>')
    s.part('leg-back', '-8 18', f'<path d="M-20 12H-2V24Q8 24 8 31H-20Z" fill="{band}"/>')
    s.part('leg-front', '10 18', '<path d="M2 12H20V22Q33 21 33 31H2Z" fill="#F58CA8"/>'
           f'<path d="M22 22Q18 10 24 9Q28 12 26 22" fill="#F58CA8" stroke-width="3"/><circle cx="27" cy="26" r="1.6" fill="{INK}" stroke="none"/>')
    stripes = ''.join(f'M{x} -20V40' for x in range(-22, 34, 11))
    s.part('body', '2 18', s.cloth('M-12 -18H18C26 -4 27 10 25 20C14 24 -8 24 -20 20C-22 6 -20 -8 -12 -18Z', CREAM,
                                   f'<path d="{stripes}" stroke="{band}" stroke-width="5"/>', 'M-24 -24H-6Q-18 0 -6 28H-30Z'),
           shoot='4 -22')
    s.part('head', '4 -14',
           f'<ellipse cx="-24" cy="-36" rx="6.5" ry="8" fill="{shade}"/>\n' + s.round_head(-24, VIOLET)
           + '\n' + lids(6, 23, -39, skin)
           + f'<path d="M6 -24Q16 -30 26 -24Q28 -14 18 -14Q7 -14 6 -24Z" fill="{MOUTH}"/><path d="M12 -26v5h5v-6Z" fill="#FFF" stroke="none"/>\n'
           + s.solid('M-25 -48C-26 -68 -6 -82 10 -76C26 -72 34 -62 33 -50Q4 -62 -25 -48ZM-14 -66C-34 -76 -50 -64 -52 -46L-42 -42Q-38 -56 -22 -54Z',
                     cap,
                     '<path d="M4 -70Q16 -70 22 -62" stroke="#FFAD8E" stroke-width="4" fill="none"/>', (14, -4))
           + '\n' + line('M-25 -50Q4 -63 34 -51', WHITE, 4.5, 11) + f'<circle cx="-48" cy="-39" r="7.5" fill="{WHITE}"/>')
    s.eyes_shut(6, 23, -39, skin, pivot='4 -14', bubble=(34, -30, 6))
    s.part('arm-near', '-4 -6', tube('M-4 -6L34 -3', CREAM, 9.5) + f'<path d="M9 -8.5v7M22 -7.5v7" stroke="{band}" stroke-width="5"/>'
           f'<path d="M35 -11Q47 -11 47 1Q46 11 38 7Q33 0 35 -11Z" fill="{skin}"/>')
    s.save('monsters/dozer')


def runner():
    """Eye mask and trainers: he runs without looking."""
    s = Monster()
    skin, shade = BLUE
    shirt, mask = ('#3FAFA0', '#2A8084'), ('#F58CA8', '#CF5E86')
    s.part('arm-far', '10 -12', tube('M10 -12L30 -22L44 -14', shade, 6))
    s.part('leg-back', '-8 8', tube('M-6 8L-26 12L-40 2', shirt[0], 9) + f'<path d="M-46 -8L-36 -10L-34 8Q-42 12 -48 8Z" fill="{WHITE}"/>')
    s.part('leg-front', '6 8', tube('M6 8L26 10L24 22', shirt[0], 9)
           + f'<path d="M16 20H30Q42 22 42 31H16Z" fill="{WHITE}"/><path d="M30 24v6" stroke="#E4483C" stroke-width="3"/>')
    s.part('body', '0 10', s.solid('M-4 -24L24 -18C24 -4 18 8 10 16L-16 10C-18 -2 -14 -14 -4 -24Z', shirt,
                                   '<path d="M8 -12l3 5l6 -1l-4 5l3 5l-6 -2l-4 4l0 -6l-6 -3l6 -2Z" fill="#FFE9A8"/>'), shoot='6 -22')
    s.part('head', '12 -20',
           '<path d="M-8 -60L-30 -66L-20 -56L-38 -50L-22 -46L-32 -34L-8 -40Z" fill="#5B4A8C"/>\n'
           + s.solid('M-12 -44C-12 -62 2 -70 18 -69S46 -58 46 -42S34 -17 18 -17S-12 -28 -12 -44Z', BLUE, shift=(11, -6))
           + '\n' + s.solid('M-13 -56Q16 -70 44 -54L43 -44Q36 -40 30 -46Q24 -38 12 -42Q0 -46 -13 -44Z', mask, shift=(2, -7))
           + '\n<path d="M8 -53q4 4 9 1M27 -53q4 3 8 0" stroke="#FFF" stroke-width="3" fill="none"/>\n'
           '<circle cx="22" cy="-36" r="6.5" fill="#FFF3A0" stroke-width="3"/><circle cx="37" cy="-37" r="5" fill="#FFF3A0" stroke-width="3"/>'
           f'<path d="M24 -35h.1M38.5 -36h.1" stroke-width="4.5"/><path d="M12 -27Q24 -22 40 -28Q38 -17 26 -18Q16 -18 12 -27Z" fill="{MOUTH}"/>'
           '<path d="M15 -23C6 -20 4 -12 -8 -14C-2 -6 14 -8 22 -20Z" fill="#E8566A" stroke-width="3"/>')
    s.eyes_shut(22, 37, -36, skin, (6.5, 5), '12 -20', (47, -30, 5.5))
    s.part('arm-near', '0 -14', tube('M0 -14L-14 0L4 6', skin, 7) + line('M0 -15L-8 -6', shirt[0], 9, 16))
    s.save('monsters/runner')


def duvet():
    """Rolled into a quilt so thick that only a face and two feet stick out."""
    s = Monster()
    skin = BLUE[0]
    s.feet(BLUE, -16, 12, 22, 20)
    s.part('body', '0 24', s.solid(puff(0, -25, 51, 45, 10, 1.18, .3), ('#F2705E', '#C2405A'),
           '<path d="M-60 -46Q-30 -34 -6 -38M-62 -18Q-30 -6 2 -12M-50 8Q-20 22 14 14M-32 -76Q-46 -40 -42 26M-8 -80Q-20 -40 -12 30M28 -12Q44 -8 62 -14'
           'M34 12Q46 14 60 8" '
           'fill="none" stroke="#FFC9A8" stroke-width="3" stroke-dasharray="6 5"/>'
           + f'<g stroke="{INK}">{line("M-4 -84Q-14 -40 10 -16T30 40", CREAM, 10, 17)}</g>', (16, -8)), shoot='0 -26')
    s.part('head', '16 -40',
           '<path d="M6 -70Q0 -84 8 -88M16 -72Q16 -88 24 -88M26 -70Q32 -80 38 -78" fill="none"/>\n'
           + s.solid('M-6 -48C-6 -64 4 -72 19 -72S44 -64 44 -47S34 -24 19 -24S-6 -32 -6 -48Z', BLUE, shift=(10, -5))
           + '\n' + lids(10, 28, -50, skin) + '<path d="M14 -34q7 -5 14 0" fill="none" stroke-width="3"/>\n'
           + line('M-8 -44Q-6 -20 20 -20T46 -42', CREAM, 8.5, 15))
    s.eyes_shut(10, 28, -50, skin, pivot='16 -40', bubble=(38, -40, 6))
    s.save('monsters/duvet')


def mattress():
    """Strapped into one."""
    s = Monster()
    skin = GREEN[0]
    s.part('leg-back', '-14 20', f'<path d="M-28 14H-8V31H-30Q-30 24 -28 24Z" fill="{GREEN[1]}"/>')
    s.part('leg-front', '14 20', f'<path d="M6 14H24V23Q34 23 34 31H6Z" fill="{skin}"/>')
    s.part('head', '4 -46',
           s.solid('M-18 -66C-18 -82 -6 -90 6 -90S30 -82 30 -66V-40H-18Z', GREEN, shift=(10, 0)) + '\n' + lids(4, 19, -68, skin, (7, 6))
           + '<path d="M-3 -90Q-7 -101 -14 -99M5 -91Q5 -102 -2 -105M13 -90Q17 -101 11 -104" fill="none"/>')
    s.eyes_shut(4, 19, -68, skin, (7, 6), '4 -46')
    s.part('body', '2 20',
           s.cloth('M-38 -48Q-39 -58 -28 -57Q2 -61 32 -57Q43 -58 42 -48Q45 -16 42 12Q43 22 32 21Q2 25 -28 21Q-39 22 -38 12Q-42 -16 -38 -48Z', CREAM,
           '<path d="M-60 -62L40 38M-36 -72L64 28M-12 -82L60 -10M-84 -52L20 52M60 -72L-40 28M36 -82L-64 18M84 -62L-20 42M12 -92'
           'L-50 -30" stroke="#F2A3B4" stroke-width="3.5"/>',
           'M-50 -66H-26Q-34 -16 -24 34H-50Z')
           + '\n<path d="M-31 -47Q2 -51 35 -47Q38 -16 35 11Q2 15 -31 11Q-35 -16 -31 -47Z" fill="none" stroke="#E07A92" stroke-width="3"/>'
           + line('M-40 -18Q2 -10 43 -18', '#4F86D8', 5.5, 12) + '<path d="M12 -21h14v13h-14Z" fill="#FFC83D" stroke-width="3"/>', shoot='2 -26')
    s.part('arm-near', '38 -18', f'<path d="M36 -24Q52 -26 52 -14T38 -4Q32 -12 36 -24Z" fill="{skin}"/>')
    s.save('monsters/mattress')


def socket():
    """An electric blanket, still switched on, its cable trailing behind."""
    s = Monster()
    skin = GREEN[0]
    blanket, wire = ('#5662C8', '#3A3F93'), '#FFD93B'
    s.part('tail', '-24 14', tube('M-22 10Q-40 2 -44 16T-58 18', '#F5F0FF', 3.4, 3)
           + f'<path d="M-60 14h-7M-60 22h-7" stroke="{STEEL}"/><path d="M-60 9H-51Q-46 18 -51 27H-60Z" fill="{CREAM}" stroke-width="3"/>')
    s.feet(GREEN, -8, 10, 20, 18)
    s.part('body', '0 20', s.solid('M-12 -20H18C30 0 34 14 36 22Q26 28 18 22Q8 29 -2 23Q-12 29 -20 22Q-28 26 -32 20C-26 4 -22 -10 -12 -20Z', blanket,
           f'<path d="M-24 4l8 -7l9 8l9 -8l9 8l9 -8l12 9M-28 16l9 -7l10 8l10 -8l10 8l10 -8l14 9" fill="none" stroke="{wire}" stroke-width="3.2"/>',
           (13, 0))
           + f'\n<path d="M18 -4h13q4 8 3 17h-16Z" fill="{CREAM}" stroke-width="3"/><circle cx="25" cy="5" r="3.4" fill="#F2505E" stroke="none"/>',
           shoot='4 -22')
    s.part('head', '4 -16',
           '<path d="M-18 -40L-40 -44L-26 -53L-42 -66L-23 -67L-28 -86L-10 -76L-4 -98L8 -77L20 -94L24 -74L40 -80L30 -58Z" fill="#5B4A8C"/>\n'
           + s.round_head(-24, GREEN, -67) + '\n' + lids(5, 24, -41, skin, (10, 8))
           + '<path d="M4 -27l5 4l5 -4l5 4l5 -4l5 4" fill="none" stroke-width="3.4"/>')
    s.eyes_shut(5, 24, -41, skin, (10, 8), '4 -16', (35, -30, 6))
    s.part('collar', '4 -10', s.solid('M-14 -14Q4 -18 22 -14Q27 -6 21 -3Q4 2 -15 -3Q-20 -8 -14 -14Z', blanket, shift=(10, 0)))
    s.save('monsters/socket')


def shiver():
    """Cold to the bone, clutching a hot-water bottle."""
    s = Monster()
    skin = ICE[0]
    scarf = '#FF9A4C', '#D9663A'
    s.part('tail', '-14 -16', s.solid('M-12 -22Q-32 -30 -44 -18T-62 -14L-58 2Q-46 4 -38 -6T-12 -8Z', scarf,
           f'<path d="M-34 -34l-6 40M-52 -30l-4 40" stroke="{CREAM}" stroke-width="6"/>', (0, -4))
           + '<path d="M-61 -12l-5 2M-60 -6l-5 2M-58 0l-5 3" stroke-width="3"/>')
    s.feet(ICE, -6, 10, 20, 18)
    s.part('body', '2 20', s.solid('M-12 -18H18C26 -4 26 10 24 21C14 25 -8 25 -18 21C-21 6 -20 -8 -12 -18Z', ('#E9F4FF', '#A9C4E8'),
           '<path d="M-8 8h.1M0 16h.1M18 17h.1" stroke="#6CCBF2" stroke-width="5"/>'), shoot='4 -24')
    s.part('head', '4 -14', s.round_head(-24, ICE, -64) + '\n' + lids(6, 23, -38, skin)
           + '<rect x="9" y="-28" width="17" height="9" rx="4" fill="#FFF" stroke-width="2.8"/>'
             '<path d="M10 -24l3 2l3 -3l3 3l3 -3l3 2" fill="none" stroke-width="2.4"/>\n'
           + s.solid('M-27 -46C-28 -70 -8 -79 6 -79S38 -68 35 -46L26 -44Q4 -56 -14 -46L-18 -22Q-28 -22 -29 -32Z', ('#7A6AD0', '#564AA4'),
                     '<path d="M-22 -64l8 7l8 -7l8 7l8 -7l8 7l8 -7l8 7" fill="none" stroke="#FFF" stroke-width="3.4"/>', (13, -4))
           + f'\n<path d="{puff(5, -86, 9, 9, 7, 1.25)}" fill="{WHITE}"/>')
    s.eyes_shut(6, 23, -38, skin, pivot='4 -14')
    s.part('scarf', '4 -14', s.solid('M-20 -24Q4 -12 31 -25Q37 -14 31 -8Q6 4 -18 -7Q-26 -14 -20 -24Z', scarf,
           f'<path d="M-6 -22l-3 24M12 -24l2 24M26 -28l6 24" stroke="{CREAM}" stroke-width="6"/>', (12, 0)), parent='head')
    s.part('prop', '16 4', s.solid('M8 -8Q8 -12 12 -12H28Q32 -12 32 -8L34 14Q34 20 28 20H12Q6 20 6 14Z', ('#F2505E', '#B8304E'),
           '<path d="M15 -6V14M21 -6V14M27 -6V14" stroke="#FF9AA0" stroke-width="2.6"/>', (7, 0))
           + f'<path d="M16 -12v-6h8v6Z" fill="{CREAM}" stroke-width="3"/>')
    s.part('arm-near', '-6 -4', tube('M-6 -2Q0 10 12 8', '#E9F4FF', 9) + f'<path d="M12 2Q22 0 23 8T14 15Q8 10 12 2Z" fill="{skin}"/>')
    s.save('monsters/shiver')


def syrup():
    """Never without the cough mixture: what poisons others does this one good."""
    s = Monster()
    skin = PINK[0]
    gown, juice = ('#4FA36A', '#2F7A5A'), '#8FD047'
    s.part('prop', '30 28', s.solid('M24 -12V-22H38V-12Q50 -8 50 4V24Q50 31 43 31H19Q12 31 12 24V4Q12 -8 24 -12Z', ('#A8553C', '#7A3440'),
           '<path d="M44 -2V10" stroke="#F0A868" stroke-width="4"/>', (4, -14))
           + f'<path d="M23 -30h16v9h-16Z" fill="#EDB374"/><path d="M13 4H49V21H13Z" fill="{CREAM}" stroke-width="3"/>'
             '<path d="M31 6.5v12M25 12.5h12" stroke="#6FBF3A" stroke-width="5" stroke-linecap="butt"/>')
    s.feet(('#F58CA8', '#CF5E86'), -14, 2, 20, 18)
    s.part('body', '-4 20', s.solid('M-18 -18H12C18 -4 19 10 17 21C6 25 -16 25 -26 21C-28 6 -26 -8 -18 -18Z', gown,
           '<path d="M8 -22L2 -4L6 26" stroke="#BFE8A0" stroke-width="4" fill="none"/>', (11, 0)), shoot='-2 -24')
    s.part('head', '-2 -14', s.round_head(-30, PINK, -64) + '\n' + lids(0, 17, -38, skin)
           + f'<path d="M-2 -22Q8 -30 20 -23Q20 -13 10 -13Q0 -13 -2 -22Z" fill="{juice}"/>'
             f'<path d="M2 -20Q9 -25 16 -21Q15 -16 9 -16Q4 -16 2 -20Z" fill="{MOUTH}" stroke="none"/>\n'
           + s.solid('M-8 -78Q-18 -84 -14 -90H2Q6 -84 -2 -78Q24 -78 27 -60Q28 -52 18 -52Q-4 -60 -26 -50Q-36 -50 -33 -60Q-28 -78 -8 -78Z',
                     ('#7CC4F0', '#4C8AD0'),
                     '<path d="M6 -70Q16 -68 19 -61" fill="none" stroke="#D9F4FF" stroke-width="4"/>', (12, -3))
                     + '<path d="M-13 -79h10" stroke-width="4"/>')
    s.eyes_shut(0, 17, -38, skin, pivot='-2 -14', bubble=(26, -28, 6))
    s.part('arm-near', '-16 -6', tube('M-14 -4Q-34 -2 -38 -20', gown[0], 10)
           + f'<path d="M-46 -26Q-42 -36 -34 -32Q-26 -28 -30 -20Q-38 -14 -46 -26Z" fill="{skin}"/>')
    s.part('weapon', '-38 -26', tube('M-38 -24L-46 -66', STEEL, 4, 3.2)
           + f'<g transform="rotate(-10 -49 -78)"><ellipse cx="-49" cy="-78" rx="11" ry="15" fill="{STEEL}"/>'
             f'<ellipse cx="-49" cy="-79" rx="6.5" ry="10" fill="{juice}" stroke-width="2.6"/></g>'
           f'<path d="M-58 -72q-5 10 -1 13q4 -2 1 -13Z" fill="{juice}" stroke-width="2.6"/>', parent='arm-near')
    s.save('monsters/syrup')


def bunk():
    """Two little ones in one long dressing gown: they come apart when it falls."""
    s = Monster('-70 -150 140 190')
    gown, night = ('#7A5BC8', '#55399A'), '#33205A'
    s.part('arm-far', '12 -44', tube('M12 -46L38 -48', gown[1], 12) + f'<path d="M38 -56Q52 -44 44 -36L36 -40Z" fill="{gown[1]}"/>')
    s.feet(FUR, -8, 10, 20, 20)
    s.part('body', '2 20', s.solid('M-10 -58H18C28 -40 32 0 30 21C18 27 -12 27 -24 21C-28 -2 -22 -42 -10 -58Z', gown,
           '<path d="M-40 -36H50M-40 -14H50M-40 8H50M-14 -70V40M22 -70V40" stroke="#F58CA8" stroke-width="3"/>', (13, 0))
           + f'\n<path d="M8 -58Q-18 -12 8 25H16Q34 -12 12 -58Z" fill="{night}"/>'
           + s.solid('M-4 -12Q-4 -28 11 -28Q27 -28 27 -12Q26 6 11 6Q-4 5 -4 -12Z', GREEN)
           + lids(6, 19, -14, GREEN[0], (6.5, 5.4)) + '<path d="M8 -1q5 -3 10 0" fill="none" stroke-width="2.8"/>'
           + line('M10 -55h.1M12 14h.1', '#FFC83D', 4.5, 10), shoot='2 -40')
    s.part('head', '6 -52',
           s.solid('M-22 -74C-24 -90 -14 -98 -12 -100C-26 -110 -28 -126 -20 -128S-2 -114 0 -104H10C12 -114 26 -130 34 -126S34 -108 22 -101'
                   'C32 -96 36 -86 35 -74C34 -56 22 -49 6 -49S-20 -56 -22 -74Z',
                   FUR,
                   '<path d="M-18 -118l10 12M28 -117l-8 10" stroke="#F58CA8" stroke-width="6"/>')
           + '\n' + s.solid('M-10 -74C-10 -86 0 -91 12 -91S33 -86 33 -73S24 -55 11 -55S-10 -62 -10 -74Z', PINK)
           + '\n' + lids(5, 21, -74, PINK[0], (7, 5.5)) + '<path d="M10 -61q5 3 10 -1" fill="none" stroke-width="3"/>')
    s.eyes_shut(5, 21, -74, PINK[0], (7, 5.5), '6 -52', (30, -66, 5.5))
    s.part('arm-near', '-4 -42', tube('M-4 -44L32 -40', gown[0], 13) + f'<path d="M32 -48Q48 -34 40 -24L30 -32Z" fill="{gown[0]}"/>')
    s.save('monsters/bunk')


def teddy():
    """A child in a rabbit suit with a plush bear."""
    s = Monster()
    skin, fur = PINK[0], '#B5713F'
    s.part('prop', '-18 4',
           f'<path d="M-38 6a5 5 0 1 1 8 -5M-20 0a5 5 0 1 1 6 7" fill="{fur}" stroke-width="3"/><circle cx="-27" cy="10" r="11" fill="{fur}"/>'
           f'<path d="M-36 20Q-27 16 -18 20V31H-36Z" fill="{fur}"/>'
           '<path d="M-31 9h.1M-23 9h.1" stroke-width="3.8"/><path d="M-31 15l4 -2l4 2" fill="none" stroke-width="2.4"/>')
    s.part('leg-back', '-4 22', f'<path d="M-10 16H4V31H-12Z" fill="{FUR[1]}"/>')
    s.part('leg-front', '12 22', f'<path d="M6 16H20V24Q26 25 26 31H6Z" fill="{FUR[0]}"/>')
    s.part('body', '6 22', s.solid('M-6 -8H18C24 4 25 14 23 23C12 26 0 26 -10 23C-12 12 -11 2 -6 -8Z', FUR,
            '<ellipse cx="14" cy="12" rx="8" ry="9" fill="#FFF0B8"/>', (8, 0)), shoot='6 -16')
    s.part('head', '6 -6',
           s.solid('M-22 -28C-24 -44 -14 -52 -12 -54C-22 -68 -20 -82 -12 -82S0 -68 0 -58H10C10 -68 14 -82 22 -82S28 -66 22 -55C32 -50 36 -40 35 -28'
                   'C34 -10 22 -3 6 -3S-20 -10 -22 -28Z',
                   FUR,
                   '<path d="M-11 -75v14M19 -75v14" stroke="#F58CA8" stroke-width="6"/>')
           + '\n' + s.solid('M-10 -28C-10 -40 0 -45 12 -45S33 -40 33 -27S24 -9 11 -9S-10 -16 -10 -28Z', PINK)
           + '\n' + lids(5, 21, -28, skin, (7, 5.5)) + f'<ellipse cx="15" cy="-15" rx="4" ry="4.5" fill="{MOUTH}" stroke-width="3"/>')
    s.eyes_shut(5, 21, -28, skin, (7, 5.5), '6 -6', (30, -20, 5.5))
    s.part('arm-near', '4 0', tube('M2 2L-12 10', FUR[0], 7))
    s.save('monsters/teddy')
