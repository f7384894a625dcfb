/*
 * Lays out a panel with level and wave above a logo, and stands in as the IBattleHud of a battle
 * without ability buttons. Build creates the tree and fills the label fields through out
 * parameters, so ShowWave relies on Build having run. ShowcaseBattle calls ShowWave on its ticks,
 * and the last shown values decide whether the texts are written again. The ability members do
 * nothing or report that no button exists.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Run;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Localization;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Showcase;

/// <summary>A battle that is only watched has no buttons: it tells the wave, and whose game this is.</summary>
public sealed class ShowcaseHud : Component, IBattleHud
{
    private TextLabel _level = null!;
    private TextLabel _wave = null!;
    /// <summary>
    /// Starts as three zeros, so a first call with three zeros would leave the labels unwritten.
    /// </summary>
    private (int Level, int Wave, int Count) _shown;

    public static SceneObject Build() => Element("ShowcaseHud").With<Canvas>().With<ShowcaseHud>(out var hud).Holds(
        Element("Place").At(Alignment.Top, 500, 128, 0, -22)
            .With<Image>(i => (i.Sprite, i.Mode) = (SpriteStore.Find("ui/panel-dark"), SpriteMode.Sliced)).Holds(
                Element("Level").Along(Edge.Top, 56, 6).With(out hud._level, l => Style(l, 38, "#FFD66B")),
                Element("Wave").Along(Edge.Bottom, 80, 4).With(out hud._wave, l => Style(l, 56, "#FFFFFF"))),
        Element("Logo").At(Alignment.Bottom, 1100, 520, 0, 30)
            .With<Image>(i => (i.Sprite, i.PreserveAspect) = (SpriteStore.Find("menu/logo"), true))).Object;

    public void ShowWave(int level, int wave, int count)
    {
        // The caller repeats the same numbers frame after frame; leaving here saves the text
        // lookup and the new strings.
        if (_shown == (level, wave, count)) return;
        _shown = (level, wave, count);
        _level.Text = GameLocalization.GetText(LocalizationKeys.Common.LEVEL_0, ("0", Text(level)));
        // Values are paired with names: the current wave goes in as 0 and the number of waves as
        // 1.
        _wave.Text = GameLocalization.GetText(LocalizationKeys.Common.WAVE_0_1, ("0", Text(wave)), ("1", Text(count)));
    }

    public void PlayWeaponAbilityButtonBounce(string weaponId)
    {
    }

    public void PlayAbilityCastStartedSpawn()
    {
    }

    /// <summary>
    /// False tells the caller that there is no button to aim at; the zero position only satisfies
    /// the out parameter.
    /// </summary>
    public bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return false;
    }

    /// <summary>
    /// The invariant culture keeps the form of numbers independent of the machine's settings.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Style(TextLabel label, float size, string color) =>
        (label.FontSize, label.Color, label.OutlineWidth, label.Alignment) = (size, Color.FromHex(color), 0.2f, Alignment.Center);
}
