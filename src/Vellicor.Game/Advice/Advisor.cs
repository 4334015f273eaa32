namespace Vellicor.Game;

/// <summary>
/// What helps the party, and the one who says so: marks, "equip the best", dismantling, fusing and a full bag ask here. So nobody takes apart what
/// another one has advised to wear.
/// </summary>
public sealed partial class Advisor : SingletonMono<Advisor>
{
    /// <summary>What adds less than this part to somebody's strength can wait for more.</summary>
    public const int LeastPart = 10;

    /// <summary>Heroes grow all the time; that changes the plan only little.</summary>
    static readonly TimeSpan lifeOfPlan = TimeSpan.FromMinutes(1);

    Wardrobe plan = new([], [], [], runePlaces: 0);
    (long Frame, int Version) asked = (-1, 0);
    int gearOfPlan;
    TimeSpan endOfPlan;

    static UserData Player => DataManager.Instance.userData;
    static List<ItemInfo> Bag => InventoryManager.Instance.GetItemDataList();
    static List<ItemInfo> WornRunes => RuneInventoryManager.Instance.GetItemDataList();
    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    static IEnumerable<AssetInfoClass> MailedItems =>
        Player.mailData.Waiting.SelectMany(mail => mail.assetList).Where(goods => goods.assetType == eAssetType.Item);

    /// <summary>Who in the party shall wear what, from all that the player owns.</summary>
    internal Wardrobe Plan
    {
        get
        {
            (long, int) now = (World.Frame, Owned.ItemVersion + RuneInventoryManager.Instance.Version);
            if (now == asked)
                return plan;    // all marks ask in the same frame
            asked = now;
            if (GetGear() is var gear && gear == gearOfPlan && World.RunTime < endOfPlan)
                return plan;
            (gearOfPlan, endOfPlan) = (gear, World.RunTime + lifeOfPlan);
            Dictionary<AssetInfoClass, ItemInfo> mailed = MailedItems.Distinct().ToDictionary(goods => goods, goods => goods.ToItem());    // two mails may carry the same
            ItemInfo[] free = [.. Bag, .. mailed.Values];
            plan = new(Party, free, [.. WornRunes, .. free.Where(item => item.IsRune())], RuneInventoryManager.Instance.GetTotalColCount()) { Mailed = mailed };
            raised.IntersectWith(plan.Pieces);
            return plan;
        }
    }

    /// <summary>What the hero should put on now. Each piece names its place.</summary>
    public List<ItemInfo> GetBetterGear(UserCharacterInfo hero) => Dress(hero).Better;

    /// <summary>That makes the hero clearly stronger, fills an empty place, or frees one in a full bag.</summary>
    public bool IsDressingDue(UserCharacterInfo hero)
    {
        if (!hero.Fights || Dress(hero) is not (var dressed, { Count: > 0 } better))
            return false;
        float before = new Outfit(hero, Worth.Of).Strength;
        return dressed.Strength >= before + before / LeastPart || better.Exists(piece => hero.GetItem(piece.toEquipSlotType) is null)
            || InventoryManager.Instance.IsFullInventory();
    }

    /// <summary>Tries on what lies in the bag for the hero, but for what has to be reinforced first.</summary>
    (Outfit Dressed, List<ItemInfo> Better) Dress(UserCharacterInfo hero)
    {
        Wardrobe party = Plan;
        Outfit has = new(hero, Worth.Of), shall = party[hero] ?? new Wardrobe([hero], Bag.Where(party.IsSpare), [], runePlaces: 0)[hero]!;
        List<ItemInfo> better = [];
        for (int before = -1; better.Count > before;)
        {
            before = better.Count;
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                if (shall[slot] is { } piece && piece != has[slot] && Bag.Contains(piece) && Worth.Of(piece) is var worth && has.GetGain(slot, worth) > 0f)
                {
                    has.Put(slot, piece, worth);
                    piece.toEquipSlotType = slot;
                    better.Add(piece);
                }
        }
        return (has, better);
    }

    /// <summary>Another number for other gear, and for other heroes.</summary>
    static int GetGear()
    {
        HashCode gear = new();
        foreach (UserCharacterInfo hero in Party)
        {
            gear.Add(hero);
            foreach (ItemInfoClass? worn in hero.GetCharacterItemList())
                Add((ItemInfo?)worn);
        }
        foreach (ItemInfo item in Bag.Concat(WornRunes).Where(item => item.IsEquipmentItem()))
            Add(item);
        foreach (AssetInfoClass goods in MailedItems)
            gear.Add(goods);
        return gear.ToHashCode();

        void Add(ItemInfo? item) =>
            gear.Add(HashCode.Combine(item, item?.reinforceLevel, item?.itemQuality, item?.itemLock, item?.itemAbility, item?.socketItem));
    }
}
