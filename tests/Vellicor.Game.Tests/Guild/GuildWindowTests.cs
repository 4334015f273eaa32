/*
 * Drives the guild's windows and the player's guild data without a real server: a request stays
 * open until the test answers it. A test usually sets the player's guild, shows a window, gets it
 * through Window, acts on it, and then delivers an answer, either through the play's server or
 * straight to an OnResult method. It then checks the labels, the jewels and how many requests were
 * sent. Guild data lives in the shared DataManager, so the constructor resets it before each case.
 * Messages are looked for with IsTold, which lets game time pass.
 */
using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>What the guild's windows make of answers: good ones, refusals, late ones, none.</summary>
public sealed class GuildWindowTests : IDisposable
{
    /// <summary>
    /// The jewels that founding a guild costs. Found fills the player's purse to exactly this sum,
    /// so Price means unpaid and 0 means paid once.
    /// </summary>
    const int Price = 1000;

    /// <summary>
    /// Initializers run before the constructor's body, so the play exists when the constructor
    /// touches the guild data. xUnit makes a new instance of the class for each case.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>
    /// An empty record stands for a player without a guild.
    /// </summary>
    public GuildWindowTests() => Guild.UpdateGuildInfo(new UserGuildInfo());

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;
    static long Jewels => DataManager.Instance.GetAssetAmount(eAssetType.Jewel);

    public void Dispose() => play.Dispose();

    /// <summary>A text is measured as it is printed: a letter of these is 9 wide, a Korean one 18.</summary>
    [Theory]
    [InlineData("Lantern Oak", "LanternOak", "공백은 포함될 수 없습니다.")]
    [InlineData("Oak!", "Oak!", "특수 문자는 입력할 수 없습니다.")]
    [InlineData("", "", "길드명이 너무 짧습니다.")]
    [InlineData("길", "길", "길드명이 너무 짧습니다.")]
    [InlineData("길드", "길드", null)]
    [InlineData("BurningLanterns", "BurningLanterns", null)]    // the server has a guild of this name
    public void A_search_is_accepted_or_told_why_not(string typed, string left, string? wrong)
    {
        // By the widths above, one Korean letter (18) is too short and two (36) are enough.
        // BurningLanterns, with 15 letters and 135 wide, is longer than a new guild's name may be,
        // yet it can be searched for.
        ShellPlay.Windows.Show(play, eMessageBoxType.SearchGuild);
        SearchGuild search = Window<SearchGuild>();
        search.Object.GetComponentsInChildren<InputField>().Single().Text = typed;
        search.OnClick_Ok();
        // A space is removed from the field as well as complained about, while a special letter is
        // complained about but stays.
        Assert.Equal(left, search.GetSearchText());
        // The window reports Confirm only for an accepted text, so whoever opened it doesn't
        // search for a refused one.
        Assert.Equal(wrong is null, play.Told.Contains((eMessageBoxType.SearchGuild, eMessageBoxResult.Confirm)));
        if (wrong is not null)
            Assert.True(IsTold(wrong));
    }

    /// <summary>
    /// The limit lies at 12 of these letters: LanternOaken is sent, and LanternOakens is held back
    /// with a message that quotes its first 12 letters.
    /// </summary>
    [Theory]
    [InlineData("LanternOaken", 1)]
    [InlineData("LanternOakens", 0)]
    public void A_new_guilds_name_is_short(string name, int asked)
    {
        Found(name);
        Assert.Equal(asked, Asked(eServerAPIType.CreateGuild));
        // For the accepted name this expects no message, so IsTold runs through its whole waiting
        // time before it returns false.
        Assert.Equal(asked == 0, IsTold("길드명이 너무 깁니다. 여기까지만 가능합니다: {0}", "LanternOaken"));
    }

