using System.Numerics;

namespace Vellicor.Game.Tests;

/// <summary>The story that new players see before the first stage. It has texts and two battles.</summary>
public class PrologueTests
{
    [Theory]
    [InlineData(eSupportLanguage.Korean, 9)]
    [InlineData(eSupportLanguage.German, 9)]
    [InlineData(eSupportLanguage.English, 22)]
    [InlineData(eSupportLanguage.Japanese, 22)]
    public void Texts_appear_at_reading_speed(eSupportLanguage language, float lettersPerSecond)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, entry => entry.ID == language));
        Prologue.Instance.StartDialogue(1);
        game.StepUntil(Prologue.Instance.IsShown, seconds: 1f);
        float writingTime = Locale.Text("이제 마지막인 건가..").Length / lettersPerSecond;
        TypewriterEffect text = Prologue.Instance.Object.GetComponentsInChildren<TypewriterEffect>().Single();
        game.Step(writingTime - 0.1f);
        Assert.False(text.IsFinished);
        game.Step(0.2f);
        Assert.True(text.IsFinished);
    }

    [Fact]
    public void Two_quick_clicks_lead_to_the_next_text()
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        Prologue.Instance.StartDialogue(1);
        for (int line = 0; line < 2; line++)
        {
            game.StepUntil(Prologue.Instance.IsShown, seconds: 1f);
            for (int click = 0; click < 2; click++)
            {
                game.World.Pointer.Press(new Vector2(360f, 640f));
                game.World.Pointer.Release();
                game.Step(0.05f);
            }
            Assert.False(Prologue.Instance.IsShown());
        }
    }

    /// <summary>
    /// The two battles lead to the first stage, no matter whether the heroes win them. Until then, the player sees nothing of the main screen, and reads the
    /// story.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_prologue_leads_to_the_ladder(bool areHeroesKilled)
    {
        using Headless game = Headless.NewGame(seed: 7);
        game.StepUntil(StartManager.Instance.CanGoBackToMainServers, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        game.StepUntil(() => DataManager.Instance.userData is { loadingState: eLoadingDataResult.Done }, seconds: 20f);
        UserData player = DataManager.Instance.userData;
        player.IsPrologueWanted = true;
        GameManager manager = GameManager.Instance;
        List<eUnitID> seenEnemies = [];
        var spokenTexts = new HashSet<string>();
        var stagesWithBothSides = new List<int>();
        TypewriterEffect speech = Prologue.Instance.Object.GetComponentsInChildren<TypewriterEffect>().Single();
        game.StepUntil(() =>
        {
            if (Prologue.Instance.IsShown())
            {
                Assert.False(IsMainScreenVisible());
                if (speech.IsFinished)
                    spokenTexts.Add(speech.Object.GetRequiredComponent<Label>().Text);
                Prologue.Instance.OnClick_Dialog();
            }
            bool haveBothSidesUnits = UnitManager.Instance.GetAllyList().Count > 0 && UnitManager.Instance.GetEnemyList().Count > 0;
            if (haveBothSidesUnits && !stagesWithBothSides.Contains(manager.GetCurrentStage()))
                stagesWithBothSides.Add(manager.GetCurrentStage());
            foreach (Unit enemy in UnitManager.Instance.GetEnemyList())
            {
                if (!seenEnemies.Contains(enemy.unitID))
                    seenEnemies.Add(enemy.unitID);
            }
            if (areHeroesKilled && !manager.IsPause())
                UnitManager.Instance.GetAllyList().ForEach(hero => hero.Die(paysReward: false));
            return GameManager.HasFirstBattleBegun;
        }, seconds: 200f);

        Assert.Equal(5, spokenTexts.Count);
        Assert.Equal([28_000, 448_000], stagesWithBothSides);
        Assert.Equal(10, seenEnemies.Count);
        Assert.Equal(eUnitID.Darkwizard, seenEnemies[^1]);
        Assert.Equal(1, manager.GetCurrentStage());
        Assert.Equal(1, player.GetHighestStageEver(eStageMode.Forest));
        Assert.Equal("STAGE 1", UIManager.Instance.StageLabel.Text);
        Assert.True(player.userSaveData.showPrologue);
        Assert.Equal("bg1", manager.bgCurrent);
        Assert.True(IsMainScreenVisible());
        game.PlayUntil(() => manager.GetCurrentStage() == 2, seconds: 100f);

        static bool IsMainScreenVisible() => CanvasLayer.Get(eCanvasLayer.Main).DrawOrder > CanvasLayer.Get(eCanvasLayer.Battlefield).DrawOrder;
    }
}
