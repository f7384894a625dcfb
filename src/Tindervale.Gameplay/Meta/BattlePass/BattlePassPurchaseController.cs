namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>Unlocks the extra tracks that the player takes.</summary>
public sealed class BattlePassPurchaseController(BattlePassService battlePassService)
{
    public void TakeTrack(BattlePassTrack track) => battlePassService.SetTrackPurchased(track);

    public void TakePlusAndElite() => battlePassService.SetPlusAndElitePurchased();
}
