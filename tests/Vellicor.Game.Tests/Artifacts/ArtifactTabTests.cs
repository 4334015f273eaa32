using static Vellicor.Game.eArtifactType;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>Artifacts, from the shop to a raised level, by touches.</summary>
public sealed class ArtifactTabTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;
    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;
    static int Eggs => InventoryManager.Instance.GetItemCount(StrangeEgg);
    static ArtifactItem[] Places => [.. ArtifactUI.Instance.Object.GetComponentsInChildren<ArtifactItem>()];

    public void Dispose() => play.Dispose();

    static UserArtifactInfo Buy(eArtifactType type, bool isPlaced = false)
    {
        UserArtifactInfo artifact = Artifacts.GetUnPurchasedArtifactList().Single(artifact => artifact.artifactType == type);
        artifact.DoPurchase();
        artifact.SetAllocated(isPlaced);
        return artifact;
    }

    static void AddEggs(int count)
    {
        ItemInfo egg = ItemData.Instance.GetItem(StrangeEgg, eItemQuality.B)!;
        egg.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(egg));
    }

    static void Click<T>(SceneObject below) where T : Component => below.GetComponentsInChildren<T>().First().Object.GetComponentsInChildren<KitButton>().Last().Button.Click();

    /// <summary>The scroll costs ten eggs, and the same for its second level.</summary>
    [Theory]
    [InlineData(9, false, 1, 9)]
    [InlineData(19, true, 1, 9)]
    [InlineData(20, true, 2, 0)]
    public void An_artifact_is_bought_placed_and_raised(int eggs, bool works, int level, int left)
    {
        AddEggs(eggs);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
        Click<ListRow>(Window);
        ShellPlay.Windows.CloseAll();
        ShellPlay.Windows.Show<ArtifactItem?>(ArtifactUI.Instance, Kind.MyArtifactList, null);
        if (works)
            Click<ListRow>(Window);
        play.Step(1f);
        if (works)
            Places[0].Object.GetComponentsInChildren<KitButton>().First(button => button.Caption is not null).Button.Click();
        Assert.Equal((works, left), (Artifacts.GetAbilityValue(eArtifactAbilityType.HPRecoveryWhenStageClear) > 0f, Eggs));
        Assert.Equal(works ? level : 0, Artifacts.GetAllocatedArtifactList().Sum(artifact => artifact.level));
    }

    /// <summary>Its levels cost 10, 20, 40 and then 50 eggs. The end opens no window.</summary>
    [Fact]
    public void A_held_button_raises_an_artifact_as_far_as_the_material_goes()
    {
        AddEggs(100);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        UserArtifactInfo scroll = Buy(AncientScroll, isPlaced: true);
        ArtifactUI.Instance.UpdateItem();
        play.Step(0.5f);
        play.World.Pointer.Press(Places[0].Object.GetComponentsInChildren<KitButton>()
            .First(button => button.Caption is not null).Object.GetCanvasBounds().Centre);
        play.Step(5f);
        play.World.Pointer.Release();
        play.Step(0.1f);
        Assert.Equal((4, 30, false), (scroll.level, Eggs, ShellPlay.Windows.IsActiveMessageBox()));
    }

    /// <summary>The book allows heroes a hundred levels more, and each was paid for.</summary>
    [Theory]
    [InlineData(false, "취소", 1100)]
    [InlineData(false, "확인", 1000)]
    [InlineData(true, "취소", 1100)]
    [InlineData(true, "확인", 1000)]
    public void Levels_that_go_with_the_heros_book_are_named_first(bool isReplaced, string answer, int level)
    {
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        UserArtifactInfo book = Buy(HerosBook, isPlaced: true);
        Buy(AncientScroll);
        ArtifactUI.Instance.UpdateItem();
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0];
        hero.SetLevel(1100);
        play.Step(0.5f);

        if (isReplaced)
        {
            ArtifactUI.Instance.ShowArtifactChoice(Places[0]);
            Click<ListRow>(Window);
        }
        else
            Places[0].Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
        play.Step(0.5f);
        Assert.Equal(1100, hero.level);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(Phrase.ShortLevel(1100), StringComparison.Ordinal));
        Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(answer)).Button.Click();
        play.Step(0.5f);
        Assert.Equal((level, level > 1000), (hero.level, book.allocated));
    }

    /// <summary>They are cut as soon as their formation is used again.</summary>
    [Fact]
    public void Levels_of_heroes_in_another_formation_are_named_as_well()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        UserArtifactInfo book = Buy(HerosBook, isPlaced: true);
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetCharacterList().Find(hero => !hero.purchased)!;
        (hero.purchased, hero.stagePosition) = (true, eUnitPosition.A);
        hero.SetLevel(1100);
        ArtifactUI.RemoveFromSlot(book, removed: () => { });
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(Phrase.ShortLevel(1100), StringComparison.Ordinal));
    }

    /// <summary>A newcomer may close the shop and come back.</summary>
    [Fact]
    public void The_shop_shows_what_to_buy_each_time_that_it_is_opened()
    {
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ArtifactPurchase))
            mission.SetDone();
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.StrangeEgg, eItemQuality.B)!, 10);    // the price of the first one
        for (int visit = 0; visit < 2; visit++)
        {
            MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
            ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
            play.Step(1f);
            Assert.Equal((true, Window), (SelectArrow.Instance.IsShow(), SelectArrow.Instance.Object.Parent));
            ShellPlay.Windows.CloseAll();
        }
    }

    /// <summary>The places are in the order of the kinds only when the game starts.</summary>
    [Fact]
    public void An_artifact_works_in_the_place_for_which_it_was_chosen()
    {
        foreach (eArtifactType type in (ReadOnlySpan<eArtifactType>)[ReviveBook, PiggyBank])
            Buy(type, isPlaced: true);
        UserArtifactInfo watch = Buy(MagicTimer), scroll = Buy(AncientScroll);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        Choose(Places[3], scroll);
        Choose(Places[0], watch);
        Assert.Equal([MagicTimer, PiggyBank, null, AncientScroll], Places.Take(4).Select(place => place.artifact?.artifactType));
        Places[0].Object.GetComponentsInChildren<KitButton>().Last().Button.Click();    // out again
        Choose(place: null, watch);
        Choose(place: null, Artifacts.GetUnAllocatedArtifactList().Single());
        Assert.Equal([MagicTimer, PiggyBank, ReviveBook, AncientScroll], Places.Take(4).Select(place => place.artifact?.artifactType));

        void Choose(ArtifactItem? place, UserArtifactInfo artifact)
        {
            ArtifactUI.Instance.ShowArtifactChoice(place);
            Window.GetComponentsInChildren<ListRow>().ElementAt(Artifacts.GetUnAllocatedArtifactList().IndexOf(artifact)).Object.GetComponentsInChildren<KitButton>().Last().Button.Click();
            play.Step(0.5f);
        }
    }

    /// <summary>Of eight that were saved as placed, six have a place; the two others would have worked unseen.</summary>
    [Fact]
    public void No_artifact_works_without_a_place()
    {
        foreach (UserArtifactInfo artifact in Artifacts.GetUnPurchasedArtifactList().Take(8))
        {
            artifact.DoPurchase();
            artifact.SetAllocated(true);
        }
        ArtifactUI.Instance.Init();
        Assert.Equal((6, 2), (Artifacts.GetAllocatedArtifactList().Count, Artifacts.GetUnAllocatedArtifactList().Count));
    }

    /// <summary>The player touches what is short, buys it in the shop, and comes back.</summary>
    [Fact]
    public void Materials_that_have_come_are_no_longer_short()
    {
        UserArtifactInfo artifact = Buy(AncientScroll, isPlaced: true);
        MainMenu.Instance.ShowMenu(eMainManu.Artifact, reload: false);
        Label amount = ArtifactUI.Instance.Object.GetComponentsInChildren<Label>().First(label => label.Text == $"x{artifact.GetAmountForLevelUp()}");
        Assert.Equal(Theme.ShortageColor, amount.Style.Color);
        AddEggs(artifact.GetAmountForLevelUp());
        play.Step(0.1f);
        Assert.Equal(Color.White, amount.Style.Color);

        artifact.level = 60;
        play.Touch(Places[0].Object.GetComponentsInChildren<ItemCell>().ElementAt(1).Object);
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains("x1,360", StringComparison.Ordinal));
    }
}
