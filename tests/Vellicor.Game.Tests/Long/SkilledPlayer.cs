using Vellicor.Testing;
using static Vellicor.Game.eArtifactType;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Somebody who makes use of all that the game offers: takes what is free, equips, raises heroes and gear, fights for tickets.</summary>
sealed class SkilledPlayer
{
    const int MostTouches = 200, StageForGuilds = 100, RoomToPlay = 10;

    /// <summary>There are places for about half of them.</summary>
    static readonly eArtifactType[] byWorth =
    [
        eArtifactType.StageJump, HerosBook, MagicTimer, PiggyBank, AncientScroll, AncientSword, AncientStaff, ReviveBook,
        SilverDrop, AncientBow, RuneScroll, GoldenFishingNeedle, MagesHand, WorldMapDungeonTimer,
    ];

    Headless play = null!;

    public BattleStrategy Battles { get; } = new();

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    /// <summary>While they hold their places, nothing can be changed about them.</summary>
    static List<UserCharacterInfo> Guards => Player.IsParticipantIslandNow() ? [] : Player.userCharacterData.GetAllocatedCharacterList(Formation.Island);

    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    public void UseAllFeatures(Headless play)
    {
        this.play = play;
        if (Game.GetCurrentGameType() != eGameType.Stage || !MissionManager.Instance.CompletedAllMission())
            return;
        Windows.CloseAll();
        TakeGifts();
        TakeRewards();
        HireHeroes();
        EquipmentStrategy.EquipBestItems(Party.Concat(Guards));
        EquipmentStrategy.EquipBestRunes();
        EquipmentStrategy.DismantlePoorItems(Party);
        MakeRoom();
        DoDailyQuest();
        TendArtifacts();
        ShoppingStrategy.BuyAtMarket(play);
        TrainingStrategy.Train([.. Party, .. Guards]);
        EquipmentStrategy.ConvertMaterials(Party);
        EquipmentStrategy.ImproveItems(play, Party);
        ShoppingStrategy.BuyBoosters(play);
        JoinGuild();
        WorldMapStrategy.CollectYield(play);
        Battles.FightAllBattles(play);
        Windows.CloseAll();
    }

    void TakeGifts()
    {
        if (AttendanceReward.Instance.CanGet)
            AttendanceReward.Instance.Claim(_ => { });
        EventGift.Instance.OnClick_Gift();
        RandomADManager.Instance.OnClick_ShowAD();
        play.Step(1f);
        Windows.CloseAll();
        StoreUI.Open(eStoreType.FreeShop);
        foreach (StoreInfo offer in Player.storeData.GetItemList(eStoreType.FreeShop).Where(offer => offer.IsUsableNow()).ToList())
        {
            StoreUI.Instance.BuyOrUse(offer);
            play.Step(1.2f);
            Windows.CloseAll();
        }
    }

    static void TakeRewards()
    {
        SceneObject window = Open(Kind.Archivement2);
        for (int i = 0; i < MostTouches && window.GetComponentsInChildren<KitButton>().FirstOrDefault(IsReward) is { } reward; i++)
            reward.Button.Click();
        Windows.CloseAll();
    }

    /// <summary>Also on the tab that isn't shown.</summary>
    static bool IsReward(KitButton button) => button is { Kind: "button price", IsEnabled: true } && button.Object.ActiveSelf;

    /// <summary>What takes no more than some touches is done at once; fights and rebirths count when they come.</summary>
    static void DoDailyQuest()
    {
        DailyQuestInfo quest = Player.dailyQuestData.dailyQuestInfo;
        while (!quest.IsCompleted())
        {
            while (!quest.CanGetReward())
                if (!(quest.GetDailyQuestID() switch
                {
                    eDailyQuestID.UpgradeHeroLevel => TrainingStrategy.BuyHeroLevels(),
                    eDailyQuestID.UpgradeArtifact => RaiseArtifact(),
                    eDailyQuestID.CreatePotion => WorldMapStrategy.BrewPotion(),
                    _ => false,
                }))
                    return;
            TakeRewards();
        }
    }

