using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Backpack.Dragging;

/// <summary>Celebrates a weapon that has come to the highest tier.</summary>
public interface IMaxMergePresentation
{
    /// <summary>
    /// Shows the weapon on a screen of its own and lets it fly back to its place. False if that could not be: the merge then
    /// has to be finished without it.
    /// </summary>
    /// <param name="abilityDescription">A key in the group "Weapons"; empty without an ability.</param>
    /// <param name="onImpactReached">Called once when the weapon has come back.</param>
    /// <param name="onScreenClosed">Called once when the player leaves the screen.</param>
    Task<bool> PlayPresentationAsync(
        Sprite oldWeaponSprite, Sprite upgradedWeaponSprite, Sprite? abilityIconSprite, string abilityDescription,
        string? mergedInstanceId, Action onImpactReached, Action onScreenClosed, CancellationToken cancellationToken = default);
}
