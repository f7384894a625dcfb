"""Icons of the camp: money and rewards, what the menus lead to, buttons and settings."""
from icons import *
from icons_perks import crown


def draw():
    currencies()
    rewards()
    places()
    offers()
    settings()
    controls()
    marks()


def currencies():
    icon('currency-soft', coin)
    icon('currency-hard', gem)
    icon('currency-energy', lambda s: s.flat(BOLT, TEAL[0], f'<path d="M30 -50L-4 -6L14 -4L-20 50H50V-50Z" fill="{TEAL[1]}"/>'
                                             + stroke('M10 -36L-18 -5', TEAL[2], 6)))
    icon('currency-ads_ticket', ads_ticket, scale=0.97)
    icon('currency-training_ticket', training_ticket)
    icon('currency-talent_token', talent_token)
    icon('currency-squad_token_physical', lambda s: dog_tag(s, ORANGE, f'<path d="{star_path(8, 22, 12, 8)}" fill="#FFF4DC" stroke-width="4.5"/>'))
    icon('currency-squad_token_poison', lambda s: dog_tag(s, ('#8FD047', '#4B8F35'), put(0, 2, f'<path d="{DROP}" fill="#FFF"/>', .5, 0, 4.5)))
    icon('currency-squad_token_frost', lambda s: dog_tag(s, ICE, put(0, 0, stroke(FLAKE, INK, 24) + stroke(FLAKE, '#FFF', 10), .56)))
    icon('currency-squad_token_electric', lambda s: dog_tag(s, ('#FFD93B', '#D98E1F'), put(0, 0, f'<path d="{BOLT}" fill="#FFF"/>', .5, 0, 4.5)))
    icon('currency-dungeon_red', boiler_key)
    icon('currency-dungeon_green', sewer_key)


def gem(s):
    return (s.flat('M-22 -38H22L43 -11L0 41L-43 -11Z', '#F25FA6', '<path d="M-50 -11H-18L0 50Z" fill="#D9408F"/><path d="M18 -11H50L0 50Z" fill="#A82C7C"/>'
                    '<path d="M-22 -40L-18 -11H18L22 -40Z" fill="#FFA3CF"/><path d="M-18 -11H-46L-22 -40Z" fill="#FF86BE"/>')
            + stroke('M-40 -11H40', INK, 3) + stroke('M-25 -28h9', '#FFF', 5))


def ads_ticket(s):
    return put(0, 0, s.flat('M-42 -26H42V-9A9 9 0 0 0 42 9V26H-42V9A9 9 0 0 0 -42 -9Z', VIOLET[0], '<path d="M-50 6H50V30H-50Z" fill="#7A48C4"/>'
                            + stroke('M-34 -18H-14', VIOLET[2], 5))
               + stroke('M22 -20V20', VIOLET[2], 4, ' stroke-dasharray="4 8"') + '<path d="M-16 -13L8 0L-16 13Z" fill="#FFF" stroke-width="4.5"/>', 1, -14)


def training_ticket(s):
    """Paid practice: a punched card with a dumb-bell."""
    plates = 'M-13 -2V24M13 -2V24M-23 4V18M23 4V18'
    return put(0, 0, s.solid('M-28 -41H28Q34 -41 34 -35V-16A7 7 0 0 0 34 -2V35Q34 41 28 41H-28Q-34 41 -34 35V-2A7 7 0 0 0 -34 -16V-35Q-34 -41 -28 -41Z', PAPER,
                             '<path d="M-40 -50H40V-22H-40Z" fill="#4AA3EA"/><path d="M24 -50H40V-22H24Z" fill="#2A62B0"/>', (-5, -5))
               + stroke('M-33 -22H33', INK, 4.5) + stroke('M-15 -31v.1M0 -31v.1M15 -31v.1', '#FFF', 7)
               + stroke('M-22 11H22', INK, 8) + stroke(plates, INK, 12.5) + stroke(plates, CORAL[0], 4.5), 1, 9)


def talent_token(s):
    return (s.flat('M0 -44L12 -36L27 -37L32 -22L43 -12L38 2L42 17L29 25L21 38L6 36L-8 42L-19 32L-34 28L-36 13L-44 0L-36 -12L-35 -28L-20 -33L-11 -44Z', PINE[0],
                    f'<path d="M22 -50Q38 0 -12 44H50V-50Z" fill="{PINE[1]}"/><circle r="27" fill="{PINE[1]}"/><circle cy="2" r="26" fill="#37A596"/>')
            + '<path d="M0 20V-4M0 4Q-18 4 -18 -13Q0 -13 0 4ZM0 -3Q16 -3 17 -19Q0 -19 0 -3Z" fill="#E9FF9C" stroke-width="3.600"/>')


