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
        List<GuildLevelInfoItem> rows = [.. Enumerable.Range(1, CommonDefinition.MAX_GUILD_LEVEL).Select(level => Build(list, guildInfo, level))];
        list.Reposition();
        return rows;
    }

    public void UpdateInfo()
    {
        bool isReached = guildInfo.CanRewardGuildLevel(level);
        apply.SetActive(isReached);
        levelInfo.Style = levelInfo.Style with { Color = isReached ? Theme.Caption : Theme.Disabled };
        desc.Style = desc.Style with { Color = isReached ? Theme.Parchment : Theme.DimText };
    }

    static GuildLevelInfoItem Build(ListPanel list, UserGuildInfo guildInfo, int level)
    {
        const float levelWidth = 104f, tickSize = 32f;
        float width = list.RowWidth, descWidth = width - levelWidth - tickSize - 40f;
        Panel panel = Kit.Panel(list.Content, "level", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        GuildLevelInfoItem item = panel.Object.AddComponent<GuildLevelInfoItem>();
        (item.guildInfo, item.level) = (guildInfo, level);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), "row");
        item.levelInfo = Kit.Label(panel.Object, new Rect(14f, 0f, levelWidth - 14f, Height - 3f), $"{Locale.Text("레벨")} {level}", Theme.RowTitle with { Size = 20f });
        item.desc = Kit.Label(panel.Object, new Rect(levelWidth + 8f, 0f, descWidth, Height - 3f),
            guildInfo.GetLevelUpInfoTitle(level), Theme.Hint with { LineHeight = 1.15f }, fit: TextFit.WrapAndShrink);
        item.apply = Kit.Icon(panel.Object, new Rect(width - tickSize - 14f, (Height - tickSize) / 2f - 2f, tickSize, tickSize), "check").Object;
        item.UpdateInfo();
        return item;
    }
}
