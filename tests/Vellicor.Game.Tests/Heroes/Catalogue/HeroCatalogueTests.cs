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
    public void After_a_look_at_one_job_the_first_button_of_the_hero_catalogue_lists_all_heroes_again()
    {
        OpenCatalogue();
        KitButton allHeroes = JobButtons[0], oneJob = JobButtons[1];
        Touch(oneJob);

        Touch(allHeroes);

        Assert.Equal(AllHeroes.ToHashSet(), ListedHeroes);
        Assert.Equal([allHeroes], JobButtons.Where(button => button.IsChosen));
    }

    [Fact]
    public void A_touch_on_the_chosen_button_of_the_hero_catalogue_scrolls_to_the_beginning_of_the_list()
    {
        OpenCatalogue();
        List.JumpTo(List.MaxOffset);

        Touch(JobButtons.Single(button => button.IsChosen));

        Assert.Equal(0f, List.Offset);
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

    /// <summary>The base stats of a new hero follow from his job and from the class of his price.</summary>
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

    /// <summary>The polygon has a corner for each stat. The better the stat, from 1 to 5, the further is its corner from the middle.</summary>
    [Theory]
    //          job              class  magic defence  cooldown  critical  toughness  haste  defence  attack  health
    [InlineData(eUnitJob.Knight, 1,     1,             1,        5,        1,         1,     4,       3,      3)]
    [InlineData(eUnitJob.Mage,   2,     4,             5,        2,        1,         1,     2,       5,      2)]
    public void The_polygon_of_the_hero_catalogue_shows_the_strengths_of_a_hero(eUnitJob job, int priceClass, params int[] grades)
    {
        OpenCatalogue(FindHero(job, priceClass));

        Assert.Equal(grades, ReadGradesFromPolygon());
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
        IEnumerable<Sprite> weapons = Window.GetComponentsInChildren<StatGraph>().Single().Object.GetComponentsInChildren<Sprite>()
            .Where(icon => icon.SpriteName == weapon);
        Assert.Equal(kindsOfArmour, armour.Count());
        Assert.Equal(2, weapons.Count());    // beside the attack, and at its corner of the polygon
    }

    /// <summary>The game's designers have chosen these prices.</summary>
    [Theory]
    //          class  jewels
    [InlineData(2,     500)]
    [InlineData(3,     1000)]
    [InlineData(5,     2000)]
    public void Heroes_of_a_higher_class_cost_more_jewels(int priceClass, int jewels)
    {
        OpenCatalogue(AllHeroes.First(hero => hero.GetPriceGrade() == priceClass));

        Assert.Equal(jewels, Window.GetComponentsInChildren<PriceButton>().Single().Price);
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
    public void In_the_catalogue_a_gift_stands_at_each_hero_whom_the_player_can_get_for_nothing()
    {
        OpenCatalogue();

        IEnumerable<Hero> heroesWithGift = Cards.Where(card => card.Object.ShowsSprite("gift")).Select(card => card.hero);
        IEnumerable<Hero> heroesForNothing = AllHeroes.Where(hero => !hero.purchased && hero.GetPurchasePrice() == 0);
        Assert.Equal(heroesForNothing.ToHashSet(), heroesWithGift.ToHashSet());
    }

    [Fact]
    public void A_free_hero_whom_the_player_has_taken_has_no_gift_in_the_catalogue_any_more()
    {
        OpenCatalogue();
        CatalogueHeroCard freeHero = Cards.First(card => HeroCatalogue.IsFree(card.hero));
        bool hadGift = freeHero.Object.ShowsSprite("gift");

        Touch(freeHero.Object);
        Touch(Captions.Free);
        CelebrationScreen.Instance.EndCelebration();

        Assert.True(hadGift);
        Assert.True(freeHero.hero.purchased);
        Assert.False(freeHero.Object.ShowsSprite("gift"));
    }

    /// <summary>All heroes of a new player fight in the party, and none can be in two teams.</summary>
    [Fact]
    public void A_player_without_heroes_for_the_islands_reads_that_the_catalogue_has_free_ones()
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
    public void The_page_of_a_hero_who_fights_on_the_islands_stays_closed_unless_the_player_leaves_their_season()
    {
        Hero hero = Own(AllHeroes[0].unitID);
        SendToIslands(hero);
        OpenComparison();

        FindComparedHero(hero).Touch(Captions.Info);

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

    /// <summary>Lets a hero fight in the present season on the islands, in which the team can't be changed.</summary>
    static void SendToIslands(Hero hero)
    {
        hero.islandPosition = eUnitPosition.A;
        Player.userSaveData.participateIsland = true;
    }

    /// <summary>The grades of a hero's stats, by the distances of the polygon's corners from the middle.</summary>
    static IEnumerable<int> ReadGradesFromPolygon()
    {
        const float distancePerGrade = 16f;
        StatPolygon polygon = Window.GetComponentsInChildren<StatPolygon>().Single();
        return polygon.Corners.Select(corner => (int)MathF.Round(corner.Length() / distancePerGrade));
    }

    /// <summary>Finds a hero's row in the comparison.</summary>
    static SceneObject FindComparedHero(Hero hero) => Comparison.Find<HeroCard>(GetTitle(hero)).Object.Parent!;

    static string GetTitle(Hero hero) => $"{hero.GetHeroName()} - {hero.GetJobName()}";
}
