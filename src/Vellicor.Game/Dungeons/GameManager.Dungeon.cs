using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs the battle against the boss of a dungeon from the battle menu, and gives its rewards. Levels that the player has cleared before
/// can be swept, which gives the rewards without a battle.
/// </summary>
public sealed partial class GameManager
{
    DungeonInfo? dungeon;
    int dungeonLevel = 1;

    /// <summary>The dungeon in which the player fights, or the one that was chosen last.</summary>
    public DungeonInfo GetDungeon() => dungeon ?? throw new InvalidOperationException("No dungeon has been chosen.");

    public int GetDungeonLevel() => dungeonLevel;

    public void SetDungeonLevel(DungeonInfo dungeon, int level)
    {
        this.dungeon = dungeon;
        dungeonLevel = level;
    }

    /// <summary>Changes only the level, on which the stats of the boss depend.</summary>
    internal void SetDungeonLevel(int level) => dungeonLevel = level;

    public void StartDungeon() => EnterBattle(eGameType.Dungeon);

    [BattleMode(eGameType.Dungeon)]
    static BattleMode DungeonMode() => new(Instance.coStartDungeon, Instance.FinishDungeon)
    {
        Menu = eMainMenu.PvP,
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.DungeonTicket, Instance.GetDungeon().TicketPrice)],
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.Dungeon),
    };

    IEnumerator coStartDungeon() => coPrepareBattle(
        setScene: () =>
        {
            (string picture, eBGTheme theme) = GetDungeon().dungeonType switch
            {
                eDungeonType.Swamp => ("dungeonbg1", eBGTheme.Swamp),
                eDungeonType.DragonLair => ("dungeonbg2", eBGTheme.RockArea),
                _ => ("dungeonbg3", eBGTheme.RockArea),
            };
            SetModeScene(Locale.Text("DUNGEON"), picture, theme);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateHeroes(eUnitTeam.Ally);
            UnitManager.Instance.CreateBoss();
        },
        begin: () => PayForBattle(eAssetType.DungeonTicket, GetDungeon().TicketPrice));

    void FinishDungeon(eBattleResult result)
    {
        StopBattleAndClearField();
        if (result == eBattleResult.Win)
        {
            RewardDungeonVictory(wasSwept: false);
            return;
        }
        GetDungeon().RaiseNeededStrengthAfterDefeat();
        BattleResultBanner.Instance.ShowBattleResult(result, rewards: []);
    }

    /// <summary>Counts a victory in the chosen dungeon, sends the rewards by mail and shows them.</summary>
    /// <param name="wasSwept">Whether the player got the rewards without a battle. The party then goes on fighting on the stage ladder behind the
    /// result.</param>
    public void RewardDungeonVictory(bool wasSwept)
    {
        DataManager data = DataManager.Instance;
        data.IncreaseAchievementCount(eAchievementID.ClearDungeon, 1);
        GetDungeon().OpenNextLevel(dungeonLevel, sendEvent: true);

        List<AssetInfoClass> rewards = GetRandomDungeonRewards(GetDungeon(), dungeonLevel);
        Util.SendMail("던전 클리어 보상", rewards);

        MissionManager.Instance.CompleteIfCurrent(eMissionID.DungeonClear);
        data.userData.dailyQuestData.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        data.SaveNow();
        ShowVictory(rewards, wasSwept);
    }

    /// <summary>Shows the rewards of a dungeon or a raid, which have been sent by mail.</summary>
    static void ShowVictory(List<AssetInfoClass> rewards, bool wasSwept)
    {
        if (wasSwept)
            BattleResultBanner.Instance.ShowSweepResult(rewards, BattleResultBanner.SentByMailNote);
        else
            BattleResultBanner.Instance.ShowBattleResult(eBattleResult.Win, rewards, BattleResultBanner.SentByMailNote);
    }

    List<AssetInfoClass> GetRandomDungeonRewards(DungeonInfo dungeon, int level)
    {
        List<AssetInfoClass> rewards = [];
        foreach (PossibleReward reward in dungeon.GetPossibleRewards(level))
            if (World.Random.Value < reward.Rate)
                rewards.Add(Reward.Item(reward.Item.itemID, reward.Item.itemQuality, reward.Count));
        return rewards;
    }
}
