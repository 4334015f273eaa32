using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Requests for which the server does something and the game takes the price. Whenever the game is killed or the answer is lost, what the server has done
/// must be paid exactly once.
/// </summary>
public class KilledDeedTests
{
    const int JewelsBefore = 5000;
    const int JewelsAfterGuild = JewelsBefore - 1000;
    const int JewelsAfterOtherPlayers = JewelsBefore - 200;

    /// <summary>The tickets with which the player can leave the islands' season. The first time in a season costs none.</summary>
    const int TicketsBefore = 2;

    static UserData Player => DataManager.Instance.userData;
    static long Jewels => CountOwned(eAssetType.Jewel);
    static int Tickets => Player.userSaveData.islandParticipantTicketPurchase;
    static SceneObject TopWindow => Window;

    [Theory]
    [InlineData("guild", JewelsAfterGuild, TicketsBefore)]
    [InlineData("other players", JewelsAfterOtherPlayers, TicketsBefore)]
    [InlineData("islands", JewelsBefore, TicketsBefore - 1)]
    public void What_the_server_has_done_is_paid_once(string deed, long expectedJewels, int expectedTickets)
    {
        int[] framesUntilKilled = [0, 1, 2, 60];
        foreach (int frames in framesUntilKilled)
        {
            Headless game = StartOnWorldMap();
            SendRequest(game, deed);
            game.Step(frames * game.World.FixedStepTime);
            for (int start = 0; start < 2; start++)
            {
                game = game.StartAgain(hoursLater: 2f);
                game.TouchToStart();
                game.Step(5f);
            }
            Assert.Equal((frames, expectedJewels, expectedTickets), (frames, Jewels, Tickets));
            Assert.Equal(deed == "guild", Player.userGuildData.IsJoinedGuild());
            game.Dispose();
        }
    }

    static void SendRequest(Headless game, string deed)
    {
        switch (deed)
        {
            case "guild":
                FoundGuild();
                break;
            case "other players":
                WorldMap.Instance.worldMapUI.OnClick_NewPlayers();
                TopWindow.GetRequiredComponent<NeedAssetQuestion>().OnClick_Purchase();
                break;
            case "islands":
                // The player joins, leaves without a ticket, and joins again. Now leaving costs a ticket.
                ChangeParticipation(game, times: 3);
                JoinOrLeaveSeason();
                break;
        }
    }

    /// <summary>The server has let the player leave the season, but the answer is lost. Leaving must cost one ticket, or none if it is the first time.</summary>
    /// <param name="previousChanges">How often the player has joined or left before. The number is odd, so that the player takes part.</param>
    /// <param name="triesAgain">Whether the player tries to leave again. Otherwise the game must notice by itself that the player has left.</param>
    [Theory]
    [InlineData(1, false, TicketsBefore)]
    [InlineData(1, true, TicketsBefore)]
    [InlineData(3, false, TicketsBefore - 1)]
    [InlineData(3, true, TicketsBefore - 1)]
    public void Leaving_the_islands_costs_one_ticket_however_often_it_is_asked_for(int previousChanges, bool triesAgain, int expectedTickets)
    {
        Headless game = StartOnWorldMap();
        ChangeParticipation(game, previousChanges);
        var server = new FaultyServer(game.World.GetService<IWeb>());
        game.World.SetService<IWeb>(server);
        server.SetFault(eServerAPIType.DoIslandParticipant, eAnswerFault.WebPage);
        JoinOrLeaveSeason();
        // Within this time, the game gets its tickets from the server and saves.
        game.Step(70f);
        server.SetFault(mode: null, fault: null);
        CloseWindows();
        if (triesAgain)
            JoinOrLeaveSeason();
        game.Step(2f);
        game.CloseWindow();

        using Headless restartedGame = game.StartAgain(hoursLater: 1f);
        restartedGame.TouchToStart();
        restartedGame.Step(5f);
        Assert.Equal((false, expectedTickets), (Player.IsParticipantIslandNow(), Tickets));
    }

