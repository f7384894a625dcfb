/*
 * Keeps the link between each offer context class and the name and version under which it is
 * saved, and uses it to write, read and compare contexts. Registrations are added until Freeze
 * closes the list; the other methods work from the two dictionaries, which hold the same
 * Registration objects. Serialize looks up by runtime type, while TryResolve looks up by saved
 * name and lets TryMigrate raise older payloads. AreEqual resolves both sides before it asks the
 * registered comparer, so even a comparison can bring the envelopes it is given up to date.
 */
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Registers context types, converts contexts to and from their saved form, and compares them.</summary>
public sealed class OfferContextRegistry
{
    private static readonly JsonSerializer s_serializer = JsonSerializer.Create(SaveJson.Settings());

    /// <summary>
    /// Ignores case, as the name check in AreEqual does. The two must agree, since AreEqual uses
    /// one side's registration for both.
    /// </summary>
    private readonly Dictionary<string, Registration> _registrationsByName = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Keyed by the exact class: a context derived from a registered class is not found and needs
    /// its own registration.
    /// </summary>
    private readonly Dictionary<Type, Registration> _registrationsByType = [];
    private bool _isFrozen;

    /// <summary>
    /// The comparer finds any two empty contexts equal, so instances that carry them are told apart
    /// by offer id alone.
    /// </summary>
    public OfferContextRegistry() => Register<EmptyOfferContext>(
        OfferContextEnvelopeData.EmptyContextType, 1, new DelegateOfferContextComparer<EmptyOfferContext>(static (_, _) => true), null);

    public void Register<T>(string contextType, int currentVersion, IOfferContextComparer comparer, IOfferContextMigrator? migrator)
        where T : OfferContext => Register(contextType, typeof(T), currentVersion, comparer, migrator);

    public void Register(
        string contextType, Type runtimeType, int currentVersion, IOfferContextComparer comparer, IOfferContextMigrator? migrator)
    {
        if (_isFrozen) throw new InvalidOperationException("Offer context registrations are frozen.");
        if (string.IsNullOrWhiteSpace(contextType)) throw new ArgumentException("Context type is empty.", nameof(contextType));
        ArgumentNullException.ThrowIfNull(runtimeType);
        ArgumentOutOfRangeException.ThrowIfLessThan(currentVersion, 1);
        ArgumentNullException.ThrowIfNull(comparer);
        if (!IsRecord(runtimeType))
            throw new InvalidOperationException($"Offer context type must be serializable: {runtimeType.FullName}.");
        if (HoldsEngineObject(runtimeType, []))
            throw new InvalidOperationException($"Offer context type cannot contain engine object fields: {runtimeType.FullName}.");
        var registration = new Registration(contextType.Trim(), runtimeType, currentVersion, comparer, migrator);
        // The name is checked before the type is added, so a duplicate of either throws with both
        // dictionaries unchanged.
        if (_registrationsByName.ContainsKey(registration.ContextType))
            throw new InvalidOperationException($"Offer context type is already registered: {contextType}.");
        if (!_registrationsByType.TryAdd(runtimeType, registration))
            throw new InvalidOperationException($"Offer runtime context type is already registered: {runtimeType.FullName}.");
        _registrationsByName.Add(registration.ContextType, registration);
    }

    /// <summary>
    /// Nothing sets the flag back, so from here on each call to Register throws.
    /// </summary>
    public void Freeze() => _isFrozen = true;

    public OfferContextEnvelopeData Serialize(OfferContext context)
    {
        ArgumentNullException.ThrowIfNull(context);
        if (!_registrationsByType.TryGetValue(context.GetType(), out var registration))
            throw new InvalidOperationException($"Offer context type is not registered: {context.GetType().FullName}.");
        return new OfferContextEnvelopeData(registration.ContextType, registration.CurrentVersion, JObject.FromObject(context, s_serializer));
    }

    /// <summary>Reads a saved context. One of an older version is brought up to date in place.</summary>
    public bool TryResolve(
        OfferContextEnvelopeData? envelope, [NotNullWhen(true)] out OfferContext? context, [NotNullWhen(false)] out string? error)
    {
        context = null;
        if (envelope is null)
        {
            error = "Offer context envelope is null.";
            return false;
        }

        if (!_registrationsByName.TryGetValue(envelope.ContextType, out var registration))
        {
            error = DescribeUnknown(envelope);
            return false;
        }

        if (!TryMigrate(envelope, registration, out var payload, out error)) return false;
        try
        {
            context = payload.ToObject(registration.RuntimeType, s_serializer) as OfferContext;
        }
        catch (Exception e)
        {
            // A save may hold anything.
            error = $"Offer context JSON is invalid for type '{envelope.ContextType}'. {e.Message}";
            return false;
        }

        if (context is null)
        {
            error = $"Offer context JSON produced null for type '{envelope.ContextType}'.";
            return false;
        }

        // Written back only once the payload has become an object, so a failed migration or bad
        // JSON leaves the saved version and payload as they were. OfferStateRepair notices a
        // migration by this change of version.
        if (envelope.ContextVersion != registration.CurrentVersion)
            (envelope.ContextVersion, envelope.Payload) = (registration.CurrentVersion, payload);
        return true;
    }

