namespace Vellicor.Gallery;

/// <summary>The window that was opened last, above all others.</summary>
static class TopWindow
{
    public static SceneObject Object => WindowManager.Instance.GetTopWindow()!;

    public static T Get<T>() where T : Component => Object.GetRequiredComponent<T>();

    /// <param name="tab">Index of the tab, from 0 for the left one.</param>
    public static void ShowTab(int tab) => Object.GetComponentsInChildren<TabControl>().First().OpenTab(tab);
}
