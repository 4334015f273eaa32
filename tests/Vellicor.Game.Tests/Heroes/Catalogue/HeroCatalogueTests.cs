using static Vellicor.Game.Tests.HeroTexts;

namespace Vellicor.Game.Tests;

/// <summary>The catalogue, which sells heroes, and the screen that compares all of them.</summary>
public sealed class HeroCatalogueTests : IDisposable
{
    const string CatalogueHasFreeHeroes = "영웅 도감에 무료로 얻을 수 있는 영웅이 있습니다.";

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static List<Hero> AllHeroes => Player.heroData.GetHeroList();
    static SceneObject Comparison => HeroUI.Instance.Object.GetComponentsInChildren<HeroComparison>().Single().Object;
    static IEnumerable<CatalogueHeroCard> Cards => Window.GetComponentsInChildren<CatalogueHeroCard>();
    static ScrollPanel List => Cards.First().Object.GetComponentInParents<ScrollPanel>()!;

    /// <summary>The buttons that list only the heroes of a job. The first one lists all heroes.</summary>
    static KitButton[] JobButtons => [.. Window.GetComponentsInChildren<HeroJobButton>().Select(button => button.Object.GetRequiredComponent<KitButton>())];

    /// <summary>The heroes in the list of the open catalogue.</summary>
    static HashSet<Hero> ListedHeroes => [.. Cards.Where(card => card.Object.IsActive).Select(card => card.hero)];

    public void Dispose() => play.Dispose();

    [Fact]
    public void In_the_hero_catalogue_each_job_has_a_button_that_lists_only_its_heroes()
    {
        OpenCatalogue();

        Assert.All(AllHeroes.GroupBy(hero => hero.GetJob()), heroesOfJob =>
        {
            string button = Util.GetJobIcon(heroesOfJob.Key);
            Touch(button);
            Assert.Equal(heroesOfJob.ToHashSet(), ListedHeroes);
            Assert.True(Window.FindButton(button).IsChosen);
        });
    }

    [Fact]
    public void The_first_button_of_the_hero_catalogue_lists_all_heroes_again_from_the_beginning()
    {
        OpenCatalogue();
        Touch(JobButtons[1]);

        Touch(JobButtons[0]);
        HashSet<Hero> listedHeroes = ListedHeroes;
        List.JumpTo(List.MaxOffset);
        Touch(JobButtons[0]);

        Assert.Equal(AllHeroes.ToHashSet(), listedHeroes);
        Assert.Equal(0f, List.Offset);
        Assert.Equal([JobButtons[0]], JobButtons.Where(button => button.IsChosen));
    }

    [Fact]
    public void The_hero_catalogue_begins_with_the_party()
    {
        List<Hero> party = Player.heroData.GetAllocatedHeroList(Formation.InUse);

        OpenCatalogue();

        Assert.Equal(party, Cards.Take(party.Count).Select(card => card.hero));
    }

    [Fact]
    public void The_hero_catalogue_scrolls_to_the_hero_for_whom_it_was_opened()
    {
        Hero hero = AllHeroes[AllHeroes.Count / 2];

        OpenCatalogue(hero);

        Assert.True(List.Object.GetCanvasBounds().Contains(FindCard(hero).Object.GetCanvasBounds().Centre));
    }

    /// <summary>
    /// A hero's job and the class of his price give each of his base stats a grade from 1 to 5. Grade 5 is worth 15 attack, 50 health, 10 defence and magic defence, and 1 % of a
    /// rate. The first level adds a fifth to the amounts.
    /// </summary>
    [Theory]
    //          job               class  attack  health  defence  magic defence  haste   cooldown  toughness  critical
    [InlineData(eUnitJob.Knight,  1,     "11",   "36",   "10",    "2",           "0.2%", "0.2%",   "0.2%",    "1.0%")]
    [InlineData(eUnitJob.Mage,    2,     "18",   "24",   "5",     "10",          "0.2%", "1.0%",   "0.2%",    "0.4%")]
    public void The_catalogue_names_the_base_stats_of_a_hero(eUnitJob job, int priceClass, params string[] stats)
    {
        OpenCatalogue(FindHero(job, priceClass));

        SceneObject graph = Window.GetComponentsInChildren<StatGraph>().Single().Object;
        IEnumerable<string> shownStats = graph.GetVisibleTexts().Where(text => char.IsAsciiDigit(text[0]));
        Assert.Equal(stats, shownStats);
    }

