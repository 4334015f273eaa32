namespace Vellicor.Game.Tests;

/// <summary>Whole seasons of the islands, played against the local server by touches in the windows, with absences and restarts in between.</summary>
public partial class IslandSeasonTests
{
    static UserData User => DataManager.Instance.userData;
    static WindowManager Windows => WindowManager.Instance;
    static DateTime Now => Util.GetNowDateTime();

    static int FreeBattleTickets => User.userSaveData.islandTicket;
    static int CancelTickets => User.GetTotalIslandTicketCount(eIslandTicketType.Participant);
    static int StoredEntries => User.islandStorageData.GetBoxesFromNewest().Count;

    /// <summary>The level of the island on which the player holds a place, or null.</summary>
    static int? OwnIsland => User.islandData.HasMyIsland() ? User.islandData.GetMyIslandInfo().islandLevel : null;

    [Fact]
    public void A_player_joins_wins_loses_and_leaves_islands_and_comes_back()
    {
        Headless play = StartWithTickets();
        JoinSeason(play);
        Assert.True(User.IsParticipantIslandNow());

        // A free place is won in a battle against monsters. The first victory brings a shield.
        int tickets = FreeBattleTickets;
        Assert.Contains("무료 쉴드 12시간", WinAgainstMonsters(play, islandLevel: 2), StringComparison.Ordinal);
        Assert.Equal(2, OwnIsland);
        Assert.Equal(tickets - 1, FreeBattleTickets);
        Assert.Equal(12 * 3600, Util.GetDiffSec(User.userSaveData.islandShieldTime, Util.Now()), tolerance: 60);

        // The server tells all players about this shield, and about one that was bought.
        Assert.Equal(User.userSaveData.islandShieldTime, GetShieldTimeThatOthersRead(play));
        User.userSaveData.AddShieldTime(24);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Assert.Equal(User.userSaveData.islandShieldTime, GetShieldTimeThatOthersRead(play));

        // During an absence with a shield, the island yields an entry for each full hour.
        play = Restart(play, hoursLater: 5.5f);
        Assert.Equal(2, OwnIsland);
        Assert.Equal(5, StoredEntries);

        // During a long absence, the storage fills up. The player may lose the island.
        play = Restart(play, hoursLater: 72f);
        Assert.Equal(User.GetIslandStorageMaxRowCount(), StoredEntries);
        MyIslandInfoClass island = User.islandData.GetMyIslandInfo();
        Assert.Equal(island.finishedDominationTime.Length == 0, island.hasDomination);

        // A taken place is won in a battle against the player who holds it.
        tickets = FreeBattleTickets;
        StartBattleWithPlayer(play, islandLevel: 1);
        play.Step(0.1f);
        Assert.Equal((true, tickets - 1), (OpponentInfoUI.Instance.Object.IsActive, FreeBattleTickets));
        Assert.Equal(Locale.Text("Resource Island {0}", 1), UIManager.Instance.StageLabel.Text);
        Assert.Contains(BattleHints.Instance.Object.GetComponentsInChildren<KitButton>(), badge => badge.Object.IsActive && badge.Icon!.SpriteName == "heart");
        OpponentInfoUI.Instance.Object.GetComponentsInChildren<Button>().First().Clicked!();
        Assert.Contains(Locale.Text("자원섬"), PeoplePlay.WindowText, StringComparison.Ordinal);    // the profile shows the opponent's island team
        CloseWindows();
        Assert.DoesNotContain("쉴드", WinBattle(play), StringComparison.Ordinal);
        Assert.Equal(1, OwnIsland);
        Assert.Equal(tickets - 1, FreeBattleTickets);

        // Leaving the season costs a ticket and the island.
        int cancelTickets = CancelTickets;
        LeaveSeason(play);
        Assert.False(User.IsParticipantIslandNow());
        Assert.Null(OwnIsland);
        Assert.Equal(cancelTickets - 1, CancelTickets);

        // The next season begins without the player, who can join it.
        int season = User.islandData.GetCurrentSeason();
        play = Restart(play, hoursLater: 7 * 24f);
        Assert.Equal(season + 1, User.islandData.GetCurrentSeason());
        Assert.False(User.IsParticipantIslandNow());
        JoinSeason(play);
        Assert.True(User.IsParticipantIslandNow());

        // The player isn't told any more about an island that was lost in the previous season.
        play.Step(10f);
        Assert.False(LostIslandNotice.Instance.IsShown());
        play.Dispose();

        static string GetShieldTimeThatOthersRead(Headless play)
        {
            string request = new RequestIslandInfo { level = 2, page = 1 }.ToJson();
            return play.Request<IslandDetailInfoClass>(eServerAPIType.GetIslandDetailInfo, request).userList![0].finishedShieldTime;
        }
    }

