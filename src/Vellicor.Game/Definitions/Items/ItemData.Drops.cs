using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>Draws the item that a defeated monster drops.</summary>
    public ItemInfo GetRandomItem()
    {
        UserData user = DataManager.Instance.userData;
        eItemQuality quality = DrawQuality(user);
        bool prefersMaterial = user.GetMaterialDropRate() >= Random.Value;
        return (prefersMaterial ? DrawMaterialOrJewel(quality) : DrawGearOrMaterial(quality))!;
    }

    static eItemQuality DrawQuality(UserData user)
    {
        float randomValue = Random.Value;
        if (IsAtLeast(S))
            return S;
        if (IsAtLeast(A))
            return A;
        return IsAtLeast(B) ? B : C;

        // The drop rate of a quality is the probability of this quality and all higher ones together.
        bool IsAtLeast(eItemQuality quality) => randomValue < user.GetItemDropQualityRate(quality);
    }

    /// <summary>
    /// The quality of the materials that monsters of the ice kingdom and of hellfire drop in place of jewels, whatever the jewel's quality is. Only the monsters
    /// of the forest drop jewels.
    /// </summary>
    const eItemQuality QualityOfMaterialsInsteadOfJewels = A;

    /// <summary>The lowest quality in which there are jewels.</summary>
    const eItemQuality LowestQualityOfJewels = A;

    /// <summary>Draws equipment, a rune or a jewel. If the drawn kind of item doesn't exist in this quality, a material is drawn instead.</summary>
    ItemInfo? DrawGearOrMaterial(eItemQuality quality)
    {
        int numberFrom0To99 = Random.Range(0, 100);
        bool isWeapon = numberFrom0To99 <= 10;
        bool isAccessory = numberFrom0To99 is > 10 and <= 20;
        bool isRune = numberFrom0To99 is > 20 and <= 30;
        bool isJewel = numberFrom0To99 is > 30 and <= 50 && quality is A or S;

        if (isWeapon)
            return GetRandomWeapon(DrawWeaponType(), quality);
        if (isAccessory)
            return quality == C ? GetRandomMaterial(C) : GetRandomAccessory(quality);
        if (isRune)
            return quality == C ? GetRandomMaterial(C) : GetRandomRune(quality);
        if (isJewel)
            return IsInForest ? GetRandomJewel(quality) : GetRandomMaterial(QualityOfMaterialsInsteadOfJewels);

        var armorType = (eArmorType)Random.Range((int)eArmorType.Fabric, (int)eArmorType.Max);
        return GetRandomArmor(armorType, quality);
    }

    /// <summary>Draws a material, or sometimes a jewel if the quality is B or higher.</summary>
    ItemInfo? DrawMaterialOrJewel(eItemQuality quality)
    {
        if (quality == C)
            return GetRandomMaterial(C);
        if (quality == B)
            return DrawMaterialOrJewelOfQualityB();
        bool isJewel = Random.Range(0, 100) < 35;
        return isJewel ? GetRandomJewel(quality) : GetRandomMaterial(quality);
    }

    /// <summary>Draws a material of quality B, or seldom something better: a jewel in the forest, and a material of quality A on the other ladders.</summary>
    ItemInfo? DrawMaterialOrJewelOfQualityB()
    {
        // Only the forest uses this random number. It is also drawn in the ice kingdom and in hellfire, so that the order of the random draws is the same
        // everywhere.
        int permilleForForest = Random.Range(0, 1000);
        if (IsInForest)
        {
            bool isJewel = permilleForForest < 3;
            return isJewel ? GetRandomJewel(LowestQualityOfJewels) : GetRandomMaterial(B);
        }
        bool isHigherQuality = Random.Range(0, 100) < 5;
        return GetRandomMaterial(isHigherQuality ? A : B);
    }

    static bool IsInForest => GameManager.Instance.GetCurrentStageMode() == eStageMode.Forest;
}
