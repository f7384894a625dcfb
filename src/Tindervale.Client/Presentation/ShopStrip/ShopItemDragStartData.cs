using System.Numerics;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>Where and by which cell a weapon is held when it is dragged off its card.</summary>
/// <param name="screenPosition">Where the pointer is.</param>
/// <param name="grabbedCellOffset">The cell of the weapon's shape by which it is held.</param>
/// <param name="grabbedPointerOffsetInCells">Where the pointer is, seen from that cell's middle.</param>
/// <param name="mergeAnchorLocalCell">The cell that looks for partners.</param>
/// <param name="mergeAnchorPointerOffsetInCells">The pointer's offset from the middle of the merge anchor cell.</param>
public readonly record struct ShopItemDragStartData(
    Vector2 screenPosition, GridCoord grabbedCellOffset = default, Vector2 grabbedPointerOffsetInCells = default,
    GridCoord mergeAnchorLocalCell = default, Vector2 mergeAnchorPointerOffsetInCells = default);
