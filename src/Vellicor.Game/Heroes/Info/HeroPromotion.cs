namespace Vellicor.Game;

/// <summary>The window that raises a hero's grade by a star. This costs gold, essences and a material that depends on the hero's job.</summary>
public sealed partial class HeroPromotion : Component, iShow<Hero>, iWindowListener
{
    /// <summary>The grade of a hero without any promotion.</summary>
    const int FirstGrade = 1;

    /// <summary>How many skills a hero of the first grade has. Promotions bring further skills.</summary>
    const int FirstSkillCount = 3;

    /// <summary>Every second promotion brings a new skill.</summary>
    const int PromotionsPerSkill = 2;

    Hero hero = null!;    // assigned by Show

    /// <param name="promotion">0 for the promotion from the first grade to the second.</param>
    static bool BringsSkill(int promotion) => promotion % PromotionsPerSkill == PromotionsPerSkill - 1;

    static int GetIndexOfNewSkill(int promotion) => FirstSkillCount + promotion / PromotionsPerSkill;

    public void Show(Hero hero)
    {
        this.hero = hero;
        gradeChange.Show(hero, hero.GetGrade());
        List<SkillData> skills = hero.GetAllSkills();
        int nextPromotionIndex = hero.GetGrade() - FirstGrade;
        for (int i = 0; i < stepBackgrounds.Count; i++)
        {
            bool isNextPromotion = i == nextPromotionIndex && !hero.IsHeroMaxGrade();
            stepBackgrounds[i].SpriteName = isNextPromotion ? "row chosen" : "row";
            growthLabels[i].Text = GetGrowthText(hero, i);
            if (BringsSkill(i))
                skillIcons[i]!.Init(skills[GetIndexOfNewSkill(i)]);
        }
        UpdateCosts();
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    public void UpdateCosts()
    {
        bool isHighestGrade = hero.IsHeroMaxGrade();
        for (int i = 0; i < materialCells.Length; i++)
        {
            if (isHighestGrade)
                materialCells[i].Hide();
            else
                materialCells[i].Show(hero.GetPromotionMaterials()[i], isUpgradeAdvised: IsPromotionRecommended);
        }
        long goldPrice = hero.GetPromotionPrice();
        promoteButton.ShowPrice(eAssetType.Gold, goldPrice, isOffered: !isHighestGrade, isReady: () => hero.CanBePromoted);
        promoteButton.ShowCaptionOrLimit(isHighestGrade, Locale.Text("승급"));
    }

    bool IsPromotionRecommended() => hero.IsPromotionDue;

    /// <summary>Promotes the hero if the player has the gold and all materials. The window that opens then only shows what has already happened.</summary>
    public void OnClick_Promote()
    {
        SoundManager.PlayButtonClick();
        if (hero.IsHeroMaxGrade() || !TryPayForPromotion())
            return;

        int previousSkillCount = hero.GetSkillList().Count;
        long previousPower = hero.GetTotalBattlePower(eUserInfoType.Normal);
        hero.IncreaseGrade();
        bool hasLearnedSkill = hero.GetSkillList().Count > previousSkillCount;
        if (hasLearnedSkill)
            UnitManager.Instance.GetUnitOf(hero)?.AddNewSkill();

        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroPromote);
        HeroInfoUI.Instance.UpdatePage();
        HeroUI.Instance.UpdateRows();
        DataManager.Instance.SaveNow();
        WindowManager.Instance.Show(this, eWindowType.HeroPromotionProgress, hero, previousPower);
    }

    /// <summary>Takes gold and materials, or neither if one of them doesn't suffice.</summary>
    bool TryPayForPromotion()
    {
        long gold = hero.GetPromotionPrice();
        if (!Payment.RequireAffordable(this, eAssetType.Gold, gold) || !Payment.TryPay(this, hero.GetPromotionMaterials()))
            return false;
        Payment.TryPay(this, eAssetType.Gold, gold);
        return true;
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.HeroPromotionProgress)
            Show(hero);
        else
            UpdateCosts();
    }

    /// <summary>During the mission for a promotion, points the arrow at the button, unless the mission is about another hero.</summary>
    void ShowMissionArrow()
    {
        if (DataManager.Instance.userData.heroData.GetHeroToPromote(hero) == hero)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroPromote, promoteButton.Object);
    }
}
