namespace Vellicor.Game;

/// <summary>A row in the team editor's list: a hero that the player can place in the formation.</summary>
public sealed class TeamManagementRow : Component
{
    public const float Height = 84f;

    KitButton rowButton = null!;    // assigned by Build
    HeroIcon heroIcon = null!;
    StarRow starRow = null!;
    Sprite jobIcon = null!;

    /// <summary>The check mark of heroes that are in the formation.</summary>
    Sprite checkMark = null!;

    Label nameLabel = null!, reinforceLabel = null!, levelLabel = null!, unavailableReasonLabel = null!;

    public Hero? Hero { get; private set; }
    public bool IsSelected { set => rowButton.IsChosen = value; }

    /// <summary>Whether the hero is in the formation that the player edits.</summary>
    public bool IsPlaced { set => checkMark.Object.SetActive(value); }

    /// <summary>Why the hero can't be placed, in the player's language. Empty if the hero can be placed.</summary>
    public string UnavailableReason
    {
        get => unavailableReasonLabel.Text;
        set
        {
            unavailableReasonLabel.Text = value;
            heroIcon.Icon.IsGrey = value.Length > 0;
        }
    }

    /// <param name="hero">Null hides the row.</param>
    public void Init(Hero? hero)
    {
        Hero = hero;
        Object.SetActive(hero is not null);
        if (hero is null)
            return;
        heroIcon.Init(hero);
        nameLabel.Text = hero.GetHeroName();
        jobIcon.SpriteName = Util.GetJobIcon(hero.GetJob());
        reinforceLabel.Text = hero.reinforceLevel > 0 ? $"+{hero.reinforceLevel}" : "";
        levelLabel.Text = Phrase.ShortLevel(hero.level);
        starRow.Show(hero.GetGrade());
    }

    internal static TeamManagementRow Build(SceneObject list, float width, Action<TeamManagementRow> onClicked)
    {
        const float rightMargin = 12f;
        KitButton rowButton = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", onClicked: null);
        rowButton.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        TeamManagementRow row = rowButton.Object.AddComponent<TeamManagementRow>();
        row.rowButton = rowButton;
        rowButton.Clicked = () => onClicked(row);
        row.BuildPortrait(rowButton.Face);
        row.BuildTexts(rowButton.Face, right: width - rightMargin);
        return row;
    }

    void BuildPortrait(SceneObject content)
    {
        const float margin = 8f, size = 68f;
        var checkMarkBox = new Rect(10f, 52f, 24f, 24f);
        var reinforceBox = new Rect(12f, 8f, 68f, 22f);
        heroIcon = Kit.Hero(content, margin, margin, size);
        checkMark = Kit.Icon(content, checkMarkBox, "check");
        reinforceLabel = Kit.Label(content, reinforceBox, "", Theme.Reinforce with { Size = 17f });
    }

    /// <summary>Builds two lines: the hero's job, name and level, and below them the grade and why the hero can't be placed.</summary>
    /// <param name="right">The right edge of both lines.</param>
    void BuildTexts(SceneObject content, float right)
    {
        const float left = 88f, jobBadgeTop = 12f, starsTop = 48f;
        const float nameLeft = 120f, nameMargin = 6f, levelWidth = 88f, reasonLeft = 196f;
        float levelLeft = right - levelWidth;
        var nameBox = new Rect(nameLeft, 8f, levelLeft - nameMargin - nameLeft, 32f);
        var levelBox = new Rect(levelLeft, 8f, levelWidth, 32f);
        var reasonBox = new Rect(reasonLeft, 46f, right - reasonLeft, 26f);
        TextStyle reasonStyle = Theme.Value with { Size = 17f, Color = Theme.ShortageColor };

        jobIcon = JobBadge.Build(content, left, jobBadgeTop, () => Hero!);
        nameLabel = Kit.Label(content, nameBox, "", Theme.RowTitle);
        levelLabel = Kit.Label(content, levelBox, "", Theme.Value with { Size = 18f }, TextAlign.Right);
        starRow = Kit.Stars(content, left, starsTop);
        unavailableReasonLabel = Kit.Label(content, reasonBox, "", reasonStyle, TextAlign.Right);
    }
}
