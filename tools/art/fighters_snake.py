"""GreenSnake: half man, half snake, sly all along; the blowpipe grows, the rattle keeps up."""
from fighters import Fighter, eyes, fist
from kit import move, tube

SCALES = ('#5CC24E', '#37944A')
BELLY = '#F6E58C'


def draw():
    for tier in 1, 2, 3, 4:
        snake(tier)


def snake(tier):
    s = Fighter('3x1', tier)
    s.part('tail', '200 34', tube('M196 30Q222 28 222 4T226 -12', SCALES[0], 13) + RATTLES[tier])
    s.part('body', '8 44',
           tube('M16 -14C16 30 46 40 70 26S112 -16 140 8S176 34 204 29', SCALES[0], 27)
           + f'<path d="M7 -6C10 30 40 48 72 34S114 0 134 16S176 44 206 36" fill="none" stroke="{BELLY}" stroke-width="8"/>'
           f'<path d="M52 20l10 -4M82 4l8 -7M116 -13l10 1M146 0l7 7M172 19l10 2" stroke="{SCALES[1]}" stroke-width="7"/>'
           '<path d="M12 16l11 -4M26 33l8 -8M46 42l4 -11M70 38l-3 -10M92 23l-6 -8M110 12l-1 -9M130 14l4 -8M150 28l6 -9M176 40l3 -10" stroke-width="2.4"/>'
           + BACKS[tier], counter='130 -26')
    s.part('head', '10 10', move(8, -16, HEADS[tier](s)))
    s.part('scarf', '8 14', SCARVES[tier])
    pipe, muzzle = PIPES[tier]
    s.part('arm', '8 24', tube('M-4 28L-22 32M22 28Q24 40 6 37', SCALES[0], 7, 3.4), aim=180)
    s.part('weapon', '0 34', pipe, parent='arm', muzzle=muzzle)
    s.part('hand', '8 24', fist(-24, 35, 7, SCALES[0]) + fist(6, 36, 7, SCALES[0]), parent='arm')
    s.save('GreenSnake')


def skull(s):
    """Flat on top, all mouth below."""
    return (s.shape('skull', 'M2 -33C20 -33 31 -25 36 -11C44 2 40 24 24 31Q0 39 -26 33C-46 29 -53 14 -46 3C-40 -5 -33 -8 -29 -16C-24 -27 -14 -33 2 -33Z', SCALES[0],
                    f'<path d="M22 -44Q42 -4 8 40H60V-44Z" fill="{SCALES[1]}"/><path d="M-56 14Q-20 24 22 12Q20 30 0 42H-56Z" fill="#A4E07C"/>'
                    f'<path d="M-20 -19Q-14 -27 -4 -28" stroke="#A4E87E" stroke-width="5" fill="none"/><path d="M31 -8l3 6M34 8l-1 6M28 20l-4 4" stroke="{BELLY}" stroke-width="5.5"/>')
            + eyes(-19, 5, -5, 9, 'sly', SCALES, pupil=(.26, .8), white='#FFE98A')
            + '<path d="M-45 14Q-16 25 21 9Q24 7 23 3" fill="none" stroke-width="3"/><path d="M-30 19l3 9l5 -8ZM-6 18l4 8l4 -10Z" fill="#FFF" stroke-width="2.4"/><path d="M-41 3h.1M-34 1h.1" stroke-width="3.6"/>')


def feathers(s):
    return ('<path d="M16 -27C16 -38 28 -46 41 -45C42 -36 36 -28 28 -23Z" fill="#F2705E"/><path d="M27 -19C34 -30 46 -33 56 -29C54 -19 44 -13 34 -13Z" fill="#FFC83D"/>'
            + skull(s) + tube('M-24 -20Q4 -34 34 -16', '#8A5A3C', 5, 3) + '<path d="M-8 -26h.1M10 -26h.1" stroke="#7FE3C0" stroke-width="5"/>')


def tortoise_shell(s):
    return (skull(s)
            + s.shape('shell', 'M-31 -17C-31 -38 -14 -46 6 -45S41 -32 41 -12Q5 -27 -31 -17Z', '#B5713F',
                      '<path d="M16 -56Q36 -30 30 -4H52V-56Z" fill="#83502F"/><path d="M-9 -39L8 -41L14 -31L2 -24L-12 -28ZM20 -37L32 -30L30 -21L20 -26ZM-27 -29L-17 -35L-17 -25L-26 -21Z" fill="#E3A860"/>')
            + '<path d="M-35 -15Q5 -30 45 -8" fill="none" stroke-width="9.5"/><path d="M-35 -15Q5 -30 45 -8" fill="none" stroke="#E3A860" stroke-width="3.5"/>')


def pharaoh(s):
    stripes = '<path d="M-40 -34L60 -16M-40 -22L60 -2M-40 -10L60 12M-40 4L60 26M-40 20L60 42" stroke="#3A66D8" stroke-width="6"/>'
    return (s.shape('cloth', 'M2 -42C26 -44 38 -32 42 -14L54 28Q42 36 28 33L-24 20L-30 -16C-26 -32 -16 -40 2 -42Z', '#FFC83D', stripes + '<path d="M36 -44L60 40H40Z" fill="#DA7C2B" opacity=".7"/>')
            + skull(s)
            + s.shape('band', 'M-31 -14C-29 -34 -14 -42 4 -42S35 -34 38 -13Q6 -29 -31 -14Z', '#FFC83D', '<path d="M-14 -50V0M4 -50V0M22 -50V0" stroke="#3A66D8" stroke-width="7"/>')
            + '<path d="M-15 -22C-22 -27 -21 -35 -13 -35C-14 -41 -22 -37 -25 -42C-17 -50 -5 -46 -6 -34Q-5 -26 -8 -21Z" fill="#6FE0C8" stroke-width="3"/>')


