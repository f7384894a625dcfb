"""Iceman: an ice fisher who shoots snow, on the block that holds his best catch."""
from fighters import Fighter, eyes, fist, nose
from kit import move, tube

ICE = ('#BFEBFA', '#7CC4E8')
MITTEN = '#5A4A78'
COAT = {1: ('#3E9BD6', '#2A74B4'), 2: ('#F08A3C', '#C4602E'), 3: ('#4A58B8', '#343F8C'), 4: ('#D8434E', '#A62C44')}


def draw():
    for tier in 1, 2, 3, 4:
        iceman(tier)


def iceman(tier):
    s = Fighter('1x2', tier)
    coat, dark = COAT[tier]
    s.part('prop', '0 46',
           s.shape('block', 'M-39 12L-30 2H34L41 12V46H-39Z', '#A5E2F7', '<path d="M-45 -5H50V13H-45Z" fill="#E6FAFF"/><path d="M18 13H50V50H8Z" fill="#6DBBE6"/><path d="M-30 20V34" stroke="#FFF" stroke-width="4.5"/>')
           + CATCH[tier])
    s.part('body', '2 6',
           f'<path d="M-26 8Q-26 -3 -14 -3H-2V8ZM5 8V-3H18Q30 -3 30 8Z" fill="{MITTEN}"/>\n'
           + s.shape('coat', 'M-20 -70H26C36 -50 42 -24 41 -5C18 3 -14 3 -34 -5C-35 -24 -30 -52 -20 -70Z', coat,
                     f'<path d="M18 -80Q34 -40 12 6H50V-80Z" fill="{dark}"/><path d="M-40 -14Q4 -4 46 -14V4H-40Z" fill="#F4FBFF"/><path d="M14 -14Q30 -10 46 -14V4H10Z" fill="#BFD8EC"/>')
           + '<path d="M2 -60V-12" stroke-width="3"/>', counter='-24 -12')
    s.part('head', '3 -68', move(3, -102, HOODS[tier](s)))
    s.part('arm', '4 -50', tube('M-20 -56Q-34 -46 -26 -32M30 -56Q45 -38 24 -26', coat, 12), aim=180)
    gun, muzzle = GUNS[tier]
    s.part('weapon', '10 -34', gun(s), parent='arm', muzzle=muzzle)
    s.part('hand', '4 -50', fist(-16, -20, 9.5, MITTEN) + fist(24, -22, 9.5, MITTEN), parent='arm')
    s.part('snow', '4 -70', '<path d="M-40 -118h.1M42 -128h.1M46 -72h.1M-44 -82h.1M-20 -146h.1M36 -14h.1M-34 -8h.1" stroke-width="12"/>'
           '<path d="M-40 -118h.1M42 -128h.1M46 -72h.1M-44 -82h.1M-20 -146h.1M36 -14h.1M-34 -8h.1" stroke="#FFF" stroke-width="7"/>', hidden=1)
    s.save('Iceman')


def beard_face(s):
    return (s.shape('face', 'M-29 0C-30 -20 -16 -28 0 -28S29 -20 29 0S16 28 0 28S-28 18 -29 0Z', ICE[0],
                    f'<path d="M-34 -30H36V-14Q0 -24 -34 -13Z" fill="{ICE[1]}"/><path d="M18 -30Q28 0 8 30H36V-30Z" fill="{ICE[1]}"/>')
            + eyes(-14, 6, -4, 7, 'kind', ICE, iris='#1D3F78')
            + '<path d="M-28 11Q-14 5 -2 10Q12 5 30 11C32 26 24 34 19 45L11 37L4 55L-4 39L-12 49L-17 37L-25 41Q-32 26 -28 11Z" fill="#FFF"/>'
              '<path d="M8 15Q22 20 27 16Q27 28 18 39L11 32L5 46Z" fill="#BFD8EC" stroke="none"/><path d="M-13 17Q-6 21 2 16" fill="none" stroke-width="3"/>'
            + tube('M-24 -15L-9 -18M3 -19L18 -15', '#FFF', 4, 2.8)
            + nose(-6, 6, 6.5, '#F58EA0', ''))


def hood(s):
    return (s.shape('hood', 'M-39 0C-44 -28 -24 -47 0 -47S43 -30 40 0C41 24 22 38 0 38S-38 24 -39 0Z', '#F4FBFF', '<path d="M16 -52Q38 -10 4 42H52V-52Z" fill="#BFD8EC"/>')
            + beard_face(s))


