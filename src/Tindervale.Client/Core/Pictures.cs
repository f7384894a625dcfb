using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Builds templates out of drawings.</summary>
internal static class Pictures
{
    extension(Transform parent)
    {
        /// <summary>Adds an empty child object.</summary>
        public Transform Add(string name, Vector2 place = default)
        {
            var item = new SceneObject(name, parent);
            item.Transform.LocalPosition = new Vector3(place, 0f);
            return item.Transform;
        }

        /// <summary>Adds a drawing as a child, by its path below the art folder.</summary>
        public SpriteRenderer AddPicture(string path, int order = 0, Vector2 place = default) =>
            parent.Add(path[(path.LastIndexOf('/') + 1)..], place).Object.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (SpriteStore.Find(path), order));

        /// <summary>Adds a drawing's moving parts as a child.</summary>
        public SceneObject AddFigure(Figure figure, int order = 0, Vector2 place = default)
        {
            var item = figure.Build(figure.Path[(figure.Path.LastIndexOf('/') + 1)..]);
            item.Get<SortingGroup>()!.Order = order;
            item.Transform.SetParent(parent);
            item.Transform.LocalPosition = new Vector3(place, 0f);
            return item;
        }
    }

    /// <summary>Loads the moving parts of a drawing; throws if it does not exist.</summary>
    public static Figure RequireFigure(string path) =>
        Figure.Load(path) ?? throw new FileNotFoundException($"There is no drawing '{path}'.");
}
