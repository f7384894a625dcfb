/*
 * Checks what is reported about broken reward data before the game uses it. RewardValidator tests
 * single rewards against the catalogs of a registry and answers with coded issues;
 * RewardRuntimeValidationService does so for the rewards of all providers and writes the outcome
 * to the log. The catalogs also check themselves, and one test covers how many icons a reward
 * flies in. The expected texts are compared in order, so the order of the checks is part of what
 * is tested.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;
using static Tindervale.Gameplay.Tests.Meta.Rewards.TestPlayer;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

public sealed class RewardValidatorTests
{
    /// <summary>
    /// The reward visual catalog is left out on purpose of one test, which expects a warning about
    /// it. The premium ids differ only in case and count as two.
    /// </summary>
    private readonly RewardCatalogRegistrySO _registry = new()
    {
        weaponCatalog = new WeaponCatalogSO { weaponDatabase = new WeaponDatabaseSO { weapons = [new WeaponConfigSO { definition = Weapon("Sniper") }] } },
        premiumCatalog = new PremiumCatalogSO { entries = [new IdCatalogEntryData { id = "gold" }, new IdCatalogEntryData { id = "Gold" }] },
        activityCatalog = new ActivityCatalogSO { entries = [new IdCatalogEntryData { id = "hell" }] },
    };

    /// <summary>
    /// Matching differs by kind. Currency ids and damage types ignore case, so "SOFT" and "FROST"
    /// pass, but weapon and premium ids must match exactly, so "sniper" and "GOLD" are unknown. A
    /// context is required for activity points and meta counters, and is reported as unused on a
    /// weapon card.
    /// </summary>
    [Theory]
    [InlineData(RewardKind.Currency, "SOFT", "")]
    [InlineData(RewardKind.Currency, "squad_token.any", "")]
    [InlineData(RewardKind.Currency, "gems", "", "REWARD_CURRENCY_ID_UNKNOWN")]
    [InlineData(RewardKind.WeaponCard, "Sniper", "x", "REWARD_CONTEXT_UNUSED")]
    [InlineData(RewardKind.WeaponXp, "sniper", "", "REWARD_WEAPON_ID_UNKNOWN")]
    [InlineData(RewardKind.WeaponToken, "FROST", "")]
    [InlineData(RewardKind.WeaponToken, "Frosty", "", "REWARD_WEAPON_ID_UNKNOWN")]
    [InlineData(RewardKind.Premium, "Gold", "")]
    [InlineData(RewardKind.Premium, "GOLD", "", "REWARD_PREMIUM_ID_UNKNOWN")]
    [InlineData(RewardKind.ActivityPoints, "keys", "hell")]
    [InlineData(RewardKind.ActivityPoints, "keys", "sky", "REWARD_ACTIVITY_CONTEXT_UNKNOWN")]
    [InlineData(RewardKind.MetaCounter, "runs", "hell")]
    [InlineData(RewardKind.MetaCounter, "runs", "", "REWARD_CONTEXT_REQUIRED")]
    [InlineData((RewardKind)99, "x", "", "REWARD_KIND_UNSUPPORTED")]
    public void A_reward_must_name_something(RewardKind kind, string id, string contextId, params string[] codes)
    {
        var report = RewardValidator.ValidateReward(new Reward(kind, id, 1, contextId), _registry);
        Assert.Equal(codes, report.Issues.Select(issue => issue.Code));
    }

    [Fact]
    public void Places_are_told_and_a_provider_that_fails_stops_nothing()
    {
        using var log = new LogRecorder();
        // The first provider throws when it is asked. The service has to log that and go on, or
        // the faults of the second would never be seen.
        new RewardRuntimeValidationService(_registry, [new Provider(() => throw new InvalidOperationException("no table")), new Provider(() =>
        [
            Coins("soft", 1), new(RewardKind.Currency, "", 0, fallback: new RewardFallbackConfig(RewardKind.Currency, "gems", 1)), null!,
            new(RewardKind.Currency, "soft", 1, fallback: new RewardFallbackConfig(RewardKind.Currency, "gems", 1)),
        ])]).ValidateAtStartup();

        // Entry 0 is the warning about the missing catalog, which is checked before the providers.
        Assert.Contains("no table", log.Entries[1].Text);
        // Rewards are numbered from 0, so #1 is the second of the list. Its unknown fallback
        // "gems" is not reported because the reward itself is already broken; #3 is sound and has
        // its fallback checked. The failed provider counts among the 2 but adds nothing to the 4
        // errors.
        Assert.Equal(
            [
                "[REWARD_CATALOG_MISSING] Reward reward visual catalog is not assigned.",
                "[REWARD_AMOUNT_INVALID] Reward #1: Reward amount must be greater than zero.",
                "[REWARD_ID_EMPTY] Reward #1: Reward id is empty.",
                "[REWARD_NULL] Reward #2: Reward is null.",
                "[REWARD_CURRENCY_ID_UNKNOWN] Reward #3: Fallback: Unknown currency id 'gems'.",
                "Reward runtime validation finished. Providers=2, errors=4, warnings=1.",
            ],
            log.Entries.Where(entry => entry.Level != LogLevel.Exception).Select(entry => entry.Text));
    }

    /// <summary>
    /// Currency ids are known without a catalog, so they raise no issue here. A premium id cannot
    /// be looked up, which gives a warning and not an error.
    /// </summary>
    [Fact]
    public void Without_catalogs_only_currencies_can_be_checked()
    {
        Assert.Equal("REWARD_CATALOG_REGISTRY_MISSING", Assert.Single(RewardValidator.ValidateCatalogRegistry(null).Issues).Code);
        Assert.Empty(RewardValidator.ValidateReward(Coins("soft", 1), null).Issues);
        Assert.Equal(1, RewardValidator.ValidateReward(new Reward(RewardKind.Premium, "gold", 1), null).WarningCount);
    }

    [Fact]
    public void Catalogs_list_all_their_faults()
    {
        var look = new Template<SceneObject>("look", () => new SceneObject());
        var catalog = new RewardVisualCatalogSO
        {
            entries =
            [
                new() { kind = RewardKind.Currency, id = "soft", prefab = look }, new() { kind = RewardKind.Currency, id = "SOFT", prefab = look },
                new() { kind = RewardKind.Currency, id = "hard" }, null!,
            ],
            customEntries = [new() { id = "a" }],
            spriteEntries = [new() { kind = RewardKind.Currency, id = "hard" }, new()],
        };
        // All faults are gathered into one text, one to a line, so a single run shows everything.
        // Keys ignore case, which makes "SOFT" a duplicate of "soft", and the message names the
        // later entry.
        Assert.False(catalog.ValidateCatalog(out var error));
        Assert.Equal(
            """
            Reward visual catalog has duplicate key 'Currency::::SOFT'.
            Reward visual catalog entry #2 must have prefab or sprite visual data.
            Reward visual catalog entry #3 is null.
            Custom reward visual catalog entry #0 has no prefab.
            Reward sprite visual entry #0 must have sprite data.
            Reward sprite visual entry #1 has empty id.
            """,
            error);
        // Here "gold" and "Gold" are no duplicates, as the ids of this catalog are compared with
        // case.
        Assert.True(_registry.premiumCatalog!.ValidateCatalog(out _));
        Assert.False(new ActivityCatalogSO { entries = [new() { id = "a" }, new() { id = "a" }] }.ValidateCatalog(out error));
        Assert.Equal("Activity catalog has duplicate id 'a'.", error);
    }

    /// <summary>
    /// The count follows the size of the amount, whatever its sign, and is at least 1: -250 is held
    /// at 10, and 0 still gives one icon. For hard, 25 * 0.1 = 2.5 becomes 3, and a maxCount of 0
    /// does not cut it down. An id without an entry gives no visual and a count of 0.
    /// </summary>
    [Theory]
    [InlineData("SOFT", 3, 3)]
    [InlineData("soft", -250, 10)]
    [InlineData("soft", 0, 1)]
    [InlineData("hard", 25, 3)]
    [InlineData("gold", 25, 0)]
    public void Rewards_fly_in_a_number_of_icons(string id, int amount, int expected)
    {
        var look = new Template<SceneObject>("look", () => new SceneObject());
        var catalog = new RewardFlightVisualCatalogSO
        {
            entries = [new() { rewardId = "soft", prefab = look }, new() { rewardId = "hard", prefab = look, countPerRewardAmount = 0.1f, maxCount = 0 }],
        };
        Assert.Equal(expected > 0, catalog.TryGetVisual(id, amount, out var visual));
        Assert.Equal(expected, visual.FlightCount);
    }

    /// <summary>
    /// Calls the function only when the rewards are asked for, so an exception arises inside the
    /// service and not while the test is set up.
    /// </summary>
    private sealed class Provider(Func<IEnumerable<Reward>> getRewards) : IRewardProvider
    {
        public IEnumerable<Reward> GetRewards() => getRewards();
    }
}
