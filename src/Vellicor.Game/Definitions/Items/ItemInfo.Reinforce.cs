using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>
/// This part of the class contains the rules for raising the item's reinforce level: the highest level, the cost of an attempt, and the chance that it
/// succeeds.
/// </summary>
public sealed partial class ItemInfo
{
    internal const int MaxLevelOfQualityS = 80;

    public const int MaxLevelBelowQualityS = 5;

    /// <summary>The highest reinforce level of accessories, runes and jewels with quality S on main server 1.</summary>
    const int MaxLevelOfOtherItemsOnFirstServer = 60;

    internal const int MaxLevelOfOrdinaryMaterials = 30;

    /// <summary>Up to this level, items need neither a third material nor reinforced blessing jewels.</summary>
    internal const int MaxLevelWithoutLateMaterials = 60;

    /// <summary>The material for one kind of equipment: the ordinary one for low reinforce levels, the reinforced one for high levels.</summary>
    readonly record struct ReinforceMaterials(eItemID Ordinary, eItemID Reinforced);

    static readonly ReinforceMaterials weaponMaterials = new(Metal, ReinforcedMetal);
    static readonly ReinforceMaterials lightArmorMaterials = new(Fabric, ReinforcedFabric);
    static readonly ReinforceMaterials heavyArmorMaterials = new(eItemID.Panel, ReinforcedPanel);
    static readonly ReinforceMaterials jewelMaterials = new(JewelPiece, ReinforcedJewelPiece);
    static readonly ReinforceMaterials otherMaterials = new(Powder, ReinforcedPowder);

    /// <summary>The highest level to which the item can be reinforced.</summary>
    /// <param name="applyLimitLevel">Whether the player's own limit counts, which rises as the player gets further in the game.</param>
    public int GetMaxReinforceLevel(bool applyLimitLevel)
    {
        if (itemQuality != S)
            return MaxLevelBelowQualityS;
        if (DataManager.IsFirstMainServer)
            return IsWeapon() || IsArmor() ? MaxLevelOfQualityS : MaxLevelOfOtherItemsOnFirstServer;

        bool isLimitedByProgress = applyLimitLevel && !DataManager.IsMainServerFrom21;
        return isLimitedByProgress ? DataManager.Instance.userData.GetReinforceLimitLevel() : MaxLevelOfQualityS;
    }

    public bool CanReinforce(bool applyLimitLevel) => HasStatLines() && reinforceLevel < GetMaxReinforceLevel(applyLimitLevel);

    public bool IsMaxReinforceLevel() => reinforceLevel >= GetMaxReinforceLevel(applyLimitLevel: true);

    /// <summary>The material that each attempt takes at the item's current level.</summary>
    public eItemID GetMaterialForReinforce()
    {
        ReinforceMaterials materials = GetReinforceMaterials();
        return reinforceLevel < MaxLevelOfOrdinaryMaterials ? materials.Ordinary : materials.Reinforced;
    }

    ReinforceMaterials GetReinforceMaterials()
    {
        if (IsWeapon())
            return weaponMaterials;
        if (IsArmor())
            return armorType is eArmorType.Fabric or eArmorType.Leather ? lightArmorMaterials : heavyArmorMaterials;
        return IsJewel() ? jewelMaterials : otherMaterials;
    }

    /// <summary>The crystals that attempts above level <see cref="MaxLevelWithoutLateMaterials"/> take in addition.</summary>
    public eItemID GetLateMaterialForReinforce() => IsWeapon() ? PurifiedCrystal : BrilliantIceCrystal;

    /// <summary>
    /// Whether players of this main server can get the additional materials for the highest reinforce levels.
    /// On other servers neither the magic cube nor the special market offers these materials, so the highest levels don't take them.
    /// </summary>
    internal static bool HasLateMaterials => DataManager.IsMainServer1To10 || DataManager.CanOpenNewContent();

    public eItemID GetBlessingJewelItemID() =>
        HasLateMaterials && reinforceLevel >= MaxLevelWithoutLateMaterials ? ReinforcedBlessingJewel : BlessingJewel;

    /// <summary>How many pieces of <see cref="GetMaterialForReinforce"/> one attempt takes.</summary>
    public int GetNeedMaterialCountForReinforce()
    {
        const float baseCount = 1f;
        int nextLevel = reinforceLevel + 1;
        int countOnServers1To20 = (int)MathF.Floor(GetOrdinaryMaterialCountPerLevel() * nextLevel + baseCount);
        if (!DataManager.IsMainServerFrom21)
            return countOnServers1To20;
        float factorOfNewerServers = IsMainServer26To30 ? 2f : 1.5f;
        return (int)MathF.Floor(countOnServers1To20 * factorOfNewerServers);
    }

    float GetOrdinaryMaterialCountPerLevel()
    {
        bool takesMoreThanUsual = !DataManager.IsOriginalVersion() && !IsRune() && !IsWeapon();
        return takesMoreThanUsual ? 2f : GetMaterialCountPerLevel();
    }

