/*
 * Sets up gallery scenes for two guild windows, one for another guild and one for the player's
 * own, and for the choice of the representing hero. Each scene first starts a game with a guild of
 * its own, then opens the window through the window manager, so no scene depends on another.
 * Server answers are made up here and reach a window in two ways: for another guild the answer is
 * laid ready before the window opens, while for the own guild it is passed to the open window's
 * OnResult. Rewards take neither path, but are written into the common data beforehand.
 */
using static Vellicor.Protocol.eGuildExperienceLogType;

namespace Vellicor.Gallery;

/// <summary>The windows that describe the player's guild and other guilds.</summary>
static class GuildInfoScenes
{
    [Scene("guild detail")]
    static void Detail(SceneObject canvas) => ShowOtherGuild(tab: 0);

    [Scene("guild detail, members")]
    static void DetailMembers(SceneObject canvas) => ShowOtherGuild(tab: 1);

    [Scene("guild detail, master research")]
    static void DetailMasterResearch(SceneObject canvas) => ShowOtherGuild(tab: 2);

    [Scene("guild detail, member research")]
    static void DetailUserResearch(SceneObject canvas) => ShowOtherGuild(tab: 3);

    /// <summary>The game couldn't load the other guild, because there is no connection.</summary>
    [Scene("guild detail, failed")]
    static void FailedDetail(SceneObject canvas)
    {
        GuildScenes.StartWithGuild(members: 3);

        // Only a server on another machine can be unreachable.
        World.Current.SetService(new ServerAddress("https://load.test"));
        // The language is read from the old machine service before the next line replaces that
        // service, so the offline machine keeps the language the scene was started with.
        string language = World.Current.GetService<IMachine>().Language;
        World.Current.SetService<IMachine>(new HeadlessDesktop { Language = language, IsOnline = false });
        // The window opens last, when the remote address and the offline machine are already in
        // place for its request.
        WindowManager.Instance.Show(null, eWindowType.GuildDetailInfo, 20_103);
    }

    /// <summary>The guild's victories, and its rank in each kind of battle.</summary>
    [Scene("guild information")]
    static void Standing(SceneObject canvas)
    {
        GuildNews window = ShowOwnGuild(tab: 0);
        window.OnResult(eServerAPIType.RequestGuildCurrentBattleInfo, eServerResult.OK, GuildBattleScenes.CreateStanding());
    }

    [Scene("guild information, attendance")]
    static void Attendance(SceneObject canvas)
    {
        GuildNews window = ShowOwnGuild(tab: 1);
        // Members who are absent get no entry at all, rather than one with isAttendance set to
        // false.
        int[] userNosOfPresentMembers = [1, 1002, 1004];
        var answer = new GuildAttendanceInfoClass
        {
            attendance = [.. userNosOfPresentMembers.Select(no => new GuildMemberAttendanceInfoClass { userNo = no, isAttendance = true })],
        };
        window.OnResult(eServerAPIType.RequestGuildAttendanceInfo, eServerResult.OK, answer);
    }

    /// <summary>How the guild has gained experience.</summary>
    [Scene("guild information, log")]
    static void Log(SceneObject canvas)
    {
        GuildNews window = ShowOwnGuild(tab: 2);
        // The entries run from newest to oldest. The second names no member, so its userNo and
        // nickname keep their default values.
        GuildExperienceLogClass[] entries =
        [
            new() { userNo = 1004, nickname = "Kestrel", guildExpLogType = MemberGuildBattleWin, logTime = "2026-01-05 12:31:00" },
            new() { guildExpLogType = MemberAttendance10, logTime = "2026-01-05 12:02:10" },
            new() { userNo = 1003, nickname = "Morgenröte", guildExpLogType = MemberAttendance, logTime = "2026-01-05 12:02:10" },
            new() { userNo = 1006, nickname = "Ironheart", guildExpLogType = ResearchCompleted, logTime = "2026-01-05 09:40:51" },
        ];
        window.OnResult(eServerAPIType.RequestGuildExperienceLog, eServerResult.OK, new GuildExperienceLogDataClass { logList = entries });
    }

