namespace Vellicor.Game;

/// <summary>A long-term goal. News count up; each claim takes its share off again and may raise the level.</summary>
public sealed class ArchivementInfo : ArchivementInfoClass
{
    readonly eArchivementID archivementID;
    ArchivementRow? row;
    string title = "";

    public ArchivementInfo(eArchivementID archivementID)
    {
        this.archivementID = archivementID;
        UpdateInfo(skipTitleUpdate: false);
    }

    /// <summary>After every change of the level.</summary>
    public void UpdateInfo(bool skipTitleUpdate)
    {
        row = ArchivementRow.Find(archivementID, Math.Min(level, LastLevel));
        if (!skipTitleUpdate)
            title = row?.Title ?? "";
    }

    public void IncreaseCount(long increseCount)
    {
        if (CountsLevels)
        {
            if (increseCount < level + accumulateCount)
                return;
            accumulateCount = increseCount - level + 1;
        }
        else
            accumulateCount += increseCount;
    }

    public bool CanReward() => GetMaxCount() > 0 && accumulateCount >= GetMaxCount();

    /// <summary>
    /// All that waits and finds room is worth a look. What is worth little waits until there is more of it, and longer where more comes by itself.
    /// </summary>
    public bool HasMark => CanReward() && InventoryManager.Instance.HasRoom([GetReward()])
        && GetRewardAmount() * (accumulateCount / GetMaxCount()) >= GetRewardAsset() switch
    {
        eAssetType.Jewel => CanGetOneButton() ? 500 : 100,
        eAssetType.Gold => 50_000,    // the store's price for 100 jewels
        _ => 1,
    };

    /// <summary>There is no more of it, and all that waited has been claimed.</summary>
    public bool IsComplete => !CanReward() && (level > LastLevel || archivementID switch
    {
        eArchivementID.ArtifactList => DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList().Count == 0,
        // Free heroes don't count.
        eArchivementID.TeamMember => !DataManager.Instance.userData.userCharacterData.GetCharacterList().Exists(hero => !hero.purchased && hero.GetAmountForPurchase() > 0),
        _ => false,
    });

    public void DoLevelUp()
    {
        accumulateCount -= GetMaxCount();
        if (row is { IsLevelled: true })
            level++;
    }

    /// <summary>Takes one claim, or all that wait when one touch does that.</summary>
    /// <returns>What they pay.</returns>
    public AssetInfoClass DoClaim()
    {
        AssetInfoClass reward = GetReward();
        reward.amount = 0;
        do
        {
            reward.amount += GetRewardAmount();
            DoLevelUp();
            UpdateInfo(skipTitleUpdate: true);
        }
        while (CanGetOneButton() && CanReward());
        UpdateInfo(skipTitleUpdate: false);
        return reward;
    }

    /// <summary>What the next claim pays.</summary>
    public AssetInfoClass GetReward() => new()
    {
        assetType = GetRewardAsset(),
        amount = GetRewardAmount(),
        itemID = GetRewardItemID(),
        itemQuility = ItemData.Instance.GetItem(GetRewardItemID())?.itemQuality ?? default,
    };

    /// <summary>What the next claim takes.</summary>
    public int GetMaxCount() => row is null ? 0 : row.CountGrows ? level * row.MaxCountPerLevel : row.MaxCountPerLevel;

    public long GetCurrentCount() => IsComplete ? GetMaxCount() : accumulateCount;
    public float GetProgress() => (float)GetCurrentCount() / GetMaxCount();
    public int GetTotalLevel() => row is null ? level : (int)(accumulateCount / row.MaxCountPerLevel) + level;

    public eArchivementID GetArchivementID() => archivementID;
    public string GetTitle() => title;
    public Atlas? GetAtlas() => Util.GetAtlas(row?.Atlas ?? eAtlasType.None);
    public string GetIcon() => row?.Icon ?? "";
    public eAssetType GetRewardAsset() => row?.RewardAssetType ?? default;
    public eItemID GetRewardItemID() => row?.RewardItemID ?? default;
    public long GetRewardAmount() => row?.RewardAmount ?? 0;
    public bool CanGetOneButton() => row?.CanGetOneButton ?? true;

    /// <summary>The others are counted only until the game is closed, and nobody sees them.</summary>
    internal bool IsListed => archivementID is not
        (eArchivementID.RebirthCount or eArchivementID.SeasonPvPWin or eArchivementID.BeginnerPvPWin or eArchivementID.ExpertPvPWin or eArchivementID.IntermediatePvPWin);

    int LastLevel => archivementID switch
    {
        eArchivementID.IslandOccupation => IslandData.MAX_ISLAND_LEVEL,
        eArchivementID.IncreaseLimitReinforceLevel => UserData.LastLimitStep,
        _ => int.MaxValue,
    };

    /// <summary>The news are a level that was reached. All levels up to it may then be claimed.</summary>
    bool CountsLevels => archivementID is eArchivementID.IslandOccupation or eArchivementID.IncreaseLimitReinforceLevel;
}
