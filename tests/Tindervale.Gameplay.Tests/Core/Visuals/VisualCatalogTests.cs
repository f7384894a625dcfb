/*
 * Pins down the lookup, validation and fallback rules of the weapon, enemy and theme visual
 * catalogs, and the formatting of weapon stats. Most tests build a small catalog with deliberate
 * faults and compare the complete error text, so the wording and order of messages are part of the
 * contract. Lookups return the first entry with an id, while validation reports the repeated one.
 * Where a fault goes to the log instead of an out parameter, a LogRecorder has to be open before
 * the call that writes it.
 */
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Visuals;

public sealed class VisualCatalogTests
{
    /// <summary>
    /// One shared template fills each slot that only has to be assigned; tests that compare slots
    /// by reference make their own.
    /// </summary>
    private static readonly Template s_look = Template("look");

    [Fact]
    public void The_first_weapon_of_an_id_is_found_and_letter_case_counts()
    {
        WeaponVisualConfig first = Weapon("Sniper"), second = Weapon("Sniper");
        // The null and blank entries come first, so the lookup must step over them to reach the
        // first Sniper.
        var catalog = new WeaponVisualCatalog { entries = [null!, Weapon(" "), first, second] };

        Assert.Same(first, catalog.GetByWeaponId("Sniper"));
        Assert.False(catalog.TryGetByWeaponId("sniper", out _));
        var error = Assert.Throws<InvalidOperationException>(() => catalog.GetByWeaponId("  "));
        Assert.Equal("WeaponVisualCatalog has no config for weaponId '  '.", error.Message);
        // The empty id in the list of known ids is passed over, so only Marine and Mine are
        // reported, in the order asked.
        Assert.False(catalog.ValidateKnownWeaponIds(["Sniper", "", "Marine", "Mine"], out var missing));
        Assert.Equal("WeaponVisualCatalog is missing configs for weaponIds: Marine, Mine", missing);
        Assert.True(catalog.ValidateKnownWeaponIds(null, out missing));
        Assert.Null(missing);
    }

    [Fact]
    public void A_weapon_catalog_names_all_its_faults()
    {
        // Carries a template for the chain flight effect, so its speed of 0 and delay of -1 are
        // both faults. The field effect has no preview beside it, which breaks the rule that the
        // two come as a pair.
        var bare = new WeaponVisualConfig
        {
            Name = "bare", weaponId = "Sniper", projectileSpeed = 0f, enemyFieldEffectPrefab = s_look,
            chainFlightVfxPrefab = s_look, chainFlightVfxSpeed = 0f, chainFlightVfxDestroyDelay = -1f,
        };
        // Has the same half-assigned field effect pair as 'bare', yet no fault is expected for it:
        // the id 'firefighter' is exempt from the pair rule.
        var wave = Weapon("firefighter");
        wave.enemyFieldEffectPrefab = s_look;
        var catalog = new WeaponVisualCatalog { entries = [wave, null!, Weapon("Sniper"), bare, Weapon("")] };

        Assert.False(catalog.ValidateCatalog(out var error));
        // Faults follow the entry order, and positions count from zero, so the null is #1 and the
        // blank id #4. The second Sniper is reported as a duplicate and still has its own fields
        // checked afterwards.
        Assert.Equal(
            """
            Weapon visual entry #1 is null.
            Weapon visual catalog has duplicate weaponId 'Sniper'.
            Weapon visual config 'bare' is missing backpackVisualPrefab.
            Weapon visual config 'bare' is missing shopVisualPrefab.
            Weapon visual config 'bare' is missing projectilePrefab.
            Weapon visual config 'bare' must have projectileSpeed greater than zero.
            Weapon visual config 'bare' is missing hitVfxPrefab.
            Weapon visual config 'bare' must have chainFlightVfxSpeed greater than zero.
            Weapon visual config 'bare' must have chainFlightVfxDestroyDelay >= 0.
            Weapon visual config 'bare' must assign both enemyFieldEffectPrefab and enemyFieldEffectPreviewPrefab together.
            Weapon visual entry #4 has empty weaponId.
            """,
            error);
        Assert.True(new WeaponVisualCatalog().ValidateCatalog(out _));
    }

    [Fact]
    public void What_a_weapon_leaves_out_is_taken_from_what_it_has()
    {
        Template shot = Template("shot"), hit = Template("hit"), abilityHit = Template("ability hit"), impact = Template("impact");
        // The bounce and skill slots are left open, so they must fall back to the ordinary
        // projectile and hit effect.
        var weapon = new WeaponVisualConfig
        {
            projectilePrefab = shot, hitVfxPrefab = hit, activeAbilityHitVfxPrefab = abilityHit, projectileSpeed = 12f,
            bounceProjectileSpeed = 0f, fireDelaySeconds = -1f, masteryShopIconScale = 3f,
        };

        Assert.Same(shot, weapon.ResolvedBounceProjectilePrefab);
        Assert.Same(shot, weapon.ResolvedSkillProjectilePrefab);
        Assert.Same(hit, weapon.ResolvedSkillImpactVfxPrefab);
        // With the flag set, the ability's hit effect comes before the ordinary one.
        Assert.Same(abilityHit, weapon.ResolveSkillImpactVfx(useActiveAbilityHitVfx: true));
        Assert.Same(hit, weapon.ResolveHitVfx(useActiveAbilityHitVfx: false));
        // A bounce speed of 0 takes the projectile speed of 12, a delay of -1 becomes 0, and an
        // icon scale of 3 comes back as 1.
        Assert.Equal((12f, 0f, 1f), (weapon.ResolvedBounceProjectileSpeed, weapon.FireDelaySeconds, weapon.MasteryShopIconScale));

        // A skill impact effect of its own beats both hit effects, even with the ability flag set.
        weapon.skillImpactVfxPrefab = impact;
        Assert.Same(impact, weapon.ResolveSkillImpactVfx(useActiveAbilityHitVfx: true));
    }

