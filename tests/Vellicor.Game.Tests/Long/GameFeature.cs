using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>A room of the game: what a player does there first, and what has to be the same before and after, whether it came to pass or not.</summary>
sealed record GameFeature(string Name, Action<Headless> Use, Func<Headless, string> GetTotal)
{
    const int ClearedLevel = 40, StageOfRaids = 1000;

    /// <summary>Every room in which something is paid, won or said.</summary>
    public static readonly GameFeature[] All =
    [
        new("match",            SearchMatch,                                            play => $"{Held(PvPTicket) + Matches(play)} tickets and matches"),
        new("guild battle",     SearchGuild,                                            play => $"{GuildBattles(play) + Guild.guildInfo.battleTicketCount} tickets and battles"),
        new("island",           FightForIsland,                                         _ => ""),
        new("island's boxes",   _ => Open<TempStorage>(Kind.IslandTempStorage).OnClick_GetAll(), _ => ""),
        new("dungeon",          play => ChooseLevel(play, Data.userData.dungeonData.GetDungeonList()[0], row: 0), _ => ""),
        new("swept dungeon",    play => ChooseLevel(play, Data.userData.dungeonData.GetDungeonList()[0], row: 1), _ => $"{Held(DungeonTicket) + Mails("던전 클리어 보상")} tickets and rewards"),
        new("swept raid",       play => ChooseLevel(play, Data.userData.dungeonData.GetRaidList()[0], row: 1), _ => $"{Held(DungeonTicket) + 2 * Mails("레이드 보상")} tickets and rewards"),
        new("basement",         _ => Open<WorldMapBasementDungeon>(Kind.WorldMapBasementDungeon).OnClick_BattleStart(), _ => ""),
        new("map dungeon",      EnterMapDungeon,                                        _ => ""),
        new("material dungeon", EnterMaterialDungeon,                                   _ => ""),
        new("mine",             EmptyMine,                                              _ => $"{Mine.CanGetMiningItemCount() + Mails("채광 아이템") * 10} mined"),
        new("smithy",           _ => { Open<Smithy>(Kind.Smithy); ClickButton("제작"); },      _ => $"{Held(Jewel) + 15 * Count(eItemID.ReinforcedMetal)} jewels, {Count(eItemID.Metal) + 10 * Count(eItemID.ReinforcedMetal)} metal"),
        new("store",            _ => Buy(eStoreItemID.JewelToGold1),                     _ => $"{Held(Jewel) + (long)Store(eStoreItemID.JewelToGold1).GetNeedAmount() * Store(eStoreItemID.JewelToGold1).totalPurchaseCount} jewels"),
        new("coins",            BuyForCoins,                                            play => $"{FullPurse.CountReal(play) + 45 * Store(eStoreItemID.CashToJewel1).totalPurchaseCount} coins"),
        new("market",           BuyAtMarket,                                            _ => $"{Data.userData.specialMarketData.GetMarketItemList().Count + Data.userData.mailData.mailList.Count} offers and mails"),
        new("mails",            _ => Open<MailBox>(Kind.MailBox).OnClick_GetAll(),       _ => $"{Held(Jewel) + Mailed(Jewel)} jewels"),
        new("three hours' gift", _ => EventGift.Instance.OnClick_Gift(),                 _ => $"{Mails("이벤트 선물") + (IsGiftReady ? 1 : 0)} gifts"),
        new("hour's gift",      ClaimHourlyGift,                                                _ => $"{Mails("선물") + (RandomADManager.Instance.CanShowAD() ? 1 : 0)} gifts"),
        new("attendance",       _ => AttendanceReward.Instance.Claim(_ => { }),         play => $"{Data.userData.mailData.mailList.Count(mail => mail.title!.Contains("출석", StringComparison.Ordinal)) + (IsRewardDue(play) ? 1 : 0)} rewards"),
        new("research",         ResearchInGuild,                                        _ => ""),
        new("chat",             Say,                                                    _ => ""),
        new("rebirth",          _ => Open<RebirthConfirm>(Kind.RebirthConfirm).OnClick_Rebirth(), _ => ""),
    ];

    public static GameFeature Get(string name) => All.Single(room => room.Name == name);

    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static IceKingdomMineInfo Mine => Data.userData.iceKingdomMineData.GetMine(1);
    static bool IsGiftReady => Util.GetDiffSec(Util.Now(), EventGift.Instance.GetGiftInfo().lastGetDate) >= 3 * 3600;

