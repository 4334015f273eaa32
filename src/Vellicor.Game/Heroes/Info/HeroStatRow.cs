namespace Vellicor.Game;

/// <summary>
/// A row in the table of a hero's stats. If the hero's job can train the stat, the row has a button that buys the next training level for dust of souls. The
/// row for <see cref="BattlePower"/> shows the hero's battle power instead of a stat.
/// </summary>
public sealed class HeroStatRow : Component, iWindowListener
{
    public const float Height = 66f;

    /// <summary>Stands for the battle power, where a stat is expected.</summary>
    internal const eStatType BattlePower = eStatType.Max;

    const float ValueWidth = 110f;
    const float TrainButtonWidth = 124f;

    /// <summary>If the limit of a stat is at least this percentage, the stat counts as unlimited.</summary>
    const float NoLimitPercent = 99_900f;

    Label titleLabel = null!, abbreviatedValueLabel = null!, fullValueLabel = null!, maxValueLabel = null!;    // assigned by Build

    PriceButton trainButton = null!;
    eStatType stat;

    Hero? hero;

    static ItemInfo Dust => ItemData.Instance.GetItem(eItemID.DustOfSoul)!;

    /// <summary>Builds the headings above the columns of values.</summary>
    /// <param name="headings">The headings in Korean, from left to right.</param>
    public static void BuildHeadings(SceneObject parent, Rect box, params ReadOnlySpan<string> headings)
    {
        ListRow row = Kit.Row(parent, box, background: "");
        row.AddTitle();
        foreach (string heading in headings)
            row.AddColumn(ValueWidth, Locale.Text(heading)).Style = Theme.Hint with { Size = 16f };
        row.AddEmptyPart(TrainButtonWidth, box.Height);
    }

    internal static HeroStatRow Build(SceneObject list, eStatType stat)
    {
        const float buttonHeight = Height - 8f;

        ListRow row = Kit.Row(list, new Rect(0f, 0f, HeroCard.Width, Height), background: "well");
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroStatRow statRow = row.Object.AddComponent<HeroStatRow>();
        statRow.stat = stat;
        row.Object.AddComponent<Button>().Clicked = statRow.OnClick_Info;

        statRow.titleLabel = row.AddTitle();
        statRow.titleLabel.Style = Theme.Value with { Size = 18f };
        statRow.abbreviatedValueLabel = row.AddColumn(ValueWidth);
        statRow.fullValueLabel = row.AddColumn(ValueWidth);
        statRow.fullValueLabel.Style = Theme.Value with { Size = 18f };
        statRow.maxValueLabel = row.AddColumn(ValueWidth);
        statRow.maxValueLabel.Style = Theme.ValueName;

        // The button has a container of its own, which stays when the button is hidden. Otherwise the columns would move.
        SceneObject buttonContainer = row.AddEmptyPart(TrainButtonWidth, buttonHeight);
        statRow.trainButton = Kit.PriceButton(buttonContainer, new Rect(0f, 0f, TrainButtonWidth, buttonHeight), "레벨업", eAssetType.Item, price: 0, onClicked: null);
        HeldRepeat.AddPurchase(statRow.trainButton, statRow.TryBuyTrainingLevel);
        return statRow;
    }

    public void Init(Hero hero)
    {
        this.hero = hero;
        UpdateValuesAndPrice();
    }

    public void UpdateValuesAndPrice()
    {
        if (hero is null)
            return;
        if (stat == BattlePower)
        {
            titleLabel.Text = Locale.Text("전투력");
            ShowAmount(hero.GetTotalBattlePower(eUserInfoType.Normal));
        }
        else
        {
            titleLabel.Text = Util.GetStatName(stat, hero.GetJob()) + GetTrainingText(hero);
            if (Util.IsWholeAmount(stat))
                ShowAmount(hero.GetTotalStatLongValue(stat, eUserInfoType.Normal));
            else
                ShowPercentage(hero);
        }
        UpdateTrainButton(hero);
    }

