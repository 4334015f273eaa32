namespace Vellicor.Game.Tests;

/// <summary>How the hero tab helps a player with a strong party: red dots, and the ring around the selected hero.</summary>
public sealed class HeroMarkTests
{
    /// <summary>So many enhancements that ten more of them make a hero only by a hundredth stronger.</summary>
    const int Many = 1000;

    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
    static IEnumerable<HeroRow> Rows => HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>();

    [Fact]
    public void On_the_battlefield_the_ring_goes_to_the_hero_whom_the_player_selects()
    {
        using Headless play = StartVeteran(enhancements: Many);
        Hero firstHero = Rows.First().hero;
        Hero secondHero = Rows.ElementAt(1).hero;

        HeroUI.Instance.SelectHero(firstHero, opensPageIfSelected: false);
        Hero?[] heroesWithRingAtFirst = WaitForRings();
        HeroUI.Instance.SelectHero(secondHero, opensPageIfSelected: false);
        Hero?[] heroesWithRingLater = WaitForRings();

        Assert.Equal([firstHero], heroesWithRingAtFirst);
        Assert.Equal([secondHero], heroesWithRingLater);
    }

    [Fact]
    public void The_selected_hero_still_has_the_ring_on_the_next_stage()
    {
        using Headless play = StartVeteran(enhancements: Many);
        Hero secondHero = Rows.ElementAt(1).hero;
        HeroUI.Instance.SelectHero(secondHero, opensPageIfSelected: false);

        GameManager.Instance.StartBelowHighestStage(1);

        Assert.Equal([secondHero], WaitForRings());
    }

    /// <summary>Without the red dot, the button would go on and buy 200 levels in this time.</summary>
    [Fact]
    public void A_held_button_with_a_red_dot_stops_when_the_dot_disappears()
    {
        using Headless play = StartVeteran(enhancements: Many);
        Own(eAssetType.Gold, 5_000_000);
        HeroUI.Instance.ShowHeroInfo(Knight);
        Wait(seconds: 1f);
        HeroSkillRow skillWithDot = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>().First(row => row.IsDue);

        play.World.PressOn(skillWithDot.LevelUpButton);
        Wait(seconds: 10f);
        play.World.Pointer.Release();

        Assert.InRange(Knight.GetSkillList().Max(skill => skill.level), 10, 25);
    }

    [Theory]
    //          enhancements so far  red dot
    [InlineData(0,                   true)]
    [InlineData(Many,                false)]    // Ten more would hardly be noticed.
    public void A_red_dot_on_the_hero_tab_says_that_ten_more_enhancements_would_make_the_heroes_clearly_stronger(int enhancementsSoFar, bool hasDot)
    {
        using Headless play = StartVeteran(enhancementsSoFar);
        long priceOfTenForEachHero = Formation.PositionCount * Knight.GetReinforcePrice(10);

        Own(eAssetType.RebirthPoint, priceOfTenForEachHero);

        Assert.Equal(hasDot, HeroUI.Instance.HasMark());
    }

    [Fact]
    public void Who_touches_the_hero_tab_with_a_red_dot_sees_the_hero_whom_it_means()
    {
        using Headless play = StartVeteran(enhancements: Many);
        HeroRow weakHero = MakeLastHeroWeak();
        Own(eAssetType.RebirthPoint, 100);

        LeaveHeroTabForAWhile(play);
        TouchHeroTab(play);

        Assert.True(IsInView(weakHero));
    }

    /// <summary>The player has just got the rebirth points, and the tab shows its dot only a moment later.</summary>
    [Fact]
    public void Who_touches_the_hero_tab_without_a_red_dot_sees_the_beginning_of_the_list()
    {
        using Headless play = StartVeteran(enhancements: Many);
        HeroRow weakHero = MakeLastHeroWeak();
        Own(eAssetType.RebirthPoint, 0);

        LeaveHeroTabForAWhile(play);
        WaitForNextUpdateOfDots(play);
        Own(eAssetType.RebirthPoint, 100);
        TouchHeroTab(play);

        Assert.False(IsInView(weakHero));
    }

    /// <summary>The list of heroes is built anew after the team editor.</summary>
    [Fact]
    public void The_list_of_heroes_also_scrolls_to_the_red_dot_after_a_look_into_the_team_editor()
    {
        using Headless play = StartVeteran(enhancements: Many);
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        Hero weakHero = MakeLastHeroWeak().hero;
        Own(eAssetType.RebirthPoint, 100);

        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
        Wait(seconds: 0.1f);

        HeroRow rowWithDot = Assert.Single(Rows, row => row.Object.ShowsMark());
        Assert.Same(weakHero, rowWithDot.hero);
        Assert.True(IsInView(rowWithDot));
    }

    /// <summary>Starts a game with nine heroes, each of whom has been enhanced as often.</summary>
    static Headless StartVeteran(int enhancements)
    {
        Headless play = Veteran.Start(stage: 1284, enhancements);
        HeroUI.Instance.UpdateHeroList();
        return play;
    }

    /// <summary>Takes all enhancements from the last hero of the list, who is out of view.</summary>
    static HeroRow MakeLastHeroWeak()
    {
        HeroRow lastRow = Rows.Last();
        lastRow.hero.reinforceLevel = 0;
        return lastRow;
    }

    /// <summary>Looks at the store until the other tabs may show new red dots.</summary>
    static void LeaveHeroTabForAWhile(Headless play)
    {
        OpenTab(eMainMenu.Store);
        play.SleepUntilTabsCallAgain();
    }

    /// <summary>Red dots appear and disappear five times a second.</summary>
    static void WaitForNextUpdateOfDots(Headless play) => WaitUntil(() => play.World.ElapsedTime.TotalSeconds % 0.2 < play.World.FixedStepTime, seconds: 1f);

    static void TouchHeroTab(Headless play) => new Newcomer(play).Touch(eMainMenu.Hero);

    static Hero?[] WaitForRings()
    {
        WaitUntil(() => UnitManager.Instance.HaveAllUnitsAppeared() && FindHeroesWithRing().Any(), seconds: 5f);
        return [.. FindHeroesWithRing()];
    }

    static IEnumerable<Hero?> FindHeroesWithRing() =>
        UnitManager.Instance.GetAllyList().Where(ally => ally.GetRingColor() != Color.Clear).Select(ally => ally.hero);

    static bool IsInView(HeroRow row) =>
        row.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds().Contains(row.Object.GetCanvasBounds().Centre);
}
