/*
 * Leaves a trail of lightning bolts behind a moving object. After each frame's movement
 * OnLateUpdate compares the object's place with the last one recorded, and Follow either lengthens
 * the newest bolt or, after a turn, begins another. The template creates the bolts' pictures
 * beforehand, so a flight adds none. Both pool callbacks reset the trail, so that a reused object
 * starts without old bolts.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Draws lightning along the way that its object takes from one enemy to the next.</summary>
public sealed class ChainLightning : Component, IPooledView
{
    private const int MostBolts = 8;
    private const int LookCount = 3;
    private const float SecondsPerLook = 0.05f;
    /// <summary>
    /// Shorter moves leave _last as it is, so slow movement adds up until it passes this length.
    /// </summary>
    private const float ShortestWay = 0.02f;

    /// <summary>Below this dot product the object has turned towards another enemy.</summary>
    private const float SameDirection = 0.995f;

    private readonly Bolt[] _bolts = new Bolt[MostBolts];
    private readonly Sprite?[] _looks = new Sprite?[LookCount];

    /// <summary>
    /// The first _count entries of _bolts are in use, and the last of these is the one that grows.
    /// </summary>
    private int _count;
    /// <summary>
    /// Null until the first late update after a reset, so that the jump from the pool to the start
    /// draws no bolt.
    /// </summary>
    private Vector2? _last;

    public static Template<ChainLightning> Template { get; } = new("effects/lightning-1", static () =>
    {
        var flight = new SceneObject();
        var lightning = flight.Add<ChainLightning>();
        for (var i = 0; i < MostBolts; i++)
        {
            var bolt = flight.Transform.AddPicture("effects/lightning-1", BattleOrder.Hits);
            bolt.LayerName = SortingPlace.TowerLayer;
            lightning._bolts[i] = new Bolt(bolt);
        }

        for (var i = 0; i < LookCount; i++) lightning._looks[i] = SpriteStore.Find($"effects/lightning-{i + 1}");
        return flight;
    });

    public void OnTakenFromPool() => Reset();

    public void OnReturnedToPool() => Reset();

    protected override void OnLateUpdate()
    {
        var place = new Vector2(Transform.Position.X, Transform.Position.Y);
        if (_last is not { } last) _last = place;
        else if ((place - last).Length() > ShortestWay)
        {
            Follow(last, place);
            _last = place;
        }

        // The bolts keep their places while the object flies on; only their pictures change.
        var look = (int)(Time.Now / SecondsPerLook);
        // Adding i gives neighbouring bolts different pictures: with look at 4, the first three
        // show 1, 2 and 0. Show also places the bolt anew, which makes a lengthened one visible.
        for (var i = 0; i < _count; i++) _bolts[i].Show(_looks[(look + i) % LookCount]);
    }

    private void Follow(Vector2 from, Vector2 to)
    {
        // Compares with the whole bolt from its start, not with the last move, so a slow curve
        // also ends the bolt once it strays by about 5.7 degrees.
        var isSameWay = _count > 0 && Vector2.Dot(Numbers.Normalize(to - from), _bolts[_count - 1].Direction) >= SameDirection;
        // The first call after a reset always opens a bolt, which keeps the index below valid.
        // With all eight in use, a turn only moves the end of the last one.
        if (!isSameWay && _count < MostBolts) _bolts[_count++].Start = from;
        _bolts[_count - 1].End = to;
    }

    private void Reset()
    {
        _count = 0;
        _last = null;
        foreach (var bolt in _bolts) bolt.Hide();
    }

    private sealed class Bolt(SpriteRenderer picture)
    {
        public Vector2 Start { get; set; }

        public Vector2 End { get; set; }

        public Vector2 Direction => Numbers.Normalize(End - Start);

        public void Show(Sprite? look)
        {
            var way = End - Start;
            picture.Enabled = true;
            picture.Sprite = look;
            // The picture is centred between both ends, turned and stretched: from (0, 0) to (0,
            // 2) it lies at (0, 1), turned by 90 degrees, with a horizontal scale of 2.
            picture.Transform.Position = new Vector3((Start + End) * 0.5f, 0f);
            picture.Transform.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
            picture.Transform.LocalScale = new Vector2(way.Length(), 1f);
        }

        public void Hide() => picture.Enabled = false;
    }
}
