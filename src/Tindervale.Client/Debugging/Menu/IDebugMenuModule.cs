namespace Tindervale.Client.Debugging.Menu;

/// <summary>Adds its tabs, sections and elements to the developer menu. The menu lists the modules in the order of their registration.</summary>
public interface IDebugMenuModule
{
    /// <summary>Called once for each time the menu is built. What is shown is read while drawing, so hand over functions, not values.</summary>
    void Build(DebugMenuBuilder builder);
}
