namespace Vellicor.Game;

/// <summary>A row in the party's list: a hero, and buttons that raise its level for silver.</summary>
public sealed class HeroRow : Component
{
    /// <summary>The row checks every 30 frames whether the hero has changed.</summary>
    const int UpdateInterval = 30;

    /// <summary>Seconds for which the effect of a new level is shown.</summary>
    const float EffectTime = 0.5f;

    /// <summary>How many levels the row's three buttons buy.</summary>
    static readonly int[] levelSteps = [1, 10, 100];

    readonly PriceButton[] levelUpButtons = new PriceButton[levelSteps.Length];

    HeroCard card = null!;    // assigned by Build
    KitButton row = null!;

    /// <summary>Replaces the three buttons that buy levels when the hero has reached the highest level.</summary>
    KitButton maxLevelButton = null!;

    /// <summary>The level, the reinforcement level and the grade that the card shows now.</summary>
    int prevLevel, prevReinforce, prevGrade;

    /// <summary>The hero's level, and the highest level that the hero could reach, when the buttons that buy levels were updated last.</summary>
    int offeredAtLevel, offeredAtLimitLevel;

    public Hero hero { get; private set; } = null!;
    public Sprite Portrait => card.Portrait;
    public SceneObject FirstLevelUpButton => levelUpButtons[0].Object;

    internal static HeroRow Build(SceneObject list, Hero hero)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroRow heroRow = row.Object.AddComponent<HeroRow>();
        heroRow.row = row;
        heroRow.hero = hero;
        row.Clicked = heroRow.OnClick_Item;
        row.AcceptsRapidClicks = true;

