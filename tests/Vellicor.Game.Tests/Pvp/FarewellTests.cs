/*
 * Deletes accounts and redeems coupons through the windows, then restarts the game with
 * people.StartAgain to see what was really kept. DeleteAccount and RedeemCoupon do the touching.
 * Player and CouponMails look into DataManager at each use, so after a restart they show what the
 * new game has loaded, and values from before it must be copied first.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The deletion of an account, and coupons. Neither may be undone when the game is killed.</summary>
public sealed class FarewellTests : IDisposable
{
    const string AccountIsDeleted = "계정 삭제 완료";
    const string NewAccount = "새 계정";

    readonly PeoplePlay people = new();

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    /// <summary>A coupon sends its rewards in two mails.</summary>
    static int CouponMails => DataManager.Instance.userData.mailData.mailList.Count(mail => mail.title == "쿠폰 보상");

    public void Dispose() => people.Dispose();

    [Fact]
    public void The_title_screen_names_the_players_account()
    {
        NicknameAndPortrait.Set("Lenka");
        Wait(seconds: 1f);

        people.StartAgain();

        Assert.Contains("Lenka", people.AccountText);
    }

    /// <summary>Closing the game usually saves the player. After the deletion, that would bring the account back.</summary>
    [Fact]
    public void A_deleted_account_is_not_there_any_more_when_the_game_starts_again()
    {
        NicknameAndPortrait.Set("Lenka");
        // Copied now, because after the restart Player means the new account.
        int deletedUserNo = Player.no;

        DeleteAccount();
        string farewell = people.Play.World.Root.GetComponentsInChildren<SystemPopup>().Single().Read();
        people.Play.CloseWindow();
        people.StartAgain();

        Assert.Contains(Locale.Text(AccountIsDeleted), farewell);
        Assert.Equal(Locale.Text(NewAccount), people.AccountText);
        Assert.NotEqual(deletedUserNo, Player.no);
        Assert.NotEqual("Lenka", Player.nickName);
    }

    [Fact]
    public void A_double_click_on_the_button_that_deletes_the_account_doesnt_confirm_the_deletion()
    {
        OpenWindow(eWindowType.SettingAccount);

        Touch(Captions.DeleteAccount);

        // The pointer still lies where the first click was. If the OK button of the confirmation
        // lay there too, a second click would delete the account.
        Vector2 touchedPosition = people.Play.World.Pointer.Position;
        Assert.False(Window.FindButton(Captions.OK).Object.GetCanvasBounds().Contains(touchedPosition));
    }

    [Fact]
    public void If_an_account_couldnt_be_deleted_it_is_still_saved()
    {
        // Kept so that it can be put back: only the deletion shall fail, while the renaming and
        // the restart need a working server.
        IWeb server = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        DeleteAccount();
        people.Play.World.SetService(server);

        NicknameAndPortrait.Set("Lenka");
        // Leaves time for the name to be saved before the game is killed.
        Wait(seconds: 1f);
        people.StartAgain();

        Assert.Equal("Lenka", Player.nickName);
    }

    /// <summary>The game is killed right after the server's answer, or after it has saved the mails.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(1f)]
    public void A_coupon_pays_only_once_even_if_the_game_is_killed_in_between(float secondsUntilKilled)
    {
        RedeemCoupon();
        // Counted before the wait, so that even with 0 seconds the mails must be there as soon as
        // the window with the answer is.
        int mailsAtOnce = CouponMails;
        Wait(secondsUntilKilled);
        people.StartAgain();

        RedeemCoupon();
        Wait(seconds: 1f);
        people.StartAgain();

        Assert.Equal(2, mailsAtOnce);
        // Still 2 after the second try. A coupon that paid twice would give 4.
        Assert.Equal(2, CouponMails);
    }

    static void DeleteAccount()
    {
        OpenWindow(eWindowType.SettingAccount);
        Touch(Captions.DeleteAccount);
        Touch(Captions.OK);
        Wait(seconds: 0.6f);
    }

    /// <summary>Types the code in small letters.</summary>
    static void RedeemCoupon()
    {
        OpenWindow(eWindowType.SettingCoupon);
        InputField field = Window.GetComponentsInChildren<InputField>().Single();
        field.Text = ExampleCoupon.Code.ToLowerInvariant();
        field.Press(EditKey.Enter);
        // Ends as soon as the answer is shown, not after a fixed time, so that the caller can kill
        // the game right behind it.
        WaitUntil(() => ShownWindow == eWindowType.SimpleOK, seconds: 2f);
    }
}
