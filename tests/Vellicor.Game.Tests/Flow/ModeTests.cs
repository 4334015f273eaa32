/*
 * Defines a small battle mode for eGameType.InfinityDungeon and uses it to test how the game
 * enters, runs and leaves a battle outside the stage ladder. The game calls StartBattle, which
 * prepares the scene and starts a wave with CreateEnemies. EndWave then receives each result and
 * either starts the next wave or stops the battle. These callbacks log to the shared BattleState,
 * whose events many tests compare. StartGame and EnterBattle bring a test to its starting point,
 * and FinishWave and LoseBattle drive the battle from there. Other tests use practice matches,
 * island battles or just the hints beside the battlefield.
 */
using System.Collections;

namespace Vellicor.Game.Tests;

/// <summary>
/// Entering a battle from the stage ladder, fighting its waves and returning. The tests add a kind of battle of their own, which has three waves of one enemy.
/// </summary>
public class ModeTests
{
    const int WaveCount = 3;
    /// <summary>
    /// StartBattle passes this to SetModeScene, and the test of the background expects to find it
    /// in bgCurrent.
    /// </summary>
    const string Background = "guild_pvp01";

    sealed class BattleState
    {
        /// <summary>The number of the current wave, which begins at 1.</summary>
        public int Wave { get; set; }

        /// <summary>What has happened so far: the results of the waves, and the end of the battle.</summary>
        public List<string> Events { get; } = [];
    }

    /// <summary>
    /// The state belongs to the current world, so it can be read only while a game exists. Tests
    /// compare Events with whole lists without clearing them first, which relies on each game
    /// beginning with an empty state.
    /// </summary>
    static BattleState State => World.Current.GetSharedState<BattleState>();

    static List<string> Events => State.Events;

    /// <summary>
    /// Nothing here calls this method. The game finds it through the attribute, in the assembly
    /// that StartGame passes on, and uses the mode when a test enters eGameType.InfinityDungeon.
    /// The three callbacks log different words, so a test can tell leaving, returning and closing
    /// the game apart.
    /// </summary>
    [BattleMode(eGameType.InfinityDungeon)]
    static BattleMode CreateMode() => new(StartBattle, EndWave)
    {
        Menu = eMainMenu.Hero,
        OnLeave = () => Events.Add("left"),
        OnQuit = () => Events.Add("game closed"),
        OnReturned = () => Events.Add("returned"),
    };

    /// <summary>
    /// The preparation is a coroutine, so entering the battle returns before the first wave stands
    /// on the field. Tests therefore wait for State.Wave or IsFighting before they act.
    /// </summary>
    static IEnumerator StartBattle() => GameManager.Instance.coPrepareBattle(
        setScene: () =>
        {
            // Wave is 0 until this step. Tests wait for the change to 1 to catch the moment when
            // the scene is set but the first wave hasn't begun.
            State.Wave = 1;
            GameManager.Instance.SetModeScene("", Background, eBGTheme.None);
        },
        createTeams: () => UnitManager.Instance.CreateUnit(eUnitTeam.Ally, destroy: false),
        begin: () => GameManager.Instance.StartWave(CreateEnemies));

