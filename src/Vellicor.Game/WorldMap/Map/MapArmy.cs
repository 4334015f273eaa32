using System.Collections;
using System.Numerics;
using Roveru77;

namespace Vellicor.Game;

/// <summary>A player's marker on the forest's path: it stands at his stage, and walks on when he climbs.</summary>
public sealed class MapArmy : Component
{
    /// <summary>From so many stages on, the marker doesn't walk there.</summary>
    const int LongWay = 200;

    /// <summary>Units a second, and what each stage of the way adds.</summary>
    const float Speed = 10f, SpeedOfStage = 0.25f, MostAddedSpeed = 10f;

    Sprite pin = null!;    // bound by Build
    Label nickname = null!;
    ArmyUserInfoClass userData = new();
    int stage, prevStage;
    bool inited;
    Vector3 pos;
    Routine? ieMove;

    /// <summary>Where it stands on the forest's land.</summary>
    public Vector3 GetPos() => pos;

    public int GetStage() => stage;

    internal static MapArmy Build(SceneObject land)
    {
        Panel marker = Kit.Panel(land, "army", new Rect(0f, 0f, 80f, 104f));
        marker.Pivot = new Vector2(0.5f, 0.94f);
        MapArmy army = marker.Object.Add<MapArmy>();
        army.pin = Kit.Picture(marker.Object, default, new Atlas("Pin"), "");
        army.nickname = Kit.Raw(marker.Object, new Rect(-80f, 2f, 160f, 26f), "", Look.TabCaption with { Color = Look.Gold }, TextAlign.Centre, TextFit.Free);
        army.nickname.HasMarkup = false;
        marker.Object.Add<Button>().Clicked = army.OnClick_UserInfo;
        return army;
    }

    /// <summary>The player's own marker.</summary>
    public void Init()
    {
        UserData player = DataManager.Instance.userData;
        Init(new ArmyUserInfoClass
        {
            userID = DataManager.GetUserID(), userNo = DataManager.GetUserNo(), nickname = player.GetNickName(),
            portrait = player.userSaveData.portraitIndex, badgeLevel = (int)player.userSaveData.badgeLevel,
        });
    }

    public void Init(ArmyUserInfoClass userData)
    {
        this.userData = userData;
        nickname.Text = userData.nickname ?? "";
        pin.SpriteName = $"own {Util.GetPortrait(Math.Max(1, userData.portrait))}";
        pin.TakeNativeSize();
    }

    /// <summary>Goes to another stage; a marker that nobody sees is there at once.</summary>
    public void UpdatePos(int stage)
    {
        this.stage = stage;
        int diff = Math.Abs(stage - prevStage);
        prevStage = stage;
        if (diff == 0)
            return;
        if (inited && diff < LongWay && Object.IsActive)
            Walk(diff);
        else
            Place();
    }

    public void OnClick_UserInfo()
    {
        if (!WorldMap.Instance.IsTouchable)
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(WorldMap.Instance, eMessageBoxType.ShowUserInfo, userData.userNo);
    }

    /// <summary>A walk ends when the forest is left.</summary>
    protected override void OnActivate() => Place();

    void Place()
    {
        ieMove?.Stop();
        if (WorldMap.Instance.GetNode(stage) is not { } node)
            return;
        inited = true;
        MoveTo(node.GetLocalPos());
    }

    void Walk(int diff)
    {
        if (NodeManager.Instance.GetNearestNode(pos) is not { } startNode || WorldMap.Instance.GetNode(stage) is not { } goalNode)
            return;
        ieMove?.Stop();
        if (new AStar(eAStarType.BestFirstSearch, eHeuristicType.Manhatan).FindPath(startNode, goalNode) is { } path)
            ieMove = Run(coMove(path, Speed + Math.Clamp(diff * SpeedOfStage, 0f, MostAddedSpeed)));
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
        MapScroll.Put(Object, place);
    }
}
