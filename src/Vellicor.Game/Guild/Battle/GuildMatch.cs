namespace Vellicor.Game;

/// <summary>A battle against another guild.</summary>
/// <param name="SearchResult">The opponent that the server has found.</param>
public sealed record GuildMatch(eGuildBattleType Type, SearchGuildBattleResultClass SearchResult, eGuildBattleScreen StartScreen)
{
    /// <summary>
    /// The players whose heroes fight on the player's side. In a battle of representative heroes, the index is the position in the player's formation, and
    /// an empty position is null.
    /// </summary>
    public List<UserData?> GetAllyList()
    {
        if (Type == eGuildBattleType.Elite)
            return [.. ReadPlayers(SearchResult.ally)];
        return DataManager.Instance.userData.userGuildData.army.GetAttackers();
    }

    /// <summary>
    /// The players whose heroes fight on the other side. The index is the position in the other guild's formation, and an empty position is null. If that
    /// formation contains too few members, all members are returned without gaps.
    /// </summary>
    public List<UserData?> GetEnemyList()
    {
        List<UserData> opponents = ReadPlayers(SearchResult.opponent);
        int[]? formation = SearchResult.opponentPosition?.positionList;
        bool usesFormation = Type != eGuildBattleType.Elite && formation is not null;
        if (!usesFormation)
            return [.. opponents];

        List<UserData?> opponentsByPosition = [.. formation!.Select(userNo => opponents.Find(opponent => opponent.GetUserNo() == userNo))];
        int placedCount = opponentsByPosition.Count(opponent => opponent is not null);
        bool canFormationFight = placedCount >= GuildFormation.MinMembers;
        return canFormationFight ? opponentsByPosition : [.. opponents];
    }

    static List<UserData> ReadPlayers(SaveDataClass[]? saves) => [.. (saves ?? []).Select(save => new UserData(save))];
}
