"""Electrician: a lanky fitter whose hair stands on end, with whatever has a plug."""
from fighters import ROSY, Fighter, eyes, face, fist, nose
from kit import INK, move, tube

GLOVE = '#FFD93B'
SUIT = {1: ('#2FA8A0', '#1F7C80'), 2: ('#F07A3C', '#BC5430'), 3: ('#3F5AA8', '#2E4280'), 4: ('#5B6EE0', '#4450B0')}


def draw():
    for tier in 1, 2, 3, 4:
        electrician(tier)


def electrician(tier):
    s = Fighter('1x2', tier)
    suit, dark = SUIT[tier]
    s.part('prop', '-30 46', CURRENT[tier](s))
    s.part('body', '12 46',
           tube('M4 -14L0 34M22 -14L24 34', suit, 9)
           + f'<path d="M-18 46Q-18 35 -8 34L-6 22H8V46ZM14 46L16 22H31V34Q38 37 38 46Z" fill="{GLOVE}"/>\n'
           + s.shape('suit', 'M-4 -66H28C32 -46 34 -26 33 -8Q14 0 -8 -8C-11 -26 -9 -48 -4 -66Z', '#F4F0E6',
                     f'<path d="M-20 -44H0V-70H6V-44H20V-70H26V-44H44V6H-20Z" fill="{suit}"/><path d="M20 -80Q30 -30 16 6H50V-80Z" fill="{INK}" opacity=".2"/>')
           + '<path d="M6 -34H20V-22H6Z" fill="none" stroke-width="2.8"/>', counter='14 -8')
    s.part('head', '10 -64', move(10 - (tier == 4) * 4, -97, HEADS[tier](s)))
    s.part('eyes-glow', '10 -64', move(10, -97, '<ellipse cx="-11" cy="-6" rx="8" ry="9.5" fill="#9BF0FF"/><ellipse cx="8" cy="-6" rx="8.5" ry="10" fill="#9BF0FF"/><path d="M-13 -10l4 4h-4l4 4M6 -10l4 4h-4l4 4" fill="none" stroke="#FFF" stroke-width="2.4"/>'),
           parent='head', hidden=1)
    s.part('arm', '12 -54', tube('M0 -56Q-22 -54 -22 -36M28 -58Q42 -44 32 -30', '#F4F0E6' if tier < 3 else suit, 8), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '14 -36', tool(s), parent='arm', muzzle=muzzle)
    s.part('gun-light', '14 -36', GUN_LIGHT, parent='weapon', hidden=1)
    s.part('hand', '12 -54', fist(-18, -30, 8.5, GLOVE) + fist(31, -30, 8.5, GLOVE), parent='arm')
    s.save('Electrician')


GUN_LIGHT = '<path d="M-58 -58L-46 -52L-50 -46L-38 -40M-60 -14L-48 -22L-52 -27L-40 -30" fill="none" stroke="#FFF7B8" stroke-width="4"/>'


def shocked(s):
    """Eyes that have seen 400 volts."""
    return (face(s, 'long', ROSY, f'<path d="M-40 -40H40V-20Q0 -28 -40 -20Z" fill="{ROSY[1]}"/><path d="M12 10q8 -2 12 4v8q-10 2 -14 -4ZM-24 -22l10 2l-2 6l-10 0Z" fill="#5B3A52" opacity=".45"/>')
            + '<ellipse cx="-11" cy="-6" rx="8" ry="9.5" fill="#FFF" stroke-width="3"/><ellipse cx="8" cy="-6" rx="8.5" ry="10" fill="#FFF" stroke-width="3"/><path d="M-13 -5h.1M6 -5h.1" stroke-width="6"/>'
            + nose(-5, 7, 5, *ROSY)
            + '<path d="M-15 17H11Q12 27 4 28H-9Q-16 27 -15 17Z" fill="#FFF" stroke-width="2.8"/><path d="M-15 23L-9 20L-4 24L1 20L6 24L11 21" fill="none" stroke-width="2.4"/>')


def hair(s):
    return s.shape('hair', 'M-24 -8L-36 -18L-27 -24L-40 -38L-25 -38L-30 -55L-15 -46L-9 -64L1 -49L12 -65L15 -47L30 -55L26 -39L41 -36L28 -24L37 -16L24 -8Z', '#7A68B8',
                   '<path d="M4 -70L14 -30L8 0H50V-70Z" fill="#57489A"/><path d="M-20 -34L-14 -40M-4 -42L-2 -50" stroke="#B3A4E8" stroke-width="4"/>')


