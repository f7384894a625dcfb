"""Icons of the battle: damage types, stats, level effects, abilities."""
from icons import *


def draw():
    types()
    stats()
    level_effects()
    abilities()


def disc(s, face, lip, sign):
    """Damage types: one colour, one sign."""
    return (s.flat('M-40 -3A40 40 0 0 1 40 -3V5A40 40 0 0 1 -40 5Z', lip, f'<circle cy="-4" r="40" fill="{face}"/>')
            + stroke('M-31 -13Q-26 -28 -12 -33', '#FFF', 5, ' opacity=".7"') + sign)


PIG = '#FF9DB4', '#D9637F', '#FFD3DC'
SMALL_FLAKE = 'M0 -26V20M-20 -15L20 9M-20 9L20 -15M-6 -21L0 -15L6 -21M-6 15L0 9L6 15'


def types():
    icon('type-None', lambda s: disc(s, '#B7BBD0', '#757A9A', f'<path d="{HEART}" transform="translate(0 -1) scale(.5)" fill="#FFF" stroke-width="9"/>'))
    icon('type-Physical', lambda s: disc(s, '#F58A4B', '#BE4F2E',
         '<path d="M0 -30L6 -13L22 -20L16 -4L32 3L15 8L18 25L3 15L-9 28L-10 11L-28 11L-16 -1L-27 -14L-10 -12Z" fill="#FFF4DC" stroke-width="4.5"/>'))
    icon('type-Electric', lambda s: disc(s, '#FFD93B', '#D98E1F', '<path d="M7 -30L-19 5H-4L-9 28L19 -7H4L13 -30Z" fill="#FFF" stroke-width="4.5"/>'))
    icon('type-Frost', lambda s: disc(s, '#6CCBF2', '#2F86C8', stroke(SMALL_FLAKE, INK, 12) + stroke(SMALL_FLAKE, '#FFF', 5.5)))
    icon('type-Poison', lambda s: disc(s, '#8FD047', '#4B8F35',
                                       '<path d="M0 -31C12 -14 19 -6 19 6A19 19 0 0 1 -19 6C-19 -6 -12 -14 0 -31Z" fill="#FFF" stroke-width="4.5"/>'
         + stroke('M-7 3v.1M7 3v.1M-3 14h6', INK, 7)))


def critical(s):
    """A blow that hurts more: the fist breaks through."""
    return put(0, 0, burst(s), 1.04) + put(0, 2, fist(s), .58, 0, 5)


def stats():
    icon('stat-Damage', fist)
    icon('stat-AttackInterval', watch)
    icon('stat-CritChance', target)
    icon('stat-CritDamagePercent', critical, x=-1, y=2, scale=0.98)
    for thing, sign in (('SpawnedWorldEffect', mine), ('BattleSummon', coil)):
        total = 'TotalDamage' if sign is coil else 'Damage'
        for stat, gain in ((total, fist), ('CritChance', target), ('CritDamagePercent', burst)):
            icon(f'stat-{thing}{stat}', lambda s: put(-6, -3, sign(s), .9) + badge(gain(s), .56, 19, 19))
    icon('stat-BattleSummonCount', lambda s: put(-16, -10, coil(s), .66, 0, 5) + put(17, 11, coil(s), .7, 0, 5))
    icon('stat-SupportDamageBonus', lambda s: banner(s, RED) + put(4, -12, fist(s), .5, 0, 4.5), x=-4, y=-2, scale=0.98)
    icon('stat-SupportAttackSpeedBonus', lambda s: banner(s, PINE) + put(4, -12, hare(), .82, 0, 4.5), x=-4, y=-2, scale=0.98)
    icon('stat-BattlePhaseCoinReward', lambda s: pig(s) + small_coin(3, -37, .36), x=-2, y=3, scale=0.97)


def hare():
    """A running hare's head: speed."""
    return ('<path d="M-20 5Q-22 -6 -10 -8Q-4 -10 0 -7Q2 -18 16 -20Q22 -20 20 -14Q16 -6 8 -3Q20 -10 27 -8Q31 -5 26 -1Q18 5 9 5Q8 13 -4 13Q-18 13 -20 5Z" fill="#FFF9EC"/>'
            + stroke('M-10 1v.1', INK, 5))


