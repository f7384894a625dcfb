/*
 * Assembles one fighter as a tree of scene objects: a root with the WeaponView, two looks below
 * it, and the levels of the tiers below those. Build loads the four figures, lets AddLook and
 * AddLevel fill _levels, and only then hands the levels to the view and the level set. The cloth
 * of tier 1 gives the cells by which the parts of all tiers are placed. The root is made in the
 * constructor, so a builder serves for a single Build.
 */
using System.Numerics;
using Tindervale.Client.Backpack.Items;
using Tindervale.Client.Backpack.Mastery;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Backpack.Fighters;

/// <summary>Puts a living fighter together out of the drawings of its four tiers.</summary>
internal sealed partial class FighterBuilder
{
    private const int Tiers = 4;

    // Above all parts of a drawing.
    private const int MuzzleFlashOrder = 50;
    private const int WhiteFlashOrder = 70;

    /// <summary>The size of the flash of a merge against width and height together.</summary>
    private const float WhiteFlashShare = 0.45f;

    /// <summary>
    /// Shared by the cloths of all fighters.
    /// </summary>
    private static readonly Material s_flashing = new(MaterialKind.Flash);

    private readonly string _weaponId;
    private readonly WeaponVisualConfig? _look;
    private readonly FighterMoves _moves;
    private readonly SceneObject _root;
    private readonly WeaponView _view;
    /// <summary>
    /// Tier 1 is at index 0, here and in _figures. Empty until AddLook has run.
    /// </summary>
    private readonly SceneObject[] _levels = new SceneObject[Tiers];
    private readonly Figure[] _figures = new Figure[Tiers];

    public FighterBuilder(string weaponId, WeaponVisualConfig? look)
    {
        (_weaponId, _look) = (weaponId, look);
        // A weapon without a look fires with no delay.
        _moves = new FighterMoves(look?.FireDelaySeconds ?? 0f, IsThrower(weaponId), weaponId == GameConstants.WeaponIds.Firefighter);
        _root = new SceneObject(weaponId);
        _view = _root.Add<WeaponView>();
    }

    public SceneObject Build()
    {
        for (var i = 0; i < Tiers; i++)
            _figures[i] = Figure.Load($"fighters/{_weaponId}-{i + 1}") ?? throw new InvalidOperationException($"There is no drawing of '{_weaponId}' at tier {i + 1}.");
        // Taken from tier 1 alone and used for every tier, so the cloths of the four drawings
        // should cover the same cells.
        var cells = CellsOf(_figures[0]);
        var highlight = AddMergeHighlight(cells);
        var counter = new SceneObject("Counter", _root.Transform).Transform;
        // The body's drawing may name a place for the counter; otherwise it sits in the middle of
        // the cells.
        counter.LocalPosition = new Vector3(_figures[0].Find("body")?.Counter ?? cells.Center, 0f);
        AddLook("Default", 1, 3, cells, out _view.defaultMergeLevelVisualRoot);
        AddLook("MaxLevel", 4, 4, cells, out _view.maxMergeLevelVisualRoot);
        AddSkillLight(cells);
        AddPuff(cells);

        _view.chargeCounterAnchor = counter;
        // From here on _levels is read, so both calls of AddLook must come before.
        _view.animator = _levels[0].Get<Animator>();
        _view.sortingGroup = [highlight, .. _levels.Select(level => level.Get<SortingGroup>()!)];
        _root.Add<WeaponLevelVisualSet>(s => (s.level1, s.level2, s.level3, s.level4) = (_levels[0], _levels[1], _levels[2], _levels[3]));
        AddMastery(cells, counter);
        return _root;
    }

    /// <summary>
    /// FighterMoves is told the answer; a new weapon that is thrown has to be added to this list.
    /// </summary>
    private static bool IsThrower(string weaponId) => weaponId is GameConstants.WeaponIds.Chemist or GameConstants.WeaponIds.Lumberjack
        or GameConstants.WeaponIds.Molotov or GameConstants.WeaponIds.MrBlizzard or GameConstants.WeaponIds.Shaman or GameConstants.WeaponIds.Tomahawk;

    /// <summary>The cloth covers just the cells.</summary>
    private static Rect CellsOf(Figure figure) => ClothOf(figure).Sprite.Bounds;

    /// <summary>
    /// Every tier needs this part: it gives the cells and becomes the cloth of the level, so a
    /// drawing without it stops the build.
    /// </summary>
    private static FigurePart ClothOf(Figure figure) => figure.Find("mat") ?? throw new InvalidOperationException($"'{figure.Path}' has no part 'mat'.");

