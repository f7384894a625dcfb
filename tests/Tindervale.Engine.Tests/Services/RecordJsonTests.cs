/*
 * Fixes the JSON form of records, made of public fields with the base class's first: properties
 * are left out, and what is missing when reading keeps the value of the field initialiser.
 */
using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Engine.Tests.Services;

public sealed class RecordJsonTests
{
    [Fact]
    public void A_record_is_written_without_nulls()
    {
        // A null string becomes "", a null list [], and the null inner an Inner with its defaults,
        // so its levels are [1,2]. Tuesday is written as 2.
        Assert.Equal(
            """{"name":"","speed":1.0,"day":2,"levels":[],"inner":{"name":"","speed":1.0,"day":2,"levels":[1,2]}}""",
            RecordJson.Write(new Outer { name = null, levels = null!, inner = null }));
        Assert.Equal("{}", RecordJson.Write(null));
    }

    [Fact]
    public void What_a_text_lacks_keeps_its_default_and_lists_are_replaced()
    {
        // The date-like name must stay a string, and levels must end as [7], not [1,2,7].
        var record = RecordJson.Read<Outer>("""{"unknown":[1],"Ignored":5,"name":"2026-01-02T03:04:05Z","levels":[7],"inner":{"speed":2}}""")!;
        Assert.Equal(("2026-01-02T03:04:05Z", 1f, 0), (record.name, record.speed, record.Ignored));
        Assert.Equal([7], record.levels);
        Assert.Equal((2f, DayOfWeek.Tuesday), (record.inner!.speed, record.inner.day));
    }

    [Fact]
    public void A_blank_text_is_no_record_and_a_broken_one_is_an_error()
    {
        Assert.Null(RecordJson.Read<Outer>(" \n"));
        foreach (var text in new[] { "{", "[]", "{} {}", """{"speed":"fast"}""" })
            Assert.Throws<ArgumentException>("text", () => RecordJson.Read<Outer>(text));
    }

    private class Inner
    {
        public string? name;
        public float speed = 1f;
        public DayOfWeek day = DayOfWeek.Tuesday;
        public List<int> levels = [1, 2];
    }

    private sealed class Outer : Inner
    {
        public Inner? inner;

        public int Ignored { get; set; }
    }
}
