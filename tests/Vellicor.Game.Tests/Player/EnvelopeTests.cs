namespace Vellicor.Game.Tests;

/// <summary>Tests that a save contains everything, and that the game refuses incomplete saves.</summary>
public class EnvelopeTests
{
    static UserData Player => DataManager.Instance.userData;

    [Fact]
    public void A_loaded_player_is_saved_again_without_any_difference()
    {
        using var play = Headless.NewPlayer(seed: 3);

        // The first load marks the heroes of the start as purchased.
        Load(GetSave());
        string save = FullSave.Create(play);
        Load(save);
        Assert.Equal(save, GetSave());
        Assert.Equal(FullSave.Gold, CountOwned(eAssetType.Gold));

        // The local server, which doesn't have the game's own classes, reads the same save as plain records.
        SaveDataClass records = Json.Read<SaveDataClass>(save);
        records.ReadParts();
        Assert.All(typeof(SaveDataClass).GetProperties(), part => Assert.NotNull(part.GetValue(records)));
        IEnumerable<int> expectedLevels = Player.achievementData.normalAchievementList.Select(achievement => achievement.level);
        Assert.Equal(expectedLevels, records.achievementData!.Select(achievement => achievement.level));
    }

    [Fact]
    public void What_happens_after_the_last_save_is_lost()
    {
        using var play = Headless.NewPlayerWithServer(seed: 9);
        DataManager data = DataManager.Instance;
        FullSave.Create(play);
        data.SaveNow();
        play.StepUntil(data.userData.IsFinishedSave, seconds: 1f);
        Assert.Equal(eServerResult.OK, data.lastSaveResult);
        int savedItems = InventoryManager.Instance.GetItemCount();
        data.UpdateAsset(eAssetType.Gold, 1);

        play.LoadPlayer();
        Assert.Equal((FullSave.Gold, savedItems), (data.GetAssetAmount(eAssetType.Gold), InventoryManager.Instance.GetItemCount()));
        Assert.Equal(FullSave.KnightLevel, data.userData.heroData.GetHero(eUnitID.GrandKnight)!.level);
    }

    /// <summary>If the game loaded an incomplete save, its next save would overwrite what the server still has. The last but two contains half a character.</summary>
    [Theory]
    [InlineData("""{"_userSaveData":"{}"}""", true)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":null}""", true)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"","_mailData":"[]"}""", false)]
    [InlineData("""{"_userCharacterData":"[]"}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":7}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":[]}""", false)]
    [InlineData("""{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":"\ud800"}""", false)]
    [InlineData("[]", false)]
    public void An_incomplete_save_isnt_loaded(string save, bool isComplete)
    {
        using var play = new ServerPlay();
        Player.LoadData();
        play.Answer(save.ToZip());
        Assert.Equal(isComplete ? eLoadingDataResult.Done : eLoadingDataResult.Error, Player.loadingState);
    }

    /// <summary>The computer's clock was a year ahead when these times were stored, and is right again. Without a correction, the player would wait for a year.</summary>
    [Fact]
    public void Stored_times_in_the_future_dont_keep_the_player_waiting()
    {
        using var play = Headless.NewPlayer(seed: 3);
        string nextYear = Util.GetAddDayTime(365);
        UserSaveData save = Player.userSaveData;
        save.dungeonTicketCrateTime = nextYear;
        save.respectTime = nextYear;
        save.dailyInfinityDungeonDate = nextYear;
        WorldMapDungeonInfo dungeon = Player.worldMapDungeonData.dungeonList[0];
        dungeon.lastClearedTime = nextYear;
        Player.dailyQuestData.dailyQuestInfo.questDate = nextYear;
        StoredTimes.ClampToNow(Player);

        // A ticket takes half an hour.
        TimeManager.serverTime = Util.GetAddTime(31 * 60).ToDateTime();
        save.UpdateTicket(eAssetType.DungeonTicket);
        Assert.Equal(1, CountOwned(eAssetType.DungeonTicket));

        // Everything else takes a day.
        TimeManager.serverTime = Util.GetAddTime(25 * 3600).ToDateTime();
        Player.CheckResetInfinityDungeon();
        Assert.True(save.CanRespect());
        Assert.True(Player.CanEnterInfinityDungeon());
        Assert.True(dungeon.CanEnter());
        Assert.True(Player.dailyQuestData.dailyQuestInfo.HasDayChanged());
    }

    static string GetSave() => Player.GetSaveData().ToJson();

    static void Load(string save)
    {
        var player = new UserData { loadingState = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(save)));
    }
}
