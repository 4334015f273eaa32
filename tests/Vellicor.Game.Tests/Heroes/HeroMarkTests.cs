using static Vellicor.Game.Tests.Gifts;

namespace Vellicor.Game.Tests;

/// <summary>How the hero tab helps a player with a strong party: marks, and the ring around the selected hero.</summary>
public sealed class HeroMarkTests
{
    const int Stage = 1284;

    /// <summary>How often all heroes of the party are reinforced, unless a test says otherwise.</summary>
    const int ReinforceLevel = 1000;

    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;
    static IEnumerable<HeroRow> Rows => HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>();

    [Fact]
    public void Only_the_selected_hero_has_a_ring_on_the_battlefield_also_on_the_next_stage()
    {
        using Headless play = Veteran.Start(Stage, ReinforceLevel);
        foreach (HeroRow row in Rows.Take(2))
        {
            HeroUI.Instance.SelectHero(row.hero, opensPageIfSelected: false);
            play.StepUntil(() => UnitManager.Instance.HaveAllUnitsAppeared() && GetMarkedHeroes().Any(), seconds: 5f);
            Assert.Equal([row.hero], GetMarkedHeroes());
        }
        GameManager.Instance.StartBelowHighestStage(1);
        play.StepUntil(() => UnitManager.Instance.HaveAllUnitsAppeared() && GetMarkedHeroes().Any(), seconds: 5f);
        Assert.Equal([Rows.ElementAt(1).hero], GetMarkedHeroes());

        static IEnumerable<Hero?> GetMarkedHeroes() =>
            UnitManager.Instance.GetAllyList().Where(ally => ally.GetRingColor() != Color.Clear).Select(ally => ally.hero);
    }

    /// <summary>Without the mark, the button would go on and buy 200 levels in this time.</summary>
    [Fact]
    public void A_pressed_button_that_has_a_mark_stops_when_the_mark_disappears()
    {
        using Headless play = Veteran.Start(Stage, ReinforceLevel);
        GiveAsset(eAssetType.Gold, 5_000_000);
        HeroUI.Instance.ShowHeroInfo(Knight);
        play.Step(1f);
        HeroSkillRow markedSkill = HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroSkillRow>().First(row => row.IsDue);
        play.World.PressOn(markedSkill.LevelUpButton);
        play.Step(10f);
        play.World.Pointer.Release();
        Assert.InRange(Knight.GetSkillList().Max(skill => skill.level), 10, 25);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1000, false)]    // Ten more reinforcements make the heroes only by a hundredth stronger.
    public void Rebirth_points_give_the_tab_a_mark_only_when_they_make_heroes_clearly_stronger(int reinforceLevel, bool hasMark)
    {
        using Headless play = Veteran.Start(Stage, reinforceLevel);
        GiveAsset(eAssetType.RebirthPoint, Formation.PositionCount * Knight.GetReinforcePrice(10));
        Assert.Equal(hasMark, HeroUI.Instance.HasMark());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_list_scrolls_to_the_marked_hero_only_when_the_tab_had_a_mark(bool hadTabMark)
    {
        using Headless play = Veteran.Start(Stage, ReinforceLevel);
        HeroUI.Instance.UpdateHeroList();
        Rows.Last().hero.reinforceLevel = 0;
        GiveAsset(eAssetType.RebirthPoint, hadTabMark ? 100 : 0);
        OpenTab(eMainMenu.Store);
        play.SleepUntilTabsCallAgain();
        GiveAsset(eAssetType.RebirthPoint, 100);    // The mark appears only with the next refresh, a moment later.
        new Newcomer(play).Touch(eMainMenu.Hero);
        Assert.Equal(hadTabMark, IsVisible(Rows.Last()));
    }

    [Fact]
    public void The_list_scrolls_to_the_marked_hero_when_it_is_built_anew_after_the_team_editor()
    {
        using Headless play = Veteran.Start(Stage, ReinforceLevel);
        HeroUI.Instance.UpdateHeroList();
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        Rows.Last().hero.reinforceLevel = 0;
        GiveAsset(eAssetType.RebirthPoint, 100);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: true);
        play.Step(0.1f);
        HeroRow markedRow = Assert.Single(Rows, row => row.Object.ShowsMark());
        Assert.Equal(0, markedRow.hero.reinforceLevel);
        Assert.True(IsVisible(markedRow));
    }

    static bool IsVisible(HeroRow row) =>
        row.Object.GetComponentInParents<ScrollPanel>()!.Object.GetCanvasBounds().Contains(row.Object.GetCanvasBounds().Centre);
}
