namespace Vellicor.Game;

/// <summary>The chances with which battles leave items.</summary>
public sealed partial class UserData
{
    // The given names of the two researches are exchanged: each raises the chance of the other quality.
    const eMasterResearchType ResearchForQualityA = eMasterResearchType.MagicItemChangeB;
    const eMasterResearchType ResearchForQualityB = eMasterResearchType.MagicItemChangeA;

    /// <summary>The chance from 0 to 1 that a won stage leaves an item. Beginners find more.</summary>
    public float GetItemDropRate() => GetClearedRealMaxStageLevel(PlayedMode) < 100 ? 0.25f : 0.05f;

    /// <summary>The chance from 0 to 1 that a found item is a material.</summary>
    public float GetMaterialDropRate()
    {
        const float firstChance = 0.4f;
        int stage = GetCurrentStageLevel(PlayedMode);
        return PlayedMode switch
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
        float logOfStage = MathF.Log2(GetCurrentStageLevel(PlayedMode));
        return quality switch
        {
            eItemQuality.S => Math.Clamp(logOfStage * 0.001f * onePercent, 0f, onePercent),
            eItemQuality.A => Math.Clamp(logOfStage * 0.01f * onePercent + userGuildData.GetMasterEffectValue(ResearchForQualityA), 0f, 0.1f),
            eItemQuality.B => Math.Clamp(logOfStage * onePercent - 0.03f + userGuildData.GetMasterEffectValue(ResearchForQualityB), 0f, 0.3f),
            _ => 1f,
        };
    }

    public float GetItemDropQualityPercentage(eItemQuality quality) => GetItemDropQualityRate(quality) * 100f;

    /// <summary>Percentage points that the respect of other players adds to the chances in the dungeons of the world map.</summary>
    public float GetAddWorldDungeonDropRate() => Math.Clamp(userSaveData.respectCount / 3000f, 0f, 3f);
}
