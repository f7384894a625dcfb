/*
 * Makes clicks on the controls in a step's open holes call HandleStepInputAccepted. ShowStepAsync
 * subscribes once Begin has dropped the former step's controls and filled _resolvedHoles; hiding
 * unsubscribes again. The two lists record what is subscribed, which keeps a control from being
 * hooked twice and lets HandlePointerDown ask whether any of them can still be used.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

// The controls in open holes end the step, besides what they do anyway.
public sealed partial class MetaTutorialPresentationRoot
{
    private readonly List<Button> _stepButtons = [];
    private readonly List<MetaTutorialPointerClickRelay> _stepPointerClickRelays = [];

    private void SubscribeStepControls(MetaTutorialStepCompletionMode mode)
    {
        var buttons = new List<Button>();
        for (var i = 0; i < _resolvedHoles.Count; i++)
        {
            var hole = _resolvedHoles[i];
            if (!hole.Data.Interactive || !mode.OpensHole(i) || !hole.RaycastTarget.IsAlive()) continue;
            var target = hole.RaycastTarget.Object;
            var above = target.FindUp<Button>(inactive: false);
            SubscribeStepButton(above);
            buttons.Clear();
            // Inactive buttons are included, so one that is switched on during the step ends it
            // too.
            target.FindAll(buttons, inactive: true);
            buttons.ForEach(SubscribeStepButton);
            // A button above reports the click already. The relay serves controls that handle
            // clicks in another way.
            if (above is null) SubscribePointerClickRelay(target);
        }
    }

    private void SubscribeStepButton(Button? button)
    {
        // Two holes may lead to the same button. A second subscription would report one click
        // twice.
        if (button is null || _stepButtons.Contains(button)) return;
        button.Clicked += HandleStepInputAccepted;
        _stepButtons.Add(button);
    }

    private void SubscribePointerClickRelay(SceneObject target)
    {
        if (FindClickHandler(target) is not { } handler) return;
        var relay = handler.GetOrAdd<MetaTutorialPointerClickRelay>();
        if (_stepPointerClickRelays.Contains(relay)) return;
        relay.Clicked += HandleStepInputAccepted;
        _stepPointerClickRelays.Add(relay);
    }

    private static SceneObject? FindClickHandler(SceneObject target)
    {
        for (var transform = target.Transform; transform is not null; transform = transform.Parent)
        {
            for (var i = 0; i < transform.Object.ComponentCount; i++)
            {
                // Relays stay on their objects after a step. Counted here, an old one would pass
                // for the control's own click handler.
                if (transform.Object.ComponentAt(i) is IPointerClick and not MetaTutorialPointerClickRelay) return transform.Object;
            }
        }

        return null;
    }

    private void UnsubscribeStepControls()
    {
        foreach (var button in _stepButtons) button.Clicked -= HandleStepInputAccepted;
        foreach (var relay in _stepPointerClickRelays) relay.Clicked -= HandleStepInputAccepted;
        _stepButtons.Clear();
        _stepPointerClickRelays.Clear();
    }

    /// <summary>
    /// With nothing subscribed this is false, and HandlePointerDown then lets any press end a step
    /// that waits for a control.
    /// </summary>
    private bool HasUsableStepControl() =>
        _stepPointerClickRelays.Exists(static relay => relay.IsAlive() && relay.IsActiveAndEnabled)
        || _stepButtons.Exists(static button => button.IsAlive() && button is { IsActiveAndEnabled: true, Interactable: true });

    /// <summary>Raises an event for clicks on a control that is not a button. It is never removed from its object.</summary>
    private sealed class MetaTutorialPointerClickRelay : Component, IPointerClick
    {
        public event Action? Clicked;

        void IPointerClick.OnPointerClick(PointerEvent e) => Clicked?.Invoke();
    }
}
