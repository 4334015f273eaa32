namespace Vellicor.Game;

// The badges of battles away from the ladder. A headless battle has none.
public sealed partial class GameManager
{
    public void ShowBuffInfo(eBuffInfo info) => SetBuffInfo(info, show: true);
    public void HideBuffInfo(eBuffInfo info) => SetBuffInfo(info, show: false);

    public void HideAllBuffInfo()
    {
        foreach (eBuffInfo info in Enum.GetValues<eBuffInfo>())
            HideBuffInfo(info);
    }

    public void UpdateBuffLabel(eBuffInfo info)
    {
        if (hasScreen)
            BattleHints.Instance.UpdateLabel(info);
    }

    /// <summary>Shows how much weaker the heroes are because others fell.</summary>
    public void UpdateAllyCountDebuffInfo() => ShowBuffInfo(eBuffInfo.AliveAllyCountPenalty);

    void SetBuffInfo(eBuffInfo info, bool show)
    {
        if (hasScreen)
            BattleHints.Instance.Set(info, show);
    }
}
