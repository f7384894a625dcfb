using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Tests.Debugging;

/// <summary>Places in the developer GUI, measured from its upper left corner.</summary>
internal static class GuiPointer
{
    public static Vector2 Place(float x, float y) =>
        new(x * Screen.Width / DeveloperGui.Width, Screen.Height - y * Screen.Height / DeveloperGui.Height);

    extension(HeadlessHost game)
    {
        public void ClickGui(float x, float y)
        {
            // The GUI learns first what lies under the pointer, then of the press.
            game.MoveTo(Place(x, y));
            game.Press(Place(x, y));
            game.Step();
            game.Release();
            game.Step(2);
        }
    }
}
