/*
 * Plays the prologue in a headless game and checks its texts, its two battles and the handover to
 * stage 1. Tests of a single text open the dialogue directly through BeginTalk, while tests of the
 * whole course reach it through StartWithPrologue and then let PlayPrologue drive it frame by
 * frame. PlayPrologue takes a callback, with which a test gathers what it sees on the way and
 * judges it afterwards. State is read from the singletons of the running game, so a game has to be
 * started first.
 */
using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>Before the first stage, the party fights two battles and loses against a dark wizard. In between, both sides talk.</summary>
public class PrologueTests
{
    const string FirstText = "이제 마지막인 건가..";

    /// <summary>
    /// Looks the effect up anew at each access. Single throws unless exactly one text effect is
    /// found below the prologue.
    /// </summary>
    static TypewriterEffect Speech => Prologue.Instance.Object.GetComponentsInChildren<TypewriterEffect>().Single();

    /// <summary>
    /// Visibility is judged by the drawing order alone: the main screen counts as hidden when it
    /// lies behind the battlefield or has the same order.
    /// </summary>
    static bool IsMainScreenVisible => CanvasLayer.Get(eCanvasLayer.Main).DrawOrder > CanvasLayer.Get(eCanvasLayer.Battlefield).DrawOrder;

    /// <summary>A letter of Korean stands for a whole syllable, so it may take longer.</summary>
    [Theory]
    //          language                   letters per second
    [InlineData(eSupportLanguage.Korean,   9)]
    [InlineData(eSupportLanguage.German,   9)]
    [InlineData(eSupportLanguage.English,  22)]
    [InlineData(eSupportLanguage.Japanese, 22)]
    public void The_texts_of_the_prologue_are_written_letter_by_letter_as_fast_as_one_reads(eSupportLanguage language, float lettersPerSecond)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        // The option counts languages from 1, so the first entry of Language.All has the value 1.
        // It is set before the text is looked up, because the length of the translation determines
        // the expected time.
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, entry => entry.ID == language));
        // A text of 18 letters at 9 letters per second takes 2 seconds, so it must be unfinished
        // after 1.9 and finished after 2.1.
        float secondsForText = Locale.Text(FirstText).Length / lettersPerSecond;

        BeginTalk();
        Wait(secondsForText - 0.1f);
        // Speech shows the current state, so the result has to be kept before time goes on.
        bool isFinishedEarlier = Speech.IsFinished;
        Wait(seconds: 0.2f);

        Assert.False(isFinishedEarlier);
        Assert.True(Speech.IsFinished);
    }

    [Fact]
    public void The_first_touch_completes_a_text_of_the_prologue_and_the_second_one_leads_on()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        BeginTalk();

        TouchScreen();
        bool isFirstTextComplete = Speech.IsFinished && Prologue.Instance.IsShown();
        TouchScreen();
        bool isFirstTextGone = !Prologue.Instance.IsShown();
        // The prologue is hidden for a moment between two texts, so the next one has to be
        // awaited.
        WaitUntil(Prologue.Instance.IsShown, seconds: 1f);

        Assert.True(isFirstTextComplete);
        Assert.True(isFirstTextGone);
        Assert.False(Speech.IsFinished);    // The next text begins.
    }

    [Theory]
    [InlineData("wins")]
    [InlineData("falls at once")]
    public void Whether_the_party_wins_or_falls_the_prologue_leads_to_the_first_stage(string party)
    {
        using Headless game = StartWithPrologue();

        PlayPrologue(doHeroesFall: party == "falls at once");

        Assert.Equal("STAGE 1", UIManager.Instance.StageLabel.Text);
        Assert.Equal(1, DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest));
        Assert.Equal("bg1", GameManager.Instance.bgCurrent);    // the background of the first stages
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() == 2, seconds: 100f);
    }

    [Fact]
    public void The_game_remembers_that_the_player_has_seen_the_prologue()
    {
        using Headless game = StartWithPrologue();

        PlayPrologue();

        Assert.True(DataManager.Instance.userData.userSaveData.showPrologue);
    }

    [Fact]
    public void The_main_screen_is_hidden_until_the_prologue_is_over()
    {
        using Headless game = StartWithPrologue();
        bool wasMainScreenVisible = false;

        // A single frame with both the dialogue and the main screen visible is enough to make this
        // true for good.
        PlayPrologue(atEachFrame: () => wasMainScreenVisible |= Prologue.Instance.IsShown() && IsMainScreenVisible);

        Assert.False(wasMainScreenVisible);
        Assert.True(IsMainScreenVisible);
    }

    [Fact]
    public void In_the_prologue_the_party_fights_against_a_wave_of_monsters_and_then_against_the_dark_wizard()
    {
        using Headless game = StartWithPrologue();
        var seenEnemies = new HashSet<(int Battle, eUnitID Enemy)>();

        PlayPrologue(atEachFrame: () =>
        {
            // Frames without allies are skipped, so an enemy only counts while a party is there to
            // face it. The prologue's step serves as the number of the battle.
            if (UnitManager.Instance.GetAllyList().Count > 0)
                seenEnemies.UnionWith(UnitManager.Instance.GetEnemyList().Select(enemy => (GameManager.Instance.GetPrologueStep(), enemy.unitID)));
        });

        IEnumerable<eUnitID> firstWave = seenEnemies.Where(seen => seen.Battle == 1).Select(seen => seen.Enemy);
        // Without this check, the next one would also pass if no enemy had been seen in the first
        // battle.
        Assert.NotEmpty(firstWave);
        Assert.DoesNotContain(eUnitID.Darkwizard, firstWave);
        Assert.Contains((2, eUnitID.Darkwizard), seenEnemies);
    }

    [Fact]
    public void The_player_can_read_all_texts_of_the_prologue()
    {
        const int numberOfTexts = 5;
        using Headless game = StartWithPrologue();
        var texts = new HashSet<string>();

        PlayPrologue(atEachFrame: () =>
        {
            // A text is taken only once it is complete. The set keeps it once, however many frames
            // show it.
            if (Prologue.Instance.IsShown() && Speech.IsFinished)
                texts.Add(Speech.Object.GetRequiredComponent<Label>().Text);
        });

        Assert.Equal(numberOfTexts, texts.Count);
    }

    /// <summary>Waits until the first text of the prologue begins to appear.</summary>
    static void BeginTalk()
    {
        Prologue.Instance.StartDialogue(part: 1);
        WaitUntil(Prologue.Instance.IsShown, seconds: 1f);
    }

    /// <summary>Touches the middle of the screen, as quickly as in a double click.</summary>
    static void TouchScreen() => TouchAtOnce(new Vector2(360f, 640f));

    /// <summary>Starts the game up to the prologue, which new players of the built-in server don't see.</summary>
    static Headless StartWithPrologue()
    {
        Headless game = Headless.NewGame(seed: 7);
        WaitUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        // The pattern doesn't match while userData is null, so this also waits for the object
        // itself. Only then can the wish for the prologue be stored in it.
        WaitUntil(() => DataManager.Instance.userData is { loadingState: eLoadingDataResult.Done }, seconds: 20f);
        DataManager.Instance.userData.IsPrologueWanted = true;
        return game;
    }

    /// <summary>Plays both battles and touches all texts away, until the first stage begins.</summary>
    static void PlayPrologue(bool doHeroesFall = false, Action? atEachFrame = null) => WaitUntil(() =>
    {
        // Comes before the touch, so that the callback still sees a finished text. One touch
        // completes a text, the next frame reports it, and the touch after that leads on.
        atEachFrame?.Invoke();
        if (Prologue.Instance.IsShown())
            Prologue.Instance.OnClick_Dialog();
        // Without this, the heroes fight normally. With it, they die in each frame in which the
        // game isn't paused, so both battles are lost.
        if (doHeroesFall && !GameManager.Instance.IsPause())
            UnitManager.Instance.GetAllyList().ForEach(hero => hero.Die(paysReward: false));
        return GameManager.HasFirstBattleBegun;
    }, seconds: 200f);
}