    void HireHeroes()
    {
        var formation = new Formation();
        formation.Load(Player.userSaveData.teamFormatinoIndex);
        int places = Party.Count;
        while (Party.Count < Formation.PositionCount && Player.userCharacterData.GetAllCharacterList()
            .Where(hero => !hero.purchased && Party.TrueForAll(other => other.GetJob() != hero.GetJob())
            && hero.GetAmountForPurchase() <= Data.GetAssetAmount(Jewel))
            .MinBy(hero => hero.GetAmountForPurchase()) is { } next)
        {
            Hire(next);
            if (!next.purchased)
                return;
            formation.SetAutoPosition();
            formation.Apply();
        }
        if (Party.Count > places)
            Game.StartPrevMaxStage(TeamManagementUI.GetStagesBack(Game.GetCurrentStage()));
        if (Party.Count == Formation.PositionCount
            && Player.userCharacterData.GetAllCharacterList().Find(hero => !hero.purchased && hero.GetAmountForPurchase() == 0) is { } free)
            Hire(free);    // islands and raids have room for more
    }

    void Hire(UserCharacterInfo hero)
    {
        TryPay(Open(Kind.AllHeroList, hero).GetComponentsInChildren<PriceButton>().First(button => button.Object.IsActive));
        if (Windows.IsShowMessageBox(Kind.NeedAssetQuestion))
            ClickButton("구입");
        play.Step(1f);
        Windows.CloseAll();
    }

    /// <summary>The bag grows; what the forest brings and no recipe needs becomes gold.</summary>
    void MakeRoom()
    {
        if (StorageManager.Instance.GetItemDataList().Exists(item => !item.CanAddToStack()))
            StorageManager.Instance.Sell(StorageManager.Instance.GetItemDataList().FindAll(item => !item.IsPortion()));
        while (Bag.GetEmptySlotCount() < RoomToPlay && ShoppingStrategy.CanAfford(Jewel, Player.GetAmountForExpandInventorySlot(), isNeeded: true))
        {
            Bag.DoExpand();
            ClickButton("슬롯 확장");
            Windows.CloseAll();
        }
    }

    /// <summary>Buys what can be spared for, gives the places to what is worth most, and raises that.</summary>
    void TendArtifacts()
    {
        List<PriceButton> prices = [.. Open(Kind.ArtifactShop).GetComponentsInChildren<PriceButton>()];
        foreach (var (artifact, price) in Player.userArtifactData.GetUnPurchasedArtifactList().Zip(prices))
            if (ShoppingStrategy.ShouldBuy(artifact) && TryPay(price))
                play.Step(1.1f);
        Windows.CloseAll();
        List<UserArtifactInfo> owned = [.. Player.userArtifactData.GetAllocatedArtifactList(), .. Player.userArtifactData.GetUnAllocatedArtifactList()];
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: true);
        bool lacksPlace = owned.Count > Player.GetArtifactSlotCount();
        if (lacksPlace && ShoppingStrategy.CanAfford(Jewel, Player.GetAmountForExpandArtifactSlot()) && TryPay(ArtifactUI.Instance.Object.GetComponentsInChildren<PriceButton>().First()))
            ClickButton("슬롯 확장");
        foreach (var (place, artifact) in owned.OrderBy(artifact => Array.IndexOf(byWorth, artifact.artifactType)).Index())
            artifact.SetAllocated(place < Player.GetArtifactSlotCount());
        for (int i = 0; i < MostTouches && RaiseArtifact(); i++)
        {
        }
    }

    /// <summary>By a level.</summary>
    static bool RaiseArtifact()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: true);
        KitButton? button = ArtifactUI.Instance.Object.GetComponentsInChildren<KitButton>()
            .FirstOrDefault(button => button is { IsEnabled: true, Kind: "button price" } && button.Object.IsActive && button.Caption?.Text == Locale.Text("레벨업"));
        button?.Button.Click();
        return button is not null;
    }

    void JoinGuild()
    {
        if (Player.userGuildData.IsJoinedGuild() || !Player.userGuildData.CanJoinOrCreate()
            || Player.GetClearedRealMaxStageLevel(eStageMode.Forest) < StageForGuilds)
            return;
        Open(Kind.GuildList);
        play.Step(1f);
        TopWindow.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button is { Kind: "button price", IsEnabled: true })?.Button.Click();
        play.Step(1f);
        Windows.CloseAll();
    }
}
