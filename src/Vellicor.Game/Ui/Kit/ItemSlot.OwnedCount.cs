using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows how many of an item the player has. When this number changes, the text counts up or down to the new one.</summary>
public sealed partial class ItemSlot
{
    /// <summary>Seconds that the shown number takes to reach its new value.</summary>
    const float CountTime = 0.4f;

    /// <summary>Seconds between two changes of the text while the number is counting.</summary>
    const float TextInterval = 0.05f;

    /// <summary>Seconds for which the picture of a new item flies to the cell.</summary>
    const float FlightTime = 0.3f;

    /// <summary>Seconds for which the flying picture grows and fades out after it has reached the cell.</summary>
    const float LandingTime = 0.15f;

    const float SparkleTime = 0.5f;

    Sprite? flyingPicture;
    Routine? countAnimation, flight;

    /// <summary>Whether the cell shows how many pieces the player owns. Otherwise it shows the count of <see cref="item"/>.</summary>
    bool showsOwnedCount;

    /// <summary>Whether the cell was hidden since the last frame. Then a changed number is shown without counting.</summary>
    bool wasHidden;

    /// <summary>The items of which the cell shows how many the player has. If there are several, it shows their sum.</summary>
    ItemInfo[] countedItems = [];

    /// <summary>
    /// The value of <see cref="Ownership.ItemVersion"/> when the player's items were last counted. A different value means that they must be counted again.
    /// </summary>
    int shownVersion;

    /// <summary>Shows an item, and from now on how many of it the player has.</summary>
    /// <param name="itemOutsideBag">The item to show. Its count is overwritten, so it must not be an item of the bag.</param>
    /// <param name="alsoCounted">Further items whose number is added to that of the first one.</param>
    public void ShowOwnedCount(ItemInfo itemOutsideBag, params ItemInfo[] alsoCounted)
    {
        bool isSameItem = item is not null && item.itemID == itemOutsideBag.itemID && item.itemQuality == itemOutsideBag.itemQuality;
        if (showsOwnedCount && isSameItem)
            return;
        countedItems = [itemOutsideBag, .. alsoCounted];
        itemOutsideBag.SetItemCount(CountOwnedPieces());
        SetItem(itemOutsideBag);
        StartUpdatingOwnedCount();
    }

    int CountOwnedPieces() => countedItems.Sum(item => iItemContainer.GetContainer(item).GetItemCount(item));

    void StartUpdatingOwnedCount()
    {
        showsOwnedCount = true;
        shownVersion = Ownership.ItemVersion;
    }

    /// <summary>Lets the item's picture fly into the cell, unless one is flying already.</summary>
    /// <param name="from">Where the item was made or bought.</param>
    public void PlayArrival(SceneObject from)
    {
        bool isFlying = flight is { IsRunning: true };
        if (item is null || isFlying || !GameManager.Instance.hasScreen)
            return;
        bool areEffectsOn = GameOption.GetOptionValue(eOptionType.GameGraphics) != 0;
        if (areEffectsOn)
            flight = StartRoutine(coPlayArrival(from.GetCanvasBounds().Centre));
    }

    /// <summary>Plays an effect on an item that has become better.</summary>
    public void Sparkle() => UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, cell.Icon, SparkleTime);

    protected override void OnFrame()
    {
        if (!showsOwnedCount)
            return;
        bool haveItemsChanged = shownVersion != Ownership.ItemVersion;
        bool hasJustAppeared = wasHidden;
        if (!haveItemsChanged && !hasJustAppeared)
            return;

        shownVersion = Ownership.ItemVersion;
        wasHidden = false;
        ItemInfo displayedItem = item!;
        int previousCount = displayedItem.count;
        int newCount = CountOwnedPieces();
        displayedItem.SetItemCount(newCount);
        if (hasJustAppeared)
        {
            cell.Count = newCount.ToNumberFormat();
        }
        else if (newCount != previousCount)
        {
            countAnimation?.Stop();
            countAnimation = StartRoutine(coAnimateCount(previousCount, newCount));
        }
    }

    protected override void OnDeactivate()
    {
        wasHidden = true;
        if (flyingPicture.Exists())
            flyingPicture.Object.SetActive(false);
    }

    IEnumerator coAnimateCount(int oldCount, int newCount)
    {
        float nextTextTime = 0f;
        for (float time = 0f; time < CountTime; time += FrameTime)
        {
            if (time >= nextTextTime)
            {
                int change = (int)((newCount - oldCount) * Easings.Out(time / CountTime));
                cell.Count = (oldCount + change).ToNumberFormat();
                nextTextTime += TextInterval;
            }
            yield return null;
        }
        cell.Count = newCount.ToNumberFormat();
    }

    IEnumerator coPlayArrival(Vector2 start)
    {
        const float growth = 0.4f;
        Rect boxSetBelow = default;
        flyingPicture ??= Kit.Icon(Object.Parent!, boxSetBelow, atlas: null, "");
        flyingPicture.SetPicture(item!.GetAtlas(), item.GetSprite());
        flyingPicture.Size = cell.Icon.Size;
        flyingPicture.Pivot = new Vector2(0.5f);
        flyingPicture.Object.SetAsLastChild();
        flyingPicture.Object.SetActive(true);
        for (float time = 0f; time < FlightTime + LandingTime; time += FrameTime)
        {
            float flightProgress = Math.Min(time / FlightTime, 1f);
            float landingProgress = Math.Max(time - FlightTime, 0f) / LandingTime;
            float scale = 1f + growth * landingProgress;
            Vector2 target = cell.Icon.Object.GetCanvasBounds().Centre;
            flyingPicture.Object.Position = Vector2.Lerp(start, target, Easings.Out(flightProgress));
            flyingPicture.Object.LocalScale = new Vector3(scale, scale, 1f);
            flyingPicture.Color = Color.White.WithOpacity(1f - landingProgress);
            yield return null;
        }
        flyingPicture.Object.SetActive(false);
    }
}