def dog_tag(s, tones, sign):
    """Tokens of one damage type hang on a cord."""
    return (cord('M0 -20C-22 -24 -22 -43 0 -43S22 -24 0 -20', '#B98A5E', 4, 4)
            + s.solid('M-10 -32H10Q29 -30 29 -10V20Q29 45 6 45H-6Q-29 45 -29 20V-10Q-29 -30 -10 -32Z', tones,
                      stroke('M-19 -8Q-19 -19 -11 -23', '#FFF', 5, ' opacity=".75"'), (-6, -6))
            + '<circle cy="-21" r="4.500" fill="#FFF9EC" stroke-width="4"/>' + put(0, 14, sign))


def key(s, tones, bow):
    return put(2, -2, s.solid('M-7 -6H7V40Q7 44 3 44H-3Q-7 44 -7 40Z', tones, '', (-4, 0)) + s.solid('M5 20H21V29H14V36H5Z', tones, '', (0, -4)) + bow, 1, 32)


def boiler_key(s):
    flame = 'M3 -48C16 -34 30 -26 28 -8C26 8 14 14 0 14S-26 8 -28 -8C-30 -24 -16 -28 -14 -38Q-6 -34 -4 -28Q4 -36 3 -48Z'
    return key(s, RED, s.solid(flame, RED, '<path d="M0 -26C10 -16 15 -10 13 -2C11 8 4 9 0 9S-12 6 -13 -2C-14 -10 -8 -14 -7 -19Q0 -16 0 -26Z" fill="#FFD75E"/>',
                               (-5, -5)))


def sewer_key(s):
    wheel = 'M0 -44A27 27 0 0 1 0 10A27 27 0 0 1 0 -44Z'
    return key(s, LEAF, s.solid(wheel, LEAF, stroke('M-19 -18Q-18 -30 -8 -34', LEAF[2], 5), (-5, -5))
               + '<path d="M-14 -24A14 14 0 0 1 -6 -30L-4 -21ZM14 -24A14 14 0 0 0 6 -30L4 -21ZM-14 -10A14 14 0 0 0 -6 -4L-4 -13ZM14 -10A14 14 0 0 1 6 -4L4 -13Z" fill="#33205A" stroke-width="4"/>')


def rewards():
    """One for each kind that is not a currency."""
    icon('reward-WeaponCard', lambda s: card(s, BLUE, -11, 2, -12, 1.05) + put(9, 0, fighter_card(s, CORAL), 1, 8))
    icon('reward-WeaponToken', fighter_token)
    icon('reward-WeaponXp', nightcap)
    icon('reward-Premium', crown_of_gold)
    icon('reward-ActivityPoints', stamp)


def fighter_card(s, tones):
    """A card with somebody's face: cap, eyes, grin."""
    return (s.solid('M-23 -37H23Q29 -37 29 -31V31Q29 37 23 37H-23Q-29 37 -29 31V-31Q-29 -37 -23 -37Z', tones, '', (-4, -4))
            + f'<path d="M-17 2C-17 -14 -10 -18 0 -18S17 -14 17 2C17 16 10 21 0 21S-17 16 -17 2Z" fill="{SKIN[0]}" stroke-width="4.5"/>'
            + f'<path d="M-19 -4Q-18 -24 2 -24Q19 -23 19 -6Q4 -10 -19 -4Z" fill="{BLUE[0]}" stroke-width="4.5"/>' + stroke('M-7 4v1M7 4v1', INK, 5.5)
            + stroke('M-5 13Q0 16 5 13', INK, 3.5))


def fighter_token(s):
    """Counts as a card of any fighter: a wooden piece with a slingshot burnt in."""
    return (s.solid('M0 -42A42 42 0 0 1 0 42A42 42 0 0 1 0 -42Z', ('#F0C080', '#B5713F'), '<circle r="30" fill="none" stroke="#D9985A" stroke-width="4.5"/>'
                    + stroke('M-30 -14Q-26 -26 -14 -31', '#FFE8C4', 5.5), (-5, -6))
            + stroke('M0 24V6Q-14 2 -14 -14M0 6Q14 2 14 -14', '#6E3A2C', 9) + stroke('M-14 -14Q0 2 14 -14', RED[0], 5))


def crown_of_gold(s):
    return (s.solid('M-40 -22L-20 -4L0 -34L20 -4L40 -22L33 24H-33Z', GOLD, stroke('M-24 12L-27 -2', GOLD[2], 5), (-3, -5))
            + s.solid('M-34 22H34V36H-34Z', GOLD, '', (-3, -5))
            + f'<circle cx="-40" cy="-24" r="6" fill="{PINK[0]}" stroke-width="4.5"/><circle cy="-37" r="7" fill="{PINK[0]}" stroke-width="4.5"/><circle cx="40" cy="-24" r="6" fill="{PINK[0]}" stroke-width="4.5"/>')


