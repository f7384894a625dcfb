using System.Numerics;

namespace Tindervale.Engine.Objects;

public partial class Transform
{
    private List<Transform>? _children;
    private Scene? _ownScene;

    public Transform? Parent { get; private set; }

    public Transform Root
    {
        get
        {
            var root = this;
            while (root.Parent is { } above) root = above;
            return root;
        }
    }

    public int ChildCount => _children?.Count ?? 0;

    /// <summary>The place among the children of the same parent, or among the scene's roots. Writing it moves the others up.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings) return;
            var place = Math.Clamp(value, 0, siblings.Count - 1);
            var old = siblings.IndexOf(this);
            if (place == old) return;
            siblings.RemoveAt(old);
            siblings.Insert(place, this);
            Parent?.NotifyChildrenChanged();
        }
    }

    /// <summary>The scene whose root this is.</summary>
    internal Scene? OwnScene => _ownScene;

    /// <summary>A root of a scene that is still being loaded: it sleeps until its turn comes.</summary>
    internal bool IsHeldBack { get; private set; }

    private List<Transform>? Siblings => Parent is not null ? Parent._children : _ownScene?.RootList;

    public Transform ChildAt(int index) => _children is { } children ? children[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Whether this is <paramref name="top"/> itself or stands anywhere below it.</summary>
    public bool IsWithin(Transform top)
    {
        for (var above = this; above is not null; above = above.Parent)
        {
            if (above == top) return true;
        }

        return false;
    }

    /// <summary>
    /// Moves the object below another as its last child; null makes it a root of its scene. Its local place stays, or its
    /// place in the world with <paramref name="keepWorld"/>.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        if (parent == Parent) return;
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed and cannot move below another object.");
        if (parent is { IsDestroyed: true }) throw new InvalidOperationException($"'{Name}' cannot move below a destroyed object.");
        if (parent?.IsWithin(this) == true) throw new ArgumentException($"'{Name}' cannot move below itself.", nameof(parent));

        Move(parent, parent is null ? Root._ownScene : null, keepWorld);
    }

    /// <summary>Draws the object above its siblings.</summary>
    public void SetLast() => SiblingIndex = int.MaxValue;

    /// <summary>The transform that a new object below this one gets.</summary>
    protected internal virtual Transform CreateForChild() => new();

    /// <summary>Called when this transform or an ancestor gets another parent, which invalidates cached look-ups.</summary>
    protected virtual void OnAncestorsChanged()
    {
    }

    /// <summary>Called when a child is added, removed, reordered or switched on or off.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    internal void NotifyChildrenChanged() => OnChildrenChanged();

    /// <summary>Makes the object a root of a scene, or takes it out of all scenes.</summary>
    internal void MoveToScene(Scene? scene, bool keepWorld = false, bool heldBack = false)
    {
        IsHeldBack = heldBack;
        if (Parent is null && _ownScene == scene) Activation.Refresh(Object);
        else Move(null, scene, keepWorld);
    }

    /// <summary>Takes a destroyed tree out of its parent or scene, without any hook on it.</summary>
    internal void CutOff()
    {
        Siblings?.Remove(this);
        var old = Parent;
        Parent = null;
        _ownScene = null;
        old?.OnChildrenChanged();
    }

    private void Move(Transform? parent, Scene? scene, bool keepWorld)
    {
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, Scale) : default;
        Siblings?.Remove(this);
        var old = Parent;
        Parent = parent;
        _ownScene = scene;
        if (parent is not null) (parent._children ??= []).Add(this);
        else scene?.RootList.Add(this);

        MarkMoved();
        TellAncestorsChanged();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            var above = parent?.Scale ?? Vector2.One;
            LocalScale = new Vector2(above.X == 0f ? 0f : scale.X / above.X, above.Y == 0f ? 0f : scale.Y / above.Y);
        }

        old?.OnChildrenChanged();
        parent?.OnChildrenChanged();
        Activation.Refresh(Object);
    }

    private void TellAncestorsChanged()
    {
        OnAncestorsChanged();
        for (var i = 0; i < ChildCount; i++) ChildAt(i).TellAncestorsChanged();
    }
}
