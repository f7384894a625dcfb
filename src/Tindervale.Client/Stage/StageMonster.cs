/*
 * Builds a monster from a figure and two bars and walks it along the road of StageField. A single
 * value, _way, runs from 0 to 1, and place, facing, stride and health are derived from it on each
 * update. Shots call Hit, which only sets _flash; the next updates fade it and write it to the
 * figure's parts. Build wires up the fields before the first update needs them.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Stage;

/// <summary>Walks the road again and again, and loses a little health with each round.</summary>
internal sealed class StageMonster : Component
{
    private const float SecondsForRoad = 40f;
    private const float HpWidth = 0.62f;

    private static readonly string[] s_kinds = ["mattress", "teddy", "duvet", "runner", "shiver", "syrup", "socket", "dozer"];
    /// <summary>
    /// One material serves the parts of all monsters; the strength of a flash differs by part
    /// through property blocks.
    /// </summary>
    private static readonly Material s_flash = new(MaterialKind.Flash);
    private static readonly int s_hitFlash = Material.Id("_HitFlash");

    /// <summary>
    /// Reused for one part after another, which avoids a new block for each write.
    /// </summary>
    private readonly PropertyBlock _block = new();
    private readonly List<SpriteRenderer> _parts = [];

    private SortingGroup _group = null!;
    private Transform _figure = null!;
    private Transform? _frontLeg;
    private Transform? _backLeg;
    private Transform? _arm;
    private SpriteRenderer _hp = null!;
    private float _way;
    private float _flash;

    public static StageMonster Build(int index, float way)
    {
        var root = new SceneObject("Monster");
        var monster = root.Add<StageMonster>();
        monster._way = way;
        monster._group = root.Add<SortingGroup>();
        var figure = Figure.Load("monsters/" + s_kinds[index % s_kinds.Length])!.Build("Figure");
        figure.Transform.SetParent(root.Transform);
        monster._figure = figure.Transform;
        monster._frontLeg = figure.Child("leg-front")?.Transform;
        monster._backLeg = figure.Child("leg-back")?.Transform;
        monster._arm = figure.Child("arm-near")?.Transform;
        // Searches the figure before the bars exist and not from the root, so the bars keep their
        // own material. Inactive parts are included and can flash once shown.
        figure.FindAll(monster._parts, inactive: true);
        foreach (var part in monster._parts) part.Material = s_flash;

        // The backing measures 0.7 by 0.16 against a fill of 0.62 by 0.1, which leaves a thin rim;
        // the lower order puts it behind.
        Bar(root, "ui/hp-bar", HpWidth + 0.08f, 0.16f, 1);
        monster._hp = Bar(root, "ui/hp-fill", HpWidth, 0.1f, 2);
        return monster;
    }

    /// <summary>
    /// Sets full strength instead of adding, so a second hit restarts the fade and cannot exceed 1.
    /// </summary>
    public void Hit() => _flash = 1f;

    protected override void OnUpdate()
    {
        // A round takes 40 seconds; past 1 the value wraps, which puts the monster back at the
        // door with a full bar.
        _way = Numbers.Repeat(_way + Time.Delta / SecondsForRoad, 1f);
        var place = StageField.RoadAt(_way, out var isLeftwards);
        Transform.LocalPosition = new Vector3(place, 0f);
        // A lower place gets a higher order and so covers what stands behind it: height 2.5 gives
        // 750, height -1.5 gives 1150.
        _group.Order = 1000 - (int)(place.Y * 100f);
        _figure.LocalScale = new Vector2(isLeftwards ? -1f : 1f, 1f);

        // Adding _way sets monsters at different places out of step. It also quickens the stride,
        // to about 2.5 swings a second.
        var step = MathF.Sin((Time.Now + _way * 50f) * 7f);
        if (_frontLeg is not null) _frontLeg.LocalRotation = step * 14f;
        if (_backLeg is not null) _backLeg.LocalRotation = step * -14f;
        if (_arm is not null) _arm.LocalRotation = step * 6f;
        // Health is only a picture of the distance: 0.372 wide halfway, and a fifth of full width
        // near the gate.
        _hp.Size = new Vector2(HpWidth * (1f - _way * 0.8f), _hp.Size.Y);

        // Spares unlit monsters the property writes. The fade's last step is still written below,
        // because _flash reaches exactly 0 only after this check.
        if (_flash <= 0f) return;
        _flash = MathF.Max(_flash - Time.Delta * 8f, 0f);
        foreach (var part in _parts)
        {
            // Loads the part's present properties first, so that only the flash value is replaced.
            part.GetProperties(_block);
            _block.SetFloat(s_hitFlash, _flash);
            part.SetProperties(_block);
        }
    }

    private static SpriteRenderer Bar(SceneObject root, string sprite, float width, float height, int order)
    {
        var item = new SceneObject("Bar", root.Transform);
        item.Transform.LocalPosition = new Vector3(0f, 0.85f, 0f);
        return item.Add<SpriteRenderer>(r =>
        {
            (r.Sprite, r.Mode, r.Order) = (SpriteStore.Find(sprite), SpriteMode.Sliced, order);
            r.Size = new Vector2(width, height);
        });
    }
}
