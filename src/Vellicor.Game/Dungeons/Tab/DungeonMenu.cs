using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the three dungeons.</summary>
public sealed class DungeonMenu : Component, iBattleMenu
{
    readonly List<DungeonRow> rows = [];

    public eAssetType? Ticket => eAssetType.DungeonTicket;
    public bool HasMark => PvPUI.ShouldUseTicket(eAssetType.DungeonTicket) && BestDungeon is not null;

    static List<DungeonInfo> Dungeons => DataManager.Instance.userData.dungeonData.GetDungeonList();

    /// <summary>
    /// The dungeon for which the player should use a ticket: the one whose main material he has least of, because heroes need equal amounts of all three.
    /// Null if the party is too weak for all dungeons.
    /// </summary>
    static DungeonInfo? BestDungeon
    {
        get
        {
            IEnumerable<DungeonInfo> winnableDungeons = Dungeons.Where(dungeon => dungeon.BestLevelForTicket > 0);
            return winnableDungeons.MinBy(dungeon => InventoryManager.Instance.GetItemCount(dungeon.MainMaterial));
        }
    }

    [BattleMenu(ePvPMenu.Dungeon)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DungeonMenu));
        DungeonMenu menu = root.AddComponent<DungeonMenu>();
        ListPanel list = Kit.List(root, PvPUI.TabArea, new Vector2(PvPUI.TabArea.Width, DungeonRow.Pitch), hasBackground: false);
        foreach (DungeonInfo dungeon in Dungeons)
        {
            DungeonRow row = DungeonRow.Build(list.Content, dungeon);
            row.EnterButton.MarkWhile(() => menu.HasMark && dungeon == BestDungeon);
            menu.rows.Add(row);
        }
        list.Reposition();
        return root;
    }

    /// <summary>Shows the player's tickets and main materials in the bar at the top of the screen.</summary>
    public void Show()
    {
        IEnumerable<ItemInfo?> materials = Dungeons.Select(dungeon => dungeon.GetDropItem(eItemQuality.B, index: 0));
        AssetUI.Instance.AddCounters([.. materials.OfType<ItemInfo>()]);
        AssetUI.Instance.AddCounters(eAssetType.DungeonTicket);
    }

    public void ShowMissionArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.DungeonClear, rows[0].EnterButton.Object);
}
