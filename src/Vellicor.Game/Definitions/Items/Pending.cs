global using Vellicor.Game.PendingMembers;

// Stand-ins until the inventory and the battle have landed: their own classes and members take precedence.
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
        extension(UserData user)
        {
            public int GetReinforceLimitLevel() => DataManager.GetMainServer() == 1 ? 80 : Math.Clamp(user.userSaveData.limitReinforceLevel * 3 + 3, 5, 80);
        }

        extension(Raid raid)
        {
            public int GetRaidLevel() => 0;
        }
    }
}
