"""Icons of what makes the squad stronger: perks within a run, talents for good.

One grammar runs through the perks: the thing on the left gains what the sign at its corner says.
A backpack stands for everyone, a crate for every cell that was opened, a green arrow for one fighter.
"""
from icons import *


def draw():
    perks()
    talents()


def perks():
    def perk(kind, paint, **place):
        icon('perk-' + kind, paint, **place)

    for sign, everyone, one, opened in (
            (fist, 'GlobalWeaponDamagePercentIncrease', 'DamageIncrease', 'DamagePerOpenedBlockedCellIncrease'),
            (watch, 'GlobalAttackIntervalPercentReduction', 'AttackIntervalReduction', 'AttackIntervalReductionPerOpenedBlockedCell'),
            (target, 'GlobalCritChanceIncrease', 'CritChanceIncrease', 'CritChanceIncreasePerOpenedBlockedCell'),
            (burst, 'GlobalCritDamageIncrease', 'CritDamageIncrease', None)):
        perk(everyone, lambda s: put(-6, -4, backpack(s), .92) + badge(sign(s), .6, 18, 18))
        perk('WeaponSpecific' + one, lambda s: put(-5, -4, sign(s), .9) + badge(arrow_up(s), .54, 24, 22))
        if opened:
            perk('WeaponSpecific' + opened, lambda s: put(-4, -5, crate(s), .9) + badge(sign(s), .62, 18, 16))

    perk('GlobalPoisonDamageIncrease', lambda s: put(-4, 2, flask(s, LEAF), .94) + badge(arrow_up(s), .5, 26, 24))
    perk('GlobalAdditionalSlowCapCharges', ice_cubes)
    perk('GlobalCorrosionArmorReductionPerCharge', melting_shield)
    perk('GlobalEnemySpeedReductionPercent', ball_and_chain, x=2, y=-1, scale=0.98)
    perk('IncreasedDamageDealtToBosses', boss_beaten, x=-4, scale=0.99)
    perk('ExtraMergeLevelUpChanceOnMerge', merge)
    perk('HigherLevelShopFightersChanceIncrease', lambda s: put(-3, -3, stall(s), .94) + badge(star(s), .52, 24, 23))
    perk('WeaponSpecificMineLifetimeIncrease', lambda s: put(-5, -4, mine(s), .9) + badge(hourglass(s), .54, 24, 18))
    perk('WeaponSpecificSpawnedWorldEffectLifetimeIncrease', lambda s: put(-3, 4, puddle(s), .94) + badge(hourglass(s), .54, 24, 16))
    perk('WeaponSpecificBurstShotsIncrease', volley)
    perk('WeaponSpecificAdditionalChainLightningTargets', chain)
    perk('WeaponSpecificAdditionalSlowChargesOnHit', snowball, x=-4, y=-1, scale=0.98)
    perk('WeaponSpecificAdditionalPoisonChargesOnCrit', lambda s: put(-4, -3, target(s), .94) + badge(drop(s), .54, 23, 22))
    perk('WeaponSpecificAdditionalCorrosionChargesOnCrit', lambda s: put(-4, -3, target(s), .94) + badge(melting_shield(s), .52, 23, 22))
    perk('WeaponSpecificAdditionalEnemyFieldEffectCorrosionCharges', acid_field)
    perk('WeaponSpecificExtraDelayedProjectileChance', second_stone, x=-2, y=2)
    perk('WeaponSpecificProjectileBounceChance', bounce, scale=0.96)
    perk('WeaponSpecificProjectileContinuationChance', pierce, x=-3)
    perk('WeaponSpecificChainLightningOnHitChance', lambda s: put(0, 0, burst(s, ICE, PAPER), 1.04) + put(0, 0, bolt(s), .66, 0, 5), x=-1, y=2, scale=0.97)
    perk('WeaponSpecificExplosionOnKillDamage', lambda s: put(0, 0, burst(s, GOLD, PAPER), 1.06) + put(-2, 3, nightcap(s), .66, 0, 5), x=-1, y=2, scale=0.97)
    perk('WeaponSpecificInstantKillOnCritChance', lambda s: put(-3, 2, sleeper(s, 'cross', False), .94) + badge(target(s), .52, 25, -22), x=-5, y=2, scale=0.98)
    perk('WeaponSpecificStunOnProjectileHitChance', dizzy, x=-1, y=-5, scale=0.96)
    perk('WeaponSpecificProjectileImpactAoeDamage', crater, y=4, scale=0.97)
    perk('RandomFighterItemsGainOneMergeLevel', promotion)
    perk('GrantGoldOnce', purse, y=3, scale=0.97)


