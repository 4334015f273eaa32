namespace Vellicor.Game;

/// <summary>A row with a guild level and its reward. Levels that the guild has reached have a tick.</summary>
public sealed class GuildLevelRow : Component
{
    public const float Height = 56f, Pitch = 62f;

    UserGuildInfo guildInfo = null!;    // assigned by Build
    Label levelLabel = null!, rewardLabel = null!;

    /// <summary>The tick that is shown when the guild has reached the level.</summary>
    SceneObject reachedTick = null!;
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
    public void ShowWhetherReached()
    {
        bool isReached = guildInfo.HasReachedLevel(level);
        reachedTick.SetActive(isReached);
        levelLabel.Style = levelLabel.Style with { Color = isReached ? Theme.Caption : Theme.Disabled };
        rewardLabel.Style = rewardLabel.Style with { Color = isReached ? Theme.Parchment : Theme.DimText };
    }

    static GuildLevelRow Build(ListPanel list, UserGuildInfo guildInfo, int level)
    {
        const float levelWidth = 90f;

        ListRow row = Kit.Row(list.Content, list.RowWidth, Height);
        GuildLevelRow levelRow = row.Object.AddComponent<GuildLevelRow>();
        levelRow.guildInfo = guildInfo;
        levelRow.level = level;
        levelRow.levelLabel = row.AddColumn(levelWidth, $"{Locale.Text("레벨")} {level}", TextAlign.Left);
        levelRow.levelLabel.Style = Theme.RowTitle with { Size = 20f };
        levelRow.rewardLabel = row.AddLine(guildInfo.GetLevelRewardText(level), TextFit.WrapAndShrink);
        levelRow.rewardLabel.Style = Theme.Hint with { LineHeight = 1.15f };
        levelRow.reachedTick = row.AddIcon("check").Object;
        levelRow.ShowWhetherReached();
        return levelRow;
    }
}
