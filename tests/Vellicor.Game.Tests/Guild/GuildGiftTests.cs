using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class GuildGiftTests
{
    const int Package = 5200, Members = 3;

    [Fact]
    public void A_gift_is_shared_and_reaches_the_members_once_even_if_the_line_breaks()
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            UserGuildData guild = DataManager.Instance.userData.userGuildData;
            WWWManager.Instance.CallServerAPI(guild, eServerAPIType.CreateGuild,
                new RequestCreateGuildClass { userID = DataManager.GetUserID(), guildName = "우리길드" }.ToJson());
            play.Step(1f);
            play = play.StartAgain(hoursLater: 24f);
            play.TouchToStart();
            guild = DataManager.Instance.userData.userGuildData;
            play.StepUntil(() => guild.GetGuildMemberList().Length > Members, seconds: 5f);
            FullPurse.Give(play);
            var web = new BrokenLine(play.World.GetService<IWeb>(), asked => asked == 0, eServerAPIType.SendGuildGift);
            play.World.SetService<IWeb>(web);

            Open();
            foreach (Toggle member in Window.GetComponentsInChildren<PersonRow>().Skip(1).Take(Members - 1).Select(row => row.Object.GetComponentsInChildren<Toggle>().Single()))
            {
                member.IsOn = true;
                member.ChangedByPlayer!(true);
            }
            Window.GetRequiredComponent<GuildGift>().OnClick_Billing();
            Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
            play.StepUntil(() => web.Asked == 1, seconds: 5f);
            play.Step(1f);
            AssetInfoClass own = Assert.Single(DataManager.Instance.userData.mailData.mailList.Single(mail => mail.title!.StartsWith("선물", StringComparison.Ordinal)).assetList);
            Assert.Equal((eAssetType.Jewel, (Package + Members - 1) / Members), (own.assetType, (int)own.amount));
            Assert.False(MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.GuildGift));
            Assert.Equal(0, DataManager.Instance.userData.storeData.GetStoreInfo(eStoreItemID.CashToJewel3)!.purchaseCount);    // what one buys for oneself counts alone

            play.Step(31f);
            for (int i = 0; i < 3; i++)
            {
                guild.RequestGuildInfo(needToForceUpdate: false);
                play.Step(1f);
            }
            Assert.Equal(2, web.Asked);
            Open();
            Assert.Equal(Members - 1, Window.GetComponentsInChildren<PersonRow>().Count(row => row.Object.GetComponentsInChildren<Toggle>().Single() is { IsOn: true }));    // remembered
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>By its key the server knows a gift whose answer was lost. The same gift once more has a key of its own.</summary>
    [Fact]
    public void Each_gift_is_sent_until_it_is_answered_and_then_the_next()
    {
        using var play = new ServerPlay();
        SendGuildGiftInfo first = new() { userNo = 78, amount = 750 }, second = new() { userNo = 79, amount = 750 };
        TakeNews(77, 78, 79);
        GuildGiftOutbox.Instance.Send([first, second]);
        play.Step(0.2f);
        GuildGiftOutbox.Instance.Send([first, second]);
        TakeNews(77, 78, 79);
        play.Step(0.2f);
        Assert.Single(Gifts());
        Answer("<html>");
        play.Step(31f);
        Assert.Equal(2, Gifts().Length);
        Assert.Equal(Gifts()[0].Key, Gifts()[1].Key);
        Answer("OK");

        play.Step(0.2f);
        Assert.Equal(3, Gifts().Length);
        Assert.NotEqual(Gifts()[0].Key, Gifts()[2].Key);
        Answer("Only members get a gift.", "409");
        TakeNews(77, 79);
        Assert.Equal([second.userNo], Json.Read<RequestSendGuildGiftClass>(Gifts()[3].Form[^1].Value.ToUnZip()).sendGuildGiftList!.Select(gift => gift.userNo));
        Answer("OK");
        TakeNews(77, 78, 79);
        Assert.Equal(4, Gifts().Length);

        ServerPlay.Request[] Gifts() => [.. play.Requests.Where(request => request.IsFor(eServerAPIType.SendGuildGift))];

        void Answer(string text, string? error = null) => play.Answer(text, error, play.Requests.IndexOf(Gifts()[^1]));

        static void TakeNews(params int[] members) => DataManager.Instance.userData.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK,
            new UserGuildInfo { guildNo = 7, guildMemerList = [.. members.Select(no => new GuildUserInfo { userNo = no })] });
    }

    [Fact]
    public void Where_nothing_can_be_bought_a_package_says_so()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        IAPManager.Instance.Service = new NoPurchases();
        Open();
        Assert.Contains(play.World.Root.GetComponentsInChildren<Label>(), label => label.Text == "이 기기에서는 구매할 수 없습니다.");
        Assert.Empty(Window.GetComponentsInChildren<PersonRow>());
    }

    static SceneObject Window => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;

    /// <summary>The first package; its members are on the second page.</summary>
    static void Open()
    {
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildGift);
        Window.GetComponentsInChildren<ListRow>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
    }
}
