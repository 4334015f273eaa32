using System.Numerics;

namespace Vellicor.Game;

/// <summary>What stands in the forest: the path with its 4,800 stages, the player's marker, bosses, dungeons and workers.</summary>
public sealed partial class WorldMap
{
    /// <summary>Columns and rows that the walk grid has on each page of the forest.</summary>
    const int GridColumnsPerPage = 175, GridRowsPerPage = 150;

    const int StagesPerPage = 800;

    /// <summary>The size of the workers' figures. In a battle, figures have the size 1.</summary>
    const float WorkerSize = 0.5f;

    /// <summary>Seconds in which the view scrolls most of the way to the player's marker.</summary>
    const float ScrollTime = 0.5f;

    /// <summary>The min size of a worker's touch area. Its width includes the flowers or stumps beside the figure.</summary>
    static readonly Vector2 workplaceSize = new(110f, 0f);

    /// <summary>The position of the walk grid's lower left corner on the land. With these coordinates, the grid fits the pictures.</summary>
    static readonly Vector3 gridOrigin = new(-348f, -303f, 0f);

    /// <summary>The cells of the path on each page, from the page's lower edge to its upper edge. A page has none before the walk grid is built.</summary>
    readonly List<Node>?[] pathOfPages = new List<Node>?[ForestPageCount];

    SceneObject dragonSignContainer = null!, dungeonContainer = null!, effectContainer = null!;    // assigned by Build
    OwnMarker ownMarker = null!;

    /// <summary>The parent of the workers and of the boxes that they fill.</summary>
    internal SceneObject workerContainer { get; private set; } = null!;

    MapScroll forestScroll => scrolls[(int)eMapRegion.Forest];

    [StartUp(StartStep.Battle, StartOrder.Forest)]
    static void StartForest()
    {
        Instance.BuildForest();
        Instance.RequestOtherPlayers();
    }

    /// <summary>Builds bosses, dungeons and workers. Called once, when the walk grid is finished.</summary>
    public void BuildForest()
    {
        FindPaths();
        BuildBossSigns();
        BuildDungeonEntrances();
        BuildPeopleAtWorkplaces();
    }

    /// <summary>
    /// Moves the player's marker to the current stage. If the player has scrolled the land, the view only follows the marker when it reaches another page.
    /// </summary>
    public void MoveOwnMarkerToStage()
    {
        bool arePathsFound = pathOfPages[0] is not null;
        if (!arePathsFound)
            return;
        int previousStage = ownMarker.stage;
        int stage = DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest);
        ownMarker.MoveToStage(stage);

        // The other players' markers keep a distance from the player's own marker, so they must be placed again when it gets its first position.
        bool isFirstPosition = previousStage == 0;
        if (isFirstPosition)
        {
            PlaceOtherPlayers();
            ArrangeNames();
        }

