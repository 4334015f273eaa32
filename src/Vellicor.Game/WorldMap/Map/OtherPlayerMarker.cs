using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The marker of another player on the forest's path. This player leaves gold there as a gift when he has cleared a certain number of stages.
/// </summary>
public sealed class OtherPlayerMarker : PlayerMarker
{
    /// <summary>The marker's size in relation to the player's own marker.</summary>
    const float Size = 0.56f;

    const float FaceSize = PinWidth * Size, BarWidth = 44f, BarHeight = 8f;

    /// <summary>
    /// The distance between the progress bar and the name below it. It is negative, because the text has an empty upper edge that may overlap the bar.
    /// </summary>
    const float NameBelowBar = -3f;

    /// <summary>The distance between the pin's tip and the bar below the pin.</summary>
    const float BarBelowPin = 4f;

    /// <summary>The size of the coin above the face, and the y coordinate of its upper edge from the pin's tip.</summary>
    const float GiftSize = 40f, GiftY = -86f;

    /// <summary>How far the coin moves up and down, and how often in a second.</summary>
    const float GiftMovement = 4f, GiftMovesPerSecond = 0.8f;

    /// <summary>How many stages the other player has to clear to leave a gift, as a ratio of that player's highest stage.</summary>
    const float GiftStageRatio = 0.1f;

    /// <summary>Divides the result of <see cref="GameManager.GetBaseGoldOfGift"/> to get the gold of a gift.</summary>
    const int GoldDivisor = 60;

    const int MinGold = 100;

    ProgressBar progressBar = null!;    // assigned by Build

    /// <summary>The coin above the face, which is shown while there is a gift.</summary>
    SceneObject coin = null!;

    /// <summary>Contains the other player's name and the progress bar that shows how near the next gift is. It is drawn over all pins.</summary>
    SceneObject nameContainer = null!;

    /// <summary>The player whom this marker stands for, with the data that the server has sent.</summary>
    internal ArmyUserInfoClass OtherPlayer { get; private set; } = null!;

    /// <summary>Whether the count of cleared stages has changed since it was last sent to the server.</summary>
    internal bool needsReport { get; set; }

    internal bool HasGift => OtherPlayer.clearedStageCount >= GetStagesPerGift();

    internal static OtherPlayerMarker Build(SceneObject container, ArmyUserInfoClass player)
    {
        OtherPlayerMarker otherMarker = Build<OtherPlayerMarker>(container, Size, Theme.Small);
        otherMarker.OtherPlayer = player;
        otherMarker.nameContainer = new SceneObject("name", container) { DrawOrder = int.MaxValue };
        otherMarker.nicknameLabel.Object.SetParent(otherMarker.nameContainer, keepPosition: false);
        otherMarker.progressBar = Kit.ProgressBar(otherMarker.nameContainer, new Rect(0f, 0f, BarWidth, BarHeight));
        otherMarker.coin = Kit.Icon(otherMarker.Object, new Rect(-GiftSize / 2f, GiftY, GiftSize, GiftSize), "gold").Object;
        Button giftButton = otherMarker.coin.AddComponent<Button>();
        giftButton.Clicked = otherMarker.OnClick_Gift;
        giftButton.AcceptsRapidClicks = true;
        otherMarker.Show(player.nickname ?? "", player.portrait);
        otherMarker.UpdateProgress();
        return otherMarker;
    }

    public override void OnClick_Marker() => WorldMap.Instance.ShowUserInfo(OtherPlayer.userNo);
    public void OnClick_Gift() => WorldMap.Instance.RunIfTouchable(() => WorldMap.Instance.CollectGifts(this));

    /// <summary>Gets the number of stages that the other player has to clear to leave a gift.</summary>
    public int GetStagesPerGift() => Math.Max(1, (int)MathF.Ceiling(OtherPlayer.realMaxStage * GiftStageRatio));

    /// <summary>Gets the gold that a gift of this other player contains, also while there is no gift yet.</summary>
    public long GetGoldPerGift() => Math.Max(MinGold, Util.ToLong(GameManager.Instance.GetBaseGoldOfGift(GetStagesPerGift()) / (float)GoldDivisor));

    /// <summary>Gets the gold that this other player has left as a gift, or 0 while there is no gift.</summary>
    public long GetGoldToCollect() => HasGift ? GetGoldPerGift() : 0;

    /// <summary>
    /// Stores the stage that the other player has reached. Also counts the stages that this player has climbed, because after a certain number he leaves gold
    /// on the map. Doesn't move the marker.
    /// </summary>
    internal void UpdateStage(int stage)
    {
        int climbedStages = stage - OtherPlayer.stage;
        OtherPlayer.stage = stage;
        if (climbedStages > 0)
            SetClearedStageCount(Math.Min(OtherPlayer.clearedStageCount + climbedStages, GetStagesPerGift()));
    }

