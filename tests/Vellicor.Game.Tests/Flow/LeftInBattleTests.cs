using static Vellicor.Game.Tests.AbsentHour;

namespace Vellicor.Game.Tests;

/// <summary>The player has started a battle other than those of the stage ladder, and leaves the computer during it.</summary>
public class LeftInBattleTests
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>The battle is paused while the question whether to give up is open. An hour of that must be paid as time away.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon)]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.PvP)]
    [InlineData(eGameType.TestMatch)]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    [InlineData(eGameType.ResourcesIslandVSCom)]
    [InlineData(eGameType.Training)]
    public void An_hour_before_the_question_whether_to_give_up_is_an_absence(eGameType battle)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartBattle(battle);
        game.StepUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);
        game.World.PressBack();
        game.Step(0.1f);
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm));
        StepQuickly(game, Hour);
        WindowManager.Instance.CloseWindow(eWindowResult.Cancel);
        game.Step(2f);
        Assert.Equal(battle, GameManager.Instance.GetCurrentGameType());
        if (battle == eGameType.Training)
            GameManager.Instance.GiveUp();
        game.Step(2f);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(60), GetExpectedGold(60) + 50);
    }

    /// <summary>
    /// Quests go on during a training, so the reward for the time away mustn't contain their silver. In the first of the two hours, a booster triples the
    /// speed. So the reward is that of four hours.
    /// </summary>
    [Fact]
    public void Quests_that_went_on_in_a_training_are_not_paid_again()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        QuestInfo quest = User.questData.questList[0];
        quest.isOpen = true;
        quest.isAuto = true;
        StartTraining();
        game.Step(5f);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, seconds: (int)Hour, is3xSpeed: true);
        StepQuickly(game, 2f * Hour);
        GameManager.Instance.GiveUp();
        game.Step(3f);
        long expectedGold = GetExpectedGold(4 * 60);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), expectedGold - 50, expectedGold + 50);
        // Victories bring five times as much silver as gold. More silver could only come from quests.
        Assert.InRange(GetPaidAmount(eAssetType.Silver) - 5 * GetPaidAmount(eAssetType.Gold), 0, 100);
    }

    /// <summary>Starts a battle without the windows that lead to it. The player's own heroes are also those of the opponents.</summary>
    internal static void StartBattle(eGameType battle)
    {
        GameManager manager = GameManager.Instance;
        DataManager.Instance.otherUserData = User;
        foreach (Hero hero in User.heroData.GetHeroList())
            hero.islandPosition = hero.allPosition;
        switch (battle)
        {
            case eGameType.Dungeon:
                manager.SetDungeonLevel(User.dungeonData.GetDungeonList()[0], 1);
                manager.StartDungeon();
                break;
            case eGameType.WorldMapDungeon:
                manager.StartWorldMapDungeon(DungeonOnMap.Build(new SceneObject("land"), User.worldMapDungeonData.dungeonList[0]));
                break;
            case eGameType.Raid:
                Raid.Instance.dungeon = User.dungeonData.GetRaidList()[0];
                Raid.Instance.level = 1;
                Raid.Instance.SetHeroList(User.heroData.GetAllocatedHeroList(Formation.InUse));
                manager.StartRaid();
                break;
            case eGameType.PvP:
                var opponent = Json.Read<SaveDataClass>(new SaveData().ToJson());
                manager.StartPvP(ePvPType.Normal, new SearchPvPResultClass { pvpNo = 1, opponent = opponent });
                break;
            case eGameType.TestMatch:
                manager.StartPracticeMatch();
                break;
            case eGameType.InfinityDungeon:
                manager.StartInfinityDungeon();
                break;
            case eGameType.BasementDungeon:
                manager.StartBasementDungeon(User);
                break;
            case eGameType.ResourcesIslandVSCom:
                manager.StartIslandBattleVsMonsters(level: 2, usedPurchasedTicket: false);
                break;
            case eGameType.Training:
                StartTraining();
                break;
            default:
                throw new NotSupportedException($"Add a case that starts the battle {battle}.");
        }
    }
}
