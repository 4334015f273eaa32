namespace Vellicor.Game;

/// <summary>
/// The order in which the game recommends the upgrades of a piece of gear, by red dots on buttons. The piece is reinforced to the highest level of its quality,
/// and then gets the next quality. For pieces of the highest quality, the player's own limit is the highest level, and the player raises this limit from time
/// to time.
/// </summary>
static class UpgradePath
{
    /// <summary>
    /// Red dots recommend at most this many further reinforce levels at a time. This only matters for pieces of the highest quality: all others have no more
    /// levels than this.
    /// </summary>
    const int LevelsPerRecommendation = 5;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>Whether a red dot tells the player to reinforce the piece.</summary>
    public static bool IsReinforcingRecommended(ItemInfo piece) => Reinforcing.CanBeReinforced(piece) && Advisor.Instance.ShouldUpgrade(piece);

    /// <summary>
    /// Whether a red dot tells the player to raise the limit for reinforce levels, because only this limit keeps the piece from being reinforced.
    /// </summary>
    public static bool IsRaisingLimitRecommended(ItemInfo piece) => IsHeldBackByLimit(piece) && Advisor.Instance.ShouldUpgrade(piece);

    /// <summary>Whether a red dot tells the player to bring the piece to the next quality by promotion, which takes stones.</summary>
    public static bool IsPromotionRecommended(ItemInfo piece) => IsNextQualityDue(piece) && !HasPieceForSynthesis(piece);

    /// <summary>Whether a red dot tells the player to bring the piece to the next quality by synthesis, which takes a similar piece.</summary>
    public static bool IsSynthesisRecommended(ItemInfo piece) => HasPieceForSynthesis(piece) && IsNextQualityDue(piece);

    /// <summary>
    /// Whether a red dot tells the player to reinforce the piece, and he has the materials that the next level takes, in the amounts for all recommended
    /// levels. Materials that only later levels take may still be missing.
    /// </summary>
    public static bool HasMaterialsToStart(ItemInfo piece)
    {
        if (!IsReinforcingRecommended(piece))
            return false;
        int materialsOfNextLevel = Reinforcing.GetMaterials(piece).Length;
        return Payment.CanPay([.. GetMaterialsToRecommendedLevel(piece).Take(materialsOfNextLevel)]);
    }

    /// <summary>Whether only the player's own limit keeps the piece from being reinforced, and the player may raise that limit now.</summary>
    public static bool IsHeldBackByLimit(ItemInfo piece) =>
        !Reinforcing.CanBeReinforced(piece) && piece.CanReinforce(applyLimitLevel: false) && Player.IsReinforceLimitDue;

    /// <summary>Whether the piece can be used up for a synthesis: nobody needs it, and no socket or enchantment is lost with it.</summary>
    public static bool IsFreeForSynthesis(ItemInfo piece) => piece.GetLossText().Length == 0 && Advisor.Instance.IsSpare(piece);

    /// <summary>
    /// A copy of the piece, reinforced to the level up to which red dots on buttons now tell the player to reinforce it.
    /// </summary>
    public static ItemInfo CopyAtRecommendedLevel(ItemInfo piece)
    {
        int maxLevel = piece.GetMaxReinforceLevel(applyLimitLevel: true);
        if (piece.IsMaxItemQuality() && Player.IsReinforceLimitDue)
            maxLevel = Math.Max(maxLevel, Player.GetReinforceLimitLevelValue(1));    // the player can raise the limit by one step right away
        return piece.CopyAtLevel(Math.Min(piece.reinforceLevel + LevelsPerRecommendation, maxLevel));
    }

    /// <summary>The materials for all levels up to the recommended one. They suffice on average, because attempts can fail.</summary>
    public static (ItemInfo Item, int Count)[] GetMaterialsToRecommendedLevel(ItemInfo piece)
    {
        int recommendedLevel = CopyAtRecommendedLevel(piece).reinforceLevel;
        List<(ItemInfo Item, float Count)> materials = [];
        ItemInfo reinforcedCopy = piece.Copy();
        while (reinforcedCopy.reinforceLevel < recommendedLevel)
        {
            materials.AddRange(GetExpectedMaterialsForNextLevel(reinforcedCopy));
            reinforcedCopy.IncreaseReinforceLevel();
        }
        return AddUpSameMaterials(materials);
    }

    static (ItemInfo Item, int Count)[] AddUpSameMaterials(List<(ItemInfo Item, float Count)> materials)
    {
        List<(ItemInfo Item, int Count)> totals = [];
        foreach (var sameMaterials in materials.GroupBy(material => material.Item.itemID))
        {
            ItemInfo item = sameMaterials.First().Item;
            float totalCount = sameMaterials.Sum(material => material.Count);
            totals.Add((item, (int)MathF.Ceiling(totalCount)));
        }
        return [.. totals];
    }

    /// <summary>The materials that the next reinforce level takes on average. With a success rate of 50 %, this is twice the price of an attempt.</summary>
    static IEnumerable<(ItemInfo Item, float Count)> GetExpectedMaterialsForNextLevel(ItemInfo piece)
    {
        foreach (var (material, countForAttempt) in Reinforcing.GetMaterials(piece))
        {
            int successPercent = Reinforcing.GetSuccessPercent(piece, blessingJewelCount: 0);
            yield return (material, countForAttempt * 100f / successPercent);
        }
    }

    /// <summary>What the next quality costs: the price of a synthesis if the bag contains a piece for it, otherwise that of a promotion.</summary>
    /// <param name="reinforcedPiece">The piece, or a copy of it, at the level that it will have by then.</param>
    public static (ItemInfo Item, int Count) GetNextQualityCost(ItemInfo reinforcedPiece) =>
        HasPieceForSynthesis(reinforcedPiece) ? Upgrading.GetSynthesisCost(reinforcedPiece) : Upgrading.GetPromotionCost(reinforcedPiece);

    static bool IsNextQualityDue(ItemInfo piece) =>
        !Reinforcing.CanBeReinforced(piece) && !IsHeldBackByLimit(piece) && Advisor.Instance.ShouldUpgrade(piece);

    static bool HasPieceForSynthesis(ItemInfo piece) => InventoryManager.Instance.GetItemsForSynthesis(piece).Exists(IsFreeForSynthesis);
}
