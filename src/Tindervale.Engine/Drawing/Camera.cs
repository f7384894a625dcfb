using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Drawing;

/// <summary>The orthographic camera of a scene, looking along z. Each scene has one.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> s_cameras = [];

    private float _height = 15.416667f;
    private int _lastZoom;

    /// <summary>Raised before <see cref="Render"/> draws, so that pending layout can run.</summary>
    internal static event Action? Rendering;

    /// <summary>The camera of the active scene, which is meant wherever none is named.</summary>
    public static Camera? Main => Of(Scenes.Active);

    /// <summary>World units from the lower to the upper edge of the picture. By default a unit is 192 reference units.</summary>
    public float Height
    {
        get => _height;
        set
        {
            value = MathF.Max(value, 0.001f);
            if (value == _height) return;
            _height = value;
            _lastZoom = Time.Frame;
        }
    }

    /// <summary>What is seen where the scene draws nothing.</summary>
    public Color Background { get; set; } = Color.Black;

    public Vector3 Forward => new(0f, 0f, 1f);

    /// <summary>Takes the place of the screen for <see cref="Render"/>.</summary>
    public RenderTexture? Target { get; set; }

    internal bool IsAtRest => Transform.IsAtRest && _lastZoom != Time.Frame;

    /// <summary>World units to one reference unit.</summary>
    public float UnitsPerPixel => _height / Screen.Height;

    /// <summary>Transforms from the world to reference units of the screen.</summary>
    public Matrix3x2 WorldToScreen
    {
        get
        {
            var position = Transform.Position;
            return Matrix3x2.CreateTranslation(-position.X, -position.Y)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(-Transform.Rotation))
                * Matrix3x2.CreateScale(1f / UnitsPerPixel)
                * Matrix3x2.CreateTranslation(Screen.Size * 0.5f);
        }
    }

    /// <summary>The camera that shows a scene, or null.</summary>
    public static Camera? Of(Scene? scene)
    {
        foreach (var camera in s_cameras)
        {
            if (camera.Object.Scene == scene) return camera;
        }

        return null;
    }

    /// <summary>The place on the screen in reference units; z is the distance from the camera.</summary>
    public Vector3 ToScreen(Vector3 world) =>
        new(Vector2.Transform(new Vector2(world.X, world.Y), WorldToScreen), world.Z - Transform.Position.Z);

    /// <summary>Converts a screen position to the world, at a distance from the camera.</summary>
    public Vector3 ToWorld(Vector2 screen, float depth)
    {
        Matrix3x2.Invert(WorldToScreen, out var toWorld);
        return new Vector3(Vector2.Transform(screen, toWorld), Transform.Position.Z + depth);
    }

    /// <summary>Converts a viewport position to the world: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector3 ViewportToWorld(float x, float y, float depth) => ToWorld(new Vector2(x, y) * Screen.Size, depth);

    /// <summary>Draws the scene into <see cref="Target"/> at once.</summary>
    public void Render()
    {
        if (!Target.IsAlive() || Object.Scene is not { } scene) return;
        Rendering?.Invoke();
        Target.Draw(scene, this);
    }

    protected override void OnEnable() => s_cameras.Add(this);

    protected override void OnDisable() => s_cameras.Remove(this);

    internal static void Reset()
    {
        s_cameras.Clear();
        Rendering = null;
    }
}