        bool isOnOtherPage = GetPage(stage) != GetPage(previousStage);
        if (!forestScroll.IsMovedByPlayer || isOnOtherPage)
            ScrollToOwnMarker();
    }

    /// <summary>Shows the player's name and portrait on the marker, after one of them was changed.</summary>
    internal void UpdateOwnNameAndPortrait() => ownMarker.UpdatePlayer();

    /// <summary>Scrolls the forest to the player's marker, and the sea to the player's island.</summary>
    internal void ScrollToPlayerPositions()
    {
        forestScroll.MoveTo(ownMarker.PathPosition.Y);
        IslandPicture? island = WorldMapIsland.Instance.GetMyIsland();
        if (island is not null)
            scrolls[(int)eMapRegion.Island].MoveTo(island.MiddleY);
    }

    /// <summary>Scrolls the forest to a position on its land. The view then stays there while the player's marker walks on.</summary>
    internal void ScrollForestTo(Vector3 position) => forestScroll.MoveToAndStay(position.Y);

    /// <summary>Gets an action that scrolls the forest back to where it is scrolled now.</summary>
    internal Action GetScrollBackAction()
    {
        float middleY = forestScroll.MiddleY;
        return () => forestScroll.MoveToAndStay(middleY);
    }

    /// <summary>Scrolls the forest smoothly to the player's marker. If the player has chosen the lowest frame rate, the view jumps there.</summary>
    public void ScrollToOwnMarker()
    {
        bool hasLowFrameRate = GameOption.GetOptionValue(eOptionType.GameFPS) == 0;
        if (hasLowFrameRate)
            forestScroll.MoveTo(ownMarker.PathPosition.Y);
        else
            forestScroll.GlideTo(ownMarker.PathPosition.Y, ScrollTime);
    }

    /// <summary>Gets the cell of the path at which a stage lies, or null while the path hasn't been found yet.</summary>
    internal Node? GetNode(int stage)
    {
        List<Node>? path = GetPathOfPage(stage);
        if (path is null || path.Count == 0)
            return null;
        return path[(int)((path.Count - 1) * GetStageProgress(stage))];
    }

    /// <summary>Converts a position on the forest's land, where y goes up, to the canvas, where y goes down.</summary>
    internal Vector2 ToCanvas(Vector3 position) => Vector2.Transform(MapScroll.WithYDown(position), forestScroll.Land.PictureToCanvasMatrix);

    /// <summary>Gets the path of the page on which a stage lies, or null while it hasn't been found yet.</summary>
    List<Node>? GetPathOfPage(int stage) => pathOfPages[GetPage(stage)];

    static int GetPage(int stage) => Math.Clamp(stage / StagesPerPage, 0, ForestPageCount - 1);

    /// <summary>How far a stage lies along the path of its page, from 0 at the lower edge to 1 at the upper edge.</summary>
    static float GetStageProgress(int stage) => Math.Clamp((stage - StagesPerPage * GetPage(stage)) / (float)StagesPerPage, 0f, 1f);

    void FindPaths()
    {
        ForestGrid grid = ForestGrid.Instance;
        for (int page = 0; page < ForestPageCount; page++)
        {
            Node? startNode = grid.GetNearestNode(grid.GetPageCorner(page));
            Node? endNode = grid.GetNearestNode(grid.GetPageCorner(page + 1));
            if (startNode is not null && endNode is not null)
                pathOfPages[page] = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan).FindPath(startNode, endNode) ?? [];
        }
    }

    /// <summary>Builds a sign at every stage on which a dragon waits.</summary>
    void BuildBossSigns()
    {
        for (int stage = UnitManager.StagesPerBoss; stage < StagesPerPage * ForestPageCount; stage += UnitManager.StagesPerBoss)
        {
            List<Node>? path = GetPathOfPage(stage);
            if (path is not null && path.Count > 0)
                BuildBossSign(stage, path);
        }
    }

    void BuildBossSign(int stage, List<Node> path)
    {
        int nodeIndex = Math.Min((int)MathF.Ceiling(GetStageProgress(stage) * path.Count), path.Count - 1);
        DragonSign sign = Util.CreateGameObject(eGamePrefabType.UI, nameof(DragonSign)).GetRequiredComponent<DragonSign>();
        sign.Object.SetParent(dragonSignContainer, keepPosition: false);
        MapScroll.PlaceOnLand(sign.Object, path[nodeIndex].Position);
        sign.Init(stage);
    }

    void BuildDungeonEntrances()
    {
        foreach (WorldMapDungeonInfo dungeon in DataManager.Instance.userData.worldMapDungeonData.dungeonList)
            DungeonOnMap.Build(dungeonContainer, dungeon);
    }

    /// <summary>Builds the figures of all workers but the one who fetches full boxes, since <see cref="WorkerFigure"/> shows him.</summary>
    void BuildPeopleAtWorkplaces()
    {
        foreach (WorldMapNPCInfo npc in DataManager.Instance.userData.worldMapNPCData.npcList)
        {
            eNPCID person = npc.allocatedNPC;
            bool isWorkplaceEmpty = person == eNPCID.None;
            bool walksAround = person == eNPCID.Worker;
            if (!isWorkplaceEmpty && !walksAround)
                BuildPersonAtWorkplace(npc);
        }
    }

    void BuildPersonAtWorkplace(WorldMapNPCInfo npc)
    {
        bool swingsTool = npc.spotID is eNPCSpotID.Garden or eNPCSpotID.Forest or eNPCSpotID.Smithy;
        string animation = swingsTool ? "attack" : "idle";
        string clipName = $"Villager/{npc.GetAnimationName()}/{animation}";
        bool looksLeft = npc.direction == ePosDirection.Left;
        MapFigure.Build(workerContainer, npc.pos, clipName, WorkerSize, looksLeft, () => OpenWindowOfPerson(npc), workplaceSize);
    }

    /// <summary>Lets the picture of an item that the worker has brought rise above his home. Nothing happens while the forest is hidden.</summary>
    internal void ShowFoundItem(WorldMapObject home, ItemInfo item)
    {
        if (effectContainer.IsActive)
            AssetUpdateEffectManager.Instance.Show(MapScroll.WithYDown(home.pos), item, 1, delayToShow: 0f, effectContainer);
    }

    void OpenWindowOfPerson(WorldMapNPCInfo npc)
    {
        eNPCID person = npc.allocatedNPC;
        switch (person)
        {
            case eNPCID.Alchemist: OpenWindow(eWindowType.AlchemistCamp); break;
            case eNPCID.Smith: OpenWindow(eWindowType.Smithy); break;
            case eNPCID.Merchant: OpenWindow(eWindowType.SpecialMarket); break;
            default: OpenWindow(eWindowType.WorldMapNPCUpgrade, npc); break;
        }
    }
}
