namespace Vellicor.Game;

/// <summary>The profile of a player: ranks, values, heroes and runes. A click on a player's name opens it from many windows.</summary>
public sealed partial class PlayerProfile : Component, iWindowListener, iGoBack,
    iShow<int>, iShow<int, int>, iShow<int, int, eUserInfoType>, iShow<int, int, eUserInfoType, bool>
{
    /// <summary>Stands for the main server on which this game's player plays.</summary>
    public const int OwnMainServer = 0;

    /// <summary>
    /// The player whose profile is shown; null until the server has answered. It isn't stored in <see cref="DataManager.otherUserData"/>, because a battle
    /// that is running needs the opponent's data there.
    /// </summary>
    UserData? userData;

    LatestRequest profileRequest = null!;    // assigned by Build

    /// <summary>The player for whom the window was opened. Nicknames and numbers are unique only on one main server.</summary>
    (int UserNo, int MainServer) requestedUser;

    eUserInfoType userInfoType;

    bool IsOwn => userData == DataManager.Instance.userData;

    /// <summary>The formation whose heroes the profile shows.</summary>
    int TeamFormation => userInfoType == eUserInfoType.Island ? Formation.Island : Formation.InUse;

    public void Show(int userNo) => Show(userNo, OwnMainServer);
    public void Show(int userNo, int mainServer) => Show(userNo, mainServer, eUserInfoType.Normal);
    public void Show(int userNo, int mainServer, eUserInfoType userInfoType) => Show(userNo, mainServer, userInfoType, showsTeamOfLastBattle: false);

    /// <param name="mainServer">The main server on which the shown player plays, or <see cref="OwnMainServer"/>.</param>
    /// <param name="showsTeamOfLastBattle">Whether the opponent of the last battle is shown with the team of that battle, without a new request.</param>
    public void Show(int userNo, int mainServer, eUserInfoType userInfoType, bool showsTeamOfLastBattle)
    {
        profileRequest.Forget();
        int serverNumber = mainServer == OwnMainServer ? DataManager.GetMainServer() : mainServer;
        requestedUser = (userNo, serverNumber);
        this.userInfoType = userInfoType;
        ShowTitle();

        bool isOwnProfile = requestedUser == (DataManager.GetUserNo(), DataManager.GetMainServer());
        if (isOwnProfile)
        {
            Show(DataManager.Instance.userData);
            RequestOwnRanks();
            return;
        }
        UserData? lastOpponent = DataManager.Instance.otherUserData;
        bool isLastOpponent = lastOpponent is not null && requestedUser == (lastOpponent.GetUserNo(), lastOpponent.userSaveData.server);
        if (showsTeamOfLastBattle && isLastOpponent)
            Show(lastOpponent!);
        else
            RequestProfile();
    }

    void ShowTitle()
    {
        string title = Locale.Text("유저 정보");
        Object.SetTitle(userInfoType == eUserInfoType.Island ? Phrase.WithNote(title, Locale.Text("자원섬")) : title);
    }

    public void Show(UserData userData)
    {
        this.userData = userData;
        ShowPage(profile);
        FillProfile();
    }

    /// <summary>Closes the page of a hero, if one is open. Otherwise the back key closes the window.</summary>
    public bool TryGoBack()
    {
        if (!IsHeroPageShown())
            return false;
        CloseHeroPage();
        return true;
    }

    /// <summary>Called when another window has closed. Shows the new nickname or portrait, unless the window shows another player by now.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        bool hasChangedIdentity = windowType is eWindowType.SettingNicknamePay or eWindowType.SettingUserIcon;
        if (result == eWindowResult.Confirm && hasChangedIdentity && IsOwn)
            ShowIdentity();
    }

    /// <summary>Requests the player's current ranks, which change while other players fight, and shows them.</summary>
    void RequestOwnRanks()
    {
        if (!UserSaveData.CanRequestStanding || !ServerAddress.IsReachable(DataManager.URL))
            return;
        profileRequest.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo, jsonData: null, ShowOwnRanks, onFailed: () => { });
    }

    void ShowOwnRanks(MyPvPInfoClass ranks)
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.SetMyPvPInfo(ranks);
        ShowIdentity();
        factPanel.Show(GetFacts());
        ShowStandings(player);
    }

    /// <summary>Requests the other player's data and shows it. If the request fails, the window shows a button that tries again.</summary>
    void RequestProfile()
    {
        userData = null;
        ShowPage(loadingPage.Object);
        loadingPage.IsLoading = true;
        var request = new RequestUserInfoClass
        {
            mainServer = requestedUser.MainServer,
            userNo = requestedUser.UserNo,
            userInfoType = userInfoType,
        };
        profileRequest.Request<SaveDataClass>(eServerAPIType.GetUserInfo, request.ToJson(),
            save => Show(new UserData(save)),
            onFailed: () => loadingPage.ShowFailure(RequestProfile));
    }
}
