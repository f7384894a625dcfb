using System.Numerics;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Objects;

/// <summary>
/// Where an object stands, and what stands below it. Rotations are degrees about z, counter-clockwise; z is carried along
/// but moves nothing. Matrices are kept until something above changes.
/// </summary>
public partial class Transform : Component
{
    private Vector3 _localPosition;
    private float _localRotation;
    private Vector2 _localScale = Vector2.One;

    // A stale transform has only stale transforms below it, so that marking can stop at the first stale one.
    private bool _isStale = true;
    private bool _isInverseStale = true;
    private Matrix3x2 _toWorld = Matrix3x2.Identity;
    private Matrix3x2 _toLocal = Matrix3x2.Identity;
    private float _worldZ;
    private int _lastMove;

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value) return;
            _localPosition = value;
            MarkMoved();
        }
    }

    public float LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value) return;
            _localRotation = value;
            MarkMoved();
        }
    }

    /// <summary>A negative x mirrors.</summary>
    public Vector2 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value) return;
            _localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get
        {
            ref readonly var matrix = ref Matrix;
            return new Vector3(matrix.M31, matrix.M32, _worldZ);
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>The angle in the world. Mirrored parents are taken into account, uneven scales are not.</summary>
    public float Rotation
    {
        get
        {
            var angle = _localRotation;
            for (var above = Parent; above is not null; above = above.Parent) angle = above.TurnOut(angle);
            return angle;
        }
        set => LocalRotation = Parent is null ? value : Parent.TurnIn(value);
    }

    /// <summary>The scale in the world, exact while nothing above combines a turn with an uneven scale.</summary>
    public Vector2 Scale
    {
        get
        {
            var scale = _localScale;
            for (var above = Parent; above is not null; above = above.Parent) scale *= above._localScale;
            return scale;
        }
    }

    /// <summary>The direction in the world in which the object's own "up" points. Writing it turns the object.</summary>
    public Vector2 Up
    {
        get
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Rotation));
            return new Vector2(-sin, cos);
        }
        set
        {
            if (value != Vector2.Zero) Rotation = float.RadiansToDegrees(MathF.Atan2(-value.X, value.Y));
        }
    }

    /// <summary>Transforms from this transform's space to the world.</summary>
    public ref readonly Matrix3x2 Matrix
    {
        get
        {
            if (_isStale) Renew();
            return ref _toWorld;
        }
    }

    /// <summary>Transforms from the world to this transform's space. With a scale of 0 everything lies in the origin.</summary>
    public ref readonly Matrix3x2 InverseMatrix
    {
        get
        {
            if (_isStale) Renew();
            if (_isInverseStale)
            {
                if (!Matrix3x2.Invert(_toWorld, out _toLocal)) _toLocal = default;
                _isInverseStale = false;
            }

            return ref _toLocal;
        }
    }

    /// <summary>Stands where it stood a frame ago, so that its picture may lie on whole pixels without trembling.</summary>
    internal bool IsAtRest => !_isStale && _lastMove != Time.Frame;

    /// <summary>Resets the local position, rotation and scale.</summary>
    public void ResetLocal()
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = 0f;
        LocalScale = Vector2.One;
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, Matrix);

    public Vector3 ToWorld(Vector3 local)
    {
        var flat = ToWorld(new Vector2(local.X, local.Y));
        return new Vector3(flat, _worldZ + local.Z);
    }

    public Vector2 ToLocal(Vector2 world) => Vector2.Transform(world, InverseMatrix);

    public Vector3 ToLocal(Vector3 world)
    {
        var flat = ToLocal(new Vector2(world.X, world.Y));
        return new Vector3(flat, world.Z - _worldZ);
    }

    /// <summary>Must be called when <see cref="LocalPosition"/> changes other than through its setter.</summary>
    protected void MarkMoved()
    {
        if (_isStale) return;
        _isStale = true;
        for (var i = 0; i < ChildCount; i++) ChildAt(i).MarkMoved();
    }

    private void Renew()
    {
        var position = LocalPosition;
        var (sin, cos) = _localRotation == 0f ? (0f, 1f) : MathF.SinCos(float.DegreesToRadians(_localRotation));
        _toWorld = new Matrix3x2(
            cos * _localScale.X, sin * _localScale.X,
            -sin * _localScale.Y, cos * _localScale.Y,
            position.X, position.Y);
        _worldZ = position.Z;
        if (Parent is { } parent)
        {
            _toWorld *= parent.Matrix;
            _worldZ += parent._worldZ;
        }

        _isStale = false;
        _isInverseStale = true;
        _lastMove = Time.Frame;
    }

    /// <summary>Turns an angle among this transform's children into one among its siblings.</summary>
    private float TurnOut(float angle)
    {
        if (_localScale.X < 0f != _localScale.Y < 0f) angle = -angle;
        if (_localScale.Y < 0f) angle += 180f;
        return angle + _localRotation;
    }

    /// <summary>Turns an angle in the world into one among this transform's children.</summary>
    private float TurnIn(float angle)
    {
        if (Parent is not null) angle = Parent.TurnIn(angle);
        angle -= _localRotation;
        if (_localScale.Y < 0f) angle -= 180f;
        return _localScale.X < 0f != _localScale.Y < 0f ? -angle : angle;
    }
}
