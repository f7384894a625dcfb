/*
 * Builds the scene objects for damage numbers, attribute changes and charge counters in code, and
 * wires their parts into the fields of their views. Each template pairs a key with a builder, and
 * Register hands them to the common registry. Both kinds of damage number come from BuildNumber
 * and differ only in letter size. The charge counter is put together from the named parts of one
 * drawing, placed as they are in it.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Numbers and labels that stand in the world. Lengths are its units.</summary>
internal static class TooltipTemplates
{
    public static Template<DamageTooltipView> Damage { get; } = new("tooltips/damage", static () => BuildNumber(0.27f));

    /// <summary>
    /// Letters of 0.33 against 0.27 make a critical number about a fifth larger even before its
    /// pop.
    /// </summary>
    public static Template<DamageTooltipView> CriticalDamage { get; } = new("tooltips/critical-damage", static () => BuildNumber(0.33f));

    /// <summary>No wider than a cell of the backpack, so that neighbours can have theirs at the same time.</summary>
    public static Template<AttributeChangeView> AttributeChange { get; } = new("tooltips/attribute", static () =>
        Element("Attribute").At(Alignment.Center, 0.98f, 0.62f).With<CanvasGroup>(out var group).Holds(
            Element("Icon").At(Alignment.Top, 0.34f, 0.34f).With<Image>(out var image, i => (i.PreserveAspect, i.RaycastTarget) = (true, false))
                .With<SizeImageAdapter>(out var icon, a => a._image = image),
            Element("Value").At(Alignment.Bottom, 0.98f, 0.34f).With<TextLabel>(out var value, t =>
                (t.FontSize, t.AutoSize, t.OutlineWidth, t.Alignment, t.Color) = (0.26f, true, 0.2f, Alignment.Center, Color.FromHex("#C9F27E"))))
        .With<AttributeChangeView>(v =>
        {
            (v.valueText, v._icon, v._canvasGroup) = (value, icon, group);
            // The paths do not follow the names of the types: Crit takes the icon of the chance
            // and AttackSpeed that of the interval, so they cannot be derived from the enum.
            AddIcon(AttributeChangeView.AttributeChangeViewType.Damage, "icons/stat-Damage");
            AddIcon(AttributeChangeView.AttributeChangeViewType.BattleSoft, "icons/currency-soft");
            AddIcon(AttributeChangeView.AttributeChangeViewType.Crit, "icons/stat-CritChance");
            AddIcon(AttributeChangeView.AttributeChangeViewType.AttackSpeed, "icons/stat-AttackInterval");
            AddIcon(AttributeChangeView.AttributeChangeViewType.Poison, "effects/status-poison");
            AddIcon(AttributeChangeView.AttributeChangeViewType.Corrosion, "effects/status-corrosion");

            void AddIcon(AttributeChangeView.AttributeChangeViewType type, string path) =>
                v._spritesByAttributeType[type] = new SpriteResizerData { sprite = SpriteStore.Find(path) };
        }).Object);

    /// <summary>
    /// The badge, the fire and the root are separate elements because each is moved by something
    /// else: the presenter places the root, the bounce scales the badge, and the burning scales the
    /// fire inside it. On a single element they would overwrite each other.
    /// </summary>
    public static Template<ChargeCounterView> ChargeCounter { get; } = new("tooltips/charges", static () =>
    {
        var drawing = Pictures.RequireFigure("effects/counter");
        // The bounce starts and ends at a scale of 1, so going back to rest does not jump. The
        // flame's sine is 0 at both ends of its loop for the same reason; at its peak the flame is
        // 0.95 wide and 1.09 high. The fire starts switched off and is handed to the view as
        // maxChargeFireVfx.
        return Element("Charges").At(Alignment.Center, 0.5f, 0.5f).Holds(
                Element("Badge").At(Alignment.Center, 0.5f, 0.5f).As(out var badge).Holds(
                    Part("Fire", "fire", out _).As(out var fire).Off(),
                    Part("Fill", "fill", out var fill),
                    Element("Value").At(Alignment.Center, 0.5f, 0.4f, 0f, -0.06f)
                        .With<TextLabel>(out var value, t => (t.FontSize, t.OutlineWidth, t.Alignment) = (0.3f, 0.2f, Alignment.Center))))
            .With<Animator>(out var animator, a => a.Controller = new AnimatorController().Trigger("Bounce").Layer("Base", l => l
                .State("Rest")
                .State("Bounce", new Clip(0.35f).Scale(badge, new Curve(Ease.OutQuad, (0f, 1f), (0.3f, 1.35f), (0.65f, 0.92f), (1f, 1f))))
                .GoAny("Bounce", static p => p.Trigger("Bounce")).GoWhenDone("Bounce", "Rest"))
                .Layer("Fire", l => l.State("Burn", new Clip(0.5f, loop: true)
                    .Scale(fire, static t => new Vector2(1f - 0.05f * MathF.Sin(t * MathF.Tau), 1f + 0.09f * MathF.Sin(t * MathF.Tau))))))
            .With<ChargeCounterView>(v => (v.valueText, v.fillImage, v.animator, v.maxChargeFireVfx) = (value, fill, animator, fire.Object)).Object;

        // Makes an element exactly as large as the drawing's part and gives it that part's sprite.
        // The image ignores the pointer, so the counter does not block what lies under it.
        RectTransform Part(string name, string part, out Image image)
        {
            // The drawing must contain the part; the result is used without a check.
            var found = drawing.Find(part)!;
            var box = found.Sprite.Bounds;
            // Elements are placed by their centre, while a part is stored by its pivot. A pivot at
            // (0.1, 0) with bounds centred on (0, 0.05) gives (0.1, 0.05).
            var place = found.Pivot + box.Center;
            var element = Element(name).At(Alignment.Center, box.Width, box.Height, place.X, place.Y);
            return element.With(out image, i => (i.Sprite, i.RaycastTarget) = (found.Sprite, false));
        }
    });

    /// <summary>
    /// A template added to this class has to be listed here too, or the registry does not learn of
    /// it.
    /// </summary>
    public static void Register()
    {
        Templates.Register(Damage);
        Templates.Register(CriticalDamage);
        Templates.Register(AttributeChange);
        Templates.Register(ChargeCounter);
    }

    /// <summary>
    /// The size sets only the letters; the element itself stays 1 by 0.5. The shorter hold replaces
    /// the view's default of 0.42, which brings a number's whole life to 0.1 + 0.015 + 0.015 + 0.36
    /// + 0.08 = 0.57 seconds.
    /// </summary>
    private static SceneObject BuildNumber(float size) =>
        Element("Number").At(Alignment.Center, 1f, 0.5f).As(out var area)
            .With<CanvasGroup>(out var group)
            .With<DigitLabel>(out var digits, d => (d.FontSize, d.CriticalSprite) = (size, SpriteStore.Find("effects/critical-mark")))
            .With<DamageTooltipView>(v =>
            {
                (v.rectTransform, v.canvasGroup, v.valueText) = (area, group, digits);

                // A short hop, so that a number does not cross its neighbours on the way to its place.
                (v.riseWorldOffset, v.holdDuration) = (new Vector3(0f, 0.12f, 0f), 0.36f);
            }).Object;
}