def wild(s):
    return hair(s) + shocked(s) + '<path d="M-22 -18L-14 -28L-8 -20L0 -30L7 -21L15 -29L22 -17" fill="#7A68B8" stroke-width="3"/>'


def hard_hat(s):
    return (hair(s) + shocked(s)
            + s.shape('hat', 'M-28 -20C-28 -44 -16 -54 1 -54S30 -44 29 -20Q0 -30 -28 -20Z', '#FFC83D', '<path d="M12 -60Q30 -36 22 -10H44V-60Z" fill="#DA7C2B"/><path d="M-6 -60H8L10 -20H-6Z" fill="#FFE594"/>')
            + '<path d="M-38 -16Q0 -32 34 -19" fill="none" stroke-width="10"/><path d="M-38 -16Q0 -32 34 -19" fill="none" stroke="#FFC83D" stroke-width="4"/>')


def welder(s):
    return (hair(s) + shocked(s)
            + s.shape('hat', 'M-34 -22C-36 -50 -20 -60 0 -60S34 -50 33 -24L28 -17Q0 -28 -28 -14Z', '#5F6B82', '<path d="M12 -70Q34 -40 22 0H44V-70Z" fill="#434D66"/>')
            + '<path d="M-24 -46H12Q16 -46 16 -42V-33Q-6 -38 -27 -31V-42Q-27 -46 -24 -46Z" fill="#7FE3A0"/><path d="M-19 -41L-13 -42" stroke="#FFF" stroke-width="4"/><circle cx="27" cy="-26" r="6" fill="#FFC83D" stroke-width="3"/>')


def bulb(s):
    return (s.shape('bulb', 'M-24 40C-24 26 -40 18 -42 -8C-42 -40 -22 -62 1 -62S44 -40 44 -8C42 18 26 26 26 40Z', '#FFF3A8', '<path d="M18 -70Q46 -20 10 44H54V-70Z" fill="#FFD75E"/>')
            + move(0, -2, shocked(s)) + '<path d="M-12 -40L-6 -50L1 -41L8 -50L14 -40" fill="none" stroke="#FF8A3C" stroke-width="4"/><path d="M-33 -14Q-31 -38 -16 -48" fill="none" stroke="#FFF" stroke-width="5.5"/>'
            + '<path d="M-23 38H25M-21 46H23" stroke-width="11"/><path d="M-23 38H25M-21 46H23" stroke="#C7D2DF" stroke-width="4.5"/>')


HEADS = {1: wild, 2: hard_hat, 3: welder, 4: bulb}


def plug(s, y, name, fill, dark):
    return (f'<path d="M-57 {y - 7}H-44M-57 {y + 7}H-44" stroke-width="9.5"/><path d="M-57 {y - 7}H-44M-57 {y + 7}H-44" stroke="#E4EDF6" stroke-width="3.5"/>'
            + s.shape(name, f'M-48 {y - 15}H-38Q-26 {y - 14} -24 {y - 5}V{y + 5}Q-26 {y + 14} -38 {y + 15}H-48Z', fill, f'<path d="M-60 {y + 2}H-10V{y + 20}H-60Z" fill="{dark}"/>'))


def plug_pole(s):
    return (tube('M-24 -36H46', '#C98445', 5, 3.2) + '<path d="M-6 -40l5 8M4 -40l5 8M14 -40l5 8" stroke="#E8503F" stroke-width="4"/>' + plug(s, -36, 'plug', '#E8503F', '#B8323C'))


def fork(s):
    return (tube('M-30 -50H-22Q-12 -50 -12 -36T-22 -22H-30M-12 -36H46', '#4E5A78', 5, 3.2) + plug(s, -52, 'plug', '#7BCB4E', '#4A963E') + plug(s, -20, 'plug-2', '#7BCB4E', '#4A963E'))


