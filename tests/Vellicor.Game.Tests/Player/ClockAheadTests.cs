namespace Vellicor.Game.Tests;

/// <summary>Tests a computer whose clock was months ahead while the game was played once.</summary>
public class ClockAheadTests
{
    const float HundredDays = 24f * 100f;    // in hours

    const string MailTitle = "세 소원";

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The mail and the rewards in the storage stay in any case. The boosters seem to be over while the clock is wrong.</summary>
    [Fact]
    public void Boosters_that_seemed_to_be_over_work_again_when_the_clock_is_right()
    {
        Headless play = Veteran.Start(stage: 500, strength: 100);
        Util.SendMail(MailTitle, Reward.Asset(eAssetType.Jewel, 50));
        Player.materialStorageData.TryAddRewardForFloor(1, 1);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, (int)Util.DaySeconds, is3xSpeed: false);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, (int)Util.DaySeconds, is3xSpeed: false);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        CheckPossessions(hasBoosters: true);

        play = StartAgain(play, HundredDays);
        CheckPossessions(hasBoosters: false);

        using Headless lastRun = StartAgain(play, -HundredDays);
        CheckPossessions(hasBoosters: true);
    }

    static void CheckPossessions(bool hasBoosters)
    {
        int mails = Player.GetMailList().Count(mail => mail.title == MailTitle);
        Assert.Equal((1, 1), (mails, Player.materialStorageData.GetBoxesFromNewest().Count));
        Assert.Equal((hasBoosters, hasBoosters), (Player.userSaveData.IsAutoExtractRunning(), Player.userSaveData.IsDoubleSpeedRunning()));
    }

    /// <summary>Closes the game, changes the clock, and starts the game again. Then plays until the game has saved the player.</summary>
    static Headless StartAgain(Headless play, float hoursLater)
    {
        const float secondsUntilSaved = 70f;

        play.CloseWindow();
        Headless nextRun = play.StartAgain(hoursLater);
        nextRun.TouchToStart();
        nextRun.Step(secondsUntilSaved);
        return nextRun;
    }
}
