namespace Vellicor.Game;

/// <summary>Marks call for a worn piece when levels and grades together make its hero clearly stronger: a single level does next to nothing.</summary>
static class Bettering
{
    /// <summary>The player can pay the whole way to the grade in which it helps: no piece shall be left weaker than before.</summary>
    public static bool IsDue(ItemInfo worn)
    {
        if (!Reinforcing.IsUsed(worn))
            return false;
        List<UserCharacterInfo> heroes = worn.equippedCharacter is { } wearer ? [wearer]
            : DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);    // a rune helps everybody
        long power = heroes.Sum(hero => hero.GetTotalBattlePower(eUserInfoType.Normal)), factor = heroes.Sum(hero => hero.GradeFactor);
        List<ItemInfo> grades = [worn];
        while (factor * GetGain(worn, grades[^1]) <= power / UserCharacterInfo.LeastPart)
        {
            if (Upgrading.Next(grades[^1]) is not { } next)
                return false;
            grades.Add(next);
        }
        return ItemShop.IsWithinReach([.. grades.SelectMany(Reinforcing.MaterialsToGoal), .. grades.SkipLast(1).Select(Upgrading.Cost)], isWorthJewels: true);
    }

    /// <summary>What the piece wins once it is reinforced in a grade, before the stars multiply it.</summary>
    static long GetGain(ItemInfo worn, ItemInfo grade)
    {
        ItemInfo better = Reinforcing.AtGoal(grade);
        long gain = 0;
        for (eStatType stat = eStatType.Attack; stat <= eStatType.MagicDefence; stat++)
            gain += better.GetWornStat(stat) - worn.GetWornStat(stat);
        return gain;
    }
}
