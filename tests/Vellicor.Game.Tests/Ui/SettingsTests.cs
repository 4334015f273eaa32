/*
 * Checks the windows in which the player manages his account, enters coupons, changes his name or
 * portrait, and looks at his assets, and also the log lines about unusable addresses. Most tests
 * open a window, type or touch as a player would, let the server answer where one is asked, and
 * then look at the player's data or at the window shown next. Field always looks in the current
 * window, so a message on top has to be closed before the text below it is read. All cases start
 * with the same portrait, set by the constructor.
 */
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the settings other than options: the account, coupons, the player's name and portrait, and the list of his assets.</summary>
public sealed class SettingsTests : IDisposable
{
    /// <summary>The portrait that the player has at first, and another one.</summary>
    const int FirstPortrait = 4, OtherPortrait = 7;

    readonly ShellPlay play = new();

    /// <summary>
    /// Field initialisers run before the constructor's body, so the game already exists when the
    /// player's data are changed here.
    /// </summary>
    public SettingsTests() => Player.userSaveData.portraitIndex = FirstPortrait;

    public void Dispose() => play.Dispose();

    static UserData Player => DataManager.Instance.userData;

    /// <summary>
    /// Looked up anew on each use, so it follows the window that is shown. It throws if that window
    /// has no field.
    /// </summary>
    static InputField Field => Window.GetComponentsInChildren<InputField>().First();

    /// <summary>What stands on the player's own sign on the map.</summary>
    IEnumerable<string> TextsOfSignOnMap =>
        play.World.Root.GetComponentsInChildren<OwnMarker>().Single().Object.GetComponentsInChildren<Label>().Select(label => label.Text);

    [Theory]
    [InlineData(eSupportLanguage.English,           true)]
    [InlineData(eSupportLanguage.Korean,            false)]
    [InlineData(eSupportLanguage.Japanese,          false)]
    [InlineData(eSupportLanguage.ChineseSimplified, false)]
    public void The_credits_are_not_offered_in_the_languages_of_East_Asia(eSupportLanguage language, bool areOffered)
    {
        // The language has to be set before the window opens, which is when its buttons are looked
        // at.
        Speak(language);

        OpenWindow(Kind.Setting);

        Assert.Equal(areOffered, Window.GetComponentsInChildren<KitButton>().Any(button => button.HasCaption(Captions.Credits)));
    }

    /// <summary>Each start of the game looks for the account whose name is stored.</summary>
    [Fact]
    public void The_name_of_a_deleted_account_is_forgotten()
    {
        Util.SaveAccountNickname("Sandra");
        OpenWindow(Kind.SettingAccount);

        Touch(Captions.DeleteAccount);
        // Confirms the question that the first touch has opened. Only then is there a request that
        // the server can answer.
        Touch(Captions.OK);
        play.Server.Answer(eServerAPIType.DeleteAccount, "OK");

        Assert.Empty(Util.GetAccountNickname());
        Assert.True(SystemPopupManager.IsShown());    // says that the game ends
    }

    /// <summary>The player needs the number when he writes to the makers of the game.</summary>
    [Fact]
    public void The_number_of_the_account_can_be_copied()
    {
        Player.userSaveData.no = 7654;
        OpenWindow(Kind.SettingAccount);

        Touch("copy");

        // The headless desktop also serves as the clipboard, so the copied text can be read
        // without touching that of the computer.
        Assert.Equal("7654", ((HeadlessDesktop)play.World.GetService<IClipboard>()).Text);
        Assert.NotEmpty(ShownMessage);
    }

    [Fact]
    public void An_accepted_coupon_disappears_from_its_field()
    {
        EnterCoupon("ABCDEF");

        AnswerCoupon(eCouponResult.Ok);

        Assert.Equal(Kind.SimpleOK, ShownWindow);    // says that the reward comes by mail
        // The message lies over the window with the coupon and has to go first, or Field would
        // search the message.
        CloseTopWindow();
        Assert.Empty(Field.Text);
    }

    [Fact]
    public void A_coupon_that_isnt_accepted_stays_in_its_field_so_that_the_player_can_correct_it()
    {
        EnterCoupon("ABCDEF");

        AnswerCoupon(eCouponResult.Used);

        Assert.Equal(Kind.SimpleOK, ShownWindow);    // says why
        CloseTopWindow();
        Assert.Equal("ABCDEF", Field.Text);
    }

    [Fact]
    public void If_the_server_doesnt_answer_the_player_can_send_his_coupon_again()
    {
        EnterCoupon("ABCDEF");

        play.Server.LoseAnswer(eServerAPIType.RequestCoupon);

        // A lost answer leads to a short message and not to a window, so Field can be read without
        // closing anything.
        Assert.Equal(Toast.GetMessage(eToastMessage.OccurError), ShownMessage);
        Assert.Equal("ABCDEF", Field.Text);
        Assert.True(Window.FindButton(Captions.CheckCoupon).CanClick);
    }

