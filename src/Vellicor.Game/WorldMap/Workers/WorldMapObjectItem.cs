using System.Numerics;

namespace Vellicor.Game;

/// <summary>A box that fills up in the forest, or the worker's home. Four stacks make one find for the storage.</summary>
public sealed class WorldMapObjectItem : Component
{
    const int MAX_STACK_COUNT = 4, SecondsOfWagon = 30;
    const float BoxSize = 1.4f;
    const string StacksPerMaterial = "묶음 {0}개가 모이면 재료 하나가 됩니다.";

    /// <param name="Sprite">Without the number of stacks.</param>
    /// <param name="Find">Draws what is in a full box.</param>
    sealed record Kind(string Sprite, string? Text, Func<ItemData, ItemInfo>? Find);

    static readonly Kind[] kinds =
    [
        // in the order of eWorldMapObjectType
        new("gold_box_0",  null,                                              items => items.GetRandomMine()),
        new("lumber_0",    "목재\r\n\r\n목재가 가득차면 일꾼이 수거합니다.",        items => items.GetRandomLumber()),
        new("flower_0",    "화초 바구니\r\n\r\n화초가 가득차면 일꾼이 수거합니다.", items => items.GetRandomFlower()),
        new("worker_base", null,                                              null),
    ];

    static readonly Atlas pictures = new("Island");

    Sprite sprite = null!;    // bound by Build
    int stackAmount;
    bool requestedCollecting;
    float sumTimeForStack;

    public eWorldMapObjectType objectType { get; private set; }

    /// <summary>Where it stands on the forest's land.</summary>
    public Vector3 pos { get; private set; }

    bool IsProductionObject => Row.Find is not null;
    Kind Row => kinds[(int)objectType];
    static UserData Player => DataManager.Instance.userData;

    internal static WorldMapObjectItem Build(SceneObject place, eWorldMapObjectType objectType, Vector3 pos)
    {
        Panel panel = Kit.Panel(place, objectType.ToString(), default);
        SceneObject root = panel.Object;
        root.DrawOrder = MapFigure.GetDrawOrder(pos);
        MapScroll.PlaceOnLand(root, pos);
        WorldMapObjectItem item = root.AddComponent<WorldMapObjectItem>();
        (item.objectType, item.pos) = (objectType, pos);
        if (item.IsProductionObject)
            root.LocalScale = new Vector3(BoxSize);
        item.sprite = new SceneObject("picture", root).AddComponent<Sprite>();
        item.sprite.Atlas = pictures;
        item.UpdateSprite();
        item.sprite.SetNativeSize();
        (panel.Size, panel.Pivot) = (item.sprite.Size, item.sprite.Pivot);
        root.AddComponent<Button>().Clicked = item.OnClick_Object;
        if (objectType == eWorldMapObjectType.WorkerBase)
            Mark.Add(root, new Vector2(item.sprite.Width / 2f, -item.sprite.Height / 2f), () => StorageManager.Instance.IsSellingDue);
        return item;
    }

    /// <summary>Seconds for a stack.</summary>
    public long GetProductTime() => objectType switch
    {
        eWorldMapObjectType.MineWagon => SecondsOfWagon,
        eWorldMapObjectType.LumberBox => Player.worldMapNPCData.GetNPC(eNPCID.Logger)!.GetProductSpeed(0),
        eWorldMapObjectType.FlowerBox => Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!.GetProductSpeed(0),
        _ => 0,
    };

    public bool IsMaxStack() => stackAmount >= MAX_STACK_COUNT;

    /// <summary>True once for each time that the box is full.</summary>
    internal bool RequestCollecting()
    {
        if (!IsMaxStack() || requestedCollecting)
            return false;
        return requestedCollecting = true;
    }

    /// <summary>
    /// On each fixed step, also while nobody looks. The next four stacks are made while a full box waits for the worker: else the time
    /// that a better gardener saves would be spent waiting. The wagon stands until somebody digs in the mine.
    /// </summary>
    internal void UpdateProductionItem()
    {
        if (!IsProductionObject || stackAmount == 2 * MAX_STACK_COUNT || objectType == eWorldMapObjectType.MineWagon && !Player.worldMapMinerData.IsOpenMine(1))
            return;
        if (sumTimeForStack < GetProductTime())
        {
            sumTimeForStack += World.DeltaTime;
            return;
        }
        sumTimeForStack = 0f;
        stackAmount++;
        UpdateSprite();
    }

    /// <summary>The worker takes what is in it.</summary>
    internal ItemInfo SetEmpty()
    {
        (stackAmount, requestedCollecting) = (stackAmount - MAX_STACK_COUNT, false);
        UpdateSprite();
        return Row.Find!(ItemData.Instance);
    }

    void OnClick_Object()
    {
        if (objectType == eWorldMapObjectType.WorkerBase)
            WorldMap.Instance.worldMapUI.OnClick_OpenStorage();
        else
            WorldMap.Instance.HandleTouch(() =>
            {
                if (Row.Text is { } text)
                    MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, $"{Locale.Text(text)}\r\n{Locale.Text(StacksPerMaterial, MAX_STACK_COUNT)}");
            });
    }

    void UpdateSprite() => sprite.SpriteName = IsProductionObject ? Row.Sprite + Math.Min(stackAmount, MAX_STACK_COUNT) : Row.Sprite;
}
