namespace Vellicor.Game;

/// <summary>An achievement. What the player does increases its count. Each claimed reward subtracts a part of the count, and may raise the level.</summary>
public sealed class AchievementInfo : AchievementInfoClass
{
    readonly eAchievementID achievementID;
    AchievementDefinition? definition;
    string title = "";

    public AchievementInfo(eAchievementID achievementID)
    {
        this.achievementID = achievementID;
        UpdateForLevel(skipTitleUpdate: false);
    }

    /// <summary>Updates target, reward and title. Call this after each change of the level.</summary>
    public void UpdateForLevel(bool skipTitleUpdate)
    {
        definition = AchievementDefinition.Find(achievementID, Math.Min(level, LastLevel));
        if (!skipTitleUpdate)
            title = definition?.Title ?? "";
    }

    /// <summary>Notes that the player has done something for the achievement.</summary>
    /// <param name="increaseCount">How often, or the reached level if the achievement counts levels.</param>
    public void IncreaseCount(long increaseCount)
    {
        if (CountsLevels)
            MakeLevelsClaimable(reachedLevel: increaseCount);
        else
            accumulateCount += increaseCount;
    }

    void MakeLevelsClaimable(long reachedLevel)
    {
        int nextLevelToClaim = level;
        long claimableLevels = reachedLevel - nextLevelToClaim + 1;
        accumulateCount = Math.Max(accumulateCount, claimableLevels);
    }

    public bool CanClaim() => GetCountForReward() > 0 && accumulateCount >= GetCountForReward();

    /// <summary>
    /// Whether the player should claim the reward: there is room for it, and all waiting rewards together reach a minimum amount. For jewels, the minimum
    /// is higher if one touch claims all waiting rewards.
    /// </summary>
    public bool HasMark
    {
        get
        {
            if (!CanClaim() || !InventoryManager.Instance.HasRoom([GetReward()]))
                return false;

            const long minJewels = 100, minJewelsWithClaimAll = 500;
            const long minGold = 50_000;    // The store sells 100 jewels for this price.

            long waitingAmount = GetRewardAmount() * (accumulateCount / GetCountForReward());
            long minAmount = GetRewardAsset() switch
            {
                eAssetType.Jewel => ClaimsAllAtOnce ? minJewelsWithClaimAll : minJewels,
                eAssetType.Gold => minGold,
                _ => 1,
            };
            return waitingAmount >= minAmount;
        }
    }

    /// <summary>Whether all rewards are claimed and there will be no more.</summary>
    public bool IsComplete => !CanClaim() && (level > LastLevel || IsEverythingBought());

    /// <summary>
    /// For achievements that count purchases, whether there is nothing left to buy. Heroes whom the player can get without paying don't count.
    /// </summary>
    bool IsEverythingBought()
    {
        UserData player = DataManager.Instance.userData;
        return achievementID switch
        {
            eAchievementID.ArtifactList => player.userArtifactData.GetUnPurchasedArtifactList().Count == 0,
            eAchievementID.TeamMember => !player.heroData.GetHeroList().Exists(hero => !hero.purchased && hero.GetPurchasePrice() > 0),
            _ => false,
        };
    }

    /// <summary>
    /// Called when a reward has been claimed. Subtracts the count that was needed for this reward, and raises the achievement's level if it has levels.
    /// </summary>
    public void FinishReward()
    {
        accumulateCount -= GetCountForReward();
        if (definition?.IsLevelled == true)
            level++;
    }

    /// <summary>Claims one reward, or all waiting ones if the achievement allows that.</summary>
    /// <returns>The sum of the claimed rewards, which the caller hands out.</returns>
    public AssetInfoClass Claim()
    {
        AssetInfoClass claimedReward = GetReward();
        GoToNextReward();
        while (ClaimsAllAtOnce && CanClaim())
        {
            claimedReward.amount += GetRewardAmount();
            GoToNextReward();
        }
        return claimedReward;
    }

    void GoToNextReward()
    {
        FinishReward();
        UpdateForLevel(skipTitleUpdate: false);
    }

    /// <summary>The reward that the player can claim next, as a new object.</summary>
    public AssetInfoClass GetReward() => new()
    {
        assetType = GetRewardAsset(),
        amount = GetRewardAmount(),
        itemID = GetRewardItemID(),
        itemQuility = ItemData.Instance.GetItem(GetRewardItemID())?.itemQuality ?? default,
    };

    /// <summary>The count that the next reward needs, or 0 for achievements without rewards.</summary>
    public int GetCountForReward()
    {
        if (definition is null)
            return 0;

        return definition.CountGrows ? level * definition.CountForFirstReward : definition.CountForFirstReward;
    }

    public long GetCurrentCount() => IsComplete ? GetCountForReward() : accumulateCount;
    public float GetProgress() => (float)GetCurrentCount() / GetCountForReward();
    public int GetTotalLevel() => definition is null ? level : (int)(accumulateCount / definition.CountForFirstReward) + level;

    public eAchievementID GetAchievementID() => achievementID;
    public string GetTitle() => title;
    public Atlas? GetAtlas() => Util.GetAtlas(definition?.Atlas ?? eAtlasType.None);
    public string GetIcon() => definition?.Icon ?? "";
    public eAssetType GetRewardAsset() => definition?.RewardAssetType ?? default;
    public eItemID GetRewardItemID() => definition?.RewardItemID ?? default;
    public long GetRewardAmount() => definition?.RewardAmount ?? 0;

    /// <summary>Whether one touch claims all waiting rewards.</summary>
    public bool ClaimsAllAtOnce => definition?.ClaimsAllAtOnce ?? true;

    /// <summary>
    /// Whether the achievement still exists for the player. The others remain from older versions: no list shows them, and their saved progress is ignored.
    /// </summary>
    internal bool IsListed => achievementID is not
        (eAchievementID.RebirthCount or eAchievementID.SeasonPvPWin or eAchievementID.BeginnerPvPWin or eAchievementID.ExpertPvPWin or eAchievementID.IntermediatePvPWin);

    /// <summary>The highest level for which there is a reward.</summary>
    int LastLevel => achievementID switch
    {
        eAchievementID.IslandOccupation => IslandData.MAX_ISLAND_LEVEL,
        eAchievementID.IncreaseLimitReinforceLevel => UserData.LastLimitStep,
        _ => int.MaxValue,
    };

    /// <summary>
    /// Whether the achievement is about reaching a level, for example that of a conquered island. <see cref="IncreaseCount"/> then gets this level, and not how
    /// often the player has done something. The rewards of all levels up to it can be claimed.
    /// </summary>
    bool CountsLevels => achievementID is eAchievementID.IslandOccupation or eAchievementID.IncreaseLimitReinforceLevel;
}
