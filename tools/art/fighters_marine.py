"""Marine: all chest and jaw, with a gull that guards the ammunition."""
from fighters import TAN, Fighter, eyes, face, fist, nose
from kit import INK, move, tube

STEEL = '#9AA7BA'
CRATES = {1: ('#D9A868', '#B07F45'), 2: ('#8A9A58', '#6C7B45'), 3: ('#67748A', '#4C576C'), 4: ('#F2705E', '#C2405A')}
VEST = {1: None, 2: '#5F7F4A', 3: '#55753F', 4: '#2F4FA0'}


def draw():
    for tier in 1, 2, 3, 4:
        marine(tier)


def marine(tier):
    s = Fighter('tall-left', tier)
    crate, shade = CRATES[tier]
    s.part('prop', '100 -58',
           s.shape('crate', 'M66 -94H136V-60H66Z', crate, f'<path d="M60 -74H140V-50H60Z" fill="{shade}"/>')
           + '<path d="M66 -94H136M88 -94V-60M114 -94V-60" stroke-width="3" fill="none"/>'
             '<path d="M101 -87V-71M94 -79Q95 -71 101 -71T108 -79M97 -83H105" stroke="#FFF4D6" stroke-width="3" fill="none"/>\n' + gull(tier))

    stripes = ''.join(f'<path d="M-50 {y}Q2 {y + 9} 52 {y}" stroke="#3A66B8" stroke-width="6" fill="none"/>' for y in range(-62, 8, 13))
    vest = VEST[tier] and (f'<path d="M-50 -80H-15Q-12 -50 -8 -40H16Q22 -56 22 -80H56V20H-50Z" fill="{VEST[tier]}"/>'
                           f'<path d="M-50 -8H56V2H-50Z" fill="{"#FFC83D" if tier == 4 else "#3E5530"}"/>') or ''
    s.part('body', '2 46',
           '<path d="M-21 4H27L28 38H8L4 24L0 38H-21Z" fill="#2F4A86"/>'
           f'<path d="M-32 46Q-31 33 -19 33H1V46ZM6 46V33H20Q33 34 34 46Z" fill="{"#FFF4D6" if tier == 4 else "#6B4636"}"/>\n'
           + s.shape('chest', 'M-30 -68C-12 -74 18 -74 35 -68C47 -50 42 -14 32 10C14 15 -10 15 -25 10C-37 -14 -41 -50 -30 -68Z', '#FFF9EC',
                     stripes + vest + f'<path d="M26 -80Q36 -30 14 18H56V-80Z" fill="{INK}" opacity=".2"/>'), counter='4 20')
    s.part('head', '4 -66', move(3, -100, head(s) + move(0, -3 if tier == 4 else 0, HATS[tier](s))))

    top, muzzle = GUNS[tier]
    sleeve = '#2F4FA0' if tier == 4 else '#FFF9EC'
    s.part('arm', '6 -52', tube('M-27 -56Q-42 -42 -33 -24M35 -58Q48 -34 22 -20', TAN[0], 11)
           + f'<path d="M-26 -58L-33 -49M35 -60L39 -48" stroke-width="21"/><path d="M-26 -58L-32 -50M35 -60L38 -49" stroke="{sleeve}" stroke-width="14"/>'
           + ('' if tier < 4 else '<path d="M-38 -64Q-27 -75 -16 -66L-20 -58Q-28 -62 -38 -54ZM25 -67Q38 -75 47 -62L45 -53Q37 -61 28 -58Z" fill="#FFC83D" stroke-width="3"/>'), aim=180)
    s.part('weapon', '14 -34', top(s), parent='arm', muzzle=muzzle)
    low = {1: -24, 2: -23, 3: -16, 4: -13}[tier]
    s.part('hand', '6 -52', fist(-27, low, 9.5, TAN[0]) + fist(19, low, 9.5, TAN[0]), parent='arm')
    s.save('Marine')


