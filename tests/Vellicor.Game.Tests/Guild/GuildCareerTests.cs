using static Vellicor.Game.Tests.GuildTexts;
using static Vellicor.Game.Tests.GuildWindowPlay;

namespace Vellicor.Game.Tests;

/// <summary>Guilds of the built-in server with two players, who have their accounts on the same machine. Both have to see the same guild.</summary>
public sealed class GuildCareerTests : IDisposable
{
    /// <summary>The accounts of the two players.</summary>
    const int Founder = 0, Friend = 1;

    const string GuildName = "LanternOak";

    Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;

    /// <summary>Whether a red dot on the open chat says that there are new messages.</summary>
    static bool HasNewMessages => MainMenu.Instance.ParentOfCoveringScreens.ShowsMark();

    public GuildCareerTests()
    {
        play.TouchToStart();
        GoHome();
    }

    public void Dispose() => play.Dispose();

    [Fact, Trait("Length", "Long")]
    public void A_friend_finds_the_guild_by_a_part_of_its_name_and_sees_who_leads_it_and_as_which_hero()
    {
        int founder = FoundGuild();
        eUnitID hero = ChooseOtherRepresentative();

        PlayAs(Friend);
        JoinGuildOfFounder();

        Assert.Equal(GuildName, Player.userSaveData.guildName);
        Assert.Equal(founder, Guild.guildInfo.guildMasterNo);
        Assert.Equal(hero, Guild.GetGuildMember(founder)!.representationHeroID);
    }

    [Fact, Trait("Length", "Long")]
    public void In_its_first_month_a_guild_fills_up_and_rises_by_levels_and_both_players_always_see_the_same()
    {
        const int highestLevel = 15;
        FoundGuildWithFriend();
        StartFirstResearch<MemberResearchRow>();

        for (int week = 1; week <= 4; week++)
        {
            PlayAs(Founder, hoursLater: 7f * 24f);
            StartFirstResearch<MasterResearchRow>();
            AssertSameGuildFor(Friend);
        }

        Assert.Equal(4, Guild.masterResearchList[0].level);    // one for each week
        Assert.Equal(UserGuildData.MaxMembers, Guild.GetGuildMemberList().Length);
        Assert.InRange(Guild.GetGuildLevel(), 3, highestLevel);
    }

    /// <summary>A research takes five hours. The guild ranks its members by the hours that each has researched.</summary>
    [Fact, Trait("Length", "Long")]
    public void The_hours_of_a_finished_research_are_added_to_those_of_the_member()
    {
        int friend = FoundGuildWithFriend();
        StartFirstResearch<MemberResearchRow>();

        PlayAs(Founder, hoursLater: 24f);

        Assert.Equal(5, Guild.GetGuildMember(friend)!.totalResearchTime);
    }

    [Fact, Trait("Length", "Long")]
    public void A_founder_can_make_his_friend_the_master_who_then_decides_about_the_research()
    {
        int friend = FoundGuildWithFriend();

        PlayAs(Founder, hoursLater: 7f * 24f);
        ManageMember(friend, Captions.HandOverMastership);
        bool isFounderStillMaster = Guild.IsPlayerMaster();
        PlayAs(Friend);
        StartFirstResearch<MasterResearchRow>();

        Assert.False(isFounderStillMaster);
        Assert.True(Guild.IsPlayerMaster());
        Assert.Equal(1, Guild.masterResearchList[0].level);
        AssertSameGuildFor(Founder);
    }

    [Fact, Trait("Length", "Long")]
    public void A_player_who_has_left_the_guild_has_no_part_in_it_and_can_join_no_other_one_at_once()
    {
        int friend = FoundGuildWithFriend();

        ManageMember(friend, Captions.LeaveGuild);

        Assert.Equal("", Player.userSaveData.guildName);
        Assert.Equal(0, Player.userSaveData.guildNo);
        Assert.False(Guild.CanJoinOrCreate());
        Assert.True(WorldMap.Instance.IsShown());
        PlayAs(Founder);
        Assert.Null(Guild.GetGuildMember(friend));
    }

    [Fact, Trait("Length", "Long")]
    public void When_the_master_leaves_another_member_becomes_the_master()
    {
        int founder = FoundGuild();
        PlayAs(Friend);
        JoinGuildOfFounder();

        PlayAs(Founder);
        ManageMember(founder, Captions.LeaveGuild);
        PlayAs(Friend);

        Assert.Null(Guild.GetGuildMember(founder));
        Assert.NotNull(Guild.GetGuildMember(Guild.guildInfo.guildMasterNo));
    }

    [Fact, Trait("Length", "Long")]
    public void Eleven_hours_after_leaving_a_guild_a_player_can_join_another_one_and_his_old_master_sees_its_name()
    {
        int friend = FoundGuildWithFriend();
        ManageMember(friend, Captions.LeaveGuild);

        PlayAs(Friend, hoursLater: 11f);
        JoinOtherGuild();
        var (newGuild, newName) = (Guild.guildInfo.guildNo, Guild.guildInfo.guildName);
        PlayAs(Founder, hoursLater: 1f);
        UserSaveData friendAsFounderSeesHim = LoadPlayer(friend);

        Assert.NotEqual(newGuild, Guild.guildInfo.guildNo);    // The founder is still in the old one.
        Assert.Equal(GuildName, Player.userSaveData.guildName);
        Assert.Equal(newGuild, friendAsFounderSeesHim.guildNo);
        Assert.Equal(newName, friendAsFounderSeesHim.guildName);
    }

