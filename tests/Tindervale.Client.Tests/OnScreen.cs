using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Xunit;

namespace Tindervale.Client.Tests;

/// <summary>The drawings and texts that are switched on, so that a test can assert on what its picture shows.</summary>
internal static class OnScreen
{
    /// <summary>Returns the active components below <paramref name="root"/>, or else in the whole active scene.</summary>
    public static List<T> All<T>(SceneObject? root = null) where T : class
    {
        var found = new List<T>();
        if (root is not null) root.FindAll(found);
        else for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(found);
        return found;
    }

    /// <summary>Returns the path of each drawing in use, once for every object that shows it.</summary>
    public static List<string> Drawings(SceneObject? root = null) =>
    [
        .. All<SpriteRenderer>(root).Where(sprite => sprite.Enabled && sprite.Color.A > 0f).Select(sprite => sprite.Sprite)
            .Concat(All<Image>(root).Where(image => image.Enabled && image.Color.A > 0f).Select(image => image.Sprite))
            .Concat(All<ParticleEffect>(root).Where(particles => particles.IsPlaying).Select(particles => particles.Sprite))
            .OfType<Sprite>().Select(sprite => sprite.Path),
    ];

    public static List<string> Texts(SceneObject? root = null) =>
        [.. All<TextLabel>(root).Where(label => label.Enabled).Select(label => label.Text)];

    /// <summary>Counts the objects that show the drawing.</summary>
    public static int Count(string drawing) => Drawings().Count(path => path == drawing);

    /// <summary>Fails unless each of the drawings is shown, whole or in parts.</summary>
    public static void AssertDrawings(params string[] expected) =>
        Assert.Empty(expected.Except(Drawings().SelectMany(path => (string[])[path, path.Split('#', '@')[0]])));

    public static void AssertTexts(params string[] expected) => Assert.Empty(expected.Except(Texts()));
}