def stamp(s):
    """Points of the day: a rosette on which their number is written."""
    return s.solid(star_path(10, 42, 34), GOLD, '', (-4, -4)) + '<circle r="24" fill="#FFF9EC" stroke-width="4.5"/>'


def padlock(s, open=False):
    shackle = 'M-20 -4V-20A20 20 0 0 1 20 -20V-17' if open else 'M-20 -4V-18A20 20 0 0 1 20 -18V-4'
    return (stroke(shackle, INK, 19) + stroke(shackle, STEEL[0], 8.5)
            + s.solid('M-32 -8H32Q36 -8 36 -4V32Q36 42 26 42H-26Q-36 42 -36 32V-4Q-36 -8 -32 -8Z', LEAF if open else GOLD,
                      stroke('M-26 2V18', (LEAF if open else GOLD)[2], 6), (-9, -9))
            + stroke('M0 12V22', INK, 8) + f'<circle cy="11" r="5" fill="{INK}"/>')


def places():
    """What the buttons around the camp lead to."""
    icon('quests', clipboard)
    icon('pass', lambda s: rosette(s, GOLD, BLUE))
    icon('pass-Free', lambda s: rosette(s, STEEL, IRON))
    icon('pass-Plus', lambda s: rosette(s, ICE, PINE, 'M-6 -24H6V-13H17V-1H6V10H-6V-1H-17V-13H-6Z'))
    icon('pass-Elite', lambda s: rosette(s, PINK, VIOLET, 'M-19 -20L-9 -12L0 -26L9 -12L19 -20L15 6H-15Z'))
    icon('mine', pickaxe)
    icon('mine-instant', cart)
    icon('dungeons', dungeon_gate)
    icon('gift', gift)
    icon('calendar', calendar)
    icon('boss', lambda s: put(0, 1, boss(s), .96))
    icon('monster', lambda s: put(-2, 2, sleeper(s), .96))
    icon('power', power)
    icon('trophy', trophy)
    icon('flag', finish_flag, x=-4, y=-1, scale=0.98)


def clipboard(s):
    return (s.solid('M-30 -34H30Q35 -34 35 -29V37Q35 42 30 42H-30Q-35 42 -35 37V-29Q-35 -34 -30 -34Z', WOOD, '', (-6, -6))
            + '<path d="M-25 -25H25V32H-25Z" fill="#FFF9EC" stroke-width="4"/><path d="M-13 -44H13V-26H-13Z" fill="#FFC83D"/>'
            + stroke('M-18 -9L-13 -4L-5 -14M-18 13L-13 18L-5 8', '#3FA34A', 6) + stroke('M4 -7H17M4 15H17', '#B9A48C', 6))


def rosette(s, tones, ribbon, sign=None):
    mark = f'<path d="{sign}" fill="#FFF" stroke-width="4.5"/>' if sign else f'<path d="{STAR}" transform="translate(0 -9) scale(.42)" fill="#FFF" stroke-width="9"/>'
    return (f'<path d="M-24 6L-34 42L-18 34L-8 44L0 14L8 44L18 34L34 42L24 6Z" fill="{ribbon[0]}"/>'
            + s.solid('M0 -46L30 -35V-8Q30 14 0 26Q-30 14 -30 -8V-35Z', tones, '', (-8, -3)) + mark)


def pickaxe(s):
    return (cord('M-30 38L20 -18', '#C98445', 8, 5)
            + s.flat('M-26 -34Q6 -48 28 -28Q46 -8 34 26Q26 2 12 -12Q-4 -26 -26 -34Z', '#A9B9CC',
                     '<path d="M-30 -30Q10 -30 30 30L50 0L30 -10Q10 -26 -30 -34Z" fill="#74839C"/>' + stroke('M4 -35Q20 -31 28 -19', '#E4EDF6', 5)))


def cart(s):
    """A full cart right away."""
    return (small_coin(-16, -22, .5) + small_coin(16, -22, .5) + put(0, -28, gem(s), .46, 0, 4.5)
            + s.solid('M-42 -16H42L34 20Q33 25 28 25H-28Q-33 25 -34 20Z', IRON, stroke('M-33 -6H-16', IRON[2], 5), (-5, -6))
            + stroke('M-14 -14L-11 23M14 -14L11 23', INK, 4)
            + '<circle cx="-19" cy="32" r="11" fill="#8E9CB4"/><circle cx="19" cy="32" r="11" fill="#8E9CB4"/>' + stroke('M-19 32v.1M19 32v.1', INK, 7))


