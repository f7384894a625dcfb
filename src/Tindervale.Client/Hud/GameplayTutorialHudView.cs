/*
 * Gives the tutorial lessons the buttons, zones and finger parts that they point at, and switches
 * selling and the tier merge hint on or off. The hint's text and place come from the presentation
 * config, and a flag remembers whether it is shown, so repeated requests do not start it again.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Hud;

/// <summary>What the lessons of the battle point at, and what they show on the HUD.</summary>
public sealed class GameplayTutorialHudView : SceneComponentBase
{
    public Button RerollButton = null!;
    public BackpackTrashDropZone SellZone = null!;
    public Button StartBattleButton = null!;
    public ShopView ShopView = null!;
    public Template<Finger> fingerTemplate = null!;

    /// <summary>Parent of the finger, above the HUD and below all windows.</summary>
    public RectTransform fingerRoot = null!;

    public CanvasGroup fingers = null!;

    public MetaTutorialTextBubbleView tierMergeTutorialTextBubbleView = null!;

    /// <summary>
    /// If none is registered, the config created here is used, so the hint has settings to read in
    /// either case.
    /// </summary>
    [Inject(Optional = true)] private readonly GameplayTutorialPresentationConfigSO _presentationConfig = new();

    private bool _isTierMergeTutorialTextVisible;

    public GameplayTutorialPresentationConfigSO PresentationConfig => _presentationConfig;

    /// <summary>Lets the player sell, or keeps him from it.</summary>
    public void SetSellZoneActive(bool isActive) => SellZone.SetInteractionBlocked(!isActive);

    public void SetTierMergeTutorialTextVisible(bool isVisible)
    {
        // Hiding takes effect at once and is repeated harmlessly, while showing runs only on the
        // change from hidden to visible.
        if (!isVisible) tierMergeTutorialTextBubbleView.HideImmediate();
        else if (!_isTierMergeTutorialTextVisible)
        {
            var text = _presentationConfig.MergeTier2;
            // Text and offset are set before the bubble appears.
            tierMergeTutorialTextBubbleView.SetLocalizationText(text.LocalizationKey, text.LocalizationGroup);
            tierMergeTutorialTextBubbleView.SetScreenCenterOffset(text.TextOffsetFromScreenCenter);
            tierMergeTutorialTextBubbleView.ShowAsync().Forget(this);
        }

        _isTierMergeTutorialTextVisible = isVisible;
    }
}
