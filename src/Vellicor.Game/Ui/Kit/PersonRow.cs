namespace Vellicor.Game;

/// <summary>Another player in a list: portrait with flag, name, a line, and buttons on the right. A touch opens the profile.</summary>
public sealed class PersonRow : Component
{
    public const float Height = 84f, Pitch = 92f;

    const float ButtonWidth = 112f, ButtonGap = 8f, PlaceWidth = 84f;

    static readonly Atlas flags = new("Flag");

    readonly List<Label> captions = [];
    KitButton row = null!;    // bound by Build
    Label name = null!, line = null!;
    Sprite portrait = null!;
    float right;

    public string Line { set => line.Text = value; }

    /// <summary>In place of one line, where buttons leave little room.</summary>
    public (string Upper, string Lower) Lines
    {
        set
        {
            (name.Object.Y, line.Object.Y, line.Height) = (6f, 34f, 42f);
            line.Text = $"{value.Upper}\n{value.Lower}";
        }
    }

    /// <summary>Marks the player's own row.</summary>
    public bool IsOwn { set => (row.IsChosen, name.Style) = (value, name.Style with { Color = value ? Theme.Gold : Theme.Caption }); }

    /// <summary>In place of opening the profile.</summary>
    public Action Clicked { set => row.Clicked = value; }

    /// <param name="location">The flag's country; empty for none.</param>
    /// <param name="place">In a ranking; 0 for none.</param>
    /// <param name="mainServer">0: the player's own.</param>
    public static PersonRow Build(SceneObject list, float width, int userNo, string portrait,
        string location, string? nickname, int place = 0, int mainServer = 0)
    {
        const float size = 62f, flagWidth = 30f, flagHeight = 20f;
        float left = place > 0 ? PlaceWidth : 12f, textX = left + size + 18f;
        KitButton button = KitButton.Build(list, new Rect(0f, 0f, width, Height), "row", () => ShowProfile(userNo, mainServer));
        button.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        PersonRow person = button.Object.AddComponent<PersonRow>();
        (person.row, person.right) = (button, width - 12f);
        if (place > 0)
            Kit.Label(button.Content, new Rect(6f, 0f, PlaceWidth - 12f, Height - 4f), place.ToNumberFormat(), Theme.Amount, TextAlign.Centre);
        var face = new Rect(left, (Height - size) / 2f - 1f, size, size);
        person.portrait = portrait.Length > 0 ? Kit.HeroPortrait(button.Content, face, portrait) : Kit.Icon(button.Content, face, "");
        if (SelectLanguage.HasFlag(location))
            Kit.Icon(button.Content, new Rect(left + size - flagWidth + 6f, Height - flagHeight - 10f, flagWidth, flagHeight), flags, location.ToLowerInvariant());
        person.name = Kit.Label(button.Content, new Rect(textX, 12f, width - textX - 12f, 30f), nickname ?? "", Theme.RowTitle);
        person.name.HasMarkup = false;
        person.line = Kit.Label(button.Content, new Rect(textX, 44f, width - textX - 12f, 26f), "", Theme.Hint);
        return person;
    }

    /// <summary>A guild with its mark in place of a person: a touch tells all about it.</summary>
    public static PersonRow BuildGuild(SceneObject list, float width, int guildNo, int mark, string? name, int place = 0)
    {
        PersonRow row = Build(list, width, userNo: 0, portrait: "", location: "", name, place);
        row.portrait.SetPicture(GuildMark.Atlas, Util.GetGuildIcon(mark));
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildDetailInfo, guildNo);
        };
        return row;
    }

    /// <summary>The second lines of a list's people are equally large.</summary>
    internal static void EqualizeLineSizes(SceneObject list) => Kit.EqualizeSizes(list.Children.Select(row => row.GetComponent<PersonRow>()?.line).OfType<Label>());

    /// <summary>The first button stands at the right end, the next one left of it.</summary>
    public KitButton AddButton(string caption, Action clicked, string kind = "button secondary", float width = ButtonWidth)
    {
        KitButton button = Kit.Button(Object, ReserveRight(width, Height - 30f), caption, clicked);
        if (kind == "button main")
            button.Caption!.Style = Theme.MainButton with { Size = 20f };
        button.Kind = kind;
        captions.Add(button.Caption!);
        Kit.EqualizeSizes(captions);
        return button;
    }

    public Toggle AddToggle(Action<bool>? changed)
    {
        Rect box = ReserveRight(Kit.ToggleWidth, Kit.ToggleHeight);
        return Kit.Toggle(Object, box.X, box.Y, changed);
    }

    /// <summary>Room for another control, left of those that are there.</summary>
    public Rect ReserveRight(float width, float height)
    {
        right -= width;
        var box = new Rect(right, (Height - height) / 2f - 1f, width, height);
        right -= ButtonGap;
        name.Width = line.Width = right - name.Object.X;
        return box;
    }

    /// <summary>Two values at the right end, one above the other, already translated.</summary>
    public (Label Upper, Label Lower) AddValues(float width, string upper, string lower)
    {
        Rect box = ReserveRight(width, Height);
        return (Kit.Label(row.Content, box with { Y = name.Object.Y, Height = name.Height }, upper, Theme.Value, TextAlign.Right),
            Kit.Label(row.Content, box with { Y = line.Object.Y, Height = line.Height }, lower, Theme.Value, TextAlign.Right));
    }

    /// <summary>Heroes in place of the line.</summary>
    public void AddFaces(IEnumerable<UserCharacterInfo> heroes)
    {
        const float size = 34f;
        float x = name.Object.X;
        foreach (UserCharacterInfo hero in heroes)
        {
            Kit.Hero(row.Content, x, Height - size - 8f, size).Init(hero);
            x += size + 4f;
        }
    }

    /// <summary>An icon at the right end; a touch names it.</summary>
    public void AddIcon(Atlas? atlas, string icon, Func<string> text)
    {
        const float size = 52f;
        Kit.Icon(row.Content, ReserveRight(size, size), atlas, icon).AddTooltip(text);
    }

    static void ShowProfile(int userNo, int mainServer)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, userNo, mainServer, eUserInfoType.Normal);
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
