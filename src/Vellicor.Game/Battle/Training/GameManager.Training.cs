using System.Collections;

namespace Vellicor.Game;

/// <summary>This part of the class runs the training, in which the player's party fights against dummies for as long as the player likes.</summary>
public sealed partial class GameManager
{
    TrainingInfo trainingInfo = new();
    TrainingPositionInfo trainingPositionInfo = new();

    public TrainingPositionInfo GetTrainingPositionInfo() => trainingPositionInfo;

    public void StartTraining(TrainingInfo trainingInfo, TrainingPositionInfo positionInfo)
    {
        this.trainingInfo = trainingInfo;
        trainingPositionInfo = positionInfo;
        EnterBattle(eGameType.Training);
    }

    /// <summary>Describes the training as a kind of battle. It ends only when the player leaves, and it has no result.</summary>
    [BattleMode(eGameType.Training)]
    static BattleMode TrainingMode() => new(Instance.coStartTraining, End: IgnoreResultAsDummiesNeverDie)
    {
        Menu = eMainMenu.PvP,
        OnGiveUp = Instance.FinishTraining,
    };

    static void IgnoreResultAsDummiesNeverDie(eBattleResult result) { }

    public void FinishTraining()
    {
        StopBattleAndClearField();
        ReturnToLadder();
    }

    IEnumerator coStartTraining() => coPrepareBattle(
        setScene: () => SetModeScene(Locale.Text("TRAINING"), "pvpbg1", eBGTheme.Forest1),
        createTeams: () =>
        {
            UnitManager.Instance.CreateHeroes(eUnitTeam.Ally);
            UnitManager.Instance.CreateTrainingDummies();
        },
        begin: () => { });
}
