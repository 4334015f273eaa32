using System.Collections;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>This part of the class runs the raid, in which many of the player's heroes fight against a single strong boss, and gives its rewards.</summary>
public sealed partial class GameManager
{
    /// <summary>A victory gives as many jewels as the raid's level plus BaseRaidJewels, but at most MaxRaidJewels.</summary>
    const int BaseRaidJewels = 5, MaxRaidJewels = 20;

    /// <summary>Of 600 pieces of equipment from raids, 100 are weapons on average. All others are armour.</summary>
    const int WeaponsOnAverage = 100, EquipmentCount = 600;

    static readonly eItemID[] raidWeapons = [DragonSlayer, SoulStriker, HeavenStaff];

    public void StartRaid() => EnterBattle(eGameType.Raid);

    [BattleMode(eGameType.Raid)]
    static BattleMode RaidMode() => new(Instance.coStartRaid, Instance.FinishRaid)
    {
        Menu = eMainMenu.PvP,
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.DungeonTicket, Raid.Instance.GetDungeon().TicketPrice)],
        OnLeave = Raid.Instance.HideArena,
        OnReturned = () => PvPUI.Instance.ShowTab(ePvPMenu.Raid),
    };

    IEnumerator coStartRaid() => coPrepareBattle(
        setScene: () =>
        {
            HideForeground();
            UIManager.Instance.SetMainCameraSize(Raid.StartCameraSize);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateRaidHeroes();
            UnitManager.Instance.CreateAllUnitsOf(eUnitTeam.Enemy);
            Raid.Instance.ShowArena();
        },
        begin: () => PayForBattle(eAssetType.DungeonTicket, Raid.Instance.GetDungeon().TicketPrice));

    /// <summary>Called when one side has no unit left. Ends the raid, but keeps the remaining units in the arena until the player leaves the result.</summary>
    public void FinishRaid(eBattleResult result)
    {
        if (!IsBattleModeRunning)
            return;
        StopBattle();
        Raid.Instance.StopSteering();
        if (result == eBattleResult.Win)
            RewardRaidVictory(wasSwept: false);
        else
            BattleResultBanner.Instance.ShowBattleResult(result, rewards: []);
    }

    /// <summary>Counts a victory in the chosen raid, sends the rewards by mail and shows them.</summary>
    /// <param name="wasSwept">Whether the raid was cleared without a battle. The battle on the stage ladder then continues behind the result.</param>
    public void RewardRaidVictory(bool wasSwept)
    {
        Raid raid = Raid.Instance;
        raid.OpenNextLevel();
        List<AssetInfoClass> rewards = GetRandomRaidRewards(raid.GetDungeon(), raid.level);
        Util.SendMail("레이드 보상", rewards);
        DataManager.Instance.SaveNow();
        ShowVictory(rewards, wasSwept);
    }

    /// <summary>Returns the rewards of a victory: always jewels and souls, and by chance a piece of equipment.</summary>
    List<AssetInfoClass> GetRandomRaidRewards(DungeonInfo dungeon, int level)
    {
        List<AssetInfoClass> rewards =
        [
            Reward.Asset(eAssetType.Jewel, Math.Clamp(level + BaseRaidJewels, 0, MaxRaidJewels)),
            Reward.Item(DustOfSoul, eItemQuality.B, dungeon.GetRaidDropCount(level, DustOfSoul)),
        ];
        bool containsEquipment = World.Random.Value < dungeon.GetEquipmentDropRate(level);
        if (containsEquipment)
            rewards.Add(GetRandomRaidEquipment(dungeon));
        return rewards;
    }

    AssetInfoClass GetRandomRaidEquipment(DungeonInfo dungeon)
    {
        bool isWeapon = World.Random.Range(0, EquipmentCount) < WeaponsOnAverage;
        eItemID[] items = isWeapon ? raidWeapons : GetRaidArmor(dungeon);
        RaidItemInfo randomValues = ItemData.Instance.GetRandomRaidValues(isWeapon ? eEquipmentCategoryType.Weapon : eEquipmentCategoryType.Armor);
        // For raid items, the fields randomSeed and randomSeed2 contain the bonus in percent and the strength of the special ability. For socket jewels,
        // they contain random numbers.
        int bonusKeptAsSeed = randomValues.bonusPercent;
        int strengthKeptAsSeed = randomValues.abilityStrength;
        return new AssetInfoClass
        {
            assetType = eAssetType.Item,
            itemID = items[World.Random.Range(0, items.Length)],
            itemQuility = eItemQuality.S,
            itemSpecialAbility = randomValues.itemSpecialAbility,
            randomSeed = bonusKeptAsSeed,
            randomSeed2 = strengthKeptAsSeed,
        };
    }

    static eItemID[] GetRaidArmor(DungeonInfo dungeon) =>
        [.. dungeon.GetRaidItems().Where(item => item.IsArmor()).Select(item => item.itemID)];
}
