/*
 * Plays one round of a player's chores through the game's managers and windows, driven by a
 * Headless run. DoErrands is the entry: it stores the run, then collects what is free, makes room
 * in the bag, and only after that spends on heroes, gear, artifacts and a guild before handing
 * over to Landlord and Fighter. Progress lives in the game's singletons, so later steps see what
 * earlier ones gained or spent. Steps that use a window open it, click the buttons found in the
 * current message box and close it again, since button lookups depend on which box is current.
 */
using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Somebody who makes use of all that the game offers: takes what is free, equips, raises heroes and gear, fights for tickets.</summary>
sealed class Adept
{
    /// <summary>
    /// MostTouches caps the clicks on one button, so a button that stays payable cannot hold a loop
    /// forever.
    /// </summary>
    const int MostTouches = 200, StageForGuilds = 100, BlessingJewels = 5;

    /// <summary>
    /// Set at the start of DoErrands. Methods that let game time pass through Step rely on it, so
    /// they cannot run before that.
    /// </summary>
    Headless play = null!;

    public Fighter Fighter { get; } = new();

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;
    static InventoryManager Bag => InventoryManager.Instance;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    /// <summary>While they hold their places, nothing can be changed about them.</summary>
    static List<UserCharacterInfo> Guards => Player.IsParticipantIslandNow() ? [] : Player.userCharacterData.GetAllocatedCharacterList(Formation.Island);

    /// <summary>
    /// Asked for anew at each use, which is how the loop in HireHeroes notices that a hero has
    /// joined.
    /// </summary>
    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(-1);

    public void DoErrands(Headless play)
    {
        this.play = play;
        // Nothing is done outside an ordinary stage or while a mission is still open.
        if (Game.GetCurrentGameType() != eGameType.Stage || !MissionManager.Instance.CompletedAllMission())
            return;
        Windows.CloseAll();
        TakeGifts();
        TakeRewards();
        // Comes before the spending steps because Buy declines when the bag has no room for the
        // packs.
        MakeRoom();
        Equip();
        HireHeroes();
        RaiseHeroes();
        ConvertMaterials();
        RaiseGear();
        PlaceArtifacts();
        JoinGuild();
        Landlord.LookAround(play);
        Fighter.FightAll(play);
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
        // ToList settles which offers are usable before the first one is taken.
        foreach (StoreInfo offer in Player.storeData.GetItemList(eStoreType.FreeShop).Where(offer => offer.IsUsableNow()).ToList())
        {
            StoreUI.Instance.Take(offer);
            play.Step(1.2f);
            Windows.CloseAll();
        }
    }

    void TakeRewards()
    {
        Windows.Show(null, Kind.Archivement2);
        foreach (KitButton button in Windows.GetCurrentMessageBoxObject()!.GetBelow<KitButton>().Where(button => button is { Kind: "button price", IsEnabled: true }).ToList())
            button.Button.Click();
        Windows.CloseAll();
    }

    /// <summary>The party first, then whoever guards an island.</summary>
    static void Equip()
    {
        // The better items are looked up when a hero's turn comes, after those before have put
        // theirs on, so the order decides who gets a contested item.
        foreach (UserCharacterInfo hero in Party.Concat(Guards))
            foreach (SelectItemInfo better in Bag.GetEquipAbleItemInfoList(hero))
                hero.PutOn(better.item, better.item.toEquipSlotType);
    }

    void HireHeroes()
    {
        var formation = new Formation();
        formation.Load(Player.userSaveData.teamFormatinoIndex);
        int places = Party.Count;
        // Each pass picks the cheapest hero not yet owned whose job the party lacks and whose
        // price the jewels cover. It ends when the party is full or nobody qualifies.
        while (Party.Count < Formation.Places && Player.userCharacterData.GetAllCharacterList()
            .Where(hero => !hero.purchased && Party.TrueForAll(other => other.GetJob() != hero.GetJob()) && hero.GetAmountForPurchase() <= Data.GetAssetAmount(Jewel))
            .MinBy(hero => hero.GetAmountForPurchase()) is { } next)
        {
            Hire(next);
            // Hire reports no result, so ownership is checked here. Without this exit the same
            // hero would be chosen again and again.
            if (!next.purchased)
                return;
            formation.SetAutoPosition();
            formation.Apply();
        }
        // The stage is started again only if the party has grown.
        if (Party.Count > places)
            Game.StartPrevMaxStage(TeamManagementUI.StagesBack(Game.GetCurrentStage()));
        if (Party.Count == Formation.Places && Player.userCharacterData.GetAllCharacterList().Find(hero => !hero.purchased && hero.GetAmountForPurchase() == 0) is { } free)
            Hire(free);    // islands and raids have room for more
    }

