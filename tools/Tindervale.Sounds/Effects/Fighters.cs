using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>What the squad does: merging, trading, and its special tricks.</summary>
public static class Fighters
{
    public static readonly Chapter Chapter = new(Level.Fighters)
    {
        // Two fighters bump into each other and the music box climbs.
        [ESound.Battle_MergePawn] = dice =>
            Soft.Thud(dice, 170, 0.1).Gain(-3).Add(Things.Tune(dice, "F5 A5 C6 F6", 0.055, 0.7), 0.06, 0).Room(0.3, -14),
        [ESound.Battle_UpgradePawnDown] = dice =>
            Soft.Thud(dice, 150, 0.14).Add(Soft.Pat(dice, 1100, 0.06), 0, -4).Add(Things.Tune(dice, "A5 D6", 0.06, 0.5), 0.05, -5).Room(0.2, -15),
        [ESound.Battle_MergePawnDown] = dice =>
            Soft.Thud(dice, 138, 0.16).Add(Soft.Pat(dice, 850, 0.08), 0, -3).Add(Things.Tune(dice, "F5", 0.06, 0.5), 0.04, -6).Room(0.2, -15),

        // The jar with the green stuff is opened and shaken.
        [ESound.Battle_ExtraMutagen] = dice =>
            Struck.Glass(dice, 1190, 0.2).Gain(-5)
                .Add(Soft.Plop(dice, 380, 0.09), 0.05).Add(Soft.Plop(dice, 520, 0.08), 0.13, -2)
                .Add(Soft.Plop(dice, 690, 0.07), 0.2, -3).Add(Soft.Plop(dice, 930, 0.06), 0.26, -4)
                .Add(Struck.Glass(dice, 1580, 0.25), 0.28, -9).Room(0.25, -13),

        [ESound.Battle_SuccessSellWeapon] = dice => Things.Purse(dice, 5, 0.19).Room(0.18, -16),

        // Dice are shaken in a wooden cup and thrown on the table.
        [ESound.Battle_SuccessReroll] = dice =>
            Rattle(dice, 5, 0.17)
                .Add(Struck.Block(dice, 980, 0.06), 0.21, 1).Add(Struck.Block(dice, 1120, 0.06), 0.25, 0)
                .Add(Struck.Block(dice, 1010, 0.05), 0.3, -5).Add(Struck.Block(dice, 1150, 0.04), 0.335, -8)
                .Add(Soft.Thud(dice, 160, 0.08), 0.21, -6).Room(0.18, -15),

        // A kitchen robot: a switch, a spring that is wound up, a whisk, and pots on heads.
        [ESound.Battle_HeroGeniusSkill_ButtonClick] = dice =>
            Struck.Block(dice, 1350, 0.03).Add(Struck.Tin(dice, 900, 0.05), 0.045, -4).Add(Struck.Block(dice, 1750, 0.03), 0.05, 0),
        [ESound.Battle_HeroGeniusSkill_RobotSpawn] = dice =>
            Things.Ratchet(dice, 0.34, Curve.Lines((0, 18), (0.34, 44)), 1500)
                .Add(Soft.Boing(dice, 392, 0.3, 16), 0.34, -3)
                .Add(Struck.Tin(dice, 610, 0.2), 0.36, -2).Add(Soft.Thud(dice, 130, 0.12), 0.36, 2).Room(0.25, -14),
        [ESound.Battle_HeroGeniusSkill_RobotDrill] = dice => Whisk(dice, 0.7).Room(0.2, -15),
        [ESound.Battle_HeroGeniusSkill_RobotHit] = dice => Pot(dice, 780),
        [ESound.Battle_HeroGeniusSkill_RobotHit1] = dice => Pot(dice, 910),
        [ESound.Battle_HeroGeniusSkill_RobotHit2] = dice => Pot(dice, 670),

        // Fireworks filled with snow.
        [ESound.Battle_HeroHailSkill_Shot] = dice => Launch(dice, 240),
        [ESound.Battle_HeroHailSkill_Shot1] = dice => Launch(dice, 275),
        [ESound.Battle_HeroHailSkill_Shot2] = dice => Launch(dice, 210),
        [ESound.Battle_HeroHailSkill_RocketFly] = dice => Rocket(dice, 880, 1480, 0.42),
        [ESound.Battle_HeroHailSkill_RocketFly1] = dice => Rocket(dice, 780, 1320, 0.46),
        [ESound.Battle_HeroHailSkill_RocketFly2] = dice => Rocket(dice, 990, 1560, 0.38),
        [ESound.Battle_HeroHailSkill_RocketFly3] = dice => Rocket(dice, 830, 1650, 0.44),
        [ESound.Battle_HeroHailSkill_RocketFly4] = dice => Rocket(dice, 1050, 1400, 0.4),
        [ESound.Battle_HeroHailSkill_RocketFly5] = dice => Rocket(dice, 730, 1240, 0.48),
        [ESound.Battle_HeroHailSkill_RocketExplosion] = dice => Snowburst(dice, 150, "A6 D7 F7"),
        [ESound.Battle_HeroHailSkill_RocketExplosion1] = dice => Snowburst(dice, 175, "C7 F6 A6"),
        [ESound.Battle_HeroHailSkill_RocketExplosion2] = dice => Snowburst(dice, 132, "D7 A6 C7"),
        [ESound.Battle_HeroHailSkill_RocketExplosion3] = dice => Snowburst(dice, 160, "F6 C7 G7"),

        [ESound.Battle_HeroRaketeerSkill_Grunt] = dice =>
            new Throat((0, Vowel.Uh), (0.35, Vowel.Ah), (1, Vowel.Uh)) { Growl = 0.25, Breath = 0.25 }
                .Sing(dice, 0.2, Curve.Glides((0, 190), (0.05, 240), (0.2, 130)), Curve.Swells((0, 0), (0.025, 1), (0.09, 0.8), (0.2, 0)))
                .Add(Soft.Pat(dice, 900, 0.06), 0.01, -12).Room(0.15, -16),

        // The piggy bank and its lamp: a coin that glows, and all coins at once.
        [ESound.Battle_HeroMinerSkill_TowerEffect] = dice =>
            Struck.Coin(dice, 2350, 0.4).Add(Things.Tune(dice, "D6 A6", 0.07, 0.6), 0.04, -1).Room(0.3, -13),
        [ESound.Battle_HeroMinerSkill_Explosion] = dice =>
            Soft.Thud(dice, 88, 0.3).Gain(5).Add(Struck.Glass(dice, 870, 0.12), 0, -2).Add(Soft.Puff(dice, 0.3, 1100), 0.01, 0)
                .Add(Things.Purse(dice, 8, 0.36, 3500), 0.08, -2).Room(0.3, -14),

        // The bar across the gate breaks, and the heart behind it jumps.
        [ESound.Battle_SecurityCheckpointBreach] = dice =>
            Struck.Box(dice, 270, 0.16).Gain(2)
                .Add(Struck.Box(dice, 390, 0.1), 0.025, 0).Add(Struck.Block(dice, 820, 0.05), 0.06, -2).Add(Struck.Block(dice, 640, 0.06), 0.11, -5)
                .Add(Soft.Thud(dice, 92, 0.15), 0.02, 3).Add(Soft.Thud(dice, 80, 0.17), 0.2, 2).Room(0.22, -15),
    };

