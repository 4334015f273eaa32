namespace Vellicor.Game;

public sealed partial class WorldMap
{
    /// <summary>The part of the canvas in which the regions, the mine and the guild's home are shown.</summary>
    internal static readonly Rect viewArea = new(10f, 572f, MapScroll.Width, MapScroll.Height);

    /// <summary>The part of the canvas that shows the region's name.</summary>
    internal static readonly Rect titleArea = new(190f, 582f, 340f, 56f);

    static readonly Atlas mapPictures = new("Map"), islandPictures = new("Island");

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(WorldMap), World.Current.Root);
        WorldMap map = root.AddComponent<WorldMap>();
        map.TabContent = new SceneObject("map");
        map.TabContent.SetActive(false);
        map.regionsView = new SceneObject("view", map.TabContent);
        map.mineView = new SceneObject("mine", map.TabContent);
        map.guildView = new SceneObject("guild", map.TabContent);

        map.landContainer = Kit.Container(map.regionsView, "regions", viewArea);
        map.BuildRegions(map.landContainer);
        map.PreloadForest();
        map.BuildTitle();
        map.worldMapUI = WorldMapUI.Build(map, map.regionsView);
        return root;
    }

    /// <summary>Lets the forest's pictures be painted before the player opens the map, which shows the forest first.</summary>
    void PreloadForest()
    {
        MapPages forestPages = forestScroll.Land.GetComponentsInChildren<MapPages>().First();
        Object.AddComponent<MapPreloader>().Pages = forestPages;
    }

    /// <summary>Builds the land of all regions with everything on it. What is built later is drawn over what was built before.</summary>
    void BuildRegions(SceneObject container)
    {
        for (int i = 0; i < regions.Length; i++)
            scrolls[i] = BuildLand(container, regions[i]);
        BuildSea();

        dungeonContainer = AddForestLayer("dungeons");
        workerContainer = AddForestLayer("workers");
        BuildLandmarks();
        IslandClouds.Build(scrolls[(int)eMapRegion.Island].Land, mapPictures);

        dragonSignContainer = AddForestLayer("bosses");
        otherMarkerContainer = AddForestLayer("others");
        // The player's own marker has a layer above the one with the other players' markers, so that none of them covers it.
        ownMarker = OwnMarker.Build(AddForestLayer("own"));
        effectContainer = AddForestLayer("effects");
        Kit.Picture(container, new Rect(0f, 0f, viewArea.Width, viewArea.Height), mapPictures, "shade");
    }

    /// <summary>Adds a container that is drawn over everything that was added to the forest before.</summary>
    SceneObject AddForestLayer(string name) => new(name, forestScroll.Land);

    static MapScroll BuildLand(SceneObject container, Region region)
    {
        MapScroll scroll = MapScroll.Build(container, region.Name, region.Height);
        if (region.Pages == 0)
            return scroll;
        MapPages.Build(scroll, region.Name, region.Pages);
        MapRivers.Build(scroll.Land, region.Name);
        MapSmoke.Build(scroll.Land, region.Name);
        MapAmbience.Build(scroll.Land, region.Name, region.Height);
        return scroll;
    }

    void BuildSea()
    {
        float seaHeight = regions[(int)eMapRegion.Island].Height;
        var area = new Rect(-viewArea.Width / 2f, viewArea.Height / 2f - seaHeight, viewArea.Width, seaHeight);
        Kit.Picture(scrolls[(int)eMapRegion.Island].Land, area, mapPictures, "sea");
    }

    /// <summary>Builds the region's name with the remaining time of the islands' season below it, and a button to the previous and the next region.</summary>
    void BuildTitle()
    {
        const float padding = 12f, gapBelowSeason = 3f, buttonSize = 56f, gap = 8f;
        titleContainer = new SceneObject("title", regionsView);
        Kit.NineSlice(titleContainer, titleArea, "toast");
        Rect nameArea = titleArea with { X = titleArea.X + padding, Width = titleArea.Width - 2f * padding };
        Rect seasonArea = nameArea with { Y = nameArea.Bottom - SeasonHeight - gapBelowSeason, Height = SeasonHeight };
        titleLabel = Kit.Label(titleContainer, nameArea, "", Theme.RegionTitle, TextAlign.Centre);
        seasonLabel = Kit.Label(titleContainer, seasonArea, "", Theme.IconCaption, TextAlign.Centre);

        var previousArea = new Rect(titleArea.X - gap - buttonSize, titleArea.Y, buttonSize, buttonSize);
        var nextArea = new Rect(titleArea.Right + gap, titleArea.Y, buttonSize, buttonSize);
        previousButton = Kit.SquareButton(titleContainer, previousArea, "left", OnClick_PreviousRegion);
        nextButton = Kit.SquareButton(titleContainer, nextArea, "right", OnClick_NextRegion);
        previousButton.AcceptsRapidClicks = true;
        nextButton.AcceptsRapidClicks = true;
    }
}
