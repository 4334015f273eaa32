namespace Vellicor.Game;

/// <summary>Raises a hero's grade by a star, for gold, essences and a material of its job.</summary>
public sealed partial class HeroPromotion : Component, iShow<UserCharacterInfo>, iMessageBox
{
    /// <summary>Tab of the store that sells jewels and gold.</summary>
    const int JewelShop = 3;

    UserCharacterInfo hero = null!;    // bound by Show
    int seen;

    public void Show(UserCharacterInfo hero)
    {
        this.hero = hero;
        change.Show(hero, hero.GetGrade());
        List<SkillData> skills = hero.GetAllSkillList();
        for (int i = 0; i < steps.Count; i++)
        {
            steps[i].SpriteName = !hero.IsHeroMaxGrade() && i == hero.GetGrade() - 1 ? "row chosen" : "row";
            skillIcon[i]?.Init(skills[i / 2 + 3]);
        }
        UpdateInfo();
        Delay(0.5f, ShowQuestArrow);
    }

    /// <summary>The battle goes on, and brings more.</summary>
    protected override void OnFrame()
    {
        if (seen != Owned.Version)
            UpdateInfo();
    }

    public void UpdateInfo()
    {
        seen = Owned.Version;
        foreach (PromotionCost cost in costs)
            cost.Object.SetActive(!hero.IsHeroMaxGrade());
        long gold = hero.GetPromotionAmount();
        costs[0].Show(new CellContent(Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold)),
            gold.ToNumberFormat(), !DataManager.Instance.IsEnoughAsset(eAssetType.Gold, gold));
        costs[1].Show(hero.GetUpgradeEssence(), hero.GetUpgradeEssenceCount());
        costs[2].Show(hero.GetUpgradeMaterial(), hero.GetUpgradeMaterialCount());
        okButton.Button.ExplainsItself = !hero.IsHeroMaxGrade();
        okButton.IsEnabled = hero.CanBePromoted;
    }

    /// <summary>All is there or nothing is taken. The grade rises in the same step; the window that follows only shows it.</summary>
    public void OnClick_Process()
    {
        SoundManager.PlayButtonClick();
        ItemInfo essence = hero.GetUpgradeEssence(), material = hero.GetUpgradeMaterial();
        int essenceCount = hero.GetUpgradeEssenceCount(), materialCount = hero.GetUpgradeMaterialCount();
        long gold = hero.GetPromotionAmount();
        if (hero.IsHeroMaxGrade() || !Payment.Test(this, eAssetType.Gold, gold)
            || !Payment.Test(this, essence, essenceCount) || !Payment.Test(this, material, materialCount))
            return;
        Payment.Take(this, eAssetType.Gold, gold);
        InventoryManager.Instance.ConsumeItem(essence, essenceCount);
        InventoryManager.Instance.ConsumeItem(material, materialCount);
        int skills = hero.GetSkillList().Count;
        long power = hero.GetTotalBattlePower(eUserInfoType.Normal);
        hero.IncreaseGrade();
        if (hero.GetSkillList().Count > skills)
            UnitManager.Instance.GetHero(hero)?.AddNewSkill();
        MissionManager.Instance.Complete(eMissionID.HeroPromote);
        HeroInfoUI.Instance.UpdateInfo();
        HeroUI.Instance.UpdateAll();
        DataManager.Instance.SaveNow();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.HeroPromotionProgress, hero, power);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.HeroPromotionProgress)
            Show(hero);
        else
            UpdateInfo();
    }

    void OnClick_Gold()
    {
        SoundManager.PlayButtonClick();
        this.CloseWindow(eMessageBoxResult.Close);
        Delay(0.5f, GoToStore);
    }

    static void GoToStore()
    {
        MainMenu.Instance.ShowMenu(eMainManu.Store, reload: false);
        StoreUI.Instance.ShowTab(JewelShop);
    }

    void OnClick_Item(Func<UserCharacterInfo, ItemInfo> item)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ItemShop, item(hero));
    }

    /// <summary>Where only others can be promoted, the arrow stays with them.</summary>
    void ShowQuestArrow()
    {
        if (DataManager.Instance.userData.userCharacterData.GetHeroToPromote(hero) == hero)
            MissionManager.Instance.Point(eMissionID.HeroPromote, okButton.Object);
    }
}
