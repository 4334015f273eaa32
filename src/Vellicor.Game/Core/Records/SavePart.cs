using System.Globalization;

namespace Vellicor.Game;

/// <summary>Reads parts of a save, also those that older versions of the game have written or that are damaged.</summary>
public static class SavePart
{
    /// <summary>
    /// Pairs the objects of the game with their saved records by their index. Objects without a record, and records without an object, are left out.
    /// </summary>
    /// <param name="data">The JSON text of a list of records. An empty text gives no pairs.</param>
    /// <exception cref="System.Text.Json.JsonException">The text isn't a JSON list.</exception>
    public static IEnumerable<(TModel Own, TRecord Saved)> PairWithSavedRecords<TModel, TRecord>(string? data, IEnumerable<TModel> own) where TRecord : class =>
        string.IsNullOrEmpty(data) ? [] : own.Zip(Json.Read<TRecord[]>(data)).Where(pair => pair.Second is not null);

    /// <summary>Returns a stored time as it is, or an empty text when it can't be read.</summary>
    public static string GetValidTime(string? time)
    {
        if (string.IsNullOrEmpty(time))
            return "";
        bool isValid = DateTime.TryParseExact(time, Protocol.ExtensionMethods.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);
        if (isValid)
            return time;

        Log.Warning($"The save contains \"{time}\" in place of a time. It is ignored.");
        return "";
    }
}
