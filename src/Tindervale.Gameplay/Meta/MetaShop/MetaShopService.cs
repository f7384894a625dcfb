/*
 * Finds shop sections and items by id and keeps the weapon token offers of the current shop day.
 * The constructor gives the day, the offers and the first purchase bonus the same progress object,
 * then indexes the config once, so later lookups only read dictionaries. A query first lets a new
 * day begin and then fills missing offers. A successful reroll raises StateChanged, on which
 * screens refresh, while merely ensuring the daily state only returns whether something changed.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>
/// The shop of the main menu. Claims count for one shop day; a new day begins with the first query or claim after
/// the reset time. A claim is fully checked before anything is paid. Callers request the save.
/// </summary>
public sealed partial class MetaShopService
{
    public const string WeaponTokenSectionId = "weapon_token";
    /// <summary>
    /// Repeats the limit of an internal class so that public callers can read it.
    /// </summary>
    public const int WeaponTokenDailyRerollLimit = WeaponTokenOffers.DailyRerollLimit;

    private readonly MetaShopConfigSO _config;
    private readonly DateTimeService _dateTimeService;
    private readonly RewardService _rewardService;
    private readonly ProjectSaveState _projectSaveState;
    private readonly MetaShopProgressStateData _progress;
    private readonly LevelDatabaseSO? _levelDatabase;
    private readonly LevelRewardsAndHpConfigSO? _levelRewardsAndHpConfig;

    private readonly MetaShopDay _day;
    private readonly WeaponTokenOffers _weaponTokenOffers;
    private readonly FirstPurchaseBonus _firstPurchaseBonus;

    /// <summary>
    /// Ids are compared by ordinal value here and in the two dictionaries below, so "daily" and
    /// "Daily" are two different keys.
    /// </summary>
    private readonly Dictionary<string, MetaShopSectionConfigData> _sectionsById = new(StringComparer.Ordinal);
    private readonly Dictionary<string, MetaShopItemConfigData> _itemsById = new(StringComparer.Ordinal);
    /// <summary>
    /// Holds only items that have fiatClaimEnabled set and a product id that isn't blank, and leads
    /// from that product id to the item id.
    /// </summary>
    private readonly Dictionary<string, string> _itemIdsByFiatProductId = new(StringComparer.Ordinal);

    public MetaShopService(
        ProjectSaveState projectSaveState,
        DateTimeService dateTimeService,
        RewardService rewardService,
        MetaShopConfigSO? config = null,
        CollectionsDomainService? collectionsDomainService = null,
        WeaponDatabaseSO? weaponDatabase = null,
        LevelDatabaseSO? levelDatabase = null,
        LevelRewardsAndHpConfigSO? levelRewardsAndHpConfig = null)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(rewardService);
        HasConfig = config is not null;
        // A substitute config keeps _config from being null, so members can read it without a
        // check. Its daily ad skip ticket amount is set to 0. HasConfig tells the two cases apart.
        _config = config ?? new MetaShopConfigSO { generalPass = new MetaShopGeneralPassConfigData { dailyAdSkipTicketAmount = 0 } };
        _dateTimeService = dateTimeService;
        _rewardService = rewardService;
        _projectSaveState = projectSaveState;
        _progress = projectSaveState.MetaShop;
        _levelDatabase = levelDatabase;
        _levelRewardsAndHpConfig = levelRewardsAndHpConfig;
        // The helpers share _progress, which belongs to the save state, so what one of them writes
        // is seen by the others and by this class.
        _day = new MetaShopDay(_config, _progress, dateTimeService);
        _weaponTokenOffers = new WeaponTokenOffers(_progress, weaponDatabase, collectionsDomainService);
        _firstPurchaseBonus = new FirstPurchaseBonus(_config, _progress, dateTimeService);
        // Without a config the dictionaries stay empty, so each lookup by id returns false instead
        // of throwing.
        if (HasConfig) BuildIndexes();
        else Log.Error("MetaShopService could not resolve MetaShopConfigSO from DI.");
    }

    /// <summary>Raised when the shop has changed and screens must refresh.</summary>
    public event Action? StateChanged;

    public static IReadOnlyList<string> WeaponTokenItemIds => WeaponTokenOffers.ItemIds;

    public bool HasConfig { get; }

    public MetaShopConfigSO? Config => HasConfig ? _config : null;

    /// <summary>
    /// Reads the substitute config when there is no real one, whereas Config returns null then.
    /// </summary>
    public IReadOnlyList<MetaShopSectionConfigData> Sections => _config.Sections;

    public bool TryGetItemConfig(string? itemId, [NotNullWhen(true)] out MetaShopItemConfigData? item)
    {
        // The out value must be set before the short-circuit below, because a null id never
        // reaches the dictionary, which would throw on a null key.
        item = null;
        return itemId is not null && _itemsById.TryGetValue(itemId, out item);
    }

    public bool TryGetSectionConfig(string? sectionId, [NotNullWhen(true)] out MetaShopSectionConfigData? section)
    {
        section = null;
        return sectionId is not null && _sectionsById.TryGetValue(sectionId, out section);
    }

    /// <summary>
    /// Looks at the config alone, not at what has been claimed. A null section or item counts as
    /// having no free claim.
    /// </summary>
    public bool HasFreeClaimRewardsConfigured() => Sections.Any(section => section?.Items.Any(item => item is { freeClaimEnabled: true }) == true);

    public DateTime GetNextResetLocalTime() => HasConfig ? _day.NextResetLocalTime : _dateTimeService.Now;

    public TimeSpan GetTimeUntilNextReset()
    {
        // A reset time that has already passed would give a negative span. If it lies 5 minutes
        // back, the result is zero and not -5 minutes.
        var left = GetNextResetLocalTime() - _dateTimeService.Now;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    /// <summary>
    /// Begins a new shop day if it is time and draws the weapon token offers if there are none. Returns whether anything
    /// changed and raises no event.
    /// </summary>
    public bool EnsureWeaponTokenDailyState() => EnsureCurrentCycle() | _weaponTokenOffers.Ensure();

    /// <summary>Draws new weapon token offers, after an ad which the caller has shown.</summary>
    public bool TryRerollWeaponTokenOffers()
    {
        // Must come before the reroll: it applies a due day change, and it sets the reroll
        // counter, which is negative until then and would make TryReroll refuse.
        EnsureWeaponTokenDailyState();
        // Fails when no reroll is left or no weapon can be drawn. The counter drops only after a
        // successful draw, so a failed one costs nothing; with 3 rerolls the fourth call returns
        // false.
        if (!_weaponTokenOffers.TryReroll()) return false;
        RefreshPresentation();
        return true;
    }

    public void RefreshPresentation() => StateChanged?.Invoke();

    /// <summary>
    /// Returns true only if a new day began. Without a config the day is not touched.
    /// </summary>
    private bool EnsureCurrentCycle() => HasConfig && _day.TryBegin();

    /// <summary>
    /// Returns null for an item without saved progress and creates no entry for it.
    /// </summary>
    private MetaShopItemProgressData? FindProgress(MetaShopItemConfigData item) =>
        _progress.TryGetItemProgress(item.Id, out var progress) ? progress : null;

    private void BuildIndexes()
    {
        for (var i = 0; i < Sections.Count; i++)
        {
            var section = Sections[i];
            // The null-conditional access also catches a null section, so the code below may use
            // section freely.
            if (string.IsNullOrWhiteSpace(section?.Id))
            {
                Log.Error($"MetaShopService skipped section with empty id at index {i}.");
                continue;
            }

            // The first section with an id wins. The continue also skips the items of the
            // duplicate, so they can't be found by id, though Sections still lists them.
            if (!_sectionsById.TryAdd(section.Id, section))
            {
                Log.Error($"MetaShopService found duplicate section id '{section.Id}'.");
                continue;
            }

            foreach (var item in section.Items) AddToIndexes(item, section);
        }
    }

    private void AddToIndexes(MetaShopItemConfigData item, MetaShopSectionConfigData section)
    {
        // Each branch runs only if those before it passed, so a product id is indexed only for an
        // item that took its own id. If two items share a product id, both stay findable by item
        // id, but the product id leads to the first.
        if (string.IsNullOrWhiteSpace(item?.Id))
            Log.Error($"MetaShopService skipped item with empty id in section '{section.Id}'.");
        else if (!_itemsById.TryAdd(item.Id, item))
            Log.Error($"MetaShopService found duplicate item id '{item.Id}'.");
        else if (item.fiatClaimEnabled && !string.IsNullOrWhiteSpace(item.FiatProductId)
            && !_itemIdsByFiatProductId.TryAdd(item.FiatProductId, item.Id))
            Log.Error($"MetaShopService found duplicate fiat product id '{item.FiatProductId}'.");
    }
}
