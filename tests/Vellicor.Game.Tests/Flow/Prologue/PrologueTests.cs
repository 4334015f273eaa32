using System.Numerics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class PrologueTests
{
    [Theory]
    [InlineData(eSupportLanguage.Korean, 9)]
    [InlineData(eSupportLanguage.German, 9)]
    [InlineData(eSupportLanguage.English, 22)]
    [InlineData(eSupportLanguage.Japanese, 22)]
    public void Words_are_written_as_fast_as_they_are_read(eSupportLanguage language, float lettersPerSecond)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));
        Prologue.Instance.ShowStep(1);
        play.StepUntil(Prologue.Instance.IsShow, seconds: 1f);
        float time = Locale.Text("이제 마지막인건가..").Length / lettersPerSecond;
        TypewriterEffect words = Prologue.Instance.Object.GetComponentsInChildren<TypewriterEffect>().Single();
        play.Step(time - 0.1f);
        Assert.False(words.IsFinished);
        play.Step(0.2f);
        Assert.True(words.IsFinished);
    }

    [Fact]
    public void Two_quick_touches_lead_to_the_next_words()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        Prologue.Instance.ShowStep(1);
        for (int line = 0; line < 2; line++)
        {
            play.StepUntil(Prologue.Instance.IsShow, seconds: 1f);
            for (int touch = 0; touch < 2; touch++)
            {
                play.World.Pointer.Press(new Vector2(360f, 640f));
                play.World.Pointer.Release();
                play.Step(0.05f);
            }
            Assert.False(Prologue.Instance.IsShow());
        }
    }

    /// <summary>Two battles lead to the first stage, won or lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_prologue_leads_to_the_ladder(bool heroesFall)
    {
        using Headless play = Headless.NewGame(seed: 7);
        play.StepUntil(StartManager.Instance.CheckBackToMainServer, seconds: 20f);
        StartManager.Instance.OnClick_TouchToStart();
        play.StepUntil(() => DataManager.Instance.userData is { initLoadUserDataResult: eLoadingDataResult.Done }, seconds: 20f);
        UserData player = DataManager.Instance.userData;
        player.IsPrologueWanted = true;
        GameManager game = GameManager.Instance;
        List<eUnitID> seen = [];
        play.StepUntil(() =>
        {
            if (Prologue.Instance.IsShow())
                Prologue.Instance.OnClick_Dialog();
            foreach (Unit enemy in UnitManager.Instance.GetEnemyList())
                if (!seen.Contains(enemy.unitID))
                    seen.Add(enemy.unitID);
            if (heroesFall && !game.IsPause())
                UnitManager.Instance.GetAllyList().ForEach(hero => hero.ProcessDie(doReward: false));
            return GameManager.allInited;
        }, seconds: 200f);

        Assert.Equal(10, seen.Count);
        Assert.Equal(eUnitID.Darkwizard, seen[^1]);
        Assert.Equal(1, game.GetCurrentStage());
        Assert.Equal(1, player.GetClearedRealMaxStageLevel(eStageMode.Forest));
        Assert.Equal("STAGE 1", UIManager.Instance.stage.Text);
        Assert.True(player.userSaveData.showPrologue);
        Assert.True(CanvasLayer.Get(eCanvasLayer.Main).DrawOrder > CanvasLayer.Get(eCanvasLayer.Battlefield).DrawOrder);
        play.PlayUntil(() => game.GetCurrentStage() == 2, seconds: 100f);
    }
}
