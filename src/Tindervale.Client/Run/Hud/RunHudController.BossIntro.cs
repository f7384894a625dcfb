using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Run.Hud;

// A banner and a moment of slow motion for each boss.
public sealed partial class RunHudController
{
    /// <summary>The key of the intro's slow motion, shared by all runs so that it never stacks.</summary>
    private static readonly object s_bossIntroTimeScaleOwner = new();

    private readonly HashSet<string> _shownBossIntroRuntimeIds = new(StringComparer.Ordinal);
    private CancellationTokenSource? _bossIntro;

    private void HandleEnemySpawned(EnemyRuntime? enemy)
    {
        if (enemy is not { IsBoss: true } || string.IsNullOrWhiteSpace(enemy.RuntimeId) || !_shownBossIntroRuntimeIds.Add(enemy.RuntimeId)
            || _bossIntro is not null) return;
        if (_hudView.IsBossIntroConfigured) PlayBossIntroAsync().Forget(this);
        else Log.Error("RunHudController cannot show boss intro because bossIntroRoot is not assigned.");
    }

    private async Task PlayBossIntroAsync()
    {
        using var intro = _bossIntro = new CancellationTokenSource();
        try
        {
            await Frames.DelayReal(MathF.Max(0f, _bossIntroPresentation.showDelay), intro.Token);
            _hudView.ShowBossIntro();
            _timeManager.PushTimeScale(s_bossIntroTimeScaleOwner, MathF.Max(0f, _bossIntroPresentation.timeScale));
            await Frames.DelayReal(MathF.Max(0f, _bossIntroPresentation.duration), intro.Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"RunHudController boss intro flow failed: {e}");
        }
        finally
        {
            EndBossIntro();
        }
    }

    private void CancelBossIntro()
    {
        _bossIntro?.Cancel();
        EndBossIntro();
    }

    private void EndBossIntro()
    {
        if (_bossIntro is null) return;
        _bossIntro = null;
        _timeManager.PopTimeScale(s_bossIntroTimeScaleOwner);
        if (_hudView.IsAlive()) _hudView.HideBossIntro();
    }
}
