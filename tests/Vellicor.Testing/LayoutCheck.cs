using System.Numerics;
using System.Text.RegularExpressions;
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>
/// Finds layout faults: texts that are cut off, controls outside their window, buttons that cover each other, and numbers in the format of another language.
/// </summary>
public static partial class LayoutCheck
{
    /// <summary>How far two buttons may overlap, and how far a text may reach out of its label.</summary>
    const float Tolerance = 2f;

    /// <summary>Returns a line of text for each fault in what the world currently shows.</summary>
    public static IReadOnlyList<string> FindFaults(World world)
    {
        var search = new FaultSearch();
        var screen = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        search.Check(world.Root, Matrix3x2.Identity, screen, isScrolled: false);
        search.CheckOverlaps();
        return search.Faults;
    }

    /// <summary>
    /// Returns a line of text for each text that has shrunk so much that it is hard to read. Names and messages of players are left out, because nobody can
    /// shorten them.
    /// </summary>
    public static IReadOnlyList<string> FindSmallTexts(World world)
    {
        const float tolerance = 0.05f;
        var smallTexts = new List<string>();
        foreach (Label label in world.Root.GetComponentsInChildren<Label>())
        {
            float size = label.Style.Size * label.Scale;
            bool isOfGame = label.HasMarkup;
            if (label.Object.IsActive && label.Text.Length > 0 && isOfGame && size < TextLayout.MinComfortableSize - tolerance)
                smallTexts.Add($"{GetPath(label.Object)}: \"{label.Text.ReplaceLineEndings(" ")}\" has shrunk to size {size:0.0}");
        }
        return smallTexts;
    }

    sealed class FaultSearch
    {
        /// <summary>All visible buttons that nothing covers as a whole, from back to front.</summary>
        readonly List<(TouchTarget Target, Rect Box)> buttons = [];

        public List<string> Faults { get; } = [];

        /// <summary>Checks an object and everything inside it.</summary>
        /// <param name="parentMatrix">Transforms the units of the parent into those of the canvas.</param>
        /// <param name="window">The area of the canvas in which the object must lie.</param>
        /// <param name="isScrolled">Whether the object belongs to a list that can scroll. Its parts may lie outside the visible area.</param>
        public void Check(SceneObject sceneObject, Matrix3x2 parentMatrix, Rect window, bool isScrolled)
        {
            if (!sceneObject.IsActive || sceneObject.Camera is not null)
                return;
            Matrix3x2 matrix = sceneObject.LocalMatrix * parentMatrix;
            foreach (Component component in sceneObject.Components)
            {
                if (component is Label { Text.Length: > 0 } label)
                    CheckText(label, matrix, window, isScrolled, Faults);
            }
            if (sceneObject.GetComponent<KitButton>() is { Caption: { Text.Length: > 0, Object.IsActive: true } caption } button)
                CheckCaption(button, caption, Faults);
            if (!isScrolled)
                CheckTarget(sceneObject, matrix, window);

            Panel? panel = sceneObject.GetComponent<Panel>();
            if (panel is not null)
            {
                if (panel.ClipsContent || panel.CanBeCulled || IsWindow(sceneObject))
                    window = panel.Box.TransformBounds(matrix);
                // Buttons behind a panel that blocks clicks can't be used, so they may be covered.
                if (panel.BlocksTouches)
                    buttons.Clear();
                matrix = Matrix3x2.CreateTranslation(panel.ContentOffset) * matrix;
            }
            bool canScroll = sceneObject.GetComponent<ScrollPanel>() is { CanScroll: true };
            foreach (SceneObject child in sceneObject.Children.OrderBy(child => child.DrawOrder))
                Check(child, matrix, window, isScrolled || canScroll);
        }

        /// <summary>Checks the position of a button or another control that can be clicked.</summary>
        void CheckTarget(SceneObject sceneObject, Matrix3x2 matrix, Rect window)
        {
            Graphic? graphic = sceneObject.GetComponent<Graphic>();
            TouchTarget? target = sceneObject.GetComponent<TouchTarget>();
            if (graphic is null || target is null or ScrollPanel)
                return;
            Rect box = graphic.Box.TransformBounds(matrix);
            buttons.Add((target, box));
            if (!Contains(window, box))
                Faults.Add($"{GetPath(sceneObject)} reaches out of its window");
        }

        public void CheckOverlaps()
        {
            for (int upper = 0; upper < buttons.Count; upper++)
            {
                for (int lower = 0; lower < upper; lower++)
                {
                    if (Covers(buttons[upper], buttons[lower]))
                        Faults.Add($"{GetPath(buttons[upper].Target.Object)} covers {GetPath(buttons[lower].Target.Object)}");
                }
            }
        }
    }

