namespace Tindervale.Engine.Core;

/// <summary>A field that a template or scene must fill is empty.</summary>
public sealed class UnassignedFieldException(string message) : Exception(message);

/// <summary>A component that must stand on an object, above or below it is missing.</summary>
public sealed class ComponentNotFoundException(string message) : Exception(message);
