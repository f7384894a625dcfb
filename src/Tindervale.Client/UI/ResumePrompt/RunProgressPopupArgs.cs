/*
 * Carries the numbers and texts of the resume prompt from the resolver to the window. The
 * constructor settles which terms apply, replacing blank ones by defaults. The text properties
 * translate on each read, fall back to English if the table has no entry, and fill in the numbers.
 */
using System.Globalization;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>The numbers and texts of the prompt about an unfinished run. Terms that are not given use the defaults.</summary>
public sealed class RunProgressPopupArgs(
    int levelNumber, int completedWaves, int totalWaves, LocalizationTerm titleKey = default, LocalizationTerm messageKey = default,
    LocalizationTerm progressKey = default, LocalizationTerm continueButtonKey = default, LocalizationTerm restartButtonKey = default,
    bool showDimmer = false, string dungeonName = "") : IWindowArgs
{
    // Shown while the table lacks a text.
    public const string FallbackTitle = "Continue level?";
    /// <summary>
    /// The numbers in braces are positions in the parameter list. For level 7 this reads "Level 7
    /// has unfinished progress."
    /// </summary>
    public const string FallbackMessage = "Level {[0]} has unfinished progress.";
    public const string FallbackProgress = "Waves completed: {[0]}/{[1]}";
    public const string FallbackContinueButton = "Continue";
    public const string FallbackRestartButton = "Restart";

    /// <summary>The level as the player counts it.</summary>
    public int LevelNumber { get; } = levelNumber;

    /// <summary>
    /// Stored as given, with no range check here, so the caller must see to it that the completed
    /// waves fit the total.
    /// </summary>
    public int CompletedWaves { get; } = completedWaves;

    public int TotalWaves { get; } = totalWaves;

    public LocalizationTerm TitleKey { get; } = HasKey(titleKey) ? titleKey : LocalizationKeys.Common.CONTINUE_BATTLE;

    public LocalizationTerm MessageKey { get; } = HasKey(messageKey) ? messageKey : LocalizationKeys.Common.RUN_PROGRESS_MESSAGE;

    public LocalizationTerm ProgressKey { get; } = HasKey(progressKey) ? progressKey : LocalizationKeys.Common.RUN_PROGRESS_WAVES;

    public LocalizationTerm ContinueButtonKey { get; } = HasKey(continueButtonKey) ? continueButtonKey : LocalizationKeys.Common.CONTINUE;

    public LocalizationTerm RestartButtonKey { get; } = HasKey(restartButtonKey) ? restartButtonKey : LocalizationKeys.Common.LEAVE;

    /// <summary>Whether the window darkens what lies behind it by itself.</summary>
    public bool ShowDimmer { get; } = showDimmer;

    public string Title => Translate(TitleKey, FallbackTitle);

    /// <summary>
    /// The level is parameter 0 and the dungeon's name parameter 1. A message that does not mention
    /// the name, like the fallback, can still be used. The order must match the placeholders in the
    /// translations.
    /// </summary>
    public string Message => GameLocalization.WithParameters(
        Translate(MessageKey, FallbackMessage), LevelNumber.ToString(CultureInfo.InvariantCulture), dungeonName);

    /// <summary>
    /// Completed waves come first, then the total: 2 and 5 give "Waves completed: 2/5" with the
    /// fallback.
    /// </summary>
    public string Progress => GameLocalization.WithParameters(Translate(ProgressKey, FallbackProgress), CompletedWaves, TotalWaves);

    public string ContinueButton => Translate(ContinueButtonKey, FallbackContinueButton);

    public string RestartButton => Translate(RestartButtonKey, FallbackRestartButton);

    /// <summary>
    /// An omitted argument is a default term, which is recognised by its blank key.
    /// </summary>
    private static bool HasKey(LocalizationTerm term) => !string.IsNullOrWhiteSpace(term.Key);

    /// <summary>
    /// A text equal to the term's full key counts as missing, so the player sees the fallback
    /// instead of a raw key.
    /// </summary>
    private static string Translate(LocalizationTerm term, string fallback) =>
        GameLocalization.GetText(term) is var text && text != term.FullKey ? text : fallback;
}