    /// <summary>
    /// StartWave receives this method itself and not a finished enemy, so the same method serves
    /// all three waves.
    /// </summary>
    static void CreateEnemies() =>
        UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, eUnitID.Dummy, eUnitPosition.E, null, eUnitRank.Normal, group: -1);

    /// <summary>
    /// Called with the result of each wave, and decides whether the battle goes on. Giving up
    /// during a fight also arrives here, as a defeat.
    /// </summary>
    static void EndWave(eBattleResult result)
    {
        // Logged before the number is raised, so the entry names the wave that has just ended.
        // Each result other than a win counts as lost.
        Events.Add($"wave {State.Wave} {(result == eBattleResult.Win ? "won" : "lost")}");
        // A win in wave 2 leads on, since 2 < 3. A win in wave 3 ends the battle, since 3 < 3 is
        // false, and a defeat ends it in any wave.
        bool hasNextWave = result == eBattleResult.Win && State.Wave < WaveCount;
        if (!hasNextWave)
        {
            GameManager.Instance.StopBattle();
            return;
        }
        // Raised before the wave starts, so that its result is logged under the new number.
        State.Wave++;
        GameManager.Instance.StartWave(CreateEnemies);
    }

    [Fact]
    public void A_battle_with_three_waves_is_over_when_the_third_one_is_won()
    {
        using Headless game = EnterBattle();

        FinishWave(isWon: true);
        FinishWave(isWon: true);
        FinishWave(isWon: true);
        Wait(seconds: 5f);    // No fourth wave comes.

        Assert.Equal(["wave 1 won", "wave 2 won", "wave 3 won"], Events);
        Assert.True(GameManager.Instance.IsBattleOver());
    }

    [Fact]
    public void A_battle_with_three_waves_is_over_as_soon_as_one_is_lost()
    {
        using Headless game = EnterBattle();

        FinishWave(isWon: true);
        FinishWave(isWon: false);
        // Leaves time for a third wave to appear and add an event, which the comparison below
        // would notice.
        Wait(seconds: 5f);

        Assert.Equal(["wave 1 won", "wave 2 lost"], Events);
        Assert.True(GameManager.Instance.IsBattleOver());
    }

    [Theory]
    [InlineData("a defeat")]
    [InlineData("giving up in front of the first wave")]
    [InlineData("giving up between two waves")]
    public void After_a_battle_elsewhere_the_party_goes_on_with_its_stages(string end)
    {
        using Headless game = EnterBattle();
        LoseBattle(end);
        // The ways to lose log different events. Once they are cleared, the comparison below sees
        // just what the return itself logs.
        Events.Clear();

        GameManager.Instance.ReturnToLadder();
        Wait(seconds: 5f);
        int stage = GameManager.Instance.GetCurrentStage();

        Assert.Equal(["left", "returned"], Events);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
        Assert.True(HeroUI.Instance.IsListShown());    // in place of the damage meter
        // Being on the ladder isn't enough: the party must also fight there. A change of the stage
        // number within 300 seconds shows that it does.
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() != stage, seconds: 300f);
    }

    [Theory]
    [InlineData("giving up in front of the first wave")]
    [InlineData("giving up between two waves")]
    public void When_the_player_has_given_up_no_more_enemies_come(string end)
    {
        using Headless game = EnterBattle();

        LoseBattle(end);
        // A wave that was already due when the player gave up would show its enemy within this
        // time.
        Wait(seconds: 5f);

        Assert.True(GameManager.Instance.IsBattleOver());
        Assert.Empty(UnitManager.Instance.GetEnemyList());
    }

    [Fact]
    public void While_the_screen_fades_to_black_before_a_battle_the_player_cant_give_up()
    {
        using Headless game = EnterBattle();
        // Short enough that the screen is still fading when the player tries to give up, first
        // directly and then with the back key.
        Wait(seconds: 0.2f);

        GameManager.Instance.GiveUp();
        DeviceManager.Instance.HandleBackKey();

        Assert.Equal(eWindowType.None, ShownWindow);    // asks nothing
        // The battle must still begin. With no event logged by then, neither attempt has counted
        // as a defeat.
        WaitUntil(IsFighting, seconds: 5f);
        Assert.Empty(Events);
    }

    [Fact]
    public void Whoever_closes_the_chat_during_a_battle_sees_the_battle_again()
    {
        using Headless game = EnterBattle();
        WaitUntil(IsFighting, seconds: 5f);
        ChatManager.Instance.ShowOrHide(show: true, tabIndex: -1);
        Wait(seconds: 1f);

        // The same key asks whether to give up when no chat is open. Here the chat must use it up,
        // so no question may appear.
        DeviceManager.Instance.HandleBackKey();
        Wait(seconds: 1f);

        Assert.False(ChatManager.Instance.IsShown());
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(DPSUI.Instance.IsShown());    // the damage meter, which takes the place of the list of heroes
        Assert.False(HeroUI.Instance.IsListShown());
    }

    [Fact]
    public void During_a_battle_elsewhere_no_other_tab_can_be_opened()
    {
        using Headless game = EnterBattle();
        WaitUntil(IsFighting, seconds: 5f);

        OpenTab(eMainMenu.Store);

        // Hero is the menu that CreateMode names for this battle, so the touch on the store has
        // changed nothing.
        Assert.Equal(eMainMenu.Hero, MainMenu.Instance.GetCurrentMenu());
    }

    [Fact]
    public void During_a_battle_the_back_key_asks_whether_to_give_up()
    {
        using Headless game = EnterBattle();
        WaitUntil(IsFighting, seconds: 5f);

        DeviceManager.Instance.HandleBackKey();
        // Kept before the touch on OK, which closes the window.
        eWindowType question = ShownWindow;
        Touch(Captions.OK);

        Assert.Equal(eWindowType.SimpleConfirm, question);
        // Saying OK ends the current wave as a defeat, and EndWave starts no further one.
        Assert.Equal(["wave 1 lost"], Events);
    }

    [Fact]
    public void The_guide_who_has_something_to_explain_waits_until_the_player_is_back_from_a_battle()
    {
        using Headless game = EnterBattle();

        MissionManager.Instance.ExplainCurrentMission();
        Wait(seconds: 5f);
        // Read before the return, because afterwards the guide is supposed to appear.
        bool isShownInBattle = GuideManager.Instance.IsShown();
        GameManager.Instance.ReturnToLadder();

        Assert.False(isShownInBattle);
        WaitForGuide(seconds: 8f);
    }

    [Fact]
    public void The_guide_who_has_something_to_explain_waits_until_the_chat_is_closed()
    {
        using Headless game = EnterBattle();
        MissionManager.Instance.ExplainCurrentMission();
        GameManager.Instance.ReturnToLadder();
        WaitForGuide(seconds: 12f);
        // The guide has now appeared once after the battle and is hidden again, so what follows
        // depends on the chat alone.
        GuideManager.Instance.Hide();

        ChatManager.Instance.ShowOrHide(show: true, tabIndex: 0);
        MissionManager.Instance.ExplainCurrentMission();
        Wait(seconds: 2f);
        bool isShownOverChat = GuideManager.Instance.IsShown();
        ChatManager.Instance.OnClick_Close();
        Wait(seconds: 2f);

        Assert.False(isShownOverChat);
        // The explanation isn't requested again after the chat is closed. The request made while
        // it was open must have been kept.
        Assert.True(GuideManager.Instance.IsShown());
    }

    /// <summary>The guide usually welcomes a new player as soon as the party has earned the silver for the first quest.</summary>
    [Fact]
    public void A_new_player_who_first_enters_another_battle_is_welcomed_by_the_guide_afterwards()
    {
        using Headless game = EnterBattle();
        // No explanation is requested in this test. The guide has to come by himself, once the
        // party is back and has earned its silver, hence the long wait below.
        WaitUntil(IsFighting, seconds: 5f);

        GameManager.Instance.ReturnToLadder();

        WaitForGuide(seconds: 60f);
    }

    /// <summary>In some battles, the player couldn't end the pause, because they don't show the switch for it.</summary>
    [Theory]
    [InlineData(eGameType.InfinityDungeon, true)]
    [InlineData(eGameType.TestMatch,       false)]
    public void Whoever_enters_a_battle_while_the_game_is_paused_ends_the_pause(eGameType battle, bool hasSwitch)
    {
        using Headless game = StartGame();
        // Looked up before the battle, so that the same switch can be examined afterwards. Single
        // fails the test if there isn't exactly one.
        PauseSwitch pauseSwitch = World.Current.Root.GetComponentsInChildren<PauseSwitch>().Single();
        Touch(pauseSwitch);
        bool wasPaused = UIManager.Instance.IsPaused();
        string message = ShownMessage;

        // No wait follows, so the pause must have ended by the time this call returns.
        GameManager.Instance.EnterBattle(battle);

        Assert.True(wasPaused);
        Assert.Equal(UIManager.GetPauseText(pause: true), message);
        Assert.False(UIManager.Instance.IsPaused());
        Assert.Equal(hasSwitch, pauseSwitch.Object.IsActive);
    }

    [Fact]
    public void Open_windows_are_closed_when_a_battle_begins()
    {
        using Headless game = StartGame();
        OpenWindow(eWindowType.Setting);

        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);

        // Checked without a wait, so the windows must be closed before EnterBattle returns.
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_potions_beside_a_battle_take_the_place_of_those_of_the_battle_before()
    {
        using var play = new ShellPlay();
        ItemInfo potion = ItemData.Instance.GetItem(eItemID.PortionDefence)!;
        BattleHints.Instance.ShowPotions(potion, potion, potion);
        Wait(seconds: 0.1f);

        BattleHints.Instance.ShowPotions(potion, potion);
        Wait(seconds: 0.1f);

        // Two and not five: the second call replaces the three icons of the first. Different
        // positions show that the two don't cover each other.
        Assert.Equal(2, ShownPotions.Count());
        Assert.Distinct(ShownPotions.Select(icon => icon.Object.Position));
    }

    [Fact]
    public void The_badges_beside_a_battle_stand_one_below_the_other()
    {
        using var play = new ShellPlay();
        DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 1500);
        BattleHints.Instance.ShowBadges(show: true);

        BattleHints.Instance.SetBadge(eBuffInfo.PvPStamina, show: true);
        BattleHints.Instance.SetBadge(eBuffInfo.EnemyHeroStatBuff, show: true);
        Wait(seconds: 0.1f);

        Assert.Equal(2, ShownBadges.Count());
        Assert.Distinct(ShownBadges.Select(badge => badge.Object.Position));
    }

    /// <summary>Some battles hand out their rewards when the game is closed.</summary>
    [Fact]
    public void A_battle_is_told_when_the_player_closes_the_game()
    {
        using Headless game = EnterBattle();
        WaitUntil(IsFighting, seconds: 5f);

        game.CloseWindow();

        // Just this one entry is expected. Closing the game neither counts as a lost wave nor
        // calls OnLeave.
        Assert.Equal(["game closed"], Events);
    }

    [Fact]
    public void News_of_other_players_are_hidden_while_the_screen_is_black_and_go_on_afterwards()
    {
        using Headless game = StartGame();
        Toast.Instance.Show(eToastType.EventMessage, new string('m', 200), userNo: 7, waitForHideTime: 0f);
        Wait(seconds: 0.5f);
        bool areShownBefore = Toast.Instance.IsNewsLineShown();

        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        // After 0.3 seconds the screen is still dark. The answer is stored because the news come
        // back soon after.
        Wait(seconds: 0.3f);
        bool areShownInTheDark = Toast.Instance.IsNewsLineShown();

        Assert.True(areShownBefore);
        Assert.False(areShownInTheDark);
        WaitUntil(Toast.Instance.IsNewsLineShown, seconds: 5f);
    }

    /// <summary>While the menu is open, it covers the place for the name, so the name is hidden.</summary>
    [Fact]
    public void A_menu_that_was_left_open_makes_room_for_the_name_of_a_battle_until_the_party_is_back()
    {
        using Headless game = StartGame();
        Panel name = UIManager.Instance.StageLabel.Object.GetComponentInParents<Panel>()!;
        UIManager.Instance.OnClick_Menu();
        Wait(seconds: 1f);
        // Stored as a bool at once, since the alpha of this panel changes again during the battle.
        bool isNameHiddenByMenu = name.Alpha == 0f;

        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        WaitUntil(IsFighting, seconds: 5f);
        bool isNameShownInBattle = name.Alpha == 1f;
        GameManager.Instance.ReturnToLadder();
        Wait(seconds: 5f);

        Assert.True(isNameHiddenByMenu);
        Assert.True(isNameShownInBattle);
        // The menu was never closed, so it covers the place again after the return and the name
        // has to be hidden once more.
        Assert.Equal(0f, name.Alpha);
    }

    [Fact]
    public void A_battle_elsewhere_has_its_own_background()
    {
        using Headless game = StartGame();

        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        WaitUntil(IsFighting, seconds: 5f);

        Assert.Equal(Background, GameManager.Instance.bgCurrent);
    }

    [Fact]
    public void The_damage_meter_begins_anew_with_each_battle()
    {
        using Headless game = StartGame();
        // The test keeps this object and reads it again later, so the battle has to reset its
        // values in place.
        DPSInfo damage = DPSManager.Instance.GetTotal(eMeter.Dungeon);
        damage.physicsDamage = 100;    // of an earlier battle

        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        // Waits for the scene and not for IsFighting, because fighting units would add damage and
        // the total would no longer be 0.
        WaitUntil(() => State.Wave == 1, seconds: 5f);

        Assert.Equal(0, damage.totalDamage);
    }

    /// <summary>Some battles show a larger part of the battlefield, and potions beside it.</summary>
    [Fact]
    public void After_a_battle_the_battlefield_has_its_usual_size_and_no_potions_stand_beside_it()
    {
        using Headless game = EnterBattle();
        WaitUntil(IsFighting, seconds: 5f);
        // Measured in the battle but before it is widened, as the size to which the return must
        // lead back.
        float usualSize = UIManager.Instance.GetMainCamera().OrthographicSize;
        UIManager.Instance.ShowWideBattlefield();
        BattleHints.Instance.ShowPotions(ItemData.Instance.GetItem(eItemID.PortionDefence)!);
        float sizeInBattle = UIManager.Instance.GetMainCamera().OrthographicSize;

        GameManager.Instance.ReturnToLadder();
        Wait(seconds: 5f);

        // Makes sure that the battlefield was really widened. Without a change, the next
        // comparison would pass even if nothing were restored.
        Assert.NotEqual(usualSize, sizeInBattle);
        Assert.Equal(usualSize, UIManager.Instance.GetMainCamera().OrthographicSize);
        Assert.Empty(ShownPotions);
    }

    /// <summary>
    /// Stage 1000 itself brings no badge yet, and the first one appears at 1001.
    /// </summary>
    [Theory]
    //          best
    //          stage  badge
    [InlineData(1000,  null)]
    [InlineData(1001,  "+400%")]
    [InlineData(1554,  "+418%")]
    public void In_matches_a_badge_shows_the_additional_health_that_players_get_above_stage_1000(int bestStage, string? badge)
    {
        using Headless game = StartMatch(bestStage);

        // The texts of all visible badges are joined, so no badge gives an empty text, and an
        // additional one would spoil the comparison.
        Assert.Equal(badge ?? "", string.Concat(ShownBadges.Select(shownBadge => shownBadge.Read())));
    }

    [Fact]
    public void A_touch_on_the_badge_for_additional_health_explains_it()
    {
        using Headless game = StartMatch(bestStage: 1001);

        Touch(ShownBadges.Single());

        // At a best stage of 1001 the badge reads +400%, and its explanation must name the same
        // number.
        Assert.Contains("400", WindowText);
    }

    [Fact]
    public void The_badges_of_a_battle_disappear_with_its_end()
    {
        using Headless game = StartMatch(bestStage: 1001);

        GameManager.Instance.ReturnToLadder();
        WaitUntil(() => GameManager.Instance.IsOnLadder, seconds: 5f);
        // ShownBadges is evaluated anew each time it is read. The copy keeps what was visible at
        // this moment, before the next line shows the badges again.
        IEnumerable<KitButton> badgesBesideStages = [.. ShownBadges];
        BattleHints.Instance.ShowBadges(show: true);    // as at the start of the next battle, which may have other effects

        Assert.Empty(badgesBesideStages);
        Assert.Empty(ShownBadges);
    }

    /// <summary>The heroes of both players stay visible behind the result.</summary>
    [Theory]
    [InlineData("monsters",       false)]
    [InlineData("another player", true)]
    public void After_a_battle_for_an_island_only_heroes_stay_on_the_field(string opponent, bool stayVisible)
    {
        using Headless game = StartGame();
        StartBattleForIsland(opponent);

        GameManager.Instance.GiveUp();

        // Counted directly after giving up. StartBattleForIsland has waited for units, so an empty
        // field means that they were removed.
        Assert.Equal(stayVisible, UnitManager.Instance.GetUnitList().Count > 0);
    }

    [Fact]
    public void Above_a_battle_for_an_island_stands_its_number()
    {
        using Headless game = StartGame();

        StartBattleForIsland("monsters");

        Assert.Equal("Resource Island 2", UIManager.Instance.StageLabel.Text);
    }

    [Fact]
    public void A_booster_for_speed_also_ends_during_a_battle_elsewhere()
    {
        using Headless game = EnterBattle();
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, seconds: 20, is3xSpeed: false);
        float boostedSpeed = GameManager.Instance.GetGameSpeed();

        // Ten seconds longer than the booster lasts. The speed must then be at least 0.1 below the
        // boosted one, so a booster that never ends would fail the test.
        Wait(seconds: 30f);

        Assert.InRange(GameManager.Instance.GetGameSpeed(), 0f, boostedSpeed - 0.1f);
    }

    static IEnumerable<PotionIcon> ShownPotions => BattleHints.Instance.Object.GetComponentsInChildren<PotionIcon>();

    /// <summary>
    /// Leaves out hidden buttons and those that belong to potions, because the potions hang below
    /// the same object.
    /// </summary>
    static IEnumerable<KitButton> ShownBadges =>
        BattleHints.Instance.Object.GetComponentsInChildren<KitButton>().Where(badge => badge.Object.IsActive && badge.Object.GetComponent<PotionIcon>() is null);

    /// <summary>
    /// False between two waves, when no enemy is there, and also while units are still arriving.
    /// FinishWave relies on this to wait for the next wave before it kills anyone.
    /// </summary>
    static bool IsFighting() =>
        !GameManager.Instance.IsBattleOver() && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();

    /// <summary>Starts a game, up to the battle at the first stage.</summary>
    static Headless StartGame()
    {
        // The fixed seed keeps chance the same in each run. The assembly is passed so that the
        // game finds CreateMode.
        Headless game = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        game.TouchToStart();
        // The attendance reward opens by itself at the start. Waiting for it makes sure that it is
        // closed here and doesn't open during a test.
        game.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
        CloseWindows();
        Wait(seconds: 0.5f);
        return game;
    }

    /// <summary>Starts a game and enters the battle. The heroes and enemies of the stages must be gone.</summary>
    static Headless EnterBattle()
    {
        Headless game = StartGame();
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        // Checked directly after entering, so the field must be cleared before the preparation
        // begins. The fight itself starts later, and callers have to wait for it. They also
        // dispose of the returned game.
        Assert.Empty(UnitManager.Instance.GetUnitList());
        return game;
    }

    /// <summary>Lets one side die in the next wave.</summary>
    static void FinishWave(bool isWon)
    {
        // Remembered before the kill. One more event shows that EndWave has run, and by then it
        // has also started the next wave or stopped the battle.
        int finishedWaves = Events.Count;
        WaitUntil(IsFighting, seconds: 5f);
        Wait(seconds: 0.5f);
        KillAll(isWon ? eUnitTeam.Enemy : eUnitTeam.Ally);
        WaitUntil(() => Events.Count > finishedWaves, seconds: 2f);
    }

    static void LoseBattle(string end)
    {
        // The texts are those in the InlineData of the tests, and a text without a case throws.
        switch (end)
        {
            case "a defeat":
                FinishWave(isWon: false);
                break;
            case "giving up in front of the first wave":
                // While the screen fades, giving up has no effect. At wave 1 the scene is set,
                // which is the earliest moment the tests can recognise.
                WaitUntil(() => State.Wave == 1, seconds: 5f);
                GameManager.Instance.GiveUp();
                break;
            case "giving up between two waves":
                // FinishWave returns as soon as the win is logged, while the enemy of the second
                // wave may still be on its way.
                FinishWave(isWon: true);
                GameManager.Instance.GiveUp();
                break;
            default:
                throw new NotSupportedException($"Add a case for {end}.");
        }
    }

    static void KillAll(eUnitTeam team)
    {
        // ToList makes a copy first, so that units can leave the list of the game while they die.
        foreach (Unit unit in UnitManager.Instance.GetUnitList().Where(unit => unit.team == team).ToList())
            unit.DieAtOnce();
    }

    static void WaitForGuide(float seconds) => WaitUntil(() =>
    {
        // Repeated at each check, because windows can open during the wait and would stand in the
        // way of the guide.
        CloseWindows();
        return GuideManager.Instance.IsShown();
    }, seconds);

    /// <summary>Starts a match against a player with the same heroes.</summary>
    static Headless StartMatch(int bestStage)
    {
        Headless game = StartGame();
        DataManager data = DataManager.Instance;
        // Set before the match starts, so that its badges can take it into account. The opponent
        // uses the same user data and so has the same best stage.
        data.userData.SetHighestStageEver(eStageMode.Forest, bestStage);
        data.otherUserData = data.userData;
        GameManager.Instance.StartPracticeMatch();
        WaitUntil(IsFighting, seconds: 5f);
        return game;
    }

    /// <summary>Starts a battle for the second island, in which all heroes of the party take part.</summary>
    static void StartBattleForIsland(string opponent)
    {
        DataManager.Instance.otherUserData = DataManager.Instance.userData;
        // Each hero takes the position from allPosition, so that the whole party is placed for the
        // island.
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetHeroList())
            hero.islandPosition = hero.allPosition;
        // Each text other than "monsters" leads to the battle against a player.
        if (opponent == "monsters")
            GameManager.Instance.StartIslandBattleVsMonsters(level: 2, usedPurchasedTicket: false);
        else
            GameManager.Instance.StartIslandBattleVsPlayer(islandLevel: 2, 1, 1, usedPurchasedTicket: false);
        // Callers give up or read the name right away, so this waits until the battle runs and
        // units are on the field.
        WaitUntil(() => GameManager.Instance.IsBattleModeRunning && UnitManager.Instance.GetUnitList().Count > 0, seconds: 5f);
    }
}
