namespace Vellicor.Game;

/// <summary>
/// Sends a request after which the account can't be played on this computer any longer: to delete it, or to replace it by another one.
/// While the request is under way the game isn't saved, because the save could reach the server under the wrong account.
/// After the request the player must restart the game.
/// </summary>
sealed class AccountEnding : iWWWResult
{
    readonly Func<SystemNotice> finishAndGetNotice;

    AccountEnding(Func<SystemNotice> finishAndGetNotice) => this.finishAndGetNotice = finishAndGetNotice;

    /// <param name="finishAndGetNotice">Called when the server has accepted the request. Returns the notice that is shown to the player.</param>
    public static void Request(eServerAPIType apiType, string? data, Func<SystemNotice> finishAndGetNotice)
    {
        var ending = new AccountEnding(finishAndGetNotice);
        LoadingManager.Instance.SetShowIndicator(show: true, ending);
        SavingPause.BeginUntilRestart();
        WWWManager.Instance.CallServerAPI(ending, apiType, data);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(show: false, this);
        if (result == eServerResult.OK)
        {
            SystemNotice notice = finishAndGetNotice();
            SystemPopupManager.Instance.ShowPopup(notice);
            return;
        }

        // The game wasn't saved during the request to delete or replace the account. Now it is saved again, and at once: the server may have accepted the
        // request although its answer was lost, and the save tells it that the account is still played here.
        SavingPause.EndAfterFailure();
        DataManager.Instance.SaveNow();
        Toast.Show(eToastMessage.OccurError);
    }
}
