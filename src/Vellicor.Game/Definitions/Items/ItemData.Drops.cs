using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>What a beaten monster drops. There is always something.</summary>
    public ItemInfo GetRandomItem()
    {
        UserData user = DataManager.Instance.userData;
        eItemQuality quality = DropQuality(user);
        ItemInfo item = (user.GetMaterialDropRate() < Chance.Value ? DropGear(quality) : DropMaterial(quality))!;
        if (item.itemType is eItemType.Rune or eItemType.Equipment)
            item.SetReinforceLevel(0);
        return item;
    }

    static eItemQuality DropQuality(UserData user)
    {
        float roll = Chance.Value;
        return roll < user.GetItemDropQualityRate(S) ? S
            : roll < user.GetItemDropQualityRate(A) ? A
            : roll < user.GetItemDropQualityRate(B) ? B
            : C;
    }

    ItemInfo? DropGear(eItemQuality quality)
    {
        switch (Chance.Range(0, 100))
        {
            case <= 10:
                return GetRandomWeapon(RandomWeaponType(), quality);
            case <= 20:
                return quality == C ? GetRandomMaterial(C) : GetRandomAccessory(quality);
            case <= 30:
                return quality == C ? GetRandomMaterial(C) : GetRandomRune(quality);
            case <= 50 when quality is A or S:
                return IsInForest ? GetRandomJewel(quality) : GetRandomMaterial(A);
            default:
                return GetRandomArmor((eArmorType)Chance.Range((int)eArmorType.Fabric, (int)eArmorType.Max), quality);
        }
    }

    ItemInfo? DropMaterial(eItemQuality quality)
    {
        switch (quality)
        {
            case A or S:
                return Chance.Range(0, 100) < 35 ? GetRandomJewel(quality) : GetRandomMaterial(quality);
            case B:
                int rare = Chance.Range(0, 1000);
                return IsInForest
                    ? rare <= 2 ? GetRandomJewel(A) : GetRandomMaterial(B)
                    : GetRandomMaterial(Chance.Range(0, 100) < 5 ? A : B);
            default:
                return GetRandomMaterial(C);
        }
    }

    static bool IsInForest => GameManager.Instance.GetCurrentStageMode() == eStageMode.Forest;
}
