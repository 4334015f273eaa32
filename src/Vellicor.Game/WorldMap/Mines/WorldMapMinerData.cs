namespace Vellicor.Game;

/// <summary>The mine in the forest and its three miners.</summary>
public sealed class WorldMapMinerData
{
    const int FirstMine = 1;

    public List<WorldMapMinerInfo> minerList { get; } = [.. Enum.GetValues<eMinerType>().Select(type => new WorldMapMinerInfo(FirstMine, type))];

    /// <summary>Gold that lay in the basket when the game was cut off. The save has no place for it.</summary>
    long left;

    static string LastSave => DataManager.Instance.userData.GetBeforeLastSaveTime();

    static string BasketKey => $"{DataManager.GetMainServer()}MinersBasket{DataManager.GetUserNo()}";

    public void Update()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.Update();
    }

    /// <summary>Once, when the first stage starts.</summary>
    public void SetStartMining()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.SetStartedMining();
        // Without a save since then, the miners have just been paid for the same time again.
        if (StoredRecord.Read<Basket>(BasketKey) is { } basket)
            left = basket.left + (basket.since == LastSave ? 0 : basket.found);
        SaveBasket();
    }

    /// <summary>The game was open meanwhile: the gold goes to the player at once, and into the same save as all else of that time.</summary>
    /// <param name="paid">Seconds of it that have been paid already.</param>
    public void PayAbsence(long seconds, long paid) =>
        DataManager.Instance.UpdateAsset(eAssetType.Gold, minerList.Sum(miner => miner.GetGoldForAbsence(seconds) - miner.GetGoldForAbsence(paid)));

    public long GetOfflineAccureGoldAmount() => left + minerList.Sum(miner => miner.purchased ? miner.GetOfflineAccureGold() : 0);
    public bool CanGetOfflineAccureGold() => GetOfflineAccureGoldAmount() > 0;

    /// <summary>Empties the basket.</summary>
    public void GetOfflineAccureGold()
    {
        long amount = GetOfflineAccureGoldAmount();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, amount);
        Toast.ShowTranslated(Phrase.Gained(eAssetType.Gold, amount));
        foreach (WorldMapMinerInfo miner in minerList)
            miner.ResetOfflineAccureGold();
        left = 0;
        DataManager.Instance.SaveNow();
        SaveBasket();
    }

    void SaveBasket()
    {
        StoredRecord.Write(BasketKey, new Basket { since = LastSave, left = left, found = GetOfflineAccureGoldAmount() - left });
        World.Current.Settings.Save();
    }

    sealed class Basket
    {
        public string since = "";
        public long left, found;
    }

    public List<WorldMapMinerInfo> GetMinerList(int mineLevel) => minerList.FindAll(miner => miner.mineLevel == mineLevel);

    public const int FirstMineStage = 500;

    /// <summary>The Forest stage that opens a mine.</summary>
    public int GetNeedLevelToEnter(int mineLevel) => mineLevel == 2 ? 3000 : FirstMineStage;

    /// <summary>Somebody works there.</summary>
    public bool IsOpenMine(int mineLevel) => minerList.Exists(miner => miner.purchased);

    public string ToJson() => Json.Write(minerList);

    public void SetData(string? data)
    {
        foreach (var (miner, saved) in SavePart.Rows<WorldMapMinerInfo, WorldMapMinerInfoClass>(data, minerList))
            (miner.purchased, miner.level) = (saved.purchased, saved.level);
    }
}
