/*
 * Swaps the scene's wall and location visuals when the theme changes: SetActiveTheme destroys the
 * old pair through Clear, spawns the new one, and keeps both instances for the next Clear.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Field;

/// <summary>Places the active theme's ground and backpack wall in the scene.</summary>
public sealed class ThemeSceneVisualsPresenter
{
    private readonly GameplaySceneRootsSettings _roots;

    private SceneObject? _backpackWallInstance;
    private SceneObject? _locationVisualInstance;

    public ThemeSceneVisualsPresenter(GameplaySceneRootsSettings roots)
    {
        ArgumentNullException.ThrowIfNull(roots);
        // Checked at construction because Spawn returns null for a missing root, which would leave
        // the scene empty without an error.
        if (!roots.backpackThemeWallRoot.IsAlive() || !roots.locationVisualRoot.IsAlive())
            throw new InvalidOperationException("ThemeSceneVisualsPresenter requires backpackThemeWallRoot and locationVisualRoot.");
        _roots = roots;
    }

    public void SetActiveTheme(VisualThemeConfig? activeTheme)
    {
        Clear();
        _backpackWallInstance = Spawn(activeTheme?.BackpackWallPrefab, _roots.backpackThemeWallRoot);
        _locationVisualInstance = Spawn(activeTheme?.LocationVisualPrefab, _roots.locationVisualRoot);
        // With a null theme both instances are gone but the backdrop stays as it was; Clear does
        // not touch it either.
        if (activeTheme is not null) Screen.Backdrop = SpriteStore.Find($"themes/{activeTheme.ThemeId}/menu");
    }

    public void Clear()
    {
        RuntimeObjectDestroyer.Destroy(_backpackWallInstance);
        RuntimeObjectDestroyer.Destroy(_locationVisualInstance);
        _backpackWallInstance = _locationVisualInstance = null;
    }

    private static SceneObject? Spawn(Template? prefab, Transform? root)
    {
        // A theme may lack either prefab; its field then stays null and the other one is still
        // spawned.
        if (!prefab.IsAlive() || !root.IsAlive()) return null;
        var instance = Templates.Create(prefab, root);
        instance.Transform.ResetLocal();
        return instance;
    }
}
