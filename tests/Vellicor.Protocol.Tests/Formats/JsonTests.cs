/*
 * Checks how Json.Write and Json.Read treat fields, numbers, enumerations, nulls and damaged
 * input. The tests for writing compare the text to the letter; those for reading turn a JSON text
 * into a value or a Record and look at what came of it. Record, its base class and Row provide the
 * members, and their initial values are the defaults that a bad member has to leave in place.
 * WarningRecorder listens to Trace while a text is read, and gathers the paths of the values that
 * were given up.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vellicor.Protocol.Tests;

public class JsonTests
{
    /// <summary>
    /// It differs from zero, so that a row with its defaults can be told from a number that was
    /// merely zeroed.
    /// </summary>
    const long DefaultAmount = 5;

    public class Row
    {
        public eAssetType kind = eAssetType.Gold;
        public long amount = DefaultAmount;
    }

    /// <summary>A record with members of every kind. Their order and their defaults are a part of the tests.</summary>
    public class Record : BaseRecord
    {
        public long big;
        public eAssetType asset;
        public float ratio;
        /// <summary>
        /// The default is a text although null is allowed. So a null that was read can be told from
        /// a default that was kept.
        /// </summary>
        public string? note = "none";
        public Row?[] slots = [null, new Row()];
        /// <summary>
        /// Unlike in the slots, the elements can't be null here, so a null in the text is dropped
        /// instead of stored.
        /// </summary>
        public Row[]? array;
        public List<Row> list = [];
        public long[] amounts = [1, 2];
        public decimal price;
        /// <summary>
        /// Neither written nor read: a 1 in the text has to leave the 9 alone.
        /// </summary>
        [JsonIgnore] public int ignored = 9;
        /// <summary>
        /// A property without JsonInclude, so it must not show up in the written text.
        /// </summary>
        public int Property => 3;
    }

    /// <summary>Stands below the record that extends it, because the order in the file must not decide the order of the members.</summary>
    public class BaseRecord
    {
        public int first = 1;
        public string name = "";
    }

    public class RecordWithProperty
    {
        public string neverNull = "";
        /// <summary>
        /// The attribute alone makes the difference to the next property, which is just as public
        /// and has a setter too.
        /// </summary>
        [JsonInclude] public int Included { get; set; } = 1;
        public int Property { get; set; } = 2;
    }

    [Fact]
    public void A_property_is_only_written_if_its_attribute_says_so()
    {
        var record = new RecordWithProperty { Included = 1, Property = 2 };

        Assert.Equal("""{"neverNull":"","Included":1}""", Json.Write(record));
    }

    /// <summary>A null that shouldn't be there is no reason to lose a whole save.</summary>
    [Fact]
    public void A_null_is_written_even_in_a_field_that_should_never_be_null()
    {
        var record = new RecordWithProperty { neverNull = null! };

        Assert.Equal("""{"neverNull":null,"Included":1}""", Json.Write(record));
    }

    [Fact]
    public void Fields_are_written_in_the_order_of_their_declaration_with_the_base_class_first()
    {
        // The value of big is 2^53 + 1, the first whole number that a double can't hold, and
        // therefore expected in quotes. The price must keep its last zero.
        var record = new Record
        {
            name = "기사 <a&b> 'x'",
            big = 9_007_199_254_740_993,
            asset = eAssetType.IslandTicket,
            ratio = 0.1f,
            price = 1.10m,
            note = null,
        };

        // A raw text can't begin or end with a quote right beside its delimiters, hence the blanks
        // around each field. The ignored field and the property are missing on purpose.
        string[] writtenFields =
        [
            """ "first":1 """,    // This one and the next belong to the base class.
            """ "name":"기사 <a&b> 'x'" """,
            """ "big":"9007199254740993" """,
            """ "asset":"IslandTicket" """,
            """ "ratio":0.1 """,
            """ "note":null """,
            """ "slots":[null,{"kind":"Gold","amount":5}] """,
            """ "array":null """,
            """ "list":[] """,
            """ "amounts":[1,2] """,
            """ "price":1.10 """,
        ];
        string expectedText = string.Join(',', writtenFields.Select(field => field.Trim()));
        // The doubled braces stand for the braces of the object, and the inner pair inserts the
        // text.
        Assert.Equal($"{{{expectedText}}}", Json.Write(record));
    }

    /// <summary>
    /// 2^53 still fits a double, and its neighbour beyond does not. long.MaxValue is 2^63 - 1 and
    /// would be rounded up to 2^63, but long.MinValue is exactly -2^63 and so needs no quotes.
    /// </summary>
    [Theory]
    [InlineData(9_007_199_254_740_992, "9007199254740992")]
    [InlineData(-9_007_199_254_740_993, "\"-9007199254740993\"")]
    [InlineData(long.MaxValue, "\"9223372036854775807\"")]
    [InlineData(long.MinValue, "-9223372036854775808")]
    public void An_integer_that_a_double_can_not_store_exactly_is_written_as_text(long value, string expectedText)
    {
        Assert.Equal(expectedText, Json.Write(value));
        Assert.Equal(value, Json.Read<long>(expectedText));
    }

    /// <summary>Prices have decimals. Attributes can't contain such numbers, so that they stand here as texts.</summary>
    [Theory]
    [InlineData("1.10", "1.10")]
    [InlineData("1.2345678901234567891", "\"1.2345678901234567891\"")]
    [InlineData("79228162514264337593543950335", "\"79228162514264337593543950335\"")]
    public void A_decimal_number_that_a_double_can_not_store_exactly_is_written_as_text(string number, string expectedText)
    {
        // The invariant culture makes the point the decimal separator on any machine. The second
        // case has 20 digits, more than the 17 at most that a double can tell apart.
        decimal value = decimal.Parse(number, CultureInfo.InvariantCulture);

        Assert.Equal(expectedText, Json.Write(value));
        // Decimals are equal whatever their trailing zeros, so it is the comparison of the texts
        // above that guards the zero of 1.10.
        Assert.Equal(value, Json.Read<decimal>(expectedText));
    }

    /// <summary>
    /// A value read on its own throws, whereas an unreadable member of a record just keeps its
    /// default.
    /// </summary>
    [Fact]
    public void A_text_that_is_no_number_cant_be_read_as_a_price() => Assert.Throws<JsonException>(() => Json.Read<decimal>("\"much\""));

    /// <summary>
    /// A number needs no name to be accepted: 4711 is taken over as it is. An unknown name has no
    /// such way out.
    /// </summary>
    [Theory]
    [InlineData("3", eAssetType.RebirthPoint)]
    [InlineData("\"RebirthPoint\"", eAssetType.RebirthPoint)]
    [InlineData("4711", (eAssetType)4711)]
    public void An_enumeration_is_read_from_its_name_or_number(string text, eAssetType expectedValue) =>
        Assert.Equal(expectedValue, Json.Read<eAssetType>(text));

    [Fact]
    public void An_enumeration_value_without_a_name_is_written_as_a_number() => Assert.Equal("4711", Json.Write((eAssetType)4711));

    [Fact]
    public void A_value_that_is_missing_or_unreadable_keeps_its_default_and_all_others_are_read()
    {
        // The unknown member holds an object with an array, so the reader has to skip the whole of
        // it to find its place again.
        Record record = Json.Read<Record>("""
            { "first": null, "name": 7, "asset": "NoSuchAsset", "ratio": "abc", "note": null, "big": "12", "ignored": 1, "later": { "x": [1] } }
            """);

        // A fresh record supplies the expected values, so the test still holds when a default is
        // changed.
        var defaults = new Record();
        Assert.Equal(defaults.first, record.first);
        Assert.Equal(defaults.name, record.name);
        Assert.Equal(defaults.asset, record.asset);
        Assert.Equal(defaults.ratio, record.ratio);
        Assert.Equal(defaults.ignored, record.ignored);
        Assert.Null(record.note);        // may be null
        Assert.Equal(12, record.big);    // A number may be a text.
    }

    /// <summary>The type of the slots allows empty ones.</summary>
    [Fact]
    public void An_unreadable_element_leaves_its_slot_empty()
    {
        Record record = Json.Read<Record>("""{ "slots": [{ "amount": 1 }, null, "bad"] }""");

        Assert.Equal([1, null, DefaultAmount], record.slots.Select(row => row?.amount));
    }

    [Fact]
    public void An_empty_element_of_an_array_that_cant_have_any_is_left_out()
    {
        // The elements behind the gap move up: three in the text become two in the array.
        Record record = Json.Read<Record>("""{ "array": [{ "amount": 1 }, null, { "amount": 4 }] }""");

        Assert.Equal([1, 4], record.array!.Select(row => row.amount));
    }

    [Fact]
    public void An_unreadable_element_of_a_list_has_the_default_values()
    {
        // A list keeps its length: the null and the 17 each become a fresh row. In the second
        // element only the amount is bad, so that row falls back on the default of its field.
        Record record = Json.Read<Record>("""{ "list": [{ "amount": 1 }, { "amount": "x" }, null, 17, { "amount": 4 }] }""");

        Assert.Equal([1, DefaultAmount, DefaultAmount, DefaultAmount, 4], record.list.Select(row => row.amount));
    }

    [Fact]
    public void An_unreadable_number_in_an_array_becomes_zero()
    {
        // 8.5 is no whole number and counts as unreadable. The initial 1 and 2 are replaced, not
        // used as defaults for the elements.
        Record record = Json.Read<Record>("""{ "amounts": [7, "x", 8.5] }""");

        Assert.Equal([7, 0, 0], record.amounts);
    }

    /// <summary>An empty slot is no mistake, and neither is a value that only a later version knows.</summary>
    [Fact]
    public void A_warning_names_each_value_that_couldnt_be_read()
    {
        using var warnings = new WarningRecorder();

        Json.Read<Record>("""
            {
              "later": 1, "first": null, "name": 7, "asset": "NoSuchAsset", "ratio": "abc",
              "slots": [null, "bad"], "list": [{ "amount": "x" }, 17], "amounts": [8.5]
            }
            """);

        // A path starts with the type, and [] stands for an element without its index. The order
        // is that of the text. A bad amount is named below its row, but the 17 is itself the bad
        // element.
        string[] unreadableValues =
        [
            "Record.first", "Record.name", "Record.asset", "Record.ratio",
            "Record.slots[]", "Record.list[].amount", "Record.list[]", "Record.amounts[]",
        ];
        Assert.Equal(unreadableValues, warnings.Paths);
    }

    /// <summary>
    /// Null and an empty array are valid JSON, but no object. The fifth text breaks off after a
    /// readable member, and the last has half a surrogate pair in a name. ThrowsAny is needed
    /// because the JSON reader may throw a type derived from JsonException.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("save")]
    [InlineData("null")]
    [InlineData("[]")]
    [InlineData("""{"first":1""")]
    [InlineData("""{"first":1,"\ud800":2}""")]
    public void A_text_that_is_no_record_is_refused(string text) => Assert.ThrowsAny<JsonException>(() => Json.Read<Record>(text));

    /// <summary>Collects the paths of the values of which this test's thread warns.</summary>
    sealed class WarningRecorder : TraceListener
    {
        /// <summary>
        /// Listeners are shared by the whole process, and other tests may run at the same time. The
        /// recorder must therefore be created on the thread that does the reading.
        /// </summary>
        readonly int threadOfTest = Environment.CurrentManagedThreadId;

        public WarningRecorder() => Trace.Listeners.Add(this);

        public List<string> Paths { get; } = [];

        public override void TraceEvent(TraceEventCache? cache, string source, TraceEventType type, int id, string? message)
        {
            // The path is what stands before the first colon of the message.
            if (Environment.CurrentManagedThreadId == threadOfTest)
                Paths.Add(message!.Split(':')[0]);
        }

        /// <summary>
        /// TraceListener demands these two, but warnings arrive through TraceEvent.
        /// </summary>
        public override void Write(string? message) { }
        public override void WriteLine(string? message) { }

        protected override void Dispose(bool disposing)
        {
            // Without this the shared list would keep the recorder, and warnings of later tests
            // would still reach it.
            Trace.Listeners.Remove(this);
            base.Dispose(disposing);
        }
    }
}
