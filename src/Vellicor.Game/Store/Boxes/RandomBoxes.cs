using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game;

/// <summary>What comes out of a random box, and with which odds. The windows that tell the odds read them here.</summary>
public static class RandomBoxes
{
    /// <summary>Of the boxes for honour points and jewels; else it is an A.</summary>
    public const int PercentOfQualityS = 30;

    /// <summary>Of the boxes for money: an item of the raids; else one of the world map's dungeons.</summary>
    public const int PercentOfRaidItems = 96;

    /// <summary>How often a scroll is of the first, second and third grade.</summary>
    public static readonly int[] PercentOfScrollGrades = [50, 35, 15];

    const int MaxDraws = 20, ScrollKinds = 3;

    /// <summary>Six materials each, with the least and the most that comes. Those of grade A are left out where the cube makes nothing of them.</summary>
    static readonly Dictionary<eStoreItemID, (eItemID Item, eItemQuality Quality, int Least, int Most)[]> materials = new()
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
    static RandomSource Chance => World.Current.Random;

    /// <summary>The level with which the items of a box come.</summary>
    public static int GetReinforceLevel(eStoreItemID box) => box switch
    {
        RandomBoxSWeapon30 or RandomBoxSArmor30 => 30,
        RandomBoxSAccessory30 => 50,
        _ => 0,
    };

    /// <summary>Opens a box; an offer that is none gives nothing.</summary>
    public static List<ItemInfo> DrawItems(StoreInfo offer)
    {
        if (materials.TryGetValue(offer.GetStoreItemID(), out var rows))
            return [.. rows.Where(row => row.Quality == S || DataManager.CanOpenNewContent())
                .Select(row => Make(row.Item, row.Quality, Chance.Range(row.Least, row.Most + 1)))];
        return offer.GetReturnAsset() == eAssetType.RandomBox ? [DrawOne(offer.GetStoreItemID())] : [];
    }

    static ItemInfo DrawOne(eStoreItemID box)
    {
        // A kind may lack a grade: the next draw takes another kind.
        for (int i = 0; i < MaxDraws; i++)
            if (Pick(box) is { } item)
            {
                if (GetReinforceLevel(box) is > 0 and var level)
                {
                    item.SetReinforceLevel(level);
                    item.SetData();
                }
                return item;
            }
        throw new InvalidOperationException($"The box {box} is empty.");
    }

    static ItemInfo? Pick(eStoreItemID box) => box switch
    {
        RandomRuneB => Items.GetRandomRune(B),
        RandomWeaponB => Items.GetRandomWeapon(B, worldMapItem: false),
        RandomArmorB => Items.GetRandomArmor(B, worldMapItem: false),
        RandomAccessoryB => Items.GetRandomAccessory(B),
        RandomJewel1 => Items.GetRandomJewel(A),
        RandomRuneAS1 or RandomRuneAS2 => Items.GetRandomRune(AOrS()),
        RandomWeaponAS1 or RandomWeaponAS2 => Items.GetRandomWeapon(AOrS(), worldMapItem: false),
        RandomArmorAS1 or RandomArmorAS2 => Items.GetRandomArmor(AOrS(), worldMapItem: false),
        RandomAccessoryAS1 or RandomAccessoryAS2 => Items.GetRandomAccessory(AOrS()),
        RandomJewel2 or RandomJewel3 => Items.GetRandomJewel(AOrS()),
        RandomBoxSWeapon30 => Percent() < PercentOfRaidItems
            ? Items.GetRandomRaidItem(eEquipmentCategoryType.Weapon, eEquipmentType.None) : Items.GetRandomWeapon(S, worldMapItem: true),
        RandomBoxSArmor30 => Percent() < PercentOfRaidItems
            ? Items.GetRandomRaidItem(eEquipmentCategoryType.Armor, eEquipmentType.None) : Items.GetRandomArmor(S, worldMapItem: true),
        RandomBoxSAccessory30 => Items.GetRandomAccessory(S),
        RandomScrollBox => Items.GetItem(Scroll(GradeOfScroll(), kind: Math.Min(Percent() / 33, ScrollKinds - 1))),
        _ => null,
    };

    /// <param name="grade">From 0 on.</param>
    public static List<ItemInfo> GetScrolls(int grade) => [.. Enumerable.Range(0, ScrollKinds).Select(kind => Items.GetItem(Scroll(grade, kind))!)];

    static eItemID Scroll(int grade, int kind) => MagicScrollSplash + grade * ScrollKinds + kind;

    static int GradeOfScroll() => Percent() switch
    {
        var roll when roll < PercentOfScrollGrades[2] => 2,
        var roll when roll < PercentOfScrollGrades[2] + PercentOfScrollGrades[1] => 1,
        _ => 0,
    };

    static eItemQuality AOrS() => Percent() < PercentOfQualityS ? S : A;

    static int Percent() => Chance.Range(0, 100);

    static ItemInfo Make(eItemID id, eItemQuality quality, int count)
    {
        ItemInfo item = Items.GetItem(id, quality)!;
        item.SetItemCount(count);
        return item;
    }
}
