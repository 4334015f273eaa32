using System.Numerics;
using Roveru77;

namespace Vellicor.Game;

/// <summary>Another player on the forest's path. When he has climbed a tenth of his record, he leaves gold.</summary>
public sealed class OtherArmy : MapArmy
{
    const float Size = 0.62f, BarWidth = 48f, GiftSize = 40f;
    const float CountShare = 0.1f;
    const int LeastGold = 100, GoldDivisor = 60;

    ProgressBar progress = null!;    // bound by Build
    SceneObject gold = null!;

    /// <summary>As the server told; the count goes on here.</summary>
    internal ArmyUserInfoClass userData { get; private set; } = null!;

    /// <summary>The server doesn't know the count yet.</summary>
    internal bool needToUpdate { get; set; }

    internal bool HasGift => userData.clearedStageCount >= GetMaxCount();

    internal static OtherArmy Build(SceneObject container, ArmyUserInfoClass userData)
    {
        OtherArmy army = Build<OtherArmy>(container, Size, Look.Small);
        army.userData = userData;
        army.progress = Kit.Progress(army.Object, new Rect(-BarWidth / 2f, 4f, BarWidth, 8f));
        army.gold = Kit.SquareButton(army.Object, new Rect(-GiftSize / 2f, -92f, GiftSize, GiftSize), "gold", army.OnClick_GetGift).Object;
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

    /// <summary>He has come to another stage.</summary>
    internal void UpdateStage(int stage)
    {
        int climbed = stage - userData.stage;
        userData.stage = stage;
        if (climbed > 0)
            SetCount(Math.Min(userData.clearedStageCount + climbed, GetMaxCount()));
        UpdatePos(stage);
    }

    internal void ProcessGetGold() => SetCount(0);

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
