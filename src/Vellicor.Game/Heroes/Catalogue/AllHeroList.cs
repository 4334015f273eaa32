namespace Vellicor.Game;

/// <summary>
/// The hero catalogue: a window with all heroes of the game. It shows the stats and skills of the selected hero, and sells those that the player doesn't own.
/// </summary>
public sealed partial class AllHeroList : Component, iShow, iShow<Hero>, iWindowListener
{
    /// <summary>Seconds until the window has opened and the mission's arrow can point at its buttons.</summary>
    const float ArrowDelay = 0.5f;

    readonly List<CatalogueHeroCard> allHeroList = [];
    readonly List<HeroJobButton> heroJobButtonList = [];
    Hero? selectedHero;

    public void Show()
    {
        if (allHeroList.Count == 0)
            AddHeroes();
        UpdateOwnedHeroes();
        selectedHero = null;
        Toast.Instance.Hide(hideAll: false);
        ShowTab(HeroJobButton.AllJobs);
        CallAfter(ArrowDelay, ShowQuestArrow);
    }

    /// <summary>Opens the catalogue, selects this hero and scrolls to it.</summary>
    public void Show(Hero hero)
    {
        Show();
        int index = allHeroList.FindIndex(card => card.hero == hero);
        SetSelect(allHeroList[index]);
        int row = index / Columns;
        list.Scroll.JumpTo(row * RowPitch);
    }

    /// <summary>Lists the heroes of a job, and selects the first one.</summary>
    /// <param name="job"><see cref="HeroJobButton.AllJobs"/> lists all heroes.</param>
    public void ShowTab(eUnitJob job)
    {
        foreach (HeroJobButton button in heroJobButtonList)
            button.SetSelect(button.UnitJob == job);
        foreach (CatalogueHeroCard card in allHeroList)
            card.Object.SetActive(job == HeroJobButton.AllJobs || card.hero.GetJob() == job);
        list.Reposition();
        list.Scroll.ResetView();

        CatalogueHeroCard? firstItem = allHeroList.Find(card => card.Object.ActiveSelf);
        if (firstItem is not null)
            SetSelect(firstItem);
    }

