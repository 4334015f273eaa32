/*
 * Checks how many minutes and how much silver the player is paid after leaving the computer alone
 * in a battle outside the stage ladder. Each test starts a headless game, starts a battle or a
 * training, lets time pass with LeaveRunning and then calls LeaveTraining, because a training has
 * to end before anything is paid. The payment is read last, through PaidMinutes and GetPaidAmount.
 * StartBattle maps a battle type to the call that starts it, and can also be used from other
 * classes of this assembly.
 */
using static Vellicor.Game.Tests.AbsentHour;

namespace Vellicor.Game.Tests;

/// <summary>The player has started a battle other than those of the stage ladder, and leaves the computer during it.</summary>
public class LeftInBattleTests
{
    static UserData User => DataManager.Instance.userData;

    [Theory]
    [InlineData(eGameType.Dungeon)]
    [InlineData(eGameType.WorldMapDungeon)]
    [InlineData(eGameType.PvP)]
    [InlineData(eGameType.TestMatch)]
    [InlineData(eGameType.InfinityDungeon)]
    [InlineData(eGameType.BasementDungeon)]
    [InlineData(eGameType.ResourcesIslandVSCom)]
    [InlineData(eGameType.Training)]
    public void Twenty_minutes_before_the_question_whether_to_leave_a_battle_are_paid_as_time_away(eGameType battle)
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartBattle(battle);
        // Pressing back while the battle is still being prepared would bring no question, so the
        // test first waits for a running battle.
        WaitUntil(() => GameManager.Instance.IsBattleModeRunning && !GameManager.Instance.IsPause(), seconds: 5f);

        OpenQuestionWhetherToLeave(game);
        LeaveRunning(minutes: 20f);
        Touch(Captions.Cancel);
        Wait(seconds: 2f);
        // Read before LeaveTraining, which gives up a training and so would spoil the comparison
        // with the battle that was left.
        eGameType battleAfterwards = GameManager.Instance.GetCurrentGameType();
        LeaveTraining();

        Assert.Equal(20, PaidMinutes);
        Assert.Equal(battle, battleAfterwards);
    }

    /// <summary>Victories bring five times as much silver as gold. More silver could only come from quests.</summary>
    [Fact]
    public void Quests_that_went_on_during_a_training_arent_paid_again_with_the_time_away()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        QuestInfo quest = User.questData.questList[0];
        // An open and automatic quest goes on by itself during the training. It is what could be
        // paid twice.
        quest.isOpen = true;
        quest.isAuto = true;
        StartTraining();
        Wait(seconds: 5f);

        LeaveRunning(minutes: 20f);
        LeaveTraining();

        Assert.Equal(20, PaidMinutes);
        // If 1000 gold are paid, between 5000 and 5100 silver pass. Quests paid a second time
        // would exceed the upper bound.
        Assert.InRange(GetPaidAmount(eAssetType.Silver), 5 * GetPaidAmount(eAssetType.Gold), 5 * GetPaidAmount(eAssetType.Gold) + 100);
    }

    [Fact]
    public void Triple_speed_that_ends_during_a_training_counts_for_its_part_of_the_time_away()
    {
        using Headless game = Veteran.Start(stage: 300, strength: 100);
        StartTraining();
        Wait(seconds: 5f);
        // The 1200 seconds end halfway through the forty minutes that follow.
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, seconds: 20 * 60, is3xSpeed: true);

        LeaveRunning(minutes: 40f);
        LeaveTraining();

        Assert.Equal(3f * 20f + 20f, PaidMinutes, tolerance: 1f);    // twenty minutes at triple speed, and twenty at the usual speed
    }

    static void OpenQuestionWhetherToLeave(Headless game)
    {
        // The check makes the test fail here if no question appears. Otherwise the twenty minutes
        // would pass in a plain battle and prove nothing about the question.
        game.World.PressBack();
        Wait(seconds: 0.1f);
        Assert.Equal(eWindowType.SimpleConfirm, ShownWindow);
    }

    /// <summary>Ends a training, which would go on for ever. Only then the time away is paid. All other battles go on.</summary>
    static void LeaveTraining()
    {
        // Other battles are left alone, so the theory can call this after each of its battle
        // types.
        if (GameManager.Instance.GetCurrentGameType() == eGameType.Training)
            GameManager.Instance.GiveUp();
        Wait(seconds: 3f);
    }

    /// <summary>Starts a battle without the windows that lead to it. The player's own heroes are also those of the opponents.</summary>
    internal static void StartBattle(eGameType battle)
    {
        GameManager manager = GameManager.Instance;
        // Opponent and hero positions are set for each kind of battle, before the switch, though
        // some kinds have no use for them.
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
                // StartRaid takes no arguments. Dungeon, level and heroes have to be in the Raid
                // instance before the call.
                Raid.Instance.dungeon = User.dungeonData.GetRaidList()[0];
                Raid.Instance.level = 1;
                Raid.Instance.SetHeroList(User.heroData.GetAllocatedHeroList(Formation.InUse));
                manager.StartRaid();
                break;
            case eGameType.PvP:
                // The search result needs an opponent in the form of a save. The player's own save
                // is written to JSON and read back as that type.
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
            case eGameType.ResourcesIslandVsPlayer:
                manager.StartIslandBattleVsPlayer(islandLevel: 2, opponentNo: 1, battleNo: 1, usedPurchasedTicket: false);
                break;
            case eGameType.Training:
                StartTraining();
                break;
            default:
                // A type without a case fails at once. Otherwise the test would go on measuring
                // the battle on the ladder.
                throw new NotSupportedException($"Add a case that starts the battle {battle}.");
        }
    }
}
