"""DamageFlag and SpeedFlag: washing-line banners that spur on their neighbours."""
from fighters import Fighter, eyes
from kit import move, tube

GREEN = ('#4FB06A', '#35845A', '#A8E8A8')
RED = ('#F2574A', '#B52F3A', '#FFB09C')


def draw():
    for tier in 1, 2, 3, 4:
        damage_flag(tier)
        speed_flag(tier)


def shine(*places):
    star = 'l3 -9l3 9l9 3l-9 3l-3 9l-3 -9l-9 -3Z'
    return '<path d="' + ''.join(f'M{x} {y}{star}' for x, y in places) + '" fill="#FFF7B8" stroke-width="3"/>'


# DamageFlag: a shirt that boxes on the line.

POSTS = {1: ('#C98445', 4), 2: ('#E8E2D6', 5), 3: ('#8C99AC', 6), 4: ('#FFC83D', 6)}


def damage_flag(tier):
    s = Fighter('1x1', tier)
    wood, width = POSTS[tier]
    s.part('prop', '0 46', tube('M-43 44V-47M43 44V-47', wood, width, 3.2) + '<path d="M-43 -43Q0 -34 43 -43" fill="none" stroke-width="3.4"/>' + KNOBS[tier])
    s.part('body', '0 -40', shirt(s, 'shirt', GREEN, tier), counter='2 20')
    s.part('red-body', '0 -40', shirt(s, 'red', RED, tier), parent='body', hidden=1)
    s.part('hand', '0 -28', gloves(tier), parent='body')
    s.part('shine', '0 -10', shine((-36, -38), (34, -34), (34, 26)), parent='body', hidden=1)
    s.save('DamageFlag')


KNOBS = {
    1: '',
    2: '<path d="M-43 -50h.1M43 -50h.1" stroke-width="14"/><path d="M-43 -50h.1M43 -50h.1" stroke="#F2705E" stroke-width="7"/>',
    3: '<path d="M-50 -46L-43 -62L-36 -46ZM36 -46L43 -62L50 -46Z" fill="#C7D2DF"/>',
    4: '<path d="M-50 -45L-51 -58L-46 -54L-42 -63L-38 -54L-33 -58L-34 -45ZM34 -45L33 -58L38 -54L42 -63L46 -54L51 -58L50 -45Z" fill="#FFC83D" stroke-width="3"/>',
}


def shirt(s, name, colours, tier):
    light, dark, gleam = colours
    pegs = '<path d="M-14 -44v9M18 -44v9" stroke-width="9"/><path d="M-14 -44v9M18 -44v9" stroke="#F0C48A" stroke-width="3.5"/>'
    return (tube('M-16 -28L-29 8Q-32 24 -37 17M20 -28L35 10Q39 27 29 26', light, 9, 3.2)
            + s.shape(name, 'M-18 -38Q-10 -34 -6 -34Q2 -26 10 -34Q16 -34 22 -38L24 -20L25 34Q18 29 10 34T-8 34T-23 33L-20 -20Z', light,
                      f'<path d="M14 -44Q24 0 12 40H44V-44Z" fill="{dark}"/><path d="M-18 27H22" stroke="{gleam}" stroke-width="3" stroke-dasharray="5 6"/>' + TRIMS[tier])
            + eyes(-12, 7, -9, 8, 'grim', (light, dark))
            + '<path d="M-13 10Q-3 4 9 10L7 17Q-3 12 -11 17Z" fill="#FFF" stroke-width="2.8"/><path d="M-6 8v6M1 8v6" stroke-width="2.4"/>' + pegs)


TRIMS = {
    1: '',
    2: '<path d="M-40 -32Q0 -18 40 -32V-24Q0 -11 -40 -24Z" fill="#FFF4DC"/>',
    3: '<path d="M-40 19H40V36H-40Z" fill="#5F6B82"/><path d="M-14 26h.1M2 26h.1M18 26h.1" stroke="#E4EDF6" stroke-width="6" stroke-linecap="round"/>',
    4: '<path d="M-40 19H40V36H-40Z" fill="#FFC83D"/><path d="M-9 17H11V40H-9Z" fill="#FFF1A8"/><path d="M1 22l2 4l4 0l-3 3l1 4l-4 -2l-4 2l1 -4l-3 -3l4 0Z" fill="#DA7C2B"/>',
}


