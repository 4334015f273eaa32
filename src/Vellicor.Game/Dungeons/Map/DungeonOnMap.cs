using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A dungeon on the map of the forest. Its first monster stands in front of it, with an icon above while the dungeon is open. A touch opens the
/// dungeon's window.
/// </summary>
public sealed class DungeonOnMap : Component, iWindowListener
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

    // Build sets these fields.
    SceneObject openIcon = null!;

    /// <summary>The dungeon's level, monsters and rewards, and the player's progress in it.</summary>
    public WorldMapDungeonInfo Dungeon { get; private set; } = null!;

    /// <summary>
    /// The players whose heroes fight beside the player's own heroes. The player chooses them before each battle in this dungeon.
    /// </summary>
    public List<UserData> Companions { get; } = [];

    /// <summary>The area on the land of the map that the icon of an open dungeon needs. It stays free while the dungeon is closed.</summary>
    internal Rect IconArea => new(openIcon.X, openIcon.Y, IconSize, IconSize);

    public string GetCompanionNicknames() => string.Join(",", Companions.Select(companion => companion.GetNickName()));

    public static DungeonOnMap Build(SceneObject land, WorldMapDungeonInfo dungeon)
    {
        Vector3 position = dungeon.pos;
        var root = new SceneObject($"dungeon {dungeon.level}", land) { DrawOrder = MapFigure.GetDrawOrder(position) };
        DungeonOnMap dungeonOnMap = root.AddComponent<DungeonOnMap>();
        dungeonOnMap.Dungeon = dungeon;

        var touchSize = new Vector2(CaveWidth, IconHeight + IconSize);
        string clipName = $"Unit/{dungeon.MonsterOnMap}/idle";
        MapFigure.Build(root, position, clipName, MonsterSize, looksLeft: position.X > 0f, dungeonOnMap.OnClick_Dungeon, touchSize);

        // An open dungeon has this icon instead of the red dot that buttons use. Dungeons are open for most of the day, so the dots would hardly ever
        // disappear.
        dungeonOnMap.openIcon = Kit.Icon(root, new Rect(0f, 0f, IconSize, IconSize), "quest").Object;
        // The upper left corner of the icon, which is centred above the monster. On the land of the map, y grows upwards.
        Vector3 aboveMonster = position with { X = position.X - IconSize / 2f, Y = position.Y + IconHeight };
        MapScroll.PlaceOnLand(dungeonOnMap.openIcon, aboveMonster);

        Vector2 offset = dungeon.BadgeOffset;
        Vector3 belowMonster = position with { X = position.X + offset.X, Y = position.Y + offset.Y - BadgeGap };
        ClosedDungeonBadge.Build(root, belowMonster, () => dungeon.CanEnter() ? "" : dungeon.GetShortTimeUntilOpen());
        return dungeonOnMap;
    }

    /// <summary>Called when the dungeon's window has closed. The result is Confirm if the player has started the battle there.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.WorldMapDungeon && result == eWindowResult.Confirm)
            GameManager.Instance.StartWorldMapDungeon(this);
    }

    protected override void OnActivate() => UpdateOpenIcon();

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateOpenIcon();
    }

    void UpdateOpenIcon() => openIcon.SetActive(Dungeon.CanEnter());

    void OnClick_Dungeon()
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
