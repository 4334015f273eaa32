using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the pages of the settings.</summary>
public sealed class SettingsTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>
    /// One row of buttons offers "off" and several delays until power saving begins, and two options store the choice. "Off" keeps the stored delay.
    /// At the first start, the third button is chosen, which means a minute.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(3, 1, 2)]
    public void The_buttons_for_power_saving_set_both_its_options(int buttonIndex, int expectedEnable, int expectedDelay)
    {
        ShellPlay.Windows.Show(play, Kind.SettingGame);
        SettingGame page = Window.GetRequiredComponent<SettingGame>();
        SceneObject row = page.Object.FindChild("content")!.FindChild(nameof(eOptionType.HibernationDelay))!;
        OptionButton[] buttons = [.. row.GetComponentsInChildren<OptionButton>()];
        Assert.Equal(2, Array.FindIndex(buttons, button => button.IsSelected()));

        play.Step(0.5f);
        play.Touch(buttons[buttonIndex].Object);
        page.OnClick_Apply();
        Assert.Equal(
            (expectedEnable, expectedDelay),
            (GameOption.GetOptionValue(eOptionType.HibernationEnable), GameOption.GetOptionValue(eOptionType.HibernationDelay)));
    }

    /// <summary>The player chooses another value for each option of a window. He finds these values there again, unless he has cancelled.</summary>
    [Theory]
    [InlineData(Kind.SettingGame, 7)]
    [InlineData(Kind.SettingPerformance, 3)]
    [InlineData(Kind.SettingSound, 4)]
    public void Each_option_keeps_what_the_player_has_chosen(Kind window, int optionCount)
    {
        OpenWindow();
        string[] values = ReadValues();
        Assert.Equal(optionCount, values.Length);
        ChangeAll();
        string[] changedValues = ReadValues();
        Assert.All(values.Zip(changedValues), pair => Assert.NotEqual(pair.First, pair.Second));
        Captions.FindButton(Window, Captions.Cancel).Button.Click();
        OpenWindow();
        Assert.Equal(values, ReadValues());

        ChangeAll();
        Captions.FindButton(Window, Captions.Apply).Button.Click();
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        GameOption.Init();    // as at the next start
        OpenWindow();
        Assert.Equal(changedValues, ReadValues());

        void OpenWindow()
        {
            ShellPlay.Windows.Show(play, window);
            play.Step(0.7f);
        }

        static void ChangeAll()
        {
            foreach (OptionRow row in Window.GetComponentsInChildren<OptionRow>())
            {
                row.Object.GetComponentsInChildren<OptionButton>().LastOrDefault(button => !button.IsSelected())?.Object.GetRequiredComponent<Button>().Click();
                if (row.Object.GetComponentsInChildren<Toggle>().SingleOrDefault() is { } toggle)
                    toggle.IsOn = !toggle.IsOn;
                if (row.Object.GetComponentsInChildren<Slider>().SingleOrDefault() is { } slider)
                    slider.Value = 0.35f;
            }
        }

        static string[] ReadValues() => [.. Window.GetComponentsInChildren<OptionRow>().Select(ReadValue)];

        static string ReadValue(OptionRow row)
        {
            IEnumerable<bool> buttons = row.Object.GetComponentsInChildren<OptionButton>().Select(button => button.IsSelected());
            IEnumerable<bool> toggles = row.Object.GetComponentsInChildren<Toggle>().Select(toggle => toggle.IsOn);
            IEnumerable<float> sliders = row.Object.GetComponentsInChildren<Slider>().Select(slider => slider.Value);
            return $"{string.Join(' ', buttons)} {string.Join(' ', toggles)} {string.Join(' ', sliders)}";
        }
    }

    [Fact]
    public void The_chosen_frame_rate_holds_at_once()
    {
        ShellPlay.Windows.Show(play, Kind.SettingPerformance);
        OptionRow row = Window.GetComponentsInChildren<OptionRow>().Single(row => row.Object.Name == nameof(eOptionType.GameFPS));
        row.Object.GetComponentsInChildren<OptionButton>().First().Object.GetRequiredComponent<Button>().Click();
        Captions.FindButton(Window, Captions.Apply).Button.Click();
        Assert.Equal(30, play.World.GetService<IWindow>().MaxFrameRate);
    }

    [Theory]
    [InlineData(eSupportLanguage.English, true)]
    [InlineData(eSupportLanguage.Korean, false)]
    [InlineData(eSupportLanguage.Japanese, false)]
    [InlineData(eSupportLanguage.ChineseSimplified, false)]
    public void The_credits_are_not_offered_in_the_languages_of_East_Asia(eSupportLanguage language, bool areOffered)
    {
        int indexOfLanguage = Language.All.Index().First(entry => entry.Item.ID == language).Index;
        GameOption.SetOptionValue(eOptionType.GameLanguage, indexOfLanguage + 1);
        ShellPlay.Windows.Show(play, Kind.Setting);
        Assert.Equal(areOffered, Window.GetComponentsInChildren<KitButton>().Any(button => button.HasCaption(Captions.Credits)));
    }

    /// <summary>By this name, each start of the game looks for the account.</summary>
    [Fact]
    public void The_name_of_a_deleted_account_is_forgotten()
    {
        Util.SaveAccountNickname("Sandra");
        ShellPlay.Windows.Show(play, Kind.SettingAccount);
        Captions.FindButton(Window, Captions.DeleteAccount).Button.Click();
        ShellPlay.Windows.OnClick_Confirm();
        play.Server.Answer(eServerAPIType.DeleteAccount, "OK");
        Assert.Equal((true, ""), (SystemPopupManager.IsShown(), Util.GetAccountNickname()));
    }

    /// <summary>The player needs the number when he writes to the makers of the game.</summary>
    [Fact]
    public void The_number_of_the_account_can_be_copied()
    {
        play.World.Settings.SetInt(Util.GetUserNoKey(), 77);
        ShellPlay.Windows.Show(play, Kind.SettingAccount);
        Captions.FindIconButton(Window, "copy").Button.Click();
        Assert.Equal("77", ((HeadlessDesktop)play.World.GetService<IClipboard>()).Text);
        Assert.True(Toast.Instance.Object.FindChild("toast")!.IsActive);
    }

    /// <summary>A code that isn't accepted stays in the field, so that the player can correct it. The button can be used again in any case.</summary>
    [Theory]
    [InlineData(eCouponResult.Ok, null, "")]
    [InlineData(eCouponResult.Used, null, "ABCDEF")]
    [InlineData(eCouponResult.Ok, "500", "ABCDEF")]
    public void The_player_reads_what_became_of_his_coupon(eCouponResult result, string? serverError, string expectedText)
    {
        ShellPlay.Windows.Show(play, Kind.SettingCoupon);
        InputField field = Window.GetComponentsInChildren<InputField>().First();
        KitButton button = Captions.FindButton(Window, Captions.CheckCoupon);
        field.Text = "ABCDEF";
        button.Button.Click();
        play.Server.Answer(eServerAPIType.RequestCoupon, Json.Write(new CouponResultClass { result = result }).ToZip(), serverError);
        bool isErrorShown = Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Toast.GetMessage(eToastMessage.OccurError));
        Assert.Equal((expectedText, true), (field.Text, button.CanClick));
        Assert.Equal((serverError is null, serverError is not null), (ShellPlay.Windows.IsTopWindow(Kind.SimpleOK), isErrorShown));
        if (serverError is not null)
            return;

        // After the answer was read, the next code can be typed at once.
        ShellPlay.Windows.OnClick_Confirm();
        play.Step(0.1f);
        play.World.Type("X");
        Assert.Equal(expectedText.Length + 1, field.Text.Length);
    }

    /// <summary>Windows whose only purpose is a text take what the player types without a touch.</summary>
    [Theory]
    [InlineData(Kind.SettingCoupon)]
    [InlineData(Kind.SettingNickname)]
    [InlineData(Kind.SettingNicknamePay)]
    [InlineData(Kind.SettingUserInfo)]
    [InlineData(Kind.CreateGuild)]
    [InlineData(Kind.SearchGuild)]
    public void The_player_can_type_at_once(Kind window)
    {
        ShellPlay.Windows.Show(play, window);
        play.World.Type("ab");
        Assert.Equal("ab", Window.GetComponentsInChildren<InputField>().First().Text);
    }

    /// <summary>The nickname is a part of the player's save and of the guild's list of members, and the title screen finds the account by it.</summary>
    [Theory]
    [InlineData(Kind.SettingNickname, 0, 4)]
    [InlineData(Kind.SettingNicknamePay, CommonDefinition.CHANGE_NICKNAME_FEE, 4)]
    [InlineData(Kind.SettingUserInfo, 0, 7)]
    public void A_new_nickname_is_known_everywhere(Kind window, long price, int expectedPortrait)
    {
        play.GiveAsset(eAssetType.Jewel, 10_000);
        long jewelsBefore = CountOwned(eAssetType.Jewel);
        UserData player = DataManager.Instance.userData;
        player.userGuildData.guildInfo.guildMemerList = [new GuildUserInfo { userNo = DataManager.GetUserNo(), userNickName = "Rio" }];
        player.userSaveData.portraitIndex = 4;
        ShellPlay.Windows.Show(play, window);
        Window.GetComponentsInChildren<InputField>().First().Text = "Sandra";
        if (window == Kind.SettingUserInfo)
            Window.GetComponentsInChildren<IconPicker>().Single().Object.GetComponentsInChildren<KitButton>().ElementAt(expectedPortrait - 1).Button.Click();
        Window.GetComponentsInChildren<KitButton>().Last(button => button.Caption?.Text.EndsWith("설정", StringComparison.Ordinal) is true).Button.Click();
        Assert.Equal(["Sandra", "Sandra", "Sandra"],
            [player.userSaveData.nickName, player.userGuildData.GetGuildMemberList().Single().userNickName, Util.GetAccountNickname()]);
        SceneObject marker = play.World.Root.GetComponentsInChildren<OwnMarker>().Single().Object;
        Assert.Contains(marker.GetComponentsInChildren<Label>(), label => label.Text.Contains("Sandra", StringComparison.Ordinal));
        Assert.Equal((price, expectedPortrait), (jewelsBefore - CountOwned(eAssetType.Jewel), player.userSaveData.portraitIndex));
        Assert.Equal((false, window == Kind.SettingUserInfo), (ShellPlay.Windows.IsAnyWindowOpen(), player.userSaveData.settingNickname));
    }

    /// <summary>The window already shows the present portrait. Without another choice, the player keeps it.</summary>
    [Fact]
    public void The_player_gets_the_portrait_that_he_has_chosen()
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.portraitIndex = 4;
        Choose(null);
        Assert.Equal(4, player.portraitIndex);
        Choose(7);
        Assert.Equal(7, player.portraitIndex);
        Assert.Contains(AssetUI.Instance.Object.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == Util.GetPortrait(7));

        void Choose(int? number)
        {
            ShellPlay.Windows.Show(play, Kind.SettingUserIcon);
            if (number is not null)
                Window.GetComponentsInChildren<IconPicker>().Single().Object.GetComponentsInChildren<KitButton>().ElementAt(number.Value - 1).Button.Click();
            Window.GetRequiredComponent<SettingUserIcon>().OnClick_Ok();
            Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        }
    }

    /// <summary>The battle goes on behind the window, so that the amounts change while the player looks at them.</summary>
    [Fact]
    public void The_list_of_all_assets_shows_what_the_player_has_at_present()
    {
        play.GiveAsset(eAssetType.Gold, 4_321);
        ShellPlay.Windows.Show(play, Kind.MyAssetList);
        SceneObject row = Window.GetComponentsInChildren<AssetListRow>().Single(row => ReadTexts(row.Object).Contains(Util.GetAssetName(eAssetType.Gold))).Object;
        Assert.Contains("4,321", ReadTexts(row));
        Assert.Contains(row.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == Util.GetAssetSprite(eAssetType.Gold));
        play.GiveAsset(eAssetType.Gold, 1_000);
        play.Step(0.1f);
        Assert.Contains("5,321", ReadTexts(row));

        static IEnumerable<string> ReadTexts(SceneObject row) => row.GetComponentsInChildren<Label>().Select(label => label.Text);
    }

    /// <summary>Players write these addresses into the settings file by hand. The game itself can't show what is wrong with them.</summary>
    [Theory]
    [InlineData("ServerAddress", "game.example.org", "http://game.example.org")]
    [InlineData("TermsPage", "http://example.org", "https://example.org")]
    [InlineData("SupportAddress", "example.org", "us@example.org")]
    public void The_log_names_an_address_that_cannot_be_used(string setting, string unusable, string usable)
    {
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.World.Settings.SetText(setting, usable);
        GameScene.LogUnusableAddresses(play.World.Settings);
        Assert.Empty(log.Lines);

        play.World.Settings.SetText(setting, unusable);
        GameScene.LogUnusableAddresses(play.World.Settings);
        Assert.Contains($"{setting} is \"{unusable}\"", Assert.Single(log.Lines), StringComparison.Ordinal);
    }

    /// <summary>The texts that are already on the screen can't change, and the game goes on when it can't be saved before the restart.</summary>
    [Fact]
    public void Another_language_is_used_from_the_next_start_on_which_follows_at_once()
    {
        eSupportLanguage previousLanguage = DataManager.GetSystemLanguage();

        // The first button stands for the computer's language, so that the button at 9 stands for the language at 8.
        int buttonIndex = previousLanguage == Language.All[8].ID ? 8 : 9;
        ShellPlay.Windows.Show(play, Kind.SettingLanguage);
        SettingLanguage page = Window.GetRequiredComponent<SettingLanguage>();
        Assert.Contains(page.Object.GetComponentsInChildren<KitButton>(), button => button.Caption?.Text == "Deutsch");
        play.Step(0.5f);
        play.Touch(page.Object.GetComponentsInChildren<OptionButton>().ElementAt(buttonIndex).Object);
        page.OnResult(Kind.SimpleConfirm, eWindowResult.Confirm, page.Object);
        play.Step(0.1f);
        Assert.Equal((true, true), (Quitting.IsOver, Quitting.StartsAgain));
        Assert.Equal(previousLanguage, DataManager.GetSystemLanguage());

        // This is what the next start does.
        GameOption.Init();
        Assert.Equal(Language.All[buttonIndex - 1].ID, DataManager.GetSystemLanguage());
    }
}
