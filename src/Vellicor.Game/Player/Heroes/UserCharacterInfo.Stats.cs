namespace Vellicor.Game;

public sealed partial class UserCharacterInfo
{
    public void SetDefaultStat(float[] baseStat)
    {
        for (int i = 0; i < StatCount; i++)
            defaultStat[i] = Util.IsLongValueType((eStatType)i) ? baseStat[i] * baseStatGrade[i] / 5f : baseStatGrade[i] / 5f * 0.01f;
    }

    public int GetItemSpecialAbilityPercentage(eItemSpecialAbility ability) => 0;
    public long GetDefaultStatLongValue(eStatType stat) => 0;
    public float GetDefaultStatFloatValue(eStatType stat) => 0f;
    public long GetEquipItemStatLongValue(eStatType stat) => 0;
    public float GetEquipItemStatFloatValue(eStatType stat) => 0f;
    public long GetEtcStatLongValue(eStatType stat) => 0;
    public float GetEtcStatFloatValue(eStatType stat) => 0f;
    public long GetTotalStatLongValue(eStatType stat, int increaseLevel, float factor, eUserInfoType userInfoType) => 0;
    public float GetTotalStatFloatValuePercent(eStatType stat, int increaseLevel, float factor, eUserInfoType userInfoType) => 0f;
}
