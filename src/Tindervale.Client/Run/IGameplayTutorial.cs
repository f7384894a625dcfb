namespace Tindervale.Client.Run;

/// <summary>The lessons of the first battles: what they allow the player meanwhile, and what they want to know of him.</summary>
public interface IGameplayTutorial
{
    bool CanUseRerollButton();

    bool CanUseStartBattleButton();

    bool DisplayRerollCost();

    /// <summary>A lesson pays for the rerolls.</summary>
    bool FreeRerollCost();

    bool CanShowNewMarkerOnOffers();

    void OnClickedStartBattle();

    void OnRerollButtonClicked();

    void TearDownRunState();

    void DebugSkipTutorial();
}

/// <summary>Teaches nothing and leaves everything to the player.</summary>
public sealed class NoTutorial : IGameplayTutorial
{
    public bool CanUseRerollButton() => true;

    public bool CanUseStartBattleButton() => true;

    public bool DisplayRerollCost() => true;

    public bool FreeRerollCost() => false;

    public bool CanShowNewMarkerOnOffers() => true;

    public void OnClickedStartBattle()
    {
    }

    public void OnRerollButtonClicked()
    {
    }

    public void TearDownRunState()
    {
    }

    public void DebugSkipTutorial()
    {
    }
}
