using System.Collections;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>The raid against a great boss, and what the player gets for beating it.</summary>
public sealed partial class GameManager
{
    const int MaxRaidJewels = 20;

    static readonly eItemID[] raidWeapons = [DragonSlayer, SoulStriker, HeavenStaff];

    public void StartRaid() => BeginMode(eGameType.Raid);

    [BattleMode(eGameType.Raid)]
    static BattleMode RaidMode() => new(Instance.coStartRaid, Instance.FinishRaid)
    {
        Menu = eMainManu.PvP,
        GetSpentInVain = () => [Phrase.Amount(eAssetType.DungeonTicket, Raid.Instance.GetDungeon().TicketPrice)],
        Leave = Raid.Instance.DoFinishRaid,
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.Raid),
    };

    IEnumerator coStartRaid() => coEnterMode(
        setScene: () =>
        {
            AllEnvDeactive();
            UIManager.Instance.SetMainCameraSize(Raid.START_CAM_SIZE);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateRaidHero();
            UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, destroy: false);
            Raid.Instance.ReadyToBattle();
        },
        begin: () => { });

    /// <summary>The heroes and the boss stay on the field behind the result.</summary>
    public void FinishRaid(eBattleResult result)
    {
        if (!CanGiveUp)
            return;
        StopMode();
        Raid.Instance.StopSteering();
        if (result == eBattleResult.Win)
            SetClearRaid(justShow: false);
        else
            DungeonInfoUI.Instance.Show(result, [], justShow: false);
    }

    /// <summary>Counts the win, sends its rewards by mail, and shows them.</summary>
    /// <param name="justShow">Swept: the battle of the ladder goes on meanwhile.</param>
    public void SetClearRaid(bool justShow)
    {
        Raid raid = Raid.Instance;
        raid.IncreaseClearLevel();
        List<AssetInfoClass> rewards = DrawRaidRewards(raid.GetDungeon(), raid.GetRaidLevel());
        Util.SendMail("레이드 보상", [.. rewards]);
        DataManager.Instance.SaveNow();
        DungeonInfoUI.Instance.Show(eBattleResult.Win, rewards, justShow, DungeonInfoUI.SentByMailNote);
    }

    /// <summary>Jewels and souls always, a piece of equipment now and then.</summary>
    List<AssetInfoClass> DrawRaidRewards(DungeonInfo dungeon, int level)
    {
        List<AssetInfoClass> rewards =
        [
            Reward.Asset(eAssetType.Jewel, Math.Clamp(level + 5, 0, MaxRaidJewels)),
            Reward.Item(DustOfSoul, eItemQuality.B, dungeon.GetDropItemCount(level, DustOfSoul)),
        ];
        if (World.Random.Value >= dungeon.GetDungeonItemDropRate(level))
            return rewards;
        bool isWeapon = World.Random.Range(0, 600) < 100;
        eItemID[] items = isWeapon ? raidWeapons : [.. dungeon.GetRaidDropItemList().Where(item => item.IsArmor()).Select(item => item.itemID)];
        RaidItemInfo rolled = ItemData.Instance.GetRaidItemInfo(isWeapon ? eEquipmentCategoryType.Weapon : eEquipmentCategoryType.Armor);
        rewards.Add(new()
        {
            assetType = eAssetType.Item, itemID = items[World.Random.Range(0, items.Length)], itemQuility = eItemQuality.S,
            itemSpecialAbility = rolled.itemSpecialAbility, randomSeed = rolled.randomSeed, randomSeed2 = rolled.randomSeed2,
        });
        return rewards;
    }
}
