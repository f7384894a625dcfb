namespace Tindervale.Engine.Platform;

// Stand-ins for runs without a real machine around them: they return scripted results and record their calls.

public sealed class ScriptedDevice(Action? quit = null) : IDevice
{
    public string Version { get; set; } = "1.0.0";

    public string Clipboard { get; set; } = "";

    public bool KeepAwake { get; set; }

    public int TargetFrameRate { get; set; }

    public bool CanOpenUrls { get; set; } = true;

    public List<string> OpenedUrls { get; } = [];

    public bool HasQuit { get; private set; }

    public void Quit()
    {
        HasQuit = true;
        quit?.Invoke();
    }

    public bool OpenUrl(string address)
    {
        OpenedUrls.Add(address);
        return CanOpenUrls;
    }
}

public sealed class ScriptedDialogs : IFileDialogs
{
    /// <summary>The results of the next dialogs; without one the player cancels.</summary>
    public Queue<FileAnswer> Answers { get; } = new();

    /// <summary>What the player picks: its text ends up in the target of a completed request.</summary>
    public string PickedText { get; set; } = "";

    public List<string> Requests { get; } = [];

    public Task<FileAnswer> SaveCopyAsync(string source, string name, string last)
    {
        Requests.Add($"save {name}");
        return Answer("export");
    }

    public Task<FileAnswer> PickIntoAsync(string target, string last)
    {
        Requests.Add("pick");
        if (Answers.TryPeek(out var next) && next.Outcome == FileOutcome.Completed) Services.FileStore.WriteText(target, PickedText);
        return Answer("import");
    }

    private Task<FileAnswer> Answer(string operation) =>
        Task.FromResult(Answers.TryDequeue(out var answer) ? answer : new FileAnswer(FileOutcome.Cancelled, operation));
}

/// <summary>Always on, as on any computer that has a network, unless a test says otherwise.</summary>
public sealed class ScriptedTime : IAutomaticTime
{
    public bool IsOn { get; set; } = true;

    public TimeDialogTexts? Dialog { get; private set; }

    public int SettingsOpened { get; private set; }

    /// <summary>Presses the buttons of the dialog; null while none is shown.</summary>
    public Action? PressOpenSettings { get; private set; }

    public Action? PressExit { get; private set; }

    public void ShowDialog(TimeDialogTexts texts, Action openSettings, Action exit)
    {
        Dialog = texts;
        PressOpenSettings = () => Close(openSettings);
        PressExit = () => Close(exit);
    }

    public void DismissDialog()
    {
        Dialog = null;
        PressOpenSettings = PressExit = null;
    }

    public void OpenSettings() => SettingsOpened++;

    private void Close(Action answer)
    {
        DismissDialog();
        answer();
    }
}

public sealed class ScriptedVibrator : IVibrator
{
    public bool IsThere { get; set; } = true;

    public List<string> Played { get; } = [];

    public bool Play(int milliseconds, int strength)
    {
        Played.Add($"{milliseconds} at {strength}");
        return IsThere;
    }

    public bool Play(ReadOnlySpan<long> milliseconds, ReadOnlySpan<int> strengths)
    {
        Played.Add($"{string.Join(' ', milliseconds.ToArray())} at {string.Join(' ', strengths.ToArray())}");
        return IsThere;
    }
}

/// <summary>A network without servers: requests fail unless a test answers them.</summary>
public sealed class ScriptedHttp : IHttp
{
    public bool HasNetwork { get; set; } = true;

    /// <summary>Answers a request by its method and address; null stands for a server that does not answer.</summary>
    public Func<string, string, HttpAnswer?>? Server { get; set; }

    public List<string> Requests { get; } = [];

    public Task<HttpAnswer> HeadAsync(string address, TimeSpan timeOut, CancellationToken cancellation = default) =>
        address.Length == 0 ? Task.FromResult(new HttpAnswer(true, 204, [])) : Answer("HEAD", address);

    public Task<HttpAnswer> GetAsync(string address, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default) =>
        Answer("GET", address);

    public Task<HttpAnswer> PostAsync(
        string address, string json, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default) => Answer("POST", address);

    private Task<HttpAnswer> Answer(string method, string address)
    {
        if (address.Length == 0) return Task.FromResult(HttpAnswer.None);
        Requests.Add($"{method} {address}");
        return Task.FromResult(Server?.Invoke(method, address) ?? HttpAnswer.None);
    }
}