    /// <summary>Checks that a caption keeps its distance from the edges of the button.</summary>
    static void CheckCaption(KitButton button, Label caption, List<string> faults)
    {
        Rect text = GetTextBox(caption);
        float leftMargin = caption.Object.X + text.X;
        float rightMargin = button.Size.X - leftMargin - text.Width;
        float margin = MathF.Min(leftMargin, rightMargin);
        if (margin < Kit.GetCaptionMargin(button.Size.X) - Tolerance)
            faults.Add($"{GetPath(caption.Object)}: \"{caption.Text.ReplaceLineEndings(" ")}\" is only {margin:0} away from the edge of its button");
    }

    static void CheckText(Label label, in Matrix3x2 matrix, Rect window, bool isScrolled, List<string> faults)
    {
        string text = label.Text.ReplaceLineEndings(" ");
        string labelAndText = $"{GetPath(label.Object)}: \"{text}\"";
        if (label.IsTruncated)
            faults.Add($"{labelAndText} is cut off");
        if (label.HasBrokenWord)
            faults.Add($"{labelAndText} breaks a word");
        if (HasEnglishNumber(text))
            faults.Add($"{labelAndText} contains a number in the English format");

        if (label.Fit == TextFit.Overflow)
        {
            if (!isScrolled && !Contains(window, GetTextBox(label).TransformBounds(matrix)))
                faults.Add($"{labelAndText} reaches out of its window");
            return;
        }
        float excessWidth = label.TextSize.X - label.Width;
        float excessHeight = label.TextSize.Y - label.Height;
        float maxExcessHeight = label.Style.Size * 0.3f;
        if (excessWidth > Tolerance)
            faults.Add($"{labelAndText} is {excessWidth:0} too wide");
        if (excessHeight > maxExcessHeight)
            faults.Add($"{labelAndText} is {excessHeight:0} too high");
    }

    /// <summary>Whether a number in the text is formatted as in English, although the current language does it in another way.</summary>
    static bool HasEnglishNumber(string text)
    {
        bool hasOtherPercentages = Phrase.Percent(1) != "1%";
        bool hasDecimalComma = Language.Current.DecimalSeparator == ",";
        return hasOtherPercentages && EnglishPercentage().IsMatch(text) || hasDecimalComma && EnglishDecimal().IsMatch(text);
    }

    [GeneratedRegex(@"\d%")]
    private static partial Regex EnglishPercentage();

    /// <summary>Matches a number with a decimal point, but not versions such as 1.2.3, dates before a time, and groups of three digits.</summary>
    [GeneratedRegex(@"(?<![\d.])\d+\.\d{1,2}(?![\d.]| \d\d:)")]
    private static partial Regex EnglishDecimal();

    /// <summary>The area of the label that the text fills. Its height doesn't matter here.</summary>
    static Rect GetTextBox(Label label)
    {
        float remainingWidth = label.Width - label.TextSize.X;
        float x = label.Align switch
        {
            TextAlign.Centre => remainingWidth / 2f,
            TextAlign.Right => remainingWidth,
            _ => 0f,
        };
        return new Rect(label.Box.X + x, label.Box.Y, label.TextSize.X, 1f);
    }

    static bool IsWindow(SceneObject sceneObject) => sceneObject.FindChild("window") is not null;

    static bool Contains(Rect outer, Rect inner)
    {
        outer = outer.Expand(Tolerance);
        return inner.X >= outer.X && inner.Y >= outer.Y && inner.Right <= outer.Right && inner.Bottom <= outer.Bottom;
    }

    /// <summary>
    /// Whether a button covers another one by mistake. Different layers of the canvas may cover each other, and a row that is itself a button may contain buttons.
    /// </summary>
    static bool Covers((TouchTarget Target, Rect Box) upper, (TouchTarget Target, Rect Box) lower)
    {
        if (!upper.Box.Expand(-Tolerance).Overlaps(lower.Box))
            return false;
        bool isSameLayer = GetLayer(upper.Target.Object) == GetLayer(lower.Target.Object);
        return isSameLayer && !IsInside(upper.Target.Object, lower.Target.Object);
    }

    static SceneObject GetLayer(SceneObject sceneObject) => sceneObject.Parent?.Parent is null ? sceneObject : GetLayer(sceneObject.Parent);

    /// <summary>Whether the object is the container, or lies inside it.</summary>
    static bool IsInside(SceneObject sceneObject, SceneObject container)
    {
        for (SceneObject? ancestor = sceneObject; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor == container)
                return true;
        }
        return false;
    }

    static string GetPath(SceneObject sceneObject) =>
        sceneObject.Parent?.Parent is null ? sceneObject.Name : $"{GetPath(sceneObject.Parent)}/{sceneObject.Name}";
}
