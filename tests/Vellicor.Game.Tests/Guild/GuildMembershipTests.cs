/*
 * Plays the guild windows as a player would, against a server whose answers each test chooses, and
 * checks what the windows show, what has been requested and what the local guild data contain.
 * Most tests set up jewels or a guild, open a window, touch a button, and then let the request be
 * answered, refused or lost. The helpers at the end build these starting points. They work on
 * state that the tests reach through static members, such as the open window, the save and the
 * guild, so their order matters: a test that needs a particular guild must set it before it calls
 * OpenMembers or OpenApplicants, which create one only if there is none.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The windows in which players search, found, join, manage and leave guilds.</summary>
public sealed class GuildMembershipTests : GuildWindowPlay
{
    /// <summary>The price of a new guild in jewels.</summary>
    const int Price = 1000;

    /// <summary>
    /// The number of the picker while nothing is chosen. One test passes it as a choice, another
    /// expects it back after the window has been reopened.
    /// </summary>
    const int NoEmblem = 0;

    /// <summary>The text for which the list of guilds was searched last.</summary>
    string LastSearch => Json.Read<RequestGuildListClass>(play.Server.Requests.Last(request => request.IsFor(RequestGuildList)).Data).search!;

    /// <summary>The names in the list of those who apply for the guild.</summary>
    static IEnumerable<string> ShownApplicants => Window.GetComponentsInChildren<GuildApplicantRow>().Select(row => row.Object.GetVisibleTexts().First());

    /// <summary>
    /// Looked up anew at each access, so a check after an answer sees the save as it is then.
    /// </summary>
    static UserSaveData Save => DataManager.Instance.userData.userSaveData;

    /// <summary>
    /// The shortest name is fixed from both sides: "Ox" with two letters is refused here, while
    /// "Oak" with three letters is sent in the test of short and long names.
    /// </summary>
    [Theory]
    [InlineData("Lantern Oak", NoSpaces)]
    [InlineData("Oak!",        NoSpecialLetters)]
    [InlineData("",            GuildNameIsTooShort)]
    [InlineData("Ox",          GuildNameIsTooShort)]
    public void The_game_doesnt_search_for_what_is_no_guild_name_and_says_why(string text, string reason)
    {
        OpenGuildList();

        SearchFor(text);

        // The window for the search must stay open, so that the player can correct the text
        // instead of starting again.
        Assert.Equal(eWindowType.SearchGuild, ShownWindow);
        Assert.True(WaitForMessage(reason));
    }

    [Fact]
    public void Spaces_are_removed_from_a_search_so_that_the_player_only_has_to_touch_the_button_again()
    {
        OpenGuildList();

        SearchFor("Lantern Oak");
        // SearchFor has already touched this button once after typing. That touch only took the
        // space out of the text; this one sends what is left.
        Touch(Captions.SearchGuild);

        Assert.Equal("LanternOak", LastSearch);
    }

    /// <summary>Some of the server's guilds have longer names than a new guild can get.</summary>
    [Theory]
    [InlineData("Oak")]
    [InlineData("BurningLanterns")]
    public void Guilds_can_be_searched_by_short_and_by_long_names(string name)
    {
        OpenGuildList();

        SearchFor(name);

        // The opening of the list has already sent a request of the same type, so only its text
        // tells that the search went out too. "BurningLanterns" has 15 letters, three more than a
        // new guild's name may have.
        Assert.Equal(name, LastSearch);
    }

    [Fact]
    public void When_the_name_of_a_new_guild_is_too_long_a_message_shows_the_part_that_fits()
    {
        // The name has 13 letters. The message must show the first 12, "LanternOaken", which gives
        // the limit for new guilds.
        FoundOwnGuild("LanternOakens");

        Assert.True(WaitForMessage(GuildNameIsTooLong, "LanternOaken"));
        // The message alone wouldn't rule out that the shortened name had been sent without asking
        // the player.
        Assert.False(HasSent(eServerAPIType.CreateGuild));
    }

    [Fact]
    public void A_guild_isnt_founded_before_the_player_has_chosen_an_emblem()
    {
        // Name and jewels keep their usable defaults, so the missing emblem is the only thing that
        // can stop the request.
        FoundOwnGuild(emblem: NoEmblem);

        Assert.True(WaitForMessage(ChooseEmblemFirst));
        Assert.False(HasSent(eServerAPIType.CreateGuild));
    }

    [Fact]
    public void Each_time_the_window_for_a_new_guild_opens_the_player_has_to_choose_an_emblem()
    {
        OpenWindow(eWindowType.CreateGuild);
        // The choice has to differ from NoEmblem, otherwise a window that keeps its old state
        // would pass as well.
        ChooseEmblem(3);
        CloseWindows();

        OpenWindow(eWindowType.CreateGuild);

        Assert.Equal(NoEmblem, Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber);
    }

    /// <summary>
    /// Both sides of the limit: with 999 jewels the button is grey, with exactly 1000 it can be
    /// used.
    /// </summary>
    [Theory]
    //          jewels     can pay
    [InlineData(Price - 1, false)]
    [InlineData(Price,     true)]
    public void The_button_that_founds_a_guild_is_grey_while_the_player_cant_pay(int jewels, bool canPay)
    {
        // The jewels are set before the window opens, so the button is judged by what the player
        // owns at that moment.
        Own(eAssetType.Jewel, jewels);

        OpenWindow(eWindowType.CreateGuild);

        Assert.Equal(canPay, Window.FindButton(FoundGuild).IsEnabled);
    }

    [Fact]
    public void The_new_guild_gets_the_name_and_the_emblem_that_the_player_has_chosen()
    {
        FoundOwnGuild("LanternOak", emblem: 3);

        // Reads the data that were really sent, so the test also notices a value that the window
        // shows but doesn't put into the request.
        string request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.CreateGuild)).Data;
        RequestCreateGuildClass newGuild = Json.Read<RequestCreateGuildClass>(request);
        Assert.Equal("LanternOak", newGuild.guildName);
        Assert.Equal(3, newGuild.guildMark);
    }

    [Fact]
    public void A_second_touch_doesnt_found_a_second_guild()
    {
        FoundOwnGuild();

        // The first request is still unanswered here, so this touch comes while the game is
        // waiting for the server.
        Touch(FoundGuild);

        Assert.Equal(1, CountRequests(eServerAPIType.CreateGuild));
    }

    [Fact]
    public void When_the_server_refuses_the_name_of_a_new_guild_the_player_pays_nothing_and_can_try_another_one()
    {
        FoundOwnGuild();

        // This refusal carries the name of an eRefusal value, which leads to a message about the
        // guild's name. The free text in the next test leads to the general error message instead.
        Refuse(eServerAPIType.CreateGuild, nameof(eRefusal.GuildName));

        Assert.True(WaitForMessage(GuildNameIsRefused));
        // The player started with exactly one price, so a payment would leave him with 0 jewels.
        Assert.Equal(Price, CountOwned(eAssetType.Jewel));
        Assert.True(Window.FindButton(FoundGuild).CanClick);
    }

    /// <summary>A guild for which the player had applied has accepted him a moment before.</summary>
    [Fact]
    public void A_player_who_has_just_been_accepted_elsewhere_pays_nothing_for_the_guild_that_he_wanted_to_found()
    {
        FoundOwnGuild();

        Refuse(eServerAPIType.CreateGuild, "This player can't join a guild now.");
        // After the refusal the game looks whether the player has got a guild all the same. He
        // has, but its master is Mirael, so it can't be the one that he wanted to found, and
        // nothing may be paid for it.
        Answer(RequestGuildInfo, new UserGuildInfo { guildNo = 7, guildMasterNo = Mirael });

        Assert.True(WaitForMessage(Messages.Error));
        Assert.Equal(Price, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void A_founded_guild_is_paid_once_even_if_the_servers_first_answer_is_lost()
    {
        // Three prices make a double payment visible: 3000 jewels must become 2000, while paying
        // twice would leave 1000. With just one price a second payment might fail unnoticed.
        FoundOwnGuild(jewels: 3 * Price);

        LoseAnswer(eServerAPIType.CreateGuild);
        // This time the loaded guild names the player himself as its master. It shows that the
        // lost answer was a success, and the repeated request is then answered with success too,
        // so there are two occasions to pay but only one payment.
        Answer(RequestGuildInfo, new UserGuildInfo { guildNo = 7, guildMasterNo = DataManager.GetUserNo() });
        Answer(eServerAPIType.CreateGuild, "OK");    // The game has asked again.

        Assert.True(WaitForMessage(GuildIsFounded));
        Assert.Equal(2 * Price, CountOwned(eAssetType.Jewel));
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_founded_guild_is_paid_once_even_if_it_cant_be_loaded_at_once()
    {
        FoundOwnGuild(jewels: 3 * Price);

        Answer(eServerAPIType.CreateGuild, "OK");
        // The OK of the server is enough for the payment and for the message. The guild's data are
        // missing only for the moment, so their loss must neither undo the payment nor keep the
        // window open.
        LoseAnswer(RequestGuildInfo);

        Assert.True(WaitForMessage(GuildIsFounded));
        Assert.Equal(2 * Price, CountOwned(eAssetType.Jewel));
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Other players read the name and the emblem from the player's save.</summary>
    [Fact]
    public void Other_players_see_the_name_and_the_emblem_of_the_players_guild()
    {
        ReceiveNews(new UserGuildInfo { guildNo = 7, guildName = "LanternOak", guildMark = 3 });

        // All three values are compared, because a copy that leaves one out would show others a
        // guild with the wrong name or emblem.
        Assert.Equal(7, Save.guildNo);
        Assert.Equal("LanternOak", Save.guildName);
        Assert.Equal(3, Save.guildMark);
    }

    /// <summary>
    /// Both sides of the limit: stage 99 leads to a message in place of the list, and stage 100
    /// itself is enough.
    /// </summary>
    [Theory]
    //          cleared stage  opened window
    [InlineData(99,            eWindowType.SimpleOK)]    // names the stage
    [InlineData(100,           eWindowType.GuildList)]
    public void The_list_of_guilds_opens_for_players_who_have_cleared_stage_100(int clearedStage, eWindowType openedWindow)
    {
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, clearedStage);

        // The list is opened by this call and not by OpenWindow as in the other tests, because the
        // choice between the list and the message is what is tested.
        GuildList.Open(play);

        Assert.Equal(openedWindow, ShownWindow);
    }

    [Fact]
    public void While_one_guild_decides_about_the_player_he_cant_join_another_one()
    {
        OpenGuildList("Night Owls", "Lanterns");

        // Only the button is touched. The helper Join would also deliver the answers, and then the
        // decision would no longer be open.
        Touch(FindJoinButton("Night Owls").Object);

        Assert.False(FindJoinButton("Lanterns").IsEnabled);
    }

    /// <summary>
    /// The two answers differ in their message only. After both of them the player is still in no
    /// guild, so the other guilds must be open to him again.
    /// </summary>
    [Theory]
    [InlineData(eRequestGuildJoinResult.SuccessRequestJoin, ApplicationIsSent)]
    [InlineData(eRequestGuildJoinResult.Error,              Messages.Error)]
    public void A_player_who_isnt_accepted_at_once_can_apply_for_other_guilds(eRequestGuildJoinResult answer, string message)
    {
        OpenGuildList("Night Owls", "Lanterns");

        Join("Night Owls", answer);

        Assert.True(WaitForMessage(message));
        Assert.True(FindJoinButton("Lanterns").IsEnabled);
    }

    /// <summary>The server decides by the last save who may join, so the game saves first.</summary>
    [Fact]
    public void A_player_whose_game_couldnt_be_saved_can_try_again_to_join_a_guild()
    {
        OpenGuildList("Night Owls");
        Touch(FindJoinButton("Night Owls").Object);

        // The check of the connection is the first step of the save. When it fails, the save and
        // the request to join that would follow it are given up.
        LoseAnswer(JustCheckConnect);

        Assert.False(HasSent(RequestGuildJoin));
        Assert.True(FindJoinButton("Night Owls").IsEnabled);
    }

    [Fact]
    public void A_player_whom_a_guild_accepts_at_once_is_a_member_as_soon_as_the_guild_is_loaded()
    {
        OpenGuildList("Night Owls");

        Join("Night Owls", eRequestGuildJoinResult.SuccessJoinImmediately);
        // The server's acceptance doesn't bring the guild's data with it. They come with this
        // second answer, and only then are the membership, the closed window and the message
        // checked.
        Answer(RequestGuildInfo, new UserGuildInfo { guildNo = 7 });

        Assert.True(Guild.IsJoinedGuild());
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(WaitForMessage(GuildIsJoined));
    }

    [Fact]
    public void When_the_joined_guild_cant_be_loaded_the_player_can_touch_its_button_again()
    {
        OpenGuildList("Night Owls");

        Join("Night Owls", eRequestGuildJoinResult.SuccessJoinImmediately);
        // The server has accepted the player, but the game knows nothing about the guild yet. It
        // has to report an error and free the button, or the player would be stuck in the list.
        LoseAnswer(RequestGuildInfo);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.True(FindJoinButton("Night Owls").IsEnabled);
    }

    [Fact]
    public void A_guild_with_twenty_members_has_a_grey_button_that_says_why()
    {
        // The list is given as objects here, because the overload that takes names leaves the
        // number of members unset, and such guilds have room.
        OpenGuildList([new GuildListInfoClass { guildName = "Night Owls", guildMemberCount = 20 }]);

        // A grey button still takes the touch. It answers with the reason and the limit of 20, and
        // starts nothing.
        Touch(Captions.JoinAtOnce);

        Assert.True(WaitForMessage(GuildIsFull, 20));
        Assert.False(FindJoinButton("Night Owls").IsEnabled);
        Assert.False(HasSent(JustCheckConnect));    // the first step of joining
    }

    /// <summary>
    /// The message names the hours that are left: 10 hours of waiting less the 3 that have passed
    /// since the player left make 7. Joining and founding share this rule, so both buttons are
    /// tried.
    /// </summary>
    [Theory]
    [InlineData(Captions.JoinAtOnce)]
    [InlineData(CreateOwnGuild)]
    public void A_player_who_has_left_a_guild_can_join_or_found_one_only_after_ten_hours(string button)
    {
        LeaveGuild(hoursAgo: 3);
        OpenGuildList("Night Owls");

        Touch(button);

        Assert.True(WaitForMessage(WaitHoursBeforeJoining, 7));
        Assert.Equal(eWindowType.GuildList, ShownWindow);
        Assert.False(HasSent(JustCheckConnect));    // the first step of joining
    }

    [Theory]
    [InlineData(Captions.JoinAtOnce)]
    [InlineData(CreateOwnGuild)]
    public void A_player_who_is_in_a_guild_can_neither_join_nor_found_another_one(string button)
    {
        // The player gets his guild before the list opens. Both buttons must then refuse by the
        // same message, and neither may close the list.
        LeadGuild();
        OpenGuildList("Night Owls");

        Touch(button);

        Assert.True(WaitForMessage(IsAlreadyInGuild));
        Assert.Equal(eWindowType.GuildList, ShownWindow);
        Assert.False(HasSent(JustCheckConnect));    // the first step of joining
    }

    [Fact]
    public void A_touch_on_a_guild_of_the_list_shows_more_about_it()
    {
        OpenGuildList("Night Owls");

        // Touches the row itself and not the button in it, which would start joining.
        Touch(Window.Find<GuildListRow>("Night Owls").Object);

        Assert.Equal(eWindowType.GuildDetailInfo, ShownWindow);
    }

    [Fact]
    public void The_list_shows_the_guilds_that_a_search_has_found_one_below_the_other()
    {
        OpenGuildList("Night Owls");

        SearchFor("Lantern");
        Answer(RequestGuildList, new GuildListDataClass { guildList = [new() { guildName = "LanternOak" }, new() { guildName = "OldLantern" }] });

        // Two rows and not three: the result of the search replaces "Night Owls" and isn't added
        // to it.
        Assert.Equal(2, Window.GetComponentsInChildren<GuildListRow>().Count());
        Assert.Contains("LanternOak", WindowText, StringComparison.Ordinal);
        Assert.Contains("OldLantern", WindowText, StringComparison.Ordinal);
        // The texts would be found even if the rows lay on top of each other, so their places are
        // checked separately.
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void A_search_that_got_no_answer_can_be_repeated()
    {
        OpenGuildList("Night Owls");
        SearchFor("Lantern");
        LoseAnswer(RequestGuildList);

        Touch(Captions.Retry);

        // This would also hold without a repetition, because the lost request had the same text.
        // Only the number of requests below proves that a new one was sent.
        Assert.Equal("Lantern", LastSearch);
        Assert.Equal(3, CountRequests(RequestGuildList));    // when the window opened, for the search, and for its repetition
    }

    [Fact]
    public void After_a_search_the_player_can_return_to_the_guilds_that_the_server_proposes()
    {
        const string anyGuild = "";
        OpenGuildList("Night Owls");
        SearchFor("Lantern");

        // The button must forget the searched name. If it repeated the search, the last request
        // would still contain "Lantern".
        Touch("refresh");

        Assert.Equal(anyGuild, LastSearch);
    }

    [Fact]
    public void The_list_of_guilds_can_be_loaded_again_every_three_seconds()
    {
        OpenGuildList("Night Owls");

        Touch("refresh");
        // Read now and checked at the end, because the wait that follows changes the button.
        bool canReloadAtOnce = Window.FindButton("refresh").IsEnabled;
        // Slightly more than three seconds, so that the test doesn't depend on the exact frame in
        // which the time is over. The reload gets no answer in this test, so the button comes back
        // by time alone.
        Wait(seconds: 3.1f);
        bool canReloadLater = Window.FindButton("refresh").IsEnabled;

        Assert.False(canReloadAtOnce);
        Assert.True(canReloadLater);
    }

    /// <summary>The old list still contains Sorrel, because the server has sent it before it got the master's decision.</summary>
    [Fact]
    public void An_accepted_applicant_doesnt_come_back_with_an_old_list_that_arrives_late()
    {
        // One answer has filled the list, the other is held back in this action. Calling it after
        // the decision plays a server whose list was written before Sorrel was accepted.
        Action receiveOldList = OpenApplicantsWhileAnOldListIsOnItsWay("Sorrel", "Hazel");

        Window.Find<GuildApplicantRow>("Sorrel").Touch(Captions.Approve);
        AnswerDecision(eRequestGuildRequestJoinDecisionResult.SuccessAccept);
        receiveOldList();

        Assert.Equal(["Hazel"], ShownApplicants);
    }

    [Fact]
    public void An_accepted_applicant_leaves_the_list_even_if_it_was_loaded_again_during_the_decision()
    {
        Action receiveOldList = OpenApplicantsWhileAnOldListIsOnItsWay("Sorrel", "Hazel");

        Window.Find<GuildApplicantRow>("Sorrel").Touch(Captions.Approve);
        // Here the list arrives between the touch and the decision. The decision therefore meets a
        // newer list than the one in which the button was touched, and must still remove Sorrel
        // from it.
        receiveOldList();
        AnswerDecision(eRequestGuildRequestJoinDecisionResult.SuccessAccept);

        Assert.Equal(["Hazel"], ShownApplicants);
    }

    [Fact]
    public void An_accepted_applicant_leaves_the_list_and_the_guild_is_loaded_with_its_new_member()
    {
        OpenApplicants("Sorrel", "Hazel");
        // Setting up the guild and the window may have requested it already, so only the
        // difference to this number counts.
        int earlierRequests = CountRequests(RequestGuildInfo);

        Window.Find<GuildApplicantRow>("Sorrel").Touch(Captions.Approve);
        AnswerDecision(eRequestGuildRequestJoinDecisionResult.SuccessAccept);

        Assert.Equal(["Hazel"], ShownApplicants);
        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void A_denied_applicant_leaves_the_list()
    {
        OpenApplicants("Sorrel", "Hazel");

        Window.Find<GuildApplicantRow>("Sorrel").Touch(Deny);
        AnswerDecision(eRequestGuildRequestJoinDecisionResult.SuccessDenial);

        // Hazel stays, so only the applicant about whom the master has decided is removed.
        Assert.Equal(["Hazel"], ShownApplicants);
    }

    [Fact]
    public void While_the_server_decides_about_an_applicant_the_master_cant_touch_the_button_again()
    {
        OpenApplicants("Sorrel");

        // The request stays unanswered, which keeps the decision open while the button is checked.
        Touch(Captions.Approve);

        Assert.False(Window.FindButton(Captions.Approve).CanClick);
    }

    /// <summary>
    /// A failure comes in two ways, as an answer that reports an error or as no answer at all. Both
    /// must end the waiting in the same way, with the applicant still there.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_applicant_whose_acceptance_fails_stays_in_the_list_and_can_be_accepted_again(bool hasServerAnswered)
    {
        OpenApplicants("Sorrel");

        Touch(Captions.Approve);
        if (hasServerAnswered)
            AnswerDecision(eRequestGuildRequestJoinDecisionResult.Error);
        else
            LoseAnswer(RequestGuildRequestJoinDecision);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.Equal(["Sorrel"], ShownApplicants);
        Assert.True(Window.FindButton(Captions.Approve).CanClick);
    }

    [Fact]
    public void A_guild_with_twenty_members_accepts_nobody()
    {
        // The full guild must exist before OpenApplicants runs, which would otherwise create one
        // with five members.
        LeadGuild(memberCount: 20);
        OpenApplicants("Sorrel");

        Touch(Captions.Approve);

        Assert.True(WaitForMessage(GuildIsFull, 20));
        // The game refuses by itself, from the number of members that it knows, and doesn't leave
        // the decision to the server.
        Assert.False(HasSent(RequestGuildRequestJoinDecision));
    }

    [Fact]
    public void Applicants_who_couldnt_be_loaded_are_requested_again_by_a_button()
    {
        // The steps of OpenApplicants are written out, because the first answer has to be lost
        // here and not delivered.
        LeadGuild();
        OpenWindow(eWindowType.GuildManage);
        TouchTab(ApplicantsTab);
        LoseAnswer(RequestGuildRequestJoinList);

        Touch(Captions.Retry);
        AnswerApplicants("Sorrel");

        Assert.Equal(["Sorrel"], ShownApplicants);
    }

    [Fact]
    public void An_expelled_member_is_gone_when_the_server_has_agreed()
    {
        OpenMembers();

        Window.Find<GuildMemberRow>("Mirael").Touch(Captions.Expel);
        // Confirms the question that the touch on the button has opened. The answer below belongs
        // to the request that follows this confirmation.
        Touch(Captions.OK);
        Answer(eServerAPIType.RequestLeaveGuild, "OK");

        Assert.True(WaitForMessage(MemberIsExpelled));
        // The member must be missing both in the guild's data and in the open window, which has to
        // be drawn again for that.
        Assert.Null(Guild.GetGuildMember(Mirael));
        Assert.DoesNotContain("Mirael", WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void A_master_who_hands_over_the_guild_is_a_member_like_the_others()
    {
        OpenMembers();

        Window.Find<GuildMemberRow>("Mirael").Touch(Captions.HandOverMastership);
        Touch(Captions.OK);
        Answer(eServerAPIType.RequestSetGuildMaster, "OK");

        Assert.True(WaitForMessage(MasterHasChanged));
        Assert.Equal(Mirael, Guild.guildInfo.guildMasterNo);
        // Only the master can expel others. A grey button beside Olgan shows that the open window
        // already treats the player as a common member.
        Assert.False(Window.Find<GuildMemberRow>("Olgan").FindButton(Captions.Expel).IsEnabled);
    }

    [Fact]
    public void A_player_who_leaves_the_guild_is_in_none_when_the_server_has_agreed()
    {
        OpenMembers();

        Touch(Captions.LeaveGuild);
        Touch(Captions.OK);
        // Leaving uses the same type of request as expelling. Here its success ends the player's
        // own membership and closes the window, whereas an expulsion leaves the window open.
        Answer(eServerAPIType.RequestLeaveGuild, "OK");

        Assert.True(WaitForMessage(GuildIsLeft));
        Assert.False(Guild.IsJoinedGuild());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Theory]
    [InlineData(Captions.Expel,              eServerAPIType.RequestLeaveGuild)]
    [InlineData(Captions.HandOverMastership, eServerAPIType.RequestSetGuildMaster)]
    [InlineData(Captions.LeaveGuild,         eServerAPIType.RequestLeaveGuild)]
    public void When_the_server_doesnt_answer_the_guild_keeps_its_members_and_its_master_and_the_player_can_try_again(string decision, eServerAPIType request)
    {
        // With two members there is just one besides the player, so the touch below needs no name
        // to find its target. The same number must still be there after the failure.
        OpenMembers(memberCount: 2);

        Touch(decision);
        Touch(Captions.OK);
        // The button must be locked while the request is on its way and free after its loss. The
        // first state has to be read before LoseAnswer ends it.
        bool canTouchBeforeAnswer = Window.FindButton(decision).CanClick;
        LoseAnswer(request);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.True(Guild.IsPlayerMaster());
        Assert.Equal(2, Guild.GetGuildMemberList().Length);
        Assert.False(canTouchBeforeAnswer);
        Assert.True(Window.FindButton(decision).CanClick);
    }

    [Fact]
    public void A_player_who_wants_to_leave_the_guild_reads_first_what_it_costs()
    {
        OpenMembers();

        Touch(Captions.LeaveGuild);

        Assert.Contains(Locale.Text(LeaverMustWaitHours, 10), WindowText, StringComparison.Ordinal);
        Assert.Contains(Locale.Text(LeaverLosesBonuses), WindowText, StringComparison.Ordinal);
        // This is Price as the player reads it, 1000 with a separator for the thousands.
        Assert.Contains(Locale.Text(NewGuildCostsJewels, "1,000"), WindowText, StringComparison.Ordinal);
    }

    /// <summary>
    /// The number includes the master. With 1 nobody is left to take over, so the guild would end;
    /// with 2 the other member would lead it.
    /// </summary>
    [Theory]
    //          members  warning
    [InlineData(1,       GuildWouldDisappear)]
    [InlineData(2,       StrongestMemberWouldLead)]
    public void A_master_who_wants_to_leave_reads_what_becomes_of_the_guild(int memberCount, string warning)
    {
        OpenMembers(memberCount);

        Touch(Captions.LeaveGuild);

        Assert.Contains(Locale.Text(warning), WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void A_member_who_isnt_the_master_reads_nothing_about_a_new_master_when_he_wants_to_leave()
    {
        // OpenMembers makes the player a master if he has no guild, so he has to join this one as
        // a common member first.
        JoinGuild(memberCount: 2, isMaster: false);
        OpenMembers();

        Touch(Captions.LeaveGuild);

        // Makes sure that the question is really open. Without this, the missing text below would
        // prove nothing.
        Assert.Contains(Locale.Text(LeaverMustWaitHours, 10), WindowText, StringComparison.Ordinal);
        Assert.DoesNotContain(Locale.Text(StrongestMemberWouldLead), WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void A_master_who_wants_to_expel_a_fighter_of_the_elite_reads_how_many_would_be_left_to_fight()
    {
        const int formerMember = 999;
        // The squad has four entries. Mirael would leave it and 999 is no member of the guild any
        // more, so 2 are left and not 3.
        LeadGuild(squad: [DataManager.GetUserNo(), Mirael, Olgan, formerMember]);
        OpenMembers();

        Window.Find<GuildMemberRow>("Mirael").Touch(Captions.Expel);

        Assert.Contains(Locale.Text(EliteWouldFightWith, 2), WindowText, StringComparison.Ordinal);    // the master and Olgan
    }

    [Fact]
    public void A_master_who_expels_somebody_else_reads_nothing_about_the_elite()
    {
        LeadGuild(squad: [DataManager.GetUserNo(), Mirael, Olgan, Tessa]);
        OpenMembers();

        Window.Find<GuildMemberRow>("Bram").Touch(Captions.Expel);

        // Bram isn't in the squad, so all 4 would go on fighting. That is the number a warning
        // would name if the game didn't look whether he fights at all.
        Assert.DoesNotContain(Locale.Text(EliteWouldFightWith, 4), WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void Red_dots_lead_the_master_to_those_who_want_to_join()
    {
        LeadGuild();
        // Only the number is known at first. The dots on the way to the list must appear because
        // of it, before any applicant is loaded.
        Guild.guildInfo.applicantCount = 1;

        EnterHome(eGuildMenu.Info);
        Wait(seconds: 0.5f);
        // Each mark is read where it is shown and checked at the end, because the next touch leads
        // away from that place. The waits give the marks time to follow the data.
        bool hasMapMark = WorldMap.Instance.HasMark(eMapRegion.Forest);
        bool hasHomeMark = WorldMapGuild.Instance.FindButton("settings").Object.ShowsMark();
        WorldMapGuild.Instance.Touch("settings");
        Wait(seconds: 0.5f);
        bool hasTabMark = Window.ShowsMark();
        TouchTab(ApplicantsTab);
        // The button of an applicant exists only when the list has arrived, so the last mark needs
        // this answer.
        AnswerApplicants("Sorrel");
        Wait(seconds: 0.5f);

        Assert.True(hasMapMark);
        Assert.True(hasHomeMark);
        Assert.True(hasTabMark);
        Assert.True(Window.FindButton(Captions.Approve).Object.ShowsMark());
    }

    [Fact]
    public void When_the_master_has_decided_about_the_last_applicant_no_red_dot_is_left()
    {
        OpenApplicants("Sorrel");

        Touch(Captions.Approve);
        AnswerDecision(eRequestGuildRequestJoinDecisionResult.SuccessAccept);
        Wait(seconds: 0.5f);

        // The window's marks and the guild's own state are checked separately, since the marks
        // outside this window depend on the guild as well.
        Assert.False(Window.ShowsMark());
        Assert.False(Guild.HasApplicants);
    }

    /// <summary>Who leaves by himself sends the same request with his own user ID, so the master must send none.</summary>
    [Fact]
    public void A_master_who_expels_a_member_doesnt_ask_the_server_to_leave_himself()
    {
        OpenMembers();

        Window.Find<GuildMemberRow>("Mirael").Touch(Captions.Expel);
        Touch(Captions.OK);

        ServerPlay.SentRequest sentRequest = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.RequestLeaveGuild));
        RequestLeaveGuild request = Json.Read<RequestLeaveGuild>(sentRequest.Data);
        // The request is checked before any answer, since its contents alone decide who has to go.
        Assert.Equal(Mirael, request.userNo);
        Assert.Null(request.userID);
    }

    [Theory]
    [InlineData(Captions.Expel)]
    [InlineData(Captions.HandOverMastership)]
    public void Brackets_in_a_members_name_dont_format_the_question_about_him(string decision)
    {
        const string name = "[u]Oak";    // [u] underlines what follows in the game's own texts.
        string unformattedName = Markup.Escape(name);
        // One other member makes the touch below unambiguous. The guild must exist already,
        // because OpenMembers would otherwise create one without the changed name.
        LeadGuild(memberCount: 2);
        Guild.GetGuildMember(Mirael)!.userNickName = name;
        OpenMembers();

        Touch(decision);

        // The escaped form has to appear in the text of the window, because the plain name would
        // be taken as formatting there.
        Assert.Contains(unformattedName, WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void The_master_changes_the_emblem_and_the_introduction_when_the_server_has_agreed()
    {
        LeadGuild();
        ChangeSettings("Everyone is welcome!", emblem: 6);

        // Only this answer may bring the new values into the guild's data. The next test shows
        // that without it the old emblem stays.
        Answer(eServerAPIType.ChangeGuild, "OK");

        Assert.True(WaitForMessage(SettingsAreChanged));
        Assert.Equal("Everyone is welcome!", Guild.guildInfo.guildWelcome);
        Assert.Equal(6, Guild.guildInfo.guildMark);
        Assert.Equal(6, Save.guildMark);    // where other players read it
    }

    [Fact]
    public void The_guild_keeps_its_emblem_when_the_server_doesnt_agree_to_a_new_one()
    {
        LeadGuild();
        // The old emblem must differ from the new 6, or the test couldn't tell whether the game
        // had taken the change over too early.
        Guild.guildInfo.guildMark = 5;
        ChangeSettings("Everyone is welcome!", emblem: 6);

        LoseAnswer(eServerAPIType.ChangeGuild);

        Assert.True(WaitForMessage(Messages.Error));
        Assert.Equal(5, Guild.guildInfo.guildMark);
        Assert.True(Window.FindButton(Captions.ChangeSettings).CanClick);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_the_master_can_change_the_guilds_settings(bool isMaster)
    {
        // The number of members is the same in both cases, so the button can only depend on who is
        // the master.
        JoinGuild(memberCount: 5, isMaster);

        OpenWindow(eWindowType.GuildManage);

        Assert.Equal(isMaster, Window.FindButton(Captions.ChangeSettings).IsEnabled);
    }

    [Fact]
    public void The_list_of_members_says_who_is_the_master_and_when_the_others_were_online()
    {
        // Mirael leads the guild if the player doesn't. So the list contains a master and, with
        // Olgan, a common member to compare.
        JoinGuild(memberCount: 3, isMaster: false);

        OpenWindow(eWindowType.GuildManage);
        TouchTab(MembersTab);

        Assert.Equal(3, Window.GetComponentsInChildren<GuildMemberRow>().Count());
        Assert.Contains(GuildMaster, Window.Find<GuildMemberRow>("Mirael").Read(), StringComparison.Ordinal);
        Assert.Contains(LastSeen, Window.Find<GuildMemberRow>("Mirael").Read(), StringComparison.Ordinal);
        Assert.DoesNotContain(GuildMaster, Window.Find<GuildMemberRow>("Olgan").Read(), StringComparison.Ordinal);
        Assert.Contains(LastSeen, Window.Find<GuildMemberRow>("Olgan").Read(), StringComparison.Ordinal);
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void The_tab_of_the_applicants_says_how_many_there_are()
    {
        OpenApplicants("Sorrel", "Hazel");

        // The number comes from the list that has just been answered: two names give "(2)".
        Assert.Contains($"{Locale.Text(ApplicantsTab)} (2)", WindowText, StringComparison.Ordinal);
        CheckThatNoRowCoversAnother();
    }

    /// <summary>Some applicants may have been accepted or have gone elsewhere meanwhile.</summary>
    [Fact]
    public void When_the_window_opens_again_it_doesnt_say_how_many_applicants_there_were_before()
    {
        OpenApplicants("Sorrel", "Hazel");

        CloseWindows();
        // The new request gets no answer here, so a number shown now would be left over from the
        // first time.
        OpenWindow(eWindowType.GuildManage);

        Assert.DoesNotContain("(2)", WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void Only_the_chosen_tab_of_the_management_is_shown()
    {
        // The applicants must have been loaded and shown first. Otherwise Sorrel would be missing
        // anyway, and not because his tab is hidden.
        OpenApplicants("Sorrel");

        TouchTab(MembersTab);

        Assert.Contains("Mirael", WindowText, StringComparison.Ordinal);
        Assert.DoesNotContain("Sorrel", WindowText, StringComparison.Ordinal);
        Assert.DoesNotContain(Locale.Text(Captions.ChangeSettings), WindowText, StringComparison.Ordinal);
    }

    /// <summary>Opens the window for a new guild, fills it, and touches its button.</summary>
    static void FoundOwnGuild(string name = "LanternOak", int emblem = 3, long jewels = Price)
    {
        // The jewels come before the window, whose button depends on them.
        Own(eAssetType.Jewel, jewels);
        OpenWindow(eWindowType.CreateGuild);
        // Each input field of the window gets the name, so a test can't expect another text in one
        // of them.
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = name;
        ChooseEmblem(emblem);
        // Ends with the touch. Whether the request is answered, refused or lost is left to the
        // test.
        Touch(FoundGuild);
    }

    /// <summary>
    /// Guild data without a number mean that the player is in no guild. Their time says since when:
    /// 3 hours ago is an offset of -3 * Util.HourSeconds, and the wait before joining is counted
    /// from there.
    /// </summary>
    static void LeaveGuild(int hoursAgo) =>
        Guild.UpdateGuildInfo(new UserGuildInfo { joinOrCreateTime = Util.GetAddTime(-hoursAgo * Util.HourSeconds) });

    /// <summary>
    /// Expects exactly one picker in the open window. Single throws if there is none or more than
    /// one.
    /// </summary>
    static void ChooseEmblem(int number) => Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = number;

    /// <summary>Opens the list of guilds, which finds these ones. All of them have room and accept everybody.</summary>
    void OpenGuildList(params string[] names) =>
        OpenGuildList(names.Select((name, index) => new GuildListInfoClass { no = index + 1, guildName = name }).ToArray());

    /// <inheritdoc cref="OpenGuildList(string[])"/>
    void OpenGuildList(GuildListInfoClass[] guilds)
    {
        // The window requests the list as it opens, so the answer must come afterwards. Tests that
        // count the requests have to include this one.
        OpenWindow(eWindowType.GuildList);
        Answer(RequestGuildList, new GuildListDataClass { guildList = guilds });
    }

    /// <summary>Searches the open list of guilds for a name.</summary>
    static void SearchFor(string name)
    {
        // The same caption stands on two buttons. The first touch opens the window for the search,
        // the second one there checks the text and sends it.
        Touch(Captions.SearchGuild);
        Type(name);
        Touch(Captions.SearchGuild);
    }

    /// <summary>
    /// Each row has a button with this caption, so the row is chosen by its guild first. The button
    /// is looked up at every call and shows its present state.
    /// </summary>
    static KitButton FindJoinButton(string guild) => Window.Find<GuildListRow>(guild).FindButton(Captions.JoinAtOnce);

    /// <summary>Touches the button of a guild in the open list, and lets the server save the game and answer.</summary>
    void Join(string guild, eRequestGuildJoinResult answer)
    {
        Touch(FindJoinButton(guild).Object);
        // Set before the first answer, so that the save finds the player's data loaded.
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        // The save consists of three requests, two checks of the connection and then the data.
        // They are answered in the order in which the game sends them, and the request to join
        // follows only after the last one.
        foreach (eServerAPIType requestOfSave in (ReadOnlySpan<eServerAPIType>)[JustCheckConnect, JustCheckConnect, SaveUserData])
        {
            Answer(requestOfSave, "OK");
            // Lets the game run on until it has sent the next request, which the next pass
            // answers.
            Wait(seconds: 0.1f);
        }
        Answer(RequestGuildJoin, new RequestGuildJoinResultClass { result = answer });
    }

    /// <summary>Opens the list of members. Unless a test has chosen a guild before, the player leads one with the given number of members.</summary>
    static void OpenMembers(int memberCount = 5)
    {
        // If there is a guild already, memberCount has no effect.
        if (!Guild.IsJoinedGuild())
            LeadGuild(memberCount);
        OpenWindow(eWindowType.GuildManage);
        TouchTab(MembersTab);
    }

    /// <summary>Opens the list of those who apply for the player's guild. Unless a test has chosen a guild before, it has five members.</summary>
    void OpenApplicants(params string[] names)
    {
        if (!Guild.IsJoinedGuild())
            LeadGuild();
        OpenWindow(eWindowType.GuildManage);
        TouchTab(ApplicantsTab);
        AnswerApplicants(names);
    }

    void AnswerApplicants(params string[] names) => Answer(RequestGuildRequestJoinList, CreateApplicants(names));

    /// <summary>
    /// The user numbers follow the position, so "Sorrel" and "Hazel" become 201 and 202. The same
    /// names in the same order always give the same users.
    /// </summary>
    static GuildRequestJoinListClass CreateApplicants(string[] names) =>
        new() { userList = [.. names.Select((name, index) => new GuildUserInfo { userNo = 201 + index, userNickName = name })] };

    /// <summary>The game requests the applicants when the window opens, and again when the player opens their tab.</summary>
    /// <returns>Lets the second answer arrive, which contains the same applicants.</returns>
    Action OpenApplicantsWhileAnOldListIsOnItsWay(params string[] names)
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildManage);
        TouchTab(ApplicantsTab);
        // Collects the places of both requests among all that were sent, so that each can be
        // answered on its own.
        int[] requests = [.. play.Server.Requests.Index().Where(request => request.Item.IsFor(RequestGuildRequestJoinList)).Select(request => request.Index)];
        // Stops at once if the game sends more or fewer requests, because the old list would then
        // no longer be what the tests take it for.
        Assert.Equal(2, requests.Length);

        // Written once and before any decision, so the late answer still contains an applicant who
        // has been accepted meanwhile.
        string list = Json.Write(CreateApplicants(names)).ToZip();
        play.Server.Answer(list, request: requests[0]);
        return () => play.Server.Answer(list, request: requests[1]);
    }

    /// <summary>
    /// The answer names no applicant, so the game has to remember about whom it has asked.
    /// </summary>
    void AnswerDecision(eRequestGuildRequestJoinDecisionResult result) =>
        Answer(RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionResultClass { result = result });

    /// <summary>Changes the introduction and the emblem of the player's guild, and touches the button that sends them to the server.</summary>
    static void ChangeSettings(string introduction, int emblem)
    {
        OpenWindow(eWindowType.GuildManage);
        // Relies on the introduction being the first input field of the window, which opens with
        // its settings, so no tab has to be touched.
        Window.GetComponentsInChildren<InputField>().First().Text = introduction;
        ChooseEmblem(emblem);
        Touch(Captions.ChangeSettings);
    }
}
