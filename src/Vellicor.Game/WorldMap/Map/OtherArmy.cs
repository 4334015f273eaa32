using System.Numerics;

namespace Vellicor.Game;

/// <summary>Another player on the forest's path. When they have climbed a tenth of their record, they leave gold.</summary>
public sealed class OtherArmy : MapArmy
{
    const float Size = 0.56f, BarWidth = 44f, NameBelowBar = 9f;

    /// <summary>The coin over the head, and how it bobs.</summary>
    const float GiftSize = 40f, GiftY = -86f, Bob = 4f, BobsPerSecond = 0.8f;
    const float CountShare = 0.1f;
    const int LeastGold = 100, GoldDivisor = 60;

    /// <summary>From the middle of the path to its edge.</summary>
    static readonly Vector3 edge = new(14f, -9f, 0f);

    ProgressBar progress = null!;    // bound by Build
    SceneObject gold = null!;

    /// <summary>As the server told; the count goes on here.</summary>
    internal ArmyUserInfoClass userData { get; private set; } = null!;

    /// <summary>The server doesn't know the count yet.</summary>
    internal bool needToUpdate { get; set; }

    internal bool HasGift => userData.clearedStageCount >= GetMaxCount();

    /// <param name="goesLeft">So that two who are at the same stage both find room.</param>
    internal static OtherArmy Build(SceneObject container, ArmyUserInfoClass userData, bool goesLeft)
    {
        OtherArmy army = Build<OtherArmy>(container, Size, Look.Small);
        (army.userData, army.side) = (userData, goesLeft ? -edge : edge);
        army.nameBelow = NameBelowBar;
        army.progress = Kit.Progress(army.Object, new Rect(-BarWidth / 2f, 4f, BarWidth, 8f));
        army.gold = Kit.Icon(army.Object, new Rect(-GiftSize / 2f, GiftY, GiftSize, GiftSize), "gold").Object;
        army.gold.Add<Button>().Clicked = army.OnClick_GetGift;
        army.Show(userData.nickname ?? "", userData.portrait);
        army.UpdatePos(userData.stage);
        army.ShowCount();
        return army;
    }

    public override void OnClick_UserInfo() => WorldMap.Instance.ShowUserInfo(userData.userNo);
    public void OnClick_GetGift() => WorldMap.Instance.Touch(() => WorldMap.Instance.GetGold(this));

    public int GetMaxCount() => Math.Max(1, (int)MathF.Ceiling(userData.realMaxStage * CountShare));
    public long GetGoldAmount() => Math.Max(LeastGold, Util.ToLong(GameManager.Instance.GetRewardGoldAmount(GetMaxCount()) / (float)GoldDivisor));
    public long GetGiftGoldAmount() => HasGift ? GetGoldAmount() : 0;

    /// <summary>The player has come to another stage.</summary>
    internal void UpdateStage(int stage)
    {
        int climbed = stage - userData.stage;
        userData.stage = stage;
        if (climbed > 0)
            SetCount(Math.Min(userData.clearedStageCount + climbed, GetMaxCount()));
        UpdatePos(stage);
    }

    internal void ProcessGetGold() => SetCount(0);

    /// <summary>In a crowd, only some have room for their names.</summary>
    internal bool ShowsName
    {
        get => nickname.Object.ActiveSelf;
        set
        {
            nickname.Object.SetActive(value);
            progress.Object.SetActive(value);
        }
    }

    protected override void OnFrame() => gold.Y = GiftY + Bob * MathF.Sin((float)(World.RunTime.TotalSeconds * BobsPerSecond % 1.0) * MathF.Tau);

    void SetCount(int count)
    {
        userData.clearedStageCount = count;
        needToUpdate = true;
        ShowCount();
    }

    void ShowCount()
    {
        progress.Value = userData.clearedStageCount / (float)GetMaxCount();
        gold.SetActive(HasGift);
    }
}
