/*
 * Checks that a whole cell maps to the world position of its middle, while a fractional grid point
 * is taken as it stands.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Field;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Field;

public sealed class GridToWorldMapperTests
{
    [Theory]
    [InlineData(0, 0, 1.25f, 2.25f)]
    [InlineData(3, -1, 2.75f, 1.75f)]
    public void Cells_are_found_by_their_middle(int x, int y, float worldX, float worldY)
    {
        // For cell (3, -1) the middle is (3.5, -0.5), so x = 1 + 3.5 × 0.5 = 2.75 and y = 2 - 0.5
        // × 0.5 = 1.75.
        var mapper = new GridToWorldMapper(new Vector3(1f, 2f, 3f), 0.5f);
        Assert.Equal(new Vector3(worldX, worldY, 3f), mapper.ToWorld(new GridCoord(x, y)));
        Assert.Equal(new Vector3(worldX, worldY, 3f), mapper.ToWorld(new Vector2(x + 0.5f, y + 0.5f)));
    }
}
