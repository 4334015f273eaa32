namespace Vellicor.Game;

public sealed partial class GameManager
{
    const int ManyDefeats = 5;

    /// <summary>Since so many stages are cleared.</summary>
    (int Cleared, int Defeats) standstill;

    /// <summary>The party has fallen before the same stage again and again.</summary>
    public bool IsStuck => standstill.Defeats >= ManyDefeats && standstill.Cleared == Cleared;

    int Cleared => DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode);

    void CountDefeat() => standstill = (Cleared, standstill.Cleared == Cleared ? standstill.Defeats + 1 : 1);
}
