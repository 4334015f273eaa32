/*
 * Shows guild rankings by kind of battle, season and page. Show restores the stored kind and fills
 * the choice of kinds; ShowRanking stores a kind and offers its seasons; LoadPage requests a page,
 * and Fill turns the answer into rows. A kind is known both by its index in battleTypes and by its
 * enum value, and the two must not be mixed up.
 */
namespace Vellicor.Game;

/// <summary>The window with the ranking of all guilds in a kind of battle. The player's guild stands above the others.</summary>
public sealed class GuildRanking : RankingWindow
{
    /// <summary>The key of the setting that stores which kind of battle the player has looked at last.</summary>
    const string BattleTypeKey = "GuildRankingPvPType";

    const int MaxPastSeasons = 5;

    /// <summary>
    /// The order is that of the choices in the window: ShowKind uses the index of a choice to look
    /// up its battle type here.
    /// </summary>
    static readonly eGuildBattleType[] battleTypes =
        [eGuildBattleType.Normal, eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];

    static UserGuildInfo OwnGuild => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eWindowType.GuildRanking)]
    public static SceneObject Build() => Build<GuildRanking>("길드 랭킹");

    /// <summary>Shows the kind of battle that the player has looked at last.</summary>
    public override void Show()
    {
        var lastType = (eGuildBattleType)World.Settings.GetInt(BattleTypeKey, 0);
        // IndexOf gives -1 for a stored value that isn't in battleTypes; Max turns this into 0,
        // the first kind.
        int lastIndex = Math.Max(0, Array.IndexOf(battleTypes, lastType));
        FillKinds(battleTypes.Select(Util.GetGuildBattleName), lastIndex);
    }

    protected override void ShowKind(int index) => ShowRanking(battleTypes[index]);

    /// <summary>Shows the current season of a kind of battle.</summary>
    public void ShowRanking(eGuildBattleType battleType)
    {
        World.Settings.SetInt(BattleTypeKey, (int)battleType);
        ChosenKind = Array.IndexOf(battleTypes, battleType);

        int currentSeason = DataManager.Instance.commonData.guildBattleInfo.GetSeasonNumber(battleType);
        // Seasons count from 1. In season 9 the oldest one offered is 4, and in season 3 it is 1,
        // not -2.
        int oldestSeason = Math.Max(1, currentSeason - MaxPastSeasons);
        // Passes the enum value, not the index, because LoadPage casts the page's Kind back to
        // eGuildBattleType.
        ShowSeasons((int)battleType, currentSeason, oldestSeason);
    }

    protected override void LoadPage(Page page)
    {
        int seasonNumber = page.Season;
        var request = new RequestGuildRankingClass
        {
            guildNo = OwnGuild.guildNo,
            battleType = (eGuildBattleType)page.Kind,
            page = page.Number,
            seasonCount = seasonNumber,
        };
        RequestPage<GuildRankingDataClass>(page, eServerAPIType.GuildRankingList, request.ToJson(), answer => Fill(page, answer));
    }

    void Fill(Page page, GuildRankingDataClass answer)
    {
        GuildRankingInfoClass[] guilds = answer.rankingList ?? [];
        if (!TryPrepareList(page, guilds.Length, maxRowCount: answer.paging))
            return;

        GuildRankingInfoClass? ownEntry = answer.myGuildRanking;
        bool isInGuild = OwnGuild.guildNo != 0;
        // A guild number of 0 means that the player has no guild.
        bool isOwnGuildRanked = isInGuild && ownEntry is not null && ownEntry.ranking != CommonDefinition.NOT_RANKED;
        // The own guild's number, emblem and name come from local data, and the answer supplies
        // its rank and rating. An empty page doesn't get this row.
        if (guilds.Length > 0 && isOwnGuildRanked)
            AddRow(ownEntry!, OwnGuild.guildNo, OwnGuild.guildMark, OwnGuild.guildName);
        // The own guild is left out here, so that it doesn't appear a second time below its row at
        // the top.
        foreach (GuildRankingInfoClass guild in guilds)
            if (guild.guildNo != OwnGuild.guildNo)
                AddRow(guild, guild.guildNo, guild.guildMark, guild.guildName);
        List.Reposition();
    }

    void AddRow(GuildRankingInfoClass entry, int guildNo, int guildMark, string? guildName)
    {
        PersonRow row = PersonRow.BuildGuild(List.Content, List.RowWidth, guildNo, guildMark, guildName, entry.ranking);
        bool isOwnGuild = guildNo == OwnGuild.guildNo;
        ShowRating(row, isOwnGuild, entry.rating.ToNumberFormat(), entry.rankGrade);
    }
}
