/*
 * Builds the two looks of a quest reward, a parcel and a slot, from one shared layout. Build
 * creates the elements, fills the view's fields, registers a background for each reward key, and
 * attaches the animator and the mode toggle. BuildGift then replaces some of the backgrounds and
 * sets the pose of a reached reward, while BuildSlot keeps the defaults. The animator and the
 * toggle both rely on the numbers of DailyQuestItemState.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Quests;

public sealed partial class DailyQuestItem
{
    /// <summary>A parcel that shows what it holds, with the energy that it takes below it.</summary>
    public static readonly Template<DailyQuestItem> GiftTemplate = new("DailyQuestItem", () => BuildGift().Object);

    /// <summary>The reward in a slot.</summary>
    public static readonly Template<DailyQuestItem> SlotTemplate = new("DailyQuestMilestoneReward", () => BuildSlot().Object);

    /// <summary>The reward id of tokens that fit every fighter.</summary>
    private const string AnyFighter = "any";

    private static readonly Color s_shadow = Color.FromHex("#2A1A3A66");

    private static RectTransform BuildGift()
    {
        var gift = Build(
            "menu/parcel-red", 144f, 172f, new Vector2(0f, 26f), 68f, new Vector2(0f, 28f), PaperText(size: 36f).At(Alignment.Center, 108f, 42f, 0f, -22f), out var view);
        // These entries overwrite the red parcel that Build has already registered for the same
        // keys, so the loop has to run after Build.
        foreach (var currency in (string[])[GameConstants.CurrencyIds.Hard, GameConstants.CurrencyIds.AdSkipTicket])
            view._backSpritesByCurrecyType[currency] = SpriteStore.Find("menu/parcel-violet");
        view._backSpritesByCurrecyType[GameConstants.CurrencyIds.TrainingTicket] = SpriteStore.Find("menu/parcel-blue");
        (view._activeScale, view._activeRotate) = (new Vector2(1.08f), 4f);
        return gift;
    }

    /// <summary>
    /// No background is replaced here, so each registered key shows the slot. The view is discarded
    /// because the active pose keeps its default of no scaling and no turn.
    /// </summary>
    private static RectTransform BuildSlot() =>
        Build("ui/slot", 150f, 155f, Vector2.Zero, 100f, new Vector2(0f, 14f), Text().At(Alignment.Center, 140f, 48f, 0f, -50f), out _);

    private static RectTransform Build(
        string back, float width, float height, Vector2 place, float iconSize, Vector2 iconPlace, RectTransform count, out DailyQuestItem view)
    {
        var item = Element("Reward").At(Alignment.Center, 150f, 155f).With(out view);
        // The picture is a layer of its own, so the hop, the fade and the shrink move the parcel,
        // icon and count together but leave the glow, the check mark and the energy text alone.
        var picture = Element("Picture").Fill();
        // The shadow uses the same sprite as the background, placed 8 lower and tinted, which is
        // why ShowReward has to change both together. The glow and the check start switched off
        // and are left to the mode toggle.
        item.Holds(
            Icon("ui/glow").At(Alignment.Center, 190f, 190f, place.X, place.Y).Colored(Palette.Gold).As(out var glow).Off(),
            picture.Holds(
                Icon(back).At(Alignment.Center, width, height, place.X, place.Y - 8f).Colored(s_shadow).Gives(out view._shadowBackIcon),
                Icon(back).At(Alignment.Center, width, height, place.X, place.Y).Gives(out view._backIcon),
                Icon(null).At(Alignment.Center, iconSize, iconSize, iconPlace.X, iconPlace.Y).Gives(out Image icon)
                    .With(out view._rewardAdapterIcon, adapter => adapter._image = icon),
                count.Gives(out view._rewardCountText)),
            Icon("icons/check").At(Alignment.Center, 84f, 84f, place.X, place.Y).As(out var check).Off(),
            Text().At(Alignment.Center, 150f, 50f, 0f, -90f).Gives(out view._valueText),
            Element("Button").Fill().CatchesPointer().With<Button>().With<ButtonSound>().Sounds(ESound.UX_ChestSoloReward).Gives(out view._button));
        // A key that is not registered here has no background, and ShowReward then hides the
        // background and its shadow.
        foreach (var reward in (string[])[.. GameConstants.CurrencyIds.AllIds, AnyFighter]) view._backSpritesByCurrecyType[reward] = SpriteStore.Find(back);
        // The order of the modes follows the enum, because ApplyState picks one by the state's
        // number: 0 shows neither extra, 1 shows the glow and 2 shows the check.
        return item
            .With(out view._animator, animator => animator.Controller = Movements(picture))
            .With(out view._modeToggle, toggle => toggle._modeGameObjectToggles = [Mode(), Mode(glow), Mode(check)]);

        ModeGameObjectToggle Mode(params RectTransform[] shown) =>
            item.Object.Add<ModeGameObjectToggle>(mode => mode._enables = [.. shown.Select(part => part.Object)]);
    }

    /// <summary>The item's animations: a claimable reward hops, a claimed one fades and shrinks.</summary>
    private static AnimatorController Movements(RectTransform picture)
    {
        picture.With(out CanvasGroup group);
        // Two bounces, 16 and then 5 high, lie between 0.84 and 1 on the curve, after a rest. The
        // curve ends at 0, the height of the rest, so the loop repeats without a jump.
        var hops = new Clip(2f, loop: true).Shift(picture, 0f, new Curve((0.84f, 0f), (0.89f, 16f), (0.94f, 0f), (0.97f, 5f), (1f, 0f)));
        // Each state can be entered from any other, so a reward that is already claimed when the
        // bar is built goes straight to its faded look without passing through Reached.
        return new AnimatorController().Int(StateParameter).Layer("Base", layer => layer
            .State(nameof(DailyQuestItemState.Locked))
            .State(nameof(DailyQuestItemState.Reached), hops)
            .State(nameof(DailyQuestItemState.Claimed), new Clip(0f).Fade(group, 0.55f).Scale(picture, 0.9f))
            .GoAny(nameof(DailyQuestItemState.Locked), p => Is(p, DailyQuestItemState.Locked))
            .GoAny(nameof(DailyQuestItemState.Reached), p => Is(p, DailyQuestItemState.Reached))
            .GoAny(nameof(DailyQuestItemState.Claimed), p => Is(p, DailyQuestItemState.Claimed)));

        // The comparison depends on ApplyState writing the enum's number into the same parameter.
        static bool Is(AnimatorValues p, DailyQuestItemState state) => p.Int(StateParameter) == (int)state;
    }
}
