using System.Numerics;

namespace Vellicor.Game;

/// <summary>A dungeon of the forest: its strongest monster stands before it, with a mark while it is open. A touch on any of them prepares the battle.</summary>
public sealed class WorldMapUnit : Component, iMessageBox
{
    const float Size = 0.55f, CaveWidth = 110f, MarkSize = 40f, MarkHeight = 96f, BadgeBelow = 6f;

    SceneObject questObject = null!;    // bound by Build
    WorldMapDungeonInfo dungeonInfo = null!;

    /// <summary>Who fights beside the player: the last ones that were chosen.</summary>
    public List<UserData> startBattleFriendUserDataList { get; } = [];

    public WorldMapDungeonInfo GetDungeonInfo() => dungeonInfo;

    /// <summary>Where the mark stands on the map's land, also while the dungeon is closed.</summary>
    internal Rect MarkArea => new(questObject.X, questObject.Y, MarkSize, MarkSize);

    public List<UserData> GetFriendUserDataList() => startBattleFriendUserDataList;

    public string GetTeamMemberNickname() => string.Join(",", startBattleFriendUserDataList.Select(friend => friend.GetNickName()));

    public static WorldMapUnit Build(SceneObject land, WorldMapDungeonInfo dungeon)
    {
        Vector3 pos = dungeon.pos;
        var root = new SceneObject($"dungeon {dungeon.level}", land) { DrawOrder = MapFigure.GetDrawOrder(pos) };
        WorldMapUnit unit = root.AddComponent<WorldMapUnit>();
        unit.dungeonInfo = dungeon;
        MapFigure.Build(root, pos, $"Unit/{dungeon.representationUnit}/idle", Size, looksLeft: pos.X > 0f, unit.DoTouch, new Vector2(CaveWidth, MarkHeight + MarkSize));
        unit.questObject = Kit.Icon(root, new Rect(0f, 0f, MarkSize, MarkSize), "quest").Object;    // red marks would call all day
        MapScroll.PlaceOnLand(unit.questObject, pos with { X = pos.X - MarkSize / 2f, Y = pos.Y + MarkHeight });
        Vector2 offset = dungeon.remainTimeUIOffsetPos;
        RemainProgressItem.Build(root, pos with { X = pos.X + offset.X, Y = pos.Y + offset.Y - BadgeBelow },
            () => dungeon.CanEnter() ? "" : dungeon.GetRemainTimeShort());
        return unit;
    }

    /// <summary>The companions have been chosen, and the ticket is paid.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.WorldMapDungeon && result == eMessageBoxResult.Confirm)
            GameManager.Instance.StartWorldMapDungeon(this);
    }

    protected override void OnActivate() => UpdateQuest();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60))
            UpdateQuest();
    }

    void UpdateQuest() => questObject.SetActive(dungeonInfo.CanEnter());

    void DoTouch()
    {
        if (GameManager.Instance.IsPause())
            return;
        WorldMap.Instance.HandleTouch(() =>
        {
            if (ServerAddress.IsReachable(DataManager.URL))
                MessageBoxManager.Instance.Show(this, eMessageBoxType.WorldMapDungeon, this);
            else
                Toast.Show(eToastMessage.NeedToConnect);
        });
    }
}
