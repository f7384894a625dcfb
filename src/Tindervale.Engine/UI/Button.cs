using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>An element that can be clicked. Other components on the same object provide its looks.</summary>
public sealed class Button : Component, IPointerClick
{
    private readonly CallList _handlers = new();

    /// <summary>Raised on a click. Handlers run in the order of adding; a handler added twice is called once.</summary>
    public event Action Clicked
    {
        add => _handlers.Add(value);
        remove => _handlers.Remove(value);
    }

    /// <summary>Raised when the player clicks the button while it is not <see cref="Interactable"/>.</summary>
    public event Action? Refused;

    /// <summary>While false, a click is consumed without raising <see cref="Clicked"/>.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Clicks the button from code, if a player could.</summary>
    public void Press()
    {
        if (IsActiveAndEnabled && Interactable && CanvasGroup.AllowsUse(Transform)) _handlers.Call(this);
    }

    /// <summary>Calls the handlers even if the button is switched off, for clicks that came by another way.</summary>
    public void Raise() => _handlers.Call(this);

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (Interactable) Press();
        else Refused?.Invoke();
    }
}

/// <summary>An element that switches between on and off with each click.</summary>
public sealed class Toggle : Component, IPointerClick
{
    private bool _isOn;

    public event Action<bool>? Changed;

    public bool Interactable { get; set; } = true;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value) return;
            _isOn = value;
            Changed?.Invoke(value);
        }
    }

    /// <summary>Sets the state without raising the change event.</summary>
    public void SetSilently(bool isOn) => _isOn = isOn;

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (Interactable) IsOn = !IsOn;
    }
}
