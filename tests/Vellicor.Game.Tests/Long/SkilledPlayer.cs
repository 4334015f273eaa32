using static Vellicor.Game.eArtifactType;
using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// A simulated player who uses all features of the game: claims everything that is free, improves heroes, equipment and artifacts, and spends all tickets.
/// </summary>
sealed class SkilledPlayer
{
    /// <summary>The highest number of repeated clicks. Without a limit, a button that never stops working would be clicked for ever.</summary>
    const int MaxClicks = 200;

    /// <summary>The cleared stage from which on the player wants to be in a guild.</summary>
    const int StageForGuild = 100;

    /// <summary>The number of empty slots that the bag needs for what the next battles bring.</summary>
    const int NeededEmptySlots = 10;

    /// <summary>Seconds after which the game accepts the next purchase.</summary>
    const float PurchaseInterval = 1.2f;

    /// <summary>All artifacts worth using, the most useful first. There are slots for about half of them.</summary>
    static readonly eArtifactType[] artifactsByValue =
    [
        eArtifactType.StageJump, HerosBook, MagicTimer, PiggyBank, AncientScroll, AncientSword, AncientStaff, ReviveBook,
        SilverDrop, AncientBow, RuneScroll, GoldenFishingNeedle, MagesHand, WorldMapDungeonTimer,
    ];

    Headless game = null!;

    public BattleStrategy Battles { get; } = new();

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static WindowManager Windows => WindowManager.Instance;

