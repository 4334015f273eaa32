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
            row.EnterButton.MarkWhile(() => PvPUI.ShouldUseTicket(eAssetType.DungeonTicket) && dungeon == BestDungeon);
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

    /// <summary>Points the arrow at a dungeon in which the party wins. While it is too weak for all of them, there is no arrow.</summary>
    public void ShowMissionArrow()
    {
        if (MissionManager.Instance.GetCurrentMissionID() != eMissionID.DungeonClear)
            return;
        int index = Dungeons.FindIndex(dungeon => dungeon.BestLevelForTicket > 0);
        if (index >= 0)
            SelectArrow.Instance.PointTo(rows[index].EnterButton.Object);
        else
            SelectArrow.Instance.Hide();
    }

    /// <summary>Shows the arrow of the mission as soon as the party has become strong enough for a dungeon.</summary>
    public void BattleUpdate()
    {
        const int framesBetweenUpdates = 60;
        bool isArrowOnItsWay = rows.Exists(row => SelectArrow.Instance.IsSentTo(row.EnterButton.Object));
        if (Object.IsActive && !isArrowOnItsWay && World.EveryFrames(framesBetweenUpdates))
            ShowMissionArrow();
    }
}
