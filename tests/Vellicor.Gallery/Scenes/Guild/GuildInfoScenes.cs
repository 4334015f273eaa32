using static Vellicor.Protocol.eGuildExperienceLogType;

namespace Vellicor.Gallery;

/// <summary>What is told of guilds: of the player's own, and of others.</summary>
static class GuildInfoScenes
{
    [Scene("guild detail")]
    static void Detail(SceneObject canvas) => ShowDetail(tab: 0);

    [Scene("guild detail, members")]
    static void DetailMembers(SceneObject canvas) => ShowDetail(tab: 1);

    [Scene("guild detail, master research")]
    static void DetailMasterResearch(SceneObject canvas) => ShowDetail(tab: 2);

    [Scene("guild detail, member research")]
    static void DetailUserResearch(SceneObject canvas) => ShowDetail(tab: 3);

    [Scene("guild detail, failed")]
    static void FailedDetail(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 3);
        World.Current.SetService(new ServerAddress("https://load.test"));    // one on this machine is always there
        World.Current.SetService<IMachine>(new HeadlessDesktop { Language = World.Current.GetService<IMachine>().Language, IsOnline = false });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildDetailInfo, 20_103);
    }

    [Scene("guild information")]
    static void Standing(SceneObject canvas) => ShowInformation(tab: 0).OnResult(eServerAPIType.RequestGuildCurrentBattleInfo,
        eServerResult.OK, new GuildCurrentBattleInfoClass
    {
        totalWin = 48, totalLose = 31, rankGrade = [eRankGrade.Gold1, eRankGrade.Silver1, eRankGrade.Bronze2, eRankGrade.Platinum],
        rankRating = [2050, 1120, 1000, 460], rankRanking = [61, 24, 9999, 12],
    });

    [Scene("guild information, attendance")]
    static void Attendance(SceneObject canvas) => ShowInformation(tab: 1).OnResult(eServerAPIType.RequestGuildAttendanceInfo, eServerResult.OK,
        new GuildAttendanceInfoClass { attendance = [new() { userNo = 1, isAttendance = true }, new() { userNo = 1002, isAttendance = true }, new() { userNo = 1004, isAttendance = true }] });

    [Scene("guild information, log")]
    static void Log(SceneObject canvas) => ShowInformation(tab: 2).OnResult(eServerAPIType.RequestGuildExperienceLog,
        eServerResult.OK, new GuildExperienceLogDataClass
    {
        logList =
        [
            new() { userNo = 1004, nickname = "Kestrel", guildExpLogType = MemberGuildBattleWin, logTime = "2026-01-05 12:31:00" },
            new() { guildExpLogType = MemberAttendance10, logTime = "2026-01-05 12:02:10" },
            new() { userNo = 1003, nickname = "Morgenröte", guildExpLogType = MemberAttendance, logTime = "2026-01-05 12:02:10" },
            new() { userNo = 1006, nickname = "Ironheart", guildExpLogType = ResearchCompleted, logTime = "2026-01-05 09:40:51" },
        ],
    });

    [Scene("guild information, rewards")]
    static void Rewards(SceneObject canvas)
    {
        StartWithRewards();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Guildlnfo);
        Window<Guildlnfo>().ShowTab(3);
    }

    internal static void StartWithRewards()
    {
        GuildScenes.StartWithGuild(members: 12);
        DataManager.Instance.commonData.guildBattleRewardInfo.rankingList = [.. Enumerable.Range(0, 3).Select(_ => new GuildBattleRewardRanking
        {
            rewardItem = [.. Enumerable.Range(1, 10).Select(tier => new GuildBattleRewardAsset { tier = tier, guildPointAmount = 2200 - 200 * tier, asset = [eAssetType.Item], amount = [22 - 2 * tier] })],
        })];
    }

    [Scene("guild hero choice")]
    static void HeroChoice(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 12);
        List<UserCharacterInfo> heroes = DataManager.Instance.userData.userCharacterData.GetCharacterList();
        for (int i = 0; i < 9; i++)
            (heroes[i * 3].purchased, heroes[i * 3].allPosition) = (true, eUnitPosition.A + i);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ChangeRepresentationHero);
    }

    static void ShowDetail(int tab)
    {
        GuildScenes.StartWithGuild(members: 3);
        OneAnswer.Give(eServerAPIType.RequestGuildDetailInfo, new GuildDetailInfoClass
        {
            guildName = "StormyAnvils",
            guildMark = 5,
            guildMasterNo = 1005,
            guildExp = 64_000,
            memberList = GuildScenes.CreateMembers(20)[3..],
            masterResearchList = [.. Enumerable.Range(0, 9)
                .Select(index => new UserGuildResearchMasterInfoClass { index = index, level = Math.Max(0, 14 - 3 * index) })],
            userResearchList = [.. Enumerable.Range(0, 8).Select(index => new UserGuildResearchUserInfoClass { index = index, exp = 2400 - 290 * index })],
            eliteSquad = [1005, 1006, 1007, 1008],
        });
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildDetailInfo, 20_103);
        World.Current.Step(1f / 60f);
        Window<GuildDetailInfo>().ShowTab(tab);
    }

    static Guildlnfo ShowInformation(int tab)
    {
        GuildScenes.StartWithGuild(members: 12);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Guildlnfo);
        Guildlnfo window = Window<Guildlnfo>();
        window.ShowTab(tab);
        return window;
    }

    static T Window<T>() where T : Component => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
}
