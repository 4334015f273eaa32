/*
 * Start sends a request, and OnResult either reports its outcome through the callback or sends the
 * same request again. The object serves one search, since its request count is never reset.
 */
namespace Vellicor.Game;

/// <summary>Requests another player's party for a floor of the basement dungeon. Parties without heroes are skipped.</summary>
sealed class BasementOpponentSearch : iWWWResult
{
    /// <summary>
    /// Includes the first request, so at most two more follow it.
    /// </summary>
    const int MaxRequests = 3;

    readonly string requestData;
    readonly Action<UserData?> onFinished;
    int sentRequestCount;

    BasementOpponentSearch(int floor, Action<UserData?> onFinished)
    {
        this.onFinished = onFinished;
        int highestStage = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        requestData = new RequestBasementDungeonEnemy { myRealMaxClearStage = highestStage, stage = floor }.ToJson();
    }

    /// <param name="onFinished">Called once with the opponent, or with null when none was found.</param>
    public static void Start(int floor, Action<UserData?> onFinished) => new BasementOpponentSearch(floor, onFinished).SendRequest();

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        SaveDataClass? save = (data as SearchPvPResultClass)?.opponent;
        // A failed request ends the search at once; just a party without heroes leads to another
        // request.
        if (result != eServerResult.OK || save is null)
        {
            onFinished(null);
            return;
        }

        var opponent = new UserData(save);
        if (opponent.GetAllocatedHeroCount() > 0)
            onFinished(opponent);
        else if (sentRequestCount < MaxRequests)
            SendRequest();
        else
            onFinished(null);
    }

    void SendRequest()
    {
        sentRequestCount++;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestBasementDungeonEnemy, requestData);
    }
}
