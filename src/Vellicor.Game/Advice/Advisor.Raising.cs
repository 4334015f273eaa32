namespace Vellicor.Game;

/// <summary>Which pieces shall rise.</summary>
public sealed partial class Advisor
{
    /// <summary>What adds less than this part to somebody's strength isn't worth its touches. Many small steps win the later game.</summary>
    public const int UpgradeGainDivisor = 40;

    readonly HashSet<ItemInfo> raised = [];
    int looked;

    /// <summary>For lists, which ask for many pieces at once: it was so when the piece's turn came, and still is.</summary>
    public bool IsMarkedForUpgrade(ItemInfo? piece) => piece is not null && raised.Contains(piece) && ShouldUpgrade(piece);

    /// <summary>The next step on the piece's way is worth a mark, whichever that is.</summary>
    public bool ShouldUpgrade(ItemInfo piece) => piece.equipped ? !FuturePlan.IsSpare(piece) && (UpgradePath.IsHeldBackByLimit(piece) || PaysToRaise(piece)) : ShouldUpgradeBeforeWearing(piece);

    /// <summary>Looks whether the next one of all pieces should rise. Called a few times a second, because the look at one piece takes a while.</summary>
    internal void CheckNextPieceForUpgrade()
    {
        if (!GameManager.inited || FuturePlan.Pieces is not { Length: > 0 } pieces)
            return;
        looked = (looked + 1) % pieces.Length;
        ItemInfo piece = pieces[looked];
        if (ShouldUpgrade(piece))
            raised.Add(piece);
        else
            raised.Remove(piece);
    }

    /// <summary>Whether a worn piece can be raised until its hero is clearly stronger. A worn rune helps the whole party.</summary>
    static bool PaysToRaise(ItemInfo wornPiece)
    {
        List<UserCharacterInfo> wearers = wornPiece.equippedCharacter is { } wearer ? [wearer] : Party;
        return CanPayForClearGain(wornPiece, wearers.ConvertAll(hero => new Outfit(hero, CombatStats.GetStats)), replaced: wornPiece);
    }

    /// <summary>
    /// Whether a piece of the bag rises before anybody puts it on. That is so if its later wearer is better off without it until then, and it can be
    /// raised until that hero is clearly stronger than with the piece that he wears now.
    /// </summary>
    internal bool ShouldUpgradeBeforeWearing(ItemInfo piece)
    {
        if (piece.reinforceLevel >= GearPlan.FirstLevels || !Bag.Contains(piece) || FuturePlan.Find(piece) is not var (laterOutfit, slot))
            return false;

        Outfit wornOutfit = new(laterOutfit.Hero, CombatStats.GetStats);
        return wornOutfit[slot] is { } wornPiece
            && wornOutfit.GetGain(slot, CombatStats.GetStats(piece)) <= 0f
            && CanPayForClearGain(piece, [wornOutfit], replaced: wornPiece);
    }

    /// <summary>
    /// Whether the player can pay for all levels and grades that it takes until the piece makes its wearers clearly stronger. So no piece is left
    /// halfway, weaker than it was: a new grade starts without levels.
    /// </summary>
    /// <param name="replaced">What they wear in its place: the piece itself as it is now, or another one.</param>
    static bool CanPayForClearGain(ItemInfo piece, List<Outfit> wearers, ItemInfo replaced)
    {
        float minGain = wearers.Sum(outfit => outfit.Strength) / UpgradeGainDivisor;
        CombatStats replacedWorth = CombatStats.GetStats(replaced);
        List<(ItemInfo, int)> price = [];
        ItemInfo reached = piece;
        while (true)
        {
            ItemInfo goal = UpgradePath.GetAtNextGoal(reached);
            price.AddRange(UpgradePath.GetMaterialsToNextGoal(reached));
            float gain = wearers.Sum(outfit => outfit.GetGain(CombatStats.GetStats(goal) - replacedWorth));
            if (gain >= minGain)
                return ItemShop.IsWithinReach([.. price], Budget.ForGear);

            if (Upgrading.GetUpgraded(goal) is { } upgraded)
            {
                price.Add(UpgradePath.GetGradeCost(reached));
                reached = upgraded;
            }
            else if (goal.reinforceLevel > reached.reinforceLevel)
                reached = goal;
            else
                return false;
        }
    }
}
