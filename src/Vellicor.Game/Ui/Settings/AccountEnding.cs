namespace Vellicor.Game;

/// <summary>
/// A request after which this account isn't played here any more. From the question on nothing is saved, or the record would end up where
/// it doesn't belong. The player has to start again.
/// </summary>
sealed class AccountEnding : iWWWResult
{
    readonly Func<SystemNotice> done;

    AccountEnding(Func<SystemNotice> done) => this.done = done;

    /// <param name="done">Once the server has agreed. Gives what the player reads then.</param>
    public static void Request(eServerAPIType mode, string? data, Func<SystemNotice> done)
    {
        var farewell = new AccountEnding(done);
        LoadingManager.Instance.SetShowIndicator(true, farewell);
        DataManager.Instance.userData.initLoadUserDataResult = eLoadingDataResult.Loading;
        WWWManager.Instance.CallServerAPI(farewell, mode, data);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (result == eServerResult.OK)
        {
            SystemPopupManager.Instance.ShowPopup(done());
            return;
        }
        DataManager.Instance.userData.initLoadUserDataResult = eLoadingDataResult.Done;
        DataManager.Instance.SaveNow();    // the answer may have got lost: so the server hears that the account is still played
        Toast.Show(eToastMessage.OccurError);
    }
}
