namespace Vellicor.Game;

/// <summary>A row with a guild level and its reward. Levels that the guild has reached have a tick.</summary>
public sealed class GuildLevelRow : Component
{
    public const float Height = 56f, Pitch = 62f;

    UserGuildInfo guildInfo = null!;    // assigned by Build
    Label levelInfo = null!, desc = null!;

    /// <summary>The tick that is shown when the guild has reached the level.</summary>
    SceneObject apply = null!;
    int level;

    /// <summary>Fills a list with a row for each guild level.</summary>
    public static List<GuildLevelRow> BuildAll(ListPanel list, UserGuildInfo guildInfo)
    {
        List<GuildLevelRow> rows = [];
        for (int level = 1; level <= CommonDefinition.MAX_GUILD_LEVEL; level++)
            rows.Add(Build(list, guildInfo, level));
        list.Reposition();
        return rows;
    }

    /// <summary>Shows whether the guild has reached the level by now.</summary>
    public void UpdateInfo()
    {
        bool isReached = guildInfo.CanRewardGuildLevel(level);
        apply.SetActive(isReached);
        levelInfo.Style = levelInfo.Style with { Color = isReached ? Theme.Caption : Theme.Disabled };
        desc.Style = desc.Style with { Color = isReached ? Theme.Parchment : Theme.DimText };
    }

    static GuildLevelRow Build(ListPanel list, UserGuildInfo guildInfo, int level)
    {
        const float levelWidth = 90f;

        ListRow row = Kit.Row(list.Content, list.RowWidth, Height);
        GuildLevelRow guildLevelRow = row.Object.AddComponent<GuildLevelRow>();
        guildLevelRow.guildInfo = guildInfo;
        guildLevelRow.level = level;
        guildLevelRow.levelInfo = row.AddColumn(levelWidth, $"{Locale.Text("레벨")} {level}", TextAlign.Left);
        guildLevelRow.levelInfo.Style = Theme.RowTitle with { Size = 20f };
        guildLevelRow.desc = row.AddLine(guildInfo.GetLevelUpInfoTitle(level), TextFit.WrapAndShrink);
        guildLevelRow.desc.Style = Theme.Hint with { LineHeight = 1.15f };
        Sprite reachedTick = row.AddIcon("check");
        guildLevelRow.apply = reachedTick.Object;
        guildLevelRow.UpdateInfo();
        return guildLevelRow;
    }
}
