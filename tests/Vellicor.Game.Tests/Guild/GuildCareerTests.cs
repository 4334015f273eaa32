using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Two players of one server over a month. What one of them sees of a guild has to be what the other sees.</summary>
public sealed class GuildCareerTests : IDisposable
{
    const int Founder = 0, Friend = 1;
    const string GuildName = "LanternOak";

    Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    [Fact, Trait("Length", "Long")]
    public void A_guild_is_founded_joined_handed_over_and_left()
    {
        play.TouchToStart();
        GoHome();
        int founder = DataManager.GetUserNo();
        Found();
        Assert.True(WorldMapGuild.Instance.IsShow());
        Assert.Equal((GuildName, 12, true), (Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.IsImMaster()));

        Windows.Show(null, eMessageBoxType.ChangeRepresentationHero);
        eUnitID before = Player.GetHeadHeroID();
        Window<ChangeRepresentationHero>().Object.GetComponentsInChildren<KitButton>().First(hero => hero is { IsChosen: false, Kind: "button secondary" }).Button.Click();
        play.Step(1f);
        eUnitID chosen = Player.GetHeadHeroID();
        Assert.NotEqual(before, chosen);

        // The friend finds the guild by its name.
        Play(Friend, hoursLater: 0.1f);
        int friend = DataManager.GetUserNo();
        Assert.False(Guild.IsJoinedGuild());
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Join("lantern");
        Assert.True(WorldMapGuild.Instance.IsShow());
        int guildNo = Guild.guildInfo.guildNo;
        Assert.Equal((GuildName, founder), (Player.userSaveData.guildName, Guild.guildInfo.guildMasterNo));
        Assert.Equal(chosen, Guild.GetGuildMember(founder)!.representationHeroID);

        Research<GuildResearchUserItem>();

        // A month under its founder, who spends what the members earn.
        for (int week = 1; week <= 4; week++)
        {
            Play(Founder, hoursLater: 24f * 7f);
            Research<GuildResearchMasterItem>();
            CompareWith(Friend);
            Assert.Equal((guildNo, week), (Guild.guildInfo.guildNo, Guild.masterResearchList[0].GetLevel()));
        }
        Assert.Equal(UserGuildData.MaxMembers, Guild.GetGuildMemberList().Length);
        Assert.InRange(Guild.GetGuildLevel(), 3, 15);
        Assert.Equal(0.05f, Guild.guildInfo.GetQuestSilverGain(), 0.0001f);
        Assert.Equal(5, Guild.GetGuildMember(friend)!.totalResearchTime);

        // The founder makes a friend the master.
        Play(Founder, hoursLater: 1f);
        Manage(friend, member => member.OnClick_SetGuildMasterButton());
        Assert.False(Guild.IsImMaster());
        Play(Friend, hoursLater: 0f);
        Assert.True(Guild.IsImMaster());
        Research<GuildResearchMasterItem>();
        Assert.Equal(5, Guild.masterResearchList[0].GetLevel());
        CompareWith(Founder);

        // The new master goes, and another one leads.
        Play(Friend, hoursLater: 0f);
        Manage(friend, member => member.OnClick_Button());
        Assert.Equal(eMessageBoxType.None, Windows.GetCurrentMessageBoxType());
        play.Step(1f);
        Assert.True(WorldMap.Instance.IsShow());
        Assert.Equal((0, "", 0, false), (Player.userSaveData.guildNo, Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.CanJoinOrCreate()));
        Assert.Equal(0f, Guild.GetMasterEffectValue(eMasterResearchType.StoreFreeGoldAmountIncrease));
        Play(Founder, hoursLater: 0f);
        Assert.Null(Guild.GetGuildMember(friend));
        Assert.NotNull(Guild.GetGuildMember(Guild.guildInfo.guildMasterNo));

        // After the wait the founder is in another guild, and both see their own.
        Play(Friend, hoursLater: 11f);
        Assert.False(Guild.IsJoinedGuild());
        Join("");
        var next = (Guild.guildInfo.guildNo, Guild.guildInfo.guildName, Guild.guildInfo.guildMark);
        Assert.NotEqual(guildNo, next.guildNo);
        Play(Friend, hoursLater: 1f);
        Assert.Equal(next, (Player.userSaveData.guildNo, Player.userSaveData.guildName, Player.userSaveData.guildMark));
        Play(Founder, hoursLater: 0f);
        Assert.Equal(GuildName, Player.userSaveData.guildName);
        UserSaveData seen =
            new UserData(play.Ask<SaveDataClass>(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = friend }.ToJson())).userSaveData;
        Assert.Equal((friend, next), (seen.no, (seen.guildNo, seen.guildName, seen.guildMark)));
    }

    [Fact]
    public void Who_asks_to_join_waits_for_the_master()
    {
        play.TouchToStart();
        GoHome();
        Found(needsApproval: true);
        Play(Founder, hoursLater: 5f);
        Assert.Single(Guild.GetGuildMemberList());
        Windows.Show(null, eMessageBoxType.GuildManage);
        GuildManage window = Window<GuildManage>();
        window.ShowTab(2);
        play.Step(1f);
        GuildMemberJoinItem[] applicants = [.. window.Object.GetComponentsInChildren<GuildMemberJoinItem>()];
        Assert.InRange(applicants.Length, 3, UserGuildData.MaxMembers - 1);
        applicants[0].OnClick_Accept();
        play.Step(1f);
        applicants[1].OnClick_Denial();
        play.Step(1f);
        Assert.Equal(2, Guild.GetGuildMemberList().Length);
        Assert.Equal(applicants.Length - 2, window.Object.GetComponentsInChildren<GuildMemberJoinItem>().Count());

        // From now on nobody has to ask.
        window.ShowTab(0);
        window.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("즉시")).Button.Click();
        window.OnClick_Change();
        play.Step(1f);
        Assert.Equal(1 + applicants.Length, Guild.GetGuildMemberList().Length);    // somebody else has asked in place of the one who was denied
        Assert.Empty(window.Object.GetComponentsInChildren<GuildMemberJoinItem>());
    }

    [Fact]
    public void The_page_from_which_the_emblem_is_changed_shows_the_new_one()
    {
        play.TouchToStart();
        GoHome();
        Found();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        play.Step(1f);
        GuildMenuInfo page = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildMenuInfo>().Single();
        Windows.Show(page, eMessageBoxType.GuildManage);
        Window<GuildManage>().Object.GetComponentsInChildren<IconPicker>().Single().SelectedIndex = 20;
        Window<GuildManage>().OnClick_Change();
        play.Step(1f);
        Windows.CloseMessageBox();
        play.Step(1f);
        Assert.Contains(page.Object.GetComponentsInChildren<GuildHeader>().Single().Object.GetComponentsInChildren<Sprite>(), part => part.SpriteName == Util.GetGuildIcon(20));
    }

    /// <summary>It stands there already, so no ticker tells of it. But the chat hides the yard, and marks its tab for the guild.</summary>
    [Fact]
    public void What_is_said_in_the_yard_is_no_news()
    {
        const string said = "Good morning!";
        play.TouchToStart();
        GoHome();
        Found();
        GuildChatPanel talk = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildChatPanel>().Single();
        talk.Object.GetComponentsInChildren<InputField>().Single().Text = said;
        talk.OnClick_SendChat();
        play.Step(15f);
        ChatManager.Instance.SetShow(show: true, (int)eChatType.Normal);
        Assert.DoesNotContain(MainMenu.Instance.Cover.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
        talk.Object.GetComponentsInChildren<InputField>().Single().Text = "Is anybody there?";
        talk.OnClick_SendChat();
        play.Step(15f);
        Assert.Contains(MainMenu.Instance.Cover.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
        ChatManager.Instance.OnClick_Close();
        Assert.True(WorldMapGuild.Instance.IsShow());
        WorldMapGuild.Instance.Hide();
        play.Step(15f);
        Assert.Contains(GuildChatManager.Instance.GetChatList(), line => line.message == said);
        Assert.DoesNotContain(said, TipMassageManager.Instance.Object.GetComponentsInChildren<Label>().Single().Text, StringComparison.Ordinal);
    }

    public void Dispose() => play.Dispose();

    /// <summary>Everything about the guild that all its members should see alike.</summary>
    static string Seen() => string.Join(", ",
    [
        Guild.guildInfo.guildName, Guild.guildInfo.guildMark, Guild.guildInfo.guildMasterNo, Guild.guildInfo.guildExperience, Guild.guildInfo.guildPoint,
        .. Guild.masterResearchList.Select(research => research.GetEffectValue()),
        .. Guild.userResearchList.Select(research => research.exp),
        .. Guild.GetGuildMemberList().Select(member => (member.userNo, member.userNickName, member.representationHeroID, member.realMaxClearStage)),
    ]);

    /// <summary>Another member comes, and the first one once more: whoever comes first on a day earns the guild something.</summary>
    void CompareWith(int other)
    {
        int account = ServerAccountManager.Instance.GetChosen().server;
        Play(other, hoursLater: 0f);
        string seen = Seen();
        Play(account, hoursLater: 0f);
        Assert.Equal(seen, Seen());
    }

    /// <summary>Touches the first research of one kind.</summary>
    void Research<T>() where T : Component
    {
        Windows.CloseAll();
        WorldMap.Instance.ReturnWorldMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        SceneObject row = WorldMapGuild.Instance.Object.GetComponentsInChildren<T>().First().Object;
        row.GetComponentsInChildren<KitButton>().Last(button => button.Caption is not null).Button.Click();
        play.Step(1f);
    }

    void Play(int account, float hoursLater)
    {
        play = play.StartAgain(hoursLater);
        play.ChooseAccount(account);
        play.TouchToStart();
        GoHome();
        // By now the server has paid what a season has brought.
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.Step(1f);
    }

    /// <summary>Nothing lies over the map any more: neither the guide nor the day's present.</summary>
    void GoHome()
    {
        const double greeting = 8.0;
        double end = play.World.ElapsedTime.TotalSeconds + greeting;
        play.PlayUntil(() => play.World.ElapsedTime.TotalSeconds > end, seconds: 10f);
        OwnGuild.CloseStartWindows(play);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }

    void Found(bool needsApproval = false)
    {
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1500 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        Window<GuildList>().OnClick_Create();
        CreateGuild founding = Window<CreateGuild>();
        InputField[] fields = [.. founding.Object.GetComponentsInChildren<InputField>()];
        (fields[0].Text, fields[1].Text) = (GuildName, "Everyone is welcome!");
        founding.Object.GetComponentsInChildren<IconPicker>().Single().SelectedIndex = 12;
        if (needsApproval)
            founding.Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("승인")).Button.Click();
        founding.OnClick_Create();
        play.Step(1f);
        Assert.Equal(500, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
    }

    void Join(string search)
    {
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        if (search.Length > 0)
            Window<GuildList>().GetGuildList(search);
        play.Step(1f);
        Window<GuildList>().Object.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("즉시 가입")).Button.Click();
        play.Step(1f);
    }

    /// <summary>Opens the members' list from the guild's home, and says yes to what is done there.</summary>
    void Manage(int userNo, Action<GuildMemberItem> act)
    {
        Windows.CloseAll();
        WorldMap.Instance.ReturnWorldMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        Windows.Show(WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildMenuInfo>().Single(), eMessageBoxType.GuildManage);
        Window<GuildManage>().ShowTab(1);
        int place = Array.FindIndex(Guild.GetGuildMemberList(), member => member.userNo == userNo);
        act(Window<GuildManage>().Object.GetComponentsInChildren<GuildMemberItem>().ElementAt(place));
        Windows.CloseMessageBox(eMessageBoxResult.Confirm);
        play.Step(1f);
    }

    static T Window<T>() where T : Component => Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
}