def glove(light, gleam):
    return (f'<path d="M-14 5C-19 -8 -9 -17 2 -15C13 -13 16 -4 12 4L10 12H-9Z" fill="{light}"/><path d="M-12 -1Q-5 -9 3 -5Q6 0 0 3" fill="none" stroke-width="3"/>'
            f'<path d="M-6 -10Q0 -12 5 -9" stroke="{gleam}" stroke-width="3" fill="none"/><path d="M-11 10H12V17H-10Z" fill="#FFF4DC" stroke-width="3"/>')


def gauntlet():
    return ('<path d="M-13 4V-9L-7 -14H9L13 -8V4L10 12H-10Z" fill="#A9B6C6"/><path d="M-4 -13V-4M4 -13V-4M-13 -2Q-4 -6 6 -2V4H-8" fill="none" stroke-width="2.8"/>'
            '<path d="M-10 -15L-7 -23L-3 -15ZM-2 -15L1 -23L5 -15ZM6 -14L10 -21L12 -12Z" fill="#FFF" stroke-width="2.8"/><path d="M-12 10H12V17H-12Z" fill="#5F6B82" stroke-width="3"/>')


def gloves(tier):
    if tier == 4:
        return move(-38, 8, glove('#FFC83D', '#FFF1A8'), 1.3) + move(27, 12, glove('#FFC83D', '#FFF1A8'), .8)
    pair = {1: glove('#EA4B3C', '#FF9272'), 2: glove('#F25FA6', '#FFB8DA'), 3: gauntlet()}[tier]
    return move(-35, 0, pair) + move(26, 10, pair, .9)


# SpeedFlag: a hare flies over a tortoise that gets faster from tier to tier.

def speed_flag(tier):
    s = Fighter('1x1', tier)
    wood, width = POSTS[tier]
    s.part('prop', '-4 46', tube('M-14 14Q-18 -20 -15 -53', wood, width, 3.2) + move(0, {1: 0, 2: -6, 3: -5, 4: -6}[tier], tortoise(s, tier)) + WHEELS[tier])
    s.part('body', '-16 -28', flying_hare(s) if tier == 4 else pennant(s, tier), counter='6 20')
    bolts = 'M-2 -57L-11 -42H-4L-10 -30M44 -10L35 4H42L37 16'
    s.part('lightning', '16 -26', f'<path d="{bolts}" fill="none" stroke-width="11"/><path d="{bolts}" fill="none" stroke="#FFE04A" stroke-width="5"/>', parent='body', hidden=1)
    s.part('shine', '16 -26', shine((-10, -50), (38, -46), (24, -4)), parent='body', hidden=1)
    s.save('SpeedFlag')


def pennant(s, tier):
    streamer = '<path d="M-16 -12C0 -18 10 -2 24 -6Q34 -8 42 -4L34 2L40 10Q30 6 22 8C8 10 -2 -4 -17 0Z" fill="#FFC83D"/>' if tier == 2 else ''
    return (streamer + s.shape('cloth', 'M-17 -50C-4 -58 12 -42 28 -48Q38 -51 48 -46L39 -26L48 -6Q38 -9 28 -4C12 4 -4 -14 -19 -6Z', '#3A66D8',
                               '<path d="M-40 -16Q-2 -22 14 -10T56 -14V16H-40Z" fill="#2C4AA4"/>') + move(14, -27, HARE + HARE_HATS[tier]))


HARE = ('<path d="M-7 -9C0 -21 18 -21 30 -17C24 -9 10 -5 0 -5ZM-4 -2C8 -8 22 -6 31 1C23 7 8 7 -2 4Z" fill="#FFF" stroke-width="3"/>'
        '<path d="M-26 4C-28 -8 -14 -14 -4 -8C6 -2 4 12 -8 13C-16 14 -25 12 -26 4Z" fill="#FFF" stroke-width="3"/>'
        '<path d="M-13 0v.1" stroke-width="7.5"/><path d="M-19 -7L-8 -4" stroke-width="3"/><path d="M-26 3h.1" stroke="#F2705E" stroke-width="5"/><path d="M-19 10v4h5v-4" fill="#FFF" stroke-width="2.4"/>')
