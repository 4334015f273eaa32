/*
 * Appends rows of text to a scrolling list built by Build, and keeps the newest row's label so
 * that its text can be rewritten in place.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>A log of attempts at reinforcing. New lines are added at the end, and the log scrolls down to them.</summary>
public sealed class ReinforceLog : Component
{
    const float RowHeight = 32f;

    ListPanel list = null!;    // assigned by Build
    Label? lastLine;

    public void Clear()
    {
        list.Clear();
        lastLine = null;
    }

    public void AddLine(string text)
    {
        const float textLeft = 8f, rightMargin = 16f;
        float listWidth = list.Scroll.Object.GetRequiredComponent<Panel>().Width;
        Panel row = Kit.Panel(list.Content, "line", new Rect(0f, 0f, listWidth, RowHeight));
        row.CanBeCulled = true;
        // Leaves 8 free on the left and 16 on the right: a list 400 wide gives a label 376 wide.
        var textBox = new Rect(textLeft, 0f, listWidth - textLeft - rightMargin, RowHeight);
        lastLine = Kit.Label(row.Object, textBox, text, Theme.Hint with { Color = Theme.Parchment });
        list.Reposition();
        // Comes last, so that MaxOffset is read after the new row is in the list and Reposition
        // has run.
        list.Scroll.JumpTo(list.Scroll.MaxOffset);
    }

    /// <summary>
    /// Requires an AddLine since Build or the last Clear; until then lastLine is null and this
    /// throws.
    /// </summary>
    public void ReplaceLastLine(string text) => lastLine!.Text = text;

    public static ReinforceLog Build(Body body, float height)
    {
        Rect box = body.ReserveBox(height);
        ListPanel list = Kit.List(body.Object, box, new Vector2(box.Width, RowHeight));
        list.EmptyNote = Locale.Text("로그가 없습니다.");
        ReinforceLog log = list.Object.AddComponent<ReinforceLog>();
        log.list = list;
        return log;
    }
}
