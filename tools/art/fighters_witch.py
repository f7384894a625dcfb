"""Shaman: a bog witch all nose and hat, who ladles toads from the back of a bigger one."""
from fighters import Fighter, eyes, fist
from kit import INK, move, tube

SKIN = ('#CFE07A', '#98B24C')
HAIR = ('#FF8A3C', '#CC5C2C')
TOAD = {1: ('#5DB35A', '#3B8448', '#A9E08A'), 2: ('#5DB35A', '#3B8448', '#A9E08A'), 3: ('#4E9A78', '#32705E', '#9AD8B4'), 4: ('#7CC94E', '#4C9440', '#D0F090')}
BREW = ('#8FD047', '#5E9E35', '#E4FFB0')
DRESS = {1: ('#7A4E9E', '#573577'), 2: ('#B8466E', '#86305A'), 3: ('#56607A', '#3E465E'), 4: ('#2F8F9A', '#1F6578')}


def draw():
    for tier in 1, 2, 3, 4:
        witch(tier)


def witch(tier):
    s = Fighter('1x2', tier)
    dress, dark = DRESS[tier]
    s.part('prop', '0 46', toad(s, tier))
    s.part('body', '6 -4',
           '<path d="M14 -8L8 20" stroke-width="18"/><path d="M14 -8L8 20" stroke="#FFF4DC" stroke-width="11"/><path d="M16 -6l-8 -2M14 3l-9 -2M12 12l-9 -2" stroke="#F2574A" stroke-width="4.5"/>'
           f'<path d="M16 18Q16 32 8 32H-18Q-16 22 -4 22L1 15Z" fill="{dark}"/>\n'
           + s.shape('dress', 'M2 -60H28C38 -46 46 -20 46 -2Q38 4 30 -1Q20 5 10 0Q-2 5 -14 -2C-12 -22 -8 -46 2 -60Z', dress,
                     f'<path d="M26 -80Q44 -30 22 14H60V-80Z" fill="{dark}"/><path d="M8 -20h7v7h-7Z" fill="#FFC83D" stroke="{INK}" stroke-width="2.4"/>'), counter='34 -14')
    s.part('head', '12 -58', move(5.5, -92, HEADS[tier](s)))
    s.part('arm', '12 -50', tube('M0 -52Q-20 -46 -20 -32M28 -52Q46 -38 30 -22', dress, 10), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '14 -28', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '12 -50', fist(-14, -25, 8, SKIN[0]) + fist(30, -21, 8, SKIN[0]), parent='arm')
    s.save('Shaman')


# The toad she sits on

def toad(s, tier):
    skin, dark, gleam = TOAD[tier]
    mouth = ('<path d="M-46 20Q-34 14 -22 20Q-10 14 2 18Q-6 34 -22 34T-46 20Z" fill="#F2577A" stroke-width="3"/><path d="M-40 22Q-20 27 -2 20" fill="none" stroke-width="2.8"/>' if tier == 4
             else '<path d="M-46 21Q-24 31 2 19" fill="none"/>')
    return (s.shape('toad', 'M-47 26C-48 6 -36 -8 -14 -10C16 -16 46 -4 47 26Q48 46 38 46H-36Q-47 44 -47 26Z', skin,
                    f'<path d="M50 -20V50H-4Q40 36 22 -20Z" fill="{dark}"/><path d="M-50 25Q-24 36 -2 24Q6 36 -6 50H-50Z" fill="{gleam}"/>' + BACKS[tier])
            + mouth + f'<path d="M-36 46Q-36 39 -28 39T-18 46ZM14 46Q16 29 30 30Q42 34 40 46Z" fill="{skin}"/>'
            + f'<circle cx="-36" cy="-3" r="11" fill="{skin}"/><circle cx="-14" cy="-6" r="12" fill="{skin}"/>' + eyes(-37, -15, -3, 7.5, 'sly', (skin, dark), white='#FFF3A0')
            + NECKS.get(tier, ''))


WARTS = '<path d="M26 4h.1M37 18h.1" stroke="#A9E08A" stroke-width="7" stroke-linecap="round"/>'
BACKS = {
    1: WARTS, 2: WARTS,
    3: '<path d="M20 -20H50V24L36 22L20 10Z" fill="#8C99AC"/><path d="M20 -20V10L36 22L50 24" fill="none" stroke="#2A1A3A" stroke-width="3"/><path d="M28 4h.1M38 13h.1" stroke="#E4EDF6" stroke-width="5" stroke-linecap="round"/>',
    4: '<path d="M25 2l2 5l5 0l-4 4l2 5l-5 -3l-5 3l2 -5l-4 -4l5 0Z" fill="#FFF3A0"/>',
}
NECKS = {
    2: '<path d="M-20 40L-34 33V47ZM-20 40L-6 33V47Z" fill="#F2705E" stroke-width="3"/><circle cx="-20" cy="40" r="4.5" fill="#FFC0A8" stroke-width="3"/>',
}


