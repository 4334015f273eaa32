/*
 * Fills the player that DataManager holds with gold, gear, runes, a trained knight, an artifact
 * and a mail, and returns what GetSaveData makes of it as JSON. Create changes this live player in
 * place, so a play must have been started before, and the player keeps everything afterwards.
 * Tests compare loaded saves with the two constants, which Create itself uses for the gold and the
 * knight.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Creates a save in which no part is empty.</summary>
static class FullSave
{
    /// <summary>The gold of the saved player.</summary>
    public const long Gold = 12_345;

    /// <summary>The level of the knight, who begins with level 1.</summary>
    public const int KnightLevel = 31;

    /// <summary>Gives the player something of each kind, and returns the save as JSON.</summary>
    public static string Create(Headless play)
    {
        DataManager data = DataManager.Instance;
        UserData player = data.userData;
        InventoryManager inventory = InventoryManager.Instance;
        ItemData items = ItemData.Instance;

        data.UpdateAsset(eAssetType.Gold, Gold);
        // The largest long shows that the upper end of the range survives being written and read.
        data.UpdateAsset(eAssetType.Jewel, long.MaxValue);
        player.userSaveData.AddSpeedTime(3600);
        player.SetClearedStageLevel(160);
        player.IncreaseLimitReinforceLevel();

        inventory.AddItem(items.GetItem(Essence, S), 45);
        ItemInfo sword = items.GetItem(Sword, S)!;
        sword.reinforceLevel = 12;
        sword.MakeSocket();
        sword.SetSocketItem(items.GetRandomJewel(S)!);
        inventory.AddItem(items.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.None), 1);
        StorageManager.Instance.AddItem(items.GetItem(RarePortionDefence), 120);
        Assert.True(RuneInventoryManager.Instance.AddItem(items.GetRandomRune(A)!));
        // The first rune went into the row that was active at the start. Switching before the
        // second one gives each row a rune.
        player.SetActiveRuneSlot(1);
        Assert.True(RuneInventoryManager.Instance.AddItem(items.GetRandomRune(B)!));

        Hero knight = player.heroData.GetHero(eUnitID.GrandKnight)!;
        knight.EquipItem(sword);
        // DoLevelUp adds to the current level, so the knight needs 30 levels to get from 1 to 31.
        knight.DoLevelUp(KnightLevel - 1);
        knight.DoStatLevelUp(eStatType.Haste, 0);
        knight.IncreaseGrade();
        knight.GetAllSkills()[1].level = 4;
        knight.stagePosition = eUnitPosition.C;
        knight.SetActiveSlotIndex(1);
        knight.EquipItem(items.GetItem(RingTanker, A)!);
        knight.GetWornItems()[(int)eEquipSlotType.Weapon] = items.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.Weapon);

        UserArtifactInfo artifact = player.userArtifactData.GetUnPurchasedArtifactList()[^1];
        artifact.MarkAsPurchased();
        artifact.SetAllocated(true);
        artifact.IncreaseLevel();
        player.materialStorageData.TryAddRewardForFloor(5, 2);
        player.dailyQuestData.UpdateNow();
        player.specialMarketData.StartNewDayIfDue();
        player.specialMarketData.GetTodaysOffers()[0].MarkAsBought();
        // With two dollar signs, only double braces insert a value, and single ones stay part of
        // the JSON. The time is counted from now, so the entry doesn't depend on the day of the
        // test.
        player.islandStorageData.LoadSave($$"""[{"season":3,"islandLevel":2,"remainTime":"{{Util.GetAddDayTime(5)}}","assets":[{"assetType":"Gold","amount":70}]}]""");
        Util.SendMail("선물", Reward.Asset(eAssetType.Jewel, 10));
        play.Step(1f);
        return player.GetSaveData().ToJson();
    }
}
