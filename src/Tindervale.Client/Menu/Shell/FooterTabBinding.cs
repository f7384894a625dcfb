using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>One tab of the footer, with its looks and its two markers.</summary>
public sealed class FooterTabBinding
{
    private const string ActiveMarkerName = "UpgradeMarker_Active";
    private const string InactiveMarkerName = "UpgradeMarker_UnActive";

    public string id = "";
    public Button? button;

    /// <summary>Switches between the selected look and the usual one.</summary>
    public ModeGameObjectToggle? activeState;

    public SceneObject? lockedState;

    /// <summary>Where rewards land that fly to the tab; its button unless set.</summary>
    public RectTransform? flightTarget;

    /// <summary>The marker of the selected look. Markers left null are found below the button by name.</summary>
    public SceneObject? activeStateMarker;

    public SceneObject? inactiveStateMarker;

    /// <summary>Holds the particle effects played when a reward arrives.</summary>
    internal SceneObject? _claimeCurrencyVfx;

    public Image? inactiveIcon;

    public RectTransform? FlightTarget => flightTarget.IsAlive() ? flightTarget : button?.Transform as RectTransform;

    /// <summary>Whether the marker shows in both looks. A locked tab never shows one.</summary>
    public bool MarkerVisible { get; set; }

    /// <summary>Whether the marker shows while the tab is not selected.</summary>
    public bool InactiveMarkerVisible { get; set; }

    internal void ShowMarkers(bool isLocked)
    {
        activeStateMarker ??= button?.Object.Descendant(ActiveMarkerName);
        inactiveStateMarker ??= button?.Object.Descendant(InactiveMarkerName);
        activeStateMarker?.SetActive(MarkerVisible && !isLocked);
        inactiveStateMarker?.SetActive((MarkerVisible || InactiveMarkerVisible) && !isLocked);
    }
}
