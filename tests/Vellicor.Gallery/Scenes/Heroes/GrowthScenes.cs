namespace Vellicor.Gallery;

/// <summary>The windows that change heroes for good, and the comparison of all heroes.</summary>
static class GrowthScenes
{
    [Scene("growth, reset")]
    static void Reset(SceneObject canvas) => OpenForExperiencedHero(eMessageBoxType.HeroReset);

    [Scene("growth, best stats")]
    static void MaxBaseStats(SceneObject canvas) => OpenForExperiencedHero(eMessageBoxType.HeroMaxStat);

    /// <summary>The window with the power by which levels strengthen all heroes.</summary>
    [Scene("growth, power")]
    static void LevelUpPower(SceneObject canvas)
    {
        const int timesRaised = 11;
        PrepareExperiencedHero();
        for (int i = 0; i < timesRaised; i++)
            DataManager.Instance.userData.IncreaseLevelUpPower();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.HeroLevelPowerUp);
    }

    [Scene("growth, comparison of heroes")]
    static void HeroComparison(SceneObject canvas)
    {
        PrepareExperiencedHero();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.Shop, tabIndex: 0);
    }

    static void OpenForExperiencedHero(eMessageBoxType window)
    {
        UserCharacterInfo hero = PrepareExperiencedHero();
        MessageBoxManager.Instance.Show(null, window, hero);
    }

    /// <summary>Starts a game with the example bag, and returns a hero with a high level.</summary>
    static UserCharacterInfo PrepareExperiencedHero()
    {
        ExampleBag.Show();
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetAllCharacterList()[0];
        hero.level = 600;
        hero.reinforceLevel = 240;
        return hero;
    }
}
