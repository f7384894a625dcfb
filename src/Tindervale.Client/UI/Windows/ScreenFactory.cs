/*
 * Turns a window configuration into a ScreenInstance and releases it again. CreateAsync builds the
 * scene object from a template or from a key, and both ways end in Wrap, which applies the
 * sorting, finds the BaseWindow and binds a presenter. The instance remembers which way was taken,
 * because Release must give the object back accordingly. Initializing the window itself and
 * running its opening steps are left to ScreenService.
 */
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Windows;

/// <summary>Makes live windows out of their configurations.</summary>
public sealed class ScreenFactory
{
    private readonly ILifetimeScope _resolver;
    private readonly IWindowPresenterFactory _presenterFactory;

    public ScreenFactory(ILifetimeScope resolver)
    {
        ArgumentNullException.ThrowIfNull(resolver);
        _resolver = resolver;
        _presenterFactory = new WindowPresenterFactory(resolver);
    }

    /// <summary>
    /// The template branch runs without awaiting and does not look at the token; creation from a
    /// key receives it.
    /// </summary>
    public async Task<ScreenInstance> CreateAsync(WindowConfig config, Transform parent, CancellationToken cancellationToken)
    {
        ArgumentNullException.ThrowIfNull(config);
        // Checked before anything is created, so there is nothing to release yet. The non-null
        // Prefab and AddressableKey below rely on it.
        if (!config.HasValidSource) throw new InvalidOperationException($"Window config '{config.Name}' has invalid source.");
        if (config.SourceType == WindowSourceType.Prefab)
            return Wrap(config, Templates.Create(config.Prefab!, parent, _resolver), isAddressable: false);
        var window = await WindowKeys.CreateAsync(config.AddressableKey!, parent, _resolver, cancellationToken);
        return Wrap(config, window, isAddressable: true);
    }

    /// <summary>
    /// Does nothing for null or for a window whose scene object is already destroyed.
    /// </summary>
    public void Release(ScreenInstance? instance)
    {
        if (instance?.WindowObject is { } window) Release(window, instance.IsAddressable);
    }

    private static void Release(SceneObject window, bool isAddressable)
    {
        if (isAddressable) WindowKeys.Release(window);
        else RuntimeObjectDestroyer.Destroy(window);
    }

    private ScreenInstance Wrap(WindowConfig config, SceneObject? root, bool isAddressable)
    {
        // Stands outside the try block because without a root there is nothing to release.
        if (!root.IsAlive()) throw new InvalidOperationException($"Window config '{config.Id}' produced null instance.");
        try
        {
            ApplySortingOverride(root, config.OverrideWindowSetting);
            var window = root.Get<BaseWindow>()
                ?? throw new InvalidOperationException($"Window config '{config.Id}' prefab does not contain BaseWindow.");
            WarnOfOtherAnimation(window, config);
            return new ScreenInstance(config, window, Bind(window), isAddressable);
        }
        catch
        {
            // Half a window would stay on the screen with nobody to close it.
            Release(root, isAddressable);
            throw;
        }
    }

    /// <summary>
    /// Without a setting, or with IsOverride false, the root keeps the sorting of its template. A
    /// missing layer id falls back to SortingPlace.UiLayer.
    /// </summary>
    private static void ApplySortingOverride(SceneObject root, OverrideWindowSetting? setting)
    {
        if (setting is not { IsOverride: true }) return;
        var canvas = root.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.LayerName = setting.SortingLayerId ?? SortingPlace.UiLayer;
        canvas.Order = setting.Layer;
        root.GetOrAdd<CanvasRaycaster>();
    }

    /// <summary>
    /// Compares the first known adapter on the window's object with the configuration. With Tween
    /// configured and an Animator adapter found first, it logs a mismatch, but the window is still
    /// used as it is. No adapter and a configured None count as a match.
    /// </summary>
    private static void WarnOfOtherAnimation(BaseWindow window, WindowConfig config)
    {
        var provided = WindowAnimationType.None;
        for (var i = 0; i < window.Object.ComponentCount && provided == WindowAnimationType.None; i++)
        {
            provided = window.Object.ComponentAt(i) switch
            {
                AnimatorWindowAnimationAdapter => WindowAnimationType.Animator,
                TweenWindowAnimationAdapter => WindowAnimationType.Tween,
                _ => WindowAnimationType.None,
            };
        }

        if (provided == config.AnimationType) return;
        Log.Warning(
            $"Window '{config.Id}' animation mismatch. Config expects '{config.AnimationType}', prefab provides '{provided}'.", window);
    }

    /// <summary>
    /// Inactive objects are searched too. A window without a binding gets an empty one, so that the
    /// service can call the lifecycle steps without a null check.
    /// </summary>
    private IWindowPresenterBinding Bind(BaseWindow window)
    {
        if (window.Object.Find<IWindowPresenterBinding>(inactive: true) is not { } binding) return new EmptyWindowPresenterBinding(window);
        binding.Initialize(window, _presenterFactory);
        return binding;
    }
}