def dungeon_gate(s):
    return (s.flat('M-42 42V-6Q-42 -44 0 -44T42 -6V42Z', '#9C93B0', '<path d="M16 -50Q50 -20 28 50H60V-50Z" fill="#716888"/>')
            + '<path d="M-25 42V-4Q-25 -27 0 -27T25 -4V42Z" fill="#33205A"/>'
            + stroke('M-10 4h.1M10 4h.1', '#FFE14A', 11) + stroke('M-9 5h.1M11 5h.1', INK, 4.5) + stroke('M-12 20Q0 28 12 20', '#FFE14A', 4.5)
            + stroke('M-34 -18L-26 -14M0 -44V-34M34 -18L26 -14M-42 12H-32M42 12H32', INK, 4))


def gift(s):
    return (s.flat('M-34 -4H34V36Q34 42 28 42H-28Q-34 42 -34 36Z', CORAL[0],
                   '<path d="M-40 -6H40V6H-40Z" fill="#B93A50"/><path d="M20 0H40V50H20Z" fill="#C2405A"/>')
            + '<path d="M-8 -4H8V42H-8Z" fill="#FFC83D"/><path d="M-40 -18H40V0H-40Z" fill="#FF8A6E"/><path d="M-8 -18H8V0H-8Z" fill="#FFE27A"/>'
            '<path d="M-2 -19C-10 -44 -36 -44 -30 -28Q-26 -18 -2 -19ZM2 -19C10 -44 36 -44 30 -28Q26 -18 2 -19Z" fill="#FFC83D"/>')


def calendar(s):
    return (s.solid('M-34 -32H34Q40 -32 40 -26V34Q40 40 34 40H-34Q-40 40 -40 34V-26Q-40 -32 -34 -32Z', PAPER,
                    '<path d="M-50 -50H50V-12H-50Z" fill="#F2505E"/><path d="M30 -50H50V-12H30Z" fill="#BE2C50"/>', (-5, -5)) + stroke('M-40 -12H40', INK, 4.5)
            + cord('M-18 -40V-26M18 -40V-26', STEEL[0], 5, 4) + stroke('M-21 4v.1M0 4v.1M21 4v.1M-21 24v.1', '#C9B7A6', 11)
            + stroke('M-3 22L4 29L20 13', LEAF[1], 8))


def boss(s):
    face = s.solid('M-34 -6Q0 -14 34 -6C40 24 26 42 0 42S-40 24 -34 -6Z', SLEEPER)
    return (face + '<path d="M-24 6L-4 13A10 10 0 0 1 -24 6ZM24 6L4 13A10 10 0 0 0 24 6Z" fill="#FFE98A" stroke-width="4"/>'
            + stroke('M-12 13v.1M12 13v.1', INK, 5.5)
            + '<path d="M-18 27Q0 20 18 27Q14 38 0 38T-18 27Z" fill="#5B2350" stroke-width="4"/><path d="M-11 25L-8 32L-4 24ZM11 25L8 32L4 24Z" fill="#FFF" stroke="none"/>' + crown(s))


def power(s):
    """The strength of the whole backpack."""
    return s.solid(SHIELD, CORAL, stroke('M-26 -20Q-12 -22 -2 -29', CORAL[2], 5.5), (-7, -4)) + put(0, 2, fist(s, GOLD), .6, 0, 5)


def trophy(s):
    return (cord('M-26 -30H-42Q-42 -4 -18 -2M26 -30H42Q42 -4 18 -2', GOLD[1], 5, 4.5) + s.solid('M-7 8H7V28H-7Z', GOLD, '', (-4, 0))
            + s.solid('M-28 -42H28V-20Q28 14 0 14T-28 -20Z', GOLD, stroke('M-19 -32V-18Q-18 -8 -12 -3', GOLD[2], 6), (-7, -3))
            + s.solid('M-20 26H20Q25 26 25 31V43H-25V31Q-25 26 -20 26Z', WOOD, '', (-5, -5))
            + f'<path d="{STAR}" transform="translate(2 -18) scale(.28)" fill="#FFF" stroke="none"/>')


def finish_flag(s):
    """A wave is done."""
    squares = 'M-24 -36H-8V-22H-24ZM8 -36H24V-22H8ZM-8 -22H8V-8H-8ZM24 -22H44V-8H24ZM-24 -8H-8V8H-24ZM8 -8H24V8H8Z'
    return cord('M-29 -40V43', WOOD[0], 6, 4.5) + s.solid('M-26 -37Q-8 -44 8 -37T42 -37V8Q24 14 8 8T-26 8Z', PAPER, f'<path d="{squares}" fill="{INK}"/>',
                                                          (0, -6))


