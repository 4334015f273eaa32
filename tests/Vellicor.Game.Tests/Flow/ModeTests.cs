using System.Collections;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The way into another battle, through its waves and back to the ladder. This file holds all that a kind of battle needs.</summary>
public class ModeTests
{
    const int Waves = 3;

    sealed class Run
    {
        public int Wave { get; set; }
        public List<string> Diary { get; } = [];
    }

    static Run TheRun => World.Current.GetSharedState<Run>();

    [BattleMode(eGameType.InfinityDungeon)]
    static BattleMode ThreeWaves() => new(Start, End)
    {
        Menu = eMainManu.Hero,
        OnLeave = () => TheRun.Diary.Add("leave"),
        OnReturned = () => TheRun.Diary.Add("return"),
    };

    static IEnumerator Start() => GameManager.Instance.coPrepareBattle(
        setScene: () =>
        {
            TheRun.Wave = 1;
            GameManager.Instance.SetModeScene("", "guild_pvp01", eBGTheme.None);
        },
        createTeams: () => UnitManager.Instance.CreateUnit(eUnitTeam.Ally, destroy: false),
        begin: () => GameManager.Instance.StartWave(CreateEnemies));

    static void CreateEnemies() =>
        UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, eUnitID.Dummy, eUnitPosition.E, null, eUnitLevelType.Normal, group: -1);

    static void End(eBattleResult result)
    {
        TheRun.Diary.Add($"{TheRun.Wave} {result}");
        if (result == eBattleResult.Win && TheRun.Wave++ < Waves)
            GameManager.Instance.StartWave(CreateEnemies);
        else
            GameManager.Instance.StopBattle();
    }

    static Headless Enter()
    {
        Headless play = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        play.TouchToStart();
        play.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        Assert.Empty(UnitManager.Instance.GetUnitList());
        return play;
    }

    static void FellAll(eUnitTeam team)
    {
        foreach (Unit unit in UnitManager.Instance.GetUnitList().Where(unit => unit.unitTeam == team).ToList())
            unit.ProcessDieImmediately();
    }

    static bool IsFighting() =>
        !GameManager.Instance.IsFinishedBattle() && UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle();

    [Theory]
    [InlineData(3, "1 Win", "2 Win", "3 Win")]
    [InlineData(1, "1 Win", "2 Lose")]
    public void Waves_follow_one_another_until_a_side_has_lost(int wins, params string[] fights)
    {
        using Headless play = Enter();
        GameManager game = GameManager.Instance;
        for (int fight = 0; fight < fights.Length; fight++)
        {
            play.StepUntil(IsFighting, 5f);
            play.Step(0.5f);
            FellAll(fight < wins ? eUnitTeam.Enemy : eUnitTeam.Ally);
            play.StepUntil(() => TheRun.Diary.Count > fight, 2f);
        }
        Assert.Equal(fights, TheRun.Diary);
        Assert.True(game.IsFinishedBattle());
        GoBack(play);
    }

    /// <summary>Whoever gives up while the first or the next wave is on its way must not meet it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_can_be_left_at_any_moment(bool isFirst)
    {
        using Headless play = Enter();
        play.StepUntil(() => isFirst ? TheRun.Wave == 1 : IsFighting(), 5f);
        FellAll(eUnitTeam.Enemy);
        play.StepUntil(() => isFirst || TheRun.Diary.Count > 0, 2f);
        GameManager.Instance.GiveUp();
        play.Step(5f);
        Assert.True(GameManager.Instance.IsFinishedBattle());
        Assert.Empty(UnitManager.Instance.GetEnemyList());
        GoBack(play);
    }

    /// <summary>While the screen darkens there is nothing yet that could be left, and the back key asks nothing.</summary>
    [Fact]
    public void A_battle_that_is_on_its_way_comes_first()
    {
        using Headless play = Enter();
        play.Step(0.2f);
        GameManager.Instance.GiveUp();
        DeviceManager.Instance.CloseActivePopup();
        Assert.False(MessageBoxManager.Instance.IsActiveMessageBox());
        play.StepUntil(IsFighting, 5f);
        GameManager.Instance.GiveUp();
        Assert.Equal(["1 Lose"], TheRun.Diary);
        GoBack(play);
    }

    /// <summary>Other pages may be opened over a battle. Whoever closes them finds the battle, not the heroes.</summary>
    [Fact]
    public void A_look_at_the_chat_changes_nothing_in_a_battle()
    {
        using Headless play = Enter();
        play.StepUntil(IsFighting, 5f);
        ChatManager.Instance.SetShow(show: true, tabIndex: -1);
        play.Step(1f);
        DeviceManager.Instance.CloseActivePopup();
        play.Step(1f);
        Assert.False(ChatManager.Instance.IsShow() || MessageBoxManager.Instance.IsActiveMessageBox() || HeroUI.Instance.IsShow());
        Assert.True(DPSUI.Instance.IsShow());
        MainMenu.Instance.ShowMenu(eMainManu.Store, reload: false);
        Assert.Equal(eMainManu.Hero, MainMenu.Instance.GetCurrentMenu());

        DeviceManager.Instance.CloseActivePopup();
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Confirm);
        Assert.Equal(["1 Lose"], TheRun.Diary);
        GoBack(play);
        Assert.True(HeroUI.Instance.IsShow());
    }

    static void GoBack(Headless play)
    {
        GameManager game = GameManager.Instance;
        TheRun.Diary.Clear();
        game.ReturnToLadder();
        play.Step(5f);
        Assert.Equal(["leave", "return"], TheRun.Diary);
        Assert.Equal(eGameType.Stage, game.GetCurrentGameType());
        int stage = game.GetCurrentStage();
        play.PlayUntil(() => game.GetCurrentStage() != stage, seconds: 300f);
    }

    [Fact]
    public void The_guide_waits_until_the_player_is_back_and_has_left_the_chat()
    {
        using Headless play = Enter();
        MissionManager.Instance.ShowQuestGuide();
        play.Step(5f);
        Assert.False(GuideManager.Instance.IsShow());
        GameManager.Instance.ReturnToLadder();
        play.StepUntil(() =>
        {
            MessageBoxManager.Instance.CloseAll();
            return GuideManager.Instance.IsShow();
        }, seconds: 8f);
        GuideManager.Instance.SetHide();
        ChatManager.Instance.SetShow(show: true, tabIndex: 0);
        MissionManager.Instance.ShowQuestGuide();
        play.Step(2f);
        Assert.False(GuideManager.Instance.IsShow());
        ChatManager.Instance.OnClick_Close();
        play.Step(2f);
        Assert.True(GuideManager.Instance.IsShow());
    }

    /// <summary>The welcome comes when the party has earned the silver for the first quest. The battle begins before that.</summary>
    [Fact]
    public void A_new_player_who_starts_with_another_battle_is_welcomed_afterwards()
    {
        using Headless play = Enter();
        play.StepUntil(IsFighting, seconds: 5f);
        GameManager.Instance.ReturnToLadder();
        play.StepUntil(() =>
        {
            MessageBoxManager.Instance.CloseAll();
            return GuideManager.Instance.IsShow();
        }, seconds: 60f);
    }

    /// <summary>A match has no room for the switch, so the pause would never end there.</summary>
    [Theory]
    [InlineData(eGameType.InfinityDungeon, true)]
    [InlineData(eGameType.TestMatch, false)]
    public void Whoever_begins_a_fight_goes_on(eGameType gameType, bool hasSwitch)
    {
        using Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        play.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        PauseSwitch pause = World.Current.Root.GetComponentsInChildren<PauseSwitch>().Single();
        pause.OnClick_Item();
        GameManager.Instance.EnterBattle(gameType);
        Assert.False(UIManager.Instance.IsPause());
        Assert.Equal(hasSwitch, pause.Object.IsActive);
    }

    [Fact]
    public void Other_players_deeds_dont_run_across_the_dark_screen()
    {
        using Headless play = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        play.TouchToStart();
        play.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        Toast.Instance.Show(eToastType.EventMessage, new string('m', 200), userNo: 7, waitForHideTime: 0f);
        play.Step(0.5f);
        Assert.True(Toast.Instance.IsShowEvent());
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        play.Step(0.3f);
        Assert.False(Toast.Instance.IsShowEvent());
        play.StepUntil(Toast.Instance.IsShowEvent, 5f);
    }

    /// <summary>The menu lies over the sign, but it is put away for the battle.</summary>
    [Fact]
    public void A_menu_that_was_left_open_doesnt_hide_the_name_of_a_battle()
    {
        using Headless play = Headless.NewGame(seed: 3, typeof(ModeTests).Assembly);
        play.TouchToStart();
        play.PlayUntil(() => !GameManager.Instance.IsPause(), seconds: 5f);
        Panel sign = UIManager.Instance.stage.Object.GetComponentInParents<Panel>()!;
        UIManager.Instance.OnClick_MoreInfo();
        play.Step(1f);
        GameManager.Instance.EnterBattle(eGameType.InfinityDungeon);
        play.StepUntil(IsFighting, 5f);
        Assert.Equal(1f, sign.Alpha);
        GoBack(play);
        Assert.Equal(0f, sign.Alpha);
    }

    /// <summary>Only who has climbed far has more health against other players.</summary>
    [Theory]
    [InlineData(1000, null)]
    [InlineData(1001, "+400%")]
    [InlineData(1554, "+418%")]
    public void A_badge_stands_for_what_changes_something(int record, string? badge)
    {
        using Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        DataManager data = DataManager.Instance;
        data.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, record);
        data.otherUserData = data.userData;
        GameManager.Instance.StartTestMatch();
        play.StepUntil(IsFighting, 5f);
        Assert.Equal(badge, BattleHints.Instance.Object.GetComponentsInChildren<Label>().SingleOrDefault(label => label.Object.IsActive)?.Text);
    }

    /// <summary>Another player's heroes are still seen behind the result.</summary>
    [Theory]
    [InlineData(eGameType.ResourcesIslandVSCom, false)]
    [InlineData(eGameType.ResourcesIslandVsPlayer, true)]
    public void Only_monsters_leave_an_island_at_once(eGameType gameType, bool stay)
    {
        using Headless play = Headless.NewGame(seed: 3);
        play.TouchToStart();
        DataManager.Instance.otherUserData = DataManager.Instance.userData;
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetCharacterList())
            hero.islandPosition = hero.allPosition;
        if (gameType == eGameType.ResourcesIslandVSCom)
            GameManager.Instance.StartResourcesIslandVsCom(level: 2, usedPurchasedTicket: false);
        else
            GameManager.Instance.StartResourcesIslandVsPlayer(islandLevel: 2, 1, 1, usedPurchasedTicket: false);
        play.StepUntil(() => GameManager.Instance.CanGiveUp && UnitManager.Instance.GetUnitList().Count > 0, 5f);
        Assert.Equal("Resource Island 2", UIManager.Instance.stage.Text);
        GameManager.Instance.GiveUp();
        Assert.Equal(stay, UnitManager.Instance.GetUnitList().Count > 0);
    }

    [Fact]
    public void A_booster_ends_also_in_another_battle()
    {
        using Headless play = Enter();
        BuffManager.Instance.AddBuff(eBuffMenuType.Speed, durationSec: 20, is3xSpeed: false);
        float fast = GameManager.Instance.GetGameSpeed();
        play.Step(30f);
        Assert.NotEqual(fast, GameManager.Instance.GetGameSpeed());
    }
}
