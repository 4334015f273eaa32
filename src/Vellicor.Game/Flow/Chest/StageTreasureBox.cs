using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A chest that shows up on the battlefield now and then. Opened in time, it throws out icons that fly to the asset bar; the first
/// to arrive brings all that was inside.
/// </summary>
public sealed class StageTreasureBox : Component
{
    const float Size = 88f, TimeToShow = 0.8f, TimeToOpen = 7f, TimeToSeeNothing = 2f;
    const int MaxGold = 3_000, MaxSilver = 5_000_000, GoldIcons = 20, SilverIcons = 30;

    /// <summary>Between the two teams.</summary>
    static readonly Vector2 place = new(312f, 352f);

    readonly List<StageTreasureItemEffect> effectList = [];
    Sprite sprite = null!;    // bound by Build
    SceneObject effectContainer = null!;
    eAssetType currentAsset;
    long currentAmount;

    /// <summary>Seconds that the player has had to open it.</summary>
    float offeredFor;

    /// <summary>How the chest looks, what it brings, and as how many icons.</summary>
    readonly record struct Content(int Picture, eAssetType Asset = eAssetType.Jewel, long Amount = 0, int Icons = 0);

    public static StageTreasureBox Build()
    {
        Panel panel = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Battlefield), nameof(StageTreasureBox), new Rect(place.X, place.Y, Size, Size));
        panel.Object.DrawOrder = 3;
        StageTreasureBox box = panel.Object.AddComponent<StageTreasureBox>();
        var face = new SceneObject("face", panel.Object);
        box.sprite = Kit.Icon(face, new Rect(0f, 0f, Size, Size), Util.GetAtlas(eAtlasType.UIIcon), "");
        Button button = panel.Object.AddComponent<Button>();
        (button.Face, button.Clicked) = (face, box.DoTouch);
        box.effectContainer = new SceneObject("treasure", CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        box.Hide();
        return box;
    }

    /// <summary>It has been opened, and stays so until it shows up again.</summary>
    public bool IsOpened { get; private set; }

    public bool IsShow() => Object.ActiveSelf;

    /// <summary>Something lies over the battle, so it can't be touched. In the player's own pause it can.</summary>
    static bool IsCovered =>
        MessageBoxManager.Instance.IsActiveMessageBox() || MainMenu.HidesBattle || GameManager.Instance.IsPausedFor(~ePauseReason.Player);

    public void Show()
    {
        if (!IsShow())
            CallAfter(TimeToShow, SetShow);
    }

    public void SetShow()
    {
        CancelDelayedCalls();
        (IsOpened, offeredFor) = (false, 0f);
        ShowPicture(1);
        Object.SetActive(true);
        MageHand.Instance.Show();
    }

    public void DoTouch()
    {
        if (IsOpened)
            return;
        SoundManager.PlayButtonClick();
        DoOpen(needToHideHand: true);
    }

    /// <param name="needToHideHand">The player was faster than the mage's hand.</param>
    public void DoOpen(bool needToHideHand)
    {
        if (IsOpened)
            return;
        IsOpened = true;
        CancelDelayedCalls();
        if (needToHideHand)
            MageHand.Instance.SetHide();
        Content content = Draw(World.Random.Range(0, 100));
        ShowPicture(content.Picture);
        if (content.Icons == 0)
        {
            CallAfter(TimeToSeeNothing, Hide);
            return;
        }
        (currentAsset, currentAmount) = (content.Asset, content.Amount);
        for (int i = 0; i < content.Icons; i++)
            effectList.Add(StageTreasureItemEffect.Start(this, effectContainer, place + new Vector2(Size / 2f), content.Asset));
    }

    /// <summary>Brings what was inside, once.</summary>
    public void DoGetReward()
    {
        if (currentAmount == 0)
            return;
        long amount = currentAmount;
        currentAmount = 0;
        DataManager.Instance.UpdateAsset(currentAsset, amount);
        Hide();
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>The ladder is left. What is still flying has been earned.</summary>
    public void SetHide()
    {
        DoGetReward();
        CancelDelayedCalls();
        MageHand.Instance.SetHide();
        for (int i = effectList.Count - 1; i >= 0; i--)
            RemoveEffect(effectList[i]);
        Hide();
    }

    public void RemoveEffect(StageTreasureItemEffect effect)
    {
        if (effectList.Remove(effect))
            effect.ReturnToPool();
    }

    protected override void OnFrame()
    {
        if (IsOpened || IsCovered)
            return;
        offeredFor += FrameTime;
        if (offeredFor >= TimeToOpen)
            Hide();
    }

    Content Draw(int chance)
    {
        int stage = DataManager.Instance.userData.GetCurrentStageLevel(GameManager.Instance.GetCurrentStageMode());
        switch (chance)
        {
            case < 16:
                int jewels = World.Random.Range(5, 10);
                return new Content(4, eAssetType.Jewel, jewels, jewels);
            case < 56:
                return new Content(3, eAssetType.Gold, Share(World.Random.Range(30, 50), stage, 50f, MaxGold), GoldIcons);
            case < 86:
                return new Content(5, eAssetType.Silver, Share(World.Random.Range(100, 200), stage, 100f, MaxSilver), SilverIcons);
            default:
                return new Content(2);
        }
    }

    static long Share(int drawn, int stage, float of, long most) => Util.Clamp(Util.ToLong((float)drawn * stage / of), 0, most);

    void ShowPicture(int number) => sprite.SpriteName = $"stage_chast_{number}";
}
