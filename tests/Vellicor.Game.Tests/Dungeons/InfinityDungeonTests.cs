using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

public class InfinityDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static ItemInfo Potion => ItemData.Instance.GetItem(RarePortionAttackStamina)!;
    static long Paid => Data.userData.mailData.mailList.Where(mail => mail.title == "던전 클리어 보상").SelectMany(mail => mail.assetList).Sum(asset => asset.amount);

    internal static Headless Enter(int strength)
    {
        Headless play = Veteran.Start(stage: 500, strength);
        StorageManager.Instance.AddItem(Potion, 2);
        WorldMap.Instance.OnClick_EnterInfinityDungeon1();
        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        window.GetComponentsInChildren<PotionSlots>().Single().SetAutoSelectPotion();
        window.GetRequiredComponent<WorldMapInfinityDungeon>().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.InfinityDungeon && !Game.IsPause(), seconds: 5f);
        return play;
    }

    /// <summary>Whoever leaves right after a victory is paid for it, too.</summary>
    [Theory]
    [InlineData("lost at once", 100, 0, false)]
    [InlineData("lost later", 3000, 113_000, false)]
    [InlineData("given up", 10_000, 55_500, false)]
    [InlineData("closed", 10_000, 55_500, false)]
    [InlineData("cut off", 10_000, 0, true)]
    public void A_run_is_paid_once_and_takes_the_day(string end, int strength, long gold, bool canEnterAgain)
    {
        Headless play = Enter(strength);
        if (end.StartsWith("lost", StringComparison.Ordinal))
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 600f);
        else
            play.StepUntil(Game.IsFinishedBattle, seconds: 60f);
        if (end == "given up")
            Game.GiveUp();
        play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Assert.Equal((gold, canEnterAgain, 1), (Paid, Data.userData.CanEnterInfinityDungeon(), StorageManager.Instance.GetItemCount(Potion)));
    }

    [Fact]
    public void The_map_still_shows_the_gate_from_which_the_player_comes()
    {
        using Headless play = Veteran.Start(stage: 500, strength: 100);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        MapScroll forest = WorldMap.Instance.main.GetComponentsInChildren<MapScroll>().First(scroll => scroll.Object.IsActive);
        forest.MoveToAndStay(forest.MiddleY + 900f);
        float looked = forest.MiddleY;
        Game.StartInfinityDungeon();
        play.StepUntil(() => Game.CanGiveUp, seconds: 5f);
        Game.GiveUp();
        play.StepUntil(() => Game.IsOnLadder && !Game.IsPause(), seconds: 15f);
        play.Step(3f);
        Assert.Equal(looked, forest.MiddleY);
    }

    [Theory]
    [InlineData(-30 * 86_400, false)]    // the clock was a month ahead
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void A_run_takes_the_day_on_which_it_began(int secondsAfterMidnight, bool canEnterAgain)
    {
        using Headless play = Enter(strength: 100);
        TimeManager.serverTime = TimeManager.serverTime.Date.AddDays(1).AddSeconds(secondsAfterMidnight);
        Game.GiveUp();
        Data.userData.CheckResetInfinityDungeon();
        Assert.Equal(canEnterAgain, Data.userData.CanEnterInfinityDungeon());
        TimeManager.serverTime += TimeSpan.FromDays(1);
        Data.userData.CheckResetInfinityDungeon();
        Assert.True(Data.userData.CanEnterInfinityDungeon());
    }
}