    [Theory]
    [InlineData(eCouponResult.Ok)]
    [InlineData(eCouponResult.Used)]
    public void After_the_answer_to_a_coupon_the_player_can_type_the_next_code_at_once(eCouponResult answer)
    {
        EnterCoupon("ABCDEF");
        AnswerCoupon(answer);
        CloseTopWindow();

        play.World.Type("X");

        // After Ok the field was empty, and after Used it still held ABCDEF. Only the end is
        // compared, so that both cases pass with the same check.
        Assert.EndsWith("X", Field.Text);
        Assert.True(Window.FindButton(Captions.CheckCoupon).CanClick);
    }

    [Theory]
    [InlineData(Kind.SettingCoupon)]
    [InlineData(Kind.SettingNickname)]
    [InlineData(Kind.SettingNicknamePay)]
    [InlineData(Kind.SettingUserInfo)]
    [InlineData(Kind.CreateGuild)]
    [InlineData(Kind.SearchGuild)]
    public void In_a_window_that_asks_for_a_text_the_player_can_type_without_a_touch(Kind window)
    {
        OpenWindow(window);

        // Nothing touches the field before this, so the letters only arrive if the window has
        // given it the focus by itself.
        play.World.Type("ab");

        Assert.Equal("ab", Field.Text);
    }

    [Theory]
    [InlineData(Kind.SettingNickname)]
    [InlineData(Kind.SettingNicknamePay)]
    [InlineData(Kind.SettingUserInfo)]
    public void A_new_nickname_is_known_everywhere(Kind window)
    {
        // Pays for the one window that takes a fee. The other two ignore the gems.
        Own(eAssetType.Jewel, 10_000);
        // The guild keeps its own copy of the name. It starts as \"Rio\", so the test notices if
        // the change doesn't reach that copy.
        JoinGuildAs("Rio");

        ChangeNickname(window, "Sandra");

        Assert.Equal("Sandra", Player.userSaveData.nickName);
        Assert.Equal("Sandra", Player.userGuildData.GetGuildMemberList().Single().userNickName);
        Assert.Equal("Sandra", Util.GetAccountNickname());    // By this name, the title screen finds the account.
        Assert.Contains(TextsOfSignOnMap, name => name.Contains("Sandra"));
    }

    [Theory]
    [InlineData(Kind.SettingNickname,    0)]
    [InlineData(Kind.SettingNicknamePay, CommonDefinition.CHANGE_NICKNAME_FEE)]
    [InlineData(Kind.SettingUserInfo,    0)]
    public void Only_one_of_the_windows_for_a_new_nickname_takes_gems(Kind window, long price)
    {
        Own(eAssetType.Jewel, 10_000);

        ChangeNickname(window, "Sandra");

        // Where the price is 0, all 10,000 gems have to be left.
        Assert.Equal(10_000 - price, CountOwned(eAssetType.Jewel));
        Assert.Equal(Kind.None, ShownWindow);
    }

    /// <summary>This window opens before the first match against another player.</summary>
    [Fact]
    public void A_new_player_chooses_his_name_and_his_portrait_in_one_window()
    {
        OpenWindow(Kind.SettingUserInfo);
        Field.Text = "Sandra";

        // The name is typed before the portrait is chosen, so the test also fails if choosing one
        // discards the typed name. A single button then stores both.
        ChoosePortrait(OtherPortrait);
        Touch(Captions.SetUserInfo);

        Assert.Equal("Sandra", Player.userSaveData.nickName);
        Assert.Equal(OtherPortrait, Player.userSaveData.portraitIndex);
        Assert.True(Player.userSaveData.settingNickname);    // so that he isn't asked again
    }

    [Theory]
    [InlineData(Kind.SettingNickname)]
    [InlineData(Kind.SettingNicknamePay)]
    public void The_portrait_stays_when_the_player_only_changes_his_nickname(Kind window)
    {
        Own(eAssetType.Jewel, 10_000);

        ChangeNickname(window, "Sandra");

        Assert.Equal(FirstPortrait, Player.userSaveData.portraitIndex);
    }

    [Fact]
    public void The_main_screen_shows_the_portrait_that_the_player_has_chosen()
    {
        OpenWindow(Kind.SettingUserIcon);

        ChoosePortrait(OtherPortrait);
        ConfirmPortrait();

        Assert.Equal(OtherPortrait, Player.userSaveData.portraitIndex);
        // The data alone don't prove that the screen has followed, so the picture on the main
        // screen is checked as well.
        Assert.True(AssetUI.Instance.Object.ShowsSprite(Util.GetPortrait(OtherPortrait)));
        Assert.Equal(Kind.None, ShownWindow);
    }

    [Fact]
    public void The_player_keeps_his_portrait_if_he_confirms_without_choosing_another_one()
    {
        OpenWindow(Kind.SettingUserIcon);

        ConfirmPortrait();

        Assert.Equal(FirstPortrait, Player.userSaveData.portraitIndex);
    }

