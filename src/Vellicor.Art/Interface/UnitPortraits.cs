namespace Vellicor.Art;

/// <summary>Portraits by the lower-case names of units, as the interface asks for them.</summary>
static class UnitPortraits
{
    static readonly Dictionary<string, string> names = new(
        from table in new[] { HeroLooks.Table, MonsterLooks.Table }
        from name in TextTable.Parse(table).Keys
        select KeyValuePair.Create(name, name), StringComparer.OrdinalIgnoreCase);

    public static Picture? Find(string name) => names.TryGetValue(name, out string? unit) ? PictureBook.Find($"Portrait/{unit}") : null;
}
