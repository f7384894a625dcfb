/*
 * Tests the conditions that decide whether an offer may be shown: the small language of filter
 * names joined by |, & and !, and the level range of an offer. The first tests call
 * OfferFilterExpression directly with four filters registered in the constructor. The last two go
 * through an OfferStage, to see what the controller makes of a failed condition or a level outside
 * the range.
 */
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Offers;

public sealed class OfferFilterTests
{
    private readonly OfferFilterRegistry _filters = new();

    public OfferFilterTests()
    {
        _filters.Register("Yes", [], static (_, _) => true);
        _filters.Register("No", [], static (_, _) => false);
        // The registered types say how many values follow the name and how each is parsed, so the
        // casts here must match them in order.
        _filters.Register("Level", [typeof(int)], static (request, level) => request.CompletedLevel >= (int)level[0]);
        _filters.Register("Mix", [typeof(float), typeof(string)], static (_, values) => (float)values[0] == 1.5f && (string)values[1] == "a");
    }

    /// <summary>
    /// An empty condition lets the offer through. "Yes | No &amp; No" is true because &amp; binds
    /// tighter than |; read from left to right it would be false. Names ignore case. "Level_+4"
    /// fails at level 3, so the last case rests on "1,5" being read as 1.5.
    /// </summary>
    [Theory]
    [InlineData(null, true)]
    [InlineData("  ", true)]
    [InlineData("Yes | No & No", true)]
    [InlineData("(Yes|No) & No", false)]
    [InlineData("!No & Yes", true)]
    [InlineData("!(Yes & No)", true)]
    [InlineData(" ! ! Yes ", true)]
    [InlineData("level_3", true)]
    [InlineData("Level_+4 | Mix_1,5_a", true)]
    public void Conditions_are_joined(string? expression, bool expected)
    {
        Assert.True(OfferFilterExpression.TryEvaluate(expression, _filters, Request(3), out var result, out _));
        Assert.Equal(expected, result);
    }

    /// <summary>
    /// Positions count from zero, and a missing part is reported at the end of the text: "A |" has
    /// three characters, hence position 3.
    /// </summary>
    [Theory]
    [InlineData("A |", "Expected filter name at position 3.")]
    [InlineData("(A", "Missing ')' at position 2.")]
    [InlineData("A)", "Unexpected token at position 1.")]
    [InlineData("A B", "Unexpected token at position 2.")]
    [InlineData("_A", "Filter token cannot start or end with '_': '_A'.")]
    [InlineData("A_", "Filter token cannot start or end with '_': 'A_'.")]
    public void Wrong_forms_are_told(string expression, string error)
    {
        Assert.False(OfferFilterExpression.TryValidateSyntax(expression, out var found));
        Assert.Equal(error, found);
        // Syntax is checked without the registry, so unknown names pass, and so does an empty
        // value between two underscores.
        Assert.True(OfferFilterExpression.TryValidateSyntax("A__1 | ( B&C )", out _));
    }

    /// <summary>
    /// A true left side does not hide an error on the right, as "Yes | Lost" shows. With two
    /// errors, the one further left is told.
    /// </summary>
    [Theory]
    [InlineData("Yes | Lost", "Unknown offer filter 'Lost'.")]
    [InlineData("Level", "Offer filter 'Level' expects 1 parameters, but received 0.")]
    [InlineData("Level_1.5", "Offer filter 'Level' cannot parse parameter 1 as Int32.")]
    [InlineData("Mix_x_a | Lost", "Offer filter 'Mix' cannot parse parameter 1 as Single.")]
    public void A_wrong_filter_fails_the_whole_condition(string expression, string error)
    {
        Assert.False(OfferFilterExpression.TryEvaluate(expression, _filters, Request(0), out var result, out var found));
        Assert.Equal((false, error), (result, found));
    }

    [Fact]
    public void A_faulty_condition_is_logged_once_and_keeps_the_offer_away()
    {
        using var stage = new OfferStage(OfferStage.Offer("Pack", change: offer => offer.customFilter = "Lost"));
        stage.Host.Expect("Offer 'Pack' filter failed. Unknown offer filter 'Lost'.");
        stage.Start();
        var pack = stage.Ensure("Pack");
        Assert.False(stage.Offers.CanShowOffer(pack.InstanceId, OfferShowMode.Manual));
        // A log entry for each question would make three in all, instead of the two counted below.
        Assert.False(stage.Offers.CanShowOffer(pack.InstanceId, OfferShowMode.Manual));

        // Once for the offer that could have been, and once for the one that is.
        Assert.Equal(2, stage.Host.Log.Count(entry => entry.Text.Contains("filter failed")));
    }

    /// <summary>
    /// Both ends belong to the range, and a maximum of 0 means no upper limit, so level 500 passes.
    /// </summary>
    [Theory]
    [InlineData(5, 10, 4, false)]
    [InlineData(5, 10, 10, true)]
    [InlineData(5, 10, 11, false)]
    [InlineData(5, 0, 500, true)]
    public void An_offer_has_its_levels(int min, int max, int level, bool expected)
    {
        using var stage = new OfferStage(OfferStage.Offer("Pack", change: offer => (offer.minLevelFilter, offer.maxLevelFilter) = (min, max))).Start();
        stage.Game.Project.CurrentLevelIndex = level;
        // Ensure makes the instance whatever the level; it is CanShowOffer that applies the range.
        Assert.Equal(expected, stage.Offers.CanShowOffer(stage.Ensure("Pack").InstanceId, OfferShowMode.Manual));
    }

    /// <summary>
    /// Only the level matters to the filters registered above; the other values just fill the
    /// request.
    /// </summary>
    private static OfferFilterRequest Request(int level) =>
        new(new OfferConfigData(), new OfferInstanceStateData("a", "a", null), new EmptyOfferContext(), level, OfferShowMode.Manual);
}
