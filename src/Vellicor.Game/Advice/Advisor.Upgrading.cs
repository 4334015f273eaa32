namespace Vellicor.Game;

/// <summary>This part of the class decides which pieces of gear the player should upgrade: reinforce, or bring to the next quality.</summary>
public sealed partial class Advisor
{
    /// <summary>A red dot recommends an upgrade if it adds at least this part of the wearer's strength: 40 stands for a fortieth.</summary>
    public const int UpgradeGainDivisor = 40;

    /// <summary>The pieces that were worth an upgrade when they were checked last.</summary>
    readonly HashSet<ItemInfo> piecesToUpgrade = [];

    /// <summary>The result of <see cref="GetMaterialsForBegunUpgrades"/> in this frame, or null if it hasn't been called yet.</summary>
    (ItemInfo, int)[]? materialsForBegunUpgrades;

    /// <summary>The index of the piece that was checked last, in the list of all pieces that <see cref="PlanAfterCheapUpgrades"/> contains.</summary>
    int lastCheckedIndex;

    /// <summary>
    /// Whether the piece has a red dot in lists, because it is worth an upgrade. Faster than <see cref="ShouldUpgrade"/> for many pieces, because it skips all
    /// pieces that weren't worth an upgrade at their last check.
    /// </summary>
    public bool IsMarkedForUpgrade(ItemInfo? piece) => piece is not null && piecesToUpgrade.Contains(piece) && ShouldUpgrade(piece);

    /// <summary>Whether red dots tell the player to upgrade the piece. <see cref="UpgradePath"/> knows which upgrade is the next one.</summary>
    public bool ShouldUpgrade(ItemInfo piece)
    {
        if (!piece.equipped)
            return ShouldUpgradeBeforeWearing(piece);
        if (PlanAfterCheapUpgrades.IsSpare(piece))
            return false;
        return UpgradePath.IsHeldBackByLimit(piece) || IsWornPieceWorthUpgrading(piece);
    }

    /// <summary>The pieces of the bag that the player may soon use up, because red dots recommend a synthesis that takes them.</summary>
    internal List<ItemInfo> GetPiecesForSynthesis()
    {
        ItemInfo[] markedPieces = [.. piecesToUpgrade];    // a copy, because a new plan may change the set meanwhile
        return [.. markedPieces.Where(UpgradePath.IsSynthesisRecommended).SelectMany(InventoryManager.Instance.GetItemsForSynthesis)];
    }

    /// <summary>Checks the next piece for <see cref="IsMarkedForUpgrade"/>. A check takes a while, so only a few pieces are checked in a second.</summary>
    internal void CheckNextPieceForUpgrade()
    {
        if (!GameManager.HasGameBegun)
            return;
        ItemInfo[] pieces = PlanAfterCheapUpgrades.Pieces;
        if (pieces.Length == 0)
            return;

        lastCheckedIndex = (lastCheckedIndex + 1) % pieces.Length;
        ItemInfo piece = pieces[lastCheckedIndex];
        if (ShouldUpgrade(piece))
            piecesToUpgrade.Add(piece);
        else
            piecesToUpgrade.Remove(piece);
    }

    /// <summary>
    /// Whether red dots tell the player to upgrade a piece in the bag before a hero puts it on. This is the case if the piece is still weaker than the one that
    /// its future wearer has on now, and the player can pay for upgrades that make it clearly stronger.
    /// </summary>
    bool ShouldUpgradeBeforeWearing(ItemInfo piece)
    {
        bool hasAllCheapLevels = piece.reinforceLevel >= LastCheapReinforceLevel;
        if (hasAllCheapLevels || !Bag.Contains(piece))
            return false;
        if (PlanAfterCheapUpgrades.FindWearer(piece) is not (Hero futureWearer, eEquipSlotType slot))
            return false;

        var presentOutfit = new Outfit(futureWearer, CombatStats.GetStats);
        ItemInfo? wornPiece = presentOutfit[slot];
        if (wornPiece is null)
            return false;
        bool isWeakerWithoutUpgrades = presentOutfit.GetGain(slot, CombatStats.GetStats(piece)) <= 0f;
        return isWeakerWithoutUpgrades && CanPayForWorthwhileGain(piece, [presentOutfit], replacedPiece: wornPiece);
    }

