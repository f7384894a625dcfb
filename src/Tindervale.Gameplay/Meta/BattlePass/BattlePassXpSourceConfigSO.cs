/*
 * Holds the authored rows that show players which actions earn pass experience and how much each
 * gives. Loading the asset goes through the rows once and has each icon work out its ratio.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>The sources of pass experience that players are shown. The amounts follow <see cref="BattlePassXpAwardService"/>.</summary>
public sealed class BattlePassXpSourceConfigSO : DataAsset
{
    public List<BattlePassXpSourceConfigEntry> entries = [];

    public IReadOnlyList<BattlePassXpSourceConfigEntry> Entries => entries;

    public override void OnLoaded()
    {
        // Null rows and rows without an icon are passed over, so a half-filled list still loads.
        foreach (var entry in entries) entry?.ComputeIconRatio();
    }
}

public sealed class BattlePassXpSourceConfigEntry
{
    public BattlePassXpSource source;
    [TextKey("")] public string? localizationKey;
    public int xpAmount;
    public SpriteResizerData? icon;

    public string LocalizationKey => localizationKey ?? "";

    public void ComputeIconRatio() => icon?.ComputeRate();
}
