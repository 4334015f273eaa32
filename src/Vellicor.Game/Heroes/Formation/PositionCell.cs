/*
 * Draws one cell as a button whose face holds an empty background, the hero's portrait and a
 * border. Build creates the parts once; SetHero then fills or hides the portrait, while
 * BorderOpacity changes the border independently of the hero. The job badge and the reinforce
 * label are children of the portrait, so hiding it hides them too.
 */
namespace Vellicor.Game;

/// <summary>One position of a formation, with the hero that stands there.</summary>
public sealed class PositionCell : Component
{
    public const float Size = 78f;

    Sprite flashingBorder = null!, jobIcon = null!;    // assigned by Build
    HeroIcon heroIcon = null!;
    Label reinforceLabel = null!;

    Hero? hero;

    /// <summary>The opacity of the border that flashes while the player has to choose a position, 0 to 1.</summary>
    public float BorderOpacity { set => flashingBorder.Color = Color.White.WithOpacity(value); }

    public bool IsEmpty() => hero is null;

    public void SetHero(Hero? hero)
    {
        this.hero = hero;
        heroIcon.Object.SetActive(hero is not null);
        // An emptied cell keeps the last hero's texts and job icon, hidden with the portrait until
        // the next hero overwrites them.
        if (hero is null)
            return;
        heroIcon.Init(hero);
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        reinforceLabel.Text = hero.reinforceLevel > 0 ? $"+{hero.reinforceLevel}" : "";
        heroIcon.Level = hero.level;
    }

    internal static PositionCell Build(SceneObject board, float x, float y, Action onTouched)
    {
        // The badge is 24 wide, so it ends at 75, 3 short of the cell's right edge. The reinforce
        // text ends at 48, 3 before the badge.
        const float jobBadgeX = 51f, jobBadgeY = 3f;
        var reinforceBox = new Rect(5f, 2f, 43f, 22f);
        Panel panel = Kit.Panel(board, "place", new Rect(x, y, Size, Size));
        PositionCell cell = panel.Object.AddComponent<PositionCell>();
        Button button = panel.Object.AddComponent<Button>();
        button.Face = new SceneObject("face", panel.Object);
        button.Clicked = onTouched;

        Kit.NineSlice(button.Face, panel.Box, "cell empty");
        cell.heroIcon = Kit.Hero(button.Face, 0f, 0f, Size);
        cell.reinforceLabel = Kit.Label(cell.heroIcon.Object, reinforceBox, "", Theme.Reinforce with { Size = 15f });
        cell.jobIcon = JobBadge.Build(cell.heroIcon.Object, jobBadgeX, jobBadgeY, () => cell.hero!);
        cell.flashingBorder = Kit.NineSlice(button.Face, panel.Box, "cell chosen");
        cell.BorderOpacity = 0f;
        return cell;
    }
}