def ice_cubes(s):
    """Room for more frost."""
    def cube(x, y, k=1):
        return put(x, y, s.solid('M-17 -20H17Q21 -20 21 -16V16Q21 20 17 20H-17Q-21 20 -21 16V-16Q-21 -20 -17 -20Z', ICE,
                                 '<path d="M-30 14L14 -30H26L-18 14Z" fill="#FFF" opacity=".4"/>' + stroke('M-13 -4V-12H-5', '#FFF', 4.5), (-5, -5)), k)
    return cube(-22, 22) + cube(22, 22) + cube(0, -20)


def ball_and_chain(s):
    """The sleepwalkers drag a weight along."""
    def link(x, y, turn):
        return put(x, y, '<ellipse rx="10" ry="6.500" fill="none" stroke-width="13"/>'
                   + f'<ellipse rx="10" ry="6.500" fill="none" stroke="{STEEL[0]}" stroke-width="4.500"/>', 1, turn)
    return (link(4, -26, -20) + link(-14, -30, 15) + link(-30, -18, 100) + link(-32, 0, 80)
            + s.solid('M13 -20A31 31 0 0 1 13 42A31 31 0 0 1 13 -20Z', IRON, stroke('M-8 4Q-4 -7 6 -10', IRON[2], 6))
            + s.solid('M-44 10H-20Q-16 10 -16 14V28Q-16 32 -20 32H-44Q-48 32 -48 28V14Q-48 10 -44 10Z', STEEL, '', (-4, -5)) + stroke('M-32 21v.1', INK, 7))


def crown(s):
    """A boss wears bed springs."""
    springs = 'M-22 -17Q-30 -22 -22 -25T-22 -33T-22 -41M0 -19Q-8 -24 0 -27T0 -35T0 -44M22 -17Q14 -22 22 -25T22 -33T22 -41'
    return (stroke(springs, INK, 11) + stroke(springs, STEEL[0], 4)
            + s.solid('M-35 -18Q0 -26 35 -18L32 2Q0 -6 -32 2Z', GOLD, stroke('M-20 -10v.1M0 -13v.1M20 -10v.1', CORAL[0], 7), (0, -6)))


def boss_beaten(s):
    face = s.solid('M-34 -6Q0 -14 34 -6C40 24 26 42 0 42S-40 24 -34 -6Z', SLEEPER)
    face += ('<path d="M-23 8L-5 13A9 9 0 0 1 -23 8ZM23 8L5 13A9 9 0 0 0 23 8Z" fill="#FFE98A" stroke-width="4"/>'
             + '<path d="M-15 27Q0 20 15 27Q12 36 0 36T-15 27Z" fill="#5B2350" stroke-width="4"/>')
    return put(-4, 0, face + crown(s), .94) + badge(burst(s), .56, 23, 22)


def merge(s):
    """Two equal pieces of cloth become one of a higher tier."""
    cloth = 'M-18 -23H18Q23 -23 23 -18V18Q23 23 18 23H-18Q-23 23 -23 18V-18Q-23 -23 -18 -23Z'
    def patch(x, tones, turn):
        return put(x, 19, s.solid(cloth, tones,
                                  '<rect x="-15" y="-15" width="30" height="30" rx="4" fill="none" stroke="#FFF" stroke-width="3.5" stroke-dasharray="5 6" opacity=".8"/>', (-4, -4)), 1, turn)
    return patch(-20, BLUE, -9) + patch(20, BLUE, 9) + put(0, -19, star(s), .64, 0, 5)


