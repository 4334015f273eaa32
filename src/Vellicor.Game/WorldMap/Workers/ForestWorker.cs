using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The worker who fetches materials from full boxes in the forest. He does so also while the map is hidden; <see cref="WorkerFigure"/> only shows him.
/// </summary>
public sealed class ForestWorker
{
    /// <summary>What the worker does at the moment. Fetching and Returning are the walks, Loading and Unloading the pauses at their ends.</summary>
    enum Errand { None, Fetching, Loading, Returning, Unloading }

    /// <summary>The worker's speed in units a second.</summary>
    const float Speed = 30f;

    /// <summary>Seconds that loading and unloading take.</summary>
    const float PauseTime = 1f;

    Errand errand;

    /// <summary>The box to which the worker walks, and his home. They are only set during an errand.</summary>
    WorldMapObject fullBox = null!, home = null!;

    /// <summary>The cells of the path along which the worker walks.</summary>
    List<Node> path = [];

    int nextNodeIndex;

    /// <summary>Seconds until the present pause ends.</summary>
    float remainingPause;

    /// <summary>The worker's position on the forest's land.</summary>
    public Vector3 pos { get; private set; }

    /// <summary>The worker's position in the previous fixed step. The figure is drawn between this position and the present one.</summary>
    internal Vector3 previousPos { get; private set; }

    /// <summary>
    /// The item that the worker carries home, or null. It is already in the storage, since the game may be closed before the worker arrives.
    /// </summary>
    public ItemInfo? carriedItem { get; private set; }

    public bool IsIdle() => errand == Errand.None;
    internal bool IsWalking => remainingPause <= 0f && errand is (Errand.Fetching or Errand.Returning);
    internal bool IsAtHome => errand is Errand.None or Errand.Unloading;

    /// <summary>Sends the worker to a full box.</summary>
    internal void FetchItem(WorldMapObject fullBox, WorldMapObject home)
    {
        this.fullBox = fullBox;
        this.home = home;
        StartWalk(home, fullBox, Errand.Fetching);
    }

    /// <summary>Continues the errand. Called in each fixed step.</summary>
    internal void Update()
    {
        float elapsed = World.Current.DeltaTime;
        previousPos = pos;
        if (remainingPause > 0f)
            remainingPause -= elapsed;
        else if (IsWalking)
            Walk(distance: Speed * elapsed);
        else
            ContinueErrandAfterPause();
    }

    /// <summary>Sends the worker home after a pause at the full box. After a pause at home, the errand is over.</summary>
    void ContinueErrandAfterPause()
    {
        if (errand == Errand.Loading)
            StartWalk(fullBox, home, Errand.Returning);
        else
            errand = Errand.None;
    }

    void Walk(float distance)
    {
        bool hasArrived = MoveAlongPath(distance);
        if (hasArrived)
            StartPause();
    }

    /// <summary>Finds the path for a walk. If there is no path, the worker arrives in the next fixed step.</summary>
    void StartWalk(WorldMapObject start, WorldMapObject goal, Errand errand)
    {
        this.errand = errand;
        path = FindPath(start.pos, goal.pos);
        nextNodeIndex = 0;
        if (path.Count == 0)
            return;
        pos = path[0].Position;
        previousPos = pos;
    }

    static List<Node> FindPath(Vector3 start, Vector3 goal)
    {
        Node? startNode = ForestGrid.Instance.GetNearestNode(start);
        Node? goalNode = ForestGrid.Instance.GetNearestNode(goal);
        if (startNode is null || goalNode is null)
            return [];
        return new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan).FindPath(startNode, goalNode) ?? [];
    }

    /// <summary>Moves the worker along his path.</summary>
    /// <param name="distance">The distance that the worker walks in this step. It may be longer than several cells.</param>
    /// <returns>Whether the worker has reached the end of the path.</returns>
    bool MoveAlongPath(float distance)
    {
        while (nextNodeIndex < path.Count)
        {
            Vector3 vectorToNext = path[nextNodeIndex].Position - pos;
            float distanceToNext = vectorToNext.Length();
            if (distance < distanceToNext)
            {
                pos += vectorToNext * (distance / distanceToNext);
                return false;
            }
            pos += vectorToNext;
            distance -= distanceToNext;
            nextNodeIndex++;
        }
        return true;
    }

    /// <summary>Starts the pause at the full box, which the worker empties, or at home, where he unloads.</summary>
    void StartPause()
    {
        remainingPause = PauseTime;
        if (errand == Errand.Returning)
            UnloadAtHome();
        else
            EmptyBox();
    }

    void UnloadAtHome()
    {
        if (carriedItem is not null)
            WorldMap.Instance.ShowFoundItem(home, carriedItem);
        errand = Errand.Unloading;
        carriedItem = null;
    }

    /// <summary>Takes the item from the box and adds it to the storage. If the storage is full, the item is sent by mail.</summary>
    void EmptyBox()
    {
        carriedItem = fullBox.TakeItem();
        StorageManager.Instance.AddItem(carriedItem, 1);
        errand = Errand.Loading;
    }
}
