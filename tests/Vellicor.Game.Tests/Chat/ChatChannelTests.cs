/*
 * Drives the chat by touches and direct calls, then checks which channel is open, which messages
 * it shows and what it requested from the server. Tests of the languages open it through
 * OpenChatWithLanguages, after SetLanguages where the player's languages matter; tests of a
 * guild's channel call JoinGuild first. The tests give the server's answers themselves, and so
 * decide when and in which order they arrive. Since the chat and the guild keep their state
 * between calls, the order of the steps matters.
 */
using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>The channels of the chat: one for each language, and that of the player's guild.</summary>
public sealed class ChatChannelTests : ChatPlay
{
    /// <summary>
    /// Korean for "Join a guild first." It must equal the text that the game shows, or the wait for
    /// the message fails.
    /// </summary>
    const string JoinGuildFirst = "길드에 먼저 가입하세요.";

    /// <summary>The buttons of the languages above the messages. The last one is free: the player chooses its language.</summary>
    static LanguageButton[] LanguageButtons => [.. Screen.GetComponentsInChildren<LanguageButton>().Where(button => !button.Object.IsDestroyed)];

    /// <summary>The languages in the window in which the player chooses one for the free button.</summary>
    static IEnumerable<string> OfferedLanguages => Window.GetComponentsInChildren<FlagButton>().Select(flag => flag.GetChannel());

    [Fact]
    public void A_late_answer_doesnt_bring_German_messages_into_the_English_channel()
    {
        OpenChatWithLanguages();
        Chat.ChangeLanguage("DE");
        // The request has to be noted before the next change of language, after which
        // FindLastRequest would find the English one.
        int germanRequest = FindLastRequest(RequestChatList);
        Chat.ChangeLanguage("EN");
        int englishRequest = FindLastRequest(RequestChatList);

        AnswerMessages(germanRequest, "Guten Tag!");
        // Copied between the two answers, because the messages shown at the end can't tell whether
        // the German one appeared for a while.
        string[] shownAtFirst = [.. ShownMessages];
        AnswerMessages(englishRequest, "Hello!");

        Assert.Empty(shownAtFirst);
        Assert.Equal(["Hello!"], ShownMessages);
    }

    [Fact]
    public void A_channel_keeps_its_messages_while_the_player_looks_at_another_one()
    {
        OpenChatWithLanguages();
        Chat.ChangeLanguage("EN");
        AnswerMessages("Hello!");

        // The requests of these two changes get no answer, so "Hello!" can only come from what the
        // chat has kept.
        Chat.ChangeLanguage("KR");
        Chat.ChangeLanguage("EN");

        Assert.Equal(["Hello!"], ShownMessages);
    }

    /// <summary>
    /// The code "kr" shows that lower case is accepted too.
    /// </summary>
    [Theory]
    [InlineData("EN",  true)]
    [InlineData("kr",  true)]
    [InlineData("US",  true)]
    [InlineData("419", false)]    // Latin America
    public void English_and_all_countries_have_channels(string code, bool exists) => Assert.Equal(exists, SelectLanguage.HasChannel(code));

    /// <summary>
    /// KR stands for Korean, and all others for the language of a country. "+" is a free button, for which the player can choose another language. His choice is
    /// remembered.
    /// </summary>
    [Theory]
    //          game  country  choice  buttons       open at first
    [InlineData("ko", "",      "",     "KR EN +",    "KR")]
    [InlineData("ko", "us",    "US",   "KR EN US +", "KR")]
    [InlineData("de", "at",    "US",   "EN DE US",   "DE")]
    [InlineData("id", "id",    "",     "EN ID +",    "ID")]
    [InlineData("it", "xx",    "xx",   "EN +",       "EN")]    // has chosen something that doesn't exist
    public void The_chat_offers_languages_that_the_player_probably_speaks(string gameLanguage, string country, string choice, string buttons, string open)
    {
        SetLanguages(gameLanguage, country, choice);

        OpenChatWithLanguages();

        // With "de", "at" and "US", the choice fills the free button, which gives "EN DE US". With
        // "ko", "us" and "US", the choice repeats the country's language, so the last button stays
        // free: "KR EN US +".
        Assert.Equal(buttons, string.Join(' ', LanguageButtons.Select(button => IsFree(button) ? "+" : button.GetLanguage())));
        Assert.Equal(open, LanguageButtons.Single(button => button.IsActive()).GetLanguage());
    }

