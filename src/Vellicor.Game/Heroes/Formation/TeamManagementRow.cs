namespace Vellicor.Game;

/// <summary>A row in the team editor's list: a hero that the player can place in the formation.</summary>
public sealed class TeamManagementRow : Component
{
    public const float Height = 84f;

    KitButton row = null!;    // assigned by Build
    HeroIcon icon = null!;
    StarRow stars = null!;
    Sprite jobIcon = null!;

    /// <summary>The check mark of heroes that are in the formation.</summary>
    Sprite activeFrame = null!;

    Label heroName = null!, reinforce = null!, level = null!, unavailableReason = null!;

    public Hero? Hero { get; private set; }
    public bool IsSelected { set => row.IsChosen = value; }

    /// <summary>Whether the hero is in the formation that the player edits.</summary>
    public bool IsPlaced { set => activeFrame.Object.SetActive(value); }

    /// <summary>Why the hero can't be placed, already translated. Empty if it can.</summary>
    public string UnavailableReason
    {
        get => unavailableReason.Text;
        set
        {
            unavailableReason.Text = value;
            icon.Icon.IsGrey = value.Length > 0;
        }
    }

    /// <param name="hero">Null hides the row.</param>
    public void Init(Hero? hero)
    {
        Hero = hero;
        Object.SetActive(hero is not null);
        if (hero is null)
            return;
        icon.Init(hero);
        heroName.Text = hero.GetHeroName();
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        reinforce.Text = hero.reinforceLevel > 0 ? $"+{hero.reinforceLevel}" : "";
        level.Text = Phrase.ShortLevel(hero.level);
        stars.Show(hero.GetGrade());
    }

    internal static TeamManagementRow Build(SceneObject list, float width, Action<TeamManagementRow> touched)
    {
        const float portraitSize = 68f, textLeft = 88f, nameLeft = textLeft + 32f, starsRight = textLeft + 108f;
        const float levelWidth = 88f, rightMargin = 12f;
        float levelLeft = width - rightMargin - levelWidth;

        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        TeamManagementRow teamManagementRow = row.Object.AddComponent<TeamManagementRow>();
        teamManagementRow.row = row;
        row.Clicked = () => touched(teamManagementRow);

        var checkMarkBox = new Rect(10f, portraitSize - 16f, 24f, 24f);
        var reinforceBox = new Rect(12f, 8f, portraitSize, 22f);
        teamManagementRow.icon = Kit.Hero(row.Face, 8f, 8f, portraitSize);
        teamManagementRow.activeFrame = Kit.Icon(row.Face, checkMarkBox, "check");
        teamManagementRow.reinforce = Kit.Label(row.Face, reinforceBox, "", Theme.Reinforce with { Size = 17f });

        var nameBox = new Rect(nameLeft, 8f, levelLeft - 6f - nameLeft, 32f);
        var levelBox = new Rect(levelLeft, 8f, levelWidth, 32f);
        teamManagementRow.jobIcon = JobBadge.Build(row.Face, textLeft, 12f, () => teamManagementRow.Hero!);
        teamManagementRow.heroName = Kit.Label(row.Face, nameBox, "", Theme.RowTitle);
        teamManagementRow.level = Kit.Label(row.Face, levelBox, "", Theme.Value with { Size = 18f }, TextAlign.Right);
        teamManagementRow.stars = Kit.Stars(row.Face, textLeft, 48f);

        var reasonBox = new Rect(starsRight, 46f, width - starsRight - rightMargin, 26f);
        TextStyle reasonStyle = Theme.Value with { Size = 17f, Color = Theme.ShortageColor };
        teamManagementRow.unavailableReason = Kit.Label(row.Face, reasonBox, "", reasonStyle, TextAlign.Right);
        return teamManagementRow;
    }
}
