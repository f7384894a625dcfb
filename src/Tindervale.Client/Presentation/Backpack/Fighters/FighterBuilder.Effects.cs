/*
 * Adds the merge highlight, the ability's light, the particles and the mastery signs to the
 * fighter that Build puts together. AddStars runs in the constructor and Build calls most of the
 * rest; AddMastery must wait until AddLook has filled _levels, for it looks up drawn parts in the
 * finished tiers. AddRipple runs once for each tier while that tier is made, and its result goes
 * into the ability's clip. Highlight and light start switched off and are reached through the
 * view. Rims and particles take their size and place from _cells.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Weapons;
using static Tindervale.Gameplay.Core.GameConstants;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

// What surrounds a fighter, and the signs of its mastery.
internal sealed partial class FighterBuilder
{
    private const float MergeRim = 0.07f;
    private const float SkillRim = 0.12f;
    /// <summary>
    /// Both the longest life of a bit of the puff and the removal delay given to the view, so a
    /// change here moves the two together.
    /// </summary>
    private const float PuffSeconds = 0.45f;

    // On the layer of weapons that use their ability, just behind them.
    private const int SkillLightOrder = 1000;
    private const int PuffOrder = 800;
    private const int RippleOrder = 1100;

    private const float RippleWidth = 4f;

    private static readonly Template<TriggeredRadialRippleRefractionView> s_ripple = new("SkillRipple", () =>
    {
        var ripple = new SceneObject();
        ripple.Transform.LocalScale = new Vector2(RippleWidth);
        ripple.Add<SpriteRenderer>(r =>
        {
            (r.Sprite, r.Material) = (PlaceholderSpriteLibrary.WhiteSquare, new Material(MaterialKind.RippleBurst));
            r.Color = ColorOf(WeaponDamageType.Electric);
            (r.LayerName, r.Order) = (SortingPlace.DragLayer, RippleOrder);
        });
        ripple.Add<TriggeredRadialRippleRefractionView>();
        return ripple;
    });

    /// <summary>
    /// The colours of these two are the same for all fighters, so they can be shared. The coloured
    /// rim of the skill light depends on the damage type and gets a material of its own for each
    /// fighter.
    /// </summary>
    private static readonly Material s_mergeRim = Silhouette(Color.FromHex("#FFD75E"));
    private static readonly Material s_skillRim = Silhouette(Color.White);

    /// <summary>Shows nothing of a sprite but its outline, filled with one colour.</summary>
    private static Material Silhouette(Color color)
    {
        var material = new Material(MaterialKind.Flash);
        material.SetFloat(Material.Id("_HitFlash"), 1f);
        material.SetColor(Material.Id("_FlashColor"), color);
        return material;
    }

    private static Color ColorOf(WeaponDamageType damageType) => Color.FromHex(damageType switch
    {
        WeaponDamageType.Physical => "#F58A4B",
        WeaponDamageType.Electric => "#FFD93B",
        WeaponDamageType.Frost => "#6CCBF2",
        WeaponDamageType.Poison => "#8FD047",
        _ => "#FFF4DC",
    });

    /// <summary>A golden rim in the shape of the cells, or around them all when the cloth stays behind.</summary>
    private SortingGroup AddMergeHighlight()
    {
        // The root starts hidden, but of its two children only the frame is switched off. Turning
        // on the root alone therefore shows the rim of the cloth; for a lifted fighter the two
        // children have to be swapped.
        var highlight = _view.mergeHighlightVisualRoot = _root.Transform.Add(WeaponView.MergeHighlightName).Object;
        _view.clothHighlight = AddRim(highlight.Transform, MergeRim, s_mergeRim).Object;
        _view.liftedHighlight = highlight.Transform.Add("Frame", _cells.Center).Object;
        _view.liftedHighlight.Add<SpriteRenderer>(r => (r.Sprite, r.Mode, r.Size) = (SpriteStore.Find("effects/frame"), SpriteMode.Sliced, _cells.Size));
        _view.liftedHighlight.SetActive(false);
        highlight.SetActive(false);
        return highlight.Add<SortingGroup>();
    }

    /// <summary>Light in the colour of the fighter's damage, for as long as its ability lasts.</summary>
    private void AddSkillLight()
    {
        var light = _view.skillVisualRoot = _root.Transform.Add("SkillLight").Object;
        light.Add<SortingGroup>(g => (g.LayerName, g.Order) = (SortingPlace.DragLayer, SkillLightOrder));
        var color = AddRim(light.Transform, SkillRim, Silhouette(ColorOf(_look?.DamageType ?? WeaponDamageType.None)));
        AddRim(light.Transform, SkillRim * 0.45f, s_skillRim);
        AbilityTemplates.AddFlare(light.Transform.Add("Flare", _cells.Center), _cells.Size, _look?.DamageType ?? WeaponDamageType.None);
        // The sine takes the alpha from 0.8 up to 1, down to 0.6 and back in 0.8 seconds. Only the
        // coloured rim is tinted; its hue comes from the material, so the tint stays white.
        var shine = new Clip(0.8f, loop: true).Tint(color, static t => Color.White.WithAlpha(0.8f + 0.2f * MathF.Sin(t * MathF.Tau)));
        light.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l.State("Shine", shine)));
        light.SetActive(false);
    }

    /// <summary>
    /// Enlarges the first tier's cloth so that it stands out by the same width on each side,
    /// whatever its shape. Scaling works from the origin and would push the middle away, so the
    /// position takes that shift back. Cells from (0, 0) to (2, 1) with a width of 0.1 give the
    /// scale (1.1, 1.2) and the position (-0.1, -0.1); the rim then runs from (-0.1, -0.1) to (2.1,
    /// 1.1).
    /// </summary>
    private SpriteRenderer AddRim(Transform parent, float width, Material material)
    {
        var size = (_cells.Size + new Vector2(2f * width)) / _cells.Size;
        var rim = parent.Add("Rim", _cells.Center * (Vector2.One - size));
        rim.LocalScale = size;
        return rim.Object.Add<SpriteRenderer>(r => (r.Sprite, r.Material, r.Order) = (ClothOf(_figures[0]).Sprite, material, 1));
    }

    private void AddPuff()
    {
        _view.spawnOffVisualBeforeRemovalDelay = PuffSeconds;
        _view.spawnOffVisual = _root.Transform.Add("Puff", _cells.Center).Object.Add<ParticleEffect>(p =>
        {
            (p.LayerName, p.Order, p.PlaysWhenEnabled) = (SortingPlace.TowerLayer, PuffOrder, false);
            p.Sprite = SpriteStore.Find("effects/bit-stuffing");
            // Number and spread grow with the fighter: cells 2 wide and 1 high give 28 bits and a
            // radius of 0.6. The cast drops any fraction.
            p.Burst = (int)(14f * _cells.Width * _cells.Height);
            p.Duration = 0.05f;
            p.Radius = 0.2f * (_cells.Width + _cells.Height);
            p.Lifetime = (0.25f, PuffSeconds);
            p.Speed = (0.4f, 1.6f);
            p.Drag = 4f;
            p.Size = (0.2f, 0.45f);
            p.Spin = (-120f, 120f);
        });
    }

    /// <summary>Stars that fly off when two have become one.</summary>
    private ParticleEffect AddStars() => _root.Transform.Add("Stars", _cells.Center).Object.Add<ParticleEffect>(p =>
    {
        (p.LayerName, p.Order, p.PlaysWhenEnabled) = (SortingPlace.TowerLayer, PuffOrder, false);
        // The number of stars is fixed and only the radius follows the cells. PlaysWhenEnabled is
        // off, so they wait until the clip of a merge calls Play.
        p.Sprite = SpriteStore.Find("effects/bit-star");
        (p.Burst, p.Duration, p.Radius) = (9, 0.05f, 0.15f * (_cells.Width + _cells.Height));
        (p.Lifetime, p.Speed, p.Drag) = ((0.4f, 0.65f), (3f, 5.5f), 5f);
        (p.Size, p.Spin) = ((0.16f, 0.28f), (-240f, 240f));
    });

    /// <summary>
    /// Gives each tier of the Electrician a view with the ripple template and this tier's muzzle,
    /// and returns the method that starts it. Null for all others, and FighterMoves then leaves the
    /// event out of the ability's clip.
    /// </summary>
    private Action? AddRipple(SceneObject level, Transform muzzle)
    {
        if (_weaponId != WeaponIds.Electrician) return null;
        return level.Add<ElectricianSkillRippleView>(v => (v.ripplePrefab, v._parentInstantiate) = (s_ripple, muzzle)).PlaySkillRipple;
    }

    /// <summary>
    /// Signs that hang on the root are made here; those that belong to a single tier follow in
    /// AddMasterySet, which runs for all four levels. No weapon has a case in both switches, and
    /// one without a case gets nothing.
    /// </summary>
    private void AddMastery()
    {
        switch (_weaponId)
        {
            case WeaponIds.TheBoy:
                AddSwitch(BackpackItemView.MasteryPoisonVisualName, "green-stone", 1, 4);
                break;
            case WeaponIds.Mine:
                AddSwitch(BackpackItemView.MasteryMineShineVisualName, "shine", 1, 4);
                break;
            case WeaponIds.Electrician:
                _view.defaultMasteryElectricianEyesVisual = AddSwitch("Eyes", "eyes-glow", 1, 3);
                _view.maxMergeLevelMasteryElectricianEyesVisual = AddSwitch("MaxLevelEyes", "eyes-glow", 4, 4);
                _view.defaultMasteryElectricianGunLightVisual = AddSwitch("GunLight", "gun-light", 1, 3);
                _view.maxMergeLevelMasteryElectricianGunLightVisual = AddSwitch("MaxLevelGunLight", "gun-light", 4, 4);
                break;
            case WeaponIds.Iceman:
                _view.defaultMasteryIcemanSnowVisual = AddSwitch("Snow", "snow", 1, 3);
                _view.maxMergeLevelMasteryIcemanSnowVisual = AddSwitch("MaxLevelSnow", "snow", 4, 4);
                // The bits hang below the switch, so they go on and off with its object. A
                // negative speed lets them fall.
                AddRisingBits(_view.defaultMasteryIcemanSnowVisual, "effects/bit-snowflake", speed: -0.5f);
                AddRisingBits(_view.maxMergeLevelMasteryIcemanSnowVisual, "effects/bit-snowflake", speed: -0.5f);
                break;
            case WeaponIds.Android:
                var blueXp = _root.Transform.Add("BlueXp").Object;
                AddRisingBits(blueXp, "effects/bit-xp", speed: 0.6f);
                blueXp.SetActive(false);
                _root.Add<AndroidMasteryVisualSet>(s => s.blueXp = blueXp);
                break;
        }

        foreach (var level in _levels) AddMasterySet(level);
    }

    private void AddMasterySet(SceneObject level)
    {
        switch (_weaponId)
        {
            case WeaponIds.Lumberjack:
                level.Add<LumberjackMasteryVisualSet>(s => s.eyes = level.Descendant("eyes-glow")!);
                break;
            case WeaponIds.SpeedFlag:
                level.Add<SpeedFlagMasteryVisualSet>(s =>
                    (s.lightningBlinks, s.shine) = (level.Descendant("lightning")!, level.Descendant("shine")!));
                break;
            case WeaponIds.DamageFlag:
                // The green sprite is whatever the body shows at this moment, so the set must be
                // made before anything changes that picture; the red one is read from another part
                // of the same tier.
                var body = level.Child("body")!.Get<SpriteRenderer>()!;
                var red = level.Descendant("red-body")!.Get<SpriteRenderer>()!.Sprite;
                level.Add<DamageFlagMasteryVisualSet>(s =>
                    (s.shine, s.body, s.greenSprite, s.redSprite) = (level.Descendant("shine")!, body, body.Sprite!, red!));
                break;
            case WeaponIds.Engineer:
                level.Add<EngineerMasteryAuraVisual>(s => s.aura = level.Descendant("aura"));
                break;
            case WeaponIds.Tomahawk:
                level.Add<TomahawkMasteryVisualSet>(s => (s.wind, s.chargeCounterAnchor) = (level.Descendant("wind")!, _counter));
                break;
        }
    }

    /// <summary>
    /// Gathers the part of that name from a run of tiers, both ends included: 1 and 3 take
    /// _levels[0] to _levels[2]. Each of these tiers must have the part. The object is switched off
    /// before PartSwitch is added, so the list is complete by the time the object is first turned
    /// on.
    /// </summary>
    private SceneObject AddSwitch(string name, string part, int firstTier, int lastTier)
    {
        var item = _root.Transform.Add(name).Object;
        item.SetActive(false);
        var parts = item.Add<PartSwitch>().Parts;
        for (var tier = firstTier; tier <= lastTier; tier++) parts.Add(_levels[tier - 1].Descendant(part)!);
        return item;
    }

    /// <summary>Small things that float up, or down, in front of the fighter.</summary>
    private void AddRisingBits(SceneObject parent, string drawing, float speed)
    {
        // The start lies against the motion, so that the bits drift across the middle: in cells 1
        // high, a speed of 0.6 starts them 0.3 below it and -0.5 starts them 0.3 above it.
        var place = parent.Transform.Add("Bits", _cells.Center - new Vector2(0f, MathF.Sign(speed) * _cells.Height * 0.3f));
        place.Object.Add<ParticleEffect>(p =>
        {
            (p.LayerName, p.Order, p.IsLooping) = (SortingPlace.TowerLayer, PuffOrder, true);
            p.Sprite = SpriteStore.Find(drawing);
            (p.Rate, p.Duration, p.Lifetime) = (8f, 1f, (0.9f, 1.4f));
            (p.Direction, p.Cone, p.Speed) = (MathF.Sign(speed) * 90f, 20f, MathF.Abs(speed));
            (p.Radius, p.Size, p.Spin) = (_cells.Width * 0.45f, (0.14f, 0.24f), (-60f, 60f));
        });
    }
}
