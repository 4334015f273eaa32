using System.Numerics;
using Ask = Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

public sealed class OthersTests : IDisposable
{
    const Ask MapUpdate = Ask.RequestOtherStageUserUpdate, CountUpload = Ask.RequestOtherStageUserClearStageUpdate;

    readonly ShellPlay play = new();
    readonly WorldMap map = WorldMap.Instance;

    public OthersTests()
    {
        map.Init();
        while (!NodeManager.Instance.FinishInit())
            play.Step(0.1f);
        map.InitObject();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        GameManager.allInited = true;
        map.InitOtherStageUserList();
        Answer(Ask.RequestOtherStageUser, People((7, 40), (8, 90), (9, 60)));
    }

    public void Dispose() => play.Dispose();

    /// <summary>Neither the land's edges nor buttons nor others who stand there lie over the player's marker.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(100)]
    [InlineData(460)]
    [InlineData(2000)]
    [InlineData(4800)]
    public void The_map_opens_at_the_players_stage(int stage)
    {
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        Climb(stage);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People((7, stage - 1), (8, stage), (9, stage)));
        play.Step(0.2f);
        play.Touch(map.main.GetComponentsInChildren<MyArmy>().Single().Object);
        Assert.Equal(eMessageBoxType.ShowUserInfo, ShellPlay.Windows.GetCurrentMessageBoxType());
        Assert.Empty(Sent(Ask.GetUserInfo));    // only others are asked for
    }

    /// <summary>Somebody stands at every twentieth stage.</summary>
    [Fact]
    public void Others_names_lie_over_no_buildings_name_and_no_dungeons_time()
    {
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People([.. Enumerable.Range(2, 237).Select(i => (i, 20 * i))]));
        SceneObject forest = map.main.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive).Land;
        Rect[] signs = [.. forest.GetComponentsInChildren<BuildingName>().Select(name => name.BoundsOnLand), .. forest.GetComponentsInChildren<RemainProgressItem>().Select(time => time.ReservedArea)];
        Rect[] names = [.. forest.GetComponentsInChildren<OtherArmy>().Select(army => army.NameBounds).Where(room => !room.IsEmpty)];
        Assert.InRange(names.Length, 200, 237);
        Assert.All(signs, sign => Assert.DoesNotContain(names, sign.Overlaps));
    }

    [Fact]
    public void The_name_of_somebody_who_stands_alone_hides_no_dungeons_mark()
    {
        Rect[] marks = [.. map.main.GetComponentsInChildren<WorldMapUnit>().Select(dungeon => dungeon.MarkArea)];
        for (int stage = 20; stage < 4800; stage += 20)
        {
            map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People((7, stage)));
            Assert.DoesNotContain(marks, map.main.GetComponentsInChildren<OtherArmy>().Single().NameBounds.Overlaps);
        }
    }

    /// <summary>Somebody stands before each building.</summary>
    [Fact]
    public void Nobodys_face_lies_over_a_buildings_name()
    {
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People([.. Enumerable.Range(1, 60).Select(i => (i, 40 * i))]));
        Rect[] names = [.. map.main.GetComponentsInChildren<BuildingName>().Where(name => name.Object.IsActive).Select(name => name.BoundsOnLand)];
        Assert.All(map.main.GetComponentsInChildren<OtherArmy>(), army => Assert.DoesNotContain(names, army.FaceBounds.Overlaps));
    }

    /// <summary>Somebody stands at every place on the path, now on the one side, now on the other.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(28)]
    public void Nobody_takes_the_touches_that_are_meant_for_a_worker(int first)
    {
        WorldMapObjectManaer.Instance.Init();
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People([.. Enumerable.Range(1, 80).Select(i => (i, first + 16 * i))]));
        Vector2[] workers = [.. map.npcContainer.GetComponentsInChildren<Button>().Where(worker => worker.Object.Name != nameof(eWorldMapObjectType.MineWagon))    // has nothing to say
            .Select(worker => worker.Object.GetCanvasBounds().Centre)];
        Assert.All(map.main.GetComponentsInChildren<OtherArmy>(), army => Assert.DoesNotContain(workers, worker => army.Object.GetRequiredComponent<Button>().TouchBox.Contains(worker - army.Object.Position)));
    }

    [Fact]
    public void The_view_goes_with_the_player_until_somebody_moves_it()
    {
        MyArmy marker = map.main.GetComponentsInChildren<MyArmy>().Single();
        MapScroll forest = map.main.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        Climb(1700);
        Climb(2300);
        Assert.Equal(marker.GetPos().Y, forest.MiddleY, tolerance: 1f);
        var place = new Vector2(300f, 1000f);
        play.World.Pointer.Press(place);
        for (int i = 1; i <= 10; i++)
        {
            play.World.Pointer.Move(place - new Vector2(0f, 30f * i));
            play.Step(0.03f);
        }
        play.World.Pointer.Release();
        play.Step(3f);
        float looked = forest.MiddleY;
        Climb(2100);
        Assert.Equal(looked, forest.MiddleY);
        Climb(2500);    // on the next page
        Assert.Equal(marker.GetPos().Y, forest.MiddleY, tolerance: 1f);
        map.ScrollForestTo(marker.GetPos() - new Vector3(0f, 700f, 0f));    // as after a dungeon
        looked = forest.MiddleY;
        Climb(2600);
        Assert.Equal(looked, forest.MiddleY);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(500)]
    [InlineData(4800)]
    public void Those_who_have_come_equally_far_can_be_told_apart(int stage)
    {
        Climb(stage);
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, People([.. Enumerable.Range(1, 8).Select(no => (no, stage))]));
        Rect[] faces = [.. map.main.GetComponentsInChildren<OtherArmy>().Select(army => army.FaceBounds)];
        Assert.Equal(8, faces.Length);
        Assert.All(faces, face => Assert.Single(faces, other => Vector2.Distance(face.Centre, other.Centre) < 25f));
    }

    /// <summary>The list of others comes before the first battle.</summary>
    [Fact]
    public void Nobody_stands_on_the_player_after_a_start()
    {
        Climb(88);
        Assert.All(map.main.GetComponentsInChildren<OtherArmy>(), army => Assert.True(Math.Abs(army.stage - 88) > 20, $"{army.stage}"));
    }

    /// <summary>The settings open over the map and over the guild's yard.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_name_is_seen_at_once(bool isInGuild)
    {
        if (isInGuild)
        {
            DataManager.Instance.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = DataManager.GetUserNo(), userNickName = "Mina" }] });
            WorldMapGuild.Instance.Show((int)eGuildMenu.Main);
            play.Step(1f);
        }
        Nickname.Set("Lenka");
        play.Step(1f);
        Assert.Contains(World.Current.Root.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text == "Lenka");
    }

    [Fact]
    public void Each_climbed_tenth_of_a_record_leaves_gold_once()
    {
        const long leastGift = 100;
        Assert.Equal([7, 9, 8], map.GetBattleFriendList().Select(friend => friend.userNo));
        play.Step(61f);
        Answer(Ask.RequestOtherStageUserUpdate, Stages((7, 49), (8, 80), (9, 69)));
        Assert.Equal(0, map.GetAllGoldAmount());
        play.Step(61f);
        Answer(Ask.RequestOtherStageUserUpdate, Stages((7, 50), (8, 85)));
        Assert.Equal(leastGift, map.GetAllGoldAmount());

        long gold = Gold;
        map.worldMapUI.OnClick_GainAllGold();
        map.worldMapUI.OnClick_GainAllGold();
        Assert.Equal(gold + leastGift, Gold);
        // The one keeps what he had, the other begins anew.
        Assert.Equal([(7, 0), (9, 9), (8, 5)], map.GetBattleFriendList().Select(friend => (friend.userNo, friend.clearedStageCount)));
    }

    /// <summary>Also while the player looks at something else.</summary>
    [Fact]
    public void A_count_that_got_lost_on_its_way_is_sent_again()
    {
        play.Step(61f);
        Answer(Ask.RequestOtherStageUserUpdate, Stages((7, 45)));
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        foreach (string? error in new[] { "gone", null })
        {
            play.Step(21f);
            Assert.Contains("\"clearedStage\":5", Sent(CountUpload).Last().Form.First(field => field.Key == "Data").Value.ToUnZip());
            Sent(CountUpload).Last().Call.Complete(error, "OK".ToZip());
        }
        int sent = Sent(CountUpload).Count;
        play.Step(41f);
        Assert.Equal(sent, Sent(CountUpload).Count);
    }

    /// <summary>After the player was told that it failed, nothing is paid any more: the request isn't repeated.</summary>
    [Theory]
    [InlineData("gone", 1, 1000, 7, "인터넷 연결을 확인하세요.")]
    [InlineData(null, 0, 1000, 7, "지금은 다른 유저가 없습니다.")]
    [InlineData(null, 1, 800, 11, "")]
    public void Others_cost_jewels_only_when_they_come(string? error, int people, long jewels, int first, string told)
    {
        play.Give(eAssetType.Jewel, 1000 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        map.worldMapUI.OnClick_ChangeStageOtherUser();
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
        Assert.Equal(1000, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        Sent(Ask.RequestResetOtherStageUser).Last().Call.Complete(error, Json.Write(People([.. Enumerable.Repeat((11, 30), people)])).ToZip());
        play.Step(0.2f);
        Assert.Equal(Locale.Text(told), Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text);
        Assert.Equal((jewels, first), (DataManager.Instance.GetAssetAmount(eAssetType.Jewel), map.GetBattleFriendList()[0].userNo));
        // Whatever came of it, the news go on.
        int asked = Sent(MapUpdate).Count;
        play.Step(61f);
        Assert.Equal(asked + 1, Sent(MapUpdate).Count);
        Assert.Single(Sent(Ask.RequestResetOtherStageUser));
    }

    /// <summary>However far the player has come meanwhile.</summary>
    [Theory]
    [InlineData(23, 0)]
    [InlineData(24, 1)]
    public void Others_stay_for_a_day(int hours, int changes)
    {
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 4000);
        ArmyUserDataClass people = People((7, 40));
        people.loadedStageUserDataTime = Util.GetAddHourTime(Util.Now(), -hours);
        map.OnResult(Ask.RequestOtherStageUser, eServerResult.OK, people);
        play.Step(65f);
        Assert.Equal(changes, Sent(Ask.RequestResetOtherStageUser).Count);
    }

    void Climb(int stage)
    {
        DataManager.Instance.userData.SetClearedCurrentStageLevel(eStageMode.Forest, stage);
        map.UpdateMyArmyPos();
        play.Step(4f);
    }

    static long Gold => DataManager.Instance.GetAssetAmount(eAssetType.Gold);

    List<ServerPlay.Request> Sent(Ask mode) => play.Server.Requests.FindAll(request => request.IsFor(mode));

    void Answer<T>(Ask mode, T record)
    {
        Sent(mode).Last().Call.Complete(null, Json.Write(record).ToZip());
        play.Step(0.2f);
    }

    static ArmyUserDataClass People(params (int No, int Stage)[] people) => new()
    {
        loadedStageUserDataTime = Util.Now(),
        armyUserList = [.. people.Select(person => new ArmyUserInfoClass { userNo = person.No, stage = person.Stage, realMaxStage = 100, portrait = 1, nickname = "" })],
    };

    static ArmyUserUpdateDataClass Stages(params (int No, int Stage)[] people) => new()
    {
        armyUserList = [.. people.Select(person => new ArmyUserUpdateInfoClass { userNo = person.No, stage = person.Stage })],
    };
}
