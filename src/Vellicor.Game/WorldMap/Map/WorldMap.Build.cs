namespace Vellicor.Game;

public sealed partial class WorldMap
{
    /// <summary>Where one sees the map, or what takes its place.</summary>
    internal static readonly Rect viewArea = new(10f, 572f, MapScroll.Width, MapScroll.Height);

    internal static readonly Rect titleArea = new(190f, 582f, 340f, 56f);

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
        map.regionsContainer = Kit.Container(map.worldMapContainer, "regions", viewArea);
        map.BuildRegions(map.regionsContainer);
        root.AddComponent<MapPreloader>().Pages = map.forestScroll.Land.GetComponentsInChildren<MapPages>().First();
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
            MapAmbience.Build(scrolls[i].Land, regions[i].Name, regions[i].Height);
        }
        float seaHeight = regions[(int)eWorldMapMode.Island].Height;
        Kit.Picture(scrolls[(int)eWorldMapMode.Island].Land, new Rect(-viewArea.Width / 2f, viewArea.Height / 2f - seaHeight, viewArea.Width, seaHeight), mapPictures, "sea");
        enemyContainer = new SceneObject("dungeons", forestScroll.Land);
        npcContainer = new SceneObject("workers", forestScroll.Land);
        BuildPlaces();
        IslandClouds.Build(scrolls[(int)eWorldMapMode.Island].Land, mapPictures);
        stageSpotContainer = new SceneObject("bosses", forestScroll.Land);
        stageOtherUserContainer = new SceneObject("others", forestScroll.Land);
        // Above all others, wherever on the land it stands.
        myArmy = MyArmy.Build(new SceneObject("own", forestScroll.Land));
        mapEffectContainer = new SceneObject("effects", forestScroll.Land);
        Kit.Picture(place, new Rect(0f, 0f, viewArea.Width, viewArea.Height), mapPictures, "shade");
    }

    void BuildTitle()
    {
        worldMapTitleContainer = new SceneObject("title", worldMapContainer);
        Kit.NineSlice(worldMapTitleContainer, titleArea, "toast");
        Rect text = titleArea with { X = titleArea.X + 12f, Width = titleArea.Width - 24f };
        titleLabel = Kit.Label(worldMapTitleContainer, text, "", Theme.RegionTitle, TextAlign.Centre);
        seasonLabel = Kit.Label(worldMapTitleContainer, text with { Y = text.Bottom - SeasonHeight - 3f, Height = SeasonHeight },
            "", Theme.IconCaption, TextAlign.Centre);
        const float size = 56f, gap = 8f;
        prevButton = Kit.SquareButton(worldMapTitleContainer, new Rect(titleArea.X - gap - size, titleArea.Y, size, size), "left", OnClick_PrevMap);
        nextButton = Kit.SquareButton(worldMapTitleContainer, new Rect(titleArea.Right + gap, titleArea.Y, size, size), "right", OnClick_NextMap);
        prevButton.AllowsRapidTouches = nextButton.AllowsRapidTouches = true;
    }
}