    [Fact]
    public void The_master_decides_who_of_the_applicants_becomes_a_member()
    {
        FoundGuild(requiresApproval: true);
        int applicants = WaitForApplicants();

        Window.GetComponentsInChildren<GuildApplicantRow>().First().Touch(Captions.Approve);
        Wait(seconds: 1f);
        Window.GetComponentsInChildren<GuildApplicantRow>().First().Touch(Deny);
        Wait(seconds: 1f);

        Assert.Equal(2, Guild.GetGuildMemberList().Length);
        Assert.Equal(applicants - 2, Window.GetComponentsInChildren<GuildApplicantRow>().Count());
    }

    [Fact]
    public void When_everybody_may_join_all_applicants_become_members_at_once()
    {
        FoundGuild(requiresApproval: true);
        int applicants = WaitForApplicants();

        TouchTab(SettingsTab);
        Touch(Captions.AtOnce);
        Touch(Captions.ChangeSettings);
        Wait(seconds: 1f);

        Assert.Equal(1 + applicants, Guild.GetGuildMemberList().Length);
        Assert.Empty(Window.GetComponentsInChildren<GuildApplicantRow>());
    }

    [Fact]
    public void A_message_that_the_player_has_seen_in_the_guilds_home_isnt_new_in_the_chat()
    {
        FoundGuild();
        SendMessageInHome("Good morning!");

        OpenChat();

        Assert.False(HasNewMessages);
    }

    [Fact]
    public void A_message_that_comes_while_the_chat_covers_the_guilds_home_is_new()
    {
        FoundGuild();
        SendMessageInHome("Good morning!");
        OpenChat();

        SendMessageInHome("Is anybody there?");

        Assert.True(HasNewMessages);
    }

    [Fact]
    public void The_line_that_runs_over_the_screen_doesnt_repeat_what_the_player_has_seen_in_the_guilds_home()
    {
        FoundGuild();
        SendMessageInHome("Good morning!");

        WorldMapGuild.Instance.Hide();
        Wait(seconds: 15f);

        Assert.Contains(GuildChatManager.Instance.GetMessages(), line => line.message == "Good morning!");
        Assert.DoesNotContain("Good morning!", TipMessageManager.Instance.Object.Read(), StringComparison.Ordinal);
    }

    /// <summary>Everything about the guild that all its members should see alike.</summary>
    static string DescribeGuild() => string.Join(", ",
    [
        Guild.guildInfo.guildName, Guild.guildInfo.guildMark, Guild.guildInfo.guildMasterNo, Guild.guildInfo.guildExperience, Guild.guildInfo.guildPoint,
        .. Guild.masterResearchList.Select(research => research.GetBonus()),
        .. Guild.memberResearchList.Select(research => research.exp),
        .. Guild.GetGuildMemberList().Select(member => (member.userNo, member.userNickName, member.representationHeroID, member.realMaxClearStage)),
    ]);

    /// <summary>
    /// Compares what both players see. The other player comes first, because the first visit of a member on each day brings the guild experience.
    /// </summary>
    void AssertSameGuildFor(int otherAccount)
    {
        int currentAccount = ServerAccountManager.Instance.GetAccountToPlay().server;
        PlayAs(otherAccount);
        string otherDescription = DescribeGuild();
        PlayAs(currentAccount);
        Assert.Equal(otherDescription, DescribeGuild());
    }

    /// <summary>Touches the button of the first research, which raises or starts it.</summary>
    /// <typeparam name="T">The kind of row: that of the master's research, or of the members'.</typeparam>
    static void StartFirstResearch<T>() where T : Component
    {
        CloseWindows();
        WorldMap.Instance.ReturnToRegions();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        SceneObject row = WorldMapGuild.Instance.Object.GetComponentsInChildren<T>().First().Object;
        row.GetComponentsInChildren<KitButton>().Last(button => button.Caption is not null).Button.Click();
        Wait(seconds: 1f);
    }

    /// <summary>Starts the game again with one of the accounts.</summary>
    void PlayAs(int account, float hoursLater = 0f)
    {
        play = play.StartAgain(hoursLater);
        play.ChooseAccount(account);
        play.TouchToStart();
        GoHome();

        // By now, the server has paid the rewards of seasons that have ended meanwhile.
        Guild.RequestGuildInfo(needToForceUpdate: true);
        Wait(seconds: 1f);
    }

    /// <summary>Waits for the windows and hints after the start, closes them, and opens the map.</summary>
    void GoHome()
    {
        const double startSeconds = 8.0;
        double end = play.World.ElapsedTime.TotalSeconds + startSeconds;
        play.PlayUntil(() => play.World.ElapsedTime.TotalSeconds > end, seconds: 10f);
        OwnGuild.CloseStartWindows();
        OpenTab(eMainMenu.WorldMap);
    }

