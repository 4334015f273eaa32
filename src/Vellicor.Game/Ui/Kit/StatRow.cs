namespace Vellicor.Game;

/// <summary>A row with the name of a value on the left, and the value on the right.</summary>
public sealed class StatRow : Component
{
    public const float Height = 48f;

    public Label Name { get; private set; } = null!;    // assigned by Build
    public Label Value { get; private set; } = null!;

    /// <param name="name">The Korean text, which the method translates.</param>
    /// <param name="value">Shown as it is.</param>
    internal static StatRow Build(SceneObject parent, Rect box, string name, string value)
    {
        ListRow row = Kit.Row(parent, box, background: "well");
        StatRow stat = row.Object.AddComponent<StatRow>();
        stat.Name = row.AddTitle(name.Length == 0 ? "" : Locale.Text(name));
        stat.Name.Style = Theme.ValueName;
        stat.Value = row.AddValue(value);
        return stat;
    }
}

public static partial class Kit
{
    /// <param name="name">The Korean text, which the method translates.</param>
    /// <param name="value">Shown as it is.</param>
    public static StatRow Stat(SceneObject parent, Rect box, string name, string value) => StatRow.Build(parent, box, name, value);
}
