namespace Vellicor.Game;

/// <summary>
/// The window of an island: what the island yields, and which players hold places on it. Here the player starts a battle for a place.
/// </summary>
public sealed partial class WorldMapIslandInformation : Component, iShow<int>, iTabControl, iProgress, iWWWResult, iWindowListener
{
    const int PlayersPerPage = 10;

    int islandLevel;

    /// <summary>The shown page of the list, from 1.</summary>
    int currentPage;

    /// <summary>Whether the last request for the players on the island has failed.</summary>
    bool hasRequestFailed;

    /// <summary>
    /// Whether the game has asked the server to allow a battle, and waits for the answer. The server takes a ticket when it allows the battle.
    /// </summary>
    public bool IsBusy { get; private set; }

    static UserData user => DataManager.Instance.userData;

    public void Show(int islandLevel)
    {
        this.islandLevel = islandLevel;
        SetBusy(false);
        ShowIsland();
        tabs.Init(this, tabControlIndex: 0);
        tabs.OpenTab(InformationTab);
        RequestPage(page: 1);
    }

    /// <summary>Requests the players on a page of the list.</summary>
    public void RequestPage(int page)
    {
        currentPage = page;
        holderRows.Clear();
        holderList.Clear();
        holderList.IsLoading = true;
        pager.IsLocked = true;
        string data = new RequestIslandInfo { level = islandLevel, page = page }.ToJson();
        detailRequest.Request<IslandDetailInfoClass>(eServerAPIType.GetIslandDetailInfo, data, ShowDetails, ShowFailure);
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
    }

