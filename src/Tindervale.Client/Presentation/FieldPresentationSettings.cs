using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation;

public sealed class EnemyFieldPresentationSettings
{
    public float fieldCellSize = 1f;
    public EnemyRoadPresentationSettings road = new();
    public LevelStartPathPreviewPresentationSettings pathPreview = new();
}

/// <summary>The tiles of the road where no theme has its own.</summary>
public sealed class EnemyRoadPresentationSettings
{
    public Template? startPrefab;
    public Template? finishPrefab;
    public Template? horizontalPrefab;
    public Template? verticalPrefab;
    public Template? cornerUpRightPrefab;
    public Template? cornerUpLeftPrefab;
    public Template? cornerDownRightPrefab;
    public Template? cornerDownLeftPrefab;
}

public sealed class LevelStartPathPreviewPresentationSettings
{
    public Template? arrowPrefab;
}

public sealed class ProjectilePresentationSettings
{
    /// <summary>Where the shaman's poison strikes an enemy beside the one that was hit.</summary>
    public Template? shamanAdjacentPoisonHitVfxPrefab;
}

/// <summary>The numbers that fly up where damage is done.</summary>
public sealed class DamageTooltipPresentationSettings
{
    public Template? tooltipPrefab;

    /// <summary>The template for critical hits; null to use the normal one.</summary>
    public Template? criticalTooltipPrefab;

    public bool usePooling = true;
    public Vector3 worldOffset = new(0f, 0.8f, 0f);

    /// <summary>The area into which numbers are moved before they rise; null for no limit.</summary>
    public Rect? area;

    /// <summary>The places a number may take, the best first. It takes the one where it covers the least.</summary>
    public Vector3[] staggerOffsets = [default];

    public Color normalDamageColor = Color.White;
    public Color slowDamageColor = new(0.35f, 0.7f, 1f);
    public Color electrifiedDamageColor = new(1f, 0.9f, 0.2f);
    public Color poisonTickDamageColor = new(0.35f, 1f, 0.45f);
    public Color corrosionDamageColor = new(0.55f, 1f, 0.75f);
    public Color baseAttackDamageColor = new(1f, 0.38f, 0.2f);
    public float criticalScaleMultiplier = 1.15f;
}

/// <summary>The small numbers over weapons that collect charges.</summary>
public sealed class MasteryCounterPresentationSettings
{
    public Template? prefab;
    public Dictionary<string, Template?> prefabsByWeaponId = new(StringComparer.Ordinal);
    public Vector3 worldOffset = new(0f, 0.65f, 0f);
    public Color color = Color.White;
    public Dictionary<string, Color> colorsByWeaponId = new(StringComparer.Ordinal);

    public Template? GetPrefab(string? weaponId) =>
        !string.IsNullOrEmpty(weaponId) && prefabsByWeaponId.TryGetValue(weaponId, out var own) && own.IsAlive() ? own : prefab;

    public Color GetColor(string? weaponId) =>
        !string.IsNullOrEmpty(weaponId) && colorsByWeaponId.TryGetValue(weaponId, out var own) ? own : color;
}

/// <summary>The labels that announce a weapon's new bonus.</summary>
public sealed class AttributeChangePresentationSettings
{
    public Template? prefab;
    public Vector3 worldOffset = new(0f, 0.5f, 0f);
    public Vector3 riseOffset = new(0f, 0.35f, 0f);
    public float riseDuration = 0.45f;
    public float delayBetweenViewStarts = 0.1f;
}

public sealed class BackpackHpBarPresentationSettings
{
    public Template? prefab;
    public Vector3 worldOffset;

    /// <summary>How much higher the bar stands while the run requests it.</summary>
    public float battleStartYOffset;

    /// <summary>The fill's colours, each by the share of HP from which it applies.</summary>
    public Dictionary<float, Color> hpBarColors = [];

    /// <summary>The offset of the hidden bar from its visible position.</summary>
    public Vector3 hiddenWorldOffset = new(0f, 0.0385f, 0f);

    public float moveAnimationDelay;
    public float moveAnimationDuration = 0.5f;
    public Ease moveEase = Ease.InOutSine;
}
