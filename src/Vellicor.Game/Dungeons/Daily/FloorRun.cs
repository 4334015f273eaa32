namespace Vellicor.Game;

/// <summary>The progress of one run through a dungeon with several floors.</summary>
sealed class FloorRun
{
    /// <summary>The contents of all boxes that this run has put into the temporary storage.</summary>
    readonly List<AssetInfoClass> storedAssets = [];

    int storedBoxCount;

    /// <summary>The floor on which the player fights, beginning with 1.</summary>
    public int Floor { get; set; } = 1;

    /// <summary>Whether the fight against the first opponent of the basement dungeon has begun. From then on, leaving counts as a defeat.</summary>
    public bool HasFightBegun { get; set; }

    /// <summary>The number of cleared floors. The player keeps their rewards, however the run ends.</summary>
    public int ClearedFloors { get; private set; }

    /// <summary>The index of the background picture in the dungeon's picture set.</summary>
    public int BackgroundIndex { get; set; }

    /// <summary>Everything that this run has put into the temporary storage, with one entry for each kind of asset.</summary>
    public List<AssetInfoClass> GainedAssets => Reward.Sum(storedAssets);

    public void CompleteFloor() => ClearedFloors = Floor;

    /// <summary>Puts a box with the reward for the present floor into the temporary storage. If the storage is full, the reward is lost.</summary>
    /// <param name="materialFactor">Multiplies the amounts of the materials.</param>
    public void StoreReward(int materialFactor)
    {
        UserMaterialStorageData storage = DataManager.Instance.userData.materialStorageData;
        bool hadRoom = storage.TryAddRewardForFloor(Floor, materialFactor);
        if (hadRoom)
        {
            AssetInfoClass[] newestBox = storage.GetBoxesFromNewest()[0].assets!;
            // The amounts are copied, because they change in the box when the player empties it during the run.
            storedAssets.AddRange(newestBox.Select(asset => asset.Clone()));

            storedBoxCount++;
            FloorRunDisplay.CountUpTo(storedBoxCount);
        }
        DataManager.Instance.SaveNow();
    }
}
