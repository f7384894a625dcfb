/*
 * Feeds lists of weapon states to the HUD and checks which ability and ad buttons result, what
 * they report when clicked and which sounds they cause. Show hands over the states together with
 * callbacks that write into _cast and _paid, then steps one frame so that the buttons can be
 * found.
 */
using Tindervale.Client.Hud;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Hud;

public sealed class AbilityButtonTests : IDisposable
{
    private readonly HudStage _stage = new();
    private readonly List<string> _cast = [];
    private readonly List<string> _paid = [];

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Each_kind_of_weapon_has_its_button_while_a_wave_runs()
    {
        Show(Ready("Iceman"), Ready("Marine"));
        // The states are kept although no button shows yet: after the phase changes, Marine can be
        // clicked without a second Show.
        Assert.Null(_stage.Host.Find<WeaponAbilityButtonView>());
        _stage.Hud.SetPrepPhase(false);
        _stage.Host.Step(2);
        _stage.Host.Click("WeaponAbilityButton_Marine");
        Assert.Equal(["Marine"], _cast);

        // The new list replaces the old one, so Marine, which is missing from it, loses its
        // button.
        Show(Ready("Iceman"));
        Assert.True(_stage.Hud.TryGetWeaponAbilityButtonWorldPosition("Iceman", out _));
        Assert.False(_stage.Hud.TryGetWeaponAbilityButtonWorldPosition("Marine", out _));
    }

    [Fact]
    public void Many_buttons_all_stay_on_the_screen()
    {
        string[] weapons = ["Iceman", "Marine", "Sniper", "TheBoy", "Chemist", "Shaman", "Mutant", "Android"];
        _stage.Hud.SetPrepPhase(false);
        Show([.. weapons.Select(Ready)]);
        // The range lies evenly around 720, with 620 to either side. Eight buttons must fit into
        // it.
        foreach (var weapon in weapons) Assert.InRange(_stage.Host.PlaceOf("WeaponAbilityButton_" + weapon).X, 100f, 1340f);
    }

    [Fact]
    public void The_player_hears_once_that_an_ability_is_ready_again()
    {
        _stage.Hud.SetPrepPhase(false);
        Show(Ready("Iceman"));
        Show(Cooling("Iceman"));
        // Sounds from the first appearance and from the cooldown are dropped, so what remains
        // comes from the two Ready calls below. The change from cooling to ready sounds; the
        // repeated ready state doesn't.
        _stage.Sounds.Clear();
        Show(Ready("Iceman"));
        Show(Ready("Iceman"));
        Assert.Equal([ESound.UX_ReadySkillBtn], _stage.Sounds);
    }

    [Fact]
    public void An_ad_ends_the_cooldown_of_an_offered_weapon()
    {
        _stage.Hud.SetPrepPhase(false);
        Show(Cooling("Iceman"), Cooling("Marine"), Ready("Sniper"));
        Show(Cooling("Iceman"), Cooling("Marine"), Ready("Sniper"));
        // An ad button needs both a cooldown and an offer. Marine is cooling but not offered,
        // Sniper is offered but ready, so Iceman alone gets one.
        Assert.Null(_stage.Host.Find<Button>("AdsAbilityButton_Marine"));
        Assert.Null(_stage.Host.Find<Button>("AdsAbilityButton_Sniper"));
        _stage.Host.Click("AdsAbilityButton_Iceman");
        Assert.Equal(["Iceman"], _paid);
        Assert.Contains(_stage.Host.Tracked, e => e["element"] is "reset_ability_cooldown_rewarded");

        Show(Ready("Iceman"));
        Assert.Null(_stage.Host.Find<Transform>("AdsAbilityButton_Iceman"));
    }

    private static WeaponAbilityButtonUiState Ready(string weaponId) => new(weaponId, true, 1, 1, 0, true, false, 0f, 0f, 1f);

    private static WeaponAbilityButtonUiState Cooling(string weaponId) => new(weaponId, true, 0, 1, 0, false, false, 0f, 5f, 0.5f);

    /// <summary>
    /// The offered weapons are fixed to Iceman and Sniper; tests choose their cases by which
    /// weapons they pass as cooling.
    /// </summary>
    private void Show(params WeaponAbilityButtonUiState[] states)
    {
        _stage.Hud.SetWeaponAbilityButtons(states, _cast.Add, ["Iceman", "Sniper"], false, _paid.Add);
        _stage.Host.Step();
    }
}
