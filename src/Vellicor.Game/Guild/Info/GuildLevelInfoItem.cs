/*
 * Builds the list of guild levels and marks how far the guild has come. BuildAll creates the rows
 * in ascending order, and each keeps the guild's info and its own level. UpdateInfo asks that info
 * again, so a caller can hold on to the returned rows and refresh them without rebuilding the
 * list.
 */
namespace Vellicor.Game;

/// <summary>A guild level with what it brings; a tick marks those that the guild has reached.</summary>
public sealed class GuildLevelInfoItem : Component
{
    public const float Height = 56f, Pitch = 62f;

    UserGuildInfo guildInfo = null!;    // bound by Build
    Label levelInfo = null!, desc = null!;
    SceneObject apply = null!;
    int level;

    /// <summary>A row for each level.</summary>
    public static List<GuildLevelInfoItem> BuildAll(ListPanel list, UserGuildInfo guildInfo)
    {
        // Range takes a start and a count, so the levels run from 1 up to and including
        // MAX_GUILD_LEVEL.
        List<GuildLevelInfoItem> rows = [.. Enumerable.Range(1, CommonDefinition.MAX_GUILD_LEVEL).Select(level => Build(list, guildInfo, level))];
        list.Reposition();
        return rows;
    }

    /// <summary>
    /// Changes only the tick and the colours; the description stays as Build wrote it.
    /// </summary>
    public void UpdateInfo()
    {
        bool isReached = guildInfo.CanRewardGuildLevel(level);
        apply.SetActive(isReached);
        levelInfo.Style = levelInfo.Style with { Color = isReached ? Theme.Caption : Theme.Disabled };
        desc.Style = desc.Style with { Color = isReached ? Theme.Parchment : Theme.DimText };
    }

    static GuildLevelInfoItem Build(ListPanel list, UserGuildInfo guildInfo, int level)
    {
        const float levelWidth = 90f;
        ListRow row = Kit.Row(list.Content, list.RowWidth, Height);
        GuildLevelInfoItem item = row.Object.AddComponent<GuildLevelInfoItem>();
        item.guildInfo = guildInfo;
        item.level = level;
        item.levelInfo = row.AddColumn(levelWidth, $"{Locale.Text("레벨")} {level}", TextAlign.Left);
        item.levelInfo.Style = Theme.RowTitle with { Size = 20f };
        item.desc = row.AddLine(guildInfo.GetLevelUpInfoTitle(level), TextFit.WrapAndShrink);
        item.desc.Style = Theme.Hint with { LineHeight = 1.15f };
        item.apply = row.AddIcon("check").Object;
        // Has to come last: it reads the guild info and level, and recolours the styles set above
        // while keeping their size and line height.
        item.UpdateInfo();
        return item;
    }
}