def head(s):
    return (face(s, 'jaw', TAN, '<path d="M-40 -24H40V-12Q0 -20 -40 -11Z" fill="#D08A62"/>'
                 '<path d="M-36 12Q-24 20 -20 11Q-4 5 12 11Q22 14 32 -4H50V42H-40Z" fill="#9A6B5C" opacity=".55"/>')
            + eyes(-14, 5, -3, 7.4, 'grim', TAN)
            + nose(-8, 6, 4.5, *TAN)
            + '<path d="M-21 17Q-6 20 12 14Q13 25 2 26H-13Q-21 25 -21 17Z" fill="#FFF" stroke-width="2.8"/><path d="M-13 18v7M-4 18v8M5 17v8" stroke-width="2.4"/>')


def sailor_hat(s):
    return (s.shape('hat', 'M-33 -18C-46 -35 -24 -53 2 -53S51 -37 40 -18Q2 -31 -33 -18Z', '#FFF9EC', '<path d="M16 -57Q30 -38 22 -12H56V-57Z" fill="#D9D3DE"/>')
            + tube('M-30 -16Q2 -29 36 -16', '#3A66B8', 6, 3.4) + '<path d="M36 -13L48 -1L41 1L40 9L32 -4Z" fill="#3A66B8" stroke-width="3"/>')


def beret(s):
    return (s.shape('hat', 'M-31 -13C-33 -31 -21 -43 4 -47C23 -50 42 -42 46 -32C45 -22 41 -20 34 -17Q2 -27 -31 -13Z', '#D8434E', '<path d="M16 -57Q36 -34 26 -2H66V-57Z" fill="#A62C44"/>')
            + tube('M-30 -14Q2 -26 35 -16', '#6B4636', 2.4, 2.8) + '<circle cx="-12" cy="-29" r="6" fill="#FFC83D" stroke-width="3"/>')


def helmet(s):
    return (s.shape('hat', 'M-37 -10C-40 -38 -22 -53 2 -53S43 -38 42 -9C34 -8 32 -14 26 -15Q0 -23 -24 -15Q-32 -8 -37 -10Z', '#7E9A52',
                    '<path d="M18 -57Q36 -34 26 -2H66V-57Z" fill="#5A7440"/><path d="M-30 -24L-12 -30L-16 -14ZM-2 -48L16 -42L2 -34Z" fill="#5A7440"/><path d="M-28 -28Q-23 -42 -11 -46" stroke="#B5CC84" stroke-width="4.5" fill="none"/>')
            + '<path d="M-34 -24Q2 -36 39 -23" fill="none" stroke-width="3"/><path d="M20 -30Q17 -52 34 -61Q43 -44 26 -30ZM27 -28Q35 -44 48 -42Q49 -25 29 -24Z" fill="#8CCB5E" stroke-width="3"/>')


def captains_cap(s):
    return (s.shape('hat', 'M-38 -16C-49 -28 -36 -36 -25 -49Q2 -60 31 -49C42 -36 53 -28 43 -15Q2 -28 -38 -16Z', '#FFF9EC', '<path d="M16 -67Q36 -38 24 -8H66V-67Z" fill="#D9D3DE"/>')
            + tube('M-32 -15Q2 -27 36 -14', '#FFC83D', 7, 3.5)
            + '<path d="M-40 -12Q-18 -20 4 -18Q-2 -6 -22 -5Q-36 -5 -40 -12Z" fill="#2F4FA0" stroke-width="3"/><path d="M-8 -48v14M-15 -41Q-15 -32 -8 -32T-1 -41M-12 -45h8" stroke="#DA7C2B" stroke-width="3.5" fill="none"/>')


HATS = {1: sailor_hat, 2: beret, 3: helmet, 4: captains_cap}


def rifle(s):
    return (tube('M-54 -36H-20', STEEL, 7, 3.2) + '<path d="M-52 -43v-5" stroke-width="5"/>'
            + s.shape('gun', 'M-38 -44H14L46 -37V-20L22 -26L8 -27L4 -22H-4L-6 -28H-38Z', '#B5713F', '<path d="M-50 -34H50V-10H-50Z" fill="#8A5030"/><path d="M-50 -48H-4V-36H-50Z" fill="#9AA7BA"/>'))


