"""MrBlizzard: a gentleman of snow, and the hare that is after his nose."""
from fighters import Fighter, eyes
from kit import INK, move, tube

SNOW = ('#F4FAFF', '#A9CBEC')
TWIG = '#A5683F'
SCARF = {1: ('#F2574A', '#B52F3A'), 2: ('#FFC83D', '#DA7C2B'), 3: ('#FF8A3C', '#C8502E'), 4: ('#C8324E', '#8E2242')}


def draw():
    for tier in 1, 2, 3, 4:
        snowman(tier)


def snowman(tier):
    s = Fighter('1x3', tier)
    wool, dark = SCARF[tier]
    s.part('prop', '0 46', BASES[tier](s))
    s.part('body', '2 -40', ball(s, 'belly', 2, -80, 41, VESTS[tier]), counter='26 -62')
    s.part('head', '4 -118', move(4, -149, HATS[tier](s)))
    s.part('scarf', '4 -118', f'<path d="M16 -118Q36 -108 36 -86L21 -82Q21 -100 8 -108Z" fill="{dark}"/>'
           + s.shape('wool', 'M-25 -125Q4 -112 33 -126Q40 -117 34 -109Q4 -97 -25 -109Q-32 -117 -25 -125Z', wool, f'<path d="M10 -140H50V-90H14Z" fill="{dark}"/>'))
    s.part('arm', '4 -92', tube('M-28 -96Q-44 -88 -30 -74M36 -96Q50 -84 32 -70', TWIG, 5, 3.2), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '6 -74', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '4 -92', mitten(-21, -68, wool) + mitten(27, -66, wool), parent='arm')
    s.save('MrBlizzard')


def ball(s, name, x, y, r, more=''):
    return s.shape(name, f'M{x} {y - r}A{r} {r} 0 0 1 {x} {y + r}A{r} {r} 0 0 1 {x} {y - r}Z', SNOW[0],
                   f'<path d="M{x + r * .45:.0f} {y - r - 5}Q{x + r:.0f} {y + r * .5:.0f} {x - r:.0f} {y + r * .7:.0f}V{y + r + 5}H{x + r + 5}V{y - r - 5}Z" fill="{SNOW[1]}"/>' + more)


def mitten(x, y, wool):
    return (f'<path d="M{x - 9} {y}Q{x - 9} {y - 9} {x} {y - 9}T{x + 9} {y}T{x} {y + 9}T{x - 9} {y}Z" fill="{wool}"/><path d="M{x - 4} {y - 8}q0 -7 5 -6t3 7" fill="{wool}" stroke-width="3"/>')


# Below: the largest ball, and the hare

def snowball(s, more=''):
    return s.shape('base', 'M0 -46C34 -46 47 -22 47 4S34 46 18 46H-18C-34 46 -47 28 -47 4S-34 -46 0 -46Z', SNOW[0],
                   f'<path d="M20 -50Q46 20 -46 34V50H50V-50Z" fill="{SNOW[1]}"/>' + more)


def hare(s, more=''):
    return (s.shape('hare', 'M-27 46Q-34 38 -28 29C-39 30 -46 22 -42 13Q-40 7 -33 6L-35 -10Q-34 -18 -28 -11L-25 4L-20 -12Q-14 -18 -14 -8L-18 8Q-10 14 -14 23Q-4 30 -6 46Z', '#C99A72',
                    '<path d="M-18 -20Q-10 20 -20 50H0V-20Z" fill="#9A6B52"/><path d="M-26 46Q-24 32 -12 36V50H-26Z" fill="#FFF4DC"/>')
            + '<path d="M-30 15v.1" stroke-width="6.5"/><path d="M-42 18h.1" stroke="#F2577A" stroke-width="5"/><path d="M-38 25v5h5v-4" fill="#FFF" stroke-width="2.4"/>' + more)


def with_hare(s):
    return snowball(s) + hare(s)


def with_hungry_hare(s):
    """Napkin on, fork out."""
    return (snowball(s) + '<path d="M-4 46V12M-10 4V12H2V4M-4 4V12" fill="none" stroke-width="9"/><path d="M-4 46V12M-10 4V12H2V4M-4 4V12" fill="none" stroke="#E4EDF6" stroke-width="3.2"/>'
            + hare(s, '<path d="M-33 29Q-24 34 -14 28L-20 42Z" fill="#F2574A" stroke-width="3"/>'))


def with_armed_hare(s):
    return (snowball(s, '<path d="M-60 -18Q0 -4 60 -18V-8Q0 6 -60 -8Z" fill="#8C99AC"/>') + '<path d="M-30 -5h.1M-8 -2h.1M14 -2h.1M36 -5h.1" stroke="#E4EDF6" stroke-width="5"/>'
            + hare(s, '<path d="M-44 14Q-44 1 -29 1T-14 14Q-28 8 -44 14Z" fill="#5F6B82" stroke-width="3"/>'))


