/*
 * Turns single weapon events into one-off effects by passing the weapon's runtime id to a callback
 * given at construction. The callbacks run inside the flush of the fact bus, so they must not
 * publish facts: the registry would throw.
 */
namespace Tindervale.Client.Presentation.Facts;

public sealed class WeaponFiredFeedbackFactHandler : ICombatFactHandler<WeaponFiredFact>
{
    private readonly Action<string> _showWeaponFiredFeedback;

    public WeaponFiredFeedbackFactHandler(Action<string> showWeaponFiredFeedback)
    {
        ArgumentNullException.ThrowIfNull(showWeaponFiredFeedback);
        _showWeaponFiredFeedback = showWeaponFiredFeedback;
    }

    /// <summary>
    /// Only the weapon's id goes on; the target, tags and positions of the fact are not used.
    /// </summary>
    public void Handle(WeaponFiredFact fact, CombatPresentationContext context) => _showWeaponFiredFeedback(fact.Weapon.Id);
}

public sealed class IcemanChargeResetFrostbiteFactHandler : ICombatFactHandler<ChargeResetFactionStatusAppliedFact>
{
    public static readonly PresentationSemanticId IcemanFrostbiteEffectId = PresentationSemanticId.FromKey("snowman-10");

    private readonly Action<string> _playSnowBurst;

    public IcemanChargeResetFrostbiteFactHandler(Action<string> playSnowBurst)
    {
        ArgumentNullException.ThrowIfNull(playSnowBurst);
        _playSnowBurst = playSnowBurst;
    }

    public void Handle(ChargeResetFactionStatusAppliedFact fact, CombatPresentationContext context)
    {
        // The fact type is shared by charge effects of different weapons, so the effect's id has
        // to be checked.
        if (fact.EffectId == IcemanFrostbiteEffectId) _playSnowBurst(fact.Weapon.Id);
    }
}

public sealed class MrBlizzardFieldKillExplosionFactHandler : ICombatFactHandler<MrBlizzardFieldKillExplosionFact>
{
    private readonly Action<string> _playExplosion;

    public MrBlizzardFieldKillExplosionFactHandler(Action<string> playExplosion)
    {
        ArgumentNullException.ThrowIfNull(playExplosion);
        _playExplosion = playExplosion;
    }

    /// <summary>
    /// Needs no such check, because this type of fact stands for one effect alone.
    /// </summary>
    public void Handle(MrBlizzardFieldKillExplosionFact fact, CombatPresentationContext context) => _playExplosion(fact.Weapon.Id);
}
