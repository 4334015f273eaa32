namespace Vellicor.Gallery;

/// <summary>Scenes with the windows for the player's account, for messages to the makers of the game, and for coupons.</summary>
static class AccountScenes
{
    [Scene("account")]
    static void Account(SceneObject canvas) => PeopleScenes.OpenForPlayerWithPortrait(eWindowType.SettingAccount);

    [Scene("account with a game service")]
    static void AccountWithGameService(SceneObject canvas)
    {
        ExampleGame.Start();
        GameServiceManager.Instance.Service = new SignedInService();
        WindowManager.Instance.Show(null, eWindowType.SettingAccount);
    }

    [Scene("account on another device")]
    static void DeviceChange(SceneObject canvas) => PeopleScenes.OpenForPlayerWithPortrait(eWindowType.SettingDeviceChange);

    /// <summary>The accounts of another device, from which the player chooses one to continue here.</summary>
    [Scene("account list")]
    static void AccountList(SceneObject canvas)
    {
        ExampleGame.Start();
        string heroes = DataManager.Instance.userData.heroData.ToJson();
        AccountInfoClass[] accounts =
        [
            new() { userNo = 1, nickname = "Mr[Frost]", portrait = 5, userCharacterData = heroes },
            new() { userNo = 2, nickname = "달빛기사", portrait = 14, userCharacterData = heroes },
            new() { userNo = 3, nickname = "Nachtwache", portrait = 23, userCharacterData = heroes },
        ];
        OneAnswer.Give(eServerAPIType.GetAccountList, new AccountListClass { accountList = accounts });
        WindowManager.Instance.Show(null, eWindowType.AccountList);
    }

    /// <summary>The form is only offered to players of another server than the built-in one.</summary>
    [Scene("contact by form")]
    static void ContactForm(SceneObject canvas) => OpenContactWithSetting("ServerAddress", "https://example.org");

    [Scene("contact by mail")]
    static void ContactByMail(SceneObject canvas) => OpenContactWithSetting(SupportMail.Key, "help@example.org");

    [Scene("coupon")]
    static void Coupon(SceneObject canvas) => PeopleScenes.OpenForPlayerWithPortrait(eWindowType.SettingCoupon);

    static void OpenContactWithSetting(string key, string address)
    {
        ExampleGame.Start();
        World.Current.Settings.SetText(key, address);
        WindowManager.Instance.Show(null, eWindowType.SettingContact);
    }

    /// <summary>Stands in for a game service, such as that of a store, in which the player is signed in.</summary>
    sealed class SignedInService : IGameService
    {
        public bool Exists => true;
        public string Id => "hannah";
        public string Name => "Hannah";
        public void SignIn(Action ended) => ended();
        public void SignOut() { }
        public void ReportAchievement(string id) { }
        public void ReportScore(string leaderBoard, long score) { }
        public void ShowAchievements() { }
        public void ShowLeaderBoards() { }
    }
}
