/*
 * Shows one guild as a row of a list, with its member count and a button that hands the guild to
 * the caller's join action. Build creates the row and binds the fields that SetButtonEnable reads,
 * so it has to run first. The caller decides whether the player may join; this code adds just the
 * limit on members.
 */
namespace Vellicor.Game;

/// <summary>A guild that can be joined. A touch shows more of it.</summary>
public sealed class GuildListItem : Component
{
    /// <summary>
    /// Pitch is 8 more than Height, which leaves that gap when a list spaces its rows by it.
    /// </summary>
    public const float Height = 116f, Pitch = 124f;

    const float ButtonWidth = 128f;

    GuildListInfoClass guildInfo = null!;    // bound by Build
    KitButton button = null!;

    public static GuildListItem Build(ListPanel list, GuildListInfoClass guild, Action<GuildListInfoClass> join)
    {
        const float countHeight = 32f, buttonHeight = 60f;
        ListRow row = Kit.ClickableRow(list.Content, list.RowWidth, Height, clicked: () => ShowDetail(guild.no));
        GuildListItem item = row.Object.AddComponent<GuildListItem>();
        item.guildInfo = guild;
        row.AddIcon(GuildMark.Atlas, Util.GetGuildIcon(guild.guildMark));

        // Players write names and welcomes. Brackets in them aren't markup.
        row.AddTitle($"{guild.guildName} {Phrase.ShortLevel(Util.GetGuildLevel(guild.guildExp))}").HasMarkup = false;
        row.AddLine(Phrase.NameAndValue(Locale.Text("마스터@길드"), guild.guildMasterNickName)).HasMarkup = false;
        Label welcome = row.AddLine(guild.welcomeText ?? "");
        welcome.HasMarkup = false;
        welcome.Style = Theme.Hint with { Color = Theme.Parchment };

        SceneObject place = row.AddPlace(ButtonWidth, countHeight + buttonHeight);
        Kit.Label(place, new Rect(0f, 0f, ButtonWidth, countHeight), $"{guild.guildMemberCount}/{UserGuildData.MaxMembers}", Theme.Value, TextAlign.Centre);
        // Both captions run the same join action; just the wording depends on guildManualJoin.
        item.button = Kit.Button(place, new Rect(0f, countHeight, ButtonWidth, buttonHeight), guild.guildManualJoin ? "가입 신청" : "즉시 가입", () => join(guild));
        item.button.Caption!.Style = item.button.Caption.Style with { Size = 20f };    // both captions have room
        item.button.Kind = "button price";
        return item;
    }

    /// <summary>A full guild takes nobody in, whatever else holds.</summary>
    public void SetButtonEnable(bool enable, bool explainsItself)
    {
        button.IsEnabled = enable && guildInfo.guildMemberCount < UserGuildData.MaxMembers;
        // A disabled button that stays clickable still runs join, so join has to check the
        // conditions itself and tell the player why it refuses.
        button.Button.IsClickableWhenDisabled = explainsItself;
    }

    static void ShowDetail(int guildNo)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildDetailInfo, guildNo);
    }
}
