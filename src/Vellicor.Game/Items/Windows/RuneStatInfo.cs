using System.Numerics;

namespace Vellicor.Game;

/// <summary>What the runes of the active set give together.</summary>
public sealed class RuneStatInfo : Component, iShow, iMessageBox
{
    const float RowHeight = 52f, ValueWidth = 140f;

    readonly Label[] abbValues = new Label[(int)eStatType.Max], realValues = new Label[(int)eStatType.Max];

    [Window(eMessageBoxType.RuneStatInfo)]
    public static SceneObject Build() => Kit.Window<RuneStatInfo>("통합 룬 스텟 정보", (window, body) =>
    {
        ListRow headings = Kit.HeadingRow(body.Object, body.TakeHeight(28f));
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
            long amount = runes.GetStatLongValue(stat);
            string rate = Phrase.Percent(runes.GetStatFloatValue(stat).ToDecimalPointFormat(2));
            abbValues[(int)stat].Text = Util.IsLongValueType(stat) ? amount.ToAbbFormat() : rate;
            realValues[(int)stat].Text = Util.IsLongValueType(stat) ? amount.ToNumberFormat() : rate;
        }
    }

    /// <summary>A touch explains the stat.</summary>
    void AddRow(ListPanel list, eStatType stat)
    {
        const float gap = 4f;
        ListRow row = Kit.ClickableRow(list.Content, list.RowWidth, RowHeight - gap, clicked: () => OnClick_Help(stat));
        row.AddIcon(StatIcon.Of(stat));
        row.AddTitle(Util.GetStatName(stat, combineAttack: true)).Style = Theme.ValueName;
        abbValues[(int)stat] = row.AddColumn(ValueWidth);
        realValues[(int)stat] = row.AddColumn(ValueWidth);
    }

    void OnClick_Help(eStatType stat)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Util.GetStatDescription(stat));
    }
}
