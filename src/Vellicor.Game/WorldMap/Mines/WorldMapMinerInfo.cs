namespace Vellicor.Game;

/// <summary>A miner in the forest's mine. Once hired, he finds gold at regular intervals, also while the player is away.</summary>
public sealed class WorldMapMinerInfo : WorldMapMinerInfoClass
{
    /// <summary>How a kind of miner looks, works and what he costs.</summary>
    /// <param name="Interval">Seconds from one find to the next.</param>
    /// <param name="BaseGold">Increases the gold of each find by the same amount at every level.</param>
    /// <param name="GoldExponent">The exponent with which the gold of a find grows with the miner's level.</param>
    /// <param name="LevelPrice">Multiplies the gold that the next level costs.</param>
    /// <param name="Jewels">The price for hiring the miner.</param>
    sealed record MinerKind(string Name, string Animation, string Sprite, int Interval, float BaseGold, float GoldExponent, float LevelPrice, int Jewels);

    /// <summary>The kinds of miners in the order of eMinerType.</summary>
    static readonly MinerKind[] kinds =
    [
        new("수습 광부", "Miner",  "miner",  300, 1f, 1.02f, 500f,  100),
        new("일반 광부", "Miner2", "miner2", 240, 2f, 1.05f, 800f,  200),
        new("전문 광부", "Miner3", "miner3", 180, 3f, 1.1f,  1000f, 500),
    ];

    /// <summary>The number of seconds for which a miner works without the player.</summary>
    internal const int MaxDaysAway = 3;

    readonly MinerKind kind;
    bool hasStartedMining;

    float secondsSinceFind;

    /// <summary>The miner's workplace, which shows his figure. It is null until the miner is hired and the mine was shown.</summary>
    WorldMapMiner? workplace;

    public WorldMapMinerInfo(int mineLevel, eMinerType minerType)
    {
        this.mineLevel = mineLevel;
        Type = minerType;
        kind = kinds[(int)minerType];
    }

    public eMinerType Type { get; }

    public void SetWorkplace(WorldMapMiner workplace) => this.workplace = workplace;

    /// <summary>The gold in the mine's basket that this miner found while the player was away.</summary>
    public long GoldInBasket { get; private set; }

    public void EmptyBasket() => GoldInBasket = 0;

    public string GetMinerName() => Locale.Text(kind.Name);
    public string GetAnimationName() => kind.Animation;
    public string GetSprite() => kind.Sprite;

    internal int GetSecondsPerFind() => kind.Interval;

    public int GetHiringPrice() => kind.Jewels;

    /// <summary>Gets how much of the time until the next find has elapsed, from 0 to 1.</summary>
    public float GetProgress() => secondsSinceFind / kind.Interval;

    /// <summary>Gets the gold of a find. The player's guild may increase it.</summary>
    /// <param name="addedLevels">The number of levels above the present one.</param>
    public int GetGoldPerFind(int addedLevels = 0)
    {
        float halfAmount = MathF.Pow(level + addedLevels + 1f, kind.GoldExponent) + kind.BaseGold;
        float amount = Util.ToLong((halfAmount + halfAmount) * 1.3f);
        float guildRatio = DataManager.Instance.userData.userGuildData.guildInfo.GetMineGoldGain();
        return int.CreateSaturating(Util.ToLong(amount + amount * guildRatio));
    }

    /// <summary>Gets the gold that the next level costs.</summary>
    public int GetLevelUpPrice() => int.CreateSaturating(Util.ToLong(MathF.Pow(level + 1f, 1.1f) * kind.LevelPrice + 10f));

    /// <summary>Hires the miner, who begins with level 1. The caller takes the price.</summary>
    public void Hire()
    {
        purchased = true;
        level = 1;
    }

    public void DoLevelUp() => level++;

    /// <summary>Puts the gold for the time since the last save into the basket, and lets the miner start to work.</summary>
    public void FillBasketAndStartMining()
    {
        hasStartedMining = true;
        GoldInBasket = GetGoldForAbsence(TimeAway.SinceLastSave(DataManager.Instance.userData).SecondsRewardedWithResources);
    }

    /// <summary>Gets the gold that the miner finds while the player is away.</summary>
    /// <param name="seconds">The length of the absence.</param>
    public long GetGoldForAbsence(long seconds)
    {
        if (!purchased)
            return 0;
        long findCount = Util.Clamp(seconds, 0, MaxDaysAway * Util.DaySeconds) / kind.Interval;
        return findCount * GetGoldPerFind();
    }

    /// <summary>Gives the player the gold when it is time for another find. Called in each fixed step.</summary>
    public void Update()
    {
        if (!GameManager.HasGameBegun || !hasStartedMining || !purchased)
            return;
        if (secondsSinceFind < kind.Interval)
        {
            secondsSinceFind += World.Current.DeltaTime;
            return;
        }
        secondsSinceFind = 0f;
        int gold = GetGoldPerFind();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        if (workplace.Exists())
            workplace.ShowMiningGold(gold);
    }
}