def offers():
    """The offers of the menu, by their ids."""
    icon('offer-GeneralPass', member_card)
    icon('offer-StarterBundle', bindle)
    icon('offer-UniqueOffer', lambda s: chest(s))
    icon('offer-TalentProgression', sapling)
    icon('offer-NoInterstitials', lambda s: put(-2, -2, film(s), .94)
         + badge('<circle r="40" fill="#F2505E"/>' + stroke('M-16 -16L16 16M16 -16L-16 16', '#FFF', 13), .48, 25, 23))
    icon('offer-X2GameSpeed', winged_boot, x=1.5, y=1, scale=0.97)
    icon('offer-FullEnergyPack', energy_can)
    icon('offer-AdsTickets', lambda s: put(-5, -18, ads_ticket(s), .74, -6, 5) + put(6, 16, ads_ticket(s), .84, 8, 5))


def member_card(s):
    """The camp's own membership card."""
    return (s.solid('M-38 -28H38Q44 -28 44 -22V26Q44 32 38 32H-38Q-44 32 -44 26V-22Q-44 -28 -38 -28Z', GOLD, '<path d="M-60 14H60V50H-60Z" fill="#F2962E"/>'
                    + stroke('M-34 -18H-22', GOLD[2], 5), (-4, -5))
            + '<circle cx="-18" cy="2" r="16" fill="#F2705E" stroke-width="4.5"/>'
            + f'<path d="{FLAME}" transform="translate(-18 1) scale(.56)" fill="#FFF1A8" stroke="none"/>' + stroke('M10 -10H32M10 4H26', '#A8553C', 6)
            + cord('M-8 -30Q0 -44 8 -30', STEEL[0], 4, 4))


def bindle(s):
    """Everything a beginner needs, tied to a stick."""
    return (cord('M-38 40L36 -34', WOOD[0], 7, 5)
            + s.solid('M6 -16C36 -10 42 12 30 26C18 42 -10 40 -18 24C-26 6 -14 -8 6 -16Z', RED,
                      stroke('M2 4v.1M20 4v.1M-8 20v.1M10 20v.1M26 20v.1M10 36v.1', '#FFF', 8), (-6, -6))
            + '<path d="M8 -14Q-6 -24 -14 -14Q-8 -6 8 -14ZM8 -14Q6 -32 20 -32Q24 -22 8 -14ZM8 -14Q26 -14 28 -2Q16 0 8 -14Z" fill="#F2505E" stroke-width="4.5"/>')


def chest(s):
    return (f'<path d="M-34 -12L-20 -30L-8 -18L4 -36L16 -18L28 -28L36 -12Z" fill="{PINK[0]}"/>' + small_coin(-22, -16, .4) + small_coin(20, -16, .4)
            + s.solid('M-40 -10H40V32Q40 40 32 40H-32Q-40 40 -40 32Z', WOOD, '<path d="M-50 -20H50V2H-50Z" fill="#A65E36"/>', (-6, -5))
            + stroke('M-40 4H40', INK, 4.5)
            + '<path d="M-30 -8H-20V38H-30ZM20 -8H30V38H20Z" fill="#FFC83D" stroke-width="4"/><path d="M-9 -3H9V12Q9 18 0 18T-9 12Z" fill="#FFC83D" stroke-width="4.5"/>' + stroke('M0 5V8', INK, 6))


def sapling(s):
    """The tree grows step by step."""
    return (cord('M0 14V-20', LEAF[1], 5, 4.5) + s.solid('M0 -4Q-34 0 -36 -30Q-4 -32 0 -4Z', LEAF, stroke('M-26 -21Q-14 -18 -7 -10', LEAF[2], 5), (-3, -5))
            + s.solid('M0 -16Q26 -14 32 -44Q0 -44 0 -16Z', LEAF, stroke('M10 -24Q14 -32 22 -36', LEAF[2], 5), (-3, -4))
            + s.solid('M-24 22H24L18 43H-18Z', ORANGE, '', (-6, 0))
            + s.solid('M-28 12H28Q31 12 31 16V22Q31 26 28 26H-28Q-31 26 -31 22V16Q-31 12 -28 12Z', ORANGE, '', (-4, -5)))


def winged_boot(s):
    """Twice as fast."""
    return (s.solid('M-8 -24Q2 -18 14 -26L20 -24Q24 -8 22 12H-44Q-46 -2 -30 -4Q-14 -8 -8 -24Z', CORAL, stroke('M-34 4Q-28 0 -20 0', CORAL[2], 5)
                    + stroke('M-8 -6L0 0M-1 -14L7 -7', '#FFF', 5), (-5, -5))
            + s.solid('M-44 10H24Q29 10 29 15V20Q29 27 22 27H-36Q-46 27 -48 16Q-48 10 -44 10Z', PAPER, '', (-3, -6))
            + '<path d="M6 -12Q10 -40 44 -40Q46 -32 38 -28Q46 -25 38 -18Q42 -12 31 -9Q20 -3 6 -12Z" fill="#FFF"/>'
            + stroke('M18 -24L34 -28M18 -16L34 -18', INK, 3.5) + dash('M-36 39H-14M2 39H12'))


