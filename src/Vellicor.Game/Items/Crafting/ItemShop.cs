using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>Sells materials by grade.</summary>
public sealed class ItemShop : Component, iShow<ItemInfo?>, iShow<ItemInfo, int>, iTabControl
{
    static readonly eItemID[] basic = [Essence, Metal, Fabric, eItemID.Panel, Powder];

    TabControl tabs = null!;    // bound by Build
    ListPanel list = null!;
    ItemInfo? selectedItem;
    int neededCount;

    [Window(eMessageBoxType.ItemShop)]
    public static SceneObject Build() => Kit.Window<ItemShop>("재료 상점", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), Util.QualityNames);
        window.list = body.List(640f, ItemShopItem.Pitch);
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    /// <summary>What is offered differs between the main servers.</summary>
    public static bool Sells(ItemInfo item) => GetItemsOfGrade(item.itemQuality).Contains(item.itemID);

    /// <summary>The player has enough of all that a deed takes, or the budget pays for the rest, and it finds room, perhaps once the bag is cleared.</summary>
    /// <param name="gold">The price of the deed itself.</param>
    public static bool CanObtainAll((ItemInfo Item, int Count)[] needs, Budget budget, long gold = 0)
    {
        InventoryManager bag = InventoryManager.Instance;
        (ItemInfo Item, int Count, int Packs)[] missing =    // some of it may wait in mails
            [.. from need in needs
                group need by (need.Item.itemID, need.Item.itemQuality) into all
                let item = all.First().Item
                let count = all.Sum(need => need.Count)
                where !bag.IsEnoughItem(item, count)
                select (item, count - bag.GetItemCount(item), Math.Max(0, GetMissingPacks(item, count)))];
        return Array.TrueForAll(missing, rest => rest.Packs == 0 || Sells(rest.Item)) && GetPrice(eAssetType.Jewel) <= budget.Jewels && GetPrice(eAssetType.Gold) + gold <= budget.Gold
            && (HasRoom(freed: 0) || HasRoom(bag.GetSellItemList().Count(item => item.reinforceLevel == 0)));    // a reinforced one may be fused by the deed

        bool HasRoom(int freed) =>
            bag.HasRoom(missing.Select(rest => Reward.Item(rest.Item.itemID, rest.Item.itemQuality, Math.Max(rest.Count, rest.Packs * rest.Item.GetAmountForPurchase()))), freed);
        long GetPrice(eAssetType asset) => missing.Where(rest => rest.Item.GetNeedAssetForPurchase() == asset).Sum(rest => (long)rest.Packs * rest.Item.GetPriceForPurchase());
    }

    /// <summary>None or less: there is enough, in the bag or in mails.</summary>
    static int GetMissingPacks(ItemInfo item, int count)
    {
        int pack = item.GetAmountForPurchase();
        return (count - InventoryManager.Instance.GetItemCount(item) - DataManager.Instance.userData.mailData.CountInMails(item) + pack - 1) / pack;
    }

    /// <param name="item">What the player came for; null for a look round.</param>
    public void Show(ItemInfo? item) => Open(item, count: 0);

    /// <param name="count">A deed takes so much of it: what is missing is offered as one purchase.</param>
    public void Show(ItemInfo item, int count) => Open(item, count);

    void Open(ItemInfo? item, int count)
    {
        (selectedItem, neededCount) = (item, count);
        tabs.SetActiveTab((int)(item?.itemQuality ?? 0), setActive: true, fireChangedTabEvent: true);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        list.Clear();
        if (tabIndex < 0)
            return;
        ItemShopItem? wanted = null;
        var quality = (eItemQuality)tabIndex;
        foreach (eItemID id in GetItemsOfGrade(quality))
            if (ItemData.Instance.GetItem(id) is { } item)
            {
                item.itemQuality = quality;
                bool isWanted = selectedItem?.itemID == id && selectedItem.itemQuality == quality;
                ItemShopItem row = ItemShopItem.Build(list.Content, list.RowWidth, item, isWanted, isWanted ? GetMissingPacks(item, neededCount) : 0);
                if (isWanted)
                    wanted = row;
            }
        list.Reposition();
        if (wanted is not null)
            list.ScrollTo(wanted.Object);
    }

    static IEnumerable<eItemID> GetItemsOfGrade(eItemQuality quality) => quality switch
    {
        eItemQuality.C => [.. basic, SynthesisMaterial, PromotionStone],
        eItemQuality.B => [.. basic, SynthesisMaterial, PromotionStone, StrangeEgg, DragonTeeth, EvilEssence],
        eItemQuality.A =>
        [
            .. basic, JewelPiece, SynthesisMaterial, PromotionStone, MagicFlower, DragonWing, BlackBlood, BlessingJewel, OblivionBead,
            .. DataManager.GetMainServer() == 1 ? [MagicPowder, SmudgedCrystal, IceCrystal] : Array.Empty<eItemID>(),
        ],
        _ =>
        [
            .. basic, JewelPiece, ReinforcedMetal, ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece,
            DragonHeart, AncientStone, SpritDead, MagicFish, DragonsEye, GhostBead,
            .. DataManager.CanOpenNewContent() ? [DemonCrystal, AncientParchment, PurifiedCrystal, BrilliantIceCrystal] : Array.Empty<eItemID>(),
        ],
    };
}
