"""Firefighter: the broadest of all behind the longest moustache, and whatever holds his water."""
from fighters import ROSY, Fighter, eyes, face, fist, nose
from kit import move, tube

GLOVE = '#7A5240'
COAT = {1: ('#F2A02E', '#C8702A'), 2: ('#3F5AA8', '#2E4280'), 3: ('#C3CEDC', '#8C9BB2'), 4: ('#E4404E', '#AE2A46')}
HOSES = {1: '#FFF4D6', 2: '#FFE04A', 3: '#F2705E'}
BAND = {1: '#FFF7B8', 2: '#FFE04A', 3: '#F2705E', 4: '#FFC83D'}


def draw():
    for tier in 1, 2, 3, 4:
        firefighter(tier)


def firefighter(tier):
    s = Fighter('2x2', tier)
    coat, dark = COAT[tier]
    s.part('prop', '112 46', elephant(s) if tier == 4 else hydrant(s, tier))
    s.part('body', '50 46',
           f'<path d="M12 12H84L86 36H54L50 24L46 36H12Z" fill="#37416B"/><path d="M0 46Q0 31 14 31H46V46ZM53 46V31H82Q97 31 98 46Z" fill="{"#FFC83D" if tier == 4 else "#4A3550"}"/>\n'
           + s.shape('coat', 'M14 -66C34 -74 66 -74 84 -66C100 -46 102 -10 96 18C70 27 28 27 4 18C-2 -10 -2 -46 14 -66Z', coat,
                     f'<path d="M72 -80Q96 -30 62 30H110V-80Z" fill="{dark}"/><path d="M-10 -4H110V10H-10Z" fill="{BAND[tier]}"/><path d="M-10 1H110V5H-10Z" fill="{dark}"/>')
           + '<path d="M50 -60V22" stroke-width="3"/>' + BACKS[tier], counter='28 12')
    s.part('head', '50 -64', move(50, -98, face(s, 'broad', ROSY, f'<path d="M-50 -26H50V-10Q0 -20 -50 -10Z" fill="{ROSY[1]}"/><ellipse cx="24" cy="10" rx="9" ry="6" fill="#F58E74" opacity=".6"/>')
                                  + eyes(-20, 6, -1, 7.6, 'merry', ROSY) + ('' if tier == 3 else BROWS) + moustache(s) + HELMETS[tier](s)))
    if tier < 4:
        s.part('hose', '50 -18', tube('M46 -18Q84 -18 82 4T110 22', HOSES[tier], 9))
    s.part('arm', '48 -46', tube('M10 -50Q-18 -38 -12 -14M90 -50Q110 -22 74 -12', coat, 17), aim=180)
    if tier == 4:
        s.part('hose', '104 -50', f'<path d="M104 -59C94 -59 93 -50 89 -42Q82 -30 40 -30V-6C96 -4 112 -18 117 -46Q116 -59 104 -59Z" fill="{TRUNK[0]}"/><path d="M83 -35L93 -19M91 -46L108 -38M73 -31L77 -11" fill="none" stroke-width="2.6"/>')
    nozzle, muzzle = NOZZLES[tier]
    s.part('weapon', '50 -20', nozzle(s), parent='arm', muzzle=muzzle)
    s.part('hand', '48 -46', fist(-12, -4, 12, GLOVE) + fist(64, -8, 12, GLOVE), parent='arm')
    s.save('Firefighter')


BROWS = tube('M-30 -15L-15 -17M-1 -18L14 -15', '#FFF9EC', 5, 3)


def moustache(s):
    return ('<path d="M-12 20C-22 11 -35 15 -44 28C-49 38 -38 43 -30 38C-22 45 -12 42 -8 35C-2 42 10 44 18 37C28 42 35 34 31 26C21 12 2 12 -6 20Z" fill="#FFF9EC"/>'
              '<path d="M-4 33Q10 29 29 31Q28 37 20 34Q8 41 -4 33Z" fill="#D9CBD0" stroke="none"/>'
            + nose(-12, 14, 8, '#F58E74', ''))


def brimmed(s, red, dark, gleam, badge):
    return (s.shape('helm', 'M-32 -14C-34 -44 -20 -58 2 -58S38 -44 38 -14Q2 -26 -32 -14Z', red, f'<path d="M16 -62Q38 -32 28 -2H50V-62Z" fill="{dark}"/><path d="M-22 -30Q-20 -46 -8 -50" stroke="{gleam}" stroke-width="5" fill="none"/>')
            + s.shape('brim', 'M-52 -6Q-44 -18 -30 -20Q2 -30 38 -18Q56 -12 62 0Q4 -24 -52 -6Z', red, f'<path d="M10 -32H70V8H20Z" fill="{dark}"/>') + badge)


