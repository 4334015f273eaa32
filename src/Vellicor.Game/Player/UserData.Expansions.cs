namespace Vellicor.Game;

/// <summary>The rows and slots that the player has bought for the bag and the storages, and the prices of the next ones.</summary>
public sealed partial class UserData
{
    /// <summary>The number of boxes that one bought row of a temporary storage adds.</summary>
    internal const int BoxesInRow = 6;

    /// <summary>The number of boxes in a temporary storage before the first purchase of a row.</summary>
    internal const int FirstBoxes = 18;

    /// <summary>The number of slots for artifacts before the first purchase.</summary>
    const int FirstArtifactSlots = 6;

    /// <summary>
    /// The prices in jewels of the first, second and further rows for the bag. Slots for artifacts cost the same. The last price in each of these lists also
    /// holds for all later purchases.
    /// </summary>
    static readonly int[] rowPrices = [100, 200, 400, 600, 800, 1000];

    /// <summary>The prices in jewels of the first, second and further rows for the kingdom's storage.</summary>
    static readonly int[] storagePrices = [400, 600, 800, 1000];

    /// <summary>The prices in jewels of the first, second and further slots for runes. Rows for the temporary storage of the islands cost the same.</summary>
    static readonly int[] runePrices = [200, 400, 600, 800, 1000];

    /// <summary>The prices in jewels of the first, second and further rows for the temporary storage of materials.</summary>
    static readonly int[] materialPrices = [1000, 2000, 4000, 8000, 20_000];

    public int GetExpandedInventoryRowCount() => userSaveData.expandedInventoryRow;
    public void IncreaseInventoryRowCount() => userSaveData.expandedInventoryRow++;
    public int GetAmountForExpandInventorySlot() => GetNextPrice(rowPrices, userSaveData.expandedInventoryRow);

    public int GetExpandedArtifactRowCount() => userSaveData.expandedArtifactRow;
    public void IncreaseArtifactRowCount() => userSaveData.expandedArtifactRow++;
    public int GetArtifactSlotCount() => Math.Min(FirstArtifactSlots + userSaveData.expandedArtifactRow, CommonDefinition.MAX_ARTIFACT_ROW_COUNT);
    public int GetAmountForExpandArtifactSlot() => GetNextPrice(rowPrices, userSaveData.expandedArtifactRow);

    public int GetExpandedStorageRowCount() => userSaveData.expandedStorageRow;
    public void IncreaseStorageRowCount() => userSaveData.expandedStorageRow++;
    public int GetAmountForExpandStorageSlot() => GetNextPrice(storagePrices, userSaveData.expandedStorageRow);

    public int GetExpandedRuneInventoryColCount() => userSaveData.expandedRuneInventoryCol;
    public void IncreaseRuneInventoryCol() => userSaveData.expandedRuneInventoryCol++;
    public int GetAmountForExpandRuneSlot() => GetNextPrice(runePrices, userSaveData.expandedRuneInventoryCol);

    public int GetExpandedIslandStorageRowCount() => userSaveData.expandedIslandStorageRow;
    public void IncreaseIslandStorageRowCount() => userSaveData.expandedIslandStorageRow++;
    public int GetAmountForExpandIslandStorageSlot() => GetNextPrice(runePrices, userSaveData.expandedIslandStorageRow);
    public int GetIslandStorageMaxRowCount() => FirstBoxes + BoxesInRow * userSaveData.expandedIslandStorageRow;

    public int GetExpandedMaterialStorageRowCount() => userSaveData.expandedMaterialStorageRow;
    public void IncreaseMaterialStorageRowCount() => userSaveData.expandedMaterialStorageRow++;
    public int GetAmountForExpandMaterialStorageSlot() => GetNextPrice(materialPrices, userSaveData.expandedMaterialStorageRow);
    public int GetMaterialStorageMaxRowCount() => FirstBoxes + BoxesInRow * userSaveData.expandedMaterialStorageRow;

    /// <param name="boughtCount">The number of earlier purchases.</param>
    static int GetNextPrice(int[] prices, int boughtCount) => prices[Math.Clamp(boughtCount, 0, prices.Length - 1)];
}
