using System.Runtime.CompilerServices;

namespace Vellicor.Testing;

/// <summary>
/// What a player sees, does and has, in a few words. Tests of the game use them without the name of this class. All of them belong to the game that was started
/// last. What no player does is in <see cref="Moments"/>.
/// </summary>
public static partial class PlayersWords
{
    /// <summary>The window over all others. Fails if none is open.</summary>
    public static SceneObject Window => WindowManager.Instance.GetTopWindow() ?? throw new InvalidOperationException("No window is open.");

    /// <summary>Which window is over all others, or <see cref="eWindowType.None"/>.</summary>
    public static eWindowType ShownWindow => WindowManager.Instance.GetTopWindowType();

    /// <summary>All that the window over all others says, a text on each line. Empty while no window is open.</summary>
    public static string WindowText => WindowManager.Instance.GetTopWindow()?.Read() ?? "";

    /// <summary>The short message above the battle, or an empty text while there is none.</summary>
    public static string ShownMessage => Toast.Instance.Object.GetVisibleTexts().FirstOrDefault("");

    /// <summary>All that a screen, a row or a button says, a text on each line.</summary>
    public static string Read(this SceneObject part) => string.Join('\n', part.GetVisibleTexts());

    /// <inheritdoc cref="Read(SceneObject)"/>
    public static string Read(this Component part) => part.Object.Read();

    /// <summary>The texts of a screen, a row or a button, each by itself. Parts that are switched off don't count.</summary>
    public static IEnumerable<string> GetVisibleTexts(this SceneObject part) =>
        part.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive && label.Text.Length > 0).Select(label => label.Text);

    public static bool ShowsSprite(this SceneObject part, string name) =>
        part.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.IsActive && sprite.SpriteName == name);

    /// <summary>Whether there is a red dot, which tells the player that there is something to do.</summary>
    public static bool ShowsMark(this SceneObject part) => part.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive);

    /// <summary>Opens a window as the game does it.</summary>
    /// <returns>The window.</returns>
    public static SceneObject OpenWindow(eWindowType window)
    {
        WindowManager.Instance.Show(caller: null, window);
        return Window;
    }

    /// <param name="subject">What the window is about, such as an item.</param>
    /// <inheritdoc cref="OpenWindow(eWindowType)"/>
    public static SceneObject OpenWindow<T>(eWindowType window, T subject)
    {
        WindowManager.Instance.Show(caller: null, window, subject);
        return Window;
    }

    /// <summary>Closes all windows without an answer.</summary>
    public static void CloseWindows() => WindowManager.Instance.CloseAll();

    /// <summary>Opens a tab of the main screen.</summary>
    public static void OpenTab(eMainMenu tab) => MainMenu.Instance.ShowMenu(tab, reload: false);

    /// <summary>Opens the page beside the bag on which the player equips the heroes.</summary>
    /// <param name="hero">The hero whose gear the page shows. If it is null, the game chooses one.</param>
    /// <returns>The hero whose gear the page shows.</returns>
    public static Hero OpenGear(Hero? hero = null)
    {
        OpenTab(eMainMenu.Inventory);
        HeroEquipmentUI.Instance.ShowOrHide();
        if (hero is not null)
            HeroEquipmentUI.Instance.SetHero(hero);
        Wait(seconds: 0.5f);    // until the page has reached its size
        return HeroEquipmentUI.Instance.gearPanel.GetHero()!;
    }

    /// <summary>Lets the game run for some seconds. Each frame has exactly one fixed step.</summary>
    public static void Wait(float seconds)
    {
        for (double remainingTime = seconds; remainingTime > 0.0; remainingTime -= World.Current.FixedStepTime)
            WaitForFrame();
    }

    /// <summary>Lets the game run until something has happened, and fails if that takes longer than the given number of seconds.</summary>
    /// <param name="description">The condition as it is written in the test. The compiler fills it in.</param>
    public static void WaitUntil(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        for (double remainingTime = seconds; !condition(); remainingTime -= World.Current.FixedStepTime)
        {
            if (remainingTime <= 0.0)
                throw new TimeoutException($"Within {seconds} played seconds, this hasn't become true: {description}");
            WaitForFrame();
        }
    }

    /// <summary>
    /// Waits up to six seconds for a short message above the battle, and returns whether it comes. Messages are shown one after another, so the last one may take
    /// its time.
    /// </summary>
    /// <param name="text">The text in the code, in Korean.</param>
    public static bool WaitForMessage(string text, params object[] values)
    {
        string expectedMessage = Locale.Text(text, values);
        for (int i = 0; i < 60; i++)
        {
            if (Toast.Instance.Object.GetVisibleTexts().Contains(expectedMessage))
                return true;
            Wait(seconds: 0.1f);
        }
        return false;
    }

    /// <summary>Runs one frame. The answers of a server on a network need real time, so the played time must not run ahead of them.</summary>
    static void WaitForFrame()
    {
        if (World.Current.GetService<IWeb>() is Web { OpenRequestCount: > 0 })
            Task.Delay(1).GetAwaiter().GetResult();
        World.Current.Step(World.Current.FixedStepTime);
    }
}