    /// <summary>The heroes who will defend the player's island. The list is empty while the player takes part in a season: then these heroes can't be changed.</summary>
    static List<Hero> IslandTeam =>
        Player.IsParticipantIslandNow() ? [] : Player.heroData.GetAllocatedHeroList(Formation.Island);

    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    /// <summary>Uses every feature once. Nothing happens during a battle or before the beginner's missions are completed.</summary>
    public void UseAllFeatures(Headless game)
    {
        this.game = game;
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Stage || !MissionManager.Instance.AreAllMissionsDone())
            return;
        CloseWindows();
        ClaimGifts();
        ClaimQuestRewards();
        HireHeroes();
        EquipmentStrategy.EquipBestItems(Party.Concat(IslandTeam));
        EquipmentStrategy.EquipBestRunes();
        EquipmentStrategy.DismantlePoorItems(Party);
        MakeRoomInBag();
        CompleteDailyQuests();
        ImproveArtifacts();
        ShoppingStrategy.BuyAtMarket(game);
        TrainingStrategy.Train([.. Party, .. IslandTeam]);
        EquipmentStrategy.ConvertMaterials(Party);
        EquipmentStrategy.ImproveItems(game, Party);
        ShoppingStrategy.BuyBoosters(game);
        JoinGuild();
        WorldMapStrategy.CollectYield(game);
        Battles.FightAllBattles(game);
        CloseWindows();
    }

    void ClaimGifts()
    {
        if (AttendanceReward.Instance.CanGet)
            AttendanceReward.Instance.Claim(_ => { });
        EventGift.Instance.OnClick_Gift();
        HourlyGift.Instance.OnClick_Gift();
        game.Step(1f);
        CloseWindows();

        StoreUI.Open(eStoreType.FreeShop);
        foreach (StoreInfo offer in Player.storeData.GetOffers(eStoreType.FreeShop).Where(offer => offer.IsUsableNow()).ToList())
        {
            StoreUI.Instance.BuyOrUse(offer);
            game.Step(PurchaseInterval);
            CloseWindows();
        }
    }

    static void ClaimQuestRewards()
    {
        SceneObject window = Open(Kind.AchievementWindow);
        for (int i = 0; i < MaxClicks; i++)
        {
            KitButton? claimButton = window.GetComponentsInChildren<KitButton>().FirstOrDefault(IsClaimButton);
            if (claimButton is null)
                break;
            claimButton.Button.Click();
        }
        CloseWindows();
    }

    /// <summary>Whether a button claims a reward that is ready. Buttons on the tab that isn't shown count, too.</summary>
    static bool IsClaimButton(KitButton button) => button is { BackgroundName: "button price", IsEnabled: true } && button.Object.ActiveSelf;

    /// <summary>Completes the daily quests that only take some clicks. The others ask for battles and rebirths, which happen anyway.</summary>
    static void CompleteDailyQuests()
    {
        DailyQuestInfo quest = Player.dailyQuestData.dailyQuestInfo;
        while (!quest.IsCompleted())
        {
            while (!quest.CanGetReward())
            {
                if (!MakeStepOfDailyQuest(quest.GetDailyQuestID()))
                    return;
            }
            ClaimQuestRewards();
        }
    }

    /// <returns>Whether the step was possible.</returns>
    static bool MakeStepOfDailyQuest(eDailyQuestID quest) => quest switch
    {
        eDailyQuestID.UpgradeHeroLevel => TrainingStrategy.BuyHeroLevels(),
        eDailyQuestID.UpgradeArtifact => RaiseArtifactLevel(),
        eDailyQuestID.CreatePotion => WorldMapStrategy.BrewPotion(),
        _ => false,
    };

    /// <summary>Hires heroes until the party is complete, always the cheapest one whose job the party lacks. After that, hires a hero who costs nothing.</summary>
    void HireHeroes()
    {
        var formation = new Formation();
        formation.Load(Player.userSaveData.teamFormatinoIndex);
        int previousPartySize = Party.Count;
        while (Party.Count < Formation.PositionCount && FindHeroToHire() is { } hero)
        {
            Hire(hero);
            if (!hero.purchased)
                return;
            formation.PlaceStrongestHeroes();
            formation.Apply();
        }
        if (Party.Count > previousPartySize)
            GameManager.Instance.StartBelowHighestStage(TeamManagementUI.GetStagesBelowHighest(GameManager.Instance.GetCurrentStage()));

        if (Party.Count < Formation.PositionCount)
            return;
        // More heroes than the party needs can fight on islands and in raids.
        Hero? freeHero = Player.heroData.GetAllHeroList().Find(hero => !hero.purchased && hero.GetPurchasePrice() == 0);
        if (freeHero is not null)
            Hire(freeHero);
    }

    static Hero? FindHeroToHire()
    {
        return Player.heroData.GetAllHeroList()
            .Where(hero => !hero.purchased && IsJobMissing(hero) && hero.GetPurchasePrice() <= Data.GetAssetAmount(Jewel))
            .MinBy(hero => hero.GetPurchasePrice());

        static bool IsJobMissing(Hero hero) => Party.TrueForAll(member => member.GetJob() != hero.GetJob());
    }

    void Hire(Hero hero)
    {
        TryPay(Open(Kind.HeroCatalogue, hero).GetComponentsInChildren<PriceButton>().First(button => button.Object.IsActive));
        if (Windows.IsTopWindow(Kind.NeedAssetQuestion))
            ClickButton(Captions.Buy);
        game.Step(1f);
        CloseWindows();
    }

    /// <summary>Sells the stored materials when a stack is full, and buys slots for the bag.</summary>
    void MakeRoomInBag()
    {
        StorageManager storage = StorageManager.Instance;
        if (storage.GetItems().Exists(item => !item.CanAddToStack()))
            storage.Sell(storage.GetItems().FindAll(item => !item.IsPotion()));

        while (Bag.GetEmptySlotCount() < NeededEmptySlots
            && ShoppingStrategy.CanAfford(Jewel, Player.GetAmountForExpandInventorySlot(), isNeeded: true))
        {
            Bag.AskToExpand();
            ClickButton(Captions.AddSlots);
            CloseWindows();
        }
    }

    /// <summary>Buys artifacts and a slot for them, uses the most valuable ones, and raises their levels.</summary>
    void ImproveArtifacts()
    {
        List<PriceButton> buyButtons = [.. Open(Kind.ArtifactShop).GetComponentsInChildren<PriceButton>()];
        foreach (var (artifact, button) in Player.userArtifactData.GetUnPurchasedArtifactList().Zip(buyButtons))
        {
            if (ShoppingStrategy.ShouldBuy(artifact) && TryPay(button))
                game.Step(1.1f);
        }
        CloseWindows();

        List<UserArtifactInfo> ownedArtifacts =
            [.. Player.userArtifactData.GetAllocatedArtifactList(), .. Player.userArtifactData.GetUnAllocatedArtifactList()];
        MainMenu.Instance.ShowMenu(eMainMenu.Artifact, reload: true);
        if (ownedArtifacts.Count > Player.GetArtifactSlotCount())
            BuyArtifactSlot();
        IEnumerable<UserArtifactInfo> sortedArtifacts = ownedArtifacts.OrderBy(artifact => Array.IndexOf(artifactsByValue, artifact.artifactType));
        foreach (var (rank, artifact) in sortedArtifacts.Index())
            artifact.SetAllocated(rank < Player.GetArtifactSlotCount());

        for (int i = 0; i < MaxClicks && RaiseArtifactLevel(); i++)
        {
        }
    }

    static void BuyArtifactSlot()
    {
        if (!ShoppingStrategy.CanAfford(Jewel, Player.GetAmountForExpandArtifactSlot()))
            return;
        if (TryPay(ArtifactUI.Instance.Object.GetComponentsInChildren<PriceButton>().First()))
            ClickButton(Captions.AddSlots);
    }

    /// <summary>Raises the level of the first artifact for which the player has enough.</summary>
    /// <returns>Whether there was such an artifact.</returns>
    static bool RaiseArtifactLevel()
    {
        MainMenu.Instance.ShowMenu(eMainMenu.Artifact, reload: true);
        KitButton? levelButton = ArtifactUI.Instance.Object.GetComponentsInChildren<KitButton>().FirstOrDefault(IsLevelButton);
        levelButton?.Button.Click();
        return levelButton is not null;

        static bool IsLevelButton(KitButton button) =>
            button is { IsEnabled: true, BackgroundName: "button price", Object.IsActive: true } && button.HasCaption(Captions.LevelUp);
    }

    /// <summary>Joins the first guild that takes new members, if the player isn't in a guild yet.</summary>
    void JoinGuild()
    {
        UserGuildData guild = Player.userGuildData;
        if (guild.IsJoinedGuild() || !guild.CanJoinOrCreate() || Player.GetHighestStageEver(eStageMode.Forest) < StageForGuild)
            return;
        Open(Kind.GuildList);
        game.Step(1f);
        KitButton? joinButton = TopWindow.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button is { BackgroundName: "button price", IsEnabled: true });
        joinButton?.Button.Click();
        game.Step(1f);
        CloseWindows();
    }
}
