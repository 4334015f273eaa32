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

    /// <summary>
    /// The quality of the materials that monsters of the ice kingdom and of hellfire drop in place of jewels, whatever the jewel's quality is. Only the
    /// monsters of the forest drop jewels.
    /// </summary>
    const eItemQuality QualityOfMaterialsInsteadOfJewels = A;

    const eItemQuality LowestQualityOfJewels = A;

    /// <summary>
    /// Returns random equipment, a random rune or a random jewel. If the chosen kind of item doesn't exist in this quality, returns a material.
    /// </summary>
    ItemInfo? GetRandomGearOrMaterial(eItemQuality quality)
    {
        int numberFrom0To99 = Random.Range(0, 100);
        bool isWeapon = numberFrom0To99 <= 10;
        bool isAccessory = numberFrom0To99 is > 10 and <= 20;
        bool isRune = numberFrom0To99 is > 20 and <= 30;
        bool isJewel = numberFrom0To99 is > 30 and <= 50 && quality is A or S;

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
            return GetRandomMaterialOrJewelOfQualityB();
        const int jewelPercent = 35;
        bool isJewel = Random.Range(0, 100) < jewelPercent;
        return isJewel ? GetRandomJewel(quality) : GetRandomMaterial(quality);
    }

    /// <summary>Returns a random material of quality B. Seldom, the forest gives a jewel instead, and the other ladders give a material of quality A.</summary>
    ItemInfo? GetRandomMaterialOrJewelOfQualityB()
    {
        const int jewelPermilleInForest = 3;
        const int higherQualityPercent = 5;
        // Only the forest uses this random number. The other ladders draw it too: without it, all random numbers that follow there would be different.
        int randomPermilleForForest = Random.Range(0, 1000);
        if (IsInForest)
        {
            bool isJewel = randomPermilleForForest < jewelPermilleInForest;
            return isJewel ? GetRandomJewel(LowestQualityOfJewels) : GetRandomMaterial(B);
        }
        bool isHigherQuality = Random.Range(0, 100) < higherQualityPercent;
        return GetRandomMaterial(isHigherQuality ? A : B);
    }

    static bool IsInForest => GameManager.Instance.GetCurrentLadder() == eStageMode.Forest;
}
