using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Backpack.Fighters;

/// <summary>Walks through all drawn fighters: a missing moment in an animation would silence a weapon for a whole battle.</summary>
public sealed class FighterTemplateTests
{
    private const int CellsApart = 4;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Every_fighter_tells_the_moments_that_combat_waits_for(int tier)
    {
        using var stage = new BackpackStage(100, 5);
        var ids = stage.Visuals.entries.Select((look, i) => stage.Place(look.weaponId, tier, i * CellsApart, 0)).ToList();
        var told = new Dictionary<string, double>();
        var start = 0.0;
        stage.Items.OnShootAnimationEvent += id => told[id + " shoots"] = Time.Now - start;
        stage.Items.OnAbilityReleaseAnimationEvent += (id, token) => told[$"{id} acts {token}"] = Time.Now - start;
        stage.Items.OnAbilityFinishAnimationEvent += (id, token) => told[$"{id} is done {token}"] = Time.Now - start;
        stage.Items.OnAbilityAnimationEnded += (id, token) => told[$"{id} has ended {token}"] = Time.Now - start;
        stage.Render();
        stage.Host.Step();
        start = Time.Now;
        foreach (var id in ids)
        {
            var runtime = stage.RuntimeOf(id);
            runtime.ActiveAbility.Kind = WeaponActiveAbilityKind.Custom;
            runtime.ActiveAbility.State.CastToken = 7;
            Assert.True(stage.Items.TrySyncWeaponRuntime(runtime));
            Assert.True(stage.Items.TryPlayShootAnimation(id) && stage.Items.TryPlayAbilityAnimation(id, " "));
        }

        stage.Host.Step(130);
        foreach (var (id, look) in ids.Zip(stage.Visuals.entries))
        {
            // The shot never comes before its time: then the projectile would leave too early.
            Assert.InRange(told[id + " shoots"], look.FireDelaySeconds, look.FireDelaySeconds + 3f * HeadlessHost.UsualFrame);
            Assert.InRange(told[id + " acts 7"], 0f, told[id + " has ended 7"]);

            // The firefighter's ability goes on until his waves are through.
            Assert.Equal(look.weaponId != "Firefighter", told.ContainsKey(id + " is done 7"));
        }
    }

    [Fact]
    public void Every_weapon_has_a_look_for_the_backpack_and_one_for_the_shop()
    {
        using var stage = new BackpackStage();
        Assert.All(stage.Visuals.entries, look =>
        {
            Assert.Equal(typeof(WeaponView), look.backpackVisualPrefab!.ViewType);
            var shop = Templates.Create(look.shopVisualPrefab!, null).Get<WeaponLevelImageSet>()!;
            shop.ShowLevel(3);
            Assert.StartsWith($"fighters/{look.weaponId}-3#", Assert.Single(Images(shop), image => image.Object.ActiveSelf).Sprite!.Path);
            shop.ShowLevel(5);
            Assert.DoesNotContain(Images(shop), image => image.Object.ActiveSelf);
        });

        static IEnumerable<Engine.UI.Image> Images(WeaponLevelImageSet set) =>
            Enumerable.Range(1, 4).Select(level => set.GetLevelImage(level)!);
    }

    [Fact]
    public void The_muzzle_follows_the_target_and_the_fighter_turns_round()
    {
        using var stage = new BackpackStage();
        var id = stage.Place("TheBoy", 1, 3, 2);
        stage.Render();
        stage.Items.TryGetItemWorldCenter(id, out var center);
        Assert.True(MuzzleAt(-3f, 0f).X < -0.3f);
        Assert.True(MuzzleAt(-1f, 3f) is { X: < 0f, Y: > 0.2f });
        Assert.True(MuzzleAt(3f, 1f).X > 0.2f);

        // Straight above it stays as it stands, frame after frame.
        var above = MuzzleAt(0f, 4f);
        Assert.True(above.X > 0f && Vector3.Distance(above, MuzzleAt(0f, 4f)) < 0.05f);

        Vector3 MuzzleAt(float x, float y)
        {
            for (var i = 0; i < 60; i++)
            {
                stage.Items.TrySetAimAngle(id, center + new Vector3(x, y, 0f));
                stage.Host.Step();
            }

            stage.Items.TryGetItemProjectileSpawnWorldPosition(id, out var muzzle);
            return muzzle - center;
        }
    }

    [Theory]
    [InlineData("Marine")]
    [InlineData("Firefighter")]
    public void A_fighter_does_not_flutter_under_a_target_that_stands_nearly_above(string weaponId)
    {
        using var stage = new BackpackStage();
        var id = stage.Place(weaponId, 1, 3, 2);
        stage.Render();
        stage.Items.TryGetItemWorldCenter(id, out var center);
        var head = stage.ViewOf(id).Object.Descendant("head")!.Transform;

        // The target sways a little, as monsters at the gate do.
        for (var x = -1.5f; x <= 2f; x += 0.1f)
        {
            var turns = 0;
            for (var frame = 0; frame < 90; frame++)
            {
                var side = MathF.Sign(head.LocalScale.X);
                stage.Items.TrySetAimAngle(id, center + new Vector3(x + 0.02f * MathF.Sin(frame), 1.2f, 0f));
                stage.Host.Step();
                if (MathF.Sign(head.LocalScale.X) != side) turns++;
            }

            Assert.InRange(turns, 0, 1);
        }
    }
}
