using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>
/// All about one of the player's heroes: its stats and skills, and what makes it stronger. The strip of all owned heroes
/// below leads to the next one.
/// </summary>
public sealed partial class HeroInfoUI : SingletonMono_Destroyable<HeroInfoUI>, iMessageBox, iTabControl
{
    const float EffectTime = 0.5f;

    /// <summary>Of the strip's heroes, so many are seen before the one to which it scrolls.</summary>
    const int HeroesBefore = 3;

    /// <summary>Steps from one look at the hero's level to the next.</summary>
    const int Interval = 30;

    /// <summary>Reinforcements that a touch buys.</summary>
    internal static readonly int[] ReinforceSteps = [1, 10, 100];

    readonly List<HeroInfoItem> heroList = [];
    UserCharacterInfo? hero;
    int shownLevel;

    public void Init() => UpdateHeroList();

    /// <summary>After heroes were bought or placed.</summary>
    public void UpdateHeroList()
    {
        heroList.Clear();
        Util.DestroyChild(strip.Object);
        foreach (UserCharacterInfo owned in DataManager.Instance.userData.userCharacterData.GetAllPurchasedCharacterListForCharacterInventory(sort: true, excludeIslandHero: false))
            heroList.Add(HeroInfoItem.Build(strip.Object, owned));
        strip.ColumnCount = Math.Max(1, heroList.Count);
        strip.Reposition();
        stripView.ContentLength = heroList.Count * strip.CellPitch.X;
        MarkSelected();
    }

    /// <param name="setFocus">Scrolls the strip to the hero.</param>
    public void Show(UserCharacterInfo hero, bool setFocus)
    {
        this.hero = hero;
        card.Init(hero);
        UpdateInfo();
        MarkSelected();
        if (setFocus)
            stripView.JumpTo((heroList.FindIndex(item => item.hero == hero) - HeroesBefore) * strip.CellPitch.X);
        DeviceManager.Instance.AddBackMenuQueue(eMainManu.Hero);
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
        ShowQuestArrow();
    }

    /// <summary>After the shown hero has changed.</summary>
    public void UpdateInfo()
    {
        if (hero is null)
            return;
        shownLevel = hero.level;
        card.UpdateInfo(hero);
        UpdateReinforceButton();
        promoteButton.IsEnabled = !hero.IsHeroMaxGrade();
        statMaxButton.Object.SetActive(hero.GetPriceGrade() < UserCharacterInfo.GetMaxHeroGrade());
        ability.UpdateInfo();
        skillList.UpdateSkill();
        if (UnitManager.Instance.GetHero(hero) is { } unit && !unit.IsDead())
            unit.UpdateHp(0);    // it looks at its stats anew
    }

    public void UpdateReinforceButton()
    {
        for (int i = 0; i < ReinforceSteps.Length; i++)
            reinforceButton[i].ShowPrice(eAssetType.RebirthPoint, hero!.GetAmountHonorForReinforce(ReinforceSteps[i]));
    }

    public bool IsShow() => Object.IsActive;

    /// <summary>Points at what the beginner's mission asks for, or back to the list.</summary>
    public void ShowQuestArrow()
    {
        if (!IsShow())
            return;
        switch (MissionManager.Instance.GetCurrentMissionID())
        {
            case HeroLevelUp or Rebirth or HeroPurchase or HeroFormation:
                SelectArrow.Instance.DoHide();
                MainMenu.Instance.ShowArrow(eMainManu.Hero);
                break;
            case HeroReinforce:
                SelectArrow.Instance.DoShow(reinforceButton[0].Object);
                break;
            case HeroPromote:
                UserCharacterInfo next = DataManager.Instance.userData.userCharacterData.GetHeroToPromote(hero!);
                SelectArrow.Instance.DoShow(heroList.Find(item => item.hero == next && next != hero)?.Object ?? promoteButton.Object);
                break;
            case HeroSkillLevelUp:
                skillList.ShowQuestArrow();
                break;
        }
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        skillList.Object.SetActive(tabIndex == 0);
        ability.Object.SetActive(tabIndex == 1);
        if (tabIndex == 0)
            skillList.Show(hero!);
        else
            ability.Show(hero!);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        UpdateInfo();
        if (messageBoxType == eMessageBoxType.HeroPromotion)
            ShowQuestArrow();
    }

    /// <summary>Bought hours of levels go on meanwhile.</summary>
    protected override void OnFixedStep()
    {
        if (World.EveryFrames(Interval) && hero?.level != shownLevel)
            UpdateInfo();
    }

    /// <returns>Whether it can be paid once more.</returns>
    bool Reinforce(int step)
    {
        int levels = ReinforceSteps[step];
        if (!Payment.TryTakePrice(this, eAssetType.RebirthPoint, hero!.GetAmountHonorForReinforce(levels)))
            return false;
        hero.IncreaseReinforceLevel(levels);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, card.Portrait, EffectTime);
        UpdateInfo();
        MissionManager.Instance.CompleteIfCurrent(HeroReinforce);
        return reinforceButton[step].IsPayable;
    }

    void OnClick_Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window, hero!);
    }

    void OnClick_Close()
    {
        SoundManager.PlayButtonClick();
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
    }

    void MarkSelected()
    {
        foreach (HeroInfoItem item in heroList)
            item.SetSelect(item.hero == hero);
    }
}
