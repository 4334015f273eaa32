using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

public class InfinityDungeonTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static ItemInfo Potion => ItemData.Instance.GetItem(RarePortionAttackStamina)!;

    /// <summary>The gold that the player has received by mail.</summary>
    static long ReceivedGold =>
        Data.userData.mailData.mailList.Where(mail => mail.title == "던전 클리어 보상").SelectMany(mail => mail.assetList).Sum(asset => asset.amount);

    /// <summary>Starts a run. The player owns two potions and uses one of them.</summary>
    internal static Headless Enter(int strength)
    {
        Headless play = Veteran.Start(stage: 500, strength);
        StorageManager.Instance.AddItem(Potion, 2);
        WorldMap.Instance.OnClick_InfinityDungeon();
        SceneObject window = Window;
        window.GetComponentsInChildren<PotionSlots>().Single().FillSlotsWithBestPotions();
        window.GetRequiredComponent<WorldMapInfinityDungeon>().OnClick_BattleStart();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.InfinityDungeon && !Game.IsPause(), seconds: 5f);
        return play;
    }

    /// <summary>
    /// The run is left after the first victory, or it goes on until all heroes have fallen. "cut off" means that the game ends without a chance to save. With
    /// "closed", the player closes its window.
    /// </summary>
    [Theory]
    //          end             strength  guildLevel  gold     canEnterAgain
    [InlineData("lost at once", 100,      1,          0,       false)]
    [InlineData("lost later",   3000,     1,          113_000, false)]
    [InlineData("given up",     10_000,   14,         58_275,  false)]    // the guild adds 5 %
    [InlineData("closed",       10_000,   1,          55_500,  false)]
    [InlineData("cut off",      10_000,   1,          0,       true)]
    public void A_run_is_paid_once_and_then_the_dungeon_is_closed_for_the_day(string end, int strength, int guildLevel, long gold, bool canEnterAgain)
    {
        Headless play = Enter(strength);
        Data.userData.userGuildData.guildInfo.guildLevel = guildLevel;
        if (end.StartsWith("lost", StringComparison.Ordinal))
        {
            play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 600f);
            Assert.Contains(gold > 0 ? Messages.Victory : Messages.Defeat, BattleResultBanner.Instance.Object.GetVisibleTexts());
            Assert.Empty(UnitManager.Instance.GetUnitList());

            // Only in the guild's dungeon do fallen heroes weaken the others, which a badge shows there.
            IEnumerable<KitButton> shownBadges = BattleHints.Instance.Object.GetComponentsInChildren<KitButton>().Where(badge => badge.Object.IsActive);
            Assert.DoesNotContain("team", shownBadges.Select(badge => badge.Icon!.SpriteName));
        }
        else
            play.StepUntil(Game.IsBattleOver, seconds: 60f);
        if (end == "given up")
        {
            Game.SetGameSpeed(5f);
            play.StepUntil(() => Game.GetCurrentStage() == 2, seconds: 3f);
            Game.GiveUp();
        }
        else if (end == "cut off")
        {
            play.Step(1.1f);    // until the counter has reached the gold for the first floor
            Assert.Contains("55,500", FloorRunDisplay.Instance.Object.GetVisibleTexts());
            Assert.DoesNotContain(FloorRunDisplay.Instance.Object.GetComponentsInChildren<KitButton>(), opponent => opponent.Object.IsActive);
        }
        play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();

        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        Assert.Equal((gold, canEnterAgain, 1), (ReceivedGold, Data.userData.CanEnterInfinityDungeon(), StorageManager.Instance.GetItemCount(Potion)));
    }

    [Fact]
    public void After_a_run_the_map_shows_the_same_part_as_before()
    {
        using Headless play = Veteran.Start(stage: 500, strength: 100);
        OpenTab(eMainMenu.WorldMap);
        MapScroll forest = WorldMap.Instance.TabContent.GetComponentsInChildren<MapScroll>().First(scroll => scroll.Object.IsActive);
        forest.MoveToAndStay(forest.MiddleY + 900f);
        float positionBefore = forest.MiddleY;
        Game.StartInfinityDungeon();
        play.StepUntil(() => Game.IsBattleModeRunning, seconds: 5f);
        Game.GiveUp();
        play.StepUntil(() => Game.IsOnLadder && !Game.IsPause(), seconds: 15f);
        play.Step(3f);
        Assert.Equal(positionBefore, forest.MiddleY);
    }

    [Theory]
    //          secondsAfterMidnight  canEnterAgain
    [InlineData(-30 * 86_400,         false)]    // The clock was a month ahead at the start and is corrected during the run.
    [InlineData(-1,                   false)]
    [InlineData(0,                    true)]
    public void A_run_counts_for_the_day_on_which_it_began(int secondsAfterMidnight, bool canEnterAgain)
    {
        using Headless play = Enter(strength: 100);
        TimeManager.serverTime = TimeManager.serverTime.Date.AddDays(1).AddSeconds(secondsAfterMidnight);
        Game.GiveUp();
        Data.userData.CheckResetInfinityDungeon();
        Assert.Equal(canEnterAgain, Data.userData.CanEnterInfinityDungeon());
        SkipTime(days: 1);
        Data.userData.CheckResetInfinityDungeon();
        Assert.True(Data.userData.CanEnterInfinityDungeon());
    }
}
