namespace Vellicor.Game;

/// <summary>
/// A row for a player or a guild, with a picture, the name, and a line below the name. A touch opens the profile.
/// Callers can add further parts, such as buttons, to the right of the texts.
/// </summary>
public sealed class PersonRow : Component
{
    public const float Height = 84f;

    /// <summary>Distance from the top of the row to the top of the next row.</summary>
    public const float Pitch = 92f;

    const float ButtonWidth = 112f, PortraitSize = 62f, RankWidth = 66f;

    static readonly Atlas flags = new("Flag");

    Label nameLabel = null!, lineLabel = null!;    // assigned by AddTexts

    public ListRow Row { get; private set; } = null!;    // assigned by BuildRow

    /// <summary>One or two lines of small letters below the name; already translated.</summary>
    public string Line { set => lineLabel.Text = value; }

    /// <summary>Highlights the row of the player, or of the player's guild.</summary>
    public bool IsOwn
    {
        set
        {
            Row.IsChosen = value;
            nameLabel.Style = nameLabel.Style with { Color = value ? Theme.Gold : Theme.Caption };
        }
    }

    /// <summary>What a touch on the row does instead of opening the profile.</summary>
    public Action Clicked { set => Row.Clicked = value; }

    /// <param name="location">The country whose flag is shown; empty for none.</param>
    /// <param name="rank">Position in a ranking; 0 for none.</param>
    /// <param name="mainServer">The server on which the player plays; 0 for the own server.</param>
    public static PersonRow Build(SceneObject list, float width, int userNo, string portrait,
        string location, string? nickname, int rank = 0, int mainServer = 0)
    {
        var flagBox = new Rect(38f, 44f, 30f, 20f);    // the lower right corner of the portrait
        PersonRow person = BuildRow(list, width, rank, onClicked: () => ShowProfile(userNo, mainServer));
        SceneObject picture = person.Row.AddEmptyPart(PortraitSize, PortraitSize);
        Kit.HeroPortrait(picture, new Rect(0f, 0f, PortraitSize, PortraitSize), portrait);
        if (SelectLanguage.HasFlag(location))
            Kit.Icon(picture, flagBox, flags, location.ToLowerInvariant());
        person.AddTexts(nickname);
        return person;
    }

    /// <summary>A guild with its emblem in place of a portrait.</summary>
    /// <param name="rank">Position in a ranking; 0 for none.</param>
    public static PersonRow BuildGuild(SceneObject list, float width, int guildNo, int guildMark, string? guildName, int rank = 0)
    {
        PersonRow guild = BuildRow(list, width, rank, onClicked: () => ShowGuild(guildNo));
        SceneObject picture = guild.Row.AddEmptyPart(PortraitSize, PortraitSize);
        Kit.Icon(picture, new Rect(0f, 0f, PortraitSize, PortraitSize), GuildEmblem.Atlas, Util.GetGuildIcon(guildMark));
        guild.AddTexts(guildName);
        return guild;
    }

    /// <summary>Gives the lines below the names the same letter size in all rows of a list. Must be called after the rows were arranged.</summary>
    internal static void EqualizeLineSizes(SceneObject list)
    {
        var lines = new List<Label>();
        foreach (SceneObject row in list.Children)
            if (row.GetComponent<PersonRow>() is { } person)
                lines.Add(person.lineLabel);
        Kit.EqualizeSizes(lines);
    }

    /// <param name="caption">The Korean text, which the method translates.</param>
    /// <param name="background">The look of the button, as in <see cref="KitButton.BackgroundName"/>.</param>
    public KitButton AddButton(string caption, Action onClicked, string background = "button secondary", float width = ButtonWidth)
    {
        KitButton button = Row.AddButton(caption, onClicked, width);
        button.BackgroundName = background;
        return button;
    }

    /// <summary>Adds small portraits of heroes below the name.</summary>
    public void AddHeroes(IEnumerable<Hero> heroes)
    {
        const float size = 34f, pitch = 38f;
        SceneObject portraits = Row.AddRoomBelowTexts(size);
        float x = 0f;
        foreach (Hero hero in heroes)
        {
            Kit.Hero(portraits, x, 0f, size).Init(hero);
            x += pitch;
        }
    }

    static PersonRow BuildRow(SceneObject list, float width, int rank, Action onClicked)
    {
        ListRow row = Kit.ClickableRow(list, width, Height, onClicked);
        PersonRow person = row.Object.AddComponent<PersonRow>();
        person.Row = row;
        if (rank > 0)
            row.AddColumn(RankWidth, rank.ToNumberFormat(), TextAlign.Centre).Style = Theme.Amount;
        return person;
    }

    void AddTexts(string? nameText)
    {
        nameLabel = Row.AddTitle(nameText ?? "");
        nameLabel.HasMarkup = false;    // players choose their names
        lineLabel = Row.AddLine();
    }

    static void ShowProfile(int userNo, int mainServer)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.PlayerProfile, userNo, mainServer, eUserInfoType.Normal);
    }

    static void ShowGuild(int guildNo)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.GuildDetailInfo, guildNo);
    }
}

public static partial class Kit
{
    static readonly Atlas portraits = new("UserPortraitIcon");

    /// <summary>A player's portrait in its gold frame.</summary>
    public static Sprite HeroPortrait(SceneObject parent, Rect box, string portrait)
    {
        const float frameWidth = 5f;
        NineSlice(parent, box, "portrait frame");
        return Picture(parent, box.Expand(-frameWidth), portraits, portrait);
    }
}