def snow_globe(s):
    """Home, wherever he goes."""
    return (s.shape('base', 'M0 -46C34 -46 47 -24 47 0C47 16 40 26 32 32H-32C-40 26 -47 16 -47 0C-47 -24 -34 -46 0 -46Z', '#BDEBFB',
                    '<path d="M20 -50Q44 0 14 40H50V-50Z" fill="#86C8EC"/><path d="M-50 18Q-20 6 0 14T50 12V40H-50Z" fill="#FFF"/>')
            + '<path d="M-20 16V-4H8V16Z" fill="#F2705E" stroke-width="3"/><path d="M-26 -2L-6 -20L14 -2Z" fill="#FFF" stroke-width="3"/><path d="M-10 16V4H0V16Z" fill="#FFE04A" stroke-width="2.6"/>'
              '<path d="M-32 -8h.1M24 -20h.1M26 2h.1M-16 -28h.1M10 -32h.1" stroke="#FFF" stroke-width="6"/><path d="M-38 -6Q-36 -26 -20 -35" stroke="#FFF" stroke-width="5" fill="none"/>'
            + s.shape('foot', 'M-34 30H34L42 46H-42Z', '#FFC83D', '<path d="M8 20H50V50H4Z" fill="#DA7C2B"/>'))


BASES = {1: with_hare, 2: with_hungry_hare, 3: with_armed_hare, 4: snow_globe}
BUTTONS = '<path d="M-4 -56h.1M-8 -78h.1" stroke="#4A4270" stroke-width="8" stroke-linecap="round"/>'
VESTS = {1: BUTTONS, 2: BUTTONS,
         3: '<path d="M-60 -66Q0 -52 60 -66V-56Q0 -42 -60 -56Z" fill="#8C99AC"/>',
         4: f'<path d="M-50 -130H-20L-2 -84L20 -130H60V-30H-50Z" fill="#8A4FC4"/><path d="M26 -130Q44 -70 10 -30H60V-130Z" fill="#643494"/><path d="M-20 -130L-2 -84V-30M20 -130L-2 -84" stroke="{INK}" stroke-width="3" fill="none"/>'}


# Head

def gentleman(s, more=''):
    return (ball(s, 'face', 0, 0, 33)
            + '<ellipse cx="-14" cy="-5" rx="8.5" ry="9.5" fill="#FFF" stroke-width="3"/><ellipse cx="9" cy="-5" rx="9" ry="10" fill="#FFF" stroke-width="3"/>' + eyes(-14, 9, -5, 7.8, 'sly', SNOW)
            + more + '<path d="M-14 18Q-4 23 9 15" fill="none" stroke-width="3"/>'
            + s.shape('carrot', 'M-2 2Q-12 0 -40 12Q-16 18 -2 14Q4 8 -2 2Z', '#FF9A3C', '<path d="M-50 11H10V24H-50Z" fill="#D9622E"/><path d="M-18 4l2 5M-10 2l2 5" stroke="#D9622E" stroke-width="3"/>'))


MONOCLE = ('<path d="M20 0Q30 14 26 28" fill="none" stroke="#DA7C2B" stroke-width="3"/><circle cx="9" cy="-5" r="12" fill="none" stroke-width="8.5"/><circle cx="9" cy="-5" r="12" fill="none" stroke="#FFC83D" stroke-width="3.4"/>')


def top_hat(s, felt, dark, gleam, band, height=72, face='', inside='', more=''):
    """Its own (0, 0) is the middle of the brim."""
    return (gentleman(s, face) + move(2, -24, inside + s.shape('hat', f'M-24 0L-27 {-height}Q0 {-height - 8} 29 {-height}L25 0Z', felt,
                                                              f'<path d="M8 -90H40V10H12Z" fill="{dark}"/><path d="M-40 -18H40V0H-40Z" fill="{band}"/><path d="M-16 -30V{-height + 10}" stroke="{gleam}" stroke-width="5"/>')
                                      + f'<path d="M-38 0Q0 8 38 0" fill="none" stroke-width="13"/><path d="M-38 0Q0 8 38 0" fill="none" stroke="{felt}" stroke-width="6"/>' + more, turn=-5))


def worn_hat(s):
    return top_hat(s, '#5A4A9A', '#40357A', '#9C8CE0', '#F2574A', more='<path d="M2 -62L18 -60L16 -44L0 -46Z" fill="#8FD047" stroke-width="2.8"/>')


def fine_hat(s):
    holly = '<path d="M-30 -10Q-26 -24 -10 -22Q-12 -8 -30 -10ZM8 -12Q4 -26 -10 -22Q-8 -8 8 -12Z" fill="#4FA860" stroke-width="3"/><path d="M-13 -12h.1M-6 -17h.1" stroke-width="11"/><path d="M-13 -12h.1M-6 -17h.1" stroke="#F2574A" stroke-width="6"/>'
    return top_hat(s, '#7A3350', '#562540', '#C07A98', '#FFC83D', face=MONOCLE, more=holly)