public sealed class ScriptedEvents : IEventSink
{
    public bool IsActive => CountsAsUpdate is not null;

    /// <summary>The flag passed on activation; null before that.</summary>
    public bool? CountsAsUpdate { get; private set; }

    public List<(string Name, string Json)> Reported { get; } = [];

    public void Activate(string apiKey, bool countsAsUpdate) => CountsAsUpdate = countsAsUpdate;

    public void Report(string name, string json) => Reported.Add((name, json));
}

/// <summary>An event that the game tracked, with its values by name.</summary>
public sealed record TrackedEvent(string Name, IReadOnlyDictionary<string, object?> Values)
{
    public object? this[string key] => Values.GetValueOrDefault(key);
}

/// <summary>
/// Records the calls to a publisher and passes on to <paramref name="shipped"/> whatever the test has not scripted. Without
/// that one there are no remote values and no interstitials, and an ad is earned within the call that shows it.
/// </summary>
public sealed class ScriptedPublisher(IPublisherBackend? shipped = null) : IPublisherBackend
{
    private string? _configJson;
    private bool? _hasInterstitials;

    /// <summary>Setting it replaces all remote values.</summary>
    public string ConfigJson
    {
        get => _configJson ?? shipped?.ConfigJson ?? "";
        set => _configJson = value;
    }

    public string PushToken { get; set; } = "";

    public bool HasAds { get; set; } = true;

    public bool HasInterstitials
    {
        get => _hasInterstitials ?? shipped is not null;
        set => _hasInterstitials = value;
    }

    /// <summary>If set, plays the rewarded ads in place of the queued answers: each stays open until this calls back.</summary>
    public Action<Action<bool>>? Play { get; set; }

    /// <summary>If set, plays the interstitials: each stays open until this calls back.</summary>
    public Action<Action>? PlayInterstitial { get; set; }

    /// <summary>While set, every ad call throws this exception.</summary>
    public Exception? Failure { get; set; }

    /// <summary>Whether the rewards of the next ads are earned. An ad with an answer here ends at once.</summary>
    public Queue<bool> Answers { get; } = new();

    /// <summary>The placements of all ads that were shown.</summary>
    public List<string> Shown { get; } = [];

    public List<TrackedEvent> Tracked { get; } = [];

    public bool IsStarted { get; private set; }

    public bool IsConsentRevoked { get; private set; }

    public void Start(string appKey)
    {
        IsStarted = true;
        shipped?.Start(appKey);
    }

    public bool IsRewardedAvailable(string placement) =>
        Failure is null ? HasAds && shipped?.IsRewardedAvailable(placement) != false : throw Failure;

    public void ShowRewarded(string placement, Action<bool> closed)
    {
        if (Failure is not null) throw Failure;
        Shown.Add(placement);
        if (Play is not null) Play(closed);
        else if (Answers.TryDequeue(out var isEarned)) closed(isEarned);
        else if (shipped is not null) shipped.ShowRewarded(placement, closed);
        else closed(true);
    }

    public bool IsInterstitialAvailable(string placement) =>
        Failure is null ? HasInterstitials && shipped?.IsInterstitialAvailable(placement) != false : throw Failure;

    public bool ShowInterstitial(string placement, Action closed)
    {
        if (!IsInterstitialAvailable(placement)) return false;
        Shown.Add(placement);
        if (PlayInterstitial is not null) PlayInterstitial(closed);
        else if (shipped is not null) return shipped.ShowInterstitial(placement, closed);
        else closed();
        return true;
    }

    public void Track(string name, IReadOnlyDictionary<string, object?> values) => Tracked.Add(new TrackedEvent(name, values));

    public bool KeepsConsent => shipped?.KeepsConsent ?? true;

    public void RevokeConsent() => IsConsentRevoked = true;

    public HashSet<string> InstalledApps { get; } = [];

    /// <summary>The parameters of the catalogues that were shown.</summary>
    public List<string> Catalogues { get; } = [];

    public void RequestPushToken()
    {
    }

    public bool IsAppInstalled(string scheme) => InstalledApps.Contains(scheme);

    public void ShowCatalogue(string source, string parameters) => Catalogues.Add(parameters);
}
