/*
 * Runs the promotion service against a headless host whose files, installed apps and web answers
 * are set up in advance. The constructor puts the addresses into the settings text and then resets
 * the static state, so that Init works from these values. Init asks for the list of lines and
 * fetches the films, Show puts a film into the box, and a press on the button opens a page. The
 * tests read the outcome from the requests, files, tracked events and opened addresses that the
 * host records. The last test stands apart and checks the size verdict of PromoBoxResizer.
 */
using Tindervale.Client.Services.Promotion;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Client.Tests.Services.Promotion;

public sealed class CrossPromoServiceTests : IDisposable
{
    /// <summary>
    /// Each line is a case of its own: farm has every address, the second id would climb out of the
    /// folder as a file name, lost gets no answer to its download, shop is already installed, and
    /// zoo has its film on disk but neither a click nor a result address.
    /// </summary>
    private const string Lines = """
        {"lines":[
          {"external_id":"farm","app_title":"Farm","app_scheme":"app.farm","creative_type":"video","creative_url":"https://x/farm","click_url":"https://x/c?a=1","result_url":"https://x/farm-page"},
          {"external_id":"../../evil","app_title":"Evil","creative_type":"video","creative_url":"https://x/evil"},
          {"external_id":"lost","app_title":"Lost","app_scheme":null,"creative_type":"video","creative_url":"https://x/lost"},
          {"external_id":"shop","app_title":"Shop","app_scheme":"app.shop","creative_type":"video","creative_url":"https://x/shop"},
          {"external_id":"zoo","app_title":"Zoo","app_store_id":"z 1","creative_type":"video","creative_url":"https://x/zoo"}]}
        """;

    /// <summary>
    /// The first two files belong to no line of the answer and must be gone after Init. The film of
    /// zoo is there beforehand, so it must not be requested.
    /// </summary>
    private readonly HeadlessHost _host = new(
        new EmptyGame(), ("ostrelpromo_1.bin", ""), ("crosspromo_old.mp4", "film"), ("crosspromo_zoo.mp4", "film"));

    private readonly SceneObject _box = new("Box");
    private readonly Button _button;
    private readonly VideoPlayer _player;

    public CrossPromoServiceTests()
    {
        Resources.ReplaceText(
            "Configs/services", """{"promotionUrl":"https://promo.test/promo/v1","storePageUrl":"https://store.test/?id="}""");
        // The reset comes after the new text, because settings that were read before would
        // otherwise stay in the static instance.
        ServiceSettings.ResetStaticState();
        CrossPromoService.ResetStaticState();
        _host.Publisher.InstalledApps.Add("app.shop");
        _host.Http.Server = Answer;
        _button = _box.Add<Button>();
        _player = _box.Add<VideoPlayer>();
        Scenes.Boot.Add(_box);
        // The box starts closed, so ActiveSelf tells whether Show has opened it.
        _box.SetActive(false);
    }

    private static CrossPromoService Service => CrossPromoService.Instance;

    /// <summary>
    /// TrimEnd removes the blank that is left at the end when an event has no extra2.
    /// </summary>
    private IEnumerable<string> Events => _host.Tracked.Select(e => $"{e.Name} {e["extra1"]} {e["extra2"]}".TrimEnd());

    public void Dispose()
    {
        CrossPromoService.ResetStaticState();
        ServiceSettings.ResetStaticState();
        _host.Dispose();
    }

    [Fact]
    public void Films_are_fetched_once_and_only_under_safe_names()
    {
        Service.Init();
        // The second call must change nothing. The exact lists below would show a repeated request
        // or event.
        Service.Init();
        Assert.Equal(["crosspromo_farm.mp4", "crosspromo_zoo.mp4"], _host.Files.Where(file => file.Contains("promo")));
        // Skip(1) passes over the POST that fetches the list. Shop is missing because it is
        // installed, zoo because its film is on disk. Lost is asked for, but leaves no file.
        Assert.Equal(["GET https://x/farm", "GET https://x/lost"], _host.Http.Requests.Skip(1));
        Assert.StartsWith("POST https://promo.test/promo/v1?bundle=tindervale&os=", _host.Http.Requests[0]);
        Assert.Equal(
            [
                """cross_config ["farm","lost","shop","zoo"]""",
                """cross_downloaded {"farm":"Farm"}""",
                """cross_installed {"shop":"Shop"}""",
                """cross_cached {"farm":"Farm","zoo":"Zoo"}""",
            ],
            Events);
    }

