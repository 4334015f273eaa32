using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The windows in which players search, found, join, manage and leave guilds.</summary>
public sealed class GuildMembershipTests : GuildWindowPlay
{
    /// <summary>The price of a guild in jewels.</summary>
    const int Price = 1000;

    static long Jewels => CountOwned(eAssetType.Jewel);

    /// <summary>Texts are measured by their width. A Latin letter is 9 units wide, and a Korean one 18.</summary>
    /// <param name="remaining">What is in the text field afterwards.</param>
    /// <param name="refusal">What a toast says; null if the text is accepted.</param>
    [Theory]
    [InlineData("Lantern Oak", "LanternOak", "공백은 포함될 수 없습니다.")]
    [InlineData("Oak!", "Oak!", "특수 문자는 입력할 수 없습니다.")]
    [InlineData("", "", "길드명이 너무 짧습니다.")]
    [InlineData("길", "길", "길드명이 너무 짧습니다.")]
    [InlineData("길드", "길드", null)]
    [InlineData("BurningLanterns", "BurningLanterns", null)]    // a guild of the built-in server
    public void A_text_to_search_for_is_accepted_or_refused_with_a_reason(string typed, string remaining, string? refusal)
    {
        ShellPlay.Windows.Show(play, eWindowType.SearchGuild);
        SearchGuild window = GetWindow<SearchGuild>();
        window.Object.GetComponentsInChildren<InputField>().Single().Text = typed;
        window.OnClick_Ok();
        Assert.Equal(remaining, window.GetSearchText());
        Assert.Equal(refusal is null, play.ClosedWindows.Contains((eWindowType.SearchGuild, eWindowResult.Confirm)));
        if (refusal is not null)
            Assert.True(WaitForToast(refusal));
    }

    [Theory]
    [InlineData("LanternOaken", true)]
    [InlineData("LanternOakens", false)]
    public void The_name_of_a_new_guild_has_a_maximal_width(string name, bool isAccepted)
    {
        FoundGuild(name);
        Assert.Equal(isAccepted ? 1 : 0, CountRequests(eServerAPIType.CreateGuild));
        Assert.Equal(!isAccepted, WaitForToast("길드명이 너무 깁니다. 여기까지만 입력할 수 있습니다: {0}", "LanternOaken"));
    }

    [Fact]
    public void The_window_for_a_new_guild_opens_without_an_emblem_and_says_whether_the_player_can_pay()
    {
        foreach (bool canPay in (bool[])[false, true])
        {
            play.GiveAsset(eAssetType.Jewel, (canPay ? Price : 0) - Jewels);
            ShellPlay.Windows.Show(play, eWindowType.CreateGuild);
            SceneObject window = GetWindow<CreateGuild>().Object;
            IconPicker emblems = window.GetComponentsInChildren<IconPicker>().Single();
            Assert.Equal((0, canPay), (emblems.SelectedNumber, window.GetComponentsInChildren<PriceButton>().Single().IsPayable));
            emblems.SelectedNumber = 3;
            CloseWindows();
        }
    }

    [Fact]
    public void A_new_guild_needs_an_emblem()
    {
        FoundGuild(emblem: 0);
        Assert.Equal(0, CountRequests(eServerAPIType.CreateGuild));
        Assert.True(WaitForToast("길드 마크를 선택해주세요."));
    }

    /// <param name="refusal">Why the server refuses to found the guild; null if its answer was lost.</param>
    /// <param name="currentGuildNo">
    /// The guild that the game finds when it asks whether the guild was founded all the same: none, or another one that has accepted the player. Null if the
    /// game needn't ask.
    /// </param>
    [Theory]
    [InlineData("GuildName", null, "사용할 수 없는 길드명입니다.")]
    [InlineData("This player can't join a guild now.", 7, Messages.Error)]
    [InlineData(null, 0, Messages.Error)]
    public void A_guild_that_couldnt_be_founded_costs_nothing_and_can_be_tried_again(string? refusal, int? currentGuildNo, string toast)
    {
        CreateGuild window = FoundGuild();
        Button button = window.Object.GetComponentsInChildren<PriceButton>().Single().KitButton.Button;
        button.Click();    // a second touch before the answer does nothing
        Assert.Equal(1, CountRequests(eServerAPIType.CreateGuild));

        window.OnResult(eServerAPIType.CreateGuild, eServerResult.ERROR, refusal is null ? "" : new Refused(refusal));
        if (currentGuildNo is not null)
        {
            var currentGuild = new UserGuildInfo { guildNo = currentGuildNo.Value, guildMasterNo = currentGuildNo.Value };
            window.OnResult(RequestGuildInfo, eServerResult.OK, currentGuild);
        }
        Assert.True(WaitForToast(toast));
        Assert.Equal(Price, Jewels);

        button.Click();
        Assert.Equal(2, CountRequests(eServerAPIType.CreateGuild));
    }

