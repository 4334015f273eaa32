using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The machine's clock was months ahead for one run.</summary>
public class ClockAheadTests
{
    const float Months = 24f * 100f;
    const string Gift = "세 소원";

    static UserData Player => DataManager.Instance.userData;

    [Fact]
    public void What_seemed_to_be_over_is_there_again_when_the_clock_is_right()
    {
        Headless play = Veteran.Start(stage: 500, strength: 100);
        Util.SendMail(Gift, Reward.Asset(eAssetType.Jewel, 50));
        Player.materialStorageData.AddNewitem(1, 1);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, 86_400, is3xSpeed: false);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, 86_400, is3xSpeed: false);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Assert.Equal((1, 1, true, true), Held());

        play = Next(play, Months);
        Assert.Equal((1, 1, false, false), Held());

        using Headless last = Next(play, -Months);
        Assert.Equal((1, 1, true, true), Held());
    }

    static (int Mails, int Boxes, bool Dismantles, bool IsFast) Held() => (Player.GetMailList().Count(mail => mail.title == Gift),
        Player.materialStorageData.GetMyStorageList().Count, Player.userSaveData.IsRemainAutoExtractTime(), Player.userSaveData.IsRemainSpeedTime());

    static Headless Next(Headless play, float hoursLater)
    {
        play.CloseWindow();
        Headless next = play.StartAgain(hoursLater);
        next.TouchToStart();
        next.Step(70f);    // with a save of its own
        return next;
    }
}
