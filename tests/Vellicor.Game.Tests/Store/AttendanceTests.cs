using static Vellicor.Game.Tests.StoreTexts;

namespace Vellicor.Game.Tests;

/// <summary>The reward for each day on which the player comes, in a whole game that he starts again on other days.</summary>
public sealed class AttendanceTests : IDisposable
{
    Headless play = Headless.NewGame(seed: 5);

    static List<MailInfo> Mails => DataManager.Instance.userData.mailData.mailList;

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_attendance_reward_grows_with_each_day_in_a_row_up_to_300_jewels()
    {
        List<long> jewelsOfDays = [];
        for (int day = 1; day <= 11; day++)
        {
            StartUntilRewardIsShown();
            jewelsOfDays.Add(ClaimReward().assetList.Single().amount);
            play.CloseWindow();
            play = play.StartAgain(hoursLater: 24f);
        }

        Assert.Equal([30, 50, 70, 90, 120, 150, 180, 210, 250, 300, 300], jewelsOfDays);
    }

    [Fact]
    public void Who_misses_a_day_begins_again_with_the_reward_of_the_first_day()
    {
        StartUntilRewardIsShown();
        long jewelsOfFirstDay = ClaimReward().assetList.Single().amount;
        play.CloseWindow();

        play = play.StartAgain(hoursLater: 48f);
        StartUntilRewardIsShown();

        Assert.Equal(jewelsOfFirstDay, ClaimReward().assetList.Single().amount);
    }

    [Fact]
    public void The_attendance_reward_comes_once_a_day()
    {
        StartUntilRewardIsShown();
        ClaimReward();
        play.CloseWindow();

        play = play.StartAgain(hoursLater: 1f);
        play.TouchToStart();
        Wait(seconds: 30f);

        Assert.False(AttendanceReward.Instance.CanGet);
        Assert.False(AttendanceNotice.Instance.IsShown());
        Assert.Single(Mails, mail => mail.title == RewardOfFirstDay);
    }

    [Fact]
    public void A_card_leads_back_to_the_attendance_reward_until_the_player_takes_it()
    {
        StartUntilRewardIsShown();
        CloseWindows();
        Wait(seconds: 2f);
        bool isCardShown = AttendanceNotice.Instance.IsShown();

        AttendanceNotice.Instance.OnClick_Notice();
        ClaimReward();
        Wait(seconds: 2f);

        Assert.True(isCardShown);
        Assert.False(AttendanceNotice.Instance.IsShown());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The player closes the window with the reward on both days, and never touches the card that leads back to it.</summary>
    [Fact]
    public void An_attendance_reward_that_was_not_taken_comes_by_mail_on_the_next_day()
    {
        StartUntilRewardIsShown();
        CloseWindows();
        WaitUntil(() => DataManager.Instance.lastSaveResult == eServerResult.OK, seconds: 5f);

        play = play.StartAgain(hoursLater: 24f);
        StartUntilRewardIsShown();
        Wait(seconds: 2f);

        Assert.Single(Mails, mail => mail.title == RewardOfFirstDay);
        Assert.Contains(Locale.Text(RewardOfDaysInRow, 2), Window.GetVisibleTexts());
    }

    /// <summary>On the second day, the player closes the game while it still shows the reward for the time away.</summary>
    [Fact]
    public void A_day_on_which_the_player_only_looks_in_counts_as_attendance()
    {
        play.TouchToStart();
        Wait(seconds: 10f);
        play = play.StartAgain(hoursLater: 24f);
        play.TouchToStart();
        play.PlayUntil(() => ShownWindow == eWindowType.AutoBattleResult, seconds: 60f);
        Wait(seconds: 1f);

        play = play.StartAgain(hoursLater: 24f);
        StartUntilRewardIsShown();

        Assert.Contains(Locale.Text(RewardOfDaysInRow, 3), Window.GetVisibleTexts());
    }

    /// <summary>The server has given the reward, but the game hasn't got the answer. It tells the player that the claim has failed, and asks again later.</summary>
    [Fact]
    public void An_attendance_reward_that_arrives_late_cant_be_claimed_again_in_the_open_window()
    {
        StartUntilRewardIsShown();
        KitButton claimButton = Window.FindButton(Captions.ClaimByMail);
        SetConnection(eServerState.AnswersLost);
        Touch(claimButton);
        WaitUntil(() => ShownMessage == Messages.Error, seconds: 60f);
        bool canTryAgain = claimButton.IsEnabled;

        SetConnection(eServerState.Normal);
        WaitUntil(() => Mails.Exists(mail => mail.title == RewardOfFirstDay), seconds: 60f);
        Wait(seconds: 1f);

        Assert.True(canTryAgain);
        Assert.False(claimButton.IsEnabled);
    }

    /// <summary>Starts the game, and closes other windows that open by themselves before the one with the reward.</summary>
    void StartUntilRewardIsShown()
    {
        play.TouchToStart();
        play.PlayUntil(() =>
        {
            if (ShownWindow is not (eWindowType.None or eWindowType.AttendanceReward))
                WindowManager.Instance.CloseWindow(eWindowResult.Close);
            return ShownWindow == eWindowType.AttendanceReward;
        }, seconds: 60f);
    }

    /// <summary>Touches the button of the open window, and waits until the server has given the reward.</summary>
    /// <returns>The mail with the reward.</returns>
    static MailInfo ClaimReward()
    {
        int mailsBefore = Mails.Count;
        Touch(Captions.ClaimByMail);
        WaitUntil(() => Mails.Count > mailsBefore && !AttendanceReward.Instance.CanGet, seconds: 5f);
        return Mails[^1];
    }
}
