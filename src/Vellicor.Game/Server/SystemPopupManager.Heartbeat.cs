using System.Collections;
using static Vellicor.Protocol.eSystemPopupType;
using static Vellicor.Protocol.eVersionCompareResultType;
using Version = Roveru77.Version;

namespace Vellicor.Game;

/// <summary>The heartbeat: shows the server every few seconds that the player is here, and takes its news.</summary>
public sealed partial class SystemPopupManager : SingletonMono_Destroyable<SystemPopupManager>, iWWWResult
{
    const float CHECK_CONNECT_DELAY = 6f;

    readonly List<int> receivedPopupIDList = [];
    float sumTimeForCheckConnect;
    bool finishCheck, canSendCheckConnect = true;
    int checkConnectCount;
    CheckConnectClass? lastRecvData;
    Routine? ieDeleteMail;

    /// <summary>Mails came, and the server doesn't know yet that they are safe: it would send them again.</summary>
    bool areMailsOpen;

    public void Init()
    {
        canSendCheckConnect = true;
        sumTimeForCheckConnect = 0f;
        finishCheck = false;
        checkConnectCount = 0;
        lastRecvData = null;
    }

    public void ResetSumTime() => sumTimeForCheckConnect = 0f;

    public void RetryToConnect() => CheckConnect(forceCheck: false);

    /// <summary>The versions and notices of the start have been looked at.</summary>
    public bool IsFinishCheck() => finishCheck;

    public int GetCheckConnectCount() => checkConnectCount;

