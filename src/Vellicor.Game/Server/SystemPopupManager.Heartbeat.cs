using System.Collections;
using static Vellicor.Protocol.eSystemPopupType;
using static Vellicor.Protocol.eVersionCompareResultType;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>The heartbeat: a request every few seconds that shows the server that the player is online. Its answer brings mails, notices and other news.</summary>
public sealed partial class SystemPopupManager : SingletonComponent<SystemPopupManager>, iWWWResult
{
    /// <summary>Seconds from an answer to the next heartbeat.</summary>
    const float CHECK_CONNECT_DELAY = 6f;

    /// <summary>The notices that this run of the game has already shown.</summary>
    readonly List<int> receivedPopupIDList = [];

    /// <summary>Seconds since the last heartbeat.</summary>
    float sumTimeForCheckConnect;

    /// <summary>Whether the game's version was checked and no notice prevents playing.</summary>
    bool isCheckFinished;

    /// <summary>False while the answer to a heartbeat is missing.</summary>
    bool canSendCheckConnect = true;
    int checkConnectCount;
    CheckConnectClass? lastRecvData;
    Routine? mailDeletion;

    /// <summary>Whether mails have arrived and the server hasn't been told yet that they are saved. Until then it would send them again.</summary>
    bool areMailsUnconfirmed;

    public void Init()
    {
        canSendCheckConnect = true;
        sumTimeForCheckConnect = 0f;
        isCheckFinished = false;
        checkConnectCount = 0;
        lastRecvData = null;
    }

    public void ResetSumTime() => sumTimeForCheckConnect = 0f;

    public void RetryToConnect() => CheckConnect(forceCheck: false);

    /// <summary>Whether the game's version was checked and no notice prevents playing.</summary>
    public bool IsCheckFinished() => isCheckFinished;

    public int GetCheckConnectCount() => checkConnectCount;

    /// <summary>Whether the store has a sale now.</summary>
    public bool IsSaleRunning() =>
        lastRecvData is { doSaleEvent: true } && Util.GetDiffSec(lastRecvData.finishSaleEventDate, Util.Now()) >= 0;

    /// <summary>Whether the sale goes on for more than nine days. Despite the name, a month isn't needed.</summary>
    public bool IsSaleRemainOverOneMonth() =>
        lastRecvData is { doSaleEvent: true } && Util.GetDiffDay(lastRecvData.finishSaleEventDate, Util.Now()) > 9;

    public string GetFinishSaleRemainTime() =>
        string.IsNullOrEmpty(lastRecvData?.finishSaleEventDate)
            ? ""
            : Util.GetRemainTimeInfoText(Util.GetDiffSec(lastRecvData.finishSaleEventDate, Util.Now()));

    public bool UseAdService() => lastRecvData is { useAdService: true };

    public bool IsEnableTotalServerPvPOnServerGroup() => false;

    public int GetRemainMyConnectTurnCount() => 0;

    protected override void OnFixedStep()
    {
        if (isShown || !GameManager.inited)
            return;
        if (sumTimeForCheckConnect < CHECK_CONNECT_DELAY)
            sumTimeForCheckConnect += World.DeltaTime;
        else
            CheckConnect(forceCheck: false);
    }