    public void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.TipDetailInfo, 0, eTipType.IslandHelp);
    }

    /// <summary>Asks for a battle against the island's monsters, which guard the free places.</summary>
    public void OnClick_FightWithMonster() =>
        RequestBattle(eServerAPIType.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = islandLevel }.ToJson());

    /// <summary>Asks the server to allow a battle against another player, for that player's place on the island.</summary>
    void OnClick_FightWithPlayer(IslandUserInfo holder) =>
        RequestBattle(eServerAPIType.RequestIslandCanFightWithPlayer,
            new RequestIslandCanFightWithPlayer { userNo = holder.userNo, islandLevel = islandLevel }.ToJson());

    /// <summary>
    /// Called when the server has allowed or refused a battle, or when the request has failed. Starts the battle, or says that it isn't possible.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        SetBusy(false);
        bool isAllowed = result == eServerResult.OK;
        switch (apiType)
        {
            case eServerAPIType.CheckIslandCanFightWithMonster:
                if (isAllowed && data is IslandRequestedBattleInfoClass monsterBattle)
                    StartBattleWithMonster(monsterBattle);
                else
                    ShowMonsterBattleRefused(data);
                break;
            case eServerAPIType.RequestIslandCanFightWithPlayer:
                if (isAllowed && data is IslandRequestedBattleVsPlayerClass { opponent: not null } playerBattle)
                    StartBattleWithPlayer(playerBattle);
                else
                    ShowPlayerBattleRefused(data);
                break;
        }
    }

    /// <summary>
    /// Called when a window is closed. Updates the buttons over the sea after the window of the island team, because the player may have joined the season
    /// there.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.IslandBattleFormation)
            WorldMapIsland.Instance.UpdateAll();
    }

    /// <summary>Whether the player can fight for the island. If not, the player is told what is missing.</summary>
    /// <param name="needsTicket">Whether the server will take a ticket for the battle.</param>
    bool RequireBattleConditions(bool needsTicket)
    {
        if (hasRequestFailed)
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return false;
        }
        if (user.islandData.IsSeasonOver())
        {
            Toast.Show("시즌이 종료되었습니다.");
            return false;
        }
        if (!user.IsParticipantIslandNow())
        {
            Toast.Show("먼저 자원섬 점령전에 참여를 결정해야 합니다.");
            WindowManager.Instance.Show(this, eWindowType.IslandBattleFormation);
            return false;
        }
        if (needsTicket && !user.IsEnoughIslandTicket(eIslandTicketType.Battle))
        {
            Toast.Show("자원섬 티켓이 없습니다.");
            return false;
        }
        return true;
    }

    /// <summary>Asks the server for a battle. If the player would lose a better island by a victory, the player is asked first.</summary>
    void RequestBattle(eServerAPIType apiType, string data)
    {
        SoundManager.PlayButtonClick();

        // If the answer to the same request was lost before, the server has perhaps taken a ticket already. Then it doesn't take another one.
        bool mayHaveUsedTicket = WWWManager.Instance.WasAnswerLost(apiType, data);
        if (!RequireBattleConditions(needsTicket: !mayHaveUsedTicket))
            return;

        IslandInfo? ownIsland = GetOwnIsland();
        bool wouldLoseBetterIsland = ownIsland is not null && ownIsland.level > islandLevel;
        bool mustAskPlayer = wouldLoseBetterIsland && !mayHaveUsedTicket;
        if (!mustAskPlayer)
        {
            SendBattleRequest(apiType, data);
            return;
        }

        Question.Ask(GetIslandLossQuestion(ownIsland!), () =>
        {
            if (RequireBattleConditions(needsTicket: true))
                SendBattleRequest(apiType, data);
        });
    }

    void SendBattleRequest(eServerAPIType apiType, string data)
    {
        SetBusy(true);
        WWWManager.Instance.CallServerAPI(this, apiType, data);
    }

    /// <summary>Gets the island on which the player holds a place, or null.</summary>
    static IslandInfo? GetOwnIsland()
    {
        if (!user.islandData.HasMyIsland())
            return null;
        int level = user.islandData.GetMyIslandInfo().islandLevel;
        return user.islandData.GetIslandInfo(level);
    }

    /// <summary>Gets the question whether to fight although the player's own island yields more. It names the gold of both islands.</summary>
    string GetIslandLossQuestion(IslandInfo ownIsland)
    {
        string question = Locale.Text("이기면 지금의 자원섬을 잃습니다.\r\n그래도 전투할까요?");
        string currentGold = FormatGold(ownIsland);
        string newGold = FormatGold(user.islandData.GetIslandInfo(islandLevel)!);
        return $"{question}\r\n\r\n{Locale.Text("1시간당 획득 자원")}\r\n{currentGold}\r\n→ {newGold}";
    }

    /// <summary>Writes an island's gold for an hour, such as "Level 6 Island: 600,000 gold".</summary>
    static string FormatGold(IslandInfo island)
    {
        long gold = island.GetHourlyYield().First(yield => yield.assetType == eAssetType.Gold).amount;
        return Phrase.NameAndValue(Locale.Text("{0} 레벨 자원섬", island.level), Phrase.Amount(eAssetType.Gold, gold));
    }

    void StartBattleWithMonster(IslandRequestedBattleInfoClass answer)
    {
        this.CloseContainingWindow(eWindowResult.Close);
        GameManager.Instance.StartIslandBattleVsMonsters(islandLevel, answer.usedPurchasedTicket);
    }

    void StartBattleWithPlayer(IslandRequestedBattleVsPlayerClass answer)
    {
        DataManager.Instance.SetOtherUserData(answer.opponent!);
        this.CloseContainingWindow(eWindowResult.Confirm);
        int opponentNo = DataManager.Instance.otherUserData!.GetUserNo();
        GameManager.Instance.StartIslandBattleVsPlayer(islandLevel, opponentNo, answer.battleLogNo, answer.usedPurchasedTicket);
    }

    /// <summary>Tells the player why there is no battle against monsters: other players hold all places on the island, or the server hasn't answered.</summary>
    void ShowMonsterBattleRefused(object answer)
    {
        if (answer is not Refused)
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        WindowManager.Instance.Show(this, eWindowType.SimpleOK,
            Locale.Text("다른 플레이어들에 의해 모두 점령되어 몬스터와 전투를 할 수 없습니다.\r\n점령 중인 다른 플레이어와 전투를 통해 점령을 시도하세요."));
        RequestPage(currentPage);
    }

    /// <summary>
    /// Says that the battle isn't possible. If the server has refused it, the list is out of date: the opponent has a shield or has lost the place.
    /// </summary>
    void ShowPlayerBattleRefused(object answer)
    {
        Toast.Show(eToastMessage.OccurError);
        if (answer is Refused)
            RequestPage(currentPage);
    }
}
