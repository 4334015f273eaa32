using System.Numerics;

namespace Vellicor.Game;

/// <summary>The markers of other players on the forest's path, and the gold that these players leave.</summary>
public sealed partial class WorldMap
{
    /// <summary>Seconds after a gift was picked up in which a touch opens no profile, since the player may aim at the next gift beside a marker.</summary>
    const float TouchDelay = 5f;

    /// <summary>
    /// Seconds from picking up a gift until the server is told. The gold is saved first, so that it isn't lost if the game is closed in between.
    /// </summary>
    const float TimeToSaveGold = 1f;

    /// <summary>
    /// The min distance between the markers of two players, in stages. The larger one is so wide that a name finds room between them. The smaller one, at which
    /// they only just don't overlap, is for parts of the path that are too short for it.
    /// </summary>
    const float MinStagesBetweenMarkers = 36f, MinStagesInCrowd = 16f;

    /// <summary>
    /// The min distance between the player's own marker and any other, in stages. The smaller one is for markers that make room for the sign of a dragon.
    /// </summary>
    const int MinStagesFromPlayer = 48, MinStagesFromPlayerAtDragon = 30;

    /// <summary>The distance between the middle and the edge of the path, in units of the land.</summary>
    const float PathHalfWidth = 16f;

    const int LastStage = StagesPerPage * ForestPageCount - 1;

    /// <summary>The markers of the players in <see cref="PossibleCompanions"/>, in the same order: sorted by their stages.</summary>
    readonly List<OtherPlayerMarker> otherMarkersByStage = [];

    SceneObject otherMarkerContainer = null!;    // assigned by Build

    /// <summary>Seconds until a touch of a marker opens a profile again. Until then, the player may have aimed at a gift that lay there.</summary>
    float remainingTouchDelay;

    public long GetGoldOfAllGifts()
    {
        long gold = 0;
        foreach (OtherPlayerMarker marker in otherMarkersByStage)
            gold += marker.GetGoldToCollect();
        return gold;
    }

    /// <summary>Gives the player all the gold that other players have left on the forest's path.</summary>
    public void CollectAllGifts() => CollectGifts(otherMarkersByStage.FindAll(marker => marker.HasGift));

    /// <summary>Picks up one player's gift after a touch. For some seconds afterwards, touches of markers open no profile.</summary>
    internal void CollectGifts(OtherPlayerMarker marker)
    {
        CollectGifts([marker]);
        remainingTouchDelay = TouchDelay;
    }

    /// <summary>Opens a player's profile after a touch of the marker.</summary>
    internal void ShowUserInfo(int userNo)
    {
        bool mayAimAtGift = remainingTouchDelay > 0f;
        if (!mayAimAtGift)
            OpenWindow(eWindowType.PlayerProfile, userNo);
    }

    void CollectGifts(List<OtherPlayerMarker> givers)
    {
        if (!TryTakeGold(givers))
            return;
        DataManager.Instance.SaveNow();
        ScheduleClearedStagesReport(secondsFromNow: TimeToSaveGold);
    }

    /// <summary>Gives the player the gold that these players have left. The caller has to save the game.</summary>
    /// <returns>False if there was no gold.</returns>
    static bool TryTakeGold(List<OtherPlayerMarker> givers)
    {
        long gold = givers.Sum(marker => marker.GetGoldToCollect());
        if (gold == 0)
            return false;
        foreach (OtherPlayerMarker marker in givers)
            marker.RemoveGift();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        SoundManager.Instance.PlaySound("gold");
        Toast.ShowTranslated(Phrase.Gained(eAssetType.Gold, gold));
        return true;
    }

