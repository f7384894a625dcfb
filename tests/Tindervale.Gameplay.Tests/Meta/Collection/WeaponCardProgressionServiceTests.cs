/*
 * Tests how weapon cards rise in level: kills are credited to a weapon, and an upgrade then spends
 * them with coins, an element token and, at some levels, a card. Training tickets or an ad can
 * fill in missing kills. The marker and the kill service are thin layers over the same progression
 * service, so their tests look at its results and at the player's collections. The test class
 * receives the battle pass awards itself and keeps them in _awards.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Collection;

public sealed class WeaponCardProgressionServiceTests : IDisposable, IBattlePassXpAwards
{
    private readonly TestPlayer _player = new(Weapon("Sniper"), Weapon("Iceman", WeaponDamageType.Frost));
    private readonly WeaponCardProgressionService _cards;
    private readonly List<BattlePassXpSource> _awards = [];

    // Levels that no row names cost what the usual rule says: 5 kills more and 25 coins more each.
    public WeaponCardProgressionServiceTests() => _cards = new WeaponCardProgressionService(
        _player.Collections, _player.Wallet, _player.Rewards,
        new WeaponCardUpgradeCostConfigSO { maxWeaponLevel = 5, entries = [WeaponCardUpgradeCostEntry.Create(1, 10, 70, 0, 0)] },
        _player.Prices, this);

    public void Dispose() => _player.Dispose();

    void IBattlePassXpAwards.Award(BattlePassXpSource source) => _awards.Add(source);

    [Fact]
    public void A_level_takes_kills_coins_and_tokens_and_keeps_surplus_kills()
    {
        // Leaving level 0 takes 5 kills, 50 coins and one token of the weapon's element. Of 7
        // kills 2 are left over, while the total stays at 7.
        Own("Iceman", level: 0, xp: 7);
        Assert.False(_cards.TryUpgrade("Iceman", WeaponDamageType.Frost));
        _player.Give("soft", 50);
        _player.Give("squad_token_frost", 1);
        // Kills, coins and token are all there, but without the damage type the upgrade is
        // refused. The weapon id, in contrast, is matched without regard to case.
        Assert.False(_cards.TryUpgrade("Iceman"));
        Assert.True(_cards.TryUpgrade("iceman", WeaponDamageType.Frost));

        var after = _cards.Evaluate("Iceman", WeaponDamageType.Frost);
        Assert.Equal((1, 2, 7), (after.CurrentLevel, after.CurrentXp, after.TotalXp));
        // These numbers come from the configured row for level 1: 10 kills, of which 8 are
        // missing, and 70 coins where the usual rule would ask for 75.
        Assert.Equal((10, 8, 70), (after.RequiredXp, after.ShortageXp, after.UpgradeCost));
        Assert.Equal((0, 0), (_player.Has("soft"), _player.Has("squad_token_frost")));
        Assert.Equal([BattlePassXpSource.PawnPromotion], _awards);
    }

    [Fact]
    public void Every_fifth_level_takes_a_card_of_the_weapon()
    {
        // At level 4 the usual rule asks for 25 kills and 50 + 4 * 25 = 150 coins. Both are
        // present, so the missing card is all that blocks the step to level 5.
        Own("Sniper", level: 4, xp: 25);
        _player.Give("soft", 150);
        Assert.False(_cards.Evaluate("Sniper", WeaponDamageType.Physical).HasEnoughWeaponCard);
        _player.Collections.AddWeaponCards("Sniper", 1);
        Assert.True(_cards.TryUpgrade("Sniper", WeaponDamageType.Physical));
        Assert.Equal(0, _player.Collections.GetWeaponCardCount("Sniper"));

        var highest = _cards.Evaluate("Sniper", WeaponDamageType.Physical);
        // Level 5 is the configured maximum: the costs drop to 0 and count as affordable, yet no
        // way of upgrading is offered.
        Assert.True(highest is { IsMaxLevel: true, RequiredXp: 0, UpgradeCost: 0, HasEnoughCurrency: true });
        Assert.True(highest is { CanUpgrade: false, CanUseAdForUpgrade: false, CanUseTrainingTickets: false });
    }

    [Theory]
    [InlineData(0, 5, false)]
    [InlineData(3, 5, true)]
    [InlineData(15, 20, true)]
    [InlineData(93, 125, true)]
    [InlineData(92, 125, false)]
    [InlineData(5, 5, false)]
    [InlineData(0, 1, true)]
    public void An_ad_stands_in_for_few_kills(int xp, int required, bool expected) =>
        Assert.Equal(expected, _cards.CanUseAdToCoverShortage(xp, required));

    [Fact]
    public void Tickets_and_ads_bring_the_missing_kills()
    {
        Own("Sniper", level: 0, xp: 0);
        _player.Give("training_ticket", 4);
        // A ticket replaces one kill, and the whole shortage must be covered: 4 tickets for 5
        // missing kills are refused and none is spent.
        Assert.False(_cards.TryConvertTrainingTicketsToKills("Sniper", WeaponDamageType.Physical));
        // All 5 kills are missing, which is too much for an ad.
        Assert.False(_cards.TryGrantRewardedAdKills("Sniper", WeaponDamageType.Physical));
        _player.Give("training_ticket", 2);
        Assert.True(_cards.TryConvertTrainingTicketsToKills("Sniper", WeaponDamageType.Physical));
        Assert.Equal((1, 5), (_player.Has("training_ticket"), _cards.Evaluate("Sniper").CurrentXp));

        // Setting the kills back to 4 leaves one missing, which an ad may cover. It fills up to 5
        // and no further, so the second ad is refused.
        _player.Collections.TrySetWeaponXp("Sniper", 4);
        Assert.True(_cards.TryGrantRewardedAdKills("Sniper", WeaponDamageType.Physical));
        Assert.False(_cards.TryGrantRewardedAdKills("Sniper", WeaponDamageType.Physical));
        Assert.Equal(5, _cards.Evaluate("Sniper").CurrentXp);
    }

    [Fact]
    public void The_marker_shows_when_any_weapon_can_rise()
    {
        var marker = new WeaponCollectionUpgradeMarkerService(_player.Database, _cards);
        // No coins or tokens are handed out here; with IsFree set, only the kills and the
        // unlocking decide.
        _player.IsFree = true;
        // Kills are recorded for a weapon that is still locked, but they do not light the marker
        // until it is unlocked.
        _cards.AddKillXp("Iceman", 5);
        Assert.False(marker.HasAnyUpgradeableWeapon());
        _player.Collections.UnlockWeapon("Iceman");
        Assert.True(marker.HasAnyUpgradeableWeapon());
        Assert.False(new WeaponCollectionUpgradeMarkerService(null, _cards).HasAnyUpgradeableWeapon());
    }

    [Theory]
    [InlineData(false, "Engineer", "ElectricCoil")]
    [InlineData(true, "Engineer", "Engineer")]
    [InlineData(true, "", "ElectricCoil")]
    public void Kills_of_a_summoned_weapon_are_its_summoners(bool isSummoned, string owner, string credited)
    {
        var kills = new WeaponCardKillXpService(_cards);
        // A summoned weapon passes its kills to the owner; if it has none, or was not summoned, it
        // keeps them itself.
        var coil = new WeaponRuntime { WeaponId = "ElectricCoil", IsTemporaryBattleWeapon = isSummoned, ProcPerkOwnerWeaponId = owner };
        kills.HandleEnemyKilledByWeapon(coil, null);
        kills.HandleEnemyKilledBySpawnedWorldEffect(new SpawnedWorldEffectRuntime { WeaponId = credited }, null);
        kills.HandleEnemyKilledByWeapon(null, null);
        // One kill comes from the weapon and one from the spawned effect, while the call without a
        // weapon adds none. The single record shows that no other weapon was credited.
        Assert.Equal(2, _player.Collections.GetWeaponState(credited)!.Xp);
        Assert.Single(_player.Save.Collections.Weapons);
    }

    private void Own(string weaponId, int level, int xp)
    {
        _player.Collections.UnlockWeapon(weaponId);
        _player.Collections.TrySetWeaponLevel(weaponId, level);
        // Adding kills does not raise the level by itself, so the weapon stays at the level set
        // just before, even with enough kills for the next one.
        _player.Collections.AddWeaponXp(weaponId, xp);
    }
}