    /// <summary>How many pieces of <see cref="GetLateMaterialForReinforce"/> one attempt takes.</summary>
    public int GetNeedLateMaterialCountForReinforce()
    {
        int nextLevel = reinforceLevel + 1;
        float weaponCount = (GetMaterialCountPerLevel() * nextLevel + 1f) * 0.5f;
        float exactCount = IsWeapon() ? weaponCount : weaponCount * 0.5f;
        int count = Math.Max(1, (int)MathF.Floor(exactCount));
        return DataManager.IsMainServerFrom21 ? (int)MathF.Floor(count * 1.5f) : count;
    }

    public int GetNeedEssenceCountForReinforce()
    {
        const float baseCount = 2f;
        int nextLevel = reinforceLevel + 1;
        int qualityFactor = itemQuality >= A ? 2 : 1;
        float kindFactor = IsRune() || IsWeapon() ? 1.5f : 1f;
        int count = (int)MathF.Ceiling(kindFactor * (nextLevel * qualityFactor) + baseCount);
        return IsMainServer26To30 ? count * GetEssenceFactorOnNewestServers() : count;
    }

    int GetEssenceFactorOnNewestServers()
    {
        if (IsRune())
            return 5;
        return IsWeapon() ? 4 : 3;
    }

    /// <summary>The chance that one attempt succeeds, from 0 to 1, before earlier failures are taken into account.</summary>
    public float GetSuccessRateForReinforce()
    {
        var (lossPerLevel, minRate) = itemQuality == S ? GetSuccessRateLossOfS() : GetSuccessRateLossBelowS();
        int nextLevel = reinforceLevel + 1;
        bool isFirstLevelCertain = itemQuality == C;
        int levelsWithLoss = isFirstLevelCertain ? nextLevel - 1 : nextLevel;
        float rate = 1f - lossPerLevel * levelsWithLoss;
        return Math.Clamp(rate, minRate, 1f);
    }

    /// <summary>By how much the success rate falls with each level, and the rate below which it never falls.</summary>
    (float LossPerLevel, float MinRate) GetSuccessRateLossOfS()
    {
        if (DataManager.IsFirstMainServer)
            return (0.05f, 0.05f);
        if (!DataManager.IsMainServerFrom21)
            return (0.02f, 0.01f);
        return IsArmor() ? (0.03f, 0.03f) : (0.08f, 0.01f);
    }

    (float LossPerLevel, float MinRate) GetSuccessRateLossBelowS()
    {
        const float alwaysSucceeds = 1f;
        float additionalLossOfWeapons = IsWeapon() ? 0.01f * (int)itemQuality + 0.02f : 0f;
        return itemQuality switch
        {
            C => (additionalLossOfWeapons + 0.03f, 0.05f),
            B => (additionalLossOfWeapons + 0.05f, 0.05f),
            A => (additionalLossOfWeapons + 0.1f, 0.05f),
            _ => (0f, alwaysSucceeds),
        };
    }

    /// <summary>The percentage points that the failed attempts so far add to the chance of the next one.</summary>
    public int GetBonusPercentFromFailures() => itemQuality switch
    {
        B => failedCount * 4,
        A => failedCount * 3,
        S => Math.Clamp(failedCount * 2, 0, GetMaxBonusPercentFromFailures()),
        _ => failedCount * 5,
    };

    /// <summary>The limit of the percentage points that failed attempts can add for an item of quality S.</summary>
    int GetMaxBonusPercentFromFailures()
    {
        const int bonusOnServers1To20 = 10;
        if (!DataManager.IsMainServerFrom21)
            return bonusOnServers1To20;
        return reinforceLevel switch
        {
            < 30 => 30,
            < 40 => 20,
            < 50 => 15,
            _ => 10,
        };
    }

    /// <summary>The chance that one attempt succeeds, in percent.</summary>
    /// <param name="withoutFailureBonus">Whether the percentage points for earlier failures are left out.</param>
    public int GetSuccessPercentForReinforce(bool withoutFailureBonus)
    {
        int percent = (int)MathF.Floor(GetSuccessRateForReinforce() * 100f);
        return withoutFailureBonus ? percent : percent + GetBonusPercentFromFailures();
    }

    /// <summary>The gold for one attempt, rounded down to whole thousands.</summary>
    public long GetPriceForReinforce()
    {
        long price = Util.ToLong(MathF.Pow(reinforceLevel, 2.2f) * 5000f + 10_000f);
        return price - price % 1000;
    }

    /// <summary>How many more pieces of material one attempt takes with each reinforce level, before other factors are applied.</summary>
    float GetMaterialCountPerLevel()
    {
        if (DataManager.IsFirstMainServer)
            return IsRune() || IsWeapon() ? 1.5f : 1f;
        if (IsWeapon())
            return IsMainServer26To30 ? 4f : 2f;
        if (!IsRune())
            return 1f;

        if (IsMainServer26To30)
            return 5f;
        return IsMainServer21To25 ? 3f : 1.5f;
    }

    static bool IsMainServer21To25 => DataManager.GetMainServer() is >= 21 and <= 25;

    /// <summary>Whether this is one of the newest main servers. Players find more materials there, and also need more.</summary>
    static bool IsMainServer26To30 => DataManager.IsOriginalVersion() && DataManager.GetMainServer() > 25;
}
