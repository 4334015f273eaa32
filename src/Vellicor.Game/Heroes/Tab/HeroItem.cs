namespace Vellicor.Game;

/// <summary>A row of the party's list: a hero, and its next levels for silver.</summary>
public sealed class HeroItem : Component
{
    /// <summary>Frames from one look at the hero to the next.</summary>
    const int Interval = 30;
    const float EffectTime = 0.5f;

    static readonly int[] steps = [1, 10, 100];

    readonly PriceButton[] button = new PriceButton[steps.Length];
    HeroCard card = null!;    // bound by Build
    KitButton row = null!, maxLevel = null!;
    int prevLevel, prevReinforce, prevGrade;

    /// <summary>The level and the limit for which the buttons show their prices.</summary>
    (int Level, int Limit) priced;

    public UserCharacterInfo hero { get; private set; } = null!;
    public Sprite Portrait => card.Portrait;
    public SceneObject FirstLevelUpButton => button[0].Object;

    internal static HeroItem Build(SceneObject list, UserCharacterInfo hero)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, HeroCard.Width, HeroCard.Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroItem item = row.Object.AddComponent<HeroItem>();
        (item.row, item.hero, row.Clicked, row.AllowsRapidTouches) = (row, hero, item.OnClick_Item, true);
        item.card = HeroCard.Build(row.Content);
        for (int i = 0; i < steps.Length; i++)
        {
            int step = i;
            PriceButton levelUp = item.button[i] = Kit.PriceButton(row.Content, HeroCard.GetButtonBox(i), "", eAssetType.Silver, 0, clicked: null);
            levelUp.Button.Button.IsClickableWhenDisabled = true;
            HeldRepeat.Add(levelUp.Button, () => item.LevelUp(step));
        }
        Rect first = HeroCard.GetButtonBox(0), last = HeroCard.GetButtonBox(steps.Length - 1);
        item.maxLevel = Kit.Button(row.Content, first with { Width = last.Right - first.X }, "최대 레벨", item.ExplainLimit);
        (item.maxLevel.IsEnabled, item.maxLevel.Button.IsClickableWhenDisabled) = (false, true);
        item.card.Init(hero);
        item.card.MarkWhile(() => hero.IsGrowthDue);
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        (prevLevel, prevReinforce, prevGrade) = (hero.level, hero.reinforceLevel, hero.grade);
        card.UpdateInfo(hero);
        UpdateButton();
    }

    public void UpdateButton()
    {
        int limit = UserCharacterInfo.GetLimitLevel();
        if (hero.level > limit)
            hero.SetLevel(limit);
        if ((hero.level, limit) != priced)
            SetPrices(limit);
        foreach (PriceButton levelUp in button)
            levelUp.IsPayable = UserCharacterInfo.IsPayableLevelUp(levelUp.Price);
    }

    /// <summary>On each step of a battle.</summary>
    public void BattleUpdate()
    {
        if (!World.EveryFrames(Interval))
            return;
        if ((hero.level, hero.reinforceLevel, hero.grade) != (prevLevel, prevReinforce, prevGrade))
            UpdateInfo();
        else
            UpdateButton();
    }

    public bool DoLevelUp(int increaseLevel)
    {
        if (!hero.BuyLevels(increaseLevel))
        {
            UpdateButton();
            return false;
        }
        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroLevelUp);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, Portrait, EffectTime);
        HeroUI.Instance.UpdateAll();
        return true;
    }

    /// <summary>The chosen hero is marked on the battlefield as well.</summary>
    public void SetSelect(bool select)
    {
        row.IsChosen = select;
        UnitManager.Instance.GetHero(hero)?.ShowSelected(select);
    }

    public bool IsSelected() => row.IsChosen;

    /// <summary>Near the limit a button sells what the limit leaves.</summary>
    void SetPrices(int limit)
    {
        priced = (hero.level, limit);
        bool isOver = hero.level >= limit;
        maxLevel.Object.SetActive(isOver);
        for (int i = 0; i < steps.Length; i++)
        {
            button[i].Object.SetActive(!isOver);
            int levels = hero.GetBuyableLevelCount(steps[i]);
            button[i].SetPrice(eAssetType.Silver, hero.GetAmountForLevelUp(levels));
            button[i].Button.Caption!.Text = Locale.Text("+{0} 레벨업", levels);
        }
        Kit.EqualizeSizes(button.Select(each => each.Button.Caption!));
    }

    /// <summary>A touch buys what the button says or nothing. A held button goes on in smaller steps until the silver ends.</summary>
    bool LevelUp(int step)
    {
        if (button[step].Button.Button.IsPressed)
            return steps.Take(step + 1).Reverse().Any(DoLevelUp);
        if (DoLevelUp(steps[step]))
            return true;
        Toast.Show(eToastMessage.NotEnoughAsset);
        return false;
    }

    /// <summary>The first touch chooses the hero, the next one tells all about it.</summary>
    void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        if (!IsSelected())
        {
            HeroUI.Instance.SetSelect(this, justSelect: false);
            return;
        }
        HeroUI.Instance.ShowHeroInfo(hero);
        World.Pointer.IgnoreRepeatedTouches();    // a third touch buys nothing there
    }

    /// <summary>Only an artifact leads on.</summary>
    void ExplainLimit()
    {
        SoundManager.PlayButtonClick();
        UserArtifactInfo book = DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.HerosBook);
        ToolTip.Instance.ShowWindowToolTip(maxLevel.Object, book.GetName(), book.GetDescript());
    }
}
