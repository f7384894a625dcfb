/*
 * Builds the object tree of one fighter out of four figures loaded by weapon id. The constructor
 * loads the figures, takes the cells from the cloth of the first and makes the root with what all
 * tiers share: the view, the counter's anchor and the stars. Build then makes two looks, one for
 * tiers 1 to 3 and one for tier 4, and AddLevel gives each tier its renderers, muzzle, flashes,
 * rig and animator. A builder is good for one fighter: it keeps a single root, and a second Build
 * would add everything to it again.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;
using static Tindervale.Gameplay.Core.GameConstants;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>Puts a living fighter together out of the drawings of its four tiers.</summary>
internal sealed partial class FighterBuilder
{
    /// <summary>
    /// Build and AddMastery also count on four: they have the tier numbers 3 and 4 and the fields
    /// level1 to level4 written out.
    /// </summary>
    private const int Tiers = 4;

    // Above all parts of a drawing.
    private const int MuzzleFlashOrder = 50;
    private const int WhiteFlashOrder = 70;

    /// <summary>The size of the flash of a merge against width and height together.</summary>
    private const float WhiteFlashShare = 0.45f;

    private static readonly Material s_flashing = new(MaterialKind.Flash);

    private readonly string _weaponId;
    private readonly WeaponVisualConfig? _look;
    private readonly FighterMoves _moves;
    private readonly SceneObject _root;
    private readonly WeaponView _view;
    private readonly Figure[] _figures = new Figure[Tiers];
    /// <summary>
    /// Tier n stands at index n - 1. Empty until AddLook fills it, so whatever reads it has to come
    /// later in Build.
    /// </summary>
    private readonly SceneObject[] _levels = new SceneObject[Tiers];

    /// <summary>What the fighter covers of the backpack.</summary>
    private readonly Rect _cells;

    private readonly Transform _counter;
    private readonly ParticleEffect _stars;

    public FighterBuilder(string weaponId, WeaponVisualConfig? look)
    {
        (_weaponId, _look) = (weaponId, look);
        _moves = new FighterMoves(look?.FireDelaySeconds ?? 0f, IsThrower(weaponId), weaponId == WeaponIds.Firefighter);
        for (var i = 0; i < Tiers; i++) _figures[i] = Pictures.RequireFigure($"fighters/{weaponId}-{i + 1}");
        // The first tier speaks for all: its cloth sets the cells from which sizes, middles and
        // rims are worked out, so the drawings of the other tiers are taken to cover the same
        // area.
        _cells = ClothOf(_figures[0]).Sprite.Bounds;
        _root = new SceneObject(weaponId);
        _view = _root.Add<WeaponView>();
        _counter = _root.Transform.Add("Counter", _figures[0].Find("body")?.Counter ?? _cells.Center);
        _stars = AddStars();
    }

    public SceneObject Build()
    {
        var highlight = AddMergeHighlight();
        _view.defaultMergeLevelVisualRoot = AddLook("Default", 1, 3);
        _view.maxMergeLevelVisualRoot = AddLook("MaxLevel", 4, 4);
        AddSkillLight();
        AddPuff();
        AddMastery();
        _view.chargeCounterAnchor = _counter;
        _view.animator = _levels[0].Get<Animator>()!;
        _view.sortingGroup = [highlight, .. _levels.Select(level => level.Get<SortingGroup>()!)];
        _root.Add<WeaponLevelVisualSet>(s =>
            (s.level1, s.level2, s.level3, s.level4) = (_levels[0], _levels[1], _levels[2], _levels[3]));
        return _root;
    }

    private static bool IsThrower(string weaponId) =>
        weaponId is WeaponIds.Chemist or WeaponIds.Lumberjack or WeaponIds.Molotov
            or WeaponIds.MrBlizzard or WeaponIds.Shaman or WeaponIds.Tomahawk;

    /// <summary>The cloth below a fighter, which covers exactly its cells.</summary>
    private static FigurePart ClothOf(Figure figure) =>
        figure.Find("mat") ?? throw new InvalidOperationException($"'{figure.Path}' has no part 'mat'.");

    /// <summary>
    /// The tiers of a look share one fire point, which a rig moves to its own muzzle. Only the
    /// first tier of a look starts active: tier 1 in "Default", tier 4 in "MaxLevel".
    /// </summary>
    private SceneObject AddLook(string name, int firstTier, int lastTier)
    {
        var root = _root.Transform.Add(name);
        var firePoint = root.Add(WeaponView.FirePointName);
        for (var tier = firstTier; tier <= lastTier; tier++)
        {
            var level = _levels[tier - 1] = AddLevel(root, _figures[tier - 1], firePoint);
            level.SetActive(tier == firstTier);
        }

        return root.Object;
    }

    private SceneObject AddLevel(Transform look, Figure figure, Transform firePoint)
    {
        var level = figure.Build(figure.Path);
        level.Transform.SetParent(look);

        // The cloth flashes for the whole fighter, so it belongs to the level itself.
        var cloth = ClothOf(figure);
        Lifetime.Destroy(level.Child(cloth.Name));
        level.Add<SpriteRenderer>(r => (r.Sprite, r.Order, r.Material) = (cloth.Sprite, -1, s_flashing));
        // Collected before the flashes are added, so the view and the sleep get the fighter and
        // its cloth alone. Inactive parts are included.
        var renderers = new List<SpriteRenderer>();
        level.FindAll(renderers, inactive: true);
        _view.spriteRenderers.AddRange(renderers);

        var muzzle = AddMuzzle(level, figure);

        // A hose and a slingshot spit no fire.
        var flash = _weaponId is WeaponIds.Firefighter or WeaponIds.TheBoy ? _weaponId : $"{_look?.DamageType}";
        var muzzleFlash = muzzle.AddPicture($"effects/flash-{flash}", MuzzleFlashOrder);
        var whiteFlash = level.Transform.AddPicture("effects/flash", WhiteFlashOrder, _cells.Center);
        whiteFlash.Transform.LocalScale = new Vector2((_cells.Width + _cells.Height) * WhiteFlashShare);
        muzzleFlash.Object.SetActive(false);
        whiteFlash.Object.SetActive(false);

        var relay = level.Add<WeaponAnimationEventRelay>();
        var rig = level.Add<FighterRig>(r => r.FirePoint = firePoint);
        rig.Bind(figure, _cells, muzzle);
        var sleep = new FighterSleep(level.Transform, renderers, TopOf(figure));
        // The tiers share _moves and its curves, while each call makes a controller bound to this
        // tier's rig, relay and flashes.
        var controller = _moves.Build(rig, sleep, relay, muzzleFlash, whiteFlash, _stars.Play, AddRipple(level, muzzle));
        level.Add<Animator>(a => a.Controller = controller);
        return level;
    }

    /// <summary>Adds the muzzle at the weapon's tip, or at the middle of a fighter drawn without one.</summary>
    private Transform AddMuzzle(SceneObject level, Figure figure)
    {
        var weapon = figure.Find("weapon");
        var holder = weapon is null ? level : level.Descendant(weapon.Name)!;
        // The muzzle hangs on the weapon, so its place is counted from the weapon's pivot. The
        // subtraction comes before the ??: without a weapon it gives null, and the middle of the
        // cells is used.
        var muzzle = holder.Transform.Add("Muzzle", weapon?.Muzzle - weapon?.Pivot ?? _cells.Center);

        // Fire is drawn pointing up.
        muzzle.LocalRotation = (figure.Find("arm")?.Aim ?? 180f) - 90f;
        return muzzle;
    }

    /// <summary>
    /// The sprite's bounds count from its pivot, so a head with its pivot at a height of 0.9 and a
    /// MaxY of 0.4 ends at 1.3. Without a head, the top of the cells serves.
    /// </summary>
    private Vector2 TopOf(Figure figure) => figure.Find("head") is { } head
        ? new Vector2(head.Pivot.X, head.Pivot.Y + head.Sprite.Bounds.MaxY)
        : new Vector2(_cells.Center.X, _cells.MaxY);
}
