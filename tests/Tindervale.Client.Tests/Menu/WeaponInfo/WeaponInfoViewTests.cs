using System.Numerics;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.WeaponInfo;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tests.Services.Audio;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Menu.WeaponInfo;

public sealed class WeaponInfoViewTests : IDisposable
{
    private readonly MenuStage _menu = new(
        static (state, player) =>
        {
            state.CurrentLevelIndex = 6;
            player.Collections.UnlockWeapon("Electrician");
            player.Collections.TrySetWeaponLevel("TheBoy", 4);
            player.Collections.AddWeaponXp("TheBoy", 57);
            player.Collections.AddWeaponXp("Iceman", 8);
            player.Wallet.AddCurrency("soft", 1250);
            player.Wallet.AddCurrency("squad_token_physical", 1);
        },
        hasRealWindows: true);

    public WeaponInfoViewTests()
    {
        _menu.Game.Click("CollectionTab");
        _menu.Game.Step(40);
    }

    private WeaponInfoPopupView? Page => _menu.Game.Find<WeaponInfoPopupView>();

    public void Dispose() => _menu.Dispose();

    [Theory]
    [InlineData(false, false, false, 9, 0, "soft soft")]
    [InlineData(true, false, false, 9, 0, "squad_token_frost squad_token_frost")]
    [InlineData(true, true, false, 9, 0, "weapon_card Iceman")]
    [InlineData(true, true, true, 5, 3, "training_ticket training_ticket")]
    [InlineData(true, true, true, 5, 5, "")]
    public void What_the_player_lacks_is_named_one_thing_at_a_time(bool soft, bool token, bool card, int kills, int tickets, string missing)
    {
        var found = WeaponUpgradeShortage.Find(
            new WeaponCardUpgradeEvaluation
            {
                UpgradeCost = 50, HasEnoughSoft = soft, SquadTokenCost = 1, SquadTokenCurrencyId = "squad_token_frost", SquadTokenCount = token ? 1 : 0,
                WeaponCardCost = 1, WeaponCardCount = card ? 1 : 0, ShortageXp = kills, TrainingTicketCount = tickets,
            },
            "Iceman");
        Assert.Equal(missing, found is null ? "" : $"{found.SourceKey} {found.RewardId}");
    }

    [Fact]
    public void Reading_about_a_new_weapon_makes_it_an_old_one()
    {
        Assert.NotNull(_menu.Game.Find<RectTransform>("NewMarker"));
        Open("Electrician");
        Assert.Null(_menu.Game.Find<RectTransform>("NewMarker"));
        Assert.True(_menu.Game.Resolve<ProjectSaveState>().IsWeaponInfoViewed("Electrician"));
        Close();
        Open("Lumberjack");
        Assert.Null(Page);
    }

    [Fact]
    public void Quick_clicks_on_the_upgrade_spend_no_training_tickets()
    {
        _menu.Wallet.AddCurrency("training_ticket", 500);
        var collection = _menu.Game.Resolve<PlayerMetaSaveData>().Collections;
        collection.TrySetWeaponLevel("TheBoy", 0);
        collection.TrySetWeaponXp("TheBoy", _menu.Game.Resolve<WeaponCardProgressionService>().GetRequiredXpForNextLevel(0));
        Open("TheBoy");
        var button = _menu.Game.Find<RectTransform>("UpgradeButton")!;
        var place = Player.Seen(button.ToWorld(button.Rect.Center + new Vector2(-0.25f, 0.35f) * button.Rect.Size));
        for (var press = 0; press < 12; press++)
        {
            _menu.Game.Press(place);
            _menu.Game.Release();
            _menu.Game.Step(10);
        }

        Assert.Equal((1, 500), (WeaponState("TheBoy").Level, _menu.Wallet.GetCurrency("training_ticket")));
    }

    [Fact]
    public void A_raised_weapon_shows_its_new_level_and_what_it_learns()
    {
        Open("TheBoy");
        _menu.Game.SavePng("weapon-English.png");
        Assert.Equal("Lv. 4", _menu.Game.Text("LevelText"));
        _menu.Game.Click("UpgradeButton");
        Assert.Equal(5, WeaponState("TheBoy").Level);
        Assert.True(Page!.IsMasteryUnlockAnimationPlaying);
        _menu.Game.Step(300);
        Assert.Equal("Lv. 5", _menu.Game.Text("LevelText"));
        Assert.Contains(_menu.Game.Tracked, e => e.Name == "pawn_upgraded");
        TermTable.Language = "Russian";
        _menu.Game.Step(2);
        Assert.Matches("[а-я]", Page.Object.Find<WeaponInfoPopupMasteryItemView>()!.Object.Descendant("DescriptionText")!.Get<TextLabel>()!.Text);
        _menu.Game.SavePng("weapon-Russian.png");
    }

    [Theory]
    [InlineData("TheBoy", ESound.UX_UpgradeBtn)]
    [InlineData("Electrician", ESound.UX_DisabledBtn)]
    public void Only_an_upgrade_that_can_be_paid_sounds_like_one(string weaponId, ESound expected)
    {
        Open(weaponId);
        var recorder = new SoundRecorder();
        _menu.Game.Click("UpgradeButton");
        Assert.Equal(expected, Assert.Single(recorder.Started, start => start.Sound is ESound.UX_UpgradeBtn or ESound.UX_DisabledBtn).Sound);
    }

    [Fact]
    public void Four_digits_of_tokens_can_be_read()
    {
        foreach (var token in HeaderController.SquadTokenCurrencyIds) _menu.Wallet.AddCurrency(token, 2048);
        _menu.Wallet.AddCurrency("soft", 147_000);
        _menu.Shell.headerController!.RefreshCurrencyValues();
        _menu.Game.Step(2);
        _menu.Game.SavePng("squad-rich.png");
        foreach (var (_, counter, _) in _menu.Shell.headerController.currencyViews)
        {
            if (counter is not { Object.ActiveInHierarchy: true, amountText: { } text }) continue;
            Assert.InRange(((RectTransform)text.Transform).Size.X / text.PreferredWidth, 0.7f, 10f);
        }
    }

    [Fact]
    public void The_ad_button_names_the_kills_of_the_weapon_that_is_shown()
    {
        Open("TheBoy");
        Close();
        Open("Iceman");
        var texts = new List<TextLabel>();
        _menu.Game.Find<Button>("AdButton")!.Object.FindAll(texts);
        Assert.Equal(["Watch an ad", "2"], texts.Select(text => text.Text));
    }

    /// <summary>An ad lasts long enough for the window to close, and to open again with another weapon.</summary>
    [Fact]
    public void An_ad_serves_the_weapon_for_which_it_was_watched()
    {
        Action<bool> end = _ => { };
        _menu.Game.Publisher.Play = closed => end = closed;
        Open("Iceman");
        _menu.Game.Click("AdButton");
        Close();
        Open("TheBoy");
        end(true);
        _menu.Game.Step(2);
        Assert.Equal((10, 57), (WeaponState("Iceman").Xp, WeaponState("TheBoy").Xp));
    }

    private WeaponMetaStateData WeaponState(string id) => _menu.Game.Resolve<CollectionsDomainService>().GetWeaponState(id)!;

    private void Open(string weaponId)
    {
        _menu.Game.Click(weaponId);
        _menu.Game.Step(40);
    }

    private void Close()
    {
        _menu.Game.Click("ScreenCloseButton");
        _menu.Game.Step(40);
    }
}
