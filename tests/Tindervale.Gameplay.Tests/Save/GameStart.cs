using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tests.Save;

/// <summary>One start of the game, as far as saves go: fresh state over the files that are there.</summary>
public sealed class GameStart
{
    public GameStart()
    {
        UserMetaService.ResetStaticState();
        LocalJsonSaveStorage.ResetStaticState();
        Preferences.Reset();
        UserMeta = new UserMetaService(new DateTimeService(Project, () => { }), "1.0");
        Saves = new SaveService(
            new SaveRepository(Player, Project), new FileSaveStorage(), new JsonSaveSerializer(), new SaveMigrationService(Weapons()),
            new LegacyPreferenceSaveMigration(), new SaveValidator(), new DefaultSaveFactory(), UserMeta);
    }

    public PlayerMetaSaveData Player { get; } = new();
    public ProjectSaveState Project { get; } = new();
    public UserMetaService UserMeta { get; }
    public SaveService Saves { get; }

    public int Soft
    {
        get => Player.Wallet.GetCurrency(GameConstants.CurrencyIds.Soft);
        set => Player.Wallet.ReplaceEntries([new WalletEntryData(GameConstants.CurrencyIds.Soft, value)]);
    }

    /// <summary>A start whose load has run to its end, as it must without a wait.</summary>
    public static GameStart Loaded()
    {
        var game = new GameStart();
        var loading = game.Saves.InitializeAsync();
        if (!loading.IsCompleted) throw new InvalidOperationException("Loading waited for something.");
        loading.GetAwaiter().GetResult();
        return game;
    }

    /// <summary>The weapons of the tests: starters, two renamed ones and the Electrician.</summary>
    public static WeaponDatabaseSO Weapons()
    {
        string[] ids = ["TheBoy", "Iceman", "Marine", "GreenSnake", "SpeedFlag", "DamageFlag", "Electrician", "Sniper"];
        var database = DataAsset.Create<WeaponDatabaseSO>("weapons");
        database.weapons = [.. ids.Select(id => new WeaponConfigSO
        {
            definition = new WeaponDefinitionData { weaponId = id, tiers = [new WeaponTierData { tier = 1 }] },
        })];
        return database;
    }

    public void Save(int soft)
    {
        Soft = soft;
        Saves.RequestForceSave();
    }
}
