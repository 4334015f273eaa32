/*
 * Keeps no guild data, only the widgets that Build creates, so Build must run before anything is
 * shown. ShowOwnGuild reads the player's guild and hands it to Show, which derives the level, the
 * bar and the numbers from the experience alone.
 */
namespace Vellicor.Game;

/// <summary>A row that describes a guild: emblem, name, level, and the progress to the next level.</summary>
public sealed class GuildHeader : Component
{
    public const float Height = 72f;

    Sprite emblem = null!;    // assigned by Build
    Label nameLabel = null!, levelLabel = null!;
    ProgressBar experienceBar = null!;

    public static GuildHeader Build(SceneObject parent, Rect box)
    {
        const float progressHeight = 25f;

        // The height of the box is replaced by 72, so the guild tabs can pass their whole area.
        ListRow row = Kit.Row(parent, box with { Height = Height });
        GuildHeader header = row.Object.AddComponent<GuildHeader>();
        header.emblem = row.AddIcon(GuildEmblem.Atlas, name: "");
        header.nameLabel = row.AddTitle();
        header.nameLabel.HasMarkup = false;    // players choose the names of guilds
        header.experienceBar = row.AddProgressBar(progressHeight);
        header.levelLabel = row.AddValue();
        header.levelLabel.Style = Theme.Amount;
        return header;
    }

    /// <summary>
    /// Reads the data only when called, so the tabs call it again after a change.
    /// </summary>
    public void ShowOwnGuild()
    {
        UserGuildInfo guild = DataManager.Instance.userData.userGuildData.guildInfo;
        Show(guild.guildMark, guild.guildName, guild.guildExperience);
    }

    public void Show(int guildMark, string guildName, long guildExperience)
    {
        emblem.SpriteName = Util.GetGuildIcon(guildMark);
        nameLabel.Text = guildName;
        levelLabel.Text = Phrase.ShortLevel(Util.GetGuildLevel(guildExperience));

        float progress = Util.GetGuildExpProgress(guildExperience);
        string currentExperience = Util.GetGuildCurrentExp(guildExperience).ToNumberFormat();
        string neededExperience = Util.GetNeedExpNextLevel(guildExperience).ToNumberFormat();
        experienceBar.Value = progress;
        // The cast drops decimals: a progress of 0.996 reads as 99 percent, while the bar gets the
        // exact fraction.
        experienceBar.Text = Phrase.WithNote($"{currentExperience}/{neededExperience}", Phrase.Percent((int)(progress * 100f)));
    }
}
