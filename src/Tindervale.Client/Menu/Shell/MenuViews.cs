using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>The section in which every stay in the menu begins.</summary>
public interface IMainMenuView
{
    /// <summary>Finds where the rewards of a battle come from. False while that cannot be seen.</summary>
    bool TryGetRewardFlightSource([NotNullWhen(true)] out RectTransform? source);
}

/// <summary>Marks the weapon info window, whose closing the tutorials wait for.</summary>
public interface IWeaponInfoView;

/// <summary>A section that does something once the player has arrived there.</summary>
public interface ISectionTransitionAwareWindow
{
    Task OnSectionTransitionCompletedAsync(CancellationToken cancellationToken);
}

/// <summary>The tutorials of the menu, as its windows need them.</summary>
public interface IMenuTutorials
{
    /// <summary>Whether a tutorial is running.</summary>
    bool IsActive { get; }

    /// <summary>The running tutorial's id; empty, like <see cref="CurrentStepId"/>, when none is running.</summary>
    string CurrentTutorialId { get; }

    string CurrentStepId { get; }

    /// <summary>Sets where tutorials are shown; null when the menu is destroyed.</summary>
    void BindPresentation(MetaTutorialPresentationRoot? presentationRoot);

    bool IsTutorialCompleted(string tutorialId);

    /// <summary>Counts a tutorial as done. False if it was already.</summary>
    bool CompleteTutorial(string tutorialId);

    /// <summary>Whether a tutorial may start: false while another is running or once the player has seen it.</summary>
    bool CanStartTutorial(string tutorialId);

    /// <summary>Starts a tutorial. Returns false if it cannot start now.</summary>
    Task<bool> TryStartTutorialAsync(string tutorialId, CancellationToken cancellationToken);

    /// <summary>Stops the running tutorial without marking it completed.</summary>
    void StopActiveTutorial();
}

/// <summary>The offers that come up by themselves.</summary>
public interface IMenuOffers
{
    /// <summary>Shows the best offer that is due. False if there is none.</summary>
    Task<bool> TryAutoShowOfferAsync(MenuShell menuShell, CancellationToken cancellationToken);
}
