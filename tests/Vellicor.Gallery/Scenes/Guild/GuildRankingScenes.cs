namespace Vellicor.Gallery;

/// <summary>How the guild stands among others, and what its members did in battles.</summary>
static class GuildRankingScenes
{
    static readonly string[] guilds = ["Lantern Oak", "SilverLanterns", "MerryFoxes", "StormyAnvils", "ButterbrotUndTee", "별빛정원", "Northwind", "Moonbrook"];

    [Scene("guild ranking")]
    static void Ranking(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        GuildBattleInfo seasons = DataManager.Instance.commonData.guildBattleInfo;
        seasons.seasonCount = [7, 7, 7];
        World.Current.Settings.SetInt("GuildRankingPvPType", (int)eGuildBattleType.RepresentativeHero);
        GuildRankingInfoClass[] rows = [.. guilds.Skip(1).Select((name, i) => Row(20_601 + i, i * 5 + 3, name, i + 1))];
        OneAnswer.Give(eServerAPIType.GuildRankingList,
            new GuildRankingDataClass { paging = 7, rankingList = rows, myGuildRanking = Row(20_501, 10, guilds[0], place: 42) });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildRanking);
    }

    [Scene("guild battle log")]
    static void Log(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        OneAnswer.Give(eServerAPIType.GuildBattleLogList,
            new GuildBattleLogDataClass { battleLogList = [.. guilds.Skip(1).Select((name, i) => new GuildBattleLogInfoClass
        {
            battleType = i % 3 == 0 ? eGuildBattleType.Elite : eGuildBattleType.RepresentativeHero,
            guildNo = 20_601 + i,
            guildName = name,
            guildMark = i * 5 + 3,
            result = i % 3 == 1 ? eBattleResult.Lose : eBattleResult.Win,
            date = Util.GetAddSecTime(Util.Now(), -i * 5000),
            attacker = new() { userNo = 1002, nickname = "별빛기사" },
        })] });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleLog);
    }

    [Scene("guild battle activity")]
    static void Activity(SceneObject canvas)
    {
        int[] members = FormationScenes.StartWithArmy(members: 12);
        OneAnswer.Give(eServerAPIType.RequestGuildBattleActivityLog,
            new GuildBattleActivityLogDataClass { logList = [.. members.Select((no, i) => new GuildBattleActivityLogInfoClass { userNo = no, ticket = i % 6 })] });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleActivityLog);
    }

    [Scene("guild elite squad")]
    static void Squad(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildEliteBattleSquad);
    }

    [Scene("guild elite squad, choice")]
    static void Choice(SceneObject canvas)
    {
        FormationScenes.StartWithArmy(members: 12);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildEliteBattleSelectMember);
        foreach (Toggle toggle in MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<Toggle>().Take(2))
            toggle.IsOn = true;
    }

    static GuildRankingInfoClass Row(int no, int mark, string name, int place) => new()
    {
        guildNo = no, guildMark = mark, guildName = name, ranking = place, rating = 2400 - 35 * place, rankGrade = (eRankGrade)Math.Clamp(10 - place, 0, 9),
    };
}
