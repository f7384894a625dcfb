/*
 * Fills a packed backpack and its HUD with sample values, leads them from preparation into battle
 * and saves five pictures on the way, once in English and once in Russian. The pictures are
 * compared with nothing here; the one assertion is that the log holds no warning or worse. Values
 * build on each other from picture to picture, so moving a call changes the later pictures too.
 */
using Tindervale.Client.Tests.Presentation.Backpack;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core.Levels;
using Xunit;
using static Tindervale.Client.Tests.Presentation.Backpack.PackingStage;

namespace Tindervale.Client.Tests.Hud;

/// <summary>The HUD over a packed backpack. The pictures lie beside the tests.</summary>
public sealed class HudPictures
{
    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void The_player_packs_and_fights(string language)
    {
        using var stage = new PackingStage(Offer("TheBoy", 10), Offer("Iceman", 15), Offer("Sniper", 60));
        // The language is chosen before the HUD gets its values, so that the texts come out in it.
        TermTable.Language = language;
        stage.Place("Marine", 4, 1, 3);
        stage.Place("Iceman", 1, 3, 2);
        stage.Place("TheBoy", 1, 1, 1);
        stage.Place("TheBoy", 4, 2, 1);
        stage.Place("GreenSnake", 4, 1, 0);
        stage.Backpack.SetBlockedCells([new(6, 4), new(6, 3), new(6, 2), new(0, 4)], 5);
        stage.Begin();
        var hud = stage.Hud;
        hud.ConfigureWeaponAbilityButtonsUi(stage.Visuals);
        // Reset stands ahead of the values below, so that none of them can be lost to it.
        hud.Reset();
        hud.RenderLevelEffects([LevelEffectType.None, LevelEffectType.BlockSlow, LevelEffectType.BlockPoison]);
        hud.SetLevel(7);
        hud.SetWave(1, 3, 10);
        hud.SetCurrency(48);
        hud.SetAdSkipTicketCount(3);
        hud.SetOwnedPerksSummary(4, 9);
        hud.XpProgressView.SetProgress(13, 20);
        hud.GameSpeedView.SetBustedState(false, 1f);
        hud.SetReroll(displayCost: true, 5, canAfford: true, isInteractable: true);
        hud.SetShopRerollButtons(isPaidVisible: true, isAdsVisible: false, isAdsInteractable: false);
        hud.SetPrepPhase(true);
        hud.SetPrepVisible(true);
        hud.SetStartBattleEnabled(true);
        hud.SetDeckPower(1240f, 60f);
        hud.PlayWaveInfoPopup();
        // The first picture is taken 80 frames after the announcement starts, the second after
        // 160, when the preparation itself is the subject.
        stage.Host.Step(80);
        Picture("announced");
        stage.Host.Step(80);
        Picture("prep");
        hud.ShowSellDragHint();
        hud.SetStartBattleBossWave(true);
        // The paid reroll button gives way to the ad button here, so the two variants appear in
        // different pictures.
        hud.SetShopRerollButtons(isPaidVisible: false, isAdsVisible: true, isAdsInteractable: true);
        hud.GameSpeedView.SetBlockedState(true);
        hud.GameSpeedView.ShowLockDescription();
        stage.Host.Step(20);
        Picture("hints");

        hud.SetPrepPhase(false);
        hud.SetPrepVisible(false);
        // The speed lock set for the hints is taken off before the boost is set, because a lock
        // that stays on would keep the boosted look away.
        hud.GameSpeedView.SetBlockedState(false);
        hud.GameSpeedView.SetBustedState(true, 2f);
        // Marine has 2 charges and GreenSnake 1, so both are ready. TheBoy has 0, and it is also
        // the one weapon in the ad list.
        WeaponAbilityButtonUiState[] abilities = [Ability("Marine", 2, 1f), Ability("TheBoy", 0, 0.4f), Ability("GreenSnake", 1, 1f)];
        hud.SetWeaponAbilityButtons(abilities, null, ["TheBoy"], false, null);
        stage.Host.Step(3);
        hud.SetWeaponAbilityButtons(abilities, null, ["TheBoy"], false, null);
        hud.ShowBossIntro();
        stage.Host.Step(60);
        Picture("battle");
        hud.HideBossIntro();
        hud.PlayBaseDamageFlash();
        // Six frames are few enough to picture the damage flash while it runs.
        stage.Host.Step(6);
        Picture("hurt");
        Assert.DoesNotContain(stage.Host.Log, line => line.Level >= LogLevel.Warning);

        // The name carries both moment and language, so the two runs don't overwrite each other's
        // files.
        void Picture(string name) => stage.Host.SavePng($"hud-{name}-{language}.png");
    }

    /// <summary>
    /// Readiness and the remaining cooldown follow from the charges: 0 charges give not ready and
    /// 9, any positive number gives ready and 0. The fill is passed separately and must be chosen
    /// to match.
    /// </summary>
    private static WeaponAbilityButtonUiState Ability(string weaponId, int charges, float fill) =>
        new(weaponId, true, charges, 2, 0, charges > 0, false, 0f, charges > 0 ? 0f : 9f, fill);
}
