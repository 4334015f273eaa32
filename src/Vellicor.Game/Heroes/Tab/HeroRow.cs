namespace Vellicor.Game;

/// <summary>A row in the party's list: a hero, and buttons that raise its level for silver.</summary>
public sealed class HeroRow : Component
{
    /// <summary>The row checks every 30 frames whether the hero has changed.</summary>
    const int UpdateInterval = 30;

    /// <summary>How many levels the row's three buttons buy.</summary>
    static readonly int[] levelSteps = [1, 10, 100];

    readonly PriceButton[] levelUpButtons = new PriceButton[levelSteps.Length];

    HeroCard heroCard = null!;    // assigned by Build
    KitButton rowButton = null!;

    /// <summary>At the highest level, this wide button is shown instead of the three buttons that buy levels.</summary>
    KitButton maxLevelButton = null!;

    /// <summary>The level, the reinforce level and the grade that the card shows now.</summary>
    int shownLevel, shownReinforceLevel, shownGrade;

    /// <summary>The hero's level and the highest possible level at the time when the captions and prices of the level buttons were last updated.</summary>
    int offeredAtLevel, offeredAtMaxLevel;

    public Hero hero { get; private set; } = null!;
    public Sprite Portrait => heroCard.Portrait;
    public SceneObject FirstLevelUpButton => levelUpButtons[0].Object;

    internal static HeroRow Build(SceneObject list, Hero hero)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row", onClicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroRow heroRow = row.Object.AddComponent<HeroRow>();
        heroRow.rowButton = row;
        heroRow.hero = hero;
        row.Clicked = heroRow.OnClick_Row;
        row.AcceptsRapidClicks = true;

