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

    /// <summary>The width that all counters share.</summary>
    float widthOfAllCounters;

    /// <summary>The routine that adds counters of assets in the next frame.</summary>
    Routine? ieAddAsset1;

    /// <summary>The routine that adds counters of items in the next frame.</summary>
    Routine? ieAddAsset2;

    /// <summary>The counters from left to right.</summary>
    public List<AssetCounter> Items { get; } = [];

    public static AssetBar Build(SceneObject root, float firstCounterX, Action clicked)
    {
        Panel panel = Kit.Panel(root, "bar", new Rect(0f, 0f, Canvas.Width, BarHeight));
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Canvas.Width, BarHeight), "asset bar");
        panel.Object.AddComponent<Button>().Clicked = clicked;
        AssetBar bar = panel.Object.AddComponent<AssetBar>();
        bar.firstCounterX = firstCounterX;
        bar.widthOfAllCounters = Canvas.Width - RightMargin - firstCounterX;
        return bar;
    }

    /// <summary>Replaces all counters by those of the given assets.</summary>
    public void Fill(params eAssetType[] assets)
    {
        CancelDelayedCounters();
        foreach (AssetCounter counter in Items)
            counter.Object.Destroy();
        Items.Clear();
        Add(assets);
    }

    void CancelDelayedCounters()
    {
        ieAddAsset1?.Stop();
        ieAddAsset2?.Stop();
    }

    /// <summary>Adds counters of assets in the next frame. If this is called again before that, only the last list is added.</summary>
    public void AddAsset(eAssetType[] assets) => AddLater(ref ieAddAsset1, () => Add(assets));

    /// <summary>Adds counters of items in the next frame. If this is called again before that, only the last list is added.</summary>
    public void AddAsset(ItemInfo[] items) => AddLater(ref ieAddAsset2, () =>
    {
        foreach (ItemInfo item in items)
            AddCounter().Init(item);
        Reposition();
    });

    /// <summary>Finds the counter of an asset. Each flying coin calls this in each frame, so it has a plain loop that allocates nothing.</summary>
    public AssetCounter? GetAssetItem(eAssetType asset)
    {
        foreach (AssetCounter counter in Items)
        {
            if (counter.GetAssetType() == asset)
                return counter;
        }
        return null;
    }

    /// <summary>Finds the counter of an item.</summary>
    public AssetCounter? GetAssetItem(ItemInfo searchItem) => Items.Find(counter =>
    {
        ItemInfo? item = counter.GetItem();
        return item is not null && item.itemID == searchItem.itemID && item.itemQuality == searchItem.itemQuality;
    });

    void AddLater(ref Routine? delayedRoutine, Action addCounters)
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

    void Add(eAssetType[] assets)
    {
        foreach (eAssetType asset in assets)
        {
            if (GetAssetItem(asset) is null)
                AddCounter().Init(asset);
        }
        Reposition();
    }

    AssetCounter AddCounter()
    {
        AssetCounter counter = AssetCounter.Build(Object);
        Items.Add(counter);
        return counter;
    }

    /// <summary>Spreads the counters over the bar.</summary>
    void Reposition()
    {
        int count = Items.Count;
        float counterWidth = MathF.Min(MaxCounterWidth, (widthOfAllCounters - Gap * (count - 1)) / count);
        for (int i = 0; i < count; i++)
            Items[i].SetBounds(firstCounterX + i * (counterWidth + Gap), CounterTop, counterWidth);
    }
}
