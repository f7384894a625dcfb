"""Sniper: a scout in leaves who winks over her sights, high up on a lookout."""
from fighters import BROWN, Fighter, eyes, face, fist, nose
from kit import move, tube

LEAF = {1: ('#7DB652', '#558C44', '#B9E07E'), 2: ('#5FA873', '#3E7F5C', '#A0DCA4'), 3: ('#7E9A52', '#5A7440', '#B5CC84'), 4: ('#FFB52E', '#DA7C2B', '#FFE594')}


def draw():
    for tier in 1, 2, 3, 4:
        sniper(tier)


def sniper(tier):
    s = Fighter('1x3', tier)
    leaf, dark, _ = LEAF[tier]
    s.part('prop', '0 46', lookout(s, tier))
    s.part('body', '4 -100',
           '<path d="M-26 -100Q-34 -100 -34 -108T-22 -118L10 -122V-100Z" fill="#6B7F3E"/><path d="M-42 -99Q-42 -112 -32 -112L-24 -110V-99Z" fill="#6B4636"/>\n'
           + s.shape('cloak', 'M-14 -172H24C38 -154 46 -126 44 -102L34 -106L26 -99L16 -105L6 -99L-4 -106L-16 -101C-22 -126 -22 -152 -14 -172Z', leaf,
                     f'<path d="M20 -180Q34 -140 14 -96H56V-180Z" fill="{dark}"/><path d="M-10 -128l8 10l7 -10ZM14 -126l8 10l7 -10Z" fill="{dark}"/>'),
           counter='0 -114')
    s.part('head', '5 -172', move(3 if tier % 2 == 0 else 4, -202, HOODS[tier](s, *LEAF[tier])))
    s.part('arm', '6 -160', tube('M-10 -160Q-26 -150 -30 -146M26 -160Q38 -142 18 -142', leaf, 9), aim=180)
    rifle, muzzle = RIFLES[tier]
    s.part('weapon', '10 -150', rifle(s), parent='arm', muzzle=muzzle)
    s.part('hand', '6 -160', fist(-28, -144, 8, BROWN[0]) + fist(15, -141, 8, BROWN[0]), parent='arm')
    s.save('Sniper')


def scout(s, paint):
    """The far eye is shut: that is how she aims."""
    return (face(s, 'heart', BROWN, f'<path d="M-40 -36H40V-16Q0 -26 -40 -15Z" fill="{BROWN[1]}"/><path d="M-30 6l9 3M-28 11l8 2M14 9l10 -3M14 14l8 -2" stroke="{paint}" stroke-width="3.5" stroke-linecap="round"/>', ear=False)
            + eyes(None, 7, -3, 8.5, None)
            + '<path d="M-20 -1Q-14 -8 -7 -1M-20 -1l-3 -2M-2 -7Q7 -18 16 -8l5 -4" fill="none" stroke-width="3.6"/>'
            + nose(-5, 6, 3.6, *BROWN) + '<path d="M-10 16Q0 19 8 12" fill="none" stroke-width="3"/>')


def hood(s, leaf, dark, gleam):
    return (s.shape('hood', 'M0 -46C26 -44 40 -26 38 2L44 16L34 18L30 28L18 24L4 32L-10 26L-22 30L-26 20L-36 16L-32 2C-34 -24 -22 -42 0 -46Z', leaf,
                    f'<path d="M20 -50Q42 2 8 36H56V-50Z" fill="{dark}"/><path d="M-23 -10Q-21 -30 -8 -36" stroke="{gleam}" stroke-width="5" fill="none"/>'))


def leaf_hood(s, leaf, dark, gleam):
    return (hood(s, leaf, dark, gleam) + '<path d="M4 -44Q0 -58 13 -61Q21 -52 10 -44ZM-4 -44Q-17 -47 -17 -58Q-6 -60 0 -46Z" fill="#A6D95E" stroke-width="3"/>' + scout(s, '#4C7F40'))


def bush_hat(s, leaf, dark, gleam):
    return (hood(s, leaf, dark, gleam) + scout(s, '#3E7F5C')
            + s.shape('hat', 'M-46 -14Q-38 -25 -27 -26Q-27 -47 -10 -47Q2 -43 14 -47Q29 -47 29 -25Q41 -22 47 -10Q2 -26 -46 -14Z', '#D9B36A',
                      '<path d="M14 -50Q28 -32 20 -4H54V-50Z" fill="#B0853F"/>')
            + '<path d="M-25 -27Q2 -35 27 -26" fill="none" stroke="#8A5A3C" stroke-width="5" stroke-linecap="butt"/><path d="M20 -30Q18 -50 34 -56Q42 -42 27 -29Z" fill="#F2705E" stroke-width="3"/>')