    /// <summary>Whether the player can pay for upgrades that make the piece's wearer clearly stronger. A rune counts as worn by the whole party.</summary>
    bool IsWornPieceWorthUpgrading(ItemInfo piece)
    {
        List<Hero> wearers = piece.equippedHero is { } wearer ? [wearer] : Party;
        List<Outfit> outfits = wearers.ConvertAll(hero => new Outfit(hero, CombatStats.GetStats));
        bool wouldLoseLevels = !Reinforcing.CanBeReinforced(piece);
        (ItemInfo, int)[] reservedMaterials = wouldLoseLevels ? GetMaterialsForBegunUpgrades() : [];
        return CanPayForWorthwhileGain(piece, outfits, replacedPiece: piece, reservedMaterials);
    }

    /// <summary>
    /// The materials that worn pieces still need for their cheap levels. A new quality takes all levels from a piece, so the player should only begin with the
    /// next piece if he can also pay for these.
    /// </summary>
    (ItemInfo, int)[] GetMaterialsForBegunUpgrades()
    {
        if (materialsForBegunUpgrades is null)
        {
            IEnumerable<ItemInfo> begunPieces = piecesToUpgrade.Where(piece => piece.equipped && piece.reinforceLevel < LastCheapReinforceLevel);
            materialsForBegunUpgrades = [.. begunPieces.SelectMany(UpgradePath.GetMaterialsToRecommendedLevel)];
        }
        return materialsForBegunUpgrades;
    }

    /// <summary>
    /// Whether the player can pay for all upgrades that a piece needs until it makes its wearers a fortieth stronger. These can be several: a piece with a new
    /// quality has no levels yet, and is weaker at first.
    /// </summary>
    /// <param name="outfits">What the wearers have on now.</param>
    /// <param name="replacedPiece">The piece in these outfits that the upgraded piece replaces. For a worn piece, this is the piece itself.</param>
    /// <param name="reservedMaterials">Materials that the player needs for something else as well.</param>
    static bool CanPayForWorthwhileGain(ItemInfo piece, List<Outfit> outfits, ItemInfo replacedPiece, params (ItemInfo, int)[] reservedMaterials)
    {
        float minGain = outfits.Sum(outfit => outfit.Strength) / UpgradeGainDivisor;
        CombatStats replacedStats = CombatStats.GetStats(replacedPiece);
        foreach (var (upgradedPiece, totalPrice) in PreviewUpgrades(piece))
        {
            CombatStats addedStats = CombatStats.GetStats(upgradedPiece) - replacedStats;
            bool isWorthwhile = outfits.Sum(outfit => outfit.GetGain(addedStats)) >= minGain;
            if (isWorthwhile)
                return ItemShop.CanObtainAll([.. totalPrice, .. reservedMaterials], Budget.ForGear);
        }
        return false;
    }

    /// <summary>
    /// What a piece can become: copies of it, first with the levels of its present quality, then with those of the next quality, and so on. Each comes with the
    /// price of all upgrades up to it.
    /// </summary>
    static IEnumerable<(ItemInfo UpgradedPiece, (ItemInfo, int)[] TotalPrice)> PreviewUpgrades(ItemInfo piece)
    {
        List<(ItemInfo, int)> totalPrice = [];
        ItemInfo currentPiece = piece;
        while (true)
        {
            ItemInfo reinforcedPiece = UpgradePath.CopyAtRecommendedLevel(currentPiece);
            totalPrice.AddRange(UpgradePath.GetMaterialsToRecommendedLevel(currentPiece));
            yield return (reinforcedPiece, [.. totalPrice]);

            ItemInfo? pieceOfNextQuality = Upgrading.GetUpgradedItem(reinforcedPiece);
            bool mayHaveMoreLevels = reinforcedPiece.reinforceLevel > currentPiece.reinforceLevel;
            if (pieceOfNextQuality is not null)
            {
                totalPrice.Add(UpgradePath.GetNextQualityCost(reinforcedPiece));
                currentPiece = pieceOfNextQuality;
            }
            else if (mayHaveMoreLevels)
                currentPiece = reinforcedPiece;
            else
                yield break;
        }
    }
}
