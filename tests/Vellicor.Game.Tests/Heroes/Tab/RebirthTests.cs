/*
 * Plays rebirths through the game's own window and checks what they take, what they bring and
 * where the party fights afterwards. A test puts the player's data into a certain state, opens the
 * window, touches its buttons by caption or icon name, and then reads the data or the visible
 * texts. The state lives in singletons such as DataManager.Instance and GameManager.Instance,
 * which the helpers look up anew at each use. The tests that compare regions ask the data for the
 * points of a hundred stages and perform no rebirth.
 */
using System.Globalization;

namespace Vellicor.Game.Tests;

/// <summary>What a rebirth takes and brings.</summary>
public sealed class RebirthTests : IDisposable
{
    /// <summary>The buttons that choose where the party fights afterwards, by the names of their icons.</summary>
    const string Forest = "foresticon", IceKingdom = "iceicon", Hellfire = "hellicon";

    /// <summary>
    /// xUnit creates an object of this class for each test and each row of a theory, so each one
    /// begins with its own play, which Dispose ends.
    /// </summary>
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_rebirth_begins_at_stage_1_again_without_silver_levels_and_quests()
    {
        Own(eAssetType.Silver, 1000);
        Party[0].SetLevel(50);
        HeroUI.Instance.UpdateRows();
        // Opens a quest first, so that the caption for opening it, which is expected below, shows
        // that the rebirth has closed it again.
        Player.questData.questList[0].Open();
        QuestUI.Instance.UpdateAll();
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);
        OpenTab(eMainMenu.Quest);

        Assert.Equal(1, Player.GetHighestStageSinceRebirth(eStageMode.Forest));
        Assert.Equal(0, CountOwned(eAssetType.Silver));
        Assert.Equal(1, Party[0].level);
        Assert.Contains(Locale.Text(Captions.OpenQuest), QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().Read());
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void After_a_rebirth_the_list_shows_the_heroes_with_level_1()
    {
        Party[0].SetLevel(50);
        HeroUI.Instance.UpdateRows();
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);

