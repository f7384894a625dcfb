/*
 * Sets up a step's finger, arrow and text bubble and keeps them in place. ShowStepAsync calls
 * RefreshDecorVisibility and then RefreshDecorPositions, and OnLateUpdate repeats only the latter.
 * A piece is placed either from the screen's centre or from an anchor in the registry. The finger
 * is created when first shown and then kept for later steps.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

// Finger, arrow and bubble. They follow their anchors.
public sealed partial class MetaTutorialPresentationRoot
{
    private void RefreshDecorVisibility(MetaTutorialStepData step)
    {
        var decor = step.Decor;
        SetFingerVisible(decor.ShowFinger, decor.MirrorFingerRelativeToYAxis);
        arrowView.SetVisible(decor.ShowArrow, step.Animation.ArrowAnimation);
        // Only sets the text. ShowStepAsync starts the bubble's own animation afterwards.
        if (decor.ShowTextBubble) textBubbleView.SetLocalizationText(decor.TextLocalizationKey, decor.TextLocalizationGroup);
        else textBubbleView.HideImmediate();
    }

    private void SetFingerVisible(bool isVisible, bool isMirrored)
    {
        if (!isVisible)
        {
            // Hiding does not create a finger that was never shown.
            if (_finger.IsAlive()) _finger.Hide();
            return;
        }

        // Also replaces a finger that has been destroyed. Without a template there is none, and
        // the method ends below.
        if (!_finger.IsAlive() && fingerTemplate is not null)
            _finger = Templates.Create(fingerTemplate, fingerRoot.IsAlive() ? fingerRoot : Transform);
        if (!_finger.IsAlive()) return;
        _finger.SetUnscaledAnimation(true);
        _finger.ShowImmediate(isMirrored);
        _finger.RestartClickedAnimation();
    }

    private void SetNoThanksButtonVisible(bool isVisible)
    {
        if (!noThanksButton.IsAlive()) return;
        noThanksButton.Object.SetActive(isVisible);
        if (isVisible) noThanksButton.Transform.SetLast();
    }

    private void RefreshDecorPositions(MetaTutorialDecorData decor)
    {
        if (decor.ShowFinger && _finger.IsAlive())
        {
            MoveToAnchor(
                (RectTransform)_finger.Transform, decor.FingerAnchorId, decor.FingerRolePoint, decor.FingerOffset,
                decor.FingerOffsetFromScreenCenter);
        }

        if (decor.ShowArrow)
        {
            MoveToAnchor(arrowView.Root, decor.ArrowAnchorId, decor.ArrowRolePoint, decor.ArrowOffset, decor.ArrowOffsetFromScreenCenter);
            arrowView.Root.LocalScale = new Vector2(decor.ArrowScale.X, decor.ArrowScale.Y);
            arrowView.SetDirection(decor.ArrowDirection);
        }

        if (decor.ShowTextBubble)
            MoveToAnchor(textBubbleView.Root, decor.TextAnchorId, decor.TextRolePoint, decor.TextOffset, decor.TextOffsetFromScreenCenter);
    }

    private void MoveToAnchor(RectTransform piece, string anchorId, TutorialAnchorRolePoint rolePoint, Vector2 offset, bool isFromScreenCenter)
    {
        // On a screen of 1920 by 1080, an offset of (100, -50) leads to (1060, 490). An anchor
        // that cannot be resolved leaves the piece where it was.
        if (isFromScreenCenter) MoveToScreenPoint(piece, 0.5f * Screen.Size + offset);
        else if (piece.IsAlive() && _anchorRegistry.TryResolve(anchorId, rolePoint, out var point))
        {
            // Setting the position first discards the offset of the last frame. Otherwise the
            // offset would add up, and the piece would drift away.
            piece.Position = point.WorldCenter;
            piece.AnchoredPosition += offset;
        }
    }

    private static void MoveToScreenPoint(RectTransform piece, Vector2 screenPoint)
    {
        if (!piece.IsAlive()) return;
        // Without a rectangle as parent, the screen point is used as the position directly and the
        // depth is kept. Otherwise it becomes an offset from the parent's centre.
        if (piece.Parent is not RectTransform parent) piece.Position = new Vector3(screenPoint, piece.Position.Z);
        else if (parent.TryScreenToLocal(screenPoint, null, out var place)) piece.AnchoredPosition = place - parent.Rect.Center;
    }
}
