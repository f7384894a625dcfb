/*
 * Applies a background policy by showing or hiding the root, then switching state objects or
 * swapping a sprite. Both lookups go by id through the binding lists.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Windows;

public sealed record BackgroundStateBinding(string id, SceneObject? target);

public sealed record BackgroundSkinBinding(string id, Sprite? sprite);

/// <summary>The menu's background, as the open windows ask for it.</summary>
public sealed class BackgroundController : SceneComponentBase
{
    public SceneObject root = null!;

    /// <summary>The image that a skin changes.</summary>
    public Image? skinTarget;

    public List<BackgroundStateBinding> states = [];
    public List<BackgroundSkinBinding> skins = [];

    public BackgroundPolicy CurrentPolicy { get; private set; } = new();

    /// <summary>
    /// ApplyPolicy needs a living root; this tells whether there is one.
    /// </summary>
    public bool CanApplyPolicy => root.IsAlive();

    public void ApplyPolicy(BackgroundPolicy? policy)
    {
        // Null resets to a default policy, so CurrentPolicy is never null.
        CurrentPolicy = policy ?? new BackgroundPolicy();
        root.SetActive(CurrentPolicy.Mode != BackgroundPolicyMode.Hide);
        if (CurrentPolicy.Mode == BackgroundPolicyMode.SetState) ApplyState(CurrentPolicy.StateId);
        if (CurrentPolicy.Mode == BackgroundPolicyMode.SetSkin) ApplySkin(CurrentPolicy.SkinId);
    }

    private void ApplyState(string stateId)
    {
        // Activates matching targets and deactivates the others; with states "a" and "b", asking
        // for "c" turns both off.
        foreach (var state in states) state.target?.SetActive(state.id == stateId);
    }

    private void ApplySkin(string skinId)
    {
        // An unknown id keeps the current sprite, but a binding with a null sprite clears it.
        if (skinTarget.IsAlive() && skins.Find(skin => skin.id == skinId) is { } found) skinTarget.Sprite = found.sprite;
    }
}
