using Tindervale.Client.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>Shows a jet of water until it has risen to a height, and a wave from there on.</summary>
public sealed class WaveProjectileGameObjectToggle : Component
{
    internal ModeGameObjectToggle? _modeGameObjectToggle;
    private float _switchWorldY;

    private bool _isVariantBActive;

    public void ConfigureSwitchWorldY(float switchWorldY) => _switchWorldY = switchWorldY;

    public void SetVariantA() => Show(isVariantB: false);

    public void SetVariantB() => Show(isVariantB: true);

    protected override void OnEnable() => SetVariantA();

    protected override void OnLateUpdate()
    {
        if (!_isVariantBActive && Transform.Position.Y >= _switchWorldY) SetVariantB();
    }

    private void Show(bool isVariantB)
    {
        _isVariantBActive = isVariantB;
        _modeGameObjectToggle?.SetActiveMode(!isVariantB);
    }
}
