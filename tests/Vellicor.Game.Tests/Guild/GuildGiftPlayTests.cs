namespace Vellicor.Game.Tests;

/// <summary>Jewels that the player buys for himself and for other members of his guild, together with the built-in server.</summary>
public class GuildGiftPlayTests
{
    /// <summary>The jewels in the smallest package.</summary>
    const int PackageSize = 5200;

    [Fact]
    public void The_player_gets_his_half_of_a_shared_package_by_mail()
    {
        using Headless play = StartWithGuild();

        BuyPackageForOneMember();

        MailInfo mail = Assert.Single(DataManager.Instance.userData.mailData.mailList, mail => mail.title!.StartsWith(GuildTexts.Gift, StringComparison.Ordinal));
        AssetInfoClass share = Assert.Single(mail.assetList);
        Assert.Equal(eAssetType.Jewel, share.assetType);
        Assert.Equal(PackageSize / 2, share.amount);
    }

    [Fact]
    public void Before_and_after_the_payment_the_game_says_what_each_one_gets()
    {
        using Headless play = StartWithGuild();
        string half = Phrase.Amount(eAssetType.Jewel, PackageSize / 2);

        ChoosePackage();
        Touch(FirstMember);
        Touch(Captions.PayAndSendGifts);
        string question = Window.Read();
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        WaitUntil(() => !WindowManager.Instance.IsWindowOpen(eWindowType.GuildGift), seconds: 5f);

        Assert.Contains(half, question, StringComparison.Ordinal);
        Assert.Contains(half, ShownMessage, StringComparison.Ordinal);
    }

    [Fact]
    public void A_package_that_the_player_cant_pay_leads_to_no_choice_of_members()
    {
        using Headless play = StartWithGuild();
        SetCoins(play, 10);

        OpenWindow(eWindowType.GuildGift);
        Wait(seconds: 1f);
        Window.Find<ListRow>(PackageSize.ToNumberFormat()).Touch(Captions.Choose);

        Assert.Equal(StoreTexts.NotEnoughCoins, ShownMessage);
        Assert.DoesNotContain(Window.GetComponentsInChildren<PersonRow>(), row => row.Object.IsActive);
    }

    [Fact]
    public void Gifts_dont_count_as_purchases_of_the_same_package_in_the_store()
    {
        const eStoreItemID samePackage = eStoreItemID.CashToJewel3;
        using Headless play = StartWithGuild();

        BuyPackageForOneMember();

        Assert.Equal(0, DataManager.Instance.userData.storeData.FindOffer(samePackage)!.purchaseCount);
    }

    [Fact]
    public void The_window_remembers_who_got_the_last_gift()
    {
        using Headless play = StartWithGuild();
        BuyPackageForOneMember();

        ChoosePackage();

        Toggle selectedMember = Assert.Single(Window.GetComponentsInChildren<Toggle>(), toggle => toggle.IsOn);
        Assert.Same(FirstMember, selectedMember);
    }

    [Fact]
    public void A_gift_whose_request_has_failed_is_sent_again_half_a_minute_later_and_then_no_more()
    {
        using Headless play = StartWithGuild();
        var server = new FailingWeb(play.World.GetService<IWeb>(), breaks: number => number == 0, eServerAPIType.SendGuildGift);
        play.World.SetService<IWeb>(server);
        BuyPackageForOneMember();
        int requestsAtFirst = server.RequestCount;

        Wait(seconds: 31f);
        int requestsAfterHalfAMinute = server.RequestCount;
        Wait(seconds: 31f);

        Assert.Equal(1, requestsAtFirst);
        Assert.Equal(2, requestsAfterHalfAMinute);
        Assert.Equal(2, server.RequestCount);
    }

    /// <summary>The switch of the first member who can be selected. The player always gets a share, and has none.</summary>
    static Toggle FirstMember => Window.GetComponentsInChildren<PersonRow>().ElementAt(1).Object.GetComponentsInChildren<Toggle>().Single();

    /// <summary>Founds a guild, starts the game again a day later, when others have joined it, and gives the player enough money.</summary>
    static Headless StartWithGuild()
    {
        Headless play = Headless.NewGame(seed: 5);
        play.TouchToStart();
        var request = new RequestCreateGuildClass { userID = DataManager.GetUserID(), guildName = "LanternOak" };
        WWWManager.Instance.CallServerAPI(DataManager.Instance.userData.userGuildData, eServerAPIType.CreateGuild, request.ToJson());
        Wait(seconds: 1f);

        play = play.StartAgain(hoursLater: 24f);
        play.TouchToStart();
        WaitUntil(() => DataManager.Instance.userData.userGuildData.GetGuildMemberList().Length > 1, seconds: 5f);
        FullPurse.Give(play);
        Wait(seconds: 1f);
        CloseWindows();
        return play;
    }

    /// <summary>Lets the server say that the player has so many coins, for which packages are sold.</summary>
    static void SetCoins(Headless play, int coins) => play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>(), $"{coins}"));

    /// <summary>Opens the gift window and touches the button of the smallest package, which leads to the list of members.</summary>
    static void ChoosePackage()
    {
        OpenWindow(eWindowType.GuildGift);
        Window.Find<ListRow>(PackageSize.ToNumberFormat()).Touch(Captions.Choose);
    }

    static void BuyPackageForOneMember()
    {
        ChoosePackage();
        Touch(FirstMember);
        Touch(Captions.PayAndSendGifts);
        Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
        WaitUntil(() => !WindowManager.Instance.IsWindowOpen(eWindowType.GuildGift), seconds: 5f);
        Wait(seconds: 1f);
    }
}
