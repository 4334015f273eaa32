using System.Collections;
using static Vellicor.Protocol.eSystemPopupType;
using static Vellicor.Protocol.eVersionCompareResultType;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>
/// Sends the heartbeat, a request every few seconds that shows the server that the player is online. The answer contains mails, notices and other news.
/// </summary>
public sealed partial class SystemPopupManager : SingletonComponent<SystemPopupManager>, iWWWResult
{
    /// <summary>Seconds from one heartbeat to the next.</summary>
    const float HeartbeatDelay = 6f;

    /// <summary>The numbers of the notices that this run of the game has already shown.</summary>
    readonly List<int> shownNoticeIDs = [];

    float secondsSinceHeartbeat;

    /// <summary>Whether the latest heartbeat was answered or has failed. Until then, no further one is sent.</summary>
    bool isLastHeartbeatAnswered = true;

    /// <summary>How many heartbeats were sent since the game's version was checked.</summary>
    int heartbeatCount;

    /// <summary>The latest answer to a heartbeat.</summary>
    CheckConnectClass? latestAnswer;
    Routine? mailDeletion;

    /// <summary>Whether mails have arrived and the server hasn't been told yet that they are saved. Until then it would send them again.</summary>
    bool areMailsUnconfirmed;

    public void Init()
    {
        isLastHeartbeatAnswered = true;
        secondsSinceHeartbeat = 0f;
        IsPlayingAllowed = false;
        heartbeatCount = 0;
        latestAnswer = null;
    }

    public void PostponeHeartbeat() => secondsSinceHeartbeat = 0f;

    public void RetryToConnect() => SendHeartbeat(forceCheck: false);

    /// <summary>Whether the game's version was checked and no notice prevents playing.</summary>
    public bool IsPlayingAllowed { get; private set; }

    public int GetHeartbeatCount() => heartbeatCount;

    public bool IsSaleRunning() =>
        latestAnswer is { doSaleEvent: true } && Util.GetDiffSec(latestAnswer.finishSaleEventDate, Util.Now()) >= 0;

    /// <summary>Whether the sale ends in ten days or later.</summary>
    public bool IsSaleLong()
    {
        const int maxDaysOfShortSale = 9;
        return latestAnswer is { doSaleEvent: true } && Util.GetDiffDay(latestAnswer.finishSaleEventDate, Util.Now()) > maxDaysOfShortSale;
    }

    public string GetRemainingSaleTime() =>
        string.IsNullOrEmpty(latestAnswer?.finishSaleEventDate)
            ? ""
            : Util.GetDurationText(Util.GetDiffSec(latestAnswer.finishSaleEventDate, Util.Now()));

    public bool HasAdService() => latestAnswer is { useAdService: true };

    /// <summary>Whether players of different main servers can fight each other. At present, they never can.</summary>
    public bool IsTotalServerPvPAvailable() => false;

    /// <summary>The number of players who wait before this one for a crowded server. The answers of the servers don't contain it, so it is always 0.</summary>
    public int GetPositionInQueue() => 0;

    protected override void OnFixedStep()
    {
        bool isNoticeOpen = IsShown();
        if (isNoticeOpen || !GameManager.HasGameBegun)
            return;
        if (secondsSinceHeartbeat < HeartbeatDelay)
            secondsSinceHeartbeat += World.DeltaTime;
        else
            SendHeartbeat(forceCheck: false);
    }

