/*
 * Switches the arrow's object on or off, picks its animation state and turns it towards its
 * target. SetVisible and SetDirection do not depend on each other and may come in either order;
 * both do nothing once the root is gone. SetVisible reaches the animator through PlayState, which
 * checks the animator separately, so an arrow without one is still shown and hidden.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>An animated arrow that points at a tutorial's target.</summary>
public sealed partial class MetaTutorialArrowView : SceneComponentBase
{
    private static readonly int s_staticState = Animator.Id("Static");
    private static readonly int s_pokeState = Animator.Id("Poke");

    public RectTransform root = null!;
    public Animator animator = null!;

    public RectTransform Root => root;

    public Animator Animator => animator;

    public void SetVisible(bool isVisible, MetaTutorialArrowAnimationMode animationMode = MetaTutorialArrowAnimationMode.Poke)
    {
        if (!root.IsAlive()) return;
        if (isVisible)
        {
            root.Object.SetActive(true);
            PlayState(animationMode == MetaTutorialArrowAnimationMode.Static ? s_staticState : s_pokeState);
            return;
        }

        // Returns to the static state while the object is still active. An arrow that is already
        // hidden is left alone.
        if (root.Object.ActiveSelf) PlayState(s_staticState);
        root.Object.SetActive(false);
    }

    public void SetDirection(MetaTutorialArrowDirection direction)
    {
        if (!root.IsAlive()) return;
        // A direction without a case of its own leaves the arrow unturned, at 0 degrees.
        root.LocalRotation = direction switch
        {
            MetaTutorialArrowDirection.Bottom => 180f,
            MetaTutorialArrowDirection.Left => 90f,
            MetaTutorialArrowDirection.Right => -90f,
            _ => 0f,
        };
    }

    private void PlayState(int state)
    {
        if (!animator.IsAlive()) return;
        animator.Play(state);
        animator.Evaluate();
    }
}
