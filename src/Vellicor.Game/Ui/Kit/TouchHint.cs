using System.Numerics;

namespace Vellicor.Game;

/// <summary>Names the small thing that carries it when that is touched. It takes no more room than the thing itself.</summary>
public sealed class TouchHint : TouchTarget
{
    const float Reach = 4f;

    Func<string> text = null!;    // bound by Explain

    public override Rect TouchBox => Object.GetRequiredComponent<Graphic>().Box.Expand(Reach);

    protected override void OnRelease(Vector2 place, bool inside)
    {
        if (!inside)
            return;
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(Object, text());
    }

    internal void Bind(Func<string> text) => this.text = text;
}

public static partial class Kit
{
    /// <summary>A touch on the picture shows a text beside it.</summary>
    public static void AddTooltip(this Sprite picture, Func<string> text) => picture.Object.AddComponent<TouchHint>().Bind(text);
}
