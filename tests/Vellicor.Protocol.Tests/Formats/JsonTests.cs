using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Xunit;

namespace Vellicor.Protocol.Tests;

public class JsonTests
{
    public class Base
    {
        public int first = 1;
        public string name = "";
    }

    public class Row
    {
        public eAssetType kind = eAssetType.Gold;
        public long amount = 5;
    }

    public class Thing : Base
    {
        public long big;
        public eAssetType asset;
        public float share;
        public string? note;
        public Row?[] slots = [null, new Row()];
        public Row[]? list;
        public List<Row> rows = [];
        public long[] amounts = [1, 2];
        public decimal price;
        [JsonIgnore] public int working = 9;
        public int Computed => 3;
    }

    [Fact]
    public void Fields_are_written_in_declared_order_with_the_base_first()
    {
        var thing = new Thing { name = "기사 <a&b> 'x'", big = 9_007_199_254_740_993, asset = eAssetType.IslandTicket, share = 0.1f, price = 1.10m };
        Assert.Equal("""{"first":1,"name":"기사 <a&b> 'x'","big":"9007199254740993","asset":"IslandTicket","share":0.1,"note":null"""
            + ""","slots":[null,{"kind":"Gold","amount":5}],"list":null,"rows":[],"amounts":[1,2],"price":1.10}""", Json.Write(thing));
    }

    [Theory]
    [InlineData(9_007_199_254_740_992, "9007199254740992")]
    [InlineData(-9_007_199_254_740_993, "\"-9007199254740993\"")]
    [InlineData(long.MaxValue, "\"9223372036854775807\"")]
    [InlineData(long.MinValue, "-9223372036854775808")]
    public void A_whole_number_that_a_double_cannot_hold_is_written_as_text(long value, string text)
    {
        Assert.Equal(text, Json.Write(value));
        Assert.Equal(value, Json.Read<long>(text));
    }

    [Theory]
    [InlineData("3", eAssetType.RebirthPoint)]
    [InlineData("\"RebirthPoint\"", eAssetType.RebirthPoint)]
    [InlineData("4711", (eAssetType)4711)]
    public void An_enumeration_is_read_by_name_or_number(string text, eAssetType value) => Assert.Equal(value, Json.Read<eAssetType>(text));

    [Fact]
    public void A_value_without_a_name_is_written_as_its_number() => Assert.Equal("4711", Json.Write((eAssetType)4711));

    [Fact]
    public void What_is_missing_null_or_unreadable_keeps_its_default_and_the_rest_is_read()
    {
        using var log = new Warnings();
        Thing thing = Json.Read<Thing>("""
            {"later":{"x":[1]},"first":null,"name":7,"asset":"NoSuchAsset","share":"abc","note":null,"big":"12","working":1,
             "slots":[{"kind":2},null,"bad"],"list":[{"amount":1},null,{"amount":4}],"rows":[{"amount":1},{"amount":"x","kind":"Item"},null,17,{"amount":4}],"amounts":[7,"x",8.5]}
            """);
        Assert.Equal((1, "", eAssetType.Jewel, 0f, 12L, 9), (thing.first, thing.name, thing.asset, thing.share, thing.big, thing.working));
        Assert.Equal([eAssetType.Silver, null, eAssetType.Gold], thing.slots.Select(row => row?.kind));
        Assert.Equal([1, 4], thing.list!.Select(row => row.amount));    // whoever walks a list finds rows only
        Assert.Equal([(1, eAssetType.Gold), (5, eAssetType.Item), (5, eAssetType.Gold), (5, eAssetType.Gold), (4, eAssetType.Gold)],
            thing.rows.Select(row => (row.amount, row.kind)));
        Assert.Equal([7, 0, 0], thing.amounts);
        Assert.Equal(["Thing.first", "Thing.name", "Thing.asset", "Thing.share", "Thing.slots[]", "Thing.rows[].amount", "Thing.rows[]", "Thing.rows[]",
            "Thing.amounts[]", "Thing.amounts[]"], log.Places);
    }

    [Theory]
    [InlineData("")]
    [InlineData("save")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("""{"first":1""")]
    [InlineData("""{"first":1,"\ud800":2}""")]
    public void A_text_that_is_another_thing_altogether_is_refused(string text) => Assert.ThrowsAny<JsonException>(() => Json.Read<Thing>(text));

    /// <summary>Collects what this test's thread writes to the trace.</summary>
    sealed class Warnings : TraceListener
    {
        readonly int thread = Environment.CurrentManagedThreadId;

        public Warnings() => Trace.Listeners.Add(this);

        public List<string> Places { get; } = [];

        public override void TraceEvent(TraceEventCache? cache, string source, TraceEventType type, int id, string? message)
        {
            if (Environment.CurrentManagedThreadId == thread)
                Places.Add(message!.Split(':')[0]);
        }

        public override void Write(string? message) { }
        public override void WriteLine(string? message) { }

        protected override void Dispose(bool disposing)
        {
            Trace.Listeners.Remove(this);
            base.Dispose(disposing);
        }
    }
}
