using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tutorials;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.UserMeta;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials;

public sealed class MenuTutorialTests
{
    [Fact]
    public void The_finger_leads_from_the_camp_to_the_first_upgrade()
    {
        using var player = new Player(("save.json", $$"""
            {
              "Progress": { "CurrentLevelIndex": 2, "TutorialStep": 13 },
              "UserMeta": { "SaveVersion": {{UserMetaData.CurrentVersion}}, "SessionNumber": 1, "LastSeenAppVersion": "99.0" }
            }
            """));
        player.WaitForScene(MenuScene.Name);
        var tutorials = player.Game.Resolve<MetaTutorialService>();
        FollowFrom("collection_tab");
        FollowFrom("pawn_card_click");
        FollowFrom("upgrade_click");
        Assert.False(tutorials.IsActive);
        Assert.Equal(1, player.Game.Resolve<PlayerMetaSaveData>().Collections.GetWeaponState("TheBoy")!.Level);

        void FollowFrom(string step)
        {
            player.Game.RunUntil(() => player.Game.Find<Finger>() is { View.ActiveInHierarchy: true } && tutorials.CurrentStepId == step, 5);
            player.Game.Step(60);

            // Everything else is out of reach.
            Press(new Vector2(720f, 1300f));
            Assert.Equal(step, tutorials.CurrentStepId);
            var place = Camera.Main!.ToScreen(player.Game.Find<Finger>()!.Transform.Position);
            Press(new Vector2(place.X, place.Y));
            player.Game.Step(30);
        }

        void Press(Vector2 place)
        {
            player.Game.Press(place);
            player.Game.Release();
            player.Game.Step();
        }
    }
}
