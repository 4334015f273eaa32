using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>Draws the item that a defeated monster drops. There always is one.</summary>
    public ItemInfo GetRandomItem()
    {
        UserData user = DataManager.Instance.userData;
        eItemQuality quality = DrawQuality(user);
        bool prefersMaterial = user.GetMaterialDropRate() >= Chance.Value;
        return (prefersMaterial ? DrawMaterialOrJewel(quality) : DrawGearOrMaterial(quality))!;
    }

    static eItemQuality DrawQuality(UserData user)
    {
        float randomValue = Chance.Value;
        if (IsAtLeast(S))
            return S;
        if (IsAtLeast(A))
            return A;
        return IsAtLeast(B) ? B : C;

        // The rate of a grade is the chance of this grade and of all higher ones together.
        bool IsAtLeast(eItemQuality quality) => randomValue < user.GetItemDropQualityRate(quality);
    }

    /// <summary>
    /// Only the monsters of the forest drop jewels. In the ice kingdom and in hellfire the player gets a material of this grade in place of each jewel, even of
    /// one with grade S.
    /// </summary>
    const eItemQuality GradeOfMaterialsInsteadOfJewels = A;

    /// <summary>The lowest grade in which there are jewels.</summary>
    const eItemQuality LowestGradeOfJewels = A;

    /// <summary>Draws equipment, a rune or a jewel. Where the grade has none of the drawn kind, there is a material instead.</summary>
    ItemInfo? DrawGearOrMaterial(eItemQuality quality)
    {
        int numberFrom0To99 = Chance.Range(0, 100);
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
            return IsInForest ? GetRandomJewel(quality) : GetRandomMaterial(GradeOfMaterialsInsteadOfJewels);

        var armorType = (eArmorType)Chance.Range((int)eArmorType.Fabric, (int)eArmorType.Max);
        return GetRandomArmor(armorType, quality);
    }

    /// <summary>Draws a material. Instead of one of the higher grades there may be a jewel.</summary>
    ItemInfo? DrawMaterialOrJewel(eItemQuality quality)
    {
        if (quality == C)
            return GetRandomMaterial(C);
        if (quality == B)
            return DrawMaterialOrJewelOfGradeB();
        bool isJewel = Chance.Range(0, 100) < 35;
        return isJewel ? GetRandomJewel(quality) : GetRandomMaterial(quality);
    }

    /// <summary>Draws a material of grade B. With luck there is one of grade A instead, or in the forest a jewel.</summary>
    ItemInfo? DrawMaterialOrJewelOfGradeB()
    {
        // Only the forest uses this random number. It is also drawn in the ice kingdom and in hellfire, so that the order of the random draws is the same
        // everywhere.
        int permilleForForest = Chance.Range(0, 1000);
        if (IsInForest)
        {
            bool isJewel = permilleForForest < 3;
            return isJewel ? GetRandomJewel(LowestGradeOfJewels) : GetRandomMaterial(B);
        }
        bool isHigherGrade = Chance.Range(0, 100) < 5;
        return GetRandomMaterial(isHigherGrade ? A : B);
    }

    static bool IsInForest => GameManager.Instance.GetCurrentStageMode() == eStageMode.Forest;
}
