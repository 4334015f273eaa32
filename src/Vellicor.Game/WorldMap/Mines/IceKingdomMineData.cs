namespace Vellicor.Game;

/// <summary>The six mines of the ice kingdom and hellfire.</summary>
public sealed class IceKingdomMineData
{
    const int ItemsPerMail = 3;

    /// <summary>By number.</summary>
    public IceKingdomMineInfo[] mines { get; } = MakeMines();

    /// <param name="mineLevel">The mine's number, from 1 on.</param>
    public IceKingdomMineInfo GetMine(int mineLevel) => mines[mineLevel - 1];

    /// <summary>Opens the mines whose turn has come.</summary>
    public void CheckOpenMine()
    {
        foreach (IceKingdomMineInfo mine in mines)
            if (!mine.IsOpenMine() && mine.CanOpenMine())
                mine.SetOpenMine();
    }

    /// <summary>Empties mines: what was found comes by mail, and all of it is saved at once.</summary>
    /// <returns>One entry for each kind.</returns>
    public static List<AssetInfoClass> Collect(IEnumerable<IceKingdomMineInfo> mines)
    {
        var found = new List<AssetInfoClass>();
        foreach (IceKingdomMineInfo mine in mines.Where(mine => mine.CanGetMiningItemCount() > 0))
        {
            found.AddRange(mine.GetMiningItem());
            mine.SetReceivedMiningItem();
        }
        found = Reward.Sum(found);
        foreach (AssetInfoClass[] items in found.Chunk(ItemsPerMail))
            Util.SendMail("채광 아이템", [.. items]);
        if (found.Count > 0)
            DataManager.Instance.SaveNow();
        return found;
    }

    public string ToJson() => Json.Write(mines);

    /// <summary>A new player's part has no mines. Before hellfire there were three.</summary>
    public void SetData(string? data)
    {
        foreach (var (mine, saved) in SavePart.Rows<IceKingdomMineInfo, IceKingdomMineInfoClass>(data, mines))
            mine.SetData(saved);
        CheckOpenMine();
    }

    static IceKingdomMineInfo[] MakeMines()
    {
        IceKingdomMineInfo ice1 = new(1, parentMine: null), ice2 = new(2, ice1), hell1 = new(4, parentMine: null), hell2 = new(5, hell1);
        return [ice1, ice2, new(3, ice2), hell1, hell2, new(6, hell2)];
    }
}
