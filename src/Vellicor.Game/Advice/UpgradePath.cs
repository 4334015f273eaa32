namespace Vellicor.Game;

/// <summary>The way of a piece that shall rise: levels, the player's limit for them, the next grade. Marks stand on the step that is next.</summary>
static class UpgradePath
{
    static UserData Player => DataManager.Instance.userData;

    public static bool IsReinforcingNext(ItemInfo piece) => Reinforcing.CanBeReinforced(piece) && Advisor.Instance.ShouldUpgrade(piece);
    public static bool IsLimitNext(ItemInfo piece) => IsHeldBackByLimit(piece) && Advisor.Instance.ShouldUpgrade(piece);
    public static bool IsPromotionNext(ItemInfo piece) => IsNextGradeDue(piece) && !HasPieceForSynthesis(piece);
    public static bool IsSynthesisNext(ItemInfo piece) => IsNextGradeDue(piece) && HasPieceForSynthesis(piece);

    /// <summary>It only remains to begin. What only later levels take is offered when they come.</summary>
    public static bool HasMaterialsToStart(ItemInfo piece) => IsReinforcingNext(piece) && Payment.CanPay([.. GetMaterialsToNextGoal(piece).Take(Reinforcing.GetMaterials(piece).Length)]);

    /// <summary>Only the player's own limit keeps the piece from rising, and a touch raises that.</summary>
    public static bool IsHeldBackByLimit(ItemInfo piece) => !Reinforcing.CanBeReinforced(piece) && piece.CanReinforce(applyLimitLevel: false)
        && Player.IsReinforceLimitDue;

    /// <summary>To be fused: nothing is lost with it, and nobody shall wear it.</summary>
    public static bool IsFreeForSynthesis(ItemInfo piece) => piece.GetLossText().Length == 0 && Advisor.Instance.IsSpare(piece);

    /// <summary>Up to here marks lead in one go: the lower grades end there. A limit that a touch raises is no end.</summary>
    public static ItemInfo GetAtNextGoal(ItemInfo piece)
    {
        int most = piece.GetReinforceMaxLevelForUpgrade(applyLimitLevel: true);
        if (piece.IsMaxItemQuality() && Player.IsReinforceLimitDue)
            most = Math.Max(most, Player.GetReinforceLimitLevelValue(1));
        return piece.AtLevel(Math.Min(piece.reinforceLevel + 5, most));
    }

    /// <summary>With the attempts that fail on the way.</summary>
    public static (ItemInfo Item, int Count)[] GetMaterialsToNextGoal(ItemInfo piece)
    {
        int goal = GetAtNextGoal(piece).reinforceLevel;
        List<(ItemInfo Item, float Count)> needs = [];
        for (ItemInfo next = piece.ShallowCopy(needToReset: false); next.reinforceLevel < goal; next.IncreaseReinforceLevel())
            needs.AddRange(Reinforcing.GetMaterials(next).Select(need => (need.Item, need.Count * 100f / Reinforcing.GetSuccessPercent(next, jewels: 0))));
        return [.. from need in needs
                   group need by need.Item.itemID into all
                   select (all.First().Item, (int)MathF.Ceiling(all.Sum(need => need.Count)))];
    }

    /// <summary>What the next grade takes after these levels: another piece is cheaper than stones.</summary>
    public static (ItemInfo Item, int Count) GetGradeCost(ItemInfo piece) =>
        HasPieceForSynthesis(GetAtNextGoal(piece)) ? Upgrading.GetSynthesisCost(piece) : Upgrading.GetPromotionCost(piece);

    static bool IsNextGradeDue(ItemInfo piece) => !Reinforcing.CanBeReinforced(piece) && !IsHeldBackByLimit(piece) && Advisor.Instance.ShouldUpgrade(piece);

    static bool HasPieceForSynthesis(ItemInfo piece) => InventoryManager.Instance.GetSynthesisItemList(piece).Exists(IsFreeForSynthesis);
}