    [Fact]
    public void The_box_shows_one_film_after_the_other_and_leads_to_its_page()
    {
        // Before Init there is no film to show, so the box must stay closed.
        Service.Show(_box, _button, _player);
        Assert.False(_box.ActiveSelf);
        Service.Init();
        Service.Show(_box, _button, _player);
        Assert.Equal((true, "crosspromo_farm.mp4"), (_player.IsPlaying, _player.Url));
        _button.Press();
        Assert.Equal("https://x/farm-page", _host.Device.OpenedUrls[0]);
        // The click address already has a query, so the id is joined with an ampersand: c?a=1
        // becomes c?a=1&click_id= and ten letters or digits.
        Assert.Matches("^GET https://x/c\\?a=1&click_id=[0-9a-zA-Z]{10}$", _host.Http.Requests[^1]);

        Service.Show(_box, _button, _player);
        Assert.Equal("crosspromo_zoo.mp4", _player.Url);
        _button.Press();
        // Zoo has no result_url, so its page is made of storePageUrl and the escaped app_store_id:
        // "z 1" becomes "z%201".
        Assert.Equal("https://store.test/?id=z%201", _host.Device.OpenedUrls[1]);
        // Farm and zoo are the films that can be shown, so the third call comes round to farm
        // again.
        Service.Show(_box, _button, _player);
        Assert.Equal("crosspromo_farm.mp4", _player.Url);

        Service.Hide();
        Assert.False(_box.ActiveSelf || _player.IsPlaying);
        _button.Press();
        // The count is still that of the two earlier presses, so the button does nothing once the
        // box is hidden.
        Assert.Equal(2, _host.Device.OpenedUrls.Count);
    }

    [Fact]
    public void Without_an_address_nothing_leaves_the_computer()
    {
        Resources.ReplaceText("Configs/services", null);
        ServiceSettings.ResetStaticState();
        Service.Init();
        Service.Show(_box, _button, _player);
        Assert.Empty(_host.Http.Requests);
        Assert.Empty(_host.Tracked);
        Assert.False(Service.IsAvailable() || _box.ActiveSelf);
    }

    [Fact]
    public void An_answer_that_makes_no_sense_ends_the_matter()
    {
        _host.Expect("[CrossPromo] Error parsing response. Message: ");
        _host.Http.Server = (_, _) => new HttpAnswer(true, 200, "<html>"u8.ToArray());
        Service.Init();
        Assert.False(Service.IsAvailable());
        Assert.Equal("exception", Assert.Single(_host.Tracked).Name);
    }

    /// <summary>
    /// The limit itself is still enough: 630 passes and 629 fails. The mode decides where the
    /// reference size comes from, the canvas scaler or the fallback, and both give 1440×2960 here.
    /// </summary>
    [Theory]
    [InlineData(630f, CanvasMode.Camera, "Ref 1440×2960 (canvas scaler) | need ≥ 630 px | current 630×630 px | OK")]
    [InlineData(629f, CanvasMode.World, "Ref 1440×2960 (fallback (1440×2960)) | need ≥ 630 px | current 629×629 px | TOO SMALL")]
    public void A_box_must_be_large_enough_for_the_smallest_phones(float side, CanvasMode mode, string status)
    {
        var box = Elements.Element("Box").At(Alignment.Center, side, side).With(out PromoBoxResizer resizer);
        Scenes.Boot.Add(Elements.Element("Canvas").With<Canvas>(canvas => canvas.Mode = mode).Holds(box).Object);
        _host.Step();
        Assert.Equal(status, resizer.Status);
    }

    /// <summary>
    /// The POST gets the list, the film of lost gets no answer at all, and other addresses, the
    /// click address among them, get three bytes that serve as a film.
    /// </summary>
    private static HttpAnswer? Answer(string method, string address) => method == "POST"
        ? new HttpAnswer(true, 200, System.Text.Encoding.UTF8.GetBytes(Lines))
        : address == "https://x/lost" ? null : new HttpAnswer(true, 200, [1, 2, 3]);
}
