namespace Roveru77;

/// <summary>A record that is sent or saved as a JSON text of its own.</summary>
public interface iJsonRecord { }

public static class JsonRecord
{
    public static string ToJson<T>(this T record) where T : iJsonRecord, new() => Json.Write(record);
}