    /// <param name="isFoundingAnswered">Whether the answer about the new guild is lost. Otherwise it is the answer to the founding.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_founded_guild_is_paid_once_even_if_an_answer_is_lost(bool isFoundingAnswered)
    {
        FoundGuild();
        int requestCount = CountRequests(RequestGuildInfo);
        if (isFoundingAnswered)
        {
            Answer(eServerAPIType.CreateGuild, "OK");
            Fail(RequestGuildInfo);
        }
        else
        {
            Fail(eServerAPIType.CreateGuild);
            Answer(RequestGuildInfo, new UserGuildInfo { guildNo = 7, guildMasterNo = DataManager.GetUserNo() });
        }
        Assert.Contains((eWindowType.CreateGuild, eWindowResult.Confirm), play.ClosedWindows);
        if (!isFoundingAnswered)
            Answer(eServerAPIType.CreateGuild, "OK");    // the server repeats its lost answer
        Assert.Equal(0, Jewels);
        Assert.Equal(requestCount + (isFoundingAnswered ? 1 : 2), CountRequests(RequestGuildInfo));    // once after each answer
        Assert.True(WaitForToast("길드 생성을 완료했습니다."));

        AnswerGuild(new UserGuildInfo { guildNo = 7, guildName = "LanternOak", guildMark = 3 });
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        Assert.Equal((7, "LanternOak", 3), (save.guildNo, save.guildName, save.guildMark));
    }

