using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class IslandTests
{
    static UserData User => DataManager.Instance.userData;

    /// <summary>It is 9 o'clock.</summary>
    [Theory]
    [InlineData("2026-01-05 03:30:00", "", 5, "2026-01-05 08:30:00")]
    [InlineData("2026-01-05 03:00:00", "2026-01-05 05:20:00", 2, "2026-01-05 05:00:00")]
    [InlineData("2026-01-03 09:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("0001-01-01 00:00:00", "", 18, "2026-01-05 09:00:00")]
    [InlineData("", "", 0, "")]
    public void An_island_yields_a_box_for_every_full_hour(string counted, string lost, int boxes, string newCounted)
    {
        using var play = Headless.NewPlayer(seed: 1);
        User.userSaveData.islandLastGetItemTime = counted;
        Answer(season: 6, new() { hasDomination = lost.Length == 0, islandLevel = 3, finishedDominationTime = lost });
        List<IslandStorageInfoClass> stored = User.islandStorageData.GetMyStorageList();
        Assert.Equal((boxes, newCounted), (stored.Count, User.userSaveData.islandLastGetItemTime));
        Assert.All(stored, box => Assert.Equal((6, 3, 15, "2026-01-12 09:00:00"), (box.season, box.islandLevel, box.assets!.Length, box.remainTime)));
    }

    [Fact]
    public void A_new_season_begins_without_the_player()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Answer(season: 6, new());
        User.userSaveData.participateIsland = true;
        Answer(season: 6, new());
        Assert.True(User.userSaveData.participateIsland);
        Answer(season: 7, new());
        Assert.False(User.userSaveData.participateIsland);
    }

    [Fact]
    public void Heroes_are_free_again_when_a_season_ends()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Answer(season: 6, new());
        User.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0].islandPosition = eUnitPosition.A;
        WorldMapIsland.Instance.DoSetParticipant(participant: true, usedPurchasedTicket: false);
        Assert.Equal(1, Locks());
        Answer(season: 7, new());
        Assert.Equal(0, Locks());

        static int Locks() => HeroInfoUI.Instance.Object.GetComponentsInChildren<Sprite>().Count(mark => mark.SpriteName == "lock");
    }

    /// <summary>It is 9 o'clock.</summary>
    [Theory]
    [InlineData("2026-01-12 00:00:00", "6일 15시간")]
    [InlineData("2026-01-05 09:20:00", "20분")]
    [InlineData("2026-01-05 08:59:59", "종료")]
    public void The_season_tells_how_long_it_runs(string end, string left)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal("-", User.islandData.GetRemainTime());
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, new IslandAllInfoClass { season = 6, seasonFinishDate = end });
        Assert.Equal(left, User.islandData.GetRemainTime());
    }

    [Fact]
    public void Islands_of_no_level_yield_nothing()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.All([new IslandInfo(), new IslandInfo(0), new IslandInfo(7)], island => Assert.Empty(island.GetItemList()));
    }

    /// <summary>Somebody else has taken the place meanwhile.</summary>
    [Theory]
    [InlineData(false, 1, 0)]
    [InlineData(true, 0, 1)]
    public void A_ticket_comes_back_as_what_it_was(bool isPurchased, int free, int purchased)
    {
        using var play = new ShellPlay();
        (User.userSaveData.islandTicket, User.userSaveData.islandTicketPurchase) = (0, 0);
        new IslandVictory(islandLevel: 2, isPurchased, eServerAPIType.RequestIslandDomination, report: "")
            .OnResult(eServerAPIType.RequestIslandDomination, eServerResult.ERROR, new Refused(""));
        var told = Json.Read<RequestIncreaseIslandTicket>(play.Server.Requests.Single(request => request.IsFor(eServerAPIType.IncreaseIslandTicket))
            .Form.First(field => field.Key == "Data").Value.ToUnZip());
        Assert.Equal((free, purchased, isPurchased), (User.userSaveData.islandTicket, User.userSaveData.islandTicketPurchase, told.purchased));
    }

    [Theory]
    [InlineData(false, 0, "-")]
    [InlineData(false, 9, "9h")]
    [InlineData(true, 9, "9h")]
    public void A_bought_shield_tells_its_time(bool holdsIsland, int hours, string label)
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = holdsIsland;
        Answer(season: 6, new() { hasDomination = holdsIsland, islandLevel = 3 });
        if (hours > 0)
            User.userSaveData.AddShieldTime(hours);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
        Assert.Contains(label, Texts(play));
    }

    /// <summary>Near the lower edge, buttons push the name up to where the pin's tip stands.</summary>
    [Fact]
    public void The_pin_never_covers_the_own_islands_name()
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = true;
        Answer(season: 6, new() { hasDomination = true, islandLevel = 3 });
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
        MapScroll sea = play.World.Root.GetComponentsInChildren<MapScroll>().Single(scroll => scroll.Object.IsActive);
        SceneObject pin = sea.Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName.StartsWith("own ") && sprite.Object.IsActive).Object;
        SceneObject name = pin.Parent!.GetComponentsInChildren<Label>().Single().Object;

        const float distance = 300f, step = 10f;
        float start = sea.MiddleY;
        for (float moved = 0f; moved <= distance; moved += step)
        {
            sea.MoveTo(start + moved);
            play.Step(0.1f);
            Assert.True(pin.Y <= name.Y, $"The pin covers the name when the sea has moved by {moved}.");
        }
    }

    [Fact]
    public void Whoever_has_no_shield_can_read_where_to_get_one()
    {
        using var play = new ShellPlay();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
        play.Touch(WorldMapIsland.Instance.Object.GetComponentsInChildren<Sprite>().Single(icon => icon.SpriteName == "magic shield").Object);
        Assert.Equal(eMessageBoxType.SimpleOK, ShellPlay.Windows.GetCurrentMessageBoxType());
    }

    /// <summary>The line is lost when the window asks who is on the island.</summary>
    [Fact]
    public void An_island_that_cannot_be_asked_for_says_so()
    {
        using var play = new ShellPlay();
        SceneObject window = OpenIsland(play, error: "gone", new());
        for (int i = 0; i < 2; i++)
        {
            Assert.Contains(Locale.Text("인터넷 연결을 확인하세요."), Texts(play));
            play.Step(3f);
            Assert.DoesNotContain(Locale.Text("인터넷 연결을 확인하세요."), Texts(play));
            play.Touch(window.GetComponentsInChildren<PriceButton>().First().Object);    // the guardian's
        }
    }

    [Fact]
    public void Shields_of_others_explain_themselves_on_ones_own_island()
    {
        using var play = new ShellPlay();
        SceneObject window = OpenIsland(play, error: null, new()
        {
            isMine = true,
            userList = [new() { userNo = DataManager.GetUserNo() }, new() { userNo = 5, finishedShieldTime = Util.GetAddHourTime(Util.Now(), 3) }],
        });
        play.Touch(window.GetComponentsInChildren<PersonRow>().Last().Object.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive).Object);
        Assert.Contains(Locale.Text("쉴드 시간 동안 다른 유저의 공격에 면역됩니다."), Texts(play));
    }

    [Fact]
    public void The_guild_adds_to_the_gold()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 21);
        User.userGuildData.guildInfo.guildExperience = 127_573;
        Assert.Equal(315_000, User.islandData.GetIslandInfo(6)!.GetItemList()[1].amount);
    }

    /// <summary>The fight is about level 3.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(6, true)]
    public void Whoever_would_lose_a_better_island_is_asked_first(int held, bool isAsked)
    {
        using var play = new ShellPlay();
        TimeManager.serverTime = new DateTime(2026, 1, 5);
        (User.userSaveData.participateIsland, User.userSaveData.islandTicket) = (true, 5);
        Answer(season: 6, new() { hasDomination = held > 0, islandLevel = held });
        SceneObject window = OpenIsland(play, error: null, new() { maximumUserCount = 10 });
        play.Touch(window.GetComponentsInChildren<PriceButton>().First().Object);
        Assert.Equal(!isAsked, IsFighting());
        if (!isAsked)
            return;
        string question = Texts(play).Single(text => text.Contains(Locale.Text("1 시간당 획득 자원"), StringComparison.Ordinal) && text.Contains('→'));
        Assert.Matches("600,000[^→]*→[^→]*210,000", question);
        ShellPlay.Windows.OnClick_Confirm();
        Assert.True(IsFighting());

        bool IsFighting() => play.Server.Requests.Exists(request => request.IsFor(eServerAPIType.CheckIslandCanFightWithMonster));
    }

    /// <summary>One compares it with those who hold an island.</summary>
    [Fact]
    public void The_islands_team_is_shown_without_the_runes_that_dont_count_there()
    {
        using var play = new ShellPlay();
        UserCharacterInfo hero = User.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0];
        hero.islandPosition = eUnitPosition.A;
        const eItemID runeOfAttack = (eItemID)2000;
        Assert.True(RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(runeOfAttack)!));
        long power = hero.GetTotalBattlePower(eUserInfoType.Island);
        Assert.True(power < hero.GetTotalBattlePower(eUserInfoType.Normal));
        var team = new Formation();
        team.Load(Formation.Island);
        Assert.Equal(power, team.GetBattlePower());
        ShellPlay.Windows.Show(play, eMessageBoxType.ShowUserInfo, DataManager.GetUserNo(), 0, eUserInfoType.Island);
        ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<ShowUserInfo>().ShowCharacterInfo(hero);
        Assert.Contains(power.ToNumberFormat(), Texts(play));
    }

    [Fact]
    public void The_islands_have_their_names_as_soon_as_they_are_seen()
    {
        using var play = new ShellPlay();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
        Assert.Contains(Phrase.Level(1), Texts(play));
        Assert.Contains(Locale.Text("점령전 참가"), Texts(play));
    }

    /// <summary>The answer is slow. Meanwhile the window was closed, opened again and touched again, and another one lies on top.</summary>
    [Fact]
    public void Whoever_asks_twice_to_join_joins_once_and_says_yes_to_nothing_else()
    {
        using var play = new ShellPlay();
        for (int i = 0; i < 2; i++)
        {
            ShellPlay.Windows.Show(play, eMessageBoxType.IslandBattleFormation);
            ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
            play.Step(0.2f);
            ShellPlay.Windows.CloseAll();
        }
        ShellPlay.Windows.Show(play, eMessageBoxType.SimpleConfirm, "?");
        ServerPlay.Request join = Assert.Single(play.Server.Requests, request => request.IsFor(eServerAPIType.DoIslandParticipant));
        join.Call.Complete(null, Json.Write(new IslandParticipantResult { participant = true }).ToZip());
        play.Step(0.2f);
        Assert.True(User.IsParticipantIslandNow());
        Assert.Equal(eMessageBoxType.SimpleConfirm, ShellPlay.Windows.GetCurrentMessageBoxType());
        Assert.Empty(play.Told);
    }

    /// <summary>The window was opened in time. By now the server would let the player into the next season, or out of it.</summary>
    [Theory]
    [InlineData(eMessageBoxType.IslandBattleFormation, false, "이번 시즌 참가 영웅 결정")]
    [InlineData(eMessageBoxType.NeedIslandParticipantTicket, true, "자원섬 점령전 참여 취소")]
    public void Nobody_joins_or_leaves_a_season_that_has_ended(eMessageBoxType window, bool takesPart, string ok)
    {
        using var play = new ShellPlay();
        User.userSaveData.participateIsland = takesPart;
        User.userSaveData.islandParticipantTicket = 1;
        User.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0].islandPosition = eUnitPosition.A;
        User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK, new IslandAllInfoClass { season = 6, seasonFinishDate = Util.Now() });
        ShellPlay.Windows.Show(play, window);
        play.Touch(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Single(button => button.Caption?.Text == Locale.Text(ok)).Object);
        Assert.Contains(Locale.Text("시즌이 종료 되었습니다."), Texts(play));
        Assert.DoesNotContain(play.Server.Requests, request => request.IsFor(eServerAPIType.DoIslandParticipant));
    }

    /// <summary>The list of those who hold it.</summary>
    static SceneObject OpenIsland(ShellPlay play, string? error, IslandDetailInfoClass details)
    {
        ShellPlay.Windows.Show(play, eMessageBoxType.WorldMapIslandInformation, 3);
        SceneObject window = ShellPlay.Windows.GetCurrentMessageBoxObject()!;
        window.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        play.Server.Answer(Json.Write(details).ToZip(), error);
        play.Step(0.3f);
        return window;
    }

    static string[] Texts(ShellPlay play) => [.. play.World.Root.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive).Select(label => label.Text)];

    static void Answer(int season, MyIslandInfoClass own) => User.islandData.OnResult(eServerAPIType.GetIslandInfo, eServerResult.OK,
        new IslandAllInfoClass { season = season, seasonFinishDate = "2026-01-12 00:00:00", myIslandInfo = own });
}
