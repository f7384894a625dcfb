using Tindervale.Client.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>Switches the firefighter's wave between its looks: big or normal, water or acid.</summary>
public sealed class FirefighterAbilityWaveVisual : SceneComponentBase
{
    private static readonly int s_bigWave = Animator.Id("BigWave");
    private static readonly int s_corrosion = Animator.Id("Corrosion");

    public Animator animator = null!;

    private bool _isBigWave;
    private bool _isCorrosion;

    public void SetBigWave(bool isBigWave) => Set(ref _isBigWave, isBigWave, s_bigWave);

    public void SetCorrosion(bool isCorrosion) => Set(ref _isCorrosion, isCorrosion, s_corrosion);

    protected override void OnEnable()
    {
        // Set first, so that the setters reset the animator whatever the last wave left in it.
        _isBigWave = _isCorrosion = true;
        SetBigWave(false);
        SetCorrosion(false);
    }

    private void Set(ref bool field, bool value, int parameter)
    {
        if (field == value) return;
        field = value;
        animator.SetBool(parameter, value);
    }
}
