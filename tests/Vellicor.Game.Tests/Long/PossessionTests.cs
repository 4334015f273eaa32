using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Buys things and claims gifts while the server is slow and loses answers, the game dismantles items by itself, and the game is killed at random moments.
/// After each start, every action must have happened completely or not at all.
/// </summary>
public class PossessionTests
{
    /// <summary>The highest number of actions between two starts of the game.</summary>
    const int MaxActions = 3;

    /// <summary>The longest time in seconds between two actions.</summary>
    const float MaxPause = 6f;

    /// <summary>Seconds until the game has got everything that the server still owes the player.</summary>
    const float TimeUntilDelivered = 70f;

    static WindowManager Windows => WindowManager.Instance;

    /// <summary>What the player had after a start of the game, and what he may have after the actions before it.</summary>
    sealed record Start(List<string> Actions, PlayerPossessions Loaded, HashSet<PlayerPossessions> Possible);

    [Fact]
    public void Purchases_and_gifts_that_a_killed_game_interrupts_have_happened_completely_or_not_at_all()
    {
        List<Start> starts = BuyAndKill(seed: 5, times: 8);

        AssertThatNothingHappenedByHalves(starts);
    }

    [Theory, Trait("Length", "Long")]
    [InlineData(1)]
    [InlineData(2)]
    public void In_300_killed_games_all_purchases_and_gifts_have_happened_completely_or_not_at_all(int seed)
    {
        List<Start> starts = BuyAndKill(seed, times: 300);

        AssertThatNothingHappenedByHalves(starts);
    }

    static void AssertThatNothingHappenedByHalves(List<Start> starts) => Assert.All(starts, start => Assert.True(
        start.Possible.Contains(start.Loaded),
        $"{string.Join(", ", start.Actions)}:\n{start.Loaded}\nis none of\n{string.Join('\n', start.Possible)}"));

    /// <summary>Lets the player buy things and claim gifts, and kills or closes the game at a random moment, again and again. Each sixth start is on a new day.</summary>
    static List<Start> BuyAndKill(int seed, int times)
    {
        const int startsPerDay = 6;
        var random = new Random(seed);
        int changeCount = 0;
        List<Start> starts = [];
        Headless game = StartWithFullPurse();
        try
        {
            PlayerPossessions possessions = ReadPossessions(game);
            for (int i = 1; i <= times; i++)
            {
                IWeb server = game.World.GetService<IWeb>();
                game.World.SetService<IWeb>(new SlowServer(game.World, server, random));
                var (actions, possibleResults) = DoRandomActions(game, random, possessions);
                bool isClosedByPlayer = random.Next(3) == 0;
                if (isClosedByPlayer)
                {
                    game.World.SetService(server);
                    game.CloseWindow();
                }
                game = game.StartAgain(hoursLater: 0f);
                PlayerPossessions loadedPossessions = StartAndRead(game);
                starts.Add(new Start(actions, loadedPossessions, possibleResults));
                if (loadedPossessions != possessions)
                    changeCount++;
                possessions = loadedPossessions;

                if (i % startsPerDay == 0)
                {
                    PlayerPossessions evening = ClaimMails(game);
                    game.CloseWindow();
                    game = game.StartAgain(hoursLater: 24f);
                    possessions = StartAndRead(game);
                    Assert.Equal(evening.StartNewDay(Util.GetNowDay()), possessions);
                }
            }
        }
        finally
        {
            game.Dispose();
        }
        Assert.True(changeCount >= times / 2, "So few actions have succeeded that this test says nothing.");
        return starts;
    }

    /// <summary>Does one to three random actions.</summary>
    /// <returns>The names of the actions, and all possessions that the player can have after some, all or none of them have succeeded.</returns>
    static (List<string> Names, HashSet<PlayerPossessions> PossibleResults) DoRandomActions(Headless game, Random random, PlayerPossessions before)
    {
        List<string> names = [];
        HashSet<PlayerPossessions> possibleResults = [before];
        FullPurse.Give(game);
        int actionCount = random.Next(MaxActions) + 1;
        for (int i = 0; i < actionCount; i++)
        {
            game.StepUntil(() => !LoadingManager.Instance.Object.ActiveSelf, seconds: 300f);
            CloseWindows();
            var (name, doAction, getResult) = PlayerPossessions.Actions[random.Next(PlayerPossessions.Actions.Length)];
            doAction();
            names.Add(name);
            PlayerPossessions[] newResults = [.. possibleResults.Select(getResult).OfType<PlayerPossessions>()];
            possibleResults.UnionWith(newResults);
            game.Step((float)random.NextDouble() * MaxPause);
        }
        return (names, possibleResults);
    }

    /// <summary>Starts a game with plenty of jewels and honour points, and three swords of the best grade. All other items are dismantled automatically.</summary>
    static Headless StartWithFullPurse()
    {
        const int yearInSeconds = 365 * 86_400;
        // Mails can only be claimed while the bag has room for their items.
        const int additionalBagRows = 40;
        Headless game = Veteran.Start(stage: 300, strength: 100);
        ChooseKindsToDismantle(FilterKinds.AllButMaterials);
        ChooseGradesToDismantle(eItemQuality.C, eItemQuality.B, eItemQuality.A);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoExtract, yearInSeconds, is3xSpeed: false);
        for (int i = 0; i < 3; i++)
            Own(eItemID.Sword, eItemQuality.S, level: LevelTransfer.MinLevel);    // With such gear, the store also sells tickets for transferring levels.
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1_000_000);
        DataManager.Instance.UpdateAsset(eAssetType.HonorPoint, 10_000);
        for (int i = 0; i < additionalBagRows; i++)
            DataManager.Instance.userData.IncreaseInventoryRowCount();
        game.Step(TimeUntilDelivered);
        ClaimMails(game);
        DataManager.Instance.SaveNow();
        game.Step(1f);
        return game;
    }

    static PlayerPossessions StartAndRead(Headless game)
    {
        game.TouchToStart();
        game.Step(2f);
        // The game only requests the day's gift when the window with the rewards for the time away is closed.
        CloseWindows();
        game.Step(TimeUntilDelivered);
        return ReadPossessions(game);
    }

    static PlayerPossessions ClaimMails(Headless game)
    {
        CloseWindows();
        foreach (ItemInfo material in InventoryManager.Instance.GetItems().FindAll(PlayerPossessions.IsMaterialFromBattle))
            InventoryManager.Instance.RemoveItem(material);
        OpenWindow(Kind.MailBox);
        game.Step(1f);
        Window.GetRequiredComponent<MailBox>().OnClick_TakeAll();
        CloseWindows();
        return ReadPossessions(game);
    }

    static PlayerPossessions ReadPossessions(Headless game) => PlayerPossessions.ReadCurrent(FullPurse.CountReal(game));
}