def drum_gun(s):
    return (tube('M-53 -37H-20', STEEL, 9, 3.2) + '<path d="M-47 -42v10" stroke-width="3"/><circle cx="-4" cy="-20" r="14" fill="#7C889E"/><circle cx="-4" cy="-20" r="5" fill="#C7D2DF" stroke-width="2.4"/>'
            + s.shape('gun', 'M-40 -48H20L47 -41V-21L24 -28H-40Z', '#8C99AC', '<path d="M-50 -37H50V-16H-50Z" fill="#67748A"/><path d="M-38 -42H-14" stroke="#DDE6F0" stroke-width="3.5"/>'))


def three_barrels(s):
    return (tube('M-55 -47H-30M-55 -36H-30M-55 -25H-30', STEEL, 6, 3.2) + '<path d="M-47 -53v34" stroke-width="8"/><path d="M-47 -52v32" stroke="#67748A" stroke-width="3"/>'
            + s.shape('gun', 'M-36 -58H14Q26 -58 27 -48L47 -44V-22L26 -20Q24 -14 14 -14H-36Z', '#8CAA58', '<path d="M-54 -34H50V-10H-54Z" fill="#67843F"/><path d="M-28 -50H-4" stroke="#C7DC96" stroke-width="4"/>')
            + '<path d="M-8 -36h24M-8 -28h24" stroke-width="3.5"/>')


def shark(s):
    return (tube('M-55 -49H-30M-55 -36H-30M-55 -23H-30', '#FFC83D', 7, 3.2) + '<path d="M-49 -55v38" stroke-width="8"/><path d="M-49 -54v36" stroke="#DA7C2B" stroke-width="3"/>'
            + s.shape('gun', 'M-40 -46Q-31 -64 -8 -63L0 -74L12 -62Q28 -58 30 -48L48 -48L42 -34L48 -18L28 -20Q20 -10 0 -10H-27Q-37 -14 -40 -26Z', '#4C86D8',
                      '<path d="M-60 -33H60V0H-60Z" fill="#E8F2FC"/><path d="M-60 -32H-4Q-8 -14 -30 -13L-60 -16Z" fill="#8C2440"/><path d="M-40 -33l5 9l6 -9l6 9l6 -9l6 9l5 -9Z" fill="#FFF"/>')
            + '<circle cx="-16" cy="-46" r="5.5" fill="#FFF" stroke-width="2.4"/><circle cx="-17.5" cy="-45" r="2.4" stroke="none" fill="#2A1A3A"/><path d="M6 -42q3 6 0 12M14 -42q3 6 0 12" stroke-width="3" fill="none"/>')


GUNS = {1: (rifle, '-59 -36'), 2: (drum_gun, '-59 -37'), 3: (three_barrels, '-58 -36'), 4: (shark, '-59 -36')}


def gull(tier):
    hat = {1: '',
           2: '<path d="M84 -131Q84 -140 93 -140T103 -130Q94 -133 84 -131Z" fill="#D8434E" stroke-width="3"/>',
           3: '<path d="M82 -130Q82 -143 93 -143T105 -129Q94 -133 82 -130Z" fill="#7E9A52" stroke-width="3"/>',
           4: '<path d="M82 -131L79 -143L88 -138L93 -147L98 -138L107 -142L104 -130Q93 -134 82 -131Z" fill="#FFC83D" stroke-width="3"/>'}[tier]
    return ('<path d="M96 -102v8M108 -102v8" stroke="#F28A2E" stroke-width="4"/>'
            '<path d="M84 -118C80 -130 86 -137 94 -137S106 -130 106 -122C116 -122 124 -116 132 -117C130 -104 118 -99 106 -99C92 -99 84 -106 84 -118Z" fill="#FFF"/>'
            '<path d="M102 -116C112 -118 124 -114 134 -118C132 -106 120 -104 112 -105Q104 -107 102 -116Z" fill="#A9B6C6" stroke-width="3"/>'
            '<path d="M85 -126L72 -121L85 -118Z" fill="#FFB02E" stroke-width="3"/><path d="M91 -126h.1" stroke-width="5"/>' + hat)
