/*
 * Turns the holes into rectangles in OverlayRoot's space, fills the area around them with dim
 * images and lays a sprite over each hole that has one. Refresh does all of this anew on each
 * call, as the controls may have moved. The same pass records where presses may pass, and the
 * raycast filter reads that through IsInsideAnyInteractiveHole, so hit tests see the state of the
 * last Refresh. The rectangles are rebuilt each time, while the images stay in their lists and are
 * only switched on or off.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.TutorialOverlay;

// The shade is made of upright rectangles around the holes, which follow their controls in every frame.
public sealed partial class MetaTutorialOverlayPresenter
{
    /// <summary>
    /// The solid rim of a hole's sprite, in its own units. It lies outside of the hole and is cut off there: the edge of a
    /// sprite is soft and falls on other pixels than that of a rectangle, which would leave a line between the two.
    /// </summary>
    private const float HoleSpriteRim = 12f;

    private readonly List<Rect> _cutoutRects = [];
    private readonly List<Rect> _interactiveRects = [];
    private readonly List<Rect> _dimRects = [];
    private readonly List<Image> _holeMaskImages = [];
    private readonly List<Image> _dimImages = [];

    // Scratch lists, reused to avoid allocations.
    private readonly List<float> _xCuts = [];
    /// <summary>
    /// X is the lower and Y the upper edge of a hole, not a point.
    /// </summary>
    private readonly List<Vector2> _coveredYRanges = [];

    /// <summary>To be called each frame, once the controls have moved.</summary>
    public void Refresh()
    {
        if (!_isVisible) return;
        _interactiveRects.Clear();
        _cutoutRects.Clear();
        // Must come before the loop, which takes a mask image for each hole by index.
        ShowImages(_holeMaskImages, _holes.Count, CreateHoleMaskImage);
        for (var i = 0; i < _holes.Count; i++)
        {
            var hole = _holes[i];

            // A hole whose control is gone becomes empty but keeps its index.
            var rect = hole.Target.IsAlive() ? ResolveHoleRect(hole) : default;
            // An empty rectangle switches its mask image off and is passed over by BuildDimRects,
            // so the shade closes where the control was.
            _cutoutRects.Add(rect);
            // The press area follows RaycastTarget and may differ from the visible hole. OpensHole
            // decides by index, so the order of the holes matters. This list skips closed holes,
            // and its indexes do not match those of the holes.
            if (hole.Data.Interactive && _completionMode.OpensHole(i) && hole.RaycastTarget.IsAlive()) _interactiveRects.Add(ResolveRaycastRect(hole));
            RefreshHoleMaskImage(_holeMaskImages[i], hole.Data, rect);
        }

        BuildDimRects(OverlayRoot.Rect);
        ShowImages(_dimImages, _dimRects.Count, CreateDimImage);
        for (var i = 0; i < _dimRects.Count; i++)
        {
            Place(_dimImages[i].Transform, _dimRects[i]);
            _dimImages[i].Color = CurrentDimColor;
        }
    }

    /// <summary>
    /// A count of 0 creates nothing and switches the existing images off, ready for the next step.
    /// </summary>
    private void ClearRects()
    {
        _cutoutRects.Clear();
        _interactiveRects.Clear();
        _dimRects.Clear();
        ShowImages(_holeMaskImages, 0, CreateHoleMaskImage);
        ShowImages(_dimImages, 0, CreateDimImage);
    }

    private Rect ResolveHoleRect(in MetaTutorialResolvedHole hole)
    {
        var rect = ResolveTargetRect(hole.Target, hole.Data.Size, hole.Data.Offset);
        // Scales around the centre: a width of 100 with a scale of 1.2 gives 120, which is 10 more
        // on either side. The press area is not scaled.
        return Rect.Around(rect.Center, rect.Size * hole.Data.HoleSpriteRectScale);
    }

    private Rect ResolveRaycastRect(in MetaTutorialResolvedHole hole) =>
        hole.Data.HasCustomRaycastRect
            ? ResolveTargetRect(hole.RaycastTarget, hole.Data.RaycastSize, hole.Data.RaycastOffset)
            : ResolveTargetRect(hole.RaycastTarget, hole.Data.Size, hole.Data.Offset);

    private Rect ResolveTargetRect(RectTransform target, Vector2 configuredSize, Vector2 offset)
    {
        var bounds = target.BoundsIn(OverlayRoot);
        // A configured size of exactly zero means the control's own size. The offset applies in
        // both cases.
        return Rect.Around(bounds.Center + offset, configuredSize == Vector2.Zero ? bounds.Size : configuredSize);
    }

    private bool IsInsideAnyInteractiveHole(Vector2 screenPoint, Camera? eventCamera)
    {
        // The point is brought into OverlayRoot's space, in which the rectangles are kept. If that
        // fails, the point counts as outside.
        if (_interactiveRects.Count == 0 || !OverlayRoot.TryScreenToLocal(screenPoint, eventCamera, out var place)) return false;
        foreach (var rect in _interactiveRects)
        {
            if (rect.Contains(place)) return true;
        }

        return false;
    }

    private void RefreshHoleMaskImage(Image image, MetaTutorialHoleData hole, Rect rect)
    {
        // A hole without a sprite is still left out of the shade, and so shows as a plain
        // rectangle.
        image.Object.SetActive(hole.HoleSprite.IsAlive() && rect is { Width: > 0f, Height: > 0f });
        if (!image.Object.ActiveSelf) return;
        image.Sprite = hole.HoleSprite;
        image.Mode = hole.HoleSprite!.Border.IsEmpty ? SpriteMode.Simple : SpriteMode.Sliced;
        image.PixelsPerUnitMultiplier = hole.PixelsPerUnitMultiplier;
        image.Color = CurrentDimColor;
        // The parent, which carries the RectMask, gets the exact hole, and the image within it is
        // larger by the rim on each side. With a multiplier of 2 the rim is 12 / 2 = 6, so a hole
        // 100 wide gets an image 112 wide, of which the mask shows the middle 100.
        Place(image.Transform.Parent!, rect);
        ((RectTransform)image.Transform).ExtraSize = rect.Size + new Vector2(2f * HoleSpriteRim / hole.PixelsPerUnitMultiplier);
    }

    private void Place(Transform piece, Rect rect)
    {
        var area = (RectTransform)piece;
        area.ExtraSize = rect.Size;
        // Turns a place in OverlayRoot's space into an offset from its centre.
        area.AnchoredPosition = rect.Center - OverlayRoot.Rect.Center;
    }

    private static Image CreateHoleMaskImage(MetaTutorialOverlayPresenter overlay)
    {
        // The sprite takes no presses, unlike the dim images, as it lies over the hole itself.
        var mask = Element("MetaTutorialHoleMask").With(out Image image, i => (i.RaycastTarget, i.Material) = (false, overlay.holeMaskMaterial));
        Element("MetaTutorialHole").With<RectMask>().Holds(mask).SetParent(overlay.OverlayRoot);
        return image;
    }

    private static Image CreateDimImage(MetaTutorialOverlayPresenter overlay)
    {
        Element("MetaTutorialDim").With(out Image image, i => i.RaycastTarget = true).SetParent(overlay.OverlayRoot);
        return image;
    }

    private void ShowImages(List<Image> images, int count, Func<MetaTutorialOverlayPresenter, Image> create)
    {
        while (images.Count < count) images.Add(create(this));
        // The list only grows. Images beyond the count are switched off and used again when more
        // are needed.
        for (var i = 0; i < images.Count; i++)
        {
            if (images[i].IsAlive()) images[i].Object.SetActive(i < count);
        }
    }

    /// <summary>Covers all but the holes: slice by slice from the left, and each slice from below.</summary>
    private void BuildDimRects(Rect root)
    {
        // Each edge of a hole becomes a cut. With a root from 0 to 100 and a hole from 30 to 50,
        // the cuts are 0, 30, 50 and 100, which makes three slices, of which only the middle one
        // meets the hole.
        _dimRects.Clear();
        _xCuts.Clear();
        _xCuts.Add(root.X);
        _xCuts.Add(root.MaxX);
        foreach (var cutout in _cutoutRects)
        {
            var hole = Clamp(cutout, root);
            // A hole wholly outside the root shrinks to nothing when clamped, and must not add
            // cuts.
            if (hole is not { Width: > 0f, Height: > 0f }) continue;
            _xCuts.Add(hole.X);
            _xCuts.Add(hole.MaxX);
        }

        _xCuts.Sort();
        for (var i = 1; i < _xCuts.Count; i++)
        {
            // Holes that share an edge give the same cut twice; the empty slice between them is
            // skipped.
            if (_xCuts[i - 1] < _xCuts[i]) AddDimRectsForSlice(root, _xCuts[i - 1], _xCuts[i]);
        }
    }

    private void AddDimRectsForSlice(Rect root, float xMin, float xMax)
    {
        _coveredYRanges.Clear();
        foreach (var cutout in _cutoutRects)
        {
            var hole = Clamp(cutout, root);
            // No hole begins or ends within a slice, so one that overlaps it spans its full width.
            // The strict comparisons leave out holes that only touch its side.
            if (hole is { Width: > 0f, Height: > 0f } && xMin < hole.MaxX && xMax > hole.X) _coveredYRanges.Add(new Vector2(hole.Y, hole.MaxY));
        }

        // The walk below goes upwards and needs the ranges ordered by their lower edges.
        _coveredYRanges.Sort(static (a, b) => a.X.CompareTo(b.X));
        var y = root.Y;
        foreach (var range in _coveredYRanges)
        {
            AddDimRect(xMin, y, xMax, range.X);
            // Max keeps a hole inside another from moving y back down. With ranges 10 to 60 and 20
            // to 30, y stays at 60, and the next piece starts there.
            y = MathF.Max(y, range.Y);
        }

        AddDimRect(xMin, y, xMax, root.MaxY);
    }

    private void AddDimRect(float xMin, float yMin, float xMax, float yMax)
    {
        // Drops empty pieces and also reversed ones, which arise when a range starts below y
        // because holes overlap.
        if (xMin < xMax && yMin < yMax) _dimRects.Add(new Rect(xMin, yMin, xMax - xMin, yMax - yMin));
    }

    private static Rect Clamp(Rect rect, Rect bounds)
    {
        // Both corners are clamped, so a rectangle partly outside the bounds keeps only the part
        // within them.
        var low = Vector2.Clamp(rect.Min, bounds.Min, bounds.Max);
        return new Rect(low, Vector2.Clamp(rect.Max, bounds.Min, bounds.Max) - low);
    }
}
