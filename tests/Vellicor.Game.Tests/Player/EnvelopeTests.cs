namespace Vellicor.Game.Tests;

/// <summary>Tests that a save contains everything, and that the game refuses incomplete saves.</summary>
public class EnvelopeTests
{
    static UserData Player => DataManager.Instance.userData;

    /// <summary>The first load marks the heroes of the start as purchased, so the player is loaded once before.</summary>
    [Fact]
    public void A_loaded_player_is_saved_again_without_any_difference()
    {
        using var play = Headless.NewPlayer(seed: 3);
        Load(GetSave());
        string save = FullSave.Create(play);

        Load(save);

        Assert.Equal(save, GetSave());
        Assert.Equal(FullSave.Gold, CountOwned(eAssetType.Gold));
    }

    /// <summary>The server doesn't have the game's own classes.</summary>
    [Fact]
    public void The_built_in_server_can_read_each_part_of_a_save()
    {
        using var play = Headless.NewPlayer(seed: 3);
        SaveDataClass records = Json.Read<SaveDataClass>(FullSave.Create(play));

        records.ReadParts();

        IEnumerable<int> levelsOfAchievements = Player.achievementData.normalAchievementList.Select(achievement => achievement.level);
        Assert.All(typeof(SaveDataClass).GetProperties(), part => Assert.NotNull(part.GetValue(records)));
        Assert.Equal(levelsOfAchievements, records.achievementData!.Select(achievement => achievement.level));
    }

    [Fact]
    public void What_happens_after_the_last_save_is_lost()
    {
        using var play = Headless.NewPlayerWithServer(seed: 9);
        FullSave.Create(play);
        DataManager.Instance.SaveNow();
        WaitUntil(Player.IsFinishedSave, seconds: 1f);
        int savedItems = InventoryManager.Instance.GetItemCount();

        Own(eAssetType.Gold, FullSave.Gold + 1);
        play.LoadPlayer();

        Assert.Equal(FullSave.Gold, CountOwned(eAssetType.Gold));
        Assert.Equal(savedItems, InventoryManager.Instance.GetItemCount());
        Assert.Equal(FullSave.KnightLevel, Player.heroData.GetHero(eUnitID.GrandKnight)!.level);
    }

    [Theory]
    [InlineData("has only the record of the player", """{"_userSaveData":"{}"}""")]
    [InlineData("has no mails",                      """{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":null}""")]
    public void A_save_of_an_older_version_is_loaded_though_it(string lack, string save)
    {
        using var play = new ServerPlay();

        LoadFromServer(play, save);

        Assert.True(Player.loadingState == eLoadingDataResult.Done, $"A save that {lack} wasn't loaded.");
    }

    /// <summary>If the game loaded such a save, its next save would overwrite what the server still has.</summary>
    [Theory]
    [InlineData("has mails and no heroes",        """{"_userSaveData":"{}","_userCharacterData":"","_mailData":"[]"}""")]
    [InlineData("has no record of the player",    """{"_userCharacterData":"[]"}""")]
    [InlineData("has a number in place of mails", """{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":7}""")]
    [InlineData("has a list in place of a text",  """{"_userSaveData":"{}","_userCharacterData":[]}""")]
    [InlineData("contains half a character",      """{"_userSaveData":"{}","_userCharacterData":"[]","_mailData":"\ud800"}""")]
    [InlineData("is a list",                      "[]")]
    public void An_incomplete_save_isnt_loaded_if_it(string fault, string save)
    {
        using var play = new ServerPlay();

        LoadFromServer(play, save);

        Assert.True(Player.loadingState == eLoadingDataResult.Error, $"A save that {fault} was loaded.");
    }

    /// <summary>The computer's clock was a year ahead when this time was stored, and is right again. Without a correction, the player would wait for a year.</summary>
    [Fact]
    public void A_stored_time_in_the_future_delays_the_next_ticket_by_half_an_hour_at_most()
    {
        using var play = Headless.NewPlayer(seed: 3);
        Player.userSaveData.dungeonTicketCrateTime = Util.GetAddDayTime(365);

        StoredTimes.ClampToNow(Player);    // at the next start of the game
        SkipTime(minutes: 31);
        Player.userSaveData.UpdateTicket(eAssetType.DungeonTicket);

        Assert.Equal(1, CountOwned(eAssetType.DungeonTicket));
    }

    /// <summary>The computer's clock was a year ahead when these times were stored, and is right again. Without a correction, the player would wait for a year.</summary>
    [Fact]
    public void Stored_times_in_the_future_delay_what_comes_daily_by_a_day_at_most()
    {
        using var play = Headless.NewPlayer(seed: 3);
        WorldMapDungeonInfo dungeonOnMap = Player.worldMapDungeonData.dungeonList[0];
        string nextYear = Util.GetAddDayTime(365);
        Player.userSaveData.respectTime = nextYear;    // when the player last showed respect to another one
        Player.userSaveData.dailyInfinityDungeonDate = nextYear;
        dungeonOnMap.lastClearedTime = nextYear;
        Player.dailyQuestData.dailyQuestInfo.questDate = nextYear;

        StoredTimes.ClampToNow(Player);    // at the next start of the game
        SkipTime(hours: 25);
        Player.CheckResetInfinityDungeon();

        Assert.True(Player.userSaveData.CanRespect());
        Assert.True(Player.CanEnterInfinityDungeon());
        Assert.True(dungeonOnMap.CanEnter());
        Assert.True(Player.dailyQuestData.dailyQuestInfo.HasDayChanged());
    }

    static void LoadFromServer(ServerPlay play, string save)
    {
        Player.LoadData();
        play.Answer(save.ToZip());
    }

    static string GetSave() => Player.GetSaveData().ToJson();

    static void Load(string save)
    {
        var player = new UserData { loadingState = eLoadingDataResult.Done };
        DataManager.Instance.userData = player;
        Assert.True(SaveData.TryRead(player, Json.Read<SaveDataClass>(save)));
    }
}
