/*
 * Connects the close button to Close; a derived window that overrides OnWake has to call the base
 * to keep it.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Quests;

/// <summary>A popup about quests.</summary>
public abstract class QuestPopupWindow : BaseWindow
{
    public Button closeButton = null!;

    protected override void OnWake()
    {
        base.OnWake();
        closeButton.Clicked += Close;
    }
}
