namespace Vellicor.LocalServer;

/// <summary>Answers the game's requests to the game server, such as loading a save or finding an opponent.</summary>
sealed class GamePage(Realm realm)
{
    /// <summary>Answers a request. A repeated request gets its first answer again.</summary>
    public string Answer(ServerRequest request, int mainServer)
    {
        var context = new RequestContext(realm, mainServer, request);
        RequestKind kind = RequestTable.Find(context.ApiType);
        bool isSave = kind.ApiType == eServerAPIType.SaveUserData;
        if (isSave)
            Account.RestoreAccountStillPlayed(context);
        context.Account = Account.FindRequester(context);
        if (kind.Sender == Sender.Player && context.Account == Account.None)
            throw new Refusal("This account doesn't exist.");

        string? earlierAnswer = AnswerCache.FindOrRefuse(context);
        if (earlierAnswer is not null)
            return earlierAnswer;

        string answer = kind.Answer(context);
        AnswerCache.Store(context, answer);
        return answer;
    }
}
