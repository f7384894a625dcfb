using Tindervale.Gameplay.Services.Audio;
using Tindervale.Sounds.Instruments;
using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Effects;

/// <summary>What the finger touches: wooden pegs and buttons sewn on cloth, all shorter than a third of a second.</summary>
public static class Buttons
{
    public static readonly Chapter Chapter = new(Level.Interface)
    {
        [ESound.UX_CommonBtn] = dice => Peg(dice, 880),
        [ESound.UX_DisabledBtn] = dice => Soft.Pat(dice, 420, 0.05).Add(Struck.Box(dice, 210, 0.05), 0, -3).Add(Soft.Pat(dice, 380, 0.05), 0.075, -3),

        // Ticked off with a pencil; one after the other they climb.
        [ESound.UX_QuestBtn] = dice => Tick(dice, "F5"),
        [ESound.UX_QuestBtn1] = dice => Tick(dice, "G5"),
        [ESound.UX_QuestBtn2] = dice => Tick(dice, "A5"),
        [ESound.UX_QuestBtn3] = dice => Tick(dice, "C6"),

        // A fighter lands in the backpack.
        [ESound.UX_SummonBtn] = dice => Drop(dice, 150, 700, 2300),
        [ESound.UX_SummonBtn1] = dice => Drop(dice, 128, 980, 1700),
        [ESound.UX_SummonBtn2] = dice => Drop(dice, 176, 560, 2900),
        [ESound.UX_SummonBtn3] = dice => Drop(dice, 139, 1250, 2000),

        // Two become one: they meet with a bump, and the music box climbs a note for each tier there is.
        [ESound.UX_UpgradeBtn] = dice =>
            Soft.Thud(dice, 165, 0.09).Gain(-2).Add(Things.Tune(dice, "C6 D6 F6 A6", 0.048, 0.55), 0.05, 0).Room(0.22, -15),

        [ESound.UX_UseSkillBtn] = dice =>
            Peg(dice, 660).Add(Soft.Whoosh(dice, Curve.Glides((0, 700), (0.2, 2600)), Curve.Swells((0, 0), (0.1, 1), (0.2, 0)), 0.2), 0.02, 0)
                .Add(Struck.MusicBox(dice, Note.Pitch("D6"), 0.3), 0.05, -3),
        [ESound.UX_ReadySkillBtn] = dice =>
            Struck.MusicBox(dice, Note.Pitch("A5"), 0.25).Add(Struck.MusicBox(dice, Note.Pitch("D6"), 0.3), 0.075).Add(Struck.Bell(dice, Note.Pitch("D7"), 0.2), 0.075, -16),
        [ESound.UX_BuyBtn] = dice => Peg(dice, 740).Gain(-3).Add(Things.Purse(dice, 3, 0.1, 3300), 0.03, 0),
    };

    private static Sound Peg(Dice dice, double hz) =>
        Struck.Block(dice, hz, 0.09).Add(Struck.Box(dice, hz * 0.42, 0.08), 0.001, -6).Add(Soft.Pat(dice, 600, 0.03), 0, -14).Room(0.08, -19);

    private static Sound Tick(Dice dice, string note) =>
        Peg(dice, 980).Gain(-2).Add(Soft.Rustle(dice, 0.07, 3600, 900), 0.02, -5).Add(Struck.MusicBox(dice, Note.Pitch(note), 0.22), 0.055, -1);

    private static Sound Drop(Dice dice, double hz, double flap, double cloth) =>
        Soft.Thud(dice, hz, 0.13).Add(Soft.Pat(dice, flap, 0.1), 0, 1).Add(Soft.Rustle(dice, dice.Between(0.13, 0.2), cloth), 0.015, -1).Add(Struck.Block(dice, hz * 7, 0.03), 0.05, -21);
}
