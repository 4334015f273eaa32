namespace Vellicor.Game;

/// <summary>Asks the server who waits on a floor of the basement. Somebody who has no heroes to send doesn't count.</summary>
sealed class BasementOpponentSearch : iWWWResult
{
    const int MaxTries = 3;

    readonly string request;
    readonly Action<UserData?> found;
    int tries;

    BasementOpponentSearch(int floor, Action<UserData?> found)
    {
        this.found = found;
        int stage = DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);
        request = new RequestBasementDungeonEnemy { myRealMaxClearStage = stage, stage = floor }.ToJson();
    }

    /// <param name="found">Called once, with null when nobody was found.</param>
    public static void Start(int floor, Action<UserData?> found) => new BasementOpponentSearch(floor, found).SendRequest();

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK || data is not SearchPvPResultClass { opponent: { } save })
        {
            found(null);
            return;
        }
        var opponent = new UserData(save);
        if (opponent.GetAllocatedHeroCount() > 0)
            found(opponent);
        else if (tries < MaxTries)
            SendRequest();
        else
            found(null);
    }

    void SendRequest()
    {
        tries++;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestBasementDungeonEnemy, request);
    }
}
