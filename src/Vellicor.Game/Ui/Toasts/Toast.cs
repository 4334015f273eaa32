using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows short messages above the battle, one after the other. They need no answer, and clicks pass through them.
/// Messages about other players have a line of their own.
/// </summary>
public sealed partial class Toast : SingletonComponent<Toast>, iWindowListener
{
    /// <summary>Seconds for which most messages are shown.</summary>
    const float UsualTime = 2.3f;

    /// <summary>
    /// The max duration of all messages but one, in seconds. Only the message that the game is paused has a longer duration. It stays until the next click.
    /// </summary>
    const float MaxTimeOfOtherMessages = 9999f;

    /// <summary>The shortest time in seconds for which a message is shown, even if others are waiting or the player clicks.</summary>
    const float ReadingTime = 1.2f;

    /// <summary>
    /// If more messages than this are waiting, one that can be skipped is left out. Otherwise a message could appear so late that the player no longer knows
    /// its reason.
    /// </summary>
    const int MaxWaitingMessages = 2;

    const float Left = 72f;
    const float Width = 576f;
    const float Height = 56f;

    /// <summary>The upper edge of the messages. During raids they lie lower, because the boss's health bar is in the usual position.</summary>
    static float Top => GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen) ? 72f : 168f;

    /// <summary>The fixed messages, in the order of <see cref="eToastMessage"/>.</summary>
    static readonly string[] messages =
    [
        "인벤토리가 가득 찼습니다.",
        "왕국 창고가 가득 찼습니다.",
        "필요한 재화가 부족합니다.",
        "재료가 부족합니다.",
        "에러가 발생했습니다.",
        "인터넷 연결을 확인하세요.",
        "준비 중입니다.",
        "아이템이 인벤토리에 없습니다.",
        "아이템이 우편함으로 발송되었습니다.",
    ];

    /// <param name="Seconds">How long the message is shown.</param>
    /// <param name="CanBeSkipped">Whether the message is left out when too many are waiting.</param>
    readonly record struct Message(string Text, float Seconds, bool CanBeSkipped = false);

    readonly List<Message> waitingMessages = [];

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Panel panel = null!;
    Label label = null!;

    Message currentMessage;

    /// <summary>The message that the game is paused, or null. It is shown whenever no other message is, until the next click continues the game.</summary>
    string? gamePausedMessage;

    /// <summary>Seconds for which the current message has been shown.</summary>
    float shownTime;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(Toast), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 4 };
        Toast toast = root.AddComponent<Toast>();
        toast.panel = Kit.Panel(root, "toast", new Rect(Left, 0f, Width, Height));
        Kit.NineSlice(toast.panel.Object, toast.panel.Box, "toast");
        var textBox = new Rect(16f, 0f, Width - 32f, Height - 2f);
        TextStyle textStyle = Theme.Body with { Size = 20f, LineHeight = 1.2f };
        toast.label = Kit.Label(toast.panel.Object, textBox, "", textStyle, TextAlign.Centre);
        toast.panel.Object.SetActive(false);
        toast.BuildNewsLine();
        return root;
    }

    /// <summary>Translates a text, fills in the values, and shows it.</summary>
    public static void Show(string koreanText, params ReadOnlySpan<object?> values)
    {
        string text = values.Length == 0 ? Locale.Text(koreanText) : Locale.Text(koreanText, values);
        ShowTranslated(text, canBeSkipped: false);
    }

    public static void Show(eToastMessage message) => Instance.Show(eToastType.NormalMessage, message, UsualTime);

    /// <summary>Shows a text that is in the player's language already.</summary>
    /// <param name="canBeSkipped">
    /// Whether the message is left out when too many others are waiting. This must be false for a message that explains why something didn't work.
    /// </param>
    public static void ShowTranslated(string text, bool canBeSkipped = true) =>
        Instance.Show(eToastType.NormalMessage, text, userNo: 0, UsualTime, canBeSkipped);

    /// <summary>Shows a fixed message.</summary>
    /// <param name="waitForHideTime">Has no effect: fixed messages are always shown for the usual time.</param>
    public void Show(eToastType toastType, eToastMessage toastMessage, float waitForHideTime) =>
        Show(toastType, GetMessage(toastMessage), userNo: 0, UsualTime);

    /// <param name="toastType">Event messages appear in the news line, all other types above the battle.</param>
    /// <param name="text">The message in the player's language.</param>
    /// <param name="userNo">For event messages: the number of the player whom the message is about.</param>
    /// <param name="waitForHideTime">
    /// How many seconds the message is shown. With more than 9,999 seconds it stays until the next click, which also continues the paused game.
    /// </param>
    /// <param name="canBeSkipped">Whether the message is left out when too many are waiting.</param>
    public void Show(eToastType toastType, string text, int userNo, float waitForHideTime, bool canBeSkipped = false)
    {
        if (!GameManager.HasGameBegun)
            return;
        bool isMessageAboutPause = waitForHideTime > MaxTimeOfOtherMessages;
        if (toastType == eToastType.EventMessage)
            AddNews(text, userNo);
        else if (isMessageAboutPause)
            gamePausedMessage = text;
        else
            Add(new Message(text, waitForHideTime, canBeSkipped));
    }

    /// <summary>Called when the player clicks: hides the message, if it was shown long enough to be read.</summary>
    /// <param name="hideAll">Whether the news line about other players is hidden too.</param>
    public void Hide(bool hideAll)
    {
        bool wasShownLongEnough = shownTime >= ReadingTime;
        if (wasShownLongEnough)
            EndCurrentMessage();
        if (hideAll)
            HideNewsLine();
    }

    public static string GetMessage(eToastMessage message)
    {
        int index = (int)message;
        bool isKnown = index >= 0 && index < messages.Length;
        return isKnown ? Locale.Text(messages[index]) : "";
    }

    protected override void OnFixedStep()
    {
        ScrollNews();
        bool isPauseEndedByClick = gamePausedMessage is not null && World.Pointer.IsDown;
        if (isPauseEndedByClick)
        {
            gamePausedMessage = null;
            UIManager.Instance.SetPauseWithMessage(pause: false);
        }

        shownTime += World.DeltaTime;
        if (shownTime >= GetDurationOfCurrentMessage())
            ShowNext();
    }

    /// <summary>The seconds for which the current message is shown. They are fewer when other messages are waiting.</summary>
    float GetDurationOfCurrentMessage()
    {
        bool areOthersWaiting = waitingMessages.Count > 0;
        return areOthersWaiting ? MathF.Min(currentMessage.Seconds, ReadingTime) : currentMessage.Seconds;
    }

    /// <summary>
    /// Adds a message at the end of the waiting messages. If the same message is waiting already, it moves to the end. So after "on", "off" and
    /// "on" again, the player reads "on" last.
    /// </summary>
    void Add(Message newMessage)
    {
        RemoveEarlierCopy(newMessage);
        bool isShownNow = panel.Object.ActiveSelf && newMessage.Text == currentMessage.Text;
        if (isShownNow && waitingMessages.Count == 0)
            RestartCurrentMessage();
        else
            waitingMessages.Add(newMessage);

        if (waitingMessages.Count > MaxWaitingMessages)
            RemoveOldUnimportantMessage();
        if (!panel.Object.ActiveSelf)
            ShowNext();
    }

    void RemoveEarlierCopy(Message message) => waitingMessages.Remove(message);

    /// <summary>
    /// Ends the time for which the current message is shown. <see cref="OnFixedStep"/> then shows the next message, or hides the panel if there is none.
    /// </summary>
    void EndCurrentMessage() => shownTime = currentMessage.Seconds;

    /// <summary>Shows the current message for its whole duration again.</summary>
    void RestartCurrentMessage() => shownTime = 0f;

    /// <summary>Removes the oldest waiting message that can be skipped. The newest message always stays.</summary>
    void RemoveOldUnimportantMessage()
    {
        int newestIndex = waitingMessages.Count - 1;
        int index = waitingMessages.FindIndex(message => message.CanBeSkipped);
        if (index >= 0 && index < newestIndex)
            waitingMessages.RemoveAt(index);
    }

    /// <summary>Shows the next waiting message. If there is none, shows that the game is paused, or hides the panel if the game goes on.</summary>
    void ShowNext()
    {
        if (waitingMessages.Count > 0)
        {
            Message nextMessage = waitingMessages[0];
            waitingMessages.RemoveAt(0);
            ShowInPanel(nextMessage, isTextShownAlready: false);
        }
        else if (gamePausedMessage is not null)
        {
            const float untilNextMessage = 0f;
            bool isShownAlready = currentMessage.Text == gamePausedMessage;
            ShowInPanel(new Message(gamePausedMessage, untilNextMessage), isShownAlready);
        }
        else
        {
            HidePanel();
        }
    }

    void HidePanel()
    {
        currentMessage = default;
        shownTime = 0f;
        panel.Object.SetActive(false);
    }

    void ShowInPanel(Message message, bool isTextShownAlready)
    {
        currentMessage = message;
        shownTime = 0f;
        panel.Object.SetActive(true);
        if (isTextShownAlready)
            return;
        label.Text = message.Text;
        StopRoutines();
        StartRoutine(panel.coPopIn(new Vector2(Left, Top)));
    }
}