def goggled_hood(s):
    return (hood(s) + tube('M-36 -25Q0 -42 37 -24', '#3A4C9A', 5, 3)
            + s.shape('lens', 'M-27 -36Q-4 -46 21 -37Q27 -26 19 -20Q8 -18 -2 -25Q-12 -18 -24 -20Q-31 -28 -27 -36Z', '#FFB02E', '<path d="M-30 -28Q0 -38 30 -26V-10H-30Z" fill="#F2705E"/><path d="M-20 -32L-14 -36" stroke="#FFF" stroke-width="4"/>'))


def fur_hat(s):
    return (s.shape('hood', 'M-36 0C-40 -20 -24 -34 0 -34S40 -22 38 0C39 24 22 38 0 38S-35 24 -36 0Z', '#8A6A52', '<path d="M16 -52Q38 -10 4 42H52V-52Z" fill="#634A42"/>')
            + beard_face(s)
            + s.shape('crown', 'M-31 -22C-36 -48 -22 -55 2 -55S38 -48 34 -22Z', '#5A6FD0', '<path d="M14 -60H44V-10H20Z" fill="#3F4FA6"/>')
            + s.shape('fur', 'M-38 -18Q-42 -30 -34 -34Q-26 -42 -18 -38Q-10 -45 -2 -40Q8 -46 16 -39Q26 -42 32 -34Q44 -30 40 -18Q34 -10 26 -14Q18 -9 10 -14Q0 -9 -8 -14Q-18 -9 -26 -14Q-34 -9 -38 -18Z', '#A98468', '<path d="M14 -48H50V-4H20Z" fill="#7C5C4A"/>')
            + '<path d="M-4 -33L8 -26L-4 -19L-1 -26Z" fill="#E6FAFF" stroke-width="2.8" transform="rotate(-90 0 -26)"/>')


def ice_crown(s):
    return (s.shape('hood', 'M-39 0C-44 -26 -24 -40 0 -40S43 -28 40 0C41 24 22 38 0 38S-38 24 -39 0Z', '#FFF9EC', '<path d="M16 -52Q38 -10 4 42H52V-52Z" fill="#D9D3DE"/>')
            + beard_face(s)
            + '<path d="M-24 -34L-30 -50L-18 -46L-10 -60L0 -49L10 -61L19 -46L31 -50L26 -34Z" fill="#9BE8FF"/><path d="M10 -56L16 -44L26 -46L23 -36H8Z" fill="#5FB8E8" stroke="none"/>'
            + s.shape('ring', 'M-31 -24L-34 -38Q0 -50 36 -38L33 -24Q0 -36 -31 -24Z', '#FFC83D', '<path d="M16 -50H44V-10H12Z" fill="#DA7C2B"/>')
            + '<path d="M0 -36h.1M-20 -32h.1M20 -32h.1" stroke-width="10"/><path d="M0 -36h.1M-20 -32h.1M20 -32h.1" stroke="#F25FA6" stroke-width="5"/>')


HOODS = {1: hood, 2: goggled_hood, 3: fur_hat, 4: ice_crown}


def snow_cannon(s):
    return ('<path d="M-40 -64a8 8 0 0 1 14 -6a8 8 0 0 1 13 6" fill="#FFF" stroke-width="3"/>'
            + s.shape('hopper', 'M-46 -65H-6L-13 -48H-39Z', '#5A6FD0', '<path d="M-20 -70H0V-44H-24Z" fill="#3F4FA6"/>')
            + s.shape('gun', 'M-38 -49H22Q33 -49 33 -35T22 -21H-38Z', '#E8503F', '<path d="M-60 -35H40V-18H-60Z" fill="#B8323C"/><path d="M-30 -43H8" stroke="#FFA58C" stroke-width="4"/>')
            + s.shape('muzzle', 'M-53 -56Q-44 -50 -34 -51V-19Q-44 -20 -53 -14Z', '#FFF9EC', '<path d="M-70 -35H-30V-8H-70Z" fill="#CFC7D6"/>')
            + '<ellipse cx="-53" cy="-35" rx="5" ry="21" fill="#A5E2F7"/>')


