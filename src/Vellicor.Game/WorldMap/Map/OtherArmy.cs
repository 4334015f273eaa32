using System.Numerics;

namespace Vellicor.Game;

/// <summary>Another player on the forest's path. When they have climbed a tenth of their record, they leave gold.</summary>
public sealed class OtherArmy : MapArmy
{
    const float Size = 0.56f, FaceSize = PinWidth * Size, BarWidth = 44f, BarHeight = 8f, NameBelowBar = -3f, Below = 4f;

    /// <summary>The coin over the head, and how it bobs.</summary>
    const float GiftSize = 40f, GiftY = -86f, Bob = 4f, BobsPerSecond = 0.8f;
    const float CountShare = 0.1f;
    const int MinGold = 100, GoldDivisor = 60;

    ProgressBar progress = null!;    // bound by Build
    SceneObject gold = null!;

    /// <summary>Name and bar, which lie over all pins.</summary>
    SceneObject plate = null!;

    /// <summary>As the server told; the count goes on here.</summary>
    internal ArmyUserInfoClass userData { get; private set; } = null!;

    /// <summary>The server doesn't know the count yet.</summary>
    internal bool needToUpdate { get; set; }

    internal bool HasGift => userData.clearedStageCount >= GetMaxCount();

    internal static OtherArmy Build(SceneObject container, ArmyUserInfoClass userData)
    {
        OtherArmy army = Build<OtherArmy>(container, Size, Theme.Small);
        army.userData = userData;
        army.plate = new SceneObject("name", container) { DrawOrder = int.MaxValue };
        army.nickname.Object.SetParent(army.plate, keepPosition: false);
        army.progress = Kit.ProgressBar(army.plate, new Rect(0f, 0f, BarWidth, BarHeight));
        army.gold = Kit.Icon(army.Object, new Rect(-GiftSize / 2f, GiftY, GiftSize, GiftSize), "gold").Object;
        Button take = army.gold.AddComponent<Button>();
        (take.Clicked, take.AcceptsRapidClicks) = (army.OnClick_GetGift, true);
        army.Show(userData.nickname ?? "", userData.portrait);
        army.ShowCount();
        return army;
    }

    public override void OnClick_UserInfo() => WorldMap.Instance.ShowUserInfo(userData.userNo);
    public void OnClick_GetGift() => WorldMap.Instance.HandleTouch(() => WorldMap.Instance.CollectGold(this));

    public int GetMaxCount() => Math.Max(1, (int)MathF.Ceiling(userData.realMaxStage * CountShare));
    public long GetGoldAmount() => Math.Max(MinGold, Util.ToLong(GameManager.Instance.GetRewardGoldAmount(GetMaxCount()) / (float)GoldDivisor));
    public long GetGiftGoldAmount() => HasGift ? GetGoldAmount() : 0;

    /// <summary>The other player has come to another stage.</summary>
    internal void UpdateStage(int stage)
    {
        int climbed = stage - userData.stage;
        userData.stage = stage;
        if (climbed > 0)
            SetCount(Math.Min(userData.clearedStageCount + climbed, GetMaxCount()));
    }

    internal void ProcessGetGold() => SetCount(0);

    /// <param name="foot">Its tip.</param>
    internal static Rect GetPinBounds(Vector2 foot) => new(foot.X - FaceSize / 2f, foot.Y - PinHeight * Size, FaceSize, PinHeight * Size);

    /// <summary>Face and gift on the land, as its pictures are placed.</summary>
    internal Rect FaceBounds
    {
        get
        {
            Rect face = GetPinBounds(new Vector2(Object.X, Object.Y)) with { Height = FaceSize };
            return HasGift ? face.Union(new Rect(Object.X - GiftSize / 2f, Object.Y + GiftY, GiftSize, GiftSize)) : face;
        }
    }

    /// <summary>Where name and bar could stand: below the pin, above it, or on a side. Never behind the buttons.</summary>
    internal IEnumerable<Rect> PossibleNameBounds
    {
        get
        {
            const float height = BarHeight + NameBelowBar + NameHeight;
            Rect face = FaceBounds;
            float width = MathF.Max(BarWidth, nickname.TextSize.X), beside = (FaceSize + width) / 2f, middle = face.Bottom - (FaceSize + height) / 2f;
            (float X, float Y)[] rooms = [(0f, Object.Y + Below), (0f, face.Y - height), (beside, middle), (-beside, middle)];
            return rooms.Select(room => GetNameBounds(Object.X + room.X, room.Y, width, height)).Where(room => room.Bottom <= buttonsTop);
        }
    }

    /// <summary>One of them. Empty hides name and bar.</summary>
    internal Rect NameBounds
    {
        get;
        set
        {
            field = value;
            plate.SetActive(!value.IsEmpty);
            MoveNameTo(value);
            (progress.Object.X, progress.Object.Y) = (value.Centre.X - BarWidth / 2f - Object.X, value.Y - Object.Y);
        }
    }

    /// <param name="place">The stage at which the pin finds room.</param>
    /// <param name="side">From the middle of the path.</param>
    internal void UpdatePos(int place, Vector3 side)
    {
        this.offsetFromPath = side;
        UpdatePos(place);
    }

    private protected override void OnMoved() => plate.LocalPosition = Object.LocalPosition;

    protected override void OnFrame() => gold.Y = GiftY + Bob * MathF.Sin((float)(World.ElapsedTime.TotalSeconds * BobsPerSecond % 1.0) * MathF.Tau);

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