    /// <summary>
    /// Arranges the names of buildings and players in the forest so that they don't overlap. The names of buildings avoid all markers. Each player's name then
    /// gets the position where it covers as little as possible of faces, dungeons and dragons. If it would cover much of them everywhere, the name is hidden.
    /// </summary>
    void ArrangeNames()
    {
        List<Rect> pictures =
        [
            .. otherMarkersByStage.Select(marker => marker.FaceBounds),
            .. forestScroll.Land.GetComponentsInChildren<DungeonOnMap>().Select(dungeon => dungeon.IconArea),
            .. dragonSignContainer.GetComponentsInChildren<DragonSign>().Select(sign => sign.BoundsOnLand),
        ];
        List<Rect> occupiedAreas =
        [
            ownMarker.PinBounds,
            ownMarker.NameBounds,
            .. forestScroll.Land.GetComponentsInChildren<ClosedDungeonBadge>().Select(badge => badge.ReservedArea),
        ];
        foreach (BuildingName buildingName in forestScroll.Land.GetComponentsInChildren<BuildingName>())
        {
            buildingName.Avoid([.. occupiedAreas, .. pictures]);
            occupiedAreas.Add(buildingName.BoundsOnLand);
        }
        const float maxCoveredArea = 250f, gapBetweenNames = 4f;
        foreach (OtherPlayerMarker marker in otherMarkersByStage.AsEnumerable().Reverse())
        {
            IEnumerable<Rect> freePositions = marker.PossibleNameBounds
                .Where(bounds => !occupiedAreas.Exists(bounds.Overlaps) && GetCoveredArea(bounds) <= maxCoveredArea);
            marker.NameBounds = freePositions.OrderBy(bounds => GetNearestPlayer(bounds) != marker).ThenBy(GetCoveredArea).FirstOrDefault();
            if (!marker.NameBounds.IsEmpty)
                occupiedAreas.Add(marker.NameBounds.Expand(gapBetweenNames));
        }

        OtherPlayerMarker? GetNearestPlayer(Rect name) => otherMarkersByStage.MinBy(marker => Vector2.DistanceSquared(marker.FaceBounds.Centre, name.Centre));

        float GetCoveredArea(Rect name) => pictures.Sum(picture => GetArea(name.Intersect(picture)));

        static float GetArea(Rect rect) => rect.Width * rect.Height;
    }

    /// <summary>
    /// Puts the markers of the other players at their stages, alternately on the left and the right edge of the path. Near the path's start, not all players
    /// whom the player has overtaken find room behind his marker, so the others stand ahead of it. If the path ends too soon after his marker, all stand behind
    /// it.
    /// </summary>
    void PlaceOtherPlayers()
    {
        int[] ascendingStages = [.. otherMarkersByStage.Select(marker => marker.OtherPlayer.stage)];
        int ownStage = Math.Min(ownMarker.stage, LastStage);
        int placesBehindPlayer = ownStage < MinStagesFromPlayer ? 0 : 1 + (ownStage - MinStagesFromPlayer) / (int)MinStagesBetweenMarkers;
        int countBehindPlayer = Math.Min(ascendingStages.Count(stage => stage < ownStage), placesBehindPlayer);
        int countAhead = ascendingStages.Length - countBehindPlayer;
        bool isRoomAhead = ownStage + MinStagesFromPlayer + countAhead * MinStagesInCrowd <= LastStage;
        if (!isRoomAhead)
            countBehindPlayer = ascendingStages.Length;
        float[] positions =
        [
            .. SpreadMarkers(ascendingStages[..countBehindPlayer], min: 0f, max: ownStage - MinStagesFromPlayer),
            .. SpreadMarkers(ascendingStages[countBehindPlayer..], min: ownStage + MinStagesFromPlayer, max: LastStage),
        ];
        bool isPathFound = GetNode(ownStage) is not null;
        if (!isPathFound)
            return;
        List<Rect> occupiedAreas =
        [
            ownMarker.PinBounds,
            ownMarker.NameBounds,
            .. dragonSignContainer.GetComponentsInChildren<DragonSign>().Select(sign => sign.BoundsOnLand),
            .. forestScroll.Land.GetComponentsInChildren<DungeonOnMap>().Select(dungeon => dungeon.IconArea),
            .. forestScroll.Land.GetComponentsInChildren<BuildingName>().Select(name => name.BoundsBelowBuilding),
        ];
        for (int i = 0; i < positions.Length; i++)
            PlaceMarker(otherMarkersByStage[i], (int)positions[i], isOnLeft: i % 2 == 0, occupiedAreas);
    }

