using System.Collections;

namespace Vellicor.Game;

/// <summary>Counters side by side.</summary>
sealed class AssetBar : Component
{
    const float Gap = 8f, MaxWidth = 152f, Y = 12f, BarHeight = 64f;

    readonly List<AssetItem> addedAssetList = [];
    float left, width;
    Routine? ieAddAsset1, ieAddAsset2;

    public IReadOnlyList<AssetItem> Items => addedAssetList;

    public static AssetBar Build(SceneObject root, float left, Action clicked)
    {
        Panel panel = Kit.Panel(root, "bar", new Rect(0f, 0f, Canvas.Width, BarHeight));
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Canvas.Width, BarHeight), "asset bar");
        panel.Object.AddComponent<Button>().Clicked = clicked;
        AssetBar bar = panel.Object.AddComponent<AssetBar>();
        (bar.left, bar.width) = (left, Canvas.Width - 8f - left);
        return bar;
    }

    /// <summary>Shows these counters and no others.</summary>
    public void Fill(params eAssetType[] assets)
    {
        ieAddAsset1?.Stop();
        ieAddAsset2?.Stop();
        foreach (AssetItem item in addedAssetList)
            item.Object.Destroy();
        addedAssetList.Clear();
        Add(assets);
    }

    /// <summary>The counters appear in the next frame. Another list before then takes the place of this one.</summary>
    public void AddAsset(eAssetType[] assets) => AddLater(ref ieAddAsset1, () => Add(assets));

    /// <summary>Counters of items; they don't displace a list of assets.</summary>
    public void AddAsset(ItemInfo[] items) => AddLater(ref ieAddAsset2, () =>
    {
        foreach (ItemInfo item in items)
            Add().Init(item);
        Reposition();
    });

    /// <summary>Flying coins ask each frame, so it allocates nothing.</summary>
    public AssetItem? GetAssetItem(eAssetType asset)
    {
        foreach (AssetItem item in addedAssetList)
            if (item.GetAssetType() == asset)
                return item;
        return null;
    }

    public AssetItem? GetAssetItem(ItemInfo searchItem) =>
        addedAssetList.Find(item => item.GetItem() is { } shown && shown.itemID == searchItem.itemID && shown.itemQuality == searchItem.itemQuality);

    void AddLater(ref Routine? adding, Action add)
    {
        adding?.Stop();
        if (Object.IsActive)
            adding = StartRoutine(coAdd(add));
    }

    static IEnumerator coAdd(Action add)
    {
        yield return null;
        add();
    }

    void Add(eAssetType[] assets)
    {
        foreach (eAssetType asset in assets)
            if (GetAssetItem(asset) is null)
                Add().Init(asset);
        Reposition();
    }

    AssetItem Add()
    {
        AssetItem item = AssetItem.Build(Object);
        addedAssetList.Add(item);
        return item;
    }

    void Reposition()
    {
        int count = addedAssetList.Count;
        float itemWidth = MathF.Min(MaxWidth, (width - Gap * (count - 1)) / count);
        for (int i = 0; i < count; i++)
            addedAssetList[i].Place(left + i * (itemWidth + Gap), Y, itemWidth);
    }
}
