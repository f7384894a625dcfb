/*
 * Keeps a fixed set of labels in a world canvas and reuses them as rising damage numbers. Build
 * creates them with staggered starts, and OnUpdate works out from the clock alone which round a
 * label is in and how far along it is. The round picks the text and the monster, and the progress
 * sets height and opacity. The monster array must not be empty, as its length is a divisor.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Stage;

/// <summary>Numbers that rise over the monsters and fade.</summary>
internal sealed class StageNumbers : Component
{
    private const float SecondsShown = 0.63f;

    // The texts of a real battle come from its events; here they must not count as the engine's.
    private static readonly string[] s_texts = [.. Enumerable.Range(8, 200).Select(n => n.ToString())];

    /// <summary>
    /// Start is a share of a round: with 40 labels they follow one another by 0.025.
    /// </summary>
    private readonly List<(TextLabel Label, float Start)> _labels = [];

    private StageMonster[] _monsters = null!;

    public static SceneObject Build(int count, StageMonster[] monsters)
    {
        var root = Element("Numbers").With<Canvas>(c => c.Mode = CanvasMode.World).With<StageNumbers>(out var numbers);
        numbers._monsters = monsters;
        for (var i = 0; i < count; i++)
        {
            root.Holds(Element("Number").At(Alignment.Center, 1f, 0.5f).With<TextLabel>(out var label, l =>
            {
                l.FontSize = 0.36f;
                l.OutlineWidth = 0.2f;
            }));
            numbers._labels.Add((label, i / (float)count));
        }

        return root.Object;
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < _labels.Count; i++)
        {
            var (label, start) = _labels[i];
            // The whole part counts rounds and the fraction is the progress: 1.26 seconds with a
            // start of 0.25 gives 2.25, a quarter into round 2.
            var turn = Time.Now / SecondsShown + start;
            var way = turn - MathF.Floor(turn);
            // True only when the round began within this frame's time, so the text is set once a
            // round and not on each frame.
            if (way < Time.Delta / SecondsShown) label.Text = Text(i * 37 + (int)turn * 13);
            var monster = _monsters[(i * 3 + (int)turn) % _monsters.Length].Transform.Position;
            // The number climbs 0.35 in the first sixth of the round and then hangs over the
            // monster, which it follows.
            label.Transform.Position = monster + new Vector3(0f, 0.9f + MathF.Min(way * 6f, 1f) * 0.35f, 0f);
            // Opaque until 0.875 of the round, then fading to nothing: at 0.95 the opacity is 0.4.
            label.Color = (i % 5 == 0 ? new Color(1f, 0.9f, 0.2f) : Color.White).WithAlpha(Math.Clamp((1f - way) * 8f, 0f, 1f));
        }
    }

    /// <summary>
    /// Wraps into the 200 prepared texts, which start at 8, so 205 gives "13". The number must not
    /// be negative.
    /// </summary>
    private static string Text(int number) => s_texts[number % s_texts.Length];
}
