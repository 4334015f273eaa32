/*
 * Builds a row that pairs a hero's card with a switch, whose state is the row's only record of the
 * selection; touches on the row and on the switch both end in the ticked callback.
 */
namespace Vellicor.Game;

/// <summary>A hero who can go into the raid, with a switch. A touch anywhere on the row moves it.</summary>
public sealed class RaidBattleSelectHeroItem : Component
{
    public const float Pitch = 136f;
    const float Width = WindowSize.RowWidth;

    Toggle toggle = null!;    // bound by Build

    public UserCharacterInfo Hero { get; private set; } = null!;

    public bool IsSelected { get => toggle.IsOn; set => toggle.IsOn = value; }

    internal static RaidBattleSelectHeroItem Build(SceneObject list, UserCharacterInfo hero, bool isSelected, Action<RaidBattleSelectHeroItem> ticked)
    {
        Panel panel = Kit.Panel(list, "hero", new Rect(0f, 0f, Width, HeroCard.Height));
        panel.CanBeCulled = true;
        RaidBattleSelectHeroItem row = panel.Object.AddComponent<RaidBattleSelectHeroItem>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, HeroCard.Height), "row");
        HeroCard.Build(panel.Object).Init(hero);
        row.Hero = hero;
        // The handler reads the toggle only when touched, so it can be set up before the toggle
        // exists.
        panel.Object.AddComponent<Button>().Clicked = () =>
        {
            row.IsSelected = !row.IsSelected;
            ticked(row);
        };
        row.toggle = Kit.Toggle(panel.Object, Width - 108f, 42f, _ => ticked(row));
        // Has to follow the creation of the toggle, because IsSelected writes straight to it.
        row.IsSelected = isSelected;
        return row;
    }
}
