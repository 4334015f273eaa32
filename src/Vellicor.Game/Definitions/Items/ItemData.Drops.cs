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
        ItemInfo item = (prefersMaterial ? DrawMaterialOrJewel(quality) : DrawGearOrMaterial(quality))!;
        if (item.itemType is eItemType.Rune or eItemType.Equipment)
            item.SetReinforceLevel(0);
        return item;
    }

    static eItemQuality DrawQuality(UserData user)
    {
        float randomValue = Chance.Value;
        if (randomValue < user.GetItemDropQualityRate(S))
            return S;
        if (randomValue < user.GetItemDropQualityRate(A))
            return A;
        return randomValue < user.GetItemDropQualityRate(B) ? B : C;
    }

    /// <summary>Draws equipment, a rune or a jewel. Where the grade has none of the drawn kind, there is a material instead.</summary>
    ItemInfo? DrawGearOrMaterial(eItemQuality quality)
    {
        int percent = Chance.Range(0, 100);
        switch (percent)
        {
            case <= 10:
                return GetRandomWeapon(DrawWeaponType(), quality);
            case <= 20:
                return quality == C ? GetRandomMaterial(C) : GetRandomAccessory(quality);
            case <= 30:
                return quality == C ? GetRandomMaterial(C) : GetRandomRune(quality);
            case <= 50 when quality is A or S:
                return IsInForest ? GetRandomJewel(quality) : GetRandomMaterial(A);
            default:
                var armorType = (eArmorType)Chance.Range((int)eArmorType.Fabric, (int)eArmorType.Max);
                return GetRandomArmor(armorType, quality);
        }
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
        // This chance is drawn on all ladders, although only the forest uses it.
        bool isJewelInForest = Chance.Range(0, 1000) <= 2;
        if (IsInForest)
            return isJewelInForest ? GetRandomJewel(A) : GetRandomMaterial(B);
        bool isHigherGrade = Chance.Range(0, 100) < 5;
        return GetRandomMaterial(isHigherGrade ? A : B);
    }

    static bool IsInForest => GameManager.Instance.GetCurrentStageMode() == eStageMode.Forest;
}
