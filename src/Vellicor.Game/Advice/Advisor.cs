namespace Vellicor.Game;

/// <summary>
/// Decides what makes the player's party stronger. The red dots that recommend something, dismantling and synthesis all use the same decisions. So dismantling
/// never destroys a piece that a red dot recommends.
/// </summary>
public sealed partial class Advisor : SingletonComponent<Advisor>
{
    /// <summary>A red dot recommends better gear if it adds at least this part of the hero's strength: 10 stands for a tenth.</summary>
    public const int ClearGainDivisor = 10;

    /// <summary>Better gear can't wait if it adds more than this part of the whole party's strength: 20 stands for a twentieth.</summary>
    const int UrgentGainDivisor = 20;

    static UserData Player => DataManager.Instance.userData;
    static List<ItemInfo> Bag => InventoryManager.Instance.GetItems();
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    /// <summary>Whether nobody in the party should wear the piece, neither as it is nor once it has been reinforced a little.</summary>
    public bool IsSpare(ItemInfo piece) => PlanAtPresentLevels.IsSpare(piece) && PlanAfterCheapUpgrades.IsSpare(piece);

    /// <summary>Whether somebody in the party would wear a newly found item, rather than the gear that the bag and the mails already contain.</summary>
    public bool WouldAnyoneWear(ItemInfo foundItem) => PlanAfterCheapUpgrades.WouldAnyoneWear(foundItem);

    /// <summary>Whether the mail contains gear that somebody should wear, or a material that the party lacks for its next promotions.</summary>
    public bool IsMailUseful(MailInfo mail) => mail.assetList.Exists(IsMailedRewardUseful);

    /// <summary>Whether a reward in a mail is gear that somebody should wear, or a material that the party lacks for its next promotions.</summary>
    public bool IsMailedRewardUseful(AssetInfoClass reward) => PlanAfterCheapUpgrades.IsMailedPieceUseful(reward) || IsMissingForPromotion(reward);

    /// <summary>
    /// Whether a red dot tells the player that the bag contains better gear for a hero: gear that makes the hero clearly stronger, or fills an empty slot.
    /// </summary>
    public bool ShouldEquipBetterGear(Hero hero)
    {
        if (!hero.IsInParty || hero.IsEmptySetViewed)
            return false;
        (Outfit betterOutfit, List<SelectItemInfo> newPieces) = TryOnPlannedGear(hero);
        float currentStrength = new Outfit(hero, CombatStats.GetStats).Strength;
        bool isClearlyStronger = betterOutfit.Strength >= currentStrength + currentStrength / ClearGainDivisor;
        return isClearlyStronger || newPieces.Exists(piece => WouldFillEmptySlot(hero, piece.slot));
    }

    /// <summary>Whether better gear from the bag can't wait, because it makes the party much stronger.</summary>
    public bool IsBetterGearUrgent()
    {
        float strength = 0f, gain = 0f;
        foreach (Hero hero in Party)
        {
            float currentStrength = new Outfit(hero, CombatStats.GetStats).Strength;
            strength += currentStrength;
            if (ShouldEquipBetterGear(hero))
                gain += TryOnPlannedGear(hero).Outfit.Strength - currentStrength;
        }
        return gain > strength / UrgentGainDivisor;
    }

    /// <summary>
    /// Whether fewer slots are empty once the hero wears a new piece in this slot: either this slot was empty, or another hero has an empty slot for the
    /// replaced piece.
    /// </summary>
    bool WouldFillEmptySlot(Hero hero, eEquipSlotType slot)
    {
        ItemInfo? replacedPiece = hero.GetItem(slot);
        if (replacedPiece is null)
            return true;
        var nextWearer = PlanAtPresentLevels.FindWearer(replacedPiece);
        return nextWearer.HasValue && WouldFillEmptySlot(nextWearer.Value.Hero, nextWearer.Value.Slot);
    }

    /// <summary>Creates the outfit that a hero would have with all planned pieces from the bag. The hero's real gear stays as it is.</summary>
    (Outfit Outfit, List<SelectItemInfo> NewPieces) TryOnPlannedGear(Hero hero)
    {
        var outfit = new Outfit(hero, CombatStats.GetStats);
        List<SelectItemInfo> newPieces = [];
        if (PlanAtPresentLevels.FindOutfit(hero) is not { } plannedOutfit)
            return (outfit, newPieces);    // The hero has just joined the party, and the plan was made before.

        // Each new piece changes how much the others add, so all slots are checked again until no piece makes the hero stronger.
        bool hasChanged;
        do
        {
            hasChanged = false;
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                ItemInfo? piece = plannedOutfit[slot];
                if (piece is null || piece == outfit[slot] || !Bag.Contains(piece))
                    continue;
                CombatStats stats = CombatStats.GetStats(piece);
                bool isBetter = outfit.GetGain(slot, stats) > 0f;
                if (!isBetter)
                    continue;
                outfit.PutOn(slot, piece, stats);
                newPieces.Add(new(piece, slot));
                hasChanged = true;
            }
        }
        while (hasChanged);
        return (outfit, newPieces);
    }
}
