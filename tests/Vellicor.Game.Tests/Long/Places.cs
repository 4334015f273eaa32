/*
 * Maps names to actions that take a running game into a certain room or fight. The table starts
 * with the entries of Fights.Ways and adds rooms of its own; the three for items share LookAt.
 * Where there are several rooms or items to choose from, LooksChance of the game's world decides.
 */
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The ways from the ladder into all fights, and into rooms that are many touches away.</summary>
static class Places
{
    /// <summary>
    /// The entries are copied, so Fights.Ways stays as it is. A name that exists there too would be
    /// replaced here without an error. Names are case-sensitive.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Action<Headless>> Ways = new Dictionary<string, Action<Headless>>(Fights.Ways, StringComparer.Ordinal)
    {
        ["Gear"] = play => LookAt(play, item => item.IsHeroEquipmentItem()),
        ["Rune"] = play => LookAt(play, item => item.IsRune()),
        ["Thing"] = play => LookAt(play, item => !item.IsHeroEquipmentItem() && !item.IsRune()),
        ["Guild"] = play =>
        {
            if (!DataManager.Instance.userData.userGuildData.IsJoinedGuild())
                return;
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            WorldMap.Instance.EnterGuild(play.World.LooksChance.Range(0, Enum.GetValues<eGuildMenu>().Length));
        },
        ["Region"] = play =>
        {
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            WorldMap.Instance.ShowCurrentMap();
            // The number of swipes is drawn once, before the loop. Zero stays on the current map.
            for (int regions = play.World.LooksChance.Range(0, Enum.GetValues<eWorldMapMode>().Length); regions > 0; regions--)
                WorldMap.Instance.DeviceManager_wipeEvent(eSwipeDirection.Right);
        },
        ["Settings"] = _ => MessageBoxManager.Instance.Show(null, eMessageBoxType.Setting),
    };

    /// <summary>Some piece of the bag, with all that can be done with it.</summary>
    static void LookAt(Headless play, Predicate<ItemInfo> isWanted)
    {
        // Without a matching item, the way ends here and no menu is opened.
        if (InventoryManager.Instance.GetItemDataList().FindAll(isWanted) is not { Count: > 0 } items)
            return;
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        InventoryUI.Instance.ShowItemInfo(items[play.World.LooksChance.Range(0, items.Count)]);
    }
}
