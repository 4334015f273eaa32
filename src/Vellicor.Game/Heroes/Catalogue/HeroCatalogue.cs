namespace Vellicor.Game;

/// <summary>
/// The hero catalogue: a window with all heroes of the game. It shows the stats and skills of the selected hero, and sells those that the player doesn't own.
/// </summary>
public sealed partial class HeroCatalogue : Component, iShow, iShow<Hero>, iWindowListener
{
    readonly List<CatalogueHeroCard> heroCards = [];
    readonly List<HeroJobButton> jobButtons = [];
    Hero? selectedHero;

    public void Show()
    {
        if (heroCards.Count == 0)
            AddHeroes();
        UpdateSigns();
        selectedHero = null;
        Toast.Instance.Hide(hideAll: false);
        ShowHeroesOfJob(HeroJobButton.AllJobs);
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    /// <summary>Opens the catalogue, selects this hero and scrolls to it.</summary>
    public void Show(Hero hero)
    {
        Show();
        int index = heroCards.FindIndex(card => card.hero == hero);
        SelectCard(heroCards[index]);
        int row = index / Columns;
        list.Scroll.JumpTo(row * RowPitch);
    }

    /// <summary>Lists the heroes of a job, and selects the first one.</summary>
    /// <param name="job"><see cref="HeroJobButton.AllJobs"/> lists all heroes.</param>
    public void ShowHeroesOfJob(eUnitJob job)
    {
        foreach (HeroJobButton button in jobButtons)
            button.SetSelected(button.Job == job);
        foreach (CatalogueHeroCard card in heroCards)
            card.Object.SetActive(job == HeroJobButton.AllJobs || card.hero.GetJob() == job);
        list.Reposition();
        list.Scroll.ResetView();

        CatalogueHeroCard? firstCard = heroCards.Find(card => card.Object.ActiveSelf);
        if (firstCard is not null)
            SelectCard(firstCard);
    }

    public void SelectCard(CatalogueHeroCard selectedCard)
    {
        foreach (CatalogueHeroCard card in heroCards)
            card.SetSelected(card == selectedCard);
        ShowHero(selectedCard.hero);
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.NeedAssetQuestion && result != eWindowResult.Confirm)
            ShowMissionArrow();
    }

