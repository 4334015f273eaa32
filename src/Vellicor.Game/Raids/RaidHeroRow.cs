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

    /// <param name="selectionChanged">Called with the row when the player has selected or deselected the hero.</param>
    internal static RaidHeroRow Build(SceneObject list, Hero hero, bool isSelected, Action<RaidHeroRow> selectionChanged)
    {
        const float toggleLeft = Width - 108f, toggleTop = 42f;

        var box = new Rect(0f, 0f, Width, HeroCard.Height);
        Panel panel = Kit.Panel(list, "hero", box);
        panel.CanBeCulled = true;
        RaidHeroRow row = panel.Object.AddComponent<RaidHeroRow>();
        Kit.NineSlice(panel.Object, box, "row");
        HeroCard.Build(panel.Object).Init(hero);
        row.Hero = hero;
        panel.Object.AddComponent<Button>().Clicked = SwitchSelection;
        Action<bool> movedByPlayer = _ => selectionChanged(row);
        row.toggle = Kit.Toggle(panel.Object, toggleLeft, toggleTop, movedByPlayer);
        row.IsSelected = isSelected;
        return row;

        void SwitchSelection()
        {
            // This only moves the switch. The switch itself calls movedByPlayer only when the player touches it.
            row.IsSelected = !row.IsSelected;
            selectionChanged(row);
        }
    }
}