def energy_can(s):
    return (s.solid('M-17 -44H17L24 -34V34L17 44H-17L-24 34V-34Z', ('#5A6BD8', '#3A439E'), '<path d="M-40 -60H40V-32H-40ZM-40 32H40V60H-40Z" fill="#C7D2DF"/>'
                    + stroke('M-16 -24V24', '#A9B6FF', 5), (-7, 0)) + stroke('M-24 -32H24M-24 32H24', INK, 4.5)
            + put(2, 0, f'<path d="{BOLT}" fill="{TEAL[0]}"/>', .56, 0, 4.5))


def film(s):
    """An ad."""
    return (s.flat('M-34 -32H34Q42 -32 42 -24V24Q42 32 34 32H-34Q-42 32 -42 24V-24Q-42 -32 -34 -32Z', '#FFF9EC',
                   '<path d="M-50 12H50V40H-50Z" fill="#DCD2E4"/>')
            + stroke('M-31 -20v.1M-31 0v.1M-31 20v.1M31 -20v.1M31 0v.1M31 20v.1', INK, 8) + '<path d="M-12 -17L17 0L-12 17Z" fill="#F2705E"/>')


def settings():
    icon('settings', gear)
    icon('sound', speaker)
    icon('music', notes)
    icon('vibration', lambda s: phone(s) + dash('M-36 -18Q-42 0 -36 18M36 -18Q42 0 36 18'), scale=0.96)
    icon('notifications', bell, y=3)
    icon('language', globe)
    icon('support', lifebuoy)
    icon('privacy', lambda s: s.solid(SHIELD, BLUE, stroke('M-26 -20Q-12 -22 -2 -29', BLUE[2], 5.5), (-7, -4)) + put(0, 2, padlock(s), .5, 0, 4.5))
    icon('terms', scroll)
    icon('consent', lambda s: put(-3, -3, cookie(s), .96)
         + badge(stroke('M-26 -26L26 26M26 -26L-26 26', INK, 30) + stroke('M-26 -26L26 26M26 -26L-26 26', RED[0], 14), .46, 26, 24))
    icon('home', house)
    icon('rate', lambda s: put(0, -2, star(s), 1) + put(24, 24, heart(s), .42, 0, 4.5))


def gear(s):
    cog = ''
    for tooth in range(8):
        for a, r in ((-.2, 42), (.2, 42), (.3, 31), (.485, 31)):
            t = (tooth + a) * math.pi / 4
            cog += f"{'L' if cog else 'M'}{r * math.sin(t):.1f} {-r * math.cos(t):.1f}"
    return s.solid(cog + 'Z', ('#E3E8F0', '#A9B3C6'), '', (-5, -5)) + '<circle r="13" fill="#5D5478"/>'


def speaker(s):
    return (s.solid('M-44 -13H-26L0 -34V34L-26 13H-44Z', BLUE, stroke('M-36 -4H-24', BLUE[2], 5), (-4, -6)) + dash('M14 -13Q21 0 14 13M29 -25Q42 0 29 25'))


def notes(s):
    return (stroke('M-16 24V-28L32 -38V14', INK, 9) + '<path d="M-16 -28L32 -38V-22L-16 -12Z" fill="#A56CEB"/>'
            + s.solid('M-16 26A14 11 0 1 1 -44 26A14 11 0 1 1 -16 26Z', VIOLET, '', (-3, -4))
            + s.solid('M32 16A14 11 0 1 1 4 16A14 11 0 1 1 32 16Z', VIOLET, '', (-3, -4)))


def phone(s):
    return (s.solid('M-17 -42H17Q24 -42 24 -35V35Q24 42 17 42H-17Q-24 42 -24 35V-35Q-24 -42 -17 -42Z', NIGHT, '', (-4, -4))
            + f'<path d="M-15 -30H15V24H-15Z" fill="{TEAL[0]}" stroke-width="4"/>' + stroke('M0 33v.1', '#FFF', 6))


def bell(s):
    return (cord('M0 -38V-42', GOLD[1], 6, 4.5) + '<path d="M-10 30A10 10 0 0 0 10 30Z" fill="#A65E36"/>'
            + s.solid('M0 -38Q26 -36 27 -6Q28 12 38 20Q42 30 34 30H-34Q-42 30 -38 20Q-28 12 -27 -6Q-26 -36 0 -38Z', GOLD,
                      stroke('M-17 -6Q-17 -22 -8 -27', GOLD[2], 6), (-7, -5)))