    /// <summary>
    /// Puts a marker on the path, as near to a stage as it can stand without covering anything. The path winds, so markers of distant stages can be in the way,
    /// too. Where it is too crowded for that, a gift above the pin may cover something.
    /// </summary>
    /// <param name="isOnLeft">On which edge of the path the marker stands if it has room there.</param>
    /// <param name="occupiedAreas">The areas that the marker must not cover. The marker's own area is added.</param>
    void PlaceMarker(OtherPlayerMarker marker, int wantedStage, bool isOnLeft, List<Rect> occupiedAreas)
    {
        const int maxDistance = 400;
        const float gapToNextMarker = 5.5f;
        IEnumerable<MarkerPlace> places = Enumerable.Range(wantedStage - maxDistance, 2 * maxDistance + 1)
            .Where(stage => stage is >= 0 and <= LastStage && Math.Abs(stage - ownMarker.stage) >= MinStagesFromPlayerAtDragon)
            .OrderBy(stage => Math.Abs(stage - wantedStage))
            .SelectMany(stage => GetPlacesAtStage(stage, isOnLeft));
        MarkerPlace place = FindPlace(marker.GetBounds) ?? FindPlace(marker.GetPinBounds) ?? places.First(place => !CoversWorker(place.Position));
        marker.MoveToStage(place.Stage, place.OffsetFromPath);
        Rect bounds = marker.GetBounds(place.Position);
        occupiedAreas.Add(bounds with { X = bounds.X - gapToNextMarker, Width = bounds.Width + 2f * gapToNextMarker });

        MarkerPlace? FindPlace(Func<Vector3, Rect> getArea)
        {
            foreach (MarkerPlace place in places)
                if (!occupiedAreas.Exists(getArea(place.Position).Overlaps) && !CoversWorker(place.Position))
                    return place;
            return null;
        }
    }

    /// <summary>Gets the places for a marker at a stage: on the given edge of the path, on the other edge, and in the middle between them.</summary>
    IEnumerable<MarkerPlace> GetPlacesAtStage(int stage, bool isOnLeft)
    {
        Vector3 pathPosition = GetNode(stage)!.Position;
        Vector3 offsetToEdge = GetDirectionToLeftEdge(stage) * (isOnLeft ? PathHalfWidth : -PathHalfWidth);
        yield return new MarkerPlace(stage, offsetToEdge, pathPosition + offsetToEdge);
        yield return new MarkerPlace(stage, -offsetToEdge, pathPosition - offsetToEdge);
        yield return new MarkerPlace(stage, Vector3.Zero, pathPosition);
    }

    /// <summary>A place for the marker of another player.</summary>
    /// <param name="OffsetFromPath">The vector from the middle of the path to the place.</param>
    /// <param name="Position">The position on the land.</param>
    readonly record struct MarkerPlace(int Stage, Vector3 OffsetFromPath, Vector3 Position);

    /// <summary>Gets the direction from the middle of the path to its left edge at a stage.</summary>
    Vector3 GetDirectionToLeftEdge(int stage)
    {
        const int stagesToNeighbor = 16;
        Vector3 previousPosition = GetNode(stage - stagesToNeighbor)!.Position;
        Vector3 nextPosition = GetNode(stage + stagesToNeighbor)!.Position;
        Vector3 pathDirection = Vector3.Normalize(nextPosition - previousPosition);
        return TurnToLeft(pathDirection);
    }

    /// <summary>Turns a direction on the land, where y goes up, by 90 degrees.</summary>
    static Vector3 TurnToLeft(Vector3 direction) => new(-direction.Y, direction.X, 0f);

    /// <summary>Whether the marker of another player at this position would take the touches that are meant for a worker or a box.</summary>
    bool CoversWorker(Vector3 position)
    {
        Rect pin = OtherPlayerMarker.GetPinBounds(ToCanvas(position));
        return CoversWorker(pin with { X = pin.Centre.X - TouchTarget.MinSize / 2f, Width = TouchTarget.MinSize });
    }

    /// <summary>Whether the centre of a worker's or a box's button lies in an area of the canvas.</summary>
    internal bool CoversWorker(Rect touchArea) =>
        workerContainer.GetComponentsInChildren<Button>().Any(button => touchArea.Contains(button.Object.GetCanvasBounds().Centre));

    /// <summary>
    /// Finds a position on the forest's path for each marker, so that no two markers overlap. The markers keep their order, and stand as near to their players'
    /// stages as possible. A position is the number of a stage, and can lie between two stages.
    /// </summary>
    /// <remarks>
    /// The method first calculates without the gaps between markers: it subtracts from each marker's stage the gaps of all markers before it. Two neighbours
    /// overlap if the second one then has the lower number. At the end, the gaps are added again.
    /// </remarks>
    static float[] SpreadMarkers(int[] ascendingStages, float min, float max)
    {
        int gapCount = ascendingStages.Length - 1;
        float gap = Math.Clamp((max - min) / MathF.Max(gapCount, 1f), MinStagesInCrowd, MinStagesBetweenMarkers);
        float lengthOfAllGaps = gapCount * gap;
        float maxWithoutGaps = max - lengthOfAllGaps;
        float pathEndWithoutGaps = LastStage - lengthOfAllGaps;

        var positions = new List<float>();
        foreach (MarkerGroup group in JoinOverlappingMarkers(ascendingStages, gap))
        {
            float positionInRangeIfLongEnough = MoveIntoRange(group.PositionWithoutGaps, min, maxWithoutGaps);
            // If the range from min to max is too short for all markers, some of them stand outside it. They must still be on the path.
            float positionOnPath = MoveIntoRange(positionInRangeIfLongEnough, min: 0f, pathEndWithoutGaps);
            for (int i = 0; i < group.MarkerCount; i++)
            {
                int markersBefore = positions.Count;
                positions.Add(positionOnPath + markersBefore * gap);
            }
        }
        return [.. positions];
    }

