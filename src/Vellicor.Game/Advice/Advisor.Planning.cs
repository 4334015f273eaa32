namespace Vellicor.Game;

/// <summary>This part of the class plans who should wear which gear now, and who soon. It keeps both plans for up to a minute.</summary>
public sealed partial class Advisor
{
    /// <summary>Reinforce levels up to this one cost so little that the future plan counts each piece as if it had them already.</summary>
    internal const int LastCheapLevel = 5;

    /// <summary>
    /// For each cheap reinforce level that a piece doesn't have yet, <see cref="FuturePlan"/> lowers the piece's stats by this ratio. So it prefers pieces that
    /// already have these levels.
    /// </summary>
    const float DiscountForMissingLevel = 0.002f;

    /// <summary>The age at which the plans are made anew even if the gear hasn't changed, because the heroes have new levels by then.</summary>
    static readonly TimeSpan maxPlanAge = TimeSpan.FromMinutes(1);

    /// <summary>The materials of which the player has too few for the next promotion of some hero in the party.</summary>
    readonly HashSet<(eItemID, eItemQuality)> missingPromotionMaterials = [];

    GearPlan currentPlan = new([], [], CombatStats.GetStats);
    GearPlan futurePlan = new([], [], CombatStats.GetStats);
    bool isCurrentPlanOutdated;

    /// <summary>The frame in which <see cref="UpdatePlans"/> last looked for changes, and the version of the player's items at that time.</summary>
    (long Frame, int ItemVersion) lastCheckedFrameAndVersion = (-1, 0);

    /// <summary>The result of <see cref="GetGearHash"/> when the plans were made.</summary>
    int plannedGearHash;

    /// <summary>When the plans were made, as <see cref="World.ElapsedTime"/>.</summary>
    TimeSpan planTime;

    /// <summary>Whether the future plan was made in this frame. Making it takes so long that other slow work should wait for the next frame.</summary>
    public bool HasJustPlanned
    {
        get
        {
            if (!GameManager.HasGameBegun)
                return false;
            UpdatePlans();
            return planTime == World.ElapsedTime;
        }
    }

    /// <summary>
    /// Who should wear what now: each piece counts with its present level. Pieces that the player should upgrade before anybody wears them are left out.
    /// </summary>
    GearPlan CurrentPlan
    {
        get
        {
            UpdatePlans();
            if (isCurrentPlanOutdated)
            {
                isCurrentPlanOutdated = false;
                // While the new current plan is being made, CurrentPlan returns the future plan. It is already needed, because the search below asks which
                // pieces can be dismantled. With the old current plan, the answer would depend on how often plans were made before.
                GearPlan planDuringUpdate = futurePlan;
                currentPlan = planDuringUpdate;
                List<ItemInfo> piecesToWearNow = Bag.FindAll(item => !ShouldUpgradeBeforeWearing(item));
                currentPlan = new GearPlan(Party, piecesToWearNow, CombatStats.GetStats);
            }
            return currentPlan;
        }
    }

    /// <summary>
    /// Who should wear what soon: each piece counts as if it were reinforced at least to <see cref="LastCheapLevel"/>, and the items in mails count as well.
    /// </summary>
    GearPlan FuturePlan
    {
        get
        {
            UpdatePlans();
            return futurePlan;
        }
    }

    static IEnumerable<AssetInfoClass> MailedItems =>
        Player.mailData.MailsWithRewards.SelectMany(mail => mail.assetList).Where(asset => asset.assetType == eAssetType.Item);

