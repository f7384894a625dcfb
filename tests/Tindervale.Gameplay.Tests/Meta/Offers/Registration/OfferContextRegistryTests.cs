/*
 * Checks how OfferContextRegistry writes contexts into envelopes, reads them back, compares them
 * and refuses types it cannot save. The constructor registers Gift at version 2, and the envelopes
 * in the tests are measured against that. xUnit builds a new instance for each case, so a
 * registration never leaks into another one.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Offers.Registration;

public sealed class OfferContextRegistryTests
{
    /// <summary>
    /// Accepts any pair; it fills the comparer's place where Register is expected to fail for
    /// another reason.
    /// </summary>
    private static readonly IOfferContextComparer s_any = new DelegateOfferContextComparer<OfferContext>(static (_, _) => true);

    private readonly OfferContextRegistry _contexts = new();

    /// <summary>
    /// Equality looks at Size alone, so Names may differ. The null leaves Gift without migrators,
    /// which the version 1 case below depends on.
    /// </summary>
    public OfferContextRegistryTests() => _contexts.Register<Gift>(
        "Gift", 2, new DelegateOfferContextComparer<Gift>((a, b) => a.Size == b.Size), null);

    [Fact]
    public void A_context_comes_back_as_it_was()
    {
        // The second name looks like a date on purpose: it must come back as the same text and not
        // be turned into a date on the way.
        var saved = _contexts.Serialize(new Gift { Size = 3, Names = ["a", "2026-05-01"] });
        Assert.Equal(("Gift", 2), (saved.ContextType, saved.ContextVersion));
        // The type name is matched without regard to case, so "GIFT" finds "Gift".
        Assert.True(_contexts.TryResolve(new OfferContextEnvelopeData("GIFT", 2, saved.Payload), out var context, out _));
        Assert.Equal(["a", "2026-05-01"], Assert.IsType<Gift>(context).Names);
        Assert.Empty(_contexts.Serialize(new EmptyOfferContext()).Payload);
    }

    /// <summary>
    /// Version 3 is above the registered 2 and version 1 would need a migrator. The last two rows
    /// have the right version but a Size that is no number or does not fit an int; their messages
    /// go on with further details, hence the comparison by beginning.
    /// </summary>
    [Theory]
    [InlineData("Lost", 1, "{}", "Offer context type is not registered: 'Lost'.")]
    [InlineData("Gift", 3, "{}", "Saved context version 3 is newer than registered version 2 for type 'Gift'.")]
    [InlineData("Gift", 1, "{}", "No migrator is registered for context type 'Gift' from version 1 to 2.")]
    [InlineData("Gift", 2, """{"Size":"big"}""", "Offer context JSON is invalid for type 'Gift'. ")]
    [InlineData("Gift", 2, """{"Size":99999999999999}""", "Offer context JSON is invalid for type 'Gift'. ")]
    public void What_cannot_be_read_is_told(string type, int version, string payload, string error)
    {
        var saved = new OfferContextEnvelopeData(type, version, JObject.Parse(payload));
        Assert.False(_contexts.TryResolve(saved, out _, out var found));
        Assert.StartsWith(error, found);
        // A failed read leaves the envelope as it was, so its version and payload are not lost.
        Assert.Equal((version, payload), (saved.ContextVersion, saved.Payload.ToString(Newtonsoft.Json.Formatting.None)));
    }

    [Fact]
    public void Contexts_are_compared_by_their_own_rule()
    {
        var (three, four) = (_contexts.Serialize(new Gift { Size = 3 }), _contexts.Serialize(new Gift { Size = 4 }));
        var (empty, lost) = (_contexts.Serialize(new EmptyOfferContext()), new OfferContextEnvelopeData("Lost", 1, null));
        Assert.True(_contexts.AreEqual(three, _contexts.Serialize(new Gift { Size = 3, Names = ["other"] }), out var areEqual, out _) && areEqual);
        Assert.True(_contexts.AreEqual(three, four, out areEqual, out _) && !areEqual);
        // The return value tells whether a comparison was possible, areEqual its outcome.
        // Different types are simply unequal, even if one is unknown, but two "Lost" envelopes
        // would need the comparer of a type that is not registered.
        Assert.True(_contexts.AreEqual(empty, lost, out areEqual, out _) && !areEqual);
        Assert.False(_contexts.AreEqual(lost, lost, out areEqual, out _));
        Assert.False(areEqual);
    }

    /// <summary>
    /// "empty" is taken although the constructor adds just Gift, so the registry brings that name
    /// along. The rows then cover a runtime type registered twice, a type that is no context, and
    /// one holding engine objects.
    /// </summary>
    [Theory]
    [InlineData("empty", typeof(Other), "Offer context type is already registered: empty.")]
    [InlineData("New", typeof(Gift), "Offer runtime context type is already registered: Tindervale.Gameplay.Tests.Meta.Offers.Registration.OfferContextRegistryTests+Gift.")]
    [InlineData("New", typeof(string), "Offer context type must be serializable: System.String.")]
    [InlineData("New", typeof(Picture), "Offer context type cannot contain engine object fields: Tindervale.Gameplay.Tests.Meta.Offers.Registration.OfferContextRegistryTests+Picture.")]
    public void What_cannot_be_saved_cannot_be_registered(string name, Type type, string error) =>
        Assert.Equal(error, Assert.Throws<InvalidOperationException>(() => _contexts.Register(name, type, 1, s_any, null)).Message);

    private sealed class Gift : OfferContext
    {
        public int Size { get; set; }

        public List<string> Names { get; set; } = [];
    }

    private sealed class Other : OfferContext;

    private sealed class Picture : OfferContext
    {
        /// <summary>
        /// The sprites sit in an array inside a dictionary, so the check has to look through type
        /// arguments and array elements.
        /// </summary>
        public Dictionary<int, Sprite[]> Sprites { get; } = [];
    }
}
