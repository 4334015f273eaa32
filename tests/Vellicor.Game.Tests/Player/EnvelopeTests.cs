using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class EnvelopeTests
{
    [Fact]
    public void What_was_played_comes_back_byte_for_byte()
    {
        using var play = Headless.NewPlayer(seed: 3);
        // The first load marks the heroes of the start as bought.
        Load(Save());
        string saved = FullSave.Play(play);
        Load(saved);
        Assert.Equal(saved, Save());
        Assert.Equal(12_345, DataManager.Instance.GetAssetAmount(eAssetType.Gold));

        // Whoever has no use for the game's own classes reads it as records.
        SaveDataClass records = Json.Read<SaveDataClass>(saved);
        records.SetJsonToData();
        Assert.All(typeof(SaveDataClass).GetProperties(), part => Assert.NotNull(part.GetValue(records)));
        Assert.Equal(DataManager.Instance.userData.archivementData.normalArchivementList.Select(own => own.level), records.archivementData!.Select(own => own.level));
    }

    [Fact]
    public void The_server_keeps_what_was_saved_and_nothing_after()
    {
        using var play = Headless.NewPlayerWithServer(seed: 9);
        DataManager data = DataManager.Instance;
        FullSave.Play(play);
        data.SaveNow();
        play.StepUntil(data.userData.IsFinishedSave, seconds: 1f);
        Assert.Equal(eServerResult.OK, data.savedDataResult);
        int items = InventoryManager.Instance.GetItemCount();
        data.UpdateAsset(eAssetType.Gold, 1);

        play.LoadPlayer();
        Assert.Equal((12_345, items), (data.GetAssetAmount(eAssetType.Gold), InventoryManager.Instance.GetItemCount()));
        Assert.Equal(31, data.userData.userCharacterData.GetHero(eUnitID.GrandKnight)!.level);
    }

    /// <summary>The next save would write the loss over what the server still has.</summary>
    [Theory]
    [InlineData("""{"_userSaveData":"{}"}""", true)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":null}""", true)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"","_mailData":"[]"}""", false)]
    [InlineData("""{"_userCharacterData":"[]"}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":7}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":[]}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":"\ud800"}""", false)]    // half a character
    [InlineData("[]", false)]
    public void A_torn_save_is_not_loaded(string envelope, bool isWhole)
    {
        using var play = new ServerPlay();
        DataManager.Instance.userData.LoadData();
        play.Answer(envelope.ToZip());
        Assert.Equal(isWhole ? eLoadingDataResult.Done : eLoadingDataResult.Error, DataManager.Instance.userData.initLoadUserDataResult);
    }

    /// <summary>The clock was a year ahead; now it is right again.</summary>
    [Fact]
    public void Times_from_a_wrong_clock_hold_nothing_up()
    {
        using var play = Headless.NewPlayer(seed: 3);
        UserData player = DataManager.Instance.userData;
        string ahead = Util.GetAddDayTime(365);
        UserSaveData save = player.userSaveData;
        save.dungeonTicketCrateTime = save.respectTime = save.dailyInfinityDungeonDate = ahead;
        player.worldMapDungeonData.dungeonList[0].lastClearedTime = player.dailyQuestData.dailyQuestInfo.questDate = ahead;
        StoredTimes.ClampToNow(player);
        TimeManager.serverTime = Util.GetAddTime(31 * 60).ToDateTime();
        save.UpdateTicket(eAssetType.DungeonTicket);
        Assert.Equal(1, DataManager.Instance.GetAssetAmount(eAssetType.DungeonTicket));
        TimeManager.serverTime = Util.GetAddTime(25 * 3600).ToDateTime();
        player.CheckResetInfinityDungeon();
        Assert.True(save.CanRespect() && player.CanEnterInfinityDungeon()
            && player.worldMapDungeonData.dungeonList[0].CanEnter() && player.dailyQuestData.dailyQuestInfo.IsNeedToInit());
    }

    static string Save() => DataManager.Instance.userData.GetSaveData().ToJson();

    static void Load(string envelope)
    {
        var player = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(envelope)));
    }
}
