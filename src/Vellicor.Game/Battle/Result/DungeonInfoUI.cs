using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The banner with the result of a battle away from the stage ladder: victory or defeat, and the rewards. The banner closes by itself after some seconds, or
/// after some minutes if the player has touched the screen. It also shows the rewards of a dungeon that is cleared without a battle.
/// </summary>
public sealed class DungeonInfoUI : SingletonMono_Destroyable<DungeonInfoUI>
{
    /// <summary>Seconds in which the banner opens. Touches don't count before.</summary>
    const float OpenTime = 0.5f;

    /// <summary>Seconds after which the banner closes by itself.</summary>
    const float CloseTime = 5f;

    /// <summary>Seconds after which the banner also closes if the player has touched the screen or opened a window. The player may have gone away.</summary>
    const float MaxWaitTime = 600f;

    // Sizes in canvas units.
    const float Width = 520f;
    const float Inset = 20f;
    const float IconHeight = 76f;
    const float TitleHeight = 142f;
    const float FooterHeight = 64f;
    const float NoteHeight = 30f;

    // The rewards stand in rows of six cells.
    const int MaxRewards = 12, RewardsPerRow = 6;
    const float CellSize = 72f, CellPitch = 80f;

    /// <summary>The text that says that the rewards have been sent by mail.</summary>
    internal const string SentByMailNote = "아이템이 우편함으로 발송되었습니다.";

    /// <summary>The middle of the banner after a battle.</summary>
    static readonly Vector2 battlePosition = new(360f, 318f);

    /// <summary>The middle of the banner after a raid: below the bar of the boss and the messages.</summary>
    static readonly Vector2 raidPosition = new(360f, 404f);

    /// <summary>The middle of the banner when there was no battle.</summary>
    static readonly Vector2 screenCentre = new(360f, 640f);

    readonly MailBoxAssetItem[] rewardItem = new MailBoxAssetItem[MaxRewards];

    /// <summary>An invisible panel that takes all touches while the banner opens.</summary>
    Panel touchBlocker = null!;    // assigned by Build

    Panel banner = null!;
    Sprite background = null!, icon = null!, rays = null!;
    Label title = null!, note = null!;
    KitButton button = null!;
    Vector2 position;

    /// <summary>Seconds of the countdown that have elapsed.</summary>
    float sumTime;

    /// <summary>Seconds in which the countdown has stood still.</summary>
    float waitedTime;

    /// <summary>Seconds since the banner started to open, up to <see cref="OpenTime"/>.</summary>
    float openTime;

    /// <summary>Whether the player has stopped the countdown after which the banner closes.</summary>
    bool stopAutoClose;

    /// <summary>Whether there was no battle, so that closing the banner leaves none.</summary>
    bool justShow;

    /// <summary>Whether a window or another screen was over the banner in the last frame.</summary>
    bool wasCovered;

    static SceneObject Build()
    {
        // The banner is drawn below the windows, because the player has opened them.
        var root = new SceneObject(nameof(DungeonInfoUI), CanvasLayer.Get(eCanvasLayer.Fade)) { DrawOrder = -1 };
        DungeonInfoUI screen = root.AddComponent<DungeonInfoUI>();
        screen.touchBlocker = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        screen.touchBlocker.BlocksTouches = true;
        screen.banner = Kit.Panel(root, "banner", new Rect(0f, 0f, Width, 0f));
        // A button that does nothing keeps touches from what is behind the banner.
        screen.banner.Object.AddComponent<Button>();

        SceneObject content = screen.banner.Object;
        const float innerWidth = Width - 2f * Inset;
        screen.rays = Kit.Picture(content, new Rect(Width / 2f - 170f, -90f, 340f, 340f), Kit.Atlas, "rays");
        screen.background = Kit.NineSlice(content, new Rect(0f, 0f, Width, 0f), "window");
        screen.icon = Kit.Icon(content, new Rect(Inset, 16f, innerWidth, IconHeight), "");
        screen.title = Kit.Label(content, new Rect(Inset, 16f + IconHeight, innerWidth, 44f), "", Theme.WindowTitle with { Size = 36f }, TextAlign.Centre);
        for (int i = 0; i < MaxRewards; i++)
            screen.rewardItem[i] = MailBoxAssetItem.Build(content, 0f, TitleHeight, CellSize);
        screen.note = Kit.Label(content, new Rect(Inset, 0f, innerWidth, NoteHeight), "", Theme.Hint, TextAlign.Centre);
        screen.button = Kit.MainButton(content, new Rect(Width / 2f - 120f, 0f, 240f, FooterHeight), "확인", screen.OnClick_Confirm);
        screen.Hide();
        return root;
    }

    public bool IsShow() => Object.ActiveSelf;

