/*
 * Builds the map objects and the worker's figure in Init, then drives them from OnFixedStep.
 * Production and the worker advance in each step once the game is inited, while full boxes are
 * queued and handed out only when EveryFrames(60) allows it.
 */
namespace Vellicor.Game;

/// <summary>Fills the forest's boxes and sends the worker to those that are full. All of it goes on while the map is hidden.</summary>
public sealed class WorldMapObjectManaer : SingletonMono_Destroyable<WorldMapObjectManaer>
{
    readonly List<WorldMapObjectItem> worldMapObjectItem = [];

    /// <summary>Full boxes.</summary>
    readonly Queue<WorldMapObjectItem> moveStack = [];

    public WorldMapNPC worker { get; } = new();

    [StartUp(StartStep.Game, StartOrder.Workers)]
    static void Start() => Instance.Init();

    /// <summary>Once, when the walk grid is finished.</summary>
    public void Init()
    {
        SceneObject place = WorldMap.Instance.npcContainer;
        // The spot's level is cast to the object type, so level 3 builds the worker's home.
        foreach (WorldMapObjectPosInfo spot in NodeManager.Instance.objectPosList)
            worldMapObjectItem.Add(WorldMapObjectItem.Build(place, (eWorldMapObjectType)spot.level, spot.pos));
        WorkerFigure.Build(place, worker);
    }

    public WorldMapObjectItem? GetObjectItem(eWorldMapObjectType objectType) => worldMapObjectItem.Find(item => item.objectType == objectType);

    protected override void OnFixedStep()
    {
        if (!GameManager.inited)
            return;
        foreach (WorldMapObjectItem item in worldMapObjectItem)
            item.UpdateProductionItem();
        worker.Update();
        if (!World.EveryFrames(60))
            return;
        CheckStackFull();
        RequestMove();
    }

    void CheckStackFull()
    {
        // RequestCollecting returns true once until SetEmpty, so no box is queued twice for the
        // same filling.
        foreach (WorldMapObjectItem item in worldMapObjectItem)
            if (item.RequestCollecting())
                moveStack.Enqueue(item);
    }

    void RequestMove()
    {
        // Idleness is tested first because TryDequeue removes the box, which a busy worker would
        // otherwise lose.
        if (worker.IsIDLE() && moveStack.TryDequeue(out WorldMapObjectItem? item))
            worker.DoMove(item, GetObjectItem(eWorldMapObjectType.WorkerBase)!);
    }
}