    [Fact]
    public void Of_the_languages_buttons_which_stand_side_by_side_only_the_free_one_has_a_plus()
    {
        OpenChatWithLanguages();

        // Without this check, the next one would also pass if no button were free and none had a
        // plus.
        Assert.Contains(LanguageButtons, IsFree);
        Assert.All(LanguageButtons, button => Assert.Equal(IsFree(button), button.Object.ShowsSprite("plus")));
        Assert.Distinct(LanguageButtons.Select(button => button.Object.LocalPosition));
    }

    [Fact]
    public void A_touch_on_a_language_opens_its_channel()
    {
        OpenChatWithLanguages();

        Touch(LanguageButtons.Single(button => button.GetLanguage() == "EN"));

        Assert.Equal("EN", Chat.GetChosenLanguage());
        Assert.Equal("EN", ReadLastRequest<RequestChatListClass>(RequestChatList).communityLang);
    }

    [Fact]
    public void For_the_free_button_the_player_can_choose_any_language_that_isnt_offered_already()
    {
        OpenChatWithLanguages();

        Touch(LanguageButtons[^1]);

        Assert.Contains("FR", OfferedLanguages);
        Assert.DoesNotContain("KR", OfferedLanguages);
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void The_language_that_the_player_chooses_for_the_free_button_opens_and_is_remembered()
    {
        OpenChatWithLanguages();
        Touch(LanguageButtons[^1]);

        Touch(Window.Find<FlagButton>("FR"));
        Touch(Captions.Apply);

        // The choice must reach three places: the open channel, the saved setting and the request
        // to the server.
        Assert.Equal("FR", Chat.GetChosenLanguage());
        Assert.Equal("FR", ChatManager.GetSavedLanguage());
        Assert.Equal("FR", ReadLastRequest<RequestChatListClass>(RequestChatList).communityLang);
    }

    [Fact]
    public void In_the_window_with_all_languages_only_the_one_that_was_touched_last_is_highlighted()
    {
        OpenChatWithLanguages();
        Touch(LanguageButtons[^1]);

        Touch(Window.Find<FlagButton>("FR"));
        Touch(Window.Find<FlagButton>("IT"));

        // Assert.Single also fails if the highlight of FR remains beside that of IT.
        KitButton highlightedButton = Assert.Single(Window.GetComponentsInChildren<KitButton>(), button => button.IsChosen);
        Assert.Equal("IT", highlightedButton.Caption!.Text);
    }

    [Fact]
    public void Another_touch_on_the_free_button_lets_the_player_replace_its_language()
    {
        OpenChatWithLanguages();
        Touch(LanguageButtons[^1]);
        Touch(Window.Find<FlagButton>("FR"));
        Touch(Captions.Apply);

        // The last button now stands for FR and is no longer free, yet a touch must still open the
        // window instead of just the channel.
        Touch(LanguageButtons[^1]);

        Assert.Equal(eWindowType.SelectLanguage, ShownWindow);
        Assert.DoesNotContain("FR", OfferedLanguages);
    }

    [Fact]
    public void Each_change_of_the_language_requests_its_messages_once()
    {
        OpenChat();
        Chat.ChangeLanguage("KR");
        int earlierRequests = CountRequests(RequestChatList);

        // KR is open already and requests nothing, the first EN requests once, the second EN
        // nothing, and JP once: two more than before.
        foreach (string language in (string[])["KR", "EN", "EN", "JP"])
            Chat.ShowChannelIfChanged(language);

        Assert.Equal(earlierRequests + 2, CountRequests(RequestChatList));    // English and Japanese
    }

    [Fact]
    public void A_player_without_a_guild_cant_open_its_channel_and_is_told_why()
    {
        OpenGuildChat();
        // Read before the touch, to show that the normal tab was open all along, even though
        // OpenGuildChat was called without a guild.
        eChatType openTab = Chat.GetOpenChatType();

        Touch(GuildTab);

        Assert.Equal(eChatType.Normal, openTab);
        Assert.Equal(eChatType.Normal, Chat.GetOpenChatType());
        Assert.True(WaitForMessage(JoinGuildFirst));
    }

    [Fact]
    public void The_channel_of_the_guild_names_it_in_place_of_the_languages()
    {
        JoinGuild("LanternOak");
        OpenChatWithLanguages();
        // Noted before the touch, so that the name found later is known to come from the guild's
        // tab.
        bool isNamedAtFirst = Screen.GetVisibleTexts().Contains("LanternOak");

        Touch(GuildTab);

        Assert.False(isNamedAtFirst);
        Assert.Contains("LanternOak", Screen.GetVisibleTexts());
        Assert.DoesNotContain(LanguageButtons, button => button.Object.IsActive);
    }

    [Fact]
    public void A_touch_on_the_guilds_name_tells_more_about_it()
    {
        JoinGuild("LanternOak");
        OpenGuildChat();

        // The label only shows the name; the touch has to go to the button that is found by
        // climbing from it through its parents.
        Touch(Screen.GetComponentsInChildren<Label>().Single(label => label.Text == "LanternOak").Object.GetComponentInParents<KitButton>()!);

        Assert.Equal(eWindowType.GuildDetailInfo, ShownWindow);
    }

    [Fact]
    public void The_chat_opens_with_the_tab_that_was_open_last()
    {
        const int lastTab = -1;
        JoinGuild("LanternOak");
        OpenGuildChat();
        Chat.OnClick_Close();

        // The argument -1 doesn't ask for the guild's tab, so the chat must remember by itself
        // which one was open when it closed.
        Chat.ShowOrHide(show: true, lastTab);

        Assert.Equal(eChatType.Guild, Chat.GetOpenChatType());
    }

    [Fact]
    public void In_the_guilds_channel_the_player_reads_and_writes_to_the_guild()
    {
        JoinGuild("LanternOak");
        OpenGuildChat();
        AnswerGuildMessages("Good morning!");

        SendMessage("Hello!");

        // The server hasn't answered after the sending, so the player's own "Hello!" isn't among
        // the messages yet.
        Assert.Equal(["Good morning!"], ShownMessages);
        Assert.Equal(Guild.guildInfo.guildNo, ReadLastRequest<SendChatMessageInfoClass>(SendChatMessage).guildNo);
    }

    [Fact]
    public void The_open_channel_follows_the_player_into_another_guild()
    {
        JoinGuild("LanternOak");
        OpenGuildChat();
        AnswerGuildMessages("Good morning!");

        JoinGuild("MorningStar");
        // Nothing touches the chat after the change of guild; it has to drop the old messages and
        // show the new name within this time.
        Wait(seconds: 10.1f);

        Assert.Empty(ShownMessages);
        Assert.Contains("MorningStar", Screen.GetVisibleTexts());
    }

    [Fact]
    public void A_player_who_leaves_the_guild_is_led_from_its_channel_to_the_others()
    {
        JoinGuild("LanternOak");
        OpenGuildChat();

        Guild.Leave();
        // The chat must leave the guild's tab by itself while this time passes, without a touch on
        // another tab.
        Wait(seconds: 10.1f);

        Assert.Equal(eChatType.Normal, Chat.GetOpenChatType());
        Assert.DoesNotContain("LanternOak", Screen.GetVisibleTexts());
    }

    /// <summary>
    /// The value of eChatType serves as the index of the tab, so the order of the tabs must match
    /// that of the enum.
    /// </summary>
    static SceneObject GuildTab => Screen.GetComponentsInChildren<TabControl>().First().GetTabObject((int)eChatType.Guild);

    static bool IsFree(LanguageButton button) => button.GetLanguage().Length == 0;

    /// <param name="choice">The language that the player has once chosen for the free button.</param>
    void SetLanguages(string gameLanguage, string country, string choice)
    {
        // The three languages come from different places: the machine, the player's saved data and
        // the settings. The choice is written straight to the settings, without the window, so its
        // key must be the one that the chat reads.
        play.World.SetService<IMachine>(new HeadlessDesktop { Language = gameLanguage });
        DataManager.Instance.userData.userSaveData.location = country;
        play.World.Settings.SetText("20OtherLang1", choice);
    }

    static void OpenChatWithLanguages()
    {
        // Init has to follow SetLanguages, if a test calls it, and precede the opening. The short
        // wait lets the scene move on before a test reads or touches the buttons.
        Chat.Init();
        OpenChat();
        Wait(seconds: 0.1f);
    }

    /// <summary>
    /// The number rises by one with each call, so a second call means another guild and not just a
    /// new name: from 0, LanternOak would get 1 and MorningStar 2.
    /// </summary>
    static void JoinGuild(string name) => Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = Guild.guildInfo.guildNo + 1, guildName = name });
}
