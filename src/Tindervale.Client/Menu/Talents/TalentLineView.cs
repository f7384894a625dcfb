using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Talents;

/// <summary>A row of the tree, of whatever kind.</summary>
public class BaseTalentLineView : SceneComponentBase;

/// <summary>A row with up to two talents.</summary>
public sealed partial class TalentLineView : BaseTalentLineView
{
    private SceneObject _leftGreenLine = null!;
    private SceneObject _rightGreenLine = null!;
    private TalentCellView _leftCellView = null!;
    private TalentCellView _rightCellView = null!;
    private RectTransform _levelLabelContainer = null!;
    private TextLabel _levelLabelText = null!;
    private SceneObject? _nonReachLevelImage;

    private Action<TalentCellView>? _onCellClicked;

    /// <summary>The line of the tree that is shown.</summary>
    public int DataIndex { get; private set; } = -1;

    public float Height => ((RectTransform)Transform).Size.Y;

    /// <summary>What the marker of the highest bought line stands at.</summary>
    public RectTransform? LevelLabel => _levelLabelContainer.IsAlive() ? _levelLabelContainer : null;

    public void Bind(int dataIndex, TalentLineRenderData line, Action<TalentCellView>? onCellClicked, string selectedNodeId)
    {
        DataIndex = dataIndex;
        _onCellClicked = onCellClicked;
        _leftGreenLine.SetActive(line.LeftProgressActive);
        _rightGreenLine.SetActive(line.RightProgressActive);
        _levelLabelContainer.Object.SetActive(line.ShowLevelLabel);
        _nonReachLevelImage?.SetActive(line.NonReachLevelImageActive);
        _levelLabelText.Text = line.LevelLabelText;
        Bind(_leftCellView, line.LeftCell);
        Bind(_rightCellView, line.RightCell);

        void Bind(TalentCellView cell, TalentCellRenderData? record) =>
            cell.Bind(record, record?.Node is { } node && node.nodeId == selectedNodeId);
    }

    /// <summary>The cell that shows a talent, if one does.</summary>
    public TalentCellView? TryGetCell(string nodeId)
    {
        return Shows(_leftCellView) ? _leftCellView : Shows(_rightCellView) ? _rightCellView : null;

        bool Shows(TalentCellView cell) => cell.Object.ActiveSelf && cell.Node?.nodeId == nodeId;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _leftCellView.Clicked += HandleCellClicked;
        _rightCellView.Clicked += HandleCellClicked;
    }

    private void HandleCellClicked(TalentCellView cell) => _onCellClicked?.Invoke(cell);
}
