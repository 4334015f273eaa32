using System.Reflection;
using System.Text.Json.Serialization;
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

public sealed class RecordTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 4);

    static DataManager data => DataManager.Instance;
    static UserData player => data.userData;
    static UserSaveData record => player.userSaveData;

    public void Dispose() => play.Dispose();

    static string In(int seconds) => Util.GetAddTime(seconds);

    [Theory]
    [InlineData(Gold, 0, 150, 150, 300)]
    [InlineData(Gold, 6, -5, 0, 0)]
    [InlineData(Gold, 7, 1, 4, 9)]                               // an odd amount can only come from outside
    [InlineData(DungeonTicket, 0, 60, 50, 100)]
    [InlineData(Jewel, 10, long.MaxValue, long.MaxValue / 2, long.MaxValue)]
    [InlineData(Jewel, 10, long.MinValue, 0, 0)]
    public void Amounts_are_kept_doubled_and_within_bounds(eAssetType asset, long kept, long added, long amount, long keptThen)
    {
        record.asset[(int)asset] = kept;
        data.UpdateAsset(asset, added);
        Assert.Equal((amount, keptThen), (data.GetAssetAmount(asset), record.asset[(int)asset]));
    }

    /// <summary>Of two tickets at most, half an hour for each.</summary>
    [Theory]
    [InlineData(0, 1799, 0, 1799)]
    [InlineData(0, 3700, 2, 100)]
    [InlineData(1, 36_000, 3, 32_400)]    // a whole maximum on top, and the rest of the time stays
    public void Tickets_come_back_with_time(int held, int waited, int then, int left)
    {
        data.UpdateAsset(DungeonTicket, held);
        record.dungeonTicketCrateTime = In(-waited);
        record.UpdateTicket(DungeonTicket);
        Assert.Equal((then, In(-left)), ((int)data.GetAssetAmount(DungeonTicket), record.dungeonTicketCrateTime));
    }

    /// <summary>All tickets were held for ten hours, and none was on its way.</summary>
    [Fact]
    public void A_ticket_begins_to_come_back_when_it_is_spent()
    {
        data.UpdateAsset(DungeonTicket, 2);
        record.dungeonTicketCrateTime = In(-36_000);
        record.UpdateTicket(DungeonTicket);
        data.UpdateAsset(DungeonTicket, -1);
        record.UpdateTicket(DungeonTicket);
        Assert.Equal((1, In(0)), ((int)data.GetAssetAmount(DungeonTicket), record.dungeonTicketCrateTime));
    }

    /// <summary>Two came back while the game was closed. The guild lets the player hold two more, but what it has researched is told late.</summary>
    [Fact]
    public void Tickets_that_only_the_guild_lets_hold_are_not_lost_at_the_start()
    {
        data.UpdateAsset(DungeonTicket, 2);
        (record.guildNo, record.dungeonTicketCrateTime) = (7, In(-3600));
        record.UpdateTicket(DungeonTicket);
        player.userGuildData.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 7 });
        record.UpdateTicket(DungeonTicket);
        player.userGuildData.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = (int)eMasterResearchType.DungeonTicketMaxHoldIncrease, level = 2 }],
        });
        record.UpdateTicket(DungeonTicket);
        Assert.Equal(4, data.GetAssetAmount(DungeonTicket));
    }

    [Fact]
    public void Bought_time_is_never_spent_on_the_past()
    {
        record.finishSpeedTime = In(-3600);
        record.AddSpeedTime(600);
        Assert.Equal(In(600), record.finishSpeedTime);
        record.AddSpeedTime(600);
        Assert.Equal((1200, "20분", "20분"),
            (record.GetRemainSecForSpeed(), record.GetRemainTimeForSpeed(shortInfo: false), record.GetRemainTimeForSpeed(shortInfo: true)));
        record.AddSpeedTime(3600 - 1200 + 60);
        Assert.Equal(("1시간 1분", "1시간"), (record.GetRemainTimeForSpeed(shortInfo: false), record.GetRemainTimeForSpeed(shortInfo: true)));
        record.finishSpeedTime = In(0);
        Assert.False(record.IsRemainSpeedTime());
    }

    [Theory]
    //          left of both    bought of both  left afterwards
    [InlineData(600, 0,         0, 300,         900, 300)]
    [InlineData(0, 0,           0, 300,         0, 300)]
    [InlineData(0, 300,         600, 0,         900, 300)]
    [InlineData(900, 300,       600, 0,         1_500, 300)]
    [InlineData(900, 300,       0, 600,         1_500, 900)]
    public void Double_speed_waits_for_the_end_of_triple_speed(int atDouble, int atTriple, int buysDouble, int buysTriple, int endOfDouble, int endOfTriple)
    {
        (record.finishSpeedTime, record.finish3xSpeedTime) = (In(atDouble), In(atTriple));
        if (buysDouble > 0)
            record.AddSpeedTime(buysDouble);
        if (buysTriple > 0)
            record.Add3xSpeedTime(buysTriple);
        Assert.Equal((endOfDouble, endOfTriple), (record.GetRemainSecForSpeed(), record.GetRemainSecFor3xSpeed()));
    }

    [Theory]
    [InlineData(36_000, "1일")]
    [InlineData(216_000, "2일")]
    [InlineData(-1, "0일")]
    public void Packages_count_their_days(int seconds, string text)
    {
        record.dailyJewelPackageFinishTime = In(seconds);
        Assert.Equal(text, record.GetRemainTimeForDailyJewel());
    }

    /// <summary>A save is written from records. Items and skills are templates, too, and put what is theirs into the record by hand.</summary>
    [Fact]
    public void No_model_has_a_field_that_looks_saved_and_is_not()
    {
        Assembly records = typeof(Json).Assembly;
        var lost = from model in typeof(UserData).Assembly.GetTypes()
                   where model.BaseType?.Assembly == records && model != typeof(ItemInfo) && model != typeof(SkillData)
                   from field in model.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                   where !field.IsInitOnly && !field.IsDefined(typeof(JsonIncludeAttribute))
                   select $"{model.Name}.{field.Name} isn't saved: declare it in {model.BaseType!.Name}, or make it a property if it is only for this run.";
        Assert.Empty(lost);
    }

    [Fact]
    public void A_record_from_elsewhere_is_made_whole()
    {
        record.SetData("""{"asset":[10,"-4"],"myPvPInfo":{"rating":[7]},"finishSpeedTime":"soon","nickName":null,"maxPvPTicketCount":"x"}""");
        Assert.Equal((5, 0), (data.GetAssetAmount(Jewel), data.GetAssetAmount(Gold)));
        Assert.Equal((7, 0), (record.GetRating(ePvPType.Normal), record.GetRating(ePvPType.ProDaily)));
        Assert.Equal(("", "", 2), (record.finishSpeedTime, record.nickName, record.maxPvPTicketCount));
        record.SetData("""{"myPvPInfo":null,"asset":null}""");
        Assert.Equal(0, record.GetWinRate());
    }

    [Theory]
    [InlineData(20, 50, 5)]
    [InlineData(100, 399, 11)]
    [InlineData(1000, 7944, 79)]
    public void Rebirth_pays_by_the_cleared_stage(int stage, int points, int doublePrice)
    {
        player.SetClearedMaxStageLevel(eStageMode.Forest, stage);
        Assert.Equal((points, doublePrice), (player.GetAmountRebirthPoint(), player.GetAmountJewelForDoubleRebirthPoint()));
    }

    [Fact]
    public void Clearing_stages_counts_records_and_bosses()
    {
        player.SetClearedRealMaxStageLevel(eStageMode.Forest, 500);
        player.SetClearedStageLevel(21);
        Assert.Equal((21, 21, 500), (player.GetCurrentStageLevel(eStageMode.Forest), player.GetClearedMaxStageLevel(eStageMode.Forest), player.GetClearedRealMaxStageLevel(eStageMode.Forest)));
        long bosses = player.archivementData.GetAccumulateCount(eArchivementID.ClearBossStage);
        player.SetClearedStageLevel(501);
        player.SetClearedStageLevel(502);
        Assert.Equal(bosses + 1, player.archivementData.GetAccumulateCount(eArchivementID.ClearBossStage));
        player.ResetMaxStageLevel();
        Assert.Equal((1, 502), (player.GetClearedMaxStageLevel(eStageMode.Forest), player.GetClearedRealMaxStageLevel(eStageMode.Forest)));
    }

    [Fact]
    public void Room_gets_dearer_to_the_last_price()
    {
        static int[] Prices(Func<int> price, Action buy) => [.. Enumerable.Range(0, 7).Select(_ => { int now = price(); buy(); return now; })];
        Assert.Equal([100, 200, 400, 600, 800, 1000, 1000], Prices(player.GetAmountForExpandInventorySlot, player.IncreaseInventoryRowCount));
        Assert.Equal([400, 600, 800, 1000, 1000, 1000, 1000], Prices(player.GetAmountForExpandStorageSlot, player.IncreaseStorageRowCount));
        Assert.Equal([1000, 2000, 4000, 8000, 20_000, 20_000, 20_000],
            Prices(player.GetAmountForExpandMaterialStorageSlot, player.IncreaseMaterialStorageRowCount));
        Assert.Equal((11 * 7, 18 + 7 * 6), (InventoryManager.Instance.GetAllSlotCount(), player.GetMaterialStorageMaxRowCount()));
    }

    [Theory]
    [InlineData(20, 0, 5)]
    [InlineData(20, 10, 33)]
    [InlineData(20, 30, 80)]
    [InlineData(1, 0, 80)]
    public void The_limit_of_reinforcing_rises_in_steps(int mainServer, int steps, int limit)
    {
        OnServer.Choose(mainServer);
        record.limitReinforceLevel = steps;
        Assert.Equal(limit, player.GetReinforceLimitLevel());
    }

    [Fact]
    public void The_first_settings_of_an_account_are_made_once()
    {
        data.InitPrefabOption();
        Assert.Equal(3, data.excludeItemList.Count);
        Assert.True(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.B));
        Assert.False(Util.IsExcludeItem(eItemID.DustOfSoul, eItemQuality.A));
    }

    [Fact]
    public void What_one_account_lets_go_another_keeps()
    {
        DataManager.SaveItemSellOption([true, true, true, true, true, true]);
        data.excludeItemList.Clear();
        data.SaveExcludeItemList();
        record.no++;    // it plays on this machine, too
        data.InitPrefabOption();
        Assert.Equal([false, false, true, true, false, false], DataManager.GetItemSellOption());
        Assert.Equal(3, data.excludeItemList.Count);
        record.no--;
        data.InitPrefabOption();
        Assert.Equal((true, 0), (DataManager.GetItemSellOption()[0], data.excludeItemList.Count));
    }

    [Fact]
    public void Settings_of_another_layout_go_but_the_account_is_found_again_with_what_it_is_owed()
    {
        Settings settings = play.World.Settings;
        string server = Util.GetServerKey();
        string[] found = [server, Util.GetSlotKey(), "LastMainServer", "ServerAddress", "StorePage", "SupportAddress", BlockListManager.GetKey()],
            owed = [server + "Purchases", server + "CoinReceipts", server + "Claims", Util.GetOwnKey("GuildGiftPost")],
            others = [server + "ItemSellOption", "SaveVersion7"];
        foreach (string key in (string[])[.. found, .. owed, .. others, "SaveVersion"])
            settings.SetInt(key, 7);
        DataManager.CheckPrefabVersion();
        Assert.All(found.Concat(owed), key => Assert.True(settings.HasKey(key)));
        Assert.All(others, key => Assert.False(settings.HasKey(key)));
    }
}
