using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Talents;

/// <summary>Marks how far the player has come: it stays at the level of a line while the tree scrolls.</summary>
public sealed class TalentMaxBoughtLineFollower : SceneComponentBase
{
    private TalentLineView? _target;

    /// <param name="lineView">Null hides the marker.</param>
    public void SetTargetLineView(TalentLineView? lineView)
    {
        _target = lineView;
        Follow();
    }

    protected override void OnLateUpdate() => Follow();

    protected override void ValidateDependencies() => Require(Transform is RectTransform, "requires a RectTransform.");

    private void Follow()
    {
        var label = _target.IsAlive() ? _target.LevelLabel : null;
        if (label is null) _target = null;
        Object.SetActive(label is not null && Transform.Parent is RectTransform);
        if (label is not null && Transform.Parent is RectTransform parent)
            Transform.LocalPosition = new Vector3(parent.ToLocal(new Vector2(label.Position.X, label.Position.Y)), 0f);
    }
}
