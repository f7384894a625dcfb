using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Tests.Meta.Rewards;
using Tindervale.Gameplay.Tutorials;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Tutorials;

public sealed class MetaTutorialGameStateSetupServiceTests : IDisposable
{
    private readonly TestPlayer _player = new(Weapon("TheBoy"));
    private readonly MetaTutorialGameStateSetupService _setup;

    public MetaTutorialGameStateSetupServiceTests() => _setup = new MetaTutorialGameStateSetupService(
        _player.Collections, _player.Wallet,
        new WeaponCardProgressionService(
            _player.Collections, _player.Wallet, _player.Rewards,
            new WeaponCardUpgradeCostConfigSO
            {
                entries =
                [
                    WeaponCardUpgradeCostEntry.Create(0, 10, 40, 2, 0), WeaponCardUpgradeCostEntry.Create(1, 15, 74, 5, 1),
                    WeaponCardUpgradeCostEntry.Create(2, 20, 100, 0, 0), WeaponCardUpgradeCostEntry.Create(3, 30, 150, 0, 0),
                ],
            },
            _player.Prices, null),
        _player.Rewards);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_new_player_gets_what_two_upgrades_cost_once()
    {
        for (var i = 0; i < 2; i++) _setup.PrepareBeforeStart(new MetaTutorialDefinition { tutorialId = "UPGRADE_PAWN" });
        var weapon = _player.Collections.GetWeaponState("TheBoy")!;
        Assert.Equal((0, 10), (weapon.Level, weapon.Xp));
        Assert.Equal((114, 15, 5), (_player.Has("soft"), _player.Has("training_ticket"), _player.Has("squad_token_physical")));
        Assert.Equal(1, _player.Collections.GetWeaponCardCount("TheBoy"));
    }

    /// <summary>A tutorial that was interrupted begins anew; what the player has paid for since stays his.</summary>
    [Theory]
    [InlineData(0, 114)]
    [InlineData(2, 250)]
    public void A_weapon_that_the_player_has_used_keeps_its_level_and_its_kills(int level, int coins)
    {
        _player.Collections.UnlockWeapon("TheBoy");
        _player.Collections.TrySetWeaponLevel("TheBoy", level);
        _player.Collections.TrySetWeaponXp("TheBoy", 50);
        _setup.PrepareBeforeStart(new MetaTutorialDefinition { tutorialId = "upgrade_pawn" });
        var weapon = _player.Collections.GetWeaponState("TheBoy")!;
        Assert.Equal((level, 50, coins), (weapon.Level, weapon.Xp, _player.Has("soft")));
    }

    [Fact]
    public void Other_tutorials_give_nothing()
    {
        _setup.PrepareBeforeStart(new MetaTutorialDefinition { tutorialId = "shop" });
        Assert.Equal(0, _player.Has("soft"));
    }
}
