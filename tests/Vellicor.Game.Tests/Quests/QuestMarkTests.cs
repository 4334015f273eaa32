using static Vellicor.Game.Tests.Gifts;

namespace Vellicor.Game.Tests;

/// <summary>When the quest tab has a mark, and where it leads.</summary>
public sealed class QuestMarkTests
{
    const int Stage = 1284;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void When_silver_is_short_a_mark_leads_to_the_quest_whose_silver_waits_to_be_collected(bool hadTabMark)
    {
        const int openQuestCount = 8;

        using Headless play = Veteran.Start(Stage, 1000);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        List<QuestInfo> quests = DataManager.Instance.userData.questData.questList[..openQuestCount];
        foreach (QuestInfo quest in quests)
        {
            quest.isOpen = true;
            quest.isAuto = true;
        }
        QuestInfo finishedQuest = quests[^1];
        finishedQuest.isAuto = false;
        finishedQuest.sumTime = 1000f;
        long almostEnoughSilver = finishedQuest.GetAutomationPriceInSilver() - 1;
        GiveAsset(eAssetType.Silver, almostEnoughSilver - CountOwned(eAssetType.Silver));

        play.Step(hadTabMark ? 1f : 0f);
        new Newcomer(play).Touch(eMainMenu.Quest);
        QuestRow markedRow = Assert.Single(QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>(), row => row.Object.ShowsMark());
        Assert.Same(finishedQuest, markedRow.GetQuest());
        Rect visibleArea = markedRow.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds();
        Assert.Equal(hadTabMark, visibleArea.Contains(markedRow.Object.GetCanvasBounds().Centre));
    }

    /// <summary>Usually, a tab that the player has left with nothing to do gets no mark for some time.</summary>
    [Fact]
    public void After_a_rebirth_the_tab_gets_a_mark_as_soon_as_a_quest_can_be_opened()
    {
        using Headless play = Veteran.Start(Stage, 100);
        foreach (QuestInfo quest in DataManager.Instance.userData.questData.questList)
        {
            quest.isOpen = true;
            quest.isAuto = true;
        }
        OpenTab(eMainMenu.Quest);
        OpenTab(eMainMenu.Hero);
        OpenWindow(eWindowType.RebirthConfirm);
        Window.GetRequiredComponent<RebirthConfirm>().OnClick_Rebirth();
        play.Step(60f);
        Assert.True(MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Quest).Object.ShowsMark());
    }

    /// <summary>
    /// The automatic level-up keeps the silver for the next quest, so the heroes stop rising until the player opens it. Without the level-up, the tab that he has
    /// just left rests.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_tab_calls_again_at_once_while_the_automatic_level_up_waits_for_a_quest(bool levelsUpAutomatically)
    {
        using Headless play = Veteran.Start(Stage, strength: 100);
        List<QuestInfo> quests = DataManager.Instance.userData.questData.questList;
        quests[..5].ForEach(quest => quest.Open());
        OpenTab(eMainMenu.Quest);
        OpenTab(eMainMenu.Hero);

        if (levelsUpAutomatically)
            BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        Own(eAssetType.Silver, quests[5].GetOpenPrice());
        Wait(seconds: 1f);

        TabButton questTab = MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Quest);
        Assert.Equal(levelsUpAutomatically, questTab.IsMarked);
    }
}