    /// <summary>The battle goes on behind the window.</summary>
    [Fact]
    public void The_list_of_all_assets_follows_what_the_player_earns_while_he_looks_at_it()
    {
        Own(eAssetType.Gold, 4_321);
        AssetListRow gold = OpenWindow(Kind.MyAssetList).Find<AssetListRow>(Util.GetAssetName(eAssetType.Gold));
        string textAtFirst = gold.Read();

        // Own sets the amount and doesn't add to it, so 5,678 is expected and not 9,999. The row
        // from before is read again, which shows that it changes without the window being
        // reopened.
        Own(eAssetType.Gold, 5_678);
        Wait(seconds: 0.1f);

        Assert.Contains("4,321", textAtFirst);
        Assert.Contains("5,678", gold.Read());
        Assert.True(gold.Object.ShowsSprite(Util.GetAssetSprite(eAssetType.Gold)));
    }

    /// <summary>Players write these addresses into the settings file by hand. The game itself can't show what is wrong with them.</summary>
    [Theory]
    //          setting           address
    [InlineData("ServerAddress",  "game.example.org")]      // no http://
    [InlineData("TermsPage",      "http://example.org")]    // not encrypted
    [InlineData("SupportAddress", "example.org")]           // no mail address
    public void The_log_names_an_address_in_the_settings_that_cannot_be_used(string setting, string unusableAddress)
    {
        // Single fails if there is no line or more than one, so an unusable address must be
        // reported exactly once.
        string message = Assert.Single(ReadLogAfterStartWith(setting, unusableAddress));

        Assert.Contains($"{setting} is \"{unusableAddress}\"", message);
    }

    [Theory]
    [InlineData("ServerAddress",  "http://game.example.org")]
    [InlineData("TermsPage",      "https://example.org")]
    [InlineData("SupportAddress", "us@example.org")]
    public void The_log_says_nothing_about_addresses_that_can_be_used(string setting, string usableAddress)
    {
        Assert.Empty(ReadLogAfterStartWith(setting, usableAddress));
    }

    static void Speak(eSupportLanguage language)
    {
        const int automatic = 1;    // The option's first value stands for the language of the computer.
        // The languages follow the automatic choice, so the first one in Language.All has the
        // value 1, the second 2. A language that isn't in the list gives -1 and thus 0, the
        // automatic choice.
        GameOption.SetOptionValue(eOptionType.GameLanguage, automatic + Array.FindIndex(Language.All, entry => entry.ID == language));
    }

    /// <summary>Types the code of a coupon and sends it to the server.</summary>
    static void EnterCoupon(string code)
    {
        // The window has to open first, because Field looks in the one that is shown. Afterwards
        // the request is waiting, and the test decides whether it is answered or lost.
        OpenWindow(Kind.SettingCoupon);
        Field.Text = code;
        Touch(Captions.CheckCoupon);
    }

    void AnswerCoupon(eCouponResult result) => play.Server.Answer(eServerAPIType.RequestCoupon, new CouponResultClass { result = result });

    static void CloseTopWindow()
    {
        // Calls the handler directly, so it works whatever the button says. The wait lets the
        // window below become the current one.
        WindowManager.Instance.OnClick_Confirm();
        Wait(seconds: 0.1f);
    }

    /// <summary>
    /// Replaces the whole list, so the player is the only member, and tests can use Single. The
    /// entry carries his own number, by which it can be recognised as his.
    /// </summary>
    static void JoinGuildAs(string nickname) =>
        Player.userGuildData.guildInfo.guildMemerList = [new GuildUserInfo { userNo = DataManager.GetUserNo(), userNickName = nickname }];

    static void ChangeNickname(Kind window, string nickname)
    {
        OpenWindow(window);
        Field.Text = nickname;
        // The window that also asks for a portrait has a button with another caption.
        Touch(window == Kind.SettingUserInfo ? Captions.SetUserInfo : Captions.SetNickname);
    }

    /// <summary>
    /// Portraits are numbered from 1 and the buttons from 0, so portrait 7 is the button at index
    /// 6.
    /// </summary>
    static void ChoosePortrait(int number) =>
        Touch(Window.GetComponentsInChildren<IconPicker>().Single().Object.GetComponentsInChildren<KitButton>().ElementAt(number - 1));

    static void ConfirmPortrait() => Window.GetRequiredComponent<SettingUserIcon>().OnClick_Ok();

    /// <summary>The lines that the game writes into its log when it starts with a setting.</summary>
    List<string> ReadLogAfterStartWith(string setting, string value)
    {
        var log = new LogKeeper();
        // The log is exchanged before the check runs, and the check is called directly instead of
        // starting the game again. So the list holds only lines from this check, and is empty if
        // it finds nothing to report.
        play.World.SetService<ILog>(log);
        play.World.Settings.SetText(setting, value);
        GameScene.LogUnusableAddresses(play.World.Settings);
        return [.. log.Lines];
    }
}
