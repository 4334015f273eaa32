using System.Numerics;

namespace Vellicor.Testing;

// What the player touches, and how a test finds it.
public static partial class PlayersWords
{
    /// <summary>Seconds that the player looks at the result of a touch before touching the same position again.</summary>
    const double LookingTime = 0.6;

    /// <summary>When the player touches the position of the latest touch again.</summary>
    sealed class LatestTouch
    {
        public TimeSpan LookingEndTime { get; set; }
    }

    /// <summary>
    /// Touches a button, or anything else on the screen, as the player would: a list is scrolled first, and a test fails if something lies in front of the button.
    /// </summary>
    public static void Touch(SceneObject part)
    {
        ScrollTo(part);
        LookBeforeTouching(part.GetCanvasBounds().Centre);
        World.Current.PressOn(part);
        ReleaseAfterTouch();
    }

    /// <inheritdoc cref="Touch(SceneObject)"/>
    public static void Touch(Component part) => Touch(part.Object);

    /// <summary>Touches whatever is at a position of the canvas.</summary>
    public static void Touch(Vector2 position)
    {
        LookBeforeTouching(position);
        TouchAtOnce(position);
    }

    /// <summary>Touches a position without a look at what the touch before has done, as in a double click.</summary>
    public static void TouchAtOnce(Vector2 position)
    {
        World.Current.Pointer.Press(position);
        ReleaseAfterTouch();
    }

    /// <summary>Touches a button of the window over all others, or of the main screen while no window is open.</summary>
    /// <param name="button">One of the <see cref="Captions"/>, or the name of the button's icon.</param>
    public static void Touch(string button) => (WindowManager.Instance.GetTopWindow() ?? World.Current.Root).Touch(button);

    /// <summary>Touches a button of a screen, a window or a row. Waits up to a second for it, because some lists need a moment to appear.</summary>
    /// <inheritdoc cref="Touch(string)"/>
    public static void Touch(this SceneObject part, string button)
    {
        const float maxSeconds = 1f;
        for (float seconds = 0f; seconds < maxSeconds && !FindVisibleButtons(part).Any(candidate => candidate.IsCalled(button)); seconds += World.Current.FixedStepTime)
            WaitForFrame();
        Touch(part.FindButton(button));
    }

    /// <inheritdoc cref="Touch(SceneObject, string)"/>
    public static void Touch(this Component part, string button) => part.Object.Touch(button);

    /// <summary>Finds the only visible button with a caption or an icon. Fails if there is none, or more than one.</summary>
    /// <inheritdoc cref="Touch(string)"/>
    public static KitButton FindButton(this SceneObject part, string button)
    {
        KitButton[] foundButtons = [.. FindVisibleButtons(part).Where(candidate => candidate.IsCalled(button))];
        return foundButtons switch
        {
            [KitButton onlyButton] => onlyButton,
            [] => throw CreateMissingButtonException(part, button),
            _ => throw new InvalidOperationException(
                $"There are {foundButtons.Length} buttons {Quote(button)} on the {DescribePlace(part)}. Say in which row: list.Find<…Row>(\"…\").Touch(…)."),
        };
    }

    /// <inheritdoc cref="FindButton(SceneObject, string)"/>
    public static KitButton FindButton(this Component part, string button) => part.Object.FindButton(button);

    /// <summary>
    /// Finds the only visible row, card or cell that bears a text, such as its title. If none does, finds the only one that contains it within a longer text.
    /// </summary>
    public static T Find<T>(this SceneObject list, string text) where T : Component
    {
        T[] rows = [.. list.GetComponentsInChildren<T>().Where(row => row.Object.IsActive)];
        T[] foundRows = [.. rows.Where(row => row.Object.GetVisibleTexts().Contains(text))];
        if (foundRows.Length == 0)
            foundRows = [.. rows.Where(row => row.Read().Contains(text, StringComparison.Ordinal))];
        if (foundRows is [T onlyRow])
            return onlyRow;

        IEnumerable<string> texts = rows.Select(row => $"\n- {row.Read().ReplaceLineEndings(" | ")}");
        throw new InvalidOperationException($"{foundRows.Length} {typeof(T).Name}s show \"{text}\", and not a single one. There are:{string.Concat(texts)}");
    }

    internal static Exception CreateMissingButtonException(SceneObject part, string button)
    {
        IEnumerable<string> names = FindVisibleButtons(part).Select(GetName).Where(name => name.Length > 0).Distinct().Select(Quote);
        return new InvalidOperationException($"There is no button {Quote(button)} on the {DescribePlace(part)}. Visible are: {string.Join(", ", names)}");
    }

    static IEnumerable<KitButton> FindVisibleButtons(SceneObject part) => part.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive);

    static bool IsCalled(this KitButton button, string name) => button.HasCaption(name) || button.Icon?.SpriteName == name;

    /// <summary>The caption of a button, the name of its icon, or the first text on a row that can be touched.</summary>
    static string GetName(KitButton button) =>
        button.Caption is { Text.Length: > 0 } caption ? caption.Text : button.Icon?.SpriteName ?? button.Object.GetVisibleTexts().FirstOrDefault("");

    /// <summary>Translates a caption into English, because the game of a test speaks Korean. The name of an icon stays as it is.</summary>
    static string Quote(string name)
    {
        string englishName = LocaleData.Find(name)?[(int)eSupportLanguage.English] ?? name;
        return $"'{englishName.ReplaceLineEndings(" ")}'";
    }

    static string DescribePlace(SceneObject part) => part == World.Current.Root ? "screen" : part.Name;

    /// <summary>Scrolls the list in which a part lies, if the player can't see it yet. A touch does that by itself.</summary>
    public static void ScrollTo(SceneObject part)
    {
        if (part.GetComponentInParents<ScrollPanel>() is not { CanScroll: true } list || list.Object == part)
            return;
        Rect view = list.Object.GetCanvasBounds();
        Vector2 distance = part.GetCanvasBounds().Centre - view.Centre;
        bool isVisible = MathF.Abs(distance.X) < view.Width / 2f && MathF.Abs(distance.Y) < view.Height / 2f;
        if (!isVisible)
            list.JumpTo(list.Offset + (list.IsHorizontal ? distance.X : distance.Y));
    }

    static void ReleaseAfterTouch()
    {
        World world = World.Current;
        world.Pointer.Release();
        world.GetSharedState<LatestTouch>().LookingEndTime = world.ElapsedTime + TimeSpan.FromSeconds(LookingTime);
        WaitForFrame();
    }

    /// <summary>Waits before a position is touched again. The game ignores some touches that follow too quickly, because they could be a double click.</summary>
    static void LookBeforeTouching(Vector2 position)
    {
        World world = World.Current;
        while (world.ElapsedTime < world.GetSharedState<LatestTouch>().LookingEndTime && Vector2.Distance(position, world.Pointer.Position) < TouchTarget.MinSize)
            WaitForFrame();
    }
}
