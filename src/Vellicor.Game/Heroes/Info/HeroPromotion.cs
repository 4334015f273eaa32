namespace Vellicor.Game;

/// <summary>Raises a hero's grade by a star, for gold, essences and a material of its job.</summary>
public sealed partial class HeroPromotion : Component, iShow<UserCharacterInfo>, iMessageBox
{
    UserCharacterInfo hero = null!;    // bound by Show

    public void Show(UserCharacterInfo hero)
    {
        this.hero = hero;
        change.Show(hero, hero.GetGrade());
        List<SkillData> skills = hero.GetAllSkillList();
        for (int i = 0; i < steps.Count; i++)
        {
            steps[i].SpriteName = !hero.IsHeroMaxGrade() && i == hero.GetGrade() - 1 ? "row chosen" : "row";
            growth[i].Text = GetGrowth(hero, i);
            skillIcon[i]?.Init(skills[i / 2 + 3]);
        }
        UpdateInfo();
        CallAfter(0.5f, ShowQuestArrow);
    }

    public void UpdateInfo()
    {
        for (int i = 0; i < materials.Length; i++)
            if (hero.IsHeroMaxGrade())
                materials[i].Hide();
            else
                materials[i].Show(hero.GetPromotionMaterials()[i], () => hero.IsPromotionDue);
        okButton.ShowPrice(eAssetType.Gold, hero.GetPromotionAmount(), isOffered: !hero.IsHeroMaxGrade(), isReady: () => hero.CanBePromoted);
        okButton.ShowLimitReached(hero.IsHeroMaxGrade(), Locale.Text("승급"));
    }

    /// <summary>All is there or nothing is taken. The grade rises in the same step; the window that follows only shows it.</summary>
    public void OnClick_Process()
    {
        SoundManager.PlayButtonClick();
        long gold = hero.GetPromotionAmount();
        if (hero.IsHeroMaxGrade() || !Payment.CheckAffordable(this, eAssetType.Gold, gold) || !Payment.TryTakePrice(this, hero.GetPromotionMaterials()))
            return;
        Payment.TryTakePrice(this, eAssetType.Gold, gold);
        int skills = hero.GetSkillList().Count;
        long power = hero.GetTotalBattlePower(eUserInfoType.Normal);
        hero.IncreaseGrade();
        if (hero.GetSkillList().Count > skills)
            UnitManager.Instance.GetHero(hero)?.AddNewSkill();
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroPromote);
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

    /// <summary>Where only others can be promoted, the arrow stays with them.</summary>
    void ShowQuestArrow()
    {
        if (DataManager.Instance.userData.userCharacterData.GetHeroToPromote(hero) == hero)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroPromote, okButton.Object);
    }
}
