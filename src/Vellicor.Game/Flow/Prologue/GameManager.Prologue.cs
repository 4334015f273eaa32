using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The prologue: two battles before the first stage, against a wave of monsters and then against a dark wizard. The stage ladder starts afterwards, even if the
/// party has lost.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>The values of <see cref="prologueStep"/>: the battle against the wave, the battle against the wizard, and the dialogue after it.</summary>
    const int WaveBattle = 1, WizardBattle = 2, FinalDialogue = 3;

    /// <summary>
    /// The stages whose enemies fight in the prologue. Both are multiples of 500, because the enemies' damage grows with time in such stages, so that the
    /// battle comes to an end.
    /// </summary>
    const int StageOfWave = 28_000, StageOfWizard = 448_000;

    int prologueStep = WaveBattle;

    public int GetPrologueStep() => prologueStep;

    internal static bool IsInPrologue() => DataManager.Instance.userData.IsPrologueWanted;

    public void StartPrologue(float delay) => StartRoutine(coStartPrologue(delay));

    /// <summary>Called when the wizard or the party is defeated.</summary>
    public void FinishPrologue()
    {
        if (prologueStep == FinalDialogue)
            return;
        prologueStep = FinalDialogue;
        SetPause(pause: true);
        StartRoutine(coFinishPrologue());
    }

    IEnumerator coStartPrologue(float delay)
    {
        LetGameBegin();
        PauseUntilBattleIsSetUp();    // StartStage ends the pause when all units have taken their positions.
        Prologue.Instance.Show(show: true);
        yield return Wait.Seconds(delay);
        bool isFirstBattle = prologueStep == WaveBattle;
        SetCurrentStage(isFirstBattle ? StageOfWave : StageOfWizard);
        ShowBackground("dungeonbg3");
        Prologue.Instance.StartDialogue(part: prologueStep);
        StartStage(isFirstBattle ? CreateBothSides : CreateNextEnemies);
    }

    void FinishPrologueBattle()
    {
        if (prologueStep == WaveBattle)
        {
            prologueStep = WizardBattle;
            StartPrologue(delay: 1f);
        }
        else
        {
            FinishPrologue();
        }
    }

    IEnumerator coFinishPrologue()
    {
        yield return null;    // lets the present step of the battle end
        Prologue.Instance.StartDialogue(part: FinalDialogue);
        yield return Wait.Until(Prologue.Instance.IsFinished);

        UnitManager.Instance.DestroyAll();
        DataManager.Instance.userData.StorePrologueAsSeen();
        DataManager.Instance.userData.IsPrologueWanted = false;    // ends the request that has started the prologue
        Prologue.Instance.Show(show: false);
        ShowBackground(index: 0);
        HeroUI.Instance.UpdateHeroList();
        StartFirstStage(delay: 1f);
    }
}
