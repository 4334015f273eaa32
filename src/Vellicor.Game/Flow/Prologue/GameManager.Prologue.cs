using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// Two battles before the first stage: against a wave, then against a dark wizard. However they end, the ladder follows.
/// </summary>
public sealed partial class GameManager
{
    const int LastWords = 3;

    /// <summary>1: the wave; 2: the wizard; 3: the last words.</summary>
    int prolougeStep = 1;

    public int GetProlougeStep() => prolougeStep;

    internal static bool IsInPrologue()
    {
        UserData player = DataManager.Instance.userData;
        return !player.IsFinishedShowPrologue();
    }

    public void StartPrologue(float delay) => Run(coStartPrologue(delay));

    /// <summary>The wizard has fallen, or the party.</summary>
    public void FinishProlouge()
    {
        if (prolougeStep == LastWords)
            return;
        prolougeStep = LastWords;
        SetPause(pause: true, force: false);
        Run(coFinishProlouge());
    }

    IEnumerator coStartPrologue(float delay)
    {
        inited = true;
        SetPause(pause: true, force: false);
        Prologue.Instance.Show(true);
        yield return Wait.Seconds(delay);
        // Multiples of 500: on such stages enemies hit harder the longer a battle lasts, so that it ends.
        SetCurrentStage(prolougeStep * 420_000 - 392_000);
        SetBGSprite("dungeonbg3");
        Prologue.Instance.ShowStep(prolougeStep);
        StartStage(createAllUnit: prolougeStep == 1);
    }

    void FinishPrologueBattle()
    {
        if (prolougeStep != 1)
        {
            FinishProlouge();
            return;
        }
        prolougeStep = 2;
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
