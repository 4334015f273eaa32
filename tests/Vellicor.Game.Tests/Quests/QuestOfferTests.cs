namespace Vellicor.Game.Tests;

public sealed class QuestOfferTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_rebirth_takes_the_silver_that_waited_and_the_mark_on_its_quest()
    {
        QuestData quests = DataManager.Instance.userData.questData;
        quests.questList[0].DoOpen();
        while (!quests.questList[0].canGetReward)
            quests.questList[0].Update();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(0.5f);
        KitButton row = QuestUI.Instance.Object.GetComponentsInChildren<QuestItem>().First().Object.GetRequiredComponent<KitButton>();
        Assert.True(row.IsChosen);
        quests.ResetQuest();
        QuestUI.Instance.ResetQuest();
        Assert.False(row.IsChosen);
    }

    [Fact]
    public void After_a_rebirth_the_list_begins_with_the_quest_that_can_be_opened()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(0.5f);
        ScrollPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(list.MaxOffset);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        QuestUI.Instance.ResetQuest();
        MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
        play.Step(0.5f);
        Assert.Equal(0f, list.Offset);
    }
}