def stall(s):
    return ('<path d="M-34 -4H34V40H-34Z" fill="#D98A4C"/><path d="M-34 18H34V40H-34Z" fill="#A65E36"/><path d="M-24 2H24V18H-24Z" fill="#5B2350"/>'
            + s.flat('M-34 -40H34L44 -8Q44 4 33 4T22 -6Q22 4 11 4T0 -6Q0 4 -11 4T-22 -6Q-22 4 -33 4T-44 -8Z', '#FFF9EC',
                     '<path d="M-22 -44L-24 10H-50V-44ZM22 -44L24 10H50V-44ZM-10 -44H10V10H-10Z" fill="#F2505E"/>'))


def puddle(s, tones=('#A6E04A', '#5FA030', '#E2FAA0')):
    return (s.solid('M-40 18C-48 4 -30 -4 -18 0C-8 -14 20 -12 22 0C38 -4 50 10 40 20C36 34 8 30 0 36C-12 40 -38 36 -40 18Z', tones,
                    stroke('M-26 12Q-20 7 -12 9', tones[2], 5.5), (-3, -7))
            + f'<circle cx="-8" cy="-24" r="9" fill="{tones[0]}" stroke-width="4.5"/><circle cx="-26" cy="-16" r="5" fill="{tones[0]}" stroke-width="4.5"/>')


def shot(s, x, y, scale=1, turn=0, tip=CORAL):
    """A bullet on its way to the left."""
    return put(x, y, s.solid('M18 -11H-6Q-22 -9 -28 0Q-22 9 -6 11H18Z', GOLD, f'<path d="M-40 -20H-6V20H-40Z" fill="{tip[0]}"/>', (0, -5))
               + stroke('M-6 -11V11', INK, 4), scale, turn)


def volley(s):
    """A longer burst."""
    return (shot(s, -12, -29) + shot(s, -12, 0) + shot(s, -12, 29)
            + stroke('M20 -29H40M20 0H34M20 29H40', INK, 12) + stroke('M20 -29H40M20 0H34M20 29H40', '#FFF', 4.5))


def chain(s):
    """The lightning jumps on."""
    path = 'M-30 -27L-4 -20L-14 4L14 2L4 26L30 30'
    def head(x, y):
        return put(x, y, f'<circle r="15" fill="{SLEEPER[0]}"/>' + stroke('M-5 -2v.1M5 -2v.1', INK, 5.5) + stroke('M-4 6H4', INK, 4), 1, 0, 5)
    return stroke(path, INK, 17, ' stroke-linejoin="miter"') + stroke(path, GOLD[0], 7, ' stroke-linejoin="miter"') + head(-30, -29) + head(30, 30) + head(29,
            -24)


def snowball(s):
    """Every hit brings more frost."""
    return (s.solid('M-4 -34A34 34 0 0 1 -4 34A34 34 0 0 1 -4 -34Z', ('#FFFFFF', '#B5D3EC'), '', (-6, -6))
            + stroke(FLAKE, ICE[1], 8, ' transform="translate(-7 -3) scale(.6)"')
            + dash('M30 -29L40 -37M37 -5H46M28 25L38 34'))


def acid_field(s):
    """The ground itself eats the armour."""
    return (s.solid('M-36 -36H36Q42 -36 42 -30V34Q42 40 36 40H-36Q-42 40 -42 34V-30Q-42 -36 -36 -36Z', ('#A3C656', '#7A9A3C'),
                    stroke('M-30 -16l5 -9l4 9M22 28l5 -9l4 9', '#5F7F2E', 4.5), (0, -9))
            + put(0, 2, s.solid('M-26 8C-32 -4 -18 -12 -10 -8C-4 -20 16 -18 16 -8C28 -8 32 6 24 12C18 22 -20 22 -26 8Z', ACID, '', (-2, -6)), 1)
            + f'<circle cx="-14" cy="-20" r="5.500" fill="{ACID[0]}" stroke-width="4"/>')


def second_stone(s):
    """Sometimes a second shot follows."""
    return (dash('M4 -36L22 -42M34 -27L44 -31') + stone(s, 14, -12, .86) + stone(s, -16, 10, 1.06)
            + badge('<path d="M-11 -34H11V-11H34V11H11V34H-11V11H-34V-11H-11Z" fill="#6FC544"/>', .5, 25, 25))


