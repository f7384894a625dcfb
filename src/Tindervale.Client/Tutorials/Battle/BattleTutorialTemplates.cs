/*
 * Builds the tutorial layer as children of the frame holding the HUD, then attaches two view
 * components to that frame and wires them to the elements just built and to the HUD's own buttons
 * and shop. The frame must already carry a GameplayLoopHudView, because its fields are read here.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>Puts the lessons of the battle over its HUD.</summary>
public static class BattleTutorialTemplates
{
    // Three cells in a row, plus a margin.
    private const float HoleWidth = 640f;
    private const float HoleHeight = 250f;

    extension(RectTransform frame)
    {
        /// <summary>Adds the tutorial views to the frame that holds the HUD. Windows are drawn above them.</summary>
        public RectTransform WithTutorials()
        {
            var hud = frame.Object.Get<GameplayLoopHudView>()!;
            // Centred because the location view later moves these elements with an anchored
            // position measured from the parent's centre.
            var pawn = Element("PawnHole").At(Alignment.Center, HoleWidth, HoleHeight);
            var effect = Element("FieldEffectHole").At(Alignment.Center, HoleWidth, HoleHeight);
            frame.Holds(
                Element("Lessons").Fill().Holds(
                    TutorialTemplates.TextBubble(out var bubble).Fill(new Padding(0f, 1240f, 0f, 0f)),
                    Element("Fingers").Fill().With(out CanvasGroup fingers).As(out var fingerRoot),
                    Element("Holes").Fill().Holds(pawn, effect),
                    TutorialTemplates.Presentation(out var presentation)));
            // The layer has to be built first, since the views take the bubble, finger root and
            // presentation that it puts out.
            return frame
                .With<GameplayTutorialHudView>(view =>
                {
                    (view.RerollButton, view.StartBattleButton) = (hud.rerollShopButton, hud.startBattleButton);
                    (view.ShopView, view.SellZone) = (hud.shopView, hud.shopView.trashDropZone);
                    (view.fingerTemplate, view.fingerRoot, view.tierMergeTutorialTextBubbleView) = (Finger.Template, fingerRoot, bubble);
                    view.fingers = fingers;
                })
                .With<GameplayLocationDependenceTutorialView>(view =>
                {
                    (view.presentationRoot, view.pawnHoleAnchor, view.enemyFieldEffectHoleAnchor) = (presentation, pawn, effect);
                    // Gives 0.4 * 250 = 100 units along Y, short of the 125 from the hole's centre
                    // to its edge.
                    view.arrowOffset = new Vector2(0f, 0.4f * HoleHeight);
                });
        }
    }
}
