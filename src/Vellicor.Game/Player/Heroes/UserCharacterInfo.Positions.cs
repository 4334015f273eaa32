using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's positions in the four formations, and the numbers by which lists of heroes are sorted: smaller ones come first.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>
    /// Sorting numbers for groups of heroes who aren't in the given formation. They are higher than its nine positions, so these heroes come after all who are
    /// in it. Each list has its own order of the groups.
    /// </summary>
    const int FirstGroup = 99, SecondGroup = 999, ThirdGroup = 9999, FourthGroup = 99_999, FifthGroup = 999_999;

    /// <summary>Where a hero stands who isn't in the given formation. Two of the three other formations are numbered, the third is that of the islands.</summary>
    enum Whereabouts { Unplaced, InFirstOtherFormation, InSecondOtherFormation, OnIslands }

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
            return isInParty ? SecondGroup : FirstGroup;
        }
        return FindOutside(formation) switch
        {
            Whereabouts.Unplaced => FirstGroup,
            Whereabouts.InFirstOtherFormation => SecondGroup,
            Whereabouts.InSecondOtherFormation => ThirdGroup,
            _ => FourthGroup,
        };
    }

    /// <summary>The number that sorts heroes for the main screen, where the islands' heroes come before those of other formations.</summary>
    public int GetPositionValueEx(int teamformationIndex)
    {
        int formation = GetFormationIndex(teamformationIndex);
        eUnitPosition position = GetUnitPosition(formation == Formation.Island ? Formation.AllBattles : formation);
        if (position != None)
            return (int)position;

        return FindOutside(formation) switch
        {
            Whereabouts.Unplaced => FirstGroup,
            Whereabouts.OnIslands => formation == Formation.Stages ? FirstGroup : SecondGroup,
            Whereabouts.InFirstOtherFormation => ThirdGroup,
            _ => FourthGroup,
        };
    }

    /// <summary>The number that sorts heroes in the equipment window. The island's heroes come last while the player takes part in its season.</summary>
    public int GetPositionValueForCharacterInventory()
    {
        int formation = GetFormationIndex(Formation.InUse);
        eUnitPosition position = GetUnitPosition(formation);
        if (position != None)
            return (int)position;

        bool isInIslandSeason = DataManager.Instance.userData.IsParticipantIslandNow();
        int group = FindOutside(formation) switch
        {
            Whereabouts.OnIslands => isInIslandSeason ? FifthGroup : SecondGroup,
            Whereabouts.InFirstOtherFormation => isInIslandSeason ? SecondGroup : ThirdGroup,
            Whereabouts.InSecondOtherFormation => isInIslandSeason ? ThirdGroup : FourthGroup,
            _ => isInIslandSeason ? FourthGroup : FifthGroup,
        };
        return group + (int)unitID;
    }

    /// <summary>Finds out where a hero stands who isn't in the given formation.</summary>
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
