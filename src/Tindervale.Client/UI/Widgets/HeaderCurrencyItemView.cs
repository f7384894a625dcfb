using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>The counter of one currency. It shows the amount it is given and does not read the wallet.</summary>
public sealed class HeaderCurrencyItemView : SceneComponentBase
{
    public TextLabel amountText = null!;

    /// <summary>Where the flights of gains land; the counter itself if null.</summary>
    public RectTransform? positiveDeltaFlightTarget;

    /// <summary>Where the flights of payments start; the target of gains if null.</summary>
    public RectTransform? negativeDeltaFlightTarget;

    internal ParticleEffect? _vfx;

    /// <summary>What is shown, not what the player owns.</summary>
    public int Amount { get; private set; }

    public RectTransform? FlightTarget => positiveDeltaFlightTarget.IsAlive() ? positiveDeltaFlightTarget : Transform as RectTransform;

    public RectTransform? NegativeFlightTarget => negativeDeltaFlightTarget.IsAlive() ? negativeDeltaFlightTarget : FlightTarget;

    public void SetAmount(int amount) => SetRawAmount(Math.Max(amount, 0));

    /// <summary>Shows the amount even if it is negative.</summary>
    public void SetRawAmount(int amount)
    {
        Amount = amount;
        amountText.Text = Amounts.Plain(amount);
    }

    public void PlayRewardArrivalVfx()
    {
        if (!_vfx.IsAlive()) return;
        _vfx.Stop(clear: true);
        _vfx.Play();
    }
}
