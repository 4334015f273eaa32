namespace Vellicor.Game;

/// <summary>Updates the badges of <see cref="BattleHints"/>. Does nothing in battles that run without a window.</summary>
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

    /// <summary>Shows by how much the heroes are weakened because some of them have died.</summary>
    public void UpdateAllyCountDebuffInfo() => ShowBuffInfo(eBuffInfo.AliveAllyCountPenalty);

    void SetBuffInfo(eBuffInfo info, bool show)
    {
        if (hasScreen)
            BattleHints.Instance.SetBadge(info, show);
    }
}
