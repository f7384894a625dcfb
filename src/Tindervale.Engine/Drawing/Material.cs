using Tindervale.Engine.Core;

namespace Tindervale.Engine.Drawing;

/// <summary>The looks a sprite can have. Each reads the values named beside it.</summary>
public enum MaterialKind
{
    Plain,

    /// <summary>
    /// A silhouette in "_FlashColor" with the alpha "_HitFlash" over the lower "_FlashFill" share of the sprite.
    /// </summary>
    Flash,

    /// <summary>A dark cover over the lower, with "_InvertFill" the upper, "_Fill01" share of the sprite.</summary>
    Cooldown,

    /// <summary>Soft rings that move outwards with "_WavePhase", less "_WaveSpeed" times the game's time.</summary>
    Ripple,

    /// <summary>
    /// "_TriggeredWaveCount" rings, one each "_WaveInterval" seconds, that grow and fade over "_WaveTravelDuration";
    /// "_PlaybackTime" is the moment shown.
    /// </summary>
    RippleBurst,
}

/// <summary>A look with values of its own. Renderers that share a material set theirs through a <see cref="PropertyBlock"/>.</summary>
public sealed class Material : EngineObject
{
    private static readonly Dictionary<string, int> s_ids = new(StringComparer.Ordinal);

    private readonly MaterialValues _values = new();

    public Material(MaterialKind kind)
    {
        Kind = kind;
        Name = kind.ToString();
        switch (kind)
        {
            case MaterialKind.Flash:
                Define("_HitFlash", 0f);
                Define("_FlashFill", 1f);
                _values.Set(Id("_FlashColor"), Color.White);
                break;
            case MaterialKind.Cooldown:
                Define("_Fill01", 0f);
                Define("_InvertFill", 0f);
                Define("_FillOriginY", 0f);
                Define("_FillPivotOffsetY", 0f);
                Define("_FillHeight", 1f);
                break;
            case MaterialKind.Ripple:
                Define("_WavePhase", 0f);
                Define("_WaveSpeed", 4f);
                break;
            case MaterialKind.RippleBurst:
                Define("_PlaybackTime", 0f);
                Define("_TriggeredWaveCount", 1f);
                Define("_WaveInterval", 0.25f);
                Define("_WaveTravelDuration", 0.8f);
                break;
        }
    }

    public Material(Material other)
    {
        Kind = other.Kind;
        Name = other.Name;
        _values.CopyFrom(other._values);
    }

    public MaterialKind Kind { get; }

    /// <summary>Returns the id of a property name: the same for all materials, never 0.</summary>
    public static int Id(string name)
    {
        if (!s_ids.TryGetValue(name, out var id)) s_ids[name] = id = s_ids.Count + 1;
        return id;
    }

    public bool Has(int id) => _values.Has(id);

    /// <summary>The value, or 0 if the material has none of that name.</summary>
    public float GetFloat(int id) => GetColor(id).R;

    /// <summary>Does nothing if the material has no such value.</summary>
    public void SetFloat(int id, float value) => SetColor(id, new Color(value, 0f, 0f, 0f));

    public Color GetColor(int id) => _values.TryGet(id, out var value) ? value : default;

    public void SetColor(int id, Color value)
    {
        if (_values.Has(id)) _values.Set(id, value);
    }

    private void Define(string name, float value) => _values.Set(Id(name), new Color(value, 0f, 0f, 0f));
}
