/*
 * Shows the windows that open over the main screen, filled with values chosen for the gallery.
 * Every scene first starts the example game, then changes the player's data where it needs to, and
 * opens its window last, so that the window finds that data in place. Most windows are opened by
 * WindowManager.Show with a window type and the values it displays; a few come up through the
 * game's own code, such as a button's handler. Windows without values or preparation go through
 * Open, and the mailbox scenes share two helpers that empty and fill the player's list of mails.
 */
namespace Vellicor.Gallery;

/// <summary>Scenes with windows over the main screen: questions, settings, and the mailbox.</summary>
static class WindowScenes
{
    /// <summary>
    /// Looked up at each use and not kept in a field, so it is read after the scene has started the
    /// game.
    /// </summary>
    static WindowManager Windows => WindowManager.Instance;

    [Scene("window confirm")]
    static void Question(SceneObject canvas)
    {
        ExampleGame.Start();
        Windows.Show(null, eWindowType.SimpleConfirm, Locale.Text("게임을 종료할까요?"));
    }

    /// <summary>The explanation of the frame rate, which opens over the settings.</summary>
    [Scene("window OK with a long text")]
    static void LongText(SceneObject canvas)
    {
        Open(eWindowType.SettingPerformance);
        // Works only while the settings are the window opened last, because TopWindow searches
        // that one. After the click, the explanation lies on top and the same call would search
        // there.
        TopWindow.Get<SettingPerformance>().OnClick_Help();
    }

    /// <summary>The question whether the player wants to pay jewels, here for a new nickname.</summary>
    [Scene("window need asset")]
    static void PaymentQuestion(SceneObject canvas)
    {
        ExampleGame.Start();
        // The action that hands over the goods is empty, so agreeing to the price changes no
        // nickname.
        Payment.AskToBuy(caller: null, eAssetType.Jewel, price: 500,
            title: "닉네임 설정", message: "변경할 닉네임을 입력하세요.", ok: "확인", giveGoods: () => { });
    }

    [Scene("window not enough asset")]
    static void NotEnoughAsset(SceneObject canvas)
    {
        ExampleGame.Start();
        // Shown directly and not as the result of a failed purchase, so the scene itself compares
        // nothing with the jewels that the player owns.
        Windows.Show(null, eWindowType.NotEnoughAssetConfirm, eAssetType.Jewel, amount: 1_200_000, showPlusIcon: true);
    }

    [Scene("window not enough items")]
    static void NotEnoughItems(SceneObject canvas)
    {
        const int neededCount = 20;
        ExampleGame.Start();
        // GetItem can return null. The mark at the end only silences the compiler, so the pair of
        // ID and quality must exist in the item data.
        ItemInfo essence = ItemData.Instance.GetItem(eItemID.Essence, eItemQuality.A)!;
        Windows.Show(null, eWindowType.NotEnoughItemConfirm, essence, neededCount);
    }

    [Scene("window my assets")]
    static void Assets(SceneObject canvas) => Open(eWindowType.MyAssetList);

    /// <summary>The silver is as much as a player can have.</summary>
    [Scene("window my assets, large amounts")]
    static void LargeAssets(SceneObject canvas)
    {
        ExampleGame.Start();
        // UpdateAsset takes a change and not a new total, as the subtraction in Play.Start shows.
        // This amount therefore comes on top of the gold the player already has.
        DataManager.Instance.UpdateAsset(eAssetType.Gold, 12_345_678_901_234);
        DataManager.Instance.UpdateAsset(eAssetType.Silver, long.MaxValue);
        Windows.Show(null, eWindowType.MyAssetList);
    }

    [Scene("window tips")]
    static void Tips(SceneObject canvas)
    {
        const int tipIndex = 9;
        ExampleGame.Start();
        Windows.Show(null, eWindowType.TipDetailInfo, tipIndex, eTipType.Normal);
    }

    [Scene("window settings")]
    static void Settings(SceneObject canvas) => Open(eWindowType.Setting);

