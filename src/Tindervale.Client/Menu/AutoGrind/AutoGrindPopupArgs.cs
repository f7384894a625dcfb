/*
 * Tells the mine's popup which tab to open on, with a ready-made value for either choice.
 */
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.AutoGrind;

/// <summary>Which tab of the mine comes first.</summary>
public sealed class AutoGrindPopupArgs(bool defaultToMiningTab) : IWindowArgs
{
    public const string WindowId = "AutoGrind";

    public static readonly AutoGrindPopupArgs Mining = new(true);
    public static readonly AutoGrindPopupArgs Instant = new(false);
    /// <summary>
    /// The same object as Mining, which must stay above it because static fields are initialised in
    /// textual order.
    /// </summary>
    public static readonly AutoGrindPopupArgs Instance = Mining;

    public bool DefaultToMiningTab { get; } = defaultToMiningTab;
}
