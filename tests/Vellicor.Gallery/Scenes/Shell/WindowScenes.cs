using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Scenes with windows over the main screen: questions, settings, and the mailbox.</summary>
static class WindowScenes
{
    /// <summary>Opens the main screen, and returns what opens windows over it.</summary>
    static MessageBoxManager Windows
    {
        get
        {
            Play.Start();
            return MessageBoxManager.Instance;
        }
    }

    [Scene("window confirm")]
    static void Confirm(SceneObject canvas) => Windows.Show(null, Kind.SimpleConfirm, Locale.Text("게임을 종료 할까요?"));

    [Scene("window OK with a long text")]
    static void LongText(SceneObject canvas)
    {
        Windows.Show(null, Kind.SettingPerformance);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<SettingPerformance>().OnClick_Help();
    }

    [Scene("window need asset")]
    static void NeedAsset(SceneObject canvas)
    {
        Play.Start();
        Payment.AskToBuy(null, eAssetType.Jewel, 500, "닉네임 설정", "변경할 닉네임을 입력하세요.", "확인", give: () => { });
    }

    [Scene("window not enough asset")]
    static void NotEnoughAsset(SceneObject canvas) => Windows.Show(null, Kind.NotEnoughAssetConfirm, eAssetType.Jewel, 1_200_000, showPlusIcon: true);

    [Scene("window not enough items")]
    static void NotEnoughItems(SceneObject canvas) =>
        Windows.Show(null, Kind.NotEnoughItemConfirm, ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.A)!, 20);

    [Scene("window my assets")]
    static void MyAssets(SceneObject canvas) => Windows.Show(null, Kind.MyAssetList);

    [Scene("window tips")]
    static void Tips(SceneObject canvas) => Windows.Show(null, Kind.TipDetailInfo, 9, eTipType.Normal);

    [Scene("window settings")]
    static void Settings(SceneObject canvas) => Windows.Show(null, Kind.Setting);

    [Scene("window settings game")]
    static void SettingsGame(SceneObject canvas) => Windows.Show(null, Kind.SettingGame);

    [Scene("window settings sound")]
    static void SettingsSound(SceneObject canvas) => Windows.Show(null, Kind.SettingSound);

    [Scene("window settings language")]
    static void SettingsLanguage(SceneObject canvas) => Windows.Show(null, Kind.SettingLanguage);

    [Scene("window settings performance")]
    static void Performance(SceneObject canvas) => Windows.Show(null, Kind.SettingPerformance);

    [Scene("window notice")]
    static void Notice(SceneObject canvas)
    {
        World.Current.Settings.SetText($"{eWebPage.FirstVideo}Page", "https://example.org");
        Windows.Show(null, Kind.Notice, "https://example.org");
    }

    [Scene("window credits")]
    static void Credits(SceneObject canvas) => Windows.Show(null, Kind.Credit);

    [Scene("window videos")]
    static void Videos(SceneObject canvas) => Windows.Show(null, Kind.Youtube);

    [Scene("window mail box")]
    static void Mails(SceneObject canvas)
    {
        MessageBoxManager windows = Windows;
        UserData player = DataManager.Instance.userData;

        // The rewards of the missions would push these mails out of view.
        player.mailData.mailList.Clear();
        Mail("일일 퀘스트 보상", Reward.Asset(eAssetType.Jewel, 300));
        Mail("던전 클리어 보상", Reward.Asset(eAssetType.Gold, 1_250_000), Reward.Item(eItemID.DragonHeart, eItemQuality.S, 12));
        Mail("Sandra", Reward.Asset(eAssetType.Jewel, 300), Reward.Asset(eAssetType.Speed, 2),
            Reward.Item(eItemID.Essence, eItemQuality.A, 3), Reward.Asset(eAssetType.HonorPoint, 40));
        Mail(MailInfo.NoRoomTitle, Reward.Item(eItemID.Sword, eItemQuality.B));
        windows.Show(null, Kind.MailBox);

        void Mail(string title, params AssetInfoClass[] assets) => player.AddMail(new() { title = title, assetList = [.. assets] });
    }

    [Scene("window mail box empty")]
    static void NoMails(SceneObject canvas)
    {
        MessageBoxManager windows = Windows;
        DataManager.Instance.userData.mailData.mailList.Clear();
        windows.Show(null, Kind.MailBox);
    }
}
