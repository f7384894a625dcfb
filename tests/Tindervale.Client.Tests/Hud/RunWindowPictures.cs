/*
 * Opens the windows of a run with real content, saves a picture of them in English and Russian,
 * and checks that their texts are legible. The constructor builds the stage, registers how names
 * in the JSON become sprites and templates, and then loads the catalogs that the windows draw
 * from. The tests open one window at a time on the shared stage and destroy it before the next.
 * Helper methods turn the loaded perks and weapons into the data that the windows take.
 */
using Autofac;
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Hud.WeaponInfo;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Hud;

/// <summary>The windows of a run with the game's own content. The pictures lie beside the tests.</summary>
public sealed class RunWindowPictures : IDisposable
{
    private readonly InterfaceStage _stage;
    private readonly WeaponVisualCatalog _visuals;
    private readonly PerkDatabaseSO _perks;

    public RunWindowPictures()
    {
        // Both registrations read the fields when a service is resolved, not here. The fields are
        // still null while the stage is being built, so nothing may resolve them before the
        // constructor has loaded them.
        _stage = new InterfaceStage(services =>
        {
            services.Register(_ => _perks!);
            services.Register(_ => _visuals!);
        });
        // References are registered before the first Load, because the content names sprites and
        // templates that have to be looked up while it is read.
        ContentJson.RegisterReference(SpriteStore.Find);
        BackpackTemplates.Register(() => _visuals!);
        // A template name that Templates doesn't know becomes a bare scene object of that name, so
        // the lookup gives a template instead of null.
        ContentJson.RegisterReference<Template>(name => Templates.Find(name) ?? new Template<SceneObject>(name, () => new SceneObject(name)));
        _visuals = ContentJson.Load<WeaponVisualCatalog>("data/weapon-visuals.json");
        _perks = ContentJson.Load<PerkDatabaseSO>("data/perks.json");
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Windows_open_in_both_languages(string language)
    {
        // The language is set on the type, not on the stage, so it has to be chosen before a
        // window opens and fills in its texts.
        TermTable.Language = language;
        Picture("perks-first", _stage.Open(ChoosePerksScreenView.Template, new ChoosePerksWindowArgs(Choice(), false, false, false)));
        Picture("perks-next", _stage.Open(ChoosePerksScreenView.Template, new ChoosePerksWindowArgs(Choice(), false, false, false)));
        Picture("perks-free", _stage.Open(ChoosePerksScreenView.Template, new ChoosePerksWindowArgs(Choice(), true, false, false)));
        Picture("owned-perks", _stage.Open(OwnedPerksScreenView.Template, new OwnedPerksWindowArgs(OwnedPerks(), _perks, _visuals, false, false)));
        Picture("revive", _stage.Open(ReviveScreenView.Template, new ReviveWindowArgs(10, false)));
        Picture("ad-ticket", _stage.Open(AdsTicketDialogPopup.Template, new AdsTicketDialogWindowArgs("reroll", true)));
        Picture("speed", _stage.Open(BuyGameSpeedPopupView.Template, new BuyGameSpeedWindowArgs(false, false, false, "0.99 $")));
        Picture("speed-free", _stage.Open(BuyGameSpeedPopupView.Template, new BuyGameSpeedWindowArgs(false, false, true, "0.99 $")));
        Picture("speed-only", _stage.Open(BuyGameSpeedPopupView.Template, new BuyGameSpeedWindowArgs(true, false, false, "0.99 $")));
        var marine = _visuals.GetByWeaponId("Marine");
        // The celebration changes with time, so it is pictured twice: right after opening and
        // again 180 steps later.
        var merge = _stage.Open(MaxMergeScreenView.Template, new MaxMergeWindowArgs(
            marine.GameplayCommonIconSprite, marine.GameplayLegendaryIconSprite, marine.AbilityIconSprite, marine.PopupAbilityDescription));
        _stage.Host.SavePng($"max-merge-begin-{language}.png");
        _stage.Host.Step(180);
        Picture("max-merge", merge);
        // One window serves three pictures. The first two use SavePng directly because Picture
        // would destroy the window before the next tab could be clicked.
        var info = _stage.Open(WeaponInfoPopupView.Template, new WeaponInfoPopupWindowArgs(Info(isInRun: true)));
        _stage.Host.SavePng($"weapon-info-{language}.png");
        _stage.Host.Click("AbilityTab");
        _stage.Host.Step(10);
        _stage.Host.SavePng($"weapon-ability-{language}.png");
        _stage.Host.Click("MasteryTab");
        _stage.Host.Step(10);
        Picture("weapon-mastery", info);
        info = _stage.Open(WeaponInfoPopupView.Template, new WeaponInfoPopupWindowArgs(Info(isInRun: false)));
        Picture("weapon-upgrade", info);
        // The log is read once at the end, so a warning from any window opened above fails the
        // test for that language.
        Assert.DoesNotContain(_stage.Host.Log, line => line.Level >= LogLevel.Warning);

        // Saves the stage as it stands, then destroys the window so that it doesn't appear in the
        // next picture. The language in the name keeps the two runs from overwriting each other's
        // files.
        void Picture(string name, BaseWindow window)
        {
            _stage.Host.SavePng($"{name}-{language}.png");
            Lifetime.Destroy(window.Object);
        }
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Every_description_of_a_fighter_or_a_perk_is_legible(string language)
    {
        TermTable.Language = language;
        // Faults are gathered over the whole content and reported together, so one run lists them
        // all instead of stopping at the first.
        List<string> faults = [];
        // Weapons are taken from the mastery rows. Several rows may name the same weapon, hence
        // Distinct.
        foreach (var weaponId in ContentJson.Load<WeaponMasteryDatabaseSO>("data/mastery.json").Effects.Select(row => row.weaponId!).Distinct())
        {
            var info = _stage.Open(WeaponInfoPopupView.Template, new WeaponInfoPopupWindowArgs(Info(isInRun: false, weaponId)));
            foreach (var tab in (string[])["AbilityTab", "MasteryTab", "InfoTab"])
            {
                _stage.Host.Click(tab);
                _stage.Host.Step(3);
                faults.AddRange(Legibility.FaultsIn(info.Object));
            }

            // Tabs are clicked by name, so the old window has to go before another with the same
            // tab names opens.
            Lifetime.Destroy(info.Object);
        }

        // The choice window takes three cards, so perks are shown in threes to cover the database
        // with few openings.
        foreach (var three in _perks.database.perks.Chunk(3))
        {
            var cards = three.Select(perk => Card(perk, "epic", perk.allowedWeaponIds?.FirstOrDefault() ?? "")).ToArray();
            // The last chunk may be short, and these indexes still fill three cards. Three perks
            // give 0, 1, 2; two give 0, 1, 1; one gives 0, 0, 0.
            var choice = new PendingPerkChoiceData { choiceId = "choice", card1 = cards[0], card2 = cards[cards.Length / 2], card3 = cards[^1] };
            var window = _stage.Open(ChoosePerksScreenView.Template, new ChoosePerksWindowArgs(choice, false, false, false));
            faults.AddRange(Legibility.FaultsIn(window.Object));
            Lifetime.Destroy(window.Object);
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Builds the popup's data with the game's own builder, so the pictures show real stats and
    /// descriptions. In a run the tier differences are shown; outside it the upgrade controls are.
    /// The numbers must agree with each other: 200 required kills less 120 current ones leave the
    /// shortage of 80.
    /// </summary>
    private WeaponInfoPopupDisplayData Info(bool isInRun, string weaponId = "Marine")
    {
        ContentJson.Load<WeaponDatabaseSO>("data/weapons.json").TryGetDatabase(out var weapons, out _);
        var builder = new WeaponInfoPopupDisplayDataBuilder(
            weapons!, _visuals, ContentJson.Load<WeaponStatPresentationConfig>("data/weapon-stats.json"), new WeaponPopupStatValueResolver(),
            ContentJson.Load<WeaponMasteryDatabaseSO>("data/mastery.json"));
        // A weapon that the builder can't describe fails the test here, before a window is opened
        // with missing data.
        Assert.True(builder.TryBuild(new WeaponInfoPopupBuildRequest
        {
            WeaponId = weaponId, MergeTier = 2, WeaponLevel = 7, MaxWeaponLevel = 20, ApplyWeaponLevelModifiers = true, ShowMergeTierDeltas = isInRun,
            ShowUpgradeControls = !isInRun, CurrentKills = 120, RequiredKills = 200, TotalKills = 1240, ShortageKills = 80, TrainingTicketCost = 4,
            TrainingTicketCount = 9, UpgradeCost = 600, WeaponCardCost = 3, HasEnoughSoftCurrency = true, CanUseRewardedAdForKills = true, CardCount = 2,
        }, out var data));
        return data;
    }

    private PendingPerkChoiceData Choice() => new()
    {
        choiceId = "choice", card1 = Card(0, "common", ""), card2 = Card(1, "epic", "Iceman"), card3 = Card(2, "rare", ""),
    };

    /// <summary>
    /// Picks the perk by its place among those of the right sort: weapon perks when weaponId is
    /// given, the others when it is empty. Card(1, "epic", "Iceman") is thus the second weapon
    /// perk. ElementAt throws if the content has too few.
    /// </summary>
    private PerkChoiceEntryData Card(int index, string rarityId, string weaponId) =>
        Card(_perks.database.perks.Where(perk => (perk.category == PerkCategory.Weapon) == weaponId.Length > 0).ElementAt(index), rarityId, weaponId);

    /// <summary>
    /// The shown increase is the epic one whatever rarityId says, and the common one stands in as
    /// the current value, so the rarity changes the card's rarity field but not its numbers.
    /// </summary>
    private static PerkChoiceEntryData Card(PerkDefinitionData perk, string rarityId, string weaponId) => new()
    {
        entryId = perk.perkTypeId, weaponId = weaponId, rarityId = rarityId, perkKind = perk.perkKind, iconId = perk.perkKind,
        title = PerkDatabaseData.FormatValue(perk.perkKind, perk.increments.epic, includePlusSign: true),
        description = perk.presentation.descriptionKey, incrementValue = perk.increments.epic, currentValue = perk.increments.common,
    };

    /// <summary>
    /// Five owned perks and one empty slot, with occupiedCount matching the five. Odd indexes, the
    /// second and fourth cards, belong to the Sniper, so cards with and without a weapon appear
    /// side by side.
    /// </summary>
    private OwnedPerksScreenData OwnedPerks() => new()
    {
        occupiedCount = 5, slotLimit = 9, upgradeCountPerPress = 3, showUpgradeButton = true, isUpgradeButtonInteractable = true,
        cards =
        [
            .. _perks.database.perks.Take(5).Select((perk, i) => new OwnedPerkCardData
            {
                perkTypeId = perk.perkTypeId, perkKind = perk.perkKind, weaponId = i % 2 == 1 ? "Sniper" : "", currentValue = 0.15f, selectionCount = i + 1,
            }),
            new OwnedPerkCardData { isEmptySlot = true },
        ],
    };
}
