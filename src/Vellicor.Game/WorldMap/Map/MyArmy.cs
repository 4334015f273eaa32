namespace Vellicor.Game;

/// <summary>The player's own marker.</summary>
public sealed class MyArmy : MapArmy
{
    internal static MyArmy Build(SceneObject land) => Build<MyArmy>(land, size: 1f, Look.TabCaption with { Color = Look.Gold });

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
}
