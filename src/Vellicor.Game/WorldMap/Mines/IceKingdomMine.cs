using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A mine on the map of the ice kingdom or hellfire, with its miners. A button above the mine shows that items can be collected.
/// </summary>
public sealed class IceKingdomMine : Component
{
    const float MinerSize = 0.45f, ButtonSize = 52f, LockSize = 40f;

    /// <summary>Seconds in which the picture on the button grows, and in which it shrinks again.</summary>
    const float PulseTime = 0.5f;

    /// <summary>The size to which the item on the button above the mine shrinks, in relation to its usual size.</summary>
    const float MinPulseScale = 0.7f;

    /// <summary>Positions of the miners' feet, from the middle of the mine's lower edge. There are as many as a mine can have miners.</summary>
    static readonly Vector2[] minerPositions = [new(-58f, 14f), new(58f, 14f)];

    /// <summary>The names of the miners' pictures in the first, second and third mine of a region.</summary>
    static readonly string[] minerPictures = ["Miner", "Miner2", "Miner3"];

    int mineNumber;

    /// <summary>The dark cover with a lock, which is shown while the mine is closed.</summary>
    SceneObject lockedCover = null!;

    /// <summary>The button that collects the mine's items. It is only shown while there are some.</summary>
    KitButton collectButton = null!;

    bool isFull;

    readonly MapFigure[] miners = new MapFigure[minerPositions.Length];

    /// <param name="mineNumber">The mine's number, from 1 to 6.</param>
    internal static IceKingdomMine Build(Panel building, int mineNumber)
    {
        IceKingdomMine mine = building.Object.AddComponent<IceKingdomMine>();
        mine.mineNumber = mineNumber;
        building.Object.GetRequiredComponent<Button>().Clicked = mine.OnClick_Mine;

        const float heightAboveRoof = 0.8f * ButtonSize;
        float roofHeight = GetRoofHeight(building);
        mine.lockedCover = BuildLockedCover(building, roofHeight);
        for (int i = 0; i < minerPositions.Length; i++)
        {
            bool isRightOfMine = minerPositions[i].X > 0f;
            mine.miners[i] = BuildMiner(building.Object, minerPositions[i], mineNumber, MinerSize, looksLeft: isRightOfMine, mine.OnClick_Mine);
        }

        var buttonArea = new Rect(-ButtonSize / 2f, -roofHeight - heightAboveRoof, ButtonSize, ButtonSize);
        mine.collectButton = Kit.SquareButton(building.Object, buttonArea, "pickaxe", mine.OnClick_Collect);
        Mark.Add(mine.collectButton.Face, ButtonSize, () => mine.isFull);
        return mine;
    }

    /// <summary>Gets the height of the roof above the building's pivot, which is the middle of the building's lower edge.</summary>
    static float GetRoofHeight(Panel building) => building.Height * building.Pivot.Y;

    static SceneObject BuildLockedCover(Panel building, float height)
    {
        SceneObject cover = Kit.NineSlice(building.Object, new Rect(-building.Width / 2f, -height, building.Width, height), "ground shadow").Object;
        Kit.Icon(cover, new Rect((building.Width - LockSize) / 2f, (height - LockSize) / 2f, LockSize, LockSize), "lock");
        return cover;
    }

    /// <param name="feet">The position of the miner's feet, with y going down.</param>
    /// <param name="mineNumber">The mine's number, which decides how the miner looks.</param>
    internal static MapFigure BuildMiner(SceneObject parent, Vector2 feet, int mineNumber, float size, bool looksLeft, Action onClicked)
    {
        string picture = minerPictures[(mineNumber - 1) % minerPictures.Length];
        return MapFigure.Build(parent, new Vector3(feet.X, -feet.Y, 0f), $"Villager/{picture}/attack", size, looksLeft, onClicked);
    }

    /// <summary>Shows as many figures as the mine has miners. They stand still while the mine is full.</summary>
    internal static void ShowMiners(MapFigure[] figures, IceKingdomMineInfo mine)
    {
        int minerCount = mine.IsOpenMine() ? mine.GetAllocatedMinerCount() : 0;
        for (int i = 0; i < figures.Length; i++)
        {
            SceneObject figureWithShadow = figures[i].Object.Parent!;
            figureWithShadow.SetActive(i < minerCount);
            float workingSpeed = 1f + 0.1f * i;
            figures[i].AnimationSpeed = mine.IsFull() ? 0f : workingSpeed;
        }
    }

    public IceKingdomMineInfo GetMineInfo() => DataManager.Instance.userData.iceKingdomMineData.GetMine(mineNumber);

    /// <summary>Shows whether the mine is open, who works there, and whether there are items to collect.</summary>
    public void UpdateMinersAndButton()
    {
        IceKingdomMineInfo mine = GetMineInfo();
        bool isOpen = mine.IsOpenMine();
        isFull = isOpen && mine.IsFull();
        lockedCover.SetActive(!isOpen);
        ShowMiners(miners, mine);
        collectButton.Object.SetActive(isOpen && mine.GetCollectableItemCount() > 0);
    }

    /// <summary>Called when the mine's region is shown. Shows the item that the miners find most often on the button.</summary>
    protected override void OnActivate()
    {
        MiningItemInfo mostFrequentItem = GetMineInfo().Items.MaxBy(item => item.dropPercentage)!;
        ItemInfo item = ItemData.Instance.GetItem(mostFrequentItem.asset.itemID)!;
        collectButton.Icon!.SetPicture(item.GetAtlas(), item.GetSprite());
        UpdateMinersAndButton();
    }

    /// <summary>Lets the picture on the button shrink and grow until the mine is full.</summary>
    protected override void OnFrame()
    {
        if (!collectButton.Object.IsActive)
            return;
        float scale = isFull ? 1f : GetPulseScale();
        collectButton.Icon!.Object.ScaleAroundCentre(collectButton.Size / 2f, collectButton.Icon.Size, scale);
    }

    /// <summary>Gets the current size of a picture that grows from <see cref="MinPulseScale"/> to 1 and shrinks again.</summary>
    static float GetPulseScale()
    {
        float phase = (float)(World.Current.ElapsedTime.TotalSeconds / PulseTime % 2.0);    // 0: smallest, 1: largest, 2: smallest again
        float growth = 1f - MathF.Abs(phase - 1f);
        return MinPulseScale + (1f - MinPulseScale) * Easings.InOut(growth);
    }

    void OnClick_Mine() => WorldMap.Instance.OpenWindow(eWindowType.IceKingdomMineWindow, GetMineInfo());

    void OnClick_Collect() => WorldMap.Instance.RunIfTouchable(() => WorldMapIceKingdom.Instance.CollectItems(collectButton, [GetMineInfo()]));
}