        heroRow.heroCard = HeroCard.Build(row.Face);
        heroRow.BuildButtons();
        heroRow.heroCard.Init(hero);
        heroRow.heroCard.MarkWhile(() => hero.IsGrowthDue);
        heroRow.UpdateCardAndButtons();
        return heroRow;
    }

    void BuildButtons()
    {
        for (int i = 0; i < levelSteps.Length; i++)
        {
            int stepIndex = i;
            levelUpButtons[i] = Kit.PriceButton(rowButton.Face, HeroCard.GetButtonBox(i), "", eAssetType.Silver, price: 0, onClicked: null);
            KitButton button = levelUpButtons[i].KitButton;
            button.IsClickableWhenDisabled = true;
            HeldRepeat.Add(button, () => TryBuyOfferedLevels(stepIndex));
        }
        BuildMaxLevelButton();
    }

    /// <summary>Builds the button that is shown at the highest level. It is as wide as the three buttons that buy levels, and covers their places.</summary>
    void BuildMaxLevelButton()
    {
        Rect firstBox = HeroCard.GetButtonBox(0);
        Rect lastBox = HeroCard.GetButtonBox(levelSteps.Length - 1);
        Rect wholeBox = firstBox with { Width = lastBox.Right - firstBox.X };
        maxLevelButton = Kit.Button(rowButton.Face, wholeBox, "최대 레벨", ExplainMaxLevel);
        maxLevelButton.IsEnabled = false;
        maxLevelButton.IsClickableWhenDisabled = true;
    }

    public void UpdateCardAndButtons()
    {
        shownLevel = hero.level;
        shownReinforceLevel = hero.reinforceLevel;
        shownGrade = hero.grade;
        heroCard.UpdateLevelAndStats(hero);
        LowerLevelToMax();
        UpdateLevelUpButtons();
    }

    void UpdateLevelUpButtons()
    {
        int maxLevelOfHeroes = Hero.GetMaxLevel();
        bool arePricesOutdated = hero.level != offeredAtLevel || maxLevelOfHeroes != offeredAtMaxLevel;
        if (arePricesOutdated)
            WriteLevelsAndPrices(maxLevelOfHeroes);
        foreach (PriceButton levelUpButton in levelUpButtons)
            levelUpButton.IsPayable = Hero.CanPayForLevels(levelUpButton.Price);
    }

    /// <summary>
    /// Lowers the hero's level to the highest possible one. It can only be higher after the player has removed the artifact that raises the highest level.
    /// </summary>
    void LowerLevelToMax()
    {
        int maxLevel = Hero.GetMaxLevel();
        if (hero.level > maxLevel)
            hero.SetLevel(maxLevel);
    }

    /// <summary>
    /// Called in each step of a battle. Updates the card and the buttons when the hero has got a new level or grade, and otherwise only the buttons.
    /// </summary>
    public void BattleUpdate()
    {
        if (!World.EveryFrames(UpdateInterval))
            return;
        bool hasHeroChanged = hero.level != shownLevel || hero.reinforceLevel != shownReinforceLevel || hero.grade != shownGrade;
        if (hasHeroChanged)
        {
            UpdateCardAndButtons();
            return;
        }
        LowerLevelToMax();
        UpdateLevelUpButtons();
    }

    /// <summary>Buys levels for the hero.</summary>
    /// <returns>False when the player lacks the silver, or the hero has reached the highest level.</returns>
    public bool TryBuyLevels(int levelCount)
    {
        if (!hero.TryBuyLevels(levelCount))
        {
            LowerLevelToMax();
            UpdateLevelUpButtons();
            return false;
        }
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroLevelUp);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, Portrait);
        HeroUI.Instance.UpdateRows();
        return true;
    }

    /// <summary>Highlights the row, and shows or hides the ring around the hero on the battlefield.</summary>
    public void SetSelected(bool isSelected)
    {
        rowButton.IsChosen = isSelected;
        UnitManager.Instance.GetUnitOf(hero)?.ShowRing(isSelected);
    }

    public bool IsSelected() => rowButton.IsChosen;

    /// <summary>
    /// Writes levels and prices on the buttons. Near the highest level, a button sells only the levels that remain up to it. At the highest level, a single
    /// button takes the place of all others.
    /// </summary>
    void WriteLevelsAndPrices(int maxLevel)
    {
        offeredAtLevel = hero.level;
        offeredAtMaxLevel = maxLevel;
        bool hasMaxLevel = hero.level >= maxLevel;
        maxLevelButton.Object.SetActive(hasMaxLevel);
        for (int i = 0; i < levelSteps.Length; i++)
        {
            PriceButton levelUpButton = levelUpButtons[i];
            levelUpButton.Object.SetActive(!hasMaxLevel);
            int levelCount = hero.GetBuyableLevelCount(levelSteps[i]);
            levelUpButton.SetPrice(eAssetType.Silver, hero.GetLevelPrice(levelCount));
            levelUpButton.KitButton.Caption!.Text = Locale.Text("+{0} 레벨업", levelCount);
        }
        Kit.EqualizeSizes(levelUpButtons.Select(levelUpButton => levelUpButton.KitButton.Caption!));
    }

    /// <summary>
    /// Called for a click on a level button, and again and again while the button is held down. If the player can't pay for all levels that the button offers,
    /// a click buys nothing, while a button that is held down buys fewer levels instead.
    /// </summary>
    /// <returns>Whether levels were bought.</returns>
    bool TryBuyOfferedLevels(int stepIndex)
    {
        bool isHeldDown = levelUpButtons[stepIndex].KitButton.IsPressed;
        if (isHeldDown)
            return TryBuyLargestAffordableStep(stepIndex);
        if (TryBuyLevels(levelSteps[stepIndex]))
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
            if (TryBuyLevels(levelSteps[i]))
                return true;
        return false;
    }

    /// <summary>The first click on a row selects the hero. A click on the selected hero opens its page.</summary>
    void OnClick_Row()
    {
        SoundManager.PlayButtonClick();
        if (!IsSelected())
        {
            HeroUI.Instance.SelectRow(this);
            return;
        }
        HeroUI.Instance.ShowHeroInfo(hero);

        // Otherwise, a third quick touch would press a button of the hero's page, which has just opened in the place of the row.
        World.Pointer.IgnoreRepeatedTouches();
    }

    /// <summary>Shows a tooltip with the artifact that raises the highest level of heroes. Nothing else raises it.</summary>
    void ExplainMaxLevel()
    {
        SoundManager.PlayButtonClick();
        UserArtifactInfo heroesBook = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        ToolTip.Instance.ShowWindowToolTip(maxLevelButton.Object, heroesBook.GetName(), heroesBook.GetDescription());
    }
}
