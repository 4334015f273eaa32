/*
 * Opens the page of a hero through HeroUI and checks its buttons, its two tabs, its live numbers
 * and the strip of portraits below it. Most tests change the hero's data or touch something, then
 * compare the visible texts with values calculated from the same data. Page and the other static
 * properties look things up anew on each access, so they reflect the present state of the game
 * that ShellPlay started. Tests of the strip first call OwnAllHeroes, which makes it long enough
 * to scroll.
 */
namespace Vellicor.Game.Tests;

/// <summary>The page of a hero, with his skills, his stats, and the portraits of all other heroes.</summary>
public sealed class HeroPageTests : IDisposable
{
    readonly ShellPlay play = new();

    static HeroData Heroes => DataManager.Instance.userData.heroData;
    /// <summary>
    /// The tests take heroes 0 and 2 from this list, so the formation in use must hold at least
    /// three.
    /// </summary>
    static List<Hero> Party => Heroes.GetAllocatedHeroList(Formation.InUse);
    static SceneObject Page => HeroInfoUI.Instance.Object;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(Captions.Promote,           eWindowType.HeroPromotion)]
    [InlineData(Captions.Reset,             eWindowType.HeroReset)]
    [InlineData(Captions.MaximizeBaseStats, eWindowType.HeroMaxStat)]
    public void The_buttons_of_a_heros_page_open_their_windows(string button, eWindowType window)
    {
        HeroUI.Instance.ShowHeroInfo(Party[0]);

        Page.Touch(button);

        Assert.Equal(window, ShownWindow);
    }

    [Fact]
    public void The_second_tab_of_a_heros_page_shows_his_stats_in_place_of_his_skills()
    {
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        // Recorded before the touch, because a page that began with the stats would otherwise pass
        // as well.
        bool showsSkillsAtFirst = Shows<HeroSkillRow>() && !Shows<HeroStatRow>();

        TouchSecondTab();

        Assert.True(showsSkillsAtFirst);
        Assert.False(Shows<HeroSkillRow>());
        Assert.True(Shows<HeroStatRow>());
    }

    [Fact]
    public void A_touch_on_another_portrait_below_a_heros_page_shows_the_skills_of_that_hero()
    {
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        // Leaves the skills first, so that their rows at the end prove that another portrait also
        // switches back to the first tab.
        TouchSecondTab();

        Touch(FindPortrait(Party[2]));

        Assert.Contains($"{Party[2].GetHeroName()} - {Party[2].GetJobName()}", Page.GetVisibleTexts());
        Assert.Same(Party[2], FramedHero);
        Assert.True(Shows<HeroSkillRow>());
    }

    [Fact]
    public void When_a_heros_page_is_closed_the_list_shows_how_he_has_grown()
    {
        HeroUI.Instance.ShowHeroInfo(Party[2]);
        // Written straight into the data while the page covers the list, so no purchase can
        // refresh the row and closing the page has to do it.
        Party[2].statLevel[(int)eStatType.Attack] = 1000;

        Page.Touch("close");

        string attack = Party[2].GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal).ToAbbFormat();
        Assert.True(HeroUI.Instance.IsListShown());
        Assert.Contains(attack, HeroUI.Instance.Object.Find<HeroRow>(Party[2].GetHeroName()).Object.GetVisibleTexts());
    }

    [Fact]
    public void An_enhancement_is_shown_on_the_heros_page_at_once_and_makes_him_stronger_in_the_present_battle()
    {
        // The unit enters the battle before the enhancement, so the gain must reach a unit that
        // already exists.
        Unit unit = ShellPlay.PlaceHero(Party[0]);
        long previousAttack = unit.GetStatLongValue(eStatType.Attack);
        // Pays for exactly one enhancement, which the page then shows as "+1".
        Own(eAssetType.RebirthPoint, Party[0].GetReinforcePrice(1));
        HeroUI.Instance.ShowHeroInfo(Party[0]);

        Touch(FindButtonWithPrice(eAssetType.RebirthPoint));

        Assert.Contains("+1", Page.GetVisibleTexts());
        Assert.True(unit.GetStatLongValue(eStatType.Attack) > previousAttack);
    }

    [Fact]
    public void A_level_that_is_bought_for_a_skill_is_shown_on_the_heros_page_at_once()
    {
        SkillData skill = Party[0].GetSkillList()[0];
        Own(eAssetType.Gold, skill.GetLevelUpCost(1));
        HeroUI.Instance.ShowHeroInfo(Party[0]);
        // Must be read before the touch, as the same text then names the next level.
        string levelBefore = ReadTitle();

        Touch(FindButtonWithPrice(eAssetType.Gold));

        Assert.Equal($"{skill.GetSkillName()} {Phrase.ShortLevel(1)}", levelBefore);
        Assert.Equal($"{skill.GetSkillName()} {Phrase.ShortLevel(2)}", ReadTitle());
        Assert.Contains(Locale.Text(HeroTexts.MoreLevels, 1), Page.GetVisibleTexts());    // on the button for the next level

        // Exactly one visible text may begin with the skill's name; a second one would make Single
        // throw.
        string ReadTitle() => Page.GetVisibleTexts().Single(text => text.StartsWith(skill.GetSkillName(), StringComparison.Ordinal));
    }

    [Fact]
    public void A_heros_open_page_soon_shows_levels_that_he_and_his_skill_gain_by_themselves()
    {
        Hero hero = Party[0];
        HeroUI.Instance.ShowHeroInfo(hero);

        // These values bypass every purchase, so the page has to notice them by itself. They
        // differ from each other so that none can be mistaken for another.
        hero.SetLevel(777);
        hero.reinforceLevel = 55;
        hero.GetSkillList()[0].level = 666;
        // Gives the page a little more than a second to catch up.
        Wait(seconds: 1.1f);

        Assert.Contains(Phrase.ShortLevel(777), Page.Read());
        Assert.Contains("+55", Page.GetVisibleTexts());
        Assert.Contains($"{hero.GetSkillList()[0].GetSkillName()} {Phrase.ShortLevel(666)}", Page.GetVisibleTexts());
    }

    /// <summary>Three more portraits stay visible to the left, so that the player finds the neighbours.</summary>
    [Fact]
    public void The_portraits_below_the_page_scroll_to_the_hero_whose_page_opens()
    {
        HeroStripPortrait[] portraits = OwnAllHeroes();

        HeroUI.Instance.ShowHeroInfo(portraits[10].hero);

        // Portrait 7 should stand at the left edge when the page of hero 10 opens, with 7, 8 and 9
        // to the left of him. The tolerance allows for small gaps at the edge.
        Assert.Equal(PortraitStrip.Object.GetCanvasBounds().X, portraits[10 - 3].Object.GetCanvasBounds().X, tolerance: 8f);
    }

    [Fact]
    public void For_the_last_hero_the_portraits_below_his_page_scroll_to_their_end()
    {
        HeroStripPortrait lastPortrait = OwnAllHeroes()[^1];

        HeroUI.Instance.ShowHeroInfo(lastPortrait.hero);

        // Three neighbours and the last portrait don't fill a strip with room for nearly nine, so
        // the scrolling has to stop at the end of the list.
        Assert.Equal(PortraitStrip.MaxOffset, PortraitStrip.Offset);
        Assert.True(PortraitStrip.Object.GetCanvasBounds().Contains(lastPortrait.Object.GetCanvasBounds().Centre));
    }

    [Fact]
    public void The_portraits_below_a_heros_page_dont_move_when_the_player_touches_one_of_them()
    {
        HeroStripPortrait[] portraits = OwnAllHeroes();
        HeroUI.Instance.ShowHeroInfo(portraits[10].hero);
        // The strip now begins at about portrait 7, so portrait 12 is in view and can be touched.
        // Scrolling as for a newly opened page would move the strip on to portrait 9.
        float previousOffset = PortraitStrip.Offset;

        Touch(portraits[12]);

        Assert.Same(portraits[12].hero, FramedHero);
        Assert.Equal(previousOffset, PortraitStrip.Offset);
    }

    /// <summary>That happens when the player leaves the islands' season, for example.</summary>
    [Fact]
    public void The_shown_hero_still_has_the_frame_when_the_portraits_are_sorted_anew()
    {
        Hero hero = OwnAllHeroes()[12].hero;
        HeroUI.Instance.ShowHeroInfo(hero);

        // Sorts the portraits anew while the page is open. The test keeps the hero and not his
        // portrait, so it doesn't matter which portrait object shows him afterwards.
        HeroInfoUI.Instance.UpdateHeroList();
        Wait(seconds: 0.1f);

        Assert.Same(hero, FramedHero);
    }

    /// <summary>The list of portraits below the page, which has room for nearly nine of them.</summary>
    static ScrollPanel PortraitStrip => Page.GetComponentsInChildren<HeroStripPortrait>().First().Object.GetComponentInParents<ScrollPanel>()!;

    /// <summary>The hero whose portrait has a frame.</summary>
    static Hero FramedHero => Page.GetComponentsInChildren<HeroStripPortrait>().Single(portrait => portrait.Object.ShowsSprite("cell chosen")).hero;

    static HeroStripPortrait FindPortrait(Hero hero) => Page.GetComponentsInChildren<HeroStripPortrait>().Single(portrait => portrait.hero == hero);

    /// <summary>
    /// Several buttons may ask for the same asset. The first one for gold is expected to belong to
    /// the hero's first skill, on which the test of skill levels relies.
    /// </summary>
    static PriceButton FindButtonWithPrice(eAssetType asset) => Page.GetComponentsInChildren<PriceButton>().First(button => button.Asset == asset);

    /// <summary>
    /// Rows of the hidden tab may still exist, so finding one isn't enough; it must also be active.
    /// </summary>
    static bool Shows<T>() where T : Component => Page.GetComponentsInChildren<T>().Any(row => row.Object.IsActive);

    /// <summary>
    /// Tabs are counted from 0, so 1 is the second.
    /// </summary>
    static void TouchSecondTab() => Touch(Page.GetComponentsInChildren<TabControl>().Single().GetTabObject(1));

    /// <returns>The portraits of all heroes.</returns>
    static HeroStripPortrait[] OwnAllHeroes()
    {
        // Set directly in the data, which is why the portraits must be updated afterwards and get
        // a moment before they are collected.
        Heroes.GetHeroList().ForEach(hero => hero.purchased = true);
        HeroInfoUI.Instance.UpdateHeroList();
        Wait(seconds: 0.1f);
        return [.. Page.GetComponentsInChildren<HeroStripPortrait>()];
    }
}
