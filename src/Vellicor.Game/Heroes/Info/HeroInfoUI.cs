using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>
/// The page of one hero: stats and skills, and everything that makes the hero stronger. A strip of all owned heroes at the bottom leads to the pages of
/// the other heroes.
/// </summary>
public sealed partial class HeroInfoUI : SingletonComponent<HeroInfoUI>, iWindowListener, iTabControl
{
    /// <summary>How many portraits stay visible on the left when the strip scrolls to a hero.</summary>
    const int PortraitsBeforeHero = 3;

    /// <summary>The page checks every 30 frames whether the hero has gained a level.</summary>
    const int UpdateInterval = 30;

    const int SkillTab = 0;

    /// <summary>How many reinforcement levels the three buttons buy.</summary>
    internal static readonly int[] ReinforceSteps = [1, 10, 100];

    /// <summary>The portraits in the strip of all owned heroes.</summary>
    readonly List<HeroStripPortrait> portraits = [];

    /// <summary>The hero whose page this is. Null until the page is opened for the first time.</summary>
    Hero? hero;

    int shownLevel;

    /// <summary>Builds the strip anew. Called when the player has bought, deleted or placed heroes.</summary>
    public void UpdateHeroList()
    {
        portraits.Clear();
        Util.DestroyChildren(portraitStrip.Object);
        List<Hero> ownedHeroes =
            DataManager.Instance.userData.heroData.GetAllPurchasedHeroListForEquipment(sort: true, excludeIslandHero: false);
        foreach (Hero ownedHero in ownedHeroes)
            portraits.Add(HeroStripPortrait.Build(portraitStrip.Object, ownedHero));
        portraitStrip.ColumnCount = Math.Max(1, portraits.Count);
        portraitStrip.Reposition();
        portraitScroll.ContentLength = portraits.Count * portraitStrip.CellPitch.X;
        HighlightShownHero();
    }

    /// <param name="scrollsToPortrait">Whether the strip of portraits scrolls to the hero.</param>
    public void ShowHero(Hero hero, bool scrollsToPortrait)
    {
        this.hero = hero;
        heroCard.Init(hero);
        UpdatePage();
        HighlightShownHero();
        if (scrollsToPortrait)
            ScrollToPortrait(hero);
        DeviceManager.Instance.LetBackKeyReturnTo(eMainMenu.Hero);
        tabs.OpenTab(SkillTab);
    }

    void ScrollToPortrait(Hero hero)
    {
        int heroIndex = portraits.FindIndex(portrait => portrait.hero == hero);
        int firstVisibleIndex = heroIndex - PortraitsBeforeHero;
        portraitScroll.JumpTo(firstVisibleIndex * portraitStrip.CellPitch.X);
    }

    /// <summary>
    /// Updates the page after the shown hero has become stronger, for example by a new level. Also updates the hero's unit on the battlefield.
    /// </summary>
    public void UpdatePage()
    {
        if (hero is null)
            return;
        shownLevel = hero.level;
        heroCard.UpdateLevelAndStats(hero);
        UpdateReinforcePrices();
        promoteButton.IsEnabled = !hero.IsHeroMaxGrade();
        maxStatsButton.Object.SetActive(!HasBestBaseStats(hero));
        statTable.UpdateRows();
        skillList.ShowNewSkills();
        UpdateFightingUnit(hero);
    }

    /// <summary>Whether the hero's base stats are as good as those of the most expensive heroes, so that they can't be raised any more.</summary>
    static bool HasBestBaseStats(Hero hero)
    {
        int gradeOfBaseStats = hero.GetPriceGrade();
        return gradeOfBaseStats >= Hero.GetMaxHeroGrade();
    }

    /// <summary>Lets the hero's unit on the battlefield compute its stats anew, without changing its health.</summary>
    static void UpdateFightingUnit(Hero hero)
    {
        Unit? unit = UnitManager.Instance.GetUnitOf(hero);
        if (unit is not null && !unit.IsDead())
            unit.RaiseHealth(increase: 0);
    }