        // Looks for a text that is equal as a whole, so a level such as 10 or 15 doesn't pass for
        // level 1.
        Assert.Contains(Phrase.ShortLevel(1), HeroUI.Instance.Object.Find<HeroRow>(Party[0].GetHeroName()).Object.GetVisibleTexts());
    }

    [Fact]
    public void A_rebirth_after_a_hundred_stages_of_the_forest_brings_399_points()
    {
        // Starts with 5 points rather than none, to show that a rebirth adds to them: 5 + 399 =
        // 404.
        Own(eAssetType.RebirthPoint, 5);
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);

        Assert.Equal(5 + 399, CountOwned(eAssetType.RebirthPoint));
    }

    [Fact]
    public void For_jewels_a_rebirth_brings_twice_as_many_points()
    {
        // The player owns exactly this price, so the 0 jewels that are expected at the end also
        // prove the price.
        const long priceAfterHundredStages = 11;
        Own(eAssetType.RebirthPoint, 0);
        Own(eAssetType.Jewel, priceAfterHundredStages);
        OpenRebirth(clearedStages: 100);
        // Must be read before the rebirth, which resets the stage that the points are counted
        // from.
        long usualPoints = Player.GetRebirthPoints(factor: 1);

        // The first touch only opens a question, whose button has the same caption; the second
        // touch agrees to it. The question has to be read in between. For 399 usual points it must
        // contain 798.
        Touch(Captions.ClaimDouble);
        string question = WindowText;
        Touch(Captions.ClaimDouble);

        Assert.Contains($"{2 * usualPoints}", question);
        Assert.Equal(2 * usualPoints, CountOwned(eAssetType.RebirthPoint));
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
    }

    /// <summary>The price of twice the points depends on the stage.</summary>
    [Fact]
    public void The_battle_stands_still_while_the_player_is_asked_whether_he_pays_for_twice_the_rebirth_points()
    {
        // Far more than the 11 jewels that are asked after a hundred stages, so a lack of jewels
        // plays no part here.
        Own(eAssetType.Jewel, 1000);
        OpenRebirth(clearedStages: 100);

        Touch(Captions.ClaimDouble);

        Assert.True(GameManager.Instance.IsPausedFor(ePauseReason.Window));
    }

    [Fact]
    public void The_open_window_for_a_rebirth_counts_the_stages_that_the_party_goes_on_clearing()
    {
        OpenRebirth(clearedStages: 50);

        // Changes the data behind the open window. The expected numbers are calculated after this,
        // so a window that still shows the values for 50 stages fails.
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
        Wait(seconds: 2f);

        Assert.Contains($"{Player.GetRebirthPoints(factor: 1)}", Window.GetVisibleTexts());
        Assert.Equal(Player.GetPriceOfDoubleRebirthPoints(), Window.GetComponentsInChildren<PriceButton>().Single().Price);
    }

    [Fact]
    public void The_celebration_of_a_rebirth_begins_with_the_points_that_the_player_had_before()
    {
        GameManager.Instance.InitBG();    // Without a battlefield, nothing is celebrated.
        Own(eAssetType.RebirthPoint, 5);
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);
        // Waits only a moment, because the old 5 is shown just at the beginning, while the player
        // already owns more.
        Wait(seconds: 0.1f);

        Assert.Contains($"{Util.GetAssetName(eAssetType.RebirthPoint)} 5", CelebrationScreen.Instance.Object.GetVisibleTexts());
    }

    [Fact]
    public void The_server_is_told_about_a_rebirth_so_that_others_can_congratulate()
    {
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);

        // Expects exactly one request, so a rebirth that is reported twice fails too.
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.SendEventInfo));
    }

    /// <summary>The arrow for the next mission points at the selected hero.</summary>
    [Fact]
    public void After_the_mission_for_a_rebirth_the_first_hero_is_selected()
    {
        MissionProgress.StartMission(eMissionID.Rebirth);
        // The first hero is the one in the top row of the list, who needn't be the first of the
        // party.
        Hero firstHero = HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First().hero;
        // Selects somebody else beforehand, since the check at the end would otherwise hold
        // without any effect of the rebirth.
        HeroUI.Instance.SelectHero(Party.First(hero => hero != firstHero), opensPageIfSelected: false);
        OpenRebirth(clearedStages: 100);

        Touch(Captions.Rebirth);

        Assert.Same(firstHero, HeroUI.Instance.GetSelectedHero());
    }

    [Theory]
    [InlineData(eStageMode.Forest,     Forest)]
    [InlineData(eStageMode.IceKingdom, IceKingdom)]
    [InlineData(eStageMode.Hellfire,   Hellfire)]
    public void A_stage_of_each_region_brings_as_many_rebirth_points_as_the_explanation_of_the_region_promises(eStageMode region, string button)
    {
        OpenRebirth(clearedStages: 100);

        // Joins all digits of the explanation, so a text with a second number would give a wrong
        // result: 3 and 10 would become 310.
        int pointsPerStage = ReadPromisedPoints(button);

        // The forest's points serve as the unit. If a region promises 3 points and the forest
        // brings 399, the region must bring 1197. For the forest itself, the row holds only if it
        // promises 1.
        long pointsWithOnePerStage = GetPointsForHundredStages(eStageMode.Forest);
        Assert.Equal(pointsPerStage * pointsWithOnePerStage, GetPointsForHundredStages(region));
    }

    [Fact]
    public void The_ice_kingdom_brings_three_times_and_hellfire_six_times_the_rebirth_points_of_the_forest()
    {
        long pointsInForest = GetPointsForHundredStages(eStageMode.Forest);

        // These factors are fixed here, whereas the test above takes them from the explanations
        // and would accept a change of both.
        Assert.Equal(3 * pointsInForest, GetPointsForHundredStages(eStageMode.IceKingdom));
        Assert.Equal(6 * pointsInForest, GetPointsForHundredStages(eStageMode.Hellfire));
    }

    [Fact]
    public void The_ice_kingdom_and_hellfire_promise_the_same_loot_and_the_forest_another()
    {
        OpenRebirth(clearedStages: 100);

        string lootInForest = ReadLastLine(Forest);
        string lootInIceKingdom = ReadLastLine(IceKingdom);
        string lootInHellfire = ReadLastLine(Hellfire);

        Assert.NotEqual(lootInForest, lootInIceKingdom);
        Assert.Equal(lootInIceKingdom, lootInHellfire);

        // The loot stands in the last line of the explanation; a text without line breaks would be
        // returned whole.
        static string ReadLastLine(string region) => ReadExplanation(region).Split('\n')[^1];
    }

    [Fact]
    public void Without_another_choice_the_party_stays_in_its_region_after_a_rebirth()
    {
        // Opens the ice kingdom, for which 3000 stages of the forest are just enough.
        Player.SetHighestStageEver(eStageMode.Forest, 3000);
        GameManager.Instance.ChangeLadder(eStageMode.IceKingdom, slidesToNewBackground: false);
        Player.SetHighestStageSinceRebirth(eStageMode.IceKingdom, 100);
        // Opens the window directly, because OpenRebirth counts stages in the forest, and this
        // party has cleared them in the ice kingdom.
        OpenWindow(eWindowType.RebirthConfirm);

        Touch(Captions.Rebirth);

        Assert.Equal(eStageMode.IceKingdom, GameManager.Instance.GetCurrentLadder());
    }

    [Theory]
    [InlineData(IceKingdom, 3000, eStageMode.IceKingdom)]
    [InlineData(Hellfire,   7000, eStageMode.Hellfire)]
    public void After_a_rebirth_the_party_fights_in_the_region_that_the_player_has_chosen(string region, int clearedForest, eStageMode expectedRegion)
    {
        // The lowest number that opens the region; the next test uses one stage less.
        Player.SetHighestStageEver(eStageMode.Forest, clearedForest);
        OpenRebirth(clearedStages: 100);

        Touch(region);
        Touch(Captions.Rebirth);

        Assert.Equal(expectedRegion, GameManager.Instance.GetCurrentLadder());
    }

    [Theory]
    [InlineData(IceKingdom, 2999, "3,000")]
    [InlineData(Hellfire,   6999, "7,000")]
    public void A_region_that_isnt_open_cant_be_chosen_for_a_rebirth_and_a_message_names_the_stage_that_opens_it(string region, int clearedForest, string stage)
    {
        Player.SetHighestStageEver(eStageMode.Forest, clearedForest);
        OpenRebirth(clearedStages: 100);

        Touch(region);
        // Keeps the message before the next touch can change what is shown.
        string message = ShownMessage;
        Touch(Captions.Rebirth);

        Assert.Contains(stage, message);
        Assert.Equal(eStageMode.Forest, GameManager.Instance.GetCurrentLadder());
    }

    /// <summary>Opens the window for a party that fights in the forest.</summary>
    static void OpenRebirth(int clearedStages)
    {
        // Sets the count for the forest only and doesn't move the party there.
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, clearedStages);
        OpenWindow(eWindowType.RebirthConfirm);
        Wait(seconds: 0.5f);
    }

    /// <summary>
    /// Moves the party to the region, because GetRebirthPoints isn't told one, and then brings it
    /// back, so that calls can follow each other. The region's count of cleared stages stays at 100
    /// afterwards.
    /// </summary>
    static long GetPointsForHundredStages(eStageMode region)
    {
        eStageMode previousRegion = GameManager.Instance.GetCurrentLadder();
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);
        Player.SetHighestStageSinceRebirth(region, 100);
        long points = Player.GetRebirthPoints(factor: 1);
        GameManager.Instance.ChangeLadder(previousRegion, slidesToNewBackground: false);
        return points;
    }

    /// <summary>Reads the only number of a region's explanation, which says how many points a stage brings there.</summary>
    static int ReadPromisedPoints(string region) => int.Parse(string.Concat(ReadExplanation(region).Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);

    /// <summary>Touches the question mark on a region's button, and reads what the window says that opens.</summary>
    static string ReadExplanation(string region)
    {
        Touch(Window.FindButton(region).Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "question"));
        // Takes the longest visible text for the explanation, as titles and captions are shorter.
        string explanation = Window.GetVisibleTexts().MaxBy(text => text.Length)!;
        // The explanation has to be closed before the next call, which looks for the region's
        // button in the window for the rebirth again.
        WindowManager.Instance.CloseWindow();
        Wait(seconds: 0.5f);
        return explanation;
    }
}