    /// <summary>Removes the gift, and starts to count for the next one.</summary>
    internal void RemoveGift() => SetClearedStageCount(0);

    /// <summary>Gets the area that a pin covers.</summary>
    /// <param name="tip">The pin's tip, with y going down.</param>
    internal static Rect GetPinBounds(Vector2 tip) => new(tip.X - FaceSize / 2f, tip.Y - PinHeight * Size, FaceSize, PinHeight * Size);

    /// <summary>Gets the area on the land, with y going down, that the pin covers when it stands at a position on the land.</summary>
    internal Rect GetPinBounds(Vector3 position) => GetPinBounds(MapScroll.WithYDown(KeepBesideButtons(position)));

    /// <summary>Gets the area on the land, with y going down, that the pin covers at a position on the land, together with the coin above it if there is one.</summary>
    internal Rect GetBounds(Vector3 position)
    {
        Rect pin = GetPinBounds(position);
        return HasGift ? pin.Union(new Rect(pin.Centre.X - GiftSize / 2f, pin.Bottom + GiftY, GiftSize, GiftSize)) : pin;
    }

    /// <summary>The area of the marker's portrait, and of the coin above it if there is one. It is an area of the land, with y going down.</summary>
    internal Rect FaceBounds
    {
        get
        {
            Rect face = GetPinBounds(new Vector2(Object.X, Object.Y)) with { Height = FaceSize };
            if (!HasGift)
                return face;
            return face.Union(new Rect(Object.X - GiftSize / 2f, Object.Y + GiftY, GiftSize, GiftSize));
        }
    }

    /// <summary>
    /// The areas in which the other player's name and the progress bar can stand: below the pin, above the pin, and on both sides. Areas behind buttons are
    /// left out.
    /// </summary>
    internal IEnumerable<Rect> PossibleNameBounds
    {
        get
        {
            const float height = BarHeight + NameBelowBar + NameHeight;
            Rect face = FaceBounds;
            float width = MathF.Max(BarWidth, nicknameLabel.TextSize.X);
            float distanceBeside = (FaceSize + width) / 2f;
            float yBeside = face.Bottom - (FaceSize + height) / 2f;
            float yAbove = face.Y - height;
            float yBelow = Object.Y + BarBelowPin;
            float[] sidewaysShifts = [width / 4f, -width / 4f, width / 2f, -width / 2f];
            Rect[] possibleBounds =
            [
                GetNameBounds(Object.X, yBelow, width, height),
                GetNameBounds(Object.X, yAbove, width, height),
                GetNameBounds(Object.X + distanceBeside, yBeside, width, height),
                GetNameBounds(Object.X - distanceBeside, yBeside, width, height),
                .. sidewaysShifts.Select(shift => GetNameBounds(Object.X + shift, yBelow, width, height)),
                .. sidewaysShifts.Select(shift => GetNameBounds(Object.X + shift, yAbove, width, height)),
            ];
            return possibleBounds.Where(bounds => bounds.Bottom <= buttonsTop);
        }
    }

    /// <summary>The area in which name and bar stand: one of <see cref="PossibleNameBounds"/>, or an empty one to hide them.</summary>
    internal Rect NameBounds
    {
        get;
        set
        {
            field = value;
            nameContainer.SetActive(!value.IsEmpty);
            MoveNameTo(value);
            progressBar.Object.X = value.Centre.X - BarWidth / 2f - Object.X;
            progressBar.Object.Y = value.Y - Object.Y;
        }
    }

    /// <param name="markerStage">The stage at which the marker is placed. It differs from the player's stage where markers would overlap.</param>
    internal void MoveToStage(int markerStage, Vector3 offsetFromPath)
    {
        this.offsetFromPath = offsetFromPath;
        MoveToStage(markerStage);
        MoveTo(PathPosition);    // A marker that stays at its stage can still have to change the side of the path.
    }

    private protected override void OnMoved() => nameContainer.LocalPosition = Object.LocalPosition;

    /// <summary>Moves the coin up and down.</summary>
    protected override void OnFrame()
    {
        float phase = (float)(World.ElapsedTime.TotalSeconds * GiftMovesPerSecond % 1.0);
        coin.Y = GiftY + GiftMovement * MathF.Sin(phase * MathF.Tau);
    }

    void SetClearedStageCount(int count)
    {
        OtherPlayer.clearedStageCount = count;
        needsReport = true;
        UpdateProgress();
    }

    void UpdateProgress()
    {
        progressBar.Value = OtherPlayer.clearedStageCount / (float)GetStagesPerGift();
        coin.SetActive(HasGift);
    }
}