    [Fact]
    public void The_notice_of_a_lost_island_stays_until_the_player_has_another()
    {
        Headless play = StartWithTickets();
        JoinSeason(play);
        WinAgainstMonsters(play, islandLevel: 2);

        // Strong heroes would hold the island for the whole week.
        foreach (Hero hero in User.heroData.GetAllocatedHeroList(Formation.Island))
            hero.reinforceLevel = 0;
        while (OwnIsland is not null)
            play = Restart(play, hoursLater: 13f);
        play.StepUntil(LostIslandNotice.Instance.IsShown, seconds: 70f);

        WinAgainstMonsters(play, islandLevel: 3);
        play.Step(2f);
        Assert.False(LostIslandNotice.Instance.IsShown());
        play.Step(70f);    // the server sends its regular message about lost islands
        Assert.False(LostIslandNotice.Instance.IsShown());
        play.Dispose();
    }

    /// <summary>The game is killed at the beginning of a battle, after the server has taken the ticket.</summary>
    /// <param name="isSaved">Whether the game could still save that the ticket is gone.</param>
    /// <param name="price">The tickets that the player has lost after the next start.</param>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_battle_only_costs_a_ticket_if_this_is_saved(bool isSaved, int price)
    {
        Headless play = StartWithTickets();
        JoinSeason(play);
        int tickets = FreeBattleTickets;
        if (!isSaved)
            BreakRequests(play, eServerAPIType.SaveUserData);
        StartBattleWithMonsters(play, islandLevel: 2);
        play.Step(2f);
        Assert.Equal(tickets - 1, FreeBattleTickets);

        using Headless restarted = play.StartAgain(hoursLater: 0.1f);
        restarted.TouchToStart();
        restarted.Step(61f);    // the server sends the number of tickets once a minute
        Assert.Equal(tickets - price, FreeBattleTickets);
    }

