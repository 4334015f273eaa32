namespace Vellicor.Game;

/// <summary>The player's own marker on the forest's path.</summary>
public sealed class OwnMarker : PlayerMarker
{
    /// <summary>The distance from the pin's tip to the name below the pin.</summary>
    const float NameBelowPin = 2f;

    /// <summary>
    /// The y coordinate of the player's name, from the pin's tip, when the name stands above the pin. It only stands there at the foot of the forest, where
    /// buttons would cover it below the pin.
    /// </summary>
    const float NameAbovePin = -126f;

    /// <summary>The pin's area on the land, with y going down. The names of buildings and other players must not cover it.</summary>
    internal Rect PinBounds => new(Object.X - PinWidth / 2f, Object.Y - PinHeight, PinWidth, PinHeight);

    /// <summary>The name's area on the land, with y going down.</summary>
    internal Rect NameBounds
    {
        get
        {
            bool isAboveButtons = Object.Y + NameHeight <= buttonsTop;
            float y = Object.Y + (isAboveButtons ? NameBelowPin : NameAbovePin);
            return GetNameBounds(Object.X, y, nicknameLabel.TextSize.X, NameHeight);
        }
    }

    internal static OwnMarker Build(SceneObject land) => Build<OwnMarker>(land, size: 1f, Theme.TabCaption with { Color = Theme.Gold });

    public override void OnClick_Marker() => WorldMap.Instance.ShowUserInfo(DataManager.GetUserNo());

    /// <summary>Shows the player's present name and portrait.</summary>
    internal void UpdatePlayer()
    {
        UserData player = DataManager.Instance.userData;
        Show(player.GetNickName(), player.userSaveData.portraitIndex, "own ");
    }

    protected override void OnActivate()
    {
        UpdatePlayer();
        base.OnActivate();
    }

    /// <summary>Lets touches through the marker while it covers a worker or the worker's home.</summary>
    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 30;
        if (World.EveryFrames(framesBetweenUpdates))
            Object.GetRequiredComponent<Button>().IsTouchable = !WorldMap.Instance.CoversWorker(Object.GetCanvasBounds());
    }

    private protected override void OnMoved() => MoveNameTo(NameBounds);
}
