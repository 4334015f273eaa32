using System.Numerics;
using static Vellicor.Game.eMapRegion;

namespace Vellicor.Game;

/// <summary>The buildings that can be entered, and the islands.</summary>
public sealed partial class WorldMap
{
    public const int INFINITY_DUNGEON_STAGE = 500;

    /// <summary>The distance between a building's roof and the badge above it, which shows how long a dungeon is still closed.</summary>
    const float BadgeAboveRoof = 20f;

    /// <summary>A kind of building that the player can enter, and what happens at a touch.</summary>
    /// <param name="Name">The building's name among the <see cref="MapLandmark">landmarks</see>.</param>
    /// <param name="Region">The region of the building, or null if the building is the same in all regions.</param>
    /// <param name="Caption">The Korean name that the player reads.</param>
    /// <param name="Enter">Runs at a touch. It is null for the mines whose touches <see cref="IceKingdomMine"/> handles.</param>
    internal sealed record Entrance(string Name, eMapRegion? Region, string Caption, Action<WorldMap>? Enter)
    {
        /// <summary>The dungeon that is closed for the rest of the day after a run, or null if the building isn't such a dungeon.</summary>
        public eWorldMapDungeonType? DailyDungeon { get; init; }

        /// <summary>
        /// Tells whether the building has a red dot now. It is null for buildings that never have one. It is also null for daily dungeons, whose red dots
        /// depend on <see cref="DailyDungeonAccess"/>.
        /// </summary>
        public Func<UserData, bool>? HasMark { private get; init; }

        /// <summary>
        /// Gets the condition on which the building has a red dot, or null if it never has one. A daily dungeon has one while the player can fight there.
        /// </summary>
        public Func<UserData, bool>? GetMarkCondition() => DailyDungeon.HasValue ? DailyDungeonAccess.Get(DailyDungeon.Value).HasUsableRun : HasMark;

        public bool IsIn(eMapRegion region) => Region is null || Region == region;
    }

    /// <summary>All buildings that can be entered. When two rows fit a building, the first one counts.</summary>
    internal static readonly Entrance[] entrances =
    [
        // name              region      caption              touched
        new("mine",          Forest,     "광산",             map => map.OnClick_ForestMine()),
        new("mine",          null,       "광산",             Enter: null),
        new("infinity gate", Forest,     "월드맵 무한 던전", map => map.OnClick_InfinityDungeon()) { DailyDungeon = eWorldMapDungeonType.InfinityDungeon },
        new("infinity gate", IceKingdom, "월드맵 재료 던전", _ => WorldMapIceKingdom.Instance.OnClick_Dungeon()) { DailyDungeon = eWorldMapDungeonType.MaterialDungeon },
        new("cellar",        IceKingdom, "월드맵 지하 던전", map => map.OpenWindow(eWindowType.WorldMapBasementDungeon)) { DailyDungeon = eWorldMapDungeonType.BasementDungeon },
        new("castle",        null,       "길드",             map => map.worldMapUI.OnClick_GuildList()),
        new("alchemist",     null,       "연금술사 캠프",    map => map.worldMapUI.OnClick_OpenAlchemistShop()),
        new("smithy",        null,       "대장간",           map => map.worldMapUI.OnClick_Forge()),
        new("stall",         null,       "시장",             map => map.worldMapUI.OnClick_OpenSpecialMarket()),
        new("storehouse",    null,       "임시 창고",        _ => WorldMapIceKingdom.Instance.OnClick_Storage()) { HasMark = TempStorageKind.Materials.HasMark },
        new("enchantress",   null,       "마법 부여사",      map => map.OpenWindow(eWindowType.Enchantress)),
    ];

    public void OnClick_InfinityDungeon() => RunIfTouchable(() =>
    {
        if (ClearedStage >= INFINITY_DUNGEON_STAGE)
            WindowManager.Instance.Show(null, eWindowType.WorldMapInfinityDungeon);
        else
            ShowStageRequirement("{0} 스테이지를 클리어해야\r\n무한 던전 입장이 가능합니다.", INFINITY_DUNGEON_STAGE);
    });

    /// <summary>Shows the forest's mine in place of the map.</summary>
    public void OnClick_ForestMine() => RunIfTouchable(() =>
    {
        const int mineLevel = 1;
        int requiredStage = DataManager.Instance.userData.worldMapMinerData.GetRequiredStage(mineLevel);
        if (ClearedStage < requiredStage)
        {
            ShowStageRequirement("{0} 스테이지를 클리어해야\r\n광산 입장이 가능합니다.", requiredStage);
            return;
        }
        ShowView(mineView);
        WorldMapMine.Instance.Show();
    });

