/*
 * Checks the weapon popup: its tabs, tier numbers, level-up and mastery animations, and the ways
 * to make up for missing kills. The constructor opens the popup with plain data and binds four
 * callbacks that write into a list. Tests then feed changed data through Show, advance the stage
 * where time matters, and read the screen. Data builds a fresh set of values for every call, so a
 * test states just what differs.
 */
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Xunit;

namespace Tindervale.Client.Tests.Hud.WeaponInfo;

public sealed class WeaponInfoPopupViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    private readonly WeaponInfoPopupView _view;
    private readonly List<string> _told = [];

    public WeaponInfoPopupViewTests()
    {
        _view = _stage.Open(WeaponInfoPopupView.Template, new WeaponInfoPopupWindowArgs(Data()));
        _view.Bind(() => _told.Add("close"), () => _told.Add("upgrade"), () => _told.Add("tickets"), () => _told.Add("ad"));
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_player_turns_the_sheets()
    {
        _stage.Host.Click("MasteryTab");
        Assert.Equal(4, MasteryItems);
        // New data for the same weapon must not throw the player back to another sheet, so the
        // mastery rows have to be there still.
        _view.Show(Data());
        _stage.Host.Step();
        Assert.Equal(4, MasteryItems);

        // There is nothing to read about an ability that the weapon has not.
        _stage.Host.Click("AbilityTab");
        Assert.Equal(4, MasteryItems);
        _view.Show(Data(data => data.AbilityIconSprite = SpriteStore.Find("icons/ability-TheBoy")));
        _stage.Host.Step();
        _stage.Host.Click("AbilityTab");
        // The mastery sheet is now hidden and its rows no longer count, while the ability picture
        // is drawn. Both together prove that the sheet has turned.
        Assert.Equal((0, true), (MasteryItems, _stage.Host.Find<Image>("AbilityIconImage")!.Enabled));
    }

    [Fact]
    public void Numbers_of_other_tiers_are_shown_where_the_weapon_has_them()
    {
        // The popup opens on the tier given by Level, which is 2 in Data, hence 20.
        Assert.Equal("20", _stage.Host.Text("ValueText"));
        _stage.Host.Click("Tier1");
        Assert.Equal("10", _stage.Host.Text("ValueText"));
        // There are stats for tiers 1 and 2 alone, so this click changes nothing and the 10 of
        // tier 1 stays.
        _stage.Host.Click("Tier4");
        Assert.Equal("10", _stage.Host.Text("ValueText"));
    }

    [Fact]
    public void A_raised_weapon_shows_its_new_numbers_one_after_another()
    {
        _view.Show(Data(data =>
        {
            data.WeaponLevel = 6;
            // Index 1 is tier 2, the one on display; a change to tier 1 would not be seen here.
            data.MergeLevelStats[1].Stats[0].Value = "25";
        }), deferLevelTextUpdate: true);
        // With the update deferred, Show keeps the old level and value on screen.
        // PlayLevelUpAnimation brings in the new ones and locks the upgrade button until it is
        // done.
        Assert.Equal(("Lv. 5", "20"), (_stage.Host.Text("LevelText"), _stage.Host.Text("ValueText")));
        _view.PlayLevelUpAnimation();
        Assert.False(_stage.Host.Find<Button>("UpgradeButton")!.Interactable);
        _stage.Host.Step(60);
        Assert.Equal(("Lv. 6", "25"), (_stage.Host.Text("LevelText"), _stage.Host.Text("ValueText")));
        Assert.True(_stage.Host.Find<Button>("UpgradeButton")!.Interactable);
    }

    [Fact]
    public void News_of_a_weapon_that_just_rises_leave_it_free_to_rise_again()
    {
        _view.Show(Data(static data => data.WeaponLevel = 6), deferLevelTextUpdate: true);
        _view.PlayLevelUpAnimation();
        // Ordinary data arrives in the middle of the animation. The button locked by the animation
        // must still be released, or the weapon could not be raised again.
        _view.Show(Data(static data => data.WeaponLevel = 6));
        _stage.Host.Step(60);
        Assert.True(_stage.Host.Find<Button>("UpgradeButton")!.Interactable);
    }

    [Fact]
    public void A_new_mastery_is_learnt_before_the_players_eyes()
    {
        // The last argument is the unlock level of the mastery to be celebrated and matches the
        // first, purchased item. The second item is still locked, which gives two rows.
        _view.ShowForMasteryUnlock(Data(data => data.MasteryItems =
        [
            new WeaponInfoPopupMasteryDisplayData { UnlockLevel = 5, IsPurchased = true },
            new WeaponInfoPopupMasteryDisplayData { UnlockLevel = 10 },
        ]), deferLevelTextUpdate: false, 5);
        _stage.Host.Step(30);
        // After 30 steps the animation still runs and the popup takes no use. Another 240 steps
        // have to be enough to end it and give control back.
        Assert.Equal((true, false, 2), (_view.IsMasteryUnlockAnimationPlaying, CanUse, MasteryItems));
        _stage.Host.Step(240);
        Assert.Equal((false, true), (_view.IsMasteryUnlockAnimationPlaying, CanUse));
    }

    /// <summary>
    /// With 80 kills missing, tickets and the ad are offered, and 2 tickets against a price of 4
    /// don't block the button. With none missing, both are gone although 9 tickets would pay.
    /// </summary>
    [Theory]
    [InlineData(80, 4, 2, "tickets ad upgrade")]
    [InlineData(0, 4, 9, "upgrade")]
    public void Missing_kills_can_be_had_for_tickets_or_an_ad(int shortage, int price, int tickets, string buttons)
    {
        _view.Show(Data(data => (data.ShortageKills, data.TrainingTicketCost, data.TrainingTicketCount, data.CanUseRewardedAdForKills) = (shortage, price, tickets, true)));
        _stage.Host.Step();
        foreach (var name in (string[])["TicketsButton", "AdButton", "UpgradeButton"])
        {
            // The window's owner handles a price that the player cannot pay.
            if (_stage.Host.Find<Transform>(name) is not null) _stage.Host.Click(name);
        }

        Assert.Equal(buttons, string.Join(' ', _told));
    }

    [Fact]
    public void The_highest_level_has_nothing_to_sell()
    {
        // Level 20 equals MaxWeaponLevel and no kills are required. The bar has to be full and
        // read MAX rather than come from dividing 120 kills by zero.
        _view.Show(Data(data => (data.WeaponLevel, data.RequiredKills) = (20, 0)));
        _stage.Host.Step();
        Assert.Equal(("MAX", 1f), (_stage.Host.Text("KillsProgressValueText"), _stage.Host.Find<Image>("Fill")!.FillAmount));
        _stage.Host.Click("UpgradeButton");
        _stage.Host.Click("ScreenCloseButton");
        // The click on UpgradeButton leaves no word, so at the highest level it must not reach the
        // upgrade callback.
        Assert.Equal(["close"], _told);
        _view.Hide();
        Assert.False(_view.IsVisible);
    }

    /// <summary>
    /// Asks the canvas groups above the button, which is a different lock from the button's own
    /// Interactable flag that the level-up tests read.
    /// </summary>
    private bool CanUse => CanvasGroup.AllowsUse(_stage.Host.Find<Transform>("UpgradeButton")!);

    private int MasteryItems
    {
        get
        {
            var items = new List<WeaponInfoPopupMasteryItemView>();
            // Inactive rows are left out, so the count drops to 0 when another sheet covers the
            // mastery one.
            _view.Object.FindAll(items, inactive: false);
            return items.Count;
        }
    }

    /// <summary>
    /// The change runs last and may overwrite any default. The defaults describe a tier 2 weapon at
    /// level 5 of 20 with 120 of 200 kills and no ability picture.
    /// </summary>
    private static WeaponInfoPopupDisplayData Data(Action<WeaponInfoPopupDisplayData>? change = null)
    {
        var data = new WeaponInfoPopupDisplayData
        {
            WeaponId = "Cook", Level = 2, WeaponLevel = 5, MaxWeaponLevel = 20, RequiredKills = 200, CurrentKills = 120, ShowUpgradeControls = true,
            MergeLevelStats = [Tier(1, "10"), Tier(2, "20")],
        };
        change?.Invoke(data);
        return data;
    }

    private static WeaponInfoPopupMergeLevelStatsDisplayData Tier(int level, string damage) =>
        new() { Level = level, Stats = [new WeaponInfoPopupStatDisplayData { DisplayName = "Damage", Value = damage }] };
}
