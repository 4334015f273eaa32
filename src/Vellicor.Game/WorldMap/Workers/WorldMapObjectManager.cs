namespace Vellicor.Game;

/// <summary>
/// The manager of the forest's boxes. They fill up, and the worker is sent to those that are full. All of this goes on while the map is hidden.
/// </summary>
public sealed class WorldMapObjectManager : SingletonComponent<WorldMapObjectManager>
{
    /// <summary>The boxes, the mine's wagon and the worker's home.</summary>
    readonly List<WorldMapObject> objects = [];

    /// <summary>The full boxes to which the worker hasn't been sent yet, in the order in which they have become full.</summary>
    readonly Queue<WorldMapObject> waitingBoxes = [];

    public ForestWorker worker { get; } = new();

    [StartUp(StartStep.Game, StartOrder.Workers)]
    static void Start() => Instance.Init();

    /// <summary>Puts the worker and the boxes that he fills on the map. Called once, after the map's walk grid was loaded.</summary>
    public void Init()
    {
        SceneObject container = WorldMap.Instance.workerContainer;
        foreach (ForestObjectPosition forestObject in ForestGrid.Instance.objectPositions)
            objects.Add(WorldMapObject.Build(container, (eWorldMapObjectType)forestObject.index, forestObject.pos));
        WorkerFigure.Build(container, worker);
    }

    public WorldMapObject? FindObject(eWorldMapObjectType objectType) => objects.Find(mapObject => mapObject.Type == objectType);

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (!GameManager.HasGameBegun)
            return;
        foreach (WorldMapObject box in objects)
            box.UpdateProduction();
        worker.Update();
        if (World.EveryFrames(framesBetweenUpdates))
            SendWorkerToFullBoxes();
    }

    void SendWorkerToFullBoxes()
    {
        QueueFullBoxes();
        SendWorkerToNextBox();
    }

    void QueueFullBoxes()
    {
        foreach (WorldMapObject box in objects)
            if (box.TryRequestWorker())
                waitingBoxes.Enqueue(box);
    }

    /// <summary>Sends the worker to the next full box if he has nothing to do.</summary>
    void SendWorkerToNextBox()
    {
        if (worker.IsIdle() && waitingBoxes.TryDequeue(out WorldMapObject? box))
            worker.FetchItem(box, FindObject(eWorldMapObjectType.WorkerBase)!);
    }
}
