using System.Numerics;

namespace Vellicor.Game;

/// <summary>An island in the sea, with its level and the number of players who hold places there. A pin stands on the player's own island.</summary>
public sealed class IslandPicture : Component
{
    const float NameHeight = 30f;

    /// <summary>The space between the name's text and the left or right edge of its background.</summary>
    const float NamePadding = 14f;

    /// <summary>The distance from the island's lower edge up to the lower edge of the name.</summary>
    const float NameAboveFoot = 26f;

    /// <summary>The height of the pin's tip above the island's lower edge.</summary>
    const float PinAboveFoot = 118f;

    /// <summary>The min distance between the pin's tip and the name below it.</summary>
    const float PinAboveName = 4f;

    int level;
    NameLabel nameLabel = null!;    // assigned by Build
    Sprite pin = null!;

    static UserData user => DataManager.Instance.userData;

    /// <summary>The y coordinate of the island's middle on the sea, with y going up.</summary>
    internal float MiddleY { get; private set; }

    internal bool IsMine => user.islandData.HasMyIsland() && user.islandData.GetMyIslandInfo().islandLevel == level;

    /// <param name="foot">The middle of the island's lower edge on the sea.</param>
    /// <param name="pictureName">The name of the island's picture, which ends with the island's level.</param>
    internal static IslandPicture Build(SceneObject land, Vector3 foot, Vector2 size, Atlas pictures, string pictureName)
    {
        Sprite picture = Kit.Picture(land, new Rect(0f, 0f, size.X, size.Y), pictures, pictureName);
        picture.Pivot = new Vector2(0.5f, 1f);
        MapScroll.PlaceOnLand(picture.Object, foot);
        IslandPicture island = picture.Object.AddComponent<IslandPicture>();
        island.level = GetLevelAtEnd(pictureName);
        island.MiddleY = foot.Y + size.Y / 2f;
        picture.Object.AddComponent<Button>().Clicked = island.OnClick_Island;
        island.BuildNameAndPin(land, foot);
        return island;
    }

    /// <summary>Reads the level from the last character of a picture's name.</summary>
    static int GetLevelAtEnd(string pictureName)
    {
        char levelDigit = pictureName[^1];
        return levelDigit - '0';
    }

    /// <summary>Builds the name and the pin with a parent of their own, which is drawn over the clouds.</summary>
    void BuildNameAndPin(SceneObject land, Vector3 foot)
    {
        var marks = new SceneObject("marks", land) { DrawOrder = 1 };
        MapScroll.PlaceOnLand(marks, foot);
        const float nameTop = -(NameAboveFoot + NameHeight);
        nameLabel = new NameLabel(marks, nameTop, NameHeight, NamePadding, Theme.IconCaption);
        pin = Kit.Picture(marks, new Rect(0f, -PinAboveFoot, 0f, 0f), new Atlas("Pin"), "");
    }

    /// <summary>Moves the island's name up if buttons would cover it, and keeps the pin above the name.</summary>
    protected override void OnFrame()
    {
        float islandHeight = Object.GetRequiredComponent<Sprite>().Height;
        nameLabel.MoveAboveButtons(WorldMapIsland.TicketResetY, islandHeight - NameAboveFoot - NameHeight);
        pin.Object.Y = MathF.Min(-PinAboveFoot, nameLabel.Top - PinAboveName);
    }

    /// <summary>Updates the number of players on the island, and the pin.</summary>
    internal void UpdateNameAndPin()
    {
        IslandInfo island = user.islandData.GetIslandInfo(level)!;
        string name = Phrase.Level(level);
        bool arePlacesKnown = island.maximumUserCount > 0;
        nameLabel.Text = arePlacesKnown ? Phrase.WithNote(name, $"{island.currentUserCount}/{island.maximumUserCount}") : name;
        nameLabel.Color = GetNameColor(island);

        pin.Object.SetActive(IsMine);
        pin.SpriteName = "own " + Util.GetPortrait(user.userSaveData.portraitIndex);
        pin.SetNativeSize();
    }

    /// <summary>
    /// Gets the colour of the island's name: golden for the player's own island, bright for an island with free places, and dark for a full one. The name is
    /// also dark while the number of places isn't known.
    /// </summary>
    Color GetNameColor(IslandInfo island)
    {
        if (IsMine)
            return Theme.Gold;
        bool hasFreePlace = island.currentUserCount < island.maximumUserCount;
        return hasFreePlace ? Theme.Parchment : Theme.DimText;
    }

    public void OnClick_Island() => WorldMapIsland.Instance.OnClick_Island(level);
}
