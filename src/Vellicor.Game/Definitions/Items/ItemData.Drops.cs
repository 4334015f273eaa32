using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>Returns the random item that a defeated monster drops.</summary>
    public ItemInfo GetRandomItem()
    {
        UserData user = DataManager.Instance.userData;
        eItemQuality quality = GetRandomDropQuality(user);
        bool prefersMaterial = user.GetMaterialDropRate() >= Random.Value;
        return (prefersMaterial ? GetRandomMaterialOrJewel(quality) : GetRandomGearOrMaterial(quality))!;
    }

    static eItemQuality GetRandomDropQuality(UserData user)
    {
        ReadOnlySpan<eItemQuality> fromHighestQuality = [S, A, B];
        float randomValue = Random.Value;
        foreach (eItemQuality quality in fromHighestQuality)
        {
            float probabilityOfThisOrHigher = user.GetItemDropQualityRate(quality);
            if (randomValue < probabilityOfThisOrHigher)
                return quality;
        }
        return C;
    }

    /// <summary>Outside the forest, <see cref="GetRandomGearOrMaterial"/> returns a material of this quality in place of a jewel.</summary>
    const eItemQuality QualityOfMaterialsInsteadOfJewels = A;

    const eItemQuality LowestQualityOfJewels = A;

    /// <summary>
    /// Chooses by chance between a weapon, an accessory, a rune and armour, and in the qualities A and S also a jewel. Returns a random item of this kind. In
    /// quality C, a material takes the place of accessories and runes. Outside the forest, a material takes the place of jewels.
    /// </summary>
    ItemInfo? GetRandomGearOrMaterial(eItemQuality quality)
    {
        int numberFrom0To99 = Random.Range(0, 100);
        bool isWeapon = numberFrom0To99 < 11;
        bool isAccessory = numberFrom0To99 is >= 11 and < 21;
        bool isRune = numberFrom0To99 is >= 21 and < 31;
        bool canBeJewel = quality is A or S;
        bool isJewel = canBeJewel && numberFrom0To99 is >= 31 and < 51;

        if (isWeapon)
            return GetRandomWeapon(GetRandomWeaponType(), quality);
        if (isAccessory)
            return quality == C ? GetRandomMaterial(C) : GetRandomAccessory(quality);
        if (isRune)
            return quality == C ? GetRandomMaterial(C) : GetRandomRune(quality);
        if (isJewel)
            return IsInForest ? GetRandomJewel(quality) : GetRandomMaterial(QualityOfMaterialsInsteadOfJewels);

        var armorType = (eArmorType)Random.Range((int)eArmorType.Fabric, (int)eArmorType.Max);
        return GetRandomArmor(armorType, quality);
    }

    /// <summary>Returns a random material, or sometimes a jewel if the quality is B or higher.</summary>
    ItemInfo? GetRandomMaterialOrJewel(eItemQuality quality)
    {
        if (quality == C)
            return GetRandomMaterial(C);
        if (quality == B)
            return GetRandomDropForQualityB();
        const int jewelPercent = 35;
        bool isJewel = Random.Range(0, 100) < jewelPercent;
        return isJewel ? GetRandomJewel(quality) : GetRandomMaterial(quality);
    }

    /// <summary>
    /// Returns a random material of quality B. By chance, the result is a jewel in the forest, or a material of quality A in the Ice Kingdom and in Hellfire.
    /// </summary>
    ItemInfo? GetRandomDropForQualityB()
    {
        const int jewelPermilleInForest = 3;
        const int higherQualityPercent = 5;
        // Only the forest uses this random number. The other ladders draw it too: without it, all random numbers that follow there would be different.
        int alwaysDrawnPermille = Random.Range(0, 1000);
        if (IsInForest)
        {
            bool isJewel = alwaysDrawnPermille < jewelPermilleInForest;
            return isJewel ? GetRandomJewel(LowestQualityOfJewels) : GetRandomMaterial(B);
        }
        bool isHigherQuality = Random.Range(0, 100) < higherQualityPercent;
        return GetRandomMaterial(isHigherQuality ? A : B);
    }

    static bool IsInForest => GameManager.Instance.GetCurrentLadder() == eStageMode.Forest;
}
