namespace Vellicor.Game;

/// <summary>Levels that are bought with silver, up to a limit that an artifact raises.</summary>
public sealed partial class UserCharacterInfo
{
    public static int GetLimitLevel() =>
        CommonDefinition.MAX_BASE_SILVER_LEVEL_UP + (int)DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.HerosBook);

    public bool IsOverLimitLevel() => level >= GetLimitLevel();

    /// <summary>Of so many levels, those that the limit leaves.</summary>
    public int GetBuyableLevelCount(int wanted) => Math.Clamp(GetLimitLevel() - level, 0, wanted);

    /// <summary>Prices beyond all amounts can't be paid.</summary>
    public static bool IsPayableLevelUp(long price) => price < long.MaxValue && DataManager.Instance.IsEnoughAsset(eAssetType.Silver, price);

    /// <summary>Pays for so many levels, or for those that the limit leaves. False when there are none or the silver is short.</summary>
    public bool BuyLevels(int wanted)
    {
        int levels = GetBuyableLevelCount(wanted);
        long price = GetAmountForLevelUp(levels);
        if (levels == 0 || !IsPayableLevelUp(price))
            return false;
        Payment.TryTakePrice(caller: null, eAssetType.Silver, price);
        DoLevelUp(levels);
        return true;
    }
}
