namespace Vellicor.Game;

/// <summary>A guild in one line: mark, name, level and how far the next one is.</summary>
public sealed class GuildHeader : Component
{
    public const float Height = 72f;

    Sprite mark = null!;    // bound by Build
    Label name = null!, level = null!;
    ProgressBar experience = null!;

    public static GuildHeader Build(SceneObject parent, Rect box)
    {
        const float markSize = 60f, textX = 84f, levelWidth = 90f;
        Panel panel = Kit.Panel(parent, "guild", box with { Height = Height });
        GuildHeader header = panel.Object.AddComponent<GuildHeader>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "row");
        header.mark = Kit.Icon(panel.Object, new Rect(12f, 5f, markSize, markSize), GuildMark.Atlas, "");
        header.name = Kit.Label(panel.Object, new Rect(textX, 6f, box.Width - textX - levelWidth - 20f, 30f), "", Theme.RowTitle with { Size = 24f });
        header.name.HasMarkup = false;
        header.level = Kit.Label(panel.Object, new Rect(box.Width - levelWidth - 16f, 6f, levelWidth, 30f), "", Theme.Amount, TextAlign.Right);
        header.experience = Kit.ProgressBar(panel.Object, new Rect(textX, 38f, box.Width - textX - 16f, 26f));
        return header;
    }

    /// <summary>The player's own guild.</summary>
    public void ShowOwnGuild()
    {
        UserGuildInfo guild = DataManager.Instance.userData.userGuildData.guildInfo;
        Show(guild.guildMark, guild.guildName, guild.guildExperience);
    }

    public void Show(int guildMark, string guildName, long guildExperience)
    {
        float progress = Util.GetGuildExpProgress(guildExperience);
        mark.SpriteName = Util.GetGuildIcon(guildMark);
        name.Text = guildName;
        level.Text = Phrase.ShortLevel(Util.GetGuildLevel(guildExperience));
        experience.Value = progress;
        experience.Text = Phrase.WithNote($"{Util.GetGuildCurrentExp(guildExperience).ToNumberFormat()}/{Util.GetNeedExpNextLevel(guildExperience).ToNumberFormat()}", Phrase.Percent((int)(progress * 100f)));
    }
}