def pig(s):
    """The piggy bank."""
    return (s.solid('M-26 24H-12V42H-26ZM12 24H26V42H12Z', PIG, '', (-4, 0))
            + cord('M36 -2Q46 -6 42 -14', PIG[0], 4, 4)
            + s.solid('M-20 -16L-26 -30L-6 -24Q20 -30 32 -12Q40 2 32 18Q24 32 0 32Q-18 32 -26 20L-40 16Q-43 15 -43 10V1Q-43 -3 -39 -3L-32 -4Q-28 -12 -20 -16Z',
                      PIG, stroke('M-12 -13Q0 -19 12 -16', PIG[2], 5.5))
            + stroke('M-22 -1v.1', INK, 8) + stroke('M-36 6v3', INK, 4.5) + stroke('M-6 -23H12', INK, 6))


def level_effects():
    """What the monsters of a level do not feel."""
    def ban(name, sign):
        icon(f'effect-{name}', lambda s: put(-5, -4, sign(s), .92) + put(23, 23,
             '<circle r="36" fill="#FFF9EC"/><circle r="30" fill="none" stroke="#F2505E" stroke-width="14"/>'
                     + stroke('M-20 -20L20 20', '#F2505E', 14), .5, 0, 5))
    ban('BlockElectrified', bolt)
    ban('BlockPoison', drop)
    ban('BlockSlow', lambda s: flake())
    ban('BlockCorrosion', melting_shield)


def abilities():
    icon('ability-TheBoy', slingshot, x=-5, y=-2, scale=0.95)
    icon('ability-Iceman', frozen_sleeper)
    icon('ability-GreenSnake', snake)
    icon('ability-Marine', belt, scale=0.96)
    icon('ability-Electrician', plug, x=4, y=-1)
    icon('ability-Shotgun', trap)
    icon('ability-Lumberjack', log)
    icon('ability-DamageFlag', bugle)
    icon('ability-Sniper', scope)
    icon('ability-Chemist', lambda s: put(-4, 7, round_flask(s), .92) + small_bubbles())
    icon('ability-SpeedFlag', whistle, x=1.5, y=3, scale=0.98)
    icon('ability-Shaman', cauldron, y=1, scale=0.97)
    icon('ability-Molotov', sauce, y=4, scale=0.92)
    icon('ability-Tomahawk', ice_axe)
    icon('ability-MrBlizzard', blizzard, x=2, y=-3, scale=0.99)
    icon('ability-Engineer', spanner)
    icon('ability-Mine', treasure)
    icon('ability-Android', halt)
    icon('ability-Mutant', barrel)
    icon('ability-Firefighter', wave)


def slingshot(s):
    """Three stones at once."""
    return (cord('M-4 44V20Q-4 10 -14 4Q-24 -2 -24 -16M-4 20Q-4 10 6 4Q16 -2 16 -16', WOOD[0], 9)
            + stroke('M-24 -14Q-4 10 16 -14', INK, 9) + stroke('M-24 -14Q-4 10 16 -14', RED[0], 4)
            + stone(s, -20, -34, .44) + stone(s, 8, -36, .44) + stone(s, 33, -20, .44))


def frozen_sleeper(s):
    """A sleepwalker in a block of ice."""
    block = 'M-32 -40H28Q32 -40 35 -37L41 -31Q44 -28 44 -24V32Q44 40 36 40H-36Q-44 40 -44 32V-28Q-44 -40 -32 -40Z'
    face = (f'<path d="M-25 2C-26 -18 -14 -26 0 -26S26 -18 25 2C26 22 16 30 0 30S-26 22 -25 2Z" fill="#8F9BE6"/>'
            + stroke('M-17 0H-6M6 0H17M-7 14L-2 18L3 14L8 18', INK, 5))
    return (s.solid(block, ICE, face + '<path d="M-50 20L20 -50H34L-50 40Z" fill="#FFF" opacity=".35"/>'
                    + stroke('M-34 -6V-24Q-34 -30 -28 -30H-18', '#FFF', 5.5), (-6, -6)))


def snake(s):
    """The green snake spits."""
    return (s.solid('M-8 -40C22 -46 42 -30 42 -6C42 16 28 22 18 24V44H-12V26Q-22 26 -34 16Q-42 9 -38 2L-28 -2Q-34 -34 -8 -40Z', ('#6FC544', '#3C8A3A'),
                    '<path d="M20 18Q4 26 -14 24V50H40Z" fill="#D8EC8C"/>', (-7, -4))
            + '<path d="M-40 4Q-20 14 6 4Q-4 22 -22 20Q-38 16 -40 4Z" fill="#5B2350" stroke-width="4.5"/>'
            + '<path d="M-30 8L-27 18L-22 9ZM-10 9L-8 18L-3 7Z" fill="#FFF" stroke="none"/>'
            + '<ellipse cx="0" cy="-16" rx="11" ry="13" fill="#FFF" stroke-width="4"/>' + stroke('M-4 -13v4', INK, 8) + stroke('M-12 -30L10 -22', INK, 5)
            + put(-36, 33, f'<path d="{DROP}" fill="#B6F04A"/>', .26, 20, 4.5))