    /// <summary>The polygon has a corner for each stat. Its distance from the middle is the grade, 1 to 5.</summary>
    [Theory]
    //          job              class  magic defence  cooldown  critical  toughness  haste  defence  attack  health
    [InlineData(eUnitJob.Knight, 1,     1,             1,        5,        1,         1,     4,       3,      3)]
    [InlineData(eUnitJob.Mage,   2,     4,             5,        2,        1,         1,     2,       5,      2)]
    public void The_polygon_of_the_hero_catalogue_shows_the_strengths_of_a_hero(eUnitJob job, int priceClass, params int[] grades)
    {
        const float distancePerGrade = 16f;

        OpenCatalogue(FindHero(job, priceClass));

        StatPolygon polygon = Window.GetComponentsInChildren<StatPolygon>().Single();
        IEnumerable<int> shownGrades = polygon.Corners.Select(corner => (int)MathF.Round(corner.Length() / distancePerGrade));
        Assert.Equal(grades, shownGrades);
    }

    /// <summary>Heroes wear the armour of their job, and all lighter kinds.</summary>
    [Theory]
    //          job              weapon           kinds of armour
    [InlineData(eUnitJob.Knight, "ability_sword", 4)]
    [InlineData(eUnitJob.Mage,   "ability_staff", 1)]
    public void The_catalogue_shows_with_what_a_hero_fights_and_which_armour_he_can_wear(eUnitJob job, string weapon, int kindsOfArmour)
    {
        OpenCatalogue(AllHeroes.First(hero => hero.GetJob() == job));

        IEnumerable<Sprite> armour = Window.GetComponentsInChildren<Sprite>()
            .Where(icon => icon.Object.IsActive && icon.SpriteName.StartsWith("icon_item_armor", StringComparison.Ordinal));
        Assert.Equal(kindsOfArmour, armour.Count());
        Assert.True(Window.GetComponentsInChildren<StatGraph>().Single().Object.ShowsSprite(weapon));
    }

    [Fact]
    public void A_hero_who_costs_jewels_is_bought_after_a_question()
    {
        Hero hero = FindHeroWithPrice();
        Own(eAssetType.Jewel, hero.GetPurchasePrice());
        OpenCatalogue(hero);

        Touch(Captions.Buy);
        bool isBoughtWithoutAnswer = hero.purchased;
        Touch(Captions.Buy);    // in the question
        CelebrationScreen.Instance.EndCelebration();

        Assert.False(isBoughtWithoutAnswer);
        Assert.True(hero.purchased);
        Assert.Equal(0, CountOwned(eAssetType.Jewel));
        Assert.True(FindCard(hero).Object.ShowsSprite("check"));
        Assert.DoesNotContain(Locale.Text(Captions.Buy), Window.GetVisibleTexts());
    }

    [Fact]
    public void If_a_single_jewel_is_missing_a_hero_isnt_sold()
    {
        Hero hero = FindHeroWithPrice();
        Own(eAssetType.Jewel, hero.GetPurchasePrice() - 1);
        OpenCatalogue(hero);

        bool looksPayable = Window.FindButton(Captions.Buy).IsEnabled;
        Touch(Captions.Buy);

        Assert.False(looksPayable);
        Assert.False(hero.purchased);
        Assert.Equal(hero.GetPurchasePrice() - 1, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void A_hero_who_has_been_deleted_has_no_check_mark_when_the_catalogue_opens_again()
    {
        Hero hero = Own(FindHeroWithPrice().unitID);
        OpenCatalogue();
        bool hadCheckMark = FindCard(hero).Object.ShowsSprite("check");
        CloseWindows();

        hero.purchased = false;
        OpenCatalogue();

        Assert.True(hadCheckMark);
        Assert.False(FindCard(hero).Object.ShowsSprite("check"));
    }

    [Fact]
    public void The_list_of_the_catalogue_has_a_gift_at_each_hero_who_costs_nothing_until_the_player_owns_him()
    {
        OpenCatalogue();
        CatalogueHeroCard firstFreeHero = Cards.First(card => HeroCatalogue.IsFree(card.hero));
        Assert.All(Cards, card => Assert.Equal(!card.hero.purchased && card.hero.GetPurchasePrice() == 0, card.Object.ShowsSprite("gift")));

        Touch(firstFreeHero.Object);
        Touch(Captions.Free);
        CelebrationScreen.Instance.EndCelebration();

        Assert.True(firstFreeHero.hero.purchased);
        Assert.False(firstFreeHero.Object.ShowsSprite("gift"));
    }

    [Fact]
    public void Whoever_has_nobody_left_for_the_islands_hears_that_the_catalogue_has_free_heroes()
    {
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)eTeamType.Island);

        HeroUI.Instance.Object.Touch(Captions.PlaceAutomatically);

        Assert.EndsWith(Locale.Text(CatalogueHasFreeHeroes), ShownMessage, StringComparison.Ordinal);
    }

