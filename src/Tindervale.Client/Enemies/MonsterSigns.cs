using System.Numerics;
using Tindervale.Client.Common;
using Tindervale.Client.Presentation;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Enemies;

/// <summary>
/// A monster's health bar and, below it, a row of badges for its statuses. They are drawn over all monsters and cover no
/// face: a boss has them at its feet, where there is room on every road, any other monster over its head.
/// </summary>
internal sealed class MonsterSigns
{
    public const string Name = "Signs";

    private const float BarOverHead = 0.22f;
    private const float BarBelowFeet = 0.16f;
    private const float BadgeOverlap = 0.9f;

    private readonly bool _isBoss;
    private readonly Transform _root;
    private readonly Vector2 _barSize;
    private readonly float _badgeSize;
    private readonly SceneObject[] _badges;

    public MonsterSigns(Transform feet, bool isBoss)
    {
        _isBoss = isBoss;
        _barSize = isBoss ? new Vector2(1.7f, 0.26f) : new Vector2(0.625f, 0.156f);
        _badgeSize = isBoss ? 0.38f : 0.29f;
        _root = feet.Add(Name);
        _root.Object.Add<SortingGroup>(group =>
        {
            group.SortsAtRoot = true;
            (group.LayerName, group.Order) = isBoss
                ? (SortingPlace.DragLayer, BattleOrder.BossSigns)
                : (SortingPlace.DefaultLayer, BattleOrder.MonsterSigns);
        });
        Bar = EnemyHpBarBuilder.Build(_root, _barSize, isBoss);
        _badges = [Slow = AddBadge("slow"), Poison = AddBadge("poison"), Bar.brokenShieldGameObject = AddBadge("corrosion")];
    }

    public EnemyHpBar Bar { get; }

    public SceneObject Slow { get; }

    public SceneObject Poison { get; }

    /// <summary>The room that they take above the monster's head.</summary>
    public float Overhead => _isBoss ? 0f : BarOverHead + _barSize.Y * 0.6f;

    /// <summary>Follows a monster of that height, and closes the gaps in the row of badges.</summary>
    public void Arrange(float feetX, float height)
    {
        var furthest = GameplaySceneRoots.ClearArea.MaxX - _barSize.X * 0.5f - _badgeSize * 0.75f;
        var x = _isBoss ? Math.Clamp(feetX, -furthest, furthest) - feetX : 0f;
        _root.LocalPosition = new Vector3(x, _isBoss ? -BarBelowFeet : height + BarOverHead, 0f);

        var count = 0;
        foreach (var badge in _badges) count += badge.ActiveSelf ? 1 : 0;
        var pitch = _badgeSize * BadgeOverlap;
        var place = new Vector3((1 - count) * 0.5f * pitch, -0.4f * (_barSize.Y + _badgeSize), 0f);
        foreach (var badge in _badges)
        {
            if (!badge.ActiveSelf) continue;
            badge.Transform.LocalPosition = place;
            place.X += pitch;
        }
    }

    private SceneObject AddBadge(string status)
    {
        var badge = _root.AddPicture($"effects/status-{status}", -1);
        badge.Transform.LocalScale = new Vector2(_badgeSize / badge.Sprite!.Bounds.Width);
        badge.Object.SetActive(false);
        return badge.Object;
    }
}
