namespace Tindervale.Gameplay.BattlePass;

/// <summary>What follows when the player takes extra tracks.</summary>
public sealed class BattlePassPurchaseController(BattlePassService battlePassService)
{
    public void TakeTrack(BattlePassTrack track) => battlePassService.SetTrackPurchased(track);

    public void TakePlusAndElite() => battlePassService.SetPlusAndElitePurchased();
}
