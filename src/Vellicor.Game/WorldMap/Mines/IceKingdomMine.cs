using System.Numerics;

namespace Vellicor.Game;

/// <summary>A mine on the map: its miners, and the mark that tells when something can be fetched.</summary>
public sealed class IceKingdomMine : Component
{
    const float MinerSize = 0.45f, MarkSize = 52f, LockSize = 40f, PulseTime = 0.5f, MinPulse = 0.7f;

    /// <summary>From the middle of the mine's foot.</summary>
    static readonly Vector2[] minerPlaces = [new(-58f, 14f), new(58f, 14f)];

    static readonly string[] minerLooks = ["Miner", "Miner2", "Miner3"];

    readonly MapFigure[] miner = new MapFigure[minerPlaces.Length];    // bound by Build
    int mineLevel;
    SceneObject shadow = null!;
    KitButton mineIcon = null!;
    bool isFull;

    /// <param name="mineLevel">The mine's number, from 1 to 6.</param>
    internal static IceKingdomMine Build(Panel building, int mineLevel)
    {
        IceKingdomMine mine = building.Object.AddComponent<IceKingdomMine>();
        mine.mineLevel = mineLevel;
        building.Object.GetRequiredComponent<Button>().Clicked = mine.OnClick_Mine;
        float height = building.Height * building.Pivot.Y;
        mine.shadow = Kit.NineSlice(building.Object, new Rect(-building.Width / 2f, -height, building.Width, height), "ground shadow").Object;
        Kit.Icon(mine.shadow, new Rect((building.Width - LockSize) / 2f, (height - LockSize) / 2f, LockSize, LockSize), "lock");
        for (int i = 0; i < minerPlaces.Length; i++)
            mine.miner[i] = BuildMiner(building.Object, minerPlaces[i], mineLevel, MinerSize, looksLeft: i == 1, mine.OnClick_Mine);
        mine.mineIcon = Kit.SquareButton(building.Object, new Rect(-MarkSize / 2f, -height - 0.8f * MarkSize, MarkSize, MarkSize), "pickaxe", mine.OnClick_Get);
        Mark.Add(mine.mineIcon.Content, MarkSize, () => mine.isFull);
        return mine;
    }

    /// <summary>Each place in a region has miners of its own.</summary>
    internal static MapFigure BuildMiner(SceneObject parent, Vector2 feet, int mineLevel, float size, bool looksLeft, Action clicked) =>
        MapFigure.Build(parent, new Vector3(feet.X, -feet.Y, 0f), $"Villager/{minerLooks[(mineLevel - 1) % minerLooks.Length]}/attack", size, looksLeft, clicked);

    /// <summary>As many as were hired; they rest while the mine is full.</summary>
    internal static void ShowMiners(MapFigure[] miners, IceKingdomMineInfo mine)
    {
        for (int i = 0; i < miners.Length; i++)
        {
            miners[i].Object.Parent!.SetActive(mine.IsOpenMine() && i < mine.GetAllocatedMinerCount());
            miners[i].AnimationSpeed = mine.IsFull() ? 0f : 1f + 0.1f * i;
        }
    }

    public IceKingdomMineInfo GetMineInfo() => DataManager.Instance.userData.iceKingdomMineData.GetMine(mineLevel);

    public void UpdateOpen()
    {
        IceKingdomMineInfo mine = GetMineInfo();
        bool isOpen = mine.IsOpenMine();
        isFull = isOpen && mine.IsFull();
        shadow.SetActive(!isOpen);
        ShowMiners(miner, mine);
        mineIcon.Object.SetActive(isOpen && mine.CanGetMiningItemCount() > 0);
    }

    /// <summary>The mark shows what the mine has most of.</summary>
    protected override void OnActivate()
    {
        ItemInfo found = ItemData.Instance.GetItem(GetMineInfo().GetItemList().MaxBy(item => item.dropPercentage)!.asset.itemID)!;
        mineIcon.Icon!.SetPicture(found.GetAtlas(), found.GetSprite());
        UpdateOpen();
    }

    /// <summary>The mark breathes until the mine is full.</summary>
    protected override void OnFrame()
    {
        if (!mineIcon.Object.IsActive)
            return;
        float time = (float)(World.ElapsedTime.TotalSeconds / PulseTime % 2.0), share = isFull ? 1f : 1f - MathF.Abs(time - 1f);
        mineIcon.Icon!.Object.ScaleAroundCentre(mineIcon.Size / 2f, mineIcon.Icon.Size, MinPulse + (1f - MinPulse) * Easings.InOut(share));
    }

    void OnClick_Mine() => WorldMap.Instance.HandleTouch(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.IceKingdomMineWindow, GetMineInfo()));

    void OnClick_Get() => WorldMap.Instance.HandleTouch(() => WorldMapIceKingdom.Instance.GetMines(mineIcon, [GetMineInfo()]));
}
