using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The bar between the battle and the tabs. It shows tips to new players. For all others it only appears when somebody has written in the chat.
/// </summary>
public sealed class TipMessageManager : SingletonComponent<TipMessageManager>, iWindowListener
{
    /// <summary>Players who have ever cleared this stage of the forest see no more tips.</summary>
    const int StageWithoutTips = 50;

    /// <summary>Seconds for which the bar shows a chat message.</summary>
    const float ChatMessageTime = 180f;

    /// <summary>Seconds in which the bar, or a new tip, moves up.</summary>
    const float MoveTime = 1f;

    /// <summary>Seconds for which a tip stands still before it scrolls.</summary>
    const float RestTime = 2f;

    /// <summary>The speed with which a tip scrolls to the left, in canvas units per second.</summary>
    const float ScrollSpeed = 50f;

    const float Top = 530f;
    const float Height = 40f;
    const float TextLeft = 46f;
    const float TextTop = 8f;
    const float ViewWidth = Canvas.Width - TextLeft - 12f;

    /// <summary>The width of the label for tips. It is longer than any tip, so that no tip is cut off.</summary>
    const float WidthForLongestTip = 5000f;

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    SceneObject bar = null!;
    Label messageLabel = null!;

    /// <summary>The routine that shows a tip and lets it scroll.</summary>
    Routine? tipAnimation;

    /// <summary>The routine that moves the bar up or down.</summary>
    Routine? barAnimation;

    /// <summary>The index of the current tip; −1 before the first one.</summary>
    int currentTipIndex = -1;

    /// <summary>Seconds until the bar moves down again, after it has shown a chat message.</summary>
    float secondsUntilBarHides;

    /// <summary>The chat channel of the latest message, which opens when the player clicks the bar.</summary>
    eChatType latestChatType;

    static SceneObject Build()
    {
        // The bar is drawn behind the screens of the tabs, so that it can disappear behind them.
        var root = new SceneObject(nameof(TipMessageManager), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        TipMessageManager manager = root.AddComponent<TipMessageManager>();
        Panel bar = Kit.Panel(root, "bar", new Rect(0f, Top, Canvas.Width, Height));
        var bookBox = new Rect(12f, 8f, 26f, 26f);
        Kit.NineSlice(bar.Object, bar.Box, "tip bar");
        Kit.Icon(bar.Object, bookBox, "book");

        Panel textView = Kit.Panel(bar.Object, "view", new Rect(TextLeft, 0f, ViewWidth, Height));
        textView.ClipsContent = true;
        var textBox = new Rect(0f, TextTop, WidthForLongestTip, Height - 2f * TextTop);
        manager.messageLabel = Kit.Label(textView.Object, textBox, "", Theme.Hint with { Color = Theme.Parchment });

        bar.Object.AddComponent<Button>().Clicked = manager.OnClick_Bar;
        manager.bar = bar.Object;
        return root;
    }

    /// <summary>Whether the player is a beginner, who sees tips. The bar shows chat messages to all others.</summary>
    public static bool IsBarForTips() => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) < StageWithoutTips;

    /// <summary>
    /// Moves the bar up to show it, or down behind the tabs to hide it. Does nothing for players who see tips, because their bar always stays up.
    /// </summary>
    public void MoveBar(bool isUp, bool isAnimated)
    {
        if (IsBarForTips())
            return;
        barAnimation?.Stop();
        secondsUntilBarHides = isUp ? ChatMessageTime : 0f;
        float targetY = isUp ? Top : Top + Height;
        bar.SetActive(true);
        if (isAnimated)
            barAnimation = StartRoutine(coMoveBar(bar.Y, targetY));
        else
            FinishMove(targetY);
    }

    public void ShowChatMessage(eChatType chatType, string nickname, string msg)
    {
        latestChatType = chatType;
        bool isEmpty = nickname.Length == 0 || msg.Length == 0;
        if (IsBarForTips() || isEmpty)
            return;
        tipAnimation?.Stop();    // The last tip may still be scrolling.
        MoveBar(isUp: true, isAnimated: true);
        messageLabel.HasMarkup = false;
        messageLabel.Object.LocalPosition = new Vector3(0f, TextTop, 0f);
        messageLabel.Width = ViewWidth;
        messageLabel.Text = Phrase.NameAndValue(nickname, ToPlainText(msg));
    }

