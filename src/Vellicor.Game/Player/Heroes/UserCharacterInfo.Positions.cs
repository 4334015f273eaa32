using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's positions in the four formations, and the numbers by which lists of heroes are sorted: smaller ones come first.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>
    /// Sorting numbers for heroes who aren't in the given formation. They are higher than its nine positions, so these heroes come last. Which of the numbers a
    /// hero gets depends on whether the hero is in another formation, and in which.
    /// </summary>
    const int Unplaced = 99, Group1 = 999, Group2 = 9999, Group3 = 99_999, Group4 = 999_999;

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
            return isInParty ? Group1 : Unplaced;
        }

        var (firstOther, secondOther) = GetOtherPositions(formation);
        if (firstOther != None)
            return Group1;
        if (secondOther != None)
            return Group2;

        return islandPosition != None ? Group3 : Unplaced;
    }

    /// <summary>The number that sorts heroes for the main screen, where the islands' heroes come before those of other formations.</summary>
    public int GetPositionValueEx(int teamformationIndex)
    {
        int formation = GetFormationIndex(teamformationIndex);
        eUnitPosition position = formation == Formation.Island ? allPosition : GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        var (firstOther, secondOther) = GetOtherPositions(formation);
        if (firstOther != None)
            return Group2;
        if (secondOther != None)
            return Group3;

        return islandPosition != None && formation != Formation.Stages ? Group1 : Unplaced;
    }

    /// <summary>The number that sorts heroes in the equipment window. The island's heroes come last while the player takes part in its season.</summary>
    public int GetPositionValueForCharacterInventory()
    {
        int formation = GetFormationIndex(Formation.InUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        bool isInIslandSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        var (firstOther, secondOther) = GetOtherPositions(formation);
        int group;
        if (firstOther != None)
            group = isInIslandSeason ? Group1 : Group2;
        else if (secondOther != None)
            group = isInIslandSeason ? Group2 : Group3;
        else if (islandPosition != None)
            group = isInIslandSeason ? Group4 : Group1;
        else
            group = isInIslandSeason ? Group3 : Group4;
        return (int)unitID + group;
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
