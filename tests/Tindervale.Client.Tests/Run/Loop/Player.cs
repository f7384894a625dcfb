using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Tests.Run.Loop;

/// <summary>Plays the whole game with nothing but the pointer.</summary>
internal sealed class Player : IDisposable
{
    private const int HighestTier = 4;

    public Player(params ReadOnlySpan<(string Name, string Text)> files) => Game = new HeadlessHost(new TindervaleGame(), files);

    public Player(DateTime utcNow, params ReadOnlySpan<(string Name, string Text)> files) =>
        Game = new HeadlessHost(new TindervaleGame(), utcNow, files);

    public HeadlessHost Game { get; }

    public GameplayRuntimeController Host => Game.Resolve<GameplayRuntimeController>();

    public GameplayLoopController Loop => Game.Resolve<GameplayLoopController>();

    public BattleController Battle => Host.Controller!;

    public BackpackService Backpack => Board.CurrentBackpackService!;

    public BackpackShopDragController Board => Game.Resolve<BackpackShopDragController>();

    /// <summary>What is on offer.</summary>
    public ShopView Strip => Game.Resolve<ShopView>();

    /// <summary>A player who begins with the first battle, but is not taught there.</summary>
    public static Player Untaught() => new(("save.json", """{ "Progress": { "TutorialStep": 10 } }"""));

    /// <summary>A player who is past the first lessons, so that the game begins with the camp.</summary>
    public static Player AtLevel(int levelNumber) =>
        new(("save.json", $$"""{ "Progress": { "CurrentLevelIndex": {{levelNumber - 1}}, "TutorialStep": 13 } }"""));

    public void Dispose() => Game.Dispose();

    public void WaitForScene(string name)
    {
        Game.RunUntil(() => Scenes.Active.Name == name, 5);
        Game.Step(90);
    }

    /// <summary>From the camp into the battle, past the offers that may be in the way.</summary>
    public void EnterBattle()
    {
        WaitForScene(SceneNames.Menu);
        RefuseOffers();
        Click("PLAY");
        WaitForScene(SceneNames.Gameplay);
    }

    /// <summary>Waits for the end of the ad that is shown, if there is one.</summary>
    public void WatchAd()
    {
        if (Game.WatchAd()) Game.Step(60);
    }

    /// <summary>Presses what gives the run up in the open settings, and answers the question.</summary>
    public void GiveUp()
    {
        Click("Give up this battle");
        Game.Step(40);
        Click("Really give up?");
    }

    public void RefuseOffers()
    {
        WatchAd();
        while (FindButton("No, thanks") is { } thanks)
        {
            Click(thanks.Transform);
            Game.Step(60);
        }
    }

    /// <summary>Packs, fights, and waits until something is to be done again.</summary>
    public void PlayWave()
    {
        Pack();
        Click("START");
        Game.RunUntil(() => Battle.State != BattleState.Prep, 10);
        Game.RunUntil(() => Battle.State is BattleState.Prep or BattleState.Lose or BattleState.Win, 120);
        Game.Step(150);
        WatchAd();
    }

    /// <summary>Takes the perks and buys what there is money and room for; equal weapons merge.</summary>
    public void Pack()
    {
        TakePerks();
        BuyAll();
        if (FindButton("Free") is { Interactable: true } reroll)
        {
            Click(reroll.Transform);
            Game.Step(60);
            BuyAll();
        }

        MergeAll();

        // Merges bring experience, which may bring perks.
        Game.Step(90);
        TakePerks();
    }

    /// <summary>Puts a weapon back into the shop.</summary>
    public void Store(BackpackPlacementData placement) => Drag(placement, Seen(Strip.itemsRoot!));

    /// <summary>Puts a weapon on an equal one.</summary>
    public void Merge(BackpackPlacementData placement, BackpackPlacementData equal) => Drag(placement, Seen(CenterOf(equal.origin)));

    /// <summary>Presses the button that says this.</summary>
    public void Click(string text) =>
        Click(FindButton(text)?.Transform ?? throw new InvalidOperationException($"No button says '{text}'."));

    public void Click(Transform target)
    {
        Game.Press(Seen(target));
        Game.Release();
        Game.Step();
    }

