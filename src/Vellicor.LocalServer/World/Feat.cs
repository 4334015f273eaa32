namespace Vellicor.LocalServer;

/// <summary>The last great deed of a player: others have a word for it.</summary>
sealed class Feat
{
    const int MinutesOfFame = 20;

    public string at = "", occasion = "";
    public int number;

    /// <summary>All great deeds so far. Each is great only once.</summary>
    public List<string> done = [];

    /// <summary>The game tells of all that others may read of.</summary>
    public static string Remember(Call call, RequestSendEventInfo deed)
    {
        if (deed.eventResult == eEventResult.ReinforceFail || News.Of(deed.eventType, deed.eventValue, deed.eventResult, call.Account.UserNo, "") is not { } news)
            return "OK";
        var feat = State.Read<Feat>(call);
        string name = $"{news.Occasion} {news.Number}";
        if (feat.done.Contains(name))
            return "OK";
        feat.done.Add(name);
        if (feat.at.Length == 0 || feat.at.ToDateTime().AddMinutes(MinutesOfFame) < call.Realm.Clock.Now)
            (feat.at, feat.occasion, feat.number) = (call.ServerTimeText, news.Occasion, news.Number);
        State.Keep(call, feat);
        return "OK";
    }
}
