namespace Vellicor.Game.Tests;

/// <summary>
/// Requests for which the server does something and the game takes the price. Whenever the game is killed or the answer is lost, what the server has done
/// must be paid exactly once.
/// </summary>
public sealed class KilledDeedTests : IDisposable
{
    const int JewelsBefore = 5000;
    const int PriceOfGuild = CommonDefinition.GUILD_CREATE_AMOUNT, PriceOfOtherPlayers = CommonDefinition.CHANGE_STAGE_OTHER_USER_FEE;

    /// <summary>
    /// The tickets with which the player can leave the islands' season, as the store sells them. The first time in a season costs none.
    /// </summary>
    const int TicketsBefore = 2;

    const string GuildWillBePaidLater = "서버가 아직 응답하지 않습니다.\r\n길드가 생성되면 그때 결제됩니다.";

    Headless game = Veteran.Start(stage: 500, strength: 100);

    /// <summary>Opens the world map for a player with the jewels and tickets of these tests, and with a team for the islands.</summary>
    public KilledDeedTests()
    {
        Own(eAssetType.Jewel, JewelsBefore);
        Delivery.Create(Player.storeData.FindOffer(eStoreItemID.IslandParticipantCancelTicket)!).Grant();
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(0))
            hero.islandPosition = hero.allPosition;
        DataManager.Instance.SaveNow();
        Wait(seconds: 8f);    // The first mails come, and the game saves them. Later, it would also save what a deed has forgotten to save.
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
    }

    static UserData Player => DataManager.Instance.userData;

    static long Jewels => CountOwned(eAssetType.Jewel);

    static int TicketsForLeaving => Player.userSaveData.islandParticipantTicketPurchase;

    public void Dispose() => game.Dispose();

    [Theory]
    //          frames
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(60)]
    public void A_guild_is_paid_once_however_soon_the_game_is_killed(int framesUntilKilled)
    {
        FoundGuild();

        KillGameAfter(framesUntilKilled);

        Assert.True(Player.userGuildData.IsJoinedGuild());
        Assert.Equal(JewelsBefore - PriceOfGuild, Jewels);
    }

    [Theory]
    //          frames
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(60)]
    public void Other_players_for_the_map_are_paid_once_however_soon_the_game_is_killed(int framesUntilKilled)
    {
        WorldMap.Instance.worldMapUI.OnClick_NewPlayers();
        Window.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();

        KillGameAfter(framesUntilKilled);

        Assert.Equal(JewelsBefore - PriceOfOtherPlayers, Jewels);
    }

    [Theory]
    //          frames
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(60)]
    public void Leaving_the_islands_costs_one_ticket_however_soon_the_game_is_killed(int framesUntilKilled)
    {
        JoinIslandsAfterLeavingOnce();
        LeaveIslands();

        KillGameAfter(framesUntilKilled);

        Assert.Equal(TicketsBefore - 1, TicketsForLeaving);
    }

    /// <summary>The server has let the player leave, but the game doesn't know it.</summary>
    [Theory]
    //          player tries again
    [InlineData(true)]
    [InlineData(false)]     // The game must notice by itself that he has left.
    public void Leaving_the_islands_costs_one_ticket_when_the_answer_is_lost(bool triesAgain)
    {
        JoinIslandsAfterLeavingOnce();

        LeaveIslandsWithLostAnswer(triesAgain);
        ComeBack();

        Assert.False(Player.IsParticipantIslandNow());
        Assert.Equal(TicketsBefore - 1, TicketsForLeaving);
    }

    [Theory]
    //          player tries again
    [InlineData(true)]
    [InlineData(false)]
    public void Leaving_the_islands_for_the_first_time_costs_no_ticket_when_the_answer_is_lost(bool triesAgain)
    {
        JoinIslands();

        LeaveIslandsWithLostAnswer(triesAgain);
        ComeBack();

        Assert.False(Player.IsParticipantIslandNow());
        Assert.Equal(TicketsBefore, TicketsForLeaving);
    }

    [Fact]
    public void While_the_server_cant_be_reached_the_player_reads_that_his_guild_will_be_paid_later()
    {
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new FailingWeb(server, _ => true));

        FoundGuild();
        Wait(seconds: 1f);
        string textsOfScreen = game.World.Root.Read();
        game.World.SetService(server);
        Wait(seconds: 60f);

        Assert.Contains(Locale.Text(GuildWillBePaidLater), textsOfScreen, StringComparison.Ordinal);
        Assert.True(Player.userGuildData.IsJoinedGuild());
        Assert.Equal(JewelsBefore - PriceOfGuild, Jewels);
    }

    [Fact]
    public void When_only_the_founding_fails_the_player_reads_of_an_error_and_pays_nothing()
    {
        IWeb server = game.World.GetService<IWeb>();
        game.World.SetService<IWeb>(new FailingWeb(server, _ => true, eServerAPIType.CreateGuild));

        FoundGuild();
        Wait(seconds: 1f);
        string textsOfScreen = game.World.Root.Read();
        game.World.SetService(server);
        Wait(seconds: 60f);

        Assert.Contains(Locale.Text(Messages.Error), textsOfScreen, StringComparison.Ordinal);
        Assert.False(Player.userGuildData.IsJoinedGuild());
        Assert.Equal(JewelsBefore, Jewels);
    }

    /// <summary>Other players on the world map leave gold for the player.</summary>
    [Fact]
    public void Gold_that_was_collected_from_other_players_is_still_there_after_the_game_was_killed()
    {
        WaitUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        foreach (ArmyUserInfoClass otherPlayer in WorldMap.Instance.PossibleCompanions)
            otherPlayer.clearedStageCount = int.MaxValue;
        long goldOfOthers = WorldMap.Instance.GetGoldOfAllGifts();
        long goldBefore = CountOwned(eAssetType.Gold);

        WorldMap.Instance.worldMapUI.OnClick_CollectGifts();
        Wait(seconds: 1f);
        game = game.StartAgain(hoursLater: 0f);
        game.TouchToStart();

        Assert.NotEqual(0, goldOfOthers);
        Assert.True(CountOwned(eAssetType.Gold) >= goldBefore + goldOfOthers);
    }

    /// <summary>Ends the game without warning, and starts it twice.</summary>
    void KillGameAfter(int frames)
    {
        Wait(frames * game.World.FixedStepTime);
        for (int start = 0; start < 2; start++)
        {
            game = game.StartAgain(hoursLater: 2f);
            game.TouchToStart();
            Wait(seconds: 5f);
        }
    }

    /// <summary>Closes the game's window, and starts the game again.</summary>
    void ComeBack()
    {
        game.CloseWindow();
        game = game.StartAgain(hoursLater: 1f);
        game.TouchToStart();
        Wait(seconds: 5f);
    }

    static void FoundGuild()
    {
        OpenWindow(eWindowType.CreateGuild);
        foreach (InputField field in Window.GetComponentsInChildren<InputField>())
            field.Text = "LanternOak";
        Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        Window.GetRequiredComponent<CreateGuild>().OnClick_Create();
    }

    /// <summary>Lets the player take part in the islands' season. The next time he leaves it costs a ticket.</summary>
    static void JoinIslandsAfterLeavingOnce()
    {
        JoinIslands();
        LeaveIslands();
        Wait(seconds: 2f);
        JoinIslands();
    }

    static void JoinIslands()
    {
        OpenWindow(eWindowType.IslandBattleFormation);
        Window.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
        Wait(seconds: 2f);
        Assert.True(Player.IsParticipantIslandNow());
    }

    static void LeaveIslands()
    {
        OpenWindow(eWindowType.NeedIslandParticipantTicket);
        Window.GetRequiredComponent<NeedIslandParticipantTicket>().OnClick_Leave();
    }

    static void LeaveIslandsWithLostAnswer(bool triesAgain)
    {
        const float secondsUntilGameHasSaved = 70f;    // It also gets its tickets from the server.

        FaultyServer server = FaultyServer.LoseAnswersTo(eServerAPIType.DoIslandParticipant);
        LeaveIslands();
        Wait(secondsUntilGameHasSaved);
        server.Repair();
        CloseWindows();
        if (triesAgain)
            LeaveIslands();
        Wait(seconds: 2f);
    }
}
