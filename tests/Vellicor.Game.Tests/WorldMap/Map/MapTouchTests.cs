using System.Numerics;
using static Vellicor.Game.eWorldMapMode;

namespace Vellicor.Game.Tests;

public sealed class MapTouchTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    public MapTouchTests()
    {
        map.Init();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.Step(0.2f);
    }

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(20, Forest, 0, Island)]
    [InlineData(20, Island, 2999, Island)]
    [InlineData(20, Island, 3000, IceKingdom)]
    [InlineData(20, IceKingdom, 6999, IceKingdom)]
    [InlineData(20, IceKingdom, 7000, Hellfire)]
    [InlineData(20, Hellfire, 9999, Hellfire)]
    [InlineData(21, IceKingdom, 9999, IceKingdom)]    // on the newest servers the way ends there
    public void The_next_region_opens_with_the_ladder(int mainServer, eWorldMapMode from, int cleared, eWorldMapMode to)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, cleared);
        foreach (Action go in new Action[] { () => map.DeviceManager_wipeEvent(eSwipeDirection.Right), () => play.Touch(new Vector2(566f, 610f)) })
        {
            map.SetWorldMapMode(from);
            go();
            Assert.Equal(to, map.GetCurrentMapMode());
        }
    }

    [Fact]
    public void A_swipe_over_the_chat_turns_no_page_of_the_map_behind_it()
    {
        ChatManager.Instance.SetShow(show: true, tabIndex: 0);
        map.DeviceManager_wipeEvent(eSwipeDirection.Right);
        Assert.Equal(Forest, map.GetCurrentMapMode());
    }

    [Theory]
    [InlineData(20, Forest)]
    [InlineData(7, Island)]
    [InlineData(7, IceKingdom)]
    [InlineData(21, Hellfire)]
    public void Every_region_has_the_list_of_regions(int mainServer, eWorldMapMode region)
    {
        play.World.Settings.SetInt("MainServer", mainServer);
        DataManager.SetMainServer();
        map.SetWorldMapMode(region);
        play.Touch(new Vector2(56f, 678f));
        Assert.Equal(eMessageBoxType.WorldMapScroll, ShellPlay.Windows.GetCurrentMessageBoxType());
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(9)]
    public void Where_there_is_no_region_nothing_is_seen_and_no_arrow_leads_on(int mode)
    {
        map.SetWorldMapMode((eWorldMapMode)mode);
        Assert.DoesNotContain(map.main.GetComponentsInChildren<MapScroll>(), scroll => scroll.Object.IsActive);
        foreach (float x in new[] { 154f, 566f })
            play.Touch(new Vector2(x, 610f));
        Assert.Equal(mode, (int)map.GetCurrentMapMode());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    public void The_map_opens_at_the_players_island(int level)
    {
        DataManager.Instance.userData.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK,
            new IslandAllInfoClass { season = 6, seasonFinishDate = Util.GetAddDayTime(3), myIslandInfo = new() { hasDomination = true, islandLevel = level } });
        map.SetWorldMapMode(Island);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        play.Step(0.2f);
        Sprite pin = Assert.Single(map.main.GetComponentsInChildren<Sprite>(),
            picture => picture.SpriteName.StartsWith("own ", StringComparison.Ordinal) && picture.Object.IsActive);
        Rect box = pin.Object.GetCanvasBounds();
        Assert.InRange(box.Y, WorldMap.titleArea.Bottom, WorldMapUI.BottomButtonsY - box.Height);
    }

    [Fact]
    public void A_drag_that_begins_on_a_building_moves_the_land_and_enters_nothing()
    {
        SceneObject mine = map.main.GetComponentsInChildren<Button>().First(button => button.Object.Name == "mine").Object;
        Vector2 place = mine.GetCanvasBounds().Centre;
        play.World.Pointer.Press(place);
        play.World.Pointer.Move(place + new Vector2(0f, 40f));
        play.World.Pointer.Move(place + new Vector2(0f, 50f));
        play.World.Pointer.Release();
        play.Step(0.5f);
        Assert.True(mine.GetCanvasBounds().Centre.Y > place.Y + 30f);
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
        play.Touch(mine);
        Assert.Equal(eMessageBoxType.SimpleOK, ShellPlay.Windows.GetCurrentMessageBoxType());
    }

    /// <summary>Names climb where buttons would cover them. A closed dungeon has its time above it, and below the islands stands that of the tickets.</summary>
    [Theory]
    [InlineData(Forest, 3600f)]
    [InlineData(Island, 900f)]
    [InlineData(IceKingdom, 1800f)]
    [InlineData(Hellfire, 1800f)]
    public void No_sign_of_the_map_lies_on_another(eWorldMapMode region, float height)
    {
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        save.dailyInfinityDungeonDate = save.dailyMaterialDungeonDate = save.dailyBasementDungeonDate = Util.NowOnTime(1);
        map.SetWorldMapMode(region);
        MapScroll scroll = map.main.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        for (float middle = 0f; middle < height; middle += 20f)
        {
            scroll.MoveToAndStay(middle);
            play.Step(0.05f);
            Rect[] plates = [.. play.World.Root.GetComponentsInChildren<Sprite>().Where(plate => plate.SpriteName == "name plate" && plate.Object.IsActive).Select(plate => plate.Object.GetCanvasBounds())];
            Assert.All(plates, plate => Assert.Single(plates, plate.Overlaps));    // itself
        }
    }

    [Theory]
    [InlineData(Forest)]
    [InlineData(Island)]
    [InlineData(IceKingdom)]
    [InlineData(Hellfire)]
    public void The_land_stops_at_its_limits(eWorldMapMode region)
    {
        map.SetWorldMapMode(region);
        MapScroll scroll = map.main.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        Vector2 place = new(300f, 900f);
        play.World.Pointer.Press(place);
        for (int i = 1; i <= 40; i++)
        {
            play.World.Pointer.Move(place - new Vector2(0f, 20f * i));
            play.Step(0.03f);
            Assert.Equal(0f, scroll.MiddleY);    // the lowest page is in view already
        }
    }
}
