using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>
/// Base of nearly all components of the game. As it wakes up it checks what its template must have filled in, so that a
/// broken template fails at once and by name, not later with a null access.
/// </summary>
public abstract class SceneComponentBase : Component
{
    public SceneObject CachedSceneObject => Object;

    public Transform CachedTransform => Transform;

    private string Owner => $"{GetType().Name} on '{Name}'";

    /// <summary>
    /// Validates the dependencies. Overrides call the base after they have looked up what they need from their own hierarchy.
    /// </summary>
    protected override void OnWake() => ValidateDependencies();

    /// <summary>Override to check the component's references with the Require methods; called on wake.</summary>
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
}
