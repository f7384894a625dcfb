using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>Stands for hidden parts that each tier has in its own drawing: they are shown while this object is on.</summary>
public sealed class PartSwitch : Component
{
    public List<SceneObject> Parts { get; } = [];

    protected override void OnEnable() => Show(true);

    protected override void OnDisable() => Show(false);

    private void Show(bool isOn)
    {
        foreach (var part in Parts) part.SetActive(isOn);
    }
}
