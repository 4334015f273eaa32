using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The end of an account, and gifts that come by a code. Neither may come undone when the program is killed.</summary>
public class FarewellTests
{
    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;
    static int CouponMails => PeoplePlay.Data.userData.mailData.mailList.Count(mail => mail.title == "쿠폰 보상");

    static void Delete(PeoplePlay people)
    {
        PeoplePlay.Windows.Show(null, eMessageBoxType.SettingAccount);
        people.Click("계정 삭제");
        Rect yes = PeoplePlay.Window.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Locale.Text("확인")).Object.GetCanvasBounds();
        Assert.False(yes.Contains(people.Play.World.Pointer.Position));
        people.Click("확인");
    }

    [Fact]
    public void A_deleted_account_is_never_saved_again()
    {
        using var people = new PeoplePlay();
        Nickname.Set("Lenka");
        people.Play.Step(1f);
        people.StartAgain();
        Assert.Contains("Lenka", people.Account, StringComparison.Ordinal);
        int no = Player.no;
        Delete(people);
        Assert.Contains(people.Play.World.Root.GetComponentsInChildren<SystemPopup>().Single().Object.GetComponentsInChildren<Label>(), label => label.Text == Locale.Text("계정 삭제 완료"));
        people.Play.CloseWindow();    // which saves, usually
        people.StartAgain();
        Assert.Equal(Locale.Text("새 계정"), people.Account);
        Assert.NotEqual((no, "Lenka"), (Player.no, Player.nickName));
    }

    [Fact]
    public void An_account_that_could_not_be_deleted_is_played_on()
    {
        using var people = new PeoplePlay();
        IWeb web = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        Delete(people);
        people.Play.World.SetService(web);
        Nickname.Set("Lenka");
        people.Play.Step(1f);
        people.StartAgain();
        Assert.Equal("Lenka", Player.nickName);
    }

    /// <summary>Killed at the server's word, and after the save that holds the mails.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(1f)]
    public void A_coupon_pays_once(float seconds)
    {
        using var people = new PeoplePlay();
        for (int run = 0; run < 3; run++)
        {
            Redeem(people, ExampleCoupon.Code.ToLowerInvariant());
            people.Play.Step(run == 0 ? seconds : 1f);
            Assert.Equal(2, CouponMails);
            people.StartAgain();
        }
        Assert.Equal(2, CouponMails);
    }

    static void Redeem(PeoplePlay people, string code)
    {
        PeoplePlay.Windows.CloseAll();
        PeoplePlay.Windows.Show(null, eMessageBoxType.SettingCoupon);
        InputField field = PeoplePlay.Window.GetComponentsInChildren<InputField>().First();
        field.Text = code;
        field.Press(EditKey.Enter);
        people.Play.StepUntil(() => PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.SimpleOK), seconds: 2f);
    }
}