    /// <param name="rewardItemlist">The rewards, which the player has already got or which are on their way.</param>
    /// <param name="justShow">Whether there was no battle, so that closing the banner leaves none.</param>
    /// <param name="whereabouts">A text that says where the rewards are, if the player hasn't got them yet.</param>
    public void Show(eBattleResult battleResult, IReadOnlyList<AssetInfoClass> rewardItemlist, bool justShow, string whereabouts = "")
    {
        bool isVictory = battleResult == eBattleResult.Win;
        this.justShow = justShow;
        sumTime = 0f;
        waitedTime = 0f;
        openTime = 0f;
        stopAutoClose = false;

        icon.SpriteName = isVictory ? "victory" : "defeat";
        title.Text = Locale.Text(isVictory ? "승리" : "패배");
        rays.Object.SetActive(isVictory);
        float height = ShowRewards(rewardItemlist);
        bool hasNote = whereabouts.Length > 0 && rewardItemlist.Count > 0;
        note.Text = hasNote ? Locale.Text(whereabouts) : "";
        if (hasNote)
        {
            note.Object.Y = height - Inset - FooterHeight - 4f;
            height += NoteHeight;
        }
        background.Height = height;
        banner.Height = height;
        button.Object.Y = height - Inset - FooterHeight;
        position = GetPosition();

        UpdateButtonCaption();
        Object.SetActive(true);
        SetScale(0f);
        SoundManager.Instance.PlaySound(isVictory ? "battle_win" : "battle_lose");
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Hides the rewards of a dungeon that was cleared without a battle.</summary>
    public void HideSweepResult()
    {
        if (justShow)
            Hide();
    }

    /// <summary>Closes the banner and leaves the battle. Called again, it does nothing, because the button and the countdown may come together.</summary>
    public void DoExit()
    {
        if (!IsShow())
            return;
        Hide();
        if (!justShow)
            GameManager.Instance.ReturnToLadder();
    }

    [BackKey(eBackKeyOrder.Result)]
    static bool ExitByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShow() && !MainMenu.HidesBattle, Instance.DoExit);

    protected override void OnFrame()
    {
        bool isOpen = openTime >= OpenTime;
        if (World.Pointer.WasPressedThisFrame && isOpen && !wasCovered)
            StopCountdown();

        bool isVisible = !MainMenu.HidesBattle;
        wasCovered = !isVisible || MessageBoxManager.Instance.IsActiveMessageBox();
        banner.Object.SetActive(isVisible);
        // Without a battle, touches aren't blocked, because the player may clear the next level at once.
        touchBlocker.Object.SetActive(isVisible && !justShow && !isOpen);
        if (!isVisible || isOpen)
            return;
        openTime = MathF.Min(openTime + FrameTime, OpenTime);
        SetScale(Easings.Open(openTime / OpenTime));
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenCaptions = 10;

        if (stopAutoClose || wasCovered)
            waitedTime += World.DeltaTime;
        else
            sumTime += World.DeltaTime;
        bool hasWaitedTooLong = waitedTime >= MaxWaitTime && !UIManager.Instance.IsBusy;
        if (sumTime >= CloseTime || hasWaitedTooLong)
            DoExit();
        else if (World.EveryFrames(framesBetweenCaptions))
            UpdateButtonCaption();
    }

    Vector2 GetPosition()
    {
        if (justShow)
            return screenCentre;
        return GameManager.Instance.Kind.Has(eBattleTrait.Messages) ? battlePosition : raidPosition;
    }

    /// <summary>Shows the rewards in one or two rows, and returns the height that the banner needs for them.</summary>
    float ShowRewards(IReadOnlyList<AssetInfoClass> rewards)
    {
        int count = Math.Min(rewards.Count, MaxRewards);
        int rowCount = (count + RewardsPerRow - 1) / RewardsPerRow;
        float firstRowWidth = (Math.Min(count, RewardsPerRow) - 1) * CellPitch + CellSize;
        float left = (Width - firstRowWidth) / 2f;
        for (int i = 0; i < MaxRewards; i++)
        {
            rewardItem[i].SetActive(i < count);
            if (i >= count)
                continue;
            rewardItem[i].Init(rewards[i]);
            float x = left + i % RewardsPerRow * CellPitch;
            float y = TitleHeight + i / RewardsPerRow * CellPitch;
            rewardItem[i].Object.LocalPosition = new Vector3(x, y, 0f);
        }
        float rewardsHeight = rowCount > 0 ? rowCount * CellPitch + 6f : 0f;
        return TitleHeight + rewardsHeight + FooterHeight + Inset;
    }

    /// <summary>Shows the remaining seconds on the button, unless the countdown has been stopped.</summary>
    void UpdateButtonCaption()
    {
        string caption = Locale.Text("확인");
        int remainingSeconds = (int)MathF.Ceiling(CloseTime - sumTime);
        button.Caption!.Text = stopAutoClose ? caption : $"{caption} ({remainingSeconds})";
    }

    void StopCountdown()
    {
        stopAutoClose = true;
        UpdateButtonCaption();
    }

    void OnClick_Confirm()
    {
        SoundManager.PlayButtonClick();
        DoExit();
    }

    void SetScale(float scale) => banner.Object.ScaleAroundCentre(position, banner.Size, scale);
}