def globe(s):
    """Two bubbles that talk: one lined, one dotted."""
    return (s.solid('M-6 -6H34Q42 -6 42 2V24Q42 32 34 32H28L30 44L14 32H-6Q-14 32 -14 24V2Q-14 -6 -6 -6Z', PINE,
                    stroke('M8 14v.1M20 14v.1M32 14v.1', '#FFF', 7), (-4, -5))
            + s.solid('M-36 -40H12Q20 -40 20 -32V-6Q20 2 12 2H-16L-32 16L-30 2H-36Q-44 2 -44 -6V-32Q-44 -40 -36 -40Z', PAPER,
                      stroke('M-32 -27H8M-32 -13H-6', BLUE[0], 6), (-4, -5)))


def lifebuoy(s):
    return (s.solid('M0 -42A42 42 0 0 1 0 42A42 42 0 0 1 0 -42Z', RED,
                    '<path d="M-10 -60H10V60H-10ZM-60 -10V10H60V-10Z" fill="#FFF9EC" transform="rotate(45)"/>', (-4, -4)) + '<circle r="17" fill="#A9E0F0"/>')


def scroll(s):
    return (s.solid('M-26 -36H28V28H-26Z', PAPER, stroke('M-14 -20H16M-14 -6H16M-14 8H4', '#B9A48C', 6), (-5, 0))
            + s.solid('M-34 26H34Q42 26 42 34T34 42H-34Q-42 42 -42 34T-34 26Z', ('#F5D6A0', '#C99A5A'), '', (0, -5))
            + s.solid('M-34 -44H34Q42 -44 42 -36T34 -28H-34Q-42 -28 -42 -36T-34 -44Z', ('#F5D6A0', '#C99A5A'), '', (0, -5)))


def cookie(s):
    return (s.solid('M-4 -40Q2 -28 14 -30Q14 -16 28 -16Q32 -8 40 -8A40 40 0 1 1 -4 -40Z', ('#E9B26A', '#B97A3E'),
                    stroke('M-18 -12v.1M-20 14v.1M4 -4v.1M6 24v.1M24 10v.1', '#7A4226', 10), (-5, -5)))


def house(s):
    return (s.solid('M-30 -6H30V36Q30 41 25 41H-25Q-30 41 -30 36Z', PAPER, '', (-7, 0))
            + s.solid('M0 -44L44 -6Q46 3 38 3H-38Q-46 3 -44 -6Z', RED, stroke('M-26 -8L-4 -28', RED[2], 5), (0, -7))
            + '<path d="M-10 41V18Q-10 11 0 11T10 18V41Z" fill="#A65E36"/>')


def white_sign(d, width=13):
    """Signs on coloured buttons: white with an ink rim."""
    return stroke(d, INK, width + 11) + stroke(d, '#FFF', width)


def controls():
    """What stands on buttons."""
    for name, turn in (('right', 90), ('down', 180), ('left', 270)):
        icon('arrow-' + name, lambda s: put(0, 0, white_sign('M0 32V-28M-25 -6L0 -31L25 -6', 12), 1, turn))
    icon('chevron-right', lambda s: put(0, 0, white_sign('M-26 13L0 -13L26 13', 14), 1, 90))
    icon('check', lambda s: stroke('M-30 2L-9 23L31 -20', INK, 27) + stroke('M-30 2L-9 23L31 -20', LEAF[0], 15) + stroke('M-30 0L-10 19', LEAF[2], 5))
    icon('plus', lambda s: white_sign('M0 -28V28M-28 0H28'))
    icon('info', lambda s: white_sign('M0 -5V28M0 -29v.1', 14))
    icon('reroll', reroll)
    icon('speed-2', lambda s: fast('M-36 -28L-6 0L-36 28ZM4 -28L34 0L4 28Z'))
    icon('film', film)
    icon('timer', clock)
    icon('lock', padlock)
    icon('unlock', lambda s: padlock(s, True), y=2, scale=0.98)
    icon('trash', trash)
    icon('trash-open', trash_open)
    icon('perks', lambda s: card(s, CORAL, -18, 3, -16, .9) + card(s, BLUE, 18, 3, 16, .9) + card(s, VIOLET, 0, -2)
         + put(0, -2, star(s), .44, 0, 4.5), y=-1, scale=0.94)
    icon('heart', heart)
    icon('up', arrow_up)
    icon('down', lambda s: put(0, 0,
                               s.solid('M0 40L-38 0Q-40 -4 -35 -4H-18V-34Q-18 -38 -14 -38H14Q18 -38 18 -34V-4H35Q40 -4 38 0Z', RED,
                                       stroke('M-9 -28V-2', RED[2], 6))))


def fast(d):
    return f'<path d="{d}" fill="#FFF" stroke-width="16"/><path d="{d}" fill="#FFF" stroke="#FFF" stroke-width="5"/>'


