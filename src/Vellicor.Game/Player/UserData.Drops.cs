namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates the chances that a defeated monster leaves an item, and that the item is a material or has a high quality.
/// </summary>
public sealed partial class UserData
{
    /// <summary>The chance from 0 to 1 that a defeated monster leaves an item. Beginners find more.</summary>
    public float GetItemDropRate() => GetHighestStageEver(CurrentLadder) < 100 ? 0.25f : 0.05f;

    /// <summary>The chance from 0 to 1 that a found item is a material.</summary>
    public float GetMaterialDropRate()
    {
        const float firstChance = 0.4f;
        int stage = GetCurrentStageLevel(CurrentLadder);
        return CurrentLadder switch
        {
            eStageMode.Forest => Math.Clamp(firstChance + stage / 500f, firstChance, 0.6f),
            eStageMode.IceKingdom => Math.Clamp(firstChance + stage / 100f, firstChance, 0.7f),
            _ => 0.3f,
        };
    }

    /// <summary>The chance from 0 to 1 that a found item has at least this quality.</summary>
    public float GetItemDropQualityRate(eItemQuality quality)
    {
        const float onePercent = 0.01f;
        const float maxChanceOfS = 0.01f, maxChanceOfA = 0.1f, maxChanceOfB = 0.3f;
        float stageDoublings = MathF.Log2(GetCurrentStageLevel(CurrentLadder));
        switch (quality)
        {
            case eItemQuality.S:
                float percentOfS = stageDoublings * 0.001f;
                return Math.Clamp(percentOfS * onePercent, 0f, maxChanceOfS);
            case eItemQuality.A:
                float percentOfA = stageDoublings * 0.01f;
                float researchBonusOfA = userGuildData.GetMasterResearchBonus(eMasterResearchType.QualityAChanceIncrease);
                return Math.Clamp(percentOfA * onePercent + researchBonusOfA, 0f, maxChanceOfA);
            case eItemQuality.B:
                const float chanceMissingOnFirstStage = 0.03f;
                float percentOfB = stageDoublings;
                float researchBonusOfB = userGuildData.GetMasterResearchBonus(eMasterResearchType.QualityBChanceIncrease);
                return Math.Clamp(percentOfB * onePercent - chanceMissingOnFirstStage + researchBonusOfB, 0f, maxChanceOfB);
            default:
                const float chanceOfAtLeastC = 1f;
                return chanceOfAtLeastC;
        }
    }

    public float GetItemDropQualityPercentage(eItemQuality quality) => GetItemDropQualityRate(quality) * 100f;

    /// <summary>The percentage points by which the respect of other players raises the chances of finding something in the dungeons of the world map.</summary>
    public float GetAddWorldDungeonDropRate() => Math.Clamp(userSaveData.respectCount / 3000f, 0f, 3f);
}
