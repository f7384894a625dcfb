/*
 * Finds a debug menu element by its section's key and its text, then presses or reads it without a
 * frame being drawn. The lookups throw when nothing fits, so a renamed button fails its test.
 */
using Tindervale.Client.Debugging.Menu;

namespace Tindervale.Client.Tests.Debugging;

/// <summary>Uses the menu's elements by their texts, without drawing them.</summary>
internal static class DebugMenuExtensions
{
    extension(DebugMenuService menu)
    {
        public void Press(string section, string text) =>
            menu.All(section).OfType<DebugButtonElement>().Single(button => button.Text == text).Action!();

        public DebugToggleElement Toggle(string section, string text) =>
            menu.All(section).OfType<DebugToggleElement>().Single(toggle => toggle.Text == text);

        /// <summary>The label that begins with the given text.</summary>
        public string Label(string section, string start) =>
            menu.All(section).OfType<DebugLabelElement>().Select(static label => label.GetText()).First(text => text.StartsWith(start));

        // The key must occur once over all tabs. A row gives way to its direct elements, so a
        // button within it is found like one outside.
        private IEnumerable<DebugElementModel> All(string key) => menu.Tabs
            .SelectMany(static tab => tab.Sections)
            .Single(section => section.PersistenceKey == key)
            .Elements.SelectMany(static element => element is DebugRowElement row ? row.Elements : [element]);
    }
}