# Head and hats

def crone(s):
    return move(0, 1, s.shape('hair', 'M-20 -20Q-34 4 -26 26L-18 20L-14 30L0 24H14L22 34L27 24L36 28Q40 0 26 -20Z', HAIR[0], f'<path d="M22 -30Q30 6 8 40H50V-30Z" fill="{HAIR[1]}"/>')
            + s.shape('face', 'M-23 -16H24C26 4 20 18 4 25L-12 34Q-20 34 -20 26C-24 12 -25 0 -23 -16Z', SKIN[0], f'<path d="M16 -20Q22 8 -8 36H40V-20Z" fill="{SKIN[1]}"/><path d="M-30 -20H30V-11H-30Z" fill="{SKIN[1]}"/>')
            + eyes(-14, 6, -2, 7.8, 'merry', SKIN)
            + '<path d="M-17 20Q-4 24 10 12" fill="none" stroke-width="3"/><path d="M-6 21.5V28H-.5V19.5Z" fill="#FFF" stroke-width="2.4"/>'
            + f'<path d="M-3 1C-12 0 -18 4 -28 4Q-38 6 -36 16Q-34 19 -30 15C-20 14 -10 18 -2 12" fill="{SKIN[0]}" stroke-width="3"/><path d="M-25 6h.1" stroke-width="6.5"/><path d="M-25 6h.1" stroke="#F2705E" stroke-width="2.6"/>', 1.1)


def pointed(s, felt, dark, band):
    return (s.shape('cone', 'M-22 -18Q-16 -44 -2 -58Q10 -70 30 -66Q44 -62 46 -48Q38 -54 30 -50Q24 -46 28 -18Z', felt,
                    f'<path d="M12 -80Q24 -50 12 -10H60V-80Z" fill="{dark}"/><path d="M-30 -34Q0 -40 40 -34V-10H-30Z" fill="{band}"/>')
            + s.shape('brim', 'M-47 -12Q-44 -24 -22 -25Q2 -30 28 -25Q46 -24 46 -10Q30 -18 2 -17T-47 -12Z', felt, f'<path d="M12 -40H60V0H22Z" fill="{dark}"/>'))


def patched_hat(s):
    return crone(s) + pointed(s, '#6A4BB0', '#4A3486', '#FF8A3C') + '<path d="M0 -54L12 -57L14 -45L3 -42Z" fill="#8FD047" stroke-width="2.6"/>'


def lily_hat(s):
    """The lily grows where it is wet."""
    return (crone(s) + pointed(s, '#B8466E', '#86305A', '#FFC83D')
            + move(-20, -29, '<path d="M-19 5Q0 -5 19 5Q10 13 0 11T-19 5Z" fill="#6FC544" stroke-width="3"/><path d="M-14 -6Q-6 -6 0 6Q-12 6 -14 -6ZM14 -6Q6 -6 0 6Q12 6 14 -6Z" fill="#FFB8DA" stroke-width="3"/><path d="M0 -13Q8 -4 0 6Q-8 -4 0 -13Z" fill="#FFF" stroke-width="3"/>'))


def cauldron_helmet(s):
    return (crone(s) + '<path d="M-16 -48L-20 -60M4 -52V-66M24 -48L30 -58" stroke-width="13"/><path d="M-16 -48L-20 -59M4 -52V-65M24 -48L30 -57" stroke="#EE8F4A" stroke-width="5.5"/>'
            + s.shape('helmet', 'M-30 -18C-38 -38 -26 -56 3 -56S44 -38 34 -18Z', '#EE8F4A', '<path d="M14 -60Q36 -40 20 -10H60V-60Z" fill="#B85C38"/><path d="M-22 -34Q-20 -46 -8 -49" stroke="#FFD0A0" stroke-width="5" fill="none"/>')
            + '<path d="M-35 -16Q0 -23 39 -16" fill="none" stroke-width="12.5"/><path d="M-35 -16Q0 -23 39 -16" fill="none" stroke="#FFB070" stroke-width="5.5"/>'
            + f'<path d="M14 -21V-30Q14 -35 20 -35T26 -30V-14Q26 -10 23 -10T20 -14V-20Z" fill="{BREW[0]}" stroke-width="3"/>')


def hennin(s):
    """A toad prince wants a princess."""
    return ('<path d="M26 -62C42 -58 50 -20 44 26Q38 31 28 22L16 -20Z" fill="#FFB8DA"/>' + crone(s)
            + s.shape('cone', 'M-25 -16L16 -65Q24 -73 31 -64L30 -14Q2 -28 -25 -16Z', '#FFF9EC', '<path d="M-20 -46L50 -22V-8L-40 -36ZM-4 -66L50 -48V-36L-16 -56Z" fill="#F25FA6"/><path d="M18 -80L14 0H50V-80Z" fill="#5B3A8C" opacity=".25"/>')
            + '<path d="M-27 -13Q2 -26 31 -12" fill="none" stroke-width="12.5"/><path d="M-27 -13Q2 -26 31 -12" fill="none" stroke="#FFC83D" stroke-width="5.5"/><path d="M-12 -17.5h.1M2 -19h.1M16 -17.5h.1" stroke="#E4404E" stroke-width="5"/>')


