using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.Quests;

/// <summary>The popup of the first week's quests. They run and count, but nothing opens this popup yet.</summary>
public sealed class BegginerQuestsPopupWindow : QuestPopupWindow
{
    public static readonly Template<BegginerQuestsPopupWindow> Template = new("BegginerQuestsPopupWindow", () => Build().Object);

    private static RectTransform Build() =>
        Popup("BegginerQuests", out BegginerQuestsPopupWindow view).Holds(
            Panel(
                Ribbon("Quests/SEVEN_DAYS_QUEST_TITLE", "violet"),
                CloseButton().Gives(out view.closeButton),
                Icon("icons/calendar", 360f)));
}