def bullet(s, x, y, tip=RED, scale=1, turn=0):
    return put(x, y, s.solid('M-9 -6V-14Q-9 -30 0 -38Q9 -30 9 -14V-6Z', tip, '', (-4, 0)) + s.solid('M-10 -8H10V34H-10Z', GOLD, '', (-5, 0))
               + stroke('M-12 25H12', INK, 4), scale, turn)


def belt(s):
    """Twenty more shots, all of them critical."""
    return bullet(s, -27, 6, scale=.9, turn=-8) + bullet(s, 0, 1, scale=.95) + bullet(s, 27, 6, scale=.9, turn=8) + stroke('M-42 20Q0 6 42 20', INK,
            16) + stroke('M-41 20Q0 6 41 20', '#8A6A4C', 7)


def plug(s):
    """Full current."""
    return (cord('M4 24Q4 40 -12 42H-36', '#5D5478', 6) + cord('M-10 -26V-40M18 -26V-40', STEEL[0], 6, 4)
            + s.solid('M-24 -26H32V-8Q32 14 20 18V26H-12V18Q-24 14 -24 -8Z', BLUE, '', (-7, -4))
            + f'<path d="M10 -23L-10 0H2L-3 18L18 -5H6L14 -23Z" fill="{GOLD[0]}" stroke-width="4.5"/>')


def trap(s):
    """Granny's mousetrap."""
    return (s.solid('M-29 -43H29Q35 -43 35 -37V37Q35 43 29 43H-29Q-35 43 -35 37V-37Q-35 -43 -29 -43Z', ('#FFE9C4', '#D9B07A'), '', (-5, -5))
            + cord('M-20 -2V-29H20V-2', RED[0], 5.5, 4) + cord('M-24 -2H24', IRON[2], 8, 4) + stroke('M-12 -6V2M0 -6V2M12 -6V2', INK, 3.5)
            + s.solid('M-21 35L15 8Q23 11 23 22V35Z', GOLD, '<path d="M-30 27H30V40H-30Z" fill="#F2962E"/>', (0, 0))
            + stroke('M10 20v.1M-2 31v.1', '#B5601E', 7))


def log(s):
    """A heart of wood heals the camp."""
    return (s.solid('M-12 -34H22Q42 -34 42 0T22 34H-12Z', ('#B5713F', '#8A4E2E'), stroke('M14 -22H30M20 18H34', '#7A4226', 4.5), (-2, -8))
            + '<ellipse cx="-12" cy="0" rx="31" ry="35" fill="#F5D6A0"/><ellipse cx="-12" cy="0" rx="23" ry="26" fill="none" stroke="#D9A866" stroke-width="4"/>'
            + f'<path d="{HEART}" transform="translate(-12 2) scale(.42)" fill="{RED[0]}" stroke-width="10"/>')


def bugle(s):
    """The call that everyone hears, for strength."""
    return (cord('M-8 14Q-34 18 -34 2T-8 -12', GOLD[1], 6, 4.5)
            + s.solid('M-44 -2L14 -12Q30 -16 38 -36L46 30Q32 14 14 12L-44 8Z', GOLD, stroke('M-20 -1L14 -5', GOLD[2], 4.5), (-2, -8))
            + '<path d="M-6 14H14V38L4 30L-6 38Z" fill="#F2505E" stroke-width="4.5"/>')


def scope(s):
    """What the sniper sees."""
    return (s.solid('M0 -43A43 43 0 0 1 0 43A43 43 0 0 1 0 -43Z', IRON, '', (-4, -4))
            + '<circle r="31" fill="#BDE88A" stroke-width="4.5"/><path d="M-30 8Q0 -2 30 8A31 31 0 0 1 -30 8Z" fill="#8CBF5C" stroke="none"/>'
            + f'<path d="M-14 26C-15 6 -11 -12 0 -12S15 6 14 26Z" fill="{SLEEPER[0]}" stroke-width="4"/>' + stroke('M-6 2v.1M6 2v.1', INK, 5.5)
            + stroke('M0 -31V-18M0 18V31M-31 0H-18M18 0H31', INK, 5) + '<circle r="17" fill="none" stroke="#F2505E" stroke-width="5"/>')


