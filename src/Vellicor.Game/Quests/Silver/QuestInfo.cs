namespace Vellicor.Game;

/// <summary>A quest that brings silver again and again, each time after a certain number of seconds.</summary>
/// <param name="grade">The number of the quest, from 1 on. Prices and rewards grow with it.</param>
/// <param name="questTime">The seconds that the quest takes. Prices in silver and rewards are in proportion to them.</param>
public sealed class QuestInfo(int grade, string title, int questTime, string icon) : QuestInfoClass
{
    /// <summary>The price to open a quest, before it is multiplied by the quest's time and by a power of <see cref="OpenPriceGrowth"/>.</summary>
    const int BaseOpenPrice = 9;

    /// <summary>The price of a level, before it is multiplied by the level, the quest's time and a power of <see cref="LevelPriceGrowth"/>.</summary>
    const int BaseLevelPrice = 2;

    /// <summary>The reward, before it is multiplied by the level, the quest's time and a power of <see cref="RewardGrowth"/>.</summary>
    const int BaseReward = 3;

    /// <summary>Each quest costs this many times as much to open as the quest before it, if both take equally long.</summary>
    const float OpenPriceGrowth = 2.5f;

    /// <summary>A level of a quest costs this many times as much as the same level of the quest before it, if both take equally long.</summary>
    const float LevelPriceGrowth = 1.1f;

    /// <summary>Each quest brings this many times as much silver as the quest before it, if both take equally long and have the same level.</summary>
    const float RewardGrowth = 1.2f;

    /// <summary>The highest number of levels that one touch can buy.</summary>
    const int MaxLevelsAtOnce = 1000;

    /// <summary>The factor by which quests take longer while the game isn't running.</summary>
    const float OfflineTimeFactor = 3f;

    public string title { get; } = Locale.Text(title);
    public eAtlasType atlas => eAtlasType.SpellIcon2;
    public string icon { get; } = icon;
    public int grade { get; } = grade;

    /// <summary>Whether the silver waits to be collected. Automatic quests bring it by themselves.</summary>
    public bool canGetReward => !isAuto && sumTime >= questTime;

    static UserData user => DataManager.Instance.userData;

    public void Update()
    {
        if (!isOpen)
            return;
        bool isFinished = sumTime >= questTime;
        if (!isFinished)
            sumTime += World.Current.DeltaTime;
        else if (isAuto)
            CollectSilver();
    }

    public void Open() => isOpen = true;

    /// <summary>Gives the silver to the player and starts the quest anew.</summary>
    public void CollectSilver()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Silver, GetRewardWithBonuses());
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
    /// <param name="addedLevels">The number of levels above the present one.</param>
    public long GetRewardWithoutBonuses(int addedLevels) =>
        Util.ToLong(BaseReward * MathF.Pow(RewardGrowth, grade) * questTime * (level + (long)addedLevels));

    /// <summary>The silver that the quest brings each time, with the bonuses of artifacts and guild.</summary>
    public long GetRewardWithBonuses()
    {
        long reward = GetRewardWithoutBonuses(addedLevels: 0);
        float artifactBonus = user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestRewardIncrease);
        long rewardWithArtifact = Util.ToLong(reward + artifactBonus * reward);
        float guildBonus = user.userGuildData.guildInfo.GetQuestSilverGain();
        return Util.ToLong(rewardWithArtifact + guildBonus * rewardWithArtifact);
    }

    /// <summary>The price in silver to open the quest.</summary>
    public long GetOpenPrice()
    {
        long price = Util.ToLong(BaseOpenPrice * MathF.Pow(OpenPriceGrowth, grade) * questTime);
        long discount = Util.ToLong(user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestOpenCostDecrease) * price);
        return price - discount;
    }

    /// <summary>The price in silver of this number of further levels.</summary>
    public long GetLevelPrice(int addedLevels)
    {
        Int128 total = 0;
        for (int step = 1; step <= addedLevels; step++)
            total += GetPriceOfLevel(step);
        return long.CreateSaturating(total);
    }

    public (int Levels, long Price) GetAffordableLevels(long silver)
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
    long GetPriceOfLevel(int step) => Util.ToLong(BaseLevelPrice * MathF.Pow(LevelPriceGrowth, grade) * questTime * (level + (long)step));

    public long GetAutomationPriceInSilver() => 3 * GetOpenPrice();

    public int GetAutomationPriceInJewels() => grade * grade + 1;

    /// <summary>The silver that the quest brings while the game isn't running for this number of seconds. Only automatic quests bring any.</summary>
    public Int128 GetOfflineSilver(long seconds)
    {
        if (!isOpen || !isAuto)
            return 0;

        float secondsPerRound = questTime * OfflineTimeFactor;
        float startedRounds = MathF.Ceiling(seconds / secondsPerRound);    // The round that has begun last pays too.
        return (Int128)startedRounds * GetRewardWithBonuses();
    }

    public int GetQuestTime() => questTime;
    public float GetProgress() => sumTime / questTime;

    /// <summary>The remaining seconds until the quest brings silver.</summary>
    public int GetRemainTime() => (int)MathF.Ceiling(questTime - sumTime);

    /// <summary>The remaining time as minutes and seconds: "02:05".</summary>
    public string GetRemainTimeString()
    {
        DurationParts time = Util.SplitDuration(GetRemainTime());
        return $"{time.Minutes:D2}:{time.Seconds:D2}";
    }
}
