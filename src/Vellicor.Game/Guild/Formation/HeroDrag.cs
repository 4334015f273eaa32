using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lets the player drag heroes within a window. A drag that begins elsewhere is ignored. A drag along a list still scrolls the list.</summary>
sealed class HeroDrag : TouchTarget
{
    const float IconSize = PositionCell.Size;

    Func<Vector2, GuildBattleMember?> findMember = null!;    // assigned by Bind
    Action<GuildBattleMember, Vector2> dropMember = null!;

    /// <summary>The member whose hero is dragged.</summary>
    GuildBattleMember? member;

    /// <summary>The portrait that follows the pointer; null when nothing is dragged.</summary>
    SceneObject? icon;

    /// <summary>Empty, so that touches reach the widgets of the window.</summary>
    public override Rect TouchBox => default;

    /// <param name="findMember">Returns the member whose hero can be dragged from a point of the canvas, or null.</param>
    /// <param name="dropMember">Called with the point of the canvas where the player has released the hero.</param>
    public void Bind(Func<Vector2, GuildBattleMember?> findMember, Action<GuildBattleMember, Vector2> dropMember)
    {
        this.findMember = findMember;
        this.dropMember = dropMember;
    }

    protected override bool WantsDrag(Vector2 direction)
    {
        Vector2 pressedPosition = World.Pointer.Position - direction;
        member = findMember(pressedPosition);
        return member is not null;
    }

    protected override void OnPress(Vector2 position)
    {
        HeroIcon portrait = Kit.Hero(World.Root, 0f, 0f, IconSize);
        portrait.Init(member!.hero);
        icon = portrait.Object;
        icon.DrawOrder = int.MaxValue;
        MoveIcon(position);
    }

    protected override void OnDrag(Vector2 position, Vector2 step) => MoveIcon(position);

    protected override void OnRelease(Vector2 position, bool isClick)
    {
        if (!icon.Exists())
            return;
        RemoveIcon();
        dropMember(member!, position);
    }

    protected override void OnDeactivate() => RemoveIcon();

    /// <summary>Centres the portrait on the pointer.</summary>
    void MoveIcon(Vector2 pointer)
    {
        if (!icon.Exists())
            return;
        icon.X = pointer.X - IconSize / 2f;
        icon.Y = pointer.Y - IconSize / 2f;
    }

    void RemoveIcon()
    {
        if (icon.Exists())
            icon.Destroy();
        icon = null;
    }
}
