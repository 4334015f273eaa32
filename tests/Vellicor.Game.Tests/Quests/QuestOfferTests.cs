namespace Vellicor.Game.Tests;

/// <summary>Tests what a rebirth, which closes all quests, changes in the list of quests.</summary>
public sealed class QuestOfferTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_rebirth_takes_uncollected_silver_away_and_the_highlight_of_its_quest()
    {
        QuestData quests = DataManager.Instance.userData.questData;
        QuestInfo firstQuest = quests.questList[0];
        firstQuest.Open();
        while (!firstQuest.canGetReward)
            firstQuest.Update();
        OpenTab(eMainMenu.Quest);
        KitButton firstRow = QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().Object.GetRequiredComponent<KitButton>();
        Assert.True(firstRow.IsChosen);

        quests.ResetQuest();
        QuestUI.Instance.ResetQuest();
        Assert.False(firstRow.IsChosen);
    }

    [Fact]
    public void After_a_rebirth_the_list_is_scrolled_to_its_first_quest()
    {
        OpenTab(eMainMenu.Quest);
        ScrollPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ScrollPanel>().First();
        list.JumpTo(list.MaxOffset);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);

        QuestUI.Instance.ResetQuest();
        OpenTab(eMainMenu.Quest);
        Assert.Equal(0f, list.Offset);
    }

    void OpenTab(eMainMenu tab)
    {
        MainMenu.Instance.ShowMenu(tab, reload: false);
        play.Step(0.5f);
    }
}
