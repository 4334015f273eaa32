namespace Vellicor.LocalServer;

/// <summary>
/// The latest achievement of a player about which simulated players talk in the chat. The database knows the class and its fields by their names.
/// </summary>
sealed class Feat
{
    /// <summary>Simulated players ignore an achievement that follows sooner than this after the last one that they talked about.</summary>
    const int MinutesBetweenFeats = 20;

    /// <summary>The time of the latest achievement about which simulated players talk. Empty if there is none.</summary>
    public string at = "";

    /// <summary>
    /// The kind of the latest achievement about which simulated players talk, such as "stage". In the phrasebook, the dialogues about it have a heading with
    /// "your" before this word, such as "your stage".
    /// </summary>
    public string occasion = "";

    /// <summary>What stands for {number} in the dialogues, such as the number of the stage.</summary>
    public int number;

    /// <summary>All achievements so far, such as "stage 500". Simulated players talk about an achievement only the first time.</summary>
    public List<string> done = [];

    /// <summary>Remembers an event of the player that the game has sent, if it is special enough to talk about.</summary>
    /// <returns>The answer for the game.</returns>
    public static string RememberEvent(RequestContext context, RequestSendEventInfo request)
    {
        ChatTopic? topic = ChatTopic.FromEvent(request.eventType, request.eventValue, request.eventResult, context.Account.UserNo, name: "");
        if (topic is null || request.eventResult == eEventResult.ReinforceFail)
            return "OK";

        var feat = State.Read<Feat>(context);
        List<string> achievementsSoFar = feat.done;
        string lastDiscussedTime = feat.at;
        string achievement = $"{topic.Occasion} {topic.Number}";
        bool hasAchievedBefore = achievementsSoFar.Contains(achievement);
        if (hasAchievedBefore)
            return "OK";

        achievementsSoFar.Add(achievement);    // even if no simulated player talks about it now: they don't come back to it later
        bool wasNoneDiscussed = lastDiscussedTime.Length == 0;
        bool areCitizensReadyForNext = wasNoneDiscussed || lastDiscussedTime.ToDateTime().AddMinutes(MinutesBetweenFeats) < context.Now;
        if (areCitizensReadyForNext)
        {
            feat.at = context.NowText;
            feat.occasion = topic.Occasion;
            feat.number = topic.Number;
        }
        State.Write(context, feat);
        return "OK";
    }
}