    /// <summary>Unless the name was the reason, the game asks for the player's guild: there is none, or another one has let the player in meanwhile.</summary>
    [Theory]
    [InlineData("GuildName", null, "사용할 수 없는 길드명입니다.")]
    [InlineData("This player can't join a guild now.", 7, "에러가 발생했습니다.")]
    [InlineData(null, 0, "에러가 발생했습니다.")]
    public void A_founding_that_fails_costs_nothing_and_can_be_tried_again(string? refusal, int? guildNo, string told)
    {
        // Found has already touched the button once, so one request is open from here on.
        CreateGuild founding = Found();
        Button button = founding.Object.GetComponentsInChildren<PriceButton>().Single().Button.Button;
        button.Click();    // an impatient second touch
        Assert.Equal(1, Asked(eServerAPIType.CreateGuild));
        // The failure goes straight to the window. A refusal comes as a Refused record with the
        // server's word, which decides between the message about the name and the general one.
        founding.OnResult(eServerAPIType.CreateGuild, eServerResult.ERROR, refusal is null ? "" : new Refused(refusal));
        // The pattern fails for null alone, so 0 (no guild) is delivered as well as 7 (let in
        // elsewhere). A refused name needs no such news.
        if (guildNo is { } no)
            founding.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = no, guildMasterNo = no });
        Assert.True(IsTold(told));
        Assert.Equal(Price, Jewels);
        // The failure has to release the button that ignored the second touch; otherwise the count
        // would stay at 1.
        button.Click();
        Assert.Equal(2, Asked(eServerAPIType.CreateGuild));
    }

    /// <summary>The server has made the guild, but its answer or what it tells of the guild gets lost.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_founded_guild_is_paid_once_and_comes_with_the_next_news(bool isAnswered)
    {
        Found();
        // If isAnswered, the founding succeeds and the news of the guild fail. If not, the
        // founding's answer is lost, and the news show guild 7 with the player as its master, from
        // which the game can tell that the founding worked.
        Answer(eServerAPIType.CreateGuild, isAnswered ? null : "gone", "OK");
        Answer(RequestGuildInfo, isAnswered ? "gone" : null, Json.Write(new UserGuildInfo { guildNo = 7, guildMasterNo = DataManager.GetUserNo() }).ToZip());
        // Both ways end in Confirm, since either answer alone proves that the guild exists.
        Assert.Contains((eMessageBoxType.CreateGuild, eMessageBoxResult.Confirm), play.Told);
        // The lost answer arrives after all. It must not take the price a second time, so the
        // jewels stay at 0.
        if (!isAnswered)
            Answer(eServerAPIType.CreateGuild, error: null, "OK");
        Assert.Equal(0, Jewels);
        // Ordinary news bring the number and name into the save, even where the first news of the
        // guild were lost.
        Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7, guildName = "LanternOak" });
        Assert.Equal((7, "LanternOak"), (DataManager.Instance.userData.userSaveData.guildNo, DataManager.Instance.userData.userSaveData.guildName));
    }

    /// <summary>
    /// The border is stage 100 of the Forest: with 99 cleared a plain message opens in place of the
    /// list.
    /// </summary>
    [Theory]
    [InlineData(99, eMessageBoxType.SimpleOK)]
    [InlineData(100, eMessageBoxType.GuildList)]
    public void Guilds_can_be_seen_from_their_stage_on(int cleared, eMessageBoxType opened)
    {
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, cleared);
        GuildList.Open(play);
        Assert.True(ShellPlay.Windows.IsShowMessageBox(opened));
    }

    /// <summary>
    /// OK only says that the answer arrived; the result inside it decides which message the player
    /// sees.
    /// </summary>
    [Theory]
    [InlineData(eRequestGuildJoinResult.SuccessRequestJoin, "길드 가입 신청을 완료했습니다.")]
    [InlineData(eRequestGuildJoinResult.Error, "에러가 발생했습니다.")]
    public void Who_is_not_let_in_at_once_can_ask_elsewhere(eRequestGuildJoinResult result, string told)
    {
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildList);
        GuildList list = Window<GuildList>();
        // The second guild has 20 members and is full, so its button is disabled from the start.
        list.OnResult(RequestGuildList, eServerResult.OK,
            new GuildListDataClass { guildList = [new() { no = 1 }, new() { no = 2, guildMemberCount = 20 }, new() { no = 3 }] });
        KitButton[] joins = [.. list.Object.GetComponentsInChildren<KitButton>().Where(button => button.Kind == "button price")];
        bool[] free = [true, false, true];
        Assert.Equal(free, joins.Select(join => join.IsEnabled));
        // One application at a time: while the first is open, the buttons of all three guilds are
        // disabled.
        joins[0].Button.Click();
        Assert.All(joins, join => Assert.False(join.IsEnabled));
        list.OnResult(RequestGuildJoin, eServerResult.OK, new RequestGuildJoinResultClass { result = result });
        Assert.True(IsTold(told));
        // Each button returns to its own state. Enabling them all would open the full guild to
        // applications.
        Assert.Equal(free, joins.Select(join => join.IsEnabled));
    }

    /// <summary>Hours later, while the player does something else.</summary>
    [Fact]
    public void Who_is_let_in_later_hears_of_it()
    {
        // The first answer establishes that the player has no guild, and the second one brings the
        // change to guild 7 that the message is about.
        Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo());
        Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        Assert.True(IsTold("길드 가입이 완료되었습니다."));
    }

    /// <summary>The guild's news were written before the save that tells of the new name.</summary>
    [Fact]
    public void Old_news_leave_the_player_the_new_name()
    {
        TakeNews();
        Nickname.Set("Mirael");
        // These news still say Olgan, and must not overwrite the name set in between.
        TakeNews();
        Assert.Equal("Mirael", Guild.GetGuildMember(DataManager.GetUserNo())!.userNickName);

        static void TakeNews() => Guild.OnResult(RequestGuildInfo, eServerResult.OK,
            new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = DataManager.GetUserNo(), userNickName = "Olgan" }] });
    }

    /// <summary>Without the army the guild's battles stay closed.</summary>
    [Fact]
    public void An_army_that_got_lost_is_asked_for_again()
    {
        TakeNews();
        // The first request for the army fails, so the next news have to ask again and the count
        // rises to 2.
        play.Server.Answer("", error: "offline");
        play.Step(1f);
        TakeNews();
        Assert.Equal(2, Asked(RequestGuildArmy));
        // Once the army has arrived, further news of the same guild ask for nothing, and the count
        // stays at 2.
        Guild.army.OnResult(RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass());
        TakeNews();
        Assert.Equal(2, Asked(RequestGuildArmy));

        static void TakeNews() => Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
    }

    /// <summary>Whoever is sent away makes room for the next one, who comes at once: there are as many as before.</summary>
    [Fact]
    public void A_member_in_the_place_of_another_one_joins_the_army()
    {
        TakeNews(77, 78);
        Guild.army.OnResult(RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass());
        // The same members in another order are no change, so no request follows.
        TakeNews(78, 77);
        Assert.Equal(1, Asked(RequestGuildArmy));
        // There are still two members, but 79 has replaced 78. Comparing only the number of
        // members would miss this and leave 79 out of the army.
        TakeNews(77, 79);
        Assert.Equal(2, Asked(RequestGuildArmy));

        static void TakeNews(params int[] members) => Guild.OnResult(RequestGuildInfo, eServerResult.OK,
            new UserGuildInfo { guildNo = 7, guildMemerList = [.. members.Select(no => new GuildUserInfo { userNo = no })] });
    }

    /// <summary>The game was ended between the payment and the gift. At the next start the goods may be there before the members are.</summary>
    [Fact]
    public void A_gift_waits_until_the_members_are_known()
    {
        // No members are known yet, so the gift is kept and no request goes out.
        GuildGiftOutbox.Instance.Send([new() { userNo = 78, amount = 5 }]);
        Assert.Equal(0, Asked(SendGuildGift));
        // The gift belongs to the account that sent it. News that arrive under another account
        // number must not release it.
        DataManager.Instance.userData.userSaveData.no++;    // another account on this machine, in another guild
        Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 8, guildMemerList = [new() { userNo = 79 }] });
        DataManager.Instance.userData.userSaveData.no--;
        Guild.OnResult(RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = 77 }, new() { userNo = 78 }] });
        // The count covers both news: nothing was sent under the other account, and one gift once
        // the own guild with member 78 was known.
        Assert.Equal(1, Asked(SendGuildGift));
    }

    /// <summary>Another guild's window never shows the player's own in its place, nor the other way round.</summary>
    [Fact]
    public void Each_guild_is_shown_under_its_own_name()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildName = "Own", guildMemerList = [new() { userNo = 77, userNickName = "me" }] });
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildDetailInfo, 8);
        GuildDetailInfo window = Window<GuildDetailInfo>();
        // The answer for guild 8 is lost. The list has to stay empty rather than fall back on the
        // player's own member.
        Answer(RequestGuildDetailInfo, "gone", "");
        window.ShowTab(1);
        Assert.Empty(window.Object.GetComponentsInChildren<PersonRow>());

        // Guild 8 is asked for again, but the window turns to the player's own guild before the
        // answer comes.
        window.Show(8);
        window.Show(7);
        Answer(RequestGuildDetailInfo, error: null, Json.Write(new GuildDetailInfoClass { guildName = "Other", memberList = [new(), new()] }).ToZip());
        window.ShowTab(1);
        // The late answer lists two members of guild 8; the single row shows that the window kept
        // to guild 7.
        Assert.Single(window.Object.GetComponentsInChildren<PersonRow>());
        // One request came from opening the window and one from showing guild 8 again. The
        // player's own guild is shown from the data at hand, without a request.
        Assert.Equal(2, Asked(RequestGuildDetailInfo));
    }

    /// <summary>The answers come in another order than the tabs were opened.</summary>
    [Fact]
    public void Late_news_of_the_guild_fill_their_own_tab()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = 77 }, new() { userNo = 78 }] });
        ShellPlay.Windows.Show(play, eMessageBoxType.Guildlnfo);
        Guildlnfo window = Window<Guildlnfo>();
        Assert.Equal(4, window.Object.GetComponentsInChildren<Label>().Count(label => label.Text == Phrase.NameAndValue(Locale.Text("현재 길드 순위"), "-")));    // nothing is known yet
        // Tab 1 asks for the attendance and tab 2 for the experience log. Both requests are open
        // when tab 2 is in front.
        window.ShowTab(1);
        window.ShowTab(2);
        // The attendance arrives while the other tab is open, and the log's request fails.
        window.OnResult(RequestGuildAttendanceInfo, eServerResult.OK, new GuildAttendanceInfoClass());
        window.OnResult(RequestGuildExperienceLog, eServerResult.ERROR, "");
        // One row for each of the members 77 and 78.
        Assert.Equal(2, window.Object.GetComponentsInChildren<PersonRow>().Count());
        window.ShowTab(1);
        window.ShowTab(2);
        Assert.Equal((1, 2), (Asked(RequestGuildAttendanceInfo), Asked(RequestGuildExperienceLog)));    // what failed is asked again
    }

    /// <summary>The list is asked for when the window opens, and again when its tab does.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_was_let_in_asks_no_more(bool isListFirst)
    {
        // Builds the server's answer: a zipped list of applicants with the given user numbers.
        string Applicants(params int[] all) => Json.Write(new GuildRequestJoinListClass { userList = [.. all.Select(no => new GuildUserInfo { userNo = no })] }).ToZip();
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = DataManager.GetUserNo(), guildMemerList = [new() { userNo = DataManager.GetUserNo() }] });
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildManage);
        GuildManage window = Window<GuildManage>();
        // The index of the request that opening the window has sent. Keeping both indexes lets the
        // two lists be answered in any order.
        int first = play.Server.Requests.Count - 1;
        window.ShowTab(2);
        int late = play.Server.Requests.Count - 1;
        play.Server.Answer(Applicants(78, 79), request: first);
        // Accepts 78, the first applicant. The decision is still open after this.
        window.Object.GetComponentsInChildren<GuildMemberJoinItem>().First().OnClick_Accept();
        // The second list was written before the decision and still names 78. It arrives either
        // before the decision's answer or after it, and neither order may bring 78 back.
        if (isListFirst)
            play.Server.Answer(Applicants(78, 79), request: late);
        Answer(RequestGuildRequestJoinDecision, error: null,
            Json.Write(new RequestGuildRequestJoinDecisionResultClass { result = eRequestGuildRequestJoinDecisionResult.SuccessAccept }).ToZip());
        if (!isListFirst)
            play.Server.Answer(Applicants(78, 79), request: late);
        // Only 79 is left.
        Assert.Single(window.Object.GetComponentsInChildren<GuildMemberJoinItem>());
    }

    /// <summary>A server may read an empty name as somebody's.</summary>
    [Fact]
    public void Who_is_sent_away_is_named_by_number_alone()
    {
        int own = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = own, guildMemerList = [new() { userNo = own }, new() { userNo = 78 }] });
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildManage);
        Window<GuildManage>().ShowTab(1);
        // The player is the first member, so the last row belongs to 78. The touch opens a
        // question, which the next line confirms.
        Window<GuildManage>().Object.GetComponentsInChildren<GuildMemberItem>().Last().OnClick_Button();
        ShellPlay.Windows.CloseMessageBox(eMessageBoxResult.Confirm);
        // The record travels zipped in the form field Data. The check relies on userID and userNo
        // being written last, in this order.
        Assert.EndsWith("\"userID\":null,\"userNo\":78}", play.Server.Requests[^1].Form.First(field => field.Key == "Data").Value.ToUnZip(), StringComparison.Ordinal);
    }

    /// <summary>The question covers the list.</summary>
    [Theory]
    [InlineData("추방")]
    [InlineData("길드마스터\r\n위임")]
    public void A_question_about_a_member_names_him(string button)
    {
        int own = DataManager.GetUserNo();
        // The nickname contains markup on purpose. The question must show it escaped, as plain
        // letters, and not underline what follows.
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMasterNo = own, guildMemerList = [new() { userNo = own }, new() { userNo = 78, userNickName = "[u]Oak" }] });
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildManage);
        Window<GuildManage>().ShowTab(1);
        Window<GuildManage>().Object.GetComponentsInChildren<KitButton>().First(each => each.Caption?.Text == Locale.Text(button)).Button.Click();
        // The question now lies on top, so Window finds it and no longer GuildManage.
        Assert.Contains(Window<SimpleConfirm>().Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(Markup.Escape("[u]Oak"), StringComparison.Ordinal));
    }

    /// <summary>Other rooms open the ranking for a kind of battle.</summary>
    [Fact]
    public void A_ranking_names_what_it_counts()
    {
        ShellPlay.Windows.Show(play, eMessageBoxType.GuildRanking);
        GuildRanking window = Window<GuildRanking>();
        window.ShowRanking(eGuildBattleType.Elite);
        // The number of the chosen entry equals the enum's value, so the entries have to stand in
        // the enum's order.
        Assert.Equal((int)eGuildBattleType.Elite, window.Object.GetComponentsInChildren<DropDown>().First().Chosen);
    }

    /// <summary>A newer server may tell of deeds that this game doesn't know.</summary>
    [Theory]
    [InlineData(eGuildExperienceLogType.MemberAttendance, true)]
    [InlineData((eGuildExperienceLogType)6, false)]
    public void The_log_says_nothing_of_unknown_deeds(eGuildExperienceLogType type, bool isTold) =>
        Assert.Equal(isTold, GuildExpLogItem.GetText(new() { guildExpLogType = type, nickname = "Mirael" }).Contains("Mirael", StringComparison.Ordinal));

    /// <summary>The server is asked every ten seconds, and mostly nobody has written.</summary>
    [Fact]
    public void Who_reads_old_lines_is_left_alone_until_there_are_new_ones()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        GuildChatPanel talk = GuildChatPanel.Build(World.Current.Root, new Rect(0f, 0f, 700f, 170f));
        ScrollPanel scroll = talk.Object.GetComponentsInChildren<ScrollPanel>().First();
        talk.Show();
        // Thirty lines arrive, and the panel scrolls to its end.
        Say(1, 30);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);
        // The reader scrolls back. This place has to lie short of the end, or staying and jumping
        // would look alike.
        scroll.JumpTo(100f);
        // Longer than the ten seconds between two questions to the server.
        play.Step(15f);
        Say(31, 0);
        Assert.Equal(100f, scroll.Offset);
        Say(31, 1);
        Assert.Equal(scroll.MaxOffset, scroll.Offset);

        // Asks for the talk and answers with lines numbered from first on: Say(1, 30) gives 1 to
        // 30, and Say(31, 0) gives none.
        void Say(int first, int count)
        {
            GuildChatManager.Instance.UpdateChatList();
            Answer(RequestGuildChatList, error: null, Json.Write(new ChatListClass
            {
                lang = "",
                chatList = [.. Enumerable.Range(first, count).Select(no => new ChatInfo { chatNo = no, userNo = 78, userNickname = "Mirael", message = "Hello!" })],
            }).ToZip());
        }
    }

    /// <summary>It waits for the first answer, and has nothing to say once there are lines.</summary>
    [Theory]
    [InlineData(null, 0, "아직 메시지가 없습니다.")]
    [InlineData("500", 0, "에러가 발생했습니다.")]
    [InlineData(null, 1, "")]
    public void The_guilds_talk_says_why_it_is_empty(string? error, int lines, string note)
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        GuildChatPanel talk = GuildChatPanel.Build(World.Current.Root, new Rect(0f, 0f, 700f, 170f));
        SceneObject list = talk.Object.GetComponentsInChildren<ListPanel>().Single().Object;
        // The note is the label directly under the list; labels of lines lie deeper and are
        // skipped.
        Label shown = list.GetComponentsInChildren<Label>().First(label => label.Object.Parent == list);
        talk.Show();
        // Dots stand here until the first answer, so that waiting isn't mistaken for an empty
        // talk.
        Assert.Matches(@"^\.+$", shown.Text);
        GuildChatManager.Instance.UpdateChatList();
        // The array starts with null elements, so Select replaces each with a line. With an error,
        // the error's message has to win over the note for an empty list.
        Answer(RequestGuildChatList, error, Json.Write(new ChatListClass { chatList = [.. new ChatInfo[lines].Select(_ => new ChatInfo { chatNo = 1 })] }).ToZip());
        Assert.Equal(note, shown.Text);
    }

    /// <summary>
    /// The player goes on typing while "hello" is on its way. Success removes only the sent part
    /// and leaves " and more"; after a failure the whole text stays, so nothing has to be typed
    /// again.
    /// </summary>
    [Theory]
    [InlineData(eServerResult.OK, " and more")]
    [InlineData(eServerResult.ERROR, "hello and more")]
    public void What_the_guild_has_not_got_stays_in_the_field(eServerResult result, string left)
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        GuildChatPanel talk = GuildChatPanel.Build(World.Current.Root, new Rect(0f, 0f, 700f, 170f));
        InputField input = talk.Object.GetComponentsInChildren<InputField>().Single();
        input.Text = "hello";
        talk.OnClick_SendChat();
        input.Text += " and more";
        talk.OnResult(RequestGuildChatSend, result, "");
        Assert.Equal(left, input.Text);
    }

    /// <summary>
    /// Opens the window, fills it in and touches the button. The request is left unanswered for the
    /// caller.
    /// </summary>
    CreateGuild Found(string name = "LanternOak")
    {
        // Gives only the difference, so the player owns exactly Price whatever was there before:
        // with 300 jewels, 700 are added.
        play.Give(eAssetType.Jewel, Price - Jewels);
        ShellPlay.Windows.Show(play, eMessageBoxType.CreateGuild);
        CreateGuild founding = Window<CreateGuild>();
        foreach (InputField field in founding.Object.GetComponentsInChildren<InputField>())
            field.Text = name;
        founding.Object.GetComponentsInChildren<IconPicker>().Single().SelectedIndex = 3;
        founding.OnClick_Create();
        return founding;
    }

    int Asked(eServerAPIType mode) => play.Server.Asked(mode);

    /// <summary>
    /// A null error means success. Error and text stand in the opposite order to the server's own
    /// method, and as both are strings, the compiler doesn't notice a mix-up.
    /// </summary>
    void Answer(eServerAPIType mode, string? error, string text) => play.Server.Answer(mode, text, error);

    /// <summary>Toasts wait for one another.</summary>
    bool IsTold(string source, params object[] values)
    {
        // Looks up to 60 times, 0.1 seconds apart, so a message may be up to about six seconds of
        // game time away. What a test checks afterwards has seen that time pass as well.
        for (int i = 0; i < 60; i++)
        {
            // The whole label has to equal the translated text with its values filled in; a part
            // isn't enough.
            if (Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text(source, values)))
                return true;
            play.Step(0.1f);
        }
        return false;
    }

    /// <summary>
    /// Gets the window on top, so the result changes once another one opens over it. It throws if
    /// no window is open.
    /// </summary>
    static T Window<T>() where T : Component => ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();
}
