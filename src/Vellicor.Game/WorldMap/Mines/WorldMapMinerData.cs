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
        RestoreUncollectedEarlierGold();
        StoreBasketInSettings();
    }

    /// <summary>
    /// Restores the gold that the player had left in the miners' basket when the game was last closed. Gold that the miners have brought again at this start
    /// isn't added twice.
    /// </summary>
    void RestoreUncollectedEarlierGold()
    {
        Basket? basketOfPreviousRun = StoredRecord.Read<Basket>(BasketKey);
        if (basketOfPreviousRun is not null)
            uncollectedEarlierGold = GetGoldNotCountedAgain(basketOfPreviousRun);
    }

    /// <summary>Gets the part of the stored basket's gold that the miners haven't brought again at this start of the game.</summary>
    /// <remarks>
    /// At each start, the miners bring the gold for the time since the last save. If the game wasn't saved between the last start and this one, that time
    /// includes the one for which they brought <see cref="Basket.found"/>.
    /// </remarks>
    static long GetGoldNotCountedAgain(Basket basket)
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
    public long GetGoldInBasket() => uncollectedEarlierGold + minerList.Sum(miner => miner.purchased ? miner.GoldInBasket : 0);

    public bool HasGoldInBasket() => GetGoldInBasket() > 0;

    /// <summary>Gives the player the gold in the basket.</summary>
    public void CollectBasket()
    {
        long amount = GetGoldInBasket();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, amount);
        Toast.ShowTranslated(Phrase.Gained(eAssetType.Gold, amount));
        EmptyBasket();
        DataManager.Instance.SaveNow();
        StoreBasketInSettings();
    }

    void EmptyBasket()
    {
        foreach (WorldMapMinerInfo miner in minerList)
            miner.EmptyBasket();
        uncollectedEarlierGold = 0;
    }

    void StoreBasketInSettings()
    {
        long goldOfLastAbsence = GetGoldInBasket() - uncollectedEarlierGold;
        var basket = new Basket { since = LastSaveTime, left = uncollectedEarlierGold, found = goldOfLastAbsence };
        StoredRecord.Write(BasketKey, basket);
        World.Current.Settings.Save();
    }

    /// <summary>The gold in the miners' basket. It is stored in the settings of this computer, because the player's save has no field for it.</summary>
    sealed class Basket
    {
        /// <summary>The time of the last save before the game was started. <see cref="found"/> is the miners' gold from this time until the start.</summary>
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