def shrub(s, leaf, dark, gleam):
    return (hood(s, '#7E9A52', '#5A7440', gleam) + scout(s, '#3E5530')
            + s.shape('bush', 'M-36 -12C-48 -20 -44 -36 -32 -37C-32 -52 -14 -58 -4 -50C4 -60 24 -58 28 -45C44 -46 50 -26 40 -14Q22 -25 2 -25T-36 -12Z', '#5FAE4A',
                      '<path d="M14 -64Q30 -40 26 -8H56V-64Z" fill="#3F8442"/><path d="M-34 -27q6 -5 12 -1M-14 -44q6 -5 12 0M10 -36q6 -5 12 0" stroke="#A6E07C" stroke-width="4.5" fill="none"/>')
            + '<path d="M-18 -33h.1M18 -47h.1M32 -26h.1" stroke-width="12"/><path d="M-18 -33h.1M18 -47h.1M32 -26h.1" stroke="#FFF4DC" stroke-width="7"/><path d="M-18 -33h.1M18 -47h.1M32 -26h.1" stroke="#FFB52E" stroke-width="2.6"/>')


def sunflower(s, leaf, dark, gleam):
    petal = 'M-8 -24Q-14 -41 0 -49Q14 -41 8 -24Z'
    s.defs.append(f'<path id="petal" d="{petal}"/>')
    ring = [f'<use href="#petal" transform="rotate({a})"/>' for a in range(0, 360, 30)]
    return ('<g fill="#DA7C2B">' + ''.join(ring[::2]) + '</g>'
            + '<g fill="#FFC83D">' + ''.join(ring[1::2]) + '</g>'
            + '<circle cx="1" cy="-2" r="32" fill="#8A5A3C"/>' + scout(s, '#FFC83D'))


HOODS = {1: leaf_hood, 2: bush_hat, 3: shrub, 4: sunflower}


def lookout(s, tier):
    if tier == 4:
        return stalk(s)
    beam, rung, dark = {1: ('#C98445', '#E0A45E', '#A86A3C'), 2: ('#FFF4DC', '#F2705E', '#C2405A'), 3: ('#8C99AC', '#C7D2DF', '#7C889E')}[tier]
    braces = 'M-22 -24L26 -74M-20 -74L28 -24M-27 30L31 -16M-25 -16L33 30' if tier == 3 else 'M-24 -50H28M-27 -14H31M-30 22H34'
    return (tube(braces, rung, 5, 3) + tube('M-20 -92L-31 44M24 -92L35 44', beam, 7)
            + s.shape('deck', 'M-40 -100H44V-86H-40Z', rung, f'<path d="M-45 -92H50V-80H-45Z" fill="{dark}"/>') + COMFORTS[tier])


COMFORTS = {
    1: '<path d="M5 -86V-70" stroke-width="2.6"/><path d="M14 -66q9 1 8 6t-9 5" fill="none"/><path d="M-4 -70H14V-54Q14 -50 10 -50H0Q-4 -50 -4 -54Z" fill="#E8503F"/>'
       '<path d="M-36 46Q-44 34 -34 30Q-34 18 -24 24Q-14 26 -18 36Q-12 42 -18 46Z" fill="#4FA35A" stroke-width="3"/>',
    2: '<path d="M-10 -86L3 -74L16 -86" fill="none" stroke-width="2.6"/><path d="M-4 -70H10" stroke-width="9"/><path d="M-13 -74H-2L1 -52H-16ZM8 -74H19L22 -52H5Z" fill="#5A6F8C"/><path d="M-15 -52H0M6 -52H21" stroke="#9BE8FF" stroke-width="3"/>',
    3: '<path d="M-44 -86q-5 -15 7 -15h15q12 0 7 15ZM-14 -86q-5 -15 7 -15h15q12 0 7 15ZM16 -86q-5 -15 7 -15h15q12 0 7 15Z" fill="#F3D79E"/><path d="M-35 -93h6M-5 -93h6M25 -93h6" stroke="#C49A5E" stroke-width="3"/>',
}


