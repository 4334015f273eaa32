using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the raid.</summary>
public sealed class RaidMenu : Component, iBattleMenu
{
    readonly List<DungeonRow> raidRows = [];

    public eAssetType? Ticket => eAssetType.DungeonTicket;

    [BattleMenu(ePvPMenu.Raid)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(RaidMenu));
        RaidMenu menu = root.AddComponent<RaidMenu>();
        ListPanel list = Kit.List(root, PvPUI.TabArea, new Vector2(PvPUI.TabArea.Width, DungeonRow.Pitch), hasBackground: false);
        foreach (DungeonInfo raid in DataManager.Instance.userData.dungeonData.GetRaidList())
            menu.raidRows.Add(DungeonRow.Build(list.Content, raid));
        list.Reposition();
        return root;
    }

    /// <summary>Shows the player's tickets, and which raids the player can enter. Called when the player opens the tab.</summary>
    public void Show()
    {
        AssetUI.Instance.AddCounters(eAssetType.DungeonTicket);
        raidRows.ForEach(raid => raid.UpdateEnter());
    }

    public void ShowMissionArrow() => MissionManager.Instance.ShowArrowIfCurrent(eMissionID.DungeonClear, raidRows[0].EnterButton.Object);
}
