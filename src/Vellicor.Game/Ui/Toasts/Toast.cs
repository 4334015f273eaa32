using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Says something short that needs no answer, in one line above the battle. Messages wait for one another, and touches pass
/// through them. Other players' deeds run through a line of their own.
/// </summary>
public sealed partial class Toast : SingletonMono_Destroyable<Toast>, iMessageBox
{
    const float UsualTime = 2.3f, LongestTime = 9999f, Left = 72f, Width = 576f, Height = 56f;

    /// <summary>A raid's boss has the usual place.</summary>
    static float Top => GameManager.Instance.Kind.Has(eBattleTrait.Messages) ? 72f : 168f;

    /// <summary>Seconds that a message can be read, even when the next one waits or the player touches something.</summary>
    const float MinTime = 1.2f;

    /// <summary>So few that the last one comes while the player still knows what it is about.</summary>
    const int MaxWaiting = 2;

    static readonly string[] messages =
    [
        // in the order of eToastMessage
        "인벤토리가 가득 찼습니다. 인벤토리 정리 후 다시 시도해주세요.",
        "왕국 창고가 가득 찼습니다. 창고 정리 후 다시 시도해주세요.",
        "필요한 재화가 부족합니다.",
        "재료가 부족합니다.",
        "에러가 발생했습니다.",
        "인터넷 연결을 확인하세요.",
        "준비중입니다.",
        "아이템이 인벤토리에 없습니다.",
        "아이템이 우편함으로 발송되었습니다.",
    ];

    readonly record struct Message(string Text, float Seconds, bool IsOneOfMany = false);

    readonly List<Message> waiting = [];
    Panel place = null!;    // bound by Build
    Label label = null!;
    Message shown;
    /// <summary>Stays between the other messages until the next touch, which also ends the pause.</summary>
    string? pauseText;
    float sumTime;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(Toast), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 4 };
        Toast toast = root.AddComponent<Toast>();
        toast.place = Kit.Panel(root, "toast", new Rect(Left, 0f, Width, Height));
        Kit.NineSlice(toast.place.Object, new Rect(0f, 0f, Width, Height), "toast");
        toast.label = Kit.Label(toast.place.Object, new Rect(16f, 0f, Width - 32f, Height - 2f),
            "", Theme.Body with { Size = 20f, LineHeight = 1.2f }, TextAlign.Centre);
        toast.place.Object.SetActive(false);
        toast.BuildTicker();
        return root;
    }

    /// <summary>Says a source text in the player's language, with values in its places: what nearly every screen needs.</summary>
    public static void Show(string source, params ReadOnlySpan<object?> values) =>
        Instance.Show(eToastType.NormalMessage, values.Length == 0 ? Locale.Text(source) : Locale.Text(source, values), userNo: 0, UsualTime);

    public static void Show(eToastMessage message) => Instance.Show(eToastType.NormalMessage, message, UsualTime);

    /// <summary>What the player has got, or how things stand; translated already. It may be left out, so that no refusal belongs here.</summary>
    public static void ShowTranslated(string text) => Instance.Show(eToastType.NormalMessage, text, userNo: 0, UsualTime, isOneOfMany: true);

    /// <summary>The fixed messages stay for the usual time, whatever is asked.</summary>
    public void Show(eToastType toastType, eToastMessage toastMessage, float waitForHideTime) =>
        Show(toastType, GetMessage(toastMessage), userNo: 0, UsualTime);

    /// <param name="toastType">All but event messages share one place.</param>
    /// <param name="text">Already translated.</param>
    /// <param name="userNo">The player whom an event message is about.</param>
    /// <param name="waitForHideTime">Event messages don't need it. From 10,000 seconds on the toast stays until the next touch, which also ends the pause.</param>
    /// <param name="isOneOfMany">As for each gift that is taken: left out when too many wait.</param>
    public void Show(eToastType toastType, string text, int userNo, float waitForHideTime, bool isOneOfMany = false)
    {
        if (!GameManager.inited)
            return;
        if (toastType == eToastType.EventMessage)
            Announce(text, userNo);
        else if (waitForHideTime > LongestTime)
            pauseText = text;
        else
            Add(new Message(text, waitForHideTime, isOneOfMany));
    }

    /// <summary>The player has touched something: what could be read leaves.</summary>
    /// <param name="hideAll">The line of other players' deeds too.</param>
    public void Hide(bool hideAll)
    {
        if (sumTime >= MinTime)
            sumTime = shown.Seconds;
        if (hideAll)
            HideEvent();
    }

    public static string GetMessage(eToastMessage message) => (uint)message < (uint)messages.Length ? Locale.Text(messages[(int)message]) : "";

    protected override void OnFixedStep()
    {
        MoveTicker();
        if (pauseText is not null && World.Pointer.IsDown)
        {
            pauseText = null;
            UIManager.Instance.SetPauseByIcon(pause: false);
        }
        sumTime += World.DeltaTime;
        if (sumTime >= (waiting.Count > 0 ? MathF.Min(MinTime, shown.Seconds) : shown.Seconds))
            ShowNext();
    }

    /// <summary>Nothing waits twice, and what is said last is read last: of "on", "off", "on" the player must not keep "off" in mind.</summary>
    void Add(Message message)
    {
        waiting.Remove(message);
        if (waiting.Count == 0 && place.Object.ActiveSelf && message.Text == shown.Text)
            sumTime = 0f;
        else
            waiting.Add(message);
        if (waiting.Count > MaxWaiting)
            waiting.Remove(waiting.SkipLast(1).FirstOrDefault(older => older.IsOneOfMany));
        if (!place.Object.ActiveSelf)
            ShowNext();
    }

    void ShowNext()
    {
        Message next = waiting.FirstOrDefault();
        bool isOther = waiting.Remove(next);
        if (!isOther && pauseText is not null)
            (next, isOther) = (new Message(pauseText, Seconds: 0f), shown.Text != pauseText);
        (shown, sumTime) = (next, 0f);
        place.Object.SetActive(next != default);
        if (!isOther)
            return;
        label.Text = next.Text;
        StopRoutines();
        StartRoutine(place.coPopIn(new Vector2(Left, Top)));
    }
}
