using System.Numerics;
using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>A popup above all windows that shows an urgent notice from the server, or the question whether the player wants to quit.</summary>
public sealed class SystemPopup : Component
{
    const float Width = 560f;
    const float Padding = 32f;
    const float TitleTop = 24f;
    const float TitleHeight = 40f;
    const float ContentMinHeight = 96f;
    const float ButtonHeight = 72f;
    const float ButtonGap = 12f;

    /// <summary>Seconds between two attempts to reach the server.</summary>
    const float RetryInterval = 20f;

    /// <summary>Seconds between two requests for the player's position in the queue of a crowded server.</summary>
    const float QueueUpdateInterval = 5f;

    /// <summary>A button of the popup.</summary>
    /// <param name="IsMain">Whether the button is highlighted.</param>
    readonly record struct Choice(string Caption, Action Clicked, bool IsMain = false);

    /// <summary>The dots that show that the player is still in the queue.</summary>
    readonly WaitingDots dots = new(maxDots: 9, interval: 0.4f);

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    SystemNotice notice = null!;
    Label contentLabel = null!;

    /// <summary>Seconds since the last attempt to reach the server.</summary>
    float secondsSinceRequest;

    internal static SystemPopup Build(SystemNotice notice)
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.SystemPopups), nameof(SystemPopup), canvasBounds);
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, canvasBounds, Kit.Atlas, "white").Color = Theme.BackdropColor;
        SystemPopup popup = cover.Object.AddComponent<SystemPopup>();
        popup.notice = notice;
        popup.BuildBox(cover.Object, popup.GetChoices());
        return popup;
    }

    /// <summary>
    /// During a maintenance of the server, updates the remaining time. If the server didn't answer or has put the player into a queue, tries to reach it again.
    /// </summary>
    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 30;
        if (notice.Kind == ServerMaintance && World.EveryFrames(framesBetweenUpdates))
            contentLabel.Text = GetContentText();
        if (notice.Kind is ErrorConnectToServer or StandbyConnect)
            WaitForServer();
    }

    /// <summary>Closes the popup when the server can be reached again. Until then, sends a request from time to time.</summary>
    void WaitForServer()
    {
        SystemPopupManager manager = SystemPopupManager.Instance;
        if (manager.IsServerBack())
        {
            manager.ClosePopup();
            return;
        }

        bool isInQueue = notice.Kind == StandbyConnect;
        if (isInQueue && dots.TryAddDot(World.DeltaTime))
            contentLabel.Text = GetContentText();

        secondsSinceRequest += World.DeltaTime;
        float secondsBetweenRequests = isInQueue ? QueueUpdateInterval : RetryInterval;
        if (secondsSinceRequest < secondsBetweenRequests)
            return;
        secondsSinceRequest = 0f;
        manager.SendHeartbeat(forceCheck: false);
    }

    /// <summary>Builds the title, the text and the buttons, and makes the popup as high as they need.</summary>
    void BuildBox(SceneObject cover, Choice[] choices)
    {
        const float contentWidth = Width - 2f * Padding;
        const float gapBelowTitle = 16f, gapAboveButtons = 24f, gapBelowButtons = 28f;
        SceneObject box = Kit.Container(cover, "box", new Rect((Canvas.Width - Width) / 2f, 0f, Width, 0f));
        Rect boxSetAtEnd = default;
        Sprite frame = Kit.NineSlice(box, boxSetAtEnd, "system popup");

        TextStyle titleStyle = Theme.WindowTitle with { Color = Color.FromHex("FFC9B8"), BottomColor = null, Size = 28f };
        Kit.Label(box, new Rect(Padding, TitleTop, contentWidth, TitleHeight), GetTitleText(), titleStyle, TextAlign.Centre);

        var contentBox = new Rect(Padding, TitleTop + TitleHeight + gapBelowTitle, contentWidth, 0f);
        contentLabel = Kit.Label(box, contentBox, GetContentText(), Theme.Body, TextAlign.Centre, TextFit.Wrap);
        contentLabel.Height = MathF.Max(ContentMinHeight, contentLabel.TextSize.Y);
        if (notice.Kind is MustUpdate or ShallUpdate)
            contentLabel.Object.AddComponent<Button>().Clicked = OnClick_PatchNotes;

        float buttonTop = contentLabel.Object.Y + contentLabel.Height + gapAboveButtons;
        BuildButtons(box, buttonTop, contentWidth, choices);
        frame.Size = new Vector2(Width, buttonTop + ButtonHeight + gapBelowButtons);
        box.Y = MathF.Round((Canvas.Height - frame.Height) / 2f);
    }

    static void BuildButtons(SceneObject box, float top, float contentWidth, Choice[] choices)
    {
        float buttonWidth = (contentWidth - (choices.Length - 1) * ButtonGap) / choices.Length;
        for (int i = 0; i < choices.Length; i++)
        {
            Choice choice = choices[i];
            var buttonBox = new Rect(Padding + i * (buttonWidth + ButtonGap), top, buttonWidth, ButtonHeight);
            Action onClicked = () => RunWithClickSound(choice.Clicked);
            if (choice.IsMain)
                Kit.MainButtonWithTranslatedText(box, buttonBox, choice.Caption, onClicked);
            else
                Kit.ButtonWithTranslatedText(box, buttonBox, choice.Caption, onClicked);
        }
    }

    string GetTitleText() => notice.Kind switch
    {
        Custom => OptionalTranslation.TranslateIfKnown(notice.Title),
        Notice => Locale.Text("공지사항"),
        MustUpdate => Locale.Text("필수 업데이트 안내"),
        ShallUpdate => Locale.Text("업데이트 안내"),
        NeedToReLogin => Locale.Text("재접속 필요"),
        Block => Locale.Text("계정 블럭"),
        NewDownload => Locale.Text("새 앱 출시 안내"),
        GameQuit => Locale.Text("게임 종료"),
        ServerMaintance or PrepareServerMaintance => Locale.Text("서버 점검"),
        StandbyConnect => Locale.Text("접속 대기"),
        _ => GetServerText(notice.Title) ?? Locale.Text("게임 에러"),
    };

    string GetContentText() => notice.Kind switch
    {
        MustUpdate => GetVersionText("새 업데이트 버전으로 접속해야 합니다.\r\n\r\n* 현재 클라이언트 버전: {0}\r\n* 최신 클라이언트 버전: {1}\r\n\r\n* 패치 내용: [00FF00][u]최신 패치 내용 확인[/u][-]"),
        ShallUpdate => GetVersionText("새 업데이트 버전이 있습니다.\r\n\r\n* 현재 클라이언트 버전: {0}\r\n* 최신 클라이언트 버전: {1}\r\n\r\n* 패치 내용: [00FF00][u]최신 패치 내용 확인[/u][-]"),
        NeedToReLogin => Locale.Text("게임에 재접속해야 합니다.\r\n\r\n종료 후 다시 접속해주세요."),
        Block => GetBlockText(),
        GameQuit => Locale.Text("게임을 종료할까요?"),
        ServerMaintance => GetMaintenanceText(remainingUntil: notice.FinishTime),
        PrepareServerMaintance => $"{GetMaintenanceText(remainingUntil: notice.StartTime)}\r\n{GetMaintenanceDuration()}",
        StandbyConnect => GetQueueText(),
        Custom or Notice or NewDownload => OptionalTranslation.TranslateIfKnown(notice.Content),
        _ => GetServerText(notice.Content) ?? Locale.Text("게임에 에러가 발생하여 게임을 종료해야 합니다.\r\n\r\n종료 후 다시 접속해주세요."),
    };

    /// <summary>Says that the account is blocked, where the player can ask why, and which number the account has.</summary>
    string GetBlockText()
    {
        string text = Locale.Text("고객님의 계정은 불법 프로그램 사용, 게임 해킹 등의 이유로 블럭 처리되었습니다.");
        if (SupportMail.Exists)
            text += $"\r\n\r\n{Locale.Text("문의는 {0}(으)로 메일을 보내주세요.", SupportMail.Address)}";
        int userNo = World.Settings.GetInt(Util.GetUserNoKey());
        if (userNo > 0)
            text += $"\r\n\r\nID: {userNo}";
        return text;
    }

    static string GetMaintenanceText(string remainingUntil)
    {
        string explanation = Locale.Text("쾌적한 서비스 제공을 위한 서버 점검을 진행합니다.");
        string remainingTime = Phrase.NameAndValue(Locale.Text("남은 시간"), SystemNotice.GetTimeUntil(remainingUntil));
        return $"{explanation}\r\n\r\n{remainingTime}";
    }

    string GetMaintenanceDuration()
    {
        string duration = Util.GetDurationText(Util.GetDiffSec(notice.FinishTime, notice.StartTime));
        return Phrase.NameAndValue(Locale.Text("예상 작업 시간"), duration);
    }

    /// <summary>Says that the server is crowded, and how many players wait before this one.</summary>
    string GetQueueText()
    {
        string position = SystemPopupManager.Instance.GetPositionInQueue().ToNumberFormat();
        return $"{Locale.Text("서버가 매우 혼잡합니다.")}\r\n\r\n{Phrase.NameAndValue(Locale.Text("접속 대기순"), position)}\r\n{dots.Text}";
    }

    /// <summary>The translation of a text that the server has sent about an error. Null if the text is empty or the error is a lost connection.</summary>
    string? GetServerText(string text)
    {
        if (notice.Kind == ErrorConnectToServer || text.Length == 0)
            return null;
        return OptionalTranslation.TranslateIfKnown(text);
    }

    /// <summary>The buttons of the popup, from left to right.</summary>
    Choice[] GetChoices()
    {
        Action closePopup = SystemPopupManager.Instance.ClosePopup;
        var confirm = new Choice(Locale.Text("확인"), closePopup, IsMain: true);
        var cancel = new Choice(Locale.Text("취소"), closePopup);
        var quitGame = new Choice(Locale.Text("게임 종료"), Quit);
        switch (notice.Kind)
        {
            case Custom:
                bool hasOwnCaption = notice.Button.Length > 0;
                return hasOwnCaption ? [confirm with { Caption = OptionalTranslation.TranslateIfKnown(notice.Button) }] : [confirm];
            case Notice or PrepareServerMaintance:
                return [confirm];
            case MustUpdate:
                return AddDownloadButton(quitGame, eWebPage.Store);
            case ShallUpdate:
                return AddDownloadButton(confirm, eWebPage.Store);
            case NewDownload:
                return AddDownloadButton(confirm, eWebPage.NewApp);
            case GameQuit:
                var quit = new Choice(Locale.Text("종료"), Quit, IsMain: true);
                return [cancel, quit];
            default:
                return [quitGame with { IsMain = true }];
        }
    }

    /// <summary>Returns the given button and a highlighted one that opens the web page for the download. Without such a page, only the given button.</summary>
    static Choice[] AddDownloadButton(Choice otherButton, eWebPage page)
    {
        if (!WebPages.Has(page))
            return [otherButton];
        var download = new Choice(Locale.Text("다운로드"), () => WebPages.Open(page), IsMain: true);
        return [otherButton with { IsMain = false }, download];
    }

    void OnClick_PatchNotes() => RunWithClickSound(() => WebPages.Open(eWebPage.Patches));

    static void RunWithClickSound(Action action)
    {
        SoundManager.Instance.PlaySound("Button Click");
        action();
    }

    static void Quit() => World.Current.GetService<IWindow>().Close();

    static string GetVersionText(string text) => Locale.Text(text, Global.CLIENT_VERSION.GetVersion(), Global.LATEST_VERSION.GetVersion());
}
