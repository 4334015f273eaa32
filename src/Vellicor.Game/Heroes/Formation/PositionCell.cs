namespace Vellicor.Game;

/// <summary>One position of a formation, with the hero that stands there.</summary>
public sealed class PositionCell : Component
{
    public const float Size = 78f;

    /// <summary>The left edge of the icon that shows the hero's job.</summary>
    const float JobIconLeft = Size - 27f;

    Sprite activeBorder = null!, jobIcon = null!;    // assigned by Build
    HeroIcon icon = null!;
    Label reinforce = null!;

    Hero? hero;

    /// <summary>The opacity of the border that flashes while the player has to choose a position, 0 to 1.</summary>
    public float BorderOpacity { set => activeBorder.Color = Color.White.WithOpacity(value); }

    public bool IsEmpty() => hero is null;

    public void SetHero(Hero? hero)
    {
        this.hero = hero;
        icon.Object.SetActive(hero is not null);
        if (hero is null)
            return;
        icon.Init(hero);
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        reinforce.Text = hero.reinforceLevel > 0 ? $"+{hero.reinforceLevel}" : "";
        icon.Level = hero.level;
    }

    internal static PositionCell Build(SceneObject board, float x, float y, Action touched)
    {
        Panel panel = Kit.Panel(board, "place", new Rect(x, y, Size, Size));
        PositionCell cell = panel.Object.AddComponent<PositionCell>();
        Button button = panel.Object.AddComponent<Button>();
        button.Face = new SceneObject("face", panel.Object);
        button.Clicked = touched;

        Kit.NineSlice(button.Face, panel.Box, "cell empty");
        cell.icon = Kit.Hero(button.Face, 0f, 0f, Size);
        cell.reinforce = Kit.Label(cell.icon.Object, new Rect(5f, 2f, JobIconLeft - 8f, 22f), "", Theme.Reinforce with { Size = 15f });
        cell.jobIcon = JobBadge.Build(cell.icon.Object, JobIconLeft, 3f, () => cell.hero!);
        cell.activeBorder = Kit.NineSlice(button.Face, panel.Box, "cell chosen");
        cell.BorderOpacity = 0f;
        return cell;
    }
}