    /// <summary>Removes markup and line breaks from a chat message, so that it fits into one line.</summary>
    public static string ToPlainText(string message)
    {
        string text = Util.ToPlainText(message.Replace("<br>", " "));
        char[]? anyWhiteSpace = null;
        string[] words = text.Split(anyWhiteSpace, StringSplitOptions.RemoveEmptyEntries);
        return string.Join(' ', words);
    }

    /// <summary>
    /// Called when the player clicks the bar. For beginners the bar shows tips, and a click opens the window with all tips. For all others it shows new chat
    /// messages, and a click opens the chat.
    /// </summary>
    void OnClick_Bar()
    {
        if (MainMenu.IsBattleCovered)
            return;
        SoundManager.PlayButtonClick();
        if (IsBarForTips())
        {
            bool hasShownTip = currentTipIndex >= 0;
            int tipIndex = hasShownTip ? currentTipIndex : 0;
            WindowManager.Instance.Show(this, eWindowType.TipDetailInfo, tipIndex, eTipType.Normal);
            return;
        }
        MoveBar(isUp: false, isAnimated: true);
        ChatManager.Instance.ShowOrHide(show: true, (int)latestChatType);
    }

    protected override void OnFrame()
    {
        if (secondsUntilBarHides <= 0f)
            return;
        secondsUntilBarHides -= FrameTime;
        if (secondsUntilBarHides <= 0f)
            MoveBar(isUp: false, isAnimated: true);
    }

    public void ShowNextTipOrHideBar()
    {
        tipAnimation?.Stop();
        if (IsBarForTips())
            tipAnimation = StartRoutine(coShowNext());
        else
            MoveBar(isUp: false, isAnimated: false);
    }

    /// <summary>
    /// Shows one random tip: it moves up, stands still, and scrolls to the left until it is gone. The next tip waits until no window covers the bar.
    /// </summary>
    IEnumerator coShowNext()
    {
        bool isFirstTip = currentTipIndex < 0;
        int previousIndex = Math.Max(0, currentTipIndex);
        int minOffset = isFirstTip ? 0 : 1;    // An offset of 0 would show the previous tip again.
        int randomOffset = World.VisualRandom.Range(minOffset, TipTexts.TipCount);
        currentTipIndex = (previousIndex + randomOffset) % TipTexts.TipCount;
        messageLabel.Text = TipTexts.GetShortTip(currentTipIndex);
        messageLabel.Object.X = 0f;

        // The first tip doesn't move up, but is in its position from the beginning.
        float startTime = isFirstTip ? MoveTime : 0f;
        for (float time = startTime; time < MoveTime; time += FrameTimeUnlessPaused)
        {
            float distanceBelow = Height * (1f - Easings.InOut(time / MoveTime));
            messageLabel.Object.Y = TextTop + distanceBelow;
            yield return null;
        }
        messageLabel.Object.Y = TextTop;
        yield return Wait.Seconds(RestTime);

        while (messageLabel.Object.X > -messageLabel.TextSize.X)
        {
            messageLabel.Object.X -= ScrollSpeed * FrameTimeUnlessPaused;
            yield return null;
        }
        yield return Wait.Until(() => !WindowManager.Instance.IsAnyWindowOpen());
        ShowNextTipOrHideBar();
    }

    float FrameTimeUnlessPaused => GameManager.Instance.IsPause() ? 0f : FrameTime;

    IEnumerator coMoveBar(float startY, float targetY)
    {
        for (float time = FrameTime; time < MoveTime; time += FrameTime)
        {
            bar.Y = startY + (targetY - startY) * Easings.InOut(time / MoveTime);
            yield return null;
        }
        FinishMove(targetY);
    }

    /// <summary>Puts the bar at its final position. A hidden bar is deactivated, because otherwise it could be clicked between the buttons of a tab.</summary>
    void FinishMove(float y)
    {
        bar.Y = y;
        bar.SetActive(y == Top);
    }
}
