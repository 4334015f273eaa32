namespace Roveru77;

/// <summary>A record whose JSON text is sent or saved by itself.</summary>
public interface iJsonRecord { }

public static class JsonRecord
{
    public static string ToJson<T>(this T record) where T : iJsonRecord, new() => Json.Write(record);
}