def red_helmet(s):
    return brimmed(s, '#EA4B3C', '#B52F3A', '#FF9272',
                   '<path d="M-20 -26Q-22 -48 -8 -50Q6 -48 4 -28Q-8 -32 -20 -26Z" fill="#FFC83D"/><path d="M-8 -45Q-1 -38 -4 -33Q-8 -30 -12 -33Q-14 -38 -8 -45Z" fill="#EA4B3C" stroke="none"/>')


def lamp_helmet(s):
    return brimmed(s, '#FFC83D', '#DA7C2B', '#FFF1A8',
                   tube('M-34 -19Q2 -32 40 -17', '#37416B', 5, 3) + '<circle cx="-12" cy="-31" r="12" fill="#8C99AC"/><path d="M-12 -31h.1" stroke="#FFFBD0" stroke-width="14"/>')


def heat_hood(s):
    return (s.shape('helm', 'M-40 -8C-46 -42 -24 -58 2 -58S52 -40 48 4L45 24Q36 30 34 12V-12Q0 -24 -40 -8Z', '#C3CEDC', '<path d="M16 -62Q44 -32 28 30H60V-62Z" fill="#8C9BB2"/>')
            + s.shape('visor', 'M-44 -20C-42 -44 -24 -50 2 -50S42 -42 44 -20Q2 -36 -44 -20Z', '#FFB52E', '<path d="M-50 -26Q0 -44 50 -28V0H-50Z" fill="#E0559A"/><path d="M-30 -33L-22 -39M-14 -38L-10 -40" stroke="#FFF" stroke-width="5"/>'))


def flame_helmet(s):
    return (s.shape('plume', 'M-2 -54C8 -65 22 -66 34 -64Q30 -60 32 -56C42 -62 56 -60 64 -56Q56 -53 56 -47Q66 -46 72 -38C62 -38 58 -30 58 -22Q50 -14 36 -18L14 -40Z', '#FF6A3C', '<path d="M10 -52Q26 -58 30 -46Q46 -50 46 -38Q52 -36 52 -26L30 -10Z" fill="#FFE04A"/>')
            + brimmed(s, '#FFC83D', '#DA7C2B', '#FFF1A8',
                      '<path d="M-8 -52L-3.5 -42L7 -41L-1 -34L1.5 -24L-8 -29L-17.5 -24L-15 -34L-23 -41L-12.5 -42Z" fill="#FFF" stroke-width="3"/>'))


HELMETS = {1: red_helmet, 2: lamp_helmet, 3: heat_hood, 4: flame_helmet}
BACKS = {
    1: '', 2: '', 3: '',
    4: ''.join(f'<path d="M{x} -48h.1M{x} -32h.1" stroke-width="10"/><path d="M{x} -48h.1M{x} -32h.1" stroke="#FFC83D" stroke-width="5"/>' for x in (40, 60)),
}


def brass_nozzle(s):
    return (s.shape('nozzle', 'M-56 -36L-36 -30H42Q52 -30 52 -18T42 -6H-36L-56 0Z', '#FFC83D', '<path d="M-70 -18H60V4H-70Z" fill="#DA7C2B"/><path d="M-36 -24H10" stroke="#FFF1A8" stroke-width="4"/>')
            + '<path d="M-34 -30V-6M6 -30V-6" stroke-width="3"/><ellipse cx="-55" cy="-18" rx="5" ry="18" fill="#7FD4F5"/>')


def red_nozzle(s):
    return ('<path d="M18 -32V-44H34" fill="none" stroke-width="13"/><path d="M18 -32V-44H34" fill="none" stroke="#C7D2DF" stroke-width="6"/>'
            + s.shape('nozzle', 'M-55 -42L-34 -33H42Q54 -33 54 -18T42 -3H-34L-55 6Z', '#EA4B3C', '<path d="M-70 -18H60V8H-70Z" fill="#B52F3A"/><path d="M-26 -26H0" stroke="#FF9272" stroke-width="4"/><path d="M-70 -50H-40V10H-70ZM6 -40H16V0H6Z" fill="#C7D2DF"/><path d="M-70 -18H-40V10H-70Z" fill="#8C99AC"/>')
            + '<ellipse cx="-54" cy="-18" rx="6" ry="24" fill="#7FD4F5"/>')


