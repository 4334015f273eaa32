using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>A feature of the game in which the player pays, wins or says something.</summary>
/// <param name="Use">Does what a player does to use the feature.</param>
/// <param name="GetTotal">
/// Returns a text that mustn't change when the feature is used, even if the game is killed during that. For example, a match costs a ticket, so the sum of
/// tickets and fought matches stays the same. The text is empty for features that cost nothing.
/// </param>
sealed partial record GameFeature(string Name, Action<Headless> Use, Func<Headless, string> GetTotal)
{
    /// <summary>The prices of a raid in tickets, of reinforced metal in jewels and metal, and of a jewel pack in coins.</summary>
    const int RaidPrice = 2, JewelsPerReinforcedMetal = 15, MetalPerReinforcedMetal = 10, CoinsPerJewelPack = 45;

    /// <summary>The number of items that a mine contains after the supplies were refilled. A mail brings all of them.</summary>
    const int MinedItems = 10;

    public static readonly GameFeature[] All =
    [
        new("match", SearchMatch, game => $"{GetAmount(PvPTicket) + CountMatches(game)} tickets and matches"),
        new("guild battle", SearchGuildBattle, game => $"{CountGuildBattles(game) + Guild.guildInfo.battleTicketCount} tickets and battles"),
        new("island", FightForIsland, _ => ""),
        new("island's boxes", _ => Open<TempStorage>(Kind.IslandTempStorage).OnClick_ClaimAll(), _ => ""),
        new("dungeon", _ => ChooseLevel(FirstDungeon, row: 0), _ => ""),
        new("swept dungeon", _ => ChooseLevel(FirstDungeon, row: 1), _ => $"{GetAmount(DungeonTicket) + CountMails("던전 클리어 보상")} tickets and rewards"),
        new("swept raid", _ => ChooseLevel(FirstRaid, row: 1), _ => $"{GetAmount(DungeonTicket) + RaidPrice * CountMails("레이드 보상")} tickets and rewards"),
        new("basement", _ => Open<WorldMapBasementDungeon>(Kind.WorldMapBasementDungeon).OnClick_BattleStart(), _ => ""),
        new("map dungeon", EnterMapDungeon, _ => ""),
        new("material dungeon", EnterMaterialDungeon, _ => ""),
        new("mine", _ => EmptyMine(), _ => $"{Mine.GetCollectableItemCount() + CountMails("채광 아이템") * MinedItems} mined"),
        new("smithy", _ => ReinforceMetal(), _ => GetTotalOfSmithy()),
        new("store", _ => Buy(eStoreItemID.JewelToGold1), _ => GetTotalOfStore()),
        new("coins", BuyForCoins, game => $"{FullPurse.CountReal(game) + CoinsPerJewelPack * GetOffer(eStoreItemID.CashToJewel1).totalPurchaseCount} coins"),
        new("market", BuyAtMarket, _ => $"{Data.userData.specialMarketData.GetTodaysOffers().Count + Mails.Count} offers and mails"),
        new("mails", _ => Open<MailBox>(Kind.MailBox).OnClick_TakeAll(), _ => $"{GetAmount(Jewel) + GetMailedAmount(Jewel)} jewels"),
        new("three hours' gift", _ => EventGift.Instance.OnClick_Gift(), _ => $"{CountMails("이벤트 선물") + (CanClaimThreeHourlyGift ? 1 : 0)} gifts"),
        new("hour's gift", ClaimHourlyGift, _ => $"{CountMails("선물") + (HourlyGift.Instance.IsGiftReady() ? 1 : 0)} gifts"),
        new("attendance", _ => AttendanceReward.Instance.Claim(_ => { }), game => $"{CountAttendanceRewards(game)} rewards"),
        new("research", _ => StartResearch(), _ => ""),
        new("chat", _ => SendChatMessage(), _ => ""),
        new("rebirth", _ => Open<RebirthConfirm>(Kind.RebirthConfirm).OnClick_Rebirth(), _ => ""),
    ];

    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static List<MailInfo> Mails => Data.userData.mailData.mailList;
    static WindowManager Windows => WindowManager.Instance;
    static DungeonInfo FirstDungeon => Data.userData.dungeonData.GetDungeonList()[0];
    static DungeonInfo FirstRaid => Data.userData.dungeonData.GetRaidList()[0];
    static IceKingdomMineInfo Mine => Data.userData.iceKingdomMineData.GetMine(1);

    static bool CanClaimThreeHourlyGift
    {
        get
        {
            const int secondsBetweenGifts = 3 * 3600;
            return Util.GetDiffSec(Util.Now(), EventGift.Instance.GetGiftInfo().lastGetDate) >= secondsBetweenGifts;
        }
    }

    public static GameFeature Get(string name) => All.Single(feature => feature.Name == name);