    /// <summary>Sends a heartbeat.</summary>
    /// <param name="forceCheck">Whether to send it even while the answer to an earlier one is missing.</param>
    public void CheckConnect(bool forceCheck)
    {
        sumTimeForCheckConnect = 0f;
        if (!forceCheck)
        {
            if (!canSendCheckConnect)
                return;
            canSendCheckConnect = false;
        }

        var request = new RequestCheckConnectClass
        {
            package = Global.PACKAGE,
            userID = DataManager.GetUserID(),
            clientOS = Util.GetOS(),
            lang = Locale.Instance.GetCurrentSupportLanguage(),
            requestMailList = isCheckFinished && !areMailsUnconfirmed && GameManager.inited,
            checkCanConnect = forceCheck,
            lastChatNo = World.Settings.GetInt(LastChatKey),
            lastGuildChatNo = World.Settings.GetInt(LastGuildChatKey),
        };
        if (GameManager.inited)
        {
            request.userNo = DataManager.GetUserNo();
            request.communityLang = ChatManager.GetSavedActiveLanguage();
        }

        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckConnect, request.ToJson());
        if (isCheckFinished)
            checkConnectCount++;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        bool isSuccessful = result == eServerResult.OK;
        switch (apiType)
        {
            case eServerAPIType.CheckConnect:
                canSendCheckConnect = true;
                if (isSuccessful)
                    HandleAnswer((CheckConnectClass)data);
                break;

            case eServerAPIType.DeleteMail:
                areMailsUnconfirmed = !isSuccessful;
                if (!isSuccessful)
                    CallAfter(CHECK_CONNECT_DELAY, DeleteMail);
                break;
        }
    }

    void HandleAnswer(CheckConnectClass news)
    {
        lastRecvData = news;
        if (GameManager.inited)
            ApplyState(news);
        else
            SetServerTime(news.serverTime);
        ReceiveMails(news.mailList);
        if (news.serverVersion is not null)
            Global.LATEST_VERSION = news.serverVersion;
        bool isNoticeOpen = isShown;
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

    /// <summary>Updates what the game shows of the server's state: time, island tickets, lost islands, chat and the sale.</summary>
    void ApplyState(CheckConnectClass news)
    {
        UserData player = DataManager.Instance.userData;
        TimeManager.Instance.CompareClock(news.serverTime);
        WebServerManager.Instance.SetCheckTime(news.ServerCheckTime);
        bool isIslandSeasonRunning = news.islandSeason != 0;
        if (isIslandSeasonRunning)
            player.islandData.LeaveEndedSeason(news.islandSeason);

        UpdateIslandTickets(player.userSaveData, news);
        WorldMapIsland.Instance.UpdateTicketLabels();
        LostIslandNotice.Instance.Show(news.myIslandLostLogNo);

        if (news.serverURL.Length > 0)
            SwitchServer(news.serverURL);
        ShowNewestChatLine(news);
        if (IsSaleRunning())
            Banner.ShowOncePerRun();
    }

    /// <summary>Takes over the server's counts of island tickets, unless the game already knows of a change that the server doesn't.</summary>
    static void UpdateIslandTickets(UserSaveDataClass player, CheckConnectClass news)
    {
        bool isWindowPayingTicket = WindowManager.Instance.HasBusyWindow;
        bool hasUnreportedTicket = WWWManager.Instance.Claims.IsOpen(eServerAPIType.IncreaseIslandTicket);
        if (isWindowPayingTicket || hasUnreportedTicket)
            return;
        player.islandTicket = news.islandTicket;
        player.islandParticipantTicket = news.islandParticipantTicket;
    }

    /// <summary>Switches to another game server. Its address comes without a scheme, so the present one is kept.</summary>
    void SwitchServer(string serverURL)
    {
        bool isEncrypted = DataManager.DEFAULT_SERVER_URL.StartsWith("https:", StringComparison.OrdinalIgnoreCase);
        string scheme = isEncrypted ? "https" : "http";
        DataManager.SwitchServer($"{scheme}://{serverURL}", replacesEarlierAddress: true, hasServerFailed: false);
    }

    /// <summary>Shows the newest chat line in the ticker, and marks the chat button. A line of the guild goes before one of the community.</summary>
    void ShowNewestChatLine(CheckConnectClass news)
    {
        bool hasNewGuildLine = World.Settings.GetInt(LastGuildChatKey) < news.lastGuildChatNo;
        bool isSeenInGuildWindow = hasNewGuildLine && WorldMapGuild.Instance.IsMainTabShown();
        if (isSeenInGuildWindow)
        {
            GuildChatManager.Instance.UpdateChatList();
            return;
        }

        bool hasNewCommunityLine = World.Settings.GetInt(LastChatKey) < news.lastChatNo;
        bool hasNewLine = hasNewGuildLine || hasNewCommunityLine;
        if (hasNewLine && !BlockListManager.Instance.IsInBlockList(news.chatNickname))
        {
            eChatType chatType = hasNewGuildLine ? eChatType.Guild : eChatType.Normal;
            TipMessageManager.Instance.ShowChatMessage(chatType, news.chatNickname ?? "", news.chatMessage ?? "");
        }

        if (hasNewGuildLine)
        {
            UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Guild);
            World.Settings.SetInt(LastGuildChatKey, news.lastGuildChatNo);
        }
        if (hasNewCommunityLine)
        {
            UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
            World.Settings.SetInt(LastChatKey, news.lastChatNo);
        }
    }

    /// <summary>Puts new mails into the mailbox. Mails that arrive before the player's record is loaded are ignored: the server sends them again.</summary>
    void ReceiveMails(MailInfoClass?[]? mails)
    {
        if (mails is not { Length: > 0 } || !GameManager.inited || areMailsUnconfirmed)
            return;

        areMailsUnconfirmed = true;
        foreach (MailInfoClass mail in mails.OfType<MailInfoClass>())
        {
            string? keyOfRepeatableMail = mail.claim;
            bool wasReceivedBefore = keyOfRepeatableMail is not null && !WWWManager.Instance.Claims.TryAddMail(keyOfRepeatableMail);
            if (!wasReceivedBefore)
                Util.SendMail(mail.title, mail.assetList);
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
        bool isAlreadyChecked = isCheckFinished;
        if (isAlreadyChecked)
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
        isCheckFinished = true;
    }

    /// <summary>Tells the player that he must update the game. As the check stays unfinished, the game can't be played.</summary>
    void PreventPlayingWithoutUpdate() => ShowUpdate(MustUpdate);

    /// <summary>Tells the player of an update. The server's own notice of it isn't shown any more.</summary>
    void OfferUpdate()
    {
        const int serversUpdateNoticeId = 1;
        receivedPopupIDList.Add(serversUpdateNoticeId);
        ShowUpdate(ShallUpdate);
    }

    /// <summary>Shows a notice of the server. Some of them end the game or prevent playing, so the player's record is saved before.</summary>
    void HandleNotice(CheckConnectClass news)
    {
        eSystemPopupType kind = news.systemPopup;
        if (!isCheckFinished && kind == ShallUpdate && IsTooOld(news))
        {
            PreventPlayingWithoutUpdate();
            return;
        }
        isCheckFinished = kind != Block;

        bool isAlreadyUpdated = kind is MustUpdate or ShallUpdate && Global.CompareVersion() == Ok;
        if (isAlreadyUpdated || receivedPopupIDList.Contains(news.systemPopupID))
            return;

        bool canPlayOn = kind is Custom or Notice or NewDownload or ShallUpdate or PrepareServerMaintance;
        if (canPlayOn)
        {
            if (!GameManager.inited)
                return;
        }
        else
        {
            isCheckFinished = false;
            if (GameManager.inited && kind is MustUpdate or NeedToReLogin or Block or ServerMaintance)
                DataManager.Instance.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);
        }

        receivedPopupIDList.Add(news.systemPopupID);
        Show(kind, news.systemMessageTitle, news.systemMessageContent, news.systemMessageButton, news.startTime, news.finishTime);
    }

    void ShowUpdate(eSystemPopupType kind) => Show(kind, "", "", "", "", "");

    /// <summary>Whether the server accepts only newer versions of the game.</summary>
    static bool IsTooOld(CheckConnectClass news) => CompareWithServer(news.serverMinVersion) is HaveToDownload or ShallYouDownload;

    static eVersionCompareResultType CompareWithServer(Version? server) => server is null ? Ok : Global.CLIENT_VERSION.CompareVersion(server);

    static string LastChatKey => $"{DataManager.GetMainServer()}LastQuickMessageNo";
    static string LastGuildChatKey => $"{DataManager.GetMainServer()}LastGuildMessageNo";
}