    /// <summary>
    /// If no request reaches the server, the player reads that the guild isn't founded yet. It is founded and paid when the server can be reached again. If only
    /// this request fails, the player reads that there was an error, and nothing is founded or paid.
    /// </summary>
    [Theory]
    [InlineData(false, Messages.Error, JewelsBefore)]
    [InlineData(true, "서버가 아직 응답하지 않습니다.\r\n길드가 생성되면 그때 결제됩니다.", JewelsAfterGuild)]
    public void A_guild_that_could_not_be_founded_costs_nothing(bool isServerUnreachable, string expectedMessage, long expectedJewels)
    {
        using Headless game = StartOnWorldMap();
        IWeb server = game.World.GetService<IWeb>();
        eServerAPIType? failingRequest = isServerUnreachable ? null : eServerAPIType.CreateGuild;
        game.World.SetService<IWeb>(new FailingWeb(server, _ => true, failingRequest));
        FoundGuild();
        game.Step(1f);
        Assert.Contains(Locale.Text(expectedMessage), game.World.Root.GetVisibleTexts());
        game.World.SetService(server);
        game.Step(60f);
        Assert.Equal((isServerUnreachable, expectedJewels), (Player.userGuildData.IsJoinedGuild(), Jewels));
    }

    /// <summary>Other players on the world map leave gold for the player. When it was collected, it must still be there after the game was killed.</summary>
    [Fact]
    public void Gold_from_other_players_is_saved()
    {
        Headless game = StartOnWorldMap();
        game.StepUntil(() => WorldMap.Instance.PossibleCompanions.Count > 0, seconds: 10f);
        foreach (ArmyUserInfoClass otherPlayer in WorldMap.Instance.PossibleCompanions)
            otherPlayer.clearedStageCount = int.MaxValue;
        long goldBefore = CountOwned(eAssetType.Gold);
        long collectedGold = WorldMap.Instance.GetGoldOfAllGifts();
        Assert.NotEqual(0, collectedGold);
        WorldMap.Instance.worldMapUI.OnClick_CollectGifts();
        game.Step(1f);

        using Headless restartedGame = game.StartAgain(hoursLater: 0f);
        restartedGame.TouchToStart();
        Assert.InRange(CountOwned(eAssetType.Gold), goldBefore + collectedGold, long.MaxValue);
    }

    /// <summary>Starts a game with the jewels and tickets of these tests, and with a team for the islands.</summary>
    static Headless StartOnWorldMap()
    {
        Headless game = Veteran.Start(stage: 500, strength: 100);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, JewelsBefore - Jewels);
        Player.userSaveData.islandParticipantTicketPurchase = TicketsBefore;
        foreach (Hero hero in Player.heroData.GetAllocatedHeroList(0))
            hero.islandPosition = hero.allPosition;
        DataManager.Instance.SaveNow();
        game.Step(1f);
        // The server reads the number of tickets when the game starts.
        game = game.StartAgain(hoursLater: 0f);
        game.TouchToStart();
        game.Step(8f);
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
        game.Step(1f);
        return game;
    }

    static void FoundGuild()
    {
        OpenWindow(Kind.CreateGuild);
        foreach (InputField field in TopWindow.GetComponentsInChildren<InputField>())
            field.Text = "LanternOak";
        TopWindow.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        TopWindow.GetRequiredComponent<CreateGuild>().OnClick_Create();
    }

    /// <summary>Joins and leaves the islands' season in turn. In the end the player must take part.</summary>
    static void ChangeParticipation(Headless game, int times)
    {
        for (int i = 0; i < times; i++)
        {
            JoinOrLeaveSeason();
            game.Step(2f);
        }
        Assert.True(Player.IsParticipantIslandNow());
    }

    static void JoinOrLeaveSeason()
    {
        bool leaves = Player.IsParticipantIslandNow();
        WindowManager.Instance.Show(null, leaves ? Kind.NeedIslandParticipantTicket : Kind.IslandBattleFormation);
        if (leaves)
            TopWindow.GetRequiredComponent<NeedIslandParticipantTicket>().OnClick_Leave();
        else
            TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
    }
}
