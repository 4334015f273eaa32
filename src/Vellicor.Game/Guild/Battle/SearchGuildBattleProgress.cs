namespace Vellicor.Game;

/// <summary>
/// The window that searches for an opponent of the player's guild. It first asks whether the player may fight, then for an opponent, and finally lets the
/// server take a ticket. From then on the server counts the battle, so it begins at once.
/// </summary>
public sealed class SearchGuildBattleProgress : Component, iShow<eGuildBattleType, eGuildBattleScreen>, iProgress, iWWWResult
{
    const float MessageHeight = 172f;

    readonly WaitingDots dots = new(maxDots: 2);
    MessageText message = null!;    // assigned by Build
    KitButton confirmButton = null!;
    eGuildBattleType battleType;
    eGuildBattleScreen startScreen;

    /// <summary>The guild that the last search has found. Null until a search has found one.</summary>
    SearchGuildBattleResultClass? opponent;

    /// <summary>
    /// Whether the window only requests the ticket for the guild that was found last, without a new search. That is the case if the answer to the previous
    /// request for a ticket was lost.
    /// </summary>
    bool repeatsLastTicketRequest;

    /// <summary>The tickets that the player had before the server took one.</summary>
    int previousTicketCount;

    /// <summary>Whether the search is running. Until it ends, the back key doesn't close the window.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>
    /// Whether the answer to the last request for a ticket was lost. The server may have taken the ticket for the battle against the guild that was found
    /// last. So this battle is fought before any other.
    /// </summary>
    public static bool WasTicketAnswerLost => WWWManager.Instance.WasAnswerLost(eServerAPIType.ConsumeGuildBattleTicket);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.SearchGuildBattleProgress, PausesBattle = true, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SearchGuildBattleProgress>("", (window, body) =>
    {
        window.message = body.Message(MessageHeight);
        window.confirmButton = body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    });

    public void Show(eGuildBattleType battleType, eGuildBattleScreen startScreen)
    {
        this.startScreen = startScreen;
        ShowSearching();

        // If the answer to the last request for a ticket was lost, the server may have taken the ticket. So the battle for which it was requested begins now,
        // in place of the one that the player has just chosen.
        repeatsLastTicketRequest = WasTicketAnswerLost;
        if (repeatsLastTicketRequest)
            RequestTicketForFoundOpponent();
        else
            StartNewSearch(battleType);
    }

    void ShowSearching()
    {
        IsBusy = true;
        dots.Restart();
        confirmButton.Object.SetActive(false);
        UpdateMessage();
    }

    void StartNewSearch(eGuildBattleType newBattleType)
    {
        battleType = newBattleType;
        opponent = null;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckDoGuildBattle);
    }

    /// <summary>Lets the server take a ticket for the battle against the opponent that was found last.</summary>
    void RequestTicketForFoundOpponent() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.ConsumeGuildBattleTicket);

    /// <summary>Called when the server has answered a step of the search. Takes the next step, or ends the search if this one has failed.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (!IsBusy)
            return;
        if (result != eServerResult.OK)
        {
            EndSearch(GetFailureText(apiType, data as Refused));
            return;
        }

        switch (apiType)
        {
            case eServerAPIType.CheckDoGuildBattle:
                var request = new RequestSearchGuildBattleClass { battleType = battleType, guildNo = Guild.guildInfo.guildNo };
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.SearchGuildBattle, request.ToJson());
                break;
            case eServerAPIType.SearchGuildBattle:
                opponent = (SearchGuildBattleResultClass)data;
                previousTicketCount = Guild.guildInfo.battleTicketCount;
                RequestTicketForFoundOpponent();
                break;
            case eServerAPIType.ConsumeGuildBattleTicket:
                StartBattle();
                break;
        }
    }

    protected override void OnDeactivate() => IsBusy = false;

    protected override void OnFrame()
    {
        if (IsBusy && dots.TryAddDot(FrameTime))
            UpdateMessage();
    }

    void StartBattle()
    {
        IsBusy = false;
        UpdateTickets();
        this.CloseContainingWindow(eWindowResult.Confirm);
        GameManager.Instance.StartGuildBattle(new GuildMatch(battleType, opponent!, startScreen));
    }

    /// <summary>Reduces the number of tickets by the one that the server has taken, unless newer guild data have already changed the number.</summary>
    void UpdateTickets()
    {
        if (repeatsLastTicketRequest)
            Guild.RequestGuildInfo(needToForceUpdate: true);    // only the server knows how many tickets are left
        else if (Guild.guildInfo.battleTicketCount == previousTicketCount)
            Guild.ConsumeBattleTicket();
    }

    /// <summary>
    /// Ends the search without a battle. The guild is requested anew, because the search may have failed for a reason that the game doesn't know yet, such
    /// as an expulsion from the guild.
    /// </summary>
    void EndSearch(string reason)
    {
        IsBusy = false;
        message.Text = Locale.Text(reason);
        confirmButton.Object.SetActive(true);
        Guild.RequestGuildInfo(needToForceUpdate: true);
    }

    void UpdateMessage() => message.Text = Locale.Text("대전할 길드를 검색 중입니다.") + dots.Text;

    /// <param name="failedRequest">The request that has failed.</param>
    /// <param name="refusal">The server's refusal, or null if there was no answer.</param>
    static string GetFailureText(eServerAPIType failedRequest, Refused? refusal)
    {
        if (refusal is null)
            return "에러가 발생했습니다.";
        if (refusal.Refusal == eRefusal.NoGuild)
            return "길드에 먼저 가입하세요.";
        if (failedRequest == eServerAPIType.SearchGuildBattle)
            return "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.";
        return "길드 배틀 티켓이 없습니다.";
    }
}
