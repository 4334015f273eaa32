namespace Vellicor.Game.Tests;

public sealed class QuestOfferTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_quick_second_touch_does_not_buy_the_next_quests_automation()
    {
        List<QuestInfo> quests = DataManager.Instance.userData.questData.questList;
        play.Give(eAssetType.Silver, 1_000_000_000);
        quests[0].DoOpen();
        quests[1].DoOpen();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(0.5f);
        SceneObject offer = QuestUI.Instance.Object.Find("offer")!.GetBelow<PriceButton>().First().Object;
        play.Touch(offer);
        play.Touch(offer);
        Assert.Equal((true, false), (quests[0].isAuto, quests[1].isAuto));
        play.Step(1.1f);
        play.Touch(offer);
        Assert.True(quests[1].isAuto);
    }
}
