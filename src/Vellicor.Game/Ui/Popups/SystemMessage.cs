using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>A line on the main screen with a notice from the server that isn't urgent. Its icon pulses, and a click opens the whole notice.</summary>
public sealed class SystemMessage : SingletonComponent<SystemMessage>
{
    const float Width = 570f;
    const float Height = 32f;

    /// <summary>Seconds that the icon takes to fade out, and again to fade in.</summary>
    const float PulseTime = 0.5f;

    readonly Pulse pulse = new(PulseTime);

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    SceneObject noticeBar = null!;
    Sprite icon = null!;
    Label titleLabel = null!;

    SystemNotice notice = new(None);
    bool isShown;

    static SceneObject Build()
    {
        var barBox = new Rect(75f, 230f, Width, Height);
        var iconBox = new Rect(10f, 3f, 26f, 26f);
        var titleBox = new Rect(44f, 0f, Width - 60f, Height);
        var root = new SceneObject(nameof(SystemMessage), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        SystemMessage message = root.AddComponent<SystemMessage>();
        Panel panel = Kit.Panel(root, "notice", barBox);
        Kit.NineSlice(panel.Object, panel.Box, "name plate");
        message.icon = Kit.Icon(panel.Object, iconBox, "notice");
        message.titleLabel = Kit.Label(panel.Object, titleBox, "", Theme.Hint with { Color = Theme.Caption });
        panel.Object.AddComponent<Button>().Clicked = message.OnClick_Notice;
        message.noticeBar = panel.Object;
        message.Hide();
        return root;
    }

    public void Show(SystemNotice notice)
    {
        this.notice = notice;
        isShown = true;
        pulse.Restart();
        UpdateTitle();
        ShowPopupWhenMaintenanceStarts();
    }

    public void Hide()
    {
        isShown = false;
        noticeBar.SetActive(false);
    }

    /// <summary>
    /// Called when the player clicks the line with the notice. Opens the whole notice and hides the line. Only the line about a coming maintenance stays.
    /// </summary>
    public void OnClick_Notice()
    {
        SoundManager.PlayButtonClick();
        if (notice.Kind != PrepareServerMaintance)
            Hide();
        SystemPopupManager.Instance.ShowPopup(notice);
    }

    protected override void OnFixedStep()
    {
        const float maxTransparency = 0.75f;
        const int framesBetweenUpdates = 60;

        if (!isShown)
            return;
        noticeBar.SetActive(GameManager.Instance.IsOnLadder);    // other battles need the room
        if (GameManager.Instance.IsPause())
            return;

        pulse.Step(World.DeltaTime);
        icon.Color = Color.White.WithOpacity(1f - maxTransparency * pulse.Value);
        if (notice.Kind == PrepareServerMaintance && World.EveryFrames(framesBetweenUpdates))
        {
            UpdateTitle();
            ShowPopupWhenMaintenanceStarts();
        }
    }

    void UpdateTitle()
    {
        titleLabel.Text = notice.Kind switch
        {
            Notice => Locale.Text("공지사항"),
            ShallUpdate => Locale.Text("업데이트 안내"),
            NewDownload => Locale.Text("새 앱 출시 안내"),
            PrepareServerMaintance => GetMaintenanceTitle(),
            _ => OptionalTranslation.TranslateIfKnown(notice.Title),
        };
    }

    void ShowPopupWhenMaintenanceStarts()
    {
        bool hasMaintenanceStarted = notice.Kind == PrepareServerMaintance && Util.GetDiffSec(notice.StartTime, Util.Now()) <= 0;
        if (hasMaintenanceStarted)
            SystemPopupManager.Instance.ShowPopup(new SystemNotice(ServerMaintance, FinishTime: notice.FinishTime));
    }

    string GetMaintenanceTitle()
    {
        string remainingTime = Phrase.NameAndValue(Locale.Text("남은 시간"), SystemNotice.GetTimeUntil(notice.StartTime));
        return Phrase.WithNote(Locale.Text("서버 점검"), remainingTime);
    }
}
