namespace Vellicor.Art;

/// <summary>Finds the portrait of a unit by its name. Upper and lower case don't matter, because the interface writes some names in lower case.</summary>
static class UnitPortraits
{
    static readonly Dictionary<string, string> unitNames = UnitLooks.Names.ToDictionary(name => name, StringComparer.OrdinalIgnoreCase);

    public static Picture? Find(string name) => unitNames.TryGetValue(name, out string? unitName) ? PictureBook.Find($"Portrait/{unitName}") : null;
}
