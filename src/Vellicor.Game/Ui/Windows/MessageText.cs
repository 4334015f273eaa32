namespace Vellicor.Game;

/// <summary>A text that a window gets when it opens. The window grows when it needs more room than was kept for it.</summary>
public sealed class MessageText : Component
{
    const float Step = 8f;

    Label label = null!;    // bound by Bind
    SceneObject content = null!;
    float room, grown;

    /// <summary>Where a text stands that has no list.</summary>
    public TextAlign Align { private get; set; } = TextAlign.Centre;

    public string Text
    {
        set
        {
            (label.Text, label.Align) = (value, HasList(value) ? TextAlign.Left : Align);
            GrowWindow(MathF.Max(0f, MathF.Ceiling((label.TextSize.Y - room) / Step) * Step));
        }
    }

    /// <summary>Lists read from the left.</summary>
    public static bool HasList(string text) => text.Contains("\n- ", StringComparison.Ordinal) || text.Contains("\n - ", StringComparison.Ordinal);

    internal MessageText Bind(SceneObject content, Label label)
    {
        (this.content, this.label, room) = (content, label, label.Height);
        return this;
    }

    void GrowWindow(float extra)
    {
        float more = extra - grown;
        if (more == 0f)
            return;
        grown = extra;
        SceneObject window = content.Parent!;
        float below = Object.Y + label.Height;
        label.Height += more;
        Push(content, below, more);
        Push(window, content.Y + below, more);
        window.GrowWindow(more);
    }

    static void Push(SceneObject parent, float below, float more)
    {
        foreach (SceneObject child in parent.Children)
            if (child.Y >= below)
                child.Y += more;
    }
}