        heroRow.card = HeroCard.Build(row.Face);
        heroRow.BuildButtons();
        heroRow.card.Init(hero);
        heroRow.card.MarkWhile(() => hero.IsGrowthDue);
        heroRow.UpdateInfo();
        return heroRow;
    }

    void BuildButtons()
    {
        for (int i = 0; i < levelSteps.Length; i++)
        {
            int stepIndex = i;
            levelUpButtons[i] = Kit.PriceButton(row.Face, HeroCard.GetButtonBox(i), "", eAssetType.Silver, price: 0, clicked: null);
            KitButton button = levelUpButtons[i].KitButton;
            button.Button.IsClickableWhenDisabled = true;
            HeldRepeat.Add(button, () => TryBuyOfferedLevels(stepIndex));
        }
        BuildMaxLevelButton();
    }

    /// <summary>Builds the button that covers the room of all level buttons.</summary>
    void BuildMaxLevelButton()
    {
        Rect firstBox = HeroCard.GetButtonBox(0);
        Rect lastBox = HeroCard.GetButtonBox(levelSteps.Length - 1);
        Rect wholeBox = firstBox with { Width = lastBox.Right - firstBox.X };
        maxLevelButton = Kit.Button(row.Face, wholeBox, "최대 레벨", ExplainLimit);
        maxLevelButton.IsEnabled = false;
        maxLevelButton.Button.IsClickableWhenDisabled = true;
    }

    public void UpdateInfo()
    {
        prevLevel = hero.level;
        prevReinforce = hero.reinforceLevel;
        prevGrade = hero.grade;
        card.UpdateInfo(hero);
        ApplyLimitAndUpdateOffers();
    }

    /// <summary>Lowers the hero's level if it is above the limit, and updates which levels the player can buy.</summary>
    void ApplyLimitAndUpdateOffers()
    {
        int limitLevel = Hero.GetLimitLevel();
        LowerLevelToLimit(limitLevel);
        bool areOffersOutdated = hero.level != offeredAtLevel || limitLevel != offeredAtLimitLevel;
        if (areOffersOutdated)
            UpdateOffers(limitLevel);
        foreach (PriceButton levelUpButton in levelUpButtons)
            levelUpButton.IsPayable = Hero.IsPayableLevelUp(levelUpButton.Price);
    }

    /// <summary>
    /// Lowers the hero's level to the limit if it is higher. This happens when the player has removed the artifact that had raised the limit.
    /// </summary>
    void LowerLevelToLimit(int limitLevel)
    {
        if (hero.level > limitLevel)
            hero.SetLevel(limitLevel);
    }

    /// <summary>Shows new levels and grades of the hero, and updates the buttons that buy levels. Called in each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (!World.EveryFrames(UpdateInterval))
            return;
        bool hasHeroChanged = hero.level != prevLevel || hero.reinforceLevel != prevReinforce || hero.grade != prevGrade;
        if (hasHeroChanged)
            UpdateInfo();
        else
            ApplyLimitAndUpdateOffers();
    }

    /// <summary>Buys levels for the hero.</summary>
    /// <returns>False when the player lacks the silver, or the hero has reached the highest level.</returns>
    public bool DoLevelUp(int increaseLevel)
    {
        if (!hero.BuyLevels(increaseLevel))
        {
            ApplyLimitAndUpdateOffers();
            return false;
        }
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroLevelUp);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, Portrait, EffectTime);
        HeroUI.Instance.UpdateAll();
        return true;
    }

    /// <summary>Highlights the row, and marks or unmarks the hero on the battlefield.</summary>
    public void SetSelect(bool select)
    {
        row.IsChosen = select;
        UnitManager.Instance.GetUnitOf(hero)?.ShowRing(select);
    }

    public bool IsSelected() => row.IsChosen;

    /// <summary>
    /// Writes levels and prices on the buttons. Near the highest level, a button sells only the levels that remain up to it. At the highest level, a single button
    /// takes the place of all others.
    /// </summary>
    void UpdateOffers(int limitLevel)
    {
        offeredAtLevel = hero.level;
        offeredAtLimitLevel = limitLevel;
        bool isAtLimit = hero.level >= limitLevel;
        maxLevelButton.Object.SetActive(isAtLimit);
        for (int i = 0; i < levelSteps.Length; i++)
        {
            PriceButton levelUpButton = levelUpButtons[i];
            levelUpButton.Object.SetActive(!isAtLimit);
            int levelCount = hero.GetBuyableLevelCount(levelSteps[i]);
            levelUpButton.SetPrice(eAssetType.Silver, hero.GetAmountForLevelUp(levelCount));
            levelUpButton.KitButton.Caption!.Text = Locale.Text("+{0} 레벨업", levelCount);
        }
        Kit.EqualizeSizes(levelUpButtons.Select(levelUpButton => levelUpButton.KitButton.Caption!));
    }

    /// <summary>
    /// Called for a click on a level button, and again and again while the button is pressed. A click buys exactly the levels that the button offers.
    /// A pressed button also buys fewer levels at once when the silver doesn't suffice for all of them, until nothing is left.
    /// </summary>
    /// <returns>Whether levels were bought.</returns>
    bool TryBuyOfferedLevels(int stepIndex)
    {
        Button button = levelUpButtons[stepIndex].KitButton.Button;
        bool isHeldDown = button.IsPressed;
        if (isHeldDown)
            return TryBuyLargestAffordableStep(stepIndex);
        if (DoLevelUp(levelSteps[stepIndex]))
            return true;
        Toast.Show(eToastMessage.NotEnoughAsset);
        return false;
    }

    /// <summary>
    /// Buys 100, 10 or 1 levels at once. Begins with the number at the given index of levelSteps, and tries the next smaller one if the player can't pay.
    /// </summary>
    /// <returns>False if the player can't even pay for one level.</returns>
    bool TryBuyLargestAffordableStep(int largestStepIndex)
    {
        for (int i = largestStepIndex; i >= 0; i--)
            if (DoLevelUp(levelSteps[i]))
                return true;
        return false;
    }

    /// <summary>The first click on a row selects the hero. A click on the selected hero opens its page.</summary>
    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        if (!IsSelected())
        {
            HeroUI.Instance.SelectRow(this);
            return;
        }
        HeroUI.Instance.ShowHeroInfo(hero);
        IgnoreThirdQuickTouch();
    }

    /// <summary>
    /// Ignores further quick touches. Otherwise, a third touch on the hero's row would press a button of the hero's page, which has just opened there.
    /// </summary>
    void IgnoreThirdQuickTouch() => World.Pointer.IgnoreRepeatedTouches();

    /// <summary>Shows a tooltip with the artifact that raises the highest level of heroes. Nothing else raises it.</summary>
    void ExplainLimit()
    {
        SoundManager.PlayButtonClick();
        UserArtifactInfo heroesBook = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        ToolTip.Instance.ShowWindowToolTip(maxLevelButton.Object, heroesBook.GetName(), heroesBook.GetDescription());
    }
}
