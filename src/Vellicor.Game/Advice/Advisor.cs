namespace Vellicor.Game;

/// <summary>
/// What helps the party, and the one who says so: marks, "equip the best", dismantling, fusing and a full bag ask here. So nobody takes apart what
/// another one has advised to wear.
/// </summary>
public sealed partial class Advisor : SingletonMono<Advisor>
{
    /// <summary>What adds less than this part to somebody's strength can wait for more.</summary>
    public const int ClearGainDivisor = 10;

    /// <summary>Heroes grow all the time; that changes the plans only little.</summary>
    static readonly TimeSpan lifeOfPlans = TimeSpan.FromMinutes(1);

    GearPlan now = new([], [], CombatStats.GetStats), later = new([], [], CombatStats.GetStats);
    bool isNowOld;
    readonly HashSet<(eItemID, eItemQuality)> lackedForStars = [];
    (long Frame, int Version) asked = (-1, 0);
    int gearOfPlans;
    TimeSpan timeOfPlans;

    static UserData Player => DataManager.Instance.userData;
    static List<ItemInfo> Bag => InventoryManager.Instance.GetItemDataList();
    static List<ItemInfo> WornRunes => RuneInventoryManager.Instance.GetItemDataList();
    static List<UserCharacterInfo> Party => Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    static IEnumerable<AssetInfoClass> MailedItems =>
        Player.mailData.Waiting.SelectMany(mail => mail.assetList).Where(goods => goods.assetType == eAssetType.Item);

    /// <summary>With what the party is strongest as things are, from what it wears and what lies in the bag.</summary>
    GearPlan CurrentPlan
    {
        get
        {
            Plan();
            if (isNowOld)
            {
                // Whether a piece rises first depends in a full bag on what is spare, and that is answered from this plan. Until it is made, the later
                // plan stands in for it: with the old one the answer would be another one after each plan.
                isNowOld = false;
                now = later;
                now = new(Party, Bag.FindAll(piece => !ShouldUpgradeBeforeWearing(piece)), CombatStats.GetStats);
            }
            return now;
        }
    }

    /// <summary>With what it will be: pieces count as after the first levels, which cost little, and those in mails are there.</summary>
    GearPlan FuturePlan
    {
        get
        {
            Plan();
            return later;
        }
    }

    /// <summary>The longer one of both plans was made in this frame. Whoever can wait asks for the other one in the next.</summary>
    public bool HasJustPlanned
    {
        get
        {
            if (!GameManager.inited)
                return false;
            Plan();
            return timeOfPlans == World.ElapsedTime;
        }
    }

    /// <summary>Nobody in the party shall wear it, neither now nor later.</summary>
    public bool IsSpare(ItemInfo piece) => CurrentPlan.IsSpare(piece) && FuturePlan.IsSpare(piece);

    /// <summary>If this one were there besides, somebody would wear it. What waits in a mail needn't be found once more.</summary>
    public bool HasUseFor(ItemInfo found) => FuturePlan.HasUseFor(found);

    /// <summary>It brings what somebody shall wear, or lacks for the next star.</summary>
    public bool NeedsMail(MailInfo mail) => FuturePlan.NeedsMail(mail)
        || mail.assetList.Exists(goods => goods.assetType == eAssetType.Item && lackedForStars.Contains((goods.itemID, goods.itemQuility)));

    /// <summary>What the hero should put on now, and where.</summary>
    public List<SelectItemInfo> GetBetterGear(UserCharacterInfo hero) => Dress(hero).Better;

    /// <summary>That makes the hero clearly stronger, fills an empty place, or frees one in a full bag.</summary>
    public bool ShouldEquipBetterGear(UserCharacterInfo hero)
    {
        if (!hero.IsInParty || Dress(hero) is not (var dressed, { Count: > 0 } better))
            return false;
        float before = new Outfit(hero, CombatStats.GetStats).Strength;
        return dressed.Strength >= before + before / ClearGainDivisor || better.Exists(piece => FillsPlace(hero, piece.toEquipSlotType))
            || InventoryManager.Instance.IsFullInventory();
    }

    /// <summary>It is empty, or another one where the piece that is worn here moves on to.</summary>
    bool FillsPlace(UserCharacterInfo hero, eEquipSlotType slot) =>
        hero.GetItem(slot) is not { } worn || CurrentPlan.Find(worn) is var (next, place) && FillsPlace(next.Hero, place);

    /// <summary>Tries on what lies in the bag for the hero. Those who don't fight get what the others leave.</summary>
    (Outfit Dressed, List<SelectItemInfo> Better) Dress(UserCharacterInfo hero)
    {
        Outfit has = new(hero, CombatStats.GetStats), shall = CurrentPlan[hero] ?? new GearPlan([hero], Bag.FindAll(IsSpare), CombatStats.GetStats)[hero]!;
        List<SelectItemInfo> better = [];
        for (int before = -1; better.Count > before;)
        {
            before = better.Count;
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
                if (shall[slot] is { } piece && piece != has[slot] && Bag.Contains(piece) && CombatStats.GetStats(piece) is var worth && has.GetGain(slot, worth) > 0f)
                {
                    has.Put(slot, piece, worth);
                    better.Add(new(piece, slot));
                }
        }
        return (has, better);
    }

    /// <summary>Anew for other gear and other heroes.</summary>
    void Plan()
    {
        (long, int) version = (World.FrameCount, Ownership.ItemVersion + RuneInventoryManager.Instance.Version);
        if (version == asked)
            return;    // all marks ask in the same frame
        asked = version;
        lackedForStars.Clear();
        foreach (UserCharacterInfo hero in Party.Where(hero => !hero.IsHeroMaxGrade()))
            foreach (var (material, count) in hero.GetPromotionMaterials())
                if (!InventoryManager.Instance.IsEnoughItem(material, count))
                    lackedForStars.Add((material.itemID, material.itemQuality));
        if (GetGear() is var gear && gear == gearOfPlans && World.ElapsedTime < timeOfPlans + lifeOfPlans)
            return;
        (gearOfPlans, timeOfPlans) = (gear, World.ElapsedTime);
        Dictionary<AssetInfoClass, ItemInfo> mailed = MailedItems.Distinct()    // two mails may carry the same
            .ToDictionary(goods => goods, goods => later.Mailed.GetValueOrDefault(goods) ?? goods.ToItem());
        later = new(Party, [.. Bag, .. mailed.Values], GearPlan.AfterFirstLevels, WornRunes, RuneInventoryManager.Instance.GetTotalColCount()) { Mailed = mailed };
        isNowOld = true;
        raised.IntersectWith(later.Pieces);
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
