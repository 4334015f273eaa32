/*
 * Shows one stat of a hero as a short value, a full value and a limit, and sells levels of that
 * stat where the hero's job allows it. Build makes the row and fixes its stat, and Init hands it a
 * hero. Until then UpdateStatInfo writes nothing. Later updates go through UpdateStatInfo, which
 * reads the numbers from the hero again, so the row keeps no copy of them. Train takes the
 * payment, raises the level and then calls for an update of the whole page.
 */
namespace Vellicor.Game;

/// <summary>A stat in the table. What the hero's job may train has a button for its next level, paid with dust of souls.</summary>
public sealed class HeroInfoAbilityItem : Component, iMessageBox
{
    public const float Height = 66f;

    /// <summary>Limits from here on are none.</summary>
    const float NoLimit = 99_900f;

    /// <summary>A critical hit adds twice the damage without any bonus.</summary>
    const float UsualCriticalDamage = 200f;

    Label title = null!, abbValue = null!, realValue = null!, maxValue = null!;    // bound by Build
    PriceButton trainButton = null!;
    UserCharacterInfo? hero;
    /// <summary>
    /// The value eStatType.Max selects the row for the hero's total battle power instead of a
    /// single stat.
    /// </summary>
    eStatType stat;

    /// <summary>
    /// The item data must contain this item, because callers use the result without a null check.
    /// </summary>
    static ItemInfo Dust => ItemData.Instance.GetItem(eItemID.DustOfSoul)!;

    const float ValueWidth = 110f, TrainButtonWidth = 124f;

    /// <summary>The headings of the columns of values, above the list.</summary>
    /// <param name="headings">Source texts.</param>
    public static void BuildHeadings(SceneObject parent, Rect box, params ReadOnlySpan<string> headings)
    {
        ListRow row = Kit.Row(parent, box, background: "");
        row.AddTitle();
        foreach (string heading in headings)
            row.AddColumn(ValueWidth, Locale.Text(heading)).Style = Theme.Hint with { Size = 16f };
        // Leaves the width of the train button empty, so that the headings divide their row in the
        // same way as the rows from Build.
        row.AddPlace(TrainButtonWidth, box.Height);
    }

    internal static HeroInfoAbilityItem Build(SceneObject list, eStatType stat)
    {
        const float buttonHeight = Height - 8f;
        ListRow row = Kit.Row(list, new Rect(0f, 0f, HeroCard.Width, Height), background: "well");
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        HeroInfoAbilityItem item = row.Object.AddComponent<HeroInfoAbilityItem>();
        item.stat = stat;
        row.Object.AddComponent<Button>().Clicked = item.OnClick_Info;
        item.title = row.AddTitle("", TextFit.Wrap);
        item.title.Style = Theme.Value with { Size = 18f };
        item.abbValue = row.AddColumn(ValueWidth);
        item.realValue = row.AddColumn(ValueWidth);
        item.realValue.Style = Theme.Value with { Size = 18f };
        item.maxValue = row.AddColumn(ValueWidth);
        item.maxValue.Style = Theme.ValueName;

        // The place stays when the button is hidden, so that the columns don't move.
        SceneObject buttonPlace = row.AddPlace(TrainButtonWidth, buttonHeight);
        item.trainButton = Kit.PriceButton(buttonPlace, new Rect(0f, 0f, TrainButtonWidth, buttonHeight), "레벨업", eAssetType.Item, price: 0, clicked: null);
        // The button is built without a click handler, because HeldRepeat gets Train, whose result
        // tells whether one more level can be paid.
        HeldRepeat.Add(item.trainButton.Button, item.Train);
        return item;
    }

    public void Init(UserCharacterInfo hero)
    {
        this.hero = hero;
        UpdateStatInfo();
    }

    public void UpdateStatInfo()
    {
        if (hero is null)
            return;
        // Asks whether the job may train this stat at all, which decides if the button is visible.
        // The hero's own CanStatLevelUp, further down, decides whether a visible button still
        // offers a level.
        bool canTrain = Util.CanStatLevelUp(hero.GetJob(), stat);
        trainButton.Object.SetActive(canTrain);
        title.Text = stat == eStatType.Max ? Locale.Text("전투력") : Util.GetStatName(stat, hero.GetJob()) + GetTraining(hero);
        // Battle power and stats with long values are written as amounts, the others as
        // percentages. Battle power is tested first, so it never reaches the lookups meant for
        // real stats.
        if (stat != eStatType.Max && !Util.IsLongValueType(stat))
            ShowRate(hero);
        else
            ShowAmount(stat == eStatType.Max ? hero.GetTotalBattlePower(eUserInfoType.Normal) : hero.GetTotalStatLongValue(stat, eUserInfoType.Normal));
        if (!canTrain)
            return;
        trainButton.ShowPrice(Dust, hero.GetAmountDustForStatLevelUp(stat, 0), isOffered: hero.CanStatLevelUp(stat));
        trainButton.ShowLimitReached(!hero.CanStatLevelUp(stat), Locale.Text("레벨업"));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateStatInfo();

    void ShowAmount(long amount)
    {
        abbValue.Text = amount.ToAbbFormat();
        realValue.Text = amount.ToNumberFormat();
        maxValue.Text = "-";
    }

    void ShowRate(UserCharacterInfo hero)
    {
        // Stat values are fractions, while the limit is already in percent and isn't multiplied. A
        // critical damage bonus of 0.5 becomes 0.5 * 100 + 200 = 250.
        float extra = stat == eStatType.CriticalDamage ? UsualCriticalDamage : 0f, limit = DataManager.GetLimitSkillValuePercent(stat);
        abbValue.Text = realValue.Text = Phrase.Percent((hero.GetTotalStatFloatValue(stat, 0, 1f) * 100f + extra).ToDecimalPointFormat(1));
        // The limit is tested before the extra is added, because 0 means none. For critical
        // damage, a limit of 300 is shown as 500.
        maxValue.Text = limit is 0f or >= NoLimit ? "-" : Phrase.Percent(limit + extra);
    }

    /// <summary>What training has added so far.</summary>
    string GetTraining(UserCharacterInfo hero)
    {
        int level = hero.GetStatLevel(stat);
        string bonus = Util.IsLongValueType(stat)
            ? hero.GetStatLevelLongValue(stat).ToNumberFormat()
            : Phrase.Percent((hero.GetStatLevelFloatValue(stat) * 100f).ToDecimalPointFormat(1));
        // At level 0 the title stays on its own, without a second line. Otherwise a bonus of
        // 0.015, for example, appears as 1.5 percent.
        return level == 0 ? "" : $"\r\n({Phrase.Level(level)}, +{bonus})";
    }

    void OnClick_Info()
    {
        // A stat whose description is null or empty gives neither sound nor message.
        if (Util.GetStatDescription(stat) is not { Length: > 0 } text)
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, text);
    }

    /// <returns>Whether it can be paid once more.</returns>
    bool Train()
    {
        // The level is checked before the payment, so that no dust is taken for a stat that can't
        // rise.
        if (!hero!.CanStatLevelUp(stat) || !Payment.TryTakePrice(this, (Dust, hero.GetAmountDustForStatLevelUp(stat, 0))))
            return false;
        hero.DoStatLevelUp(stat, 0);
        HeroInfoUI.Instance.UpdateInfo();
        return trainButton.IsPayable;
    }
}
