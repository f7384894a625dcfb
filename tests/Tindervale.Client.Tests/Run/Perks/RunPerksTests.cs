/*
 * Tests how a perk choice is offered, resolved and paid out, with the real controllers wired by
 * hand around a RunFlow. Offer creates a pending choice and shows it, Choose passes a card to the
 * resolution controller, and that one applies the perk and asks for a checkpoint. The lists of
 * coin flights and checkpoints are filled by callbacks given in the constructor, and the tests
 * read them to see what happened and how often.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Perks;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Run.Perks;

/// <summary>The player always chooses among the same three cards: more damage, a tier for a fighter, and coins.</summary>
public sealed class RunPerksTests : IDisposable
{
    /// <summary>
    /// These must be constants, because the pattern that filters the perk database accepts nothing
    /// else.
    /// </summary>
    private const string Damage = "global_weapon_damage_percent_increase";
    private const string Promotion = "promotion";
    private const string Gold = "gold_pouch";

    private readonly RunFlow _flow = new();
    private readonly RunRewardsController _rewards = new();
    private readonly PerkApplyFlightCoordinator _flights;
    private readonly RunPerkPresentationController _shown;
    private readonly RunPerkResolutionController _choices;
    private readonly List<RewardFlightBatchRequest> _coinFlights = [];

    /// <summary>What the weapons' tiers came to, with those promised, whenever a checkpoint was written.</summary>
    private readonly List<int> _checkpoints = [];

    /// <summary>
    /// Builds the controllers from the inside out: the flights go into the effects, and the
    /// presentation, analytics and effects go into the resolution controller. Collaborators that
    /// are passed as lambdas are looked up when needed, not when wired.
    /// </summary>
    public RunPerksTests()
    {
        var real = _flow.Resolve<PerkDatabaseSO>().Database;
        // Cutting the real database down to these types makes the cards predictable while their
        // values stay those of the game.
        var perks = new PerkDatabaseData { perks = [.. real.perks.Where(static perk => perk.perkTypeId is Damage or Promotion or Gold)] };
        var settings = new GameplayLoopSettings();
        var ads = _flow.Resolve<RewardedAdsService>();
        var board = _flow.Stage.Board;
        var stars = new SceneObject("Stars").Transform;
        _flow.Player.FirstPerkChoiceHintShown = true;
        _flow.Hud.ConfigurePerkApplyFlightPresentation(_flow.Stage.Host.WorldCamera, stars);
        _flow.Resolve<BackpackServiceAccessor>().SetCurrent(board.CurrentBackpackService);
        _flights = new PerkApplyFlightCoordinator(_flow.Resolve<BackpackServiceAccessor>(), board.PlacedItemsPresenter, stars);
        _rewards.Bind(
            _flow.Stage.Host, _flow.Battle, _flow.Economy, () => board.CurrentBackpackService, _flow.Stage.Host.Settings,
            _flow.Resolve<BattleDebugSettings>(), _flow.Stage.Host.WeaponDatabase!, perks, new RunRewardHooks { HandleXpProjectileArrived = static _ => { } });
        _shown = new RunPerkPresentationController(_flow.Hud, ads, _flow.Resolve<AnalyticsService>(), perks, settings, static () => false);
        var effects = new RunPerkApplyEffectsController(
            _flow.Stage.Host, _flow.Hud, _flights, _flow.Resolve<IAudioService>(), () => board.CurrentBackpackService, () => _flow.Economy,
            () => _rewards, () => _flow.HudController, () => _flow.Stage.Host.Settings, static () => Vector3.Zero,
            flight =>
            {
                // Only records the flight and reports success, so no coin has to travel for a test
                // to go on.
                _coinFlights.Add(flight);
                return true;
            },
            static () => { });
        var analytics = new RunAnalyticsLifecycleController(
            _flow.Stage.Host, _flow.Analytics, _flow.Waves, static () => RunFlow.LevelId, static (_, _) => true);
        _choices = new RunPerkResolutionController(
            _flow.Stage.Host, perks, settings, analytics, _shown, effects, () => _flow.Economy, () => _rewards, () => _flow.HudController,
            static _ => { }, _ => Sync(),
            (_, _) =>
            {
                // A promotion whose star is still flying counts as one tier already. With tiers
                // adding up to 5 and one promised, 6 is written down, which is also the sum once
                // the star has landed.
                _checkpoints.Add(Tiers + effects.PromisedInstanceIds.Count);
                return true;
            },
            _flow.Resolve<IQuestProgress>());
        _choices.InitializeForRun();
    }

    public void Dispose()
    {
        // The flights and rewards were built on objects of the flow, so they let go before it is
        // disposed.
        _flights.Dispose();
        _rewards.Unbind();
        _flow.Dispose();
    }

    private PerkRunState Perks => _flow.Battle.RunState.Perks;

    /// <summary>
    /// Summed over all placements, so a promotion shows up whichever weapon receives it.
    /// </summary>
    private int Tiers => _flow.Stage.Board.CurrentBackpackService!.Placements.Sum(static placement => placement.item.tier);

    [Fact]
    public void A_perk_is_the_players_and_the_window_goes()
    {
        Offer();
        Choose(Damage);
        Assert.Equal((1, false, 1), (Perks.OwnedPersistentCount, Perks.HasPendingChoice, _checkpoints.Count));
        _flow.Stage.Game.RunUntil(() => _flow.Screens.PopupStack.Count == 0, 5);
        // The choice has been resolved, so choosing again must not add a second perk.
        Choose(Damage);
        Assert.Equal(1, Perks.OwnedPersistentCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_promised_tier_comes_even_if_its_star_is_called_off(bool isCalledOff)
    {
        Offer();
        var before = Tiers;
        Choose(Promotion);
        _flow.Stage.Game.RunUntil(() => _flow.Screens.PopupStack.Count == 0, 5);
        // Cancelling drops the star in mid-flight; the tier it was carrying must be granted all
        // the same.
        if (isCalledOff) _flights.CancelActiveFlight();
        _flow.Stage.Game.Step(120);
        Assert.True(Tiers > before);
        // Exactly one checkpoint is expected, and it must equal the final sum although the tier
        // may have been only promised when it was written.
        Assert.Equal([Tiers], _checkpoints);
    }

    [Fact]
    public void Coins_fly_from_their_card_and_are_the_players_at_once()
    {
        Offer();
        Choose(Gold);
        Assert.Single(_coinFlights);
        // No frame is stepped after the choice, so the money cannot depend on the coins arriving.
        Assert.True(_flow.Economy.CurrentCurrency >= 115);
    }

    [Fact]
    public void All_cards_can_be_taken_together()
    {
        Offer();
        var before = Tiers;
        _choices.HandleChoiceClaimAllRequested();
        // The second call plays an impatient double press; the counts of 1 below show that nothing
        // is given twice.
        _choices.HandleChoiceClaimAllRequested();
        _flow.Stage.Game.RunUntil(() => _flow.Screens.PopupStack.Count == 0, 5);
        _flow.Stage.Game.Step(120);
        Assert.Equal((1, true, 1), (Perks.OwnedPersistentCount, Tiers > before, _coinFlights.Count));
        Assert.Equal(Tiers, _checkpoints[^1]);
    }

    [Fact]
    public void Other_cards_cost_one_ad_unless_some_are_free()
    {
        _flow.Hud.Bind(new GameplayHudCallbacks
        {
            OnPerkChoiceRerollRequested = _choices.HandleChoiceRerolled, HasFreePerkChoiceReroll = _choices.HasFreePerkChoiceReroll,
        });
        _flow.Battle.RunState.FreePerkChoiceRerollsRemaining = 1;
        Offer();
        Assert.Equal((true, 0), Press("FreeRerollButton"));
        // The next ad ends without a reward: it counts as shown, but the cards stay as they are.
        _flow.Stage.Game.Ads.Enqueue(false);
        Assert.Equal((false, 1), Press("RerollButton"));
        Assert.Equal((true, 2), Press("RerollButton"));

        (bool HasOtherCards, int AdsSoFar) Press(string button)
        {
            // A new choice id means new cards. The number of ads is a running total, which is why
            // the expected values go 0, 1, 2 over the three presses.
            var before = Perks.PendingChoice!.choiceId;
            _flow.Stage.Game.Click(button);
            _flow.Stage.Game.WatchAd();
            _flow.Stage.Game.Step(30);
            return (Perks.PendingChoice!.choiceId != before, _flow.Stage.Game.Publisher.Shown.Count);
        }
    }

    [Fact]
    public void A_raise_earned_in_battle_comes_after_the_wave()
    {
        Offer();
        Choose(Damage);
        var value = Assert.Single(Perks.PersistentEntriesByKey.Values).currentValue;
        _flow.FightUntil(BattleState.Battle);
        _choices.HandleOwnedPerksUpgradeRequested();
        // Asking to apply the raise during battle must leave the value alone, and the raise must
        // stay pending until preparation returns.
        _choices.ApplyPendingOwnedPerksUpgradeIfAny();
        Assert.Equal(value, Assert.Single(Perks.PersistentEntriesByKey.Values).currentValue);
        _flow.Battle.DebugFinishWave();
        _flow.Stage.Game.RunUntil(() => _flow.Battle.State == BattleState.Prep, 5);
        _choices.ApplyPendingOwnedPerksUpgradeIfAny();
        _choices.ApplyPendingOwnedPerksUpgradeIfAny();
        Assert.True(Assert.Single(Perks.PersistentEntriesByKey.Values).currentValue > value);
        Assert.False(Perks.CanShowOwnedPerksUpgradeForLevel(4));
    }

    private void Sync() => _shown.SyncChoiceOverlay(_flow.Battle.RunState, _flow.Battle.IsPlayerPacking, false, false);

    private void Offer()
    {
        // Creates the choice directly, so no experience has to be earned first; Sync then brings
        // up its window.
        _rewards.TryCreatePendingPerkChoice(_flow.Battle.RunState);
        Sync();
        _flow.Rest();
    }

    private void Choose(string perkTypeId)
    {
        var choice = Perks.PendingChoice;
        // The perk may be on any of the three cards. Without a pending choice all of them are
        // null, nothing matches, and the controller receives a null id.
        var card = new[] { choice?.card1, choice?.card2, choice?.card3 }.FirstOrDefault(card => card?.perkTypeId == perkTypeId);
        _choices.HandleChoiceSelected(card?.entryId);
    }
}