    /// <summary>Gives the player enough tickets, jewels and materials to use every feature, and removes all mails.</summary>
    public static void RefillSupplies()
    {
        const int clearedDungeonLevel = 40;
        const int stageOfRaids = 1000;
        const int neededOre = 40;
        SetAmount(Jewel, 5000);
        SetAmount(PvPTicket, 20);
        SetAmount(DungeonTicket, 20);
        UserSaveData save = Data.userData.userSaveData;
        save.settingNickname = true;
        save.realMaxStageLevel = Math.Max(save.realMaxStageLevel, stageOfRaids);
        FirstRaid.maxClearLevel = clearedDungeonLevel;
        FirstDungeon.maxClearLevel = clearedDungeonLevel;
        Mails.Clear();

        InventoryManager bag = InventoryManager.Instance;
        foreach (ItemInfo item in bag.GetItems().Where(item => item.itemID is eItemID.ReinforcedMetal or eItemID.Metal).ToArray())
            bag.RemoveItem(item);
        ItemInfo metal = ItemData.Instance.GetItem(eItemID.Metal, eItemQuality.S)!;
        metal.count = MetalPerReinforcedMetal;
        bag.AddNewItem(metal);
        if (StorageManager.Instance.GetItemCount(ItemData.Instance.GetItem(eItemID.Ore1)!) < neededOre)
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.Ore1), neededOre);
        bool canUseReinforcedMetal = GoodsRequirement.GetText(eAssetType.Item, eItemID.ReinforcedMetal) is null;
        if (!canUseReinforcedMetal)
        {
            ItemInfo sword = ItemData.Instance.GetItem(eItemID.Sword, eItemQuality.S)!;
            sword.reinforceLevel = 30;
            bag.AddNewItem(sword);
        }
        // In ten hours the mine finds ten items.
        Mine.lastGetDate = Util.GetAddTime(-10 * 3600 - 60);
    }

    static void SetAmount(eAssetType asset, long amount) => Data.UpdateAsset(asset, amount - Data.GetAssetAmount(asset));

    static long GetAmount(eAssetType asset) => Data.GetAssetAmount(asset);

    static int CountItems(eItemID item) => InventoryManager.Instance.GetItemCount(item);

    static StoreInfo GetOffer(eStoreItemID offer) => Data.userData.storeData.FindOffer(offer)!;

    static int CountMails(string title) => Mails.Count(mail => mail.title == title);

    static long GetMailedAmount(eAssetType asset) =>
        Mails.SelectMany(mail => mail.assetList).Where(reward => reward.assetType == asset).Sum(reward => reward.amount);

    static string GetTotalOfSmithy()
    {
        int reinforcedMetal = CountItems(eItemID.ReinforcedMetal);
        long jewels = GetAmount(Jewel) + JewelsPerReinforcedMetal * reinforcedMetal;
        int metal = CountItems(eItemID.Metal) + MetalPerReinforcedMetal * reinforcedMetal;
        return $"{jewels} jewels, {metal} metal";
    }

    static string GetTotalOfStore()
    {
        StoreInfo offer = GetOffer(eStoreItemID.JewelToGold1);
        long paidJewels = (long)offer.GetPriceAmount() * offer.totalPurchaseCount;
        return $"{GetAmount(Jewel) + paidJewels} jewels";
    }

    static int CountMatches(Headless game)
    {
        var results = game.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        return results.totalBattleWin + results.totalBattleLose;
    }

    /// <summary>Counts the player's own guild battles of today. The other members of the guild fight, too.</summary>
    static int CountGuildBattles(Headless game)
    {
        Guild.RequestGuildInfo(needToForceUpdate: true);
        game.Step(0.3f);
        // With this request, the server counts a battle as lost if the game was killed during it.
        game.Request<GuildCurrentBattleInfoClass>(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");
        var logRequest = new RequestGuildBattleLogClass { guildNo = Guild.guildInfo.guildNo, logType = eBattleLogType.Attack };
        var log = game.Request<GuildBattleLogDataClass>(eServerAPIType.GuildBattleLogList, logRequest.ToJson());
        DateTime today = Util.Now().ToDateTime().Date;
        return log.battleLogList!.Count(battle => battle.attacker!.userNo == Data.userData.userSaveData.no && battle.date!.ToDateTime().Date == today);
    }

    /// <summary>Counts the rewards for attendance: those in the mails, and the one that the player can claim now.</summary>
    static int CountAttendanceRewards(Headless game)
    {
        int mailedRewards = Mails.Count(mail => mail.title!.Contains("출석", StringComparison.Ordinal));
        // The game only requests this by itself after the party has won a battle.
        AttendanceReward.Instance.CheckAttendance();
        game.Step(0.3f);
        return mailedRewards + (AttendanceReward.Instance.CanGet ? 1 : 0);
    }
}
