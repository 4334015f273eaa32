using System.Collections;

namespace Vellicor.Game;

/// <summary>A bar with counters of assets and items side by side.</summary>
sealed class AssetBar : Component
{
    const float Gap = 8f;
    const float MaxCounterWidth = 152f;
    const float CounterTop = 12f;
    const float BarHeight = 64f;
    const float RightMargin = 8f;

    /// <summary>The left edge of the first counter.</summary>
    float firstCounterX;

    float widthOfAllCounters;

    /// <summary>The routine that adds counters of assets in the next frame.</summary>
    Routine? addingAssets;

    /// <summary>The routine that waits for the next frame, and then adds widgets that show how many pieces of certain items the player has.</summary>
    Routine? addingItems;

    /// <summary>The counters from left to right.</summary>
    public List<AssetCounter> Counters { get; } = [];

    public static AssetBar Build(SceneObject root, float firstCounterX, Action onClicked)
    {
        Panel panel = Kit.Panel(root, "bar", new Rect(0f, 0f, Canvas.Width, BarHeight));
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Canvas.Width, BarHeight), "asset bar");
        panel.Object.AddComponent<Button>().Clicked = onClicked;
        AssetBar bar = panel.Object.AddComponent<AssetBar>();
        bar.firstCounterX = firstCounterX;
        bar.widthOfAllCounters = Canvas.Width - RightMargin - firstCounterX;
        return bar;
    }

    /// <summary>Replaces all counters by those of the given assets.</summary>
    public void Fill(params eAssetType[] assets)
    {
        CancelDelayedCounters();
        foreach (AssetCounter counter in Counters)
            counter.Object.Destroy();
        Counters.Clear();
        AddMissingCounters(assets);
    }

    void CancelDelayedCounters()
    {
        addingAssets?.Stop();
        addingItems?.Stop();
    }

    /// <summary>Adds counters of assets in the next frame. If this is called again before that, only the last list is added.</summary>
    public void AddCountersInNextFrame(eAssetType[] assets) => RestartInNextFrame(ref addingAssets, () => AddMissingCounters(assets));

    /// <summary>Adds counters of items in the next frame. If this is called again before that, only the last list is added.</summary>
    public void AddCountersInNextFrame(ItemInfo[] items) => RestartInNextFrame(ref addingItems, () =>
    {
        foreach (ItemInfo item in items)
            AddCounter().Init(item);
        Reposition();
    });

    /// <summary>
    /// Finds the counter of an asset, or returns null. Each flying coin calls this method in each frame, so it has a plain loop that allocates no memory.
    /// </summary>
    public AssetCounter? FindCounter(eAssetType asset)
    {
        foreach (AssetCounter counter in Counters)
        {
            if (counter.GetAssetType() == asset)
                return counter;
        }
        return null;
    }

    public AssetCounter? FindCounter(ItemInfo searchedItem) => Counters.Find(counter =>
    {
        ItemInfo? item = counter.GetItem();
        return item is not null && item.itemID == searchedItem.itemID && item.itemQuality == searchedItem.itemQuality;
    });

    /// <summary>Calls addCounters in the next frame. If the routine is still waiting for its previous call, that call is cancelled.</summary>
    void RestartInNextFrame(ref Routine? delayedRoutine, Action addCounters)
    {
        delayedRoutine?.Stop();
        if (Object.IsActive)
            delayedRoutine = StartRoutine(coCallInNextFrame(addCounters));
    }

    static IEnumerator coCallInNextFrame(Action addCounters)
    {
        yield return null;
        addCounters();
    }

    void AddMissingCounters(eAssetType[] assets)
    {
        foreach (eAssetType asset in assets)
        {
            if (FindCounter(asset) is null)
                AddCounter().Init(asset);
        }
        Reposition();
    }

    AssetCounter AddCounter()
    {
        AssetCounter counter = AssetCounter.Build(Object);
        Counters.Add(counter);
        return counter;
    }

    /// <summary>Spreads the counters over the bar.</summary>
    void Reposition()
    {
        int count = Counters.Count;
        float counterWidth = MathF.Min(MaxCounterWidth, (widthOfAllCounters - Gap * (count - 1)) / count);
        for (int i = 0; i < count; i++)
            Counters[i].SetBounds(firstCounterX + i * (counterWidth + Gap), CounterTop, counterWidth);
    }
}