    /// <summary>Shows the guild's home in place of the map.</summary>
    /// <param name="tabIndex">The index of the tab to open, as in eGuildMenu.</param>
    public void EnterGuild(int tabIndex)
    {
        if (!IsShown() || !CanBeTouched || CurrentRegion == Island)
            return;
        ShowView(guildView);
        WorldMapGuild.Instance.Show(tabIndex);
    }

    /// <summary>Builds the islands, and makes the buildings in the regions' pictures touchable.</summary>
    void BuildLandmarks()
    {
        foreach (MapLandmark landmark in MapLandmark.ReadAll())
        {
            eMapRegion? region = FindRegion(landmark.Region);
            if (region is null)
                continue;
            if (region == Island)
            {
                BuildIsland(landmark);
                continue;
            }
            Entrance? entrance = Array.Find(entrances, candidate => candidate.Name == landmark.Name && candidate.IsIn(region.Value));
            if (entrance is not null)
                BuildEntrance(region.Value, landmark, entrance);
        }
    }

    /// <summary>Finds a region by its name in the map's files.</summary>
    static eMapRegion? FindRegion(string name)
    {
        int index = Array.FindIndex(regions, region => region.Name == name);
        return index < 0 ? null : (eMapRegion)index;
    }

    void BuildIsland(MapLandmark landmark)
    {
        Vector3 foot = MapPages.GetLandPosition(landmark.Page, landmark.X, landmark.Y);

        // GetLandPosition expects a picture as high as a page, but that of the sea is higher. The difference is added here.
        foot.Y = foot.Y + regions[(int)Island].Height - MapScroll.Height;
        WorldMapIsland.Instance.Add(IslandPicture.Build(scrolls[(int)Island].Land, foot, landmark.Size, islandPictures, landmark.Name));
    }

    void BuildEntrance(eMapRegion region, MapLandmark landmark, Entrance entrance)
    {
        Vector3 foot = MapPages.GetLandPosition(landmark.Page, landmark.X, landmark.Y);
        Panel building = BuildTouchArea(scrolls[(int)region].Land, entrance, foot, landmark.Size);
        if (entrance.DailyDungeon.HasValue)
            AddClosedTimeBadge(building, DailyDungeonAccess.Get(entrance.DailyDungeon.Value), roofY: foot.Y + landmark.Size.Y, foot);
        Func<UserData, bool>? markCondition = entrance.GetMarkCondition();
        if (markCondition is not null)
        {
            AddMarkBelowRoof(building, landmark.Size, markCondition);
            markRules.Add(new MarkRule(region, LandY: foot.Y, markCondition));
        }
        if (region is IceKingdom or Hellfire)
            WorldMapIceKingdom.Instance.BuildMineOrSmith(region, landmark.Page, building);

        // The ice kingdom and hellfire have several mines each, so their names contain a number.
        bool isNumberedMine = landmark.Name == "mine" && region != Forest;
        string name = isNumberedMine ? IceKingdomMineInfo.CreateTitle(WorldMapIceKingdom.GetNumberOfMineOnPage(landmark.Page)) : Locale.Text(entrance.Caption);

        // The name is built last, so that it is drawn over the miners and the lock.
        BuildingName.Build(building, name, foot.X);
    }

    /// <summary>Builds a touchable area over a building in the region's picture.</summary>
    /// <param name="foot">The middle of the building's lower edge on the land.</param>
    Panel BuildTouchArea(SceneObject land, Entrance entrance, Vector3 foot, Vector2 size)
    {
        Panel building = Kit.Panel(land, entrance.Name, new Rect(0f, 0f, size.X, size.Y + BuildingName.Depth));
        building.Pivot = new Vector2(0.5f, size.Y / building.Height);
        MapScroll.PlaceOnLand(building.Object, foot);
        building.Object.AddComponent<Button>().Clicked = () => entrance.Enter?.Invoke(this);
        return building;
    }

    /// <summary>Adds a badge above the roof with the time for which a daily dungeon is closed.</summary>
    /// <param name="roofY">The height of the roof on the land, with y going up.</param>
    static void AddClosedTimeBadge(Panel building, DailyDungeonAccess dungeon, float roofY, Vector3 foot)
    {
        Vector3 positionOnLand = foot with { Y = roofY + BadgeAboveRoof };
        ClosedDungeonBadge.Build(building.Object.Parent!, positionOnLand, () => dungeon.GetBadgeText(DataManager.Instance.userData));
    }

    /// <summary>
    /// Adds a red dot that is shown while the building is worth a visit. It lies below the roof, since a neighbouring building's name may lie above it.
    /// </summary>
    static void AddMarkBelowRoof(Panel building, Vector2 size, Func<UserData, bool> hasMark)
    {
        const float heightRatio = 0.75f;
        float heightAboveFoot = size.Y * heightRatio;
        var positionFromFoot = new Vector2(size.X / 2f, -heightAboveFoot);
        Mark.Add(building.Object, positionFromFoot, () => hasMark(DataManager.Instance.userData));
    }
}
