namespace Vellicor.Game;

/// <summary>A quest that brings silver each time its time has elapsed.</summary>
/// <param name="grade">The number of the quest, from 1 on. Prices and rewards grow with it.</param>
/// <param name="timeFactor">The seconds that the quest takes.</param>
public sealed class QuestInfo(int grade, string title, int timeFactor, string icon) : QuestInfoClass
{
    /// <summary>The price to open a quest, before it is multiplied by the quest's time and by a power of <see cref="OpenPriceGrowth"/>.</summary>
    const int baseOpenAmount = 9;

    /// <summary>The price of a level, before it is multiplied by the level, the quest's time and a power of <see cref="LevelPriceGrowth"/>.</summary>
    const int baseLevelUpAmount = 2;

    /// <summary>The reward, before it is multiplied by the level, the quest's time and a power of <see cref="RewardGrowth"/>.</summary>
    const int baseLevelUpIncreaseRewardAmount = 3;

    /// <summary>The factors by which both prices and the reward grow from each quest to the next.</summary>
    const float OpenPriceGrowth = 2.5f, LevelPriceGrowth = 1.1f, RewardGrowth = 1.2f;

    /// <summary>The highest number of levels that one touch can buy.</summary>
    const int MaxLevelsAtOnce = 1000;

    /// <summary>The factor by which quests take longer while the game isn't running.</summary>
    const float OfflineTimeFactor = 3f;

    public string title { get; } = Locale.Text(title);
    public eAtlasType atlas => eAtlasType.SpellIcon2;
    public string icon { get; } = icon;
    public int grade { get; } = grade;

    /// <summary>Whether the silver waits to be collected. Automatic quests bring it by themselves.</summary>
    public bool canGetReward => !isAuto && sumTime >= timeFactor;

    static UserData user => DataManager.Instance.userData;

    public void Update()
    {
        if (!isOpen)
            return;
        bool isFinished = sumTime >= GetQuestTime();
        if (!isFinished)
            sumTime += World.Current.DeltaTime;
        else if (isAuto)
            CollectSilver();
    }

    public void DoOpen() => isOpen = true;

    /// <summary>Gives the silver to the player and starts the quest anew.</summary>
    public void CollectSilver()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Silver, GetGainAmount());
        sumTime = 0f;
    }

    /// <summary>Makes the quest automatic, so that its silver needn't be collected.</summary>
    public void SetAuto() => isAuto = true;

    public void IncreaseLevel(int addedLevels) => level += addedLevels;

    /// <summary>Closes the quest and resets its level.</summary>
    public void Reset()
    {
        level = 1;
        isOpen = false;
        isAuto = false;
        sumTime = 0f;
    }

    /// <summary>The silver that the quest brings each time, without bonuses.</summary>
    /// <param name="increaseLevel">The number of levels above the present one.</param>
    public long GetRewardAmount(int increaseLevel) =>
        Util.ToLong(baseLevelUpIncreaseRewardAmount * MathF.Pow(RewardGrowth, grade) * timeFactor * (level + (long)increaseLevel));

    /// <summary>The silver that the quest brings each time, with the bonuses of artifacts and guild.</summary>
    public long GetGainAmount()
    {
        long reward = GetRewardAmount(0);
        reward = Util.ToLong(reward + user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestRewardIncrease) * reward);
        return Util.ToLong(reward + reward * user.userGuildData.guildInfo.GetQuestSilverGain());
    }

    /// <summary>The price in silver to open the quest.</summary>
    public long GetQuestOpenAmount()
    {
        long price = Util.ToLong(baseOpenAmount * MathF.Pow(OpenPriceGrowth, grade) * timeFactor);
        long discount = Util.ToLong(user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestOpenCostDecrease) * price);
        return price - discount;
    }

    /// <summary>The price in silver of this number of further levels.</summary>
    public long GetLevelUpNeedAmount(int increaseLevel)
    {
        Int128 total = 0;
        for (int i = 1; i <= increaseLevel; i++)
            total += GetPriceOfLevel(i);
        return long.CreateSaturating(total);
    }

    /// <summary>How many levels the player can buy at once with this amount of silver, and their price.</summary>
    public (int Levels, long Price) GetMaxLevelUp(long silver)
    {
        int levels = 0;
        long remainingSilver = silver;
        long nextPrice = GetPriceOfLevel(1);
        while (nextPrice <= remainingSilver && levels < MaxLevelsAtOnce)
        {
            remainingSilver -= nextPrice;
            levels++;
            nextPrice = GetPriceOfLevel(levels + 1);
        }
        return (levels, silver - remainingSilver);
    }

    /// <summary>The price in silver of one of the next levels.</summary>
    /// <param name="step">1 for the next level, 2 for the one after it.</param>
    long GetPriceOfLevel(int step) => Util.ToLong(baseLevelUpAmount * MathF.Pow(LevelPriceGrowth, grade) * timeFactor * (level + (long)step));

    /// <summary>The price in silver to make the quest automatic.</summary>
    public long GetAutoQuestSilverAmount() => 3 * GetQuestOpenAmount();

    /// <summary>The price in jewels to make the quest automatic.</summary>
    public int GetAutoQuestJewelAmount() => grade * grade + 1;

    /// <summary>The silver that the quest brings while the game isn't running for this number of seconds. Only automatic quests bring any.</summary>
    public Int128 GetOfflineSilver(long totalSec)
    {
        if (!isOpen || !isAuto)
            return 0;

        float secondsPerRound = GetQuestTime() * OfflineTimeFactor;
        float startedRounds = MathF.Ceiling(totalSec / secondsPerRound);    // The round that has begun last pays too.
        return (Int128)startedRounds * GetGainAmount();
    }

    public int GetQuestTime() => timeFactor;
    public float GetProgress() => sumTime / timeFactor;

    /// <summary>The remaining seconds until the quest brings silver.</summary>
    public int GetRemainTime() => (int)MathF.Ceiling(timeFactor - sumTime);

    /// <summary>The remaining time as minutes and seconds: "02:05".</summary>
    public string GetRemainTimeString()
    {
        DurationParts time = Util.SplitDuration(GetRemainTime());
        return $"{time.Minutes:D2}:{time.Seconds:D2}";
    }
}
