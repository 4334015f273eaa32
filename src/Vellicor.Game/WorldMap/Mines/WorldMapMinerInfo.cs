namespace Vellicor.Game;

/// <summary>A miner of the forest. Once hired, it finds gold at the end of each of its periods, also while the player is away.</summary>
public sealed class WorldMapMinerInfo : WorldMapMinerInfoClass
{
    /// <param name="Seconds">The length of a period.</param>
    /// <param name="First">Makes the gold of the first levels.</param>
    /// <param name="Power">Makes it grow.</param>
    /// <param name="Price">Makes the price of a level.</param>
    /// <param name="Jewels">For hiring.</param>
    sealed record Row(string Name, string Animation, string Sprite, int Seconds, float First, float Power, float Price, int Jewels);

    static readonly Row[] rows =
    [
        new("수습 광부", "Miner",  "miner",  300, 1f, 1.02f, 500f,  100),
        new("일반 광부", "Miner2", "miner2", 240, 2f, 1.05f, 800f,  200),
        new("전문 광부", "Miner3", "miner3", 180, 3f, 1.1f,  1000f, 500),
    ];

    const long LongestAbsence = 3 * Util.DaySeconds;

    readonly eMinerType minerType;
    readonly Row row;
    bool startedMining;
    float sumTime;
    long offlineAccureGold;

    /// <summary>The figure in the mine.</summary>
    WorldMapMiner? miner;

    public WorldMapMinerInfo(int mineLevel, eMinerType minerType) => (this.mineLevel, this.minerType, row) = (mineLevel, minerType, rows[(int)minerType]);

    public eMinerType GetMinerType() => minerType;
    public void SetMiner(WorldMapMiner miner) => this.miner = miner;

    /// <summary>Gold that was found while the player was away; it waits in the basket.</summary>
    public long GetOfflineAccureGold() => offlineAccureGold;
    public void ResetOfflineAccureGold() => offlineAccureGold = 0;

    public string GetMinerName() => Locale.Text(row.Name);
    public string GetUnitAniName() => row.Animation;
    public string GetSprite() => row.Sprite;

    /// <summary>Seconds from one find to the next.</summary>
    public int GetProductSpeed() => row.Seconds;

    public int GetPurchaseAmount() => row.Jewels;
    public float GetProgress() => sumTime / row.Seconds;

    /// <summary>Gold of one find.</summary>
    public int GetProductAmount()
    {
        float gold = MathF.Pow(level + 1f, row.Power) + row.First;
        float found = Util.ToLong((gold + gold) * 1.3f);
        return int.CreateSaturating(Util.ToLong(found + found * DataManager.Instance.userData.userGuildData.guildInfo.GetMineGoldGain()));
    }

    public int GetLevelUpNeedAmount() => int.CreateSaturating(Util.ToLong(MathF.Pow(level + 1f, 1.1f) * row.Price + 10f));

    public void DoPurchase() => (purchased, level) = (true, 1);
    public void DoLevelUp() => level++;

    /// <summary>Pays for the absence and starts to work.</summary>
    public void SetStartedMining()
    {
        startedMining = true;
        offlineAccureGold = GetGoldForAbsence(TimeAway.SinceLastSave(DataManager.Instance.userData).WithoutMines);
    }

    /// <summary>What is found in an absence of so many seconds.</summary>
    public long GetGoldForAbsence(long absence) => purchased ? Util.Clamp(absence, 0, LongestAbsence) / row.Seconds * GetProductAmount() : 0;

    public void Update()
    {
        if (!GameManager.inited || !startedMining || !purchased)
            return;
        if (sumTime < row.Seconds)
        {
            sumTime += World.Current.DeltaTime;
            return;
        }
        sumTime = 0f;
        int gold = GetProductAmount();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        if (miner.Exists())
            miner.ShowMiningGold(gold);
    }
}
