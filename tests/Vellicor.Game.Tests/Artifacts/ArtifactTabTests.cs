using static Vellicor.Game.eArtifactType;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The artifact tab and its windows: buying artifacts, putting them into slots, raising and removing them.</summary>
public sealed class ArtifactTabTests : IDisposable
{
    /// <summary>The highest level of heroes without the hero's book, and one that is possible only with this artifact.</summary>
    const int UsualLimitLevel = 1000, LevelWithBook = 1100;

    readonly ShellPlay play = new();

    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;
    static int EggCount => InventoryManager.Instance.GetItemCount(StrangeEgg);
    static ArtifactSlot[] Slots => [.. ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactSlot>()];
    static KitButton FirstLevelUpButton => Slots[0].Object.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null);

    public void Dispose() => play.Dispose();

    /// <summary>The first artifact of the shop costs ten eggs, and so does its second level.</summary>
    [Theory]
    [InlineData(9, false, 0, 9)]
    [InlineData(19, true, 1, 9)]
    [InlineData(20, true, 2, 0)]
    public void An_artifact_is_bought_put_into_a_slot_and_raised_as_far_as_the_material_suffices(int eggs, bool isBought, int expectedLevel, int remainingEggs)
    {
        AddEggs(eggs);
        OpenTab(eMainMenu.Artifact);
        ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
        ClickFirstRow();
        CloseWindows();
        ShellPlay.Windows.Show<ArtifactSlot?>(ArtifactUI.Instance, Kind.MyArtifactList, null);
        if (isBought)
            ClickFirstRow();
        play.Step(1f);
        if (isBought)
            FirstLevelUpButton.Button.Click();
        Assert.Equal(isBought, Artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear) > 0f);
        Assert.Equal(expectedLevel, Artifacts.GetAllocatedArtifactList().Sum(artifact => artifact.level));
        Assert.Equal(remainingEggs, EggCount);
    }

    [Theory]
    [InlineData(1999, false)]
    [InlineData(2000, true)]
    public void Some_artifacts_such_as_the_swift_boots_are_sold_for_jewels(long jewels, bool isBought)
    {
        UserArtifactInfo boots = Artifacts.GetArtifact(StageJump);
        Own(eAssetType.Jewel, jewels);
        ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
        PriceButton[] buttonsForJewels = [.. Window.GetComponentsInChildren<PriceButton>().Where(button => button.Asset == eAssetType.Jewel)];
        Assert.Equal([2000, 2000, 1000, 2000, 1000], buttonsForJewels.Select(button => button.Price));
        Assert.DoesNotContain(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains("()", StringComparison.Ordinal));
        PriceButton bootsButton = buttonsForJewels[0];
        Rect visibleList = bootsButton.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds();
        bool hasListScrolledToBoots = visibleList.Contains(bootsButton.Object.GetCanvasBounds().Centre);
        Assert.Equal((isBought, isBought), (bootsButton.IsPayable, hasListScrolledToBoots));
        bootsButton.KitButton.Button.Click();
        Assert.Equal(isBought, boots.purchased);
        Assert.Equal(isBought ? 0 : jewels, CountOwned(eAssetType.Jewel));
    }

    /// <summary>The levels cost 10, 20, 40 and then 50 eggs.</summary>
    [Fact]
    public void A_pressed_button_raises_an_artifact_until_the_material_is_short_and_opens_no_window_then()
    {
        AddEggs(100);
        OpenTab(eMainMenu.Artifact);
        UserArtifactInfo scroll = BuyAndPlace(AncientScroll);
        ArtifactUI.Instance.UpdateSlots();
        play.Step(0.5f);
        play.World.PressOn(FirstLevelUpButton.Object);
        play.Step(5f);
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.Equal(4, scroll.level);
        Assert.Equal(30, EggCount);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Theory]
    [InlineData(false, Captions.Cancel, LevelWithBook)]
    [InlineData(false, Captions.OK, UsualLimitLevel)]
    [InlineData(true, Captions.Cancel, LevelWithBook)]
    [InlineData(true, Captions.OK, UsualLimitLevel)]
    public void Before_the_heros_book_is_removed_or_replaced_the_player_agrees_to_lose_levels(bool isReplaced, string answer, int expectedLevel)
    {
        OpenTab(eMainMenu.Artifact);
        UserArtifactInfo book = BuyAndPlace(HerosBook);
        Buy(AncientScroll);
        ArtifactUI.Instance.UpdateSlots();
        Hero hero = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        hero.SetLevel(LevelWithBook);
        play.Step(0.5f);

        if (isReplaced)
        {
            ArtifactUI.Instance.ShowArtifactChoice(Slots[0]);
            ClickFirstRow();
        }
        else
            ClickRemove(Slots[0]);
        play.Step(0.5f);
        Assert.Equal(LevelWithBook, hero.level);
        AssertWindowNames(LevelWithBook);

        Captions.FindButton(Window, answer).Button.Click();
        play.Step(0.5f);
        Assert.Equal(expectedLevel, hero.level);
        Assert.Equal(expectedLevel == LevelWithBook, book.allocated);
    }

    /// <summary>Heroes outside the party lose their levels only when their formation is used again, but the player must know it before.</summary>
    [Fact]
    public void The_question_about_lost_levels_also_counts_heroes_of_other_formations()
    {
        OpenTab(eMainMenu.Artifact);
        UserArtifactInfo book = BuyAndPlace(HerosBook);
        Hero hero = DataManager.Instance.userData.heroData.GetHeroList().Find(hero => !hero.purchased)!;
        hero.purchased = true;
        hero.stagePosition = eUnitPosition.A;
        hero.SetLevel(LevelWithBook);
        ArtifactUI.RemoveFromSlot(book, onRemoved: () => { });
        AssertWindowNames(LevelWithBook);
    }

    [Fact]
    public void During_the_mission_the_arrow_points_at_an_artifact_each_time_that_the_shop_is_opened()
    {
        MissionProgress.FinishMissionsBefore(eMissionID.ArtifactPurchase);
        AddEggs(10);
        for (int visit = 0; visit < 2; visit++)
        {
            OpenTab(eMainMenu.Artifact);
            ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
            play.Step(1f);
            Assert.True(SelectArrow.Instance.IsShown());
            Assert.Same(Window, SelectArrow.Instance.Object.Parent);
            ShellPlay.Windows.CloseWindow();
            play.Step(1f);
            Assert.True(SelectArrow.Instance.IsPointingAt(Captions.FindButton(ArtifactUI.Instance.Object, Captions.ArtifactShop).Object));
        }
    }

    /// <summary>Only when the game starts are the artifacts in the order of their types.</summary>
    [Fact]
    public void An_artifact_gets_the_slot_for_which_the_player_has_chosen_it_and_stays_there()
    {
        BuyAndPlace(ReviveBook);
        BuyAndPlace(PiggyBank);
        UserArtifactInfo timer = Buy(MagicTimer);
        UserArtifactInfo scroll = Buy(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        Choose(Slots[3], scroll);
        Assert.Equal(Locale.Text("유물 아이템을 배치했습니다."), ShownMessage);
        Choose(Slots[0], timer);
        Assert.Equal([MagicTimer, PiggyBank, null, AncientScroll], GetFirstFourArtifacts());

        ClickRemove(Slots[0]);
        Choose(slot: null, timer);
        Choose(slot: null, Artifacts.GetUnAllocatedArtifactList().Single());
        Assert.Equal([MagicTimer, PiggyBank, ReviveBook, AncientScroll], GetFirstFourArtifacts());

        static IEnumerable<eArtifactType?> GetFirstFourArtifacts() => Slots.Take(4).Select(slot => slot.artifact?.artifactType);
    }

    [Fact]
    public void Artifacts_that_a_save_has_placed_without_a_slot_are_removed_because_nobody_would_see_that_they_work()
    {
        const int placedCount = 8, slotCount = 6;

        foreach (UserArtifactInfo artifact in Artifacts.GetUnPurchasedArtifactList().Take(placedCount))
        {
            artifact.MarkAsPurchased();
            artifact.SetAllocated(true);
        }
        ArtifactUI.Instance.Init();
        Assert.Equal(slotCount, Artifacts.GetAllocatedArtifactList().Count);
        Assert.Equal(placedCount - slotCount, Artifacts.GetUnAllocatedArtifactList().Count);
    }

    [Fact]
    public void The_count_of_a_material_is_red_and_the_button_dark_only_while_the_player_has_too_little_of_it()
    {
        UserArtifactInfo artifact = BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        Label count = ArtifactUI.Instance.Object.GetComponentsInChildren<Label>().First(label => label.Text == $"×{artifact.GetMaterialCountForLevel()}");
        Assert.Equal((Theme.ShortageColor, "button secondary"), (count.Style.Color, FirstLevelUpButton.BackgroundName));
        AddEggs(artifact.GetMaterialCountForLevel());
        play.Step(0.1f);
        Assert.Equal((Color.White, "button price"), (count.Style.Color, FirstLevelUpButton.BackgroundName));
    }

    [Fact]
    public void The_tooltip_of_a_material_names_the_needed_count_in_full()
    {
        UserArtifactInfo artifact = BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        play.Step(0.1f);
        artifact.level = 60;
        play.Touch(Slots[0].Object.GetComponentsInChildren<ItemCell>().ElementAt(1).Object);
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains("×1,360", StringComparison.Ordinal));
    }

    /// <summary>An artifact only has an effect in one of the six slots. The Swift Boots cost 2,000 jewels, and are the only artifact that is recommended.</summary>
    [Theory]
    [InlineData(0, false, 1999, false)]
    [InlineData(0, false, 2000, true)]
    [InlineData(6, false, 2000, false)]
    [InlineData(5, true, 0, true)]
    [InlineData(6, true, 0, false)]
    public void A_mark_leads_to_an_artifact_for_an_empty_slot(int filledSlots, bool ownsAnotherArtifact, long jewels, bool hasMark)
    {
        UserArtifactInfo[] artifacts = [.. Artifacts.GetUnPurchasedArtifactList().Take(filledSlots + (ownsAnotherArtifact ? 1 : 0))];
        foreach (UserArtifactInfo artifact in artifacts)
            artifact.MarkAsPurchased();
        foreach (UserArtifactInfo artifact in artifacts.Take(filledSlots))
            artifact.SetAllocated(true);
        Own(eAssetType.Jewel, jewels);
        Assert.Equal(hasMark, ArtifactUI.Instance.HasMark());
    }

    [Fact]
    public void The_swift_boots_are_recommended_for_an_empty_slot_before_all_other_artifacts()
    {
        Buy(AncientScroll);
        UserArtifactInfo boots = Buy(StageJump);
        Assert.Same(boots, ArtifactUI.ArtifactToPlace);
    }

    /// <summary>The player begins with six slots and can have twelve.</summary>
    [Fact]
    public void Six_more_slots_are_sold_each_after_a_question()
    {
        int[] prices = [100, 200, 400, 600, 800, 1000];

        play.GiveAsset(eAssetType.Jewel, prices.Sum() - CountOwned(eAssetType.Jewel));
        OpenTab(eMainMenu.Artifact);
        PriceButton expandButton = ArtifactUI.Instance.Object.GetComponentsInChildren<PriceButton>().First();
        for (int i = 0; i < prices.Length; i++)
        {
            Assert.Equal(6 + i, Slots.Length);
            Assert.Equal(prices[i], expandButton.Price);
            expandButton.KitButton.Button.Click();
            Captions.FindButton(Window, Captions.AddSlots).Button.Click();
            play.Step(0.5f);
        }
        Assert.Equal(12, Slots.Select(slot => slot.Object.Y).Distinct().Count());
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.False(expandButton.Object.IsActive);
    }

    [Fact]
    public void A_slot_shows_its_artifact_with_buttons_or_only_asks_for_one()
    {
        const string invitation = "유물 아이템을 배치해주세요.";

        UserArtifactInfo artifact = BuyAndPlace(AncientScroll);
        OpenTab(eMainMenu.Artifact);
        string[] shownTexts = [.. Slots[0].Object.GetVisibleTexts()];
        Assert.Contains($"{artifact.GetName()} {Phrase.ShortLevel(1)}", shownTexts);
        string effectNowAndAtNextLevel = Phrase.WithoutLineBreaks("3 → 3.1");
        Assert.Contains(Locale.Text("스테이지 클리어 시 체력 {0}% 회복", effectNowAndAtNextLevel), shownTexts);
        Assert.DoesNotContain(Locale.Text(invitation), shownTexts);
        Assert.Equal((true, false), (Slots[0].Object.ShowsSprite(artifact.GetIcon()), Slots[0].Object.ShowsSprite("plus")));

        ClickRemove(Slots[0]);
        Assert.Equal((false, true), (Slots[0].Object.ShowsSprite(artifact.GetIcon()), Slots[0].Object.ShowsSprite("plus")));
        Assert.Equal([Locale.Text(invitation)], Slots[0].Object.GetVisibleTexts());
        Assert.DoesNotContain(Slots[0].Object.GetComponentsInChildren<KitButton>(), button => button.Object.IsActive);
    }

    [Fact]
    public void Without_an_empty_slot_an_artifact_can_only_replace_another_one()
    {
        UserArtifactInfo[] artifacts = [.. Artifacts.GetUnPurchasedArtifactList().Take(7)];
        foreach (UserArtifactInfo artifact in artifacts)
        {
            artifact.MarkAsPurchased();
            artifact.SetAllocated(artifact != artifacts[^1]);
        }
        OpenTab(eMainMenu.Artifact);
        ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
        string emptySlots = Locale.Text("유물은 슬롯에 배치해야 효과가 있습니다. 빈 슬롯: {0}", 0);
        Assert.Contains(emptySlots, Window.GetVisibleTexts());
        CloseWindows();
        Choose(slot: null, artifacts[^1]);
        Assert.False(artifacts[^1].allocated);
        Assert.Equal(Locale.Text("선택한 유물을 배치할 빈 슬롯이 없습니다."), ShownMessage);

        CloseWindows();
        Choose(Slots[2], artifacts[^1]);
        Assert.Same(artifacts[^1], Slots[2].artifact);
        Assert.Equal(6, Artifacts.GetAllocatedArtifactList().Count);
    }

    static UserArtifactInfo Buy(eArtifactType type)
    {
        UserArtifactInfo artifact = Artifacts.GetUnPurchasedArtifactList().Single(artifact => artifact.artifactType == type);
        artifact.MarkAsPurchased();
        return artifact;
    }

    static UserArtifactInfo BuyAndPlace(eArtifactType type)
    {
        UserArtifactInfo artifact = Buy(type);
        artifact.SetAllocated(true);
        return artifact;
    }

    static void AddEggs(int count)
    {
        ItemInfo egg = ItemData.Instance.GetItem(StrangeEgg, eItemQuality.B)!;
        egg.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(egg));
    }

    /// <summary>Clicks the button of the first row in the open window.</summary>
    static void ClickFirstRow() => ClickLastButton(Window.GetComponentsInChildren<ListRow>().First());

    static void ClickRemove(ArtifactSlot slot) => ClickLastButton(slot);

    static void ClickLastButton(Component row) => row.Object.GetComponentsInChildren<KitButton>().Last().Button.Click();

    /// <summary>Opens the list of artifacts for a slot, and chooses one.</summary>
    void Choose(ArtifactSlot? slot, UserArtifactInfo artifact)
    {
        ArtifactUI.Instance.ShowArtifactChoice(slot);
        play.Step(0.6f);    // Before that, a touch at the same position counts as the second one of a double click.
        int index = Artifacts.GetUnAllocatedArtifactList().IndexOf(artifact);
        ListRow row = Window.GetComponentsInChildren<ListRow>().ElementAt(index);
        play.Touch(row.Object.GetComponentsInChildren<KitButton>().Last().Object);
        play.Step(0.5f);
    }

    static void AssertWindowNames(int level) =>
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(Phrase.ShortLevel(level), StringComparison.Ordinal));
}
