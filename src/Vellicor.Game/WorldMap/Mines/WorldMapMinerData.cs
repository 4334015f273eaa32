namespace Vellicor.Game;

/// <summary>The mine in the forest with its three miners, and the basket with the gold that they found while the player was away.</summary>
public sealed class WorldMapMinerData
{
    /// <summary>The stage of the forest that opens the mine.</summary>
    public const int FirstMineStage = 500;

    /// <summary>The stage that would open a second mine. The map doesn't have one.</summary>
    const int SecondMineStage = 3000;

    const int FirstMine = 1;

    public List<WorldMapMinerInfo> minerList { get; } = [.. Enum.GetValues<eMinerType>().Select(type => new WorldMapMinerInfo(FirstMine, type))];

    /// <summary>
    /// Gold that the miners found during earlier absences, and that the player hadn't taken when the game was closed. The save has no field for it, so it is
    /// stored in the settings.
    /// </summary>
    long uncollectedEarlierGold;

    static string LastSaveTime => DataManager.Instance.userData.GetLastSaveTimeAtStart();

    static string BasketKey => $"{DataManager.GetMainServer()}MinersBasket{DataManager.GetUserNo()}";

    /// <summary>Lets the miners work. Called in each fixed step.</summary>
    public void Update()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.Update();
    }

    /// <summary>Fills the basket for the time since the last save, and lets the miners start to work. Called once, when the first stage starts.</summary>
    public void FillBasketAndStartMining()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.FillBasketAndStartMining();

        Basket? basketOfPreviousRun = StoredRecord.Read<Basket>(BasketKey);
        if (basketOfPreviousRun is not null)
            uncollectedEarlierGold = GetEarlierGold(basketOfPreviousRun);
        StoreBasketForNextRestart();
    }

    /// <summary>Gets the part of the stored basket that must be added to the gold that the miners bring at the start of the game.</summary>
    /// <remarks>
    /// The miners bring the gold for all the time since the last save. If the game wasn't saved while it was last open, this includes the gold of the absence
    /// before. That gold is then not added again.
    /// </remarks>
    static long GetEarlierGold(Basket basket)
    {
        long goldOfEarlierAbsences = basket.left;
        long goldOfLastAbsence = basket.found;
        bool isLastAbsenceCountedAgain = basket.since == LastSaveTime;
        return isLastAbsenceCountedAgain ? goldOfEarlierAbsences : goldOfEarlierAbsences + goldOfLastAbsence;
    }

    /// <summary>
    /// Gives the player the miners' gold for a time in which the game was open but stood still, for example while the computer was asleep. The gold doesn't go
    /// through the basket, because saves don't contain the basket.
    /// </summary>
    /// <param name="seconds">The length of the time.</param>
    /// <param name="paid">The part of the time, in seconds, for which the player already has the gold.</param>
    public void PayAbsence(long seconds, long paid)
    {
        long gold = minerList.Sum(miner => miner.GetGoldForAbsence(seconds) - miner.GetGoldForAbsence(paid));
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
    }

    /// <summary>Gets the gold that all hired miners found while the player was away, and that the player hasn't taken yet.</summary>
    public long GetGoldInBasket() => uncollectedEarlierGold + minerList.Sum(miner => miner.purchased ? miner.GetGoldInBasket() : 0);

    public bool HasGoldInBasket() => GetGoldInBasket() > 0;

    /// <summary>Gives the player the gold in the basket.</summary>
    public void CollectBasket()
    {
        long amount = GetGoldInBasket();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, amount);
        Toast.ShowTranslated(Phrase.Gained(eAssetType.Gold, amount));
        EmptyBasket();
        DataManager.Instance.SaveNow();
        StoreBasketForNextRestart();
    }

    void EmptyBasket()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.EmptyBasket();
        uncollectedEarlierGold = 0;
    }

    void StoreBasketForNextRestart()
    {
        long goldOfLastAbsence = GetGoldInBasket() - uncollectedEarlierGold;
        var basket = new Basket { since = LastSaveTime, left = uncollectedEarlierGold, found = goldOfLastAbsence };
        StoredRecord.Write(BasketKey, basket);
        World.Current.Settings.Save();
    }

    /// <summary>The gold in the miners' basket. It is stored in the settings of this computer, because the player's save has no field for it.</summary>
    sealed class Basket
    {
        /// <summary>The time of the player's last save when the game was started. The miners' gold in <see cref="found"/> is counted from then on.</summary>
        public string since = "";

        /// <summary>The gold of earlier absences that the player hasn't taken yet.</summary>
        public long left;

        /// <summary>The gold of the absence that ended when the game was started, or 0 if the player has taken it since then.</summary>
        public long found;
    }

    public List<WorldMapMinerInfo> GetMinerList(int mineLevel) => minerList.FindAll(miner => miner.mineLevel == mineLevel);

    /// <summary>Gets the stage of the forest that the player must clear to enter a mine.</summary>
    public int GetRequiredStage(int mineLevel) => mineLevel == 2 ? SecondMineStage : FirstMineStage;

    public bool IsAnyMinerHired() => minerList.Exists(miner => miner.purchased);

    public string ToJson() => Json.Write(minerList);

    /// <summary>Restores the miners from a save.</summary>
    public void LoadSave(string? data)
    {
        foreach (var (miner, saved) in SavePart.PairWithSavedRecords<WorldMapMinerInfo, WorldMapMinerInfoClass>(data, minerList))
        {
            miner.purchased = saved.purchased;
            miner.level = saved.level;
        }
    }
}
