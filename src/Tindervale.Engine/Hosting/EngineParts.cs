/*
 * Wires the engine together for one run. GameHost calls Connect while it is constructed, before
 * the game loads anything: static state is emptied first, then the phases of EngineLoop get their
 * steps, and the painters and the lookups of ContentJson follow. Moving a line within a phase
 * changes what the later steps see in the same frame.
 */
using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Engine.Hosting;

/// <summary>The contents of a frame: one line for each piece of work, in the order in which it runs.</summary>
internal static class EngineParts
{
    public static void Connect()
    {
        // Has to precede the lines below, since it also empties EngineLoop, which they fill.
        Reset();

        EngineLoop.Add(FramePhase.Input, InputFeed.BeginFrame);
        EngineLoop.Add(FramePhase.Input, PointerDispatcher.Run);
        EngineLoop.Add(FramePhase.Input, Input.ReadKeys);
        EngineLoop.Add(FramePhase.Input, MasterOutput.Update);

        EngineLoop.Add(FramePhase.Update, ComponentLoop.Start);
        EngineLoop.Add(FramePhase.Update, ComponentLoop.Update);
        EngineLoop.Add(FramePhase.Update, Scopes.Tick);
        EngineLoop.Add(FramePhase.Update, MainThread.RunPosted);
        EngineLoop.Add(FramePhase.Update, Frames.ResumeDue);
        EngineLoop.Add(FramePhase.Update, Lifetime.DestroyDue);
        EngineLoop.Add(FramePhase.Update, Scenes.RunRequests);
        // Runs again so that components created by the steps above, as by a scene request, start
        // before this frame's tweens and late updates.
        EngineLoop.Add(FramePhase.Update, ComponentLoop.Start);

        EngineLoop.Add(FramePhase.Tweens, Tweens.Step);

        EngineLoop.Add(FramePhase.Animators, Animator.StepAll);
        EngineLoop.Add(FramePhase.Animators, Effect.StepAll);

        EngineLoop.Add(FramePhase.LateUpdate, ComponentLoop.LateUpdate);

        EngineLoop.Add(FramePhase.Layout, Layout.Run);

        EngineLoop.Add(FramePhase.EndOfFrame, Frames.ResumeFrameEnds);

        EngineLoop.Add(FramePhase.BeforeDrawing, Canvas.RaisePreRender);
        // A second pass, for what the handlers of the line above changed in the layout.
        EngineLoop.Add(FramePhase.BeforeDrawing, Layout.Run);

        Camera.Rendering += Layout.Run;
        EngineLoop.AddPainter(ScenePainter.Draw);
        // Comes after the scene, so that the windows lie on top. They are those that Run described
        // a frame earlier, because GameHost draws the picture before it calls RunDeveloperGui.
        EngineLoop.AddPainter(DeveloperGui.Paint);

        EngineLoop.Add(FramePhase.DeveloperGui, DeveloperGui.Run);

        ContentJson.RegisterReference(SpriteStore.Find);
        ContentJson.RegisterReference(AudioClip.Find);
        ContentJson.RegisterReference(AudioBus.Find);
    }

    /// <summary>Empties all static state, so that nothing of an earlier run leaks into the next.</summary>
    private static void Reset()
    {
        EngineLoop.Reset();
        Time.Reset();
        Frames.Reset();
        InputFeed.Reset();
        ComponentLoop.Reset();
        Lifetime.Reset();
        Scenes.Reset();
        Scopes.Reset();
        Templates.Reset();
        WindowKeys.Reset();
        ScenePainter.Reset();
        MasterOutput.Reset();
        // Also drops the handlers of DeveloperGui.Draw, so one added before the host is
        // constructed is lost.
        DeveloperGui.Reset();
        Preferences.Reset();
        Resources.Reset();
        TermTable.Reset();
        Tweens.Reset();
        Animator.Reset();
        Effect.Reset();
        Canvas.Reset();
        Layout.Reset();
        ScrollView.Reset();
        PointerDispatcher.Reset();
        Input.Reset();
    }
}
