using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>One island: what it yields, and who holds its places. From here the player fights for one.</summary>
public sealed partial class WorldMapIslandInformation : Component, iShow<int>, iTabControl, iProgress, iWWWResult, iMessageBox
{
    const int PAGE_SIZE = 10;

    int islandLevel, currentPage;

    /// <summary>Who is on the island couldn't be asked.</summary>
    bool isUnknown;

    /// <summary>The server is asked for a battle, and takes a ticket for it.</summary>
    public bool IsBusy { get; private set; }

    static UserData user => DataManager.Instance.userData;

    public void Show(int islandLevel)
    {
        this.islandLevel = islandLevel;
        SetRunning(false);
        ShowIsland();
        tabs.Init(this, tabControlIndex: 0);
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
        UpdateInfo(1);
    }

    /// <summary>Asks who holds the places of a page, the first of which is 1.</summary>
    public void UpdateInfo(int page)
    {
        currentPage = page;
        fights.Clear();
        holders.Clear();
        holders.IsLoading = true;
        pager.IsLocked = true;
        inquiry.Request<IslandDetailInfoClass>(eServerAPIType.GetIslandDetailInfo,
            new RequestIslandInfo { level = islandLevel, page = page }.ToJson(), ShowDetails, ShowFailure);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == tabIndex);
    }

    public void OnClick_IslandManual()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, Kind.TipDetailInfo, 0, eTipType.IslandHelp);
    }

    /// <summary>For a free place.</summary>
    public void OnClick_FightWithMonster() => Fight(eServerAPIType.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = islandLevel }.ToJson());

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        SetRunning(false);
        switch (apiType)
        {
            case eServerAPIType.CheckIslandCanFightWithMonster when data is IslandRequestedBattleInfoClass answer && result == eServerResult.OK:
                Pay(answer.usedPurchasedTicket);
                this.CloseContainingWindow(eMessageBoxResult.Close);
                GameManager.Instance.StartResourcesIslandVsCom(islandLevel, answer.usedPurchasedTicket);
                break;
            case eServerAPIType.CheckIslandCanFightWithMonster:
                RefuseMonster(data);
                break;
            case eServerAPIType.RequestIslandCanFightWithPlayer:
                EndRequest(result == eServerResult.OK ? data as IslandRequestedBattleVsPlayerClass : null, data);
                break;
        }
    }

    public void OnResult(Kind messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == Kind.IslandBattleFormation)
            WorldMapIsland.Instance.UpdateAll();
    }

    /// <summary>Season, participation and ticket; says what is missing.</summary>
    bool CanFight(bool isPaid)
    {
        if (isUnknown)
            Toast.Show(eToastMessage.NeedToConnect);
        else if (user.islandData.IsFinishedSeason())
            Toast.Show("시즌이 종료 되었습니다.");
        else if (!user.IsParticipantIslandNow())
        {
            Toast.Show("먼저 자원섬 점령전에 참여를 결정해야합니다.");
            MessageBoxManager.Instance.Show(this, Kind.IslandBattleFormation);
        }
        else if (!isPaid && !user.IsEnoughIslandTicket(eIslandTicketType.Battle))
            Toast.Show("자원섬 티켓이 없습니다.");
        else
            return true;
        return false;
    }

    /// <summary>Only the server's own no means that all places are taken.</summary>
    void RefuseMonster(object why)
    {
        if (why is not Refused)
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        MessageBoxManager.Instance.Show(this, Kind.SimpleOK,
            Locale.Text("다른 플레이어들에 의해 모두 점령되어 몬스터와 전투를 할 수 없습니다.\r\n점령 중인 다른 플레이어와 전투를 통해 점령을 시도하세요."));
        UpdateInfo(currentPage);
    }

    void Fight(IslandUserInfo holder) =>
        Fight(eServerAPIType.RequestIslandCanFightWithPlayer,
            new RequestIslandCanFightWithPlayer { userNo = holder.userNo, islandLevel = islandLevel }.ToJson());

    void Fight(eServerAPIType mode, string request)
    {
        SoundManager.PlayButtonClick();
        bool isPaid = WWWManager.Instance.IsUncertain(mode, request);
        if (!CanFight(isPaid))
            return;
        IslandInfo? held = user.islandData.HasMyIsland() ? user.islandData.GetIslandInfo(user.islandData.GetMyIslandInfo().islandLevel) : null;
        if (isPaid || held is null || held.level <= islandLevel)
            Begin();
        else
            Question.Ask($"{Locale.Text("이기면 지금의 자원섬을 잃습니다.\r\n그래도 전투할까요?")}\r\n\r\n"
                + $"{Locale.Text("1 시간당 획득 자원")}\r\n{GoldOf(held)}\r\n→ {GoldOf(user.islandData.GetIslandInfo(islandLevel)!)}", () =>
            {
                if (CanFight(isPaid: false))
                    Begin();
            });

        void Begin()
        {
            SetRunning(true);
            WWWManager.Instance.CallServerAPI(this, mode, request);
        }
    }

    /// <summary>"Level 6 Island: 600,000 gold"</summary>
    static string GoldOf(IslandInfo island) => Phrase.NameAndValue(Locale.Text("{0} 레벨 자원섬", island.level),
        Phrase.Amount(eAssetType.Gold, island.GetItemList().First(row => row.assetType == eAssetType.Gold).amount));

    /// <summary>The battle counts as begun once its ticket is saved.</summary>
    static void Pay(bool usedPurchasedTicket)
    {
        user.ConsumeIslandTicket(eIslandTicketType.Battle, usedPurchasedTicket);
        DataManager.Instance.SaveNow();
    }

    void EndRequest(IslandRequestedBattleVsPlayerClass? answer, object why)
    {
        if (answer?.opponent is null)
        {
            Toast.Show(eToastMessage.OccurError);
            if (why is Refused)
                UpdateInfo(currentPage);    // a shield, or another holder
            return;
        }
        DataManager.Instance.SetOtherUserData(answer.opponent);
        Pay(answer.usedPurchasedTicket);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        GameManager.Instance.StartResourcesIslandVsPlayer(islandLevel,
            DataManager.Instance.otherUserData!.GetUserNo(), answer.battleLogNo, answer.usedPurchasedTicket);
    }
}
