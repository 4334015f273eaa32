using System.Collections;

namespace Vellicor.Game;

/// <summary>A dungeon's boss, and what the player gets for beating it. Levels that were won before can be swept without a battle.</summary>
public sealed partial class GameManager
{
    /// <summary>The others come with further mails.</summary>
    const int MaxRewardsOfMail = 3;

    DungeonInfo? dungeon;
    int dungeonLevel = 1;

    /// <summary>The dungeon that is being fought, or was chosen last.</summary>
    public DungeonInfo GetDungeon() => dungeon ?? throw new InvalidOperationException("No dungeon has been chosen.");

    public int GetDungeonLevel() => dungeonLevel;

    public void SetDungeonLevel(DungeonInfo dungeon, int level) => (this.dungeon, dungeonLevel) = (dungeon, level);

    public void StartDungeon() => BeginMode(eGameType.Dungeon);

    [BattleMode(eGameType.Dungeon)]
    static BattleMode DungeonMode() => new(Instance.coStartDungeon, Instance.FinishDungeon)
    {
        Menu = eMainManu.PvP,
        GetSpentInVain = () => [Phrase.Amount(eAssetType.DungeonTicket, Instance.GetDungeon().TicketPrice)],
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.Dungeon),
    };

    IEnumerator coStartDungeon() => coEnterMode(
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
            UnitManager.Instance.CreateHero(eUnitTeam.Ally);
            UnitManager.Instance.CreateBoss();
        },
        begin: () => { });

    void FinishDungeon(eBattleResult result)
    {
        EndMode();
        if (result == eBattleResult.Win)
            SetClearDungeon(justShow: false);
        else
        {
            GetDungeon().RaiseNeededStrength();
            DungeonInfoUI.Instance.Show(result, [], justShow: false);
        }
    }

    /// <summary>Counts the win, sends its rewards by mail, and shows them.</summary>
    /// <param name="justShow">Swept: the battle of the ladder goes on meanwhile.</param>
    public void SetClearDungeon(bool justShow)
    {
        DataManager data = DataManager.Instance;
        data.IncreaseArchivementCount(eArchivementID.ClearDungeon, 1);
        GetDungeon().IncreaseClearLevel(dungeonLevel, sendEvent: true);
        List<AssetInfoClass> rewards = DrawDungeonRewards(GetDungeon(), dungeonLevel);
        foreach (AssetInfoClass[] some in rewards.Chunk(MaxRewardsOfMail))
            Util.SendMail("던전 클리어 보상", [.. some]);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.DungeonClear);
        data.userData.dailyQuestData.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        data.SaveNow();
        DungeonInfoUI.Instance.Show(eBattleResult.Win, rewards, justShow, DungeonInfoUI.SentByMailNote);
    }

    List<AssetInfoClass> DrawDungeonRewards(DungeonInfo dungeon, int level) =>
        [.. dungeon.GetPossibleRewards(level).Where(reward => World.Random.Value < reward.Rate)
            .Select(reward => Reward.Item(reward.Item.itemID, reward.Item.itemQuality, reward.Count))];
}
