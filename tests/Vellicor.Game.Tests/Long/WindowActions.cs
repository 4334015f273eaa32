using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>What a hand does in the game's windows.</summary>
static class WindowActions
{
    public static SceneObject TopWindow => MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;

    public static T Open<T>(Kind window) where T : Component => Open(window).GetRequiredComponent<T>();

    public static SceneObject Open(Kind window)
    {
        MessageBoxManager.Instance.Show(null, window);
        return TopWindow;
    }

    public static SceneObject Open<T>(Kind window, T about)
    {
        MessageBoxManager.Instance.Show(null, window, about);
        return TopWindow;
    }

    /// <summary>A button of the top window.</summary>
    public static void ClickButton(string caption) => ClickButton(TopWindow, caption);

    public static void ClickButton(SceneObject place, string caption) =>
        place.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Button.Click();

    /// <returns>Whether the price was there.</returns>
    public static bool TryPay(PriceButton button)
    {
        if (!button.IsPayable || !button.Object.IsActive)
            return false;
        button.Button.Button.Click();
        return true;
    }
}
