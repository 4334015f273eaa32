/*
 * Sets how System.Text.Json maps records to JSON. The serializer runs KeepRecordFields once for
 * each type's metadata, which narrows and orders the members that take part in both reading and
 * writing. Long and decimal values go through two converters, which write a number as text if a
 * double would change it and read both forms.
 */
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Vellicor.Protocol;

/// <summary>How records look in JSON, as files and servers know them.</summary>
static class JsonForm
{
    /// <summary>
    /// Applies only where text is parsed into a JsonDocument; Options itself still rejects
    /// "[1,2,]".
    /// </summary>
    public static readonly JsonDocumentOptions Leniency = new() { AllowTrailingCommas = true };

    /// <summary>
    /// NumberHandling doesn't reach custom converters, so ExactLong and ExactDecimal accept texts
    /// themselves.
    /// </summary>
    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        RespectNullableAnnotations = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new JsonStringEnumConverter(), new ExactLong(), new ExactDecimal() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepRecordFields } },
    };

    static void KeepRecordFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        Type record = RecordOf(type.Type);
        // Keeps settable fields declared by the record or its bases, plus members marked with
        // JsonInclude. Fields that a derived model adds are thus left out. Base class members come
        // first, then metadata order within each class.
        var stored = type.Properties.Where(member => member.Set is not null)
            .Select(member => (Member: member, Field: member.AttributeProvider as MemberInfo))
            .Where(entry => entry.Field is { } field
                && (field is FieldInfo && field.DeclaringType!.IsAssignableFrom(record) || field.IsDefined(typeof(JsonIncludeAttribute))))
            .OrderBy(entry => Depth(entry.Field!.DeclaringType!)).ThenBy(entry => entry.Field!.MetadataToken)
            .Select(entry => entry.Member).ToArray();
        // The query must already be an array here, since it reads the list that is now cleared.
        type.Properties.Clear();
        foreach (JsonPropertyInfo member in stored)
        {
            // A null is written as it stands; only reading heeds the annotations.
            member.IsGetNullable = !member.PropertyType.IsValueType || Nullable.GetUnderlyingType(member.PropertyType) is not null;
            type.Properties.Add(member);
        }
    }

    /// <summary>The record that a model of the game extends, or the type itself.</summary>
    static Type RecordOf(Type type)
    {
        // Walks up from the type itself, so the most derived class of this assembly wins.
        for (Type? known = type; known is not null; known = known.BaseType)
            if (known.Assembly == typeof(Json).Assembly)
                return known;
        return type;
    }

    static int Depth(Type type) => type.BaseType is null ? 0 : Depth(type.BaseType) + 1;

    /// <summary>Readers with double precision get a whole number as text when they couldn't hold it.</summary>
    sealed class ExactLong : JsonConverter<long>
    {
        public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? long.TryParse(reader.GetString(), out long value) ? value : throw new JsonException()
                : reader.TryGetInt64(out value) ? value : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options)
        {
            // For example, 9007199254740993 becomes 9007199254740992 as a double, so it is written
            // as text. Int128 also holds 2^63, to which long.MaxValue rounds; a cast back to long
            // couldn't represent it.
            if ((Int128)(double)value == value)
                writer.WriteNumberValue(value);
            else
                writer.WriteStringValue(value.ToString());
        }
    }

    sealed class ExactDecimal : JsonConverter<decimal>
    {
        public override decimal Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? decimal.TryParse(reader.GetString(), out decimal value) ? value : throw new JsonException()
                : reader.TryGetDecimal(out value) ? value : throw new JsonException();

        /// <summary>
        /// The limit is tested first because converting a double beyond the decimal range throws an
        /// OverflowException.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, decimal value, JsonSerializerOptions options)
        {
            // The largest decimal that a double gives back is far above any price.
            if (Math.Abs(value) < 1e27m && (decimal)(double)value == value)
                writer.WriteNumberValue(value);
            else
                writer.WriteStringValue(value.ToString());
        }
    }
}
