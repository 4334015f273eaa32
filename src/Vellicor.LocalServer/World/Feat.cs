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
    public static string RememberEvent(RequestContext context, RequestSendEventInfo deed)
    {
        if (deed.eventResult == eEventResult.ReinforceFail || ChatTopic.FromEvent(deed.eventType, deed.eventValue, deed.eventResult, context.Account.UserNo, "") is not { } news)
            return "OK";
        var feat = State.Read<Feat>(context);
        string name = $"{news.Occasion} {news.Number}";
        if (feat.done.Contains(name))
            return "OK";
        feat.done.Add(name);
        if (feat.at.Length == 0 || feat.at.ToDateTime().AddMinutes(MinutesOfFame) < context.Now)
            (feat.at, feat.occasion, feat.number) = (context.NowText, news.Occasion, news.Number);
        State.Write(context, feat);
        return "OK";
    }
}
