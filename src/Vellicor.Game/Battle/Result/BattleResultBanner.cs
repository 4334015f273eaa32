using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The banner with the result of a battle away from the stage ladder: victory or defeat, and the rewards. It closes by itself after some seconds, or after some
/// minutes if the player has touched the screen. The banner also shows the rewards of a dungeon level that the player has swept, which means cleared without a
/// battle.
/// </summary>
public sealed class BattleResultBanner : SingletonComponent<BattleResultBanner>
{
    /// <summary>Seconds in which the banner opens. Touches during this time don't stop the countdown.</summary>
    const float OpeningTime = 0.5f;

    /// <summary>Seconds after which the banner closes by itself.</summary>
    const float CloseTime = 5f;

    /// <summary>Seconds for which the countdown can stand still before the banner closes anyway. The player may have gone away.</summary>
    const float MaxWaitTime = 600f;

    /// <summary>The width of the banner in canvas units. Its height depends on the number of rewards.</summary>
    const float Width = 520f;

    const float Inset = 20f;
    const float IconHeight = 76f;
    const float TitleHeight = 142f;
    const float FooterHeight = 64f;
    const float NoteHeight = 30f;

    // The rewards stand in rows of six cells.
    const int MaxRewards = 12, RewardsPerRow = 6;
    const float CellSize = 72f, CellPitch = 80f;

    /// <summary>Tells the player that the rewards are in the mail.</summary>
    internal const string SentByMailNote = "아이템이 우편함으로 발송되었습니다.";

    /// <summary>The middle of the banner after a battle.</summary>
    static readonly Vector2 battlePosition = new(360f, 318f);

    /// <summary>The middle of the banner after a raid: below the bar of the boss and the messages.</summary>
    static readonly Vector2 raidPosition = new(360f, 404f);

    /// <summary>The middle of the banner if it shows the rewards of a dungeon level that was cleared without a battle.</summary>
    static readonly Vector2 screenCentre = new(360f, 640f);

    readonly RewardCell[] rewardCells = new RewardCell[MaxRewards];

    /// <summary>An invisible panel that takes all touches while the banner opens.</summary>
    Panel touchBlocker = null!;    // assigned by Build

    Panel banner = null!;
    Sprite background = null!, icon = null!, rays = null!;
    Label titleLabel = null!, noteLabel = null!;
    KitButton button = null!;
    Vector2 position;

    /// <summary>Seconds of the countdown that have elapsed.</summary>
    float countdownElapsed;

    /// <summary>Seconds in which the countdown has stood still.</summary>
    float stoppedTime;

    /// <summary>Seconds since the banner started to open, up to <see cref="OpeningTime"/>.</summary>
    float openingElapsed;

    /// <summary>Whether the player has stopped the countdown after which the banner closes.</summary>
    bool isCountdownStopped;

    /// <summary>Whether the banner shows the rewards of a dungeon level that was cleared without a battle, and not the result of a battle.</summary>
    bool isSweep;

    /// <summary>Whether a window or another screen was over the banner in the last frame.</summary>
    bool wasCovered;

