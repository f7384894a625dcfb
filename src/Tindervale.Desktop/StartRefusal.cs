namespace Tindervale.Desktop;

/// <summary>Keeps the program from starting for a reason that its user can remove. The message says how, in one sentence.</summary>
internal sealed class StartRefusal(string message) : Exception(message);
