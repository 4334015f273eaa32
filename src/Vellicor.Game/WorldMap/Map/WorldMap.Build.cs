namespace Vellicor.Game;

public sealed partial class WorldMap
{
    /// <summary>Where one sees the map, or what takes its place.</summary>
    internal static readonly Rect view = new(10f, 572f, MapScroll.Width, MapScroll.Height);

    internal static readonly Rect titleBox = new(190f, 582f, 340f, 56f);

    static readonly Atlas mapPictures = new("Map"), islandPictures = new("Island");

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(WorldMap), World.Current.Root);
        WorldMap map = root.AddComponent<WorldMap>();
        map.main = new SceneObject("map");
        map.main.SetActive(false);
        map.worldMapContainer = new SceneObject("view", map.main);
        map.worldMapMineContainer = new SceneObject("mine", map.main);
        map.worldMapGuildContainer = new SceneObject("guild", map.main);
        map.regionsContainer = Kit.Container(map.worldMapContainer, "regions", view);
        map.BuildRegions(map.regionsContainer);
        root.AddComponent<MapAhead>().Pages = map.forest.Land.GetComponentsInChildren<MapPages>().First();
        map.BuildTitle();
        map.worldMapUI = WorldMapUI.Build(map, map.worldMapContainer);
        return root;
    }

    void BuildRegions(SceneObject place)
    {
        for (int i = 0; i < regions.Length; i++)
        {
            scrolls[i] = MapScroll.Build(place, regions[i].Name, regions[i].Height);
            if (regions[i].Pages == 0)
                continue;
            MapPages.Build(scrolls[i], regions[i].Name, regions[i].Pages);
            MapRivers.Build(scrolls[i].Land, regions[i].Name);
            MapSmoke.Build(scrolls[i].Land, regions[i].Name);
            MapAir.Build(scrolls[i].Land, regions[i].Name, regions[i].Height);
        }
        float seaHeight = regions[(int)eWorldMapMode.Island].Height;
        Kit.Picture(scrolls[(int)eWorldMapMode.Island].Land, new Rect(-view.Width / 2f, view.Height / 2f - seaHeight, view.Width, seaHeight), mapPictures, "sea");
        enemyContainer = new SceneObject("dungeons", forest.Land);
        npcContainer = new SceneObject("workers", forest.Land);
        BuildPlaces();
        IslandClouds.Build(scrolls[(int)eWorldMapMode.Island].Land, mapPictures);
        stageSpotContainer = new SceneObject("bosses", forest.Land);
        stageOtherUserContainer = new SceneObject("others", forest.Land);
        // Above all others, wherever on the land it stands.
        myArmy = MyArmy.Build(new SceneObject("own", forest.Land));
        mapEffectContainer = new SceneObject("effects", forest.Land);
        Kit.Picture(place, new Rect(0f, 0f, view.Width, view.Height), mapPictures, "shade");
    }

    void BuildTitle()
    {
        worldMapTitleContainer = new SceneObject("title", worldMapContainer);
        Kit.NineSlice(worldMapTitleContainer, titleBox, "toast");
        Rect text = titleBox with { X = titleBox.X + 12f, Width = titleBox.Width - 24f };
        title = Kit.Label(worldMapTitleContainer, text, "", Theme.RegionTitle, TextAlign.Centre);
        season = Kit.Label(worldMapTitleContainer, text with { Y = text.Bottom - SeasonHeight - 3f, Height = SeasonHeight },
            "", Theme.IconCaption, TextAlign.Centre);
        const float size = 56f, gap = 8f;
        prevButton = Kit.SquareButton(worldMapTitleContainer, new Rect(titleBox.X - gap - size, titleBox.Y, size, size), "left", OnClick_PrevMap);
        nextButton = Kit.SquareButton(worldMapTitleContainer, new Rect(titleBox.Right + gap, titleBox.Y, size, size), "right", OnClick_NextMap);
        prevButton.AllowsRapidTouches = nextButton.AllowsRapidTouches = true;
    }
}
