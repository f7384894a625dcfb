/*
 * Plays one level from its authored content without a screen and tells whether it was won. The
 * constructor sets up the backpack with the level's start weapons, the fighting stage, the
 * economy, the shop and the buyer, and connects them through events and providers. Play then
 * alternates between buying in Prep and stepping the stage until the wave is over. Coins and XP
 * from fights and merges flow back through the event handlers and pay for the next round of
 * buying. A trial holds the state of a single run, so each try needs a new one.
 */
using System.Numerics;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.BattleShop;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Enemies;
using Tindervale.Gameplay.Levels;
using Tindervale.Gameplay.Perks;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.Tests.Combat;
using Tindervale.Gameplay.Units;
using Tindervale.Gameplay.Weapons;

namespace Tindervale.Gameplay.Tests.Balance;

/// <summary>A level played by the simple buyer at the first try, with the weapons that a player has by then.</summary>
internal sealed class LevelTrial
{
    private const int OfferCount = 3;

    /// <summary>The backpack lies below the road, with the gate between them.</summary>
    private static readonly Vector3 s_backpackOffset = new(0.5f, -5.4f, 0f);

    /// <summary>Their coils and coins are nothing to a stage that only fights.</summary>
    private static readonly string[] s_unplayedWeaponIds = ["Engineer", "Mine"];

    private readonly GameContent _content;
    private readonly int _number;
    private readonly LevelConfigData _level;
    private readonly ProjectSaveState _save = new();
    private readonly BackpackService _backpack;
    private readonly CombatStage _stage;
    private readonly RunEconomyService _economy;
    private readonly ShopService _shop;
    private readonly SimpleBuyer _buyer;
    /// <summary>
    /// Perks still owed to the buyer. GrantXp adds to it, during a wave or while the buyer merges,
    /// and Play works it off before the next wave.
    /// </summary>
    private int _xpLevels;

    /// <param name="upgradeLevel">How far the player has upgraded each weapon card.</param>
    public LevelTrial(GameContent content, int number, int seed, int upgradeLevel = 0)
    {
        _content = content;
        _number = number;
        // Level numbers start at 1 and the list at 0, so level 20 is read from index 19.
        _level = content.LevelDatabase.Levels[number - 1];
        content.LayoutDatabase.TryGetLayout(_level.fieldLayoutId, out var layout);
        content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        content.UnitDatabase.TryGetDatabase(out var units, out _);
        var perks = content.PerkDatabase.Database;

        _backpack = new BackpackService(content.RuntimeSettings.backpackSize);
        // Cells are blocked before the start weapons go in, so that those weapons are placed on
        // the board as the level has it.
        _backpack.SetBlockedCells(layout!.blockedBackpackCells, content.RuntimeSettings.blockedCellUnlockCost);
        foreach (var start in layout.startWeapons)
            _backpack.TryPlace(weapons.FindWeaponDefinition(start.weaponId)!.CreateBackpackItem(start.tier, ""), start.origin, out _);

        _stage = CreateStage(weapons.weapons, units.units!, layout, seed, upgradeLevel);
        var run = _stage.Battle.RunState;
        _economy = new RunEconomyService(ReadTable<RunEconomyConfigData>("economy"), ReadTable<ShopConfigData>("shop_config"));
        _economy.Initialize(run, _level.startCurrency);
        _shop = new ShopService(weapons, RarityOf, _save, seed, _economy.DefaultShopOfferPrice);
        // The shop only gets weapons that IsOwned lets through. The unlock level must lie below
        // this level's number: a weapon unlocked by level 5 is on offer from level 6, not in level
        // 5 itself.
        _shop.SetAvailableWeaponIds([.. weapons.weapons.Where(IsOwned).Select(weapon => weapon.weaponId)]);

        var resolution = new PerkChoiceResolutionService();
        resolution.Bind(() => _backpack, () => _economy, weapons);
        // The buyer's random numbers start from the same seed as the stage, the shop and the perk
        // choices, so that one seed stands for one try.
        _buyer = new SimpleBuyer(
            _backpack, _shop, _economy, run, perks, new PerkChoiceGenerationService(() => _backpack, seed, null, weapons), resolution,
            id => weapons.FindWeaponDefinition(id)!.GetResolvedAttackPatternType() == WeaponAttackPatternType.PassiveSupport, new Random(seed));
        BindPerks(run, perks);
        // Subscribed after the start weapons are placed, so only what the buyer merges earns XP.
        // The reward goes by the tier that the merge target has when the event arrives.
        _backpack.OnMerge += merge => GrantXp(content.RuntimeSettings.GetMergeXpReward(TierOf(merge.mergeTargetInstanceId)));
        _stage.Battle.OnWaveCompleted += (_, _, coins, xp) =>
        {
            _economy.GrantCurrency(coins);
            GrantXp(xp);
        };
        // This comes on top of the coins that the round's last wave has already paid through
        // OnWaveCompleted.
        _stage.Battle.OnRoundCompleted += _ => _economy.GrantCurrency(_economy.BossRoundReward);
    }

