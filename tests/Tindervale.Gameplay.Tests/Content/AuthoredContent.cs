using System.Collections.Concurrent;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content;

/// <summary>
/// The content as the game reads it, once for all tests. In place of the views' templates stand empty ones, and a missing
/// drawing is noted rather than an error, so that all of them can be reported at once.
/// </summary>
internal static class AuthoredContent
{
    /// <summary>Tests that read the content run one after the other: it belongs to the game's main thread.</summary>
    public const string TestCollection = "Authored content";

    private static readonly ConcurrentDictionary<string, bool> s_sprites = new(StringComparer.Ordinal);
    private static readonly ConcurrentDictionary<string, bool> s_templates = new(StringComparer.Ordinal);
    private static readonly Lazy<GameContent> s_game = new(Load);

    public static GameContent Game => s_game.Value;

    /// <summary>All drawings that content names.</summary>
    public static IEnumerable<string> SpriteNames => NamesIn(s_sprites);

    /// <summary>All templates that content names; each is named after the drawing that it shows.</summary>
    public static IEnumerable<string> TemplateNames => NamesIn(s_templates);

    private static IEnumerable<string> NamesIn(ConcurrentDictionary<string, bool> names)
    {
        _ = s_game.Value;
        return names.Keys.Order(StringComparer.Ordinal);
    }

    private static GameContent Load()
    {
        ContentJson.RegisterReference(AudioClip.Find);
        ContentJson.RegisterReference(AudioBus.Find);
        ContentJson.RegisterReference<Sprite>(path =>
        {
            s_sprites[path] = true;
            return SpriteStore.Find(path) ?? SpriteStore.Find("icons/lock");
        });
        ContentJson.RegisterReference<Template>(name =>
        {
            s_templates[name] = true;
            return new Template<SceneObject>(name, () => new SceneObject(name));
        });
        return GameContent.Load();
    }
}