    /// <summary>The mission asks for a hero who costs nothing.</summary>
    [Fact]
    public void After_a_declined_purchase_the_arrow_points_at_the_free_hero_again()
    {
        MissionProgress.StartMission(eMissionID.HeroPurchase);
        Own(eAssetType.Jewel, 10_000);
        OpenCatalogue(FindHeroWithPrice());
        Wait(seconds: 1f);    // The arrow appears.

        Touch(Captions.Buy);
        Wait(seconds: 1f);
        Touch(Captions.Cancel);
        Wait(seconds: 1f);

        SceneObject freeHero = Cards.First(card => HeroCatalogue.IsFree(card.hero)).Object;
        Assert.True(SelectArrow.Instance.IsPointingAt(freeHero));
    }

    [Fact]
    public void The_comparison_of_all_heroes_leads_to_the_page_of_an_own_one()
    {
        Hero hero = Own(AllHeroes[0].unitID);
        OpenComparison();

        FindComparedHero(hero).Touch(Captions.Info);

        Assert.True(HeroInfoUI.Instance.IsShown());
        Assert.Contains(GetTitle(hero), HeroInfoUI.Instance.Object.GetVisibleTexts());
    }

    [Theory]
    [InlineData(Captions.Info)]
    [InlineData(BuyCompared)]
    public void The_comparison_of_all_heroes_leads_to_the_catalogue_for_one_whom_the_player_doesnt_own(string button)
    {
        Hero hero = AllHeroes[0];
        hero.purchased = false;
        OpenComparison();

        FindComparedHero(hero).Touch(button);

        Assert.Equal(eWindowType.HeroCatalogue, ShownWindow);
        Assert.Contains(GetTitle(hero), Window.GetVisibleTexts());
    }

    [Fact]
    public void During_a_season_on_the_islands_the_page_of_its_heroes_stays_closed_and_the_player_may_leave_the_season()
    {
        Hero islander = Own(AllHeroes[0].unitID);
        islander.islandPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = true;
        OpenComparison();

        FindComparedHero(islander).Touch(Captions.Info);

        Assert.False(HeroInfoUI.Instance.IsShown());
        Assert.StartsWith(Locale.Text(IslandTeamIsFixedDuringSeason), ShownMessage);
        Assert.Equal(eWindowType.NeedIslandParticipantTicket, ShownWindow);    // offers to leave the season for a ticket
    }

    [Fact]
    public void When_the_comparison_of_all_heroes_is_closed_the_list_of_the_party_comes_back()
    {
        OpenComparison();

        Comparison.Touch("close");

        Assert.True(HeroUI.Instance.IsListShown());
    }

    /// <param name="hero">The hero whom the catalogue shall show; null for the first one.</param>
    static void OpenCatalogue(Hero? hero = null)
    {
        if (hero is null)
            OpenWindow(eWindowType.HeroCatalogue);
        else
            OpenWindow(eWindowType.HeroCatalogue, hero);
        Wait(seconds: 0.5f);
    }

    static void OpenComparison()
    {
        HeroUI.Instance.ShowMenu(eHeroMenu.Comparison, tabIndex: 0);
        Wait(seconds: 0.1f);
    }

    static Hero FindHeroWithPrice() => AllHeroes.First(hero => hero.GetPurchasePrice() > 0);

    /// <param name="priceClass">1 for heroes who cost nothing, and up to 5 for the most expensive ones.</param>
    static Hero FindHero(eUnitJob job, int priceClass) => AllHeroes.First(hero => hero.GetJob() == job && hero.GetPriceGrade() == priceClass);

    static CatalogueHeroCard FindCard(Hero hero) => Cards.Single(card => card.hero == hero);

    /// <summary>Finds a hero's row in the comparison.</summary>
    static SceneObject FindComparedHero(Hero hero) => Comparison.Find<HeroCard>(GetTitle(hero)).Object.Parent!;

    static string GetTitle(Hero hero) => $"{hero.GetHeroName()} - {hero.GetJobName()}";
}
