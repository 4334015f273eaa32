namespace Vellicor.Game;

/// <summary>Who a player is: standing, team, runes. Opened wherever one meets somebody.</summary>
public sealed partial class ShowUserInfo : Component, iMessageBox, iGoBack,
    iShow<int>, iShow<int, int>, iShow<int, int, eUserInfoType>, iShow<int, int, eUserInfoType, bool>
{
    /// <summary>The player shown; null until the server has answered. The next opponent isn't replaced by a look at somebody.</summary>
    UserData? userData;

    LatestRequest profiles = null!;    // bound by Build
    (int UserNo, int MainServer) asked;
    eUserInfoType userInfoType;

    bool IsOwn => userData == DataManager.Instance.userData;

    int TeamFormation => userInfoType == eUserInfoType.Island ? Formation.Island : Formation.InUse;

    public void Show(int userNo) => Show(userNo, mainServer: 0);
    public void Show(int userNo, int mainServer) => Show(userNo, mainServer, eUserInfoType.Normal);
    public void Show(int userNo, int mainServer, eUserInfoType userInfoType) => Show(userNo, mainServer, userInfoType, userCacheInfo: false);

    /// <param name="mainServer">0 for the player's own.</param>
    /// <param name="userCacheInfo">The opponent of the last battle may be shown as it was then.</param>
    public void Show(int userNo, int mainServer, eUserInfoType userInfoType, bool userCacheInfo)
    {
        profiles.Forget();
        asked = (userNo, mainServer == 0 ? DataManager.GetMainServer() : mainServer);
        this.userInfoType = userInfoType;
        string title = Locale.Text("유저 정보");
        Object.SetTitle(userInfoType == eUserInfoType.Island ? Phrase.WithNote(title, Locale.Text("자원섬")) : title);
        if (asked == (DataManager.GetUserNo(), DataManager.GetMainServer()))
        {
            Show(DataManager.Instance.userData);
            AskForStanding();
        }
        else if (userCacheInfo && DataManager.Instance.otherUserData is { } known && asked == (known.GetUserNo(), known.userSaveData.server))
            Show(known);
        else
            Ask();
    }

    public void Show(UserData userData)
    {
        this.userData = userData;
        ShowPage(profile);
        SetUserInfo();
    }

    /// <summary>The hero's page closes first.</summary>
    public bool TryGoBack()
    {
        if (!IsShowCharacterInfo())
            return false;
        CloseCharacterInfo();
        return true;
    }

    /// <summary>The player has changed name or picture. Meanwhile somebody else may be shown here, or asked for.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (result == eMessageBoxResult.Confirm && messageBoxType is eMessageBoxType.SettingNicknamePay or eMessageBoxType.SettingUserIcon && IsOwn)
            ShowIdentity();
    }

    /// <summary>The player climbs, and so do others.</summary>
    void AskForStanding()
    {
        if (!UserSaveData.CanAskForStanding || !ServerAddress.IsReachable(DataManager.URL))
            return;
        profiles.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo, data: null, standing =>
        {
            UserSaveData player = DataManager.Instance.userData.userSaveData;
            player.SetMyPvPInfo(standing);
            ShowIdentity();
            facts.Show(GetFacts());
            ShowStandings(player);
        }, failed: () => { });
    }

    void Ask()
    {
        userData = null;
        ShowPage(waiting.Object);
        waiting.IsLoading = true;
        var request = new RequestUserInfoClass { mainServer = asked.MainServer, userNo = asked.UserNo, userInfoType = userInfoType };
        profiles.Request<SaveDataClass>(eServerAPIType.GetUserInfo, request.ToJson(), save => Show(new UserData(save)), failed: () => waiting.ShowFailure(Ask));
    }
}