    /// <summary>
    /// Tiers count from 1 and include the last. Only the first one starts active: in the default
    /// look level 1 is on and levels 2 and 3 are off, while level 4 is on under its own root. The
    /// levels of a look share one fire point.
    /// </summary>
    private void AddLook(string name, int firstTier, int lastTier, Rect cells, out SceneObject root)
    {
        root = new SceneObject(name, _root.Transform);
        var firePoint = new SceneObject(WeaponView.FirePointName, root.Transform).Transform;
        for (var tier = firstTier; tier <= lastTier; tier++)
        {
            var level = _levels[tier - 1] = AddLevel(root.Transform, tier, cells, firePoint);
            level.SetActive(tier == firstTier);
        }
    }

    private SceneObject AddLevel(Transform look, int tier, Rect cells, Transform firePoint)
    {
        var figure = _figures[tier - 1];
        var level = figure.Build($"Level{tier}");
        level.Transform.SetParent(look);

        // The cloth flashes for the whole fighter, so it belongs to the level itself.
        var cloth = ClothOf(figure);
        // The figure has built the cloth as a child; it is removed here, and the level draws the
        // same sprite itself, at order -1 beneath its parts.
        Lifetime.Destroy(level.Child(cloth.Name));
        level.Add<SpriteRenderer>(r => (r.Sprite, r.Order, r.Material) = (cloth.Sprite, -1, s_flashing));
        var renderers = new List<SpriteRenderer>();
        // Collected before the two flashes exist, so neither the view's list nor the shade of
        // sleep includes them.
        level.FindAll(renderers, inactive: true);
        _view.spriteRenderers.AddRange(renderers);

        var muzzle = AddMuzzle(level, figure, cells);
        var muzzleFlash = AddSprite("Flash", muzzle, $"effects/flash-{_look?.DamageType}", MuzzleFlashOrder);
        var whiteFlash = AddSprite("WhiteFlash", level.Transform, "effects/flash", WhiteFlashOrder);
        whiteFlash.Transform.LocalPosition = new Vector3(cells.Center, 0f);
        // A cloth of 2 by 1 gives (2 + 1) * 0.45 = 1.35, one of 1 by 1 gives 0.9.
        whiteFlash.Transform.LocalScale = new Vector2((cells.Width + cells.Height) * WhiteFlashShare);
        muzzleFlash.Object.SetActive(false);
        whiteFlash.Object.SetActive(false);

        var relay = level.Add<WeaponAnimationEventRelay>();
        var rig = level.Add<FighterRig>(r => r.FirePoint = firePoint);
        rig.Bind(figure, cells, muzzle);
        var sleep = new FighterSleep(level, renderers, TopOf(figure, cells));
        // The moves are built last, since they take the rig, the sleep, the relay and both
        // flashes.
        level.Add<Animator>(a => a.Controller = _moves.Build(rig, sleep, relay, muzzleFlash, whiteFlash, AddRipple(level, muzzle)));
        return level;
    }

    /// <summary>Whoever has no weapon shoots out of its middle.</summary>
    private static Transform AddMuzzle(SceneObject level, Figure figure, Rect cells)
    {
        var weapon = figure.Find("weapon");
        // Hangs on the weapon where there is one, so that it moves along with it.
        var muzzle = new SceneObject("Muzzle", (weapon is null ? level : level.Descendant(weapon.Name)!).Transform).Transform;
        // Muzzle and pivot are both places in the drawing; their difference is the place as seen
        // from the weapon. Without a weapon it is null, and the middle of the cells is used.
        muzzle.LocalPosition = new Vector3(weapon?.Muzzle - weapon?.Pivot ?? cells.Center, 0f);

        // Fire is drawn pointing up.
        muzzle.LocalRotation = (figure.Find("arm")?.Aim ?? 180f) - 90f;
        return muzzle;
    }

    /// <summary>
    /// The bounds of a sprite are measured from its pivot: a head at height 1 that reaches 0.4
    /// above it ends at 1.4. Without a head it is the middle of the upper edge of the cells.
    /// </summary>
    private static Vector2 TopOf(Figure figure, Rect cells) =>
        figure.Find("head") is { } head ? new Vector2(head.Pivot.X, head.Pivot.Y + head.Sprite.Bounds.MaxY) : new Vector2(cells.Center.X, cells.MaxY);

    private static SpriteRenderer AddSprite(string name, Transform parent, string drawing, int order) =>
        new SceneObject(name, parent).Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (SpriteStore.Find(drawing), order));
}
