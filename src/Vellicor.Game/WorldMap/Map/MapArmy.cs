using System.Collections;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A player's marker on the forest's path: it stands at the player's stage, and walks on with it.</summary>
public abstract class MapArmy : Component
{
    /// <summary>From so many stages on, the marker doesn't walk there.</summary>
    const int LongWay = 200;

    /// <summary>Units a second, and what each stage of the way adds.</summary>
    const float Speed = 10f, SpeedOfStage = 0.25f, MaxAddedSpeed = 10f;

    private protected const float PinWidth = 80f, PinHeight = 104f, NameWidth = 160f, NameHeight = 26f;

    const float Gap = 4f;

    /// <summary>Where the buttons begin that lie over the land's foot; y goes down, as in its pictures.</summary>
    private protected static readonly float buttonsTop = WorldMapUI.BottomButtonsY - WorldMap.viewArea.Centre.Y;

    /// <summary>The part of the land that buttons leave free, however it is scrolled.</summary>
    static readonly float left = WorldMapUI.SideMenuRight - WorldMap.viewArea.Centre.X + Gap, right = WorldMap.viewArea.Width / 2f - Gap;

    Panel marker = null!;    // bound by Build
    Sprite pin = null!;
    private protected Label nickname = null!;
    Vector3 pos;
    /// <summary>Where it stands beside its place.</summary>
    private protected Vector3 offsetFromPath;
    Routine? ieMove;

    /// <summary>0 until it has been placed.</summary>
    public int stage { get; private set; }

    /// <summary>Where it stands on the forest's land.</summary>
    public Vector3 GetPos() => pos;

    /// <param name="size">1 is as large as the player's own.</param>
    private protected static T Build<T>(SceneObject land, float size, TextStyle nameStyle) where T : MapArmy, new()
    {
        Panel marker = Kit.Panel(land, "army", new Rect(0f, 0f, PinWidth * size, PinHeight * size));
        marker.Pivot = new Vector2(0.5f, 0.94f);
        T army = marker.Object.AddComponent<T>();
        army.marker = marker;
        army.pin = Kit.Picture(marker.Object, default, new Atlas("Pin"), "");
        army.pin.Object.LocalScale = new Vector3(size);
        army.nickname = Kit.Label(marker.Object, new Rect(-NameWidth / 2f, 0f, NameWidth, NameHeight), "", nameStyle, TextAlign.Centre, TextFit.Overflow);
        army.nickname.HasMarkup = false;
        marker.Object.AddComponent<Button>().Clicked = army.OnClick_UserInfo;
        return army;
    }

    /// <summary>Goes to another stage; a marker that nobody sees is there at once.</summary>
    public void UpdatePos(int stage)
    {
        int before = this.stage, diff = Math.Abs(stage - before);
        this.stage = stage;
        if (before > 0 && diff < LongWay && Object.IsActive)
            Walk(diff);
        else
            Place();
    }

    public abstract void OnClick_UserInfo();

    private protected void Show(string name, int portrait, string kind = "")
    {
        nickname.Text = name;
        pin.SpriteName = kind + Util.GetPortrait(portrait);
        pin.SetNativeSize();
    }

    /// <summary>Whoever comes back to the forest finds the marker in its place.</summary>
    protected override void OnActivate() => Place();

    void Place()
    {
        ieMove?.Stop();
        if (WorldMap.Instance.GetNode(stage) is { } node)
            MoveTo(node.GetLocalPos());
    }

    void Walk(int diff)
    {
        if (diff == 0 || NodeManager.Instance.GetNearestNode(pos) is not { } startNode || WorldMap.Instance.GetNode(stage) is not { } goalNode)
            return;
        ieMove?.Stop();
        if (new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan).FindPath(startNode, goalNode) is { } path)
            ieMove = StartRoutine(coMove(path, Speed + Math.Clamp(diff * SpeedOfStage, 0f, MaxAddedSpeed)));
    }

    IEnumerator coMove(List<Node> path, float speed)
    {
        for (int next = 1; next < path.Count;)
        {
            Vector3 goal = path[next].GetLocalPos(), way = goal - pos;
            float step = speed * FrameTime, left = way.Length();
            if (step < left)
            {
                MoveTo(pos + way * (step / left));
            }
            else
            {
                MoveTo(goal);
                next++;
            }
            yield return null;
        }
    }

    void MoveTo(Vector3 place)
    {
        pos = place;
        place += offsetFromPath;
        place.X = MathF.Max(place.X, left + marker.Width / 2f);
        MapScroll.PlaceOnLand(Object, place);
        Object.DrawOrder = MapFigure.GetDrawOrder(place);
        OnMoved();
    }

    /// <summary>A name's room on the land, as its pictures are placed. It keeps away from the edges.</summary>
    private protected static Rect GetNameBounds(float middle, float y, float width, float height) =>
        new(Math.Clamp(middle - width / 2f, left, right - width), y, width, height);

    private protected void MoveNameTo(Rect room) =>
        nickname.Object.LocalPosition = new Vector3(room.Centre.X - NameWidth / 2f - Object.X, room.Bottom - NameHeight - Object.Y, 0f);

    private protected virtual void OnMoved() { }
}
