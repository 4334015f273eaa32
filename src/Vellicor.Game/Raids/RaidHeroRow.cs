namespace Vellicor.Game;

/// <summary>A row with a hero whom the player can select for a raid, and a switch. The player can touch the whole row as well as the switch.</summary>
public sealed class RaidHeroRow : Component
{
    public const float Pitch = 136f;
    const float Width = WindowSize.RowWidth;

    // Assigned by Build.
    Toggle toggle = null!;

    public Hero Hero { get; private set; } = null!;

    public bool IsSelected { get => toggle.IsOn; set => toggle.IsOn = value; }

    /// <param name="onSelectionChanged">Called with the row when the player has selected or deselected the hero.</param>
    internal static RaidHeroRow Build(SceneObject list, Hero hero, bool isSelected, Action<RaidHeroRow> onSelectionChanged)
    {
        const float toggleLeft = Width - 108f, toggleTop = 42f;

        var box = new Rect(0f, 0f, Width, HeroCard.Height);
        Panel panel = Kit.Panel(list, "hero", box);
        panel.CanBeCulled = true;
        RaidHeroRow row = panel.Object.AddComponent<RaidHeroRow>();
        Kit.NineSlice(panel.Object, box, "row");
        HeroCard.Build(panel.Object).Init(hero);
        row.Hero = hero;
        row.toggle = Kit.Toggle(panel.Object, toggleLeft, toggleTop, _ => onSelectionChanged(row));
        row.IsSelected = isSelected;
        panel.Object.AddComponent<Button>().Clicked = () =>
        {
            row.IsSelected = !row.IsSelected;
            onSelectionChanged(row);    // The switch itself reports only touches of the player.
        };
        return row;
    }
}
