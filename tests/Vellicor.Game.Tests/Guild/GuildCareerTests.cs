namespace Vellicor.Game.Tests;

/// <summary>Guilds of the built-in server with two players, who have their accounts on the same machine. Both have to see the same guild.</summary>
public sealed class GuildCareerTests : IDisposable
{
    /// <summary>The accounts of the two players.</summary>
    const int Founder = 0, Friend = 1;

    const string GuildName = "LanternOak";
    const int GuildMark = 12;

    Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static WindowManager Windows => WindowManager.Instance;

    [Fact, Trait("Length", "Long")]
    public void A_guild_is_founded_joined_handed_over_and_left()
    {
        play.TouchToStart();
        GoHome();
        int founderNo = DataManager.GetUserNo();
        FoundGuild();
        Assert.True(WorldMapGuild.Instance.IsShown());
        Assert.Equal((GuildName, GuildMark, true), (Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.IsPlayerMaster()));

        eUnitID previousHero = Player.GetHeadHeroID();
        ChooseOtherRepresentative();
        eUnitID chosenHero = Player.GetHeadHeroID();
        Assert.NotEqual(previousHero, chosenHero);

        // The friend finds the guild by its name.
        StartAgainAs(Friend, hoursLater: 0.1f);
        int friendNo = DataManager.GetUserNo();
        Assert.False(Guild.IsJoinedGuild());
        Player.SetHighestStageEver(eStageMode.Forest, CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE);
        JoinGuild(search: "lantern");
        Assert.True(WorldMapGuild.Instance.IsShown());
        int guildNo = Guild.guildInfo.guildNo;
        Assert.Equal((GuildName, founderNo), (Player.userSaveData.guildName, Guild.guildInfo.guildMasterNo));
        Assert.Equal(chosenHero, Guild.GetGuildMember(founderNo)!.representationHeroID);

        ClickFirstResearch<MemberResearchRow>();

        // For a month, the founder spends the points that the members earn.
        for (int week = 1; week <= 4; week++)
        {
            StartAgainAs(Founder, hoursLater: 24f * 7f);
            ClickFirstResearch<MasterResearchRow>();
            CheckSameGuildAs(Friend);
            Assert.Equal((guildNo, week), (Guild.guildInfo.guildNo, Guild.masterResearchList[0].level));
        }
        Assert.Equal(UserGuildData.MaxMembers, Guild.GetGuildMemberList().Length);
        Assert.InRange(Guild.GetGuildLevel(), 3, 15);
        Assert.Equal(0.05f, Guild.guildInfo.GetQuestSilverGain(), 0.0001f);
        Assert.Equal(5, Guild.GetGuildMember(friendNo)!.totalResearchTime);

        // The founder makes the friend the master.
        StartAgainAs(Founder, hoursLater: 1f);
        ManageMember(friendNo, member => member.OnClick_MakeMaster());
        Assert.False(Guild.IsPlayerMaster());
        StartAgainAs(Friend, hoursLater: 0f);
        Assert.True(Guild.IsPlayerMaster());
        ClickFirstResearch<MasterResearchRow>();
        Assert.Equal(5, Guild.masterResearchList[0].level);
        CheckSameGuildAs(Founder);

        // The friend leaves the guild, and another member becomes the master.
        StartAgainAs(Friend, hoursLater: 0f);
        ManageMember(friendNo, member => member.AskToLeaveOrExpel());
        Assert.Equal(eWindowType.None, ShownWindow);
        play.Step(1f);
        Assert.True(WorldMap.Instance.IsShown());
        Assert.Equal((0, "", 0, false), (Player.userSaveData.guildNo, Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.CanJoinOrCreate()));
        Assert.Equal(0f, Guild.GetMasterResearchBonus(eMasterResearchType.StoreFreeGoldAmountIncrease));
        StartAgainAs(Founder, hoursLater: 0f);
        Assert.Null(Guild.GetGuildMember(friendNo));
        Assert.NotNull(Guild.GetGuildMember(Guild.guildInfo.guildMasterNo));

        // After the delay the friend joins another guild. Each of the two sees the own guild, and the founder sees the friend's new one.
        StartAgainAs(Friend, hoursLater: 11f);
        Assert.False(Guild.IsJoinedGuild());
        JoinGuild(search: "");
        var newGuild = (Guild.guildInfo.guildNo, Guild.guildInfo.guildName, Guild.guildInfo.guildMark);
        Assert.NotEqual(guildNo, newGuild.guildNo);
        StartAgainAs(Friend, hoursLater: 1f);
        Assert.Equal(newGuild, (Player.userSaveData.guildNo, Player.userSaveData.guildName, Player.userSaveData.guildMark));
        StartAgainAs(Founder, hoursLater: 0f);
        Assert.Equal(GuildName, Player.userSaveData.guildName);
        var friendSave = play.Request<SaveDataClass>(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = friendNo }.ToJson());
        UserSaveData friend = new UserData(friendSave).userSaveData;
        Assert.Equal((friendNo, newGuild), (friend.no, (friend.guildNo, friend.guildName, friend.guildMark)));
    }

    [Fact]
    public void The_master_accepts_or_denies_applicants_until_everybody_may_join()
    {
        play.TouchToStart();
        GoHome();
        FoundGuild(requiresApproval: true);
        StartAgainAs(Founder, hoursLater: 5f);
        Assert.Single(Guild.GetGuildMemberList());

        OpenWindow(eWindowType.GuildManage);
        GuildManage window = GetWindow<GuildManage>();
        window.ShowTab(2);
        play.Step(1f);
        GuildApplicantRow[] applicants = [.. window.Object.GetComponentsInChildren<GuildApplicantRow>()];
        Assert.InRange(applicants.Length, 3, UserGuildData.MaxMembers - 1);
        applicants[0].OnClick_Accept();
        play.Step(1f);
        applicants[1].OnClick_Deny();
        play.Step(1f);
        Assert.Equal(2, Guild.GetGuildMemberList().Length);
        Assert.Equal(applicants.Length - 2, window.Object.GetComponentsInChildren<GuildApplicantRow>().Count());

        // When everybody may join, all applicants become members. Somebody else has applied in place of the denied one.
        window.ShowTab(0);
        Captions.FindButton(window.Object, Captions.AtOnce).Button.Click();
        window.OnClick_Change();
        play.Step(1f);
        Assert.Equal(1 + applicants.Length, Guild.GetGuildMemberList().Length);
        Assert.Empty(window.Object.GetComponentsInChildren<GuildApplicantRow>());
    }

    [Fact]
    public void The_info_tab_shows_a_new_emblem_when_the_management_window_is_closed()
    {
        const int newMark = 20;
        play.TouchToStart();
        GoHome();
        FoundGuild();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        play.Step(1f);

        GuildMenuInfo infoTab = FindInHome<GuildMenuInfo>();
        Windows.Show(infoTab, eWindowType.GuildManage);
        GetWindow<GuildManage>().Object.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = newMark;
        GetWindow<GuildManage>().OnClick_Change();
        play.Step(1f);
        Windows.CloseWindow();
        play.Step(1f);

        SceneObject header = infoTab.Object.GetComponentsInChildren<GuildHeader>().Single().Object;
        Assert.Contains(header.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == Util.GetGuildIcon(newMark));
    }

    [Fact]
    public void Messages_that_the_player_sees_in_the_guilds_home_dont_count_as_new()
    {
        const string seenMessage = "Good morning!";
        play.TouchToStart();
        GoHome();
        FoundGuild();

        // The chat has no mark for a message that the player has seen in the guild's home.
        SendMessageInHome(seenMessage);
        ChatManager.Instance.ShowOrHide(show: true, (int)eChatType.Normal);
        Assert.DoesNotContain(MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<Badge>(), badge => badge.Object.IsActive);

        // But the open chat covers the home, so that the next message is new.
        SendMessageInHome("Is anybody there?");
        Assert.Contains(MainMenu.Instance.ParentOfCoveringScreens.GetComponentsInChildren<Badge>(), badge => badge.Object.IsActive);
        ChatManager.Instance.OnClick_Close();
        Assert.True(WorldMapGuild.Instance.IsShown());

        // The line that runs over the screen doesn't repeat the seen message either.
        WorldMapGuild.Instance.Hide();
        play.Step(15f);
        Assert.Contains(GuildChatManager.Instance.GetMessages(), line => line.message == seenMessage);
        Assert.DoesNotContain(seenMessage, TipMessageManager.Instance.Object.GetComponentsInChildren<Label>().Single().Text, StringComparison.Ordinal);
    }

    public void Dispose() => play.Dispose();

    static T GetWindow<T>() where T : Component => Window.GetRequiredComponent<T>();

    static T FindInHome<T>() where T : Component => WorldMapGuild.Instance.Object.GetComponentsInChildren<T>().Single();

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
    void CheckSameGuildAs(int otherAccount)
    {
        int currentAccount = ServerAccountManager.Instance.GetAccountToPlay().server;
        StartAgainAs(otherAccount, hoursLater: 0f);
        string otherDescription = DescribeGuild();
        StartAgainAs(currentAccount, hoursLater: 0f);
        Assert.Equal(otherDescription, DescribeGuild());
    }

    /// <summary>Touches the button of the first research, which raises or starts it.</summary>
    /// <typeparam name="T">The kind of row: that of the master's research, or of the members'.</typeparam>
    void ClickFirstResearch<T>() where T : Component
    {
        CloseWindows();
        WorldMap.Instance.ReturnToRegions();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        SceneObject row = WorldMapGuild.Instance.Object.GetComponentsInChildren<T>().First().Object;
        row.GetComponentsInChildren<KitButton>().Last(button => button.Caption is not null).Button.Click();
        play.Step(1f);
    }

    void StartAgainAs(int account, float hoursLater)
    {
        play = play.StartAgain(hoursLater);
        play.ChooseAccount(account);
        play.TouchToStart();
        GoHome();

        // By now, the server has paid the rewards of seasons that have ended meanwhile.
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.Step(1f);
    }

    /// <summary>Waits for the windows and hints after the start, closes them, and opens the map.</summary>
    void GoHome()
    {
        const double startSeconds = 8.0;
        double end = play.World.ElapsedTime.TotalSeconds + startSeconds;
        play.PlayUntil(() => play.World.ElapsedTime.TotalSeconds > end, seconds: 10f);
        OwnGuild.CloseStartWindows(play);
        OpenTab(eMainMenu.WorldMap);
    }

    void FoundGuild(bool requiresApproval = false)
    {
        const long jewels = 1500, jewelsLeft = 500;
        Player.SetHighestStageEver(eStageMode.Forest, 150);
        Own(eAssetType.Jewel, jewels);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        GetWindow<GuildList>().OnClick_Create();

        CreateGuild window = GetWindow<CreateGuild>();
        InputField[] fields = [.. window.Object.GetComponentsInChildren<InputField>()];
        fields[0].Text = GuildName;
        fields[1].Text = "Everyone is welcome!";
        window.Object.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = GuildMark;
        if (requiresApproval)
            Captions.FindButton(window.Object, Captions.Approve).Button.Click();
        window.OnClick_Create();
        play.Step(1f);
        Assert.Equal(jewelsLeft, CountOwned(eAssetType.Jewel));
    }

    /// <param name="search">A part of the guild's name. If it is empty, the player joins the first guild of the list.</param>
    void JoinGuild(string search)
    {
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        if (search.Length > 0)
            GetWindow<GuildList>().RequestGuilds(search);
        play.Step(1f);
        Captions.FindButton(GetWindow<GuildList>().Object, Captions.JoinAtOnce).Button.Click();
        play.Step(1f);
        Assert.False(Windows.IsAnyWindowOpen());
    }

    /// <summary>Finds a member in the management window, does something with the member's row, and confirms the question that follows.</summary>
    void ManageMember(int userNo, Action<GuildMemberRow> action)
    {
        CloseWindows();
        WorldMap.Instance.ReturnToRegions();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        Windows.Show(FindInHome<GuildMenuInfo>(), eWindowType.GuildManage);
        GetWindow<GuildManage>().ShowTab(1);

        int rowIndex = Array.FindIndex(Guild.GetGuildMemberList(), member => member.userNo == userNo);
        action(GetWindow<GuildManage>().Object.GetComponentsInChildren<GuildMemberRow>().ElementAt(rowIndex));
        Windows.CloseWindow(eWindowResult.Confirm);
        play.Step(1f);
    }

    /// <summary>Chooses a hero that doesn't represent the player yet.</summary>
    void ChooseOtherRepresentative()
    {
        OpenWindow(eWindowType.ChangeRepresentationHero);
        KitButton[] cards = [.. GetWindow<ChangeRepresentationHero>().Object.GetComponentsInChildren<KitButton>()];
        cards.First(card => !card.IsChosen && card.BackgroundName == "button secondary").Button.Click();
        play.Step(1f);
    }

    /// <summary>Writes a message in the guild's home, and waits until the game has requested the new messages.</summary>
    void SendMessageInHome(string message)
    {
        GuildChatPanel chat = FindInHome<GuildChatPanel>();
        chat.Object.GetComponentsInChildren<InputField>().Single().Text = message;
        chat.OnClick_SendChat();
        play.Step(15f);
    }
}