    /// <summary>Plays to the end; true if the level is won.</summary>
    public bool Play()
    {
        // Each pass is one wave. The battle comes back to Prep when there is another wave to play,
        // and any other state ends the loop.
        while (_stage.Battle.State == BattleState.Prep)
        {
            // Perks come before shopping. XP levels gained by merges in Prepare below are
            // therefore not spent until the next pass.
            for (; _xpLevels > 0; _xpLevels--) _buyer.TakePerk();
            // The first offers of a wave follow the shop slots named in its first row. Rerolls
            // that the buyer pays for pass no rows, so they ask for no particular weapons.
            Reroll([_level.data.First(row => row.waveId == _stage.Battle.RunState.CurrentWave)]);
            _buyer.Prepare(() => Reroll([]));
            // The stage gets a snapshot of the backpack, so everything must be bought and merged
            // before this call to take part in the wave.
            _stage.Rebuild(_backpack.CreateSnapshot());
            _stage.StartWave();
            while (_stage.Battle.State is not (BattleState.Prep or BattleState.Win or BattleState.Lose)) _stage.Step();
        }

        return _stage.Battle.State == BattleState.Win;
    }

    private CombatStage CreateStage(
        WeaponDefinitionData[] weapons, UnitTypeConfigData[] units, FieldLayoutConfigData layout, int seed, int upgradeLevel)
    {
        // The level must have an entry here, since its effects decide the block rules of the
        // stage.
        _content.LevelRewardsAndHpConfig.TryGetConfig(_number, out var results);
        var stage = new CombatStage(
            weapons, [], _level.data, units, seed, blockRules: EnemyEffectBlockRules.FromLevelEffects(results!.levelEffects),
            road: new LevelPathConfigData { size = layout.size, path = layout.path }, upgradeLevels: new SameUpgradeLevel(upgradeLevel))
        {
            BackpackOffset = s_backpackOffset,
            ProjectileSpeeds = id => _content.WeaponVisualCatalog.GetByWeaponId(id).ProjectileSpeed,
        };
        // Fire delays and projectile speeds are read from the visual catalog, so the fight keeps
        // the timing of the authored weapons.
        stage.Combat.BindFireDelaySecondsProvider(weapon => _content.WeaponVisualCatalog.GetByWeaponId(weapon.WeaponId).FireDelaySeconds);
        return stage;
    }

    private static T ReadTable<T>(string name) where T : class => RecordJson.Read<T>(Resources.Text("Configs/" + name)!.Text)!;

    private void Reroll(WaveRowConfigData[] rows) => _shop.Reroll(
        OfferCount, _backpack.CreateSnapshot(), [.. rows.SelectMany(row => new[] { row.shopSlot1, row.shopSlot2, row.shopSlot3 })], _number,
        level => level < 2 ? 0 : 3);

    private int RarityOf(string weaponId) => (int)_content.WeaponVisualCatalog.GetByWeaponId(weaponId).PopupRarity;

    /// <summary>Weapons that no level brings are there from the start.</summary>
    private bool IsOwned(WeaponDefinitionData weapon) =>
        !weapon.hideInCollection && !s_unplayedWeaponIds.Contains(weapon.weaponId) &&
        _content.WaveRewardsDatabase.GetWeaponUnlockLevel(weapon.weaponId) < _number;

    /// <summary>
    /// An id that is not in the backpack counts as tier 0.
    /// </summary>
    private int TierOf(string? instanceId) => _backpack.TryGetPlacement(instanceId, out var placement) ? placement.item.tier : 0;

    private void GrantXp(int amount)
    {
        // The XP switch is asked with the index from 0, unlike the unlock check, which takes the
        // level number. With XP switched off, TryGrantXp is not even called and no perk is owed.
        if (_content.RuntimeSettings.IsXpFeatureEnabledForLevel(_number - 1) && _stage.Battle.RunState.TryGrantXp(amount, out _)) _xpLevels++;
    }

    private void BindPerks(RunState run, PerkDatabaseData perks)
    {
        // The providers work out the stats anew at each call, so a perk taken between waves counts
        // without binding again.
        _stage.Roster.BindGlobalPerkCombatStatsProvider(() => GlobalPerkCombatStatsResolver.Resolve(run, perks));
        _stage.Roster.BindWeaponPerkCombatStatsProvider(id => WeaponPerkCombatStatsResolver.Resolve(run, perks, id));
        _stage.Roster.BindOpenedBlockedCellCountProvider(() => _backpack.OpenedBlockedCellCount);
        _stage.Combat.BindWeaponPerkCombatStatsProvider(id => WeaponPerkCombatStatsResolver.Resolve(run, perks, id));
        _stage.Combat.BindWeaponPerkProcStatsProvider(id => WeaponPerkProcStatsResolver.Resolve(run, perks, id));
        _stage.Combat.BindOpenedBlockedCellCountProvider(() => _backpack.OpenedBlockedCellCount);
    }

    private sealed class SameUpgradeLevel(int level) : IWeaponUpgradeLevelProvider
    {
        public int GetWeaponLevel(string? weaponId) => level;
    }
}
