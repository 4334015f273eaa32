namespace Vellicor.Game;

/// <summary>Rewards that wait in a temporary storage until the player fetches them.</summary>
/// <param name="title">Already translated.</param>
/// <param name="keep">Stores what is left in it.</param>
/// <param name="remove">Throws it away.</param>
public sealed class StoredBox(string title, AssetInfoClass[]? assets, Action<AssetInfoClass[]> keep, Action remove)
{
    public string Title => title;
    public IReadOnlyList<AssetInfoClass> Assets { get; private set; } = assets ?? [];

    /// <summary>Gives the player all that finds room. The rest stays, in turned order.</summary>
    /// <returns>True when the box is empty; it is gone then.</returns>
    public bool Take()
    {
        Assets = [.. Assets.Where(asset => !Util.AddItem(asset)).ToArray().Reverse()];
        keep([.. Assets]);
        if (Assets.Count == 0)
            remove();
        return Assets.Count == 0;
    }

    public void Dump() => remove();
}
