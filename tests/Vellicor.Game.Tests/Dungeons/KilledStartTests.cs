namespace Vellicor.Game.Tests;

/// <summary>The game ends without a chance to save while a run through a dungeon begins or ends. What belongs together must be saved as a whole or not at all.</summary>
public class KilledStartTests
{
    static ItemInfo Potion => ItemData.Instance.GetItem(eItemID.PortionDefence)!;
    static WorldMapDungeonInfo FirstDungeon => DataManager.Instance.userData.worldMapDungeonData.dungeonList[0];

    /// <summary>The price is a ticket for a dungeon of the map, and the daily run for the basement dungeon.</summary>
    /// <param name="steps">
    /// The number of steps between the start and the end of the game. At first the screen gets dark. After 120 steps the run has begun, and must be saved.
    /// </param>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(8)]
    [InlineData(30)]
    [InlineData(120)]
    public void A_start_costs_potion_and_price_or_neither(int steps)
    {
        foreach (bool isBasement in (bool[])[true, false])
        {
            Headless play = Prepare();
            StartRun(isBasement);
            play.Step(steps * play.World.FixedStepTime);
            using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
            restartedPlay.TouchToStart();
            bool isPaid = isBasement
                ? !DataManager.Instance.userData.CanEnterBasementDungeon()
                : CountOwned(eAssetType.DungeonTicket) == 1;
            Assert.Equal(isPaid ? 1 : 2, StorageManager.Instance.GetItemCount(Potion));
            Assert.True(isPaid || steps < 120);
        }
    }

    /// <param name="steps">The number of steps between the victory and the end of the game. After 30 steps the victory must be saved.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(30)]
    public void A_victory_closes_the_dungeon_and_brings_rewards_or_neither(int steps)
    {
        Headless play = Prepare();
        StartRun(isBasement: false);
        play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.WorldMapDungeon
            && !GameManager.Instance.IsPause() && UnitManager.Instance.HaveAllUnitsAppeared(), seconds: 12f);
        Assert.Single(BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>());
        foreach (Unit enemy in UnitManager.Instance.GetEnemyList().ToList())
            enemy.DieAtOnce();
        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 3f);
        Assert.Empty(UnitManager.Instance.GetUnitList());
        play.Step(steps * play.World.FixedStepTime);

        using Headless restartedPlay = play.StartAgain(hoursLater: 0f);
        restartedPlay.TouchToStart();
        int victories = FirstDungeon.clearedCount;
        int rewardMails = DataManager.Instance.userData.mailData.mailList.Count(mail => mail.title == "던전 클리어 보상");
        Assert.Equal((victories, victories == 0), (rewardMails, FirstDungeon.CanEnter()));
        Assert.True(victories == 1 || steps < 30);
    }

    /// <summary>Starts a game in which the player owns two potions and two tickets, and saves it.</summary>
    static Headless Prepare()
    {
        Headless play = Veteran.Start(stage: 3000, strength: 1000);
        StorageManager.Instance.AddItem(Potion, 2);
        Own(eAssetType.DungeonTicket, 2);
        OpenTab(eMainMenu.WorldMap);
        play.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        return play;
    }

    /// <summary>Presses the start button of the basement dungeon or of the first dungeon on the map, with a potion.</summary>
    static void StartRun(bool isBasement)
    {
        if (isBasement)
            OpenWindow(eWindowType.WorldMapBasementDungeon);
        else
        {
            DungeonOnMap unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>().First(unit => unit.Dungeon == FirstDungeon);
            WindowManager.Instance.Show(unit, eWindowType.WorldMapDungeon, unit);
        }
        SceneObject window = Window;
        window.GetComponentsInChildren<PotionSlots>().Single().FillSlotsWithBestPotions();
        window.GetComponent<WorldMapBasementDungeon>()?.OnClick_BattleStart();
        window.GetComponent<WorldMapDungeon>()?.OnClick_BattleStart();
    }
}
