using System.Numerics;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>Where units stand. The player's side stands on the left, in the same order mirrored.</summary>
public sealed partial class UnitManager
{
    /// <summary>The line on which the middle row stands, and how far the front column is from the middle of the field.</summary>
    internal const float MiddleRowY = 3.52f, FrontColumnX = 1.07f;

    internal const float RowDistance = 0.81f;
    const float TeamRowDistance = 0.42f;

    /// <summary>From the middle of the field: front, middle and back column.</summary>
    static readonly float[] columns = [FrontColumnX, 2f, 2.87f], teamColumns = [-0.4f, 0f, 0.4f];

    /// <summary>In battles of several teams, the middle of each on the right side.</summary>
    static readonly Vector2[] teams = [new(1.2f, 1f), new(1.2f, -0.8f), new(2.7f, 1f), new(2.7f, -0.8f)];

    /// <summary>Great bosses need room.</summary>
    static readonly Vector2[] giants = [new(1.8f, 0f), new(2.6f, 1.2f), new(2.6f, -1.2f), new(1f, 1.6f), new(1f, -1.6f)];

    /// <summary>Heroes that stand for their players line up in rows of five.</summary>
    static readonly Vector2 lineStart = new(0.9f, 1.4f), lineStep = new(0.6f, -0.7f);
    const int LineLength = 5;

    Vector2 GetHomePosition(Unit unit, int group)
    {
        Vector2 place = game.GetCurrentGameType() switch
        {
            eGameType.GuildHeadHeroBattle => GetLinePosition(group),
            eGameType.MaterialDungeon => unit.IsAlly() ? GetLinePosition(group) : GetSlotPosition(unit.unitPosition) + MaterialOffset(unit.unitPosition),
            eGameType.Raid => unit.IsAlly() ? DequeueRaidPosition() : new Vector2(5f, 0f),
            eGameType.WorldMapDungeon when group != NoGroup => unit.IsAlly() ? GetTeamPosition(group, unit.unitPosition) : giants[group % giants.Length],
            eGameType.GuildEliteBattle when group != NoGroup => GetTeamPosition(group, unit.unitPosition),
            _ => GetSlotPosition(unit.unitPosition),
        };
        if (game.GetCurrentGameType() == eGameType.Raid)
            return place;
        return PlaceOnSide(unit.unitTeam, place);
    }

    static Vector2 PlaceOnSide(eUnitTeam side, Vector2 place) => new(side == eUnitTeam.Ally ? -place.X : place.X, place.Y + MiddleRowY);

    static Vector2 GetSlotPosition(eUnitPosition slot) =>
        slot is < A or > I ? Vector2.Zero : new(columns[((int)slot - 1) / 3], GetRow(slot) * RowDistance);

    static Vector2 GetTeamPosition(int team, eUnitPosition slot) =>
        teams[team % teams.Length] + (slot is < A or > I ? Vector2.Zero : new(teamColumns[((int)slot - 1) / 3], GetRow(slot) * TeamRowDistance));

    static Vector2 GetLinePosition(int member) => lineStart + new Vector2(member / LineLength, member % LineLength) * lineStep;

    /// <summary>The dungeon's monsters are larger and stand farther apart.</summary>
    static Vector2 MaterialOffset(eUnitPosition slot) => slot switch
    {
        A or B or C => new(0.8f, GetRow(slot) * 0.6f),
        G or H or I => new(1.2f, GetRow(slot) * 0.6f),
        _ => new(1f, 0f),
    };

    /// <summary>1 for the upper row, −1 for the lower.</summary>
    static int GetRow(eUnitPosition slot) => 1 - ((int)slot - 1) % 3;
}
