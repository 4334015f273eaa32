using System.Diagnostics;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vellicor.Protocol;

/// <summary>
/// Writes records as JSON and reads them. All code must use this class, because it tolerates data of other versions: a value that is missing, null or
/// unreadable keeps its default, and the rest of the record is still read. <see cref="JsonFormat"/> decides which members a record has in JSON.
/// </summary>
public static class Json
{
    public static string Write<T>(T value) => JsonSerializer.Serialize(value, JsonFormat.Options);

    /// <exception cref="JsonException">The text is no JSON, or a value of another kind than T, such as a list instead of a record.</exception>
    public static T Read<T>(string text)
    {
        using JsonDocument document = JsonDocument.Parse(text, JsonFormat.DocumentOptions);
        return (T)Read(document.RootElement, JsonFormat.Options.GetTypeInfo(typeof(T)), typeof(T).Name);
    }

    /// <param name="path">Names the value in log messages, such as "SaveDataClass.mailList[]".</param>
    static object Read(JsonElement element, JsonTypeInfo type, string path) => type.Kind switch
    {
        JsonTypeInfoKind.Object => ReadRecord(element, type, path),
        JsonTypeInfoKind.Enumerable => ReadList(element, type, path),
        _ => element.Deserialize(type) ?? throw CreateException(element, path),
    };

    static object ReadRecord(JsonElement element, JsonTypeInfo type, string path)
    {
        if (element.ValueKind != JsonValueKind.Object)
            throw CreateException(element, path);

        object record = CreateDefault(type);
        foreach (JsonPropertyInfo member in type.Properties)
        {
            if (!TryFind(element, member.Name, out JsonElement value))
                continue;
            if (value.ValueKind == JsonValueKind.Null && member.IsSetNullable)
                member.Set!(record, null);
            else if (TryRead(value, member.PropertyType, $"{path}.{member.Name}") is { } memberValue)
                member.Set!(record, RemoveUnwantedNulls(memberValue, member));
        }
        return record;
    }

    /// <summary>Finds a member of a JSON object by its name.</summary>
    /// <exception cref="JsonException">Any name in the object contains half a character, such as "\ud800".</exception>
    internal static bool TryFind(JsonElement jsonObject, string name, out JsonElement value)
    {
        try
        {
            return jsonObject.TryGetProperty(name, out value);
        }
        catch (InvalidOperationException exception)
        {
            throw new JsonException(exception.Message, exception);
        }
    }

    /// <summary>
    /// Removes null elements from an array of records, unless the member's type allows them, as for equipment slots that are empty.
    /// </summary>
    static object RemoveUnwantedNulls(object value, JsonPropertyInfo member)
    {
        if (value is not object?[] elements)
            return value;
        bool hasUnwantedNulls = elements.Contains(null) && !AllowsNullElements(member);
        if (!hasUnwantedNulls)
            return value;

        object[] remainingElements = [.. elements.OfType<object>()];
        Type elementType = elements.GetType().GetElementType()!;
        Array result = Array.CreateInstance(elementType, remainingElements.Length);
        remainingElements.CopyTo(result, 0);
        return result;
    }

    static bool AllowsNullElements(JsonPropertyInfo member)
    {
        if (member.AttributeProvider is not FieldInfo field)
            return false;
        NullabilityInfo? elementType = new NullabilityInfoContext().Create(field).ElementType;
        return elementType?.ReadState == NullabilityState.Nullable;
    }

    /// <summary>Reads an array or a list. An unreadable element is replaced by a default one, so that all others keep their index.</summary>
    static object ReadList(JsonElement element, JsonTypeInfo type, string path)
    {
        if (element.ValueKind != JsonValueKind.Array)
            throw CreateException(element, path);

        Type elementType = type.ElementType!;
        JsonTypeInfo elementTypeInfo = JsonFormat.Options.GetTypeInfo(elementType);
        bool canHaveEmptySlots = type.Type.IsArray && elementTypeInfo.Kind == JsonTypeInfoKind.Object;
        Array elements = Array.CreateInstance(elementType, element.GetArrayLength());
        int index = 0;
        foreach (JsonElement value in element.EnumerateArray())
        {
            bool isEmptySlot = canHaveEmptySlots && value.ValueKind == JsonValueKind.Null;
            if (!isEmptySlot)
                elements.SetValue(TryRead(value, elementType, $"{path}[]") ?? CreateDefault(elementTypeInfo), index);
            index++;
        }
        return type.Type.IsArray ? elements : CreateList(type.Type, elements);
    }

    /// <summary>Creates a list by the constructor that copies the elements of another collection.</summary>
    static object CreateList(Type listType, Array elements)
    {
        object[] constructorArguments = [elements];
        return Activator.CreateInstance(listType, constructorArguments)!;
    }

    /// <summary>Reads a value. If that is impossible, writes a message to the log and returns null.</summary>
    static object? TryRead(JsonElement element, Type type, string path)
    {
        try
        {
            return Read(element, JsonFormat.Options.GetTypeInfo(type), path);
        }
        catch (JsonException)
        {
            Trace.TraceWarning($"{path}: a value of kind {element.ValueKind} can't be read; the default stays.");
            return null;
        }
    }

    /// <summary>Creates an empty value of a type: an empty text for a string, an empty array for an array, and otherwise a new object.</summary>
    static object CreateDefault(JsonTypeInfo type)
    {
        if (type.Type == typeof(string))
            return "";
        if (type.Type.IsArray)
            return Array.CreateInstance(type.ElementType!, 0);
        return type.CreateObject?.Invoke() ?? Activator.CreateInstance(type.Type)!;
    }

    static JsonException CreateException(JsonElement element, string path) => new($"{path} can't be read from a value of kind {element.ValueKind}.");
}
