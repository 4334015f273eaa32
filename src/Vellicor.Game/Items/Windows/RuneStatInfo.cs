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
        Rect head = body.TakeHeight(28f);
        Kit.TranslatedLabel(body.Object, new Rect(head.Right - 2f * ValueWidth - 40f, head.Y, ValueWidth, head.Height), "축약 수치", Theme.Hint, TextAlign.Right);
        Kit.TranslatedLabel(body.Object, new Rect(head.Right - ValueWidth - 20f, head.Y, ValueWidth, head.Height), "실제 수치", Theme.Hint, TextAlign.Right);
        ListPanel list = body.List(668f, RowHeight);
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            window.AddRow(list.Content, body.Width - 24f, stat);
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
    void AddRow(SceneObject list, float width, eStatType stat)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, width, RowHeight - 4f), "row", () => OnClick_Help(stat));
        Kit.Icon(row.Content, new Rect(12f, 8f, 30f, 30f), StatIcon.Of(stat));
        Kit.Label(row.Content, new Rect(54f, 0f, width - 2f * ValueWidth - 80f, RowHeight - 6f), Util.GetStatName(stat, combineAttack: true), Theme.ValueName);
        abbValues[(int)stat] = Kit.Label(row.Content, new Rect(width - 2f * ValueWidth - 24f, 0f, ValueWidth, RowHeight - 6f), "", Theme.Value, TextAlign.Right);
        realValues[(int)stat] = Kit.Label(row.Content, new Rect(width - ValueWidth - 12f, 0f, ValueWidth, RowHeight - 6f), "", Theme.Value, TextAlign.Right);
    }

    void OnClick_Help(eStatType stat)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Util.GetStatDescription(stat));
    }
}
