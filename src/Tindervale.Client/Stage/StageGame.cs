using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Stage;

/// <summary>
/// A battle that is only looked at: as many figures, shots and numbers as a real one has at its fullest. It measures
/// whether the engine carries the game, and is what the program shows until the battle itself can be played.
/// </summary>
public sealed class StageGame : EmptyGame
{
    private const int Fighters = 35;
    private const int Monsters = 60;
    private const int Shots = 150;
    private const int Numbers = 40;

    public override void DefineScenes() => Scenes.Define(Scenes.BootName, Build);

    private static void Build(Scene scene)
    {
        var camera = new SceneObject("Camera");
        camera.Add<Camera>(c => c.Background = Color.FromHex("#7FA94A"));
        scene.Add(camera);
        scene.Add(StageField.Build());

        var monsters = new StageMonster[Monsters];
        for (var i = 0; i < monsters.Length; i++)
        {
            monsters[i] = StageMonster.Build(i, i / (float)Monsters);
            scene.Add(monsters[i].Object);
        }

        for (var i = 0; i < Fighters; i++) scene.Add(StageFighter.Build(i, monsters).Object);
        for (var i = 0; i < Shots; i++) scene.Add(StageShot.Build(i, monsters).Object);
        scene.Add(StageNumbers.Build(Numbers, monsters));
        scene.Add(StageHud.Build());
    }
}
