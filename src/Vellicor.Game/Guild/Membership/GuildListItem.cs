namespace Vellicor.Game;

/// <summary>A guild that can be joined. A touch shows more of it.</summary>
public sealed class GuildListItem : Component
{
    public const float Height = 116f, Pitch = 124f;

    const float ButtonWidth = 128f;

    GuildListInfoClass guildInfo = null!;    // bound by Build
    KitButton button = null!;

    public static GuildListItem Build(ListPanel list, GuildListInfoClass guild, Action<GuildListInfoClass> join)
    {
        const float markSize = 72f, textX = 100f;
        float width = list.RowWidth, buttonX = width - ButtonWidth - 12f, textWidth = buttonX - textX - 12f;
        KitButton row = KitButton.Build(list.Content, new Rect(0f, 0f, width, Height), "row", () => ShowDetail(guild.no));
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        GuildListItem item = row.Object.AddComponent<GuildListItem>();
        item.guildInfo = guild;
        Kit.Icon(row.Content, new Rect(14f, (Height - markSize) / 2f - 2f, markSize, markSize), GuildMark.Atlas, Util.GetGuildIcon(guild.guildMark));
        // What others wrote is drawn as it is.
        Add(new Rect(textX, 10f, textWidth, 30f), $"{guild.guildName} {Phrase.ShortLevel(Util.GetGuildLevel(guild.guildExp))}", Theme.RowTitle);
        Add(new Rect(textX, 42f, textWidth, 26f), Phrase.NameAndValue(Locale.Text("마스터@길드"), guild.guildMasterNickName), Theme.Hint);
        Add(new Rect(textX, 72f, textWidth, 26f), guild.welcomeText ?? "", Theme.Hint with { Color = Theme.Parchment });
        Kit.Label(row.Content, new Rect(buttonX, 8f, ButtonWidth, 28f), $"{guild.guildMemberCount}/{UserGuildData.MaxMembers}", Theme.Value, TextAlign.Centre);
        item.button = Kit.Button(row.Object, new Rect(buttonX, 40f, ButtonWidth, 60f), guild.guildManualJoin ? "가입 신청" : "즉시 가입", () => join(guild));
        item.button.Caption!.Style = item.button.Caption.Style with { Size = 20f };    // both captions have room
        item.button.Kind = "button price";
        return item;

        void Add(Rect box, string text, TextStyle style) => Kit.Label(row.Content, box, text, style).HasMarkup = false;
    }

    /// <summary>A full guild takes nobody in, whatever else holds.</summary>
    public void SetButtonEnable(bool enable, bool explainsItself)
    {
        button.IsEnabled = enable && guildInfo.guildMemberCount < UserGuildData.MaxMembers;
        button.Button.IsClickableWhenDisabled = explainsItself;
    }

    static void ShowDetail(int guildNo)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildDetailInfo, guildNo);
    }
}
