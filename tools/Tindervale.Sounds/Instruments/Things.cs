using Tindervale.Sounds.Signal;

namespace Tindervale.Sounds.Instruments;

/// <summary>Things from the camp that are made of several others.</summary>
public static class Things
{
    /// <summary>An alarm clock goes off: a little hammer runs between two bells and shakes the tin case.</summary>
    public static Sound Alarm(Dice dice, double seconds, double hz = 1760, double blows = 24)
    {
        var sound = new Sound(seconds);
        for (double time = 0, side = 0; time < seconds; time += dice.Vary(1 / blows, 0.07), side = 1 - side)
        {
            // The hammer is thrown in at first and tires towards the end.
            var force = Math.Min(1, 0.5 + time * 6) * Math.Min(1, (seconds - time) * 5 + 0.25);
            var db = 20 * Math.Log10(force) + dice.Around(1.5);
            sound.Add(Struck.Bell(dice, side == 0 ? hz : hz * 1.122, 0.32), time, db - 8);
            sound.Add(Struck.Tin(dice, 430, 0.05), time, db - 13);
        }

        return sound;
    }

    /// <summary>A spring is wound up, one tooth after the other.</summary>
    public static Sound Ratchet(Dice dice, double seconds, Curve clicksASecond, double hz = 1300)
    {
        var sound = new Sound(seconds);
        for (double time = 0; time < seconds; time += dice.Vary(1 / clicksASecond.At(time), 0.04))
            sound.Add(Struck.Block(dice, dice.Vary(hz, 0.05), 0.03), time, dice.Around(2)).Add(Struck.Tin(dice, hz * 0.62, 0.03), time + 0.004, -12);
        return sound;
    }

    /// <summary>Coins fall into a purse: bright on top of each other, caught by leather.</summary>
    public static Sound Purse(Dice dice, int coins, double seconds, double hz = 3100)
    {
        var sound = Soft.Thud(dice, 190, 0.09).Gain(-10);
        var time = 0.0;
        for (var i = 0; i < coins; i++)
        {
            var pitch = hz * dice.Between(0.86, 1.24);
            sound.Add(Struck.Coin(dice, pitch, dice.Between(0.12, 0.3)), time, dice.Between(-7, 0));
            // A coin that hits another one bounces.
            sound.Add(Struck.Coin(dice, pitch * 1.01, 0.1), time + dice.Between(0.018, 0.035), dice.Between(-16, -9));
            time += dice.Vary(seconds / coins, 0.4);
        }

        return sound.Add(Soft.Rustle(dice, seconds + 0.1, 2400), 0, -14);
    }

    /// <summary>A few notes on the music box, written as names and played so many seconds apart.</summary>
    public static Sound Tune(Dice dice, string notes, double apart, double fall = 1)
    {
        var sound = new Sound(0.1);
        var time = 0.0;
        foreach (var name in notes.Split(' '))
        {
            foreach (var together in name.Split('+'))
                sound.Add(Struck.MusicBox(dice, Note.Pitch(together), fall), time + dice.Between(0, 0.004), dice.Around(0.7));
            time += apart;
        }

        return sound;
    }
}