HEADS = {1: patched_hat, 2: lily_hat, 3: cauldron_helmet, 4: hennin}


# Ladles

def brew(x, y):
    """It boils over the left rim of whatever holds it."""
    return move(x, y, f'<path d="M-19 0Q-16 -11 -8 -7Q-2 -15 6 -7Q15 -9 18 0Q12 4 10 8Q5 9 3 4Q-8 6 -19 0Z" fill="{BREW[0]}" stroke-width="3"/><path d="M-8 -2h6" stroke="{BREW[2]}" stroke-width="3.5"/>')


def ladle(s):
    return (tube('M-30 -30L48 -22', '#C98445', 5, 3.2)
            + s.shape('bowl', 'M-60 -42H-24Q-24 -20 -42 -20T-60 -42Z', '#D9985A', '<path d="M-38 -50H-10V-10H-46Z" fill="#A8683C"/>')
            + brew(-42, -42) + f'<circle cx="-44" cy="-62" r="4.5" fill="{BREW[0]}" stroke-width="3"/>')


def toad_ladle(s):
    return (tube('M-30 -30L48 -22', '#F08A3C', 5, 3.2) + '<path d="M46 -22h.1" stroke-width="14"/><path d="M46 -22h.1" stroke="#FFC08A" stroke-width="6"/>'
            + '<path d="M-58 -42Q-58 -56 -42 -57T-25 -42Z" fill="#FFC83D"/><circle cx="-52" cy="-58" r="6.5" fill="#FFC83D" stroke-width="3"/><circle cx="-36" cy="-59" r="6.5" fill="#FFC83D" stroke-width="3"/>'
              '<path d="M-53 -58h.1M-37 -59h.1" stroke-width="6"/><path d="M-52 -47Q-45 -44 -38 -48" fill="none" stroke-width="2.8"/>'
            + s.shape('bowl', 'M-60 -42H-22Q-22 -17 -41 -17T-60 -42Z', '#F08A3C', '<path d="M-38 -50H-10V-10H-46Z" fill="#BC5430"/><path d="M-55 -36Q-54 -28 -48 -25" stroke="#FFC08A" stroke-width="4" fill="none"/>'))


def pot_on_a_pole(s):
    return (tube('M-20 -29L48 -22', '#6B4636', 7, 3.2)
            + s.shape('pot', 'M-56 -52H-20C-10 -36 -16 -14 -38 -14S-65 -36 -56 -52Z', '#EE8F4A', '<path d="M-36 -60H0V0H-50Z" fill="#B85C38"/><path d="M-56 -36Q-56 -26 -48 -22" stroke="#FFD0A0" stroke-width="4.5" fill="none"/>')
            + '<path d="M-56 -50H-18" stroke-width="10"/><path d="M-56 -50H-18" stroke="#FFB070" stroke-width="4"/>' + brew(-40, -53)
            + f'<circle cx="-34" cy="-70" r="4.5" fill="{BREW[0]}" stroke-width="3"/>')


def tuba(s):
    """The toad inside sings the bass."""
    return (tube('M36 -14Q48 -36 30 -40T4 -38', '#FFC83D', 7, 3.2) + tube('M36 -14Q22 -4 4 -14', '#FFC83D', 7, 3.2)
            + s.shape('horn', 'M-34 -64Q-24 -42 8 -43L10 -27Q-20 -28 -34 -6Z', '#FFC83D', '<path d="M-60 -34H20V0H-60Z" fill="#DA7C2B"/>')
            + '<ellipse cx="-33" cy="-35" rx="8" ry="29" fill="#6E3A2C"/>'
            + '<path d="M-31 -53C-48 -58 -60 -48 -60 -35S-46 -14 -31 -18Q-27 -36 -31 -53Z" fill="#7CC94E"/><path d="M-60 -37Q-50 -42 -40 -39Q-39 -24 -52 -23Q-59 -28 -60 -37Z" fill="#8C2440" stroke-width="3"/><path d="M-50 -26q3 -5 8 -4" fill="none" stroke="#F2577A" stroke-width="4"/>'
              '<circle cx="-52" cy="-54" r="7" fill="#FFF3A0" stroke-width="3"/><circle cx="-37" cy="-57" r="7.5" fill="#FFF3A0" stroke-width="3"/><path d="M-55 -54h.1M-40 -57h.1" stroke-width="6.5"/>')


TOOLS = {1: (ladle, '-48 -46'), 2: (toad_ladle, '-52 -46'), 3: (pot_on_a_pole, '-48 -52'), 4: (tuba, '-60 -32')}
