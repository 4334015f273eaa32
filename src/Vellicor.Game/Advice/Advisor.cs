namespace Vellicor.Game;

/// <summary>
/// Decides what makes the player's party stronger. The red dots that recommend something, dismantling and synthesis all use the same decisions. So dismantling
/// never destroys a piece that a red dot recommends.
/// </summary>
public sealed partial class Advisor : SingletonComponent<Advisor>
{
    /// <summary>A red dot recommends better gear if it adds at least this part of the hero's strength: 10 stands for a tenth.</summary>
    public const int ClearGainDivisor = 10;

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
    /// Whether a red dot tells the player that the bag contains better gear for a hero: gear that makes the hero clearly stronger, fills an empty slot, or
    /// helps to clear a full bag.
    /// </summary>
    public bool ShouldEquipBetterGear(Hero hero)
    {
        if (!hero.IsInParty || hero.IsEmptySetViewed)
            return false;
        (Outfit betterOutfit, List<SelectItemInfo> newPieces) = TryOnPlannedGear(hero);
        if (newPieces.Count == 0)
            return false;

        float currentStrength = new Outfit(hero, CombatStats.GetStats).Strength;
        bool isClearlyStronger = betterOutfit.Strength >= currentStrength + currentStrength / ClearGainDivisor;
        if (isClearlyStronger)
            return true;
        bool fillsEmptySlot = newPieces.Exists(piece => WouldFillEmptySlot(hero, piece.slot));
        bool helpsToClearFullBag = InventoryManager.Instance.IsFull();
        return fillsEmptySlot || helpsToClearFullBag;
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
        Outfit? plannedOutfit = PlanAtPresentLevels.FindOutfit(hero);
        bool hasJustJoinedParty = plannedOutfit is null;
        if (hasJustJoinedParty)
            return (outfit, newPieces);

        // Each new piece changes how much the others add, so all slots are checked again until no piece makes the hero stronger.
        bool hasChanged;
        do
        {
            hasChanged = false;
            for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            {
                ItemInfo? piece = plannedOutfit![slot];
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
