using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Promotion;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Services.Promotion;

/// <summary>
/// Shows films about the publisher's other games in a box that somebody else places. Nothing reaches the player when it
/// goes wrong: the box stays as it is, or hidden.
/// </summary>
public sealed class CrossPromoService
{
    private const string ClickIdLetters = "0123456789qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM";
    private const int ClickIdLength = 10;
    private const int LargestAnswerBytes = 64 * 1024;

    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(5);

    private readonly CrossPromoCatalog _catalog = new();
    private readonly CancellationTokenSource _lifetime = new();

    private SceneObject? _box;
    private Button? _button;
    private VideoPlayer? _player;
    private bool _isClickProcessing;

    public static CrossPromoService Instance { get; private set; } = new();

    public static void ResetStaticState()
    {
        Instance._lifetime.Cancel();
        Instance = new CrossPromoService();
    }

    /// <summary>Fetches the list and the films. The publisher's services call it when they start.</summary>
    public void Init() => _catalog.InitAsync(_lifetime.Token).Forget(this);

    public bool IsAvailable() => _catalog.IsAvailable;

    public void Show(SceneObject? box, Button? button, VideoPlayer? player)
    {
        if (!_catalog.IsInitialized)
        {
            Log.Warning("[CrossPromo] service not initialized.");
            return;
        }

        if (!box.IsAlive() || !button.IsAlive() || !player.IsAlive())
        {
            Log.Error("[CrossPromo][Show] Invalid arguments.");
            return;
        }

        (_box, _button, _player) = (box, button, player);
        if (!IsAvailable() || _catalog.Advance() is not { } line) return;
        player.Stop();
        player.Url = line.LocalName;
        _isClickProcessing = false;
        player.ErrorReceived -= OnVideoPlayerError;
        player.ErrorReceived += OnVideoPlayerError;
        button.Clicked += Click;
        box.SetActive(true);
        if (player.IsActiveAndEnabled) Play(player, line);
        else ReportHidden(player);
    }

    public void Hide()
    {
        if (_button.IsAlive()) _button.Clicked -= Click;
        if (_player.IsAlive())
        {
            _player.ErrorReceived -= OnVideoPlayerError;
            _player.Stop();
        }

        if (_box.IsAlive()) _box.SetActive(false);
        (_box, _button, _player) = (null, null, null);
    }

    /// <summary>Opens the page of the game that is being shown.</summary>
    public void Click()
    {
        if (_box is not { ActiveSelf: true } || !_box.IsAlive() || _isClickProcessing || _catalog.Current is not { } line) return;
        _isClickProcessing = true;
        OstrelKit.TrackEvent("cross_click", line.app_title, line.external_id);
        if (line.hasCatalog)
        {
            OstrelKit.ShowOstrelCatalogue("crosspromo", line.catalogParams);
            _isClickProcessing = false;
        }
        else
        {
            OpenPageAsync(line).Forget(this);
        }
    }

    private static string CreateClickId() => string.Create(ClickIdLength, 0, static (letters, _) =>
    {
        foreach (ref var letter in letters) letter = ClickIdLetters[EngineRandom.Range(0, ClickIdLetters.Length)];
    });

    private static void ReportHidden(VideoPlayer player)
    {
        var reasons = new List<string>();
        if (!player.Object.ActiveInHierarchy) reasons.Add("object not active in the hierarchy");
        if (!player.Object.ActiveSelf) reasons.Add("object inactive");
        if (!player.Enabled) reasons.Add("component disabled");
        var text = string.Join(", ", reasons);
        Log.Error("[CrossPromo][Show] Cannot Play VideoPlayer. Reason: " + text);
        OstrelKit.TrackEvent("cross_error", "Show failed. " + text);
    }

    private void Play(VideoPlayer player, CrossPromoResponseLine line)
    {
        OstrelKit.TrackEvent("cross_show", line.app_title, line.external_id);
        Log.Info($"[CrossPromo] Show: {line.app_title} - {line.external_id}");
        if (line.hasCatalog) OstrelKit.TrackEvent("catalogue_offer", "crosspromo");
        CountImpressionAsync(line.impression_url).Forget(this);
        player.Play();
    }

    private async Task CountImpressionAsync(string address)
    {
        var answer = await Machine.Http.GetAsync(address, s_timeout, LargestAnswerBytes, _lifetime.Token);
        if (!answer.IsSuccess) Log.Info($"[CrossPromo] TrackImpression NetworkError: {answer.Status}");
    }

    private async Task OpenPageAsync(CrossPromoResponseLine line)
    {
        var clickId = CreateClickId();
        OstrelKit.TrackEvent("cross_click_id", clickId, line.external_id);
        await Machine.Http.GetAsync($"{line.click_url}&click_id={clickId}", s_timeout, LargestAnswerBytes, _lifetime.Token);
        var store = ServiceSettings.Current.storePageUrl;
        if (line.result_url.Length > 0) Machine.Device.OpenUrl(line.result_url);
        else if (store.Length > 0) Machine.Device.OpenUrl(store + Uri.EscapeDataString(line.app_store_id));
        _isClickProcessing = false;
    }

    private void OnVideoPlayerError(VideoPlayer source, string message)
    {
        Log.Error("[CrossPromo][OnVideoPlayerError] VideoPlayer error: " + message);
        if (_box.IsAlive()) _box.SetActive(false);
        OstrelKit.TrackEvent("cross_error", message);
    }
}