    /// <summary>
    /// The server can't be reached when the battle is won. The game asks whether to report the victory again, and repeats the question when another
    /// window has replaced it.
    /// </summary>
    [Fact]
    public void A_victory_can_be_reported_again()
    {
        using Headless play = StartWithTickets();
        JoinSeason(play);
        IWeb server = play.World.GetService<IWeb>();
        BreakRequests(play, eServerAPIType.RequestIslandDomination);
        StartBattleWithMonsters(play, islandLevel: 2);
        KillEnemies(play);
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.SimpleConfirm), seconds: 12f);
        Windows.Show(null, eWindowType.SimpleConfirm, "Leave without saving?");
        Windows.OnClick_Cancel();

        play.World.SetService(server);
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.SimpleConfirm), seconds: 12f);
        Windows.OnClick_Confirm();
        play.StepUntil(() => OwnIsland is not null, seconds: 12f);

        // After the result and the message about the island, the battle on the ladder goes on.
        play.StepUntil(() => Windows.IsTopWindow(eWindowType.SimpleOK), seconds: 12f);
        CloseWindows();
        play.StepUntil(() => !GameManager.Instance.IsPause(), seconds: 3f);
    }

    /// <summary>The answer that allows the first battle gets lost. So the player first fights for another island, and then again for this one.</summary>
    [Fact]
    public void An_island_can_be_won_after_a_lost_answer_and_another_victory()
    {
        using Headless play = StartWithTickets();
        JoinSeason(play);
        FaultyServer server = LoseAnswer(play, eServerAPIType.CheckIslandCanFightWithMonster, () => StartBattleWithMonsters(play, islandLevel: 2));
        server.SetFault(mode: null, fault: null);
        WinAgainstMonsters(play, islandLevel: 1);
        Assert.Equal(1, OwnIsland);
        WinAgainstMonsters(play, islandLevel: 2);
        Assert.Equal(2, OwnIsland);
    }

    /// <summary>
    /// The player joins a season ten minutes before its end, but the server's answer gets lost. When the player joins the next season, the game mustn't
    /// repeat the old request.
    /// </summary>
    [Fact]
    public void A_lost_answer_doesnt_keep_the_player_from_joining_the_next_season()
    {
        Headless play = Veteran.Start(stage: 1284, strength: 1000);
        play = Restart(play, GetHoursUntil(new DateTime(2026, 1, 11, 23, 50, 0)));
        FaultyServer server = LoseAnswer(play, eServerAPIType.DoIslandParticipant, () => JoinSeason(play));
        Assert.False(User.IsParticipantIslandNow());
        server.SetFault(mode: null, fault: null);

        int season = User.islandData.GetCurrentSeason();
        play.StepUntil(() => User.islandData.GetCurrentSeason() != season, seconds: 900f);
        CloseWindows();
        JoinSeason(play);
        play = Restart(play, hoursLater: 0.1f);
        Assert.True(User.IsParticipantIslandNow());
        play.Dispose();
    }

    /// <summary>The battle begins in time and is won after midnight. No other player has taken the place.</summary>
    [Fact]
    public void A_victory_after_the_end_of_the_season_doesnt_count()
    {
        using Headless play = StartBeforeSeasonEnd(minutes: 5);
        JoinSeason(play);
        WaitFor(SeasonEnd.AddSeconds(-6));

        StartBattleWithMonsters(play, islandLevel: 2);
        WaitFor(SeasonEnd);
        KillEnemies(play);
        WaitUntil(() => ShownWindow == eWindowType.SimpleOK, seconds: 12f);

        Assert.Contains(Locale.Text(Messages.SeasonIsOver), WindowText);
        Assert.Null(OwnIsland);
    }

    /// <summary>The server knows that the player has joined and has an island, but the game is killed before it can save this.</summary>
    [Fact]
    public void An_island_yields_although_the_game_was_killed_before_a_save()
    {
        Headless play = StartWithTickets();
        DataManager.Instance.SaveNow();
        play.Step(1f);
        BreakRequests(play, eServerAPIType.SaveUserData);
        JoinSeason(play);
        WinAgainstMonsters(play, islandLevel: 2);

        using Headless restarted = play.StartAgain(hoursLater: 2.5f);
        restarted.TouchToStart();
        restarted.Step(2f);
        Assert.True(User.IsParticipantIslandNow());
        Assert.Equal(2, OwnIsland);
        Assert.Equal(2, StoredEntries);
    }

    /// <summary>
    /// The player opens the game every seven hours, empties the storage, and fights for another island if the last one was lost. Every tenth time, the
    /// player leaves the season.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Two_seasons_bring_what_their_hours_say()
    {
        const float hoursAway = 7f;
        const int visitsPerCancellation = 10;
        Headless play = StartWithTickets();
        var ledger = new IslandLedger();
        DateTime end = Now.AddDays(14);
        int victories = 0, entries = 0, seasons = 0;
        for (int visit = 1; Now < end; visit++)
        {
            int newEntries = ledger.CountNewEntries(Now, GetAttacks(play));
            entries += newEntries;
            if (ledger.UpdateTickets(Now))
                seasons++;
            Assert.Equal((Now, newEntries, ledger.HasIsland), (Now, StoredEntries, User.islandData.HasMyIsland()));
            Assert.Equal(ledger.Tickets, (FreeBattleTickets, CancelTickets));
            if (newEntries > 0)
                Assert.Equal(newEntries * ledger.GoldPerEntry, EmptyStorage());

            if (!User.IsParticipantIslandNow())
                JoinSeason(play);
            if (!ledger.HasIsland)
            {
                int islandLevel = victories % 4 + 1;
                victories++;
                WinAgainstMonsters(play, islandLevel);
                ledger.AddVictory(islandLevel, User.userSaveData.islandLastGetItemTime.ToDateTime());
            }
            else if (visit % visitsPerCancellation == 0 && ledger.Tickets.Cancels > 0)
            {
                LeaveSeason(play);
                ledger.AddCancellation();
            }
            Assert.Equal(ledger.ShieldEnd, User.userSaveData.islandShieldTime.ToDateTime(), TimeSpan.FromMinutes(1));
            play = Restart(play, hoursAway);
        }
        play.Dispose();

        Assert.Equal(3, seasons);    // the third season has just begun
        Assert.InRange(victories, 4, 40);
        Assert.InRange(entries, 100, 14 * 24);
    }
}
