using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Shell;

/// <summary>The header, footer and background policies composed from the open windows; a higher window overrides a lower one.</summary>
internal sealed class ComposedShellState
{
    public HeaderPolicy HeaderPolicy { get; private set; } = new();

    public FooterPolicy FooterPolicy { get; private set; } = new();

    public BackgroundPolicy BackgroundPolicy { get; private set; } = new();

    /// <summary>Applies the policies of the next higher window, without changing its configuration.</summary>
    public void Apply(WindowConfig config)
    {
        if (config.HeaderPolicyMode == ShellPolicyApplyMode.Apply)
        {
            HeaderPolicy = config.HeaderPolicy?.Copy() ?? new HeaderPolicy();
            if (config.HideHeader) HeaderPolicy.Visible = false;
        }

        if (config.FooterPolicyMode == ShellPolicyApplyMode.Apply) FooterPolicy = config.FooterPolicy?.Copy() ?? new FooterPolicy();
        if (config.BackgroundPolicyMode == ShellPolicyApplyMode.Apply) BackgroundPolicy = config.BackgroundPolicy ?? new BackgroundPolicy();
    }

    public void LockTab(string tabId)
    {
        var locked = FooterPolicy.LockedTabIds;
        if (locked?.Contains(tabId, StringComparer.OrdinalIgnoreCase) == false) locked.Add(tabId);
    }
}
