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

    /// <summary>Why the hero can't be placed, already translated. Empty if it can.</summary>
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
        const float portraitSize = 68f, textLeft = 88f, nameLeft = textLeft + 32f, starsRight = textLeft + 108f;
        const float levelWidth = 88f, rightMargin = 12f;
        float levelLeft = width - rightMargin - levelWidth;

        KitButton rowButton = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", onClicked: null);
        rowButton.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        TeamManagementRow row = rowButton.Object.AddComponent<TeamManagementRow>();
        row.rowButton = rowButton;
        rowButton.Clicked = () => onClicked(row);

        var checkMarkBox = new Rect(10f, portraitSize - 16f, 24f, 24f);
        var reinforceBox = new Rect(12f, 8f, portraitSize, 22f);
        row.heroIcon = Kit.Hero(rowButton.Face, 8f, 8f, portraitSize);
        row.checkMark = Kit.Icon(rowButton.Face, checkMarkBox, "check");
        row.reinforceLabel = Kit.Label(rowButton.Face, reinforceBox, "", Theme.Reinforce with { Size = 17f });

        var nameBox = new Rect(nameLeft, 8f, levelLeft - 6f - nameLeft, 32f);
        var levelBox = new Rect(levelLeft, 8f, levelWidth, 32f);
        row.jobIcon = JobBadge.Build(rowButton.Face, textLeft, 12f, () => row.Hero!);
        row.nameLabel = Kit.Label(rowButton.Face, nameBox, "", Theme.RowTitle);
        row.levelLabel = Kit.Label(rowButton.Face, levelBox, "", Theme.Value with { Size = 18f }, TextAlign.Right);
        row.starRow = Kit.Stars(rowButton.Face, textLeft, 48f);

        var reasonBox = new Rect(starsRight, 46f, width - starsRight - rightMargin, 26f);
        TextStyle reasonStyle = Theme.Value with { Size = 17f, Color = Theme.ShortageColor };
        row.unavailableReasonLabel = Kit.Label(rowButton.Face, reasonBox, "", reasonStyle, TextAlign.Right);
        return row;
    }
}
