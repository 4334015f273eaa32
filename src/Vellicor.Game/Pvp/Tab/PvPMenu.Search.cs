using System.Collections;

namespace Vellicor.Game;

/// <summary>This part of the class searches for an opponent. Only one search can run at a time.</summary>
public sealed partial class PvPMenu
{
    /// <summary>The kind of match for which an opponent is searched, or was searched last.</summary>
    ePvPType searchedType;

    bool isSearching;

    /// <summary>Whether the player can search for an opponent in this kind of match now.</summary>
    public bool CanSearch(ePvPType pvpType)
    {
        bool isBusy = isSearching || GameManager.Instance.GetCurrentGameType() != eGameType.Stage;
        if (isBusy || !Bracket.Get(pvpType).Contains(HighestStage))
            return false;
        bool isAlwaysOpen = pvpType is ePvPType.Normal or ePvPType.Season;
        return isAlwaysOpen || Seasons.IsSeasonRunning(pvpType);
    }

    /// <summary>Searches for an opponent, or tells the player what is missing for that.</summary>
    public void Search(ePvPType pvpType)
    {
        int minStage = Bracket.Get(pvpType).MinStage;
        if (HighestStage < minStage)
        {
            SoundManager.PlayButtonClick();
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", minStage.ToNumberFormat());
            return;
        }
        if (!CanSearch(pvpType))
            return;
        SoundManager.PlayButtonClick();
        if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else if (!DataManager.Instance.userData.HasSetNickname())
            WindowManager.Instance.Show(this, eWindowType.SettingUserInfo);
        else if (!DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, GameManager.MatchPrice))
            WindowManager.Instance.Show(this, eWindowType.NotEnoughAssetConfirm, eAssetType.PvPTicket, GameManager.MatchPrice, showPlusIcon: true);
        else
            StartRoutine(coSearch(pvpType));
    }

    /// <summary>
    /// Called when a window has closed that was opened here. If the player has chosen his nickname in it, tells him that he can fight other players now.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.SettingUserInfo && result == eWindowResult.Confirm)
            Toast.Show("PvP 참여가 가능합니다.");
    }

    protected override void OnDeactivate() => SetSearching(false);

    static string CreateSearchRequest(ePvPType pvpType) =>
        new RequestSearchPvPClass { userID = DataManager.GetUserID(), pvpType = pvpType }.ToJson();

    /// <summary>Saves the game and then asks the server for an opponent, because the server decides by the last save whom the player may fight.</summary>
    IEnumerator coSearch(ePvPType pvpType)
    {
        bool mustRepeatLastSearch = WasLastAnswerLost();
        if (!mustRepeatLastSearch)
            searchedType = pvpType;

        SetSearching(true);
        var save = new SaveBeforeRequest();
        yield return save.coSave();
        if (save.Succeeded)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SearchPvP, CreateSearchRequest(searchedType));
        else
            SetSearching(false);
    }

    /// <summary>
    /// Whether the answer to the last search didn't arrive. The server may have opened a match, which the player would lose without playing it. So the same
    /// search must be repeated, and the server answers with that match.
    /// </summary>
    bool WasLastAnswerLost()
    {
        string lastRequest = CreateSearchRequest(searchedType);
        return WWWManager.Instance.WasAnswerLost(eServerAPIType.SearchPvP, lastRequest);
    }

    /// <summary>Starts the match that the server has found, or tells the player why no opponent was found.</summary>
    /// <param name="wasRefused">Whether the server has answered that there is no opponent.</param>
    void EndSearch(SearchPvPResultClass? match, bool wasRefused)
    {
        if (!isSearching)
            return;
        SetSearching(false);
        if (match?.opponent is not null)
            GameManager.Instance.StartPvP(searchedType, match);
        else if (wasRefused)
            WindowManager.Instance.Show(this, eWindowType.SimpleOK, Locale.Text("내 점수가 너무 높거나 낮아 적당한 PvP 상대를 찾지 못했습니다."));
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    void SetSearching(bool isSearching)
    {
        if (this.isSearching == isSearching)
            return;
        this.isSearching = isSearching;
        LoadingManager.Instance.SetShowIndicator(isSearching, this);
        UpdateRows();
    }
}
