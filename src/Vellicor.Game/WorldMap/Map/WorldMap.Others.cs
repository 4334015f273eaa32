using System.Numerics;

namespace Vellicor.Game;

/// <summary>The markers of the other players, and the gold that they leave.</summary>
public sealed partial class WorldMap
{
    /// <summary>Seconds after a gift in which a touch opens no profile: the next gift may lie just beside it.</summary>
    const float TouchDelay = 5f;

    /// <summary>Seconds from a gift until the server hears that it is taken. By then a save holds the gold, wherever the game ends.</summary>
    const float TimeToSave = 1f;

    /// <summary>In stages: from one pin to the next, and how far others keep away from the player's own.</summary>
    const float Apart = 16f, FromPlayer = 24f;

    /// <summary>From the middle of the path to its edge.</summary>
    const float ToEdge = 16f;

    const int LastStage = STAGE_PER_MAP * FOREST_MAP_COUNT - 1;

    /// <summary>In the order of <see cref="friendList"/>.</summary>
    readonly List<OtherArmy> stageOtherUserList = [];
    SceneObject stageOtherUserContainer = null!;    // bound by Build
    float sumTimeForTouchDelay;

    /// <summary>Gold that lies on the path.</summary>
    public long GetAllGoldAmount()
    {
        long gold = 0;
        foreach (OtherArmy army in stageOtherUserList)
            gold += army.GetGiftGoldAmount();
        return gold;
    }

    /// <summary>Picks up all gifts. Players who haven't climbed far enough for one keep their count.</summary>
    public void GetAllGold() => CollectGold(stageOtherUserList.FindAll(army => army.HasGift));

    internal void CollectGold(OtherArmy army)
    {
        CollectGold([army]);
        sumTimeForTouchDelay = TouchDelay;
    }

