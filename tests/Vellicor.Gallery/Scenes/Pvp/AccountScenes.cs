using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Scenes with the windows for the player's account, for messages to the makers of the game, and for coupons.</summary>
static class AccountScenes
{
    static readonly string[] names = ["Mr[Frost]", "달빛기사", "Nachtwache"];

    [Scene("account")]
    static void Account(SceneObject canvas) => PeopleScenes.OpenSetting(Kind.SettingAccount);

    [Scene("account with a game service")]
    static void AccountWithService(SceneObject canvas)
    {
        Play.Start();
        GameServiceManager.Instance.Service = new SignedInService();
        MessageBoxManager.Instance.Show(null, Kind.SettingAccount);
    }

    [Scene("account on another device")]
    static void DeviceChange(SceneObject canvas) => PeopleScenes.OpenSetting(Kind.SettingDeviceChange);

    [Scene("account list")]
    static void Accounts(SceneObject canvas)
    {
        Play.Start();
        string heroes = DataManager.Instance.userData.userCharacterData.ToJson();
        OneAnswer.Give(eServerAPIType.GetAccountList, new AccountListClass
        {
            accountList = [.. names.Select((name, i) => new AccountInfoClass { userNo = 20_000_417 + i, nickname = name, portrait = 9 * i + 5, userCharacterData = heroes })],
        });
        MessageBoxManager.Instance.Show(null, Kind.AccountList);
    }

    [Scene("contact by form")]
    static void ContactForm(SceneObject canvas) => OpenContact("ServerAddress", "https://example.org");

    [Scene("contact by mail")]
    static void ContactMail(SceneObject canvas) => OpenContact(SupportMail.Key, "help@example.org");

    [Scene("coupon")]
    static void Coupon(SceneObject canvas) => PeopleScenes.OpenSetting(Kind.SettingCoupon);

    static void OpenContact(string setting, string address)
    {
        Play.Start();
        World.Current.Settings.SetText(setting, address);
        MessageBoxManager.Instance.Show(null, Kind.SettingContact);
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
