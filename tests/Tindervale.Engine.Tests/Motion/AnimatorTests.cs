using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Engine.Tests.Motion;

[Collection("host")]
public sealed class AnimatorTests : IDisposable
{
    private const float Tick = 0.0625f;

    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly SceneObject _item = new("item");
    private readonly List<string> _events = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_trigger_waits_until_a_transition_takes_it()
    {
        var animator = Play(new AnimatorController().Bool("Ready").Trigger("Attack").Layer("Base", l => l
            .State("Idle").State("Hit", new Clip(2 * Tick))
            .Go("Idle", "Hit", p => p.Bool("Ready") && p.Trigger("Attack"))
            .GoWhenDone("Hit", "Idle")));
        animator.SetTrigger("Attack");
        AssertStates(animator, "Idle Idle");
        animator.SetBool("Ready", true);
        AssertStates(animator, "Hit Hit Idle Idle");

        animator.SetTrigger("Attack");
        animator.ResetTrigger("Attack");
        AssertStates(animator, "Idle");
    }

    [Fact]
    public void Out_of_any_state_only_a_trigger_leads_back_into_the_same_one()
    {
        var animator = Play(new AnimatorController().Bool("Down").Trigger("Attack").Layer("Base", l => l
            .State("Idle").State("Down", new Clip(1f)).State("Attack", new Clip(1f))
            .GoAny("Attack", p => p.Trigger("Attack")).GoAny("Down", p => p.Bool("Down"))));
        animator.SetBool("Down", true);
        _host.Step(5, Tick);
        Assert.Equal(4 * Tick, animator.NormalizedTime());

        animator.SetBool("Down", false);
        animator.SetTrigger("Attack");
        _host.Step(5, Tick);
        Assert.Equal(4 * Tick, animator.NormalizedTime());
        animator.SetTrigger("Attack");
        _host.Step(2, Tick);
        Assert.Equal((Tick, "Attack"), (animator.NormalizedTime(), animator.CurrentState()!.Name));
    }

    [Fact]
    public void One_layer_takes_one_transition_a_step()
    {
        var animator = Play(new AnimatorController()
            .Layer("Base", l => l.State("A").State("B").State("C").GoWhenDone("A", "B").GoWhenDone("B", "C"))
            .Layer("Other", l => l.State("X").State("Y").GoWhenDone("X", "Y")));
        _host.Step();
        Assert.Equal(("B", "Y"), (animator.CurrentState()!.Name, animator.CurrentState(1)!.Name));
        _host.Step();
        Assert.Equal("C", animator.CurrentState()!.Name);
    }

    [Theory]
    [InlineData(false, 0.01f, 30, "start middle end")]
    [InlineData(false, 0.1f, 2, "start middle end")]
    [InlineData(true, 0.05f, 6, "start middle end start middle end start middle")]
    [InlineData(true, 0.1f, 2, "start middle end start")]
    public void Events_come_once_a_pass_however_long_the_frames(bool loop, float frame, int frames, string expected)
    {
        Play(new AnimatorController().Layer("Base", l => l.State("A", new Clip(0.1f, loop)
            .Event(0.09f, () => _events.Add("end")).Event(0f, () => _events.Add("start")).Event(0.04f, () => _events.Add("middle")))));
        _host.Step(frames, frame);
        Assert.Equal(expected, string.Join(' ', _events));
    }

    [Fact]
    public void No_call_raises_events_and_the_step_after_does()
    {
        var animator = Play(new AnimatorController().Trigger("Attack").Layer("Base", l => l
            .State("Idle").State("Attack", new Clip(1f).Event(0f, () => _events.Add("shot")))
            .Go("Idle", "Attack", p => p.Trigger("Attack"))));
        animator.SetTrigger("Attack");
        animator.Evaluate();
        Assert.Equal("Attack", animator.CurrentState()!.Name);
        animator.Play("Attack");
        animator.Evaluate();
        Assert.Empty(_events);
        _host.Step(3);
        Assert.Equal(["shot"], _events);
        animator.ResetPose();
        Assert.Equal("Idle", animator.CurrentState()!.Name);
        Assert.Single(_events);
    }

    [Fact]
    public void Events_that_a_transition_in_the_same_step_leaves_behind_still_come()
    {
        Play(new AnimatorController().Layer("Base", l => l
            .State("A", new Clip(0.05f).Event(0.05f, () => _events.Add("finish"))).State("B").GoWhenDone("A", "B")));
        _host.Step(2, 0.1f);
        Assert.Equal(["finish"], _events);
    }

