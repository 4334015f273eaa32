using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A dungeon on the map of the forest. Its first monster stands in front of it, with an icon above while the dungeon is open. A touch opens the
/// dungeon's window.
/// </summary>
public sealed class WorldMapUnit : Component, iWindowListener
{
    const int FramesBetweenUpdates = 60;

    /// <summary>The size of the monster, where 1 is its size in a battle.</summary>
    const float MonsterSize = 0.55f;

    const float CaveWidth = 110f;
    const float IconSize = 40f;

    /// <summary>The height of the icon's upper edge above the monster's feet.</summary>
    const float IconHeight = 96f;

    /// <summary>The gap between the monster's feet and the badge with the time until the dungeon opens.</summary>
    const float BadgeGap = 6f;

    // Build sets these.
    SceneObject questObject = null!;
    WorldMapDungeonInfo dungeonInfo = null!;

    /// <summary>
    /// The players whose heroes fight beside the player's own ones. They were chosen when the player started the battle for this dungeon last.
    /// </summary>
    public List<UserData> Companions { get; } = [];

    public WorldMapDungeonInfo GetDungeonInfo() => dungeonInfo;

    /// <summary>The area on the land of the map that the icon of an open dungeon needs. It stays free while the dungeon is closed.</summary>
    internal Rect IconArea => new(questObject.X, questObject.Y, IconSize, IconSize);

    public string GetTeamMemberNickname() => string.Join(",", Companions.Select(friend => friend.GetNickName()));

    public static WorldMapUnit Build(SceneObject land, WorldMapDungeonInfo dungeon)
    {
        Vector3 position = dungeon.pos;
        var root = new SceneObject($"dungeon {dungeon.level}", land) { DrawOrder = MapFigure.GetDrawOrder(position) };
        WorldMapUnit unit = root.AddComponent<WorldMapUnit>();
        unit.dungeonInfo = dungeon;

        var touchSize = new Vector2(CaveWidth, IconHeight + IconSize);
        string clipName = $"Unit/{dungeon.representationUnit}/idle";
        MapFigure.Build(root, position, clipName, MonsterSize, looksLeft: position.X > 0f, unit.DoTouch, touchSize);

        // An open dungeon has this icon, and not the red dot with which buttons lead the player to something useful. As dungeons are open for most of the day,
        // he would always see such a dot.
        unit.questObject = Kit.Icon(root, new Rect(0f, 0f, IconSize, IconSize), "quest").Object;
        // On the land of the map, y grows upwards.
        Vector3 aboveMonster = position with { X = position.X - IconSize / 2f, Y = position.Y + IconHeight };
        MapScroll.PlaceOnLand(unit.questObject, aboveMonster);

        Vector2 offset = dungeon.BadgeOffset;
        Vector3 belowMonster = position with { X = position.X + offset.X, Y = position.Y + offset.Y - BadgeGap };
        ClosedDungeonBadge.Build(root, belowMonster, () => dungeon.CanEnter() ? "" : dungeon.GetRemainTimeShort());
        return unit;
    }

    /// <summary>Called when the dungeon's window has closed. The result is Confirm if the player has paid the ticket, so that the battle starts.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.WorldMapDungeon && result == eWindowResult.Confirm)
            GameManager.Instance.StartWorldMapDungeon(this);
    }

    protected override void OnActivate() => UpdateQuest();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateQuest();
    }

    /// <summary>Shows the icon while the dungeon is open.</summary>
    void UpdateQuest() => questObject.SetActive(dungeonInfo.CanEnter());

    void DoTouch()
    {
        if (GameManager.Instance.IsPause())
            return;
        WorldMap.Instance.RunIfTouchable(() =>
        {
            if (ServerAddress.IsReachable(DataManager.URL))
                WindowManager.Instance.Show(this, eWindowType.WorldMapDungeon, this);
            else
                Toast.Show(eToastMessage.NeedToConnect);
        });
    }
}
