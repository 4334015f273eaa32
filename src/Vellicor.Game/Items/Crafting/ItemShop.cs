using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>The shop for materials. It has a tab for each quality.</summary>
public sealed class ItemShop : Component, iShow<ItemInfo?>, iShow<ItemInfo, int, int>, iTabControl
{
    /// <summary>The materials that the shop sells in all qualities.</summary>
    static readonly eItemID[] basicMaterials = [Essence, Metal, Fabric, eItemID.Panel, Powder];

    /// <summary>Materials of quality A that are only sold on the first main server.</summary>
    static readonly eItemID[] materialsOfFirstServer = [MagicPowder, SmudgedCrystal, IceCrystal];

    /// <summary>Materials of quality S that are only sold on servers with the newer content.</summary>
    static readonly eItemID[] materialsOfNewContent = [DemonCrystal, AncientParchment, PurifiedCrystal, BrilliantIceCrystal];

    TabControl tabs = null!;    // assigned by Build
    ListPanel list = null!;

    /// <summary>The material for which the player has opened the shop. Its row is highlighted.</summary>
    ItemInfo? requestedItem;

    /// <summary>How much of this material the player needs in all, or 0 if he needs no certain amount.</summary>
    int neededCount;

    /// <summary>The reinforce level up to which this amount suffices on average, or 0 if it is only for a single attempt.</summary>
    int levelToReach;

    /// <summary>A material of which the bag contains too little.</summary>
    /// <param name="Count">The number of pieces that the bag lacks.</param>
    /// <param name="Packs">The number of packs that the player has to buy to get these pieces. 0 if his mails contain enough of them.</param>
    readonly record struct MissingMaterial(ItemInfo Item, int Count, int Packs)
    {
        /// <summary>The price of the packs in a currency. 0 if the shop sells the material for another currency.</summary>
        public long GetPrice(eAssetType asset)
        {
            bool isSoldForAsset = Item.GetNeedAssetForPurchase() == asset;
            return isSoldForAsset ? (long)Packs * Item.GetPriceForPurchase() : 0;
        }

        /// <summary>
        /// The pieces for which the bag needs room. These are all pieces of the packs that the player buys, even if he needs fewer. If he needs more, he takes
        /// the others out of his mails, and they need room, too.
        /// </summary>
        public AssetInfoClass GetNewItemsForBag()
        {
            int countInPacks = Packs * Item.GetAmountForPurchase();
            bool isRestInMails = countInPacks < Count;
            int newCount = isRestInMails ? Count : countInPacks;
            return Reward.Item(Item.itemID, Item.itemQuality, newCount);
        }
    }

