using System.Numerics;

namespace Vellicor.Game;

/// <summary>Shows what a chance means: a hundred attempts that cost nothing.</summary>
public sealed class ItemReinforceTest : Component, iShow<int>
{
    const int Attempts = 100;
    const float RowHeight = 48f;

    readonly List<StatRow> rows = [];
    Label info = null!;    // bound by Build
    ListPanel list = null!;

    [Window(eMessageBoxType.ItemReinforceTest)]
    public static SceneObject Build() => Kit.Window<ItemReinforceTest>("강화 성공 확률 테스트", (window, body) =>
    {
        window.info = Kit.Label(body.Object, body.TakeHeight(72f), "", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        window.list = body.List(520f, RowHeight + 4f);
        for (int i = 0; i < Attempts; i++)
            window.rows.Add(Kit.Stat(window.list.Content, new Rect(0f, 0f, body.Width - 24f, RowHeight), "", ""));
        window.list.Reposition();
    }, WindowSize.Medium);

    public void Show(int successRate)
    {
        int successes = 0;
        for (int i = 0; i < Attempts; i++)
        {
            bool succeeds = World.VisualRandom.Range(0, 100) < successRate;
            successes += succeeds ? 1 : 0;
            rows[i].Name.Text = $"{Locale.Text("테스트")} {i + 1}";
            rows[i].Value.Text = Locale.Text(succeeds ? "강화 성공" : "강화 실패");
            rows[i].Value.Style = Theme.Value with { Color = succeeds ? Theme.Gold : Theme.ShortageColor };
        }
        info.Text = $"* {Phrase.NameAndValue(Locale.Text("현재 테스트 강화 확률"), Phrase.Percent(successRate))}\r\n* {Phrase.NameAndValue(Locale.Text("테스트 결과 강화 확률"), Phrase.Percent(successes))}";
        list.Scroll.ResetView();
    }
}
