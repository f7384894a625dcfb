/*
 * Builds the data for a weapon popup from the run's databases and the weapon's card progress, and
 * opens the popup with it. InitializeForRun creates the builder that a request needs; before it,
 * and after Reset, requests are quietly dropped. The view handed over on opening is kept so that
 * HideIfVisible can hide it later. ConfigureScreenService must come before the first request that
 * gets through, as OpenAsync otherwise throws.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.WeaponInfo;

namespace Tindervale.Client.Run.Hud;

/// <summary>Explains a weapon that the player has tapped in a run, with all tiers to which it can be merged.</summary>
public sealed class GameplayWeaponInfoController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly WeaponCardProgressionService _weaponCardProgressionService;

    private ScreenService? _screenService;

    /// <summary>The current run's builder; null between runs.</summary>
    private WeaponInfoPopupDisplayDataBuilder? _displayDataBuilder;

    /// <summary>
    /// Set when a popup opens and kept after it is hidden, hence the checks in HideIfVisible.
    /// </summary>
    private WeaponInfoPopupView? _view;

    public GameplayWeaponInfoController(
        GameplayRuntimeController runtimeController, WeaponCardProgressionService weaponCardProgressionService)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(weaponCardProgressionService);
        _runtimeController = runtimeController;
        _weaponCardProgressionService = weaponCardProgressionService;
    }

    public void ConfigureScreenService(ScreenService screenService)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        _screenService = screenService;
    }

    /// <summary>
    /// The runtime controller must have its databases by now, as they are read here once and the
    /// builder serves the whole run with them.
    /// </summary>
    public void InitializeForRun() => _displayDataBuilder = new WeaponInfoPopupDisplayDataBuilder(
        _runtimeController.WeaponDatabase!, _runtimeController.WeaponVisualCatalog!, _runtimeController.WeaponStatPresentationConfig!,
        new WeaponPopupStatValueResolver(), _runtimeController.WeaponMasteryDatabase);

    /// <param name="isInputBlocked">Another window lies over the backpack.</param>
    /// <param name="canShow">False when the run is over.</param>
    public void RequestOpen(string? weaponId, int mergeTier, bool isInputBlocked, bool canShow)
    {
        if (canShow && !isInputBlocked) OpenAsync(weaponId, mergeTier).Forget(this);
    }

    public void HideIfVisible()
    {
        if (_view is { IsDestroyed: false, IsVisible: true }) _view.Hide();
    }

    public void Reset()
    {
        // Hides before the reference is dropped, since afterwards the popup could not be reached
        // from here.
        HideIfVisible();
        _view = null;
        _displayDataBuilder = null;
    }

    private async Task OpenAsync(string? weaponId, int mergeTier)
    {
        if (_screenService is not { } screens)
            throw new InvalidOperationException("GameplayWeaponInfoController requires ScreenService before opening WeaponInfoPopupView.");
        // If no data can be built, nothing opens and no error is raised.
        if (TryBuildDisplayData(weaponId, mergeTier, out var data))
            await screens.OpenForOwnerAsync<WeaponInfoPopupView>(new WeaponInfoPopupWindowArgs(data), view => _view = view);
    }

    private bool TryBuildDisplayData(string? weaponId, int mergeTier, [NotNullWhen(true)] out WeaponInfoPopupDisplayData? data)
    {
        data = null;
        // A tap can arrive before InitializeForRun or after Reset; it then counts as nothing to
        // show.
        if (_displayDataBuilder is null) return false;
        // Level and progress come from the weapon's card; the tapped item supplies only the id and
        // the merge tier. What the request calls kills is the card's XP.
        var card = _weaponCardProgressionService.Evaluate(weaponId);
        return _displayDataBuilder.TryBuild(
            new WeaponInfoPopupBuildRequest
            {
                WeaponId = weaponId ?? "",
                MergeTier = mergeTier,
                WeaponLevel = card.CurrentLevel,
                MaxWeaponLevel = card.MaxWeaponLevel,
                CurrentKills = card.CurrentXp,
                TotalKills = card.TotalXp,
                RequiredKills = card.RequiredXp,
                ShortageKills = card.ShortageXp,
                TrainingTicketCost = card.TrainingTicketCost,
                TrainingTicketCount = card.TrainingTicketCount,
                ApplyWeaponLevelModifiers = true,
                ShowMergeTierDeltas = true,
            },
            out data);
    }
}
