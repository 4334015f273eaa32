using System.Numerics;

namespace Vellicor.Engine;

/// <summary>A box whose colour, clipping and scrolling apply to everything below its object. The panel itself is invisible.</summary>
public class Panel : Graphic
{
    /// <summary>Whether the objects below are only seen and touched within the panel's box.</summary>
    public bool ClipsContent { get; set; }

    /// <summary>
    /// Whether nothing below the object is drawn while the panel's box is out of view. Only for panels whose content doesn't reach beyond their box, apart from
    /// shadows.
    /// </summary>
    public bool CanBeCulled { get; set; }

    /// <summary>Whether nothing behind the panel can be touched. This holds on the whole canvas, not only within the panel's box.</summary>
    public bool BlocksTouches { get; set; }

    /// <summary>Opacity of everything below the object, 0 to 1.</summary>
    public float Alpha { get => Color.A; set => Color = Color with { A = value }; }

    /// <summary>How far the children of the panel's object are moved from their own positions. Scrolling changes it.</summary>
    public Vector2 ContentOffset { get; set; }
}
