using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the raid.</summary>
public sealed class RaidMenu : Component, iBattleMenu
{
    readonly List<DungeonRow> raidRows = [];

    static List<DungeonInfo> Raids => DataManager.Instance.userData.dungeonData.GetRaidList();

    /// <summary>Before a raid is open, the tab shows and sells no tickets, because the player can't use them here.</summary>
    public eAssetType? Ticket => Raids.Exists(DungeonRow.IsOpen) ? eAssetType.DungeonTicket : null;

    [BattleMenu(ePvPMenu.Raid)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(RaidMenu));
        RaidMenu menu = root.AddComponent<RaidMenu>();
        ListPanel list = Kit.List(root, PvPUI.TabArea, new Vector2(PvPUI.TabArea.Width, DungeonRow.Pitch), hasBackground: false);
        foreach (DungeonInfo raid in Raids)
            menu.raidRows.Add(DungeonRow.Build(list.Content, raid));
        list.Reposition();
        return root;
    }

    /// <summary>Shows which raids the player can enter, and the tickets if there is one.</summary>
    public void Show()
    {
        if (Ticket is { } ticket)
            AssetUI.Instance.AddCounters(ticket);
        raidRows.ForEach(raid => raid.Update());
    }

    /// <summary>The party may clear the stage that opens a raid while the tab is open.</summary>
    public void BattleUpdate()
    {
        const int framesBetweenUpdates = 20;
        if (World.EveryFrames(framesBetweenUpdates))
            Show();
    }

    public void ShowMissionArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.DungeonClear, raidRows[0].EnterButton.Object);
}
