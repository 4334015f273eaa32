namespace Vellicor.Game.Tests;

/// <summary>Tests a computer whose clock was months ahead while the game was played once.</summary>
public class ClockAheadTests
{
    const float HundredDays = 24f * 100f;    // in hours

    const string MailTitle = "세 소원";

    static UserData Player => DataManager.Instance.userData;

    static bool HasRunningBoosters => Player.userSaveData.IsAutoExtractRunning() && Player.userSaveData.IsDoubleSpeedRunning();

    [Fact]
    public void Boosters_mails_and_stored_rewards_that_seemed_to_be_over_are_there_when_the_clock_is_right_again()
    {
        Headless play = StartWithBoostersMailAndReward();

        play = StartAgain(play, HundredDays);
        bool hadBoostersWithWrongClock = HasRunningBoosters;
        using Headless playWithRightClock = StartAgain(play, -HundredDays);

        Assert.False(hadBoostersWithWrongClock);
        Assert.True(HasRunningBoosters);
        Assert.Single(Player.GetMailList(), mail => mail.title == MailTitle);
        Assert.Single(Player.materialStorageData.GetBoxesFromNewest());
    }

    /// <summary>Gives the player two boosters for a day, and saves him.</summary>
    static Headless StartWithBoostersMailAndReward()
    {
        Headless play = Veteran.Start(stage: 500, strength: 100);
        Util.SendMail(MailTitle, Reward.Asset(eAssetType.Jewel, 50));
        Player.materialStorageData.TryAddRewardForFloor(floor: 1, amountFactor: 1);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, (int)Util.DaySeconds, is3xSpeed: false);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, (int)Util.DaySeconds, is3xSpeed: false);
        DataManager.Instance.SaveNow();
        play.Step(seconds: 1f);
        Assert.True(HasRunningBoosters);
        return play;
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
