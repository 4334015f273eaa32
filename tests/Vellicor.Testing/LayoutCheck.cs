using System.Numerics;
using System.Text.RegularExpressions;
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>
/// Finds what no screen may have: cut texts, widgets outside their window, buttons over one another, numbers as another language writes them.
/// </summary>
public static partial class LayoutCheck
{
    /// <summary>Two buttons may touch at their rims; letters may stand this far outside their box.</summary>
    const float Tolerance = 2f;

    /// <summary>One line for each fault in what the world shows now.</summary>
    public static IReadOnlyList<string> Faults(World world)
    {
        var faults = new List<string>();
        var buttons = new List<(TouchTarget Target, Rect Box)>();
        Look(world.Root, Matrix3x2.Identity, new Rect(0f, 0f, Canvas.Width, Canvas.Height), isScrolled: false, faults, buttons);
        for (int i = 0; i < buttons.Count; i++)
            for (int j = 0; j < i; j++)
                if (Covers(buttons[i], buttons[j]))
                    faults.Add($"{Path(buttons[i].Target.Object)} covers {Path(buttons[j].Target.Object)}");
        return faults;
    }

    static void Look(SceneObject thing, Matrix3x2 outer, Rect window, bool isScrolled, List<string> faults, List<(TouchTarget, Rect)> buttons)
    {
        if (!thing.IsActive || thing.Camera is not null)
            return;
        Matrix3x2 matrix = thing.LocalMatrix * outer;
        foreach (Component component in thing.Components)
            if (component is Label { Text.Length: > 0 } label)
                CheckText(label, matrix, window, isScrolled, faults);
        if (thing.GetComponent<KitButton>() is { Caption: { Text.Length: > 0, Object.IsActive: true } caption } button)
            CheckCaption(button, caption, faults);
        if (thing.GetComponent<Graphic>() is { } graphic && thing.GetComponent<TouchTarget>() is { } target and not ScrollPanel && !isScrolled)
        {
            Rect box = graphic.Box.TransformBounds(matrix);
            buttons.Add((target, box));
            if (!Contains(window, box))
                faults.Add($"{Path(thing)} reaches out of its window");
        }
        if (thing.GetComponent<Panel>() is { } panel)
        {
            if (panel.ClipsContent || panel.CanBeCulled || IsWindow(thing))
                window = panel.Box.TransformBounds(matrix);
            // What lies behind a cover is neither seen clearly nor touched.
            if (panel.BlocksTouches)
                buttons.Clear();
            matrix = Matrix3x2.CreateTranslation(panel.ContentOffset) * matrix;
        }
        isScrolled |= thing.GetComponent<ScrollPanel>() is { CanScroll: true };
        foreach (SceneObject child in thing.Children.OrderBy(child => child.DrawOrder))
            Look(child, matrix, window, isScrolled, faults, buttons);
    }

    static void CheckCaption(KitButton button, Label caption, List<string> faults)
    {
        Rect text = TextBox(caption);
        float left = caption.Object.X + text.X, free = MathF.Min(left, button.Size.X - left - text.Width);
        bool isBelowIcon = button.Icon is { } icon && caption.Object.Y > icon.Object.Y;
        if (free < (isBelowIcon ? Kit.IconCaptionMargin(button.Size.X) : Kit.CaptionMargin(button.Size.X)) - Tolerance)
            faults.Add($"{Path(caption.Object)}: \"{caption.Text.ReplaceLineEndings(" ")}\" stands {free:0} from the edge of its button");
    }

    static void CheckText(Label label, in Matrix3x2 matrix, Rect window, bool isScrolled, List<string> faults)
    {
        string text = label.Text.ReplaceLineEndings(" ");
        if (label.IsTruncated)
            faults.Add($"{Path(label.Object)}: \"{text}\" is cut");
        if (text.Contains('%') && Phrase.Percent(1) != "1%" && Percentage().IsMatch(text) || Language.Current.Point == "," && Decimals().IsMatch(text))
            faults.Add($"{Path(label.Object)}: \"{text}\" writes a number as English does");
        if (label.BreaksWord)
            faults.Add($"{Path(label.Object)}: \"{text}\" breaks a word");
        float wider = label.TextSize.X - label.Width, higher = label.TextSize.Y - label.Height;
        if (label.Fit != TextFit.Overflow && wider > Tolerance)
            faults.Add($"{Path(label.Object)}: \"{text}\" is {wider:0} too wide");
        if (label.Fit != TextFit.Overflow && higher > label.Style.Size * 0.3f)
            faults.Add($"{Path(label.Object)}: \"{text}\" is {higher:0} too high");
        if (label.Fit == TextFit.Overflow && !isScrolled && !Contains(window, TextBox(label).TransformBounds(matrix)))
            faults.Add($"{Path(label.Object)}: \"{text}\" reaches out of its window");
    }

    [GeneratedRegex(@"\d%")]
    private static partial Regex Percentage();

    /// <summary>Neither a version, a day before its time, nor groups of three digits.</summary>
    [GeneratedRegex(@"(?<![\d.])\d+\.\d{1,2}(?![\d.]| \d\d:)")]
    private static partial Regex Decimals();

    static Rect TextBox(Label label)
    {
        float free = label.Width - label.TextSize.X;
        float x = label.Align switch { TextAlign.Centre => free / 2f, TextAlign.Right => free, _ => 0f };
        return new Rect(label.Box.X + x, label.Box.Y, label.TextSize.X, 1f);
    }

    static bool IsWindow(SceneObject thing) => thing.FindChild("window") is not null;

    static bool Contains(Rect outer, Rect inner)
    {
        outer = outer.Expand(Tolerance);
        return inner.X >= outer.X && inner.Y >= outer.Y && inner.Right <= outer.Right && inner.Bottom <= outer.Bottom;
    }

    /// <summary>Layers of the canvas may cover one another: the interface lies over the battlefield.</summary>
    static bool Covers((TouchTarget Target, Rect Box) upper, (TouchTarget Target, Rect Box) lower) =>
        upper.Box.Expand(-Tolerance).Overlaps(lower.Box) && Layer(upper.Target.Object) == Layer(lower.Target.Object)
        && !IsAbove(lower.Target.Object, upper.Target.Object);

    static SceneObject Layer(SceneObject thing) => thing.Parent?.Parent is null ? thing : Layer(thing.Parent);

    /// <summary>A button on a row that can be touched itself is meant.</summary>
    static bool IsAbove(SceneObject above, SceneObject? thing)
    {
        for (; thing is not null; thing = thing.Parent)
            if (thing == above)
                return true;
        return false;
    }

    static string Path(SceneObject thing) => thing.Parent?.Parent is null ? thing.Name : $"{Path(thing.Parent)}/{thing.Name}";
}
