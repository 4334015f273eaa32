namespace Vellicor.Gallery;

/// <summary>The hero tab and its windows, with an experienced party.</summary>
static class HeroScenes
{
    static readonly (int Level, int ReinforceLevel, int Grade)[] partyLevels = [(1000, 312, 5), (940, 208, 4), (896, 190, 4), (788, 122, 3)];

    static UserData Player => DataManager.Instance.userData;

    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    /// <summary>The hero whose page and windows are shown: a dark mage with four stars.</summary>
    static Hero Mage => Party[1];

    [Scene("heroes list")]
    static void HeroList(SceneObject canvas) => ShowExperiencedParty();

    /// <summary>The silver is enough for ten levels of a hero, but not for a hundred.</summary>
    [Scene("heroes list, nine in battle")]
    static void HeroListDuringBattle(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 260, heroLevel: 700, seconds: 0f, heroCount: 9);
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 4_000_000);
        HeroUI.Instance.Show(reload: true);
        HeroUI.Instance.SelectHero(Party[2], opensPageIfSelected: false);
        Fight.Run(3f);
    }

    [Scene("heroes automatic level-up")]
    static void AutomaticLevelUp(SceneObject canvas) => Open(eWindowType.AutoLevelUp);

    [Scene("heroes catalogue")]
    static void Catalogue(SceneObject canvas) => Open(eWindowType.HeroCatalogue);

    [Scene("heroes catalogue, archers")]
    static void CatalogueOfArchers(SceneObject canvas)
    {
        Open(eWindowType.HeroCatalogue);
        TopWindow.Get<HeroCatalogue>().ShowHeroesOfJob(eUnitJob.Range);
    }

    [Scene("heroes rebirth")]
    static void Rebirth(SceneObject canvas) => Open(eWindowType.RebirthConfirm);

    [Scene("heroes rebirth, question about double points")]
    static void QuestionAboutDoublePoints(SceneObject canvas)
    {
        Rebirth(canvas);
        TopWindow.Get<RebirthConfirm>().OnClick_DoubleRebirth();
    }

    [Scene("heroes first rebirth")]
    static void FirstRebirth(SceneObject canvas) => Open(eWindowType.RebirthConfirm2);

    [Scene("heroes skill")]
    static void SkillDetails(SceneObject canvas)
    {
        const bool isOwnHero = true;
        ShowExperiencedParty();
        SkillData skill = Party[0].GetAllSkills()[3];
        WindowManager.Instance.Show(null, eWindowType.SkillInfo, skill, isOwnHero);
    }

    [Scene("heroes damage radius")]
    static void DamageRadius(SceneObject canvas) => Open(eWindowType.DamageRadius);

    [Scene("heroes information, skills")]
    static void SkillsOfHero(SceneObject canvas) => OpenHeroPage();

    [Scene("heroes information, stats")]
    static void StatsOfHero(SceneObject canvas)
    {
        const int statsTab = 1;
        OpenHeroPage();
        TabControl tabs = HeroInfoUI.Instance.Object.GetComponentsInChildren<TabControl>().First();
        tabs.OpenTab(statsTab);
    }

    /// <summary>One of the two materials is missing in the bag, but some of it waits in the mailbox.</summary>
    [Scene("heroes promotion")]
    static void Promotion(SceneObject canvas)
    {
        OpenHeroPage();
        Util.TryGiveReward(Reward.Item(eItemID.Essence, eItemQuality.S, 120));
        Util.SendMail("", Reward.Item(Mage.GetUpgradeMaterialItemID(), eItemQuality.S, 4));
        WindowManager.Instance.Show(HeroInfoUI.Instance, eWindowType.HeroPromotion, Mage);
    }

    /// <summary>The progress bar that fills before a promotion is celebrated.</summary>
    [Scene("heroes promotion, done")]
    static void PromotionProgress(SceneObject canvas)
    {
        const long previousPower = 12_000;
        Promotion(canvas);
        WindowManager.Instance.Show(null, eWindowType.HeroPromotionProgress, Mage, previousPower);
    }

    /// <summary>Opens the page of the mage, who has trained two stats. The strip below the page contains many other heroes.</summary>
    static void OpenHeroPage()
    {
        const int ownedHeroes = 24;
        ShowExperiencedParty();

        ItemInfo dust = ItemData.Instance.GetItem(eItemID.DustOfSoul)!;
        Util.TryGiveReward(Reward.Item(dust.itemID, dust.itemQuality, 40));
        foreach (Hero hero in Player.heroData.GetHeroList().Take(ownedHeroes))
            hero.purchased = true;
        Mage.statLevel[(int)eStatType.Attack] = 12;
        Mage.statLevel[(int)eStatType.Critical] = 34;

        HeroInfoUI.Instance.UpdateHeroList();
        HeroUI.Instance.ShowHeroInfo(Mage);
    }

    /// <summary>Opens a window over the hero tab, for a player who can be reborn in the Forest and in the Ice Kingdom.</summary>
    static void Open(eWindowType window)
    {
        const int highestStageEver = 3104;
        ShowExperiencedParty();
        Player.SetHighestStageSinceRebirth(eStageMode.Forest, ExampleGame.UsualStage);
        Player.SetHighestStageEver(eStageMode.Forest, highestStageEver);
        WindowManager.Instance.Show(HeroUI.Instance, window);
    }

    /// <summary>Starts a game, and shows the hero tab with the levels of <see cref="partyLevels"/>.</summary>
    static void ShowExperiencedParty()
    {
        ExampleGame.Start();
        for (int i = 0; i < partyLevels.Length; i++)
        {
            Hero hero = Party[i];
            hero.level = partyLevels[i].Level;
            hero.reinforceLevel = partyLevels[i].ReinforceLevel;
            hero.grade = partyLevels[i].Grade;
            foreach (SkillData skill in hero.GetAllSkills())
                skill.SetLevel(12 + 7 * i);
        }
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 800_000_000);
        HeroUI.Instance.Show(reload: true);
    }
}
