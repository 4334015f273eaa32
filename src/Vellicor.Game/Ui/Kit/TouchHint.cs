using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows a tooltip when a picture is touched. Unlike a button, it takes hardly more room than the picture itself, so that whatever
/// stands beside the picture can still be touched.
/// </summary>
public sealed class TouchHint : TouchTarget
{
    /// <summary>How far beyond the picture's edges a touch still counts.</summary>
    const float TouchMargin = 4f;

    /// <summary>Gives the text when the picture is touched.</summary>
    public Func<string> GetText { get; set; } = () => "";

    public override Rect TouchBox => Object.GetRequiredComponent<Graphic>().Box.Expand(TouchMargin);

    protected override void OnRelease(Vector2 place, bool inside)
    {
        if (!inside)
            return;
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(Object, GetText());
    }
}

public static partial class Kit
{
    /// <summary>From now on a touch on the picture shows a text beside it.</summary>
    public static void AddTooltip(this Sprite picture, Func<string> getText) => picture.Object.AddComponent<TouchHint>().GetText = getText;
}
