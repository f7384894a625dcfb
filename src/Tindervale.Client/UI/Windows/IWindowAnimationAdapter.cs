namespace Tindervale.Client.UI.Windows;

/// <summary>What is being animated, and why.</summary>
public sealed class WindowAnimationContext(IWindow window, bool isOpening, WindowCloseReason closeReason)
{
    public IWindow Window { get; } = window;

    public bool IsOpening { get; } = isOpening;

    /// <summary>Why the window closes; <see cref="WindowCloseReason.None"/> while it opens.</summary>
    public WindowCloseReason CloseReason { get; } = closeReason;
}

/// <summary>Plays a window's opening and closing animations. The first such component on the window's own object is used.</summary>
public interface IWindowAnimationAdapter
{
    Task PlayOpenAsync(WindowAnimationContext context, CancellationToken token);

    Task PlayCloseAsync(WindowAnimationContext context, CancellationToken token);

    /// <summary>Cuts the animation short, if it allows that.</summary>
    void Skip();

    void CompleteImmediately();

    bool IsSkippable { get; }
}