    public void UpdateReinforcePrices()
    {
        for (int i = 0; i < ReinforceSteps.Length; i++)
        {
            reinforceButtons[i].ShowPrice(eAssetType.RebirthPoint, hero!.GetReinforcePrice(ReinforceSteps[i]));
            gainLabels[i].Text = Phrase.Gain(hero.GetStrengthGain(ReinforceSteps[i], addedPower: 0));
        }
    }

    public bool IsShown() => Object.IsActive;

    /// <summary>The hero whose page is open, or null while no page is.</summary>
    public Hero? GetShownHero() => IsShown() ? hero : null;

    /// <summary>
    /// Points the arrow at the control that the current mission needs. Some missions are done in the list of heroes. During these, the arrow leads back to that
    /// list.
    /// </summary>
    public void ShowMissionArrow()
    {
        if (!IsShown())
            return;
        switch (MissionManager.Instance.GetCurrentMissionID())
        {
            case HeroLevelUp or HeroAutoLevelUp or Rebirth or HeroPurchase or HeroFormation:
                PointArrowBackToHeroList();
                break;
            case HeroReinforce:
                SelectArrow.Instance.PointTo(reinforceButtons[0].Object);
                break;
            case HeroPromote:
                MissionManager.Instance.UpdateCard();    // The card names the hero to whom the arrow leads.
                SelectArrow.Instance.PointTo(GetControlForPromotion());
                break;
            case HeroSkillLevelUp when skillList.Object.IsActive:
                skillList.ShowMissionArrow();
                break;
            case HeroSkillLevelUp:
                SelectArrow.Instance.PointTo(tabs.GetTabObject(SkillTab));
                break;
        }
    }

    static void PointArrowBackToHeroList()
    {
        SelectArrow.Instance.Hide();
        MainMenu.Instance.ShowArrow(eMainMenu.Hero);
    }

    /// <summary>
    /// The control that the player needs for a promotion: the button that promotes the shown hero, or the portrait of another hero if the shown one can't be
    /// promoted. The portrait leads to the other hero's page.
    /// </summary>
    SceneObject GetControlForPromotion()
    {
        Hero heroToPromote = DataManager.Instance.userData.heroData.GetHeroToPromote(hero!);
        if (heroToPromote == hero)
            return promoteButton.Object;
        return portraits.Find(portrait => portrait.hero == heroToPromote)?.Object ?? promoteButton.Object;
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        bool areSkillsShown = tabIndex == SkillTab;
        skillList.Object.SetActive(areSkillsShown);
        statTable.Object.SetActive(!areSkillsShown);
        if (areSkillsShown)
            skillList.Show(hero!);
        else
            statTable.Show(hero!);
        ShowMissionArrow();
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        UpdatePage();
        if (windowType == eWindowType.HeroPromotion)
            ShowMissionArrow();
    }

    /// <summary>Keeps the page up to date, because heroes can level up by themselves.</summary>
    protected override void OnFixedStep()
    {
        if (World.EveryFrames(UpdateInterval) && hero?.level != shownLevel)
            UpdatePage();
    }

    /// <summary>Buys reinforcement levels for the shown hero.</summary>
    /// <param name="stepIndex">The index in <see cref="ReinforceSteps"/>.</param>
    /// <returns>False if the player can't pay for them.</returns>
    bool TryReinforce(int stepIndex)
    {
        int levels = ReinforceSteps[stepIndex];
        long rebirthPoints = hero!.GetReinforcePrice(levels);
        if (!Payment.TryPay(this, eAssetType.RebirthPoint, rebirthPoints))
            return false;
        hero.IncreaseReinforceLevel(levels);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, heroCard.Portrait);
        UpdatePage();
        MissionManager.Instance.CompleteIfCurrent(HeroReinforce);
        return true;
    }

    void OnClick_OpenWindow(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window, hero!);
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
    }

    void HighlightShownHero()
    {
        foreach (HeroStripPortrait portrait in portraits)
            portrait.SetSelected(portrait.hero == hero);
    }
}
