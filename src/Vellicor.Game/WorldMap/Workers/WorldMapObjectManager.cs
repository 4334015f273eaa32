namespace Vellicor.Game;

/// <summary>
/// The manager of the forest's boxes. They fill up, and the worker is sent to those that are full. All of this goes on while the map is hidden.
/// </summary>
public sealed class WorldMapObjectManager : SingletonComponent<WorldMapObjectManager>
{
    /// <summary>The boxes, the mine's wagon and the worker's home.</summary>
    readonly List<WorldMapObject> worldMapObjectItem = [];

    /// <summary>The full boxes to which the worker hasn't been sent yet. Despite the name, the first one that was full comes first.</summary>
    readonly Queue<WorldMapObject> moveStack = [];

    public WorldMapNPC worker { get; } = new();

    [StartUp(StartStep.Game, StartOrder.Workers)]
    static void Start() => Instance.Init();

    /// <summary>Puts the worker and the boxes that he fills on the map. Called once, after the map's walk grid was loaded.</summary>
    public void Init()
    {
        SceneObject container = WorldMap.Instance.npcContainer;
        foreach (WorldMapObjectPosInfo info in NodeManager.Instance.objectPosList)
            worldMapObjectItem.Add(WorldMapObject.Build(container, (eWorldMapObjectType)info.level, info.pos));
        WorkerFigure.Build(container, worker);
    }

    public WorldMapObject? GetObjectItem(eWorldMapObjectType objectType) => worldMapObjectItem.Find(mapObject => mapObject.objectType == objectType);

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (!GameManager.inited)
            return;
        foreach (WorldMapObject mapObject in worldMapObjectItem)
            mapObject.UpdateProductionItem();
        worker.Update();
        if (World.EveryFrames(framesBetweenUpdates))
            SendWorkerToFullBoxes();
    }

    void SendWorkerToFullBoxes()
    {
        CheckStackFull();
        RequestMove();
    }

    /// <summary>Adds boxes that have become full to the queue.</summary>
    void CheckStackFull()
    {
        foreach (WorldMapObject mapObject in worldMapObjectItem)
            if (mapObject.TryRequestCollecting())
                moveStack.Enqueue(mapObject);
    }

    /// <summary>Sends the worker to the next full box if he has nothing to do.</summary>
    void RequestMove()
    {
        if (worker.IsIDLE() && moveStack.TryDequeue(out WorldMapObject? mapObject))
            worker.DoMove(mapObject, GetObjectItem(eWorldMapObjectType.WorkerBase)!);
    }
}