    /// <summary>Sends a heartbeat.</summary>
    /// <param name="forceCheck">Whether to send it even while the answer to an earlier one is missing.</param>
    public void SendHeartbeat(bool forceCheck)
    {
        secondsSinceHeartbeat = 0f;
        if (!forceCheck)
        {
            if (!isLastHeartbeatAnswered)
                return;
            isLastHeartbeatAnswered = false;
        }

        var request = new RequestCheckConnectClass
        {
            package = Global.PACKAGE,
            userID = DataManager.GetUserID(),
            clientOS = Util.GetOS(),
            lang = Language.Current.ID,
            requestMailList = IsPlayingAllowed && !areMailsUnconfirmed && GameManager.HasGameBegun,
            checkCanConnect = forceCheck,
            lastChatNo = World.Settings.GetInt(LastChatKey),
            lastGuildChatNo = World.Settings.GetInt(LastGuildChatKey),
        };
        if (GameManager.HasGameBegun)
        {
            request.userNo = DataManager.GetUserNo();
            request.communityLang = ChatManager.GetSavedLanguage();
        }

        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckConnect, request.ToJson());
        if (IsPlayingAllowed)
            heartbeatCount++;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        bool isSuccessful = result == eServerResult.OK;
        switch (apiType)
        {
            case eServerAPIType.CheckConnect:
                isLastHeartbeatAnswered = true;
                if (isSuccessful)
                    HandleHeartbeatAnswer((CheckConnectClass)data);
                break;

            case eServerAPIType.DeleteMail:
                areMailsUnconfirmed = !isSuccessful;
                if (!isSuccessful)
                    CallAfter(HeartbeatDelay, DeleteMail);
                break;
        }
    }

    void HandleHeartbeatAnswer(CheckConnectClass news)
    {
        latestAnswer = news;
        if (GameManager.HasGameBegun)
            UpdateRunningGame(news);
        else
            SetServerTime(news.serverTime);
        ReceiveMails(news.mailList);
        if (news.serverVersion is not null)
            Global.LATEST_VERSION = news.serverVersion;
        bool isNoticeOpen = IsShown();
        if (isNoticeOpen)
            return;
        if (news.systemPopup == None)
            CheckVersion(news);
        else
            HandleNotice(news);
    }

    static void SetServerTime(string serverTime)
    {
        if (serverTime.IsTime(out DateTime time))
            TimeManager.serverTime = time;
    }

    /// <summary>Updates everything in the running game that depends on the server's answer: clock, island tickets, lost islands, chat and sale.</summary>
    void UpdateRunningGame(CheckConnectClass news)
    {
        UserData player = DataManager.Instance.userData;
        TimeManager.Instance.CompareClock(news.serverTime);
        WebServerManager.Instance.SetCheckInterval(news.ServerCheckTime);
        bool isIslandSeasonRunning = news.islandSeason != 0;
        if (isIslandSeasonRunning)
            player.islandData.LeaveEndedSeason(news.islandSeason);

        UpdateIslandTickets(player.userSaveData, news);
        WorldMapIsland.Instance.UpdateTicketLabels();
        LostIslandNotice.Instance.Show(news.myIslandLostLogNo);

        if (news.serverURL.Length > 0)
            SwitchToServer(news.serverURL);
        ShowNewestChatMessage(news);
        if (IsSaleRunning())
            Banner.ShowOncePerRun();
    }

    /// <summary>
    /// Takes over the server's counts of island tickets, unless the game may be paying with a ticket, or the server doesn't know yet of tickets that the
    /// player has bought.
    /// </summary>
    static void UpdateIslandTickets(UserSaveDataClass player, CheckConnectClass news)
    {
        bool mayWindowBePayingTicket = WindowManager.Instance.HasBusyWindow;
        bool isBattleUnpaid = GameManager.Instance.IsBattleBeingPrepared;    // The server has taken a ticket that the game only takes when the battle begins.
        bool hasUnreportedTicket = WWWManager.Instance.Claims.IsOpen(eServerAPIType.IncreaseIslandTicket);
        if (mayWindowBePayingTicket || isBattleUnpaid || hasUnreportedTicket)
            return;
        int freeBattleTickets = news.islandTicket;
        int freeTicketsForLeaving = news.islandParticipantTicket;
        player.islandTicket = freeBattleTickets;
        player.islandParticipantTicket = freeTicketsForLeaving;
    }

    /// <summary>Switches to another game server. Its address comes without a scheme, so the present one is kept.</summary>
    void SwitchToServer(string serverURL)
    {
        bool isEncrypted = DataManager.GameServerAddress.StartsWith("https:", StringComparison.OrdinalIgnoreCase);
        string scheme = isEncrypted ? "https" : "http";
        DataManager.SwitchServer($"{scheme}://{serverURL}", replacesEarlierAddress: true, hasServerFailed: false);
    }

    /// <summary>
    /// Shows the newest chat message in the bar below the battle, and counts it for the red dot on the chat button. If there are new messages in both channels,
    /// the bar shows the guild's one.
    /// </summary>
    void ShowNewestChatMessage(CheckConnectClass news)
    {
        bool hasNewGuildMessage = World.Settings.GetInt(LastGuildChatKey) < news.lastGuildChatNo;
        bool isSeenInGuildWindow = hasNewGuildMessage && WorldMapGuild.Instance.IsMainTabShown();
        if (isSeenInGuildWindow)
        {
            GuildChatManager.Instance.RequestNewMessages();
            return;
        }

        bool hasNewCommunityMessage = World.Settings.GetInt(LastChatKey) < news.lastChatNo;
        bool hasNewMessage = hasNewGuildMessage || hasNewCommunityMessage;
        if (hasNewMessage && !BlockListManager.Instance.IsBlocked(news.chatNickname))
        {
            eChatType chatType = hasNewGuildMessage ? eChatType.Guild : eChatType.Normal;
            TipMessageManager.Instance.ShowChatMessage(chatType, news.chatNickname ?? "", news.chatMessage ?? "");
        }

        if (hasNewGuildMessage)
        {
            UIManager.Instance.CountNewMessage(eChatType.Guild);
            World.Settings.SetInt(LastGuildChatKey, news.lastGuildChatNo);
        }
        if (hasNewCommunityMessage)
        {
            UIManager.Instance.CountNewMessage(eChatType.Normal);
            World.Settings.SetInt(LastChatKey, news.lastChatNo);
        }
    }

    /// <summary>
    /// Puts new mails into the mailbox. Mails that arrive before the player's save is loaded are ignored, because the server sends them again.
    /// </summary>
    void ReceiveMails(MailInfoClass?[]? mails)
    {
        if (mails is not { Length: > 0 } || !GameManager.HasGameBegun || areMailsUnconfirmed)
            return;

        areMailsUnconfirmed = true;
        foreach (MailInfoClass mail in mails.OfType<MailInfoClass>())
        {
            string? mailKey = mail.claim;
            bool isNewMail = mailKey is null || WWWManager.Instance.Claims.TryAddMail(mailKey);
            if (isNewMail)
                DataManager.Instance.userData.mailData.AddFromOutside(mail, Util.Now());
        }
        mailDeletion?.Stop();
        mailDeletion = StartRoutine(coDeleteMail());
    }

    /// <summary>Lets the server delete the mails once it has confirmed a save that contains them.</summary>
    IEnumerator coDeleteMail()
    {
        int previousSave = WWWManager.Instance.LastSaveNumber;
        DataManager.Instance.SaveNow();
        yield return Wait.Until(() => WWWManager.Instance.ConfirmedSaveNumber > previousSave);
        DeleteMail();
    }

    void DeleteMail() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.DeleteMail);

    /// <summary>Compares the game's version with the server's, once in each run of the game, and tells the player of an update.</summary>
    void CheckVersion(CheckConnectClass news)
    {
        if (IsPlayingAllowed)
            return;

        eVersionCompareResultType comparison = CompareWithServer(news.serverVersion);
        bool isUpdateRequired = IsTooOld(news) || comparison == HaveToDownload;
        if (isUpdateRequired)
        {
            PreventPlayingWithoutUpdate();
            return;
        }

        bool isUpdateAvailable = comparison == ShallYouDownload;
        if (isUpdateAvailable)
            OfferUpdate();
        IsPlayingAllowed = true;
    }

    /// <summary>Tells the player that he must update the game before he can play.</summary>
    void PreventPlayingWithoutUpdate() => ShowUpdate(MustUpdate);

    /// <summary>Tells the player of an update that he can install. The server's own notice of this update isn't shown any more.</summary>
    void OfferUpdate()
    {
        const int serversUpdateNoticeID = 1;
        shownNoticeIDs.Add(serversUpdateNoticeID);
        ShowUpdate(ShallUpdate);
    }

    /// <summary>Shows a notice of the server. Some notices end the game or prevent playing, so the game is saved before they are shown.</summary>
    void HandleNotice(CheckConnectClass news)
    {
        eSystemPopupType kind = news.systemPopup;
        if (!IsPlayingAllowed && kind == ShallUpdate && IsTooOld(news))
        {
            PreventPlayingWithoutUpdate();
            return;
        }

        bool isAboutUpdate = kind is MustUpdate or ShallUpdate;
        bool isAlreadyUpdated = isAboutUpdate && Global.CompareVersion() == Ok;
        bool wasShownBefore = shownNoticeIDs.Contains(news.systemPopupID);
        bool isNoticeOutdated = isAlreadyUpdated || wasShownBefore;

        // A blocked player stays blocked after the notice was shown. All other notices only have an effect once.
        bool isInForce = !isNoticeOutdated || kind == Block;
        bool canPlayOn = kind is Custom or Notice or NewDownload or ShallUpdate or PrepareServerMaintance;
        IsPlayingAllowed = canPlayOn || !isInForce;

        bool isShownLater = canPlayOn && !GameManager.HasGameBegun;
        if (isNoticeOutdated || isShownLater)
            return;

        if (!canPlayOn)
            SaveBeforeNoticeEndsGame(kind);
        shownNoticeIDs.Add(news.systemPopupID);
        Show(kind, news.systemMessageTitle, news.systemMessageContent, news.systemMessageButton, news.startTime, news.finishTime);
    }

    static void SaveBeforeNoticeEndsGame(eSystemPopupType kind)
    {
        bool endsGame = kind is MustUpdate or NeedToReLogin or Block or ServerMaintance;
        if (endsGame && GameManager.HasGameBegun)
            DataManager.Instance.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);
    }

    void ShowUpdate(eSystemPopupType kind) => Show(kind, "", "", "", "", "");

    /// <summary>Whether the server accepts only newer versions of the game.</summary>
    static bool IsTooOld(CheckConnectClass news) => CompareWithServer(news.serverMinVersion) is HaveToDownload or ShallYouDownload;

    static eVersionCompareResultType CompareWithServer(Version? server) => server is null ? Ok : Global.CLIENT_VERSION.CompareVersion(server);

    static string LastChatKey => $"{DataManager.GetMainServer()}LastQuickMessageNo";
    static string LastGuildChatKey => $"{DataManager.GetMainServer()}LastGuildMessageNo";
}
