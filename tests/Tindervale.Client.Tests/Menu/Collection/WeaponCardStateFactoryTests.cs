using Tindervale.Client.Menu.Collection;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Collection;

public sealed class WeaponCardStateFactoryTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly PlayerMetaSaveData _player = new();
    private readonly ProjectSaveState _state = new();
    private readonly MetaStateChangeNotifier _changes = new();

    // The level offers the sniper, and level 7 unlocks the cook.
    private readonly LevelDatabaseSO _levels = new() { levels = [new LevelConfigData { levelId = "1", fieldLayoutId = "meadow" }] };
    private readonly LayoutDatabaseSO _layouts = new()
    {
        layouts = [new FieldLayoutConfigData { fieldLayoutId = "meadow", availableWeaponIds = ["SNIPER"] }],
    };
    private readonly WaveRewardsDatabaseSO _rewards = new()
    {
        rewards = [new WaveRewardConfigData { levelNumber = 7, waveNumber = 1, rewardType = ["weapon_unlock.Molotov"], rewardAmount = [1] }],
    };

    public void Dispose()
    {
        _changes.Dispose();
        _host.Dispose();
    }

    [Theory]
    [InlineData("Sniper", false, 0, "NOT_FOUND")]
    [InlineData("Marine", false, -1, "NOT_FOUND")]
    [InlineData("Marine", true, 0, "NOT_FOUND")]
    [InlineData("Molotov", false, 7, "REACH_CHAPTER_0")]
    [InlineData("Molotov", true, 7, "REACH_CHAPTER_0")]
    public void A_card_tells_when_its_weapon_unlocks(string weaponId, bool isUnlocked, int level, string term)
    {
        if (isUnlocked) _player.Collections.UnlockWeapon(weaponId);
        var card = Factory().Create($" {weaponId} ");
        Assert.Equal((weaponId, isUnlocked, level, term), (card.WeaponId, card.IsFound, card.UnlockAtLevel, card.ClosedStateTerm.Key));
    }

    [Theory]
    [InlineData("Sniper", true, false, true)]
    [InlineData("Sniper", true, true, false)]
    [InlineData("Sniper", false, false, false)]
    [InlineData("Iceman", true, false, false)]
    public void A_weapon_is_news_until_the_player_has_read_about_it(string weaponId, bool isUnlocked, bool isViewed, bool isNews)
    {
        if (isUnlocked) _player.Collections.UnlockWeapon(weaponId);
        _state.SetWeaponInfoViewed(weaponId, isViewed);
        Assert.Equal(isNews, Factory().Create(weaponId).ShowNewMarker);
    }

    [Fact]
    public void Whatever_is_unknown_stays_empty()
    {
        var look = new WeaponVisualConfig { weaponId = "Flag", damageType = WeaponDamageType.Frost, weaponDisplayName = "FLAG" };
        var card = Factory(new WeaponVisualCatalog { entries = [look] }).CreateCollectionState("Flag", null);
        Assert.Equal((WeaponDamageType.Frost, "FLAG", "Buff"), (card.Display.DamageType, card.Display.WeaponName, card.Display.DamageTypeLabel));

        card = Factory().CreateCollectionState(null, null);
        Assert.Equal(("", "", WeaponDamageType.Unknown), (card.WeaponId, card.Display.WeaponName, card.Display.DamageType));
        Assert.Null(card.Display.PreviewSprite);
    }

    private WeaponCardStateFactory Factory(WeaponVisualCatalog? looks = null)
    {
        var collections = new CollectionsDomainService(_player.Collections);
        var wallet = new WalletDomainService(_player.Wallet, _changes);
        string[] weapons = ["Flag", "Iceman", "Marine", "Molotov", "Sniper"];
        return new WeaponCardStateFactory(
            collections, _state, _levels, _layouts, _rewards, new WeaponDatabaseSO { weapons = [.. weapons.Select(Weapon)] }, looks,
            new WeaponUpgradePreviewBuilder(), new WeaponCardProgressionService(collections, wallet, new RewardService(_player, wallet, _changes)));
    }

    private static WeaponConfigSO Weapon(string id) => new()
    {
        definition = new WeaponDefinitionData { weaponId = id, category = WeaponCategory.Buff, tiers = [new WeaponTierData { tier = 1 }] },
    };
}
