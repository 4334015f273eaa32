namespace Vellicor.Game;

/// <summary>Battles in which several players stand side by side, each team with a colour of its own.</summary>
public sealed partial class UnitManager
{
    static readonly Color[] ringColors =
        [Util.ToColor(0, 23, 255), Util.ToColor(255, 0, 0), Util.ToColor(146, 0, 255), Util.ToColor(233, 212, 153)];

    readonly List<TeamFlag> flags = [];

    /// <summary>The friends' teams, then the player's own.</summary>
    public void CreateWorldMapHero(List<UserData> friendList) => CreateGuildBattleEliteHero(friendList, eUnitTeam.Ally);

    /// <summary>The members' teams; on the player's side their own comes last, with white rings.</summary>
    public void CreateGuildBattleEliteHero(List<UserData> userList, eUnitTeam team)
    {
        for (int i = 0; i < userList.Count; i++)
        {
            CreateTeam(userList[i], team, i, ringColors[i % ringColors.Length]);
            if (game.hasScreen)
                flags.Add(TeamFlag.Create(userList[i], i, PlaceOnSide(team, GetTeamPosition(i, eUnitPosition.E))));
        }
        if (team == eUnitTeam.Ally)
            CreateTeam(DataManager.Instance.userData, team, userList.Count, Color.White);
    }

    /// <summary>One hero for each member, under the member's name. In a crowd only the player's own can be read.</summary>
    public void CreateGuildBattleRepHero(List<UserData?> userList, eUnitTeam team)
    {
        bool isCrowd = userList.Count(user => user is not null) > Formation.Places;
        for (int i = 0; i < userList.Count; i++)
        {
            if (userList[i] is not { } user || user.GetHeadHero() is not { } hero)
                continue;
            hero.SetUserNickname(user.GetNickName());
            hero.userNo = user.GetUserNo();
            bool isOwn = hero.userNo == DataManager.GetUserNo();
            if (isOwn)
                hero.SetMyHero();
            Unit unit = CreateHeroUnit(team, hero, hero.GetUnitPosition(Formation.InUse), i);
            unit.ShowSelected(true);
            unit.SetSelectRingColor(team == eUnitTeam.Enemy ? new Color(1f, 0f, 0f) : new Color(0f, 1f, 0f));
            if (game.hasScreen && (isOwn || !isCrowd))
                unit.SetUserNickname(user.GetNickName());
        }
    }

    void CreateTeam(UserData owner, eUnitTeam team, int group, Color ringColor)
    {
        foreach (UserCharacterInfo hero in owner.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
        {
            hero.userNo = owner.GetUserNo();
            Unit unit = CreateHeroUnit(team, hero, hero.GetUnitPosition(Formation.InUse), group);
            unit.ShowSelected(true);
            unit.SetSelectRingColor(ringColor);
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