    /// <summary>Loads what the present player may see of somebody else.</summary>
    UserSaveData LoadPlayer(int userNo)
    {
        var request = new RequestUserInfoClass { userNo = userNo };
        return new UserData(play.Request<SaveDataClass>(eServerAPIType.GetUserInfo, request.ToJson())).userSaveData;
    }

    /// <returns>The player's user number.</returns>
    static int FoundGuild(bool requiresApproval = false)
    {
        const long jewels = 1500, jewelsLeft = 500;
        Player.SetHighestStageEver(eStageMode.Forest, 150);
        Own(eAssetType.Jewel, jewels);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        Wait(seconds: 1f);
        Touch(CreateOwnGuild);

        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = GuildName;
        Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        if (requiresApproval)
            Touch(Captions.Approve);
        Touch(GuildTexts.FoundGuild);
        Wait(seconds: 1f);
        Assert.Equal(jewelsLeft, CountOwned(eAssetType.Jewel));
        Assert.True(Guild.IsPlayerMaster());
        Assert.True(WorldMapGuild.Instance.IsShown());
        return DataManager.GetUserNo();
    }

    /// <summary>Founds a guild with the first account, and joins it with the second one, which plays on.</summary>
    /// <returns>The friend's user number.</returns>
    int FoundGuildWithFriend()
    {
        FoundGuild();
        PlayAs(Friend);
        JoinGuildOfFounder();
        return DataManager.GetUserNo();
    }

    /// <summary>Searches for a part of the founder's guild, and joins it.</summary>
    static void JoinGuildOfFounder()
    {
        OpenGuildList();
        Touch(Captions.SearchGuild);
        World.Current.FocusedField!.Type("lantern");
        Touch(Captions.SearchGuild);
        Wait(seconds: 1f);
        Join(Window.Find<GuildListRow>(GuildName));
    }

    /// <summary>Joins one of the guilds that the server proposes, and that accept everybody.</summary>
    static void JoinOtherGuild()
    {
        OpenGuildList();
        Join(Window.GetComponentsInChildren<GuildListRow>().First(IsOtherGuildForEverybody));

        static bool IsOtherGuildForEverybody(GuildListRow row) =>
            row.Read().Contains(Captions.JoinAtOnce, StringComparison.Ordinal) && !row.Read().Contains(GuildName, StringComparison.Ordinal);
    }

    static void OpenGuildList()
    {
        Assert.False(Guild.IsJoinedGuild());
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        Wait(seconds: 1f);
    }

    static void Join(GuildListRow guild)
    {
        guild.Touch(Captions.JoinAtOnce);
        Wait(seconds: 1f);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(WorldMapGuild.Instance.IsShown());
    }

    /// <summary>Touches a button in the row of a member in the management window, and confirms the question that follows.</summary>
    static void ManageMember(int userNo, string button)
    {
        CloseWindows();
        WorldMap.Instance.ReturnToRegions();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        Wait(seconds: 0.1f);
        WorldMapGuild.Instance.Touch("settings");
        TouchTab(MembersTab);

        Window.Find<GuildMemberRow>(Guild.GetGuildMember(userNo)!.userNickName!).Touch(button);
        Touch(Captions.OK);
        Wait(seconds: 1f);
    }

    /// <summary>Starts the game again some hours later, and opens the list of those who apply for the guild.</summary>
    /// <returns>How many there are.</returns>
    int WaitForApplicants()
    {
        PlayAs(Founder, hoursLater: 5f);
        Assert.Single(Guild.GetGuildMemberList());

        OpenWindow(eWindowType.GuildManage);
        TouchTab(ApplicantsTab);
        Wait(seconds: 1f);
        int applicants = Window.GetComponentsInChildren<GuildApplicantRow>().Count();
        Assert.InRange(applicants, 3, UserGuildData.MaxMembers - 1);
        return applicants;
    }

    /// <summary>Chooses a hero who doesn't represent the player yet.</summary>
    static eUnitID ChooseOtherRepresentative()
    {
        eUnitID previousHero = Player.GetHeadHeroID();
        OpenWindow(eWindowType.ChangeRepresentationHero);
        Touch(Window.GetComponentsInChildren<KitButton>().First(card => card.HasCaption(Captions.Choose) && !card.IsChosen));
        Wait(seconds: 1f);
        Assert.NotEqual(previousHero, Player.GetHeadHeroID());
        return Player.GetHeadHeroID();
    }

    /// <summary>Opens the large chat, which covers the guild's home.</summary>
    static void OpenChat() => ChatManager.Instance.ShowOrHide(show: true, (int)eChatType.Normal);

    /// <summary>Writes a message in the guild's home, and waits until the game has requested the new messages.</summary>
    static void SendMessageInHome(string message)
    {
        GuildChatPanel chat = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildChatPanel>().Single();
        chat.Object.GetComponentsInChildren<InputField>().Single().Text = message;
        chat.OnClick_SendChat();
        Wait(seconds: 15f);
    }
}
