using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// A monster's health bar and, below it, a row of badges for its statuses. A boss has them at its feet, where every road
/// leaves room, and in front of the whole fight; any other monster has them over its head.
/// </summary>
internal sealed class MonsterSigns
{
    private const int BadgeOrder = 4;
    private const float BarOverHead = 0.24f;
    private const float BarBelowFeet = 0.16f;

    /// <summary>How far below the field a boss's badges may hang. Right below that, the base shows its own health.</summary>
    private const float LowestBelowField = 0.5f;

    private const float BadgeOverlap = 0.86f;

    private readonly bool _isBoss;
    private readonly Transform _root;
    private readonly Vector2 _barSize;
    private readonly float _badgeSize;
    private readonly SceneObject[] _badges;

    /// <param name="order">Within the monster.</param>
    public MonsterSigns(Transform feet, bool isBoss, int order)
    {
        _isBoss = isBoss;
        _barSize = isBoss ? new Vector2(1.7f, 0.26f) : new Vector2(0.625f, 0.156f);
        _badgeSize = isBoss ? 0.38f : 0.29f;
        _root = feet.Add("Signs");
        var group = _root.Object.Add<SortingGroup>(g => g.Order = order);
        if (isBoss) (group.SortsAtRoot, group.LayerName, group.Order) = (true, SortingPlace.DragLayer, BattleOrder.BossSigns);
        Bar = EnemyHpBarBuilder.Build(_root, _barSize, isBoss);
        (Slow, Poison, Healing, Charged) = (AddBadge("slow"), AddBadge("poison"), AddBadge("healing"), AddBadge("electrified"));
        Bar.brokenShieldGameObject = AddBadge("corrosion");
        _badges = [Slow, Poison, Healing, Bar.brokenShieldGameObject, Charged];
    }

    public EnemyHpBar Bar { get; }

    public SceneObject Slow { get; }

    public SceneObject Poison { get; }

    /// <summary>Stands in for <see cref="Poison"/> on whoever thrives on it.</summary>
    public SceneObject Healing { get; }

    public SceneObject Charged { get; }

    /// <summary>The room that bar and badges take above the monster's head.</summary>
    public float Overhead => _isBoss ? 0f : BarOverHead + _barSize.Y * 0.6f;

    /// <summary>What the bar with its icon and a full row of badges covers, measured from the feet.</summary>
    public Rect Area
    {
        get
        {
            var middle = new Vector2(_root.LocalPosition.X, _root.LocalPosition.Y);
            var half = _barSize * 0.5f;
            return Rect.Between(middle - half - new Vector2(EnemyHpBarBuilder.BossIconSize * 0.8f, _badgeSize), middle + half);
        }
    }

    /// <summary>Positions the signs for a monster of that height, and closes the gaps in the row of badges.</summary>
    /// <param name="feet">In the world.</param>
    public void Arrange(Vector2 feet, float height)
    {
        var furthest = GameplaySceneRoots.ClearArea.MaxX - _barSize.X * 0.5f - EnemyHpBarBuilder.BossIconSize * 0.8f;
        var lowest = GameplaySceneRoots.FieldBottom - LowestBelowField + _badgeSize + _barSize.Y * 0.5f;
        _root.LocalPosition = _isBoss
            ? new Vector3(Math.Clamp(feet.X, -furthest, furthest) - feet.X, MathF.Max(-BarBelowFeet, lowest - feet.Y), 0f)
            : new Vector3(0f, height + BarOverHead, 0f);

        var count = 0;
        foreach (var badge in _badges) count += badge.ActiveSelf ? 1 : 0;
        var pitch = _badgeSize * BadgeOverlap;
        var place = new Vector3((1 - count) * 0.5f * pitch, -0.45f * (_barSize.Y + _badgeSize), 0f);
        foreach (var badge in _badges)
        {
            if (!badge.ActiveSelf) continue;
            badge.Transform.LocalPosition = place;
            place.X += pitch;
        }
    }

    private SceneObject AddBadge(string status)
    {
        var badge = _root.AddPicture($"effects/status-{status}", BadgeOrder);
        badge.Transform.LocalScale = new Vector2(_badgeSize / badge.Sprite!.Bounds.Width);
        badge.Object.SetActive(false);
        return badge.Object;
    }
}
