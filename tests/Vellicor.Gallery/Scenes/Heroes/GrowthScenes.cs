using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>Windows that change a hero for good.</summary>
static class GrowthScenes
{
    static UserCharacterInfo Hero()
    {
        ExampleBag.Show();
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetAllCharacterList()[0];
        (hero.reinforceLevel, hero.level) = (240, 600);
        return hero;
    }

    [Scene("growth, reset")]
    static void Reset(SceneObject canvas) => MessageBoxManager.Instance.Show(null, Kind.HeroReset, Hero());

    [Scene("growth, best stats")]
    static void MaxStat(SceneObject canvas) => MessageBoxManager.Instance.Show(null, Kind.HeroMaxStat, Hero());

    [Scene("growth, power")]
    static void Power(SceneObject canvas)
    {
        Hero();
        for (int i = 0; i < 11; i++)
            DataManager.Instance.userData.IncreaseLevelUpPower();
        MessageBoxManager.Instance.Show(null, Kind.HeroLevelPowerUp);
    }

    [Scene("growth, comparison of heroes")]
    static void Comparison(SceneObject canvas)
    {
        Hero();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.Shop, tabIndex: 0);
    }
}
