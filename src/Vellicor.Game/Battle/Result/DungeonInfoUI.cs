using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The banner at the end of every battle away from the ladder: victory or defeat, and what was gained. It leaves by itself after some
/// seconds, or minutes once the player has touched the screen. A dungeon that was swept shows its gains with it, too.
/// </summary>
public sealed class DungeonInfoUI : SingletonMono_Destroyable<DungeonInfoUI>
{
    const float OpenTime = 0.5f, CloseTime = 5f, Width = 520f, CellSize = 72f,
        CellPitch = 80f, IconHeight = 76f, TitleHeight = 142f, FooterHeight = 64f, NoteHeight = 30f, Inset = 20f;
    const int MaxRewards = 12, Columns = 6;

    /// <summary>Says where gains lie.</summary>
    internal const string SentByMailNote = "아이템이 우편함으로 발송되었습니다.";

    /// <summary>Seconds that it stays after a touch, or behind a window or the chat. Perhaps the player has left, and nobody climbs the ladder.</summary>
    const float LongestWait = 600f;

    /// <summary>In the middle of the battle picture, below the boss and the messages of a raid, or in the middle of the screen when no battle was fought.</summary>
    static readonly Vector2 inBattle = new(360f, 318f), inRaid = new(360f, 404f), alone = new(360f, 640f);

    readonly MailBoxAssetItem[] rewardItem = new MailBoxAssetItem[MaxRewards];
    Panel cover = null!, banner = null!;    // bound by Build
    Sprite plate = null!, icon = null!, star = null!;
    Label title = null!, note = null!;
    KitButton button = null!;
    Vector2 place;
    float sumTime, waitedTime, openTime;
    bool stopAutoClose, justShow;

    /// <summary>When the frame began, a window or a page lay over it.</summary>
    bool wasCovered;

    static SceneObject Build()
    {
        // Below the windows, which the player has opened.
        var root = new SceneObject(nameof(DungeonInfoUI), CanvasLayer.Get(eCanvasLayer.Fade)) { DrawOrder = -1 };
        DungeonInfoUI screen = root.AddComponent<DungeonInfoUI>();
        screen.cover = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        screen.cover.BlocksTouches = true;
        screen.banner = Kit.Panel(root, "banner", new Rect(0f, 0f, Width, 0f));
        screen.banner.Object.AddComponent<Button>();    // what lies behind it isn't touched
        SceneObject content = screen.banner.Object;
        screen.star = Kit.Picture(content, new Rect(Width / 2f - 170f, -90f, 340f, 340f), Kit.Atlas, "rays");
        screen.plate = Kit.NineSlice(content, new Rect(0f, 0f, Width, 0f), "window");
        screen.icon = Kit.Icon(content, new Rect(Inset, 16f, Width - 2f * Inset, IconHeight), "");
        screen.title = Kit.Label(content, new Rect(Inset, 16f + IconHeight, Width - 2f * Inset, 44f), "", Theme.WindowTitle with { Size = 36f }, TextAlign.Centre);
        for (int i = 0; i < MaxRewards; i++)
            screen.rewardItem[i] = MailBoxAssetItem.Build(content, 0f, TitleHeight, CellSize);
        screen.note = Kit.Label(content, new Rect(Inset, 0f, Width - 2f * Inset, NoteHeight), "", Theme.Hint, TextAlign.Centre);
        screen.button = Kit.MainButton(content, new Rect(Width / 2f - 120f, 0f, 240f, FooterHeight), "확인", screen.OnClick_Confirm);
        screen.Hide();
        return root;
    }

    public bool IsShow() => Object.ActiveSelf;

