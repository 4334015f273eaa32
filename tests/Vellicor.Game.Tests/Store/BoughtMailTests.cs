/*
 * Checks that the title of a mail with bought goods follows the language of the game, for a
 * package, a random box and jewels.
 */
using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

public sealed class BoughtMailTests : IDisposable
{
    const string StarterPackageTitle = "초보자 패키지 A", MaterialBoxTitle = "전설 랜덤 재료 박스", JewelsTitle = "보석";

    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Theory]
    //          offer               title of the mail
    [InlineData(StarterPackage1,    StarterPackageTitle)]
    [InlineData(RandomMaterialBoxC, MaterialBoxTitle)]
    [InlineData(CashToJewel3,       JewelsTitle)]
    public void A_mail_with_bought_goods_changes_its_language_with_the_game(eStoreItemID offer, string title)
    {
        // The goods are granted in English and the mailbox is opened only after the change to
        // German, so a title fixed at the time of purchase wouldn't match.
        Speak("English");
        Delivery.Create(DataManager.Instance.userData.storeData.FindOffer(offer)!).Grant();

        Speak("German");
        OpenWindow(eWindowType.MailBox);
        Wait(seconds: 1f);

        string titleInGerman = Locale.Text(title);
        Assert.Contains(titleInGerman, Window.GetVisibleTexts());
    }

    /// <summary>
    /// Any language but "German" counts as English.
    /// </summary>
    void Speak(string language) => play.World.SetService<IMachine>(new HeadlessDesktop { Language = language == "German" ? "de" : "en" });
}
