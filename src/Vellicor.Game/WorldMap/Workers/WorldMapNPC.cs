using System.Numerics;

namespace Vellicor.Game;

/// <summary>The worker's errands. They are the same whether or not anybody sees him: <see cref="WorkerFigure"/> only shows them.</summary>
public sealed class WorldMapNPC
{
    enum Errand { None, Fetching, Loading, Returning, Unloading }

    /// <summary>Units a second, and seconds for loading or a rest.</summary>
    const float Velocity = 30f, Pause = 1f;

    Errand errand;
    WorldMapObjectItem gettingObject = null!, home = null!;    // while there is an errand
    List<Node> nodeList = [];
    int moveIndex;
    float pause;

    /// <summary>Where he is on the forest's land, and where he was a step ago.</summary>
    public Vector3 pos { get; private set; }
    internal Vector3 previousPos { get; private set; }

    /// <summary>What he brings home. It counts as stored from the moment in which he takes it: the game may end before he arrives.</summary>
    public ItemInfo? carriedItem { get; private set; }

    public bool IsIDLE() => errand == Errand.None;
    internal bool IsWalking => pause <= 0f && errand is (Errand.Fetching or Errand.Returning);
    internal bool IsAtHome => errand is Errand.None or Errand.Unloading;

    internal void DoMove(WorldMapObjectItem gettingObject, WorldMapObjectItem home)
    {
        (this.gettingObject, this.home) = (gettingObject, home);
        Walk(home, gettingObject, Errand.Fetching);
    }

    internal void Update()
    {
        float time = World.Current.DeltaTime;
        previousPos = pos;
        if (pause > 0f)
            pause -= time;
        else if (IsWalking)
            Move(Velocity * time);
        else if (errand == Errand.Loading)
            Walk(gettingObject, home, Errand.Returning);
        else
            errand = Errand.None;
    }

    /// <summary>Where no way leads, he is there at once.</summary>
    void Walk(WorldMapObjectItem from, WorldMapObjectItem to, Errand errand)
    {
        NodeManager grid = NodeManager.Instance;
        nodeList = grid.GetNearestNode(from.pos) is { } startNode && grid.GetNearestNode(to.pos) is { } goalNode
            ? new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan).FindPath(startNode, goalNode) ?? []
            : [];
        (this.errand, moveIndex) = (errand, 0);
        if (nodeList.Count > 0)
            pos = previousPos = nodeList[0].GetLocalPos();
    }

    void Move(float step)
    {
        while (moveIndex < nodeList.Count)
        {
            Vector3 way = nodeList[moveIndex].GetLocalPos() - pos;
            float left = way.Length();
            if (step < left)
            {
                pos += way * (step / left);
                return;
            }
            pos += way;
            step -= left;
            moveIndex++;
        }
        SetReached();
    }

    /// <summary>What finds no room in the storage lies in the mail box, as after a time away.</summary>
    void SetReached()
    {
        pause = Pause;
        if (errand == Errand.Returning)
        {
            if (carriedItem is { } item)
                WorldMap.Instance.ShowFoundItem(home, item);
            (errand, carriedItem) = (Errand.Unloading, null);
        }
        else
        {
            carriedItem = gettingObject.SetEmpty();
            StorageManager.Instance.AddItem(carriedItem, 1);
            errand = Errand.Loading;
        }
    }
}
