using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's positions in the four formations, and the ranks by which lists sort the heroes. Heroes with lower ranks come first.</summary>
public sealed partial class Hero
{
    /// <summary>
    /// The ranks by which lists sort heroes who aren't in the shown formation. Each list divides these heroes into groups. The first number is the rank of the
    /// first group, and so on. Heroes in the formation have the ranks 1 to 9, so they come first.
    /// </summary>
    static readonly int[] groupRanks = [99, 999, 9999, 99_999];

    /// <summary>
    /// The ranks by which the equipment window sorts heroes who aren't in the party: one for each of four groups, from the first group to the last. The hero's
    /// number is added, so that heroes of the same group have a fixed order.
    /// </summary>
    static readonly int[] groupRanksInEquipmentWindow = [999, 9999, 99_999, 999_999];

    /// <summary>The places of a hero who isn't in the shown formation: in none, in one of the two other formations, or in the islands' team.</summary>
    enum Whereabouts { Unplaced, InFirstOtherFormation, InSecondOtherFormation, OnIslands }

    // The order in which most lists show the heroes who aren't in the shown formation. The main screen and the equipment window have orders of their own.
    static readonly Whereabouts[] usualOrder =
        [Whereabouts.Unplaced, Whereabouts.InFirstOtherFormation, Whereabouts.InSecondOtherFormation, Whereabouts.OnIslands];
    static readonly Whereabouts[] mainScreenOrder =
        [Whereabouts.Unplaced, Whereabouts.OnIslands, Whereabouts.InFirstOtherFormation, Whereabouts.InSecondOtherFormation];
    static readonly Whereabouts[] equipmentWindowOrder =
        [Whereabouts.OnIslands, Whereabouts.InFirstOtherFormation, Whereabouts.InSecondOtherFormation, Whereabouts.Unplaced];
    static readonly Whereabouts[] equipmentWindowOrderInIslandSeason =
        [Whereabouts.InFirstOtherFormation, Whereabouts.InSecondOtherFormation, Whereabouts.Unplaced, Whereabouts.OnIslands];

    /// <summary>The hero's position in a formation, or None. An unknown index stands for the first formation.</summary>
    public eUnitPosition GetUnitPosition(int formationOrInUse) => ReplaceInUse(formationOrInUse) switch
    {
        Formation.Stages => stagePosition,
        Formation.PvP => pvpPosition,
        Formation.Island => islandPosition,
        _ => allPosition,
    };

    /// <summary>The number that sorts heroes for a formation: first its own heroes, then unplaced ones, then those of other formations.</summary>
    public int GetSortRank(int formationOrInUse)
    {
        int formation = ReplaceInUse(formationOrInUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        return formation == Formation.Island
            ? GetSortRankOutsideIslandTeam()
            : groupRanks[Array.IndexOf(usualOrder, FindWhereaboutsOutside(formation))];
    }

    /// <summary>The number that sorts heroes who aren't in the islands' team: those outside the player's party come before its members.</summary>
    int GetSortRankOutsideIslandTeam()
    {
        const int firstGroup = 0, secondGroup = 1;
        int playersFormationInUse = DataManager.Instance.userData.userSaveData.teamFormatinoIndex;
        bool isInParty = GetUnitPosition(playersFormationInUse) != None;
        return groupRanks[isInParty ? secondGroup : firstGroup];
    }

    /// <summary>The number that sorts heroes for the main screen, where the islands' heroes come before those of other formations.</summary>
    public int GetSortRankOnMainScreen(int formationOrInUse)
    {
        int formation = ReplaceInUse(formationOrInUse);
        int shownFormation = formation == Formation.Island ? Formation.AllBattles : formation;
        eUnitPosition position = GetUnitPosition(shownFormation);
        if (position != None)
            return (int)position;

        Whereabouts whereabouts = FindWhereaboutsOutside(formation);
        bool countsAsUnplaced = formation == Formation.Stages && whereabouts == Whereabouts.OnIslands;
        if (countsAsUnplaced)
            whereabouts = Whereabouts.Unplaced;
        return groupRanks[Array.IndexOf(mainScreenOrder, whereabouts)];
    }

    /// <summary>
    /// The number by which the equipment window sorts heroes. While the player takes part in the islands' season, the heroes of the islands' team come last.
    /// </summary>
    public int GetSortRankInEquipmentWindow()
    {
        int formation = ReplaceInUse(Formation.InUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        bool isInIslandSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        Whereabouts[] order = isInIslandSeason ? equipmentWindowOrderInIslandSeason : equipmentWindowOrder;
        Whereabouts group = FindWhereaboutsOutside(formation);
        int firstRankOfGroup = groupRanksInEquipmentWindow[Array.IndexOf(order, group)];
        return firstRankOfGroup + (int)unitID;
    }

    /// <summary>Finds out where a hero who isn't in the given formation is placed: in another formation, in the islands' team, or nowhere.</summary>
    Whereabouts FindWhereaboutsOutside(int formation)
    {
        var (firstOtherPosition, secondOtherPosition) = GetPositionsInOtherFormations(formation);
        if (firstOtherPosition != None)
            return Whereabouts.InFirstOtherFormation;
        if (secondOtherPosition != None)
            return Whereabouts.InSecondOtherFormation;
        return islandPosition != None ? Whereabouts.OnIslands : Whereabouts.Unplaced;
    }

    /// <summary>Replaces the index that stands for the formation in use by that formation's own index.</summary>
    int ReplaceInUse(int formationOrInUse) =>
        formationOrInUse == Formation.InUse ? userData?.userSaveData.teamFormatinoIndex ?? Formation.AllBattles : formationOrInUse;

    /// <summary>The hero's positions in the two formations that are neither the given one nor that of the islands.</summary>
    (eUnitPosition First, eUnitPosition Second) GetPositionsInOtherFormations(int formation) => formation switch
    {
        Formation.Stages => (allPosition, pvpPosition),
        Formation.PvP => (allPosition, stagePosition),
        _ => (stagePosition, pvpPosition),
    };
}
