using System.Numerics;

namespace Vellicor.Game;

/// <summary>An island in the sea, with its level and the number of its occupants. A pin marks the player's own.</summary>
public sealed class WorldMapIslandItem : Component
{
    const float PlateHeight = 30f, Padding = 14f, PlateAboveFoot = 26f;

    /// <summary>Height of the pin's tip above the island's foot, and its min distance from the name below.</summary>
    const float PinAboveFoot = 118f, PinAbovePlate = 4f;

    int level;
    NameLabel plate = null!;    // bound by Build
    Sprite pin = null!;

    static UserData user => DataManager.Instance.userData;

    /// <param name="foot">The middle of its lower edge.</param>
    internal static WorldMapIslandItem Build(SceneObject land, Vector3 foot, Vector2 size, Atlas pictures, string picture)
    {
        Sprite island = Kit.Picture(land, new Rect(0f, 0f, size.X, size.Y), pictures, picture);
        island.Pivot = new Vector2(0.5f, 1f);
        MapScroll.PlaceOnLand(island.Object, foot);
        WorldMapIslandItem item = island.Object.AddComponent<WorldMapIslandItem>();
        (item.level, item.MiddleY) = (picture[^1] - '0', foot.Y + size.Y / 2f);
        island.Object.AddComponent<Button>().Clicked = item.OnClick_Island;
        // Clouds pass below it.
        var marks = new SceneObject("marks", land) { DrawOrder = 1 };
        MapScroll.PlaceOnLand(marks, foot);
        item.plate = new NameLabel(marks, -PlateAboveFoot - PlateHeight, PlateHeight, Padding, Theme.IconCaption);
        item.pin = Kit.Picture(marks, new Rect(0f, -PinAboveFoot, 0f, 0f), new Atlas("Pin"), "");
        return item;
    }

    /// <summary>The height of its middle above the foot of the sea's first view.</summary>
    internal float MiddleY { get; private set; }

    internal bool IsMine => user.islandData.HasMyIsland() && user.islandData.GetMyIslandInfo().islandLevel == level;

    /// <summary>Keeps the name above the buttons, and the pin above the name.</summary>
    protected override void OnFrame()
    {
        float islandHeight = Object.GetRequiredComponent<Sprite>().Height;
        plate.MoveAboveButtons(WorldMapIsland.TicketResetY, islandHeight - PlateAboveFoot - PlateHeight);
        pin.Object.Y = MathF.Min(-PinAboveFoot, plate.Top - PinAbovePlate);
    }

    internal void UpdateInfo()
    {
        IslandInfo island = user.islandData.GetIslandInfo(level)!;
        string name = Phrase.Level(level);
        plate.Text = island.maximumUserCount > 0 ? Phrase.WithNote(name, $"{island.currentUserCount}/{island.maximumUserCount}") : name;
        plate.Color = IsMine ? Theme.Gold : island.currentUserCount < island.maximumUserCount ? Theme.Parchment : Theme.DimText;
        pin.Object.SetActive(IsMine);
        pin.SpriteName = "own " + Util.GetPortrait(user.userSaveData.portraitIndex);
        pin.SetNativeSize();
    }

    public void OnClick_Island() => WorldMapIsland.Instance.OnClick_Island(level);
}
