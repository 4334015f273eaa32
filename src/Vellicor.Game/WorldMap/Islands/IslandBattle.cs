namespace Vellicor.Game;

/// <summary>
/// A battle for a place on an island. Takes the ticket when the battle begins. If the player wins, reports this to the server, which then decides whether he gets
/// the place.
/// </summary>
/// <param name="apiType">The request that reports the victory.</param>
/// <param name="report">The data of this request.</param>
sealed class IslandBattle(int islandLevel, bool usedPurchasedTicket, eServerAPIType apiType, string report) : iWWWResult, iWindowListener
{
    /// <summary>The number of the season in which the battle began.</summary>
    readonly int season = user.islandData.GetCurrentSeason();

    static UserData user => DataManager.Instance.userData;

    /// <summary>Takes the ticket that the server has taken for the battle, and saves this. Called when the battle begins.</summary>
    public void PayForBattle()
    {
        user.ConsumeIslandTicket(eIslandTicketType.Battle, usedPurchasedTicket);
        DataManager.Instance.SaveNow();
    }

    /// <summary>Tells the server that the player has won. The result is shown when the server has answered.</summary>
    public void ReportAndShowResult()
    {
        LoadingManager.Instance.SetShowIndicator(true, this);
        WWWManager.Instance.CallServerAPI(this, apiType, report);
    }

    /// <summary>
    /// Called when the report of the victory has ended. Gives the player the island if the server agrees. If the server hasn't answered, asks the player
    /// whether to report the victory again.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (result == eServerResult.OK)
        {
            OccupyIsland(((IslandDominationResultClass)data).appliedFreeShield);
            return;
        }
        bool isRefused = data is Refused;
        if (!isRefused)
        {
            AskWhetherToReportAgain();
            return;
        }
        bool isSeasonOver = user.islandData.IsSeasonOver() || user.islandData.GetCurrentSeason() != season;
        GiveUp(isSeasonOver ? "시즌이 종료되었습니다." : "다른 유저에 의해 이미 점령되어 더 이상 점령할 수 없습니다.");
    }

    void AskWhetherToReportAgain() => GameManager.Instance.RunWhenNoWindowIsOpen(() =>
    {
        GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: true);
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, Locale.Text("승리를 서버에 알리지 못했습니다.\r\n다시 시도할까요?"));
    });

    /// <summary>
    /// Called when the player has answered the question whether to report the victory again. If the answer is no, the player doesn't get the island.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: false);
        if (result == eWindowResult.Confirm)
            ReportAndShowResult();
        else
            GiveUp("서버에 알리지 못해 자원섬을 점령하지 못했습니다. 티켓은 돌려받았습니다.");
    }

    /// <summary>
    /// Called when the player has closed the question whether to report the victory again, without an answer. Asks once more, because the battle can't end
    /// before the player has decided.
    /// </summary>
    public void OnNoAnswer(eWindowType windowType)
    {
        GameManager.Instance.SetPause(ePauseReason.UnrequestedWindow, pause: false);
        AskWhetherToReportAgain();
    }

    /// <summary>
    /// Called when the player has won a place on the island. Adds what the previous island has yielded until now, and starts to count the new island's hours.
    /// </summary>
    void OccupyIsland(bool appliedFreeShield)
    {
        const int shieldHours = CommonDefinition.ISLAND_FREE_SHIELD_HOUR;
        if (appliedFreeShield)
            user.userSaveData.AddShieldTime(shieldHours);
        user.islandStorageData.AddYieldAndRestartHour();
        DataManager.Instance.SaveNow();

        string message = appliedFreeShield
            ? "자원섬 {0} 레벨 점령에 성공했으며, 이번 시즌 첫 점령 성공으로 무료 쉴드 {1}시간이 적용됩니다."
            : "자원섬 {0} 레벨 점령에 성공했습니다.";
        ShowResult(Locale.Text(message, islandLevel, shieldHours));
    }

    /// <summary>Gives back the ticket for the battle, because the player has won but doesn't get the island. The reason is shown after the result.</summary>
    void GiveUp(string reason)
    {
        user.IncreaseIslandTicket(eIslandTicketType.Battle, usedPurchasedTicket, 1);
        var request = new RequestIncreaseIslandTicket { ticketType = eIslandTicketType.Battle, purchased = usedPurchasedTicket, increaseCount = 1 };
        WWWManager.Instance.SendUntilAnswered(eServerAPIType.IncreaseIslandTicket, request.ToJson());
        DataManager.Instance.SaveNow();
        ShowResult(Locale.Text(reason));
    }

    /// <summary>
    /// Shows the battle's result, and afterwards the message in a window of its own. That window must wait until the heroes have returned to the stage ladder,
    /// because they can't return while a window is open.
    /// </summary>
    void ShowResult(string message)
    {
        user.islandData.RequestSeasonAndRestartTimer();
        BattleResultBanner.Instance.ShowBattleResult(eBattleResult.Win, rewards: []);
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => WindowManager.Instance.Show(null, eWindowType.SimpleOK, message));
    }
}
