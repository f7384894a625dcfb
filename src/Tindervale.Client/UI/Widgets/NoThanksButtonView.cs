/*
 * Plays one of two animator states on the decline button that OfferBlocks.NoThanks builds,
 * depending on a flag that is applied on enabling and on later changes.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.Widgets;

/// <summary>An offer's decline button: shown at once if the player opened the popup, after a delay otherwise.</summary>
public sealed class NoThanksButtonView : SceneComponentBase
{
    public const string DelayedState = "NoThanks_Spawn";
    public const string ImmediateState = "NoThanks_IdleBounce";

    internal Animator _animator = null!;
    internal Transform _textRoot = null!;
    internal bool _showImmediately;

    public void SetShowImmediately(bool showImmediately)
    {
        _showImmediately = showImmediately;
        // While inactive, only the flag is stored; OnEnable applies it later.
        if (IsActiveAndEnabled) ApplyState();
    }

    protected override void OnEnable() => ApplyState();

    private void ApplyState()
    {
        // The scale is set before playing, so delayed words start at zero until the spawn clip
        // grows them.
        _textRoot.LocalScale = _showImmediately ? Vector2.One : Vector2.Zero;
        _animator.Play(_showImmediately ? ImmediateState : DelayedState);
    }
}
