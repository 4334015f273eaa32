using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Two battles before the first stage: against a wave, then against a dark wizard. However they end, the ladder follows.
/// </summary>
public sealed partial class GameManager
{
    const int Wave = 1, Wizard = 2, LastWords = 3;

    /// <summary>How strong the enemies are. On multiples of 500 they hit harder the longer a battle lasts, so that it ends.</summary>
    const int StageOfWave = 28_000, StageOfWizard = 448_000;

    int prolougeStep = Wave;

    public int GetProlougeStep() => prolougeStep;

    internal static bool IsInPrologue() => !DataManager.Instance.userData.IsFinishedShowPrologue();

    public void StartPrologue(float delay) => StartRoutine(coStartPrologue(delay));

    /// <summary>The wizard has fallen, or the party.</summary>
    public void FinishProlouge()
    {
        if (prolougeStep == LastWords)
            return;
        prolougeStep = LastWords;
        SetPause(pause: true);
        StartRoutine(coFinishProlouge());
    }

    IEnumerator coStartPrologue(float delay)
    {
        inited = true;
        SetPause(pause: true);
        Prologue.Instance.Show(true);
        yield return Wait.Seconds(delay);
        SetCurrentStage(prolougeStep == Wave ? StageOfWave : StageOfWizard);
        SetBGSprite("dungeonbg3");
        Prologue.Instance.ShowStep(prolougeStep);
        StartStage(createAllUnit: prolougeStep == Wave);
    }

    void FinishPrologueBattle()
    {
        if (prolougeStep != Wave)
        {
            FinishProlouge();
            return;
        }
        prolougeStep = Wizard;
        StartPrologue(1f);
    }

    IEnumerator coFinishProlouge()
    {
        yield return null;    // the battle's step ends first
        Prologue.Instance.ShowStep(LastWords);
        yield return Wait.Until(Prologue.Instance.IsFinishedProlouge);
        UnitManager.Instance.DestroyAll();
        UserData player = DataManager.Instance.userData;
        player.SetFinishedShowPrologue();
        player.IsPrologueWanted = false;
        Prologue.Instance.Show(false);
        SetBGSprite(0);
        HeroUI.Instance.UpdateHeroList();
        RunStartStage(1f);
    }
}
