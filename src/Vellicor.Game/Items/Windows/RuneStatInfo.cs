/*
 * Build makes one row for each stat below eStatType.Max and keeps the row's two value labels in
 * arrays indexed by the stat. Show adds no rows: it reads the rune inventory and writes new text
 * into those labels, so it relies on Build having filled each slot. A click on a row opens a
 * message that describes the stat.
 */
namespace Vellicor.Game;

/// <summary>The window with the sum of all stats that the runes of the active set give every hero. Each value is shown abbreviated and in full.</summary>
public sealed class RuneStatInfo : Component, iShow, iWindowListener
{
    /// <summary>
    /// A row is RowHeight minus RowGap high, 48 in a list built with 52. Headings and rows share
    /// ValueWidth, so that their columns match.
    /// </summary>
    const float RowHeight = 52f, RowGap = 4f, ValueWidth = 140f;

    /// <summary>The labels with the abbreviated and with the full values, in the order of the stats.</summary>
    readonly Label[] abbreviatedValueLabels = new Label[(int)eStatType.Max], fullValueLabels = new Label[(int)eStatType.Max];

    [Window(eWindowType.RuneStatInfo)]
    public static SceneObject Build() => Kit.Window<RuneStatInfo>("통합 룬 스텟 정보", (window, body) =>
    {
        ListRow headings = Kit.HeadingRow(body.Object, body.ReserveBox(28f));
        headings.AddTitle();
        headings.AddColumn(ValueWidth, Locale.Text("축약 수치")).Style = Theme.Hint;
        headings.AddColumn(ValueWidth, Locale.Text("실제 수치")).Style = Theme.Hint;
        ListPanel list = body.List(668f, RowHeight);
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            window.AddRow(list, stat);
        list.Reposition();
        body.TranslatedLabel("* 룬 스텟은 모든 캐릭터에 적용됩니다.");
    }, WindowSize.Tall);

    public void Show()
    {
        UserRuneInventoryData runes = DataManager.Instance.userData.userRuneInventoryData;
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
        {
            Label abbreviatedValue = abbreviatedValueLabels[(int)stat];
            Label fullValue = fullValueLabels[(int)stat];
            // Only whole amounts can differ between the two columns; a percentage gets the same
            // text in both.
            if (Util.IsWholeAmount(stat))
            {
                long amount = runes.GetStatLongValue(stat);
                abbreviatedValue.Text = amount.ToAbbFormat();
                fullValue.Text = amount.ToNumberFormat();
            }
            else
            {
                string percent = Phrase.Percent(runes.GetStatFloatValue(stat).ToDecimalPointFormat(2));
                abbreviatedValue.Text = percent;
                fullValue.Text = percent;
            }
        }
    }

    void AddRow(ListPanel list, eStatType stat)
    {
        // The handler captures this method's parameter, so each row keeps its own stat. Written
        // directly in Build's loop, it would capture the shared loop variable, which equals
        // eStatType.Max after the loop.
        ListRow row = Kit.ClickableRow(list.Content, list.RowWidth, RowHeight - RowGap, onClicked: () => OnClick_ExplainStat(stat));
        row.AddIcon(StatIcon.GetIcon(stat));
        row.AddTitle(Util.GetStatName(stat, combineAttack: true)).Style = Theme.ValueName;
        abbreviatedValueLabels[(int)stat] = row.AddColumn(ValueWidth);
        fullValueLabels[(int)stat] = row.AddColumn(ValueWidth);
    }

    void OnClick_ExplainStat(eStatType stat)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Util.GetStatDescription(stat));
    }
}
