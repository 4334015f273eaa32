using System.Numerics;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates where a unit appears on the battlefield, in field units. The constants hold for the enemies' side, on the right. The
/// player's side is their mirror image.
/// </summary>
public sealed partial class UnitManager
{
    const eUnitPosition MiddlePosition = E;

    /// <summary>The height of the middle row of units, in field units.</summary>
    internal const float MiddleRowY = 3.52f;

    /// <summary>The distance between two rows of units, in field units.</summary>
    internal const float RowDistance = 0.81f;

    /// <summary>The distance of a side's front column from the middle of the field.</summary>
    internal const float FrontColumnX = 1.07f;

    /// <summary>The distances of the front, middle and back column from the middle of the field.</summary>
    static readonly float[] columns = [FrontColumnX, 2f, 2.87f];

    /// <summary>The centre of each team in battles with several teams on a side.</summary>
    static readonly Vector2[] teamCentres = [new(1.2f, 1f), new(1.2f, -0.8f), new(2.7f, 1f), new(2.7f, -0.8f)];

    /// <summary>The distances of a team's three columns from the team's centre, in battles with several teams on a side.</summary>
    static readonly float[] teamColumns = [-0.4f, 0f, 0.4f];

    /// <summary>The distance between two rows of a team, in battles with several teams on a side.</summary>
    const float TeamRowDistance = 0.42f;

    /// <summary>The positions of the bosses in the world map's dungeons, which need more room than other monsters.</summary>
    static readonly Vector2[] giantPositions = [new(1.8f, 0f), new(2.6f, 1.2f), new(2.6f, -1.2f), new(1f, 1.6f), new(1f, -1.6f)];

    static readonly Vector2 raidBossPosition = new(5f, 0f);

    // The number of heroes in a column, in battles to which each player sends one hero.
    const int LineLength = 5;
    static readonly Vector2 lineStart = new(0.9f, 1.4f);
    static readonly Vector2 lineStep = new(0.6f, -0.7f);

    /// <param name="group">The index of the unit's team or player, in raids that of the hero's slot, or <see cref="NoGroup"/>.</param>
    Vector2 GetHomePosition(Unit unit, int group)
    {
        if (game.GetCurrentGameType() == eGameType.Raid)
            return unit.IsAlly() ? GetRaidStartPosition(slotIndex: group) : raidBossPosition;

        eUnitPosition unitPosition = unit.unitPosition;
        Vector2 position = game.GetCurrentGameType() switch
        {
            eGameType.GuildHeadHeroBattle => GetLinePosition(playerIndex: group),
            eGameType.MaterialDungeon when unit.IsAlly() => GetLinePosition(playerIndex: group),
            eGameType.MaterialDungeon when unit.IsEnemy() => GetPositionOnField(unitPosition) + GetMaterialMonsterOffset(unitPosition),
            eGameType.WorldMapDungeon when unit.IsEnemy() && group != NoGroup => GetGiantPosition(bossIndex: group),
            eGameType.WorldMapDungeon when unit.IsAlly() && group != NoGroup => GetTeamPosition(teamIndex: group, unitPosition),
            eGameType.GuildEliteBattle when group != NoGroup => GetTeamPosition(teamIndex: group, unitPosition),
            _ => GetPositionOnField(unitPosition),
        };
        return PlaceOnSide(unit.team, position);
    }

    Vector2 GetRaidStartPosition(int slotIndex) => slotIndex == NoGroup ? Vector2.Zero : raidSlots[slotIndex].offset;

    /// <summary>Converts an offset from the middle of the field to a position on one of the sides.</summary>
    static Vector2 PlaceOnSide(eUnitTeam side, Vector2 offset) => new(side == eUnitTeam.Ally ? -offset.X : offset.X, offset.Y + MiddleRowY);

    static Vector2 GetPositionOnField(eUnitPosition unitPosition) =>
        IsInFormation(unitPosition) ? new Vector2(columns[GetColumn(unitPosition)], GetRow(unitPosition) * RowDistance) : Vector2.Zero;

    static Vector2 GetTeamPosition(int teamIndex, eUnitPosition unitPosition)
    {
        Vector2 offset = IsInFormation(unitPosition) ? new Vector2(teamColumns[GetColumn(unitPosition)], GetRow(unitPosition) * TeamRowDistance) : Vector2.Zero;
        return teamCentres[teamIndex % teamCentres.Length] + offset;
    }

    static Vector2 GetGiantPosition(int bossIndex) => giantPositions[bossIndex % giantPositions.Length];

    static Vector2 GetLinePosition(int playerIndex) => lineStart + new Vector2(playerIndex / LineLength, playerIndex % LineLength) * lineStep;

    /// <summary>
    /// The additional offset of a monster in the material dungeon. The monsters stand farther apart there, because they are larger than others.
    /// </summary>
    static Vector2 GetMaterialMonsterOffset(eUnitPosition unitPosition) => unitPosition switch
    {
        A or B or C => new(0.8f, GetRow(unitPosition) * 0.6f),
        G or H or I => new(1.2f, GetRow(unitPosition) * 0.6f),
        _ => new(1f, 0f),
    };

    static bool IsInFormation(eUnitPosition unitPosition) => unitPosition is >= A and <= I;

    /// <summary>The column of a position in the formation: 0 for the front one, 1 for the middle, 2 for the back.</summary>
    static int GetColumn(eUnitPosition unitPosition) => ((int)unitPosition - 1) / 3;

    /// <summary>The row of a position in the formation: 1 for the upper one, 0 for the middle, -1 for the lower.</summary>
    static int GetRow(eUnitPosition unitPosition) => 1 - ((int)unitPosition - 1) % 3;
}
