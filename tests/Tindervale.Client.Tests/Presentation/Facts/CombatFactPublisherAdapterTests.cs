/*
 * Checks how events of the battle become presentation facts. The test class is itself the writer
 * that the adapter publishes to, so each fact lands in _facts and can be compared with the
 * expected one as a value. Tests call the publisher with a weapon, an enemy or a hit, and look
 * both at what is told and at the input that must produce no fact at all.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Facts;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Facts;

public sealed class CombatFactPublisherAdapterTests : ICombatFactWriter
{
    private readonly List<object> _facts = [];
    private readonly CombatFactPublisherAdapter _publisher;
    private readonly WeaponRuntime _weapon = new() { RuntimeId = "w1", WeaponId = "abc" };
    private readonly EnemyRuntime _enemy = NewEnemy("e1");

    public CombatFactPublisherAdapterTests() => _publisher = new CombatFactPublisherAdapter(this);

    /// <summary>
    /// Facts of different types are boxed into one list, which keeps the order in which they were
    /// published.
    /// </summary>
    void ICombatFactWriter.Publish<T>(T fact) => _facts.Add(fact);

    /// <summary>
    /// The ids are pinned as numbers because string.GetHashCode gives other values in another
    /// process. Null and the empty key share one id. The casts are unchecked because 0x811C9DC5 is
    /// too large for an int constant.
    /// </summary>
    [Theory]
    [InlineData("abc", 0x1A47E90B)]
    [InlineData("", unchecked((int)0x811C9DC5))]
    [InlineData(null, unchecked((int)0x811C9DC5))]
    public void Keys_become_the_same_ids_everywhere(string? key, int id) => Assert.Equal(id, PresentationSemanticId.FromKey(key).Value);

    [Fact]
    public void A_shot_tells_how_it_looks()
    {
        _weapon.HitDeliveryType = WeaponHitDeliveryType.InstantHit;
        _weapon.ImpactShapeType = WeaponImpactShapeType.Aoe;
        _weapon.PendingShotIsCritical = true;
        // An enemy with an empty id cannot be referred to, so Target is null, but its position is
        // still told. The two calls after this one have a weapon without an id and no weapon, and
        // neither may add a fact.
        _publisher.PublishWeaponFired(_weapon, NewEnemy(""));
        _publisher.PublishWeaponFired(new WeaponRuntime(), _enemy);
        _publisher.PublishWeaponFired(null, _enemy);

        var fact = Assert.IsType<WeaponFiredFact>(Assert.Single(_facts));
        Assert.Equal("w1", fact.Weapon.Id);
        Assert.Null(fact.Target);
        Assert.Equal(PresentationSemanticId.FromKey("abc"), fact.AttackVisualId);
        Assert.Equal(AttackVisualTags.InstantHit | AttackVisualTags.Area | AttackVisualTags.Critical, fact.AttackTags);
        Assert.False(fact.SourcePosition.IsValid);
        Assert.Equal(new CombatPositionSnapshot(2f, 3f, 0f), fact.TargetPosition);
    }

    [Theory]
    [InlineData("PoisonTick", DamagePresentationTags.Poison)]
    [InlineData("Chain", DamagePresentationTags.Chain)]
    [InlineData("AoE", DamagePresentationTags.Area)]
    [InlineData("aoe", DamagePresentationTags.None)]
    [InlineData(null, DamagePresentationTags.None)]
    public void A_deadly_hit_tells_of_damage_and_death(string? damageType, DamagePresentationTags tags)
    {
        var context = new DamageDebugContext("abc", SourceWeaponRuntimeId: "w1", DamageType: damageType, IsCritical: true);
        // The three hits give two, two and no facts. A hit of 0 damage tells nothing, not even the
        // death, although killed is true. Damage always precedes the kill it caused.
        Hit(context, 7, killed: true);
        Hit(context with { SourceWeaponRuntimeId = null, IsInstantKill = true }, 7, killed: true);
        Hit(context, 0, killed: true);

        Assert.Equal(4, _facts.Count);
        var enemy = new CombatEntityRef(CombatEntityKind.Enemy, "e1");
        var weapon = new CombatEntityRef(CombatEntityKind.Weapon, "w1");
        var place = new CombatPositionSnapshot(2f, 3f, 0f);
        var visual = PresentationSemanticId.FromKey("abc");
        Assert.Equal(new DamageResolvedFact(weapon, enemy, 7, true, true, tags, place), _facts[0]);
        Assert.Equal(new EnemyKilledFact(enemy, weapon, visual, KillPresentationTags.Boss, place), _facts[1]);
        // Without a source weapon the damage fact carries a default reference and the kill fact
        // carries null. The visual id stays, because it is made from "abc" and not from the
        // runtime id.
        Assert.Equal(
            new DamageResolvedFact(default, enemy, 7, true, true, tags | DamagePresentationTags.InstantKill, place), _facts[2]);
        Assert.Equal(
            new EnemyKilledFact(enemy, null, visual, KillPresentationTags.Boss | KillPresentationTags.InstantKill, place), _facts[3]);

        void Hit(DamageDebugContext hit, int damage, bool killed) => _publisher.PublishDamageApplied(new DamageAppliedData(
            new DamageRequest(_enemy, damage, true, true, DebugContext: hit), default, 10, damage, killed));
    }

    [Fact]
    public void Only_what_has_changed_is_told()
    {
        // Each of these calls is silent for its own reason: the counter goes from 2 to 2, the
        // number passed is 0, and the key is blank.
        var change = new MasteryCounterChange("android-05", 2, 2, 5, 5, MasteryCounterPersistence.ResetBetweenWaves);
        _publisher.PublishMasteryCounterChanged(_weapon, change);
        _publisher.PublishChargeResetFactionStatusApplied(_weapon, "snowman-10", 0);
        _publisher.PublishChargeResetFactionStatusApplied(_weapon, "  ", 1);
        Assert.Empty(_facts);

        _publisher.PublishMasteryCounterChanged(_weapon, change with { CurrentValue = 3 });
        var weapon = new CombatEntityRef(CombatEntityKind.Weapon, "w1");
        Assert.Equal(
            new WeaponCounterChangedFact(weapon, PresentationSemanticId.FromKey("android-05"), 2, 3, 5, CounterChangeReason.Unknown),
            Assert.Single(_facts));
    }

    /// <summary>
    /// The path position (2, 3) turns up in the facts as the snapshot (2, 3, 0), and isBoss is what
    /// gives kills their Boss tag.
    /// </summary>
    private static EnemyRuntime NewEnemy(string id) =>
        new(id, 1, 1, "row", "boss", isBoss: true, 100, armor: 0f, speed: 1f) { PathPosition = new Vector2(2f, 3f) };
}
