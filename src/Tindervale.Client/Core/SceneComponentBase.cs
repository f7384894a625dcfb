using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Core;

/// <summary>
/// Base of nearly all components of the game. As it wakes up it checks that every engine object it declares as never null is
/// there, so that a broken template fails at once and by name, not later with a null access.
/// </summary>
public abstract class SceneComponentBase : Component
{
    private static readonly Dictionary<Type, FieldInfo[]> s_neededFields = [];
    private static readonly NullabilityInfoContext s_nullability = new();

    public SceneObject CachedSceneObject => Object;

    public Transform CachedTransform => Transform;

    private string Owner => $"{GetType().Name} on '{Name}'";

    /// <summary>
    /// Checks the references. Overrides call the base after they have looked up what they need from their own hierarchy.
    /// </summary>
    protected override void OnWake()
    {
        var type = GetType();
        if (!s_neededFields.TryGetValue(type, out var needed)) s_neededFields[type] = needed = [.. FindNeededFields(type)];
        foreach (var field in needed) RequireAssigned((EngineObject?)field.GetValue(this), field.Name);
        ValidateDependencies();
    }

    /// <summary>Override to check what the types do not say, with the Require methods; called on wake.</summary>
    protected virtual void ValidateDependencies()
    {
    }

    /// <param name="sceneOnly">For references that are filled in scenes and rightly empty in templates.</param>
    protected void RequireAssigned(EngineObject? value, string fieldName, bool sceneOnly = false)
    {
        if (sceneOnly && Object.Scene is null) return;
        if (!value.IsAlive()) throw new UnassignedFieldException($"{Owner}: required field '{fieldName}' is not assigned.");
    }

    protected void RequireNotNull([NotNull] object? value, string fieldName)
    {
        if (value is null) throw new NullReferenceException($"{Owner}: required value '{fieldName}' is null.");
    }

    protected void RequireNotNullOrEmpty([NotNull] string? value, string fieldName)
    {
        if (string.IsNullOrEmpty(value)) throw new ArgumentException($"{Owner}: required string '{fieldName}' is null or empty.");
    }

    protected void RequireNotNullOrWhiteSpace([NotNull] string? value, string fieldName)
    {
        if (string.IsNullOrWhiteSpace(value))
            throw new ArgumentException($"{Owner}: required string '{fieldName}' is null or whitespace.");
    }

    protected void RequireNotEmpty<T>([NotNull] IReadOnlyCollection<T>? collection, string fieldName)
    {
        if (collection is null) throw new ArgumentNullException(fieldName, $"{Owner}: required collection '{fieldName}' is null.");
        if (collection.Count == 0) throw new ArgumentException($"{Owner}: required collection '{fieldName}' is empty.");
    }

    protected void Require([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition) throw new InvalidOperationException($"{Owner}: {message}");
    }

    /// <summary>What a scope fills is left out: the scope itself fails when it has nothing to give.</summary>
    private static IEnumerable<FieldInfo> FindNeededFields(Type type)
    {
        if (type == typeof(SceneComponentBase)) return [];
        var own = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        return FindNeededFields(type.BaseType!).Concat(own.Where(static field =>
            field.FieldType.IsAssignableTo(typeof(EngineObject)) && !field.IsDefined(typeof(InjectAttribute))
            && s_nullability.Create(field).ReadState == NullabilityState.NotNull));
    }
}
