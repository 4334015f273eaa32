namespace Vellicor.Game;

/// <summary>The catalogue of all heroes: what they are and can do, and the way to own them.</summary>
public sealed partial class AllHeroList : Component, iShow, iShow<UserCharacterInfo>, iMessageBox
{
    readonly List<AllHeroItem> allHeroList = [];
    readonly List<HeroJobButtonItem> heroJobButtonList = [];
    UserCharacterInfo? selectedHero;

    public void Show()
    {
        if (allHeroList.Count == 0)
            AddHeroes();
        UpdateOwned();
        selectedHero = null;
        Toast.Instance.Hide(hideAll: false);
        ShowTab(eUnitJob.Max);
        CallAfter(0.5f, ShowQuestArrow);
    }

    /// <summary>With this hero chosen.</summary>
    public void Show(UserCharacterInfo hero)
    {
        Show();
        int index = allHeroList.FindIndex(item => item.hero == hero);
        SetSelect(allHeroList[index]);
        list.Scroll.JumpTo(index / Columns * RowPitch);
    }

    /// <param name="job">Max for all.</param>
    public void ShowTab(eUnitJob job)
    {
        foreach (HeroJobButtonItem button in heroJobButtonList)
            button.SetSelect(button.UnitJob == job);
        foreach (AllHeroItem item in allHeroList)
            item.Object.SetActive(job == eUnitJob.Max || item.hero.GetJob() == job);
        list.Reposition();
        list.Scroll.ResetView();
        if (allHeroList.Find(item => item.Object.ActiveSelf) is { } first)
            SetSelect(first);
    }

    public void SetSelect(AllHeroItem chosen)
    {
        foreach (AllHeroItem item in allHeroList)
            item.SetSelect(item == chosen);
        ShowHero(chosen.hero);
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.NeedAssetQuestion && result != eMessageBoxResult.Confirm)
            ShowQuestArrow();
    }

    /// <summary>All heroes below one another, with their stats.</summary>
    void OnClick_Compare()
    {
        SoundManager.PlayButtonClick();
        this.CloseContainingWindow(eMessageBoxResult.Close);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        HeroUI.Instance.ShowMenu(eHeroMenu.Shop, tabIndex: 0);
    }

    void ShowHero(UserCharacterInfo hero)
    {
        if (hero == selectedHero)
            return;
        selectedHero = hero;
        eUnitJob job = hero.GetJob();
        icon.Init(hero);
        heroName.Text = $"{hero.GetHeroName()} - {hero.GetJobName()}";
        heroWeapon.Text = Phrase.NameAndValue(Locale.Text("주무기"), Util.GetWeaponString(job));
        heroArmor.Text = Phrase.NameAndValue(Locale.Text("방어구"), Util.GetArmorString(job));
        heroWeaponIcon.SpriteName = Util.GetWeaponIcon(job);
        // Whoever can wear the heavier armour can wear all that is lighter.
        for (int i = 0; i < heroArmorIcon.Length; i++)
            heroArmorIcon[i].Object.SetActive((int)Util.GetArmorType(job) > i);
        heroArmor.Object.X = heroArmorIcon[(int)Util.GetArmorType(job) - 1].Object.X + ArmorSize + 8f;
        List<SkillData> skills = hero.GetAllSkillList();
        for (int i = 0; i < skillIcon.Length; i++)
            skillIcon[i].Init(skills[i]);
        statGraph.Show(hero);
        ShowPrice(hero);
        ShowQuestArrow();
    }

    void ShowPrice(UserCharacterInfo hero)
    {
        int price = hero.GetAmountForPurchase();
        purchase.Object.SetActive(!hero.purchased);
        purchase.Button.Caption!.Text = Locale.Text(price == 0 ? "무료" : "구입");
        purchase.ShowPrice(eAssetType.Jewel, price);
    }

    void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        UserCharacterInfo hero = selectedHero!;
        long price = hero.GetAmountForPurchase();
        if (price == 0)
            Payment.TryBuy(this, eAssetType.Jewel, price, () => DoPurchaseHero(hero));
        else
            Payment.AskToBuy(this, eAssetType.Jewel, price, "영웅 구입", "해당 영웅을 구입할까요?", "구입", () => DoPurchaseHero(hero));
    }

    /// <summary>The price has been paid.</summary>
    void DoPurchaseHero(UserCharacterInfo hero)
    {
        hero.purchased = hero.beforePurchased = true;
        if (hero.GetAmountForPurchase() > 0)
            DataManager.Instance.IncreaseArchivementCount(eArchivementID.TeamMember, 1);
        CelebrationScreen.Show(new Celebration($"{hero.GetHeroName()} - {hero.GetJobName()}") { Hero = hero.unitID, Stars = hero.GetGrade() }, () => Toast.Show("영웅을 구매했습니다."));
        purchase.Object.SetActive(false);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroPurchase);
        UpdateOwned();
        HeroUI.Instance.UpdateAfterPurchase();
    }

    /// <summary>Owned heroes have a tick.</summary>
    void UpdateOwned()
    {
        foreach (AllHeroItem item in allHeroList)
            item.UpdatePurchaseFrame();
    }

    internal static bool IsFree(UserCharacterInfo hero) => !hero.purchased && hero.GetAmountForPurchase() == 0;

    /// <summary>The mark on the way here means the first one who costs nothing, unless the mission points the way.</summary>
    bool IsNext(UserCharacterInfo hero) => IsFree(hero) && HeroUI.CanGetFreeHero
        && MissionManager.Instance.GetCurrentMissionID() != eMissionID.HeroPurchase && allHeroList.Find(item => IsFree(item.hero))?.hero == hero;

    /// <summary>Points at the first hero that joins without a price, and at the button for it once such a hero is chosen.</summary>
    void ShowQuestArrow()
    {
        SceneObject? target = selectedHero is not null && IsFree(selectedHero)
            ? purchase.Object
            : allHeroList.Find(item => IsFree(item.hero))?.Object;
        if (target is not null)
            MissionManager.Instance.ShowArrowIfCurrent(eMissionID.HeroPurchase, target);
    }

    void AddHeroes()
    {
        foreach (UserCharacterInfo hero in DataManager.Instance.userData.userCharacterData.GetAllCharacterList())
        {
            PoolingObjectInfo row = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.UI, nameof(AllHeroItem));
            row.SetParent(list.Content);
            AllHeroItem item = row.go.GetRequiredComponent<AllHeroItem>();
            item.Init(hero, SetSelect);
            item.MarkWhile(() => IsNext(hero));
            allHeroList.Add(item);
        }
    }
}
