namespace Vellicor.Gallery;

/// <summary>The guild's research, and gifts for its members.</summary>
static class ResearchScenes
{
    /// <summary>The members' names. The first member is the player.</summary>
    static readonly string[] names = ["Player", "Sandra", "하늘나라용사", "Maximilian", "Waldläuferin", "Noa", "이슬비", "Otto", "Kim", "[b]Bracket[/b]"];

    static readonly string[] countries = ["kr", "us", "kr", "de", "at", "il", "kr", "ch", "jp", "fr"];

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Scene("guild research, master")]
    static void MasterResearch(SceneObject canvas) => EnterResearch(GuildMenuResearch.MasterTab);

    [Scene("guild research, members")]
    static void MemberResearch(SceneObject canvas) => EnterResearch(GuildMenuResearch.MemberTab);

    /// <summary>The last rows of the master's research, which aren't open yet.</summary>
    [Scene("guild research, master, closed")]
    static void ClosedMasterResearch(SceneObject canvas)
    {
        MasterResearch(canvas);
        ScrollToEnd();
    }

    /// <summary>The last rows of the members' research, which aren't open yet.</summary>
    [Scene("guild research, members, closed")]
    static void ClosedMemberResearch(SceneObject canvas)
    {
        MemberResearch(canvas);
        ScrollToEnd();
    }

    [Scene("window research ranking")]
    static void Ranking(SceneObject canvas)
    {
        StartWithResearch();
        WindowManager.Instance.Show(null, eWindowType.GuildResearchRanking);
    }

    /// <summary>The members who take part in a research.</summary>
    [Scene("window researchers")]
    static void Researchers(SceneObject canvas)
    {
        StartWithResearch();
        WindowManager.Instance.Show(null, eWindowType.UserResearchLog, Guild.memberResearchList[0]);
    }

    /// <summary>The card that announces the end of the player's research. After a second, the card with the daily quest takes its place.</summary>
    [Scene("notice research")]
    static void FinishedResearch(SceneObject canvas)
    {
        StartWithResearch();
        DailyQuestNotice.IsWanted = false;    // The two cards would take turns.
        FinishedResearchNotice.FinishTime = Util.GetAddTime(-60);
        FinishedResearchNotice.Instance.Show();
    }

    [Scene("window guild gift")]
    static void GiftPackages(SceneObject canvas)
    {
        StartWithResearch();
        WindowManager.Instance.Show(null, eWindowType.GuildGift);
    }

    /// <summary>The player has chosen a gift and three members who get it.</summary>
    [Scene("window guild gift, members")]
    static void GiftMembers(SceneObject canvas)
    {
        GiftPackages(canvas);
        SceneObject window = TopWindow.Object;
        ListRow secondPackage = window.GetComponentsInChildren<ListRow>().ElementAt(1);
        secondPackage.Object.GetComponentsInChildren<Button>().Last().Clicked!();

        Toggle[] toggles = [.. window.GetComponentsInChildren<Toggle>()];
        foreach (int index in (ReadOnlySpan<int>)[2, 4, 5])
        {
            toggles[index].IsOn = true;
            toggles[index].ChangedByPlayer!(true);
        }
    }

    /// <summary>The game asks whether the player wants to pay for the gift.</summary>
    [Scene("window guild gift, question")]
    static void GiftQuestion(SceneObject canvas)
    {
        GiftMembers(canvas);
        TopWindow.Object.GetRequiredComponent<GuildGift>().OnClick_Pay();
    }

    static void ScrollToEnd()
    {
        ScrollPanel list = WorldMapGuild.Instance.Object.GetComponentsInChildren<ScrollPanel>().First(panel => panel.Object.IsActive && panel.MaxOffset > 0f);
        list.JumpTo(list.MaxOffset);
    }

    static void EnterResearch(int tab)
    {
        StartWithResearch();
        GuildMenuResearch.RememberedTab = tab;
        MainMenu.Instance.ShowMenu(eMainMenu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
    }

    /// <summary>Starts the game with a player who leads a guild, which has researched for about two months.</summary>
    static void StartWithResearch()
    {
        ExampleGame.Start();
        DataManager.Instance.userData.userSaveData.nickName = names[0];
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
            mission.SetDone();
        MissionManager.Instance.UpdateCurrentMission();

        Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo
        {
            guildNo = 7,
            guildName = "Oak",
            guildMark = 4,
            guildMasterNo = DataManager.GetUserNo(),
            guildExperience = 5200,
            guildPoint = 12_450,
            guildMemerList = [.. names.Select(CreateMember)],
        });

        int[] masterLevels = [100, 5, 3, 1];
        Guild.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass
        {
            masterResearchList = [.. masterLevels.Select((level, index) => new UserGuildResearchMasterInfoClass { index = index, level = level })],
            userResearchList =
            [
                new() { index = 0, exp = 2100, logList = [CreateLog(0, remainingHours: 4.98f), CreateLog(2, remainingHours: 0.3f), CreateLog(4, remainingHours: 0f)] },
                new() { index = 1, exp = 900, logList = [CreateLog(5, remainingHours: 1f)] },
                new() { index = 2, exp = 420 },
            ],
        });
    }

    static GuildUserInfo CreateMember(string name, int index) => new()
    {
        index = index,
        userNo = index == 0 ? DataManager.GetUserNo() : 900 + index,
        userNickName = name,
        portraitIndex = index + 1,
        location = countries[index],
        totalResearchTime = 1300 - (index + 4) % 10 * 120,
    };

    /// <summary>Creates the entry of a member who takes part in a research.</summary>
    static UserGuildResearchUserLogInfoClass CreateLog(int memberIndex, float remainingHours) => new()
    {
        userNo = Guild.GetGuildMemberList()[memberIndex].userNo,
        nickname = names[memberIndex],
        portraitIndex = memberIndex + 1,
        finishResearchTime = Util.GetAddTime((long)(remainingHours * 3600f)),
    };
}
