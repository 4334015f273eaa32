using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Opens windows of the game and clicks their buttons.</summary>
static class WindowActions
{
    public static SceneObject TopWindow => Window;

    public static T Open<T>(Kind window) where T : Component => Open(window).GetRequiredComponent<T>();

    public static SceneObject Open(Kind window)
    {
        WindowManager.Instance.Show(null, window);
        return TopWindow;
    }

    /// <param name="content">What the window shows, such as a hero or an item.</param>
    public static SceneObject Open<T>(Kind window, T content)
    {
        WindowManager.Instance.Show(null, window, content);
        return TopWindow;
    }

    /// <summary>Clicks the button of the top window that has this caption.</summary>
    public static void ClickButton(string caption) => ClickButton(TopWindow, caption);

    public static void ClickButton(SceneObject parent, string caption) => Captions.FindVisibleButton(parent, caption).Button.Click();

    /// <summary>Clicks a button with a price, unless it is hidden or the player can't pay the price.</summary>
    /// <returns>Whether the button was clicked.</returns>
    public static bool TryPay(PriceButton button)
    {
        if (!button.IsPayable || !button.Object.IsActive)
            return false;
        button.KitButton.Button.Click();
        return true;
    }
}
