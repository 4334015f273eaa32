using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lines that grow downwards; the newest is always in view.</summary>
public sealed class ReinforceLog : Component
{
    const float RowHeight = 32f;

    ListPanel list = null!;    // bound by Build
    Label? last;

    public void Clear()
    {
        list.Clear();
        last = null;
    }

    public void Add(string text)
    {
        Panel row = Kit.Panel(list.Content, "line", new Rect(0f, 0f, list.Scroll.Object.GetRequiredComponent<Panel>().Width, RowHeight));
        row.CanBeCulled = true;
        last = Kit.Label(row.Object, new Rect(8f, 0f, row.Width - 24f, RowHeight), text, Theme.Hint with { Color = Theme.Parchment });
        list.Reposition();
        list.Scroll.JumpTo(list.Scroll.MaxOffset);
    }

    public void SetLast(string text) => last!.Text = text;

    public static ReinforceLog Build(Body body, float height)
    {
        Rect box = body.TakeHeight(height);
        ListPanel list = Kit.List(body.Object, box, new Vector2(box.Width, RowHeight));
        list.EmptyNote = Locale.Text("로그가 없습니다.");
        ReinforceLog log = list.Object.AddComponent<ReinforceLog>();
        log.list = list;
        return log;
    }
}