    /// <summary>Returns the position in the range that is nearest to a wanted one. If the max is less than the min, returns the min.</summary>
    static float MoveIntoRange(float wantedPosition, float min, float max) => MathF.Max(min, MathF.Min(wantedPosition, max));

    /// <summary>
    /// Divides the markers into groups. Markers that would overlap are in the same group, and a marker that overlaps no other one is a group of its own.
    /// </summary>
    /// <param name="gap">The min distance between two markers, in stages.</param>
    static List<MarkerGroup> JoinOverlappingMarkers(int[] ascendingStages, float gap)
    {
        List<MarkerGroup> groups = [];
        for (int i = 0; i < ascendingStages.Length; i++)
        {
            MarkerGroup group = MarkerGroup.Create(ascendingStages[i], lengthOfGapsBefore: i * gap);
            while (groups.Count > 0 && groups[^1].OverlapsNext(group))
            {
                group = groups[^1].JoinAtMeanPosition(group);
                groups.RemoveAt(groups.Count - 1);
            }
            groups.Add(group);
        }
        return groups;
    }

    /// <summary>One or more markers that stand side by side, with the min distance from each to the next.</summary>
    /// <param name="SumOfPositionsWithoutGaps">The sum of one number for each marker: its player's stage minus the gaps of the markers before it.</param>
    readonly record struct MarkerGroup(float SumOfPositionsWithoutGaps, int MarkerCount)
    {
        /// <summary>The mean of one number for each marker: its player's stage minus the gaps of the markers before it.</summary>
        public float PositionWithoutGaps => SumOfPositionsWithoutGaps / MarkerCount;

        /// <summary>Creates a group with a single marker.</summary>
        /// <param name="lengthOfGapsBefore">The sum of the gaps that the markers before this one need, in stages.</param>
        public static MarkerGroup Create(int stage, float lengthOfGapsBefore) => new(stage - lengthOfGapsBefore, MarkerCount: 1);

        /// <summary>
        /// Whether markers of this group and the next one would overlap. If so, the next group has the lower position when the gaps between markers are
        /// subtracted.
        /// </summary>
        public bool OverlapsNext(MarkerGroup next) => next.PositionWithoutGaps < PositionWithoutGaps;

        public MarkerGroup JoinAtMeanPosition(MarkerGroup next) =>
            new(SumOfPositionsWithoutGaps + next.SumOfPositionsWithoutGaps, MarkerCount + next.MarkerCount);
    }

    /// <summary>Removes the markers of the other players from the forest's path, and puts markers for the given players there instead.</summary>
    void ReplaceMarkers(ArmyUserInfoClass[] players)
    {
        Util.DestroyChildren(otherMarkerContainer);
        otherMarkersByStage.Clear();
        foreach (ArmyUserInfoClass player in players.OrderBy(player => player.stage))
            otherMarkersByStage.Add(OtherPlayerMarker.Build(otherMarkerContainer, player));
        ArrangeOtherPlayers();
    }

    /// <summary>Moves the markers to the stages that the players have reached meanwhile.</summary>
    void UpdateStagesOfOthers(ArmyUserUpdateInfoClass[] updates)
    {
        foreach (OtherPlayerMarker marker in otherMarkersByStage)
        {
            ArmyUserUpdateInfoClass? update = Array.Find(updates, entry => entry.userNo == marker.OtherPlayer.userNo);
            if (update is not null)
                marker.UpdateStage(update.stage);
        }
        ArrangeOtherPlayers();
    }

    void ListPossibleCompanions()
    {
        PossibleCompanions.Clear();
        foreach (OtherPlayerMarker marker in otherMarkersByStage)
            PossibleCompanions.Add(marker.OtherPlayer);
    }

    /// <summary>Sorts the players by their stages, then places markers and names.</summary>
    void ArrangeOtherPlayers()
    {
        otherMarkersByStage.Sort((marker1, marker2) => marker1.OtherPlayer.stage.CompareTo(marker2.OtherPlayer.stage));
        ListPossibleCompanions();
        PlaceOtherPlayers();
        ArrangeNames();
    }
}
