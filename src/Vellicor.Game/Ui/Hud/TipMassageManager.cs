using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// The bar between battle and tabs. New players read tips there; later it comes out only for a new line of the chat.
/// </summary>
public sealed class TipMassageManager : SingletonMono_Destroyable<TipMassageManager>, iMessageBox
{
    /// <summary>From this forest stage on the player needs no tips.</summary>
    const int StageWithoutTips = 50;

    const float APPEAR_MESSAGE_TIME = 180f, MoveTime = 1f, RestTime = 2f, Speed = 50f;
    const float Top = 530f, Height = 40f, TextX = 46f, TextY = 8f, TextWidth = Canvas.Width - TextX - 12f;

    /// <summary>No tip is longer: it scrolls, and isn't cut.</summary>
    const float TipWidth = 5000f;

    SceneObject main = null!, bar = null!;    // bound by Build
    Label message = null!;
    Routine? ieNext, ieShowBar;
    int curMessageIndex = -1;
    float remainTimeForHideBar;
    eChatType lastChatType;

    static SceneObject Build()
    {
        // Behind the content frame, so that it can sink there.
        var root = new SceneObject(nameof(TipMassageManager), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = -1 };
        TipMassageManager manager = root.AddComponent<TipMassageManager>();
        manager.main = new SceneObject("tips", root);
        Panel bar = Kit.Panel(manager.main, "bar", new Rect(0f, Top, Canvas.Width, Height));
        Kit.NineSlice(bar.Object, new Rect(0f, 0f, Canvas.Width, Height), "tip bar");
        Kit.Icon(bar.Object, new Rect(12f, 8f, 26f, 26f), "book");
        Panel view = Kit.Panel(bar.Object, "view", new Rect(TextX, 0f, TextWidth, Height));
        view.ClipsContent = true;
        manager.message = Kit.Label(view.Object, new Rect(0f, TextY, TipWidth, Height - 2f * TextY), "", Theme.Hint with { Color = Theme.Parchment });
        bar.Object.AddComponent<Button>().Clicked = manager.OnClick_Item;
        manager.bar = bar.Object;
        return root;
    }

    public void Init() => ShowNext();

    public static bool CanShowTip() => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) < StageWithoutTips;

    /// <summary>Switches the whole bar on or off; a raid does without it.</summary>
    public void SetShow(bool show) => main.SetActive(show);

    /// <summary>Lets the bar come out or sink. Tips keep it where it is.</summary>
    public void SetBarShow(bool show, bool playAni)
    {
        if (!main.ActiveSelf || CanShowTip())
            return;
        ieShowBar?.Stop();
        remainTimeForHideBar = show ? APPEAR_MESSAGE_TIME : 0f;
        float goal = show ? Top : Top + Height;
        bar.SetActive(true);
        if (playAni)
            ieShowBar = StartRoutine(ShowBarAni(bar.Y, goal));
        else
            Rest(goal);
    }

    public void ShowChatMessage(eChatType chatType, string nickname, string msg)
    {
        lastChatType = chatType;
        if (CanShowTip() || nickname.Length == 0 || msg.Length == 0)
            return;
        ieNext?.Stop();    // the last tip may still be on its way
        SetBarShow(show: true, playAni: true);
        message.HasMarkup = false;
        message.Object.LocalPosition = new(0f, TextY, 0f);
        message.Width = TextWidth;
        message.Text = Phrase.NameAndValue(nickname, ToPlainText(msg));
    }

    /// <summary>In one line.</summary>
    public static string ToPlainText(string message) =>
        string.Join(' ', Util.ToPlainText(message.Replace("<br>", " ")).Split(default(char[]), StringSplitOptions.RemoveEmptyEntries));

    public void OnClick_Item()
    {
        if (MainMenu.HidesBattle)
            return;
        SoundManager.PlayButtonClick();
        if (CanShowTip())
        {
            MessageBoxManager.Instance.Show(this, eMessageBoxType.TipDetailInfo, Math.Max(0, curMessageIndex), eTipType.Normal);
            return;
        }
        SetBarShow(show: false, playAni: true);
        ChatManager.Instance.SetShow(show: true, (int)lastChatType);
    }

    protected override void OnFrame()
    {
        if (remainTimeForHideBar > 0f && (remainTimeForHideBar -= FrameTime) <= 0f)
            SetBarShow(show: false, playAni: true);
    }

    void ShowNext()
    {
        ieNext?.Stop();
        if (CanShowTip())
            ieNext = StartRoutine(coShowNext());
        else
            SetBarShow(show: false, playAni: false);
    }

    /// <summary>One tip: it rises, rests and leaves to the left. The next one waits until no window covers the bar.</summary>
    IEnumerator coShowNext()
    {
        bool isFirst = curMessageIndex < 0;
        int step = isFirst ? 0 : 1;
        curMessageIndex = (Math.Max(0, curMessageIndex) + World.VisualRandom.Range(step, TipTexts.TipCount)) % TipTexts.TipCount;
        message.Text = TipTexts.GetShortTip(curMessageIndex);
        message.Object.X = 0f;
        for (float time = isFirst ? MoveTime : 0f; time < MoveTime; time += GameTime)
        {
            message.Object.Y = TextY + Height * (1f - Easings.InOut(time / MoveTime));
            yield return null;
        }
        message.Object.Y = TextY;
        yield return Wait.Seconds(RestTime);
        while (message.Object.X > -message.TextSize.X)
        {
            message.Object.X -= Speed * GameTime;
            yield return null;
        }
        yield return Wait.Until(() => !MessageBoxManager.Instance.IsActiveMessageBox());
        ShowNext();
    }

    /// <summary>Stands still while the game is paused.</summary>
    float GameTime => GameManager.Instance.IsPause() ? 0f : FrameTime;

    IEnumerator ShowBarAni(float from, float to)
    {
        for (float time = FrameTime; time < MoveTime; time += FrameTime)
        {
            bar.Y = from + (to - from) * Easings.InOut(time / MoveTime);
            yield return null;
        }
        Rest(to);
    }

    /// <summary>Once it has sunk, nobody touches it between the buttons that lie over it.</summary>
    void Rest(float place)
    {
        bar.Y = place;
        bar.SetActive(place == Top);
    }
}
