global using Vellicor.Game.PendingMembers;

// Stand-ins until the player's heroes and the inventory have landed: their own classes and members take precedence.
namespace Vellicor.Game.PendingTypes
{
    public class Item
    {
        public void SetEmpty(bool originalSlotFrame) { }
    }
}

namespace Vellicor.Game.PendingMembers
{
    public static class Pending
    {
        extension(UserCharacterInfo hero)
        {
            public eUnitID unitID => eUnitID.HeroMageStart + 1;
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

        extension(UserData user)
        {
            public int GetReinforceLimitLevel() => ItemInfo.GetItemLimitLevel();
            public float GetItemDropQualityRate(eItemQuality quality) => 0f;
            public float GetMaterialDropRate() => 0.4f;
        }

        extension(GameManager game)
        {
            public eStageMode GetCurrentStageMode() => eStageMode.Forest;
            public float GetDeltaTime(bool applyGameSpeed) => World.Current.DeltaTime;
        }

        extension(Raid raid)
        {
            public int GetRaidLevel() => 0;
        }

        extension(DataManager)
        {
            public static float GetDefaultValue(eStatType stat) => stat == eStatType.Haste ? 3f : 0f;
            public static float GetLimitValue(eStatType stat) => stat == eStatType.Haste ? 0.15f : 3f;
            public static float GetLimitSkillValue(eStatType stat) => 0.8f;
            public static float GetLimitSkillValuePercent(eStatType stat) => 80f;
        }
    }
}
