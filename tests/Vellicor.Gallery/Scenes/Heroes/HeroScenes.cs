using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Gallery;

/// <summary>The hero tab and its windows, with a party that has come some way.</summary>
static class HeroScenes
{
    static readonly (int Level, int Reinforce, int Grade)[] party = [(1000, 312, 5), (940, 208, 4), (896, 190, 4), (788, 122, 3)];

    static List<UserCharacterInfo> Heroes => DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);

    static void Start()
    {
        Play.Start();
        for (int i = 0; i < party.Length; i++)
        {
            UserCharacterInfo hero = Heroes[i];
            (hero.level, hero.reinforceLevel, hero.grade) = party[i];
            foreach (SkillData skill in hero.GetAllSkillList())
                skill.SetLevel(12 + 7 * i);
        }
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 800_000_000);
        HeroUI.Instance.Show(reload: true);
    }

    [Scene("heroes list")]
    static void List(SceneObject canvas) => Start();

    [Scene("heroes list, nine in battle")]
    static void Battle(SceneObject canvas)
    {
        Fight.StartOnLadder(stage: 260, heroLevel: 700, seconds: 0f, heroCount: 9);
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 4_000_000);
        HeroUI.Instance.Show(reload: true);
        HeroUI.Instance.SetSelect(Heroes[2], justSelect: true, setSelect: true);
        Fight.Run(3f);
    }

    [Scene("heroes automatic level-up")]
    static void AutoLevelUp(SceneObject canvas) => Open(Kind.AutoLevelUp);

    [Scene("heroes catalogue")]
    static void Catalogue(SceneObject canvas) => Open(Kind.AllHeroList);

    [Scene("heroes catalogue, archers")]
    static void Archers(SceneObject canvas)
    {
        Open(Kind.AllHeroList);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<AllHeroList>().ShowTab(eUnitJob.Range);
    }

    [Scene("heroes rebirth")]
    static void Rebirth(SceneObject canvas) => Open(Kind.RebirthConfirm);

    [Scene("heroes first rebirth")]
    static void FirstRebirth(SceneObject canvas) => Open(Kind.RebirthConfirm2);

    [Scene("heroes skill")]
    static void Skill(SceneObject canvas)
    {
        Start();
        MessageBoxManager.Instance.Show(null, Kind.SkillInfo, Heroes[0].GetAllSkillList()[3], true);
    }

    [Scene("heroes damage radius")]
    static void Radius(SceneObject canvas) => Open(Kind.DamageRadius);

    [Scene("heroes information, skills")]
    static void Skills(SceneObject canvas) => Info();

    [Scene("heroes information, stats")]
    static void Stats(SceneObject canvas) => Info().GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);

    [Scene("heroes promotion")]
    static void Promotion(SceneObject canvas)
    {
        Info();
        Util.AddItem(Reward.Item(eItemID.Essence, eItemQuality.S, 120));
        Util.SendMail("", Reward.Item(Heroes[1].GetUpgradeMaterialItemID(), eItemQuality.S, 4));
        MessageBoxManager.Instance.Show(HeroInfoUI.Instance, Kind.HeroPromotion, Heroes[1]);
    }

    [Scene("heroes promotion, done")]
    static void Promoted(SceneObject canvas)
    {
        Promotion(canvas);
        MessageBoxManager.Instance.Show(null, Kind.HeroPromotionProgress, Heroes[1], 12_000L);
    }

    static SceneObject Info()
    {
        Start();
        Util.AddItem(Reward.Item(eItemID.DustOfSoul, ItemData.Instance.GetItem(eItemID.DustOfSoul)!.itemQuality, 40));
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetCharacterList().Take(24))
            hero.purchased = true;
        UserCharacterInfo shown = Heroes[1];
        (shown.statLevel[0], shown.statLevel[(int)eStatType.Critical]) = (12, 34);
        HeroInfoUI.Instance.UpdateHeroList();
        HeroUI.Instance.ShowHeroInfo(shown);
        return HeroInfoUI.Instance.Object;
    }

    static void Open(eMessageBoxType window)
    {
        Start();
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.Forest, 1284);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 3104);
        MessageBoxManager.Instance.Show(HeroUI.Instance, window);
    }
}
