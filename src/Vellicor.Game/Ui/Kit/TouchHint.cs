using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows a tooltip when the player touches a picture. The touch area is only a little larger than the picture. A button would have a larger touch
/// area, which would cover the widgets beside the picture.
/// </summary>
public sealed class TouchHint : TouchTarget
{
    /// <summary>Width of the border around the picture in which a touch still counts as a touch on the picture.</summary>
    const float TouchMargin = 4f;

    /// <summary>Returns the text of the tooltip. Called when the picture is touched.</summary>
    public Func<string> GetText { get; set; } = () => "";

    public override Rect TouchBox => Object.GetRequiredComponent<Graphic>().Box.Expand(TouchMargin);

    protected override void OnRelease(Vector2 position, bool isClick)
    {
        if (!isClick)
            return;
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(Object, GetText());
    }
}

public static partial class Kit
{
    /// <summary>Makes the picture show a tooltip when the player touches it.</summary>
    public static void AddTooltip(this Sprite picture, Func<string> getText) => picture.Object.AddComponent<TouchHint>().GetText = getText;
}