    void UpdateTrainButton(Hero hero)
    {
        bool canJobTrainStat = Util.CanStatLevelUp(hero.GetJob(), stat);
        trainButton.Object.SetActive(canJobTrainStat);
        if (!canJobTrainStat)
            return;

        bool hasNextLevel = hero.CanStatLevelUp(stat);
        trainButton.ShowPrice(Dust, GetDustForNextLevel(hero), isOffered: hasNextLevel);
        trainButton.ShowCaptionOrLimit(!hasNextLevel, $"+{GetGainOfNextLevel(hero)}");
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateValuesAndPrice();

    void ShowAmount(long amount)
    {
        abbreviatedValueLabel.Text = amount.ToAbbFormat();
        fullValueLabel.Text = amount.ToNumberFormat();
        maxValueLabel.Text = "-";
    }

    void ShowPercentage(Hero hero)
    {
        float basePercent = stat == eStatType.CriticalDamage ? 100f * Unit.BaseCriticalBonus : 0f;
        float percent = hero.GetTotalStatFloatValue(stat, increaseLevel: 0, factor: 1f) * 100f + basePercent;
        string text = Phrase.Percent(percent.ToDecimalPointFormat(1));
        abbreviatedValueLabel.Text = text;
        fullValueLabel.Text = text;

        float limitPercent = DataManager.GetMaxRateInPercent(stat);
        maxValueLabel.Text = IsRealLimit(limitPercent) ? Phrase.Percent(limitPercent + basePercent) : "-";
    }

    /// <summary>Whether a limit keeps a stat from growing. Stats without a limit have 0, or a value so high that no hero reaches it.</summary>
    static bool IsRealLimit(float limitPercent) => limitPercent != 0f && limitPercent < NoLimitPercent;

    int GetDustForNextLevel(Hero hero) => hero.GetDustForFurtherStatLevel(stat, increaseLevel: 0);

    /// <summary>A line with the stat's training level and what training has added so far. Empty without any training.</summary>
    string GetTrainingText(Hero hero)
    {
        int trainingLevel = hero.GetStatLevel(stat);
        if (trainingLevel == 0)
            return "";
        string trainingBonus = Util.IsWholeAmount(stat)
            ? hero.GetStatLevelLongValue(stat).ToNumberFormat()
            : FormatRate(hero.GetStatLevelFloatValue(stat));
        return $"\r\n({Phrase.Level(trainingLevel)}, +{trainingBonus})";
    }

    /// <summary>What the next training level adds to the stat.</summary>
    string GetGainOfNextLevel(Hero hero) => Util.IsWholeAmount(stat)
        ? (hero.GetStatLevelLongValue(stat, addedLevels: 1) - hero.GetStatLevelLongValue(stat)).ToNumberFormat()
        : FormatRate(hero.GetStatLevelFloatValue(stat, addedLevels: 1) - hero.GetStatLevelFloatValue(stat));

    /// <param name="rate">0.01 stands for 1 %.</param>
    static string FormatRate(float rate) => Phrase.Percent((rate * 100f).ToDecimalPointFormat(1));

    void RaiseTrainingLevelByOne(Hero hero) => hero.DoStatLevelUp(stat, increaseLevel: 0);    // one more than the given number

    /// <summary>Explains the stat, if there is an explanation.</summary>
    void OnClick_Info()
    {
        string description = Util.GetStatDescription(stat);
        if (description.Length == 0)
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, description);
    }

    /// <summary>Buys the next training level.</summary>
    /// <returns>False if the stat has the highest training level, or the player can't pay.</returns>
    bool TryBuyTrainingLevel()
    {
        if (!hero!.CanStatLevelUp(stat))
            return false;
        if (!Payment.TryPay(this, (Dust, GetDustForNextLevel(hero))))
            return false;

        RaiseTrainingLevelByOne(hero);
        HeroInfoUI.Instance.UpdatePage();
        return true;
    }
}
