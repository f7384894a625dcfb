using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>Recipes of sounds that belong together and are equally loud.</summary>
/// <param name="loudness">The loudest tenth of a second of each, in decibels.</param>
public sealed class Chapter(double loudness) : Dictionary<ESound, Func<Dice, Sound>>
{
    public double Loudness { get; } = loudness;
}
