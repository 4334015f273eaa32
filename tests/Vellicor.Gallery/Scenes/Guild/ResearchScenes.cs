using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The guild's research, and gifts for its members.</summary>
static class ResearchScenes
{
    static readonly string[] names = ["Player", "Sandra", "하늘나라용사", "Maximilian", "Waldläuferin", "Noa", "이슬비", "Otto", "Kim", "[b]Bracket[/b]"];
    static readonly string[] regions = ["kr", "us", "kr", "de", "at", "il", "kr", "ch", "jp", "fr"];

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Scene("guild research, master")]
    static void Masters(SceneObject canvas) => Enter(GuildMenuResearch.MasterTab);

    [Scene("guild research, members")]
    static void Members(SceneObject canvas) => Enter(GuildMenuResearch.MemberTab);

    [Scene("window research ranking")]
    static void Ranking(SceneObject canvas)
    {
        Found();
        MessageBoxManager.Instance.Show(null, Kind.GuildResearchRanking);
    }

    [Scene("window researchers")]
    static void Researchers(SceneObject canvas)
    {
        Found();
        MessageBoxManager.Instance.Show(null, Kind.UserResearchLog, Guild.userResearchList[0]);
    }

    [Scene("notice research")]
    static void Notice(SceneObject canvas)
    {
        Found();
        CompleteResearchUI.FinishTime = Util.GetAddTime(-60);
        CompleteResearchUI.Instance.Show();
    }

    [Scene("window guild gift")]
    static void Packages(SceneObject canvas)
    {
        Found();
        MessageBoxManager.Instance.Show(null, Kind.GuildGift);
    }

    [Scene("window guild gift, members")]
    static void Gift(SceneObject canvas)
    {
        Packages(canvas);
        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        window.GetComponentsInChildren<ListRow>().ElementAt(1).Object.GetComponentsInChildren<Button>().Last().Clicked!();
        foreach (Toggle toggle in window.GetComponentsInChildren<Toggle>().Where((_, i) => i is 2 or 4 or 5))
            { toggle.IsOn = true; toggle.ChangedByPlayer!(true); }
    }

    static void Enter(int tab)
    {
        Found();
        GuildMenuResearch.RememberedTab = tab;
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
    }

    /// <summary>A guild in its second month, led by the player.</summary>
    static void Found()
    {
        Play.Start();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo
        {
            guildNo = 7,
            guildName = "Oak",
            guildMark = 4,
            guildMasterNo = DataManager.GetUserNo(),
            guildExperience = 5200,
            guildPoint = 12_450,
            guildMemerList = [.. names.Select((name, i) => new GuildUserInfo
            {
                index = i,
                userNo = i == 0 ? DataManager.GetUserNo() : 900 + i,
                userNickName = name,
                portraitIndex = i + 1,
                location = regions[i],
                totalResearchTime = 1300 - (i + 4) % 10 * 120,
            })],
        });
        Guild.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass
        {
            masterResearchList = [.. new[] { 100, 5, 3, 1 }.Select((level, i) => new UserGuildResearchMasterInfoClass { index = i, level = level })],
            userResearchList = [.. new[] { 2100, 900, 420 }.Select((exp, i) => new UserGuildResearchUserInfoClass { index = i, exp = exp, logList = i == 0 ? [Run(0, 4.98f), Run(2, 0.3f), Run(4, 0f)] : i == 1 ? [Run(5, 1f)] : null })],
        });
    }

    static UserGuildResearchUserLogInfoClass Run(int member, float hours) => new()
    {
        userNo = Guild.GetGuildMemberList()[member].userNo,
        nickname = names[member],
        portraitIndex = member + 1,
        finishResearchTime = Util.GetAddTime((long)(hours * 3600f)),
    };
}
