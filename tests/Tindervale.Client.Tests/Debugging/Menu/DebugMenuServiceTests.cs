/*
 * Tests the debug menu's service without a running game: when a build starts with the menu, how
 * modules share tabs, and what is left when a module or a getter throws. Start builds the service
 * over the test's own state and storage, so settings can be put in beforehand and read back
 * afterwards. Resources and Log are shared by the whole process, so Dispose resets them.
 */
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Debugging;
using Xunit;

namespace Tindervale.Client.Tests.Debugging.Menu;

public sealed class DebugMenuServiceTests : IDisposable
{
    private readonly DebugMenuState _state = new();
    private readonly ConfigInMemory _storage = new();

    /// <summary>
    /// The cases without a build config need the resources to be empty, whatever an earlier test
    /// registered.
    /// </summary>
    public DebugMenuServiceTests() => Resources.Reset();

    public void Dispose()
    {
        Resources.Reset();
        Log.Reset();
    }

    /// <summary>
    /// Null means that no build config is registered, and then the fallback decides. A registered
    /// one wins over the fallback either way. In all four cases the panel itself stays hidden.
    /// </summary>
    [Theory]
    [InlineData(null, false, false)]
    [InlineData(null, true, true)]
    [InlineData(true, false, true)]
    [InlineData(false, true, false)]
    public void The_build_decides_whether_the_menu_starts(bool? devUi, bool fallback, bool isEnabled)
    {
        if (devUi is { } isOn)
        {
            var build = DataAsset.Create<LatheBuildRuntimeConfig>();
            build.SetBuildInfo("", "", -1234567, "", isOn, false, false, false, false, "", LatheBuildPlatform.Unknown);
            Resources.Register(LatheBuildRuntimeConfig.ResourcesPath, build);
        }

        var menu = Start(fallback);
        Assert.Equal(isEnabled, menu.IsEnabled);
        Assert.False(menu.IsVisible);
        // Of the -1234567 given to the build config, the version shows 67, the last two digits
        // without the sign.
        Assert.Equal(devUi is null ? "1.0.0" : "1.0.0(67)", menu.Version);
    }

    [Fact]
    public void Tabs_stand_in_order_and_a_failing_module_costs_only_itself()
    {
        var errors = new List<LogEntry>();
        Log.ErrorWritten += errors.Add;
        // Past the end of the three tabs that will exist, so the index must come back as 2, in the
        // state and in the storage.
        _storage.Config.SelectedTabIndex = 12;
        // The key is made of the tab's and the section's name. The stored true must win over the
        // false that the module passes, so it has to be there before Start.
        _storage.Config.SetExpanded("Late.More", true);
        var menu = Start(
            false,
            new Module(static builder => builder.Tab("Late", 4).Section("More", false)),
            new Module(static builder =>
            {
                builder.Tab("Also late", 4);
                throw new InvalidOperationException("broken");
            }),
            new Module(static builder => builder.Tab("First", 0)),
            new Module(static builder => builder.Tab("Late", 0).Section("Last", true)));

        // Late keeps the order 4 from its first request, though a later module asks for it with 0;
        // that module only adds a section. Also late stays although its module threw, because the
        // tab was made before the exception.
        Assert.Equal(["First", "Late", "Also late"], menu.Tabs.Select(static tab => tab.Name));
        Assert.Equal(["More", "Last"], menu.Tabs[1].Sections.Select(static section => section.Name));
        Assert.True(menu.Tabs[1].Sections[0].IsExpanded);
        Assert.Equal(2, _state.SelectedTabIndex);
        Assert.Equal(2, _storage.Config.SelectedTabIndex);
        Assert.Single(errors);
    }

    /// <summary>
    /// The menu is built in spite of both getters. The failures show only when the elements are
    /// asked: as a text in the one case, as false in the other.
    /// </summary>
    [Fact]
    public void A_failing_getter_shows_an_error_or_hides_the_element()
    {
        var menu = Start(false, new Module(static builder =>
        {
            var added = builder.Tab("Tab", 0).Section("Section", true);
            added.DynamicLabel(static () => throw new InvalidOperationException());
            added.Label("Hidden").VisibleIf(static () => throw new InvalidOperationException());
        }));
        var section = menu.Tabs[0].Sections[0];
        Assert.Equal("<error>", ((DebugLabelElement)section.Elements[0]).GetText());
        Assert.False(section.Elements[1].IsVisible());
    }

    /// <summary>
    /// Passes the fallback in through the build defaults, and gives the service and the renderer
    /// the same state object.
    /// </summary>
    private DebugMenuService Start(bool showsOnStart, params IDebugMenuModule[] modules)
    {
        var menu = new DebugMenuService(
            modules, _state, new DebugMenuRenderer(_state, new DebugMenuStyles()), new DebugFpsCounter(), _storage,
            new DebugMenuBuildDefaults { showMenuOnStartInBuild = showsOnStart });
        menu.Initialize();
        return menu;
    }

    /// <summary>
    /// Lets a test write a module as a lambda.
    /// </summary>
    private sealed class Module(Action<DebugMenuBuilder> build) : IDebugMenuModule
    {
        public void Build(DebugMenuBuilder builder) => build(builder);
    }

    private sealed class ConfigInMemory : IDebugMenuConfigStorage
    {
        public DebugMenuConfig Config { get; private set; } = new();

        /// <summary>
        /// Hands out the very object that a test filled before Start.
        /// </summary>
        public DebugMenuConfig Load() => Config;

        public void Save(DebugMenuConfig config) => Config = config;
    }
}
