using System.Numerics;

namespace Vellicor.Game;

/// <summary>Says something short that needs no answer, in one of three places. Other players' deeds run through a line of their own.</summary>
public sealed partial class Toast : SingletonMono_Destroyable<Toast>, iMessageBox
{
    /// <summary>For what is announced but doesn't exist yet.</summary>
    public const string NotYet = "준비 중입니다.";

    const float UsualTime = 2.3f, LongestTime = 9999f, Left = 40f, Width = 640f, Height = 64f;

    static readonly string[] messages =
    [
        // in the order of eToastMessage
        "인벤토리가 가득 찼습니다. 인벤토리 정리 후 다시 시도해주세요.",
        "창고가 가득 찼습니다. 창고 정리 후 다시 시도해주세요.",
        "필요한 재화가 부족합니다.",
        "재료가 부족합니다.",
        "에러가 발생했습니다.",
        "인터넷 연결을 확인하세요.",
        "준비중입니다.",
        "아이템이 인벤토리에 없습니다.",
        "아이템이 우편함으로 발송되었습니다.",
    ];

    Panel place = null!;    // bound by Build
    Sprite plate = null!;
    Label label = null!;
    float sumTime, waitForHideTime;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(Toast), CanvasLayer.Get(eCanvasLayer.Hints)) { Order = 4 };
        Toast toast = root.Add<Toast>();
        toast.place = Kit.Panel(root, "toast", new Rect(Left, 0f, Width, Height));
        toast.plate = Kit.Plate(toast.place.Object, new Rect(0f, 0f, Width, Height), "toast");
        toast.label = Kit.Raw(toast.place.Object, new Rect(20f, 0f, Width - 40f, Height), "", Look.Body with { Size = 21f, LineHeight = 1.25f }, TextAlign.Centre, TextFit.Wrap);
        toast.place.Object.Add<Button>().Clicked = toast.OnClick_Message;
        toast.place.Object.SetActive(false);
        toast.BuildTicker(root);
        return root;
    }

    /// <summary>Says a source text in the player's language, with values in its places: what nearly every screen needs.</summary>
    public static void Tell(string source, params ReadOnlySpan<object?> values) =>
        Instance.Show(eToastType.NormalMessage, values.Length == 0 ? Locale.Text(source) : string.Format(Locale.Text(source), values), userNo: 0, UsualTime);

    public static void Tell(eToastMessage message) => Instance.Show(eToastType.NormalMessage, message, UsualTime);

    /// <summary>The fixed messages stay for the usual time, whatever is asked.</summary>
    public void Show(eToastType toastType, eToastMessage toastMessage, float waitForHideTime) => Show(toastType, GetMessage(toastMessage), userNo: 0, UsualTime);

    /// <param name="text">Already translated.</param>
    /// <param name="userNo">The player whom an event message is about.</param>
    /// <param name="waitForHideTime">From 10,000 seconds on the toast stays until the next touch, which also ends the pause.</param>
    public void Show(eToastType toastType, string text, int userNo, float waitForHideTime)
    {
        if (!GameManager.inited || GameManager.Instance.GetCurrentGameType() == eGameType.Raid)
            return;
        if (toastType == eToastType.EventMessage)
            Announce(text, userNo);
        else
            Open(toastType, text, waitForHideTime);
    }

    /// <summary>Says that a window or screen is still being made.</summary>
    public void ShowNotYet() => Open(eToastType.NormalMessage, Locale.Text(NotYet), UsualTime);

    /// <param name="hideAll">The line of other players' deeds too.</param>
    public void Hide(bool hideAll)
    {
        sumTime = 0f;
        place.Object.SetActive(false);
        if (hideAll)
            HideEvent();
    }

    public static string GetMessage(eToastMessage message) => (uint)message < (uint)messages.Length ? Locale.Text(messages[(int)message]) : "";

    public void OnClick_Message()
    {
        bool pauses = IsSticky;
        SoundManager.PlayButtonClick();
        Hide(hideAll: false);
        if (pauses)
            UIManager.Instance.SetPauseByIcon(pause: false);
    }

    protected override void OnFixedStep()
    {
        MoveTicker();
        if (!place.Object.ActiveSelf)
            return;
        if (IsSticky && World.Pointer.IsDown)
        {
            Hide(hideAll: false);
            UIManager.Instance.SetPauseByIcon(pause: false);
            return;
        }
        sumTime += World.DeltaTime;
        if (sumTime >= waitForHideTime)
            Hide(hideAll: false);
    }

    bool IsSticky => place.Object.ActiveSelf && waitForHideTime > LongestTime;

    void Open(eToastType toastType, string text, float seconds)
    {
        Hide(hideAll: false);
        waitForHideTime = seconds;
        label.Text = text;
        place.Height = plate.Height = label.Height = MathF.Max(Height, label.TextSize.Y + 24f);
        place.Object.SetActive(true);
        StopRoutines();
        Run(place.coPopIn(new Vector2(Left, toastType switch { eToastType.CenterMessage => 608f, eToastType.WorldMapMessage => 1024f, _ => 360f })));
    }
}
