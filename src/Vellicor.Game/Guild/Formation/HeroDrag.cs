using System.Numerics;

namespace Vellicor.Game;

/// <summary>Lets the player pull a hero from one thing on this object to another. Lists that scroll keep the drags along their way.</summary>
sealed class HeroDrag : TouchTarget
{
    const float Size = PositionItem.Size;

    Func<Vector2, GuildBattleHeroInfo?> find = null!;    // bound by Bind
    Action<GuildBattleHeroInfo, Vector2> drop = null!;
    GuildBattleHeroInfo? member;
    SceneObject? face;

    /// <summary>It waits for drags only; touches belong to what is on the object.</summary>
    public override Rect TouchBox => default;

    /// <param name="find">Who can be picked up at a point of the canvas.</param>
    /// <param name="drop">The hero has been let go at another point.</param>
    public void Bind(Func<Vector2, GuildBattleHeroInfo?> find, Action<GuildBattleHeroInfo, Vector2> drop) => (this.find, this.drop) = (find, drop);

    protected override bool WantsDrag(Vector2 way)
    {
        member = find(World.Pointer.Position - way);
        return member is not null;
    }

    protected override void OnPress(Vector2 place)
    {
        HeroIcon icon = Kit.Hero(World.Root, 0f, 0f, Size);
        icon.Init(member!.hero);
        face = icon.Object;
        face.DrawOrder = int.MaxValue;
        Move(place);
    }

    protected override void OnDrag(Vector2 place, Vector2 step) => Move(place);

    protected override void OnRelease(Vector2 place, bool inside)
    {
        if (!face.Exists())
            return;
        PutDown();
        drop(member!, place);
    }

    protected override void OnDeactivate() => PutDown();

    void Move(Vector2 place)
    {
        if (face.Exists())
            (face.X, face.Y) = (place.X - Size / 2f, place.Y - Size / 2f);
    }

    void PutDown()
    {
        if (face.Exists())
            face.Destroy();
        face = null;
    }
}
