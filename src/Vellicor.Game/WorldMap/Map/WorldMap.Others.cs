using System.Numerics;

namespace Vellicor.Game;

/// <summary>The markers of the other players, and the gold that they leave.</summary>
public sealed partial class WorldMap
{
    /// <summary>Seconds after a gift in which a touch opens no profile: the next gift may lie just beside it.</summary>
    const float TouchDelay = 5f;

    /// <summary>A marker that stands so near covers another one's name.</summary>
    const float NameWidth = 64f, Above = 20f, Below = 84f;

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
    public void GetAllGold()
    {
        GetGold(stageOtherUserList.FindAll(army => army.HasGift));
        UpdateOtherUserStageClearCount();
    }

    internal void GetGold(OtherArmy army)
    {
        GetGold([army]);
        sumTimeForTouchDelay = sumTimeForStageCountUpdate = TouchDelay;
    }

    internal void ShowUserInfo(int userNo)
    {
        if (sumTimeForTouchDelay <= 0f)
            Touch(() => MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, userNo));
    }

    void GetGold(List<OtherArmy> givers)
    {
        long gold = givers.Sum(army => army.GetGiftGoldAmount());
        if (gold == 0)
            return;
        foreach (OtherArmy army in givers)
            army.ProcessGetGold();
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
        DataManager.Instance.SaveNow();    // soon the server hears that it is taken
        SoundManager.Instance.PlaySound("gold");
        Toast.Say(Phrase.Gained(eAssetType.Gold, gold));
    }

    /// <summary>In a crowd there is no room for names.</summary>
    void ArrangeNames()
    {
        foreach (OtherArmy army in stageOtherUserList)
        {
            bool isFree = !army.IsAtFoot && !Covers(myArmy, army);
            foreach (OtherArmy other in stageOtherUserList)
                isFree &= other == army || !Covers(other, army);
            army.ShowsName = isFree;
        }

        static bool Covers(MapArmy army, MapArmy other)
        {
            Vector3 way = other.GetPos() - army.GetPos();
            return MathF.Abs(way.X) < NameWidth && way.Y > -Above && way.Y < Below;
        }
    }

    void UpdateStageUser(ArmyUserInfoClass[] armyUsers)
    {
        foreach (OtherArmy army in stageOtherUserList)
            army.Object.Destroy();
        stageOtherUserList.Clear();
        foreach (ArmyUserInfoClass user in armyUsers.OrderBy(user => user.stage))
            stageOtherUserList.Add(OtherArmy.Build(stageOtherUserContainer, user, goesLeft: stageOtherUserList.Count % 2 == 0));
        SortOthers();
    }

    void UpdateStages(ArmyUserUpdateInfoClass[] news)
    {
        foreach (OtherArmy army in stageOtherUserList)
            if (Array.Find(news, entry => entry.userNo == army.userData.userNo) is { } entry)
                army.UpdateStage(entry.stage);
        SortOthers();
    }

    void SortOthers()
    {
        stageOtherUserList.Sort((one, other) => one.userData.stage.CompareTo(other.userData.stage));
        friendList.Clear();
        foreach (OtherArmy army in stageOtherUserList)
            friendList.Add(army.userData);
        ArrangeNames();
    }
}
