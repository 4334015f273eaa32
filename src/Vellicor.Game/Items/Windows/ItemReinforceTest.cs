/*
 * Build creates the hundred rows once with empty texts, and each Show overwrites them all with new
 * random outcomes, so nothing has to be cleared in between. Show rolls and counts, ShowAttempt
 * writes one row, and the label then sets the given chance against the share that succeeded.
 */
namespace Vellicor.Game;

/// <summary>
/// The window that shows what a chance of success means: it simulates a hundred attempts at reinforcing, and lists their outcomes. This costs nothing.
/// </summary>
public sealed class ItemReinforceTest : Component, iShow<int>
{
    const int AttemptCount = 100;
    const float ListHeight = 520f, RowHeight = 48f, RowGap = 4f;

    const float ScrollBarWidth = 24f;

    readonly List<StatRow> rows = [];
    Label chanceLabel = null!;    // assigned by Build
    ListPanel list = null!;

    [Window(eWindowType.ItemReinforceTest)]
    public static SceneObject Build() => Kit.Window<ItemReinforceTest>("강화 성공 확률 테스트", (window, body) =>
    {
        window.chanceLabel = Kit.Label(body.Object, body.ReserveBox(72f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.list = body.List(ListHeight, RowHeight + RowGap);
        for (int i = 0; i < AttemptCount; i++)
            window.rows.Add(Kit.Stat(window.list.Content, new Rect(0f, 0f, body.Width - ScrollBarWidth, RowHeight), "", ""));
        // The rows were all created at the same position, so the list has to lay them out once
        // they exist.
        window.list.Reposition();
    }, WindowSize.Medium);

    /// <param name="successRate">The chance of each attempt in percent.</param>
    public void Show(int successRate)
    {
        int successCount = 0;
        for (int i = 0; i < AttemptCount; i++)
        {
            // A roll is never below 0, so a rate of 0 gives no success.
            bool succeeds = World.VisualRandom.Range(0, 100) < successRate;
            if (succeeds)
                successCount++;
            ShowAttempt(i, succeeds);
        }

        // Multiplying first keeps the integer division exact: 37 successes give 3700 / 100 = 37,
        // while 37 / 100 would already be 0.
        int successPercent = successCount * 100 / AttemptCount;
        string chance = Phrase.NameAndValue(Locale.Text("현재 테스트 강화 확률"), Phrase.Percent(successRate));
        string outcome = Phrase.NameAndValue(Locale.Text("테스트 결과 강화 확률"), Phrase.Percent(successPercent));
        chanceLabel.Text = $"* {chance}\r\n* {outcome}";
        list.Scroll.ResetView();
    }

    void ShowAttempt(int index, bool succeeds)
    {
        StatRow row = rows[index];
        row.Name.Text = $"{Locale.Text("테스트")} {index + 1}";
        row.Value.Text = Locale.Text(succeeds ? "강화 성공" : "강화 실패");
        row.Value.Style = Theme.Value with { Color = succeeds ? Theme.Gold : Theme.ShortageColor };
    }
}
