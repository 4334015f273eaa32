/*
 * Plays the game through ShellPlay and reads the main screen's state back from the game's
 * singletons. A test prepares the state, lets game time pass with Wait or play.RunBattle, and then
 * reads. Where a test compares several moments, it keeps the earlier readings in locals and
 * asserts them at the end, because later steps change what the screen shows. xUnit creates the
 * class anew for each case, so each has its own play and disposes of it.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests what the main screen shows all the time: the tabs with their red dots, the damage meter, and the save button.</summary>
public sealed class MainMenuTests : IDisposable
{
    /// <summary>The pages of the damage meter.</summary>
    const string Stages = "스테이지", Matches = "PvP", Dungeons = "던전", GuildBattles = "길드전";

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void The_tab_of_the_store_has_no_red_dot_during_a_match_in_which_it_cant_be_opened()
    {
        OfferFreeBoxInStore();
        Wait(seconds: 1f);
        // The readings before and after guard the one in between: without the first, a dot that
        // never appears would pass as hidden, and without the last, nobody would notice that a
        // match removes it for good.
        bool hasDotBefore = HasStoreRedDotDuring(eGameType.Stage);

        bool hasDotInMatch = HasStoreRedDotDuring(eGameType.PvP);
        bool hasDotAfterwards = HasStoreRedDotDuring(eGameType.Stage);

        Assert.True(hasDotBefore);
        Assert.False(hasDotInMatch);
        Assert.True(hasDotAfterwards);
    }

    /// <summary>The damage meter is a table with the damage of each hero.</summary>
    [Fact]
    public void The_damage_meter_has_a_page_for_each_kind_of_battle()
    {
        // The comparison includes the order, so a page that is missing, added or moved fails the
        // test.
        Assert.Equal([Stages, Matches, Dungeons, GuildBattles], ReadPagesOfDamageMeterDuring(eGameType.Dungeon));
    }

    [Theory]
    [InlineData(eGameType.MaterialDungeon,  Dungeons)]
    [InlineData(eGameType.GuildEliteBattle, GuildBattles)]
    public void In_some_battles_the_damage_meter_only_has_the_page_for_battles_of_this_kind(eGameType battle, string onlyPage)
    {
        Assert.Equal([onlyPage], ReadPagesOfDamageMeterDuring(battle));
    }

    /// <summary>Many players pause the game to spend what they have.</summary>
    [Fact]
    public void While_the_player_has_paused_the_game_a_price_becomes_payable_as_soon_as_he_has_the_silver()
    {
        PriceButton levelUpButton = FindLevelUpButtonOfFirstHero();
        Own(eAssetType.Silver, 0);
        UIManager.Instance.SetPause(true);
        Wait(seconds: 1f);
        bool wasPayable = levelUpButton.IsPayable;

        // He gets exactly the price, so the test also covers the limit: owning just as much as the
        // button costs must be enough. The pause is still on here.
        Own(eAssetType.Silver, levelUpButton.Price);
        Wait(seconds: 1f);

        Assert.False(wasPayable);
        Assert.True(levelUpButton.IsPayable);
    }

    /// <summary>A ticket for matches arrives every half an hour.</summary>
    [Fact]
    public void While_the_player_has_paused_the_game_he_gets_new_tickets_for_matches()
    {
        Own(eAssetType.PvPTicket, 0);
        UIManager.Instance.SetPause(true);
        Wait(seconds: 3f);

        // Half an hour is one interval, so the count must go from 0 to exactly 1.
        SkipTime(minutes: 30);
        Wait(seconds: 3f);

        Assert.Equal(1, CountOwned(eAssetType.PvPTicket));
    }

    /// <summary>Each save costs the server some work. The game has just been loaded, which counts as a save.</summary>
    [Theory]
    //          seconds  saves
    [InlineData(29,      false)]
    [InlineData(31,      true)]
    public void The_save_button_saves_only_if_the_last_save_was_half_a_minute_ago(int secondsOfBattle, bool isSaved)
    {
        DataManager.Instance.userData.loadingState = eLoadingDataResult.Done;
        play.RunBattle(secondsOfBattle);
        // Counting starts after the battle, so that requests sent before the touch don't pass for
        // a save.
        int previousSaves = CountSaves();

        Touch(SaveButton);

        Assert.Equal(isSaved, CountSaves() > previousSaves);
    }

    [Fact]
    public void The_save_button_is_grey_for_half_a_minute_after_each_save()
    {
        // The 31 seconds use up the wait that began with loading. The touch starts a new one,
        // which is read after 29 seconds and again after 29 + 2 = 31.
        play.RunBattle(seconds: 31f);
        bool isEnabledAtFirst = SaveButton.IsEnabled;

        Touch(SaveButton);
        play.RunBattle(seconds: 29f);
        bool isEnabledTooEarly = SaveButton.IsEnabled;
        play.RunBattle(seconds: 2f);

        Assert.True(isEnabledAtFirst);
        Assert.False(isEnabledTooEarly);
        Assert.True(SaveButton.IsEnabled);
    }

    [Fact]
    public void The_wait_for_the_save_button_doesnt_go_on_during_a_pause()
    {
        // Together, 29 seconds of battle and 5 of pause make 34, more than the half a minute. The
        // button would be enabled at the end if the pause counted.
        play.RunBattle(seconds: 29f);

        UIManager.Instance.SetPause(true);
        play.RunBattle(seconds: 5f);
        UIManager.Instance.SetPause(false);

        Assert.False(SaveButton.IsEnabled);
    }

    static KitButton SaveButton => UIManager.Instance.FindButton("save");

    /// <summary>Each save begins with a look whether the server can be reached.</summary>
    int CountSaves() => play.Server.CountRequests(eServerAPIType.JustCheckConnect);

    static void OfferFreeBoxInStore()
    {
        MissionManager.Instance.SkipAllMissions();
        DataManager.Instance.userData.storeData.FindOffer(eStoreItemID.RandomWeaponB)!.useTime = "";
    }

    /// <summary>
    /// The kind of battle stays switched afterwards, so the order of calls matters to a test. The
    /// short wait lets the screen follow the change before the dot is read.
    /// </summary>
    static bool HasStoreRedDotDuring(eGameType battle)
    {
        GameManager.Instance.SetCurrentGameType(battle);
        Wait(seconds: 0.1f);
        return MainMenu.Instance.Object.FindChild("shop")!.ShowsMark();
    }

    static IEnumerable<string> ReadPagesOfDamageMeterDuring(eGameType battle)
    {
        GameManager.Instance.SetCurrentGameType(battle);
        OpenTab(eMainMenu.Hero);
        return DPSUI.Instance.Object.FindChild("tabs")!.GetVisibleTexts();
    }

    /// <summary>
    /// Takes the first row in the scene's order, and throws if the hero page has none.
    /// </summary>
    static PriceButton FindLevelUpButtonOfFirstHero() =>
        HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().First().FirstLevelUpButton.GetRequiredComponent<PriceButton>();
}