    /// <summary>Presses where the menu's tutorials point, as long as they do.</summary>
    public void FollowMenuTutorials()
    {
        while (Game.Find<Finger>() is { View.ActiveInHierarchy: true } finger)
        {
            Game.Press(Seen(new Vector2(finger.Transform.Position.X, finger.Transform.Position.Y)));
            Game.Release();
            Game.Step(120);
        }
    }

    public void Buy(ShopItemView card, GridCoord origin)
    {
        Game.Press(Seen(card.visualRoot!));
        var place = Seen(CenterOf(origin));
        for (var i = 1; i <= 12; i++) Game.MoveTo(Vector2.Lerp(Seen(card.visualRoot!), place, i / 12f));

        // The weapon does not hang on the pointer by its first cell.
        if (Board.TryGetCurrentPreview(out _, out _, out var shown)) Game.MoveTo(place + place - Seen(CenterOf(shown)));
        Game.Release();
        Game.Step(30);
    }

    /// <summary>Opens a blocked cell.</summary>
    public void Open(GridCoord cell)
    {
        Game.Press(Seen(CenterOf(cell)));
        Game.Release();
        Game.Step();
    }

    /// <summary>Merges two equal weapons of the backpack, if there are any.</summary>
    public bool TryMerge()
    {
        foreach (var weapon in Backpack.Placements)
        {
            if (FindEqual(weapon.item!.itemId, weapon.item.tier, weapon) is not { } equal) continue;
            Merge(weapon, equal);
            return true;
        }

        return false;
    }

    /// <summary>The weapon of the backpack with which such a one would merge.</summary>
    public BackpackPlacementData? FindEqual(string weaponId, int tier, BackpackPlacementData? self = null) =>
        tier >= HighestTier
            ? null
            : Backpack.Placements.FirstOrDefault(other => other != self && other.item!.itemId == weaponId && other.item.tier == tier);

    /// <summary>The highest tier is celebrated until the player has seen enough.</summary>
    public void EndCelebration()
    {
        while (Game.Find<MaxMergeScreenView>() is { } celebration)
        {
            Click(celebration.Transform);
            Game.Step(90);
        }
    }

    public void TakePerks()
    {
        while (Game.Find<ChoosePerksScreenView>() is { } perks)
        {
            Game.RunUntil(() => perks.State == WindowState.Opened, 2);
            Game.Step(60);
            Click(perks.Object.Find<PerkChoiceCardView>(inactive: false)!.Transform);
            Game.Step(120);
        }
    }

    private static Button? FindButton(string text)
    {
        var buttons = new List<Button>();
        for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(buttons, inactive: false);
        return buttons.Find(button => button.Object.Find<TextLabel>(inactive: false)?.Text == text);
    }

    private void BuyAll()
    {
        for (var index = 0; Strip.TryGetItemView(index) is { } card;)
        {
            if (!TryBuy(card)) index++;
        }
    }

    private void MergeAll()
    {
        while (TryMerge())
        {
            Game.Step(60);
            EndCelebration();
        }
    }

    private bool TryBuy(ShopItemView card)
    {
        if (!int.TryParse(card.priceText!.Text, out var price) || price > Battle.RunState.RunCurrency) return false;
        var tier = card.levelText!.Text[^1] - '0';
        if (FindEqual(card.WeaponId, tier) is { } equal) Buy(card, equal.origin);
        else if (Backpack.TryFindFreeOriginForShape(card.CurrentShape, out var free)) Buy(card, free);
        else return false;
        return true;
    }

    private void Drag(BackpackPlacementData placement, Vector2 place)
    {
        Game.Drag(Seen(CenterOf(placement.origin)), place, 0.3);
        Game.Step(30);
    }

    public Vector2 Seen(GridCoord cell) => Seen(CenterOf(cell));

    private Vector2 CenterOf(GridCoord cell)
    {
        var origin = Board.BackpackGridView.OriginWorldPosition;
        return new Vector2(origin.X + cell.x + 0.5f, origin.Y + cell.y + 0.5f);
    }

    public static Vector2 Seen(Transform target) => Seen(target.ToWorld(((RectTransform)target).Rect.Center));

    public static Vector2 Seen(Vector2 place) =>
        Camera.Of(Scenes.Active)!.ToScreen(new Vector3(place, 0f)) is var seen ? new Vector2(seen.X, seen.Y) : default;
}
