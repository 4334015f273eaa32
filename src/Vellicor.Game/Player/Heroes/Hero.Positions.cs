using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's positions in the four formations, and the ranks by which lists sort the heroes. Heroes with lower ranks come first.</summary>
public sealed partial class Hero
{
    /// <summary>
    /// The sort ranks of heroes who aren't in the shown formation. The index is the position of the hero's <see cref="Whereabouts"/> in an order such as
    /// <see cref="usualOrder"/>. Members of the formation have the ranks 1 to 9, so they come first.
    /// </summary>
    static readonly int[] groupRanks = [99, 999, 9999, 99_999];

    /// <summary>
    /// As <see cref="groupRanks"/>, but for the equipment window. The hero's number is added to these ranks, so that heroes of the same group have a fixed
    /// order.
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
    public eUnitPosition GetUnitPosition(int teamFormationIndex) => GetFormationIndex(teamFormationIndex) switch
    {
        Formation.Stages => stagePosition,
        Formation.PvP => pvpPosition,
        Formation.Island => islandPosition,
        _ => allPosition,
    };

    /// <summary>The number that sorts heroes for a formation: first its own heroes, then unplaced ones, then those of other formations.</summary>
    public int GetSortRank(int teamFormationIndex)
    {
        int formation = GetFormationIndex(teamFormationIndex);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        if (formation == Formation.Island)
        {
            int formationInUse = DataManager.Instance.userData.userSaveData.teamFormatinoIndex;
            bool isInParty = GetUnitPosition(formationInUse) != None;
            int rankOfUnplacedHeroes = groupRanks[0];
            int rankOfPartyMembers = groupRanks[1];
            return isInParty ? rankOfPartyMembers : rankOfUnplacedHeroes;
        }
        return groupRanks[Array.IndexOf(usualOrder, FindOutside(formation))];
    }

    /// <summary>The number that sorts heroes for the main screen, where the islands' heroes come before those of other formations.</summary>
    public int GetSortRankOnMainScreen(int teamFormationIndex)
    {
        int formation = GetFormationIndex(teamFormationIndex);
        int shownFormation = formation == Formation.Island ? Formation.AllBattles : formation;
        eUnitPosition position = GetUnitPosition(shownFormation);
        if (position != None)
            return (int)position;

        Whereabouts whereabouts = FindOutside(formation);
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
        int formation = GetFormationIndex(Formation.InUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        bool isInIslandSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        Whereabouts[] order = isInIslandSeason ? equipmentWindowOrderInIslandSeason : equipmentWindowOrder;
        return groupRanksInEquipmentWindow[Array.IndexOf(order, FindOutside(formation))] + (int)unitID;
    }

    /// <summary>Finds the place of a hero who isn't in the given formation.</summary>
    Whereabouts FindOutside(int formation)
    {
        var (firstOtherPosition, secondOtherPosition) = GetOtherPositions(formation);
        if (firstOtherPosition != None)
            return Whereabouts.InFirstOtherFormation;
        if (secondOtherPosition != None)
            return Whereabouts.InSecondOtherFormation;
        return islandPosition != None ? Whereabouts.OnIslands : Whereabouts.Unplaced;
    }

    /// <summary>Replaces the index that stands for the formation in use by that formation's own index.</summary>
    int GetFormationIndex(int teamFormationIndex) =>
        teamFormationIndex == Formation.InUse ? userData?.userSaveData.teamFormatinoIndex ?? Formation.AllBattles : teamFormationIndex;

    /// <summary>The hero's positions in the two formations that are neither the given one nor that of the islands.</summary>
    (eUnitPosition First, eUnitPosition Second) GetOtherPositions(int formation) => formation switch
    {
        Formation.Stages => (allPosition, pvpPosition),
        Formation.PvP => (allPosition, stagePosition),
        _ => (stagePosition, pvpPosition),
    };
}
