namespace Vellicor.Game.Tests;

/// <summary>Tests the deletion of an account, and coupons. Neither may be undone when the game is killed.</summary>
public class FarewellTests
{
    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;

    static int CouponMailCount => PeoplePlay.Data.userData.mailData.mailList.Count(mail => mail.title == "쿠폰 보상");

    /// <summary>Closing the game usually saves the player. After the deletion, that would bring the account back.</summary>
    [Fact]
    public void A_deleted_account_is_never_saved_again()
    {
        using var people = new PeoplePlay();
        NicknameAndPortrait.Set("Lenka");
        people.Play.Step(1f);
        people.StartAgain();
        Assert.Contains("Lenka", people.AccountText, StringComparison.Ordinal);

        int deletedUserNo = Player.no;
        DeleteAccount(people);
        SystemPopup popup = people.Play.World.Root.GetComponentsInChildren<SystemPopup>().Single();
        Assert.Contains(Locale.Text("계정 삭제 완료"), popup.Object.GetVisibleTexts());

        people.Play.CloseWindow();
        people.StartAgain();
        Assert.Equal(Locale.Text("새 계정"), people.AccountText);
        Assert.NotEqual((deletedUserNo, "Lenka"), (Player.no, Player.nickName));
    }

    [Fact]
    public void An_account_is_still_saved_after_its_deletion_has_failed()
    {
        using var people = new PeoplePlay();
        IWeb server = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        DeleteAccount(people);

        people.Play.World.SetService(server);
        NicknameAndPortrait.Set("Lenka");
        people.Play.Step(1f);
        people.StartAgain();
        Assert.Equal("Lenka", Player.nickName);
    }

    /// <summary>The coupon's rewards are two mails. The game is killed right after the server's answer, or after it has saved the mails.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(1f)]
    public void A_coupon_pays_only_once(float secondsUntilKilled)
    {
        const int rewardMailCount = 2;

        using var people = new PeoplePlay();
        for (int attempt = 0; attempt < 3; attempt++)
        {
            RedeemCoupon(people, ExampleCoupon.Code.ToLowerInvariant());
            people.Play.Step(attempt == 0 ? secondsUntilKilled : 1f);
            Assert.Equal(rewardMailCount, CouponMailCount);
            people.StartAgain();
        }
        Assert.Equal(rewardMailCount, CouponMailCount);
    }

    static void DeleteAccount(PeoplePlay people)
    {
        OpenWindow(eWindowType.SettingAccount);
        people.Click(Captions.DeleteAccount);

        // A double click must not confirm the deletion.
        Rect confirmButton = Window.GetComponentsInChildren<KitButton>().Single(button => button.HasCaption(Captions.OK)).Object.GetCanvasBounds();
        Assert.False(confirmButton.Contains(people.Play.World.Pointer.Position));
        people.Click(Captions.OK);
    }

    static void RedeemCoupon(PeoplePlay people, string code)
    {
        CloseWindows();
        OpenWindow(eWindowType.SettingCoupon);
        InputField field = Window.GetComponentsInChildren<InputField>().First();
        field.Text = code;
        field.Press(EditKey.Enter);
        people.Play.StepUntil(() => PeoplePlay.Windows.IsTopWindow(eWindowType.SimpleOK), seconds: 2f);
    }
}