    [Fact]
    public void An_enemy_catalog_names_all_its_faults()
    {
        // A fully transparent flash colour counts as not set and is read back as white.
        var first = new EnemyVisualConfig { Name = "a", unitId = "mob", prefab = s_look, normalHitFlashColor = Color.Clear };
        // Lacks a prefab and gives its projectile a speed of 0, which is a fault here because a
        // projectile template is assigned.
        var second = new EnemyVisualConfig
        {
            Name = "b", unitId = "mob", disableWeaponProjectilePrefab = s_look, disableWeaponProjectileSpeed = 0f,
        };
        var catalog = new EnemyVisualCatalog { entries = [null!, new EnemyVisualConfig { Name = "c", unitId = " ", prefab = s_look }, first, second] };

        Assert.True(catalog.TryGetByUnitId("mob", out var found));
        Assert.Same(first, found);
        Assert.Equal(Color.White, found.NormalHitFlashColor);
        Assert.False(catalog.TryGetByUnitId(" ", out _));
        Assert.False(catalog.ValidateCatalog(out var error));
        // The catalog's own missing default comes before the entries' faults. The repeated 'mob'
        // is reported at its second entry, ahead of that entry's other faults.
        Assert.Equal(
            """
            Enemy visual catalog is missing defaultPrefab.
            Enemy visual entry #0 is null.
            Enemy visual entry #1 has empty unitId.
            Enemy visual catalog has duplicate unitId 'mob'.
            Enemy visual config 'b' is missing prefab.
            Enemy visual config 'b' must have disableWeaponProjectileSpeed greater than zero.
            """,
            error);
    }

    [Fact]
    public void A_road_counts_only_as_a_whole()
    {
        using var log = new LogRecorder();
        // Only the start piece of the road is assigned, which is neither full nor empty. The blank
        // display name makes DisplayName fall back to the theme id.
        var theme = new VisualThemeConfig { themeId = "moon", displayName = "  ", roadPrefabOverride = new() { startPrefab = s_look } };
        var catalog = new VisualThemeCatalog { themes = [new VisualThemeConfig { themeId = " " }, theme, new VisualThemeConfig { themeId = "moon" }] };
        catalog.OnLoaded();

        // This is the whole log: the blank theme id and the second 'moon' add no message of their
        // own.
        Assert.Equal(
            ["VisualThemeConfig requires road prefab override to be either fully assigned or fully empty. themeId=moon."], log.Texts);
        Assert.True(catalog.TryGetTheme("moon", out var found));
        Assert.Same(theme, found);
        Assert.Equal("moon", found.DisplayName);
        Assert.False(catalog.TryGetTheme(" ", out _));
    }

    /// <summary>
    /// Halves round to the even neighbour: 2.5 gives 2, 3.5 gives 4, and 0.125 is 12.5 percent and
    /// gives 12%. Rates keep two decimals here, and a format outside the enum gives a dash.
    /// </summary>
    [Theory]
    [InlineData(2.5f, WeaponStatValueFormatType.RawNumber, "2")]
    [InlineData(3.5f, WeaponStatValueFormatType.RawNumber, "4")]
    [InlineData(0.125f, WeaponStatValueFormatType.Percentage, "12%")]
    [InlineData(0.333f, WeaponStatValueFormatType.PerSecond, "0.33/s")]
    [InlineData(1.5f, WeaponStatValueFormatType.Seconds, "1.5s")]
    [InlineData(1f, (WeaponStatValueFormatType)9, "-")]
    public void Numbers_are_written_by_their_kind(float value, WeaponStatValueFormatType format, string text) =>
        Assert.Equal(text, WeaponStatValueFormatter.Format(value, format));

    [Fact]
    public void A_number_listed_twice_is_reported_and_keeps_its_first_look()
    {
        // Opened before the first lookup, since no other call on the config could write the
        // expected message.
        using var log = new LogRecorder();
        var config = new WeaponStatPresentationConfig
        {
            Name = "stats",
            entries = [null!, new() { statType = WeaponStatType.CritChance, displayName = "first" }, new() { statType = WeaponStatType.CritChance }],
        };

        Assert.True(config.TryGetEntry(WeaponStatType.CritChance, out var entry));
        Assert.Equal("first", entry.DisplayName);
        Assert.False(config.TryGetEntry(WeaponStatType.Damage, out _));
        // Two lookups have run by now, yet the duplicate is logged once.
        Assert.Equal(["WeaponStatPresentationConfig 'stats' has duplicate entry for stat type 'CritChance'."], log.Texts);
    }

    /// <summary>
    /// Fills the four prefabs that validation demands and leaves the projectile speed at its
    /// default, which passes the check. A weapon made here is therefore valid as long as its id is
    /// neither blank nor repeated.
    /// </summary>
    private static WeaponVisualConfig Weapon(string id) => new()
    {
        Name = id, weaponId = id, backpackVisualPrefab = s_look, shopVisualPrefab = s_look, projectilePrefab = s_look, hitVfxPrefab = s_look,
    };

    private static Template Template(string name) => new Template<SceneObject>(name, () => new SceneObject(name));
}
