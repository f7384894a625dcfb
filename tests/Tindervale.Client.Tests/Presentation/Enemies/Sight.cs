using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Tests.Presentation.Enemies;

/// <summary>Measures the monsters of the active scene against the window and a HUD as it stood when this was made.</summary>
internal sealed class Sight
{
    /// <summary>The box around a turned part has empty corners.</summary>
    private const float Slack = 0.05f;

    private readonly Rect _window = Rect.Around(default, Screen.Size * Camera.Main!.UnitsPerPixel);
    private readonly List<(string Name, Rect Area)> _covers = [];

    public Sight(GameplayLoopHudView hud)
    {
        var images = new List<Image>();
        foreach (var group in (ReadOnlySpan<SceneObject>)[hud.Object.Descendant("Place")!, hud.Object.Descendant("Corners")!, hud._banLevelEffectsUi.Object])
            group.FindAll(images);
        _covers.AddRange(images.Select(image => (image.Name, ((RectTransform)image.Transform).Rect.Transform(image.Transform.Matrix))));
    }

    public static List<EnemyView> Monsters()
    {
        var views = new List<EnemyView>();
        for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(views);
        return views;
    }

    public static bool IsBoss(EnemyView view) => view.Name.Contains("boss-", StringComparison.Ordinal);

    /// <summary>Describes each head, health bar and part of a boss that is covered or cut off.</summary>
    public IEnumerable<string> FindHidden()
    {
        foreach (var view in Monsters())
        {
            // Before the door a monster is not seen at all.
            if (view.Object.Find<CanvasGroup>()!.Alpha <= 0f) continue;
            var body = IsBoss(view) ? Below<SpriteRenderer>(view.bodyRoot!.Object) : [view.Object.Descendant("head")!.Get<SpriteRenderer>()!];
            foreach (var part in body.Concat(Below<SpriteRenderer>(view.hpBar!.Object)))
            {
                var area = part.Bounds.Grow(-Slack);
                if (!_window.Contains(area.Min) || !_window.Contains(area.Max)) yield return $"{view.Name}: {part.Name} is cut off";

                // The fence, and what hangs on it, stands in front of the last cells of the road. The box around the soap
                // bubble reaches down to it from further up.
                if (area.Center.Y < 2f || part.Name == "status-immune") continue;
                foreach (var cover in _covers.Where(cover => cover.Area.Touches(area))) yield return $"{view.Name}: {part.Name} is under {cover.Name}";
            }
        }
    }

    private static List<T> Below<T>(SceneObject root) where T : class
    {
        var found = new List<T>();
        root.FindAll(found);
        return found;
    }
}
