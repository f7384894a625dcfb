/*
 * Fills the two halves of a save, the player's meta state and the project state, with a great many
 * entries. Fill works through wallet, weapons, talents, battle pass, quests, levels, tutorials and
 * offers, and leaves each weapon to FillWeapon. It changes the given objects in place and is meant
 * for fresh ones. Ids and amounts come from constants and loop counters, so the content is the
 * same on every run and sizes can be compared.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Benchmarks.Saves;

/// <summary>The state of a player who has seen everything, with the offer lists at their limits: a very large save.</summary>
internal static class VeteranState
{
    /// <summary>
    /// A fixed number instead of the clock, so that the saved text does not vary between runs.
    /// </summary>
    private const long Now = 639_000_000_000_000_000;

    private static readonly string[] s_weaponIds =
    [
        "TheBoy", "Iceman", "Marine", "GreenSnake", "Electrician", "Shotgun", "Lumberjack", "DamageFlag", "Sniper", "Chemist", "SpeedFlag",
        "Shaman", "Molotov", "Tomahawk", "MrBlizzard", "Engineer", "Mine", "Android", "Mutant", "Firefighter", "ElectricCoil",
    ];

    public static void Fill(PlayerMetaSaveData player, ProjectSaveState project)
    {
        foreach (var id in GameConstants.CurrencyIds.AllIds) player.Wallet.AddCurrency(id, 123_456);
        foreach (var id in s_weaponIds) FillWeapon(id, player, project);
        for (var i = 0; i < 60; i++) player.Talents.AddPurchasedNodeId($"primary_{i}_0");
        for (var i = 1; i <= 100; i++)
        {
            foreach (var track in Enum.GetValues<BattlePassTrack>()) player.BattlePass.TryMarkRewardClaimed(i, track);
        }

        for (var i = 1; i <= 40; i++) player.Quests.GetOrCreateProgress(QuestProgramType.Beginner, i).SetProgress(i * 3);
        for (var i = 1; i <= 10; i++) player.Quests.GetOrCreateProgress(QuestProgramType.Daily, i).SetProgress(i);
        for (var i = 0; i < 10; i++) player.ActivityProgress.SetActivityStateValue("daily_quest", $"value_{i}", "2026-01-02");

        project.CurrentLevelIndex = 120;
        for (var level = 1; level <= 120; level++)
        {
            // Waves 3, 6 and 9 of 120 levels give 360 reward states.
            for (var wave = 3; wave <= 9; wave += 3) project.SetWaveRewardState(level, wave, WaveRewardProgressState.Claimed);
        }

        // Integer division puts six steps into each of ten tutorials: i = 13 is "step_13" of
        // "tutorial_2".
        for (var i = 0; i < 60; i++) project.SetMetaTutorialStepCompleted("tutorial_" + i / 6, "step_" + i, true);
        for (var i = 0; i < 10; i++) project.Offers.Hot.Add(NewOffer(i));
        // Carries on at 10, where the hot offers stop, so no instance is both hot and cooling
        // down.
        for (var i = 10; i < 60; i++) project.Offers.Cooldown.Add(NewOffer(i));
        // Numbers 0 to 59 are the instances of the two lists above, and the rest stand in the
        // history only. Adding i gives each entry a later time than the one before.
        for (var i = 0; i < 200; i++) project.Offers.Shown.Add(new OfferShownHistoryData(InstanceId(i), "offer", NewContext(i), Now + i, OfferShowMode.Automatic));
        for (var i = 0; i < 60; i++)
            project.Offers.Purchased.Add(new OfferPurchasedHistoryData(InstanceId(i), "offer", NewContext(i), "product", 0, 1, Now + i, false));
    }

    private static void FillWeapon(string id, PlayerMetaSaveData player, ProjectSaveState project)
    {
        var collections = player.Collections;
        collections.UnlockWeapon(id);
        collections.AddWeaponXp(id, 12_345);
        collections.AddWeaponCards(id, 67);
        // Three purchased effects for each weapon, with ids such as "Iceman-05".
        foreach (var tier in new[] { "05", "10", "15" }) collections.TryAddPurchasedWeaponMasteryEffectId(id, $"{id}-{tier}");
        project.SetWeaponMarkerHidden(id, true);
        project.SetWeaponInfoViewed(id, true);
    }

    private static OfferInstanceStateData NewOffer(int i) => new(InstanceId(i), "offer_" + i, NewContext(i), Now, Now, Now, 1, Now);

    /// <summary>
    /// Only every eighth context carries a JSON payload, so of the 200 shown entries 25 do,
    /// beginning with 0, 8 and 16. The others hold the empty context type and null.
    /// </summary>
    private static OfferContextEnvelopeData NewContext(int i) => i % 8 != 0
        ? new OfferContextEnvelopeData(OfferContextEnvelopeData.EmptyContextType, 1, null)
        : new OfferContextEnvelopeData("TalentProgression", 1, new JObject { ["ProductIndex"] = i, ["Tier"] = i });

    /// <summary>
    /// Hexadecimal, padded with zeros to 32 digits, so ids have full length and stay distinct: 26
    /// ends in "1a" after thirty zeros.
    /// </summary>
    private static string InstanceId(int i) => i.ToString("x32");
}
