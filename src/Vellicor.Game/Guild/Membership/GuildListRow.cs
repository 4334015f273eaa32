namespace Vellicor.Game;

/// <summary>A row with a guild and a button to join it. A touch on the row opens a window that describes the guild.</summary>
public sealed class GuildListRow : Component
{
    public const float Height = 116f, Pitch = 124f;

    const float ButtonWidth = 128f, ButtonHeight = 60f;

    GuildListInfoClass guild = null!;    // assigned by Build
    KitButton joinButton = null!;

    public static GuildListRow Build(ListPanel list, GuildListInfoClass guild, Action<GuildListInfoClass> join)
    {
        const float countHeight = 32f;

        ListRow row = Kit.ClickableRow(list.Content, list.RowWidth, Height, onClicked: () => ShowDetail(guild.no));
        GuildListRow guildRow = row.Object.AddComponent<GuildListRow>();
        guildRow.guild = guild;
        row.AddIcon(GuildEmblem.Atlas, Util.GetGuildIcon(guild.guildMark));

        // Players write the names and introductions of guilds. Brackets in such texts are shown, and not read as markup.
        row.AddTitle($"{guild.guildName} {Phrase.ShortLevel(Util.GetGuildLevel(guild.guildExp))}").HasMarkup = false;
        row.AddLine(Phrase.NameAndValue(Locale.Text("마스터@길드"), guild.guildMasterNickName)).HasMarkup = false;
        Label welcome = row.AddLine(guild.welcomeText ?? "");
        welcome.HasMarkup = false;
        welcome.Style = Theme.Hint with { Color = Theme.Parchment };

        SceneObject column = row.AddEmptyPart(ButtonWidth, countHeight + ButtonHeight);
        string memberCount = $"{guild.guildMemberCount}/{UserGuildData.MaxMembers}";
        Kit.Label(column, new Rect(0f, 0f, ButtonWidth, countHeight), memberCount, Theme.Value, TextAlign.Centre);
        guildRow.BuildButton(column, countHeight, onClicked: () => join(guild));
        return guildRow;
    }

    void BuildButton(SceneObject parent, float y, Action onClicked)
    {
        string caption = guild.guildManualJoin ? "가입 신청" : "즉시 가입";
        joinButton = Kit.Button(parent, new Rect(0f, y, ButtonWidth, ButtonHeight), caption, onClicked);
        joinButton.BackgroundName = "button price";
        joinButton.Caption!.Style = joinButton.Caption.Style with { Size = 20f };    // small enough for both captions
    }

    /// <summary>Enables the button unless the guild is full.</summary>
    /// <param name="explainsWhenDisabled">Whether a touch on the disabled button says why the player can't join.</param>
    public void SetJoinEnabled(bool enable, bool explainsWhenDisabled)
    {
        joinButton.IsEnabled = enable && guild.guildMemberCount < UserGuildData.MaxMembers;
        joinButton.IsClickableWhenDisabled = explainsWhenDisabled;
    }

    static void ShowDetail(int guildNo)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(null, eWindowType.GuildDetailInfo, guildNo);
    }
}