def coil(s):
    return (tube('M-40 -36H46', '#8C99AC', 6, 3.2) + '<path d="M-34 -52V-20M-24 -50V-22M-14 -48V-24" stroke-width="12"/><path d="M-34 -52V-20M-24 -50V-22M-14 -48V-24" stroke="#F08A3C" stroke-width="5"/>'
            + '<circle cx="-49" cy="-36" r="10" fill="#FFE04A"/><path d="M-53 -40Q-51 -43 -48 -42" stroke="#FFF" stroke-width="3" fill="none"/>'
            + s.shape('box', 'M4 -48H30V-26H4Z', '#5F6B82', '<path d="M0 -37H40V-20H0Z" fill="#434D66"/>') + '<path d="M19 -45L12 -36H18L15 -29" stroke="#FFE04A" stroke-width="3" fill="none"/>')


def toaster(s):
    return ('<path d="M-50 -60C-56 -66 -52 -76 -44 -74L-26 -71C-18 -69 -20 -59 -26 -57L-29 -42L-53 -46Z" fill="#C97F36"/><path d="M-44 -60C-48 -64 -46 -69 -42 -68L-29 -66C-25 -65 -26 -60 -30 -59L-33 -48L-47 -50Z" fill="#FFE2A8" stroke="none"/>'
            + '<path d="M-57 -35H-42M-57 -22H-42" stroke-width="9.5"/><path d="M-57 -35H-42M-57 -22H-42" stroke="#E4EDF6" stroke-width="3.5"/>'
            + s.shape('toaster', 'M-46 -14V-32Q-46 -44 -34 -44H26Q38 -44 38 -32V-14Z', '#FFC83D', '<path d="M-50 -27H44V-6H-50Z" fill="#DA7C2B"/><path d="M-34 -36H6" stroke="#FFF1A8" stroke-width="4.5"/>')
            + '<path d="M6 -48H20" stroke-width="8"/><path d="M6 -48H20" stroke="#E8503F" stroke-width="3"/>')


TOOLS = {1: (plug_pole, '-60 -36'), 2: (fork, '-60 -36'), 3: (coil, '-60 -36'), 4: (toaster, '-58 -29')}


def battery(s, case='#5F6B82', shade='#434D66', more=''):
    return ('<path d="M-30 18C-34 4 -16 4 -6 -4" fill="none" stroke="#E8503F" stroke-width="4"/>'
            + s.shape('battery', 'M-47 20H-17V46H-47Z', case, f'<path d="M-50 30H-10V50H-50Z" fill="{shade}"/>') + '<path d="M-41 17v-2M-24 17v-2" stroke-width="8"/><path d="M-33 25L-38 33H-32L-35 40" stroke="#FFE04A" stroke-width="3.5" fill="none"/>' + more)


def large_battery(s):
    return battery(s, '#E8503F', '#B8323C', '<path d="M-47 12Q-32 2 -17 12" fill="none" stroke-width="9"/><path d="M-47 12Q-32 2 -17 12" fill="none" stroke="#C7D2DF" stroke-width="3"/>')


def generator(s):
    return (tube('M-22 12V2H-12', '#8C99AC', 4, 3) + s.shape('motor', 'M-48 12H-14V42H-48Z', '#FFC83D', '<path d="M-50 27H-10V50H-50Z" fill="#DA7C2B"/>')
            + '<path d="M-40 20V34M-33 20V34" stroke-width="3"/><circle cx="-23" cy="26" r="6" fill="#FFF4DC" stroke-width="3"/><path d="M-42 46v-1M-20 46v-1" stroke-width="9"/>')


def hamster_wheel(s):
    return ('<path d="M-46 46L-36 38M-14 46L-24 38" stroke-width="8"/><path d="M-46 46L-36 38M-14 46L-24 38" stroke="#DA7C2B" stroke-width="2.6"/>'
            '<circle cx="-30" cy="22" r="18" fill="#FFF4DC" stroke-width="9"/><circle cx="-30" cy="22" r="18" fill="none" stroke="#F25FA6" stroke-width="3"/>'
            '<path d="M-44 32C-46 20 -40 13 -33 13C-22 12 -15 20 -16 31Q-29 37 -44 32Z" fill="#F0A35C" stroke-width="3"/><path d="M-34 13q1 -5 5 -4t3 5" fill="#F0A35C" stroke-width="2.6"/>'
            '<path d="M-38 21h.1" stroke-width="5.5"/><path d="M-43 27h.1" stroke="#F2574A" stroke-width="4"/>')


CURRENT = {1: battery, 2: large_battery, 3: generator, 4: hamster_wheel}