def round_flask(s):
    return (s.solid('M-10 -36H10V-12A28 28 0 1 1 -10 -12Z', ('#E6F4F7', '#B4CFDC'),
                    f'<path d="M-50 8Q-20 0 0 8T50 6V50H-50Z" fill="{VIOLET[0]}"/><path d="M20 0Q20 34 -16 38L10 50H50V0Z" fill="{VIOLET[1]}"/>'
                    + stroke('M-12 20h.1M2 30h.1', VIOLET[2], 7), (-6, 0))
            + s.solid('M-13 -42H13Q17 -42 17 -38T13 -34H-13Q-17 -34 -17 -38T-13 -42Z', PAPER, '', (0, -3)))


def small_bubbles():
    return (f'<circle cx="28" cy="-18" r="10" fill="{ACID[0]}"/><circle cx="14" cy="-38" r="7" fill="{ACID[0]}" stroke-width="4.5"/><circle cx="38" cy="-39" r="6" fill="{ACID[0]}" stroke-width="4.5"/>')


def whistle(s):
    """The call that everyone hears, for speed."""
    return (cord('M33 -14Q46 -20 38 -32T20 -42', RED[0], 4, 4)
            + s.solid('M-44 -18H32Q38 -18 38 -12V4H28Q33 10 31 18A27 27 0 1 1 -22 -2H-44Z', TEAL, stroke('M-36 -10H-4', TEAL[2], 5), (-5, -5))
            + f'<circle cx="4" cy="15" r="10" fill="{TEAL[1]}" stroke-width="4.5"/>' + dash('M-44 10L-34 8M-38 30L-30 24'))


def cauldron(s):
    """The witch's bog boils over."""
    return (cord('M14 -14L34 -44', WOOD[0], 6, 4.5) + stroke('M-22 38L-27 45M22 38L27 45', INK, 9)
            + s.solid('M-36 -10H36Q42 10 34 26Q26 41 0 41T-34 26Q-42 10 -36 -10Z', ('#5D5478', '#3D3560'), stroke('M-27 6Q-28 18 -20 26', '#8F88AE', 5.5),
                      (-7, -5))
            + s.solid('M-36 -22Q-30 -30 -20 -26Q-12 -36 0 -28Q12 -34 20 -26Q32 -30 38 -20Q44 -8 34 -6Q30 -6 30 4Q26 12 22 4Q22 -6 10 -6H-34Q-44 -10 -36 -22Z',
                      LEAF, stroke('M-26 -17H-14', LEAF[2], 5), (0, -5))
            + f'<circle cx="-20" cy="-38" r="6" fill="{LEAF[0]}" stroke-width="4.5"/>')


def sauce(s):
    """A bottle of burning sauce."""
    flame = 'M2 -30C16 -16 22 -8 19 4C16 16 6 20 0 20S-17 16 -19 4C-20 -8 -10 -12 -9 -20Q-2 -17 -2 -10Q5 -18 2 -30Z'
    return (put(0, -24, f'<path d="{flame}" fill="{CORAL[0]}"/><path d="{flame}" transform="translate(0 7) scale(.52)" fill="#FFD75E" stroke="none"/>')
            + s.solid('M-8 -10H8V2Q22 8 22 20V39Q22 45 16 45H-16Q-22 45 -22 39V20Q-22 8 -8 2Z', RED, stroke('M-14 20Q-13 14 -8 11', RED[2], 5), (-6, -3))
            + '<path d="M-22 22H22V36H-22Z" fill="#FFF4DC" stroke-width="4.5"/>' + stroke('M-8 31Q2 32 8 26', '#3C8A3A', 5))


def ice_axe(s):
    """The axe flies in a circle."""
    return (stroke('M-22 -36A42 42 0 1 0 36 -22', INK, 14) + stroke('M-22 -36A42 42 0 1 0 36 -22', '#FFF', 5)
            + '<path d="M-30 -24L-24 -46L-8 -32Z" fill="#FFF" stroke-width="4.5"/>'
            + put(2, 2, cord('M-18 28L14 -22', WOOD[0], 7, 5)
                  + s.solid('M-4 -34Q18 -42 34 -26Q38 -12 34 4Q22 -6 6 -10Q-4 -18 -4 -34Z', ICE, stroke('M8 -30Q20 -30 26 -22', ICE[2], 5), (-5, -5)), .94))


def blizzard(s):
    """A snow cloud with a wind of its own."""
    flakes = 'M-28 41v.1M-2 44v.1M25 41v.1'
    return (cord('M-40 13H14Q26 13 26 20', ICE[0], 6, 4.5) + cord('M-22 27H4', ICE[0], 6, 4.5)
            + s.solid('M-28 4C-48 2 -46 -24 -28 -24C-24 -46 8 -48 16 -30C38 -36 50 -8 30 4Z', ('#F3F8FC', '#A9BBD2'),
                      stroke('M-28 -13Q-24 -18 -18 -17M-10 -34Q-2 -38 5 -33', '#FFF', 5.5), (-5, -7))
            + stroke(flakes, INK, 15) + stroke(flakes, '#FFF', 7))


