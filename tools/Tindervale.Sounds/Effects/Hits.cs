/*
 * Maps the enemy hit and destroy sounds to recipes that layer short sounds from Soft and Struck.
 * The chapter holds functions, so a sound is built when its recipe is called with a Dice. Entries
 * differ only in the numbers they hand to Hit or Burst, and both add the room after the last
 * layer, so the whole mix gets it.
 */
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>Shots that land and monsters that burst into feathers: heard all the time, so short, soft and a little wet.</summary>
public static class Hits
{
    public static readonly Chapter Chapter = new(Level.Hits)
    {
        [ESound.Battle_HitEnemy] = dice => Hit(dice, pillow: 165, drop: 560, button: 1750),
        [ESound.Battle_HitEnemy1] = dice => Hit(dice, pillow: 148, drop: 430, button: 2100),
        [ESound.Battle_HitEnemy2] = dice => Hit(dice, pillow: 190, drop: 690, button: 1480),
        [ESound.Battle_HitEnemy3] = dice => Hit(dice, pillow: 138, drop: 840, button: 1900),
        [ESound.Battle_HitEnemy4] = dice => Hit(dice, pillow: 176, drop: 370, button: 2350),
        [ESound.Battle_HitEnemy5] = dice => Hit(dice, pillow: 156, drop: 610, button: 1320),

        [ESound.Battle_DestroyEnemy] = dice => Burst(dice, pillow: 128, feathers: 1500, buttons: 3),
        [ESound.Battle_DestroyEnemy1] = dice => Burst(dice, pillow: 142, feathers: 1850, buttons: 4),
        [ESound.Battle_DestroyEnemy2] = dice => Burst(dice, pillow: 118, feathers: 1250, buttons: 2),
    };

    /// <summary>
    /// The second plop starts at least 0.034 seconds after the first and sits higher: a drop of 560
    /// puts it between 700 and 896 Hz.
    /// </summary>
    private static Sound Hit(Dice dice, double pillow, double drop, double button) =>
        Soft.Thud(dice, pillow, 0.12)
            .Add(Soft.Pat(dice, dice.Between(1000, 1500), 0.07), 0, 1)
            .Add(Soft.Plop(dice, drop, 0.07), dice.Between(0.006, 0.016), -3)
            .Add(Soft.Plop(dice, drop * dice.Between(1.25, 1.6), 0.05), dice.Between(0.05, 0.075), -11)
            .Add(Struck.Block(dice, button, 0.05), dice.Between(0.03, 0.06), -17)
            .Room(0.16, -12);

    private static Sound Burst(Dice dice, double pillow, double feathers, int buttons)
    {
        var sound = Soft.Thud(dice, pillow, 0.17)
            .Add(Soft.Puff(dice, 0.34, feathers), 0.012, 0)
            .Add(Soft.Plop(dice, pillow * 2.6, 0.09, 2.4), 0.004, -5);
        var time = 0.09;
        for (var i = 0; i < buttons; i++)
        {
            // Add changes the sound in place, so its result can be dropped here. Four buttons get
            // -14, -17, -20 and -23, the last starting between 0.225 and 0.345 seconds.
            sound.Add(Struck.Block(dice, dice.Between(1500, 2600), 0.04), time, -14 - 3 * i);
            time += dice.Between(0.045, 0.085);
        }

        return sound.Room(0.2, -13);
    }
}
