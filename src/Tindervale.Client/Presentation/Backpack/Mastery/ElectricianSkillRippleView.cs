using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Mastery;

/// <summary>Sends a wave through the air when a weapon's ability animation asks for it.</summary>
public sealed class ElectricianSkillRippleView : SceneComponentBase
{
    public Template<TriggeredRadialRippleRefractionView>? ripplePrefab;

    /// <summary>Where the wave begins.</summary>
    internal Transform? _parentInstantiate;

    private TriggeredRadialRippleRefractionView? _rippleInstance;

    /// <summary>Plays one wave, replacing any earlier one.</summary>
    public void PlaySkillRipple()
    {
        if (_rippleInstance.IsAlive())
        {
            _rippleInstance.Stop();
            Lifetime.Destroy(_rippleInstance.Object);
        }

        _rippleInstance = Templates.Create(ripplePrefab!, _parentInstantiate!.Position, _parentInstantiate.Rotation, Transform);
        _rippleInstance.PlayWaves(1);
    }

    protected override void ValidateDependencies() => RequireNotNull(ripplePrefab, nameof(ripplePrefab));
}
