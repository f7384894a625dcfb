/*
 * Checks how older saves and old preferences are brought to the current form. Most tests send JSON
 * through Read and a migration service and inspect the resulting SaveData; the import test instead
 * fills Preferences and starts a whole game. The migrations must also settle, so several tests run
 * the service again on its own result and expect no change. SaveFolder isolates files and
 * preferences, and LogRecorder collects the messages that the tests compare.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save;

public sealed class SaveMigrationTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly LogRecorder _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// The columns are schema version, stored step, level index, whether the player has dragged,
    /// and the expected step. In version 10 the steps from 10 on move up by two, so 10 becomes 12
    /// and 11 becomes 13, while 9 stays. Values out of range, such as 14 in version 12 or -1 in
    /// version 9, end at 13. Version 5 also looks at progress: step 6 becomes 12 at level 2 but
    /// stays 6 at level 1, and a player who has dragged goes to 13 whatever the step.
    /// </summary>
    [Theory]
    [InlineData(11, 11, 0, false, 12)]
    [InlineData(11, 5, 0, false, 5)]
    [InlineData(12, 14, 0, false, 13)]
    [InlineData(10, 10, 0, false, 12)]
    [InlineData(10, 11, 0, false, 13)]
    [InlineData(10, 9, 0, false, 9)]
    [InlineData(9, 9, 0, false, 12)]
    [InlineData(9, 10, 0, false, 13)]
    [InlineData(9, 5, 0, false, 5)]
    [InlineData(9, -1, 0, false, 13)]
    [InlineData(5, 6, 2, false, 12)]
    [InlineData(5, 6, 1, false, 6)]
    [InlineData(5, 2, 9, false, 2)]
    [InlineData(5, 7, 0, false, 13)]
    [InlineData(5, 2, 0, true, 13)]
    public void Tutorial_steps_follow_the_numbering_of_their_version(int schema, int raw, int level, bool hasDragged, int expected) =>
        Assert.Equal((GameplayTutorialStepType)expected, GameplayTutorialStepMigration.Migrate(raw, schema, level, hasDragged));

    [Fact]
    public void Offers_of_the_first_versions_become_records()
    {
        var saveData = Migrate("""
            {
              "SchemaVersion": 5,
              "Progress": {
                "MenuOfferAutoShows": [{ "OfferId": "StarterPack", "ShowDateKey": "2024-03-01", "ShowCount": 3 }, { "OfferId": " " }],
                "NoInterstitials": { "OfferShown": true, "OfferPendingAfterInterstitial": true, "BattleOfferShownCount": 2 },
                "MetaShop": { "GeneralPassOwned": true }
              },
              "Settings": { "IsGameSpeedPurchased": true }
            }
            """);

        // The old entry has a date and a count, the new form one record per showing. A count of 3
        // therefore becomes three records one tick apart, which keeps them distinct and in order,
        // and the entry with the blank id yields none.
        var day = new DateTime(2024, 3, 1).Ticks;
        var offers = saveData.Progress.Offers;
        Assert.Equal(
            [
                ("StarterPack", day, (int)OfferShowMode.Automatic),
                ("StarterPack", day + 1, (int)OfferShowMode.Automatic),
                ("StarterPack", day + 2, (int)OfferShowMode.Automatic),
                ("NoInterstitials", 0, (int)OfferShowMode.Manual),
                ("NoInterstitials", 0, (int)OfferShowMode.Gameplay),
            ],
            offers.Shown.Select(shown => (shown!.OfferId!, shown.ShownAtUtcTicks, shown.ShowMode)));
        // The last popup takes the start of the day, not the tick of the third record.
        Assert.Equal(day, offers.LastAutoPopupUtcTicks);
        // The pending flag becomes an offer instance with a fixed id and a trigger time of 1 tick.
        Assert.Equal(("migrated:NoInterstitials:default", 1), Assert.Single(offers.Pending.Select(i => (i!.InstanceId!, i.TriggeredAtUtcTicks))));
        // Ownership flags turn into purchase records with a count of 1, marked as migrated because
        // no real purchase time is known.
        Assert.Equal(
            [("GeneralPass", "quillmere.starter.pack", 0, 1, true), ("X2GameSpeed", "quillmere.x2.gamespeed", 0, 1, true)],
            offers.Purchased.Select(p => (p!.OfferId!, p.ProductId!, p.ProductIndex, p.PurchaseCount, p.IsMigrated)));
        Assert.DoesNotContain("MenuOfferAutoShows", SaveJson.Write(saveData), StringComparison.Ordinal);
        // A second run must find nothing to do, or purchases and showings would pile up with each
        // start.
        Assert.False(new SaveMigrationService(GameStart.Weapons()).Migrate(saveData).Changed);
    }

    [Fact]
    public void Weapons_are_renamed_merged_and_completed()
    {
        var saveData = Migrate("""
            {
              "Player": {
                "Inventory": {
                  "WeaponCards": [{ "WeaponId": "SpeedFlag", "Count": 3 }, { "WeaponId": "mechanic", "Count": 4 }, { "WeaponId": "Sniper", "Count": 1 }],
                  "Weapons": [
                    { "WeaponId": "iceman", "Level": 2, "Xp": 9 },
                    { "WeaponId": "Iceman", "Unlocked": true, "Level": 1, "TotalXp": 40 },
                    { "WeaponId": "Mechanic", "PurchasedMasteryEffectIds": [" Loudspeaker-05 ", "speedflag-05", ""] },
                    { "WeaponId": "Retired" }, { "WeaponId": " " }, null
                  ]
                }
              },
              "Progress": {
                "HiddenWeaponMarkers": [{ "WeaponId": "General", "Hidden": true }],
                "WaveRewardProgress": [{ "LevelNumber": 1, "Waves": [{ "WaveNumber": 3, "State": 2 }] }]
              }
            }
            """);

        var inventory = saveData.Player.Inventory;
        // The old name "mechanic" is matched without regard to case and becomes SpeedFlag, whose
        // cards add up: 3 + 4 = 7.
        Assert.Equal([("SpeedFlag", 7), ("Sniper", 1)], inventory.WeaponCards.Select(card => (card!.WeaponId!, card.Count)));
        // The two Iceman entries merge by taking the better value of each member: unlocked, level
        // 2 over 1, Xp 9 and TotalXp 40. Mechanic becomes SpeedFlag and stays locked, and the four
        // weapons that follow are added unlocked.
        Assert.Equal(
            [
                ("Iceman", true, 2, 9, 40), ("SpeedFlag", false, 0, 0, 0), ("TheBoy", true, 0, 0, 0), ("Marine", true, 0, 0, 0),
                ("GreenSnake", true, 0, 0, 0), ("Electrician", true, 0, 0, 0),
            ],
            inventory.Weapons.Select(weapon => (weapon!.WeaponId!, weapon.Unlocked, weapon.Level, weapon.Xp, weapon.TotalXp)));
        // Both ids become the same one after trimming and renaming, so one is left, and the blank
        // id is dropped.
        Assert.Equal(["speedflag-05"], inventory.Weapons[1]!.PurchasedMasteryEffectIds);
        Assert.Equal(["TheBoy", "DamageFlag"], saveData.Progress.HiddenWeaponMarkers.Select(marker => marker!.WeaponId));
        // Removing a real but unknown id is reported; the blank and the null entry go without a
        // message.
        Assert.Equal(["SaveMigrationService removed unknown weapon state 'Retired' from save."], _log.Texts);
        Assert.False(new SaveMigrationService(GameStart.Weapons()).Migrate(saveData).Changed);
    }

    [Fact]
    public void Without_a_weapon_database_no_weapon_is_lost()
    {
        var saveData = new SaveMigrationService().Migrate(Read("""{"Player":{"Inventory":{"Weapons":[{"WeaponId":"Retired"}]}}}""")).SaveData;

        // With no database an unknown id cannot be told from a valid one, so "Retired" stays and
        // the starting weapons are added after it.
        Assert.Equal(["Retired", "TheBoy", "Iceman", "Marine", "GreenSnake"], saveData.Player.Inventory.Weapons.Select(w => w!.WeaponId));
    }

    [Fact]
    public void Progress_from_before_the_save_file_is_imported_once()
    {
        // Step 6 at level 7 follows the version 5 numbering and becomes 12. The reroll count of -4
        // is expected to end as 0.
        SetAll(("Gameplay.CurrentLevelIndex", 7), ("Gameplay.Tutorial", 6), ("Gameplay.Time.FiatPurchased", 1), ("Gameplay.Haptics.IsEnabled", 0),
            ("LanguageKey", 3), ("Monetization.NoInterstitials.Purchased", 1), ("Monetization.NoInterstitials.OfferShown", 1),
            ("Gameplay.PerkChoiceAds.RerollRemainingUses", -4));
        Preferences.SetString("Gameplay.Time.TemporaryBonusUntilUtcTicks", "12");
        // One of the three levels survives: level 1 has the unknown state 9, and -1 is no level
        // index.
        Preferences.SetString("Gameplay.LevelRewardCheckpointProgress", """{"LevelsByIndex":{"0":{"checkpoint1":2},"1":{"checkpoint2":9},"-1":{"checkpoint1":1}}}""");
        // A key that the import does not know, to show that cleaning up spares it.
        Preferences.SetInt("Own", 1);
        Preferences.Save();

        var game = GameStart.Loaded();

        var project = game.Project;
        Assert.Equal((7, GameplayTutorialStepType.LocationDependenceDescription), (project.CurrentLevelIndex, project.TutorialStep));
        Assert.True(project is { IsGameSpeedPurchased: true, HasEverEnabledGameSpeed: true, HapticsEnabled: false, LanguageValue: 3 });
        Assert.True(project is { NoInterstitialsPurchased: true, PerkChoiceRerollAdsRemainingUses: 0, TemporaryGameSpeedBonusUntilUtcTicks: 12 });
        Assert.Equal(["X2GameSpeed", "NoInterstitials"], project.Offers.Purchased.Select(purchased => purchased.OfferId));
        Assert.Equal(OfferShowMode.Manual, Assert.Single(project.Offers.Shown).ShowMode);
        Assert.Equal((0, 2), Assert.Single(project.LevelRewardCheckpointProgress.Select(level => (level.LevelIndex, (int)level.Checkpoint1))));
        // Old progress makes this an upgrade, although there was no save file that could say so.
        Assert.Equal(AppLaunchInstallKind.VersionUpgrade, game.UserMeta.Data.LastLaunchInstallKind);
        // Drops what is held in memory, so the checks below see what reached the disk: the
        // imported key is gone and the other one is still there.
        Preferences.Reset();
        Assert.False(Preferences.HasKey("Gameplay.CurrentLevelIndex"));
        Assert.True(Preferences.HasKey("Own"));
    }

    [Fact]
    public void The_save_knows_better_than_old_preferences()
    {
        SetAll(("Gameplay.CurrentLevelIndex", 7), ("LanguageKey", 3));
        Preferences.SetString("Gameplay.LevelRewardCheckpointProgress", "{ damaged");

        var result = new LegacyPreferenceSaveMigration().Migrate(Read("""{"Progress":{"CurrentLevelIndex":3},"Settings":{"LanguageValue":1}}"""));

        Assert.Equal((3, 1), (result.SaveData.Progress.CurrentLevelIndex, result.SaveData.Settings.LanguageValue));
        // The preferences exist, so there is legacy data, but the save already has its own values
        // and nothing is taken over. The damaged checkpoint text costs one log entry and does not
        // stop the migration.
        Assert.True(result is { HasLegacyData: true, Changed: false });
        Assert.StartsWith("LegacyPreferenceSaveMigration failed to import checkpoint progress: ", Assert.Single(_log.Texts), StringComparison.Ordinal);
    }

    private static void SetAll(params (string Key, int Value)[] values)
    {
        foreach (var (key, value) in values) Preferences.SetInt(key, value);
    }

    private static SaveData Read(string text)
    {
        Assert.True(new JsonSaveSerializer().TryDeserialize(text, out var saveData));
        return saveData;
    }

    /// <summary>
    /// Demands that the migration reports a change, so it suits only texts that need one.
    /// </summary>
    private static SaveData Migrate(string text)
    {
        var result = new SaveMigrationService(GameStart.Weapons()).Migrate(Read(text));
        Assert.True(result.Changed);
        return result.SaveData;
    }
}
