using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Celebrates a success for about two seconds: the screen gets darker, rays turn behind a hero or an item, and a number counts up.
/// A click or the back key ends the celebration early. It changes nothing in the game: the player has got everything before it starts.
/// </summary>
public sealed class CelebrationScreen : SingletonComponent<CelebrationScreen>
{
    /// <summary>The duration of a celebration in seconds. All other times of this class are in seconds, too.</summary>
    const float TotalTime = 1.9f;

    const float FadeInTime = 0.12f;
    const float OpenTime = 0.35f;
    const float FadeOutTime = 0.2f;

    /// <summary>The time from the start of the celebration until the number begins to count.</summary>
    const float CountStart = 0.35f;

    const float CountTime = 0.6f;
    const float HopTime = 0.5f;

    const float HopHeight = 26f;
    const float RaysSize = 620f;

    /// <summary>The rotation of the rays in degrees per second.</summary>
    const float RaysSpeed = 25f;

    const float HeroScale = 2.1f;
    const float ItemSize = 136f;
    const float RewardSize = 88f;
    const float RewardPitch = 100f;
    const int MaxRewards = 4;

    /// <summary>The point on the canvas at which the hero, the item or the rewards are shown.</summary>
    static readonly Vector2 centre = new(360f, 560f);

    /// <summary>The height of the ground on which the hero stands.</summary>
    static readonly float groundY = centre.Y + 90f;

    static readonly TextStyle titleStyle = Theme.WindowTitle with { Size = 44f, Outline = 7f };
    static readonly TextStyle numberStyle = Theme.Amount with { Size = 34f, Outline = 6f };
    static readonly TextStyle gainStyle = numberStyle with { Size = 26f, Color = Theme.Bonus };

    static readonly Atlas unitAtlas = new("Unit");

    /// <summary>The celebrations that start when the current one has ended.</summary>
    readonly Queue<(Celebration Celebration, Action? OnFinished)> waitingCelebrations = new();

    // Build fills this array and assigns the fields below it, down to the empty line. Afterwards, none of them is null.
    readonly RewardCell[] rewardCells = new RewardCell[MaxRewards];
    Panel cover = null!;
    Panel contentPanel = null!;
    Sprite backdrop = null!;
    Sprite rays = null!;
    Sprite heroPicture = null!;
    ItemCell itemCell = null!;
    StarRow starRow = null!;
    Label titleLabel = null!;
    Label numberLabel = null!;
    Label gainLabel = null!;

    Celebration? currentCelebration;

    /// <summary>Called when the current celebration has ended.</summary>
    Action? onFinished;

    /// <summary>Seconds since the current celebration has started.</summary>
    float elapsedTime;

    /// <summary>The value of <see cref="shownNumber"/> while the number label is still empty.</summary>
    const long NoNumber = long.MinValue;