    [Scene("window settings game")]
    static void GameSettings(SceneObject canvas) => Open(eWindowType.SettingGame);

    [Scene("window settings sound")]
    static void SoundSettings(SceneObject canvas) => Open(eWindowType.SettingSound);

    [Scene("window settings language")]
    static void LanguageSettings(SceneObject canvas) => Open(eWindowType.SettingLanguage);

    [Scene("window settings performance")]
    static void PerformanceSettings(SceneObject canvas) => Open(eWindowType.SettingPerformance);

    /// <summary>News about the game, with links to a web page and to videos.</summary>
    [Scene("window notice")]
    static void News(SceneObject canvas)
    {
        const string newsPage = "https://example.org";
        const string videoPage = "https://example.org";
        ExampleGame.Start();
        // The two addresses take different ways: the news page is handed to the window, while the
        // video page is stored in the settings under the key "FirstVideoPage", built from the
        // enum's name. It is stored before the window opens.
        World.Current.Settings.SetText($"{eWebPage.FirstVideo}Page", videoPage);
        Windows.Show(null, eWindowType.Notice, newsPage);
    }

    [Scene("window credits")]
    static void Credits(SceneObject canvas) => Open(eWindowType.Credit);

    [Scene("window videos")]
    static void Videos(SceneObject canvas) => Open(eWindowType.Youtube);

    /// <summary>Mails with one and with several rewards, and an item that had no room in the bag.</summary>
    [Scene("window mail box")]
    static void MailBox(SceneObject canvas)
    {
        ExampleGame.Start();

        // The rewards of the missions would push these mails out of view.
        RemoveAllMails();

        // The mails differ in their number of rewards: one here, then two, then four, to show how
        // the rows cope with each.
        AddMail("일일 퀘스트 보상", Reward.Asset(eAssetType.Jewel, 300));
        AddMail("던전 클리어 보상", Reward.Asset(eAssetType.Gold, 1_250_000), Reward.Item(eItemID.DragonHeart, eItemQuality.S, 12));
        AddMail("Sandra", Reward.Asset(eAssetType.Jewel, 300), Reward.Asset(eAssetType.Speed, 2),
            Reward.Item(eItemID.Essence, eItemQuality.A, 3), Reward.Asset(eAssetType.HonorPoint, 40));
        // This title and the next come from the game's own code and aren't spelled out here, so
        // they follow its wording.
        AddMail(MailInfo.NoRoomTitle, Reward.Item(eItemID.Sword, eItemQuality.B));
        AddMail(Util.GetRewardMailTitle(eGuildBattleType.GuildExperience, rank: 44), Reward.Item(eItemID.BlessingJewel, eItemQuality.A, 3));
        Windows.Show(null, eWindowType.MailBox);
    }

    [Scene("window mail box empty")]
    static void EmptyMailBox(SceneObject canvas)
    {
        ExampleGame.Start();
        // Has to come after the start, which leaves mails with the rewards of missions in the
        // list.
        RemoveAllMails();
        Windows.Show(null, eWindowType.MailBox);
    }

    /// <summary>Opens a window that needs no values.</summary>
    static void Open(eWindowType window)
    {
        // Leaves no room for a step between start and window. A scene that must change data before
        // its window opens calls both itself, as LargeAssets does.
        ExampleGame.Start();
        Windows.Show(null, window);
    }

    /// <summary>
    /// Empties the existing list and doesn't replace it, so whoever holds a reference to it sees it
    /// empty too.
    /// </summary>
    static void RemoveAllMails() => DataManager.Instance.userData.mailData.mailList.Clear();

    /// <summary>
    /// The rewards are copied into a collection of the mail's own. Without rewards, the mail gets
    /// an empty one and not null.
    /// </summary>
    static void AddMail(string title, params AssetInfoClass[] rewards) =>
        DataManager.Instance.userData.AddMail(new() { title = title, assetList = [.. rewards] });
}
