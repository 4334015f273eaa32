/*
 * Drives the quest tab through touches and checks the result both in the user data and in the rows
 * on the screen. A test first sets up quests and silver directly in the data, then opens the tab,
 * touches a control and compares. The static properties read the game's singletons anew at each
 * use, so a value from before a touch has to be kept in a local variable. Changes made directly to
 * the data while the tab is open need an update of the list, which the helpers for automation and
 * rebirth take care of.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the list of quests: its buttons, and what a rebirth changes, which closes all quests.</summary>
public sealed class QuestOfferTests : IDisposable
{
    /// <summary>
    /// Captions and messages are compared with the Korean texts of the game, so these constants
    /// must change together with them. This one means "maximum level-up".
    /// </summary>
    const string BuyAllLevels = "최대 레벨업";
    /// <summary>
    /// The refusal when the quest before is still closed: "Please open the previous quest first."
    /// </summary>
    const string OpenPreviousQuestFirst = "앞의 퀘스트를 먼저 오픈해주세요.";
    /// <summary>
    /// The refusal to make a closed quest automatic: "Please open the quest first."
    /// </summary>
    const string OpenQuestFirst = "퀘스트를 먼저 오픈해주세요.";

    /// <summary>
    /// xUnit creates the class anew for each test, so each test gets its own game, and no silver or
    /// open quest is carried over.
    /// </summary>
    readonly ShellPlay play = new();

    static QuestData Quests => DataManager.Instance.userData.questData;

    static QuestInfo FirstQuest => Quests.questList[0];

    static QuestInfo SecondQuest => Quests.questList[1];

    /// <summary>
    /// A new player owns none, which is why tests that never call Own can expect exactly 0 or
    /// exactly one reward.
    /// </summary>
    static long Silver => CountOwned(eAssetType.Silver);

    static ListPanel List => QuestUI.Instance.Object.GetComponentsInChildren<ListPanel>().Single();

    /// <summary>The row above the list, which offers to make the next quest automatic.</summary>
    static SceneObject OfferOfAutomation => QuestUI.Instance.Object.FindChild("offer")!;

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_touch_on_a_finished_quest_pays_its_silver_once()
    {
        FinishFirstQuest();
        OpenQuestTab();
        bool isHighlightedBefore = IsHighlighted(FirstQuest);

        TouchTitle(FirstQuest);
        bool isHighlightedAfterwards = IsHighlighted(FirstQuest);
        // This touch must add nothing. If it paid again, the silver would be twice the reward.
        TouchTitle(FirstQuest);

        Assert.True(isHighlightedBefore);
        Assert.False(isHighlightedAfterwards);
        Assert.Equal(FirstQuest.GetRewardWithBonuses(), Silver);
    }

    [Fact]
    public void A_touch_on_a_quest_that_isnt_finished_pays_nothing()
    {
        // Opened but given no time to run, so there is no silver to collect yet.
        FirstQuest.Open();
        OpenQuestTab();

        TouchTitle(FirstQuest);

        Assert.Equal(0, Silver);
    }

    [Fact]
    public void A_rebirth_takes_silver_that_wasnt_collected_and_the_highlight_of_its_quest()
    {
        FinishFirstQuest();
        OpenQuestTab();
        // Proves that there was a highlight to lose; without this, the test would also pass if
        // rows were never highlighted.
        bool isHighlightedBefore = IsHighlighted(FirstQuest);

        BeReborn();

        Assert.True(isHighlightedBefore);
        Assert.False(IsHighlighted(FirstQuest));
        Assert.False(FirstQuest.canGetReward);
    }

    [Fact]
    public void After_a_rebirth_the_list_is_scrolled_to_its_first_quest()
    {
        OpenQuestTab();
        // Moves away from the start, because at offset 0 the test would pass without any reset.
        List.Scroll.JumpTo(List.Scroll.MaxOffset);
        // The rebirth happens while another tab is open, so the list has to be back at its start
        // when the player returns.
        OpenTab(eMainMenu.Hero);

        BeReborn();
        OpenQuestTab();

        Assert.Equal(0f, List.Scroll.Offset);
    }

    [Fact]
    public void A_quest_can_be_opened_only_after_the_one_before_it()
    {
        // Plenty of silver, so that only the closed first quest can be the reason for the refusal.
        Own(eAssetType.Silver, 1_000_000);
        OpenQuestTab();

        FindRow(SecondQuest).Touch(Captions.OpenQuest);

        Assert.True(WaitForMessage(OpenPreviousQuestFirst));
        Assert.False(SecondQuest.isOpen);
        Assert.Equal(1_000_000, Silver);
    }

    [Fact]
    public void A_quest_that_costs_more_silver_than_the_player_has_stays_closed()
    {
        // One silver short is the closest case that must fail: the first quest costs 22, so the
        // player has 21.
        long tooLittle = FirstQuest.GetOpenPrice() - 1;
        Own(eAssetType.Silver, tooLittle);
        OpenQuestTab();

        FindRow(FirstQuest).Touch(Captions.OpenQuest);

        Assert.True(WaitForMessage(Messages.NotEnough));
        Assert.False(FirstQuest.isOpen);
        Assert.Equal(tooLittle, Silver);
    }

    [Fact]
    public void A_level_that_costs_more_silver_than_the_player_has_isnt_sold()
    {
        // The next level costs 4, so with 3 silver the button for all levels can't buy even one.
        long tooLittle = FirstQuest.GetLevelPrice(1) - 1;
        FirstQuest.Open();
        Own(eAssetType.Silver, tooLittle);
        OpenQuestTab();

        FindRow(FirstQuest).Touch(BuyAllLevels);

        Assert.True(WaitForMessage(Messages.NotEnough));
        Assert.Equal(1, FirstQuest.level);
        Assert.Equal(tooLittle, Silver);
    }

    [Fact]
    public void Only_an_open_quest_can_be_made_automatic()
    {
        Own(eAssetType.Silver, 1_000_000);
        OpenQuestTab();

        // The offer is for the first quest, which is still closed, so the touch must be refused
        // although there is enough silver.
        Touch(FindAutomationButton(eAssetType.Silver));

        Assert.True(WaitForMessage(OpenQuestFirst));
        Assert.False(FirstQuest.isAuto);
        Assert.Equal(1_000_000, Silver);
    }

    [Fact]
    public void The_player_opens_a_quest_and_buys_its_next_level_for_the_shown_silver()
    {
        long priceOfQuest = FirstQuest.GetOpenPrice();
        long priceOfLevel = FirstQuest.GetLevelPrice(1);
        // Exactly enough for both purchases: 22 + 4 = 26 silver, of which 4 are left after the
        // opening and 0 after the level.
        Own(eAssetType.Silver, priceOfQuest + priceOfLevel);
        OpenQuestTab();

        FindRow(FirstQuest).Touch(Captions.OpenQuest);
        long silverAfterOpening = Silver;
        // The first button of a row opens a closed quest and sells levels of an open one, so the
        // same button now does something else.
        Touch(FindRow(FirstQuest).FirstButton);

        Assert.Equal(priceOfLevel, silverAfterOpening);
        Assert.Equal(0, Silver);
        Assert.Contains("Lv.2", FindRow(FirstQuest).Object.GetVisibleTexts());
        Assert.False(WaitForMessage(Messages.NotEnough));
    }

    [Fact]
    public void When_a_quest_has_been_made_automatic_the_next_one_is_offered()
    {
        FirstQuest.Open();
        // Three times the opening price, 66 silver, so nothing may be left after the touch.
        Own(eAssetType.Silver, FirstQuest.GetAutomationPriceInSilver());
        OpenQuestTab();

        Touch(FindAutomationButton(eAssetType.Silver));

        Assert.True(FirstQuest.isAuto);
        Assert.Equal(0, Silver);
        Assert.Contains(SecondQuest.title, OfferOfAutomation.GetVisibleTexts());
    }

    [Fact]
    public void To_make_a_quest_automatic_completes_the_mission_that_asks_for_it()
    {
        // Has to come before the touch, so that the mission is the current one when the quest
        // becomes automatic.
        MissionProgress.StartMission(eMissionID.SetQuestAuto);
        FirstQuest.Open();
        Own(eAssetType.Silver, FirstQuest.GetAutomationPriceInSilver());
        OpenQuestTab();

        Touch(FindAutomationButton(eAssetType.Silver));

        Assert.True(DataManager.Instance.userData.missionData.GetCurrentMission()!.completed);
    }

    [Fact]
    public void A_level_button_that_is_held_buys_levels_until_the_silver_runs_out()
    {
        FirstQuest.Open();
        // The price of five levels together, not of the fifth alone.
        Own(eAssetType.Silver, FirstQuest.GetLevelPrice(5));
        OpenQuestTab();

        // Keeps the pointer down while time passes. A normal touch would release it at once and
        // buy a single level.
        play.World.PressOn(FindRow(FirstQuest).FirstButton);
        Wait(seconds: 5f);
        play.World.Pointer.Release();

        // An open quest starts at level 1, and the five paid levels come on top.
        Assert.Equal(1 + 5, FirstQuest.level);
        Assert.Equal(0, Silver);
    }

    [Fact]
    public void When_all_quests_are_automatic_the_list_takes_the_place_of_the_offer_until_a_rebirth()
    {
        OpenQuestTab();
        // Both areas are measured before anything changes, to compare them with the layout without
        // the offer and after the rebirth.
        Rect offer = OfferOfAutomation.GetCanvasBounds();
        Rect smallList = List.Scroll.Object.GetCanvasBounds();

        MakeAllQuestsAutomatic();
        bool isOfferShown = OfferOfAutomation.IsActive;
        Rect largeList = List.Scroll.Object.GetCanvasBounds();
        BeReborn();

        Assert.False(isOfferShown);
        // The list grows upwards only: its top moves to where the offer began, and its bottom
        // stays.
        Assert.Equal(offer.Y, largeList.Y);
        Assert.Equal(smallList.Bottom, largeList.Bottom);
        Assert.True(OfferOfAutomation.IsActive);
        Assert.Equal(smallList, List.Scroll.Object.GetCanvasBounds());
    }

    [Theory]
    //          missing silver  can be paid
    [InlineData(0,              true)]
    [InlineData(1,              false)]
    public void A_price_is_lit_only_while_the_player_has_the_silver(int missingSilver, bool canPay)
    {
        Own(eAssetType.Silver, FirstQuest.GetOpenPrice());
        OpenQuestTab();

        // Own sets the amount and doesn't add to it: with 1 missing, the player goes from 22
        // silver to 21.
        Own(eAssetType.Silver, FirstQuest.GetOpenPrice() - missingSilver);
        // The silver has changed while the tab is open, so the game must go on for a moment before
        // the price is checked.
        play.RunBattle(seconds: 2f);

        Assert.Equal(canPay, FindPrice(FirstQuest).IsPayable);
        Assert.Equal(FirstQuest.GetOpenPrice(), FindPrice(FirstQuest).Price);
    }

    [Theory]
    //          missing silver  has red dot
    [InlineData(0,              true)]
    [InlineData(1,              false)]
    public void A_red_dot_marks_the_button_of_a_quest_that_can_be_opened(int missingSilver, bool hasRedDot)
    {
        // Here the silver is set before the tab opens, so the dot must be right from the start.
        Own(eAssetType.Silver, FirstQuest.GetOpenPrice() - missingSilver);

        OpenQuestTab();

        Assert.Equal(hasRedDot, FindRow(FirstQuest).FirstButton.ShowsMark());
    }

    [Fact]
    public void The_price_of_the_second_quest_is_lit_only_when_the_first_is_open()
    {
        Own(eAssetType.Silver, 1_000_000);
        OpenQuestTab();
        // Read while the first quest is closed: the price must be unlit in spite of a million
        // silver.
        bool canPayBefore = FindPrice(SecondQuest).IsPayable;

        FindRow(FirstQuest).Touch(Captions.OpenQuest);

        Assert.False(canPayBefore);
        Assert.True(FindPrice(SecondQuest).IsPayable);
    }

    [Fact]
    public void An_open_quest_can_be_made_automatic_for_silver_or_for_jewels()
    {
        FirstQuest.Open();
        Own(eAssetType.Silver, FirstQuest.GetAutomationPriceInSilver());
        // Automation of the first quest costs 2 jewels, so the player has 1, while the silver is
        // exactly enough.
        Own(eAssetType.Jewel, FirstQuest.GetAutomationPriceInJewels() - 1);

        OpenQuestTab();

        PriceButton forSilver = FindAutomationButton(eAssetType.Silver);
        PriceButton forJewels = FindAutomationButton(eAssetType.Jewel);
        Assert.Equal(FirstQuest.GetAutomationPriceInSilver(), forSilver.Price);
        Assert.Equal(FirstQuest.GetAutomationPriceInJewels(), forJewels.Price);
        Assert.True(forSilver.IsPayable);
        Assert.False(forJewels.IsPayable);    // One jewel is missing.
    }

    [Fact]
    public void The_silver_of_the_player_is_shown_above_the_quests_in_place_of_the_tickets_for_matches()
    {
        // Goes to the tab for matches first, so that the quest tab has to replace the counter for
        // tickets.
        OpenTab(eMainMenu.PvP);

        OpenQuestTab();

        Assert.NotNull(AssetUI.Instance.FindCounter(eAssetType.Silver));
        Assert.Null(AssetUI.Instance.FindCounter(eAssetType.PvPTicket));
    }

    /// <summary>
    /// Waits half a second longer than OpenTab alone, so that the tab has settled before a test
    /// reads or touches its rows.
    /// </summary>
    static void OpenQuestTab()
    {
        OpenTab(eMainMenu.Quest);
        Wait(seconds: 0.5f);
    }

    /// <summary>Opens the first quest, and lets it run until its silver waits for the player.</summary>
    static void FinishFirstQuest()
    {
        FirstQuest.Open();
        // Updates the quest directly instead of letting the game run, and stops at the first
        // moment when the silver can be collected.
        while (!FirstQuest.canGetReward)
            FirstQuest.Update();
    }

    static void MakeAllQuestsAutomatic()
    {
        foreach (QuestInfo quest in Quests.questList)
        {
            quest.Open();
            quest.SetAuto();
        }
        // The quests were changed without a touch, so the rows and the offer must be told to show
        // the new state.
        QuestUI.Instance.UpdateAll();
    }

    /// <summary>Does what a rebirth does with the quests.</summary>
    static void BeReborn()
    {
        // The data comes first, because the list then shows what it finds there.
        Quests.ResetQuest();
        QuestUI.Instance.ResetQuest();
    }

    /// <summary>
    /// Compares the quest object itself. Single makes the test fail if a quest has no row or more
    /// than one.
    /// </summary>
    static QuestRow FindRow(QuestInfo quest) => QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().Single(row => row.GetQuest() == quest);

    /// <summary>Touches a quest beside its buttons.</summary>
    static void TouchTitle(QuestInfo quest) => Touch(FindRow(quest).Object.GetComponentsInChildren<Label>().Single(label => label.Text == quest.title));

    /// <summary>The price of the first button in a quest's row.</summary>
    static PriceButton FindPrice(QuestInfo quest) => FindRow(quest).FirstButton.GetRequiredComponent<PriceButton>();

    /// <summary>
    /// The offer has one button for each currency, so the currency is enough to tell them apart.
    /// </summary>
    static PriceButton FindAutomationButton(eAssetType currency) =>
        OfferOfAutomation.GetComponentsInChildren<PriceButton>().Single(button => button.Asset == currency);

    /// <summary>Whether the row is highlighted, because silver waits to be collected.</summary>
    static bool IsHighlighted(QuestInfo quest) => FindRow(quest).Object.GetRequiredComponent<KitButton>().IsChosen;
}
