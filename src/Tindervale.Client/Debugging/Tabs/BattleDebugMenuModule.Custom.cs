/*
 * Draws the parts of the Battle tab that call ImGui directly: the spawn position slider, the wave
 * difficulty fields and the filtered weapon list. BuildCustomWave, BuildWaveDifficulty and
 * BuildSpawnWeapon register them as custom content of their sections. ImGui keeps no values for
 * its widgets, so the slider and the checkboxes copy a setting into a local, draw it and write
 * back a change. The weapon list hands its click back as an action, which the section runs once
 * the list is finished.
 */
using System.Globalization;
using System.Numerics;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.WaveDifficulty;

namespace Tindervale.Client.Debugging.Tabs;

// What the Battle tab draws itself.
public sealed partial class BattleDebugMenuModule
{
    private const float CustomContentWidth = 288f;
    /// <summary>
    /// The buttons share 16 less than the child window's 288, which leaves room at the right for
    /// the scrollbar once the rows outgrow the height.
    /// </summary>
    private const float WeaponSpawnListWidth = 272f;
    private const float WeaponSpawnListHeight = 220f;

    /// <summary>The ids that hold the filter's text; all when it is blank.</summary>
    public static List<string> FilterWeapons(IEnumerable<string> weaponIds, string? filter) => string.IsNullOrWhiteSpace(filter)
        ? [.. weaponIds]
        : [.. weaponIds.Where(id => id.Contains(filter, StringComparison.OrdinalIgnoreCase))];

    private static DebugNumberField[] CreatePlayerDpsFields(BattleDebugSettings settings) =>
    [
        new("Y", () => settings.WaveAdaptiveDifficultyBaseCoefficient, value => settings.WaveAdaptiveDifficultyBaseCoefficient = value),
        new("RV penalty", () => settings.WaveAdaptiveDifficultyRewardedPawnPenalty,
            value => settings.WaveAdaptiveDifficultyRewardedPawnPenalty = value),
        new("Max x", () => settings.WaveAdaptiveDifficultyMaxMultiplier, value => settings.WaveAdaptiveDifficultyMaxMultiplier = value),
    ];

    /// <summary>
    /// The first two settings are whole numbers: the typed int parameter goes with the constructor
    /// that parses integers, so typing "2.5" there leaves the setting as it was.
    /// </summary>
    private static DebugNumberField[] CreateActualDpsFields(BattleDebugSettings settings) =>
    [
        new("Level >", () => settings.ActualDpsActivationDisplayLevel, (int value) => settings.ActualDpsActivationDisplayLevel = value),
        new("History", () => settings.ActualDpsHistoryWaveCount, (int value) => settings.ActualDpsHistoryWaveCount = value),
        new("K", () => settings.ActualDpsCoefficient, value => settings.ActualDpsCoefficient = value),
        new("M", () => settings.ActualDpsPlayerDpsGrowthThreshold, value => settings.ActualDpsPlayerDpsGrowthThreshold = value),
        new("Rollback", () => settings.ActualDpsRollbackSmoothingFactor, value => settings.ActualDpsRollbackSmoothingFactor = value),
        new("Min x", () => settings.ActualDpsMinMultiplier, value => settings.ActualDpsMinMultiplier = value),
        new("Max x", () => settings.ActualDpsMaxMultiplier, value => settings.ActualDpsMaxMultiplier = value),
    ];

    private void DrawSpawnPositionSlider()
    {
        var position = _settings.DebugSpawnPosition;
        DebugGui.Label("Spawn Position", 120f);
        ImGui.SameLine();
        ImGui.SetNextItemWidth(120f);
        ImGui.SliderFloat("##Spawn Position", ref position, 0f, 1f, "");
        // Writes only on a real change, so merely showing the slider never assigns the setting.
        // The slider's empty format hides its own number; the label after it reads the setting
        // again and shows what was stored.
        if (!Numbers.Approximately(position, _settings.DebugSpawnPosition)) _settings.DebugSpawnPosition = position;
        ImGui.SameLine();
        DebugGui.Label(_settings.DebugSpawnPosition.ToString("F2", CultureInfo.InvariantCulture), 40f);
    }

    private void DrawWaveAdaptiveDifficultyFields()
    {
        var isOverridden = _settings.UseWaveAdaptiveDifficultyOverride;
        if (ImGui.Checkbox("Use Local Override", ref isOverridden)) _settings.UseWaveAdaptiveDifficultyOverride = isOverridden;
        if (_settings.WaveAdaptiveDifficultyStrategy == WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth)
        {
            // The local already holds a click made in this draw, so the fields appear or vanish at
            // once. Only this strategy hides its fields without the override; the branch below
            // shows them either way.
            if (!isOverridden) return;
            foreach (var field in _actualDpsFields) field.Draw();
            return;
        }

        var isEnabled = _settings.WaveAdaptiveDifficultyEnabled;
        if (ImGui.Checkbox("Enabled", ref isEnabled)) _settings.WaveAdaptiveDifficultyEnabled = isEnabled;
        foreach (var field in _playerDpsFields) field.Draw();
        if (DebugGui.Button("Disable Local Override", CustomContentWidth)) _settings.UseWaveAdaptiveDifficultyOverride = false;
    }

    private Action? DrawWeaponSpawnList()
    {
        DebugGui.TextField("Filter", 50f, ref _weaponFilter, 230f);
        var ids = _commands.GetAllWeaponIds();
        var matches = FilterWeapons(ids, _weaponFilter);
        if (matches.Count == 0)
        {
            DebugGui.Label(ids.Count == 0 ? "No weapons found." : "No weapons match the filter.", CustomContentWidth);
            return null;
        }

        // The click is only remembered here, because spawning inside the loop would run a command
        // while the child window is still open and EndChild is still owed.
        Action? clicked = null;
        ImGui.BeginChild("Weapons", new Vector2(CustomContentWidth, WeaponSpawnListHeight));
        for (var i = 0; i < matches.Count; i++)
        {
            var id = matches[i];
            // Odd entries stay on the line of the one before, which gives two columns: 0 and 1,
            // then 2 and 3.
            if (i % 2 == 1) ImGui.SameLine();
            if (DebugGui.Button($"{id}##{i}", DebugGui.ShareOf(2, WeaponSpawnListWidth))) clicked = () => _commands.TrySpawnWeapon(id);
        }

        ImGui.EndChild();
        return clicked;
    }
}