    /// <param name="rewardItemlist">What was gained; it is on its way already.</param>
    /// <param name="justShow">No battle was fought, so none is left when the banner closes.</param>
    /// <param name="whereabouts">Says where the gains lie, unless the player has them in hand.</param>
    public void Show(eBattleResult battleResult, IReadOnlyList<AssetInfoClass> rewardItemlist, bool justShow, string whereabouts = "")
    {
        bool isWon = battleResult == eBattleResult.Win;
        this.justShow = justShow;
        (sumTime, waitedTime, openTime, stopAutoClose) = (0f, 0f, 0f, false);
        icon.SpriteName = isWon ? "victory" : "defeat";
        title.Text = Locale.Text(isWon ? "승리" : "패배");
        star.Object.SetActive(isWon);
        float height = ShowRewards(rewardItemlist);
        note.Text = whereabouts.Length > 0 && rewardItemlist.Count > 0 ? Locale.Text(whereabouts) : "";
        if (note.Text.Length > 0)
        {
            note.Object.Y = height - Inset - FooterHeight - 4f;
            height += NoteHeight;
        }
        plate.Height = banner.Height = height;
        button.Object.Y = height - Inset - FooterHeight;
        place = justShow ? alone : GameManager.Instance.Kind.Has(eBattleTrait.Messages) ? inBattle : inRaid;
        ShowCaption();
        Object.SetActive(true);
        Grow(0f);
        SoundManager.Instance.PlaySound(isWon ? "battle_win" : "battle_lose");
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>The list of levels is closed, or another battle begins: a raid leaves the list open behind it.</summary>
    public void HideSweepResult()
    {
        if (justShow)
            Hide();
    }

    /// <summary>Button, back key and countdown may meet: the battle is left once.</summary>
    public void DoExit()
    {
        if (!IsShow())
            return;
        Hide();
        if (!justShow)
            GameManager.Instance.LeaveMode();
    }

    [BackKey(eBackKeyOrder.Result)]
    static bool ExitByBackKey() => BackKeyAttribute.Close(Instance.IsShow() && !MainMenu.HidesBattle, Instance.DoExit);

    protected override void OnFrame()
    {
        // The touches that opened it, for a swept level, don't count; nor does one on a window over it.
        if (World.Pointer.WasPressedThisFrame && openTime >= OpenTime && !wasCovered)
            StopCountdown();
        bool isSeen = !MainMenu.HidesBattle;
        wasCovered = !isSeen || MessageBoxManager.Instance.IsActiveMessageBox();
        banner.Object.SetActive(isSeen);
        cover.Object.SetActive(isSeen && !justShow && openTime < OpenTime);    // the next level may be swept at once
        if (!isSeen || openTime >= OpenTime)
            return;
        openTime = MathF.Min(openTime + FrameTime, OpenTime);
        Grow(Easings.Open(openTime / OpenTime));
    }

    protected override void OnFixedStep()
    {
        if (stopAutoClose || wasCovered)
            waitedTime += World.DeltaTime;
        else
            sumTime += World.DeltaTime;
        if (sumTime >= CloseTime || waitedTime >= LongestWait && !UIManager.Instance.IsBusy)
            DoExit();
        else if (World.EveryFrames(10))
            ShowCaption();
    }

    /// <returns>The banner's height with them.</returns>
    float ShowRewards(IReadOnlyList<AssetInfoClass> rewards)
    {
        int count = Math.Min(rewards.Count, MaxRewards), rows = (count + Columns - 1) / Columns;
        float x = (Width - (Math.Min(count, Columns) - 1) * CellPitch - CellSize) / 2f;
        for (int i = 0; i < MaxRewards; i++)
        {
            rewardItem[i].SetActive(i < count);
            if (i >= count)
                continue;
            rewardItem[i].Init(rewards[i]);
            rewardItem[i].Object.LocalPosition = new Vector3(x + i % Columns * CellPitch, TitleHeight + i / Columns * CellPitch, 0f);
        }
        return TitleHeight + (rows > 0 ? rows * CellPitch + 6f : 0f) + FooterHeight + Inset;
    }

    void ShowCaption()
    {
        string caption = Locale.Text("확인");
        button.Caption!.Text = stopAutoClose ? caption : $"{caption} ({(int)MathF.Ceiling(CloseTime - sumTime)})";
    }

    void StopCountdown()
    {
        stopAutoClose = true;
        ShowCaption();
    }

    void OnClick_Confirm()
    {
        SoundManager.PlayButtonClick();
        DoExit();
    }

    void Grow(float scale) => banner.Object.ScaleAroundCentre(place, banner.Size, scale);
}
