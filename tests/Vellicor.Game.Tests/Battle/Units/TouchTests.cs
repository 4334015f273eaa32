namespace Vellicor.Game.Tests.Battle;

public class TouchTests
{
    /// <summary>Elsewhere, the hero tab shows the damage meter, and a touch must not replace it.</summary>
    [Theory]
    //          battle             touches a hero  covered  hero is selected
    [InlineData(eGameType.Stage,   true,           false,   true)]
    [InlineData(eGameType.Stage,   false,          false,   false)]
    [InlineData(eGameType.Stage,   true,           true,    false)]
    [InlineData(eGameType.Dungeon, true,           false,   false)]
    public void A_touch_on_the_battlefield_selects_a_hero_only_on_the_ladder(eGameType battle, bool touchesHero, bool isCovered, bool isSelected)
    {
        using var play = new ShellPlay();
        Field.SetParty(level: 1, count: 2);
        HeroUI.Instance.ShowMenu(eHeroMenu.Main, tabIndex: 0);
        GameManager.Instance.SetCurrentGameType(battle);
        Hero hero = DataManager.Instance.userData.heroData.GetHero(eUnitID.Horseman)!;
        Unit heroUnit = ShellPlay.PlaceHero(hero);
        Unit monster = UnitManager.Instance.CreateUnit(eUnitTeam.Enemy, eUnitID.Fighter, eUnitPosition.B, hero: null, eUnitRank.Normal, group: -1);
        if (isCovered)
            HeroEquipmentUI.Instance.ShowOrHide();
        UnitManager.Instance.PickUnit((touchesHero ? heroUnit : monster).GetCurPos());
        Assert.Equal(isSelected, HeroSkillUI.Instance.Hero == hero);
    }
}
