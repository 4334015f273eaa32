using System.Numerics;
using static Vellicor.Game.eNPCSpotID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>What stands in the forest: the path with its 4,800 stages, the player's marker, bosses, dungeons and workers.</summary>
public sealed partial class WorldMap
{
    /// <summary>Columns and rows of the walk grid on a page.</summary>
    const int MAP_WIDTH = 175, MAP_HEIGHT = 150;

    const int STAGE_PER_MAP = 800;
    const float WorkerSize = 0.5f, MoveTime = 0.5f;

    /// <summary>Flowers, stumps and logs, among which the workers stand.</summary>
    static readonly Vector2 gardens = new(110f, 0f);

    /// <summary>Here the grid agrees with the pictures.</summary>
    static readonly Vector3 pivot = new(-348f, -303f, 0f);

    /// <summary>The path of each page, from its foot to its top.</summary>
    readonly List<Node>?[] nodeList = new List<Node>?[FOREST_MAP_COUNT];
    SceneObject stageSpotContainer = null!, enemyContainer = null!, mapEffectContainer = null!;    // bound by Build
    MyArmy myArmy = null!;

    /// <summary>The workers, and the boxes that they fill.</summary>
    internal SceneObject npcContainer { get; private set; } = null!;

    MapScroll forestScroll => scrolls[(int)eWorldMapMode.Forest];

    [StartUp(StartStep.Battle, StartOrder.Forest)]
    static void StartForest()
    {
        Instance.InitObject();
        Instance.InitOtherStageUserList();
    }

    /// <summary>Once, when the walk grid is finished.</summary>
    public void InitObject()
    {
        InitStageSpot();
        InitStageUnit();
        InitStageNPC();
    }

    /// <summary>The player has come to another stage. The view follows as long as nobody has moved it, and always to another page.</summary>
    public void UpdateMyArmyPos()
    {
        if (nodeList[0] is null)
            return;
        int stage = DataManager.Instance.userData.GetCurrentStageLevel(eStageMode.Forest), before = myArmy.stage;
        myArmy.UpdatePos(stage);
        if (before == 0)
            PlaceOtherPlayers();    // they may have come first
        if (!forestScroll.IsMovedByPlayer || GetPage(stage) != GetPage(before))
            MoveToMyArmy();
    }

    /// <summary>The player has chosen another name or portrait.</summary>
    internal void UpdatePlayerMarker() => myArmy.ShowPlayer();

    /// <summary>Shows the player's stage in the forest, and their island in the sea.</summary>
    internal void ScrollToPlayerPositions()
    {
        forestScroll.MoveTo(myArmy.GetPos().Y);
        if (WorldMapIsland.Instance.GetMyIsland() is { } island)
            scrolls[(int)eWorldMapMode.Island].MoveTo(island.MiddleY);
    }

    /// <summary>Shows a place in the forest at once, and leaves the view there.</summary>
    internal void ScrollForestTo(Vector3 place) => forestScroll.MoveToAndStay(place.Y);

    /// <summary>Leads back to the place in the forest that is looked at now.</summary>
    internal Action GetScrollBackAction()
    {
        float middle = forestScroll.MiddleY;
        return () => forestScroll.MoveToAndStay(middle);
    }

    /// <summary>Shows the forest where the player's marker stands.</summary>
    public void MoveToMyArmy()
    {
        if (GameOption.GetOptionValue(eOptionType.GameFPS) == 0)
            forestScroll.MoveTo(myArmy.GetPos().Y);
        else
            forestScroll.GlideTo(myArmy.GetPos().Y, MoveTime);
    }

    /// <summary>The place of a stage on the path; null before the path is known.</summary>
    internal Node? GetNode(int stage)
    {
        List<Node>? path = nodeList[GetPage(stage)];
        return path is { Count: > 0 } ? path[(int)((path.Count - 1) * GetStageProgress(stage))] : null;
    }

    internal Vector2 ToCanvas(Vector3 place) => Vector2.Transform(new Vector2(place.X, -place.Y), forestScroll.Land.PictureToCanvasMatrix);

    static int GetPage(int stage) => Math.Clamp(stage / STAGE_PER_MAP, 0, FOREST_MAP_COUNT - 1);

    /// <summary>How far a stage lies on its page, 0 to 1.</summary>
    static float GetStageProgress(int stage) => Math.Clamp((stage - STAGE_PER_MAP * GetPage(stage)) / (float)STAGE_PER_MAP, 0f, 1f);

    void InitStageSpot()
    {
        NodeManager grid = NodeManager.Instance;
        for (int page = 0; page < FOREST_MAP_COUNT; page++)
            if (grid.GetNearestNode(grid.GetBaseCampPos(page)) is { } start && grid.GetNearestNode(grid.GetBaseCampPos(page + 1)) is { } end)
                nodeList[page] = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan).FindPath(start, end) ?? [];
        for (int stage = UnitManager.StagesPerBoss; stage < STAGE_PER_MAP * FOREST_MAP_COUNT; stage += UnitManager.StagesPerBoss)
        {
            if (nodeList[GetPage(stage)] is not { Count: > 0 } path)
                continue;
            StageSpotBossItem spot = Util.CreateGameObject(eGamePrefabType.UI, nameof(StageSpotBossItem)).GetRequiredComponent<StageSpotBossItem>();
            spot.Object.SetParent(stageSpotContainer, keepPosition: false);
            MapScroll.PlaceOnLand(spot.Object, path[Math.Min((int)MathF.Ceiling(GetStageProgress(stage) * path.Count), path.Count - 1)].GetLocalPos());
            spot.Init(stage);
        }
    }

    void InitStageUnit()
    {
        foreach (WorldMapDungeonInfo dungeon in DataManager.Instance.userData.worldMapDungeonData.dungeonList)
            WorldMapUnit.Build(enemyContainer, dungeon);
    }

    /// <summary>The worker stays at home until something has to be fetched.</summary>
    void InitStageNPC()
    {
        foreach (WorldMapNPCInfo npc in DataManager.Instance.userData.worldMapNPCData.npcList)
        {
            if (npc.allocatedNPC is eNPCID.Worker or eNPCID.None)
                continue;
            string clip = npc.spotID is Garden or eNPCSpotID.Forest or eNPCSpotID.Smithy ? "attack" : "idle";
            MapFigure.Build(npcContainer, npc.pos, $"Villager/{npc.GetUnitAniName()}/{clip}", WorkerSize, npc.direction == ePosDirection.Left, () => Visit(npc), gardens);
        }
    }

    /// <summary>The worker has brought something: it rises from his home, for whoever looks.</summary>
    internal void ShowFoundItem(WorldMapObjectItem home, ItemInfo item)
    {
        if (mapEffectContainer.IsActive)
            AssetUpdateEffectManager.Instance.Show(new Vector2(home.pos.X, -home.pos.Y), item, 1, delayToShow: 0f, mapEffectContainer);
    }

    void Visit(WorldMapNPCInfo npc)
    {
        switch (npc.allocatedNPC)
        {
            case eNPCID.Alchemist: OpenWindow(Kind.AlchemistCamp); break;
            case eNPCID.Smith: OpenWindow(Kind.Smithy); break;
            case eNPCID.Merchant: OpenWindow(Kind.SpecialMarket); break;
            default: HandleTouch(() => MessageBoxManager.Instance.Show(null, Kind.WorldMapNPCUpgrade, npc)); break;
        }
    }
}
