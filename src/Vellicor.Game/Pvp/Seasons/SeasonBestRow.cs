namespace Vellicor.Game;

/// <summary>A row above the matches that shows who is first in the current season. It only appears after the last beginner's mission.</summary>
public sealed class SeasonBestRow : Component, iWWWResult, iWindowListener
{
    Sprite portrait = null!;    // assigned by Build
    Label nicknameLabel = null!;
    SeasonBestUserClass? bestUser;

    internal static SeasonBestRow Build(SceneObject list)
    {
        ListRow row = Kit.ClickableRow(list, PvPUI.TabArea.Width, PvPRow.Height);
        row.IsChosen = true;
        SeasonBestRow bestRow = row.Object.AddComponent<SeasonBestRow>();
        row.Clicked = bestRow.OnClick_Profile;
        bestRow.portrait = row.AddPortrait("");
        row.AddLine(Locale.Text("시즌 PvP 1위"));
        bestRow.nicknameLabel = row.AddTitle();
        bestRow.nicknameLabel.Style = Theme.RowTitle with { Size = 26f };
        bestRow.nicknameLabel.HasMarkup = false;
        row.Object.SetActive(false);
        return bestRow;
    }

    public int GetBestUserNo() => bestUser?.userNo ?? 0;

    public void Show()
    {
        Object.SetActive(ShouldBeShown());
        if (MissionManager.Instance.AreAllMissionsDone())
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestSeasonBestUser);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK || data is not SeasonBestUserClass answer)
            return;
        bestUser = answer;
        nicknameLabel.Text = answer.nickname ?? "";
        portrait.SpriteName = Util.GetPortrait(answer.portrait);
        Object.SetActive(ShouldBeShown());
        Object.GetComponentInParents<ListPanel>()?.Reposition();
    }

    /// <summary>
    /// Whether the row is visible. It leads to the best player's profile, where the player can show him respect once a day. An option hides the row on days on
    /// which this is done.
    /// </summary>
    bool ShouldBeShown()
    {
        if (GetBestUserNo() <= 0)
            return false;
        bool isAlwaysShown = GameOption.GetOptionValue(eOptionType.SeasonBestUserDisplay) == 0;
        return isAlwaysShown || DataManager.Instance.userData.userSaveData.CanRespect();
    }

    void OnClick_Profile()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.PlayerProfile, GetBestUserNo());
    }
}
