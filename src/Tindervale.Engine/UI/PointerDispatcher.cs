/*
 * Replays the queued input in order, keeps Pointer current for polling code and carries one press
 * at a time through down, drag, up and click. Press picks the objects concerned by walking up from
 * the hit, and Move and Release then address those same objects wherever the pointer goes. The
 * static press fields live from Press to Release; while s_press is null, Move, Release and Tell do
 * nothing. Wheel turns need no press and take a path of their own.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;

namespace Tindervale.Engine.UI;

/// <summary>Turns the input of a frame into pointer events of the elements under it.</summary>
internal static class PointerDispatcher
{
    /// <summary>Units that the pointer may stray before a press becomes a drag.</summary>
    private const float DragThreshold = 10f;

    /// <summary>At a list's usual sensitivity, a notch of the wheel then moves it by a tenth of the picture's height.</summary>
    private const float WheelStepsPerNotch = 8.5f;

    /// <summary>
    /// Reused for each turn of the wheel, so a handler that keeps it sees later values. Being
    /// separate from s_press, it leaves a drag under way undisturbed.
    /// </summary>
    private static readonly PointerEvent s_passing = new();
    private static readonly DoubleClickGuard s_doubleClicks = new();

    // The press under way, and the objects it concerns.
    private static PointerEvent? s_press;
    private static SceneObject? s_pressed;
    private static SceneObject? s_clicked;
    private static SceneObject? s_dragged;
    private static bool s_isDragging;

    public static void Run()
    {
        // Cleared before the events are read, so both hold for one run only. A press and release
        // within the same frame leave both true and Held false.
        Pointer.Down = Pointer.Up = false;
        s_doubleClicks.Tick();
        foreach (var input in InputFeed.Events)
        {
            switch (input.Kind)
            {
                case InputKind.PointerMove:
                    Pointer.Position = input.Position;
                    break;
                case InputKind.PointerDown:
                    Pointer.Position = input.Position;
                    Press();
                    break;
                case InputKind.PointerUp:
                    Pointer.Position = input.Position;
                    Release(isClick: true);
                    break;
                case InputKind.PointerCancel:
                    Release(isClick: false);
                    break;
                case InputKind.Wheel:
                    // For this kind the input's position carries the wheel's movement, so
                    // Pointer.Position stays as it was: (0, 1) becomes (0, 8.5) steps.
                    TurnWheel(input.Position * WheelStepsPerNotch);
                    break;
            }
        }

        Move();
    }

    /// <summary>
    /// Drops a press silently: its objects get no up, click or end of drag.
    /// </summary>
    public static void Reset()
    {
        Pointer.Reset();
        s_doubleClicks.Reset();
        s_press = null;
        s_pressed = s_clicked = s_dragged = null;
        s_isDragging = false;
    }

    private static void Press()
    {
        // A press that never got its release ends here without a click. This comes before the hit
        // test, because its handlers may change what lies under the pointer.
        if (s_press is not null) Release(isClick: false);
        var hit = Hits.At(Pointer.Position, out var camera)?.Object;
        var clicked = Nearest<IPointerClick>(hit);
        // A refused press leaves s_press null, so its moves and its release pass without events,
        // and Pointer shows neither Down nor Up.
        if (!s_doubleClicks.TryPress(Pointer.Position, clicked ?? hit)) return;
        Pointer.Down = Pointer.Held = true;
        s_press = new PointerEvent { Position = Pointer.Position, PressPosition = Pointer.Position, PressCamera = camera };
        // An object that handles only the release is chosen if nothing from the hit upwards
        // handles the press.
        s_pressed = Nearest<IPointerDown>(hit) ?? Nearest<IPointerUp>(hit);
        s_clicked = clicked;
        s_dragged = Nearest<IDrag>(hit);
        Tell<IPotentialDrag>(s_dragged, static (x, e) => x.OnPotentialDrag(e));
        Tell<IPointerDown>(s_pressed, static (x, e) => x.OnPointerDown(e));
    }

    /// <summary>Dispatches a movement once a frame, however many steps the machine reported.</summary>
    private static void Move()
    {
        if (s_press is not { } press || press.Position == Pointer.Position) return;
        press.Delta = Pointer.Position - press.Position;
        press.Position = Pointer.Position;
        // Position and Delta are already up to date here, so the release reports the right place
        // even when nothing can be dragged.
        if (!s_dragged.IsAlive()) return;
        if (!s_isDragging)
        {
            // Measured from the start of the press, not from the last move. From (100, 100), a
            // move to (103, 104) is 5 units and stays silent; going on to (106, 108) makes 10 and
            // starts the drag. Its first OnDrag then has a Delta of only (3, 4).
            if (Vector2.Distance(press.Position, press.PressPosition) < DragThreshold) return;
            s_isDragging = true;
            Tell<IBeginDrag>(s_dragged, static (x, e) => x.OnBeginDrag(e));
            if (s_dragged != s_clicked)
            {
                // Once a press scrolls a list, it no longer clicks the button under it.
                s_clicked = null;
                if (s_pressed != s_dragged)
                {
                    // The pressed object gets its up early, and clearing the field keeps Release
                    // from sending a second one.
                    Tell<IPointerUp>(s_pressed, static (x, e) => x.OnPointerUp(e));
                    s_pressed = null;
                }
            }
        }

        Tell<IDrag>(s_dragged, static (x, e) => x.OnDrag(e));
    }

    private static void Release(bool isClick)
    {
        if (s_press is null) return;
        // Delivers the last stretch first. It may itself start a drag and so take away the click
        // that is decided below.
        Move();
        s_press.Delta = Vector2.Zero;
        Pointer.Up = true;
        Pointer.Held = false;
        s_doubleClicks.Release(Pointer.Position);

        // Decided before any handler runs: the first one may close the window.
        var isOnTarget = isClick && s_clicked.IsAlive() && Hits.IsOn(s_clicked, Pointer.Position);
        Tell<IPointerUp>(s_pressed, static (x, e) => x.OnPointerUp(e));
        // Checked again because the up handlers have run since and may have destroyed, hidden or
        // blocked the target.
        if (isOnTarget && s_clicked.IsAlive() && s_clicked.ActiveInHierarchy && CanvasGroup.AllowsUse(s_clicked.Transform))
            Tell<IPointerClick>(s_clicked, static (x, e) => x.OnPointerClick(e));
        if (s_isDragging) Tell<IEndDrag>(s_dragged, static (x, e) => x.OnEndDrag(e));
        // Cleared only after the last event, since Tell sends nothing without s_press.
        s_press = null;
        s_pressed = s_clicked = s_dragged = null;
        s_isDragging = false;
    }

    private static void TurnWheel(Vector2 steps)
    {
        if (Nearest<IWheel>(Hits.At(Pointer.Position, out var camera)?.Object) is not { } target) return;
        s_passing.Position = s_passing.PressPosition = Pointer.Position;
        s_passing.PressCamera = camera;
        var handlers = Activation.RentList();
        Gather<IWheel>(target, handlers);
        foreach (var handler in handlers)
        {
            try
            {
                ((IWheel)(object)handler).OnWheel(s_passing, steps);
            }
            catch (Exception e)
            {
                Log.Exception(e, handler);
            }
        }

        Activation.ReturnList(handlers);
    }

    /// <summary>The object itself or the nearest above it that has a handler of the kind.</summary>
    private static SceneObject? Nearest<T>(SceneObject? hit) where T : class
    {
        for (var transform = hit?.Transform; transform is not null; transform = transform.Parent)
        {
            for (var i = 0; i < transform.Object.ComponentCount; i++)
            {
                // Disabled handlers do not count, so the search goes on to the parent.
                if (transform.Object.ComponentAt(i) is T and Component { IsActiveAndEnabled: true }) return transform.Object;
            }
        }

        return null;
    }

    /// <summary>Calls all handlers of the kind on one object; they may add, remove and destroy what they like.</summary>
    private static void Tell<T>(SceneObject? target, Action<T, PointerEvent> call) where T : class
    {
        if (!target.IsAlive() || s_press is not { } press) return;
        var handlers = Activation.RentList();
        // Handlers are collected before the first call, so changes to the object's components
        // cannot upset the loop.
        Gather<T>(target, handlers);
        foreach (var handler in handlers)
        {
            if (handler.IsDestroyed) continue;
            try
            {
                call((handler as T)!, press);
            }
            catch (Exception e)
            {
                // A failing handler stops neither the others nor the caller, so Release still gets
                // to clear the press.
                Log.Exception(e, handler);
            }
        }

        Activation.ReturnList(handlers);
    }

    private static void Gather<T>(SceneObject target, List<Component> into) where T : class
    {
        for (var i = 0; i < target.ComponentCount; i++)
        {
            if (target.ComponentAt(i) is T and Component { IsActiveAndEnabled: true }) into.Add(target.ComponentAt(i));
        }
    }
}
