namespace Vellicor.Game;

/// <summary>The potions that the player has chosen for a run through a dungeon, and what they add to each stat.</summary>
public sealed class ActivePotions
{
    public static readonly ActivePotions None = new([]);

    /// <summary>What all potions together add to each stat. 0.7 is 70 %.</summary>
    readonly float[] bonusByStat = new float[(int)eStatType.Max];

    public ActivePotions(IReadOnlyList<ItemInfo> potions)
    {
        ChosenPotions = potions;
        foreach (ItemInfo potion in potions)
        {
            Potion kind = Potion.Find(potion.itemID)!;
            bonusByStat[(int)kind.FirstStat] += potion.GetPotionEffectRatio();
            bonusByStat[(int)kind.SecondStat] += potion.GetPotionEffectRatio();
        }
    }

    public IReadOnlyList<ItemInfo> ChosenPotions { get; }

    public float GetStatBonus(eStatType stat) => bonusByStat[(int)stat];
}
