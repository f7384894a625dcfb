using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Services.Promotion;

/// <summary>
/// A stand-in for a video player. The game brings no decoder along: while a film plays, the picture on the same object is
/// shown, and it stands still.
/// </summary>
public sealed class VideoPlayer : Component
{
    public event Action<VideoPlayer>? Prepared;
    public event Action<VideoPlayer, string>? ErrorReceived;

    /// <summary>The name of a file in the data folder.</summary>
    public string Url { get; set; } = "";

    public bool IsPrepared { get; private set; }

    public bool IsPlaying { get; private set; }

    public void Prepare()
    {
        IsPrepared = Url.Length > 0 && FileStore.Exists(Url);
        if (IsPrepared) Prepared?.Invoke(this);
        else ErrorReceived?.Invoke(this, $"There is no film '{Url}'.");
    }

    public void Play()
    {
        if (!IsPrepared) Prepare();
        if (IsPrepared) Show(true);
    }

    public void Stop()
    {
        IsPrepared = false;
        Show(false);
    }

    private void Show(bool isPlaying)
    {
        IsPlaying = isPlaying;
        if (Object.Get<Image>() is { } picture && picture.IsAlive()) picture.Enabled = isPlaying;
    }
}