    /// <summary>Closes the catalogue, and opens the screen that compares the stats of all heroes.</summary>
    void OnClick_Compare()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eWindowResult.Close);
        MainMenu.Instance.ShowMenu(eMainMenu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.Comparison, tabIndex: 0);
    }

    void ShowHero(Hero hero)
    {
        if (hero == selectedHero)
            return;
        selectedHero = hero;
        heroIcon.Init(hero);
        nameLabel.Text = $"{hero.GetHeroName()} - {hero.GetJobName()}";
        ShowGear(hero.GetJob());

        List<SkillData> skills = hero.GetAllSkills();
        for (int i = 0; i < skillIcons.Length; i++)
            skillIcons[i].Init(skills[i]);
        statGraph.Show(hero);
        ShowPrice(hero);
        ShowMissionArrow();
    }

    /// <summary>Shows which weapon and armour a job can use.</summary>
    void ShowGear(eUnitJob job)
    {
        weaponLabel.Text = Phrase.NameAndValue(Locale.Text("주무기"), Util.GetWeaponName(job));
        armorLabel.Text = Phrase.NameAndValue(Locale.Text("방어구"), Util.GetArmorName(job));
        weaponIcon.SpriteName = Util.GetWeaponIcon(job);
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
            armorIcons[i].Object.SetActive(armorTypes[i].Type <= heaviestType);

        Sprite lastVisibleIcon = armorIcons.Last(armorIcon => armorIcon.Object.ActiveSelf);
        armorLabel.Object.X = lastVisibleIcon.Object.X + GearIconSize + textMargin;
    }

    void ShowPrice(Hero hero)
    {
        int price = hero.GetPurchasePrice();
        purchaseButton.Object.SetActive(!hero.purchased);
        purchaseButton.KitButton.Caption!.Text = Locale.Text(price == 0 ? "무료" : "구입");
        purchaseButton.ShowPrice(eAssetType.Jewel, price);
    }

    /// <summary>Buys the selected hero. The player has to confirm the purchase, unless the hero costs nothing.</summary>
    void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        Hero hero = selectedHero!;
        long price = hero.GetPurchasePrice();
        if (price == 0)
            Payment.TryBuy(this, eAssetType.Jewel, price, () => GiveHeroToPlayer(hero));
        else
            Payment.AskToBuy(this, eAssetType.Jewel, price, title: "영웅 구입", message: "해당 영웅을 구입할까요?", ok: "구입", giveGoods: () => GiveHeroToPlayer(hero));
    }

    /// <summary>Gives the player a new hero. The achievement for new heroes only counts those who cost something.</summary>
    void GiveHeroToPlayer(Hero hero)
    {
        MarkAsPurchased(hero);
        bool hasPrice = hero.GetPurchasePrice() > 0;
        if (hasPrice)
            DataManager.Instance.IncreaseAchievementCount(eAchievementID.TeamMember, 1);

        CelebrateNewHero(hero);
        purchaseButton.Object.SetActive(false);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroPurchase);
        UpdateSigns();
        HeroUI.Instance.UpdateAfterPurchase();
    }

    static void MarkAsPurchased(Hero hero)
    {
        hero.purchased = true;
        hero.beforePurchased = true;    // stays true when the player deletes the hero
    }

    static void CelebrateNewHero(Hero hero)
    {
        var celebration = new Celebration($"{hero.GetHeroName()} - {hero.GetJobName()}") { Hero = hero.unitID, Stars = hero.GetGrade() };
        CelebrationScreen.Show(celebration, () => Toast.Show("영웅을 구매했습니다."));
    }

    /// <summary>Shows which heroes the player owns, and which ones he can get without paying.</summary>
    void UpdateSigns()
    {
        foreach (CatalogueHeroCard card in heroCards)
            card.UpdateSign();
    }

    /// <summary>Whether the player doesn't own the hero yet and can get the hero without paying.</summary>
    internal static bool IsFree(Hero hero) => !hero.purchased && hero.GetPurchasePrice() == 0;

    CatalogueHeroCard? FindCardOfFirstFreeHero() => heroCards.Find(card => IsFree(card.hero));

    /// <summary>
    /// Whether the hero has a red dot in the list. While the player owns too few heroes for a whole party, the first hero who costs nothing has one. During the
    /// mission for new heroes, an arrow points at that hero instead.
    /// </summary>
    bool ShouldMark(Hero hero)
    {
        if (!IsFree(hero) || !HeroUI.CanGetFreeHero)
            return false;
        bool isMissionCurrent = MissionManager.Instance.GetCurrentMissionID() == eMissionID.HeroPurchase;
        return !isMissionCurrent && FindCardOfFirstFreeHero()?.hero == hero;
    }

    /// <summary>
    /// During the mission for new heroes, points the arrow at the first hero in the list who costs nothing. Once such a hero is selected, points at the button
    /// that buys the hero.
    /// </summary>
    void ShowMissionArrow()
    {
        bool isFreeHeroSelected = selectedHero is not null && IsFree(selectedHero);
        SceneObject? control = isFreeHeroSelected ? purchaseButton.Object : FindCardOfFirstFreeHero()?.Object;
        if (control is not null)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroPurchase, control);
    }

    void AddHeroes()
    {
        foreach (Hero hero in DataManager.Instance.userData.heroData.GetAllHeroList())
        {
            PoolingObjectInfo pooledCard = PoolingManager.Instance.TakeFromPool(eGamePrefabType.UI, nameof(CatalogueHeroCard));
            pooledCard.SetParent(list.Content);
            CatalogueHeroCard card = pooledCard.Object.GetRequiredComponent<CatalogueHeroCard>();
            card.Init(hero, SelectCard);
            card.MarkWhile(() => ShouldMark(hero));
            heroCards.Add(card);
        }
    }
}
