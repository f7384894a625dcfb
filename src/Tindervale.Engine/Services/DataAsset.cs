using Tindervale.Engine.Core;

namespace Tindervale.Engine.Services;

/// <summary>A named record of authored values, filled from a content file or built in code.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called once the values are in place; look-ups are built here and again on first use.</summary>
    public virtual void OnLoaded()
    {
    }

    public static T Create<T>(string name = "") where T : DataAsset, new()
    {
        var asset = new T { Name = name };
        asset.OnLoaded();
        return asset;
    }
}

/// <summary>A named text, such as a JSON table.</summary>
public sealed class TextAsset : EngineObject
{
    public TextAsset(string name, string text)
    {
        Name = name;
        Text = text;
    }

    public string Text { get; }
}
