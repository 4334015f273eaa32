using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's positions in the four formations, and the numbers by which lists of heroes are sorted: smaller ones come first.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>
    /// Sorting numbers for heroes who aren't in the given formation. They are higher than its nine positions, so these heroes come after all who are in it.
    /// Each list has its own order for heroes in no formation, in one of the two other formations, and on the islands.
    /// </summary>
    const int Group1 = 99, Group2 = 999, Group3 = 9999, Group4 = 99_999, Group5 = 999_999;

    /// <summary>The hero's position in a formation, or None. An unknown index stands for the first formation.</summary>
    public eUnitPosition GetUnitPosition(int teamFormationIndex) => GetFormationIndex(teamFormationIndex) switch
    {
        Formation.Stages => stagePosition,
        Formation.PvP => pvpPosition,
        Formation.Island => islandPosition,
        _ => allPosition,
    };

    /// <summary>The number that sorts heroes for a formation: first its own heroes, then unplaced ones, then those of other formations.</summary>
    public int GetPositionValue(int teamformationIndex)
    {
        int formation = GetFormationIndex(teamformationIndex);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        if (formation == Formation.Island)
        {
            bool isInParty = GetUnitPosition(DataManager.Instance.userData.userSaveData.teamFormatinoIndex) != None;
            return isInParty ? Group2 : Group1;
        }
        return ChooseGroup(formation, inNone: Group1, inFirstOther: Group2, inSecondOther: Group3, onIsland: Group4);
    }

    /// <summary>The number that sorts heroes for the main screen, where the islands' heroes come before those of other formations.</summary>
    public int GetPositionValueEx(int teamformationIndex)
    {
        int formation = GetFormationIndex(teamformationIndex);
        eUnitPosition position = GetUnitPosition(formation == Formation.Island ? Formation.AllBattles : formation);
        if (position != None)
            return (int)position;

        int islandGroup = formation == Formation.Stages ? Group1 : Group2;
        return ChooseGroup(formation, inNone: Group1, onIsland: islandGroup, inFirstOther: Group3, inSecondOther: Group4);
    }

    /// <summary>The number that sorts heroes in the equipment window. The island's heroes come last while the player takes part in its season.</summary>
    public int GetPositionValueForCharacterInventory()
    {
        int formation = GetFormationIndex(Formation.InUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        bool isInIslandSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        int group = isInIslandSeason
            ? ChooseGroup(formation, inFirstOther: Group2, inSecondOther: Group3, inNone: Group4, onIsland: Group5)
            : ChooseGroup(formation, onIsland: Group2, inFirstOther: Group3, inSecondOther: Group4, inNone: Group5);
        return group + (int)unitID;
    }

    /// <summary>Returns one of the four given groups, depending on where a hero stands who isn't in the given formation.</summary>
    int ChooseGroup(int formation, int inNone, int inFirstOther, int inSecondOther, int onIsland)
    {
        var (firstOtherPosition, secondOtherPosition) = GetOtherPositions(formation);
        if (firstOtherPosition != None)
            return inFirstOther;
        if (secondOtherPosition != None)
            return inSecondOther;
        return islandPosition != None ? onIsland : inNone;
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