def thermos_cannon(s):
    return ('<path d="M-22 -74a7 7 0 0 1 14 -2a7 7 0 0 1 13 2" fill="#FFF" stroke-width="3"/>'
            + s.shape('hopper', 'M-26 -72H10V-46H-26Z', '#58C4B0', '<path d="M-4 -76H20V-44H-4Z" fill="#38958C"/><path d="M-30 -63H14V-58H-30Z" fill="#FFF4DC"/>')
            + s.shape('gun', 'M-38 -52H20Q35 -52 35 -35T20 -18H-38Z', '#4AA3EA', '<path d="M-60 -35H40V-14H-60Z" fill="#2F6FBE"/><path d="M-16 -54H-6V-14H-16Z" fill="#FFF4DC"/><path d="M4 -45H14" stroke="#A4DBF8" stroke-width="4"/>')
            + s.shape('muzzle', 'M-53 -60Q-44 -53 -32 -54V-16Q-44 -17 -53 -10Z', '#FFC83D', '<path d="M-70 -35H-30V-8H-70Z" fill="#DA7C2B"/>')
            + '<ellipse cx="-53" cy="-35" rx="5.5" ry="25" fill="#E6FAFF"/>')


def snow_blower(s):
    return (tube('M6 -50V-66Q6 -74 -4 -74H-14', '#8C99AC', 11, 3.2)
            + s.shape('gun', 'M-36 -54H22L37 -44V-22L22 -14H-36Z', '#F2B632', '<path d="M-60 -33H50V-8H-60Z" fill="#C97F26"/><path d="M-2 -60L8 -60L-4 -8H-14ZM20 -60L30 -60L18 -8H8Z" fill="#3A3350"/>')
            + s.shape('muzzle', 'M-50 -68L-32 -60V-10L-50 -2Z', '#8C99AC', '<path d="M-60 -35H-20V0H-60Z" fill="#5F6B82"/>')
            + '<ellipse cx="-50" cy="-35" rx="8" ry="32" fill="#3A4C6A"/><path d="M-50 -35L-54 -57L-46 -57ZM-50 -35L-54 -13L-46 -13Z" fill="#E6FAFF" stroke="none"/><path d="M-50 -35h.1" stroke="#FFC83D" stroke-width="8"/>')


def penguin_cannon(s):
    return (s.shape('gun', 'M-26 -54H22Q38 -54 38 -35T22 -16H-26Z', '#FFC83D', '<path d="M-60 -35H40V-14H-60Z" fill="#DA7C2B"/><path d="M-6 -46H16" stroke="#FFF1A8" stroke-width="4"/>')
            + '<path d="M4 -54v38M24 -54v38" stroke-width="3"/>'
            + s.shape('muzzle', 'M-34 -66Q-26 -58 -16 -59V-11Q-26 -12 -34 -4Z', '#FFE594', '<path d="M-70 -35H-10V-4H-70Z" fill="#F0A13C"/>')
            + '<ellipse cx="-33" cy="-35" rx="6" ry="30" fill="#5A3A50"/>'
            + s.shape('bird', 'M-28 -58C-46 -62 -57 -50 -57 -37C-57 -22 -46 -11 -28 -13Q-24 -35 -28 -58Z', '#4A5480', '<path d="M-62 -34C-60 -50 -50 -46 -47 -40C-42 -46 -36 -40 -36 -30C-36 -18 -44 -12 -52 -10H-64Z" fill="#FFF"/>')
            + '<path d="M-52 -36h.1M-41 -36h.1" stroke-width="6"/><path d="M-51 -32L-60 -27L-48 -24Z" fill="#FF9A3C" stroke-width="3"/>'
              '<path d="M-34 -56Q-42 -70 -50 -66Q-48 -56 -40 -52Z" fill="#4A5480" stroke-width="3"/>')


GUNS = {1: (snow_cannon, '-56 -35'), 2: (thermos_cannon, '-56 -35'), 3: (snow_blower, '-56 -35'), 4: (penguin_cannon, '-58 -34')}

CATCH = {
    1: '<path d="M-14 30Q-4 20 10 29L18 23V37L10 32Q-4 40 -14 30Z" fill="#FF9A5C" stroke-width="2.8"/><path d="M-6 29h.1" stroke-width="3.6"/>',
    2: '<path d="M-16 18H-4V28L12 32Q14 40 8 40H-16Z" fill="#8A5A3C" stroke-width="2.8"/><path d="M-16 36H10M-9 22h5" stroke-width="2.4" fill="none"/>',
    3: '<path d="M-18 24L-6 20Q8 20 14 27L22 20V38L14 32Q8 40 -8 38L-20 36L-12 30Z" fill="#8CCB5E" stroke-width="2.8"/><path d="M-6 26h.1" stroke-width="3.6"/>',
    4: '<path d="M-16 31Q-4 21 10 30L18 24V38L10 33Q-4 41 -16 31Z" fill="#FFC83D" stroke-width="2.8"/><path d="M-8 30h.1" stroke-width="3.6"/><path d="M-10 22L-11 14L-6 17L-2 12L1 17L6 15L4 22Z" fill="#F25FA6" stroke-width="2.6"/>',
}
