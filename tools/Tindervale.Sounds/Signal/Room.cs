namespace Tindervale.Sounds.Signal;

/// <summary>
/// The echo of a room: rough walls scatter the sound, then eight delay lines feed each other, each losing its highs on
/// the way round.
/// </summary>
public sealed class Room
{
    private const int Lines = 8;
    private const double Roughness = 0.6;

    // In samples, for size 1; no two share a factor, so their echoes never fall together.
    private static readonly int[] s_lengths = [1009, 1187, 1361, 1559, 1777, 1973, 2203, 2411];
    private static readonly int[] s_bumps = [113, 241, 379];

    private readonly float[][] _delays;
    private readonly int[] _places = new int[Lines];
    private readonly float[][] _walls;
    private readonly int[] _wallPlaces = new int[s_bumps.Length];
    private readonly double[] _losses = new double[Lines];
    private readonly double[] _dull = new double[Lines];
    private readonly double[] _heard = new double[Lines];
    private Filter _rumble = Filter.At(180, 0.7);

    /// <param name="seconds">How long the room rings, down to -60 dB.</param>
    /// <param name="size">Length of the ways between the walls; 1 is a hall.</param>
    public Room(double seconds, double size)
    {
        _delays = Array.ConvertAll(s_lengths, length => new float[(int)(length * size)]);
        _walls = Array.ConvertAll(s_bumps, length => new float[(int)(length * size)]);
        for (var i = 0; i < Lines; i++)
            _losses[i] = Math.Pow(10, -3 * _delays[i].Length / (seconds * Sound.Rate));
    }

    public double Left { get; private set; }

    public double Right { get; private set; }

    public void Feed(double input)
    {
        // A room that carries the lowest notes, too, only sounds muddy.
        _rumble.Feed(input);
        var scattered = Scatter(_rumble.High);
        var sum = 0.0;
        for (var i = 0; i < Lines; i++)
        {
            _dull[i] += 0.55 * (_delays[i][_places[i]] - _dull[i]);
            _heard[i] = _dull[i] * _losses[i];
            sum += _heard[i];
        }

        Left = 0;
        Right = 0;
        sum *= 2.0 / Lines;
        for (var i = 0; i < Lines; i++)
        {
            Left += 0.35 * ((i & 1) == 0 ? _heard[i] : -_heard[i]);
            Right += 0.35 * ((i & 2) == 0 ? _heard[i] : -_heard[i]);
            _delays[i][_places[i]] = (float)(_heard[i] - sum + ((i & 4) == 0 ? scattered : -scattered));
            _places[i] = (_places[i] + 1) % _delays[i].Length;
        }
    }

    private double Scatter(double sound)
    {
        for (var i = 0; i < _walls.Length; i++)
        {
            ref var wall = ref _walls[i][_wallPlaces[i]];
            var late = wall;
            wall = (float)(sound + Roughness * late);
            sound = late - Roughness * wall;
            _wallPlaces[i] = (_wallPlaces[i] + 1) % _walls[i].Length;
        }

        return sound;
    }
}