    public bool DoSaleEvent() =>
        lastRecvData is { doSaleEvent: true } && Util.GetDiffSec(lastRecvData.finishSaleEventDate, Util.Now()) >= 0;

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
        if (isShow || !GameManager.inited)
            return;
        if (sumTimeForCheckConnect < CHECK_CONNECT_DELAY)
            sumTimeForCheckConnect += World.DeltaTime;
        else
            CheckConnect(forceCheck: false);
    }

    /// <param name="forceCheck">Also while the answer to an earlier one is still on its way.</param>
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
            requestMailList = finishCheck && !areMailsOpen && GameManager.inited,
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
        if (finishCheck)
            checkConnectCount++;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.DeleteMail)
        {
            areMailsOpen = result != eServerResult.OK;
            if (areMailsOpen)
                CallAfter(CHECK_CONNECT_DELAY, DeleteMail);
        }
        if (apiType != eServerAPIType.CheckConnect)
            return;
        canSendCheckConnect = true;
        if (result != eServerResult.OK)
            return;
        var news = (CheckConnectClass)data;
        lastRecvData = news;
        if (GameManager.inited)
            TakeNews(news);
        else
            TakeTime(news.serverTime);
        TakeMails(news.mailList);
        if (news.serverVersion is not null)
            Global.LATEST_VERSION = news.serverVersion;
        if (isShow)
            return;
        if (news.systemPopup == None)
            CheckVersion(news);
        else
            TakeNotice(news);
    }

    static void TakeTime(string serverTime)
    {
        if (serverTime.IsTime(out DateTime told))
            TimeManager.serverTime = told;
    }

    void TakeNews(CheckConnectClass news)
    {
        UserData player = DataManager.Instance.userData;
        TimeManager.Instance.CheckAgainst(news.serverTime);
        WebServerManager.Instance.SetCheckTime(news.ServerCheckTime);
        if (news.islandSeason != 0)
            player.islandData.CheckUpdateSeason(news.islandSeason);
        // Server and game count differently while one of them hasn't heard yet of a ticket that was given or came back.
        if (!MessageBoxManager.Instance.HasRunning && !WWWManager.Instance.Claims.IsOpen(eServerAPIType.IncreaseIslandTicket))
            (player.userSaveData.islandTicket, player.userSaveData.islandParticipantTicket) = (news.islandTicket, news.islandParticipantTicket);
        WorldMapIsland.Instance.UpdateTicketLabel();
        WorldMapIslandMessage.Instance.Show(news.myIslandLostLogNo);
        if (news.serverURL.Length > 0)
            MoveTo(news.serverURL);
        TakeChatLine(news);
        if (DoSaleEvent())
            Banner.Offer();
    }

    /// <summary>The server names another one without its scheme: that stays.</summary>
    void MoveTo(string serverURL)
    {
        bool isEncrypted = DataManager.DEFAULT_SERVER_URL.StartsWith("https:", StringComparison.OrdinalIgnoreCase);
        DataManager.SetServerURL($"{(isEncrypted ? "https" : "http")}://{serverURL}", forceChange: true, changeByAuto: false);
    }

    /// <summary>One line at most goes into the ticker, the guild's first.</summary>
    void TakeChatLine(CheckConnectClass news)
    {
        bool isGuildNew = World.Settings.GetInt(LastGuildChatKey) < news.lastGuildChatNo;
        if (isGuildNew && WorldMapGuild.Instance.IsShowGuildMenuMain())
        {
            GuildChatManager.Instance.UpdateChatList();    // the player reads it there
            return;
        }
        bool isCommunityNew = World.Settings.GetInt(LastChatKey) < news.lastChatNo;
        if ((isGuildNew || isCommunityNew) && !BlockListManager.Instance.IsInBlockList(news.chatNickname))
            TipMassageManager.Instance.ShowChatMessage(isGuildNew ? eChatType.Guild : eChatType.Normal, news.chatNickname ?? "", news.chatMessage ?? "");
        if (isGuildNew)
        {
            UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Guild);
            World.Settings.SetInt(LastGuildChatKey, news.lastGuildChatNo);
        }
        if (isCommunityNew)
        {
            UIManager.Instance.SetShowNewMessageIcon(show: true, eChatType.Normal);
            World.Settings.SetInt(LastChatKey, news.lastChatNo);
        }
    }

    /// <summary>What comes before the player's record is there comes again.</summary>
    void TakeMails(MailInfoClass?[]? mails)
    {
        if (mails is not { Length: > 0 } || !GameManager.inited || areMailsOpen)
            return;
        areMailsOpen = true;
        foreach (MailInfoClass mail in mails.OfType<MailInfoClass>().Where(mail => mail.claim is null || WWWManager.Instance.Claims.TryAddMail(mail.claim)))
            Util.SendMail(mail.title, mail.assetList);
        ieDeleteMail?.Stop();
        ieDeleteMail = StartRoutine(coDeleteMail());
    }

    /// <summary>The server forgets the mails only when a save that holds them is safe.</summary>
    IEnumerator coDeleteMail()
    {
        int before = WWWManager.Instance.LastSave;
        DataManager.Instance.SaveNow();
        yield return Wait.Until(() => WWWManager.Instance.ConfirmedSave > before);
        DeleteMail();
    }

    void DeleteMail() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.DeleteMail);

    void CheckVersion(CheckConnectClass news)
    {
        if (finishCheck)
            return;
        eVersionCompareResultType verdict = Judge(news.serverVersion);
        if (IsTooOld(news) || verdict == HaveToDownload)
        {
            ShowUpdate(MustUpdate);
            return;
        }
        if (verdict == ShallYouDownload)
        {
            receivedPopupIDList.Add(1);
            ShowUpdate(ShallUpdate);
        }
        finishCheck = true;
    }

    void TakeNotice(CheckConnectClass news)
    {
        eSystemPopupType kind = news.systemPopup;
        if (!finishCheck && kind == ShallUpdate && IsTooOld(news))
        {
            ShowUpdate(MustUpdate);
            return;
        }
        finishCheck = kind != Block;
        if (kind is MustUpdate or ShallUpdate && Global.CompareVersion() == Ok || receivedPopupIDList.Contains(news.systemPopupID))
            return;
        if (kind is Custom or Notice or NewDownload or ShallUpdate or PrepareServerMaintance)
        {
            if (!GameManager.inited)
                return;
        }
        else
        {
            finishCheck = false;
            if (GameManager.inited && kind is MustUpdate or NeedToReLogin or Block or ServerMaintance)
                DataManager.Instance.ForceSaveData(passCheckPause: true, needToShowResult: true, forceSaveToServer: true);
        }
        receivedPopupIDList.Add(news.systemPopupID);
        Show(kind, news.systemMessageTitle, news.systemMessageContent, news.systemMessageButton, news.startTime, news.finishTime);
    }

    void ShowUpdate(eSystemPopupType kind) => Show(kind, "", "", "", "", "");

    static bool IsTooOld(CheckConnectClass news) => Judge(news.serverMinVersion) is HaveToDownload or ShallYouDownload;

    static eVersionCompareResultType Judge(Version? server) => server is null ? Ok : Global.CLIENT_VERSION.CompareVersion(server);

    static string LastChatKey => $"{DataManager.GetMainServer()}LastQuickMessageNo";
    static string LastGuildChatKey => $"{DataManager.GetMainServer()}LastGuildMessageNo";
}
