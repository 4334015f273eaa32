using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>Picks the contents of the store's random boxes. The windows that show the odds to the player read them from here.</summary>
public static class RandomBoxes
{
    /// <summary>
    /// The percentage of items with the quality S in random boxes that contain items of the qualities A and S. These boxes cost honour points or jewels.
    /// </summary>
    public const int PercentOfQualityS = 30;

    /// <summary>
    /// The percentage of raid items in the random boxes with weapons or armour that cost money. All other items in these boxes are those that can be found in
    /// the dungeons of the world map.
    /// </summary>
    public const int PercentOfRaidItems = 96;

    /// <summary>The percentages of the three grades of scrolls, beginning with the lowest grade.</summary>
    public static readonly int[] PercentOfScrollGrades = [50, 35, 15];

    /// <summary>The number of failed attempts to pick an item after which a box counts as empty.</summary>
    const int MaxAttempts = 20;

    const int ScrollKinds = 3;

    /// <summary>The contents of the material boxes, with the lowest and highest number of each material.</summary>
    static readonly Dictionary<eStoreItemID, (eItemID Item, eItemQuality Quality, int MinCount, int MaxCount)[]> materials = new()
    {
        [RandomMaterialBoxA] =
        [
            (Essence, S, 3, 9), (Metal, S, 3, 9), (Fabric, S, 3, 9), (eItemID.Panel, S, 3, 9), (Powder, S, 3, 9), (JewelPiece, S, 3, 9),
        ],
        [RandomMaterialBoxB] =
        [
            (Essence, S, 30, 59), (ReinforcedMetal, S, 20, 59), (ReinforcedFabric, S, 20, 59),
            (ReinforcedPanel, S, 20, 59), (ReinforcedPowder, S, 20, 59), (ReinforcedJewelPiece, S, 20, 59),
        ],
        [RandomMaterialBoxC] =
        [
            (MagicPowder, A, 200, 499), (MagicStone, A, 50, 149), (SmudgedCrystal, A, 100, 249),
            (IceCrystal, A, 150, 399), (PurifiedCrystal, S, 20, 59), (BrilliantIceCrystal, S, 30, 79),
        ],
    };

    static ItemData Items => ItemData.Instance;
    static RandomSource random => World.Current.Random;

    public static int GetReinforceLevel(eStoreItemID box) => box switch
    {
        RandomBoxSWeapon30 or RandomBoxSArmor30 => 30,
        RandomBoxSAccessory30 => 50,
        _ => 0,
    };

    /// <summary>Picks the contents of a box. The list is empty if the offer isn't a box.</summary>
    public static List<ItemInfo> PickContents(StoreInfo offer)
    {
        eStoreItemID box = offer.GetStoreItemID();
        if (materials.ContainsKey(box))
            return PickMaterials(box);
        return offer.GetSoldAsset() == eAssetType.RandomBox ? [PickItem(box)] : [];
    }

    static List<ItemInfo> PickMaterials(eStoreItemID box)
    {
        List<ItemInfo> pickedMaterials = [];
        bool hasNewContent = DataManager.CanOpenNewContent();
        foreach (var (id, quality, minCount, maxCount) in materials[box])
        {
            // In these boxes, materials of a lower quality than S are only useful on main servers that have the later regions, such as the ice kingdom.
            bool isOnlyForNewContent = quality != S;
            if (isOnlyForNewContent && !hasNewContent)
                continue;
            int count = random.Range(minCount, maxCount + 1);
            ItemInfo material = Items.GetItem(id, quality)!;
            material.SetItemCount(count);
            pickedMaterials.Add(material);
        }
        return pickedMaterials;
    }

    static ItemInfo PickItem(eStoreItemID box)
    {
        // An attempt fails if the picked kind of item doesn't exist in the picked quality.
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            ItemInfo? item = PickItemIfItExists(box);
            if (item is null)
                continue;
            ReinforceAsInBox(item, box);
            return item;
        }
        throw new InvalidOperationException($"The box {box} is empty.");
    }

    /// <summary>Gives an item the reinforce level that items from this box have. Most boxes contain items that aren't reinforced.</summary>
    internal static void ReinforceAsInBox(ItemInfo item, eStoreItemID box)
    {
        int reinforceLevel = GetReinforceLevel(box);
        if (reinforceLevel == 0)
            return;
        item.SetReinforceLevel(reinforceLevel);
        item.ComputeStatLines();
    }

    static ItemInfo? PickItemIfItExists(eStoreItemID box) => box switch
    {
        RandomRuneB => Items.GetRandomRune(B),
        RandomWeaponB => Items.GetRandomWeapon(B, fromWorldMap: false),
        RandomArmorB => Items.GetRandomArmor(B, fromWorldMap: false),
        RandomAccessoryB => Items.GetRandomAccessory(B),
        RandomJewel1 => Items.GetRandomJewel(A),
        RandomRuneAS1 or RandomRuneAS2 => Items.GetRandomRune(PickQualityAOrS()),
        RandomWeaponAS1 or RandomWeaponAS2 => Items.GetRandomWeapon(PickQualityAOrS(), fromWorldMap: false),
        RandomArmorAS1 or RandomArmorAS2 => Items.GetRandomArmor(PickQualityAOrS(), fromWorldMap: false),
        RandomAccessoryAS1 or RandomAccessoryAS2 => Items.GetRandomAccessory(PickQualityAOrS()),
        RandomJewel2 or RandomJewel3 => Items.GetRandomJewel(PickQualityAOrS()),
        RandomBoxSWeapon30 => RollPercent() < PercentOfRaidItems
            ? Items.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.None)
            : Items.GetRandomWeapon(S, fromWorldMap: true),
        RandomBoxSArmor30 => RollPercent() < PercentOfRaidItems
            ? Items.GetRandomRaidItem(eEquipmentCategoryType.Armor, eEquipmentType.None)
            : Items.GetRandomArmor(S, fromWorldMap: true),
        RandomBoxSAccessory30 => Items.GetRandomAccessory(S),
        RandomScrollBox => PickScroll(),
        _ => null,
    };

    /// <summary>All scrolls of a grade.</summary>
    /// <param name="grade">0 for the lowest grade, 2 for the highest.</param>
    public static List<ItemInfo> GetScrolls(int grade) =>
        [.. Enumerable.Range(0, ScrollKinds).Select(kind => Items.GetItem(GetScrollID(grade, kind))!)];

    static ItemInfo? PickScroll()
    {
        int grade = PickScrollGrade();
        const int percentOfKind = 33;    // and 34 for the last kind
        int kind = Math.Min(RollPercent() / percentOfKind, ScrollKinds - 1);
        return Items.GetItem(GetScrollID(grade, kind));
    }

    static eItemID GetScrollID(int grade, int kind) => MagicScrollSplash + grade * ScrollKinds + kind;

    static int PickScrollGrade()
    {
        const int lowGrade = 0, middleGrade = 1, highGrade = 2;
        int percentOfHigh = PercentOfScrollGrades[highGrade];
        int percentOfMiddle = PercentOfScrollGrades[middleGrade];

        int percent = RollPercent();
        if (percent < percentOfHigh)
            return highGrade;
        return percent < percentOfHigh + percentOfMiddle ? middleGrade : lowGrade;
    }

    static eItemQuality PickQualityAOrS() => RollPercent() < PercentOfQualityS ? S : A;

    static int RollPercent() => random.Range(0, 100);
}