    [Scene("guild information, rewards")]
    static void Rewards(SceneObject canvas)
    {
        StartWithRewards();
        WindowManager.Instance.Show(null, eWindowType.GuildNews);
        TopWindow.Get<GuildNews>().ShowTab(3);
    }

    /// <summary>The player chooses the hero who represents him in the guild's home and in its battles.</summary>
    [Scene("guild hero choice")]
    static void HeroChoice(SceneObject canvas)
    {
        const int additionalHeroes = 9;
        GuildScenes.StartWithGuild(members: 12);
        List<Hero> heroes = DataManager.Instance.userData.heroData.GetHeroList();
        for (int i = 0; i < additionalHeroes; i++)
        {
            // Takes every third hero, at indexes 0, 3 and so on up to 24, so the list must hold at
            // least 25 heroes. Each gets a position of its own, from A to A + 8.
            Hero hero = heroes[i * 3];
            hero.purchased = true;
            hero.allPosition = eUnitPosition.A + i;
        }
        WindowManager.Instance.Show(null, eWindowType.ChangeRepresentationHero);
    }

    /// <summary>Starts the game with a player who leads a guild, and with loaded rewards for all battle seasons.</summary>
    internal static void StartWithRewards()
    {
        GuildScenes.StartWithGuild(members: 12);
        // Rewards fall evenly with the tier: tier 1 gives 2000 points and 20 items, tier 10 gives
        // 200 points and 2 items. An eleventh tier would come to zero.
        GuildBattleRewardAsset[] rewards = [.. Enumerable.Range(1, 10).Select(tier =>
            new GuildBattleRewardAsset { tier = tier, guildPointAmount = 2200 - 200 * tier, asset = [eAssetType.Item], amount = [22 - 2 * tier] })];
        var ranking = new GuildBattleRewardRanking { rewardItem = rewards };
        // All three places hold the same ranking object, so a change to one shows in the others.
        DataManager.Instance.commonData.guildBattleRewardInfo.rankingList = [ranking, ranking, ranking];
    }

    static void ShowOtherGuild(int tab)
    {
        const int guildNo = 20_103;
        GuildScenes.StartWithGuild(members: 3);
        // The answer has to be ready before the window opens and asks for it. The first three of
        // the twenty created members are left out. Research levels run 14, 11, 8, 5, 2 and then
        // stay at 0, because Math.Max stops them from going negative; the experience falls from
        // 2400 to 370.
        OneAnswer.Give(eServerAPIType.RequestGuildDetailInfo, new GuildDetailInfoClass
        {
            guildName = "StormyAnvils",
            guildMark = 5,
            guildMasterNo = 1005,
            guildExp = 64_000,
            memberList = GuildScenes.CreateMembers(20)[3..],
            masterResearchList = [.. Enumerable.Range(0, 9)
                .Select(index => new UserGuildResearchMasterInfoClass { index = index, level = Math.Max(0, 14 - 3 * index) })],
            userResearchList = [.. Enumerable.Range(0, 8)
                .Select(index => new UserGuildResearchUserInfoClass { index = index, exp = 2400 - 290 * index })],
            eliteSquad = [1005, 1006, 1007, 1008],
        });
        WindowManager.Instance.Show(null, eWindowType.GuildDetailInfo, guildNo);
        World.Current.Step(1f / 60f);    // the answer comes in the next frame
        TopWindow.Get<GuildDetailInfo>().ShowTab(tab);
    }

    /// <summary>
    /// Returns the window with the tab already chosen, so that the caller can pass it the answer
    /// belonging to that tab.
    /// </summary>
    static GuildNews ShowOwnGuild(int tab)
    {
        GuildScenes.StartWithGuild(members: 12);
        WindowManager.Instance.Show(null, eWindowType.GuildNews);
        GuildNews window = TopWindow.Get<GuildNews>();
        window.ShowTab(tab);
        return window;
    }
}
