namespace Vellicor.Game;

/// <summary>
/// Lets the player join or leave the islands' season, for the two windows that do so. The server has a single request for both, which reverses the
/// present state. So a second request must not be sent before the first one is answered.
/// </summary>
static class IslandParticipation
{
    /// <summary>Asks the server to let the player join or leave the season. If the player has already joined or left, only closes the window.</summary>
    /// <param name="joins">True to join the season, false to leave it.</param>
    public static void RequestChange<T>(T window, bool joins) where T : Component, iWWWResult
    {
        UserData user = DataManager.Instance.userData;
        bool hasAlreadyChanged = user.IsParticipantIslandNow() == joins;
        if (hasAlreadyChanged)
        {
            window.CloseContainingWindow(eWindowResult.Close);
            return;
        }
        // The season can't be joined or left after its end. The server would apply such a request to the next season.
        if (user.islandData.IsSeasonOver())
        {
            Toast.Show("시즌이 종료되었습니다.");
            return;
        }

        LoadingManager.Instance.SetShowIndicator(true, window);
        // If the window was closed and opened again in the meantime, it still gets the answer to its earlier request.
        bool willGetEarlierAnswer = WorldMapIsland.Instance.isChangingParticipation;
        if (!willGetEarlierAnswer)
            RequestToJoinOrLeave(window);
    }

    /// <summary>Requests to join the season, or to leave it if the player takes part now.</summary>
    static void RequestToJoinOrLeave(iWWWResult window)
    {
        WorldMapIsland.Instance.isChangingParticipation = true;
        WWWManager.Instance.CallServerAPI(window, eServerAPIType.DoIslandParticipant);
    }

    /// <summary>Handles the server's answer, and closes the window if the player has joined or left.</summary>
    public static void HandleAnswer(Component window, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, window);
        WorldMapIsland.Instance.isChangingParticipation = false;
        if (result != eServerResult.OK || data is not IslandParticipantResult answer)
        {
            Toast.Show(eToastMessage.OccurError);
            return;
        }
        WorldMapIsland.Instance.FinishChangeOfParticipation(answer.participant, answer.usedPurchasedTicket);
        window.CloseContainingWindow(eWindowResult.Confirm);
    }
}