    /// <summary>Fills purse and bag again, so that every room can be used.</summary>
    public static void RefillSupplies()
    {
        foreach (var (asset, amount) in (ReadOnlySpan<(eAssetType, long)>)[(Jewel, 5000), (PvPTicket, 20), (DungeonTicket, 20)])
            Data.UpdateAsset(asset, amount - Data.GetAssetAmount(asset));
        Data.userData.userSaveData.settingNickname = true;
        Data.userData.userSaveData.realMaxStageLevel = Math.Max(Data.userData.userSaveData.realMaxStageLevel, StageOfRaids);
        Data.userData.dungeonData.GetDungeonList()[0].maxClearLevel = Data.userData.dungeonData.GetRaidList()[0].maxClearLevel = ClearedLevel;
        Data.userData.mailData.mailList.Clear();
        InventoryManager bag = InventoryManager.Instance;
        foreach (ItemInfo item in bag.GetItemDataList().Where(item => item.itemID is eItemID.ReinforcedMetal or eItemID.Metal).ToArray())
            bag.RemoveItem(item);
        ItemInfo metal = ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.S)!;
        metal.count = 10;
        bag.AddNewItem(metal);
        if (StorageManager.Instance.GetItemCount(ItemData.Instance.GetItem(eItemID.Ore1)!) < 40)
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Ore1), 40);
        Mine.lastGetDate = Util.GetAddTime(-10 * 3600 - 60);
    }

    static long Held(eAssetType asset) => Data.GetAssetAmount(asset);
    static int Count(eItemID item) => InventoryManager.Instance.GetItemCount(item);
    static StoreInfo Store(eStoreItemID offer) => Data.userData.storeData.GetStoreInfo(offer)!;
    static int Mails(string title) => Data.userData.mailData.mailList.Count(mail => mail.title == title);
    static long Mailed(eAssetType asset) => Data.userData.mailData.mailList.SelectMany(mail => mail.assetList)
        .Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    /// <summary>It takes no touch below a window, such as the day's present.</summary>
    static void OpenMap()
    {
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }

    static void SearchMatch(Headless play)
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        play.Step(0.5f);
        PvPUI.Instance.Object.GetComponentsInChildren<PvPItem>().First(item => item.PvPType == ePvPType.Normal).SearchButton.GetRequiredComponent<Button>().Click();
    }

    static void SearchGuild(Headless play) =>
        Windows.Show(null, Kind.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eWhereFromBattleData.PvPMenu);

    static void FightForIsland(Headless play)
    {
        OpenMap();
        if (!Data.userData.IsParticipantIslandNow())
        {
            WorldMapIsland.Instance.OnClick_Participant();
            TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
            play.Step(1f);
            Windows.CloseAll();
        }
        WorldMapIsland.Instance.OnClick_Island(Data.userData.islandData.GetMyIslandInfo().islandLevel == 2 ? 3 : 2);
        play.Step(0.5f);
        TopWindow.GetRequiredComponent<WorldMapIslandInformation>().OnClick_FightWithMonster();
        if (Windows.IsShowMessageBox(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();    // the better island goes
    }

    static void ChooseLevel(Headless play, DungeonInfo dungeon, int row)
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        TryPay(PvPUI.Instance.Object.GetComponentsInChildren<SelectDungeonLevelItem>().ElementAt(row).EnterButton);
    }

    static void EnterMapDungeon(Headless play)
    {
        OpenMap();
        play.StepUntil(() => WorldMap.Instance.GetBattleFriendList().Count > 0, seconds: 10f);
        WorldMapUnit unit = WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>()
            .First(unit => unit.GetDungeonInfo() == Data.userData.worldMapDungeonData.dungeonList[0]);
        Windows.Show(unit, Kind.WorldMapDungeon, unit);
        TopWindow.GetRequiredComponent<WorldMapDungeon>().OnClick_BattleStart();
    }

    static void EnterMaterialDungeon(Headless play)
    {
        Open<WorldMapMaterialDungeon>(Kind.WorldMapMaterialDungeon).OnClick_BattleStart();
        play.Step(1f);
        Windows.GetCurrentMessageBoxObject()?.GetComponent<GuildBattleSearch>()?.OnClick_Search();
    }

    static void EmptyMine(Headless play)
    {
        Windows.Show(null, Kind.IceKingdomMineWindow, Mine);
        ClickButton("수거");
    }

    /// <summary>The game asks only once the party has won a battle.</summary>
    static bool IsRewardDue(Headless play)
    {
        AttendanceReward.Instance.CheckAttendance();
        play.Step(0.3f);
        return AttendanceReward.Instance.CanGet;
    }

    /// <summary>Who never had one waits for a minute.</summary>
    public static void ClaimHourlyGift(Headless play)
    {
        for (int second = 0; second < 61 && !RandomADManager.Instance.CanShowAD(); second++)
            play.Step(1f);
        RandomADManager.Instance.OnClick_ShowAD();
    }

    static void Buy(eStoreItemID offer)
    {
        Windows.Show(null, Kind.PurchaseConfirm, Store(offer));
        TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    static void BuyForCoins(Headless play)
    {
        FullPurse.Give(play);
        Buy(eStoreItemID.CashToJewel1);
    }

    static void BuyAtMarket(Headless play)
    {
        FullPurse.Give(play);
        SpecialMarketInfo offer = Data.userData.specialMarketData.GetMarketItemList()[0];
        if (offer.GetNeedAsset() < Max)
            Data.UpdateAsset(offer.GetNeedAsset(), (long)offer.GetNeedAmount());
        Open<SpecialMarket>(Kind.SpecialMarket).Object.GetComponentsInChildren<SpecialMarketItem>().First().OnClick_Purchase();
        TopWindow.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();
    }

    static void ResearchInGuild(Headless play)
    {
        OpenMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildResearchUserItem>().First().OnClick_Button();
    }

    static void Say(Headless play)
    {
        ChatManager.Instance.SetShow(show: true, -1);
        InputField field = MainMenu.Instance.Cover.GetComponentsInChildren<InputField>().First();
        field.Text = "안녕하세요";
        field.Press(EditKey.Enter);
    }

    static int Matches(Headless play)
    {
        var standing = play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        return standing.totalBattleWin + standing.totalBattleLose;
    }

    /// <summary>The player's own of today: the other members fight, too.</summary>
    static int GuildBattles(Headless play)
    {
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.Step(0.3f);
        play.Request<GuildCurrentBattleInfoClass>(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");    // ends a battle that was left
        var log = play.Request<GuildBattleLogDataClass>(eServerAPIType.GuildBattleLogList,
            new RequestGuildBattleLogClass { guildNo = Guild.guildInfo.guildNo, logType = eBattleLogType.Attack }.ToJson());
        return log.battleLogList!.Count(battle => battle.attacker!.userNo == Data.userData.userSaveData.no && battle.date!.ToDateTime().Date == Util.Now().ToDateTime().Date);
    }
}
