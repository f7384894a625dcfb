using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Tutorials;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu;

/// <summary>The section in which every stay in the menu begins.</summary>
public interface IMainMenuView
{
    /// <summary>Finds where the rewards of a battle come from. False while that cannot be seen.</summary>
    bool TryGetRewardFlightSource([NotNullWhen(true)] out RectTransform? source);
}

/// <summary>The window about one weapon, for whose end the tutorials wait.</summary>
public interface IWeaponInfoView;

/// <summary>A section that does something once the player has arrived there.</summary>
public interface ISectionTransitionAwareWindow
{
    Task OnSectionTransitionCompletedAsync(CancellationToken cancellationToken);
}

/// <summary>The tutorials of the menu, as its windows need them.</summary>
public interface IMenuTutorials
{
    /// <summary>Whether one is under way.</summary>
    bool IsActive { get; }

    /// <summary>Empty while none is under way, as is the step.</summary>
    string CurrentTutorialId { get; }

    string CurrentStepId { get; }

    /// <summary>Tells where on the menu tutorials are shown; null when the menu ends.</summary>
    void BindPresentation(MetaTutorialPresentationRoot? presentationRoot);

    bool IsTutorialCompleted(string tutorialId);

    /// <summary>Counts a tutorial as done. False if it was already.</summary>
    bool CompleteTutorial(string tutorialId);

    /// <summary>False while another is under way, or if the player has seen it.</summary>
    bool CanStartTutorial(string tutorialId);

    /// <summary>False if it cannot start now.</summary>
    Task<bool> TryStartTutorialAsync(string tutorialId, CancellationToken cancellationToken);

    /// <summary>Ends the one that is under way without counting it as done.</summary>
    void StopActiveTutorial();
}

/// <summary>The offers that come up by themselves.</summary>
public interface IMenuOffers
{
    /// <summary>Shows the best offer that is due. False if there is none.</summary>
    Task<bool> TryAutoShowOfferAsync(MenuShell menuShell, CancellationToken cancellationToken);
}