def stovepipe(s):
    """It keeps the rain off and lets the smoke out."""
    door = '<path d="M-13 -44H11V-22H-13Z" fill="#5E2A3C" stroke-width="3"/><path d="M-9 -23Q-12 -32 -5 -40Q-1 -34 2 -38Q10 -30 6 -23Z" fill="#FF9A2C" stroke="none"/><path d="M-5 -44V-22M3 -44V-22" stroke-width="2.6"/>'
    cap = '<path d="M-32 -68H34" stroke-width="13"/><path d="M-32 -68H34" stroke="#B4C0D0" stroke-width="6"/>'
    return top_hat(s, '#7F8CA2', '#5A667E', '#E4EDF6', '#5A667E', 70, MONOCLE, more=door + cap)


def magic_hat(s):
    """The hare has found a better way up."""
    rabbit = ('<path d="M-14 -50L-18 -82Q-10 -90 -5 -80L-2 -56ZM4 -56L10 -82Q18 -88 20 -78L16 -50Z" fill="#C99A72"/><path d="M-16 -46Q-18 -64 2 -64T20 -46Z" fill="#C99A72"/>'
              '<path d="M-7 -54v.1M8 -54v.1" stroke-width="6.5"/><path d="M0 -50h.1" stroke="#F2577A" stroke-width="5"/>')
    return top_hat(s, '#FFC83D', '#DA7C2B', '#FFF1A8', '#C8324E', 44, MONOCLE, rabbit)


HATS = {1: worn_hat, 2: fine_hat, 3: stovepipe, 4: magic_hat}


# Weapons

def broom(s):
    return (tube('M-24 -74L47 -66', '#C98445', 5, 3.2)
            + s.shape('straw', 'M-22 -85L-55 -95L-59 -56L-26 -61Z', '#F5C95C', '<path d="M-60 -86L-24 -79M-62 -76L-24 -74M-62 -66L-24 -69" stroke="#C98A2E" stroke-width="3"/>')
            + '<path d="M-24 -87L-27 -60" stroke-width="12"/><path d="M-24 -87L-27 -60" stroke="#F2574A" stroke-width="5"/>')


def umbrella(s):
    return (tube('M-50 -74H40Q50 -74 48 -62', '#C98445', 4, 3.2) + '<path d="M-57 -74H-50" stroke-width="9"/><path d="M-57 -74H-50" stroke="#FFF1A8" stroke-width="3"/>'
            + s.shape('silk', 'M-20 -116C-46 -112 -55 -92 -55 -74S-46 -36 -20 -32Q-27 -41 -18 -49Q-27 -57 -18 -66Q-27 -74 -18 -82Q-27 -91 -18 -99Q-27 -107 -20 -116Z', '#F2574A', '<path d="M-60 -92Q-40 -98 -10 -99V-82Q-40 -84 -60 -80ZM-60 -68Q-40 -64 -10 -66V-49Q-40 -50 -60 -56Z" fill="#FFF4DC"/><path d="M-60 -66H0V-20H-60Z" fill="#2A1A3A" opacity=".18"/>'))


def storm_fan(s):
    return (s.shape('motor', 'M-26 -88H18Q34 -88 34 -74T18 -58H-26Z', '#8C99AC', '<path d="M-40 -72H40V-50H-40Z" fill="#5F6B82"/><path d="M-8 -81H14" stroke="#E4EDF6" stroke-width="4.5"/>')
            + '<ellipse cx="-39" cy="-74" rx="18" ry="37" fill="#3A4C6A" stroke-width="11"/><path d="M-39 -74Q-56 -92 -42 -107Q-30 -96 -39 -74Q-26 -88 -23 -72Q-26 -58 -39 -74Q-34 -50 -44 -42Q-56 -56 -39 -74Z" fill="#9BE0FA" stroke-width="2.8"/>'
              '<ellipse cx="-39" cy="-74" rx="18" ry="37" fill="none" stroke="#E4EDF6" stroke-width="4"/><path d="M-56 -74H-22M-52 -97L-26 -51M-52 -51L-26 -97" stroke="#E4EDF6" stroke-width="2.4"/><path d="M-39 -74h.1" stroke-width="14"/><path d="M-39 -74h.1" stroke="#F2574A" stroke-width="7"/>')


def hair_dryer(s):
    """Not his cleverest purchase."""
    return (s.shape('grip', 'M-4 -62H14L20 -26Q10 -20 2 -26Z', '#3FD0BC', '<path d="M6 -70H30V-10H10Z" fill="#23908A"/>') + '<path d="M4 -48L10 -47" stroke="#FFF" stroke-width="5"/>'
            + s.shape('dryer', 'M-42 -86H-14Q-8 -100 14 -100Q38 -98 38 -77T14 -54Q-6 -54 -14 -66H-42Z', '#3FD0BC', '<path d="M-50 -75H50V-40H-50Z" fill="#23908A"/><path d="M-4 -86Q2 -92 14 -92" stroke="#C8FFF4" stroke-width="5" fill="none"/>')
            + '<path d="M-53 -90L-46 -86V-66L-53 -62Z" fill="#FFC83D"/><path d="M-26 -86V-66" stroke-width="3"/><path d="M16 -84H28M18 -77H31M16 -70H28" stroke-width="3"/>')


TOOLS = {1: (broom, '-57 -76'), 2: (umbrella, '-58 -74'), 3: (storm_fan, '-56 -74'), 4: (hair_dryer, '-57 -75')}
