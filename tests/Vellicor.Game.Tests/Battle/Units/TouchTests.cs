/*
 * Checks what UnitManager.PickUnit selects for a given battlefield position. Each test gets its
 * hero from PlaceUnselectedHero, passes the current position of a unit to PickUnit in place of a
 * real touch, and reads the outcome from HeroSkillUI through IsSelected.
 */
namespace Vellicor.Game.Tests.Battle;

/// <summary>Touches on the battlefield, which select heroes.</summary>
public sealed class TouchTests : IDisposable
{
    readonly ShellPlay play = new();

    public void Dispose() => play.Dispose();

    /// <summary>Elsewhere, the hero tab shows the damage meter, and a touch must not replace it.</summary>
    [Theory]
    [InlineData(eGameType.Stage,   true)]
    [InlineData(eGameType.Dungeon, false)]
    public void A_touch_selects_a_hero_only_on_the_stage_ladder(eGameType battle, bool isSelected)
    {
        Unit hero = PlaceUnselectedHero(battle);

        UnitManager.Instance.PickUnit(hero.GetCurPos());

        Assert.Equal(isSelected, IsSelected(hero));
    }

    [Fact]
    public void A_touch_on_a_monster_selects_nobody()
    {
        Unit hero = PlaceUnselectedHero(eGameType.Stage);
        Unit monster = UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, eUnitID.Fighter, eUnitPosition.B, hero: null, eUnitRank.Normal, group: -1);

        UnitManager.Instance.PickUnit(monster.GetCurPos());

        Assert.False(IsSelected(hero));
    }

    [Fact]
    public void A_touch_on_a_page_that_covers_the_battle_selects_nobody()
    {
        Unit hero = PlaceUnselectedHero(eGameType.Stage);
        OpenGear();

        UnitManager.Instance.PickUnit(hero.GetCurPos());

        Assert.False(IsSelected(hero));
    }

    /// <summary>
    /// The check before the return gives the tests their meaning: if the hero were selected from
    /// the start, a touch that does nothing would pass for one that selects him.
    /// </summary>
    static Unit PlaceUnselectedHero(eGameType battle)
    {
        Field.SetParty(level: 1, count: 2);
        HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
        GameManager.Instance.SetCurrentGameType(battle);
        Unit hero = ShellPlay.PlaceHero(DataManager.Instance.userData.heroData.GetHero(eUnitID.Horseman)!);
        Assert.False(IsSelected(hero));
        return hero;
    }

    /// <summary>
    /// Compares the hero's data, not the unit on the battlefield, with what HeroSkillUI currently
    /// holds.
    /// </summary>
    static bool IsSelected(Unit hero) => HeroSkillUI.Instance.Hero == hero.hero;
}
