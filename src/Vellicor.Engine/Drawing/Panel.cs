using System.Numerics;

namespace Vellicor.Engine;

/// <summary>Holds for everything below its object: strength, tint, a box outside of which nothing is seen or touched, a shift.</summary>
public class Panel : Graphic
{
    /// <summary>Hides and shields what lies outside of the panel's box.</summary>
    public bool ClipsContent { get; set; }

    /// <summary>Nothing below the object reaches beyond the panel's box (shadows aside), so that rows out of view cost nothing.</summary>
    public bool CanBeCulled { get; set; }

    /// <summary>Takes every touch that falls on the canvas, so that nothing behind it is touched.</summary>
    public bool BlocksTouches { get; set; }

    public float Alpha { get => Color.A; set => Color = Color with { A = value }; }

    /// <summary>How far the content is moved; scrolling changes it.</summary>
    public Vector2 ContentOffset { get; set; }
}