    internal void ShowUserInfo(int userNo)
    {
        if (sumTimeForTouchDelay <= 0f)
            HandleTouch(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, userNo));
    }

    void CollectGold(List<OtherArmy> givers)
    {
        long gold = givers.Sum(army => army.GetGiftGoldAmount());
        if (gold == 0)
            return;
        foreach (OtherArmy army in givers)
            army.ProcessGetGold();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        DataManager.Instance.SaveNow();
        sumTimeForStageCountUpdate = STAGE_COUNT_UPDATE_DELAY - TimeToSave;
        SoundManager.Instance.PlaySound("gold");
        Toast.ShowTranslated(Phrase.Gained(eAssetType.Gold, gold));
    }

    /// <summary>
    /// The buildings' names keep clear of all markers. Then, from the highest stage down, each player's name lies where it hides least of the
    /// faces and the dungeons' marks, and nothing else that is read. It is left out only where others lie all around.
    /// </summary>
    void PlaceNames()
    {
        List<Rect> pictures =
        [
            .. stageOtherUserList.Select(army => army.FaceBounds),
            .. forestScroll.Land.GetComponentsInChildren<WorldMapUnit>().Select(dungeon => dungeon.MarkRoom),
        ];
        List<Rect> names =
        [
            myArmy.PinBounds, myArmy.NameBounds,
            .. forestScroll.Land.GetComponentsInChildren<RemainProgressItem>().Select(badge => badge.Room),
        ];
        foreach (BuildingName place in forestScroll.Land.GetComponentsInChildren<BuildingName>())
        {
            place.AvoidFaces([.. names, .. pictures]);
            names.Add(place.BoundsOnLand);
        }
        foreach (OtherArmy army in stageOtherUserList.AsEnumerable().Reverse())
        {
            army.NameBounds = army.PossibleNameBounds.Where(room => !names.Exists(room.Overlaps)).OrderBy(room => pictures.Sum(picture => Area(room.Intersect(picture)))).FirstOrDefault();
            names.Add(army.NameBounds);
        }

        static float Area(Rect box) => box.Width * box.Height;
    }

    /// <summary>Those who have come equally far stand one behind the other, on both sides of the path.</summary>
    void PlaceOtherPlayers()
    {
        int[] stages = [.. friendList.Select(friend => friend.stage)];
        int behind = stages.Count(stage => stage < myArmy.stage);
        float[] places =
        [
            .. Spread(stages[..behind], least: 0f, most: myArmy.stage - FromPlayer),
            .. Spread(stages[behind..], least: myArmy.stage + FromPlayer, most: LastStage),
        ];
        foreach (var (i, place) in places.Index())
        {
            int stage = (int)place;
            if (GetNode(stage - (int)Apart) is not { } before || GetNode(stage + (int)Apart) is not { } after)
                return;
            Vector3 way = Vector3.Normalize(after.GetLocalPos() - before.GetLocalPos());
            Vector3 side = new Vector3(-way.Y, way.X, 0f) * (i % 2 == 0 ? ToEdge : -ToEdge);
            stageOtherUserList[i].UpdatePos(stage, CoversWorker(GetNode(stage)!.GetLocalPos() + side) ? Vector3.Zero : side);
        }
    }

    /// <summary>Whoever stood there would take the touches for a worker or his box. In the middle of the path only the player's own marker does.</summary>
    bool CoversWorker(Vector3 place)
    {
        Rect pin = OtherArmy.GetPinBounds(ToCanvas(place));
        return CoversWorker(pin with { X = pin.Centre.X - TouchTarget.MinSize / 2f, Width = TouchTarget.MinSize });
    }

    internal bool CoversWorker(Rect touched) => npcContainer.GetComponentsInChildren<Button>().Any(work => touched.Contains(work.Object.GetCanvasBounds().Centre));

    /// <summary>
    /// Places with room for everybody, in the same order and as near to their stages as can be. Where the path is too short, they come nearer
    /// to the player.
    /// </summary>
    static IEnumerable<float> Spread(int[] stages, float least, float most)
    {
        // Those who touch one another. Each of them would have the whole row begin somewhere; it begins at the mean of that.
        List<(float Sum, int Count)> groups = [];
        foreach (var (i, stage) in stages.Index())
        {
            (float sum, int count) = (stage - i * Apart, 1);
            while (groups is [.., var last] && last.Sum / last.Count > sum / count)
            {
                (sum, count) = (sum + last.Sum, count + last.Count);
                groups.RemoveAt(groups.Count - 1);
            }
            groups.Add((sum, count));
        }
        float length = (stages.Length - 1) * Apart;
        return groups.SelectMany(group => Enumerable.Repeat(group.Sum / group.Count, group.Count))
            .Select((first, i) => MathF.Max(0f, MathF.Min(MathF.Max(MathF.Min(first, most - length), least), LastStage - length)) + i * Apart);
    }

    void UpdateStageUser(ArmyUserInfoClass[] armyUsers)
    {
        Util.DestroyChild(stageOtherUserContainer);
        stageOtherUserList.Clear();
        foreach (ArmyUserInfoClass user in armyUsers.OrderBy(user => user.stage))
            stageOtherUserList.Add(OtherArmy.Build(stageOtherUserContainer, user));
        ArrangeOtherPlayers();
    }

    void UpdateStages(ArmyUserUpdateInfoClass[] news)
    {
        foreach (OtherArmy army in stageOtherUserList)
            if (Array.Find(news, entry => entry.userNo == army.userData.userNo) is { } entry)
                army.UpdateStage(entry.stage);
        ArrangeOtherPlayers();
    }

    void ArrangeOtherPlayers()
    {
        stageOtherUserList.Sort((one, other) => one.userData.stage.CompareTo(other.userData.stage));
        friendList.Clear();
        foreach (OtherArmy army in stageOtherUserList)
            friendList.Add(army.userData);
        PlaceOtherPlayers();
        PlaceNames();
    }
}
