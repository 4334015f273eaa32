using static Vellicor.Protocol.eStoreItemID;

namespace Vellicor.Game.Tests;

public sealed class BoughtMailTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(StarterPackage1,    "초보자 패키지 A")]
    [InlineData(RandomMaterialBoxC, "전설 랜덤 재료 박스")]
    [InlineData(CashToJewel3,       "보석")]
    public void Mails_with_bought_goods_follow_the_players_language(eStoreItemID offer, string titleInKorean)
    {
        Speak("en");
        DataManager.Instance.userData.mailData.mailList.Clear();
        Delivery.Create(DataManager.Instance.userData.storeData.FindOffer(offer)!).Grant();

        Speak("de");
        ShellPlay.Windows.Show(play, eWindowType.MailBox);
        play.Step(1f);

        Assert.Contains(Locale.Text(titleInKorean), Window.GetVisibleTexts());
    }

    void Speak(string language) => play.World.SetService<IMachine>(new HeadlessDesktop { Language = language });
}
