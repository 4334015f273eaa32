using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The treasure chest that sometimes appears on the battlefield. If the player opens it in time, icons jump out and fly to the counters at the top. The
/// player gets the whole content when the first icon arrives.
/// </summary>
public sealed class StageTreasureBox : Component
{
    const float Size = 88f;

    /// <summary>Seconds from the call of <see cref="Show"/> until the chest appears.</summary>
    const float AppearDelay = 0.8f;

    /// <summary>Seconds after which an unopened chest disappears.</summary>
    const float TimeToOpen = 7f;

    /// <summary>Seconds for which an opened chest without content stays visible.</summary>
    const float EmptyTime = 2f;

    const int MaxGold = 3_000, MaxSilver = 5_000_000;

    /// <summary>The number of icons that jump out of a chest with gold or silver.</summary>
    const int GoldIcons = 20, SilverIcons = 30;

    /// <summary>The upper left corner of the chest on the canvas, between the two teams.</summary>
    static readonly Vector2 chestPosition = new(312f, 352f);

    readonly List<StageTreasureItemEffect> flyingIcons = [];
    Sprite picture = null!;    // assigned by Build
    SceneObject iconContainer = null!;
    eAssetType currentAsset;
    long currentAmount;

    /// <summary>Seconds for which the player could open the chest so far.</summary>
    float shownTime;

    /// <summary>The content of a chest.</summary>
    /// <param name="PictureNumber">The number of the picture that shows the opened chest with this content.</param>
    /// <param name="IconCount">The number of icons that jump out, or 0 for an empty chest.</param>
    readonly record struct Content(int PictureNumber, eAssetType Asset = eAssetType.Jewel, long Amount = 0, int IconCount = 0);

    const int ClosedPicture = 1, EmptyPicture = 2, GoldPicture = 3, JewelPicture = 4, SilverPicture = 5;

    public static StageTreasureBox Build()
    {
        var bounds = new Rect(chestPosition.X, chestPosition.Y, Size, Size);
        Panel panel = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Battlefield), nameof(StageTreasureBox), bounds);
        panel.Object.DrawOrder = 3;
        StageTreasureBox chest = panel.Object.AddComponent<StageTreasureBox>();
        var face = new SceneObject("face", panel.Object);
        chest.picture = Kit.Icon(face, new Rect(0f, 0f, Size, Size), Util.GetAtlas(eAtlasType.UIIcon), "");
        Button button = panel.Object.AddComponent<Button>();
        button.Face = face;
        button.Clicked = chest.OpenByTouch;
        chest.iconContainer = new SceneObject("treasure", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        chest.Hide();
        return chest;
    }

    /// <summary>Whether the present chest was opened.</summary>
    public bool IsOpened { get; private set; }

    public bool IsShown() => Object.ActiveSelf;

    /// <summary>
    /// Whether the player can't touch the chest, because something covers the battle. While the player has paused the game, the chest can be touched.
    /// </summary>
    static bool IsCovered =>
        WindowManager.Instance.IsAnyWindowOpen() || MainMenu.IsBattleCovered || GameManager.Instance.IsPausedFor(~ePauseReason.Player);

    public void Show()
    {
        if (!IsShown())
            CallAfter(AppearDelay, AppearClosed);
    }

    public void AppearClosed()
    {
        CancelDelayedCalls();
        IsOpened = false;
        shownTime = 0f;
        ShowPicture(ClosedPicture);
        Object.SetActive(true);
        MageHand handThatOpensChests = MageHand.Instance;
        handThatOpensChests.Show();
    }

    public void OpenByTouch()
    {
        if (IsOpened)
            return;
        SoundManager.PlayButtonClick();
        Open(hidesHand: true);
    }

    /// <summary>Opens the chest and throws out its content.</summary>
    /// <param name="hidesHand">Whether to hide the hand of the artifact that opens chests automatically, because the player was faster than the hand.</param>
    public void Open(bool hidesHand)
    {
        if (IsOpened)
            return;
        IsOpened = true;
        CancelDelayedCalls();
        if (hidesHand)
            MageHand.Instance.Hide();

        Content content = ChooseContent(randomPercent: World.Random.Range(0, 100));
        ShowPicture(content.PictureNumber);
        bool isEmpty = content.IconCount == 0;
        if (isEmpty)
        {
            CallAfter(EmptyTime, Hide);
            return;
        }

        currentAsset = content.Asset;
        currentAmount = content.Amount;
        Vector2 centre = chestPosition + new Vector2(Size / 2f);
        for (int i = 0; i < content.IconCount; i++)
            flyingIcons.Add(StageTreasureItemEffect.Start(this, iconContainer, centre, content.Asset));
    }

    /// <summary>Gives the content to the player. Further calls do nothing.</summary>
    internal void GiveContentOnce()
    {
        bool isNothingToGive = currentAmount == 0;    // the chest is still closed, was empty, or has given its content already
        if (isNothingToGive)
            return;
        long gain = currentAmount;
        currentAmount = 0;
        DataManager.Instance.UpdateAsset(currentAsset, change: gain);
        Hide();
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Removes the chest and its flying icons. If the chest was opened, the player first gets its content.</summary>
    public void RemoveAndGiveContent()
    {
        GiveContentOnce();
        CancelDelayedCalls();
        MageHand.Instance.Hide();
        for (int i = flyingIcons.Count - 1; i >= 0; i--)
            RemoveIcon(flyingIcons[i]);
        Hide();
    }

    public void RemoveIcon(StageTreasureItemEffect effect)
    {
        if (flyingIcons.Remove(effect))
            effect.ReturnToPool();
    }

    protected override void OnFrame()
    {
        if (IsOpened || IsCovered)
            return;
        shownTime += FrameTime;
        if (shownTime >= TimeToOpen)
            Hide();
    }

    /// <summary>Chooses a random content: jewels in 16 % of all chests, gold in 40 %, silver in 30 %, and nothing in 14 %.</summary>
    /// <param name="randomPercent">A random number from 0 to 99.</param>
    Content ChooseContent(int randomPercent)
    {
        const int percentOfJewels = 16, percentOfGold = 40, percentOfSilver = 30;
        int stage = DataManager.Instance.userData.GetCurrentStageLevel(GameManager.Instance.GetCurrentLadder());
        switch (randomPercent)
        {
            case < percentOfJewels:
                int jewels = World.Random.Range(5, 10);
                return new Content(JewelPicture, eAssetType.Jewel, Amount: jewels, IconCount: jewels);
            case < percentOfJewels + percentOfGold:
                long gold = GetAmountForStage(baseAmount: World.Random.Range(30, 50), stage, baseStage: 50f, MaxGold);
                return new Content(GoldPicture, eAssetType.Gold, gold, GoldIcons);
            case < percentOfJewels + percentOfGold + percentOfSilver:
                long silver = GetAmountForStage(baseAmount: World.Random.Range(100, 200), stage, baseStage: 100f, MaxSilver);
                return new Content(SilverPicture, eAssetType.Silver, silver, SilverIcons);
            default:
                return new Content(EmptyPicture);
        }
    }

    /// <summary>An amount that grows in proportion to the stage.</summary>
    /// <param name="baseAmount">The amount at the stage <paramref name="baseStage"/>.</param>
    static long GetAmountForStage(int baseAmount, int stage, float baseStage, long max) =>
        Util.Clamp(Util.ToLong((float)baseAmount * stage / baseStage), 0, max);

    void ShowPicture(int number) => picture.SpriteName = $"stage_chast_{number}";
}