    [Window(eWindowType.ItemShop)]
    public static SceneObject Build() => Kit.Window<ItemShop>("재료 상점", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), Util.QualityNames);
        window.list = body.List(640f, ItemShopRow.Pitch);
        window.tabs.Init(window, tabControlIndex: 0);
    }, WindowSize.Tall);

    /// <summary>Whether the shop sells a material. This differs between the main servers.</summary>
    public static bool Sells(ItemInfo item) => GetItemsOfQuality(item.itemQuality).Contains(item.itemID);

    /// <summary>
    /// Whether the player can have all these materials at once: those that the bag lacks must be in his mails, or in the shop at a price within the budget. The
    /// bag must have room for them, if necessary after dismantling.
    /// </summary>
    /// <param name="goldToKeep">Gold that has to be left in the budget after buying the materials.</param>
    public static bool CanObtainAll((ItemInfo Item, int Count)[] neededMaterials, Budget budget, long goldToKeep = 0)
    {
        List<MissingMaterial> missingMaterials = FindMissingMaterials(neededMaterials);
        bool isAnyUnavailable = missingMaterials.Exists(missing => missing.Packs > 0 && !Sells(missing.Item));
        if (isAnyUnavailable)
            return false;

        long jewelPrice = missingMaterials.Sum(missing => missing.GetPrice(eAssetType.Jewel));
        long goldPrice = missingMaterials.Sum(missing => missing.GetPrice(eAssetType.Gold));
        bool isAffordable = jewelPrice <= budget.Jewels && goldPrice + goldToKeep <= budget.Gold;
        if (!isAffordable)
            return false;

        InventoryManager bag = InventoryManager.Instance;
        List<AssetInfoClass> newItems = missingMaterials.ConvertAll(missing => missing.GetNewItemsForBag());
        if (bag.HasRoom(newItems, freedSlots: 0))
            return true;

        List<ItemInfo> itemsOfferedForDismantling = bag.GetItemsChosenByFilter();
        int slotsFreedByDismantling = itemsOfferedForDismantling.Count(item => !MayBeNeededForSynthesis(item));
        return bag.HasRoom(newItems, slotsFreedByDismantling);
    }

    /// <summary>Whether a synthesis may need the item, so that it shouldn't be dismantled. A synthesis uses up reinforced items.</summary>
    static bool MayBeNeededForSynthesis(ItemInfo item) => item.reinforceLevel > 0;

    /// <summary>
    /// The materials of which the bag contains too little. If a material occurs several times among the needed ones, its counts are added up.
    /// </summary>
    static List<MissingMaterial> FindMissingMaterials((ItemInfo Item, int Count)[] neededMaterials)
    {
        InventoryManager bag = InventoryManager.Instance;
        List<MissingMaterial> missingMaterials = [];
        foreach (var sameMaterials in neededMaterials.GroupBy(needed => (needed.Item.itemID, needed.Item.itemQuality)))
        {
            ItemInfo item = sameMaterials.First().Item;
            int totalCount = sameMaterials.Sum(needed => needed.Count);
            if (bag.IsEnoughItem(item, totalCount))
                continue;

            int countMissingInBag = totalCount - bag.GetItemCount(item);
            missingMaterials.Add(new MissingMaterial(item, countMissingInBag, GetPacksToBuy(item, totalCount)));
        }
        return missingMaterials;
    }

    /// <summary>How many packs the player has to buy to own a certain count. 0 if bag and mails contain enough.</summary>
    static int GetPacksToBuy(ItemInfo item, int neededCount)
    {
        int packSize = item.GetAmountForPurchase();
        int ownedCount = InventoryManager.Instance.GetItemCount(item) + DataManager.Instance.userData.mailData.CountInMails(item);
        int missingCount = Math.Max(0, neededCount - ownedCount);
        return Util.DivideRoundingUp(missingCount, packSize);
    }

    /// <param name="item">The material that the player wants to buy. Null if he only wants to see the shop.</param>
    public void Show(ItemInfo? item) => Open(item, count: 0, levelToReach: 0);

    /// <param name="count">How much of the material the player needs in all. The shop offers what is missing as a single purchase.</param>
    /// <param name="levelToReach">The reinforce level up to which this amount suffices on average, or 0 if it is only for a single attempt.</param>
    public void Show(ItemInfo item, int count, int levelToReach) => Open(item, count, levelToReach);

    void Open(ItemInfo? item, int count, int levelToReach)
    {
        requestedItem = item;
        neededCount = count;
        this.levelToReach = levelToReach;
        eItemQuality quality = item?.itemQuality ?? eItemQuality.C;
        tabs.OpenTab((int)quality);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        list.Clear();
        if (tabIndex < 0)
            return;

        ItemShopRow? requestedRow = null;
        var quality = (eItemQuality)tabIndex;
        foreach (ItemInfo material in CreateMaterials(quality))
        {
            bool isRequested = requestedItem?.itemID == material.itemID && requestedItem.itemQuality == quality;
            int missingPacks = isRequested ? GetPacksToBuy(material, neededCount) : 0;
            ItemShopRow row = ItemShopRow.Build(list.Content, list.RowWidth, material, isRequested, missingPacks, levelToReach);
            if (isRequested)
                requestedRow = row;
        }

        list.Reposition();
        if (requestedRow is not null)
            list.ScrollTo(requestedRow.Object);
    }

    /// <summary>Creates a piece of each material that the shop sells in a quality.</summary>
    static IEnumerable<ItemInfo> CreateMaterials(eItemQuality quality)
    {
        foreach (eItemID id in GetItemsOfQuality(quality))
        {
            ItemInfo? newMaterial = ItemData.Instance.GetItem(id);
            if (newMaterial is null)
                continue;

            newMaterial.itemQuality = quality;
            yield return newMaterial;
        }
    }

    static IEnumerable<eItemID> GetItemsOfQuality(eItemQuality quality) => quality switch
    {
        eItemQuality.C => [.. basicMaterials, SynthesisMaterial, PromotionStone],
        eItemQuality.B => [.. basicMaterials, SynthesisMaterial, PromotionStone, StrangeEgg, DragonTeeth, EvilEssence],
        eItemQuality.A =>
        [
            .. basicMaterials, JewelPiece, SynthesisMaterial, PromotionStone, MagicFlower, DragonWing, BlackBlood, BlessingJewel, OblivionBead,
            .. DataManager.IsFirstMainServer ? materialsOfFirstServer : [],
        ],
        _ =>
        [
            .. basicMaterials, JewelPiece, ReinforcedMetal, ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece,
            DragonHeart, AncientStone, SpritDead, MagicFish, DragonsEye, GhostBead,
            .. DataManager.CanOpenNewContent() ? materialsOfNewContent : [],
        ],
    };
}