def twin_nozzle(s):
    barrel = lambda name, y: (s.shape(name, f'M-56 {y - 16}L-38 {y - 10}H20V{y + 10}H-38L-56 {y + 16}Z', '#FFB52E', f'<path d="M-70 {y}H60V{y + 20}H-70Z" fill="#DA7C2B"/>')
                              + f'<ellipse cx="-55" cy="{y}" rx="5" ry="16" fill="#7FD4F5"/>')
    return (barrel('upper', -35) + barrel('lower', -4)
            + s.shape('block', 'M-10 -50H44Q54 -50 54 -38V-2Q54 10 44 10H-10Z', '#8C99AC', '<path d="M-20 -18H60V20H-20Z" fill="#67748A"/><path d="M0 -42H22" stroke="#E4EDF6" stroke-width="4"/>')
            + '<circle cx="32" cy="-32" r="9" fill="#FFF4DC" stroke-width="3"/><path d="M32 -32L36 -36" stroke-width="3"/>')


def trunk(s):
    wrinkles = ''.join(f'<path d="M{x} -29Q{x - 4} -18 {x} -7" stroke-width="2.6" fill="none"/>' for x in (-28, 2, 12, 22, 32))
    return (s.shape('trunk', 'M-55 -36Q-36 -30 -20 -31H46V-5H-20Q-36 -6 -55 0Z', TRUNK[0], f'<path d="M-70 -16H60V4H-70Z" fill="{TRUNK[1]}"/>')
            + wrinkles + '<ellipse cx="-54" cy="-18" rx="6" ry="18" fill="#7FD4F5"/><path d="M-43 -33V-3" stroke-width="11"/><path d="M-43 -33V-3" stroke="#FFC83D" stroke-width="5"/>')


TRUNK = ('#A9B3D6', '#7F8AB4')
NOZZLES = {1: (brass_nozzle, '-58 -18'), 2: (red_nozzle, '-58 -18'), 3: (twin_nozzle, '-58 -19'), 4: (trunk, '-58 -18')}


def hydrant(s, tier):
    red, dark, gleam = {1: ('#EA4B3C', '#B52F3A', '#FF9272'), 2: ('#4AA3EA', '#2F6FBE', '#A4DBF8'), 3: ('#8C99AC', '#67748A', '#E4EDF6')}[tier]
    return (s.shape('hydrant', 'M94 46V40H99V4Q99 -12 113 -12T127 4V40H132V46Z', red, f'<path d="M116 -20H139V50H114Z" fill="{dark}"/><path d="M106 0V26" stroke="{gleam}" stroke-width="4.5"/>')
            + '<path d="M95 6H131" stroke-width="10"/><path d="M95 6H131" stroke="#FFC83D" stroke-width="4"/><circle cx="113" cy="22" r="6.5" fill="#FFC83D"/>'
            + ('<path d="M113 -13v-5" stroke-width="12"/><path d="M113 -13v-5" stroke="#FFC83D" stroke-width="5"/>' if tier > 1 else ''))


def elephant(s):
    """His trunk is the hose."""
    light, dark = TRUNK
    return (f'<path d="M98 46V14H116V46ZM122 46V14H142V46Z" fill="{dark}"/>'
            + s.shape('elephant', 'M90 -50C89 -76 104 -88 120 -88C140 -88 149 -72 148 -48C150 -20 150 8 144 26Q118 34 94 26C90 8 88 -24 90 -50Z', light, f'<path d="M132 -90Q142 -10 112 34H154V-90Z" fill="{dark}"/>')
            + '<path d="M127 -64C138 -70 149 -60 147 -40C145 -20 134 -18 129 -30C124 -40 122 -56 127 -64Z" fill="#F2B6D0"/><ellipse cx="111" cy="-70" rx="6.5" ry="7.5" fill="#FFF" stroke="none"/><path d="M109 -69h.1" stroke-width="7.5"/>'
            + '<path d="M96 -83Q98 -105 118 -105T141 -81Q118 -92 96 -83Z" fill="#EA4B3C"/><path d="M91 -80Q118 -94 147 -77" fill="none" stroke-width="8"/><path d="M91 -80Q118 -94 147 -77" fill="none" stroke="#FFC83D" stroke-width="3"/>')