    static SceneObject Build()
    {
        // The banner is drawn below all windows, so that it never covers one that the player has opened.
        var root = new SceneObject(nameof(BattleResultBanner), CanvasLayer.Get(eCanvasLayer.Fade)) { DrawOrder = -1 };
        BattleResultBanner screen = root.AddComponent<BattleResultBanner>();
        screen.touchBlocker = Kit.Panel(root, "cover", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        screen.touchBlocker.BlocksTouches = true;
        const float heightSetWhenShown = 0f;
        screen.banner = Kit.Panel(root, "banner", new Rect(0f, 0f, Width, heightSetWhenShown));
        KeepTouchesFromWhatIsBehind(screen.banner);
        screen.BuildContent(screen.banner.Object);
        screen.Hide();
        return root;
    }

    static void KeepTouchesFromWhatIsBehind(Panel panel) => panel.Object.AddComponent<Button>();

    /// <summary>Builds everything in the banner. The heights and positions that depend on the number of rewards are set when the banner is shown.</summary>
    void BuildContent(SceneObject content)
    {
        const float innerWidth = Width - 2f * Inset;
        const float raysSize = 340f, buttonWidth = 240f;
        const float iconTop = 16f;
        const float setWhenShown = 0f;
        var raysBox = new Rect((Width - raysSize) / 2f, -90f, raysSize, raysSize);
        var iconBox = new Rect(Inset, iconTop, innerWidth, IconHeight);
        var titleBox = new Rect(Inset, iconTop + IconHeight, innerWidth, 44f);
        var noteBox = new Rect(Inset, setWhenShown, innerWidth, NoteHeight);
        var buttonBox = new Rect((Width - buttonWidth) / 2f, setWhenShown, buttonWidth, FooterHeight);

        rays = Kit.Picture(content, raysBox, Kit.Atlas, "rays");
        background = Kit.NineSlice(content, new Rect(0f, 0f, Width, setWhenShown), "window");
        icon = Kit.Icon(content, iconBox, "");
        titleLabel = Kit.Label(content, titleBox, "", Theme.WindowTitle with { Size = 36f }, TextAlign.Centre);
        for (int i = 0; i < MaxRewards; i++)
            rewardCells[i] = RewardCell.Build(content, 0f, TitleHeight, CellSize);
        noteLabel = Kit.Label(content, noteBox, "", Theme.Hint, TextAlign.Centre);
        button = Kit.MainButton(content, buttonBox, "확인", OnClick_Confirm);
    }

    public bool IsShown() => Object.ActiveSelf;

    /// <summary>Shows the result of a battle. The player returns to the stage ladder when the banner closes.</summary>
    /// <param name="rewards">The rewards that the banner shows. They have already been given or sent.</param>
    /// <param name="whereabouts">A text that says where the rewards are, such as in the mail. Empty if the player already has them.</param>
    public void ShowBattleResult(eBattleResult result, IReadOnlyList<AssetInfoClass> rewards, string whereabouts = "") =>
        Show(result, rewards, isSweep: false, GetNote(rewards, whereabouts));

    /// <summary>Shows the result of a battle that counts for a ranking, and the points that it has brought or cost there.</summary>
    public void ShowRankedResult(eBattleResult result, IReadOnlyList<AssetInfoClass> rewards)
    {
        string change = result == eBattleResult.Win ? $"+{CommonDefinition.PVP_WIN_RATING}" : $"-{CommonDefinition.PVP_LOSE_RATING}";
        Show(result, rewards, isSweep: false, Locale.Text("점수 {0}점", change));
    }

    /// <summary>Shows the rewards of a swept level. The present battle continues when the banner closes.</summary>
    /// <param name="whereabouts">A text that says where the rewards are.</param>
    public void ShowSweepResult(IReadOnlyList<AssetInfoClass> rewards, string whereabouts) =>
        Show(eBattleResult.Win, rewards, isSweep: true, GetNote(rewards, whereabouts));

    /// <param name="rewards">The rewards that the banner shows. They have already been given or sent.</param>
    /// <param name="isSweep">Whether the rewards are for a level that was cleared without a battle. The present battle then continues when the banner
    /// closes.</param>
    /// <param name="note">A line above the button, in the player's language. Empty for none.</param>
    public void Show(eBattleResult battleResult, IReadOnlyList<AssetInfoClass> rewards, bool isSweep, string note = "")
    {
        bool isVictory = battleResult == eBattleResult.Win;
        this.isSweep = isSweep;
        countdownElapsed = 0f;
        stoppedTime = 0f;
        openingElapsed = 0f;
        isCountdownStopped = false;

        icon.SpriteName = isVictory ? "victory" : "defeat";
        titleLabel.Text = Locale.Text(isVictory ? "승리" : "패배");
        rays.Object.SetActive(isVictory);
        ShowRewards(rewards);
        float height = GetHeightWithoutNote(rewards.Count);
        noteLabel.Text = note;
        if (note.Length > 0)
        {
            const float gapBelowNote = 4f;
            noteLabel.Object.Y = height - Inset - FooterHeight - gapBelowNote;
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

    static string GetNote(IReadOnlyList<AssetInfoClass> rewards, string whereabouts)
    {
        bool needsNote = rewards.Count > 0 && whereabouts.Length > 0;
        return needsNote ? Locale.Text(whereabouts) : "";
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Hides the banner, if it shows the rewards of a swept level.</summary>
    public void HideSweepResult()
    {
        if (isSweep)
            Hide();
    }

    /// <summary>Closes the banner, and leaves the battle if there was one. Does nothing if the banner is closed already.</summary>
    public void Close()
    {
        if (!IsShown())
            return;
        Hide();
        if (!isSweep)
            GameManager.Instance.ReturnToLadder();
    }

    [BackKey(eBackKeyOrder.Result)]
    static bool ExitByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown() && !MainMenu.IsBattleCovered, Instance.Close);

    protected override void OnFrame()
    {
        bool isOpening = openingElapsed < OpeningTime;
        if (!isOpening)
            StopCountdownAfterTouch();

        bool isVisible = !MainMenu.IsBattleCovered;
        wasCovered = !isVisible || WindowManager.Instance.IsAnyWindowOpen();
        banner.Object.SetActive(isVisible);
        // After a dungeon level was cleared without a battle, touches beside the banner aren't blocked: the player may want to clear the next level at once.
        bool blocksTouches = isVisible && isOpening && !isSweep;
        touchBlocker.Object.SetActive(blocksTouches);
        if (isVisible && isOpening)
            ContinueOpening();
    }

    /// <summary>Stops the countdown if the player touches the screen while nothing covers the banner.</summary>
    void StopCountdownAfterTouch()
    {
        if (!wasCovered && World.Pointer.WasPressedThisFrame)
            StopCountdown();
    }

    void ContinueOpening()
    {
        openingElapsed = MathF.Min(openingElapsed + FrameTime, OpeningTime);
        SetScale(Easings.Open(openingElapsed / OpeningTime));
    }

    protected override void OnFixedStep()
    {
        const int framesBetweenCaptions = 10;

        if (isCountdownStopped || wasCovered)
            stoppedTime += World.DeltaTime;
        else
            countdownElapsed += World.DeltaTime;

        bool isCountdownOver = countdownElapsed >= CloseTime;
        bool wasStoppedForTooLong = stoppedTime >= MaxWaitTime && !UIManager.Instance.IsPlayerActive;
        if (isCountdownOver || wasStoppedForTooLong)
            Close();
        else if (World.EveryFrames(framesBetweenCaptions))
            UpdateButtonCaption();
    }

    Vector2 GetPosition()
    {
        if (isSweep)
            return screenCentre;
        return GameManager.Instance.Kind.Has(eBattleTrait.UsualScreen) ? battlePosition : raidPosition;
    }

    /// <summary>Shows the rewards in one or two rows.</summary>
    void ShowRewards(IReadOnlyList<AssetInfoClass> rewards)
    {
        int count = Math.Min(rewards.Count, MaxRewards);
        int cellsInFirstRow = Math.Min(count, RewardsPerRow);
        float firstRowWidth = (cellsInFirstRow - 1) * CellPitch + CellSize;
        float left = (Width - firstRowWidth) / 2f;
        for (int i = 0; i < MaxRewards; i++)
        {
            bool isUsed = i < count;
            rewardCells[i].SetActive(isUsed);
            if (!isUsed)
                continue;
            rewardCells[i].Init(rewards[i]);
            int column = i % RewardsPerRow;
            int row = i / RewardsPerRow;
            rewardCells[i].Object.LocalPosition = new Vector3(left + column * CellPitch, TitleHeight + row * CellPitch, 0f);
        }
    }

    /// <summary>The height that the banner needs for its title, the rewards and the button.</summary>
    static float GetHeightWithoutNote(int rewardCount) => TitleHeight + GetRewardsHeight(rewardCount) + FooterHeight + Inset;

    static float GetRewardsHeight(int rewardCount)
    {
        const float gapBelowRewards = 6f;
        if (rewardCount == 0)
            return 0f;
        int shownCount = Math.Min(rewardCount, MaxRewards);
        int rowCount = Util.DivideRoundingUp(shownCount, RewardsPerRow);
        return rowCount * CellPitch + gapBelowRewards;
    }

    /// <summary>Shows the remaining seconds on the button, unless the countdown has been stopped.</summary>
    void UpdateButtonCaption()
    {
        string caption = Locale.Text("확인");
        int remainingSeconds = (int)MathF.Ceiling(CloseTime - countdownElapsed);
        button.Caption!.Text = isCountdownStopped ? caption : $"{caption} ({remainingSeconds})";
    }

    void StopCountdown()
    {
        isCountdownStopped = true;
        UpdateButtonCaption();
    }

    void OnClick_Confirm()
    {
        SoundManager.PlayButtonClick();
        Close();
    }

    void SetScale(float scale) => banner.Object.ScaleAroundCentre(position, banner.Size, scale);
}
