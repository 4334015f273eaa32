using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// The temporary storage for rewards of the material dungeon and the basement dungeon. Each reward is a box, which stays until the player opens it.
/// </summary>
public sealed class UserMaterialStorageData
{
    const int HundredPercent = 100;

    /// <summary>The floor on which the chances reach their maximum.</summary>
    const float FloorOfMaxChance = 10f;

    /// <summary>
    /// If no material drops for a cleared floor, the player gets a single kind as a consolation. This is the chance in percent that it is an ore.
    /// </summary>
    const int OreChance = 61;

    /// <summary>The number of ores at the beginning of each table of drops.</summary>
    const int OreKinds = 5;

    /// <summary>
    /// If no material drops for a cleared floor, the player gets one as a consolation: an ore, or one of this many other materials. They follow the ores in
    /// each table of drops.
    /// </summary>
    const int OtherKinds = 3;

    /// <summary>A material that the player can get for a cleared floor.</summary>
    /// <param name="Percentage">The chance on the first floor in percent.</param>
    /// <param name="MaxPercentage">The chance from the tenth floor on in percent.</param>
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

    /// <summary>All boxes, with the oldest first.</summary>
    readonly List<UserMaterialStorageInfoClass> boxes = [];

    static RandomSource random => World.Current.Random;

    public List<UserMaterialStorageInfoClass> GetBoxesFromNewest() => [.. Enumerable.Reverse(boxes)];

    public void RemoveBox(UserMaterialStorageInfoClass box) => boxes.Remove(box);

    /// <summary>Adds a box with the random reward for a cleared floor. Without room the reward is lost, and a toast says so.</summary>
    /// <param name="amountFactor">Multiplies the amounts. The basement gives twice as much.</param>
    /// <returns>False when there was no room.</returns>
    public bool TryAddRewardForFloor(int floor, int amountFactor)
    {
        if (!RequireRoom())
            return false;

        MaterialDrop[] possibleDrops = DataManager.IsFirstMainServer ? firstServerDrops : otherServersDrops;
        List<AssetInfoClass> rewards = [];
        foreach (MaterialDrop drop in possibleDrops)
        {
            bool hasDropped = random.Range(0, HundredPercent) < GetPercentage(drop, floor);
            if (hasDropped)
                rewards.Add(CreateReward(drop, amountFactor));
        }
        if (rewards.Count == 0)
            rewards.Add(CreateReward(ChooseConsolation(possibleDrops), amountFactor));
        AddBox(rewards);
        return true;
    }

    /// <summary>
    /// Chooses the material that the player gets when nothing has dropped: an ore, or one of the materials that follow the ores in the table.
    /// </summary>
    static MaterialDrop ChooseConsolation(MaterialDrop[] possibleDrops)
    {
        bool isOre = random.Range(0, HundredPercent) < OreChance;
        return isOre
            ? possibleDrops[random.Range(0, OreKinds)]
            : possibleDrops[OreKinds + random.Range(0, OtherKinds)];
    }

    /// <summary>Adds a box with these assets. Without room they are lost, and a toast says so.</summary>
    public void AddBoxIfRoom(List<AssetInfoClass> assets)
    {
        if (RequireRoom())
            AddBox(assets);
    }

    /// <summary>The number of boxes for which there is room.</summary>
    public int FreeBoxCount => Math.Max(0, DataManager.Instance.userData.GetMaterialStorageMaxRowCount() - boxes.Count);

    public bool IsFull => FreeBoxCount == 0;

    /// <summary>Whether there is room for another box. If not, a toast says so.</summary>
    bool RequireRoom()
    {
        if (!IsFull)
            return true;
        Toast.Show("임시 창고가 가득 차서 보상을 보관하지 못했습니다.");
        return false;
    }

    void AddBox(List<AssetInfoClass> assets) => boxes.Add(new UserMaterialStorageInfoClass { assets = [.. assets] });

    public string ToJson() => Json.Write(boxes);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        List<UserMaterialStorageInfoClass> savedBoxes = Json.Read<List<UserMaterialStorageInfoClass>>(data);
        savedBoxes.ForEach(RemoveMissingAssets);
        boxes.AddRange(savedBoxes);
    }

    /// <summary>Removes null from the contents of a box. Damaged saves can contain it.</summary>
    static void RemoveMissingAssets(UserMaterialStorageInfoClass box)
    {
        AssetInfoClass?[] savedAssets = box.assets ?? [];
        box.assets = [.. savedAssets.OfType<AssetInfoClass>()];
    }

    /// <summary>The chance of a material on a floor in percent.</summary>
    static int GetPercentage(MaterialDrop drop, int floor)
    {
        float progress = floor / FloorOfMaxChance;
        int increase = (int)MathF.Floor(progress * (drop.MaxPercentage - drop.Percentage));
        return Math.Clamp(drop.Percentage + increase, drop.Percentage, drop.MaxPercentage);
    }

    static AssetInfoClass CreateReward(MaterialDrop drop, int amountFactor)
    {
        int amount = random.Range(1, drop.MaxAmount + 1) * amountFactor;
        return Reward.Item(drop.Item, drop.Quality, amount);
    }
}