    /// <summary>
    /// Makes new plans if gear, mails or party have changed, or if the plans are too old. The red dots on buttons follow from the plans, so this is called many
    /// times in a frame. It looks for changes only once in a frame, and again if the player's items have changed meanwhile.
    /// </summary>
    void UpdatePlans()
    {
        int itemAndRuneVersion = Ownership.ItemVersion + RuneInventoryManager.Instance.Version;
        var frameAndVersion = (World.FrameCount, itemAndRuneVersion);
        if (frameAndVersion == lastCheckedFrameAndVersion)
            return;
        lastCheckedFrameAndVersion = frameAndVersion;
        FindMissingPromotionMaterials();

        int gearHash = GetGearHash();
        bool hasGearChanged = gearHash != plannedGearHash;
        bool arePlansTooOld = World.ElapsedTime >= planTime + maxPlanAge;
        if (!hasGearChanged && !arePlansTooOld)
            return;

        plannedGearHash = gearHash;
        planTime = World.ElapsedTime;
        futurePlan = MakeFuturePlan();
        isCurrentPlanOutdated = true;
        piecesToUpgrade.IntersectWith(futurePlan.Pieces);
    }

    GearPlan MakeFuturePlan()
    {
        IEnumerable<AssetInfoClass> mailEntries = MailedItems.Distinct();    // two mails may share an entry
        Dictionary<AssetInfoClass, ItemInfo> itemsByMailEntry = mailEntries.ToDictionary(entry => entry, GetSameItemAsInLastPlan);
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        int runeSlotCount = runes.GetTotalColCount();
        List<ItemInfo> freeItems = [.. Bag, .. itemsByMailEntry.Values];
        return new GearPlan(Party, freeItems, GetStatsAfterCheapLevels, wornRunes: runes.GetItems(), runeSlotCount)
        {
            MailedItems = itemsByMailEntry,
        };
    }

    /// <summary>
    /// The item that an entry in a mail contains. The first plan with this entry has created the item, and all later plans use the same object.
    /// </summary>
    ItemInfo GetSameItemAsInLastPlan(AssetInfoClass mailEntry) => futurePlan.MailedItems.GetValueOrDefault(mailEntry) ?? mailEntry.ToItem();

    /// <summary>
    /// The stats of an item in <see cref="FuturePlan"/>: as if it were reinforced to <see cref="LastCheapLevel"/>, which costs little. Of two equal pieces, the
    /// one that has more of these levels already is slightly better.
    /// </summary>
    static CombatStats GetStatsAfterCheapLevels(ItemInfo item)
    {
        int missingLevels = LastCheapLevel - item.reinforceLevel;
        if (missingLevels <= 0)
            return CombatStats.GetStats(item);
        return CombatStats.GetStats(item.CopyAtLevel(LastCheapLevel)) * (1f - DiscountForMissingLevel * missingLevels);
    }

    void FindMissingPromotionMaterials()
    {
        missingPromotionMaterials.Clear();
        foreach (Hero hero in Party)
        {
            if (hero.IsHeroMaxGrade())
                continue;
            foreach (var (material, count) in hero.GetPromotionMaterials())
                if (!InventoryManager.Instance.IsEnoughItem(material, count))
                    missingPromotionMaterials.Add((material.itemID, material.itemQuality));
        }
    }

    bool IsMissingForPromotion(AssetInfoClass asset) =>
        asset.assetType == eAssetType.Item && missingPromotionMaterials.Contains((asset.itemID, asset.itemQuility));

    /// <summary>A number that changes with the party's heroes, with all gear and runes of the player, and with the items in mails.</summary>
    static int GetGearHash()
    {
        HashCode hash = new();
        void AddItem(ItemInfo? item) =>
            hash.Add(HashCode.Combine(item, item?.reinforceLevel, item?.itemQuality, item?.itemLock, item?.itemAbility, item?.socketItem));

        foreach (Hero hero in Party)
        {
            hash.Add(hero);
            foreach (ItemInfoClass? wornItem in hero.GetWornItems())
                AddItem((ItemInfo?)wornItem);
        }
        foreach (ItemInfo item in Bag.Concat(RuneInventoryManager.Instance.GetItems()).Where(item => item.HasStatLines()))
            AddItem(item);
        foreach (AssetInfoClass asset in MailedItems)
            hash.Add(asset);
        return hash.ToHashCode();
    }
}
