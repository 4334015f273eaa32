namespace Vellicor.Game.Tests;

/// <summary>When the quest tab has a mark, a red dot that says there is something to do, and where it leads.</summary>
public sealed class QuestMarkTests : IDisposable
{
    /// <summary>A player who has come far and has opened no quest yet.</summary>
    readonly Headless play = Veteran.Start(stage: 1284, strength: 1000);

    static List<QuestInfo> Quests => DataManager.Instance.userData.questData.questList;

    static TabButton QuestTab => MainMenu.Instance.Object.GetComponentsInChildren<TabButton>().ElementAt((int)eMainMenu.Quest);

    static QuestRow MarkedRow => Assert.Single(QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>(), row => row.Object.ShowsMark());

    public void Dispose() => play.Dispose();

    [Fact]
    public void When_silver_is_short_the_marked_tab_opens_at_the_quest_whose_silver_waits()
    {
        QuestInfo finishedQuest = FinishQuestWhoseSilverIsNeeded();
        Wait(seconds: 1f);
        bool hasMark = QuestTab.Object.ShowsMark();

        Touch(QuestTab);

        Assert.True(hasMark);
        Assert.Same(finishedQuest, MarkedRow.GetQuest());
        Assert.True(IsInView(MarkedRow));
    }

    [Fact]
    public void Without_a_mark_the_tab_opens_at_the_first_quest()
    {
        FinishQuestWhoseSilverIsNeeded();

        OpenTab(eMainMenu.Quest);    // before its mark has appeared
        Wait(seconds: 0.5f);

        Assert.False(IsInView(MarkedRow));
    }

    /// <summary>Usually, a tab that the player has left with nothing to do gets no mark for some time.</summary>
    [Fact]
    public void After_a_rebirth_the_tab_gets_a_mark_as_soon_as_a_quest_can_be_opened()
    {
        MakeAutomatic(Quests);
        LookIntoQuestTab();

        OpenWindow(eWindowType.RebirthConfirm);
        Touch(Captions.Rebirth);
        WaitUntil(() => CountOwned(eAssetType.Silver) >= Quests[0].GetOpenPrice(), seconds: 60f);
        Wait(seconds: 2f);

        Assert.True(QuestTab.Object.ShowsMark());
    }

    /// <summary>The automatic level-up saves the silver for the next quest, and raises the heroes with the rest. So this quest can wait.</summary>
    [Fact]
    public void Right_after_a_look_into_the_tab_it_gets_no_mark_when_the_next_quest_can_be_opened()
    {
        Quests[..5].ForEach(quest => quest.Open());
        LookIntoQuestTab();

        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        Own(eAssetType.Silver, Quests[5].GetOpenPrice());
        Wait(seconds: 1f);

        Assert.True(QuestUI.Instance.HasMark());    // There will be a mark later in any case.
        Assert.False(QuestTab.Object.ShowsMark());
    }

    /// <summary>Opens the tab and leaves it again.</summary>
    static void LookIntoQuestTab()
    {
        OpenTab(eMainMenu.Quest);
        OpenTab(eMainMenu.Hero);
    }

    static void MakeAutomatic(List<QuestInfo> quests)
    {
        foreach (QuestInfo quest in quests)
        {
            quest.Open();
            quest.SetAuto();
        }
    }

    /// <summary>Lets the silver of one quest wait, far down in the list. With it, the player could make this quest automatic, and without it he can't pay anything.</summary>
    static QuestInfo FinishQuestWhoseSilverIsNeeded()
    {
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);    // The party earns no silver meanwhile.
        MakeAutomatic(Quests[..7]);
        QuestInfo finishedQuest = Quests[7];
        finishedQuest.Open();
        finishedQuest.sumTime = finishedQuest.GetQuestTime();
        Own(eAssetType.Silver, finishedQuest.GetAutomationPriceInSilver() - 1);
        return finishedQuest;
    }

    /// <summary>Whether a row can be seen without scrolling.</summary>
    static bool IsInView(QuestRow row)
    {
        Rect visibleArea = row.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds();
        return visibleArea.Contains(row.Object.GetCanvasBounds().Centre);
    }
}
