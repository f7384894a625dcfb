/*
 * Keeps the kill progress and the three payment buttons in step with _currentData, and passes
 * presses on to the bound callbacks. SyncUpgradeControls is the entry point: it refreshes the
 * progress through SyncKills, then the ticket and ad buttons, and last the upgrade button. It runs
 * on tab changes, hence on each Render with data, and when the level animation starts or applies
 * its level. Prices are drawn by the small Cost and KillsButton structs, which share ShowPrice for
 * number and colour.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Hud.WeaponInfo;

// The card's progress and the upgrade buttons. They stay pressable when the player cannot pay: the owner says what is missing.
public sealed partial class WeaponInfoPopupView
{
    private SceneObject upgradeControlsRootObject = null!;
    private Image killsProgressFillImage = null!;
    private Sprite? killsProgressNormalFillSprite;
    private Sprite? killsProgressCompletedFillSprite;
    private TextLabel killsProgressValueText = null!;
    private LocalizedText totalKillsText = null!;
    private SceneObject actionsRootObject = null!;
    private LocalizedText missingKillsText = null!;
    /// <summary>
    /// Kept so that quick presses do not start a second jump while one is still active.
    /// </summary>
    private Tween? _missingKillsPunch;

    /// <summary>Buys the missing kills with training tickets.</summary>
    private KillsButton leftAction;

    private KillsButton rewardedAdKills;
    private RewardedAdTicketButtonView rewardedAdTicketView = null!;
    private UpgradeButton upgrade;

    private bool IsAtMaxLevel => _currentData is { } data && data.WeaponLevel >= data.MaxWeaponLevel;

    private void SyncUpgradeControls()
    {
        upgradeControlsRootObject.SetActive(_currentData is not null);
        if (_currentData is not { } data) return;
        // Comes before the check of ShowUpgradeControls, because the progress is shown even
        // without buttons.
        SyncKills(data);
        actionsRootObject.SetActive(data.ShowUpgradeControls);
        if (!data.ShowUpgradeControls) return;

        var isShort = data.ShortageKills > 0;
        missingKillsText.Object.SetActive(isShort);
        // For a weapon with NeverFights set, the line names the price in tickets instead of the
        // kills still missing.
        if (data.NeverFights) missingKillsText.SetText(LocalizationKeys.Common.TICKETS_MISSING_0, data.TrainingTicketCost);
        else missingKillsText.SetText(LocalizationKeys.Common.KILLS_MISSING_0, data.ShortageKills);
        leftAction.Show(isShort, data.ShortageKills);
        leftAction.SetPrice(data.TrainingTicketCost, data.TrainingTicketCount >= data.TrainingTicketCost);

        rewardedAdTicketView.SetTicketMode(data.HasAdSkipTicket);
        // The ad button needs both a shortage and permission for ads, while the ticket button
        // appears at any shortage.
        rewardedAdKills.Show(isShort && data.CanUseRewardedAdForKills, data.ShortageKills);
        SyncUpgradeButton(data);
    }

    private void SyncKills(WeaponInfoPopupDisplayData data)
    {
        // A requirement below 1 counts as complete, which also keeps zero out of the division
        // below. With 30 of 40 kills the bar is at 0.75; with 45 of 40 it is full, changes its
        // sprite and reads "45/40".
        var isComplete = data.RequiredKills < 1 || data.CurrentKills >= data.RequiredKills;
        // Without the cast, 30 / 40 would be an integer division and give 0.
        killsProgressFillImage.FillAmount = isComplete ? 1f : Numbers.Clamp01(data.CurrentKills / (float)data.RequiredKills);
        killsProgressFillImage.Sprite = isComplete ? killsProgressCompletedFillSprite : killsProgressNormalFillSprite;
        killsProgressValueText.Text = data.RequiredKills < 1
            ? GameLocalization.GetText(LocalizationKeys.Common.MAX)
            : $"{data.CurrentKills}/{data.RequiredKills}";
        totalKillsText.SetText(LocalizationKeys.Common.TOTAL_KILLS_0, data.TotalKills);
    }

    private void SyncUpgradeButton(WeaponInfoPopupDisplayData data)
    {
        // Two things lock the button: a running level animation and the maximum level. A lack of
        // money or kills changes its face but leaves it pressable.
        upgrade.Button.Interactable = !_isLevelUpAnimationPlaying && !IsAtMaxLevel;
        upgrade.Title.Term = (IsAtMaxLevel ? LocalizationKeys.Common.MAX_LEVEL : LocalizationKeys.Common.UPGRADE).FullKey;
        // A locked button keeps its last face, so the picture does not change while the level
        // animation plays.
        if (upgrade.Button.Interactable)
            upgrade.Face.Sprite = SpriteStore.Find(data is { HasEnoughUpgradeKills: true, HasEnoughUpgradeCurrency: true } ? "ui/button-good" : "ui/button-disabled");
        upgrade.PriceRoot.SetActive(!IsAtMaxLevel);
        upgrade.SoftCost.Show(data.UpgradeCost, data.HasEnoughSoftCurrency);
        // There is room for one price beside the soft currency, and cards come first: a cost of 5
        // cards and 10 tokens shows the 5 cards. If neither is above zero, the second price is
        // hidden.
        if (data.WeaponCardCost > 0) upgrade.SecondaryCost.Show(data.WeaponCardCost, data.HasEnoughWeaponCard, GetWeaponCardSprite(data));
        else if (data.SquadTokenCost > 0)
            upgrade.SecondaryCost.Show(
                data.SquadTokenCost, data.HasEnoughSquadTokenCurrency,
                _rewardVisualService?.GetSpriteOrNull(new Reward(RewardKind.Currency, data.SquadTokenCurrencyId ?? "", 1)) ?? data.DamageTypeIconSprite);
        else upgrade.SecondaryCost.Hide();
    }

    private void HandleUpgradeClicked()
    {
        // Decides the sound alone; the request below goes out either way.
        var canPay = _currentData is { HasEnoughUpgradeKills: true, HasEnoughUpgradeCurrency: true };
        _audioService?.PlaySfx(canPay ? ESound.UX_UpgradeBtn : ESound.UX_DisabledBtn);

        // No popup reports missing kills while the player has tickets for them, so the line above the buttons jumps instead.
        if (_currentData is { ShortageKills: > 0 } && _missingKillsPunch is not { IsActive: true })
            _missingKillsPunch = Tween.Punch(missingKillsText.Transform, 0.2f, 0.45f, 6f, 0.5f).Unscaled().Link(this);
        _onUpgradeRequested?.Invoke();
    }

    private void HandleLeftActionClicked() => _onTrainingTicketsRequested?.Invoke();

    private void HandleRewardedAdKillsClicked() => _onRewardedAdKillsRequested?.Invoke();

    private static void ShowPrice(TextLabel text, int amount, bool canPay) =>
        (text.Text, text.Color) = (Amounts.Plain(amount), canPay ? Color.White : Palette.TooDear);

    private readonly record struct Cost(SceneObject Root, Image Icon, TextLabel Text)
    {
        public void Show(int amount, bool canPay, Sprite? icon = null)
        {
            Root.SetActive(true);
            ShowPrice(Text, amount, canPay);
            // Null leaves the present picture, which is how the soft currency keeps the one from
            // the template.
            if (icon is not null) Icon.Show(icon);
        }

        public void Hide() => Root.SetActive(false);
    }

    private readonly record struct UpgradeButton(
        Button Button, Image Face, LocalizedText Title, SceneObject PriceRoot, Cost SoftCost, Cost SecondaryCost);

    /// <summary>A button that fills up the missing kills.</summary>
    private readonly record struct KillsButton(Button Button, TextLabel KillsText, TextLabel? PriceText)
    {
        public void Show(bool isVisible, int kills)
        {
            Button.Object.SetActive(isVisible);
            // Written even when the button is hidden, so the number is current once it appears.
            KillsText.Text = Amounts.Plain(kills);
        }

        /// <summary>
        /// Needs a button that was built with a price label; the one for ads has none.
        /// </summary>
        public void SetPrice(int price, bool canPay) => ShowPrice(PriceText!, price, canPay);
    }
}