    public void SetSelect(CatalogueHeroCard selectedItem)
    {
        foreach (CatalogueHeroCard card in allHeroList)
            card.SetSelect(card == selectedItem);
        ShowHero(selectedItem.hero);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.NeedAssetQuestion && result != eWindowResult.Confirm)
            ShowQuestArrow();
    }

    /// <summary>Closes the catalogue, and opens the screen that compares the stats of all heroes.</summary>
    void OnClick_Compare()
    {
        SoundManager.PlayButtonClick();
        const eHeroMenu comparison = eHeroMenu.Shop;
        this.CloseContainingWindow(eWindowResult.Close);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(comparison, tabIndex: 0);
    }

    void ShowHero(Hero hero)
    {
        if (hero == selectedHero)
            return;
        selectedHero = hero;
        icon.Init(hero);
        heroName.Text = $"{hero.GetHeroName()} - {hero.GetJobName()}";
        ShowGear(hero.GetJob());

        List<SkillData> skills = hero.GetAllSkills();
        for (int i = 0; i < skillIcon.Length; i++)
            skillIcon[i].Init(skills[i]);
        statGraph.Show(hero);
        ShowPrice(hero);
        ShowQuestArrow();
    }

    /// <summary>Shows which weapon and armour a job can use.</summary>
    void ShowGear(eUnitJob job)
    {
        heroWeapon.Text = Phrase.NameAndValue(Locale.Text("주무기"), Util.GetWeaponName(job));
        heroArmor.Text = Phrase.NameAndValue(Locale.Text("방어구"), Util.GetArmorName(job));
        heroWeaponIcon.SpriteName = Util.GetWeaponIcon(job);
        ShowArmorIcons(heaviestType: Util.GetArmorType(job));
    }

    /// <summary>
    /// Shows an icon for each type of armour that a hero can wear, and a text to the right of the last icon. Heroes can wear their own type and all lighter
    /// ones.
    /// </summary>
    void ShowArmorIcons(eArmorType heaviestType)
    {
        const float textMargin = 8f;
        for (int i = 0; i < armorTypes.Length; i++)
            heroArmorIcon[i].Object.SetActive(armorTypes[i].Type <= heaviestType);

        Sprite lastVisibleIcon = heroArmorIcon.Last(armorIcon => armorIcon.Object.ActiveSelf);
        heroArmor.Object.X = lastVisibleIcon.Object.X + GearIconSize + textMargin;
    }

    void ShowPrice(Hero hero)
    {
        int price = hero.GetAmountForPurchase();
        purchaseButton.Object.SetActive(!hero.purchased);
        purchaseButton.KitButton.Caption!.Text = Locale.Text(price == 0 ? "무료" : "구입");
        purchaseButton.ShowPrice(eAssetType.Jewel, price);
    }

    /// <summary>Buys the selected hero. Asks the player before, unless the hero is free.</summary>
    void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        Hero hero = selectedHero!;
        long price = hero.GetAmountForPurchase();
        if (price == 0)
            Payment.TryBuy(this, eAssetType.Jewel, price, () => GiveHeroToPlayer(hero));
        else
            Payment.AskToBuy(this, eAssetType.Jewel, price, "영웅 구입", "해당 영웅을 구입할까요?", "구입", () => GiveHeroToPlayer(hero));
    }

    /// <summary>Gives the player a hero that has been paid for. A hero that costs nothing doesn't count for the achievement for new heroes.</summary>
    void GiveHeroToPlayer(Hero hero)
    {
        RememberPurchase(hero);
        bool wasFree = hero.GetAmountForPurchase() == 0;
        if (!wasFree)
            DataManager.Instance.IncreaseAchievementCount(eAchievementID.TeamMember, 1);

        CelebrateNewHero(hero);
        purchaseButton.Object.SetActive(false);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroPurchase);
        UpdateOwnedHeroes();
        HeroUI.Instance.UpdateAfterPurchase();
    }

    static void RememberPurchase(Hero hero)
    {
        hero.purchased = true;
        hero.beforePurchased = true;    // stays true when the player deletes the hero
    }

    static void CelebrateNewHero(Hero hero)
    {
        var celebration = new Celebration($"{hero.GetHeroName()} - {hero.GetJobName()}") { Hero = hero.unitID, Stars = hero.GetGrade() };
        CelebrationScreen.Show(celebration, () => Toast.Show("영웅을 구매했습니다."));
    }

    /// <summary>Shows a check mark on all heroes that the player owns.</summary>
    void UpdateOwnedHeroes()
    {
        foreach (CatalogueHeroCard card in allHeroList)
            card.UpdatePurchaseFrame();
    }

    /// <summary>Whether the player doesn't own the hero yet and can get it for free.</summary>
    internal static bool IsFree(Hero hero) => !hero.purchased && hero.GetAmountForPurchase() == 0;

    CatalogueHeroCard? FindFirstFreeHero() => allHeroList.Find(card => IsFree(card.hero));

    /// <summary>
    /// Whether the hero has a mark in the list. Only the first free hero has one, while the party has room for it. During the mission for new heroes there is
    /// no mark, because the mission's arrow points at that hero.
    /// </summary>
    bool IsMarked(Hero hero)
    {
        if (!IsFree(hero) || !HeroUI.CanGetFreeHero)
            return false;
        bool isMissionCurrent = MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPurchase;
        return !isMissionCurrent && FindFirstFreeHero()?.hero == hero;
    }

    /// <summary>
    /// During the mission for new heroes, points the arrow at the first free hero in the list. Once a free hero is selected, points at the button that buys it.
    /// </summary>
    void ShowQuestArrow()
    {
        bool isFreeHeroSelected = selectedHero is not null && IsFree(selectedHero);
        SceneObject? control = isFreeHeroSelected ? purchaseButton.Object : FindFirstFreeHero()?.Object;
        if (control is not null)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroPurchase, control);
    }

    void AddHeroes()
    {
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllHeroList())
        {
            PoolingObjectInfo row = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(CatalogueHeroCard));
            row.SetParent(list.Content);
            CatalogueHeroCard card = row.Object.GetRequiredComponent<CatalogueHeroCard>();
            card.Init(hero, SetSelect);
            card.MarkWhile(() => IsMarked(hero));
            allHeroList.Add(card);
        }
    }
}