GOGGLES = '<path d="M-20 -1L2 2" stroke-width="6"/><circle cx="-14" cy="0" r="7" fill="#FFC83D" stroke-width="3"/><path d="M-14 0h.1" stroke-width="8"/><path d="M-15 -1h.1" stroke="#9BE8FF" stroke-width="5.5"/>'
HARE_HATS = {1: '', 2: GOGGLES, 3: GOGGLES}


def flying_hare(s):
    """No cloth any more: the hare himself hangs on to the pole."""
    return (tube('M36 -18L45 -23M34 -10L45 -8', '#FFF', 6, 3.2)
            + s.shape('suit', 'M2 -32C14 -38 32 -34 38 -22C40 -10 32 -4 20 -6C10 -8 0 -12 -2 -20Z', '#F2574A', '<path d="M-10 -16Q20 -8 50 -20V4H-10Z" fill="#B52F3A"/><path d="M18 -40L12 0H22L28 -40Z" fill="#FFF4DC"/>')
            + tube('M4 -14L-12 -12', '#FFF', 6, 3.2) + '<circle cx="-15" cy="-12" r="5.5" fill="#FFF"/>' + move(2, -36, HARE + GOGGLES))


WHEELS = {
    1: '',
    2: tube('M-44 40H36', '#F2705E', 3.5, 3) + '<path d="M-28 45h.1M20 45h.1" stroke-width="12"/><path d="M-28 45h.1M20 45h.1" stroke="#FFF4DC" stroke-width="4.5"/>',
    3: '', 4: '',
}


def tortoise(s, tier):
    skin = ('#A6D95E', '#7DB652')
    shell, dark = {3: ('#8C99AC', '#67748A'), 4: ('#FFC83D', '#DA7C2B')}.get(tier, ('#B5713F', '#83502F'))
    seams = 'M-12 12L-2 21L10 19M-2 21L-6 32M18 14L10 19L16 32'
    return (f'<path d="M-22 46V34H-10V46ZM12 46V34H24V46Z" fill="{skin[1]}"/>'
            + s.shape('shell', 'M-26 38C-27 16 -14 8 2 8S32 18 31 38Q2 42 -26 38Z', shell,
                      f'<path d="M10 0Q28 20 18 46H42V0Z" fill="{dark}"/><path d="M-36 33H40" stroke="#F0C48A" stroke-width="5"/>'
                      + (FLAMES if tier == 4 else f'<path d="{seams}" stroke="{dark}" stroke-width="3.5" fill="none"/>'))
            + (move(0, 4, ROCKET) if tier == 3 else '')
            + f'<path d="M-18 38C-24 44 -36 42 -42 38C-52 32 -50 14 -38 12C-26 11 -22 20 -22 26Q-22 32 -18 38Z" fill="{skin[0]}"/>'
            + eyes(-42, -32, 23, 4.8, 'sly', skin, look=(-1.2, 1)) + '<path d="M-44 34Q-36 37 -30 32" fill="none" stroke-width="2.8"/>'
            + (CRASH_HELMET if tier == 3 else ''))


FLAMES = '<path d="M-30 12Q0 8 16 14Q8 14 4 18Q14 18 22 24Q8 22 2 26Q10 28 14 32H-30Z" fill="#F2574A"/>'
ROCKET = ('<path d="M30 -1L50 -5L43 3L50 9L30 9Z" fill="#FFB52E" stroke-width="3"/><path d="M-12 4Q-4 -5 8 -5H32V13H8Q-4 13 -12 4Z" fill="#FFF4DC"/><path d="M-12 4Q-6 -3 2 -4.5V12Q-6 11 -12 4ZM22 -5H32V13H22Z" fill="#F2574A" stroke-width="3"/>')
CRASH_HELMET = '<path d="M-51 18C-51 6 -42 3 -35 3S-19 8 -20 20Q-36 13 -51 18Z" fill="#F2574A"/><path d="M-39 5L-38 13M-33 5L-32 13" stroke="#FFF4DC" stroke-width="3.5"/>'