def spanner(s):
    """Work on the coils."""
    wrench = 'M-9 44Q0 50 9 44V-6Q24 -12 24 -28Q24 -38 14 -44V-28L0 -21L-14 -28V-44Q-24 -38 -24 -28Q-24 -12 -9 -6Z'
    return put(-6, 5, s.solid(wrench, STEEL, stroke('M-3 0V34', STEEL[2], 4.5), (-5, 0)), .94, 38) + put(-22, -20, f'<path d="{BOLT}" fill="{GOLD[0]}"/>', .44,
            0, 4.5) + put(26, 24, f'<path d="{BOLT}" fill="{GOLD[0]}"/>', .5, 0, 4.5)


def treasure(s):
    """The piggy bank means it: a miner's lamp and a hard look."""
    return (s.solid('M-36 -8L-40 -26L-22 -24H22L40 -26L36 -8Q44 8 34 24Q24 40 0 40T-34 24Q-44 8 -36 -8Z', PIG, '', (-5, -5))
            + '<ellipse cy="18" rx="17" ry="12" fill="#FFC2CF" stroke-width="4.5"/>' + stroke('M-6 17v3M6 17v3', INK, 6)
            + stroke('M-26 -6L-9 0M26 -6L9 0', INK, 5) + stroke('M-16 4v.1M16 4v.1', INK, 8)
            + s.solid('M-30 -16Q-30 -42 0 -42T30 -16Z', GOLD, '', (-4, -4)) + '<circle cy="-24" r="11" fill="#FFF9EC" stroke-width="4.5"/>'
            + stroke('M-4 -27h.1', '#FFE27A', 8))


def halt(s):
    """Everybody stops."""
    eight = star_path(4, 45, 45, 22.5)
    return (s.solid(eight, RED, '', (-5, -5)) + f'<path d="{star_path(4, 34, 34, 22.5)}" fill="none" stroke="#FFF" stroke-width="4"/>'
            + '<path d="M-17 4V-12Q-17 -17 -13 -17T-9 -12V-20Q-9 -25 -4.500 -25T0 -20V-22Q0 -27 4.500 -27T9 -22V-17Q9 -21 13 -21T17 -17V8Q17 26 0 26Q-9 26 -14 18L-26 4Q-28 -1 -24 -3T-17 4Z" fill="#E3EAF2" stroke-width="4.5"/>'
            + stroke('M-9 -12V-2M0 -20V-2M9 -18V-2', INK, 3.5))


def barrel(s):
    """Acid bombs out of the barrel."""
    return (s.solid('M-32 -18H32V38Q32 44 24 44H-24Q-32 44 -32 38Z', ORANGE, '<path d="M-40 2H40V24H-40Z" fill="#5D5478"/>'
                    + stroke('M-22 -8V40', ORANGE[2], 5, ' opacity=".6"'), (-9, 0)) + stroke('M-32 2H32M-32 24H32', INK, 4.5)
            + s.solid('M-36 -22Q-40 -36 -24 -36Q-18 -48 -4 -42Q10 -50 20 -38Q38 -40 36 -22Q36 -14 28 -14Q26 -14 26 -2Q22 10 16 0Q16 -12 8 -12Q2 -12 1 -4Q-4 2 -8 -4Q-9 -14 -18 -14H-28Q-36 -14 -36 -22Z', ('#A6E04A', '#5FA030'), stroke('M-26 -26Q-20 -30 -14 -28', '#E2FAA0', 5), (0, -5)) + stroke('M-8 -28v.1M10 -28v.1', INK, 7))


def wave(s):
    """A wave that sweeps the column."""
    return (s.solid('M-46 42V10C-44 -22 -18 -44 14 -38C36 -34 46 -16 42 0C34 -12 22 -14 14 -8C4 0 8 18 22 22C32 24 40 22 46 18V42Z', ('#58B4F0', '#2A78C4'),
                    '<path d="M-50 44Q-40 0 -4 -20Q-24 10 -8 46Z" fill="#A4DBF8"/>', (-4, -7))
            + '<circle cx="34" cy="-2" r="8" fill="#FFF"/><circle cx="16" cy="-12" r="8" fill="#FFF" stroke-width="4.5"/><circle cx="-10" cy="-42" r="5" fill="#A4DBF8" stroke-width="4"/><circle cx="42" cy="-30" r="5" fill="#A4DBF8" stroke-width="4"/>')
