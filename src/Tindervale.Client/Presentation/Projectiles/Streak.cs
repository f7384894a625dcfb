using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>The streak behind a fast shot. It grows out of the muzzle instead of reaching back through the fighter.</summary>
public sealed class Streak : Component
{
    private const float SecondsToGrow = 0.1f;

    private float _length;

    protected override void OnEnable() => Show(0f);

    protected override void OnUpdate()
    {
        if (_length < 1f) Show(MathF.Min(_length + Time.Delta / SecondsToGrow, 1f));
    }

    private void Show(float length)
    {
        _length = length;
        Transform.LocalScale = new Vector2(1f, length);
    }
}
