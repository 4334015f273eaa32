using static Vellicor.Protocol.eSystemPopupType;

namespace Vellicor.Game;

/// <summary>A notice of the server that can wait: one line with a pulsing mark. A touch opens all of it.</summary>
public sealed class SystemMessage : SingletonMono_Destroyable<SystemMessage>
{
    const float Width = 570f, Height = 32f;

    readonly Pulse pulse = new(0.5f);
    SceneObject noticeBar = null!;    // bound by Build
    Sprite icon = null!;
    Label titleLabel = null!;
    SystemNotice notice = new(None);
    bool isShown;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(SystemMessage), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        SystemMessage message = root.AddComponent<SystemMessage>();
        Panel panel = Kit.Panel(root, "notice", new Rect(75f, 230f, Width, Height));
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, Height), "name plate");
        message.icon = Kit.Icon(panel.Object, new Rect(10f, 3f, 26f, 26f), "notice");
        message.titleLabel = Kit.Label(panel.Object, new Rect(44f, 0f, Width - 60f, Height), "", Theme.Hint with { Color = Theme.Caption });
        panel.Object.AddComponent<Button>().Clicked = message.OnClick_Item;
        message.noticeBar = panel.Object;
        message.Hide();
        return root;
    }

    public void Show(SystemNotice notice)
    {
        (this.notice, isShown) = (notice, true);
        pulse.Restart();
        UpdateTitle();
    }

    public void Hide()
    {
        isShown = false;
        noticeBar.SetActive(false);
    }

    public bool IsShow() => isShown;

    /// <summary>An announced maintenance stays announced.</summary>
    public void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        if (notice.Kind != PrepareServerMaintance)
            Hide();
        SystemPopupManager.Instance.ShowPopup(notice);
    }

    protected override void OnFixedStep()
    {
        noticeBar.SetActive(isShown && GameManager.Instance.IsOnLadder);    // other battles have no place for it
        if (!IsShow() || GameManager.Instance.IsPause())
            return;
        pulse.Step(World.DeltaTime);
        icon.Color = Color.White.WithOpacity(1f - 0.75f * pulse.Value);
        if (notice.Kind == PrepareServerMaintance && World.EveryFrames(60))
            UpdateTitle();
    }

    void UpdateTitle()
    {
        titleLabel.Text = notice.Kind switch
        {
            Notice => Locale.Text("공지사항"),
            ShallUpdate => Locale.Text("업데이트 안내"),
            NewDownload => Locale.Text("새 앱 출시 안내"),
            PrepareServerMaintance => Phrase.WithNote(Locale.Text("서버 점검"), Phrase.NameAndValue(Locale.Text("남은 시간"), SystemNotice.TimeUntil(notice.StartTime))),
            _ => OptionalTranslation.TranslateIfKnown(notice.Title),
        };
        if (notice.Kind == PrepareServerMaintance && Util.GetDiffSec(notice.StartTime, Util.Now()) <= 0)
            SystemPopupManager.Instance.ShowPopup(new SystemNotice(ServerMaintance, FinishTime: notice.FinishTime));
    }
}
