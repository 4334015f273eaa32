using System.Globalization;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The catalogue, which sells heroes, and the screen that compares all of them.</summary>
public sealed class HeroCatalogueTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static SceneObject Window => ShellPlay.Windows.GetTopWindow()!;
    static SceneObject Comparison => HeroUI.Instance.Object.GetComponentsInChildren<HeroComparison>().Single().Object;

    public void Dispose() => play.Dispose();

    [Fact]
    public void Each_job_has_a_button_that_lists_only_its_heroes()
    {
        List<Hero> allHeroes = Player.heroData.GetHeroList();
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue);
        play.Step(0.5f);
        CatalogueHeroCard[] cards = [.. Window.GetComponentsInChildren<CatalogueHeroCard>()];
        List<Hero> party = Player.heroData.GetAllocatedHeroList(Formation.InUse);
        Assert.Equal(party, cards.Take(party.Count).Select(card => card.hero));
        KitButton[] jobButtons = [.. Window.GetComponentsInChildren<HeroJobButton>().Select(button => button.Object.GetRequiredComponent<KitButton>())];
        ScrollPanel list = cards[0].Object.GetComponentInParents<ScrollPanel>()!;
        list.JumpTo(list.MaxOffset);
        play.Touch(jobButtons[0].Object);
        Assert.Equal(0f, list.Offset);
        foreach (IGrouping<eUnitJob, Hero> heroesOfJob in allHeroes.GroupBy(hero => hero.GetJob()))
        {
            play.Touch(jobButtons.Single(button => button.Icon?.SpriteName == Util.GetJobIcon(heroesOfJob.Key)).Object);
            Assert.Equal(heroesOfJob.ToHashSet(), GetShownHeroes());
            KitButton chosenButton = Assert.Single(jobButtons, button => button.IsChosen);
            Assert.Equal(Util.GetJobIcon(heroesOfJob.Key), chosenButton.Icon!.SpriteName);
        }
        play.Touch(jobButtons[0].Object);
        Assert.Equal(allHeroes.ToHashSet(), GetShownHeroes());

        HashSet<Hero> GetShownHeroes() => [.. cards.Where(card => card.Object.IsActive).Select(card => card.hero)];
    }

    /// <param name="stats">
    /// Attack, stamina, defence, magic defence, haste, cooldown, toughness and the critical rate. The job and the price give each of them a grade from 1 to 5.
    /// The best grades are worth 15, 50, 10 and 10, and 1 % for rates, and the first level adds a fifth to the amounts.
    /// </param>
    /// <param name="corners">The grades of magic defence, cooldown, critical, toughness, haste, defence, attack and stamina.</param>
    /// <param name="wearableArmor">Heroes wear the armour of their job, and all lighter kinds.</param>
    [Theory]
    [InlineData(eUnitJob.Knight, 1, "11 36 10 2 0.2% 0.2% 0.2% 1.0%", "1 1 5 1 1 4 3 3", "ability_sword", 4)]
    [InlineData(eUnitJob.Mage, 2, "18 24 5 10 0.2% 1.0% 0.2% 0.4%", "4 5 2 1 1 2 5 2", "ability_staff", 1)]
    public void The_catalogue_shows_base_stats_and_wearable_armour(eUnitJob job, int priceGrade, string stats, string corners, string weapon, int wearableArmor)
    {
        Hero hero = Player.heroData.GetHeroList().First(hero => hero.GetJob() == job && hero.GetPriceGrade() == priceGrade);
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, hero);
        play.Step(0.5f);
        SceneObject graph = Window.GetComponentsInChildren<StatGraph>().Single().Object;
        IEnumerable<string> texts = graph.GetComponentsInChildren<Label>().Select(label => label.Text);
        Assert.Equal(stats, string.Join(' ', texts.Where(text => char.IsAsciiDigit(text[0]))));
        const float distancePerGrade = 16f;    // in the polygon, from its middle
        IEnumerable<float> shownGrades = graph.GetComponentsInChildren<StatPolygon>().Single().Corners.Select(corner => corner.Length() / distancePerGrade);
        Assert.Equal(corners, string.Join(' ', shownGrades.Select(grade => grade.ToString("0.#", CultureInfo.InvariantCulture))));
        Assert.Equal(2, graph.GetComponentsInChildren<Sprite>().Count(icon => icon.SpriteName == weapon));
        Assert.Equal(wearableArmor, Window.GetComponentsInChildren<Sprite>()
            .Count(icon => icon.Object.IsActive && icon.SpriteName.StartsWith("icon_item_armor", StringComparison.Ordinal)));
    }

    [Fact]
    public void The_list_scrolls_to_a_hero_for_whom_the_catalogue_was_opened()
    {
        List<Hero> heroes = Player.heroData.GetAllHeroList();
        Hero hero = heroes[heroes.Count / 2];
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, hero);
        play.Step(0.5f);
        SceneObject card = Window.GetComponentsInChildren<CatalogueHeroCard>().Single(card => card.hero == hero).Object;
        Rect visibleArea = card.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds();
        Assert.InRange(card.GetCanvasBounds().Centre.Y, visibleArea.Y, visibleArea.Bottom);
    }

    [Theory]
    [InlineData(499, false, 499)]
    [InlineData(500, true, 0)]
    public void A_hero_with_a_price_is_bought_after_a_question(long jewels, bool isBought, long remainingJewels)
    {
        Hero hero = Player.heroData.GetHeroList().First(hero => hero.GetPriceGrade() == 2);
        Own(eAssetType.Jewel, jewels);
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, hero);
        play.Step(0.5f);
        PriceButton purchaseButton = Window.GetComponentsInChildren<PriceButton>().Single();
        Assert.Equal((500, isBought), (purchaseButton.Price, purchaseButton.IsPayable));
        purchaseButton.KitButton.Button.Click();
        Assert.False(hero.purchased);
        CatalogueHeroCard card = play.World.Root.GetComponentsInChildren<CatalogueHeroCard>().Single(card => card.hero == hero);

        if (isBought)
            Captions.FindVisibleButton(Window, Captions.Buy).Button.Click();
        Assert.Equal((isBought, !isBought), (hero.purchased, purchaseButton.Object.ActiveSelf));
        Assert.Equal(remainingJewels, CountOwned(eAssetType.Jewel));
        Assert.Equal(isBought, HasCheckMark(card));

        CloseWindows();
        hero.purchased = false;    // The player has deleted him.
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue);
        Assert.DoesNotContain(Window.GetComponentsInChildren<CatalogueHeroCard>(), card => card.hero == hero && HasCheckMark(card));

        static bool HasCheckMark(CatalogueHeroCard card) =>
            card.Object.GetComponentsInChildren<Sprite>().Any(icon => icon.Object.ActiveSelf && icon.SpriteName == "check");
    }

    /// <summary>The mission asks for a hero who costs nothing.</summary>
    [Fact]
    public void After_a_declined_purchase_the_arrow_points_at_the_free_hero_again()
    {
        MissionProgress.StartMission(eMissionID.HeroPurchase);
        play.GiveAsset(eAssetType.Jewel, 10_000);
        ShellPlay.Windows.Show(play, Kind.HeroCatalogue, Player.heroData.GetHeroList().First(hero => hero.GetPriceGrade() == 2));
        play.Step(1f);
        Captions.FindVisibleButton(Window, Captions.Buy).Button.Click();
        play.Step(1f);
        Assert.Equal(Kind.NeedAssetQuestion, ShownWindow);
        ShellPlay.Windows.OnClick_Cancel();
        play.Step(1f);
        SceneObject freeHero = Window.GetComponentsInChildren<CatalogueHeroCard>().First(card => HeroCatalogue.IsFree(card.hero)).Object;
        Assert.True(SelectArrow.Instance.IsPointingAt(freeHero));
    }

    [Theory]
    [InlineData("정보", true, Kind.None)]
    [InlineData("정보", false, Kind.HeroCatalogue)]
    [InlineData("구매", false, Kind.HeroCatalogue)]
    public void The_comparison_leads_to_the_pages_of_owned_heroes_and_sells_the_others(string button, bool isOwned, eWindowType expectedWindow)
    {
        Hero hero = Player.heroData.GetHeroList()[0];
        hero.purchased = isOwned;
        HeroUI.Instance.ShowMenu(eHeroMenu.Comparison, tabIndex: 0);
        play.Step(0.1f);
        play.Touch(Captions.FindVisibleButton(Comparison, button).Object);
        Assert.Equal(expectedWindow, ShownWindow);
        Assert.Equal(isOwned, HeroInfoUI.Instance.IsShown());
        SceneObject screen = isOwned ? HeroInfoUI.Instance.Object : Window;
        Assert.Contains($"{hero.GetHeroName()} - {hero.GetJobName()}", screen.GetVisibleTexts());
    }

    [Fact]
    public void During_a_season_on_the_islands_the_page_of_its_heroes_stays_closed()
    {
        Hero hero = Player.heroData.GetHeroList()[0];
        hero.purchased = true;
        hero.islandPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = true;
        HeroUI.Instance.ShowMenu(eHeroMenu.Comparison, tabIndex: 0);
        play.Step(0.1f);
        play.Touch(Captions.FindVisibleButton(Comparison, Captions.Info).Object);
        Assert.False(HeroInfoUI.Instance.IsShown());
        Assert.Equal(Kind.NeedIslandParticipantTicket, ShownWindow);
        Assert.StartsWith(Locale.Text("현재 자원섬 시즌에 참가 중이므로 변경할 수 없습니다.\r\n변경하려면 자원섬 시즌 참가를 취소하세요."), ShownMessage);

        CloseWindows();
        play.Touch(Captions.FindIconButton(Comparison, "close").Object);
        Assert.True(HeroUI.Instance.IsListShown());
    }
}
