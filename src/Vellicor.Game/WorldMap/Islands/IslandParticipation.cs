namespace Vellicor.Game;

/// <summary>
/// Joins the season and leaves it, for both windows. One request does either: a second one, sent before the first was answered, would
/// undo it.
/// </summary>
static class IslandParticipation
{
    /// <param name="joins">False to leave.</param>
    public static void RequestChange<T>(T window, bool joins) where T : Component, iWWWResult
    {
        UserData user = DataManager.Instance.userData;
        if (user.IsParticipantIslandNow() == joins)
        {
            window.CloseContainingWindow(eMessageBoxResult.Close);    // it has come to pass meanwhile
            return;
        }
        if (user.islandData.IsFinishedSeason())
        {
            Toast.Show("시즌이 종료 되었습니다.");    // the server would take it for the next one
            return;
        }
        LoadingManager.Instance.SetShowIndicator(true, window);
        if (WorldMapIsland.Instance.isChangingParticipation)
            return;
        WorldMapIsland.Instance.isChangingParticipation = true;
        WWWManager.Instance.CallServerAPI(window, eServerAPIType.DoIslandParticipant);
    }

    public static void HandleAnswer(Component window, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, window);
        WorldMapIsland.Instance.isChangingParticipation = false;
        if (result != eServerResult.OK || data is not IslandParticipantResult answer)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        WorldMapIsland.Instance.DoSetParticipant(answer.participant, answer.usedPurchasedTicket);
        window.CloseContainingWindow(eMessageBoxResult.Confirm);
    }
}
