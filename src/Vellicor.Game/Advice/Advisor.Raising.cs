namespace Vellicor.Game;

/// <summary>Which pieces shall get levels, or another grade.</summary>
public sealed partial class Advisor
{
    /// <summary>Steps from the look at one piece to that at the next: each takes a while.</summary>
    const int Interval = 6;

    readonly HashSet<ItemInfo> raised = [];
    int looked;

    /// <summary>As it was when its turn came, and still is.</summary>
    public bool IsRaisingDue(ItemInfo? piece) => piece is not null && raised.Contains(piece) && ShouldRise(piece);

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || !World.Every(Interval) || Plan.Pieces is not { Length: > 0 } pieces)
            return;
        ItemInfo piece = pieces[looked = (looked + 1) % pieces.Length];
        if (ShouldRise(piece))
            raised.Add(piece);
        else
            raised.Remove(piece);
    }

    /// <summary>
    /// In the bag a piece gets the first levels, without which it isn't put on. What is worn rises when levels and grades together make the party
    /// clearly stronger: a single level does next to nothing. And only when the whole way can be paid: none shall be left weaker than before.
    /// </summary>
    public bool ShouldRise(ItemInfo piece)
    {
        Wardrobe shall = Plan;
        if (shall.IsSpare(piece))
            return false;
        if (!piece.equipped)
            return piece.reinforceLevel < Wardrobe.FirstLevels && Bag.Contains(piece) && shall.GetWearer(piece) is { } hero
                && !GetBetterGear(hero).Contains(piece) && ItemShop.IsWithinReach(Raising.MaterialsToGoal(piece), isWorthJewels: true);
        if (Raising.IsHeldBack(piece))
            return true;
        List<Outfit> wearers = (piece.equippedCharacter is { } wearer ? [wearer] : Party).ConvertAll(hero => new Outfit(hero, Worth.Of));
        float least = wearers.Sum(outfit => outfit.Strength) / LeastPart;
        Worth now = Worth.Of(piece);
        List<ItemInfo> grades = [piece];
        while (wearers.Sum(outfit => outfit.GetGain(Worth.Of(Raising.AtGoal(grades[^1])) - now)) < least)
        {
            if (Upgrading.Next(grades[^1]) is not { } next)
                return false;
            grades.Add(next);
        }
        return ItemShop.IsWithinReach([.. grades.SelectMany(Raising.MaterialsToGoal), .. grades.SkipLast(1).Select(Raising.CostOfGrade)], isWorthJewels: true);
    }
}