    void Hire(UserCharacterInfo hero)
    {
        Windows.Show(null, Kind.AllHeroList, hero);
        KitButton buy = Windows.GetCurrentMessageBoxObject()!.GetBelow<PriceButton>().First(button => button.Object.IsActive).Button;
        buy.Button.Click();
        // The question appears only in some cases, so it is answered only when it is showing.
        if (Windows.IsShowMessageBox(Kind.NeedAssetQuestion))
            Press("구입");
        play.Step(1f);
        Windows.CloseAll();
    }

    void RaiseHeroes()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
        const int skills = 0, stats = 1;
        ItemInfo dust = ItemData.Instance.GetItem(eItemID.DustOfSoul)!;
        // The least reinforced heroes come first and so draw on the fullest purse.
        foreach (UserCharacterInfo hero in Party.Concat(Guards).OrderBy(hero => hero.reinforceLevel))
        {
            HeroUI.Instance.ShowHeroInfo(hero);
            foreach (eAssetType asset in (ReadOnlySpan<eAssetType>)[RebirthPoint, Gold, Silver, Item])
            {
                HeroInfoUI.Instance.OnChangedTab(0, asset == Item ? stats : skills);
                // A hero may spend a twentieth of the gold or a third of any other asset, worked
                // out afresh from what is left. With 3000 gold the budget is 150: at a steady
                // price of 60, two clicks leave 30 and the third is refused.
                long budget = (asset == Item ? Bag.GetItemCount(dust) : Data.GetAssetAmount(asset)) / (asset == Gold ? 20 : 3);
                // The buttons share one budget, and reversing them lets the last listed spend
                // first.
                foreach (PriceButton button in HeroInfoUI.Instance.Object.GetBelow<PriceButton>().Reverse().ToList())
                    for (int i = 0; i < MostTouches && button is { IsPayable: true } && button.Object.IsActive && button.Asset == asset && button.Price <= budget; i++)
                    {
                        // The price is taken off before the click, because the click may change
                        // it.
                        budget -= button.Price;
                        button.Button.Button.Click();
                    }
            }
            Windows.Show(null, Kind.HeroPromotion, hero);
            if (hero.GetGrade() < 5 && Bag.IsEnoughItem(hero.GetUpgradeEssence(), hero.GetUpgradeEssenceCount()) && Bag.IsEnoughItem(hero.GetUpgradeMaterial(), hero.GetUpgradeMaterialCount())
                && Data.IsEnoughAsset(Gold, hero.GetPromotionAmount()))
                Windows.GetCurrentMessageBoxObject()!.Need<HeroPromotion>().OnClick_Process();
            Windows.CloseAll();
        }
        // Missing materials are bought before the window opens, so that its button can be payable.
        foreach (var cost in HeroLevelPowerUp.GetCost(Player.GetLevelUpPower()))
            Buy(cost);
        Windows.Show(null, Kind.HeroLevelPowerUp);
        PriceButton power = Windows.GetCurrentMessageBoxObject()!.GetBelow<PriceButton>().First();
        if (power.IsPayable)
            power.Button.Button.Click();
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: true);
    }

    static void RaiseGear()
    {
        // Poorest quality first, then lowest level. The order is fixed here and stays the same for
        // all three rounds, even as items improve. OfType passes over empty slots.
        List<ItemInfo> worn = [.. Party.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>()).OrderBy(item => item.itemQuality).ThenBy(item => item.reinforceLevel)];
        for (int round = 0; round < 3; round++)
            foreach (ItemInfo item in worn)
                if (item.CanItemPromotion() && !item.IsMaxItemQuality())
                {
                    // Buy may decline without saying so, and the promotion is tried either way.
                    Buy(Upgrading.PromotionCost(item));
                    Upgrading.Promote(item);
                }
                else
                {
                    foreach (var cost in Reinforcing.Materials(item))
                        Buy(cost);
                    // Jewels go only into items that have reached the highest quality.
                    Reinforcing.Attempt(item, jewels: item.IsMaxItemQuality() ? BlessingJewels : 0);
                }
        Windows.Show(null, Kind.UpgradeLimitReinforceLevel);
        Windows.CloseAll();
    }

    /// <summary>Of what only gear takes that nobody wears any more, something better is made.</summary>
    static void ConvertMaterials()
    {
        // Min needs at least one worn item in the party, so Equip has to come earlier.
        eItemQuality poorest = Party.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>()).Min(item => item.itemQuality);
        // Stops short of the poorest quality still worn, whose materials are kept.
        for (eItemQuality quality = eItemQuality.C; quality < poorest; quality++)
        {
            Windows.Show(null, Kind.ItemConvert, ItemData.Instance.GetItem(eItemID.Essence, quality));
            // Only the last price button of a row is used, and only if it costs at most a quarter
            // of the gold at that moment.
            foreach (ConvertItem row in Windows.GetCurrentMessageBoxObject()!.GetBelow<ConvertItem>().ToList())
                if (row.Object.GetBelow<PriceButton>().Last() is { IsPayable: true } all && all.Price <= Data.GetAssetAmount(Gold) / 4)
                    all.Button.Button.Click();
            Windows.CloseAll();
        }
    }

    /// <summary>While plenty is left.</summary>
    static void Buy((ItemInfo Item, int Count) cost)
    {
        var (material, count) = cost;
        // Rounds the shortfall up to whole packs: needing 25 and holding 7 with packs of 10 gives
        // (18 + 9) / 10 = 2. With enough in the bag the result is zero or negative, which the
        // check on packs below turns away.
        int pack = material.GetAmountForPurchase(), packs = (count - Bag.GetItemCount(material) + pack - 1) / pack;
        eAssetType asset = material.GetNeedAssetForPurchase();
        long price = packs * (long)material.GetPriceForPurchase();
        // All or nothing: the whole shortfall must cost no more than half of the asset and fit in
        // the bag. The items are added in the callback given to Payment.
        if (packs > 0 && material.IsForSale() && price <= Data.GetAssetAmount(asset) / 2 && Bag.HasRoom(material, packs * pack))
            Payment.Buy(caller: null, asset, price, () => Bag.AddItem(material, packs * pack));
    }

    /// <summary>The bag grows; what the forest brings and no recipe needs becomes gold.</summary>
    void MakeRoom()
    {
        // Selling starts only once some stored item can no longer be stacked, and then takes
        // everything except what IsPortion marks.
        if (StorageManager.Instance.GetItemDataList().Exists(item => !item.CanAddToStack()))
            StorageManager.Instance.Sell(StorageManager.Instance.GetItemDataList().FindAll(item => !item.IsPortion()));
        // Ends at ten empty slots or when the jewels fall short, so each pass must really expand
        // the bag.
        while (Bag.GetEmptySlotCount() < 10 && Data.IsEnoughAsset(Jewel, Player.GetAmountForExpandInventorySlot()))
        {
            Bag.DoExpand();
            Press("슬롯 확장");
            Windows.CloseAll();
        }
    }

    void PlaceArtifacts()
    {
        // Until the party is full, the shop is visited only while fewer than three artifacts are
        // placed.
        if (Party.Count == Formation.Places || Player.userArtifactData.GetAllocatedArtifactList().Count < 3)
        {
            Windows.Show(null, Kind.ArtifactShop);
            // Payability is asked again before each click, since an earlier purchase may have used
            // up the means.
            foreach (PriceButton button in Windows.GetCurrentMessageBoxObject()!.GetBelow<PriceButton>().Where(button => button.IsPayable).ToList())
                if (button.IsPayable)
                    button.Button.Button.Click();
            Windows.CloseAll();
        }
        // Takes the first unplaced artifact each time and relies on SetAllocated moving it out of
        // that list.
        while (Player.userArtifactData.GetAllocatedArtifactList().Count < Player.GetArtifactSlotCount() && Player.userArtifactData.GetUnAllocatedArtifactList() is [var artifact, ..])
            artifact.SetAllocated(true);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: true);
        // Clicks until the button is disabled, hidden, no longer captioned as a level-up, or the
        // cap is reached.
        foreach (KitButton button in ArtifactUI.Instance.Object.GetBelow<KitButton>().ToList())
            for (int i = 0; i < MostTouches && button.IsEnabled && button.Object.IsActive && button is { Kind: "button price" } && button.Caption?.Text == Locale.Text("레벨업"); i++)
                button.Button.Click();
        Windows.CloseAll();
    }

    void JoinGuild()
    {
        if (Player.userGuildData.IsJoinedGuild() || !Player.userGuildData.CanJoinOrCreate() || Player.GetClearedRealMaxStageLevel(eStageMode.Forest) < StageForGuilds)
            return;
        Windows.Show(null, Kind.GuildList);
        play.Step(1f);
        // With no enabled button in the list, nothing is pressed and a later round can try again.
        Windows.GetCurrentMessageBoxObject()!.GetBelow<KitButton>().FirstOrDefault(button => button is { Kind: "button price", IsEnabled: true })?.Button.Click();
        play.Step(1f);
        Windows.CloseAll();
    }

    /// <summary>
    /// The caption goes through Locale.Text before comparison, so it must be the untranslated key.
    /// A box must be open, and First throws when no active button matches.
    /// </summary>
    static void Press(string caption) =>
        Windows.GetCurrentMessageBoxObject()!.GetBelow<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Button.Click();
}
