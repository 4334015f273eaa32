namespace Vellicor.Game;

/// <summary>A battle for an island that was won. The server decides whether the place is the player's.</summary>
sealed class IslandVictory(int level, bool usedPurchasedTicket, eServerAPIType apiType, string report) : iWWWResult, iMessageBox
{
    /// <summary>In which the battle began.</summary>
    readonly int season = user.islandData.GetCurrentSeason();

    static UserData user => DataManager.Instance.userData;

    public int IslandLevel => level;

    public void Report()
    {
        LoadingManager.Instance.SetShowIndicator(true, this);
        WWWManager.Instance.CallServerAPI(this, apiType, report);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        LoadingManager.Instance.SetShowIndicator(false, this);
        if (result == eServerResult.OK)
            TakeIsland(((IslandDominationResultClass)data).appliedFreeShield);
        else if (data is Refused)
            GiveUp(user.islandData.IsFinishedSeason() || user.islandData.GetCurrentSeason() != season
                ? "시즌이 종료 되었습니다."
                : "다른 유저에 의해 이미 점령되어 더 이상 점령할 수 없습니다.");
        else
            AskWhetherToRepeat();
    }

    void AskWhetherToRepeat() => GameManager.Instance.RunWhenNoWindowIsOpen(() =>
    {
        GameManager.Instance.SetPause(ePauseReason.Uncalled, pause: true);
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("승리를 서버에 알리지 못했습니다.\r\n다시 시도할까요?"));
    });

    /// <summary>The question whether to report it again.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        GameManager.Instance.SetPause(ePauseReason.Uncalled, pause: false);
        if (result == eMessageBoxResult.Confirm)
            Report();
        else
            GiveUp("서버에 알리지 못해 자원섬을 점령하지 못했습니다. 티켓은 돌려받았습니다.");
    }

    /// <summary>The battle doesn't end before the question is answered.</summary>
    public void OnNoAnswer(eMessageBoxType messageBoxType)
    {
        GameManager.Instance.SetPause(ePauseReason.Uncalled, pause: false);
        AskWhetherToRepeat();
    }

    void TakeIsland(bool appliedFreeShield)
    {
        if (appliedFreeShield)
            user.userSaveData.AddShieldTime(CommonDefinition.ISLAND_FREE_SHIELD_HOUR);
        // What an older island has yielded until now comes first.
        user.islandStorageData.CheckAddResource();
        user.userSaveData.islandLastGetItemTime = Util.Now();
        DataManager.Instance.SaveNow();
        End(Locale.Text(appliedFreeShield
            ? "자원섬 {0} 레벨 점령에 성공했으며, 이번 시즌 첫 점령 성공으로 무료 쉴드 {1}시간이 적용 됩니다."
            : "자원섬 {0} 레벨 점령에 성공했습니다.", level, CommonDefinition.ISLAND_FREE_SHIELD_HOUR));
    }

    void GiveUp(string reason)
    {
        user.IncreaseIslandTicket(eIslandTicketType.Battle, usedPurchasedTicket, 1);
        WWWManager.Instance.Send(eServerAPIType.IncreaseIslandTicket,
            new RequestIncreaseIslandTicket { ticketType = eIslandTicketType.Battle, purchased = usedPurchasedTicket, increaseCount = 1 }.ToJson());
        DataManager.Instance.SaveNow();
        End(Locale.Text(reason));
    }

    /// <summary>The message waits for the way home: perhaps nobody is there, and over the banner it would keep the party from the ladder.</summary>
    void End(string message)
    {
        user.islandData.UpdateIslandInfo();
        DungeonInfoUI.Instance.Show(eBattleResult.Win, [], justShow: false);
        NoticeQueue.Instance.OpenWhenNothingIsOpen(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, message));
    }
}
