/*
 * Routes each reward to the service that owns its state: currencies to the wallet, weapon cards,
 * experience and unlocks to the collections, premium to the account, points and counters to the
 * activities. Apply hands each reward to ApplyOne, which tests it with CanApplySingle, turns to
 * the fallback if that fails, and calls Grant. Random selectors are resolved only inside Grant, so
 * the list of applied rewards names what was actually picked.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// The one place where the player gains and pays outside of battles. The changes of a list are announced together.
/// Callers ask for the save.
/// </summary>
public sealed partial class RewardService : IRewardSpender
{
    private readonly WalletDomainService _wallet;
    private readonly MetaStateChangeNotifier _notifier;
    /// <summary>
    /// May be null; a token that names its weapon then keeps the id as written.
    /// </summary>
    private readonly WeaponDatabaseSO? _weaponDatabase;
    private readonly MetaPriceResolver _priceResolver;
    private readonly CollectionsDomainService _collections;
    private readonly AccountStateDomainService _account;
    private readonly ActivityProgressDomainService _activities;

    public RewardService(
        PlayerMetaSaveData save,
        WalletDomainService walletDomainService,
        MetaStateChangeNotifier metaStateChangeNotifier,
        WeaponDatabaseSO? weaponDatabase = null,
        MetaPriceResolver? priceResolver = null,
        ProjectSaveState? projectSaveState = null)
    {
        ArgumentNullException.ThrowIfNull(save);
        ArgumentNullException.ThrowIfNull(walletDomainService);
        ArgumentNullException.ThrowIfNull(metaStateChangeNotifier);
        _wallet = walletDomainService;
        _notifier = metaStateChangeNotifier;
        _weaponDatabase = weaponDatabase;
        // The default keeps the field from being null, so the cost methods can use it without a
        // check. Its condition always answers false.
        _priceResolver = priceResolver ?? new MetaPriceResolver(() => false);
        // These three work directly on sections of the given save. Only the collections receive
        // the notifier.
        _collections = new CollectionsDomainService(save.Collections, metaStateChangeNotifier, projectSaveState);
        _account = new AccountStateDomainService(save.AccountState);
        _activities = new ActivityProgressDomainService(save.ActivityProgress);
    }

    /// <summary>What "any squad token" may turn out to be.</summary>
    public static IReadOnlyList<string> AnySquadTokenCurrencyIds { get; } =
    [
        GameConstants.CurrencyIds.SquadTokenPhysical,
        GameConstants.CurrencyIds.SquadTokenPoison,
        GameConstants.CurrencyIds.SquadTokenFrost,
        GameConstants.CurrencyIds.SquadTokenElectric,
    ];

    /// <summary>
    /// Grants what can be granted, with fallbacks for the rest. To see whether the player got anything, check the applied
    /// rewards: a single bad one makes the result a failure, but takes nothing from the others.
    /// </summary>
    /// <param name="currencyAnalyticsPlace">The place reported to currency analytics; defaults to the source's name.</param>
    public RewardApplyResult Apply(IEnumerable<Reward?>? rewards, RewardSource source, string? currencyAnalyticsPlace = null)
    {
        var applied = new List<Reward>();
        var warnings = new List<string>();
        // No list at all counts as a success with nothing applied, and no batch is opened for it.
        if (rewards is null) return new RewardApplyResult(true, applied, warnings);
        // Each BeginBatch needs its EndBatch, hence the finally: it runs even if a grant throws.
        // Rewards granted before the exception are not taken back.
        _notifier.BeginBatch();
        try
        {
            foreach (var reward in rewards)
            {
                // A granted reward and a warning do not exclude each other, as a fallback yields
                // both. The default place also covers a dungeon without an id, for which
                // BuildDungeonPlace returns null.
                var granted = ApplyOne(reward, source, currencyAnalyticsPlace ?? source.ToString(), out var warning);
                if (granted is not null) applied.Add(granted);
                if (warning is null) continue;
                warnings.Add(warning);
                Log.Warning(warning);
            }
        }
        finally
        {
            _notifier.EndBatch();
        }

        // With three rewards of which one is null, two are applied, one warning is listed and the
        // result is a failure.
        return new RewardApplyResult(warnings.Count == 0, applied, warnings);
    }

    public RewardApplyResult ApplyDungeonResult(IEnumerable<Reward?>? rewards, string? dungeonId) =>
        Apply(rewards, RewardSource.LevelResult, BuildDungeonPlace(dungeonId, ""));

    /// <summary>Grants the rewards of a dungeon stage that was completed without playing it.</summary>
    public RewardApplyResult ApplyDungeonQuickAttackResult(IEnumerable<Reward?>? rewards, string? dungeonId) =>
        Apply(rewards, RewardSource.LevelResult, BuildDungeonPlace(dungeonId, "_auto_complete"));

    /// <summary>
    /// Stricter than Apply, because fallbacks are not considered: one reward that needs its
    /// fallback makes this false. A null or empty list gives true, a null element false.
    /// </summary>
    public bool CanApply(IEnumerable<Reward?>? rewards) => (rewards ?? []).All(CanApplySingle);

    public IReadOnlyList<Reward> Group(IEnumerable<Reward?>? rewards) => RewardListUtility.Collapse(rewards);

    public RewardPreviewData? GetPreview(Reward? reward)
    {
        if (reward is null) return null;
        // The context appears in the title only if there is one: "ActivityPoints:arena/daily", but
        // "Currency:soft".
        var context = string.IsNullOrWhiteSpace(reward.ContextId) ? "" : reward.ContextId + "/";
        return new RewardPreviewData(reward.Kind, reward.Id, reward.Amount, reward.ContextId, $"{reward.Kind}:{context}{reward.Id}");
    }

    /// <summary>
    /// For the id "crypt" this gives "dungeon_crypt", or "dungeon_crypt_auto_complete" with the
    /// quick attack's ending.
    /// </summary>
    private static string? BuildDungeonPlace(string? dungeonId, string ending) =>
        string.IsNullOrWhiteSpace(dungeonId) ? null : $"dungeon_{dungeonId}{ending}";

    /// <summary>
    /// Has three outcomes: the reward without a warning, the fallback with a warning, or null with
    /// a warning.
    /// </summary>
    private Reward? ApplyOne(Reward? reward, RewardSource source, string place, out string? warning)
    {
        if (reward is null)
        {
            warning = $"RewardService.Apply skipped null reward. source={source}.";
            return null;
        }

        var subject = $"source={source}, kind={reward.Kind}, id={reward.Id}";
        if (CanApplySingle(reward))
        {
            warning = null;
            return Grant(reward, source, place);
        }

        if (reward.Fallback is not { } config)
        {
            warning = $"RewardService.Apply could not apply reward and no fallback exists. {subject}, contextId={reward.ContextId}.";
            return null;
        }

        // Made into a reward so that it passes through the same test and the same Grant. It gets
        // no fallback of its own, so the search ends after this one step.
        var fallback = new Reward(config.Kind, config.Id, config.Amount, config.ContextId);
        if (!CanApplySingle(fallback))
        {
            warning = $"RewardService.Apply could not apply reward or fallback. {subject}.";
            return null;
        }

        warning = $"RewardService.Apply used fallback reward. source={source}, originalKind={reward.Kind}, originalId={reward.Id}, "
            + $"fallbackKind={fallback.Kind}, fallbackId={fallback.Id}.";
        return Grant(fallback, source, place);
    }

    /// <summary>
    /// Grant relies on this test, since it handles neither an unknown kind nor an empty choice of
    /// weapons. Null, an amount below 1 and a blank id are refused first; points and counters also
    /// need a context id. A random weapon token passes only while at least one weapon can be
    /// picked, whereas a token naming its weapon passes without a lookup.
    /// </summary>
    private bool CanApplySingle(Reward? reward)
    {
        if (reward is not { Amount: > 0 } || string.IsNullOrWhiteSpace(reward.Id)) return false;
        return reward.Kind switch
        {
            RewardKind.Currency or RewardKind.WeaponCard or RewardKind.WeaponXp or RewardKind.WeaponUnlock or RewardKind.Premium => true,
            RewardKind.ActivityPoints or RewardKind.MetaCounter => !string.IsNullOrWhiteSpace(reward.ContextId),
            RewardKind.WeaponToken => !WeaponTokenCandidates.IsRandom(reward.Id, out var type) || CollectTokenWeapons(type).Count > 0,
            _ => false,
        };
    }

    /// <summary>Grants a reward that passed <see cref="CanApplySingle"/> and returns it with any random selector resolved.</summary>
    private Reward Grant(Reward reward, RewardSource source, string place)
    {
        // Stays the object that was passed in unless a selector is resolved, so the applied list
        // can share rewards with the caller.
        var granted = reward;
        var choice = "";
        switch (reward.Kind)
        {
            case RewardKind.Currency:
                granted = ResolveCurrency(reward);
                choice = $", resolvedCurrencyId={granted.Id}";
                _wallet.AddCurrency(granted.Id, granted.Amount, place);
                break;
            // A token is paid out as weapon cards, and the returned reward has the kind
            // WeaponCard.
            case RewardKind.WeaponToken:
                granted = ResolveWeaponToken(reward);
                choice = $", resolvedWeaponId={granted.Id}";
                _collections.AddWeaponCards(granted.Id, granted.Amount);
                break;
            case RewardKind.WeaponCard:
                _collections.AddWeaponCards(reward.Id, reward.Amount);
                break;
            case RewardKind.WeaponXp:
                _collections.AddWeaponXp(reward.Id, reward.Amount);
                break;
            // The amount plays no part here: an unlock with amount 3 does the same as one with
            // amount 1.
            case RewardKind.WeaponUnlock:
                _collections.UnlockWeapon(reward.Id);
                break;
            // Neither the id nor the amount is passed on.
            case RewardKind.Premium:
                _account.GrantPremium(true, expiresAtUtc: "");
                break;
            case RewardKind.ActivityPoints:
                _activities.AddActivityPoints(reward.ContextId, reward.Id, reward.Amount);
                break;
            case RewardKind.MetaCounter:
                _activities.IncrementMetaCounter(reward.ContextId, reward.Id, reward.Amount);
                break;
        }

        // A choice is noted for currencies and weapon tokens, so that the log shows both the id
        // asked for and the one granted. For an ordinary currency the two are equal.
        Log.Info($"RewardService.Apply source={source}, kind={reward.Kind}, "
            + (choice.Length > 0
                ? $"selector={reward.Id}{choice}, amount={reward.Amount}."
                : $"id={reward.Id}, amount={reward.Amount}, contextId={reward.ContextId}."));
        return granted;
    }

    /// <summary>
    /// One pick covers the whole amount: 5 of any squad token become 5 of a single type, not a
    /// mixture. Other currencies come back as the same object.
    /// </summary>
    private static Reward ResolveCurrency(Reward reward) =>
        string.Equals(reward.Id, RewardNamespaceIdParser.AnySquadTokenId, StringComparison.OrdinalIgnoreCase)
            ? new Reward(RewardKind.Currency, Pick(AnySquadTokenCurrencyIds), reward.Amount)
            : reward;

    private Reward ResolveWeaponToken(Reward reward)
    {
        var weaponId = reward.Id.Trim();
        // A random selector gets one weapon for the whole amount. A named weapon takes the
        // spelling found in the database, or keeps its own if there is no match or no database.
        if (WeaponTokenCandidates.IsRandom(weaponId, out var damageType))
        {
            weaponId = Pick(CollectTokenWeapons(damageType));
        }
        else if (_weaponDatabase?.TryGetDatabase(out var database, out _) == true)
        {
            // Tables may write the id in a different case than the weapon does.
            weaponId = Array.Find(database.weapons, weapon => Ids.Same(weapon.weaponId, weaponId))?.weaponId ?? weaponId;
        }

        return new Reward(RewardKind.WeaponCard, weaponId, reward.Amount);
    }

    /// <summary>
    /// Collected afresh on each call, because the unlocked weapons may have changed through an
    /// earlier reward in the same list.
    /// </summary>
    private IReadOnlyList<string> CollectTokenWeapons(WeaponDamageType? damageType) =>
        WeaponTokenCandidates.Collect(_weaponDatabase, _collections.IsWeaponUnlocked, damageType);

    /// <summary>
    /// The list must not be empty. The squad tokens are a fixed list of four, and for random
    /// weapons CanApplySingle has checked the count beforehand.
    /// </summary>
    private static string Pick(IReadOnlyList<string> ids) => ids[EngineRandom.Range(0, ids.Count)];
}
