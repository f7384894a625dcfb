/*
 * Moves a train of arrows along a level's path in the world. Initialize turns the path into points
 * and segment lengths, which Play needs; Play sends the first arrow and leaves the rest to Tick,
 * which has to be called with the time passed. Tick moves the arrows under way, retires those that
 * have finished and sends those now due. An ArrowRuntime keeps an arrow's place as a segment index
 * and a share of that segment, while its view comes from a pool. After Clear, Initialize must run
 * again before Play.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Client.Presentation.Field;

/// <summary>Shows the enemies' road before the first wave by a short train of arrows that runs along it.</summary>
public sealed class LevelStartPathPreviewPresenter
{
    private const string RootName = "LevelStartPathPreviewRoot";
    private const float SlowestSpeed = 0.01f;
    /// <summary>
    /// Segments up to this length have no direction, since dividing by a length near zero gives no
    /// usable one.
    /// </summary>
    private const float ShortestSegment = 1e-5f;

    private readonly LevelStartPathPreviewPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly float _fieldCellSize;
    private readonly List<ArrowRuntime> _activeArrows = [];

    /// <summary>All arrows created so far; those in use are active.</summary>
    private readonly List<PathPreviewArrowView> _pooledViews = [];

    private Transform? _previewRoot;
    private Vector3[] _worldPathPoints = [];
    /// <summary>
    /// Entry i is the distance from point i to point i + 1, so there is one entry fewer than there
    /// are points.
    /// </summary>
    private float[] _segmentLengths = [];
    private float _totalPathLength;
    private float _arrowSpawnInterval;
    private float _arrowSpeed;
    private float _spawnTimer;
    private int _remainingArrowSpawns;
    /// <summary>
    /// Concerns sending, not moving: it turns false in the Tick that finds no arrow left to send,
    /// while earlier ones may still be on their way.
    /// </summary>
    private bool _isSequencePlaying;

    public LevelStartPathPreviewPresenter(
        LevelStartPathPreviewPresentationSettings settings, GameplaySceneRootsSettings roots, float fieldCellSize)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(roots);
        if (!roots.enemyFieldRoot.IsAlive() || !roots.enemyRoadRoot.IsAlive() || !(fieldCellSize > 0f))
        {
            throw new InvalidOperationException(
                "LevelStartPathPreviewPresenter requires enemyFieldRoot, enemyRoadRoot, and positive field cell size.");
        }

        _settings = settings;
        _roots = roots;
        _fieldCellSize = fieldCellSize;
    }

    public void Initialize(FieldLayoutConfigData? layout)
    {
        // Arrows under way hold indices into the old segments, so they must be gone before the
        // arrays are replaced.
        Stop();
        var mapper = new GridToWorldMapper(_roots.enemyFieldRoot!.Position, _fieldCellSize);
        // One segment takes two points; a null or shorter path gives empty arrays, which Play
        // answers with an error and 0.
        _worldPathPoints = layout?.path is { Length: > 1 } path ? Array.ConvertAll(path, mapper.ToWorld) : [];
        _segmentLengths = new float[Math.Max(_worldPathPoints.Length - 1, 0)];
        for (var i = 0; i < _segmentLengths.Length; i++) _segmentLengths[i] = (_worldPathPoints[i + 1] - _worldPathPoints[i]).Length();
        _totalPathLength = _segmentLengths.Sum();
    }

    /// <summary>Sends a train of arrows, and returns how many seconds it takes until the last one has arrived.</summary>
    /// <param name="arrowSpeed">Units of the world a second.</param>
    public float Play(int arrowCount, float spawnInterval, float arrowSpeed)
    {
        Stop();
        if (!_settings.arrowPrefab.IsAlive())
        {
            Log.Error("LevelStartPathPreviewPresenter could not play because arrowPrefab is not assigned.");
            return 0f;
        }

        if (_segmentLengths.Length == 0)
        {
            Log.Error("LevelStartPathPreviewPresenter could not play because the current level path is invalid.");
            return 0f;
        }

        if (arrowCount < 1) return 0f;
        // The floor keeps the division in the returned time away from zero and lets the arrows
        // arrive in the end.
        _arrowSpeed = MathF.Max(arrowSpeed, SlowestSpeed);
        _spawnTimer = _arrowSpawnInterval = MathF.Max(spawnInterval, 0f);
        _remainingArrowSpawns = arrowCount;
        _isSequencePlaying = true;
        SendArrow(0f);
        // The last arrow leaves after arrowCount - 1 intervals and then needs the whole path.
        // Three arrows 0.5 seconds apart on 10 units at speed 5 take 1 + 2 = 3 seconds.
        return _arrowSpawnInterval * (arrowCount - 1) + _totalPathLength / _arrowSpeed;
    }

    public void Tick(float deltaTime)
    {
        // Negative time counts as 0; otherwise it would put off the next arrow.
        deltaTime = MathF.Max(deltaTime, 0f);
        // Runs backwards because RemoveAt shifts the later items. Moving comes before sending, so
        // an arrow sent in this Tick is not moved by the full frame time as well.
        for (var i = _activeArrows.Count - 1; i >= 0; i--)
        {
            var arrow = _activeArrows[i];
            if (arrow.View.IsAlive()) Move(arrow, deltaTime);
            // An arrow whose view has been destroyed is dropped from the list too, without
            // touching the view.
            if (arrow.View.IsAlive() && !arrow.HasFinished) continue;
            if (arrow.View.IsAlive()) arrow.View.Object.SetActive(false);
            _activeArrows.RemoveAt(i);
        }

        if (!_isSequencePlaying) return;
        if (_remainingArrowSpawns > 0) _spawnTimer -= deltaTime;
        // A long frame can send several arrows. With 0.2 left, an interval of 0.5 and a frame of
        // 0.8, the timer falls to -0.6; arrows start 0.6 and 0.1 seconds along, and 0.4 remains.
        // At interval 0 the loop ends because SendArrow lowers the count.
        while (_remainingArrowSpawns > 0 && _spawnTimer <= 0f)
        {
            // An arrow that was due earlier in the frame starts that much further along.
            SendArrow(-_spawnTimer);
            _spawnTimer += _arrowSpawnInterval;
        }

        _isSequencePlaying = _remainingArrowSpawns > 0;
    }

    public void Clear()
    {
        Stop();
        Lifetime.DestroyAndClear(_pooledViews);
        if (_previewRoot.IsAlive()) Lifetime.Destroy(_previewRoot.Object);
        _previewRoot = null;
        _worldPathPoints = [];
        _segmentLengths = [];
        _totalPathLength = 0f;
    }

    private void Stop()
    {
        _isSequencePlaying = false;
        _spawnTimer = 0f;
        _remainingArrowSpawns = 0;
        foreach (var arrow in _activeArrows)
        {
            // Switching a view off is also what returns it to the pool.
            if (arrow.View.IsAlive()) arrow.View.Object.SetActive(false);
        }

        _activeArrows.Clear();
    }

    private void SendArrow(float elapsed)
    {
        var arrow = new ArrowRuntime(TakeView());
        arrow.View.Object.SetActive(true);

        // The first segment leads from outside the field to the door, and arrows come out of the door.
        arrow.View.SetVisible(false);
        arrow.View.SetPose(_worldPathPoints[0], GetDirection(0));
        _activeArrows.Add(arrow);
        _remainingArrowSpawns--;
        if (elapsed > 0f) Move(arrow, elapsed);
    }

    private PathPreviewArrowView TakeView()
    {
        if (!_previewRoot.IsAlive()) _previewRoot = new SceneObject(RootName, _roots.enemyRoadRoot).Transform;
        foreach (var view in _pooledViews)
        {
            // Inactive means free, so a view taken here has to be activated before the next call,
            // as SendArrow does at once.
            if (view.IsAlive() && !view.Object.ActiveSelf) return view;
        }

        var made = Templates.Create(_settings.arrowPrefab!, _previewRoot).Get<PathPreviewArrowView>()!;
        _pooledViews.Add(made);
        return made;
    }

    private void Move(ArrowRuntime arrow, float seconds)
    {
        var way = _arrowSpeed * seconds;
        // One call may cross several segments. With lengths 1 and 2, a way of 1.5 from the start
        // uses up the first and ends at progress 0.25 of the second.
        while (way > 0f && !arrow.HasFinished)
        {
            var length = _segmentLengths[arrow.SegmentIndex];
            var rest = length * (1f - arrow.SegmentProgress);
            // A segment of length 0 has no rest and fails this test, so the division by length is
            // not reached with zero.
            if (way < rest)
            {
                arrow.SegmentProgress = Numbers.Clamp01(arrow.SegmentProgress + way / length);
                var place = Vector3.Lerp(
                    _worldPathPoints[arrow.SegmentIndex], _worldPathPoints[arrow.SegmentIndex + 1], arrow.SegmentProgress);
                arrow.View.SetPose(place, GetDirection(arrow.SegmentIndex));
                return;
            }

            way -= rest;
            arrow.SegmentIndex++;
            arrow.SegmentProgress = 0f;
            // Crossing the end of the first segment reveals the arrow; at later ends the same
            // value is set again.
            arrow.View.SetVisible(true);
            // After the last segment the index equals the number of segments, which is still a
            // valid point, and GetDirection returns zero for it.
            if (length > 0f) arrow.View.SetPose(_worldPathPoints[arrow.SegmentIndex], GetDirection(arrow.SegmentIndex));
            arrow.HasFinished = arrow.SegmentIndex >= _segmentLengths.Length;
        }
    }

    private Vector2 GetDirection(int segment)
    {
        if (segment >= _segmentLengths.Length || _segmentLengths[segment] <= ShortestSegment) return Vector2.Zero;
        // Dividing by the stored length gives a direction of length 1.
        var way = (_worldPathPoints[segment + 1] - _worldPathPoints[segment]) / _segmentLengths[segment];
        return new Vector2(way.X, way.Y);
    }

    private sealed class ArrowRuntime(PathPreviewArrowView view)
    {
        public PathPreviewArrowView View { get; } = view;

        public int SegmentIndex { get; set; }

        public float SegmentProgress { get; set; }

        public bool HasFinished { get; set; }
    }
}
