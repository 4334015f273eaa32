using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>The popup above all windows. Each kind says something, and each has a way out.</summary>
public sealed class SystemPopup : Component
{
    const float Width = 560f, Inset = 32f, TitleHeight = 40f, ButtonHeight = 72f, Gap = 12f;

    /// <summary>Seconds from one try to reach the server to the next.</summary>
    const float DELAY_TIME = 20f, DELAY_TIME_FOR_UPDATE_STANDBY = 5f;

    readonly record struct Choice(string Caption, Action Clicked, bool IsMain = false);

    readonly WaitingDots dots = new(maxDots: 9, interval: 0.4f);
    SystemNotice notice = null!;    // bound by Build
    Label content = null!;
    float sumTime;

    internal static SystemPopup Build(SystemNotice notice)
    {
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.SystemPopups), nameof(SystemPopup), new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.BackdropColor;
        SystemPopup popup = cover.Object.AddComponent<SystemPopup>();
        popup.notice = notice;
        popup.Fill(cover.Object, popup.Choices());
        return popup;
    }

    /// <summary>Refreshes the times, and tries to reach the server again.</summary>
    protected override void OnFixedStep()
    {
        if (notice.Kind == ServerMaintance && World.EveryFrames(30))
            content.Text = ContentText();
        if (notice.Kind is not (ErrorConnectToServer or StandbyConnect))
            return;
        SystemPopupManager manager = SystemPopupManager.Instance;
        if (manager.IsServerBack())
        {
            manager.ClosePopup();
            return;
        }
        if (notice.Kind == StandbyConnect && dots.Step(World.DeltaTime))
            content.Text = ContentText();
        sumTime += World.DeltaTime;
        if (sumTime < (notice.Kind == StandbyConnect ? DELAY_TIME_FOR_UPDATE_STANDBY : DELAY_TIME))
            return;
        sumTime = 0f;
        manager.CheckConnect(forceCheck: false);
    }

    void Fill(SceneObject cover, Choice[] choices)
    {
        SceneObject box = Kit.Container(cover, "box", new Rect((Canvas.Width - Width) / 2f, 0f, Width, 0f));
        Sprite frame = Kit.NineSlice(box, default, "system popup");
        Kit.Label(box, new Rect(Inset, 24f, Width - 2f * Inset, TitleHeight), TitleText(),
            Theme.WindowTitle with { Color = Color.FromHex("FFC9B8"), BottomColor = null, Size = 28f }, TextAlign.Centre);
        content = Kit.Label(box, new Rect(Inset, 24f + TitleHeight + 16f, Width - 2f * Inset, 0f), ContentText(), Theme.Body, TextAlign.Centre, TextFit.Wrap);
        content.Height = MathF.Max(96f, content.TextSize.Y);
        float y = content.Object.Y + content.Height + 24f;
        if (notice.Kind is MustUpdate or ShallUpdate)
            content.Object.AddComponent<Button>().Clicked = OnClick_URL;
        float width = (Width - 2f * Inset - (choices.Length - 1) * Gap) / choices.Length;
        for (int i = 0; i < choices.Length; i++)
        {
            Choice choice = choices[i];
            var place = new Rect(Inset + i * (width + Gap), y, width, ButtonHeight);
            Action clicked = () => Click(choice.Clicked);
            KitButton button = choice.IsMain ? Kit.MainButton(box, place, "", clicked) : Kit.Button(box, place, "", clicked);
            button.Caption!.Text = choice.Caption;
        }
        frame.Size = new(Width, y + ButtonHeight + 28f);
        box.Y = MathF.Round((Canvas.Height - frame.Height) / 2f);
    }

    string TitleText() => notice.Kind switch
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
        _ => Told(notice.Title) ?? Locale.Text("게임 에러"),
    };

    string ContentText() => notice.Kind switch
    {
        MustUpdate => VersionText("새 업데이트 버전으로 접속해야 합니다.\r\n\r\n* 현재 클라이언트 버전: {0}\r\n* 최신 클라이언트 버전: {1}\r\n\r\n* 패치 내용: [00FF00][u]최신 패치 내용 확인[/u][-]"),
        ShallUpdate => VersionText("새 업데이트 버전이 있습니다.\r\n\r\n* 현재 클라이언트 버전: {0}\r\n* 최신 클라이언트 버전: {1}\r\n\r\n* 패치 내용: [00FF00][u]최신 패치 내용 확인[/u][-]"),
        NeedToReLogin => Locale.Text("게임에 재접속 해야 합니다.\r\n\r\n종료 후 다시 접속해주세요."),
        Block => Locale.Text("고객님께서는 불법 프로그램 사용, 게임 해킹등의 이유로 계정이 블럭 처리되었습니다.")
            + (SupportMail.Exists ? $"\r\n\r\n{Locale.Text("문의는 {0}(으)로 메일을 보내주세요.", SupportMail.Address)}" : "")
            + (World.Settings.GetInt(Util.GetUserNoKey()) is > 0 and var userNo ? $"\r\n\r\nID: {userNo}" : ""),
        GameQuit => Locale.Text("게임을 종료 할까요?"),
        ServerMaintance => $"{MaintenanceText}\r\n\r\n{Phrase.NameAndValue(Locale.Text("남은 시간"), SystemNotice.TimeUntil(notice.FinishTime))}",
        PrepareServerMaintance => $"{MaintenanceText}\r\n\r\n{Phrase.NameAndValue(Locale.Text("남은 시간"), SystemNotice.TimeUntil(notice.StartTime))}"
            + $"\r\n{Phrase.NameAndValue(Locale.Text("예상 작업 시간"), Util.GetRemainTimeInfoText(Util.GetDiffSec(notice.FinishTime, notice.StartTime)))}",
        StandbyConnect => $"{Locale.Text("서버가 매우 혼잡합니다.")}\r\n\r\n{Phrase.NameAndValue(Locale.Text("접속 대기순"), SystemPopupManager.Instance.GetRemainMyConnectTurnCount().ToNumberFormat())}\r\n{dots.Text}",
        Custom or Notice or NewDownload => OptionalTranslation.TranslateIfKnown(notice.Content),
        _ => Told(notice.Content) ?? Locale.Text("게임에 에러가 발생하여 게임을 종료해야합니다.\r\n\r\n종료 후 다시 접속해주세요."),
    };

    /// <summary>What the server says of an error. Null when it says nothing, and for a lost connection, of which the game tells in its own words.</summary>
    string? Told(string text) => notice.Kind == ErrorConnectToServer || text.Length == 0 ? null : OptionalTranslation.TranslateIfKnown(text);

    Choice[] Choices()
    {
        SystemPopupManager manager = SystemPopupManager.Instance;
        var close = new Choice(Locale.Text("확인"), manager.ClosePopup, IsMain: true);
        var quit = new Choice(Locale.Text("게임 종료"), Quit);
        eWebPage page = notice.Kind == NewDownload ? eWebPage.NewApp : eWebPage.Store;
        Choice[] download = WebPages.Has(page) ? [new(Locale.Text("다운로드"), () => WebPages.Open(page), IsMain: true)] : [];
        return notice.Kind switch
        {
            Custom => [close with { Caption = notice.Button.Length > 0 ? OptionalTranslation.TranslateIfKnown(notice.Button) : close.Caption }],
            Notice or PrepareServerMaintance => [close],
            MustUpdate => [quit, .. download],
            ShallUpdate or NewDownload => [close with { IsMain = download.Length == 0 }, .. download],
            GameQuit => [new(Locale.Text("취소"), manager.ClosePopup), new(Locale.Text("종료"), Quit, IsMain: true)],
            _ => [quit with { IsMain = true }],
        };
    }

    /// <summary>The patch notes.</summary>
    void OnClick_URL() => Click(() => WebPages.Open(eWebPage.Patches));

    static void Click(Action action)
    {
        SoundManager.Instance.PlaySound("Button Click");
        action();
    }

    static void Quit() => World.Current.GetService<IWindow>().Close();

    static string MaintenanceText => Locale.Text("쾌적한 서비스 제공을 위한 서버 점검을 진행합니다.");

    static string VersionText(string source) => Locale.Text(source, Global.CLIENT_VERSION.GetVersion(), Global.LATEST_VERSION.GetVersion());
}
