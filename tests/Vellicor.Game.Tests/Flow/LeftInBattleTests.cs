using Vellicor.Testing;
using static Vellicor.Game.Tests.AbsentHour;

namespace Vellicor.Game.Tests;

/// <summary>The player has gone in the middle of a battle that he had entered himself.</summary>
public class LeftInBattleTests
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>The question is open, and the battle waits for its answer.</summary>
    [Theory]
    [InlineData(eGameType.Dungeon)]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.PvP)]
    [InlineData(eGameType.TestMatch)]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    [InlineData(eGameType.ResourcesIslandVSCom)]
    [InlineData(eGameType.Training)]
    public void An_hour_before_the_question_whether_to_give_up_is_an_absence(eGameType fight)
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        Begin(fight);
        play.StepUntil(() => GameManager.Instance.CanGiveUp && !GameManager.Instance.IsPause(), seconds: 5f);
        play.World.PressBack();
        play.Step(0.1f);
        Assert.True(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm));
        StepQuickly(play, Hour);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Cancel);
        play.Step(2f);
        Assert.Equal(fight, GameManager.Instance.GetCurrentGameType());
        if (fight == eGameType.Training)
            GameManager.Instance.GiveUp();
        play.Step(2f);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(60), GetExpectedGold(60) + 50);
    }

    /// <summary>Meanwhile quests go on. The booster was the last thing that the player bought.</summary>
    [Fact]
    public void Quests_that_went_on_in_a_training_are_not_paid_again()
    {
        using Headless play = Veteran.Start(stage: 300, strength: 100);
        (User.questData.questList[0].isOpen, User.questData.questList[0].isAuto) = (true, true);
        StartTraining();
        play.Step(5f);
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, durationSec: (int)Hour, is3xSpeed: true);
        StepQuickly(play, 2f * Hour);
        GameManager.Instance.GiveUp();
        play.Step(3f);
        Assert.InRange(GetPaidAmount(eAssetType.Gold), GetExpectedGold(4 * 60) - 50, GetExpectedGold(4 * 60) + 50);
        Assert.InRange(GetPaidAmount(eAssetType.Silver) - 5 * GetPaidAmount(eAssetType.Gold), 0, 100);
    }

    internal static void Begin(eGameType fight)
    {
        GameManager game = GameManager.Instance;
        DataManager.Instance.otherUserData = User;
        foreach (UserCharacterInfo hero in User.userCharacterData.GetCharacterList())
            hero.islandPosition = hero.allPosition;
        switch (fight)
        {
            case eGameType.Dungeon:
                game.SetDungeonLevel(User.dungeonData.GetDungeonList()[0], 1);
                game.StartDungeon();
                break;
            case eGameType.WorldMapDungeon:
                game.StartWorldMapDungeon(WorldMapUnit.Build(new SceneObject("land"), User.worldMapDungeonData.dungeonList[0]));
                break;
            case eGameType.Raid:
                (Raid.Instance.dungeon, Raid.Instance.level) = (User.dungeonData.GetRaidList()[0], 1);
                Raid.Instance.SetHeroList(User.userCharacterData.GetAllocatedCharacterList(Formation.InUse));
                game.StartRaid();
                break;
            case eGameType.PvP:
                game.StartPvP(ePvPType.Normal, new SearchPvPResultClass { pvpNo = 1, opponent = Json.Read<SaveDataClass>(new SaveData().ToJson()) });
                break;
            case eGameType.TestMatch: game.StartTestMatch(); break;
            case eGameType.InfinityDungeon: game.StartInfinityDungeon(); break;
            case eGameType.BasementDungeon: game.StartBasementDungeon(User); break;
            case eGameType.ResourcesIslandVSCom: game.StartResourcesIslandVsCom(level: 2, usedPurchasedTicket: false); break;
            default: StartTraining(); break;
        }
    }
}
