using System.Collections;

namespace Vellicor.Game;

/// <summary>The search for an opponent, one at a time.</summary>
public sealed partial class PvPMenu
{
    ePvPType searched;
    bool isSearching;

    /// <summary>The kind of match is open to the player, and nothing else is being searched or fought.</summary>
    public bool CanSearch(ePvPType pvpType) => !isSearching && GameManager.Instance.GetCurrentGameType() == eGameType.Stage
        && Bracket.Get(pvpType).Contains(Record) && (pvpType is ePvPType.Normal or ePvPType.Season || Seasons.IsRemainTime(pvpType));

    public void Search(ePvPType pvpType)
    {
        int least = Bracket.Get(pvpType).Least;
        if (Record < least)
        {
            SoundManager.PlayButtonClick();
            Toast.Show("{0} 스테이지를 클리어해야 합니다.", least.ToNumberFormat());
            return;
        }
        if (!CanSearch(pvpType))
            return;
        SoundManager.PlayButtonClick();
        if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else if (!DataManager.Instance.userData.IsSettingNickname())
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SettingUserInfo);
        else if (!DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, GameManager.MatchPrice))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.NotEnoughAssetConfirm, eAssetType.PvPTicket, GameManager.MatchPrice, showPlusIcon: true);
        else
            StartRoutine(coSearch(pvpType));
    }

    /// <summary>The nickname is set.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.SettingUserInfo && result == eMessageBoxResult.Confirm)
            Toast.Show("PvP 참여가 가능합니다.");
    }

    protected override void OnDeactivate() => SetSearching(false);

    static string RequestFor(ePvPType pvpType) => new RequestSearchPvPClass { userID = DataManager.GetUserID(), pvpType = pvpType }.ToJson();

    /// <summary>
    /// The server looks at the last save to see whom the player may fight. An opponent who may wait already, because the answer was lost, comes first:
    /// else that match would count as lost. The screen is locked meanwhile, so a server that is away is noticed before the save has waited for it.
    /// </summary>
    IEnumerator coSearch(ePvPType pvpType)
    {
        if (!WWWManager.Instance.IsUncertain(eServerAPIType.SearchPvP, RequestFor(searched)))
            searched = pvpType;
        SetSearching(true);
        var connection = new ConnectionCheck();
        yield return connection.coRequest();
        if (!connection.Succeeded)
        {
            SetSearching(false);
            yield break;
        }
        DataManager data = DataManager.Instance;
        data.SaveNow();
        yield return Wait.Until(data.userData.IsFinishedSave);
        if (data.savedDataResult == eServerResult.OK)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SearchPvP, RequestFor(searched));
        else
            SetSearching(false);    // the save has said why
    }

    void EndSearch(SearchPvPResultClass? match, bool wasRefused)
    {
        if (!isSearching)
            return;
        SetSearching(false);
        if (match?.opponent is not null)
            GameManager.Instance.StartPvP(searched, match);
        else if (wasRefused)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Locale.Text("내 점수가 너무 높거나 낮아 적당한 PvP 상대를 찾지 못했습니다."));
        else
            Toast.Show(eToastMessage.NeedToConnect);
    }

    void SetSearching(bool isSearching)
    {
        if (this.isSearching == isSearching)
            return;
        this.isSearching = isSearching;
        LoadingManager.Instance.SetShowIndicator(isSearching, this);
        UpdateItem();
    }
}
