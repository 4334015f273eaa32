namespace Vellicor.Game;

/// <summary>Which guild stands highest, the player's own first.</summary>
public sealed class GuildRanking : RankingWindow
{
    const string Key = "GuildRankingPvPType";

    /// <summary>Before the current one.</summary>
    const int MaxPastSeasons = 5;

    static readonly eGuildBattleType[] types =
        [eGuildBattleType.Normal, eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];

    static UserGuildInfo Own => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eMessageBoxType.GuildRanking)]
    public static SceneObject Build() => Build<GuildRanking>("길드 랭킹");

    public override void Show() =>
        FillKinds(types.Select(Util.GetGuildBattleName), Math.Max(0, Array.IndexOf(types, (eGuildBattleType)World.Settings.GetInt(Key, 0))));

    protected override void ShowKind(int index) => ShowRanking(types[index]);

    /// <summary>The current season of a kind of battle.</summary>
    public void ShowRanking(eGuildBattleType battleType)
    {
        World.Settings.SetInt(Key, (int)battleType);
        ChosenKind = Array.IndexOf(types, battleType);
        int current = DataManager.Instance.commonData.guildBattleInfo.GetCurrentSeasonCount(battleType);
        ShowSeasons((int)battleType, current, Math.Max(1, current - MaxPastSeasons));
    }

    protected override void Load(Page page) => RequestPage<GuildRankingDataClass>(page, eServerAPIType.GuildRankingList,
        new RequestGuildRankingClass { guildNo = Own.guildNo, battleType = (eGuildBattleType)page.Kind, page = page.Number, seasonCount = page.Season }.ToJson(),
        answer => Fill(page, answer));

    void Fill(Page page, GuildRankingDataClass answer)
    {
        GuildRankingInfoClass[] guilds = answer.rankingList ?? [];
        if (!BeginFilling(page, guilds.Length, answer.paging))
            return;
        if (guilds.Length > 0 && answer.myGuildRanking is { ranking: not CommonDefinition.NOT_RANKED } own && Own.guildNo != 0)
            AddRow(own, Own.guildNo, Own.guildMark, Own.guildName);
        foreach (GuildRankingInfoClass guild in guilds)
            if (guild.guildNo != Own.guildNo)
                AddRow(guild, guild.guildNo, guild.guildMark, guild.guildName);
        List.Reposition();
    }

    void AddRow(GuildRankingInfoClass entry, int guildNo, int mark, string? name)
    {
        PersonRow row = PersonRow.BuildGuild(List.Content, List.RowWidth, guildNo, mark, name, entry.ranking);
        ShowRating(row, guildNo == Own.guildNo, entry.rating.ToNumberFormat(), entry.rankGrade);
    }
}