HEADS = {1: skull, 2: feathers, 3: tortoise_shell, 4: pharaoh}

SCARVES = {
    1: '<path d="M-14 13Q8 24 32 11L35 21Q10 35 -14 23Z" fill="#E4483C"/><path d="M26 22L44 24L40 32L46 40L28 34Z" fill="#BC3040"/>',
    2: '<path d="M-12 15Q8 26 32 13" fill="none" stroke-width="6"/><path d="M-6 18L-2 29L5 20ZM8 20L13 30L18 18ZM20 17L27 26L30 14Z" fill="#FFF9EC" stroke-width="3"/>',
    3: '<path d="M-14 13Q8 24 32 11L36 22Q10 37 -15 24Z" fill="#8A5A3C"/><path d="M-5 21l4 -8l5 8M13 21l4 -8l5 6" fill="#C7D2DF" stroke-width="2.6"/>',
    4: '<path d="M-16 12Q8 24 34 10L40 24Q10 42 -18 27Z" fill="#FFC83D"/><path d="M-9 22h.1M4 26h.1M18 25h.1M30 19h.1" stroke="#3A66D8" stroke-width="7"/>',
}


def ring(x, y, tilt=0):
    return f'<path d="M{x} {y}l{6 + tilt} -26" stroke-width="14"/><path d="M{x} {y}l{6 + tilt} -26" stroke="#FFC83D" stroke-width="7.5"/>'


BACKS = {
    1: '',
    2: '',
    3: '<path d="M76 4L84 -14L94 -3ZM104 -14L116 -29L124 -13ZM138 -8L152 -18L154 1Z" fill="#C7D2DF"/>',
    4: ring(62, 38) + ring(130, 22, -2) + ring(168, 42, 4),
}
RATTLES = {
    1: '<path d="M225 -17h2M226 -27h1M227 -36h.1" stroke-width="21"/><path d="M222 -17h7M224 -27h4M226 -36h1" stroke="#FFC83D" stroke-width="11"/>',
    2: '<path d="M216 -8Q212 -34 227 -38Q240 -32 236 -8Q226 -3 216 -8Z" fill="#F58E74"/><path d="M215 -17Q226 -13 237 -17M217 -28Q226 -25 236 -28" stroke="#FFF4DC" stroke-width="4" fill="none"/>',
    3: '<path d="M226 -43L231 -34L241 -35L238 -25L245 -18L235 -14L232 -5L224 -10L214 -6L214 -16L206 -22L215 -27L215 -37L222 -34Z" fill="#9AA7BA"/><path d="M222 -27h.1" stroke="#E4EDF6" stroke-width="6"/>',
    4: '<path d="M212 -8C212 -18 216 -20 216 -28C216 -38 238 -38 238 -28C238 -20 242 -18 242 -8Q227 -3 212 -8Z" fill="#FFC83D"/><path d="M227 -4v1" stroke-width="10"/><path d="M221 -28Q221 -18 219 -14" stroke="#FFF1A8" stroke-width="3.5" fill="none"/>',
}
PIPES = {
    1: (tube('M-52 33H14', '#E0B45C', 8, 3.2) + '<path d="M-40 29v8M-10 29v8" stroke="#A06A34" stroke-width="3"/><path d="M-61 33L-50 28V38Z" fill="#B6F06A" stroke-width="3"/>', '-60 33'),
    2: (tube('M-54 33H18', '#4FA8A0', 10, 3.2) + '<path d="M-43 28v10M-37 28v10M-10 28v10" stroke="#FFE27A" stroke-width="3.5"/><path d="M-55 25v16" stroke-width="7.5"/><path d="M-55 26v14" stroke="#F2705E" stroke-width="2.6"/>', '-58 33'),
    3: (tube('M-53 26H16M-55 35H16M-53 44H16', '#E0B45C', 6, 3) + '<path d="M-43 23V47M-9 23V47" stroke-width="10"/><path d="M-43 24V46M-9 24V46" stroke="#A8553C" stroke-width="4.5"/>', '-58 35'),
    4: (tube('M-30 31H24M-20 31Q-26 44 -12 44H8Q20 44 16 31', '#FFC83D', 5, 3) + '<path d="M-10 27V20M0 27V20M10 27V20" stroke-width="8"/><path d="M-10 27V20M0 27V20M10 27V20" stroke="#FFF1A8" stroke-width="3"/>'
        '<path d="M-56 14Q-46 27 -28 28V34Q-46 35 -56 48Z" fill="#FFC83D"/><path d="M-52 41Q-44 33 -30 32" stroke="#DA7C2B" stroke-width="4" fill="none"/><ellipse cx="-56" cy="31" rx="4.5" ry="17" fill="#8A4A2C"/>', '-58 31'),
}
