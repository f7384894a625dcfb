/*
 * Sets up the packing phase from the authored data files: camera, field, HUD, shop and backpack,
 * with the drag controller in the middle. Its callbacks move the coins and write down sales,
 * refusals and questions for tests to read. A test constructs the stage with its offers, fills the
 * backpack, calls Begin and then acts through the host with positions from Cell, CardAt or
 * PlaceOf. The controller ticks once per frame of the host, so whatever needs time happens only
 * while the host steps.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Input;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Services.Device;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Presentation.Backpack;

/// <summary>
/// The time between two waves: backpack, strip and trash with the authored fighters, and a player with coins. The test moves
/// his finger.
/// </summary>
public sealed class PackingStage : IDisposable
{
    private readonly IContainer _scope;

    public PackingStage(params ReadOnlySpan<ShopOfferData> offers)
    {
        // The order matters from here on: the host comes first, then templates and the lookups for
        // references, and only then the JSON files whose names those lookups resolve.
        Host = new HeadlessHost(new EmptyGame());
        // This state is static and would otherwise pass from one test to the next.
        GameHaptics.ResetStaticState();
        BattleFieldTemplates.Register();
        // A delegate and not the value, because Visuals is loaded only further down and is still
        // null here.
        BackpackTemplates.Register(() => Visuals);

        // Nothing here needs the looks of shots and hits.
        ContentJson.RegisterReference<Template>(name => Templates.Find(name) ?? new Template<SceneObject>(name, () => new SceneObject(name)));
        ContentJson.RegisterReference(SpriteStore.Find);
        Visuals = ContentJson.Load<WeaponVisualCatalog>("data/weapon-visuals.json");
        ContentJson.Load<WeaponDatabaseSO>("data/weapons.json").TryGetDatabase(out var weapons, out _);
        ContentJson.Load<VisualThemeCatalog>("data/themes.json").TryGetTheme("meadow", out var theme);

        var eye = new SceneObject("Camera");
        Camera = eye.Add<Camera>(c => c.Background = Color.FromHex("#40294F"));
        Scenes.Active.Add(eye);
        // One camera serves world and UI, so cells of the board and cards of the strip turn into
        // pointer positions by the same conversion.
        Settings.cameras.worldCamera = Settings.cameras.uiCamera = Camera;
        Settings.roots = GameplaySceneRoots.Build(Scenes.Active);
        Settings.visuals.weaponVisualCatalog = Visuals;
        BackpackTemplates.Fill(Settings.backpack);
        new ThemeSceneVisualsPresenter(Settings.roots).SetActiveTheme(theme);

        var services = new ContainerBuilder();
        services.RegisterInstance<IAudioService>(new RecordedAudio(Sounds.Add));
        services.RegisterInstance(new RewardedAdsService(new BattleDebugSettings(), new ProjectSaveState(), null, null, null, null));
        services.RegisterInstance(Visuals);
        _scope = services.Build();
        // Created with the container's scope, and therefore after it has been built.
        Hud = Templates.Create(
            new Template<GameplayLoopHudView>("Hud", static () => Element("Hud").With<Canvas>().WithHud().Object), null, _scope);

        // The fixed seed makes rerolled offers the same in every run.
        Shop = new ShopService(weapons, static _ => 1, new ProjectSaveState(), seed: 1);
        Shop.RestoreOffersSnapshot(offers.ToArray());
        Controller = new BackpackShopDragController(Settings, Strip, Blocker, _scope.Resolve<IAudioService>());
        Controller.SetActiveTheme(theme);
        // In order: may the offer be taken, pay for it, note a refusal, and how many coins there
        // are. The coins are read at each call, so a test can change them in the middle of a drag.
        // Offers for an ad pass whatever the coins.
        Controller.SetPurchaseCallbacks(
            offer => offer.isRewardedAdOffer || Coins >= offer.price, (_, offer) => Coins -= offer.price, Rejected.Add, () => Coins);
        // The answer says whether the cell was paid for; the coins go only together with a true.
        Controller.SetBlockedCellCallbacks(price =>
        {
            if (Coins < price) return false;
            Coins -= price;
            return true;
        });
        Controller.SetTrashCallbacks(Shop.GetSellPrice, sale =>
        {
            Sales.Add(sale);
            Coins += sale.SellPrice;
        });
        Controller.SetWeaponInfoCallback((weaponId, tier) => Asked.Add($"{weaponId} {tier}"));
        Controller.OnBackpackStateChanged += () => Changes++;
        var frame = new SceneObject("EachFrame");
        // The controller is no component itself, so an object in the active scene passes each
        // frame's update on to it.
        frame.Add<FrameCaller>(f => f.Call = Controller.Tick);
        Scenes.Active.Add(frame);
    }

    public HeadlessHost Host { get; }

    public Camera Camera { get; }

    public GameplayPresentationSettings Settings { get; } = new();

    public WeaponVisualCatalog Visuals { get; private set; } = null!;

    public BackpackShopDragController Controller { get; }

    public GameplayLoopHudView Hud { get; }

    public ShopView Strip => Hud.ShopView;

    public Animator StripAnimator => Hud.shopAnimator;

    public ShopService Shop { get; }

    public BackpackService Backpack { get; } = new(new GridSize(7, 5));

    public DebugPointerInputBlocker Blocker { get; } = new();

    public int Coins { get; set; } = 48;

    /// <summary>
    /// Counts the controller's reports of a changed backpack. Begin sets it to zero, so tests count
    /// only what they cause.
    /// </summary>
    public int Changes { get; set; }

    public List<ESound> Sounds { get; } = [];

    public List<ShopOfferData> Rejected { get; } = [];

    public List<SellEventData> Sales { get; } = [];

    /// <summary>The weapons about which the player wanted to know more.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>
    /// The offer id comes from the weapon alone, so two offers of one weapon share it.
    /// </summary>
    public static ShopOfferData Offer(string weaponId, int price, int level = 1) =>
        new() { offerId = $"{weaponId}-offer", weaponId = weaponId, level = level, price = price, showedNewMarker = true };

    /// <summary>Begins the run once the board is packed.</summary>
    public PackingStage Begin()
    {
        Controller.Initialize(Backpack, Shop);
        // Two frames let the cards and views appear before anything is measured or pressed; what
        // the setup itself reported is then dropped from the count.
        Host.Step(2);
        Changes = 0;
        return this;
    }

    /// <summary>
    /// Puts the weapon straight into the service, past the controller and without taking coins. The
    /// id is made of weapon and cell, such as "TheBoy-3-1". A weapon that does not fit throws, so a
    /// wrong setup cannot pass unnoticed.
    /// </summary>
    public string Place(string weaponId, int tier, int x, int y)
    {
        var item = Shop.GetWeaponDefinition(weaponId)!.CreateBackpackItem(tier, $"{weaponId}-{x}-{y}");
        if (!Backpack.TryPlace(item, new GridCoord(x, y), out var result)) throw new InvalidOperationException($"{weaponId}: {result.failureReason}");
        return item.instanceId;
    }

    /// <summary>The middle of a cell, in reference units of the picture.</summary>
    public Vector2 Cell(float x, float y)
    {
        // Half a cell is added, so whole numbers mean the middle of a cell and fractions a point
        // beside it: 3.2 is a fifth of a cell to the right of the middle of column 3.
        var world = Controller.BackpackGridView.OriginWorldPosition + new Vector3(x + 0.5f, y + 0.5f, 0f);
        var seen = Camera.ToScreen(world);
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>The middle of the fighter on a card.</summary>
    public Vector2 CardAt(int index) => PlaceOf(Strip.TryGetItemView(index)!.visualRoot!);

    public Vector2 PlaceOf(RectTransform area)
    {
        var seen = Camera.ToScreen(new Vector3(area.ToWorld(area.Rect.Center), 0f));
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>Presses, and moves on without letting go.</summary>
    public void Hold(Vector2 from, Vector2 to, int frames = 12)
    {
        Host.Press(from);
        // Moves in equal parts and ends exactly on the target; with one frame it jumps there in a
        // single move. The caller has to release.
        for (var i = 1; i <= frames; i++) Host.MoveTo(Vector2.Lerp(from, to, i / (float)frames));
    }

    public void Tap(Vector2 place)
    {
        Host.Press(place);
        Host.Release();
    }

    /// <summary>Where the middle of the weapon in hand is seen.</summary>
    public Vector2 PlaceInHand()
    {
        // Finds the weapon in hand by its object's name, so it must be called while something is
        // held.
        var seen = Camera.ToScreen(Host.Find<Transform>("BackpackDragItem")!.Position);
        return new Vector2(seen.X, seen.Y);
    }

    /// <summary>
    /// Reads the tier from the view and not from the item, since the two can differ while a merge
    /// is being celebrated.
    /// </summary>
    public int TierShown(string instanceId)
    {
        Controller.PlacedItemsPresenter.TryGetItemTransform(instanceId, out var place);
        return place!.Object.Get<BackpackItemView>()!.WeaponLevel;
    }

    public void Dispose()
    {
        // The host goes first, so the services the HUD was created with outlive it.
        Host.Dispose();
        _scope.Dispose();
    }

    private sealed class FrameCaller : Component
    {
        public Action Call { get; set; } = static () => { };

        protected override void OnUpdate() => Call();
    }
}
