namespace Vellicor.Game;

/// <summary>Which pieces shall rise.</summary>
public sealed partial class Advisor
{
    /// <summary>What adds less than this part to somebody's strength isn't worth its touches. Many small steps win the later game.</summary>
    public const int MinStep = 40;

    /// <summary>Steps from the look at one piece to that at the next: each takes a while.</summary>
    const int Interval = 6;

    readonly HashSet<ItemInfo> raised = [];
    int looked;

    /// <summary>For lists, which ask for many pieces at once: it was so when the piece's turn came, and still is.</summary>
    public bool KnownToRise(ItemInfo? piece) => piece is not null && raised.Contains(piece) && ShouldRise(piece);

    /// <summary>The next step on the piece's way is worth a mark, whichever that is.</summary>
    public bool ShouldRise(ItemInfo piece) => piece.equipped ? !Later.IsSpare(piece) && (WayUp.IsHeldBack(piece) || PaysToRaise(piece)) : RisesFirst(piece);

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || !World.EveryFrames(Interval) || Later.Pieces is not { Length: > 0 } pieces)
            return;
        ItemInfo piece = pieces[looked = (looked + 1) % pieces.Length];
        if (ShouldRise(piece))
            raised.Add(piece);
        else
            raised.Remove(piece);
    }

    /// <summary>As far as it takes to make its wearer stronger, levels and grades can be paid: none shall be left weaker than before.</summary>
    static bool PaysToRaise(ItemInfo piece)
    {
        List<Outfit> wearers = (piece.equippedCharacter is { } wearer ? [wearer] : Party).ConvertAll(hero => new Outfit(hero, Worth.Of));
        float least = wearers.Sum(outfit => outfit.Strength) / MinStep;
        Worth now = Worth.Of(piece);
        List<(ItemInfo, int)> price = [];
        for (ItemInfo reached = piece; ;)
        {
            ItemInfo goal = WayUp.AtGoal(reached);
            price.AddRange(WayUp.MaterialsToGoal(reached));
            if (wearers.Sum(outfit => outfit.GetGain(Worth.Of(goal) - now)) >= least)
                return ItemShop.IsWithinReach([.. price], Budget.ForGear);
            if (Upgrading.GetUpgraded(goal) is { } next)
            {
                price.Add(WayUp.CostOfGrade(reached));
                reached = next;
            }
            else if (goal.reinforceLevel > reached.reinforceLevel)
                reached = goal;
            else
                return false;
        }
    }
}
