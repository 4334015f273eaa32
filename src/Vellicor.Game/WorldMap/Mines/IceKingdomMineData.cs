namespace Vellicor.Game;

/// <summary>The six mines of the ice kingdom and hellfire.</summary>
public sealed class IceKingdomMineData
{
    /// <summary>The mines in the order of their numbers: first those of the ice kingdom, then those of hellfire.</summary>
    public IceKingdomMineInfo[] mines { get; } = CreateMines();

    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
    public IceKingdomMineInfo GetMine(int mineNumber) => mines[mineNumber - 1];

    /// <summary>
    /// Opens the first mine of each region, and every mine whose previous mine has reached the level that is needed for this. Mines that are open already stay
    /// as they are.
    /// </summary>
    public void OpenReachableMines()
    {
        foreach (IceKingdomMineInfo mine in mines)
            if (!mine.IsOpenMine() && mine.CanOpenMine())
                mine.OpenWithFirstMiner();
    }

    /// <summary>Empties mines, sends their items to the player by mail, and saves all of it at once.</summary>
    /// <returns>The items from all mines, with one entry for each kind.</returns>
    public static List<AssetInfoClass> Collect(IEnumerable<IceKingdomMineInfo> mines)
    {
        List<AssetInfoClass> foundItems = [];
        foreach (IceKingdomMineInfo mine in mines.Where(mine => mine.GetCollectableItemCount() > 0))
        {
            foundItems.AddRange(mine.ChooseRandomItems());
            mine.EmptyAndGainExperience();
        }

        List<AssetInfoClass> itemsByKind = Reward.Sum(foundItems);
        Util.SendMail("채광 아이템", itemsByKind);
        if (itemsByKind.Count > 0)
            DataManager.Instance.SaveNow();
        return itemsByKind;
    }

    public string ToJson() => Json.Write(mines);

    /// <summary>Restores the mines from a save. The save of a new player has none, and old saves have only the three mines of the ice kingdom.</summary>
    public void LoadSave(string? data)
    {
        foreach (var (mine, saved) in SavePart.PairWithSavedRecords<IceKingdomMineInfo, IceKingdomMineInfoClass>(data, mines))
            mine.LoadSave(saved);
        OpenReachableMines();
    }

    static IceKingdomMineInfo[] CreateMines()
    {
        var iceKingdom1 = new IceKingdomMineInfo(1, previousMine: null);
        var iceKingdom2 = new IceKingdomMineInfo(2, iceKingdom1);
        var iceKingdom3 = new IceKingdomMineInfo(3, iceKingdom2);
        var hellfire1 = new IceKingdomMineInfo(4, previousMine: null);
        var hellfire2 = new IceKingdomMineInfo(5, hellfire1);
        var hellfire3 = new IceKingdomMineInfo(6, hellfire2);
        return [iceKingdom1, iceKingdom2, iceKingdom3, hellfire1, hellfire2, hellfire3];
    }
}
