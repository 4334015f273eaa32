namespace Vellicor.Game;

/// <summary>A text that is set when its window opens. The window grows when the text doesn't fit into the reserved height.</summary>
public sealed class MessageText : Component
{
    /// <summary>The window's height grows in steps of this size.</summary>
    const float GrowthStep = 8f;

    // Bind sets the fields up to the next empty line right after the component was created. They are never null afterwards.
    Label label = null!;
    SceneObject content = null!;
    float reservedHeight;

    /// <summary>The height by which the window has grown for the current text.</summary>
    float currentGrowth;

    /// <summary>The alignment of texts without a list. A list is always aligned to the left.</summary>
    public TextAlign Align { private get; set; } = TextAlign.Centre;

    public string Text
    {
        set
        {
            label.Text = value;
            label.Align = HasList(value) ? TextAlign.Left : Align;
            float missingHeight = label.TextSize.Y - reservedHeight;
            float growth = MathF.Ceiling(missingHeight / GrowthStep) * GrowthStep;
            SetWindowGrowth(MathF.Max(0f, growth));
        }
    }

    public static bool HasList(string text) => text.Contains("\n- ", StringComparison.Ordinal) || text.Contains("\n - ", StringComparison.Ordinal);

    internal MessageText Bind(SceneObject content, Label label)
    {
        this.content = content;
        this.label = label;
        reservedHeight = label.Height;
        return this;
    }

    /// <summary>Makes the window higher than its original height, and moves everything below the text down.</summary>
    void SetWindowGrowth(float growth)
    {
        float change = growth - currentGrowth;
        if (change == 0f)
            return;
        currentGrowth = growth;
        SceneObject window = content.Parent!;
        float textBottom = Object.Y + label.Height;
        label.Height += change;
        float textBottomInWindow = content.Y + textBottom;    // The buttons at the window's lower edge don't belong to the content.
        MoveChildrenBelow(content, textBottom, change);
        MoveChildrenBelow(window, textBottomInWindow, change);
        window.GrowWindow(change);
    }

    static void MoveChildrenBelow(SceneObject parent, float y, float distance)
    {
        foreach (SceneObject child in parent.Children)
        {
            if (child.Y >= y)
                child.Y += distance;
        }
    }
}
