using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>Boxes from the material and the basement dungeon. They wait for the player as long as he likes.</summary>
public sealed class UserMaterialStorageData
{
    const int MaxChance = 100;
    const float LastFloor = 10f;

    /// <summary>When nothing drops, something is given: mostly ore.</summary>
    const int OreChance = 61, OreKinds = 5, OtherKinds = 3;

    /// <param name="Percentage">On the ground floor; it grows up to the highest on the tenth.</param>
    readonly record struct MaterialDrop(eItemID Item, eItemQuality Quality, int Percentage, int MaxPercentage, int MaxAmount);

    static readonly MaterialDrop[] ores =
    [
        new(Ore1, A, 30, 50, 1),
        new(Ore2, A, 30, 50, 2),
        new(Ore3, A, 30, 50, 2),
        new(Ore4, A, 30, 50, 2),
        new(Ore5, A, 30, 50, 2),
    ];

    static readonly MaterialDrop[] firstServerDrops =
    [
        .. ores,
        new(MagicPowder,     A, 20, 50, 6),
        new(IceCrystal,      A, 20, 50, 5),
        new(SmudgedCrystal,  A, 20, 40, 3),
        new(BlessingJewel,   A, 3,  5,  1),
        new(MagicStone,      A, 20, 40, 3),
    ];

    static readonly MaterialDrop[] otherServersDrops =
    [
        .. ores,
        new(Essence,         S, 20, 50, 6),
        new(Fabric,          S, 20, 50, 5),
        new(eItemID.Panel,   S, 20, 40, 3),
        new(Powder,          S, 20, 40, 3),
        new(BlessingJewel,   A, 3,  5,  1),
        new(Metal,           S, 20, 40, 2),
    ];

    /// <summary>The oldest first.</summary>
    readonly List<UserMaterialStorageInfoClass> storageInfoList = [];

    static RandomSource chance => World.Current.Random;

    /// <summary>The newest first.</summary>
    public List<UserMaterialStorageInfoClass> GetMyStorageList() => [.. Enumerable.Reverse(storageInfoList)];

    public void RemoveItem(UserMaterialStorageInfoClass item) => storageInfoList.Remove(item);

    /// <summary>A floor was cleared. Without room its reward is lost, and the player is told.</summary>
    /// <param name="factor">The basement gives twice as much.</param>
    /// <returns>False when there was no room.</returns>
    public bool AddNewitem(int level, int factor)
    {
        if (!HasRoom())
            return false;
        MaterialDrop[] drops = DataManager.GetMainServer() == 1 ? firstServerDrops : otherServersDrops;
        List<AssetInfoClass> assets = [];
        foreach (MaterialDrop drop in drops)
            if (chance.Range(0, MaxChance) < ChanceOf(drop, level))
                assets.Add(Roll(drop, factor));
        if (assets.Count == 0)
            assets.Add(Roll(drops[chance.Range(0, MaxChance) < OreChance ? chance.Range(0, OreKinds) : OreKinds + chance.Range(0, OtherKinds)], factor));
        Add(assets);
        return true;
    }

    /// <summary>Keeps a box with these assets, as far as there is room.</summary>
    public void AddItem(List<AssetInfoClass> items)
    {
        if (HasRoom())
            Add(items);
    }

    /// <summary>Boxes that still fit in.</summary>
    public int Room => Math.Max(0, DataManager.Instance.userData.GetMaterialStorageMaxRowCount() - storageInfoList.Count);

    public bool IsFull => Room == 0;

    bool HasRoom()
    {
        if (!IsFull)
            return true;
        Toast.Show("임시 창고가 가득 차서 보상을 보관하지 못했습니다.");
        return false;
    }

    void Add(List<AssetInfoClass> assets) => storageInfoList.Add(new() { assets = [.. assets] });

    public string ToJson() => Json.Write(storageInfoList);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (UserMaterialStorageInfoClass box in Json.Read<List<UserMaterialStorageInfoClass>>(data))
        {
            box.assets = [.. box.assets?.OfType<AssetInfoClass>() ?? []];
            storageInfoList.Add(box);
        }
    }

    static int ChanceOf(MaterialDrop drop, int level) =>
        Math.Clamp(drop.Percentage + (int)MathF.Floor(level / LastFloor * (drop.MaxPercentage - drop.Percentage)), drop.Percentage, drop.MaxPercentage);

    static AssetInfoClass Roll(MaterialDrop drop, int factor) => Reward.Item(drop.Item, drop.Quality, chance.Range(1, drop.MaxAmount + 1) * factor);
}