def bounce(s):
    """The shot springs on to the next one."""
    path = 'M-40 -26L-18 28L6 -8'
    return (cord('M-44 40H44', WOOD[0], 5, 4) + stroke(path, INK, 14, ' stroke-dasharray=".1 15"') + stroke(path, '#FFF', 6, ' stroke-dasharray=".1 15"')
            + put(20, -19, s.solid('M0 -23A23 23 0 0 1 0 23A23 23 0 0 1 0 -23Z', CORAL, stroke('M-26 8Q0 -8 26 8', '#FFF9EC', 6)
                                   + stroke('M-12 -8Q-9 -14 -3 -15', CORAL[2], 5), (-5, -5)), 1))


def pierce(s):
    """The shot goes through and flies on."""
    return (s.solid('M-4 -40Q14 -44 24 -38Q30 -20 28 0T24 38Q12 44 -4 40Q-10 20 -8 0T-4 -40Z', ('#FFFFFF', '#C9D4EE'),
                    stroke('M4 -36V36M16 -36V36', '#8FB0E8', 5), (-4, -4))
            + '<path d="M-8 -12L6 -6L0 0L8 8L-8 12Z" fill="#5B2350" stroke-width="4"/>' + shot(s, -18, 0, .88) + dash('M36 -9H45M36 9H42')
            + put(-26, -30, feather(), .9) + put(-28, 30, feather(), .8, 60))


def feather():
    return '<path d="M-10 6Q-10 -8 10 -8Q8 8 -6 8Z" fill="#FFF" stroke-width="4.5"/>'


def dizzy(s):
    """Stars before the eyes."""
    ring = 'M-36 -14A37 13 0 1 0 36 -14A37 13 0 1 0 -36 -14'
    small = put(-33, -17, star(s), .34, 0, 4.5) + put(35, -16, star(s), .34, 0, 4.5)
    return (s.solid('M-29 8C-30 -20 -18 -30 0 -30S30 -20 29 8C30 34 18 44 0 44S-30 34 -29 8Z', SLEEPER)
            + stroke('M-17 12A5 5 0 1 1 -10 16M17 12A5 5 0 1 0 10 16', INK, 4.5) + '<ellipse cy="31" rx="7" ry="5" fill="#5B2350" stroke-width="4"/>'
            + '<path d="M-37 -16A37 13 0 0 0 37 -16" fill="none" stroke-width="13"/><path d="M-37 -16A37 13 0 0 0 37 -16" fill="none" stroke="#FFE27A" stroke-width="4.500"/>'
            + small + put(0, -3, star(s), .42, 0, 4.5))


def crater(s):
    """The hit reaches all around."""
    return ('<ellipse cy="18" rx="45" ry="24" fill="#F5DFAC"/><ellipse cy="18" rx="31" ry="15" fill="#F58A4B" stroke-width="4.5"/><ellipse cy="18" rx="17" ry="7.500" fill="#FFE27A" stroke="none"/>'
            + cord('M0 -44V-6', RED[0], 9, 4.5) + f'<path d="M-17 -14H17L0 14Z" fill="{RED[0]}"/>' + stroke('M-6 -12H6', RED[0], 9))


def promotion(s):
    """Somebody on the board rises by a tier: an epaulette with a star."""
    chevron = 'M-24 26L0 8L24 26V40L0 22L-24 40Z'
    return (s.solid('M-34 -30Q0 -52 34 -30V38Q34 45 27 45H-27Q-34 45 -34 38Z', BLUE, '', (-6, -3))
            + f'<path d="{chevron}" transform="translate(0 -2)" fill="{GOLD[0]}" stroke-width="4.5"/>' + put(0, -16, star(s), .46, 0, 4.5))


def purse(s):
    """Gold at once."""
    return (small_coin(-14, -34, .4) + small_coin(13, -36, .4)
            + s.solid('M-16 -18H16C44 0 46 42 22 43H-22C-46 42 -44 0 -16 -18Z', ('#C98445', '#95532F'), stroke('M-28 18Q-26 4 -16 -4', '#F0B27C', 6), (-7, -5))
            + s.solid('M-24 -30Q-12 -24 0 -28T24 -30L17 -14H-17Z', ('#C98445', '#95532F'), '', (0, -4)) + cord('M-17 -13H17', GOLD[0], 5, 4)
            + small_coin(0, 18, .42))


