namespace Vellicor.Art;

/// <summary>Finds the portraits of units whatever the case of their names, because the interface writes some of them in lower case.</summary>
static class UnitPortraits
{
    static readonly Dictionary<string, string> unitNames = UnitLooks.Names.ToDictionary(name => name, StringComparer.OrdinalIgnoreCase);

    public static Picture? Find(string name) => unitNames.TryGetValue(name, out string? unitName) ? PictureBook.Find($"Portrait/{unitName}") : null;
}
