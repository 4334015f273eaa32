namespace Vellicor.Game;

/// <summary>A job that pays silver each time it is done. Every curve goes by its grade, not by how long it takes.</summary>
public sealed class QuestInfo(int grade, string title, int timeFactor, string icon) : QuestInfoClass
{
    const int baseOpenAmount = 9, baseLevelUpAmount = 2, baseLevelUpIncreaseRewardAmount = 3;

    const int MaxLevelsAtOnce = 1000;

    /// <summary>While the player is away, work takes three times as long.</summary>
    const float OfflineFactor = 3f;

    public string title { get; } = Locale.Text(title);
    public eAtlasType atlas => eAtlasType.SpellIcon2;
    public string icon { get; } = icon;
    public int grade { get; } = grade;

    /// <summary>The work is done, and its silver waits for a touch.</summary>
    public bool canGetReward => !isAuto && sumTime >= timeFactor;

    static UserData user => DataManager.Instance.userData;

    public void Update()
    {
        if (!isOpen)
            return;
        if (sumTime < timeFactor)
            sumTime += World.Current.DeltaTime;
        else if (isAuto)
            DoGet();
    }

    public void DoOpen() => isOpen = true;

    public void DoGet()
    {
        DataManager.Instance.UpdateAsset(eAssetType.Silver, GetGainAmount());
        sumTime = 0f;
    }

    /// <summary>From now on the silver comes by itself, also what waits already.</summary>
    public void SetAuto() => isAuto = true;

    public void IncreaseLevel(int n) => level += n;

    public void Reset() => (level, isOpen, isAuto, sumTime) = (1, false, false, 0f);

    /// <summary>Silver for one time at a level above the present one, before any bonus.</summary>
    public long GetRewardAmount(int increaseLevel) =>
        Util.ToLong(baseLevelUpIncreaseRewardAmount * MathF.Pow(1.2f, grade) * timeFactor * (level + (long)increaseLevel));

    /// <summary>What the player gets: artifacts add their share first, then the guild.</summary>
    public long GetGainAmount()
    {
        long reward = GetRewardAmount(0);
        reward = Util.ToLong(reward + user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestRewardIncrease) * reward);
        return Util.ToLong(reward + reward * user.userGuildData.guildInfo.GetQuestSilverGain());
    }

    public long GetQuestOpenAmount()
    {
        long amount = Util.ToLong(baseOpenAmount * MathF.Pow(2.5f, grade) * timeFactor);
        return amount - Util.ToLong(user.userArtifactData.GetAbilityValue(eArtifactAbilityType.QuestOpenCostDecrease) * amount);
    }

    /// <summary>Silver for so many levels: each is rounded by itself.</summary>
    public long GetLevlUpNeedAmount(int increaseLevel)
    {
        Int128 total = 0;
        for (int i = 1; i <= increaseLevel; i++)
            total += PriceOfLevel(i);
        return long.CreateSaturating(total);
    }

    /// <summary>How many levels an amount of silver pays at once, and what they cost.</summary>
    public (int Levels, long Price) GetMaxLevelUp(long silver)
    {
        int levels = 0;
        long left = silver;
        for (long next = PriceOfLevel(1); next <= left && levels < MaxLevelsAtOnce; next = PriceOfLevel(levels + 1))
        {
            left -= next;
            levels++;
        }
        return (levels, silver - left);
    }

    /// <param name="step">1 for the next level.</param>
    long PriceOfLevel(int step) => Util.ToLong(baseLevelUpAmount * MathF.Pow(1.1f, grade) * timeFactor * (level + (long)step));

    public long GetAutoQuestSilverAmount() => 3 * GetQuestOpenAmount();
    public int GetAutoQuestJewelAmount() => grade * grade + 1;

    /// <summary>What it earned by itself while the player was away.</summary>
    public Int128 GetOfflineSilver(long totalSec) =>
        isOpen && isAuto ? (Int128)MathF.Ceiling(totalSec / (timeFactor * OfflineFactor)) * GetGainAmount() : 0;

    public int GetQuestTime() => timeFactor;
    public float GetProgress() => sumTime / timeFactor;

    /// <summary>In seconds.</summary>
    public int GetRemainTime() => (int)MathF.Ceiling(timeFactor - sumTime);

    /// <summary>"02:05"</summary>
    public string GetRemainTimeString()
    {
        RemainTimeInfo left = Util.GetRemainTimeInfo(GetRemainTime());
        return $"{left.min:D2}:{left.sec:D2}";
    }
}
