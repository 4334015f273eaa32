using System.Globalization;

namespace Vellicor.Game;

/// <summary>Reads what older clients, or damaged files, left in a part of the save.</summary>
public static class SavePart
{
    /// <summary>The stored rows beside the model's own, place by place. What either side lacks is left out; an empty part has no rows.</summary>
    /// <exception cref="System.Text.Json.JsonException">The part is no list.</exception>
    public static IEnumerable<(TModel Own, TRecord Saved)> Rows<TModel, TRecord>(string? data, IEnumerable<TModel> own) where TRecord : class =>
        string.IsNullOrEmpty(data) ? [] : own.Zip(Json.Read<TRecord[]>(data)).Where(row => row.Second is not null);

    /// <summary>A stored time; one that can't be read counts as none.</summary>
    public static string Time(string? time)
    {
        if (string.IsNullOrEmpty(time)
            || DateTime.TryParseExact(time, Protocol.ExtensionMethods.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out _))
            return time ?? "";
        Log.Warning($"The save holds \"{time}\" where a time belongs; it counts as none.");
        return "";
    }
}
