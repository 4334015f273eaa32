namespace Vellicor.Game;

/// <summary>One run through a dungeon with several floors.</summary>
sealed class FloorRun
{
    /// <summary>What is in its boxes, as far as the storage had room.</summary>
    readonly List<AssetInfoClass> gains = [];

    int boxes;

    /// <summary>The one that is being fought for.</summary>
    public int Floor { get; set; } = 1;

    /// <summary>Somebody has stood up to the player: to leave now is a defeat.</summary>
    public bool HasFightBegun { get; set; }

    /// <summary>What these floors have brought is the player's, however the run ends.</summary>
    public int ClearedFloors { get; private set; }

    /// <summary>Of the place behind the battle.</summary>
    public int BackgroundIndex { get; set; }

    /// <summary>One entry for each kind.</summary>
    public List<AssetInfoClass> Gains => Reward.Sum(gains);

    public void CompleteFloor() => ClearedFloors = Floor;

    /// <summary>Puts the reward for this floor into the temporary storage.</summary>
    /// <param name="factor">Multiplies the materials in it.</param>
    public void StoreReward(int factor)
    {
        UserMaterialStorageData storage = DataManager.Instance.userData.materialStorageData;
        if (storage.AddNewitem(Floor, factor))
        {
            gains.AddRange(storage.GetMyStorageList()[0].assets!.Select(asset => asset.Clone()));    // they may be fetched during the run
            FloorRunDisplay.CountUpTo(++boxes);
        }
        DataManager.Instance.SaveNow();
    }
}
