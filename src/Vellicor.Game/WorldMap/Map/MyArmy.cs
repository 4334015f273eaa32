namespace Vellicor.Game;

/// <summary>The player's own marker.</summary>
public sealed class MyArmy : MapArmy
{
    /// <summary>The name stands below the pin; at the foot of the land, where buttons lie over it, above.</summary>
    const float NameBelow = 2f, NameAbove = -126f;

    /// <summary>On the land, as its pictures are placed. Nobody's name lies over it.</summary>
    internal Rect PinBounds => new(Object.X - PinWidth / 2f, Object.Y - PinHeight, PinWidth, PinHeight);

    internal Rect NameBounds => GetNameBounds(Object.X, Object.Y + (Object.Y + NameHeight > buttonsTop ? NameAbove : NameBelow), nickname.TextSize.X, NameHeight);

    internal static MyArmy Build(SceneObject land) => Build<MyArmy>(land, size: 1f, Theme.TabCaption with { Color = Theme.Gold });

    public override void OnClick_UserInfo() => WorldMap.Instance.ShowUserInfo(DataManager.GetUserNo());

    internal void ShowPlayer()
    {
        UserData player = DataManager.Instance.userData;
        Show(player.GetNickName(), player.userSaveData.portraitIndex, "own ");
    }

    protected override void OnActivate()
    {
        ShowPlayer();
        base.OnActivate();
    }

    /// <summary>It passes the worker's home on its way, which may be marked.</summary>
    protected override void OnFixedStep()
    {
        if (World.EveryFrames(30))
            Object.GetRequiredComponent<Button>().IsTouchable = !WorldMap.Instance.CoversWorker(Object.GetCanvasBounds());
    }

    private protected override void OnMoved() => MoveNameTo(NameBounds);
}
