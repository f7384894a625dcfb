using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Tests.Presentation.Backpack;

/// <summary>The backpack as it stands in a battle, with the authored fighters, but without any battle.</summary>
public sealed class BackpackStage : IDisposable
{
    private readonly List<BackpackPlacementData> _placements = [];

    public BackpackStage(int columns = 7, int rows = 5)
    {
        Host = new HeadlessHost(new EmptyGame());
        BackpackTemplates.Register(() => Visuals);
        BattleFieldTemplates.Register();
        Visuals = ContentJson.Load<WeaponVisualCatalog>("data/weapon-visuals.json");
        Weapons = ContentJson.Load<WeaponDatabaseSO>("data/weapons.json");

        var scene = Scenes.Active;
        var eye = new SceneObject("Camera");
        Camera = eye.Add<Camera>(c => c.Background = Color.FromHex("#B5D169"));
        scene.Add(eye);
        Settings.roots = GameplaySceneRoots.Build(scene);
        Settings.visuals.weaponVisualCatalog = Visuals;
        Settings.backpack.grid.cellPrefab = BackpackTemplates.GridCell;
        Settings.backpack.placedItems.sortingLayerName = SortingPlace.TowerLayer;
        Grid = new BackpackGridView(Settings.backpack.grid, Settings.roots);
        Grid.SetActiveTheme(new VisualThemeConfig { backpackGridCellVisualPrefab = Templates.Find("themes/meadow/cloth") });
        Grid.Build(new GridSize(columns, rows));
        Items = new BackpackPlacedItemsPresenter(Grid, Settings.backpack.placedItems, Settings.roots, Settings.visuals);
    }

    public HeadlessHost Host { get; }

    public Camera Camera { get; }

    public GameplayPresentationSettings Settings { get; } = new();

    public WeaponVisualCatalog Visuals { get; private set; } = null!;

    public WeaponDatabaseSO Weapons { get; }

    public BackpackGridView Grid { get; }

    public BackpackPlacedItemsPresenter Items { get; }

    public IReadOnlyList<BackpackPlacementData> Placements => _placements;

    public void Dispose() => Host.Dispose();

    public IEnumerable<string> Ids => _placements.Select(placement => placement.item.instanceId);

    /// <summary>Puts a fighter on the board and returns its id; the next <see cref="Render"/> shows it.</summary>
    public string Place(string weaponId, int tier, int x, int y)
    {
        Weapons.TryGetDatabase(out var weapons, out _);
        var item = weapons.FindWeaponDefinition(weaponId)!.CreateBackpackItem(tier, $"{weaponId}-{x}-{y}");
        _placements.Add(new BackpackPlacementData { item = item, origin = new GridCoord(x, y) });
        return item.instanceId;
    }

    public void Render() => Items.Render(_placements);

    public BackpackItemView ViewOf(string id) =>
        Items.TryGetItemTransform(id, out var place) ? place.Object.Get<BackpackItemView>()! : throw new KeyNotFoundException(id);

    /// <summary>The state in combat of a fighter on the board.</summary>
    public WeaponRuntime RuntimeOf(string id)
    {
        var placement = _placements.Single(placement => placement.item.instanceId == id);
        return new WeaponRuntime { RuntimeId = id, WeaponId = placement.item.itemId, Tier = placement.item.tier, Placement = placement };
    }
}
