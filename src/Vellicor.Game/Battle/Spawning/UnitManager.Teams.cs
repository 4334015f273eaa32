using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class creates the heroes of several players who fight side by side. Rings under the heroes tell the teams apart.</summary>
public sealed partial class UnitManager
{
    /// <summary>The colours of the other players' teams. The player's own team has white rings.</summary>
    static readonly Color[] ringColors =
        [Util.ToColor(0, 23, 255), Util.ToColor(255, 0, 0), Util.ToColor(146, 0, 255), Util.ToColor(233, 212, 153)];

    static readonly Color enemyRingColor = new(1f, 0f, 0f);
    static readonly Color allyRingColor = new(0f, 1f, 0f);

    readonly List<TeamFlag> flags = [];

    /// <summary>Creates the teams of the friends who help in a dungeon of the world map, then the player's own.</summary>
    public void CreateTeamsOfFriendsAndPlayer(List<UserData> friendList) => CreateTeamOfEachPlayer(friendList, eUnitTeam.Ally);

    /// <summary>Creates the teams of other players, each with a flag above it. On the player's side, the player's own team follows without a flag.</summary>
    public void CreateTeamOfEachPlayer(List<UserData> userList, eUnitTeam team)
    {
        for (int i = 0; i < userList.Count; i++)
        {
            CreateTeam(userList[i], team, teamIndex: i, ringColors[i % ringColors.Length]);
            if (game.hasScreen)
                AddFlag(userList[i], team, teamIndex: i);
        }
        bool isPlayersSide = team == eUnitTeam.Ally;
        int lastTeamIndex = userList.Count;
        if (isPlayersSide)
            CreateTeam(DataManager.Instance.userData, team, lastTeamIndex, Color.White);
    }

    /// <summary>Puts a flag with the owner's name above the centre of a team.</summary>
    void AddFlag(UserData owner, eUnitTeam side, int teamIndex)
    {
        Vector2 middleOfTeam = PlaceOnSide(side, GetTeamPosition(teamIndex, MiddlePosition));
        flags.Add(TeamFlag.Create(owner, teamIndex, middleOfTeam));
    }

    /// <summary>
    /// Creates one hero for each member of a guild, with the member's name below the hero. If there are more than nine heroes, only the player's own hero has a
    /// name, because so many names couldn't be read.
    /// </summary>
    public void CreateOneHeroOfEachPlayer(List<UserData?> userList, eUnitTeam team)
    {
        bool hasFewPlayers = userList.Count(user => user is not null) <= Formation.PositionCount;
        for (int playerIndex = 0; playerIndex < userList.Count; playerIndex++)
        {
            UserData? user = userList[playerIndex];
            Hero? hero = user?.GetHeadHero();
            if (user is null || hero is null)
                continue;
            hero.SetUserNickname(user.GetNickName());
            hero.userNo = user.GetUserNo();
            bool isOwnHero = hero.userNo == DataManager.GetUserNo();
            if (isOwnHero)
                hero.MarkAsOwnHeroAmongAllies();

            Unit unit = CreateHeroUnit(team, hero, hero.GetUnitPosition(Formation.InUse), group: playerIndex);
            unit.ShowRing(true);
            unit.SetRingColor(team == eUnitTeam.Enemy ? enemyRingColor : allyRingColor);
            if (game.hasScreen && (isOwnHero || hasFewPlayers))
                unit.SetUserNickname(user.GetNickName());
        }
    }

    /// <summary>Creates the heroes of one player, who fight side by side with those of the other players on the same side.</summary>
    void CreateTeam(UserData owner, eUnitTeam side, int teamIndex, Color ringColor)
    {
        foreach (Hero hero in owner.heroData.GetAllocatedHeroList(Formation.InUse))
        {
            hero.userNo = owner.GetUserNo();
            Unit unit = CreateHeroUnit(side, hero, hero.GetUnitPosition(Formation.InUse), group: teamIndex);
            unit.ShowRing(true);
            unit.SetRingColor(ringColor);
        }
    }

    void RemoveFlags()
    {
        foreach (TeamFlag flag in flags)
            if (flag.Exists())
                flag.Object.Destroy();
        flags.Clear();
    }
}
