using System.Collections;
using System.Diagnostics;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vellicor.Protocol;

/// <summary>
/// The one way from records to JSON and back. A record's members are its public fields, the base's first; a model that
/// extends its record is written as the record. Reading is tolerant: what is missing, null or unreadable keeps its default.
/// </summary>
public static class Json
{
    public static string Write<T>(T value) => JsonSerializer.Serialize(value, JsonForm.Options);

    /// <exception cref="JsonException">The text is no JSON, or of another kind than T at its top.</exception>
    public static T Read<T>(string text)
    {
        using JsonDocument document = JsonDocument.Parse(text, JsonForm.Leniency);
        return (T)Read(document.RootElement, JsonForm.Options.GetTypeInfo(typeof(T)), typeof(T).Name);
    }

    static object Read(JsonElement element, JsonTypeInfo type, string place) => type.Kind switch
    {
        JsonTypeInfoKind.Object => ReadRecord(element, type, place),
        JsonTypeInfoKind.Enumerable => ReadRows(element, type, place),
        _ => element.Deserialize(type) ?? throw Unreadable(element, place),
    };

    static object ReadRecord(JsonElement element, JsonTypeInfo type, string place)
    {
        if (element.ValueKind != JsonValueKind.Object)
            throw Unreadable(element, place);
        object record = New(type);
        foreach (JsonPropertyInfo member in type.Properties)
        {
            if (!TryFind(element, member.Name, out JsonElement value))
                continue;
            if (value.ValueKind == JsonValueKind.Null && member.IsSetNullable)
                member.Set!(record, null);
            else if (TryRead(value, member.PropertyType, $"{place}.{member.Name}") is { } read)
                member.Set!(record, read is object?[] rows && rows.Contains(null) && !MayHaveGaps(member) ? WithoutGaps(rows) : read);
        }
        return record;
    }

    /// <exception cref="JsonException">A name in this record has half a character, such as "\ud800".</exception>
    internal static bool TryFind(JsonElement record, string name, out JsonElement value)
    {
        try
        {
            return record.TryGetProperty(name, out value);
        }
        catch (InvalidOperationException half)
        {
            throw new JsonException(half.Message, half);
        }
    }

    /// <summary>The rows stand for places, some of which may be empty, and the record says so.</summary>
    static bool MayHaveGaps(JsonPropertyInfo member) =>
        member.AttributeProvider is FieldInfo field && new NullabilityInfoContext().Create(field).ElementType?.ReadState == NullabilityState.Nullable;

    static Array WithoutGaps(object?[] rows)
    {
        object[] there = [.. rows.OfType<object>()];
        Array kept = Array.CreateInstance(rows.GetType().GetElementType()!, there.Length);
        there.CopyTo(kept, 0);
        return kept;
    }

    /// <summary>Every row keeps its place. An array of records may have empty places; a list has a new record there.</summary>
    static object ReadRows(JsonElement element, JsonTypeInfo type, string place)
    {
        if (element.ValueKind != JsonValueKind.Array)
            throw Unreadable(element, place);
        Type rowType = type.ElementType!;
        bool mayBeEmpty = type.Type.IsArray && JsonForm.Options.GetTypeInfo(rowType).Kind == JsonTypeInfoKind.Object;
        Array rows = Array.CreateInstance(rowType, element.GetArrayLength());
        int index = 0;
        foreach (JsonElement value in element.EnumerateArray())
        {
            if (!mayBeEmpty || value.ValueKind != JsonValueKind.Null)
                rows.SetValue(TryRead(value, rowType, $"{place}[]") ?? New(JsonForm.Options.GetTypeInfo(rowType)), index);
            index++;
        }
        return type.Type.IsArray ? rows : Activator.CreateInstance(type.Type, rows)!;
    }

    /// <summary>The value, or null when it can't be read; then the log tells where.</summary>
    static object? TryRead(JsonElement element, Type type, string place)
    {
        try
        {
            return Read(element, JsonForm.Options.GetTypeInfo(type), place);
        }
        catch (JsonException)
        {
            Trace.TraceWarning($"{place}: a value of kind {element.ValueKind} can't be read; the default stays.");
            return null;
        }
    }

    static object New(JsonTypeInfo type) =>
        type.Type == typeof(string) ? "" :
        type.Type.IsArray ? Array.CreateInstance(type.ElementType!, 0) :
        type.CreateObject?.Invoke() ?? Activator.CreateInstance(type.Type)!;

    static JsonException Unreadable(JsonElement element, string place) => new($"{place} can't be read from a value of kind {element.ValueKind}.");
}
