using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The prologue: two battles before the first stage, against a wave of monsters and then against a dark wizard. The ladder follows however they end.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>The parts of the prologue.</summary>
    const int Wave = 1, Wizard = 2, FinalDialogue = 3;

    /// <summary>
    /// The stages that decide about the enemies' strength. On multiples of 500, the enemies' damage grows with time, so that the battle comes to an end.
    /// </summary>
    const int StageOfWave = 28_000, StageOfWizard = 448_000;

    int prolougeStep = Wave;

    public int GetProlougeStep() => prolougeStep;

    internal static bool IsInPrologue() => !DataManager.Instance.userData.IsFinishedShowPrologue();

    public void StartPrologue(float delay) => StartRoutine(coStartPrologue(delay));

    /// <summary>Called when the wizard or the party is defeated.</summary>
    public void FinishProlouge()
    {
        if (prolougeStep == FinalDialogue)
            return;
        prolougeStep = FinalDialogue;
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
        yield return null;    // lets the present step of the battle end
        Prologue.Instance.ShowStep(FinalDialogue);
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
