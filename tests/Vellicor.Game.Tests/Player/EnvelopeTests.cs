using Roveru77;
using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class EnvelopeTests
{
    [Fact]
    public void What_was_played_comes_back_byte_for_byte()
    {
        using var play = Headless.NewPlayer(seed: 3);
        // The first load marks the heroes of the start as bought.
        Load(Save());
        PlayWithEverything(play);
        string saved = Save();
        Load(saved);
        Assert.Equal(saved, Save());
        Assert.Equal(12_345, DataManager.Instance.GetAssetAmount(eAssetType.Gold));
    }

    static string Save() => DataManager.Instance.userData.GetSaveData().ToJson();

    static void Load(string envelope)
    {
        var player = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(envelope)));
    }

    static void PlayWithEverything(Headless play)
    {
        DataManager data = DataManager.Instance;
        UserData player = data.userData;
        InventoryManager inventory = InventoryManager.Instance;
        ItemData items = ItemData.Instance;

        data.UpdateAsset(eAssetType.Gold, 12_345);
        data.UpdateAsset(eAssetType.Jewel, long.MaxValue);
        player.userSaveData.AddSpeedTime(3600);
        player.SetClearedStageLevel(160);
        player.IncreaseLimitReinforceLevel();

        inventory.AddItem(items.GetItem(Essence, S), 45);
        ItemInfo sword = items.GetItem(Sword, S)!;
        sword.reinforceLevel = 12;
        sword.DoMakeSocket();
        sword.SetSocketItem(items.GetRandomJewel(S)!);
        inventory.AddItem(items.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.None), 1);
        StorageManager.Instance.AddItem(items.GetItem(RarePortionDefence), 120);
        Assert.True(RuneInventoryManager.Instance.AddItem(items.GetRandomRune(A)!));
        player.SetActiveRuneSlot(1);
        Assert.True(RuneInventoryManager.Instance.AddItem(items.GetRandomRune(B)!));

        UserCharacterInfo knight = player.userCharacterData.GetHero(eUnitID.GrandKnight)!;
        knight.EquipItem(sword);
        knight.DoLevelUp(30);
        knight.DoStatLevelUp(eStatType.Haste, 0);
        knight.IncreaseGrade();
        knight.GetAllSkillList()[1].level = 4;
        knight.stagePosition = eUnitPosition.C;
        knight.SetActiveSlotIndex(1);
        knight.EquipItem(items.GetItem(RingTanker, A)!);

        UserArtifactInfo book = player.userArtifactData.GetUnPurchasedArtifactList()[^1];
        book.DoPurchase();
        book.SetAllocated(true);
        book.IncreaseLevel();
        player.materialStorageData.AddNewitem(5, 2);
        Util.SendMail("선물", Reward.Asset(eAssetType.Jewel, 10));
        play.Step(1f);
    }
}
