namespace Vellicor.Game.Tests;

/// <summary>What the player sees of a screen, a window, a row or a button. Parts that are switched off don't count.</summary>
static class VisibleParts
{
    public static IEnumerable<string> GetVisibleTexts(this SceneObject parent) =>
        parent.GetComponentsInChildren<Label>().Where(label => label.Object.IsActive && label.Text.Length > 0).Select(label => label.Text);

    public static bool ShowsSprite(this SceneObject parent, string name) =>
        parent.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.IsActive && sprite.SpriteName == name);

    /// <summary>Whether there is a red dot, which tells the player that there is something to do.</summary>
    public static bool ShowsMark(this SceneObject parent) => parent.GetComponentsInChildren<Badge>().Any(mark => mark.Object.IsActive);
}