    /// <summary>The value that the number label shows at the moment, while it counts from the celebration's old value to the new one.</summary>
    long shownNumber;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(CelebrationScreen), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 3 };
        CelebrationScreen screen = root.AddComponent<CelebrationScreen>();
        screen.BuildBackground();
        screen.BuildContent();
        root.SetActive(false);
        return root;
    }

    void BuildBackground()
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        cover = Kit.Panel(Object, "cover", canvasBounds);
        cover.BlocksTouches = true;
        cover.Object.AddComponent<Button>().Clicked = EndCelebration;
        backdrop = Kit.Picture(Object, canvasBounds, Kit.Atlas, "white");
        rays = Kit.Picture(Object, new Rect(centre.X, centre.Y, RaysSize, RaysSize), Kit.Atlas, "rays");
        rays.Pivot = new Vector2(0.5f);
        contentPanel = Kit.Panel(Object, "stage", canvasBounds);
    }

    void BuildContent()
    {
        SceneObject content = contentPanel.Object;
        heroPicture = Kit.Picture(content, new Rect(centre.X, groundY, 0f, 0f), atlas: null, "");
        itemCell = Kit.Cell(content, centre.X - ItemSize / 2f, centre.Y - ItemSize / 2f, ItemSize, hasQualityFrame: true);

        var titleBox = new Rect(40f, 296f, 640f, 60f);
        titleLabel = Kit.Label(content, titleBox, "", titleStyle, TextAlign.Centre);

        const float starScale = 2f, starsTop = 676f;
        starRow = Kit.Stars(content, centre.X - starScale * StarRow.Width / 2f, starsTop, starScale);

        var numberBox = new Rect(40f, 728f, 640f, 48f);
        var gainBox = new Rect(40f, 774f, 640f, 38f);
        numberLabel = Kit.Label(content, numberBox, "", numberStyle, TextAlign.Centre);
        gainLabel = Kit.Label(content, gainBox, "", gainStyle, TextAlign.Centre);

        for (int i = 0; i < MaxRewards; i++)
            rewardCells[i] = RewardCell.Build(content, 0f, centre.Y - RewardSize / 2f, RewardSize);
    }

    public bool IsShown() => Object.ActiveSelf;

    /// <summary>Shows a celebration. If another one is running, the new celebration waits until that one has ended.</summary>
    /// <param name="onFinished">Called when the celebration has ended. In the power saving mode nothing is celebrated, and this is called at once.</param>
    public static void Show(Celebration celebration, Action? onFinished = null)
    {
        bool canPlayerSeeIt = GameManager.Instance.hasScreen && !PowerSavingManager.Instance.IsPowerSavingMode();
        if (!canPlayerSeeIt)
        {
            onFinished?.Invoke();
            return;
        }
        CelebrationScreen screen = Instance;
        if (screen.IsShown())
            screen.waitingCelebrations.Enqueue((celebration, onFinished));
        else
            screen.Start(celebration, onFinished);
    }

    /// <summary>Ends the current celebration, and starts the next one if there is any.</summary>
    public void EndCelebration()
    {
        if (currentCelebration is null)
            return;
        Action? onFinishedOfEndedCelebration = onFinished;
        currentCelebration = null;
        onFinished = null;
        Object.SetActive(false);
        onFinishedOfEndedCelebration?.Invoke();
        if (waitingCelebrations.TryDequeue(out var waiting))
            Start(waiting.Celebration, waiting.OnFinished);
    }

    /// <summary>Ends the celebration when the back key is pressed. The window behind the celebration stays open until the next press.</summary>
    internal static bool SkipByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsShown(), Instance.EndCelebration);

    void Start(Celebration celebration, Action? onFinished)
    {
        currentCelebration = celebration;
        this.onFinished = onFinished;
        elapsedTime = 0f;
        shownNumber = NoNumber;

        titleLabel.Text = celebration.Title;
        numberLabel.Text = "";
        gainLabel.Text = "";
        ShowHero(celebration);
        itemCell.Object.SetActive(celebration.Item is not null);
        if (celebration.Item is { } item)
            itemCell.Show(item.GetCellContent() with { Count = "", UpperLeftText = "" });
        ShowRewards(celebration);

        Object.SetActive(true);
        SoundManager.Instance.PlaySound("fanfare-short");
        Animate(celebration);
    }

    void ShowHero(Celebration celebration)
    {
        starRow.Object.SetActive(celebration.Stars > 0);
        starRow.Show(celebration.Stars);
        heroPicture.Object.SetActive(celebration.Hero is not null);
        if (celebration.Hero is null)
            return;
        heroPicture.SetPicture(unitAtlas, $"{celebration.Hero}/cheer/0");
        heroPicture.SetNativeSize();
    }

    void ShowRewards(Celebration celebration)
    {
        int count = Math.Min(celebration.Rewards.Count, MaxRewards);
        const float gap = RewardPitch - RewardSize;
        float totalWidth = count * RewardPitch - gap;
        float left = centre.X - totalWidth / 2f;
        for (int i = 0; i < MaxRewards; i++)
        {
            bool hasReward = i < count;
            rewardCells[i].SetActive(hasReward);
            if (!hasReward)
                continue;
            rewardCells[i].Init(celebration.Rewards[i]);
            rewardCells[i].Object.X = left + i * RewardPitch;
        }
    }

    protected override void OnFrame()
    {
        elapsedTime += FrameTime;
        if (elapsedTime >= TotalTime)
            EndCelebration();
        else if (currentCelebration is not null)
            Animate(currentCelebration);
    }

    void Animate(Celebration celebration)
    {
        const float backdropOpacity = 0.8f, raysOpacity = 0.9f;
        BlockClicksUntilFadeOut();
        float fadeIn = Math.Min(elapsedTime / FadeInTime, 1f);
        float fadeOut = Math.Clamp((TotalTime - elapsedTime) / FadeOutTime, 0f, 1f);
        float opacity = Math.Min(fadeIn, fadeOut);
        float scale = Easings.Open(Math.Min(elapsedTime / OpenTime, 1f));

        backdrop.Color = Theme.BackdropColor with { A = backdropOpacity * opacity };
        rays.Color = Color.White.WithOpacity(raysOpacity * opacity);
        rays.Object.LocalRotation = new Vector3(0f, 0f, elapsedTime * RaysSpeed);
        rays.Object.LocalScale = new Vector3(new Vector2(scale), 1f);
        contentPanel.Alpha = opacity;
        contentPanel.Object.ScaleAroundCentre(contentPanel.Size / 2f, contentPanel.Size, scale);

        LetHeroHop();
        UpdateNumber(celebration);
    }

    /// <summary>Blocks clicks on the window behind the celebration until the celebration fades out and the window can be seen again.</summary>
    void BlockClicksUntilFadeOut()
    {
        bool isFadingOut = elapsedTime >= TotalTime - FadeOutTime;
        // When the celebration begins to fade out, the player may still be clicking to end it. These clicks must not reach the window behind it.
        if (isFadingOut && cover.Object.ActiveSelf)
            World.Pointer.IgnoreRepeatedTouches();
        cover.Object.SetActive(!isFadingOut);
    }

    /// <summary>Moves the hero up and down. On the ground the hero is a little wider and lower than in the air.</summary>
    void LetHeroHop()
    {
        const float widthOnGround = 1.03f, widthLossInAir = 0.03f;
        const float heightOnGround = 0.95f, heightGainInAir = 0.05f;
        float altitude = MathF.Abs(MathF.Sin(elapsedTime / HopTime * MathF.PI));    // 0 on the ground, 1 at the highest point
        float scaleX = HeroScale * (widthOnGround - widthLossInAir * altitude);
        float scaleY = HeroScale * (heightOnGround + heightGainInAir * altitude);
        heroPicture.Object.Y = groundY - altitude * HopHeight;
        heroPicture.Object.LocalScale = new Vector3(scaleX, scaleY, 1f);
    }

    /// <summary>Lets the number count from the old to the new value. When the new value is reached, the difference appears below the number.</summary>
    void UpdateNumber(Celebration celebration)
    {
        long difference = celebration.NewValue - celebration.OldValue;
        if (difference == 0)
            return;

        float progress = Math.Clamp((elapsedTime - CountStart) / CountTime, 0f, 1f);
        bool hasCounted = progress >= 1f;
        long countedDifference = (long)(difference * (double)Easings.Out(progress));
        long value = hasCounted ? celebration.NewValue : celebration.OldValue + countedDifference;
        if (value != shownNumber)
            numberLabel.Text = celebration.IsForReinforceLevel ? $"+{value}" : $"{celebration.ValueName} {value.ToNumberFormat()}";
        shownNumber = value;

        if (hasCounted && !celebration.IsForReinforceLevel)
            ShowGainOnce(difference);
    }

    /// <summary>Shows by how much the number has grown, if this isn't shown already.</summary>
    void ShowGainOnce(long difference)
    {
        bool isShownAlready = gainLabel.Text.Length > 0;
        if (!isShownAlready)
            gainLabel.Text = $"+{difference.ToNumberFormat()}";
    }
}
