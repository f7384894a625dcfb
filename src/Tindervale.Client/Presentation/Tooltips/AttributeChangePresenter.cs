/*
 * Spaces out the labels of each weapon, while different weapons do not wait for one another. Show
 * puts a request into the weapon's buffer and starts it at once if no delay is running; otherwise
 * Tick starts it later, so Tick must be called regularly. Views come from the pool and stay in the
 * active list until they report their end through GiveBack or Clear releases them.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Shows labels for the bonuses that weapons gain. Those of one weapon follow one another, so that they can be read.</summary>
public sealed class AttributeChangePresenter
{
    private readonly AttributeChangePresentationSettings _settings;
    private readonly Transform _root;
    private readonly GameplayVisualPool _visualPool;
    private readonly List<AttributeChangeView> _activeViews = [];
    /// <summary>
    /// Holds the same buffers as the dictionary below: the list is walked by Tick, the dictionary
    /// finds a weapon's buffer. Entries must be added and removed in both.
    /// </summary>
    private readonly List<AttributeChangeBuffer> _buffers = [];
    private readonly Dictionary<string, AttributeChangeBuffer> _buffersByWeaponRuntimeId = new(StringComparer.Ordinal);
    /// <summary>
    /// Kept in a field so that the delegate is not allocated anew for each label.
    /// </summary>
    private readonly Action<AttributeChangeView> _giveBack;

    public AttributeChangePresenter(AttributeChangePresentationSettings settings, Transform root, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(root);
        ArgumentNullException.ThrowIfNull(visualPool);
        if (!settings.prefab.IsAlive()) throw new InvalidOperationException("AttributeChangePresenter requires a prefab.");
        _settings = settings;
        _root = root;
        _visualPool = visualPool;
        _giveBack = GiveBack;
    }

    /// <summary>Queues a label; removed bonuses are ignored.</summary>
    public void Show(
        string? weaponRuntimeId, string? value, Vector3 worldPosition,
        AttributeChangeView.AttributeChangeViewType attributeType, AttributeChangeDirection direction)
    {
        if (direction == AttributeChangeDirection.Removed) return;
        if (string.IsNullOrEmpty(weaponRuntimeId))
            throw new ArgumentException("AttributeChangePresenter requires a weapon runtime id.", nameof(weaponRuntimeId));
        if (!_buffersByWeaponRuntimeId.TryGetValue(weaponRuntimeId, out var buffer))
        {
            buffer = new AttributeChangeBuffer(weaponRuntimeId);
            _buffersByWeaponRuntimeId[weaponRuntimeId] = buffer;
            _buffers.Add(buffer);
        }

        buffer.PendingRequests.Enqueue(new AttributeChangeRequest(value, worldPosition, attributeType, direction));
        // A new buffer has no delay, so a weapon's first label appears within this call.
        TryStartNext(buffer);
    }

    public void Tick(float deltaTime)
    {
        // A negative step counts as 0 and cannot lengthen a delay.
        deltaTime = MathF.Max(deltaTime, 0f);
        // Runs backwards because finished buffers are removed on the way.
        for (var i = _buffers.Count - 1; i >= 0; i--)
        {
            var buffer = _buffers[i];
            // Time beyond the delay is dropped, and a buffer starts at most one label here: with
            // 0.2 left and a step of 0.5, one label starts and the full delay begins again.
            buffer.DelayBeforeNextView = MathF.Max(buffer.DelayBeforeNextView - deltaTime, 0f);
            TryStartNext(buffer);
            // An empty buffer stays while its delay runs; otherwise the next Show would make a
            // fresh one and start its label too early.
            if (buffer.PendingRequests.Count > 0 || buffer.DelayBeforeNextView > 0f) continue;
            _buffers.RemoveAt(i);
            _buffersByWeaponRuntimeId.Remove(buffer.WeaponRuntimeId);
        }
    }

    public void Clear()
    {
        // Waiting requests are dropped without being shown.
        _buffers.Clear();
        _buffersByWeaponRuntimeId.Clear();
        for (var i = _activeViews.Count - 1; i >= 0; i--)
        {
            if (_activeViews[i].IsAlive()) _visualPool.Release(_activeViews[i].Object);
        }

        _activeViews.Clear();
    }

    private void TryStartNext(AttributeChangeBuffer buffer)
    {
        // The delay is tested first, so a request that must wait is not taken from the queue.
        if (buffer.DelayBeforeNextView > 0f || !buffer.PendingRequests.TryDequeue(out var request)) return;
        var view = _visualPool.Get<AttributeChangeView>(_settings.prefab, _root);
        // Listed before it is shown, so that GiveBack finds the view however soon it ends.
        _activeViews.Add(view);
        buffer.DelayBeforeNextView = MathF.Max(_settings.delayBetweenViewStarts, 0f);
        view.Show(
            request.Value, request.AttributeType, request.Direction, request.WorldPosition + _settings.worldOffset,
            _settings.riseOffset, _settings.riseDuration, _giveBack);
    }

    private void GiveBack(AttributeChangeView view)
    {
        // Only a view still listed is released, so an end reported after Clear, or twice, does not
        // return it to the pool again.
        if (_activeViews.Remove(view) && view.IsAlive()) _visualPool.Release(view.Object);
    }

    private sealed class AttributeChangeBuffer(string weaponRuntimeId)
    {
        public string WeaponRuntimeId { get; } = weaponRuntimeId;

        public Queue<AttributeChangeRequest> PendingRequests { get; } = new();

        public float DelayBeforeNextView { get; set; }
    }

    /// <summary>
    /// Holds the position from the time of the request, so a label that waited appears where it was
    /// asked for, even if the weapon has moved since.
    /// </summary>
    private readonly record struct AttributeChangeRequest(
        string? Value, Vector3 WorldPosition, AttributeChangeView.AttributeChangeViewType AttributeType,
        AttributeChangeDirection Direction);
}
