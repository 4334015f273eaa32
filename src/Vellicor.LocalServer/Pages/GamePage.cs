namespace Vellicor.LocalServer;

/// <summary>The page of the game server. It answers all requests of the game but those to the load server. Their form fields are packed.</summary>
sealed class GamePage(Realm realm)
{
    /// <summary>Answers a request. A repeated request gets its first answer again.</summary>
    public string Answer(ServerRequest request, int mainServer)
    {
        var context = new RequestContext(realm, mainServer, request);
        RequestKind kind = RequestTable.Find(context.ApiType);
        bool isSave = kind.ApiType == eServerAPIType.SaveUserData;
        if (isSave)
            Account.UndoUnnoticedDeletion(context);
        context.Account = Account.FindRequester(context);
        if (kind.Sender == Sender.Player && context.Account == Account.None)
            throw new Refusal("This account doesn't exist.");

        string? earlierAnswer = AnswerCache.Find(context);
        if (earlierAnswer is not null)
            return earlierAnswer;

        string answer = kind.Answer(context);
        AnswerCache.Store(context, answer);
        return answer;
    }
}
