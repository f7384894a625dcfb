/*
 * Gives tests a component whose hooks all pass through Note, which adds the object's name and the
 * hook to a list and then runs the action hung on that hook, if there is one.
 */
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Tests.Objects;

/// <summary>Writes down which hooks were called in which order; a test may hang an action on any of them.</summary>
public class Recorder : Component
{
    /// <summary>
    /// Tests with several recorders replace this with one shared list to see the order across
    /// objects.
    /// </summary>
    public List<string> Calls { get; set; } = [];

    public Dictionary<string, Action<Recorder>> On { get; } = [];

    protected override void OnWake() => Note("wake");

    protected override void OnEnable() => Note("enable");

    protected override void OnStart() => Note("start");

    protected override void OnUpdate() => Note("update");

    protected override void OnLateUpdate() => Note("late");

    protected override void OnDisable() => Note("disable");

    protected override void OnDestroy() => Note("destroy");

    protected override void OnPause(bool isPaused) => Note(isPaused ? "pause" : "resume");

    protected override void OnFocus(bool hasFocus) => Note(hasFocus ? "focus" : "blur");

    private void Note(string hook)
    {
        // Noted before the action runs, so a hook that throws or destroys its object still appears
        // in the list.
        Calls.Add($"{Name}.{hook}");
        if (On.TryGetValue(hook, out var action)) action(this);
    }
}