def stalk(s):
    """The lookout turns into what she pretends to be."""
    return (tube('M2 -92Q12 -50 2 -20T2 20', '#5FAE4A', 13)
            + '<path d="M6 -24C14 -48 34 -50 46 -44C42 -26 26 -16 7 -20ZM4 -50C-8 -72 -30 -72 -42 -64C-36 -48 -18 -42 5 -46ZM0 4C-14 -16 -32 -16 -44 -8C-38 6 -20 14 2 10Z" fill="#7DC552"/>'
              '<path d="M14 -28Q26 -34 36 -39M-8 -52Q-20 -58 -32 -61M-10 4Q-22 -2 -34 -5" fill="none" stroke-width="2.6"/>'
            + s.shape('pot', 'M-27 22H31L26 46H-22Z', '#E08A52', '<path d="M8 20H40V50H4Z" fill="#B5603A"/>') + '<path d="M-32 14H36V25H-32Z" fill="#F0A468"/>'
            + s.shape('deck', 'M-40 -100Q2 -106 44 -100Q40 -86 2 -84T-40 -100Z', '#7DC552', '<path d="M-45 -93H50V-80H-45Z" fill="#4F9A42"/>'))


def wooden_rifle(s):
    return (tube('M-54 -152H-20', '#8C99AC', 5.5, 3.2)
            + s.shape('gun', 'M-44 -157H14L44 -150V-134L24 -142L14 -144H-44Z', '#B5713F', '<path d="M-50 -150H50V-130H-50Z" fill="#8A5030"/>')
            + '<path d="M-18 -158v-4M2 -158v-4" stroke-width="4"/>' + tube('M-24 -167H8', '#4E5A70', 6.5, 3.2) + '<path d="M-27 -167h.1" stroke="#7FE3FF" stroke-width="7"/>')


def long_rifle(s):
    return (tube('M-55 -153H-20', '#C7D2DF', 6, 3.2) + '<path d="M-51 -159v12" stroke-width="8"/>'
            + s.shape('gun', 'M-42 -160H16L46 -154V-133L30 -137L24 -144H-42Z', '#C7D2DF', '<path d="M-50 -152H50V-130H-50Z" fill="#8C9BB2"/><path d="M-36 -156H-10" stroke="#FFF" stroke-width="3"/>')
            + '<path d="M-18 -160v-4M4 -160v-4" stroke-width="5"/>' + s.shape('scope', 'M-34 -178L-18 -174H14V-164H-18L-34 -160Z', '#5A6F8C', '<path d="M-40 -169H20V-155H-40Z" fill="#3F4F6A"/>')
            + '<ellipse cx="-33" cy="-169" rx="3.5" ry="8" fill="#7FE3FF" stroke-width="3"/>')


def heavy_rifle(s):
    return (tube('M-52 -152H-20', '#67748A', 9, 3.2) + '<path d="M-58 -161h11v18h-11Z" fill="#3F4A60"/>'
            + tube('M-34 -146L-40 -126M-34 -146L-26 -126', '#8C99AC', 4, 3)
            + s.shape('gun', 'M-40 -162H20L47 -157V-130L30 -134L24 -142H-40Z', '#8CAA58', '<path d="M-50 -152H50V-130H-50Z" fill="#67843F"/><path d="M-34 -157H-10" stroke="#C7DC96" stroke-width="3.5"/>')
            + '<path d="M-18 -162v-4M4 -162v-4" stroke-width="5"/>' + s.shape('scope', 'M-36 -180L-18 -176H16V-164H-18L-36 -160Z', '#5A6F8C', '<path d="M-40 -170H20V-155H-40Z" fill="#3F4F6A"/>')
            + '<ellipse cx="-35" cy="-170" rx="4" ry="9" fill="#FF7A6E" stroke-width="3"/>')


def watering_can(s):
    return (tube('M30 -160Q46 -160 42 -146T26 -134', '#FFE594', 4, 3)
            + tube('M-2 -138L-26 -152H-44', '#FFC83D', 7, 3.2)
            + s.shape('can', 'M-6 -164H30L28 -130H-4Z', '#FFC83D', '<path d="M14 -170H40V-126H10Z" fill="#DA7C2B"/><path d="M0 -158V-140" stroke="#FFF1A8" stroke-width="4"/>')
            + '<path d="M-57 -164L-42 -158V-146L-57 -140Z" fill="#FFC83D"/><ellipse cx="-57" cy="-152" rx="4" ry="12" fill="#8FE0FF" stroke-width="3"/>'
            + '<path d="M2 -164v-4M20 -164v-4" stroke-width="4"/>' + tube('M-14 -172H24', '#5A6F8C', 6.5, 3.2) + '<path d="M-17 -172h.1" stroke="#7FE3FF" stroke-width="7"/>')


RIFLES = {1: (wooden_rifle, '-58 -152'), 2: (long_rifle, '-58 -153'), 3: (heavy_rifle, '-58 -152'), 4: (watering_can, '-60 -152')}