def talents():
    def talent(kind, paint, **place):
        icon('talent-' + kind, paint, **place)

    talent('base_hp_flat', patched_heart)
    talent('global_weapon_damage_percent', arm)
    talent('global_crit_chance_percent', clover)
    talent('global_crit_damage_percent', spring_glove)
    talent('electrified_add_damage_per_charge', battery)
    talent('slow_max_charges', thermometer)
    talent('corrosion_defense_percent_per_charge', acid_drop)
    talent('poison_damage_per_charge', toadstool)
    talent('battle_start_currency_flat', sock, x=-4, y=3, scale=0.97)
    talent('wave_currency_flat', coin_tower, x=-2, y=-1, scale=0.98)
    talent('free_perk_reroll_per_run', fresh_cards, y=1, scale=0.83)


def patched_heart(s):
    return (heart(s) + put(15, 8, s.solid('M-13 -14H13V14H-13Z', GOLD, '', (-3, -3)) + stroke('M-7 0H7M0 -7V7', '#FFF', 5.5), 1, 12, 4.5))


def arm(s):
    """Trained strength."""
    return (s.solid('M-42 30Q-44 6 -26 4Q-14 2 -6 8L2 -10Q-10 -16 -6 -32Q-2 -44 14 -42Q30 -42 30 -28Q42 -6 38 18Q34 42 6 42H-30Q-42 42 -42 30Z', SKIN,
                    stroke('M-32 20Q-30 13 -22 13', SKIN[2], 5.5), (-6, -6))
            + stroke('M-6 8Q4 10 9 20M12 -26Q20 -24 28 -28M2 -10Q12 -10 16 -18', INK, 4.5) + s.solid('M-43 16L-27 14V43H-36Q-44 42 -43 30Z', RED, '', (-4, -2)))


def clover(s):
    """Luck."""
    leaf = 'M0 0C-30 -6 -30 -34 -14 -34Q-3 -34 0 -24Q3 -34 14 -34C30 -34 30 -6 0 0Z'
    leaves = ''.join(f'<path d="{leaf}" transform="rotate({a})"/>' for a in (0, 90, 180, 270))
    return (cord('M2 6Q10 30 26 40', LEAF[1], 5, 4.5)
            + put(-2, -6, f'<g fill="{LEAF[0]}">{leaves}</g>' + stroke('M0 -6V-20M0 6V20M-6 0H-20M6 0H20', LEAF[1], 5)
                  + stroke('M-14 -26v.1M-26 12v.1M14 -26v.1', LEAF[2], 6), 1.02))


def spring_glove(s):
    """A glove on a spring."""
    spring = 'M38 34L24 42L30 20L14 30L20 8L6 16'
    return (stroke(spring, INK, 13) + stroke(spring, STEEL[0], 5)
            + put(-10, -8, s.solid('M-28 -22Q-16 -36 2 -32Q24 -28 24 -6Q26 6 18 14L6 26L-12 14Q-32 10 -34 -4Q-34 -16 -28 -22Z', RED,
                                   stroke('M-22 -14Q-14 -24 -2 -23', RED[2], 6), (-5, -6)) + stroke('M-16 10Q-2 10 2 -4', INK, 5)
                  + '<path d="M4 28L26 8L32 16L10 36Z" fill="#FFF9EC"/>', 1))


def battery(s):
    return (s.solid('M-11 -44H11V-34H-11Z', STEEL, '', (-4, 0))
            + s.solid('M-20 -35H20Q27 -35 27 -28V37Q27 44 20 44H-20Q-27 44 -27 37V-28Q-27 -35 -20 -35Z', NIGHT,
                      f'<path d="M-40 -40H40V-14H-40Z" fill="{GOLD[0]}"/><path d="M18 -40H40V-14H18Z" fill="{GOLD[1]}"/>', (-7, 0))
            + stroke('M-27 -14H27', INK, 4.5) + put(0, 14, f'<path d="{BOLT}" fill="{TEAL[0]}"/>', .48, 0, 4.5))


