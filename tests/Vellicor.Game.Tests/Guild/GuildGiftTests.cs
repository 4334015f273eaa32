namespace Vellicor.Game.Tests;

/// <summary>Jewels that the player buys for several members of the guild.</summary>
public class GuildGiftTests
{
    /// <summary>The jewels in the first package.</summary>
    const int PackageSize = 5200;

    /// <summary>How many people share the package in these tests, including the player.</summary>
    const int Sharers = 3;

    [Fact]
    public void A_gift_is_shared_and_reaches_the_members_once_even_if_the_first_request_fails()
    {
        Headless play = StartWithGuild();
        try
        {
            UserGuildData guild = DataManager.Instance.userData.userGuildData;
            FullPurse.Give(play);
            var web = new FailingWeb(play.World.GetService<IWeb>(), breaks: number => number == 0, eServerAPIType.SendGuildGift);
            play.World.SetService<IWeb>(web);

            ChooseFirstPackage();
            foreach (PersonRow row in Window.GetComponentsInChildren<PersonRow>().Skip(1).Take(Sharers - 1))
            {
                Toggle toggle = row.Object.GetComponentsInChildren<Toggle>().Single();
                toggle.IsOn = true;
                toggle.ChangedByPlayer!(true);
            }
            Window.GetRequiredComponent<GuildGift>().OnClick_Pay();
            Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            play.StepUntil(() => web.RequestCount == 1, seconds: 5f);
            play.Step(1f);

            MailInfo ownMail = DataManager.Instance.userData.mailData.mailList.Single(mail => mail.title!.StartsWith("선물", StringComparison.Ordinal));
            AssetInfoClass ownShare = Assert.Single(ownMail.assetList);
            const int roundedUpShare = (PackageSize + Sharers - 1) / Sharers;
            Assert.Equal((eAssetType.Jewel, roundedUpShare), (ownShare.assetType, (int)ownShare.amount));
            Assert.False(WindowManager.Instance.IsWindowOpen(eWindowType.GuildGift));

            // Gifts don't count as purchases of the same package in the store.
            Assert.Equal(0, DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.CashToJewel3)!.purchaseCount);

            // The gift is sent again after half a minute. Then the server has it, and news of the guild don't send it once more.
            play.Step(31f);
            for (int i = 0; i < 3; i++)
            {
                guild.RequestGuildInfo(needToForceUpdate: false);
                play.Step(1f);
            }
            Assert.Equal(2, web.RequestCount);

            // The window remembers the members for the next gift.
            ChooseFirstPackage();
            int selectedCount = Window.GetComponentsInChildren<PersonRow>().Count(row => row.Object.GetComponentsInChildren<Toggle>().Single().IsOn);
            Assert.Equal(Sharers - 1, selectedCount);

            // All members can be selected at once. The back key leads back to the packages.
            Window.GetComponentsInChildren<OptionSwitch>().Single().Object.GetComponentsInChildren<Toggle>().Single().ChangedByPlayer!(true);
            Assert.All(Window.GetComponentsInChildren<PersonRow>(), row => Assert.True(row.Object.GetComponentsInChildren<Toggle>().Single().IsOn));
            play.World.PressBack();
            play.Step(0.1f);
            Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.GuildGift));
            Assert.DoesNotContain(Window.GetComponentsInChildren<PersonRow>(), row => row.Object.IsActive);

            // So does a button.
            ChooseFirstPackage();
            Captions.FindVisibleButton(Window, Captions.PreviousPage).Button.Click();
            Assert.DoesNotContain(Window.GetComponentsInChildren<PersonRow>(), row => row.Object.IsActive);
        }
        finally
        {
            play.Dispose();
        }
    }

    [Fact]
    public void Gifts_are_sent_one_after_another_and_repeated_under_the_same_key_until_they_are_answered()
    {
        using var play = new ServerPlay();
        SendGuildGiftInfo firstGift = new() { userNo = 78, amount = 750 };
        SendGuildGiftInfo secondGift = new() { userNo = 79, amount = 750 };
        AnswerMembers(77, 78, 79);
        GuildGiftOutbox.Instance.Send([firstGift, secondGift]);
        play.Step(0.2f);

        // While the first request runs, the same gifts are given once more. They have to wait.
        GuildGiftOutbox.Instance.Send([firstGift, secondGift]);
        AnswerMembers(77, 78, 79);
        play.Step(0.2f);
        Assert.Single(FindRequests());

        // An unreadable answer leads to a repetition, which the server recognises by its key.
        AnswerLast("<html>");
        play.Step(31f);
        Assert.Equal(2, FindRequests().Length);
        Assert.Equal(FindRequests()[0].Key, FindRequests()[1].Key);

        // So do news of the guild.
        AnswerLast("<html>");
        AnswerMembers(77, 78, 79);
        Assert.Equal(3, FindRequests().Length);
        Assert.Equal(FindRequests()[0].Key, FindRequests()[2].Key);

        // Now the other gifts are sent, under a key of their own.
        AnswerLast("OK");
        play.Step(0.2f);
        Assert.Equal(4, FindRequests().Length);
        Assert.NotEqual(FindRequests()[0].Key, FindRequests()[3].Key);

        // The member 78 has left the guild. The server refuses both gifts, and the other one is sent alone.
        AnswerLast("Only members get a gift.", error: "409");
        AnswerMembers(77, 79);
        var lastRequest = Json.Read<RequestSendGuildGiftClass>(FindRequests()[4].Data);
        Assert.Equal([secondGift.userNo], lastRequest.sendGuildGiftList!.Select(gift => gift.userNo));

        AnswerLast("OK");
        AnswerMembers(77, 78, 79);
        Assert.Equal(5, FindRequests().Length);

        ServerPlay.SentRequest[] FindRequests() => [.. play.Requests.Where(request => request.IsFor(eServerAPIType.SendGuildGift))];

        void AnswerLast(string text, string? error = null) => play.Answer(text, error, play.Requests.IndexOf(FindRequests()[^1]));

        static void AnswerMembers(params int[] userNos)
        {
            var news = new UserGuildInfo { guildNo = 7, guildMemerList = [.. userNos.Select(no => new GuildUserInfo { userNo = no })] };
            DataManager.Instance.userData.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, news);
        }
    }

    /// <summary>The player always gets a share, so that he gets the whole package as long as nobody else is selected.</summary>
    [Fact]
    public void Each_time_the_window_begins_with_the_packages_and_then_shows_the_members_with_their_shares()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GuildUserInfo[] members = [new() { userNo = 78 }, new() { userNo = DataManager.GetUserNo() }];
        DataManager.Instance.userData.userGuildData.guildInfo = new UserGuildInfo { guildNo = 7, guildMemerList = members };
        for (int visit = 0; visit < 2; visit++)
        {
            OpenWindow(eWindowType.GuildGift);
            KitButton payButton = Captions.FindButton(Window, Captions.PayAndSendGifts);
            Assert.False(payButton.Object.IsActive);
            ChooseFirstPackage();
            Assert.True(payButton.Object.IsActive);
            PersonRow[] rows = [.. Window.GetComponentsInChildren<PersonRow>()];
            string wholePackage = Phrase.Amount(eAssetType.Jewel, PackageSize);
            Assert.Equal([true, false], rows.Select(row => row.Object.GetComponentsInChildren<Label>().Any(label => label.Text == wholePackage)));
            Assert.Distinct(rows.Select(row => row.Object.LocalPosition));
            CloseWindows();
        }
    }

    [Fact]
    public void On_a_machine_without_purchases_a_package_says_so_and_cant_be_chosen()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        IAPManager.Instance.Service = new NoPurchases();
        ChooseFirstPackage();
        Assert.Contains("이 기기에서는 구매할 수 없습니다.", play.World.Root.GetVisibleTexts());
        Assert.Empty(Window.GetComponentsInChildren<PersonRow>());
    }

    /// <summary>Founds a guild and starts the game again a day later, when others have joined it.</summary>
    static Headless StartWithGuild()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        var request = new RequestCreateGuildClass { userID = DataManager.GetUserID(), guildName = "우리길드" };
        WWWManager.Instance.CallServerAPI(DataManager.Instance.userData.userGuildData, eServerAPIType.CreateGuild, request.ToJson());
        play.Step(1f);

        play = play.StartAgain(hoursLater: 24f);
        play.TouchToStart();
        play.StepUntil(() => DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length > Sharers, seconds: 5f);
        return play;
    }

    /// <summary>Opens the gift window and touches the button of the first package, which leads to the list of members.</summary>
    static void ChooseFirstPackage()
    {
        OpenWindow(eWindowType.GuildGift);
        ListRow firstPackage = Window.GetComponentsInChildren<ListRow>().First();
        firstPackage.Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
    }
}
