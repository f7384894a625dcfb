using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>The world positions at which the tutorial's finger picks up and drops weapons.</summary>
internal static class BoardPlaces
{
    extension(BackpackShopDragController board)
    {
        /// <summary>The middle of a weapon, or its first cell while it is not drawn.</summary>
        public Vector3 PlaceOf(BackpackPlacementData placement) =>
            board.PlacedItemsPresenter.TryGetItemWorldCenter(placement.item.instanceId, out var center)
                ? center
                : board.BackpackGridView.GetCellWorldPosition(placement.origin);

        /// <summary>The centre that a weapon of this shape would have if placed at the origin cell.</summary>
        public Vector3 PlaceOf(ShapeLayoutData? shape, GridCoord origin)
        {
            var grid = board.BackpackGridView;
            var place = grid.GetCellWorldPosition(origin);
            return shape is { HasCells: true } ? place + InCells(new WeaponShapeGeometry(shape.occupiedCells, 1f).CenterInCells, grid) : place;
        }
    }

    extension(ShopView strip)
    {
        /// <summary>
        /// Returns a function for a card's current grab point. It tracks the offer, since the strip recreates its
        /// cards after every window and every move in the backpack; once the offer is gone it returns the last position.
        /// </summary>
        public Func<Vector3> Follow(ShopItemView card)
        {
            var (offerId, place) = (card.OfferId, DragStart(card));
            return () =>
            {
                for (var i = 0; strip.TryGetItemView(i) is { } shown; i++)
                {
                    if (shown.OfferId == offerId && shown.IsAlive()) place = DragStart(shown);
                }

                return place;
            };
        }
    }

    private static Vector3 DragStart(ShopItemView card) => card.TryGetDragStartWorldPoint(out var start) ? start : card.Transform.Position;

    private static Vector3 InCells(Vector2 way, BackpackGridView grid) => new(grid.CellSize * way, 0f);
}
