using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The marker of a player on the forest's path: a pin with the player's portrait and name. It walks along the path to the player's stage.</summary>
public abstract class PlayerMarker : Component
{
    /// <summary>The number of stages from which on the marker jumps to a new stage instead of walking there.</summary>
    const int MinStagesToJump = 200;

    /// <summary>The marker's speed in units a second.</summary>
    const float Speed = 10f;

    /// <summary>How much faster the marker becomes with each stage between the old and the new one, in units a second.</summary>
    const float AddedSpeedPerStage = 0.25f;

    /// <summary>How much faster the marker can become in all, in units a second.</summary>
    const float MaxAddedSpeed = 10f;

    private protected const float PinWidth = 80f, PinHeight = 104f, NameWidth = 160f, NameHeight = 26f;

    /// <summary>The gap between a name and the edge of the area that buttons leave free.</summary>
    const float NameMargin = 4f;

    /// <summary>The y coordinate at which buttons begin to cover the land, while the land is scrolled to its lower end.</summary>
    private protected static readonly float buttonsTop = WorldMapUI.BottomButtonsY - WorldMap.viewArea.Centre.Y;

    /// <summary>The lowest x coordinate on the land that a name can reach without being covered by the buttons on the left.</summary>
    static readonly float minNameX = WorldMapUI.SideMenuRight - WorldMap.viewArea.Centre.X + NameMargin;

    /// <summary>The highest x coordinate on the land that a name can reach without being cut off at the view's right edge.</summary>
    static readonly float maxNameX = WorldMap.viewArea.Width / 2f - NameMargin;

    Panel panel = null!;    // assigned by Build
    Sprite pin = null!;
    private protected Label nicknameLabel = null!;

    /// <summary>The distance of the marker from the middle of the path. Only the markers of other players have one.</summary>
    private protected Vector3 offsetFromPath;

    Routine? walkRoutine;

    /// <summary>The stage at which the marker stands, or 0 before the marker was placed.</summary>
    public int stage { get; private set; }

    /// <summary>
    /// The point of the path at which the marker stands, as a position on the forest's land. It doesn't include <see cref="offsetFromPath"/>.
    /// </summary>
    public Vector3 PathPosition { get; private set; }

    /// <param name="size">The size in relation to the player's own marker.</param>
    private protected static T Build<T>(SceneObject land, float size, TextStyle nameStyle) where T : PlayerMarker, new()
    {
        // The position of the pin's tip on its picture, from 0 at the upper edge to 1 at the lower edge.
        const float tipPosition = 0.94f;
        Panel panel = Kit.Panel(land, "army", new Rect(0f, 0f, PinWidth * size, PinHeight * size));
        panel.Pivot = new Vector2(0.5f, tipPosition);
        T marker = panel.Object.AddComponent<T>();
        marker.panel = panel;
        marker.pin = Kit.Picture(panel.Object, default, new Atlas("Pin"), "");
        marker.pin.Object.LocalScale = new Vector3(size);

        var nameArea = new Rect(-NameWidth / 2f, 0f, NameWidth, NameHeight);
        marker.nicknameLabel = Kit.Label(panel.Object, nameArea, "", nameStyle, TextAlign.Centre, TextFit.Overflow);
        marker.nicknameLabel.HasMarkup = false;
        panel.Object.AddComponent<Button>().Clicked = marker.OnClick_Marker;
        return marker;
    }

    /// <summary>Lets the marker walk to a stage. If the stage is far away or the forest isn't shown, the marker jumps there.</summary>
    public void MoveToStage(int stage)
    {
        int previousStage = this.stage;
        this.stage = stage;

        int stagesToWalk = Math.Abs(stage - previousStage);
        bool wasPlaced = previousStage > 0;
        bool canWalk = wasPlaced && stagesToWalk < MinStagesToJump && Object.IsActive;
        if (!canWalk)
            JumpToNewStage();
        else if (stagesToWalk > 0)
            WalkToNewStage(GetWalkSpeed(stagesToWalk));
    }

    static float GetWalkSpeed(int stagesToWalk) => Speed + Math.Clamp(stagesToWalk * AddedSpeedPerStage, 0f, MaxAddedSpeed);

    public abstract void OnClick_Marker();

    /// <summary>Shows a player's name and portrait.</summary>
    /// <param name="pinKind">The beginning of the pin's picture name: "own " for the player's own marker.</param>
    private protected void Show(string name, int portrait, string pinKind = "")
    {
        nicknameLabel.Text = name;
        pin.SpriteName = pinKind + Util.GetPortrait(portrait);
        pin.SetNativeSize();
    }

    /// <summary>Called when the forest is shown again. Moves the marker to its stage, because a walk stops when the forest is hidden.</summary>
    protected override void OnActivate() => JumpToNewStage();

    void JumpToNewStage()
    {
        StopWalking();
        Node? node = WorldMap.Instance.GetNode(stage);
        if (node is not null)
            MoveTo(node.Position);
    }

    /// <summary>Lets the marker walk to <see cref="stage"/>.</summary>
    void WalkToNewStage(float speed)
    {
        Node? startNode = ForestGrid.Instance.GetNearestNode(PathPosition);
        Node? goalNode = WorldMap.Instance.GetNode(stage);
        if (startNode is null || goalNode is null)
            return;

        StopWalking();
        List<Node>? path = new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhattan).FindPath(startNode, goalNode);
        if (path is not null)
            walkRoutine = StartRoutine(coWalk(path, speed));
    }

    void StopWalking() => walkRoutine?.Stop();

    IEnumerator coWalk(List<Node> path, float speed)
    {
        int nextIndex = 1;
        while (nextIndex < path.Count)
        {
            Vector3 nextPosition = path[nextIndex].Position;
            Vector3 vectorToNext = nextPosition - PathPosition;
            float distance = vectorToNext.Length();
            float step = speed * FrameTime;
            if (step < distance)
            {
                MoveTo(PathPosition + vectorToNext * (step / distance));
            }
            else
            {
                MoveTo(nextPosition);
                nextIndex++;
            }
            yield return null;
        }
    }

    private protected void MoveTo(Vector3 pathPosition)
    {
        PathPosition = pathPosition;
        Vector3 markerPosition = KeepBesideButtons(pathPosition + offsetFromPath);
        MapScroll.PlaceOnLand(Object, markerPosition);
        Object.DrawOrder = MapFigure.GetDrawOrder(markerPosition);
        OnMoved();
    }

    /// <summary>Moves a position to the right if the buttons on the left would cover a marker there.</summary>
    private protected Vector3 KeepBesideButtons(Vector3 markerPosition)
    {
        float minMarkerX = minNameX + panel.Width / 2f;
        return markerPosition with { X = MathF.Max(markerPosition.X, minMarkerX) };
    }

    /// <summary>Gets the area of a name on the land, with y going down. The area is moved sideways if buttons or the view's edge would cut it off.</summary>
    private protected static Rect GetNameBounds(float middleX, float y, float width, float height) =>
        new(Math.Clamp(middleX - width / 2f, minNameX, maxNameX - width), y, width, height);

    /// <summary>Puts the name at the lower edge of an area on the land.</summary>
    private protected void MoveNameTo(Rect bounds) =>
        nicknameLabel.Object.LocalPosition = new Vector3(bounds.Centre.X - NameWidth / 2f - Object.X, bounds.Bottom - NameHeight - Object.Y, 0f);

    /// <summary>Called whenever the marker has moved.</summary>
    private protected virtual void OnMoved() { }
}
