namespace Vellicor.Game;

/// <summary>How often battles leave something behind.</summary>
public sealed partial class UserData
{
    public float GetItemDropRate() => GetClearedRealMaxStageLevel(PlayedMode) < 100 ? 0.25f : 0.05f;

    /// <summary>Of the items that drop, how many are materials.</summary>
    public float GetMaterialDropRate()
    {
        int stage = GetCurrentStageLevel(PlayedMode);
        return PlayedMode switch
        {
            eStageMode.Forest => Math.Clamp(stage / 500f + 0.4f, 0.4f, 0.6f),
            eStageMode.IceKingdom => Math.Clamp(stage / 100f + 0.4f, 0.4f, 0.7f),
            _ => 0.3f,
        };
    }

    public float GetItemDropQualityRate(eItemQuality quality)
    {
        float height = MathF.Log2(GetCurrentStageLevel(PlayedMode));
        return quality switch
        {
            eItemQuality.S => Math.Clamp(height * 0.001f * 0.01f, 0f, 0.01f),
            eItemQuality.A => Math.Clamp(height * 0.01f * 0.01f + userGuildData.GetMasterEffectValue(eMasterResearchType.MagicItemChangeB), 0f, 0.1f),
            eItemQuality.B => Math.Clamp(height * 0.01f - 0.03f + userGuildData.GetMasterEffectValue(eMasterResearchType.MagicItemChangeA), 0f, 0.3f),
            _ => 1f,
        };
    }

    public float GetItemDropQualityPercentage(eItemQuality quality) => GetItemDropQualityRate(quality) * 100f;

    /// <summary>Respect from others brings luck in the dungeons of the world map, in percentage points.</summary>
    public float GetAddWorldDungeonDropRate() => Math.Clamp(userSaveData.respectCount / 3000f, 0f, 3f);
}