def thermometer(s):
    """It gets colder than before."""
    return (s.solid('M-12 -32A12 12 0 0 1 12 -32V8A20 20 0 1 1 -12 8Z', PAPER, '', (-4, 0)) + f'<circle cy="24" r="12" fill="{ICE[1]}" stroke="none"/>'
            + stroke('M0 22V2', ICE[1], 9)
            + stroke('M6 -28H10M6 -17H10M6 -6H10', INK, 4) + stroke(FLAKE, INK, 24, ' transform="translate(30 -18) scale(.42)"')
            + stroke(FLAKE, ICE[0], 11, ' transform="translate(30 -18) scale(.42)"')
            + stroke(FLAKE, INK, 26, ' transform="translate(-30 12) scale(.36)"') + stroke(FLAKE, ICE[0], 12, ' transform="translate(-30 12) scale(.36)"'))


def acid_drop(s):
    """A drop that goes through steel."""
    return (s.solid('M-40 12H-18Q-12 12 -10 18Q0 30 10 18Q12 12 18 12H40Q45 12 45 17V33Q45 38 40 38H14L8 44H-8L-14 38H-40Q-45 38 -45 33V17Q-45 12 -40 12Z',
                    STEEL, stroke('M-36 20H-22', STEEL[2], 5), (-3, -7))
            + stroke('M0 28V40', ACID[0], 7) + put(0, -18, drop(s, ACID), .62, 0, 5) + dash('M-28 -1Q-33 -7 -28 -13M28 -1Q33 -7 28 -13'))


def toadstool(s):
    return (s.solid('M-14 6H14Q12 22 18 40Q18 44 12 44H-12Q-18 44 -18 40Q-12 22 -14 6Z', PAPER, '', (-6, 0))
            + s.solid('M-44 4C-44 -26 -22 -42 0 -42S44 -26 44 4Q44 12 34 12H-34Q-44 12 -44 4Z', ('#8FD047', '#4B8F35'),
                      '<circle cx="-20" cy="-12" r="8" fill="#F4FFC8"/><circle cx="6" cy="-24" r="9" fill="#F4FFC8"/><circle cx="27" cy="-4" r="7" fill="#F4FFC8"/>', (-5, -6))
            + stroke('M-6 22v.1M6 22v.1', INK, 6) + stroke('M-3 31H3', INK, 4))


def sock(s):
    """Savings out of the sock."""
    return (small_coin(-17, -32, .42) + small_coin(9, -35, .44)
            + s.solid('M-28 -22H18V8Q20 14 32 18Q44 24 42 34Q40 44 28 44H2Q-12 44 -18 32L-28 8Z', CORAL, stroke('M-40 -4H24M-40 12H24', '#FFF9EC', 6)
                      + '<path d="M24 10L50 20V50H26Q34 30 24 10Z" fill="#FFC83D"/>', (-3, -6))
            + s.solid('M-28 -30H18Q23 -30 23 -25V-21Q23 -16 18 -16H-28Q-33 -16 -33 -21V-25Q-33 -30 -28 -30Z', PAPER, '', (0, -4)))


def coin_tower(s):
    """A coin more for each wave."""
    def disc(x, y):
        return put(x, y, '<path d="M-19 -6V5A19 8 0 0 0 19 5V-6" fill="#F2962E"/><ellipse cy="-6" rx="19" ry="8" fill="#FFC83D"/>', 1, 0, 5)
    return (disc(22, 34) + ''.join(disc(-18, 34 - 13 * i) for i in range(4)) + disc(22, 21)
            + cord('M20 12V-40', WOOD[0], 4, 4) + f'<path d="M20 -40L-6 -31L20 -20Z" fill="{RED[0]}" stroke-width="5"/>')


def fresh_cards(s):
    """Other perks to choose from."""
    loop = 'M-17 -3A18 18 0 0 1 13 -12M17 3A18 18 0 0 1 -13 12'
    return (card(s, CORAL, -22, -4, -16) + card(s, BLUE, 22, -4, 16) + card(s, VIOLET, 0, -4, 0, 1.06)
            + put(0, 16, '<circle r="27" fill="#6FC544"/>' + stroke(loop, '#FFF', 7)
                  + '<path d="M19 -22V-6H3ZM-19 22V6H-3Z" fill="#FFF" stroke="#FFF" stroke-width="3"/>', .94, 0, 5))
