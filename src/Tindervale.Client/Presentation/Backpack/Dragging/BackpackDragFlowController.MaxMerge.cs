/*
 * Carries a merge that reaches the highest tier from the drop to the moment its weapon appears in
 * the grid. FinishMaxMerge ends the drag, keeps the merged weapon drawn one tier lower and starts
 * PlayMaxMergeAsync, whose local Finish lifts that override and refreshes backpack and shop.
 * Finish can be called by the presentation, by FinishPendingMaxMerges or after the await, but
 * takes effect once. Without a presentation or usable sprites, the ordinary FinishRelease runs at
 * once.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Presentation.Backpack.Preview;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

// A merge to the highest tier is celebrated before its weapon shows itself.
internal sealed partial class BackpackDragFlowController
{
    private const int LevelBelowHighest = BackpackItemData.HighestTier - 1;

    /// <summary>Finishes the merges that are still being celebrated.</summary>
    private Action? _finishPendingMaxMerges;

    public IMaxMergePresentation? MaxMergePresentation { get; set; }

    /// <summary>
    /// Each Finish unsubscribes itself while this runs. That does not disturb the loop, since
    /// delegates are immutable and the call walks the list as it was at the start.
    /// </summary>
    public void FinishPendingMaxMerges() => _finishPendingMaxMerges?.Invoke();

    private void FinishMaxMerge(BackpackCommitResult commitResult)
    {
        // The look is read from the item in the preview, so it has to be found before EndDrag.
        if (!TryFindMaxMergeLook(out var look) || MaxMergePresentation is not { } presentation)
        {
            Log.Error(MaxMergePresentation is null
                ? "BackpackDragFlowController cannot start max-merge presentation because MaxMergeFlowCoordinator is not assigned. "
                    + "Falling back to immediate finalize."
                : "BackpackDragFlowController could not resolve max-merge screen sprites. Falling back to immediate finalize.");
            commitResult.StartDeferredMergeXpRewardFlight?.Invoke();
            FinishRelease(commitResult);
            return;
        }

        // The merge is already committed, so the override must be set before the refresh, or the
        // new look would show ahead of the celebration. ShowBackpack, which raises
        // OnBackpackStateChanged, waits for Finish.
        _placedItemsPresenter.SetVisualLevelOverride(commitResult.MergedInstanceId, LevelBelowHighest);
        EndDrag();
        RefreshPlacedWeapons();
        PlayMaxMergeAsync(presentation, look.Value, commitResult).Forget(this);
    }

    private async Task PlayMaxMergeAsync(IMaxMergePresentation presentation, MaxMergeLook look, BackpackCommitResult commitResult)
    {
        var isFinished = false;
        var startXp = commitResult.StartDeferredMergeXpRewardFlight;
        _finishPendingMaxMerges += Finish;
        try
        {
            var isComplete = await presentation.PlayPresentationAsync(
                look.Old, look.Upgraded, look.AbilityIcon, look.AbilityDescription, commitResult.MergedInstanceId, Finish, StartXp);
            // The presentation ended without calling Finish. Its result only picks the wording of
            // the warning; the calls below finish the merge either way.
            if (!isFinished)
            {
                Log.Warning(isComplete
                    ? "BackpackDragFlowController completed max-merge presentation without impact finalize callback. "
                        + "Applying delayed finalize immediately."
                    : "BackpackDragFlowController max-merge presentation did not complete successfully before impact. "
                        + "Falling back to immediate finalize.");
            }
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        // Reached after success, failure or an exception alike. Each call does nothing if it has
        // already taken effect, so the reward and the weapon cannot be held up by a broken
        // presentation.
        StartXp();
        Finish();

        // The delegate is cleared before it is invoked, so a second or nested call finds null and
        // the flight starts at most once.
        void StartXp()
        {
            var start = startXp;
            startXp = null;
            start?.Invoke();
        }

        void Finish()
        {
            if (isFinished) return;
            isFinished = true;
            _finishPendingMaxMerges -= Finish;
            _placedItemsPresenter.ClearVisualLevelOverride(commitResult.MergedInstanceId);

            // The player may have left the battle meanwhile. If he has another weapon in hand by now, he keeps it.
            if (!_shopView.IsAlive()) return;
            QueuePlacementSpawn(commitResult);
            // Not FinalizeRelease, which would also end whatever drag is going on by now.
            ShowBackpack(isBackpackChanged: true, shouldRefreshShop: true);
        }
    }

    /// <summary>What the screen shows of the merged weapon.</summary>
    private bool TryFindMaxMergeLook([NotNullWhen(true)] out MaxMergeLook? look)
    {
        look = null;
        if (!_pointerPreviewController.TryGetPreviewItem(out var item) || string.IsNullOrWhiteSpace(item.itemId))
        {
            Log.Error("BackpackDragFlowController cannot resolve max-merge screen sprites because preview item is missing.");
            return false;
        }

        if (!_weaponVisualCatalog.TryGetByWeaponId(item.itemId, out var config))
        {
            Log.Error(
                "BackpackDragFlowController cannot resolve max-merge screen sprites because WeaponVisualConfig is missing for "
                + $"weaponId '{item.itemId}'.");
            return false;
        }

        // A failure in either branch leaves look null, which becomes the false result below.
        if (FirstOf(config.GameplayCommonIconSprite, config) is not { } old)
            Log.Error($"BackpackDragFlowController cannot resolve old max-merge screen sprite for weaponId '{item.itemId}'.");
        else if (FirstOf(config.GameplayLegendaryIconSprite, config) is not { } upgraded)
            Log.Error($"BackpackDragFlowController cannot resolve upgraded max-merge screen sprite for weaponId '{item.itemId}'.");
        else
        {
            // Icon and description are shown together or not at all: if one is missing, the look
            // carries null and an empty text.
            var hasAbility = config.AbilityIconSprite.IsAlive() && !string.IsNullOrWhiteSpace(config.PopupAbilityDescription);
            look = new MaxMergeLook(
                old, upgraded, hasAbility ? config.AbilityIconSprite : null, hasAbility ? config.PopupAbilityDescription : "");
        }

        return look is not null;
    }

    /// <summary>
    /// A missing tier icon is replaced by the popup icon, so old and upgraded may end up as the
    /// same sprite. Null means that neither is alive.
    /// </summary>
    private static Sprite? FirstOf(Sprite? wanted, WeaponVisualConfig config) =>
        wanted.IsAlive() ? wanted : config.PopupIconSprite.IsAlive() ? config.PopupIconSprite : null;

    private readonly record struct MaxMergeLook(Sprite Old, Sprite Upgraded, Sprite? AbilityIcon, string AbilityDescription);
}
