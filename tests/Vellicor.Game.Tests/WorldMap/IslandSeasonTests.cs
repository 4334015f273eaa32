using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Seasons of islands, played against the server: by the windows' own buttons, over closed nights and restarts.</summary>
public class IslandSeasonTests
{
    static UserData User => DataManager.Instance.userData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static (int Free, int Bought) Tickets => (User.userSaveData.islandTicket, User.userSaveData.islandTicketPurchase);

    static T Window<T>() where T : Component => Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<T>();

    [Fact]
    public void A_player_joins_holds_loses_leaves_and_comes_back()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);    // the server brings the day's
        Join(play);
        Assert.True(User.IsParticipantIslandNow());
        int tickets = Tickets.Free;

        // A free place is fought for against monsters; the first brings a shield.
        TakeFromMonsters(play, level: 2);
        Assert.Equal((true, 2, tickets - 1), (User.islandData.HasMyIsland(), User.islandData.GetMyIslandInfo().islandLevel, Tickets.Free));
        Assert.Equal(12 * 3600, Util.GetDiffSec(User.userSaveData.islandShieldTime, Util.Now()), tolerance: 60);

        // A bought shield is seen by everybody.
        User.userSaveData.AddShieldTime(24);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        IslandUserInfo own = play.Ask<IslandDetailInfoClass>(eServerAPIType.GetIslandDetailInfo,
            new RequestIslandInfo { level = 2, page = 1 }.ToJson()).userList![0];
        Assert.Equal(User.userSaveData.islandShieldTime, own.finishedShieldTime);

        // Five and a half hours away: five boxes, and the shield has held.
        play = Again(play, hours: 5.5f);
        Assert.Equal((true, 5), (User.islandData.HasMyIsland(), User.islandStorageData.GetMyStorageList().Count));

        // Three days without a shield: boxes until it was lost, and no more than fit in.
        play = Again(play, hours: 72f);
        MyIslandInfoClass island = User.islandData.GetMyIslandInfo();
        Assert.Equal(User.GetIslandStorageMaxRowCount(), User.islandStorageData.GetMyStorageList().Count);
        Assert.Equal(island.finishedDominationTime.Length == 0, island.hasDomination);

        // Against somebody who holds a place.
        tickets = Tickets.Free;
        WorldMapIsland.Instance.OnClick_Island(1);
        play.Step(1f);
        Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
        SceneObject holder = Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PersonRow>()
            .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>()).First(button => button.Object.IsActive && button.Caption?.Text == Locale.Text("전투")).Object;
        holder.GetRequiredComponent<Button>().Clicked!();
        if (Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm))
            Windows.OnClick_Confirm();    // the better island is still the player's
        play.StepUntil(() => Game.Kind.Has(eBattleTrait.Island) && UnitManager.Instance.GetEnemyList().Count > 0, seconds: 12f);
        PvPInfoUI.Instance.Object.GetComponentsInChildren<Button>().First().Clicked!();
        Assert.Contains(Locale.Text("자원섬"), PeoplePlay.Page, StringComparison.Ordinal);    // the team that fights here
        Windows.CloseAll();
        Win(play);
        Assert.Equal((true, 1, tickets - 1), (User.islandData.HasMyIsland(), User.islandData.GetMyIslandInfo().islandLevel, Tickets.Free));

        // Leaving costs a ticket and the island.
        int cancels = User.GetTotalIslandTicketCount(eIslandTicketType.Participant);
        WorldMapIsland.Instance.CancelParticipant();
        Window<NeedIslandParticipantTicket>().OnClick_OK();
        play.Step(1f);
        Assert.Equal((false, false, cancels - 1),
            (User.IsParticipantIslandNow(), User.islandData.HasMyIsland(), User.GetTotalIslandTicketCount(eIslandTicketType.Participant)));

        // The next season begins without the player, who can join it.
        int season = User.islandData.GetCurrentSeason();
        play = Again(play, hours: 168f);
        Assert.Equal((season + 1, false), (User.islandData.GetCurrentSeason(), User.IsParticipantIslandNow()));
        Join(play);
        Assert.True(User.IsParticipantIslandNow());

        // What was lost in the last one is no news any more.
        play.Step(10f);
        Assert.False(WorldMapIslandMessage.Instance.IsShow());
        play.Dispose();
    }

    [Fact]
    public void A_lost_island_is_told_until_the_player_has_another()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        Join(play);
        TakeFromMonsters(play, level: 2);
        foreach (UserCharacterInfo guard in User.userCharacterData.GetAllocatedCharacterList(Formation.Island))
            guard.reinforceLevel = 0;    // good ones would hold it all week
        while (User.islandData.HasMyIsland())
            play = Again(play, hours: 13f);
        play.StepUntil(WorldMapIslandMessage.Instance.IsShow, seconds: 70f);
        TakeFromMonsters(play, level: 3);
        play.Step(2f);
        Assert.False(WorldMapIslandMessage.Instance.IsShow());
        play.Step(70f);    // the server's news have come again
        Assert.False(WorldMapIslandMessage.Instance.IsShow());
        play.Dispose();
    }

    /// <summary>The power fails when the server has taken the ticket.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_battle_costs_a_ticket_once_that_is_saved(bool isSaved, int price)
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        Join(play);
        int tickets = Tickets.Free;
        if (!isSaved)
            play.World.SetService<IWeb>(new BrokenLine(play.World.GetService<IWeb>(), _ => true, eServerAPIType.SaveUserData));
        Attack(play, level: 2);
        play.Step(1f);
        Assert.Equal(tickets - 1, Tickets.Free);
        using Headless again = play.StartAgain(hoursLater: 0.1f);
        again.TouchToStart();
        again.Step(61f);    // the server tells the tickets of the day
        Assert.Equal(tickets - price, Tickets.Free);
    }

    /// <summary>The server can't be reached when the battle is won, and the question whether to report it again gives way to another one.</summary>
    [Fact]
    public void A_victory_is_reported_in_the_end()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        Join(play);
        var line = play.World.GetService<IWeb>();
        play.World.SetService<IWeb>(new BrokenLine(line, _ => true, eServerAPIType.RequestIslandDomination));
        Attack(play, level: 2);
        Beat(play);
        play.StepUntil(() => Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm), seconds: 12f);
        Windows.Show(null, eMessageBoxType.SimpleConfirm, "Leave without saving?");
        Windows.OnClick_Cancel();
        play.World.SetService(line);
        play.StepUntil(() => Windows.IsShowMessageBox(eMessageBoxType.SimpleConfirm), seconds: 12f);
        Windows.OnClick_Confirm();
        play.StepUntil(() => User.islandData.HasMyIsland(), seconds: 12f);
    }

    /// <summary>Nobody heard that the first fight may begin, so the player has fought elsewhere meanwhile.</summary>
    [Fact]
    public void Two_islands_that_were_fought_for_are_taken_in_any_order()
    {
        using Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        Join(play);
        BadServer server = LoseAnswer(play, eServerAPIType.CheckIslandCanFightWithMonster, () => Attack(play, level: 2));
        server.Answer(mode: null, fault: null);
        foreach (int level in (int[])[1, 2])
        {
            TakeFromMonsters(play, level);
            Assert.Equal((true, level), (User.islandData.HasMyIsland(), User.islandData.GetMyIslandInfo().islandLevel));
        }
    }

    /// <summary>Nobody heard that the player has joined the last one, and minutes later it is over.</summary>
    [Fact]
    public void Whoever_joins_a_new_season_takes_part_in_it()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play = Again(play, hours: (float)(new DateTime(2026, 1, 11, 23, 50, 0) - Now).TotalHours);
        BadServer server = LoseAnswer(play, eServerAPIType.DoIslandParticipant, () => Join(play));
        Assert.False(User.IsParticipantIslandNow());
        server.Answer(mode: null, fault: null);
        int season = User.islandData.GetCurrentSeason();
        play.StepUntil(() => User.islandData.GetCurrentSeason() != season, seconds: 900f);
        Windows.CloseAll();
        Join(play);
        play = Again(play, hours: 0.1f);
        Assert.True(User.IsParticipantIslandNow());
        play.Dispose();
    }

    /// <summary>The battle is won after midnight on Sunday. Nobody else has taken the place.</summary>
    [Fact]
    public void A_battle_that_outlasts_the_season_ends_with_the_season()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play = Again(play, hours: (float)(new DateTime(2026, 1, 11, 23, 55, 0) - Now).TotalHours);
        Join(play);
        play.StepUntil(() => Now >= new DateTime(2026, 1, 11, 23, 59, 54), seconds: 300f);
        Attack(play, level: 2);
        play.StepUntil(() => Now.Day == 12, seconds: 12f);
        Beat(play);
        play.StepUntil(() => Windows.IsShowMessageBox(eMessageBoxType.SimpleOK), seconds: 12f);
        Assert.Contains(Locale.Text("시즌이 종료 되었습니다."), PeoplePlay.Page, StringComparison.Ordinal);
        play.Dispose();
    }

    /// <summary>The server has given the island away, and no save tells of it.</summary>
    [Fact]
    public void An_island_that_was_taken_yields_after_the_power_failed()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        play.World.SetService<IWeb>(new BrokenLine(play.World.GetService<IWeb>(), _ => true, eServerAPIType.SaveUserData));
        Join(play);
        TakeFromMonsters(play, level: 2);
        using Headless again = play.StartAgain(hoursLater: 2.5f);
        again.TouchToStart();
        again.Step(2f);
        Assert.Equal((true, true, 2), (User.IsParticipantIslandNow(), User.islandData.HasMyIsland(), User.islandStorageData.GetMyStorageList().Count));
    }

    /// <summary>A look every seven hours. The storage is emptied each time, and whoever has no island takes one, a higher one each time.</summary>
    [Fact, Trait("Length", "Long")]
    public void Two_seasons_bring_what_their_hours_say()
    {
        const float hoursAway = 7f;
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play.StepUntil(() => Tickets.Free > 0, seconds: 70f);
        var ledger = new IslandLedger();
        DateTime end = Now.AddDays(14);
        int islands = 0, boxes = 0, seasons = 0;
        for (int look = 0; Now < end; look++, play = Again(play, hoursAway))
        {
            int due = ledger.Count(Now, Attacks(play));
            seasons += ledger.LookAt(Now) ? 1 : 0;
            boxes += due;
            Assert.Equal((Now, due, ledger.Holds), (Now, User.islandStorageData.GetMyStorageList().Count, User.islandData.HasMyIsland()));
            Assert.Equal(ledger.Tickets, (Tickets.Free, User.GetTotalIslandTicketCount(eIslandTicketType.Participant)));
            if (due > 0)
                Assert.Equal(due * ledger.GoldOfBox, EmptyStorage());
            if (!User.IsParticipantIslandNow())
                Join(play);
            if (!ledger.Holds)
            {
                int level = islands++ % 4 + 1;
                TakeFromMonsters(play, level);
                ledger.Won(level, User.userSaveData.islandLastGetItemTime.ToDateTime());
            }
            else if (look % 10 == 9 && ledger.Tickets.Cancels > 0)
            {
                WorldMapIsland.Instance.CancelParticipant();
                Window<NeedIslandParticipantTicket>().OnClick_OK();
                play.Step(1f);
                ledger.Left();
            }
            Assert.Equal(ledger.ShieldEnd, User.userSaveData.islandShieldTime.ToDateTime(), TimeSpan.FromMinutes(1));
        }
        play.Dispose();
        Assert.Equal(3, seasons);    // the third has just begun
        Assert.InRange(islands, 4, 40);
        Assert.InRange(boxes, 100, 14 * 24);
    }

    static DateTime Now => Util.GetNowDateTime();

    /// <summary>On the place that the player holds, or held last.</summary>
    static List<(DateTime Time, bool IsLost)> Attacks(Headless play)
    {
        var log = new Answer();
        WWWManager.Instance.CallServerAPI(log, eServerAPIType.IslandBattleLogList);
        play.StepUntil(() => log.Data is not null, seconds: 2f);
        DateTime taken = User.islandData.GetMyIslandInfo().dominationTime is { Length: > 0 } time ? time.ToDateTime() : DateTime.MaxValue;
        return [.. ((IslandBattleLogDataClass)log.Data!).battleLogList!.Select(attack => (attack.date!.ToDateTime(), attack.result == eBattleResult.Lose))
            .Where(attack => attack.Item1 > taken).OrderBy(attack => attack.Item1)];
    }

    /// <returns>The gold that lay in it.</returns>
    static long EmptyStorage()
    {
        foreach (ItemInfo item in StorageManager.Instance.GetItemDataList().ToList())
            StorageManager.Instance.RemoveItem(item);
        long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
        Windows.Show(null, eMessageBoxType.IslandTempStorage);
        Window<TempStorage>().OnClick_GetAll();
        Windows.CloseAll();
        Assert.Empty(User.islandStorageData.GetMyStorageList());
        return DataManager.Instance.GetAssetAmount(eAssetType.Gold) - gold;
    }

    sealed class Answer : iWWWResult
    {
        public object? Data { get; private set; }
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Data = data;
    }

    /// <summary>The server does what it is asked, and the game never hears of it.</summary>
    static BadServer LoseAnswer(Headless play, eServerAPIType mode, Action ask)
    {
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.Answer(mode, Fault.Page);
        ask();
        play.Step(2f);
        Windows.CloseAll();
        Assert.Equal(1, server.Asked);
        return server;
    }

    static void Join(Headless play)
    {
        if (User.userCharacterData.GetAllocatedCharacterList(Formation.Island).Count == 0)
            foreach ((int place, UserCharacterInfo hero) in User.userCharacterData.GetCharacterList().Where(hero => !hero.purchased).Take(4).Index())
                (hero.purchased, hero.reinforceLevel, hero.islandPosition) = (true, 1000, (eUnitPosition)(place + 1));
        DataManager.Instance.SaveNow();    // the server measures the guards by the party that it knows
        play.Step(1f);
        WorldMapIsland.Instance.OnClick_Participant();
        Window<IslandBattleFormation>().OnClick_Apply();
        play.Step(1f);
    }

    static void TakeFromMonsters(Headless play, int level)
    {
        Attack(play, level);
        Win(play);
    }

    static void Attack(Headless play, int level)
    {
        WorldMapIsland.Instance.OnClick_Island(level);
        play.Step(1f);
        Window<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    /// <summary>The outcome waits until the party is home, which takes nobody's touch.</summary>
    static void Win(Headless play)
    {
        Beat(play);
        play.StepUntil(() => Windows.IsShowMessageBox(eMessageBoxType.SimpleOK), seconds: 12f);
        Assert.Equal(eGameType.Stage, Game.GetCurrentGameType());
        play.Step(0.6f);
        play.World.Pointer.Press(Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().Single().Object.GetCanvasBounds().Centre);
        play.World.Pointer.Release();
        Assert.False(Windows.IsActiveMessageBox());
        play.Step(2f);
    }

    static void Beat(Headless play)
    {
        play.StepUntil(() => Game.Kind.Has(eBattleTrait.Island) && UnitManager.Instance.GetEnemyList().Count > 0
            && UnitManager.Instance.IsAllReadyToBattle(), seconds: 12f);
        play.StepUntil(() =>
        {
            foreach (Unit unit in UnitManager.Instance.GetEnemyList().ToList())
                unit.ProcessDieImmediately();    // some rise once more
            return Game.IsFinishedBattle();
        }, seconds: 12f);
    }

    static Headless Again(Headless play, float hours)
    {
        play.CloseWindow();
        play = play.StartAgain(hours);
        play.TouchToStart();
        play.Step(61f);    // the server tells the tickets of the day
        Windows.CloseAll();
        play.Step(1f);     // the day's gift comes after what the time away has brought
        Windows.CloseAll();
        return play;
    }
}
