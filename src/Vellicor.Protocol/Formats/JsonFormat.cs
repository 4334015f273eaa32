using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Vellicor.Protocol;

/// <summary>
/// How records look in JSON. Saves and servers rely on it. The members of a record are its public fields, those of base classes first. A class of the
/// game that extends a record is written without its own fields.
/// </summary>
static class JsonFormat
{
    /// <summary>
    /// Decimal numbers from this size on are always written as texts, because the test whether they fit into a double could overflow. No price of the
    /// game is as large.
    /// </summary>
    const decimal MaxNumericDecimal = 1e27m;

    public static readonly JsonDocumentOptions DocumentOptions = new() { AllowTrailingCommas = true };

    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        RespectNullableAnnotations = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Converters = { new JsonStringEnumConverter(), new ExactLongConverter(), new ExactDecimalConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { SelectMembers } },
    };

    /// <summary>Removes the members of a type that aren't written to JSON, and sorts the others in the order in which they are declared.</summary>
    static void SelectMembers(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;

        JsonPropertyInfo[] members = [.. FindMembers(type)];
        type.Properties.Clear();
        foreach (JsonPropertyInfo member in members)
        {
            AllowWritingNull(member);
            type.Properties.Add(member);
        }
    }

    /// <summary>
    /// Lets the serializer write a null even if the member is declared as never null. Otherwise it would throw an exception. Whether a member may be null
    /// is only tested when it is read.
    /// </summary>
    static void AllowWritingNull(JsonPropertyInfo member)
    {
        bool canContainNull = !member.PropertyType.IsValueType || Nullable.GetUnderlyingType(member.PropertyType) is not null;
        member.IsGetNullable = canContainNull;
    }

    /// <summary>The members that a type has in JSON, in the order in which they are declared. Those of base classes come first.</summary>
    static IEnumerable<JsonPropertyInfo> FindMembers(JsonTypeInfo type)
    {
        Type recordType = FindRecordType(type.Type);
        return from member in type.Properties
               where member.Set is not null
               let declaration = member.AttributeProvider as MemberInfo
               where declaration is not null && BelongsToRecord(recordType, declaration)
               let positionInClass = declaration.MetadataToken
               orderby GetBaseClassCount(declaration.DeclaringType!), positionInClass
               select member;
    }

    static bool BelongsToRecord(Type recordType, MemberInfo declaration)
    {
        bool isFieldOfRecord = declaration is FieldInfo && declaration.DeclaringType!.IsAssignableFrom(recordType);
        return isFieldOfRecord || declaration.IsDefined(typeof(JsonIncludeAttribute));
    }

    /// <summary>
    /// Finds the class whose fields are written to JSON. If a class of the game extends a record of this project, this is the record. Otherwise, it is the
    /// class itself.
    /// </summary>
    static Type FindRecordType(Type type)
    {
        for (Type? ancestor = type; ancestor is not null; ancestor = ancestor.BaseType)
            if (ancestor.Assembly == typeof(Json).Assembly)
                return ancestor;
        return type;
    }

    static int GetBaseClassCount(Type type) => type.BaseType is null ? 0 : GetBaseClassCount(type.BaseType) + 1;

    /// <summary>
    /// Writes large integers as texts if they would lose digits as a number: many JSON readers store every number with double precision.
    /// </summary>
    sealed class ExactLongConverter : JsonConverter<long>
    {
        public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            bool isText = reader.TokenType == JsonTokenType.String;
            bool isValid = isText ? long.TryParse(reader.GetString(), out long value) : reader.TryGetInt64(out value);
            return isValid ? value : throw new JsonException();
        }

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options)
        {
            bool isExactAsDouble = (Int128)(double)value == value;
            if (isExactAsDouble)
                writer.WriteNumberValue(value);
            else
                writer.WriteStringValue(value.ToString());
        }
    }

    /// <summary>Writes decimal numbers as texts if they would lose digits as a number, like <see cref="ExactLongConverter"/>.</summary>
    sealed class ExactDecimalConverter : JsonConverter<decimal>
    {
        public override decimal Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            bool isText = reader.TokenType == JsonTokenType.String;
            bool isValid = isText ? decimal.TryParse(reader.GetString(), out decimal value) : reader.TryGetDecimal(out value);
            return isValid ? value : throw new JsonException();
        }

        public override void Write(Utf8JsonWriter writer, decimal value, JsonSerializerOptions options)
        {
            // The second test converts the value to a double and back. For very large values this would throw an exception, so the first test
            // excludes them.
            bool isExactAsDouble = Math.Abs(value) < MaxNumericDecimal && (decimal)(double)value == value;
            if (isExactAsDouble)
                writer.WriteNumberValue(value);
            else
                writer.WriteStringValue(value.ToString());
        }
    }
}
