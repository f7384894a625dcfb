using Tindervale.Client.Bootstrap;
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.Art;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Levels;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>Moments of the real game to look at: the pictures lie beside the tests. An error in the log fails them.</summary>
public sealed class RunPictures
{
    private const int LevelNumber = 5;

    public static TheoryData<string> Casters =>
        [.. Drawings.Constants(typeof(GameConstants.WeaponIds)).Where(id => id != GameConstants.WeaponIds.ElectricCoil)];

    [Fact]
    public void A_squad_is_packed_and_shoots()
    {
        using var player = Enter(
            enemyHp: 300, ("Marine", 3, 0, 3), ("Iceman", 2, 3, 2), ("TheBoy", 4, 4, 4), ("Sniper", 1, 0, 0),
            ("GreenSnake", 2, 1, 0), ("Firefighter", 1, 5, 0), ("Shotgun", 3, 4, 2));
        player.Game.SavePng("run-prep.png");
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Count >= 4, 20);
        player.Game.SavePng("run-first-shots.png");

        Assert.Same(SpriteStore.Find("ui/button-ability-Physical"), player.Game.Find<WeaponAbilityButtonView>()!.buttonBackgroundImage.Sprite);
    }

    [Theory]
    [MemberData(nameof(Casters))]
    public void An_ability_is_cast_by_its_button(string weaponId)
    {
        using var player = Enter(enemyHp: 5000, (weaponId, 4, 2, 2), ("TheBoy", 1, 1, 2));
        var casts = new List<string>();
        player.Host.ManualWeaponAbilityCastStarted += casts.Add;
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.RunState.AliveEnemies.Any(enemy => enemy.PathDistance > 14f), 60);

        Assert.True(player.Game.Resolve<GameplayUiShell>().HudView!.weaponAbilityButtonsPanel.TryGetButtonRectTransform(weaponId, out var button));
        player.Click(button);
        player.Game.RunUntil(() => casts.Count > 0, 3);
        player.Game.Step(60);
        player.Game.SavePng($"ability-{weaponId}.png");
        player.Game.Step(45);
        player.Game.SavePng($"ability-{weaponId}-later.png");

        Assert.Equal([weaponId], casts);
    }

    [Fact]
    public void The_base_is_lost()
    {
        using var player = Enter(enemyHp: 300, ("TheBoy", 1, 3, 2));
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.PrepareLose, 60);
        player.Game.Step(10);
        player.Game.SavePng("run-lost.png");
    }

    /// <summary>A level that begins with these weapons in the backpack.</summary>
    private static Player Enter(int enemyHp, params (string WeaponId, int Tier, int X, int Y)[] weapons)
    {
        var player = Player.AtLevel(LevelNumber);
        player.WaitForScene(MenuScene.Name);
        var level = player.Game.Resolve<LevelDatabaseSO>().Levels[LevelNumber - 1];
        (level.data[0].Count_01, level.data[0].HP_01) = (14, enemyHp);
        Assert.True(player.Game.Resolve<LayoutDatabaseSO>().TryGetLayout(level.fieldLayoutId, out var layout));
        layout.blockedBackpackCells = [];
        layout.startWeapons =
            [.. weapons.Select(weapon => new StartLayoutWeaponData { weaponId = weapon.WeaponId, tier = weapon.Tier, origin = new GridCoord(weapon.X, weapon.Y) })];
        player.EnterBattle();
        player.Game.Step(120);
        return player;
    }
}
