global using Vellicor.Game.PendingMembers;
using Roveru77;

// Stand-ins until the player's record and the inventory have landed: their own classes and methods take precedence.
namespace Vellicor.Game.PendingTypes
{
    public class UserCharacterInfo : UserCharacterInfoClass;

    public class Item
    {
        public void SetEmpty(bool originalSlotFrame) { }
    }
}

namespace Vellicor.Game.PendingMembers
{
    public static class Pending
    {
        extension(UserData user)
        {
            public int GetReinforceLimitLevel() => ItemInfo.GetItemLimitLevel();
            public float GetItemDropQualityRate(eItemQuality quality) => 0f;
            public float GetMaterialDropRate() => 0.4f;
        }

        extension(GameManager game)
        {
            public eStageMode GetCurrentStageMode() => eStageMode.Forest;
        }
    }
}
