using System.Numerics;

namespace Vellicor.Game;

/// <summary>A box in the forest that fills up with materials, the mine's wagon, or the worker's home.</summary>
public sealed class WorldMapObject : Component
{
    /// <summary>A box is full with this many stacks of material. Together they make one item.</summary>
    const int StacksPerItem = 4;

    /// <summary>Seconds in which another quarter of the mine's wagon is filled.</summary>
    const int WagonStackTime = 30;

    /// <summary>The size of the wagon, the lumber box and the flower box on the map, in relation to their pictures.</summary>
    const float BoxScale = 1.4f;

    /// <summary>The Korean for "{0} stacks make 1 material."</summary>
    const string StacksPerMaterialText = "묶음 {0}개가 모이면 재료 하나가 됩니다.";

    /// <summary>How a kind of object looks, and what it produces.</summary>
    /// <param name="Sprite">The picture's name. For boxes, the number of stacks is added.</param>
    /// <param name="Text">The Korean text that a touch shows, or null if a touch shows nothing.</param>
    /// <param name="ChooseItem">Chooses a random item for a full box. It is null for the worker's home, which produces nothing.</param>
    sealed record ObjectKind(string Sprite, string? Text, Func<ItemData, ItemInfo>? ChooseItem);

    /// <summary>The kinds in the order of eWorldMapObjectType.</summary>
    static readonly ObjectKind[] kinds =
    [
        new("gold_box_0",  null,                                                     items => items.GetRandomOre()),
        new("lumber_0",    "목재\r\n\r\n목재가 가득 차면 일꾼이 수거합니다.",        items => items.GetRandomLumber()),
        new("flower_0",    "화초 바구니\r\n\r\n화초가 가득 차면 일꾼이 수거합니다.", items => items.GetRandomFlower()),
        new("worker_base", null,                                                     null),
    ];

    static readonly Atlas pictures = new("Island");

    Sprite picture = null!;    // assigned by Build

    /// <summary>The number of stacks of material that wait for the worker, from 0 to 8. Four of them make one item.</summary>
    int stackCount;

    /// <summary>Whether the worker has been asked to fetch an item from this box, and hasn't come yet.</summary>
    bool isWorkerRequested;

    float secondsSinceStack;

    public eWorldMapObjectType Type { get; private set; }

    /// <summary>The object's position on the forest's land.</summary>
    public Vector3 pos { get; private set; }

    bool IsProducing => Kind.ChooseItem is not null;
    ObjectKind Kind => kinds[(int)Type];
    static UserData Player => DataManager.Instance.userData;

    internal static WorldMapObject Build(SceneObject container, eWorldMapObjectType type, Vector3 pos)
    {
        Panel panel = Kit.Panel(container, type.ToString(), default);
        SceneObject root = panel.Object;
        root.DrawOrder = MapFigure.GetDrawOrder(pos);
        MapScroll.PlaceOnLand(root, pos);
        WorldMapObject mapObject = root.AddComponent<WorldMapObject>();
        mapObject.Type = type;
        mapObject.pos = pos;
        if (mapObject.IsProducing)
            root.LocalScale = new Vector3(BoxScale);

        mapObject.picture = new SceneObject("picture", root).AddComponent<Sprite>();
        mapObject.picture.Atlas = pictures;
        mapObject.UpdatePicture();
        mapObject.picture.SetNativeSize();
        panel.Size = mapObject.picture.Size;
        panel.Pivot = mapObject.picture.Pivot;

        root.AddComponent<Button>().Clicked = mapObject.OnClick_Object;
        bool isWorkersHome = type == eWorldMapObjectType.WorkerBase;
        if (isWorkersHome)
        {
            var markPosition = new Vector2(mapObject.picture.Width / 2f, -mapObject.picture.Height / 2f);
            Mark.Add(root, markPosition, () => StorageManager.Instance.ShouldDismantleItems);
        }
        return mapObject;
    }

    /// <summary>Gets the seconds in which another quarter of the wagon or the box is filled.</summary>
    public long GetSecondsPerStack() => Type switch
    {
        eWorldMapObjectType.MineWagon => WagonStackTime,
        eWorldMapObjectType.LumberBox => Player.worldMapNPCData.GetNPC(eNPCID.Logger)!.GetProductionSeconds(addedLevels: 0),
        eWorldMapObjectType.FlowerBox => Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.GetProductionSeconds(addedLevels: 0),
        _ => 0,
    };

    public bool IsFull() => stackCount >= StacksPerItem;

    /// <summary>Requests the worker if the box is full and he hasn't been requested for this item yet.</summary>
    internal bool TryRequestWorker()
    {
        if (!IsFull() || isWorkerRequested)
            return false;
        isWorkerRequested = true;
        return true;
    }

    /// <summary>
    /// Fills another quarter of the box when it is time. While a full box waits for the worker, production goes on until there is enough for a second item.
    /// Called in each fixed step, also while the map is hidden.
    /// </summary>
    internal void UpdateProduction()
    {
        const int maxItemsBeforeWorkerComes = 2;
        bool mustWaitForWorker = stackCount == maxItemsBeforeWorkerComes * StacksPerItem;
        if (!IsProducing || mustWaitForWorker)
            return;
        bool isWagonWithoutMiners = Type == eWorldMapObjectType.MineWagon && !Player.worldMapMinerData.IsAnyMinerHired();
        if (isWagonWithoutMiners)
            return;
        if (secondsSinceStack < GetSecondsPerStack())
        {
            secondsSinceStack += World.DeltaTime;
            return;
        }
        secondsSinceStack = 0f;
        stackCount++;
        UpdatePicture();
    }

    /// <summary>Removes four stacks of material from the full box, and returns the random item that they make.</summary>
    internal ItemInfo TakeItem()
    {
        stackCount -= StacksPerItem;
        isWorkerRequested = false;
        UpdatePicture();
        return Kind.ChooseItem!(ItemData.Instance);
    }

    /// <summary>Opens the storage at the worker's home, and explains a box.</summary>
    void OnClick_Object()
    {
        WorldMap map = WorldMap.Instance;
        bool isWorkersHome = Type == eWorldMapObjectType.WorkerBase;
        map.RunIfTouchable(isWorkersHome ? map.worldMapUI.ShowStorage : ExplainBox);
    }

    void ExplainBox()
    {
        if (Kind.Text is null)
            return;
        string text = $"{Locale.Text(Kind.Text)}\r\n{Locale.Text(StacksPerMaterialText, StacksPerItem)}";
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, text);
    }

    void UpdatePicture() => picture.SpriteName = IsProducing ? Kind.Sprite + Math.Min(stackCount, StacksPerItem) : Kind.Sprite;
}
