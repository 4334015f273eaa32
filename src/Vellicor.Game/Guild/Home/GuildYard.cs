using System.Numerics;

namespace Vellicor.Game;

/// <summary>The yard of a guild's castle. The members stand around a fire, each as the hero that represents them.</summary>
public sealed class GuildYard : Component
{
    public const float Width = 700f, Height = 356f;

    static readonly Atlas pictures = new("Map");

    /// <summary>
    /// Where the members' feet are. The first position, below the gate, belongs to the master. The next ones are near the fire, so that a small guild
    /// stands close together.
    /// </summary>
    static readonly Vector2[] positions =
    [
        new(350f, 177f),
        new(234f, 254f), new(466f, 254f), new(262f, 179f), new(438f, 179f),
        new(262f, 331f), new(438f, 331f), new(350f, 333f), new(146f, 250f), new(554f, 250f),
        new(174f, 175f), new(526f, 175f), new(174f, 329f), new(526f, 329f), new(58f, 254f),
        new(642f, 254f), new(86f, 179f), new(614f, 179f), new(86f, 331f), new(614f, 331f),
    ];

    /// <summary>One figure for each position.</summary>
    readonly List<GuildYardFigure> figures = [];

    public static GuildYard Build(SceneObject parent, float x, float y)
    {
        Panel panel = Kit.Panel(parent, "yard", new Rect(x, y, Width, Height));
        GuildYard yard = panel.Object.AddComponent<GuildYard>();
        Kit.Picture(panel.Object, new Rect(0f, 0f, Width, Height), pictures, "guild yard");

        var figureParent = new SceneObject("figures", panel.Object);
        var nameParent = new SceneObject("names", panel.Object);
        foreach (Vector2 position in positions)
            yard.figures.Add(GuildYardFigure.Build(figureParent, nameParent, position, looksLeft: position.X > Width / 2f));
        return yard;
    }

    /// <param name="members">The members in the order of the positions. A member for whom no position is left isn't shown.</param>
    /// <param name="eliteSquad">User numbers of the members who stand in a gold ring. The master has none, even if the list contains him.</param>
    public void Show(IReadOnlyList<GuildUserInfo> members, int guildMasterNo, int[]? eliteSquad)
    {
        for (int i = 0; i < figures.Count; i++)
        {
            if (i >= members.Count)
            {
                figures[i].ShowMember(newMember: null, showsEliteRing: false);
                continue;
            }

            int userNo = members[i].userNo;
            bool isMaster = userNo == guildMasterNo;
            bool isInEliteSquad = eliteSquad?.Contains(userNo) == true;

            // The master always belongs to the elite squad, so the gold ring only shows whom the master has chosen for it.
            figures[i].ShowMember(members[i], showsEliteRing: isInEliteSquad && !isMaster);
        }
    }
}
