using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The windows in which players search, found, join, manage and leave guilds.</summary>
public sealed class GuildMembershipTests : GuildWindowPlay
{
    /// <summary>The price of a guild in jewels.</summary>
    const int Price = 1000;

    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);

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
        Assert.Equal(!isAccepted, WaitForToast("길드명이 너무 깁니다. 여기까지만 가능합니다: {0}", "LanternOaken"));
    }

    /// <param name="refusal">Why the server refuses to found the guild; null if its answer was lost.</param>
    /// <param name="currentGuildNo">
    /// The guild that the game finds when it asks whether the guild was founded all the same: none, or another one that has accepted the player. Null if the
    /// game needn't ask.
    /// </param>
    [Theory]
    [InlineData("GuildName", null, "사용할 수 없는 길드명입니다.")]
    [InlineData("This player can't join a guild now.", 7, "에러가 발생했습니다.")]
    [InlineData(null, 0, "에러가 발생했습니다.")]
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

        AnswerGuild(new UserGuildInfo { guildNo = 7, guildName = "LanternOak" });
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        Assert.Equal((7, "LanternOak"), (save.guildNo, save.guildName));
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
    [InlineData(eRequestGuildJoinResult.Error, "에러가 발생했습니다.")]
    public void A_player_who_isnt_accepted_at_once_can_apply_for_other_guilds(eRequestGuildJoinResult result, string toast)
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildList);
        GuildList window = GetWindow<GuildList>();
        GuildListInfoClass[] guilds = [new() { no = 1 }, new() { no = 2, guildMemberCount = UserGuildData.MaxMembers }, new() { no = 3 }];
        window.OnResult(RequestGuildList, eServerResult.OK, new GuildListDataClass { guildList = guilds });
        KitButton[] joinButtons = [.. window.Object.GetComponentsInChildren<KitButton>().Where(button => button.BackgroundName == "button price")];
        bool[] hasRoom = [true, false, true];
        Assert.Equal(hasRoom, joinButtons.Select(button => button.IsEnabled));

        joinButtons[0].Button.Click();
        Assert.All(joinButtons, button => Assert.False(button.IsEnabled));

        // The server decides by the last save who may join, so the game saves first.
        AnswerSave();
        Answer(RequestGuildJoin, new RequestGuildJoinResultClass { result = result });
        Assert.True(WaitForToast(toast));
        Assert.Equal(hasRoom, joinButtons.Select(button => button.IsEnabled));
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

    /// <summary>The request of a player who leaves the guild contains a user ID instead. An empty ID could be taken for that of the player.</summary>
    [Fact]
    public void A_request_to_expel_a_member_contains_the_user_number_but_no_user_id()
    {
        OpenMembersTab(new GuildUserInfo { userNo = 78 });
        GetWindow<GuildManage>().Object.GetComponentsInChildren<GuildMemberRow>().Last().AskToLeaveOrExpel();
        ShellPlay.Windows.CloseWindow(eWindowResult.Confirm);
        string request = play.Server.Requests[^1].Form.First(field => field.Key == "Data").Value.ToUnZip();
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
    CreateGuild FoundGuild(string name = "LanternOak")
    {
        play.GiveAsset(eAssetType.Jewel, Price - Jewels);
        ShellPlay.Windows.Show(play, eWindowType.CreateGuild);
        CreateGuild window = GetWindow<CreateGuild>();
        foreach (InputField field in window.Object.GetComponentsInChildren<InputField>())
            field.Text = name;
        window.Object.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 3;
        window.OnClick_Create();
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