    private static Sound Rattle(Dice dice, int blows, double seconds)
    {
        var sound = new Sound(seconds);
        for (var i = 0; i < blows; i++)
            sound.Add(Struck.Block(dice, dice.Between(850, 1400), 0.035), seconds * (i + dice.Next() * 0.5) / blows, dice.Between(-9, -5))
                .Add(Struck.Box(dice, 480, 0.04), seconds * (i + 0.3) / blows, -12);
        return sound;
    }

    /// <summary>A hand whisk that gets up to speed: teeth, wheel and the air between the wires.</summary>
    private static Sound Whisk(Dice dice, double seconds)
    {
        var speed = Curve.Swells((0, 45), (seconds * 0.35, 118), (seconds * 0.75, 124), (seconds, 60));
        var loudness = Curve.Swells((0, 0), (0.06, 1), (seconds * 0.8, 0.9), (seconds, 0));
        return Sound.Tone(seconds, speed, loudness, 2.2).BandPass(700, 0.5)
            .Add(Things.Ratchet(dice, seconds * 0.95, Curve.Swells((0, 20), (seconds * 0.35, 52), (seconds * 0.75, 55), (seconds, 25)), 2100), 0, -13)
            .Add(Soft.Rustle(dice, seconds, 3200, 900), 0, -10);
    }

    private static Sound Pot(Dice dice, double hz) =>
        Struck.Tin(dice, hz, 0.34).Add(Soft.Thud(dice, 170, 0.08), 0, -3).Room(0.15, -14);

    private static Sound Launch(Dice dice, double hz) =>
        Soft.Plop(dice, hz, 0.08, 2.2).Add(Soft.Pat(dice, 1300, 0.05), 0, 0)
            .Add(Soft.Whoosh(dice, Curve.Glides((0, 900), (0.22, 3200)), Curve.Swells((0, 0), (0.04, 1), (0.24, 0)), 0.24), 0.02, 3).Room(0.15, -15);

    private static Sound Rocket(Dice dice, double from, double to, double seconds)
    {
        var loudness = Curve.Swells((0, 0), (seconds * 0.25, 1), (seconds * 0.7, 0.7), (seconds, 0));
        var flight = Curve.Swells((0, from), (seconds * 0.7, to), (seconds, to * 0.94));
        return Sound.Tone(seconds, flight, loudness, 0.25).Gain(-7)
            .Add(Soft.Whoosh(dice, Curve.Swells((0, from * 2), (seconds, to * 2.4)), loudness, seconds), 0, 4)
            .Add(Soft.Rustle(dice, seconds, 4500, 400), 0, -9).Room(0.2, -14);
    }

    private static Sound Snowburst(Dice dice, double hz, string hail)
    {
        // A crack, not a thump: it bursts in the air, and the hail rains down crackling.
        var sound = Soft.Pat(dice, 1900, 0.07).Add(Soft.Thud(dice, hz, 0.12), 0, 1).Add(Soft.Puff(dice, 0.2, 2600), 0.004, -4)
            .Add(Soft.Rustle(dice, 0.42, 6500, 140), 0.03, 5);
        var time = 0.045;
        foreach (var name in hail.Split(' '))
        {
            sound.Add(Struck.Glass(dice, Note.Pitch(name), 0.35), time, -8);
            time += dice.Between(0.04, 0.085);
        }

        return sound.Room(0.35, -12);
    }
}
