using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle;

/// <summary>An enemy that is due.</summary>
/// <param name="MaxHp">HP as authored.</param>
/// <param name="MovementOvershootSeconds">How late within the frame it is released; it walks that much at once.</param>
public readonly record struct WaveSpawnRequestData(
    WaveRowConfigData SourceRow, string RowRuntimeId, string UnitId, int MaxHp, float MovementOvershootSeconds);

/// <summary>Releases the enemies of one wave over time. Its rows run side by side.</summary>
public sealed class WaveScheduler
{
    public const string PauseKeyword = "Empty";

    private readonly List<WaveRowRuntimeState> _activeRows = [];
    private float _elapsedTime;
    private float _currentTickDelta;

    public event Action<WaveSpawnRequestData>? OnEnemySpawnRequested;

    /// <summary>A wave with at least one row is scheduled.</summary>
    public bool IsRunning { get; private set; }

    public bool AllRowsFinishedSpawning
    {
        get
        {
            foreach (var row in _activeRows)
            {
                if (!row.IsFinishedSpawning) return false;
            }

            return IsRunning;
        }
    }

    /// <summary>Whether a slot holds a pause instead of enemies.</summary>
    public static bool IsPause(string unitId) =>
        unitId.AsSpan().Trim().Equals(PauseKeyword, StringComparison.OrdinalIgnoreCase);

    public void StartWave(IReadOnlyList<WaveRowConfigData?>? rows)
    {
        Stop();
        if (rows is null || rows.Count == 0) return;
        IsRunning = true;
        foreach (var row in rows)
        {
            if (row is not null) _activeRows.Add(new WaveRowRuntimeState(row));
        }
    }

    public void Stop()
    {
        _activeRows.Clear();
        _elapsedTime = 0f;
        IsRunning = false;
    }

    public void Tick(float deltaTime)
    {
        if (!IsRunning) return;
        _currentTickDelta = MathF.Max(0f, deltaTime);
        _elapsedTime += _currentTickDelta;

        // By index: a handler that ends the battle stops the scheduler and empties the list.
        for (var i = 0; i < _activeRows.Count; i++)
        {
            var row = _activeRows[i];
            while (IsRunning && !row.IsFinishedSpawning && _elapsedTime >= row.NextSpawnTime) Advance(row);
        }
    }

    /// <summary>One step of a row that is due.</summary>
    private void Advance(WaveRowRuntimeState row)
    {
        if (!row.HasActiveSlot)
        {
            // The first slot found may be due only later.
            row.MoveToNextSlot();
            return;
        }

        if (row.IsEmptyPause)
        {
            row.NextSpawnTime += row.RowPeriodicity * row.RemainingSlotCount;
            row.MoveToNextSlot();
            return;
        }

        try
        {
            OnEnemySpawnRequested?.Invoke(new WaveSpawnRequestData(
                row.Row, row.RowRuntimeId, row.ActiveUnitId!, row.ActiveHp,
                Math.Clamp(_elapsedTime - row.NextSpawnTime, 0f, _currentTickDelta)));
        }
        finally
        {
            // Also after a failure: a unit that is asked for again and again would hold the wave for ever.
            if (--row.RemainingSlotCount > 0) row.NextSpawnTime += row.RowPeriodicity;
            else row.MoveToNextSlot();
        }
    }

    private sealed class WaveRowRuntimeState
    {
        private readonly int _totalCycles;
        private int _currentCycleIndex;
        private int _currentSlotIndex;

        public WaveRowRuntimeState(WaveRowConfigData row)
        {
            Row = row;
            RowRuntimeId = row.GetDebugRowId();
            RowPeriodicity = MathF.Max(0f, row.GetResolvedPeriodicity());
            NextSpawnTime = row.GetResolvedFirstExitDelay();
            _totalCycles = row.GetResolvedCycleCount();
            IsFinishedSpawning = _totalCycles < 1;
        }

        public WaveRowConfigData Row { get; }

        public string RowRuntimeId { get; }

        public float RowPeriodicity { get; }

        /// <summary>Time of the wave at which the next step is due.</summary>
        public float NextSpawnTime { get; set; }

        public bool IsFinishedSpawning { get; private set; }

        /// <summary>The active slot's unit id as authored; null without an active slot.</summary>
        public string? ActiveUnitId { get; private set; }

        public int ActiveHp { get; private set; }

        /// <summary>Enemies, or steps of the pause, left in the active slot.</summary>
        public int RemainingSlotCount { get; set; }

        public bool IsEmptyPause { get; private set; }

        public bool HasActiveSlot => ActiveUnitId is not null;

        /// <summary>Goes on to the next slot that holds something, or finishes the row.</summary>
        public void MoveToNextSlot()
        {
            ActiveUnitId = null;
            for (; _currentCycleIndex < _totalCycles; _currentCycleIndex++, _currentSlotIndex = 0)
            {
                while (_currentSlotIndex < WaveRowConfigData.SlotCount)
                {
                    if (TryActivate(_currentSlotIndex++)) return;
                }
            }

            IsFinishedSpawning = true;
        }

        private bool TryActivate(int slotIndex)
        {
            if (!Row.TryGetSlot(slotIndex, out var unitId, out var count, out var maxHp) || string.IsNullOrWhiteSpace(unitId))
                return false;
            var isPause = IsPause(unitId);
            if (count <= 0)
            {
                var slot = isPause ? "Empty slot with non-positive Count" : $"slot with non-positive Count for unitId='{unitId}'";
                Log.Error($"WaveScheduler skipped {slot} on rowId={RowRuntimeId}, slotIndex={slotIndex + 1}.");
                return false;
            }

            if (!isPause && (slotIndex > 0 || _currentCycleIndex > 0)) NextSpawnTime += RowPeriodicity;
            ActiveUnitId = unitId;
            ActiveHp = isPause ? 0 : maxHp;
            RemainingSlotCount = count;
            IsEmptyPause = isPause;
            return true;
        }
    }
}
