/*
 * Plays through the popups, hints and phases of the run HUD on a HudStage. Tests call the HUD as
 * the run would, step the host a known number of frames and compare the open popups and the
 * recorded events in Told. Many cases depend on timing: a call made before the next step meets a
 * window or animation that is still under way.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Hud;

public sealed class GameplayLoopHudViewTests : IDisposable
{
    /// <summary>
    /// These are the four looks of the start button: with or without a boss, available or not.
    /// </summary>
    private static readonly string[] s_startLooks =
        ["StartBattleAvailableState", "StartBattleUnavailableState", "StartBattleBossAvailableState", "StartBattleBossUnavailableState"];

    private readonly HudStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>A popup that is still leaving must not keep the next one away.</summary>
    [Fact]
    public void The_result_follows_the_revive_offer()
    {
        _stage.Hud.SetResultRewards([new Reward(RewardKind.Currency, "soft", 5)]);
        _stage.Hud.ShowReviveOffer(10);
        _stage.Host.Step(30);
        Assert.Equal("Revive", _stage.Popups);
        _stage.Host.Click("ReviveCancelButton");

        // No frame passes between the click and this call, so the revive popup is still open or
        // leaving when the result is asked for.
        _stage.Hud.ShowResult("lose");
        _stage.Host.Step(40);
        Assert.Equal("Result", _stage.Popups);
        // A second result takes over while the first is open. "lose" is told as "lost" and "Win"
        // as "won".
        _stage.Hud.ShowResult("Win");
        _stage.Host.Step(40);
        _stage.Host.Click("ClaimButton");
        Assert.Equal(["give up", "lost", "won", "claim"], _stage.Told);
    }

    [Fact]
    public void A_card_that_is_chosen_while_the_window_still_opens_counts()
    {
        // A choice without cards is refused with false and opens nothing that could get in the way
        // of the next call.
        Assert.False(_stage.Hud.ShowPendingPerkChoice(new PendingPerkChoiceData()));
        Assert.True(_stage.Hud.ShowPendingPerkChoice(Choice("first")));
        _stage.Host.Step(2);
        // Two frames are too few for the opening to end, and this line proves it; otherwise the
        // click would test nothing special.
        Assert.Equal(WindowState.Opening, _stage.Hud.ChoosePerksScreenView!.State);
        _stage.Host.Click("Card2");
        Assert.Equal(["first-2"], _stage.Told);
    }

    [Fact]
    public void A_choice_that_was_called_off_before_its_window_could_open_stays_away()
    {
        // The open revive offer makes the choice wait. HidePerks must drop the waiting choice, or
        // it would turn up during the 60 frames that follow.
        _stage.Hud.ShowReviveOffer(10);
        _stage.Hud.ShowPendingPerkChoice(Choice("early"));
        _stage.Hud.HidePerks();
        _stage.Host.Step(60);
        Assert.Equal("Revive", _stage.Popups);

        _stage.Hud.HideResult();
        _stage.Hud.ShowPendingPerkChoice(Choice("old"));
        // Both choices arrive in the same frame and the later one wins, so Card1 reports new-1.
        _stage.Hud.ShowPendingPerkChoice(Choice("new"));
        _stage.Host.Step(60);
        _stage.Host.Click("Card1");
        Assert.Equal(["new-1"], _stage.Told);
    }

    [Theory]
    [InlineData(true, true, false, "StartBattleAvailableState")]
    [InlineData(true, false, true, "StartBattleBossUnavailableState")]
    [InlineData(false, true, true, "")]
    public void The_start_button_tells_what_comes(bool isVisible, bool isEnabled, bool hasBoss, string look)
    {
        _stage.Hud.SetStartBattleEnabled(isEnabled);
        _stage.Hud.SetStartBattleBossWave(hasBoss);
        _stage.Hud.SetPrepVisible(isVisible);
        // Joining the names of the visible looks checks two things at once: the right look is
        // there and no other is. A hidden button gives the empty string.
        Assert.Equal(look, string.Join(' ', s_startLooks.Where(name => _stage.Host.Find<Transform>(name) is not null)));
        if (isVisible) _stage.Host.Click("StartBattleButton");
        // A visible button can be clicked while disabled, but then it must raise nothing, as in
        // the second case.
        Assert.Equal(isVisible && isEnabled ? ["start"] : [], _stage.Told);
    }

    [Fact]
    public void The_battle_waits_for_the_strip_to_sink()
    {
        _stage.Hud.SetPrepPhase(true);
        _stage.Host.Step(60);
        _stage.Hud.SetPrepPhase(false);
        var wait = _stage.Hud.WaitForShopHiddenAsync();
        // The wait is still open after 5 frames and done after 5 + 20 = 25.
        _stage.Host.Step(5);
        Assert.False(wait.IsCompleted);
        _stage.Host.Step(20);
        Assert.True(wait.IsCompletedSuccessfully);

        // With its animator inactive the strip has nothing to play, so the wait must be complete
        // at once, without a frame passing.
        _stage.Hud.shopAnimator.Object.SetActive(false);
        Assert.True(_stage.Hud.WaitForShopHiddenAsync().IsCompletedSuccessfully);
    }

    [Fact]
    public void A_new_hint_takes_the_place_of_the_old_one()
    {
        _stage.Hud.ShowInsufficientCurrencyHint();
        _stage.Host.Step(30);
        _stage.Hud.ShowMaxMergeBlockedHint();
        // The first hint is now 30 + 60 = 90 frames old and the second 60, yet the second text
        // shows at full strength. After 40 more frames it is gone, so a hint lasts between 60 and
        // 100 frames.
        _stage.Host.Step(60);
        Assert.Equal("<color=white>Max level reached!</color>", _stage.Host.Text("GameplayHintText"));
        Assert.Equal(1f, _stage.Host.Find<CanvasGroup>("InsufficientCurrencyHintObject")!.Alpha);
        _stage.Host.Step(40);
        Assert.Null(_stage.Host.Find<CanvasGroup>("InsufficientCurrencyHintObject"));
    }

    [Fact]
    public void The_wave_is_announced_once()
    {
        _stage.Hud.SetLevel(3);
        // The popup is asked for before the wave is known and again after; the text shown is that
        // of the wave set in between.
        _stage.Hud.PlayWaveInfoPopup();
        _stage.Hud.SetWave(1, 2, 9);
        _stage.Hud.PlayWaveInfoPopup();
        _stage.Host.Step(60);
        Assert.Equal("Wave 2/9", _stage.Host.Text("WaveText"));
        _stage.Host.Step(120);
        // The wave hasn't changed since its announcement, so this call shows nothing. After the
        // same 60 frames the first announcement was still visible.
        _stage.Hud.PlayWaveInfoPopup();
        _stage.Host.Step(60);
        Assert.Null(_stage.Host.Find<Transform>("WaveText"));
    }

    /// <summary>
    /// Card ids join the choice id and the position, as in "first-2", so a reported id tells which
    /// choice and which card was taken.
    /// </summary>
    private static PendingPerkChoiceData Choice(string id) => new()
    {
        choiceId = id, card1 = Card($"{id}-1"), card2 = Card($"{id}-2"), card3 = Card($"{id}-3"),
    };

    private static PerkChoiceEntryData Card(string id) => new()
    {
        entryId = id, rarityId = "common", perkKind = "GrantGoldOnce", iconId = "GrantGoldOnce", title = "+40", description = "PERK_GRANT_GOLD_ONCE",
    };
}
