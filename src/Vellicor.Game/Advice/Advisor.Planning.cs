namespace Vellicor.Game;

/// <summary>This part of the class plans who should wear which gear now, and who soon. It keeps both plans for up to a minute.</summary>
public sealed partial class Advisor
{
    /// <summary>Reinforce levels up to this one cost so little that <see cref="PlanAfterCheapUpgrades"/> counts each piece as if it had them already.</summary>
    internal const int LastCheapReinforceLevel = 5;

    /// <summary>
    /// For each cheap reinforce level that a piece doesn't have yet, <see cref="PlanAfterCheapUpgrades"/> lowers the piece's stats by this ratio.
    /// So it prefers pieces that already have these levels.
    /// </summary>
    const float DiscountForMissingLevel = 0.002f;

    /// <summary>The age at which the plans are made anew even if the gear hasn't changed, because the heroes have new levels by then.</summary>
    static readonly TimeSpan maxPlanAge = TimeSpan.FromMinutes(1);

    /// <summary>The materials of which the player has too few for the next promotion of some hero in the party.</summary>
    readonly HashSet<(eItemID, eItemQuality)> missingPromotionMaterials = [];

    GearPlan planAtPresentLevels = new([], [], CombatStats.GetStats);
    GearPlan planAfterCheapUpgrades = new([], [], CombatStats.GetStats);
    bool isPlanAtPresentLevelsOutdated;

    /// <summary>The frame in which <see cref="UpdatePlans"/> last looked for changes, and the version of the player's items at that time.</summary>
    (long Frame, int ItemVersion) lastCheckedFrameAndVersion = (-1, 0);

    /// <summary>The result of <see cref="GetGearHash"/> when the plans were made.</summary>
    int plannedGearHash;

    /// <summary>When the plans were made, as <see cref="World.ElapsedTime"/>.</summary>
    TimeSpan planTime;

    /// <summary>Whether new plans were made in this frame. Making them takes so long that other slow work should wait for the next frame.</summary>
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
    GearPlan PlanAtPresentLevels
    {
        get
        {
            UpdatePlans();
            if (isPlanAtPresentLevelsOutdated)
            {
                isPlanAtPresentLevelsOutdated = false;
                // The search below asks which pieces nobody needs, and that reads this property again. Until the new plan is ready, the property returns the
                // plan after cheap upgrades, which is up to date.
                GearPlan planDuringUpdate = planAfterCheapUpgrades;
                planAtPresentLevels = planDuringUpdate;
                List<ItemInfo> piecesToWearNow = Bag.FindAll(item => !ShouldUpgradeBeforeWearing(item));
                planAtPresentLevels = new GearPlan(Party, piecesToWearNow, CombatStats.GetStats);
            }
            return planAtPresentLevels;
        }
    }

    /// <summary>
    /// Who should wear what soon: each piece counts as if it were reinforced at least to <see cref="LastCheapReinforceLevel"/>, and the items in mails count as
    /// well.
    /// </summary>
    GearPlan PlanAfterCheapUpgrades
    {
        get
        {
            UpdatePlans();
            return planAfterCheapUpgrades;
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
        materialsForBegunUpgrades = null;
        FindMissingPromotionMaterials();

        int gearHash = GetGearHash();
        bool hasGearChanged = gearHash != plannedGearHash;
        bool arePlansTooOld = World.ElapsedTime >= planTime + maxPlanAge;
        if (!hasGearChanged && !arePlansTooOld)
            return;

        plannedGearHash = gearHash;
        planTime = World.ElapsedTime;
        planAfterCheapUpgrades = MakePlanAfterCheapUpgrades();
        isPlanAtPresentLevelsOutdated = true;
        ForgetUpgradesOfUnplannedPieces();
    }

    /// <summary>Takes away the recommendation from pieces that nobody should wear any more. <see cref="CheckNextPieceForUpgrade"/> finds new ones.</summary>
    void ForgetUpgradesOfUnplannedPieces() => piecesToUpgrade.IntersectWith(planAfterCheapUpgrades.Pieces);

    GearPlan MakePlanAfterCheapUpgrades()
    {
        IEnumerable<AssetInfoClass> distinctMailEntries = MailedItems.Distinct();    // two mails may share an entry
        Dictionary<AssetInfoClass, ItemInfo> itemsByMailEntry = distinctMailEntries.ToDictionary(entry => entry, ReuseOrCreateItem);
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        int runeSlotCount = runes.GetTotalColCount();
        List<ItemInfo> freeItems = [.. Bag, .. itemsByMailEntry.Values];
        return new GearPlan(Party, freeItems, GetStatsAfterCheapLevels, wornRunes: runes.GetItems(), runeSlotCount)
        {
            MailedItems = itemsByMailEntry,
        };
    }

    /// <summary>
    /// Returns the item that a mail contains. If the previous gear plan has already created an object for this item, returns the same object.
    /// </summary>
    ItemInfo ReuseOrCreateItem(AssetInfoClass mailEntry) => planAfterCheapUpgrades.MailedItems.GetValueOrDefault(mailEntry) ?? mailEntry.ToItem();

    /// <summary>
    /// The stats of an item in <see cref="PlanAfterCheapUpgrades"/>: as if it were reinforced to <see cref="LastCheapReinforceLevel"/>, which costs
    /// little. Of two equal pieces, the one that has more of these levels already is slightly better.
    /// </summary>
    static CombatStats GetStatsAfterCheapLevels(ItemInfo item)
    {
        int missingLevels = LastCheapReinforceLevel - item.reinforceLevel;
        if (missingLevels <= 0)
            return CombatStats.GetStats(item);
        return CombatStats.GetStats(item.CopyAtLevel(LastCheapReinforceLevel)) * (1f - DiscountForMissingLevel * missingLevels);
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

    /// <summary>
    /// Whether a reward in a mail is worth more than any rare item: gear that makes a hero clearly stronger, or a material that the party lacks for its next
    /// promotions.
    /// </summary>
    public bool IsMailedRewardUrgent(AssetInfoClass reward)
    {
        GearPlan plan = PlanAfterCheapUpgrades;
        if (IsMissingForPromotion(reward))
            return true;
        if (!plan.MailedItems.TryGetValue(reward, out ItemInfo? piece) || plan.FindWearer(piece) is not (Hero futureWearer, eEquipSlotType slot))
            return false;

        var presentOutfit = new Outfit(futureWearer, GetStatsAfterCheapLevels);
        float gain = presentOutfit.GetGain(slot, GetStatsAfterCheapLevels(piece));
        return gain >= presentOutfit.Strength / ClearGainDivisor;
    }

    /// <summary>Whether a mail contains a weapon for somebody in the party who has none.</summary>
    public bool IsFirstWeaponInMail
    {
        get
        {
            GearPlan plan = PlanAfterCheapUpgrades;
            List<Hero> unarmedHeroes = Party.FindAll(hero => hero.GetItem(eEquipSlotType.Weapon) is null);
            return unarmedHeroes.Exists(hero => plan.FindOutfit(hero)?[eEquipSlotType.Weapon] is { } weapon && plan.MailedItems.ContainsValue(weapon));
        }
    }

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