def reroll(s):
    loop = 'M-30 -8A31 31 0 0 1 26 -18M30 8A31 31 0 0 1 -26 18'
    heads = 'M34 -42V-8H2ZM-34 42V8H-2Z'
    return stroke(loop, INK, 21) + f'<path d="{heads}" fill="#FFF" stroke-width="11"/>' + stroke(loop, '#FFF',
            10) + f'<path d="{heads}" fill="#FFF" stroke="#FFF" stroke-width="1"/>'


def clock(s):
    return (s.solid('M0 -41A41 41 0 0 1 0 41A41 41 0 0 1 0 -41Z', GOLD, '', (-5, -5)) + '<circle r="28" fill="#FFF9EC" stroke-width="4.5"/>'
            + stroke('M0 -16V0L12 8', INK, 7))


def trash(s):
    return (cord('M-10 -32V-38Q-10 -41 -7 -41H7Q10 -41 10 -38V-32', STEEL[0], 4, 4)
            + s.solid('M-30 -20H30L25 38Q24 43 19 43H-19Q-24 43 -25 38Z', STEEL, '', (-8, 0)) + stroke('M-11 -6L-9 30M0 -6V30M11 -6L9 30', INK, 5)
            + s.solid('M-33 -33H33Q38 -33 38 -28V-24Q38 -19 33 -19H-33Q-38 -19 -38 -24V-28Q-38 -33 -33 -33Z', RED, '', (-4, -4)))


def trash_open(s):
    return (s.solid('M-28 -12H28L23 38Q22 43 17 43H-17Q-22 43 -23 38Z', STEEL, '<path d="M-30 -14H30V-4H-30Z" fill="#4A5468"/>', (-8, 0))
            + stroke('M-10 4L-8 31M0 4V31M10 4L8 31', INK, 5)
            + '\n<g transform="translate(2 -26) rotate(-20)">\n'
            + cord('M-10 -7V-13Q-10 -16 -7 -16H7Q10 -16 10 -13V-7', STEEL[0], 4, 4) + '\n'
            + s.solid('M-33 -8H30Q35 -8 35 -3V1Q35 6 30 6H-33Q-38 6 -38 1V-3Q-38 -8 -33 -8Z', RED, '', (-4, -4)) + '</g>')


def marks():
    """Small marks on other pieces."""
    icon('marker', lambda s: s.solid('M0 -38A38 38 0 0 1 0 38A38 38 0 0 1 0 -38Z', ('#3FB44A', '#2A8440'), stroke('M-23 -12Q-18 -25 -5 -28', '#B4F29A', 6),
                                     (-4, -5)) + stroke('M0 -18V5', '#FFF', 11) + stroke('M0 21v.1', '#FFF', 12))
    icon('marker-new', lambda s: s.solid(star_path(9, 43, 34), RED, '', (-3, -4))
         + f'<path d="{STAR}" transform="translate(0 1) scale(.48)" fill="#FFF" stroke="none"/>')
    icon('star', star)
    icon('star-empty', lambda s: s.solid(STAR, ('#6C5A86', '#4F3E6C'), '', (3, 5)))
    icon('star-white', lambda s: s.solid(STAR, ('#FFFFFF', '#D8D8D8'), '', (-5, -5)))
    for tier, tones in enumerate((('#E3CDA8', '#A5886A', '#F8ECD2'), ('#58A8E0', '#3B74BC', '#A4DBF8'), ('#A478E2', '#7348B4', '#D5B4FA'),
                                  ('#FFBC42', '#DA7C2B', '#FFE594')), 1):
        icon(f'star-tier-{tier}', lambda s: star(s, tones) + (put(0, 1, f'<path d="{STAR}" fill="#FFF6C8" stroke="none"/>', .5) if tier == 4 else ''))
        icon(f'tier-{tier}', lambda s: tier_patch(s, tier, tones))


def tier_patch(s, tier, tones):
    """The cloth a fighter stands on, with the studs of its tier."""
    x = {1: [0], 2: [-13, 13], 3: [-17, 0, 17]}.get(tier)
    sign = put(0, -1, star(s, ('#FFF3B0', '#FFD75E', '#FFFFFF')), .62, 0, 5) if x is None else stroke(''.join(f'M{i} 0v.1' for i in x), INK,
            18) + stroke(''.join(f'M{i} 0v.1' for i in x), '#FFF', 9)
    return (s.solid('M-28 -40H28Q40 -40 40 -28V28Q40 40 28 40H-28Q-40 40 -40 28V-28Q-40 -40 -28 -40Z', tones,
                    f'<rect x="-30" y="-33" width="60" height="58" rx="9" fill="none" stroke="{tones[2]}" stroke-width="4" stroke-dasharray="8 8.500"/>',
                    (0, -8)) + sign)
