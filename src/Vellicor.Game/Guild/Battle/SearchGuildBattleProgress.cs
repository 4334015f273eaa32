namespace Vellicor.Game;

/// <summary>
/// Looks for a guild to fight: is there a ticket, who is of like strength, and then the ticket is taken. From there on the server counts
/// the battle, so it begins at once.
/// </summary>
public sealed class SearchGuildBattleProgress : Component, iShow<eGuildBattleType, eWhereFromBattleData>, iProgress, iWWWResult
{
    readonly WaitingDots dots = new(maxDots: 2);
    MessageText message = null!;    // bound by Build
    KitButton ok = null!;
    eGuildBattleType battleType;
    eWhereFromBattleData whereFrom;
    SearchGuildBattleResultClass? found;
    bool goesOn;
    int tickets;

    public bool IsBusy { get; private set; }

    /// <summary>The guild that was found last may wait already: nobody knows whether the ticket was taken. It is fought before any other.</summary>
    public static bool IsLastBattleUncertain => WWWManager.Instance.IsUncertain(eServerAPIType.ConsumeGuildBattleTicket);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eMessageBoxType.SearchGuildBattleProgress, Pauses = true, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<SearchGuildBattleProgress>("", (window, body) =>
    {
        window.message = body.Message(172f);
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm, button => window.ok = button);
    });

    public void Show(eGuildBattleType battleType, eWhereFromBattleData whereFrom)
    {
        (this.whereFrom, goesOn) = (whereFrom, IsLastBattleUncertain);
        if (!goesOn)
            (this.battleType, found) = (battleType, null);
        IsBusy = true;
        dots.Restart();
        ok.Object.SetActive(false);
        UpdateSearchString();
        WWWManager.Instance.CallServerAPI(this, goesOn ? eServerAPIType.ConsumeGuildBattleTicket : eServerAPIType.CheckDoGuildBattle);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (!IsBusy)
            return;
        if (result != eServerResult.OK)
            DoComplete(Explain(apiType, data as Refused));
        else if (apiType == eServerAPIType.CheckDoGuildBattle)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SearchGuildBattle,
                new RequestSearchGuildBattleClass { battleType = battleType, guildNo = Guild.guildInfo.guildNo }.ToJson());
        else if (apiType == eServerAPIType.SearchGuildBattle)
        {
            (found, tickets) = ((SearchGuildBattleResultClass)data, Guild.guildInfo.battleTicketCount);
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.ConsumeGuildBattleTicket);
        }
        else if (apiType == eServerAPIType.ConsumeGuildBattleTicket)
            Begin();
    }

    protected override void OnDeactivate() => IsBusy = false;

    protected override void OnFrame()
    {
        if (IsBusy && dots.Step(FrameTime))
            UpdateSearchString();
    }

    void Begin()
    {
        IsBusy = false;
        if (goesOn)
            Guild.RequestGuildInfo(needToForceUpdate: true);    // only the server knows how many tickets are left
        else if (Guild.guildInfo.battleTicketCount == tickets)    // else the guild's news have told it already
            Guild.ConsumeBattleTicket();
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        GameManager.Instance.StartGuildBattle(new GuildMatch(battleType, found!, whereFrom));
    }

    void DoComplete(string reason)
    {
        IsBusy = false;
        message.Text = Locale.Text(reason);
        ok.Object.SetActive(true);
        // Tickets or the guild itself are others than the game knew.
        Guild.RequestGuildInfo(needToForceUpdate: true);
    }

    void UpdateSearchString() => message.Text = Locale.Text("대전할 길드를 검색 중 입니다.") + dots.Text;

    static string Explain(eServerAPIType step, Refused? refused) => refused switch
    {
        null => "에러가 발생했습니다.",
        { Refusal: eRefusal.NoGuild } => "길드에 먼저 가입하세요.",
        _ when step == eServerAPIType.SearchGuildBattle => "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.",
        _ => "길드 배틀 티켓이 없습니다.",
    };
}
