using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Tests.Balance;

/// <summary>
/// A player without a plan: he merges what he can, buys nearly at random, calls for new fighters while he can pay, takes any
/// perk, and casts every ability as soon as it is ready.
/// </summary>
internal sealed class SimpleBuyer(Player player)
{
    private const int FightersForAHelper = 3;

    /// <summary>More than anyone does between two waves. It ends a preparation in which a move does not work.</summary>
    private const int MostMoves = 60;

    private const int FramesBetweenLooks = 30;

    private readonly Random _random = new(1);

    /// <summary>Puts fighters with a trap or a storm on the road's first free cells, as the game's preview invites to.</summary>
    public bool MindsTheRoad { get; init; }

    private BackpackService Backpack => player.Backpack;

    private int Coins => player.Battle.RunState.RunCurrency;

    /// <summary>Plays the run to its end; true if it is won.</summary>
    public bool Play()
    {
        PlayUntil(static () => false);
        return player.Battle.State == BattleState.Win;
    }

    /// <summary>Plays until the condition holds; false if the run ends first.</summary>
    public bool PlayUntil(Func<bool> condition)
    {
        while (player.Battle.State is not (BattleState.Win or BattleState.Lose))
        {
            if (condition()) return true;
            if (player.Battle.State == BattleState.Prep)
            {
                Prepare();
                Start();
            }

            player.Game.Step(FramesBetweenLooks);
            CastAbilities();
        }

        return false;
    }

    /// <summary>Does all that he does between two waves, short of starting the next.</summary>
    public void Prepare()
    {
        player.RefuseOffers();
        CloseWindows();
        for (var move = 0; move < MostMoves && (player.TryMerge() || TryBuy() || TryOpenCell() || TryReroll()); move++) CloseWindows();

        // Merges bring experience, which may bring perks.
        player.Game.Step(90);
        CloseWindows();
    }

    public void Start()
    {
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State != BattleState.Prep, 10);
    }

    private void CloseWindows()
    {
        player.EndCelebration();
        player.TakePerks();
    }

    private bool TryBuy()
    {
        var choices = new List<(ShopItemView Card, GridCoord Place, bool IsMerge)>();
        for (var index = 0; player.Strip.TryGetItemView(index) is { } card; index++)
        {
            if (!int.TryParse(card.priceText!.Text, out var price) || price > Coins || !IsUseful(card.WeaponId)) continue;
            if (player.FindEqual(card.WeaponId, card.levelText!.Text[^1] - '0') is { } equal) choices.Add((card, equal.origin, true));
            else if (Backpack.TryFindFreeOriginForShape(card.CurrentShape, out var free)) choices.Add((card, FindPlaceOnRoad(card) ?? free, false));
        }

        if (choices.Count == 0) return false;
        var (chosen, place, _) = choices.OrderByDescending(choice => choice.IsMerge).ThenBy(_ => _random.Next()).First();
        player.Buy(chosen, place);
        return true;
    }

    private GridCoord? FindPlaceOnRoad(ShopItemView card)
    {
        var weapon = player.Host.WeaponDatabase!.FindWeaponDefinition(card.WeaponId)!;
        if (!MindsTheRoad || weapon.GetResolvedEnemyFieldEffectType() == EnemyFieldEffectType.None) return null;
        var item = weapon.CreateBackpackItem(1, "probe");
        return player.Host.CurrentLayout!.path!
            .SelectMany(cell => item.shape.occupiedCells.Select(offset => (GridCoord?)(cell - offset)))
            .FirstOrDefault(origin => Backpack.ValidatePlacement(item, origin!.Value, null).failureReason == BackpackPlacementFailureReason.None);
    }

    /// <summary>Who only helps others needs others.</summary>
    private bool IsUseful(string weaponId) =>
        !IsHelper(weaponId) || Backpack.Placements.Count(placement => !IsHelper(placement.item!.itemId)) >= FightersForAHelper;

    private bool IsHelper(string weaponId) =>
        player.Host.WeaponDatabase!.FindWeaponDefinition(weaponId)!.GetResolvedAttackPatternType() == WeaponAttackPatternType.PassiveSupport;

    /// <summary>Only when the backpack is full.</summary>
    private bool TryOpenCell()
    {
        if (Backpack.BlockedCells.Count == 0 || Backpack.BlockedCellUnlockCost > Coins
            || Backpack.TryFindFreeOriginForShape(new ShapeLayoutData { occupiedCells = [default] }, out _)) return false;
        player.Open(Backpack.BlockedCells.First());
        return true;
    }

    /// <summary>Only when something can be bought afterwards.</summary>
    private bool TryReroll()
    {
        var hud = player.Game.Resolve<GameplayUiShell>().HudView!;
        if (!hud.rerollShopButton.Object.ActiveSelf || !hud.rerollShopButton.Interactable) return false;
        var rest = Coins - int.Parse(hud.rerollCostText.Text);
        if (rest < player.Host.EconomyConfig!.defaultShopOfferPrice) return false;
        player.Click(hud.rerollShopButton.Transform);
        player.Game.Step(30);
        return true;
    }

    private void CastAbilities()
    {
        if (player.Battle.State != BattleState.Battle) return;
        var buttons = player.Game.Resolve<GameplayUiShell>().HudView!.weaponAbilityButtonsPanel;
        foreach (var state in player.Host.GetWeaponAbilityButtonUiStates())
        {
            if (!state.IsButtonEnabled || !buttons.TryGetButtonRectTransform(state.WeaponId, out var button)) continue;
            player.Click(button);
            return;
        }
    }
}