    [Fact]
    public void The_pose_follows_the_clip_and_what_no_state_moves_goes_back()
    {
        var transform = _item.Transform;
        transform.LocalScale = new Vector2(2f);
        var animator = Play(new AnimatorController().Layer("Base", l => l
            .State("Turn", new Clip(4 * Tick).Turn(transform, p => p * 80f))
            .State("Grow", new Clip(4 * Tick).Scale(transform, p => 1f + p))));
        _host.Step(2, Tick);
        Assert.Equal(20f, transform.LocalRotation, 0.001f);
        animator.Play("Grow");
        _host.Step(3, Tick);
        Assert.Equal((0f, 1.5f), (transform.LocalRotation, transform.LocalScale.X));

        animator.ResetPose();
        Assert.Equal((0f, 2f), (transform.LocalRotation, transform.LocalScale.X));
    }

    [Fact]
    public void A_blend_fades_from_the_values_found()
    {
        var transform = _item.Transform;
        var animator = Play(new AnimatorController().Trigger("Go").Layer("Base", l => l
            .State("Low", new Clip(0f).Turn(transform, 10f)).State("High", new Clip(8 * Tick).Turn(transform, 50f))
            .Go("Low", "High", p => p.Trigger("Go"), blend: 4 * Tick)));
        _host.Step(1, Tick);
        animator.SetTrigger("Go");
        _host.Step(1, Tick);
        Assert.Equal(("Low", "High", true), (animator.CurrentState()!.Name, animator.NextState()!.Name, animator.InTransition()));
        Assert.Equal(10f, transform.LocalRotation, 0.001f);
        _host.Step(2, Tick);
        Assert.Equal(30f, transform.LocalRotation, 0.001f);
        _host.Step(2, Tick);
        Assert.Equal(50f, transform.LocalRotation, 0.001f);
        Assert.Equal(("High", false, 0.5f), (animator.CurrentState()!.Name, animator.InTransition(), animator.NormalizedTime()));
    }

    [Fact]
    public void Tracks_may_follow_a_parameter()
    {
        var controller = new AnimatorController().Float("Angle", 0.25f);
        controller.Layer("Base", l => l.State("Idle", new Clip(0f).Turn(_item.Transform, _ => controller.Values.Float("Angle") * 360f)));
        var animator = Play(controller);
        _host.Step();
        Assert.Equal(90f, _item.Transform.LocalRotation);
        animator.SetFloat(Animator.Id("Angle"), 0.5f);
        _host.Step();
        Assert.Equal(180f, _item.Transform.LocalRotation);
    }

    [Fact]
    public void Names_are_found_and_unknown_ones_do_no_harm()
    {
        var animator = Play(new AnimatorController().Trigger("FreezeActivate")
            .Layer("Base", l => l.State("Idle")).Layer("BarelState", l => l.State("Tower_EmptyState").State("Tower_BarelIdle")));
        var layer = animator.LayerIndex("BarelState");
        Assert.Equal((1, -1), (layer, animator.LayerIndex("barelstate")));
        Assert.True(animator.HasState("BarelState.Tower_BarelIdle", layer));
        Assert.False(animator.HasState("Tower_BarelIdle"));
        animator.Play(Animator.Id("BarelState.Tower_BarelIdle"), layer);
        Assert.True(animator.CurrentState(layer)!.Is("Tower_BarelIdle"));

        Assert.True(animator.HasParameter("FreezeActivate", ParameterKind.Trigger));
        Assert.False(animator.HasParameter("FreezeActivate", ParameterKind.Bool));
        animator.SetBool("FreezeActivate", true);
        animator.SetTrigger("Unknown");
        Assert.NotEqual(0, Animator.Id(""));
    }

    [Fact]
    public void State_and_parameters_outlast_a_time_switched_off()
    {
        var animator = Play(new AnimatorController().Bool("Click").Layer("Base", l => l
            .State("Idle").State("Tap", new Clip(1f)).Go("Idle", "Tap", p => p.Bool("Click"))));
        animator.SetBool("Click", true);
        _host.Step(3, Tick);
        _item.SetActive(false);
        _host.Step(3, Tick);
        _item.SetActive(true);
        _host.Step(1, Tick);
        Assert.Equal(("Tap", 3 * Tick), (animator.CurrentState()!.Name, animator.NormalizedTime()));
    }

    [Fact]
    public void Real_time_and_speed_can_be_chosen()
    {
        var animator = Play(new AnimatorController().Layer("Base", l => l.State("A", new Clip(1f))));
        (animator.Unscaled, animator.Speed) = (true, 2f);
        Time.Scale = 0f;
        _host.Step(5, Tick);
        Assert.Equal(8 * Tick, animator.NormalizedTime());
    }

    private Animator Play(AnimatorController controller)
    {
        var animator = _item.Add<Animator>(a => a.Controller = controller);
        Scenes.Active.Add(_item);
        return animator;
    }

    private void AssertStates(Animator animator, string expected)
    {
        var seen = new List<string>();
        while (seen.Count <= expected.Count(c => c == ' '))
        {
            _host.Step(1, Tick);
            seen.Add(animator.CurrentState()!.Name);
        }

        Assert.Equal(expected, string.Join(' ', seen));
    }
}
