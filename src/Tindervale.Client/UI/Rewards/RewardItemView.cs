/*
 * Writes a reward's amount into its label, either as a number, with negative ones shown as 0, or
 * as ready-made text.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Rewards;

/// <summary>The amount below a reward.</summary>
public sealed class RewardItemView : SceneComponentBase
{
    internal TextLabel _amountText = null!;

    public void SetAmount(int amount) => SetAmountText(Amounts.Plain(Math.Max(0, amount)));

    public void SetAmountText(string? text) => _amountText.Text = text;
}
