namespace Vellicor.Game;

/// <summary>Rewards that wait in a temporary storage until the player fetches them.</summary>
/// <param name="title">Already translated.</param>
/// <param name="keep">Stores what is left in it.</param>
/// <param name="remove">Throws it away.</param>
public sealed class StoredBox(string title, AssetInfoClass[]? assets, Action<AssetInfoClass[]> keep, Action remove)
{
    public string Title => title;
    public IReadOnlyList<AssetInfoClass> Assets { get; private set; } = assets ?? [];

    /// <summary>Gives the player all that finds room. The rest stays, in turned order; an empty box is gone.</summary>
    /// <returns>What has come.</returns>
    public List<AssetInfoClass> ClaimAssets()
    {
        List<AssetInfoClass> gained = [], left = [];
        foreach (AssetInfoClass asset in Assets)
        {
            AssetInfoClass part = asset.Clone();
            if (!Util.AddItem(asset))
            {
                part.amount -= asset.amount;
                left.Insert(0, asset);
            }
            if (part.amount > 0)
                gained.Add(part);
        }
        Assets = left;
        keep([.. left]);
        if (left.Count == 0)
            remove();
        return gained;
    }

    public void Discard() => remove();
}
