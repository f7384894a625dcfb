using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Checkpoint;

/// <summary>Short cuts to the moments of a run that tests of closing and resuming need.</summary>
internal static class RunScenes
{
    private const string FreePerkRerollTalent = "secondary_25_1";

    public static (string Name, string Text)[] ReadFiles() =>
        [.. FileStore.List().Select(path => (Path.GetFileName(path), FileStore.ReadText(path)))];

    public static RunProgressSaveData? ReadCheckpoint() =>
        new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var checkpoint) ? checkpoint : null;

    /// <summary>Starts the game on these files and goes on with the run, if there is one.</summary>
    public static Player Resume((string Name, string Text)[] files)
    {
        var player = new Player(files);
        player.WaitForScene(SceneNames.Menu);
        if (!player.Game.Files.Contains(RunProgressSaveService.FileName)) return player;
        player.Click("Continue");
        player.WaitForScene(SceneNames.Gameplay);
        return player;
    }

    /// <summary>A player who packs for the second wave of a level that has ads, trees and experience. He has one free perk reroll.</summary>
    public static Player InSecondWave(params ReadOnlySpan<(string WeaponId, int Tier)> weapons) => InSecondWave(7, weapons);

    public static Player InSecondWave(int levelNumber, params ReadOnlySpan<(string WeaponId, int Tier)> weapons)
    {
        var player = Player.AtLevel(levelNumber);
        player.WaitForScene(SceneNames.Menu);
        player.Game.Resolve<PlayerMetaSaveData>().Talents.AddPurchasedNodeId(FreePerkRerollTalent);
        player.EnterBattle();
        player.Battle.DebugChangeWave(1);
        player.PackOnly(weapons);
        return player;
    }

    /// <summary>Replaces the board with these weapons, and saves a checkpoint.</summary>
    public static void PackOnly(this Player player, params ReadOnlySpan<(string WeaponId, int Tier)> weapons)
    {
        foreach (var item in player.Backpack.ItemsData.ToList()) player.Backpack.TryRemove(item.instanceId);
        foreach (var (weaponId, tier) in weapons)
        {
            var item = player.Host.WeaponDatabase!.FindWeaponDefinition(weaponId)!.CreateBackpackItem(tier, "");
            Assert.True(player.Backpack.TryFindFreeOriginForItem(item, out var origin) && player.Backpack.TryPlace(item, origin, out _));
        }

        player.Loop.DebugController.RefreshDebugBackpackState();
        player.Loop.DebugController.ForceSaveRunProgressCheckpoint();
    }

    /// <summary>A player who packs for the first wave of a dungeon's first stage.</summary>
    public static Player InDungeon()
    {
        var player = Player.AtLevel(7);
        player.WaitForScene(SceneNames.Menu);
        player.Game.Resolve<DungeonRunSessionService>().QueueLaunch("hell", 0);
        player.EnterBattle();
        return player;
    }

    public static void Fight(this Player player)
    {
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
    }

    /// <summary>Opens a perk choice whose first card is of this type.</summary>
    public static void OfferPerk(this Player player, string perkTypeId) => player.OfferPerk(card => card.perkTypeId == perkTypeId);

    public static void OfferPerk(this Player player, Func<PerkChoiceEntryData, bool> isWanted)
    {
        var perks = player.Battle.RunState.Perks;
        while (perks.PendingChoice?.card1 is not { } card || !isWanted(card))
        {
            perks.ClearPendingChoice();
            player.Loop.DebugController.ShowDebugPerkChoice();
        }

        player.Game.Step(60);
    }

    /// <summary>Presses an ad button of a window, and returns in the frame in which the ad ends.</summary>
    public static void WatchAdOf<TWindow>(this Player player, Index button) where TWindow : Component
    {
        var buttons = new List<AdsButton>();
        player.Game.Find<TWindow>()!.Object.FindAll(buttons, inactive: false);
        player.Click(buttons[button].Transform);
        Assert.True(player.Game.WatchAd());
    }

    /// <summary>Answers the shop's question with the ad, and returns in the frame in which the ad ends.</summary>
    public static void PayWithAd(this Player player)
    {
        player.Game.Step(45);
        var buttons = new List<Button>();
        player.Game.Find<AdsTicketDialogPopup>()!.Object.FindAll(buttons, inactive: false);
        player.Click(buttons.Single(button => button.Name == "AdsButton").Transform);
        Assert.True(player.Game.WatchAd());
    }

    /// <summary>Spends all coins, so that the shop is rerolled for an ad.</summary>
    public static void RerollForAd(this Player player)
    {
        player.Loop.DebugController.DebugResetRunCurrency();
        player.Click(player.Game.Resolve<GameplayLoopHudView>().adsRerollShopButton.Transform);
        player.PayWithAd();
    }

    public static void BuyFirstOffer(this Player player)
    {
        var card = player.Strip.TryGetItemView(0)!;
        Assert.True(player.Backpack.TryFindFreeOriginForShape(card.CurrentShape, out var origin));
        player.Buy(card, origin);
    }
}
