using System.Numerics;
using System.Runtime.InteropServices;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Motion;

/// <summary>
/// Throws out small sprites that fly, turn and fade. Lengths count in units of its transform: the world's on the board, the
/// screen's on a canvas. The sprites move along with the object.
/// </summary>
public sealed class ParticleEffect : Effect
{
    // Each tint needs a paint of its own, so colours change in steps.
    private const float AlphaSteps = 32f;
    private const float ColorSteps = 8f;

    private readonly List<Particle> _particles = [];

    private bool _isEmitting;
    private bool _isNew;
    private bool _hasPlayed;
    private float _time;
    private float _owed;

    public Sprite? Sprite { get; set; }

    /// <summary>Sprites thrown out at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Sprites for each second of <see cref="Duration"/>.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds in which sprites come.</summary>
    public float Duration { get; set; } = 0.5f;

    /// <summary>Begins again after its duration until it is stopped.</summary>
    public bool IsLooping { get; set; }

    /// <summary>Seconds that each sprite lasts.</summary>
    public Spread Lifetime { get; set; } = 0.5f;

    public Spread Speed { get; set; } = 1f;

    /// <summary>The middle of the directions, in degrees from the right; upwards by default.</summary>
    public float Direction { get; set; } = 90f;

    /// <summary>The angle over which the directions spread, in degrees.</summary>
    public float Cone { get; set; } = 360f;

    /// <summary>How far from the middle sprites appear at most.</summary>
    public float Radius { get; set; }

    /// <summary>Speed gained downwards in a second.</summary>
    public float Gravity { get; set; }

    /// <summary>The share of its speed that a sprite loses in a second, to start with.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees that a sprite has turned at its start.</summary>
    public Spread Turned { get; set; }

    /// <summary>Degrees that a sprite turns in a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>The sprites' width.</summary>
    public Spread Size { get; set; } = 1f;

    public Color Color { get; set; } = Color.White;

    /// <summary>The colour that a sprite has taken on at its end.</summary>
    public Color? EndColor { get; set; }

    /// <summary>Multiplies the width over a sprite's life, which runs from 0 to 1.</summary>
    public Curve SizeOverLife { get; set; } = 1f;

    /// <summary>Multiplies the alpha over a sprite's life.</summary>
    public Curve AlphaOverLife { get; set; } = new(Ease.Linear, (0.6f, 1f), (1f, 0f));

    /// <summary>Starts whenever its object is switched on.</summary>
    public bool PlaysWhenEnabled { get; set; } = true;

    /// <summary>Destroys its object when nothing of it is left; for effects without an owner.</summary>
    public bool EndsItself { get; set; }

    /// <summary>Whether sprites are in the air or still to come.</summary>
    public bool IsPlaying => _isEmitting || _particles.Count > 0;

    /// <summary>Starts this effect and all effects below it. Those already playing continue.</summary>
    public void Play() => ForTree(Transform, static effect => effect.Begin());

    /// <summary>Stops emitting, here and below; <paramref name="clear"/> also removes the sprites in the air.</summary>
    public void Stop(bool clear)
    {
        if (clear) ForTree(Transform, static effect => effect.End(clear: true));
        else ForTree(Transform, static effect => effect.End(clear: false));
    }

    public override void Draw(Painter painter)
    {
        if (Sprite is not { Size.X: > 0f } sprite) return;
        var height = sprite.Size.Y / sprite.Size.X;
        ref readonly var toWorld = ref Transform.Matrix;
        foreach (ref readonly var particle in CollectionsMarshal.AsSpan(_particles))
        {
            var life = particle.Age / particle.Lifetime;
            var width = particle.Size * SizeOverLife.At(life);
            if (width <= 0f) continue;
            var color = EndColor is { } end ? Color.Lerp(Color, end, MathF.Round(life * ColorSteps) / ColorSteps) : Color;
            color = color.WithAlpha(MathF.Ceiling(color.A * AlphaOverLife.At(life) * AlphaSteps) / AlphaSteps);
            var place = Matrix3x2.CreateRotation(float.DegreesToRadians(particle.Rotation));
            place.Translation = particle.Position;
            painter.Draw(new SpriteLook(sprite, Rect.Around(Vector2.Zero, new Vector2(width, width * height))) { Color = color }, place * toWorld);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlaysWhenEnabled) Begin();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        End(clear: true);
    }

    private protected override void Step(float seconds)
    {
        if (_particles.Count > 0) MoveParticles(seconds);
        if (_isEmitting) Emit(seconds);
        if (EndsItself && _hasPlayed && !IsAnyPlaying(Transform)) Objects.Lifetime.Destroy(Object);
    }

    private void MoveParticles(float seconds)
    {
        for (var i = _particles.Count - 1; i >= 0; i--)
        {
            ref var particle = ref CollectionsMarshal.AsSpan(_particles)[i];
            particle.Age += seconds;
            if (particle.Age < particle.Lifetime)
            {
                particle.Speed *= MathF.Max(1f - Drag * seconds, 0f);
                particle.Speed.Y -= Gravity * seconds;
                particle.Position += particle.Speed * seconds;
                particle.Rotation += particle.Spin * seconds;
            }
            else
            {
                // Order does not matter among sparks.
                particle = _particles[^1];
                _particles.RemoveAt(_particles.Count - 1);
            }
        }
    }

    private static void ForTree(Transform transform, Action<ParticleEffect> call)
    {
        for (var i = 0; i < transform.Object.ComponentCount; i++)
        {
            if (transform.Object.ComponentAt(i) is ParticleEffect effect) call(effect);
        }

        for (var i = 0; i < transform.ChildCount; i++) ForTree(transform.ChildAt(i), call);
    }

    private static bool IsAnyPlaying(Transform transform)
    {
        for (var i = 0; i < transform.Object.ComponentCount; i++)
        {
            if (transform.Object.ComponentAt(i) is ParticleEffect { IsPlaying: true }) return true;
        }

        for (var i = 0; i < transform.ChildCount; i++)
        {
            if (IsAnyPlaying(transform.ChildAt(i))) return true;
        }

        return false;
    }

    private void Begin()
    {
        if (_isEmitting || !IsActiveAndEnabled) return;
        _isEmitting = _isNew = _hasPlayed = true;
        _time = _owed = 0f;
    }

    private void End(bool clear)
    {
        _isEmitting = false;
        if (clear) _particles.Clear();
    }

    private void Emit(float seconds)
    {
        if (_isNew)
        {
            // The first step shows the start.
            seconds = 0f;
            Add(Burst);
            _isNew = false;
        }

        _owed += Rate * MathF.Min(seconds, Duration - _time);
        _time += seconds;
        Add((int)_owed);
        _owed -= (int)_owed;
        if (_time < Duration) return;
        _isEmitting = false;
        if (IsLooping) Begin();
    }

    private void Add(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var direction = float.DegreesToRadians(Direction + (EngineRandom.Value - 0.5f) * Cone);
            var (sin, cos) = MathF.SinCos(direction);
            _particles.Add(new Particle
            {
                Position = Radius > 0f ? EngineRandom.InsideCircle() * Radius : Vector2.Zero,
                Speed = new Vector2(cos, sin) * Speed.Pick(),
                Lifetime = MathF.Max(Lifetime.Pick(), 0.001f),
                Size = Size.Pick(),
                Rotation = Turned.Pick(),
                Spin = Spin.Pick(),
            });
        }
    }

    private struct Particle
    {
        public Vector2 Position;
        public Vector2 Speed;
        public float Age;
        public float Lifetime;
        public float Size;
        public float Rotation;
        public float Spin;
    }
}
