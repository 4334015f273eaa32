namespace Vellicor.Game;

/// <summary>A box with rewards that waits in a temporary storage until the player claims them.</summary>
/// <param name="title">The title of the box's window, already translated.</param>
/// <param name="storeAssets">Replaces the contents of the box in the storage.</param>
/// <param name="removeBox">Removes the box from the storage.</param>
public sealed class StoredBox(string title, AssetInfoClass[]? assets, Action<AssetInfoClass[]> storeAssets, Action removeBox)
{
    public string Title => title;
    public IReadOnlyList<AssetInfoClass> Assets { get; private set; } = assets ?? [];

    /// <summary>
    /// Gives the player as much of the box's contents as he has room for. The rest stays in the box. An empty box is removed from the storage.
    /// </summary>
    /// <returns>The assets that the player has received.</returns>
    public List<AssetInfoClass> ClaimAssets()
    {
        const int topOfBox = 0;

        List<AssetInfoClass> received = [];
        List<AssetInfoClass> remaining = [];
        foreach (AssetInfoClass asset in Assets)
        {
            AssetInfoClass receivedPart = asset.Clone();
            bool hadRoomForAll = TryGiveToPlayer(asset, out long remainingAmount);
            receivedPart.amount -= remainingAmount;
            if (receivedPart.amount > 0)
                received.Add(receivedPart);
            if (!hadRoomForAll)
                remaining.Insert(topOfBox, asset);
        }

        Assets = remaining;
        storeAssets([.. remaining]);
        if (remaining.Count == 0)
            removeBox();
        return received;
    }

    /// <summary>Gives the player as much of an asset as he has room for. The asset keeps the amount for which there was no room.</summary>
    /// <returns>Whether the player has received everything.</returns>
    static bool TryGiveToPlayer(AssetInfoClass asset, out long remainingAmount)
    {
        bool hadRoomForAll = Util.TryGiveReward(asset);
        remainingAmount = hadRoomForAll ? 0 : asset.amount;
        return hadRoomForAll;
    }

    /// <summary>Removes the box with everything in it.</summary>
    public void Discard() => removeBox();
}
