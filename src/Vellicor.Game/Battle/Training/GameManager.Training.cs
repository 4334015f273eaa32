using System.Collections;

namespace Vellicor.Game;

/// <summary>Dummies on which the player tries the party, for any length of time.</summary>
public sealed partial class GameManager
{
    TrainingInfo trainingInfo = new();
    TrainingPositionInfo positionInfo = new();

    public TrainingPositionInfo GetTrainingPositionInfo() => positionInfo;

    public void StartTraining(TrainingInfo trainingInfo, TrainingPositionInfo positionInfo)
    {
        (this.trainingInfo, this.positionInfo) = (trainingInfo, positionInfo);
        BeginMode(eGameType.Training);
    }

    /// <summary>There is nothing to win or lose: it ends when the player leaves, and without a result.</summary>
    [BattleMode(eGameType.Training)]
    static BattleMode TrainingMode() => new(Instance.coStartTraining, End: _ => { })
    {
        Menu = eMainManu.PvP,
        GiveUp = Instance.FinishTraining,
    };

    public void FinishTraining()
    {
        EndMode();
        LeaveMode();
    }

    IEnumerator coStartTraining() => coEnterMode(
        setScene: () => SetModeScene(Locale.Text("TRAINING"), "pvpbg1", eBGTheme.Forest1),
        createTeams: () =>
        {
            UnitManager.Instance.CreateHero(eUnitTeam.Ally);
            UnitManager.Instance.CreateTrainingEnemy();
        },
        begin: () => { });
}
