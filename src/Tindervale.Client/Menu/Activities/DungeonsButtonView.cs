/*
 * The dungeon version of the activity tile, with level, key count and reward row added to the
 * banner and name of its base class. Build lays out the elements and fills the fields of both
 * classes. After the base class has set banner and name, either Initialize or
 * InitializeLockedPreview chooses the open or the locked look, both through SetLocked; the setters
 * for level, keys and rewards can then be called again whenever the numbers change.
 */
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Activities;

/// <summary>The tile of a dungeon: how far the player is, his keys, and what the next level pays.</summary>
public sealed class DungeonsButtonView : ActivityButtonView
{
    /// <summary>
    /// Typed as the base class, so that it fits wherever a template for any activity tile is
    /// expected.
    /// </summary>
    public static readonly Template<ActivityButtonView> Template = new("DungeonsButtonView", () => Build().Object);

    private const float TileHeight = 392f;

    // As drawn, it is a little wider than the tile; what it shows stands at the right.
    private const float BannerWidth = TileHeight * 1240f / 420f;

    private static readonly Color s_shade = Color.FromHex("#2A1A3A9C");

    private LocalizedText _levelText = null!;
    private SceneObject _rewardTitleText = null!;
    private TextLabel _keyCountText = null!;
    private SceneObject _currencyPriceRoot = null!;
    private Image _currencyPricePreviewImage = null!;
    private RectTransform _rewardsContainer = null!;
    private SceneObject _lockedOverlay = null!;

    /// <param name="key">The key currency, whose icon the tile shows.</param>
    public void Initialize(Reward key, RewardVisualService rewardVisualService)
    {
        SetLocked(false);
        _currencyPricePreviewImage.Show(rewardVisualService.GetSpriteOrNull(key));
    }

    public void InitializeLockedPreview(string levelText)
    {
        SetLocked(true);
        // The term is emptied before the finished text goes straight into the label, as the base
        // class does for a title that is no term.
        _levelText.Term = "";
        _levelText.Object.Get<TextLabel>()!.Text = levelText;
        SetClickHandler(null);
    }

    public void SetLevelNumber(int number) => _levelText.SetText(LocalizationKeys.Common.STAGE_0, number);

    public void SetKeyCountText(string text) => _keyCountText.Text = text;

    /// <summary>Shows the next level's rewards, skipping those without a compact visual.</summary>
    public void SetRewardsPreview(IReadOnlyList<Reward> rewards, RewardVisualService rewardVisualService)
    {
        // The row is built anew on each call; without this, every refresh would append the same
        // rewards again.
        Lifetime.DestroyChildren(_rewardsContainer);
        foreach (var reward in rewards)
        {
            if (rewardVisualService.TryGetShortPrefab(reward, out var prefab))
                Templates.Create(prefab, _rewardsContainer).Get<RewardItemView>()?.SetAmount(reward.Amount);
        }
    }

    private static RectTransform Build()
    {
        var tile = Framed(
            Element("UnactiveBackground").At(Alignment.Right, BannerWidth, TileHeight).With(out Image unactive),
            Element("ActiveBackground").At(Alignment.Right, BannerWidth, TileHeight).With(out Image active),
            Element("LockedOverlay").Fill().With<Image>(image => image.Color = s_shade).As(out var shade).Off()).Tall(TileHeight)
            .With(out DungeonsButtonView view);
        (view._unactiveBackground, view._activeBackground) = (unactive, active);
        view._lockedOverlay = shade.Holds(Icon("icons/lock", 130f).At(Alignment.Right, 130f, 130f, -220f)).Object;
        return tile.Pressed(out view._button).Holds(
            Text(size: 72f).FromLeft().At(Alignment.UpperLeft, 480f, 88f, 46f, -30f).Gives(out view._nameText),
            Text(size: Letters.Counter).Colored(Palette.Gold).FromLeft().At(Alignment.UpperLeft, 480f, 64f, 46f, -116f).Gives(out view._levelText),
            Text("Common/REWARDS", Letters.Small).FromLeft().At(Alignment.LowerLeft, 480f, 44f, 46f, 154f).Gives(out view._rewardTitleText),
            Row().Spaced(4f).Aligned(Alignment.Left).At(Alignment.LowerLeft, 500f, 120f, 38f, 32f).As(out view._rewardsContainer),
            Pill(null, out view._currencyPricePreviewImage).At(Alignment.LowerRight, 208f, 92f, -24f, 24f)
                .Gives(out view._keyCountText).Gives(out view._currencyPriceRoot),
            Marker().Gives(out view._marker).Off());
    }

    private void SetLocked(bool isLocked)
    {
        // The level text is left alone, because a locked tile uses it for its own message; rewards
        // and key count would mean nothing there and are hidden.
        _lockedOverlay.SetActive(isLocked);
        _rewardTitleText.SetActive(!isLocked);
        _currencyPriceRoot.SetActive(!isLocked);
        _rewardsContainer.Object.SetActive(!isLocked);
        _button.Interactable = !isLocked;
    }
}
