namespace Vellicor.Gallery;

/// <summary>The windows that change heroes for good, and the comparison of all heroes.</summary>
static class GrowthScenes
{
    [Scene("growth, reset")]
    static void Reset(SceneObject canvas) => OpenForExperiencedHero(eWindowType.HeroReset);

    [Scene("growth, best stats")]
    static void MaxBaseStats(SceneObject canvas) => OpenForExperiencedHero(eWindowType.HeroMaxStat);

    /// <summary>The window with the power by which levels strengthen all heroes.</summary>
    [Scene("growth, power")]
    static void LevelUpPower(SceneObject canvas)
    {
        const int timesRaised = 11;
        PrepareExperiencedHero();
        for (int i = 0; i < timesRaised; i++)
            DataManager.Instance.userData.IncreaseLevelUpPower();
        WindowManager.Instance.Show(null, eWindowType.HeroLevelPowerUp);
    }

    [Scene("growth, comparison of heroes")]
    static void HeroComparison(SceneObject canvas)
    {
        PrepareExperiencedHero();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.Comparison, tabIndex: 0);
    }

    static void OpenForExperiencedHero(eWindowType window)
    {
        Hero hero = PrepareExperiencedHero();
        WindowManager.Instance.Show(null, window, hero);
    }

    /// <summary>Starts a game with the example bag, and returns a hero with a high level.</summary>
    static Hero PrepareExperiencedHero()
    {
        ExampleBag.Show();
        Hero hero = DataManager.Instance.userData.heroData.GetAllHeroList()[0];
        hero.level = 600;
        hero.reinforceLevel = 240;
        return hero;
    }
}
