/*
 * Chooses between two tracks for a run by listening to the battle and asking the audio service to
 * play. The constructor subscribes and starts the first track; from then on a spawning boss asks
 * for the boss track directly, while a lost boss or a new battle state looks again for living
 * bosses. These requests go through PlayMusic, which drops repeats and remembers a start asked for
 * while music was off, to be sent again once it is on. Dispose ends the subscriptions and fades
 * out what this player may have started.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Run;

/// <summary>The music of one run: another track plays from the first boss until none is left.</summary>
public sealed class GameMusicPlayer : IDisposable
{
    private const float BossFadeDuration = 1.5f;
    private const float NonBossFadeDuration = 0.5f;

    private readonly IAudioService _audioService;
    private readonly BattleController _battleController;
    private readonly ESound _nonBossMusic;
    private readonly ESound _bossMusic;

    /// <summary>
    /// The track last asked for, which need not be the one heard.
    /// </summary>
    private ESound _playingMusic;

    // Asked for while music was off, and so never begun.
    private bool _isMusicStartPending;
    private bool _isDisposed;

    public GameMusicPlayer(IAudioService audioService, BattleController battleController, ESound nonBossMusic, ESound bossMusic)
    {
        ArgumentNullException.ThrowIfNull(audioService);
        ArgumentNullException.ThrowIfNull(battleController);
        _audioService = audioService;
        _battleController = battleController;
        _nonBossMusic = nonBossMusic;
        _bossMusic = bossMusic;
        battleController.OnEnemySpawned += HandleEnemySpawned;
        battleController.OnEnemyDied += HandleEnemyRemoved;
        battleController.OnEnemyReachedBase += HandleEnemyReachedBase;
        battleController.OnBattleStateChanged += HandleBattleStateChanged;
        audioService.MusicEnabledChanged += HandleMusicEnabledChanged;
        // A boss already alive gave no spawn event to this object, so the enemies are searched.
        // The forced restart also gets past the comparison with _playingMusic, which has not been
        // set yet.
        if (IsBossAlive()) PlayMusic(_bossMusic);
        else PlayMusic(_nonBossMusic, restart: true);
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        _battleController.OnEnemySpawned -= HandleEnemySpawned;
        _battleController.OnEnemyDied -= HandleEnemyRemoved;
        _battleController.OnEnemyReachedBase -= HandleEnemyReachedBase;
        _battleController.OnBattleStateChanged -= HandleBattleStateChanged;
        _audioService.MusicEnabledChanged -= HandleMusicEnabledChanged;

        // The next scene may have begun its own music already. What plays here may be the track before the one last asked for,
        // if music was switched off in between.
        if (_audioService.CurrentMusic == _nonBossMusic || _audioService.CurrentMusic == _bossMusic)
            _audioService.StopMusic(NonBossFadeDuration);
    }

    private bool IsBossAlive() => _battleController.RunState.AliveEnemies.Exists(enemy => enemy is { IsBoss: true, IsAlive: true });

    private void PlayMusic(ESound music, bool restart = false)
    {
        // With a second boss spawning beside the first, the same track is asked for again and
        // simply plays on.
        if (music == _playingMusic && !restart) return;
        _playingMusic = music;
        _isMusicStartPending = !_audioService.MusicEnabled;
        _audioService.PlayMusic(music, restart, FadeDurationOf(music));
    }

    /// <summary>
    /// The track that begins decides: 1.5 seconds into the boss track, 0.5 back.
    /// </summary>
    private float FadeDurationOf(ESound music) => music == _bossMusic ? BossFadeDuration : NonBossFadeDuration;

    private void Synchronize() => PlayMusic(IsBossAlive() ? _bossMusic : _nonBossMusic);

    private void HandleEnemySpawned(EnemyRuntime enemy)
    {
        if (enemy is { IsBoss: true, IsAlive: true }) PlayMusic(_bossMusic);
    }

    private void HandleEnemyRemoved(EnemyRuntime enemy)
    {
        // With two bosses alive, the first loss changes nothing and the second brings the other
        // track back. This needs the lost boss to be out of AliveEnemies, or not IsAlive, when the
        // event comes.
        if (enemy.IsBoss) Synchronize();
    }

    private void HandleEnemyReachedBase(EnemyRuntime enemy, float previousBaseHp, float baseHp) => HandleEnemyRemoved(enemy);

    private void HandleBattleStateChanged(BattleState state) => Synchronize();

    private void HandleMusicEnabledChanged(bool isEnabled)
    {
        // A track that was begun before music went off is not pending, so it is not restarted
        // here.
        if (!isEnabled || !_isMusicStartPending) return;
        _isMusicStartPending = false;
        _audioService.PlayMusic(_playingMusic, restart: true, FadeDurationOf(_playingMusic));
    }
}