    [Theory]
    [InlineData(99, eWindowType.SimpleOK)]
    [InlineData(100, eWindowType.GuildList)]
    public void The_list_of_guilds_opens_after_stage_100(int clearedStage, eWindowType openedWindow)
    {
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);
        GuildList.Open(play);
        Assert.True(ShellPlay.Windows.IsTopWindow(openedWindow));
    }

    [Theory]
    [InlineData(eRequestGuildJoinResult.SuccessRequestJoin, "길드 가입 신청을 완료했습니다.")]
    [InlineData(eRequestGuildJoinResult.Error, Messages.Error)]
    public void A_player_who_isnt_accepted_at_once_can_apply_for_other_guilds(eRequestGuildJoinResult result, string toast)
    {
        GuildList window = OpenGuildList(new() { no = 1 }, new() { no = 2, guildMemberCount = UserGuildData.MaxMembers }, new() { no = 3 });
        IEnumerable<KitButton> buttonsOfRows = window.Object.GetComponentsInChildren<GuildListRow>().SelectMany(row => row.Object.GetComponentsInChildren<KitButton>());
        KitButton[] joinButtons = [.. buttonsOfRows.Where(button => button.BackgroundName == "button price")];
        bool[] hasRoom = [true, false, true];
        Assert.Equal(hasRoom, joinButtons.Select(button => button.IsEnabled));

        // The server decides by the last save who may join, so the game saves first.
        joinButtons[0].Button.Click();
        Assert.All(joinButtons, button => Assert.False(button.IsEnabled));
        Fail(JustCheckConnect);
        Assert.Equal(hasRoom, joinButtons.Select(button => button.IsEnabled));

        joinButtons[0].Button.Click();
        AnswerSave();
        Answer(RequestGuildJoin, new RequestGuildJoinResultClass { result = result });
        Assert.True(WaitForToast(toast));
        Assert.Equal(hasRoom, joinButtons.Select(button => button.IsEnabled));
    }

    [Fact]
    public void A_player_enters_a_guild_that_accepts_everybody_as_soon_as_its_data_are_there()
    {
        GuildList window = OpenGuildList(new GuildListInfoClass { no = 7 });
        Captions.FindButton(window.Object, Captions.JoinAtOnce).Button.Click();
        AnswerSave();
        Answer(RequestGuildJoin, new RequestGuildJoinResultClass { result = eRequestGuildJoinResult.SuccessJoinImmediately });
        Fail(RequestGuildInfo);
        Assert.True(WaitForToast(Messages.Error));
        Assert.True(Captions.FindButton(window.Object, Captions.JoinAtOnce).IsEnabled);

        window.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        Assert.True(Guild.IsJoinedGuild());
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.True(WaitForToast("길드 가입이 완료되었습니다."));
    }

    /// <param name="guildNo">The player's present guild, or 0.</param>
    /// <param name="hoursSinceLeft">Hours since the player has left the last guild.</param>
    /// <param name="memberCount">The members of the guild that the player wants to join.</param>
    /// <param name="number">The number in the refusal.</param>
    [Theory]
    [InlineData(5, 24, 3, "이미 길드에 가입했습니다.", 0)]
    [InlineData(0, 3, 3, "{0}시간 이후에 길드 개설 및 가입이 가능합니다.", 7)]
    [InlineData(0, 24, 20, "길드원 정원 초과.(최대 길드원 수: {0}명)", 20)]
    public void A_player_who_cant_join_a_guild_is_told_why(int guildNo, int hoursSinceLeft, int memberCount, string refusal, int number)
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = guildNo, joinOrCreateTime = Util.GetAddTime(-hoursSinceLeft * Util.HourSeconds) });
        GuildList window = OpenGuildList(new GuildListInfoClass { no = 7, guildMemberCount = memberCount });
        Captions.FindButton(window.Object, Captions.JoinAtOnce).Button.Click();
        Assert.True(WaitForToast(refusal, number));

        // Whoever can't join a guild can't found one either, unless the chosen guild was only full.
        window.OnClick_Create();
        bool isGuildFull = memberCount == UserGuildData.MaxMembers;
        Assert.Equal(isGuildFull, ShellPlay.Windows.IsTopWindow(eWindowType.CreateGuild));
        Assert.Equal(0, CountRequests(JustCheckConnect));
    }

    [Fact]
    public void The_list_of_guilds_can_be_searched_and_reloaded_and_describes_a_touched_guild()
    {
        GuildList window = OpenGuildList(new GuildListInfoClass { no = 7 });
        window.Object.GetComponentsInChildren<GuildListRow>().Single().Object.GetRequiredComponent<Button>().Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.GuildDetailInfo));
        ShellPlay.Windows.CloseWindow();

        Captions.FindButton(window.Object, Captions.SearchGuild).Button.Click();
        GetWindow<SearchGuild>().Object.GetComponentsInChildren<InputField>().Single().Text = "Lantern";
        GetWindow<SearchGuild>().OnClick_Ok();
        Assert.Equal("Lantern", GetLastSearch());
        Answer(RequestGuildList, new GuildListDataClass { guildList = [new() { no = 8 }, new() { no = 9 }] });
        Assert.Equal(2, window.Object.GetComponentsInChildren<GuildListRow>().Count());
        CheckThatNoRowCoversAnother();

        // After a failure, the same search is repeated. The button in the title shows the server's choice again.
        window.RequestGuilds("Lantern");
        Fail(RequestGuildList);
        Captions.FindVisibleButton(window.Object, Captions.Retry).Button.Click();
        Assert.Equal("Lantern", GetLastSearch());
        KitButton reloadButton = Captions.FindIconButton(ShellPlay.Windows.GetTopWindow()!, "refresh");
        reloadButton.Button.Click();
        Assert.Equal("", GetLastSearch());
        Assert.False(reloadButton.IsEnabled);
        play.Step(3.1f);
        Assert.True(reloadButton.IsEnabled);

        string GetLastSearch()
        {
            ServerPlay.SentRequest lastRequest = play.Server.Requests.Last(request => request.IsFor(RequestGuildList));
            return Json.Read<RequestGuildListClass>(lastRequest.Data).search!;
        }
    }

    /// <summary>Answers the two checks of the connection that come before a save, and the save itself.</summary>
    void AnswerSave()
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        foreach (eServerAPIType request in (ReadOnlySpan<eServerAPIType>)[JustCheckConnect, JustCheckConnect, SaveUserData])
        {
            Answer(request, "OK");
            play.Step(0.1f);
        }
    }

    /// <summary>The game requests the applicants when the window opens, and again when the player opens their tab.</summary>
    /// <param name="isListFirst">Whether the second list arrives before the answer that an applicant is accepted.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_accepted_applicant_disappears_from_the_list(bool isListFirst)
    {
        int playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = playerNo, guildMemerList = [new() { userNo = playerNo }] });
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GuildManage window = GetWindow<GuildManage>();
        int firstRequest = play.Server.Requests.Count - 1;
        window.ShowTab(2);
        int secondRequest = play.Server.Requests.Count - 1;

        AnswerApplicants(firstRequest, 78, 79);
        window.Object.GetComponentsInChildren<GuildApplicantRow>().First().OnClick_Accept();
        if (isListFirst)
            AnswerApplicants(secondRequest, 78, 79);
        var acceptance = new RequestGuildRequestJoinDecisionResultClass { result = eRequestGuildRequestJoinDecisionResult.SuccessAccept };
        Answer(RequestGuildRequestJoinDecision, acceptance);
        if (!isListFirst)
            AnswerApplicants(secondRequest, 78, 79);
        Assert.Single(window.Object.GetComponentsInChildren<GuildApplicantRow>());

        void AnswerApplicants(int request, params int[] applicants)
        {
            var answer = new GuildRequestJoinListClass { userList = [.. applicants.Select(no => new GuildUserInfo { userNo = no })] };
            play.Server.Answer(Json.Write(answer).ToZip(), request: request);
        }
    }

    /// <param name="result">The server's answer; null if the request fails.</param>
    [Theory]
    [InlineData(eRequestGuildRequestJoinDecisionResult.SuccessAccept, 0, true)]
    [InlineData(eRequestGuildRequestJoinDecisionResult.SuccessDenial, 0, false)]
    [InlineData(eRequestGuildRequestJoinDecisionResult.Error, 1, false)]
    [InlineData(null, 1, false)]
    public void An_applicant_stays_in_the_list_until_the_server_confirms_the_decision(
        eRequestGuildRequestJoinDecisionResult? result, int remainingApplicants, bool hasNewMember)
    {
        GuildManage window = OpenApplicants(memberCount: 5);
        int requestCount = CountRequests(RequestGuildInfo);
        string countedCaption = $"{Locale.Text("가입 관리")} (1)";
        Assert.Contains(countedCaption, WindowText, StringComparison.Ordinal);
        KitButton button = Captions.FindVisibleButton(window.Object, Captions.Approve);
        button.Button.Click();
        Assert.True(button.IsLocked);
        if (result is null)
            Fail(RequestGuildRequestJoinDecision);
        else
            Answer(RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionResultClass { result = result.Value });

        Assert.Equal(remainingApplicants, window.Object.GetComponentsInChildren<GuildApplicantRow>().Count());
        Assert.Equal(hasNewMember, CountRequests(RequestGuildInfo) > requestCount);
        bool hasFailed = remainingApplicants > 0;
        if (!hasFailed)
            return;
        Assert.False(button.IsLocked);
        Assert.True(WaitForToast(Messages.Error));
    }

    [Fact]
    public void A_full_guild_accepts_nobody()
    {
        GuildManage window = OpenApplicants(memberCount: 20);
        Captions.FindVisibleButton(window.Object, Captions.Approve).Button.Click();
        Assert.Equal(0, CountRequests(RequestGuildRequestJoinDecision));
        Assert.True(WaitForToast("길드원 정원 초과.(최대 길드원 수: {0}명)", 20));
    }

    /// <summary>The player is the master of a guild with one other member, who has the user number 78.</summary>
    /// <param name="toast">What the game tells the player when the server has agreed.</param>
    /// <param name="masterNo">The guild's master after the decision. It is 0 if the player has left the guild.</param>
    /// <param name="members">The user numbers of those who are still in the guild.</param>
    /// <param name="buttonCount">The buttons that the player then sees in the list of members.</param>
    [Theory]
    [InlineData(Captions.Expel, eServerAPIType.RequestLeaveGuild, "길드원을 추방했습니다.", 77, new[] { 77 }, 1)]
    [InlineData(Captions.HandOverMastership, eServerAPIType.RequestSetGuildMaster, "길드 마스터가 변경되었습니다.", 78, new[] { 77, 78 }, 2)]
    [InlineData(Captions.LeaveGuild, eServerAPIType.RequestLeaveGuild, "길드 탈퇴를 완료했습니다.", 0, new int[0], 0)]
    public void A_decision_about_a_member_counts_when_the_server_has_agreed(
        string caption, eServerAPIType request, string toast, int masterNo, int[] members, int buttonCount)
    {
        OpenMembersTab(new GuildUserInfo { userNo = 78 });
        KitButton button = Captions.FindButton(GetWindow<GuildManage>().Object, caption);
        ConfirmTouch();
        Fail(request);
        Assert.True(WaitForToast(Messages.Error));
        Assert.Equal((77, 2), (Guild.guildInfo.guildMasterNo, Guild.GetGuildMemberList().Length));

        ConfirmTouch();
        Answer(request, "OK");
        Assert.True(WaitForToast(toast));
        Assert.Equal(masterNo, Guild.guildInfo.guildMasterNo);
        Assert.Equal(members, Guild.GetGuildMemberList().Select(member => member.userNo));
        IEnumerable<GuildMemberRow> rows = ShellPlay.Windows.GetTopWindow()?.GetComponentsInChildren<GuildMemberRow>() ?? [];
        Assert.Equal(buttonCount, rows.Sum(row => row.Object.GetComponentsInChildren<KitButton>().Count(button => button.Caption is not null)));

        void ConfirmTouch()
        {
            Assert.False(button.IsLocked);
            button.Button.Click();
            ShellPlay.Windows.CloseWindow(eWindowResult.Confirm);
            Assert.True(button.IsLocked);
        }
    }

    /// <param name="warning">What becomes of the guild; null if nothing changes there.</param>
    [Theory]
    [InlineData(1, true, "마지막 길드원이 탈퇴하면 길드가 사라집니다.")]
    [InlineData(2, true, "가장 강한 길드원이 새 길드 마스터가 됩니다.")]
    [InlineData(2, false, null)]
    public void A_player_who_wants_to_leave_reads_what_it_costs_and_what_becomes_of_the_guild(int memberCount, bool isMaster, string? warning)
    {
        JoinGuild(memberCount, isMaster);
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GetWindow<GuildManage>().ShowTab(1);

        Captions.FindButton(GetWindow<GuildManage>().Object, Captions.LeaveGuild).Button.Click();

        Assert.Contains("10시간", WindowText, StringComparison.Ordinal);
        Assert.Contains("길드 보너스와 진행 중인 시즌의 보상을 잃습니다.", WindowText, StringComparison.Ordinal);
        Assert.Contains("새 길드를 창설하려면 보석 1,000개가 필요합니다.", WindowText, StringComparison.Ordinal);
        if (warning is not null)
            Assert.Contains(warning, WindowText, StringComparison.Ordinal);
    }

    /// <summary>The elite squad consists of the player, the members 101 and 102, and one who has left the guild.</summary>
    [Theory]
    [InlineData(101, true)]
    [InlineData(103, false)]
    public void A_master_reads_that_an_expelled_fighter_of_the_elite_isnt_replaced(int expelledMember, bool isWarned)
    {
        JoinGuild(memberCount: 5, squad: [DataManager.GetUserNo(), 101, 102, 999]);
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GetWindow<GuildManage>().ShowTab(1);
        int row = Array.FindIndex(Guild.GetGuildMemberList(), member => member.userNo == expelledMember);

        GetWindow<GuildManage>().Object.GetComponentsInChildren<GuildMemberRow>().ElementAt(row).AskToLeaveOrExpel();

        const string warning = "추방하면 이번 시즌 길드 정예전에는 2명만 출전할 수 있습니다.";
        Assert.Equal(isWarned, WindowText.Contains(warning, StringComparison.Ordinal));
    }

    [Fact]
    public void Marks_lead_the_master_to_those_who_want_to_join_until_all_are_decided_about()
    {
        JoinGuild(memberCount: 5);
        Guild.guildInfo.applicantCount = 1;
        EnterHome(eGuildMenu.Info);
        play.Step(0.5f);
        Assert.True(WorldMap.Instance.HasMark(eMapRegion.Forest));
        KitButton manageButton = Captions.FindIconButton(WorldMapGuild.Instance.Object, "settings");
        Assert.True(manageButton.Object.ShowsMark());

        manageButton.Button.Click();
        GuildManage window = GetWindow<GuildManage>();
        play.Step(0.5f);
        Assert.True(window.Object.ShowsMark());
        window.ShowTab(2);
        Answer(RequestGuildRequestJoinList, new GuildRequestJoinListClass { userList = [new() { userNo = 78 }] });
        play.Step(0.5f);
        KitButton acceptButton = Captions.FindVisibleButton(window.Object, Captions.Approve);
        Assert.True(acceptButton.Object.ShowsMark());

        acceptButton.Button.Click();
        Answer(RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionResultClass { result = eRequestGuildRequestJoinDecisionResult.SuccessAccept });
        play.Step(0.5f);
        Assert.False(window.Object.ShowsMark());
        Assert.False(manageButton.Object.ShowsMark());
    }

    /// <summary>The request of a player who leaves the guild contains a user ID instead. An empty ID could be taken for that of the player.</summary>
    [Fact]
    public void A_request_to_expel_a_member_contains_the_user_number_but_no_user_id()
    {
        OpenMembersTab(new GuildUserInfo { userNo = 78 });
        GetWindow<GuildManage>().Object.GetComponentsInChildren<GuildMemberRow>().Last().AskToLeaveOrExpel();
        ShellPlay.Windows.CloseWindow(eWindowResult.Confirm);
        string request = play.Server.Requests[^1].Data;
        Assert.EndsWith("\"userID\":null,\"userNo\":78}", request, StringComparison.Ordinal);
    }

    /// <param name="caption">Source text of the touched button.</param>
    [Theory]
    [InlineData(Captions.Expel)]
    [InlineData(Captions.HandOverMastership)]
    public void A_question_about_a_member_contains_the_members_name(string caption)
    {
        const string nickname = "[u]Oak";
        OpenMembersTab(new GuildUserInfo { userNo = 78, userNickName = nickname });
        Captions.FindButton(GetWindow<GuildManage>().Object, caption).Button.Click();
        Assert.Contains(GetWindow<SimpleConfirm>().Object.GetComponentsInChildren<Label>(),
            label => label.Text.Contains(Markup.Escape(nickname), StringComparison.Ordinal));
    }

    /// <summary>Fills the window for a new guild, and touches the button that founds it. The player has just enough jewels.</summary>
    CreateGuild FoundGuild(string name = "LanternOak", int emblem = 3)
    {
        play.GiveAsset(eAssetType.Jewel, Price - Jewels);
        ShellPlay.Windows.Show(play, eWindowType.CreateGuild);
        CreateGuild window = GetWindow<CreateGuild>();
        foreach (InputField field in window.Object.GetComponentsInChildren<InputField>())
            field.Text = name;
        window.Object.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = emblem;
        window.OnClick_Create();
        return window;
    }

    [Fact]
    public void The_guilds_settings_stay_as_they_are_when_the_server_refuses_the_change()
    {
        JoinGuild(memberCount: 3);
        Guild.guildInfo.guildMark = 5;
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GuildManage window = GetWindow<GuildManage>();
        window.Object.GetComponentsInChildren<InputField>().First().Text = "Everyone is welcome!";
        window.Object.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 6;
        window.OnClick_Change();
        Fail(eServerAPIType.ChangeGuild);
        Assert.True(WaitForToast(Messages.Error));
        Assert.Equal(5, Guild.guildInfo.guildMark);

        window.OnClick_Change();
        Answer(eServerAPIType.ChangeGuild, "OK");
        Assert.True(WaitForToast("길드 설정을 변경했습니다."));
        Assert.Equal((6, "Everyone is welcome!"), (Guild.guildInfo.guildMark, Guild.guildInfo.guildWelcome));
        Assert.Equal(6, DataManager.Instance.userData.userSaveData.guildMark);    // other players see it
    }

    /// <summary>The player can look at all three tabs, but only the master can change the settings.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_tab_of_the_management_shows_its_own_content(bool isMaster)
    {
        JoinGuild(memberCount: 3, isMaster);
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GuildManage window = GetWindow<GuildManage>();
        KitButton changeButton = Captions.FindButton(window.Object, Captions.ChangeSettings);
        Assert.Equal((true, isMaster), (changeButton.Object.IsActive, changeButton.IsEnabled));
        Assert.Equal(0, CountVisible<PersonRow>());

        window.ShowTab(1);
        Assert.Equal((false, 3, 0), (changeButton.Object.IsActive, CountVisible<GuildMemberRow>(), CountVisible<GuildApplicantRow>()));
        CheckThatNoRowCoversAnother();
        string textWithoutButtons = WindowText.Replace(Captions.HandOverMastership.ReplaceLineEndings("\n"), "", StringComparison.Ordinal);
        string[] roles = [.. textWithoutButtons.Split('\n').Select(text => text.Split("  |  ")[0])];
        Assert.Equal((1, 2), (roles.Count(role => role == "길드 마스터"), roles.Count(role => role == "길드원")));
        Assert.Equal(2, WindowText.Split("최근 접속: ").Length - 1);    // when the other members were online last

        window.ShowTab(2);
        Assert.Equal(isMaster ? 2 : 1, CountRequests(RequestGuildRequestJoinList));    // the master's window requests them when it opens, too
        Answer(RequestGuildRequestJoinList, new GuildRequestJoinListClass { userList = [new() { userNo = 78 }, new() { userNo = 79 }] });
        Assert.Equal((false, 0, 2), (changeButton.Object.IsActive, CountVisible<GuildMemberRow>(), CountVisible<GuildApplicantRow>()));
        CheckThatNoRowCoversAnother();
        window.ShowTab(1);
        Assert.Equal((3, 0), (CountVisible<GuildMemberRow>(), CountVisible<GuildApplicantRow>()));

        // The number of applicants disappears until the server sends it again.
        Assert.Contains("가입 관리 (2)", WindowText, StringComparison.Ordinal);
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        Assert.DoesNotContain("가입 관리 (2)", WindowText, StringComparison.Ordinal);

        int CountVisible<T>() where T : Component => window.Object.GetComponentsInChildren<T>().Count(row => row.Object.IsActive);
    }

    /// <summary>Opens the list of guilds, and answers its request with these ones.</summary>
    GuildList OpenGuildList(params GuildListInfoClass[] guilds)
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildList);
        GuildList window = GetWindow<GuildList>();
        window.OnResult(RequestGuildList, eServerResult.OK, new GuildListDataClass { guildList = guilds });
        return window;
    }

    /// <summary>Makes the player the master of a guild for which somebody applies, and opens the list of applicants.</summary>
    GuildManage OpenApplicants(int memberCount)
    {
        JoinGuild(memberCount);
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GuildManage window = GetWindow<GuildManage>();
        window.ShowTab(2);
        Fail(RequestGuildRequestJoinList);
        Captions.FindVisibleButton(window.Object, Captions.Retry).Button.Click();
        Answer(RequestGuildRequestJoinList, new GuildRequestJoinListClass { userList = [new() { userNo = 78 }] });
        return window;
    }

    /// <summary>Makes the player the master of a guild with one other member, and opens the list of members.</summary>
    void OpenMembersTab(GuildUserInfo otherMember)
    {
        int playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = playerNo, guildMemerList = [new() { userNo = playerNo }, otherMember] });
        ShellPlay.Windows.Show(play, eWindowType.GuildManage);
        GetWindow<GuildManage>().ShowTab(1);
    }
}
