namespace Vellicor.Game.Tests;

/// <summary>Tests the list of quests: its buttons, and what a rebirth changes, which closes all quests.</summary>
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

    [Fact]
    public void A_touch_on_a_finished_quest_pays_its_silver_once()
    {
        QuestInfo firstQuest = DataManager.Instance.userData.questData.questList[0];
        firstQuest.Open();
        OpenTab(eMainMenu.Quest);
        Button firstRow = FindRow(0).GetRequiredComponent<Button>();
        firstRow.Click();
        Assert.Equal(0, Silver);

        while (!firstQuest.canGetReward)
            firstQuest.Update();
        play.Step(0.1f);
        KitButton highlight = FindRow(0).GetRequiredComponent<KitButton>();
        Assert.True(highlight.IsChosen);
        firstRow.Click();
        Assert.False(highlight.IsChosen);
        firstRow.Click();
        Assert.Equal(firstQuest.GetRewardWithBonuses(), Silver);
    }

    /// <summary>The first quest costs 22 silver.</summary>
    [Fact]
    public void What_isnt_possible_yet_costs_nothing_and_says_why()
    {
        QuestInfo firstQuest = DataManager.Instance.userData.questData.questList[0];
        OpenTab(eMainMenu.Quest);
        Try(FindRow(1), Captions.OpenQuest, "앞의 퀘스트를 먼저 오픈해주세요.", silver: 1_000_000);
        Try(FindRow(0), Captions.OpenQuest, Messages.NotEnough, silver: 21);
        Try(QuestUI.Instance.Object, Captions.AutomateQuest, "퀘스트를 먼저 오픈해주세요.", silver: 1_000_000);
        Assert.False(firstQuest.isOpen);

        firstQuest.Open();
        QuestUI.Instance.UpdateAll();
        Try(FindRow(0), "최대 레벨업", Messages.NotEnough, silver: 3);
        Assert.Equal(1, firstQuest.level);

        void Try(SceneObject parent, string caption, string refusal, long silver)
        {
            play.GiveAsset(eAssetType.Silver, silver - Silver);
            play.Touch(Captions.FindVisibleButton(parent, caption).Object);
            Assert.True(WaitForMessage(refusal));
            Assert.Equal(silver, Silver);
        }
    }

    /// <summary>The first quest costs 22 silver, its next level 4, and to make it automatic 66.</summary>
    [Fact]
    public void Each_purchase_takes_its_price_once_and_is_shown_at_once()
    {
        MissionProgress.StartMission(eMissionID.SetQuestAuto);
        OpenTab(eMainMenu.PvP);
        OpenTab(eMainMenu.Quest);
        Assert.Equal((true, false), (AssetUI.Instance.FindCounter(eAssetType.Silver) is not null, AssetUI.Instance.FindCounter(eAssetType.PvPTicket) is not null));
        play.GiveAsset(eAssetType.Silver, 22 + 4 + 66 - Silver);

        play.Step(0.5f);
        QuestRow row = FindRow(0).GetRequiredComponent<QuestRow>();
        Assert.Contains(row.FirstButton.GetComponentsInChildren<Badge>(), mark => mark.Object.IsActive);
        play.Touch(row.FirstButton);
        Assert.Equal(4 + 66, Silver);
        play.Touch(row.FirstButton);
        Assert.Equal(66, Silver);
        Assert.Contains("Lv.2", FindRow(0).GetVisibleTexts());
        Assert.False(Toast.Instance.Object.GetComponentsInChildren<Label>().First().Object.IsActive);

        play.Touch(Captions.FindVisibleButton(FindOffer(), Captions.AutomateQuest).Object);
        Assert.Equal((0, true), (Silver, DataManager.Instance.userData.questData.questList[0].isAuto));
        Assert.True(DataManager.Instance.userData.missionData.GetCurrentMission()!.completed);
        Assert.Contains("얼음 자르기", FindOffer().GetVisibleTexts());    // the second quest
    }

    [Fact]
    public void A_button_that_is_held_buys_levels_until_the_silver_runs_out()
    {
        const int boughtLevels = 5;
        QuestInfo firstQuest = DataManager.Instance.userData.questData.questList[0];
        firstQuest.Open();
        play.GiveAsset(eAssetType.Silver, firstQuest.GetLevelPrice(boughtLevels) - Silver);
        OpenTab(eMainMenu.Quest);
        play.World.PressOn(FindRow(0).GetRequiredComponent<QuestRow>().FirstButton);
        play.Step(5f);
        play.World.Pointer.Release();
        Assert.Equal((1 + boughtLevels, 0), (firstQuest.level, Silver));
    }

    [Fact]
    public void When_all_quests_are_automatic_the_list_takes_the_place_of_the_offer_until_a_rebirth()
    {
        QuestData quests = DataManager.Instance.userData.questData;
        OpenTab(eMainMenu.Quest);
        ListPanel list = QuestUI.Instance.Object.GetComponentsInChildren<ListPanel>().Single();
        Rect offerBox = FindOffer().GetCanvasBounds();
        Rect smallList = list.Scroll.Object.GetCanvasBounds();
        foreach (QuestInfo quest in quests.questList)
        {
            quest.Open();
            quest.SetAuto();
        }
        QuestUI.Instance.UpdateAll();
        Assert.False(FindOffer().IsActive);
        Assert.Equal((offerBox.Y, smallList.Bottom), (list.Scroll.Object.GetCanvasBounds().Y, list.Scroll.Object.GetCanvasBounds().Bottom));

        quests.ResetQuest();
        QuestUI.Instance.ResetQuest();
        Assert.True(FindOffer().IsActive);
        Assert.Equal(smallList, list.Scroll.Object.GetCanvasBounds());
    }

    /// <summary>The first quest costs 22 silver, and then 66 silver or 2 jewels if it shall go on without touches. The second one costs 281 silver.</summary>
    [Fact]
    public void Each_price_is_shown_and_its_button_says_whether_the_player_can_pay_it()
    {
        play.GiveAsset(eAssetType.Silver, 281 - Silver);
        Own(eAssetType.Jewel, 1);
        OpenTab(eMainMenu.Quest);
        Assert.Equal((22, true), GetPrices(FindRow(0)).Single());
        Assert.Equal((281, false), GetPrices(FindRow(1)).Single());    // the first quest must be open

        DataManager.Instance.userData.questData.questList[0].Open();
        QuestUI.Instance.UpdateAll();
        Assert.Equal([(66, true), (2, false)], GetPrices(QuestUI.Instance.Object).Take(2));
        Assert.Equal((281, true), GetPrices(FindRow(1)).Single());
        play.GiveAsset(eAssetType.Silver, -1);
        play.RunBattle(2f);
        Assert.Equal((281, false), GetPrices(FindRow(1)).Single());

        static IEnumerable<(long Price, bool CanPay)> GetPrices(SceneObject parent) => parent.GetComponentsInChildren<PriceButton>()
            .Where(button => button.Object.IsActive)
            .Select(button => (button.Price, button.IsPayable));
    }

    static long Silver => CountOwned(eAssetType.Silver);

    /// <summary>The row that offers to make the next quest automatic.</summary>
    static SceneObject FindOffer() => QuestUI.Instance.Object.FindChild("offer")!;

    static SceneObject FindRow(int index) => QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().ElementAt(index).Object;

    void OpenTab(eMainMenu tab)
    {
        MainMenu.Instance.ShowMenu(tab, reload: false);
        play.Step(0.5f);
    }
}