    /// <summary>Compares two saved contexts; returns false if one of them cannot be read.</summary>
    public bool AreEqual(
        OfferContextEnvelopeData? leftEnvelope, OfferContextEnvelopeData? rightEnvelope, out bool areEqual, [NotNullWhen(false)] out string? error)
    {
        areEqual = false;
        if (leftEnvelope is null || rightEnvelope is null)
        {
            error = "Offer context envelope is null.";
            return false;
        }

        error = null;
        // The return value says whether the comparison could be made, not how it came out:
        // contexts of different types give true with areEqual false, and neither is read.
        if (!leftEnvelope.ContextType.Equals(rightEnvelope.ContextType, StringComparison.OrdinalIgnoreCase)) return true;
        if (!TryResolve(leftEnvelope, out var left, out error) || !TryResolve(rightEnvelope, out var right, out error)) return false;
        // The lookup cannot miss, because TryResolve has just found this name. Both names match
        // but for case, so left and right are of the same registered class.
        areEqual = _registrationsByName[leftEnvelope.ContextType].Comparer.Equals(left, right);
        return true;
    }

    private static string DescribeUnknown(OfferContextEnvelopeData envelope) =>
        $"Offer context type is not registered: '{envelope.ContextType}'.";

    /// <summary>
    /// On success the payload is in the current form, but the envelope is not yet touched. The
    /// migrator gets the whole step at once: saved version 1 with current version 3 is one call
    /// with 1 and 3. It works on a deep clone, so its edits cannot reach the envelope, and a null
    /// result counts as an empty object.
    /// </summary>
    private static bool TryMigrate(
        OfferContextEnvelopeData envelope, Registration registration, out JObject payload, [NotNullWhen(false)] out string? error)
    {
        payload = envelope.Payload;
        error = null;
        var (version, current) = (envelope.ContextVersion, registration.CurrentVersion);
        if (version == current) return true;
        if (version > current)
            error = $"Saved context version {version} is newer than registered version {current} for type '{envelope.ContextType}'.";
        else if (registration.Migrator is not { } migrator)
            error = $"No migrator is registered for context type '{envelope.ContextType}' from version {version} to {current}.";
        else if (migrator.TryMigrate(version, current, (JObject)payload.DeepClone(), out var migrated, out var migrationError))
            payload = migrated ?? [];
        else
            error = migrationError ?? "";
        // A null error is the only sign of success, which is why a migrator that fails without a
        // message is given an empty one.
        return error is null;
    }

    /// <summary>
    /// The constructor must be public and without parameters, so a class whose only constructor
    /// takes arguments is refused at registration.
    /// </summary>
    private static bool IsRecord(Type type) =>
        type.IsAssignableTo(typeof(OfferContext)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) is not null;

    private static bool HoldsEngineObject(Type type, HashSet<Type> seen)
    {
        if (type.IsAssignableTo(typeof(EngineObject))) return true;
        // Stops endless recursion where a class refers to itself, directly or through others.
        // False here only means that the first visit decides.
        if (!seen.Add(type)) return false;
        if (type.GetElementType() is { } element) return HoldsEngineObject(element, seen);
        if (type.GetGenericArguments().Any(argument => HoldsEngineObject(argument, seen))) return true;

        // Classes of .NET hold engine objects only through their type arguments, which were checked above.
        if (type.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) == true) return false;
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Reflection does not return a parent's private fields for the derived class, so each
        // level lists its own and the parent is searched in turn. Private fields include those
        // behind auto-properties.
        return type.GetFields(Own).Any(field => !field.IsDefined(typeof(NonSerializedAttribute)) && HoldsEngineObject(field.FieldType, seen))
            || (type.BaseType is { } parent && HoldsEngineObject(parent, seen));
    }

    /// <summary>
    /// Without a migrator, a context saved under an older version cannot be read, so raising
    /// CurrentVersion calls for one.
    /// </summary>
    private sealed record Registration(
        string ContextType, Type RuntimeType, int CurrentVersion, IOfferContextComparer Comparer, IOfferContextMigrator? Migrator);
}
