namespace Vellicor.Game;

/// <summary>The screen from which a guild battle was searched, and to which the player returns from it.</summary>
public enum eWhereFromBattleData
{
    GuildBattleMenu = 0,
    PvPMenu = 1,
}

/// <summary>A battle against a guild that the server has found.</summary>
public sealed record GuildMatch(eGuildBattleType Type, SearchGuildBattleResultClass SearchResult, eWhereFromBattleData WhereFrom)
{
    /// <summary>Who fights beside the player. Of the representatives each has a place, by the guild's formation; some are empty.</summary>
    public List<UserData?> GetAllyList() =>
        Type == eGuildBattleType.Elite ? Read(SearchResult.ally) : DataManager.Instance.userData.userGuildData.army.GetAttackers();

    /// <summary>When too few opponents are in their places, all stand as they come.</summary>
    public List<UserData?> GetEnemyList()
    {
        List<UserData?> opponents = Read(SearchResult.opponent);
        if (Type == eGuildBattleType.Elite || SearchResult.opponentPosition?.positionList is not { } places)
            return opponents;
        List<UserData?> placed = [.. places.Select(userNo => opponents.Find(opponent => opponent!.GetUserNo() == userNo))];
        return placed.Count(opponent => opponent is not null) < GuildFormation.MinMembers ? opponents : placed;
    }

    static List<UserData?> Read(SaveDataClass[]? saves) => [.. (saves ?? []).Select(save => new UserData(save))];
}
