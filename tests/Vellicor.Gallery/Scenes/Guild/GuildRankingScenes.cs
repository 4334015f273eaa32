/*
 * Shows the windows with the guild ranking, the battle logs and the elite squad, filled with
 * invented guilds. Every scene first starts a game through FormationScenes.StartWithArmy with
 * twelve members. The scenes that need server data then hand OneAnswer the reply for one request
 * type, and the window is shown last, so that the reply is in place before the window can ask for
 * it. The ranking and the battle log are both built from otherGuilds.
 */
namespace Vellicor.Gallery;

/// <summary>The ranking of all guilds, the logs of the guild's battles, and its elite squad.</summary>
static class GuildRankingScenes
{
    /// <summary>The number of the first guild in the ranking. The others follow it.</summary>
    const int FirstGuildNo = 20_601;

    /// <summary>
    /// Repeats the name that GuildScenes.StartWithGuild gives the player's guild, so the two must
    /// be changed together if they are to remain the same guild.
    /// </summary>
    const string OwnGuildName = "Lantern Oak";

    /// <summary>
    /// The position in this array decides a guild's number, emblem and rank: index 2 gives number
    /// 20,603, emblem 13 and rank 3. Another name here lengthens the ranking and the battle log
    /// alike.
    /// </summary>
    static readonly string[] otherGuilds = ["SilverLanterns", "MerryFoxes", "StormyAnvils", "ButterbrotUndTee", "별빛정원", "Northwind", "Moonbrook"];

    [Scene("guild ranking")]
    static void Ranking(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        DataManager.Instance.commonData.guildBattleInfo.seasonCount = [7, 7, 7];
        World.Current.Settings.SetInt("GuildRankingPvPType", (int)eGuildBattleType.RepresentativeHero);
        // The player's guild has rank 42, outside the listed ranks 1 to 7, so it appears only in
        // myGuildRanking.
        OneAnswer.Give(eServerAPIType.GuildRankingList, new GuildRankingDataClass
        {
            paging = otherGuilds.Length,
            rankingList = [.. otherGuilds.Select((name, i) => CreateRankingEntry(FirstGuildNo + i, GetEmblem(i), name, ranking: i + 1))],
            myGuildRanking = CreateRankingEntry(20_501, emblem: 10, OwnGuildName, ranking: 42),
        });
        WindowManager.Instance.Show(null, eWindowType.GuildRanking);
    }

    [Scene("guild battle log")]
    static void BattleLog(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        // The remainders mix the cases: indices 0, 3 and 6 are elite battles, all won, while the
        // other battles are lost at 1 and 4 and won at 2 and 5. Dates go back by 5000 per entry,
        // so the newest battle comes first.
        GuildBattleLogInfoClass[] battles = [.. otherGuilds.Select((name, i) => new GuildBattleLogInfoClass
        {
            battleType = i % 3 == 0 ? eGuildBattleType.Elite : eGuildBattleType.RepresentativeHero,
            guildNo = FirstGuildNo + i,
            guildName = name,
            guildMark = GetEmblem(i),
            result = i % 3 == 1 ? eBattleResult.Lose : eBattleResult.Win,
            date = Util.GetAddTime(Util.Now(), -i * 5000),
            attacker = new() { userNo = 1002, nickname = "별빛기사" },
        })];
        OneAnswer.Give(eServerAPIType.GuildBattleLogList, new GuildBattleLogDataClass { battleLogList = battles });
        WindowManager.Instance.Show(null, eWindowType.GuildBattleLog);
    }

    /// <summary>How many battle tickets each member has left today.</summary>
    [Scene("guild battle activity")]
    static void ActivityLog(SceneObject canvas)
    {
        int[] userNos = FormationScenes.StartWithArmy(members: 12);
        // The tickets run from 0 to 5 and start again, so twelve members show each count twice.
        GuildBattleActivityLogInfoClass[] entries = [.. userNos.Select((no, i) => new GuildBattleActivityLogInfoClass { userNo = no, ticket = i % 6 })];
        OneAnswer.Give(eServerAPIType.RequestGuildBattleActivityLog, new GuildBattleActivityLogDataClass { logList = entries });
        WindowManager.Instance.Show(null, eWindowType.GuildBattleActivityLog);
    }

    /// <summary>The four members who fight in elite battles.</summary>
    [Scene("guild elite squad")]
    static void EliteSquad(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        WindowManager.Instance.Show(null, eWindowType.GuildEliteBattleSquad);
    }

    [Scene("guild elite squad, choice")]
    static void EliteSquadChoice(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        WindowManager.Instance.Show(null, eWindowType.GuildEliteBattleSelectMember);
        foreach (Toggle toggle in TopWindow.Object.GetComponentsInChildren<Toggle>().Take(2))
            toggle.IsOn = true;
    }

    /// <summary>
    /// Gives 3, 8, 13 and so on, so no two guilds share an emblem, and none gets the 10 of the
    /// player's guild.
    /// </summary>
    static int GetEmblem(int guildIndex) => guildIndex * 5 + 3;

    /// <summary>
    /// Rating and grade both follow from the rank. Rank 1 gets 2365 and grade 9, rank 7 gets 2155
    /// and grade 3. Rank 42 gets 930, and its grade of -32 is raised to 0 by the clamp.
    /// </summary>
    static GuildRankingInfoClass CreateRankingEntry(int guildNo, int emblem, string name, int ranking) => new()
    {
        guildNo = guildNo,
        guildMark = emblem,
        guildName = name,
        ranking = ranking,
        rating = 2400 - 35 * ranking,
        rankGrade = (eRankGrade)Math.Clamp(10 - ranking, 0, 9),
    };
}
