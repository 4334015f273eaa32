using System.Numerics;

namespace Vellicor.Game;

/// <summary>The yard of a guild's castle. Its members stand there as their heroes, round the fire.</summary>
public sealed class GuildYard : Component
{
    public const float Width = 700f, Height = 356f;

    static readonly Atlas pictures = new("Map");

    /// <summary>Where their feet are. The master has the first place, below the gate; whoever comes next stands near the fire.</summary>
    static readonly Vector2[] places =
    [
        new(350f, 177f),
        new(234f, 254f), new(466f, 254f), new(262f, 179f), new(438f, 179f),
        new(262f, 331f), new(438f, 331f), new(350f, 333f), new(146f, 250f), new(554f, 250f),
        new(174f, 175f), new(526f, 175f), new(174f, 329f), new(526f, 329f), new(58f, 254f),
        new(642f, 254f), new(86f, 179f), new(614f, 179f), new(86f, 331f), new(614f, 331f),
    ];

    readonly List<WorldMapHero> heroList = [];

    public static GuildYard Build(SceneObject parent, float x, float y)
    {
        Panel panel = Kit.Panel(parent, "yard", new Rect(x, y, Width, Height));
        GuildYard yard = panel.Object.AddComponent<GuildYard>();
        Kit.Picture(panel.Object, new Rect(0f, 0f, Width, Height), pictures, "guild yard");
        SceneObject crowd = new("crowd", panel.Object), names = new("names", panel.Object);
        foreach (Vector2 place in places)
            yard.heroList.Add(WorldMapHero.Build(crowd, names, place, looksLeft: place.X > Width / 2f));
        return yard;
    }

    /// <param name="members">In the order of the guild's record; those beyond the last place aren't seen.</param>
    /// <param name="eliteSquad">These stand in a ring; the master needs none.</param>
    public void Show(IReadOnlyList<GuildUserInfo> members, int guildMasterNo, int[]? eliteSquad)
    {
        for (int i = 0; i < heroList.Count; i++)
            heroList[i].SetUserInfo(i < members.Count ? members[i] : null,
                i < members.Count && members[i].userNo != guildMasterNo && eliteSquad?.Contains(members[i].userNo) == true);
    }
}
