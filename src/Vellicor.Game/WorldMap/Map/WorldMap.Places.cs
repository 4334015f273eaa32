using System.Numerics;
using static Vellicor.Game.eWorldMapMode;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>The buildings that can be entered.</summary>
public sealed partial class WorldMap
{
    public const int INFINITY_DUNGEON_STAGE = 500;

    /// <summary>The upper edge of a closed dungeon's time. The building's name never climbs so high.</summary>
    const float AboveRoof = 20f;

    /// <param name="Name">As in the list of places.</param>
    /// <param name="Region">Null when it is the same in all of them.</param>
    /// <param name="Enter">Null when the building sees to it by itself.</param>
    readonly record struct Entrance(string Name, eWorldMapMode? Region, string Caption, Action<WorldMap>? Enter)
    {
        /// <summary>Closed for the rest of the day after a run.</summary>
        public eWorldMapDungeonType? Daily { get; init; }

        /// <summary>Something waits there for the player. Null where nothing ever does.</summary>
        public Func<UserData, bool>? HasMark { get => Daily is { } daily ? DailyEntry.Get(daily).IsReady : field; init; }
    }

    static readonly Entrance[] entrances =
    [
        // of two with the same name, the first that fits
        new("mine",          Forest,     "광산",             map => map.OnClick_EnterMine1()),
        new("mine",          null,       "광산",             Enter: null),
        new("infinity gate", Forest,     "월드맵 무한 던전", map => map.OnClick_EnterInfinityDungeon1()) { Daily = eWorldMapDungeonType.InfinityDungeon },
        new("infinity gate", IceKingdom, "월드맵 재료 던전", _ => WorldMapIceKingdom.Instance.OnClick_Dungeon()) { Daily = eWorldMapDungeonType.MaterialDungeon },
        new("cellar",        IceKingdom, "월드맵 지하 던전", map => map.OpenWindow(Kind.WorldMapBasementDungeon)) { Daily = eWorldMapDungeonType.BasementDungeon },
        new("castle",        null,       "길드",             map => map.worldMapUI.OnClick_GuildList()),
        new("alchemist",     null,       "연금술사 캠프",    map => map.worldMapUI.OnClick_OpenAlchemistShop()),
        new("smithy",        null,       "대장간",           map => map.worldMapUI.OnClick_Forge()),
        new("stall",         null,       "시장",             map => map.worldMapUI.OnClick_OpenSpecialMarket()),
        new("storehouse",    null,       "임시 창고",        _ => WorldMapIceKingdom.Instance.OnClick_Storage()) { HasMark = TempStorageKind.Materials.HasMark },
        new("enchantress",   null,       "마법 부여사",      map => map.OpenWindow(Kind.Enchantress)),
    ];

    public void OnClick_EnterInfinityDungeon1() => HandleTouch(() =>
    {
        if (ClearedStage >= INFINITY_DUNGEON_STAGE)
            MessageBoxManager.Instance.Show(null, Kind.WorldMapInfinityDungeon);
        else
            ShowStageRequirement("{0} 스테이지를 클리어해야\r\n무한 던전 입장이 가능합니다.", INFINITY_DUNGEON_STAGE);
    });

    public void OnClick_EnterMine1() => HandleTouch(() =>
    {
        const int mineLevel = 1;
        int opensAt = DataManager.Instance.userData.worldMapMinerData.GetNeedLevelToEnter(mineLevel);
        if (ClearedStage < opensAt)
            ShowStageRequirement("{0} 스테이지를 클리어해야\r\n광산 입장이 가능합니다.", opensAt);
        else
        {
            ShowView(worldMapMineContainer);
            WorldMapMine.Instance.Show(mineLevel);
        }
    });

    /// <summary>Opens the guild's home on one of its tabs.</summary>
    public void EnterGuild(int showTab)
    {
        if (!IsShow() || !CanBeTouched || currentMapMode == Island)
            return;
        ShowView(worldMapGuildContainer);
        WorldMapGuild.Instance.Show(showTab);
    }

    /// <summary>Makes the buildings of the pictures touchable and gives them their names.</summary>
    void BuildPlaces()
    {
        foreach (MapLandmark place in MapLandmark.ReadAll())
        {
            var region = (eWorldMapMode)Array.FindIndex(regions, region => region.Name == place.Region);
            Vector3 foot = MapPages.GetLandPosition(place.Page, place.X, place.Y);
            if (region == Island)
                // The sea is one picture; its places are counted from its own upper edge.
                WorldMapIsland.Instance.Add(WorldMapIslandItem.Build(scrolls[(int)Island].Land,
                    foot with { Y = foot.Y + regions[(int)Island].Height - MapScroll.Height }, place.Size, islandPictures, place.Name));
            else if (region >= 0 && Array.Find(entrances, entrance => entrance.Name == place.Name && (entrance.Region ?? region) == region) is { Name: not null } found)
            {
                bool isOneOfThree = place.Name == "mine" && region != Forest;
                string name = isOneOfThree ? IceKingdomMineInfo.CreateTitle(place.Page + 1) : Locale.Text(found.Caption);
                Panel building = BuildEntrance(scrolls[(int)region].Land, found, foot, place.Size);
                if (found.HasMark is { } hasNews)
                    news.Add(new(region, foot.Y, hasNews));
                if (region is IceKingdom or Hellfire)
                    WorldMapIceKingdom.Instance.AddWorkers(region, place.Page, building);
                BuildingName.Build(building, name, foot.X);    // last: where it climbs, no lock and no figure covers it
            }
        }
    }

    Panel BuildEntrance(SceneObject land, Entrance entrance, Vector3 foot, Vector2 size)
    {
        Panel building = Kit.Panel(land, entrance.Name, new Rect(0f, 0f, size.X, size.Y + BuildingName.Depth));
        building.Pivot = new Vector2(0.5f, size.Y / building.Height);
        MapScroll.PlaceOnLand(building.Object, foot);
        building.Object.AddComponent<Button>().Clicked = () => entrance.Enter?.Invoke(this);
        if (entrance.Daily is { } daily)
            RemainProgressItem.Build(land, foot with { Y = foot.Y + size.Y + AboveRoof }, () => DailyEntry.Get(daily).ClosedTime(DataManager.Instance.userData));
        if (entrance.HasMark is { } hasNews)
            Mark.Add(building.Object, new Vector2(size.X / 2f, -size.Y * 0.75f), () => hasNews(DataManager.Instance.userData));    // above may stand a neighbour's name
        return building;
    }
}
