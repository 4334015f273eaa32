using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>A hero's places in the four formations. The values sort lists: the smallest comes first.</summary>
public sealed partial class UserCharacterInfo
{
    /// <summary>Unplaced heroes come after the nine places.</summary>
    const int Unplaced = 99, Elsewhere = 999, FartherAway = 9999, FarthestAway = 99_999, BeyondAll = 999_999;

    /// <summary>Any unknown index stands for the first formation.</summary>
    public eUnitPosition GetUnitPosition(int teamFormationIndex) => Used(teamFormationIndex) switch
    {
        Formation.Stages => stagePosition,
        Formation.PvP => pvpPosition,
        Formation.Island => islandPosition,
        _ => allPosition,
    };

    public int GetPositionValue(int teamformationIndex)
    {
        int formation = Used(teamformationIndex);
        if (GetUnitPosition(formation) is not None and var place)
            return (int)place;
        if (formation == Formation.Island)
            return GetUnitPosition(DataManager.Instance.userData.userSaveData.teamFormatinoIndex) != None ? Elsewhere : Unplaced;
        var (first, second) = Others(formation);
        return first != None ? Elsewhere : second != None ? FartherAway : islandPosition != None ? FarthestAway : Unplaced;
    }

    public int GetPositionValueEx(int teamformationIndex)
    {
        int formation = Used(teamformationIndex);
        if ((formation == Formation.Island ? allPosition : GetUnitPosition(formation)) is not None and var place)
            return (int)place;
        var (first, second) = Others(formation);
        return first != None ? FartherAway : second != None ? FarthestAway : islandPosition != None && formation != Formation.Stages ? Elsewhere : Unplaced;
    }

    /// <summary>While the player takes part in the island season, its team is a team like the others.</summary>
    public int GetPositionValueForCharacterInventory()
    {
        int formation = Used(Formation.InUse);
        if (GetUnitPosition(formation) is not None and var place)
            return (int)place;
        bool takesPart = DataManager.Instance.userData.IsParticipantIslandNow();
        var (first, second) = Others(formation);
        int distance = first != None ? takesPart ? Elsewhere : FartherAway
            : second != None ? takesPart ? FartherAway : FarthestAway
            : islandPosition != None ? takesPart ? BeyondAll : Elsewhere
            : takesPart ? FarthestAway : BeyondAll;
        return (int)unitID + distance;
    }

    int Used(int teamFormationIndex) =>
        teamFormationIndex == Formation.InUse ? userData?.userSaveData.teamFormatinoIndex ?? Formation.AllBattles : teamFormationIndex;

    /// <summary>The places in the two other formations that aren't the island's.</summary>
    (eUnitPosition First, eUnitPosition Second) Others(int formation) => formation switch
    {
        Formation.Stages => (allPosition, pvpPosition),
        Formation.PvP => (allPosition, stagePosition),
        _ => (stagePosition, pvpPosition),
    };
}
