namespace Vellicor.Game;

/// <summary>Requests what other players have achieved, and shows one event after the other in a line that runs over the screen.</summary>
public sealed class EventManager : SingletonComponent<EventManager>, iWWWResult
{
    /// <summary>Seconds between two requests for events.</summary>
    const float DELAY_CHECK_EVENT_TIME = 30f;

    /// <summary>Seconds between two shown events.</summary>
    const float SHOW_EVENT_TIME = 5f;

    /// <summary>How many events the first answer brings at most. The older ones happened before the game was started.</summary>
    const int MaxFirstEvents = 3;

    /// <summary>The events that haven't been shown yet.</summary>
    readonly Queue<EventInfoClass> userEventList = new();

    /// <summary>Seconds since the last request.</summary>
    float sumTime;

    /// <summary>Seconds since the last shown event.</summary>
    float sumTimeForShowEventTime;

    /// <summary>The number of the newest known event. Later events have higher numbers.</summary>
    int lastEventNo;

    [StartUp(StartStep.Game, StartOrder.News)]
    static void StartUp() => _ = Instance;

    /// <summary>Queues the new events of other players.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is not EventDataClass { eventInfoList: { } answeredEvents })
            return;

        List<EventInfoClass> newEvents = [.. answeredEvents.OfType<EventInfoClass>().OrderBy(entry => entry.eventNo)];
        newEvents.RemoveAll(entry => entry.eventNo <= lastEventNo);
        if (newEvents.Count == 0)
            return;

        bool isFirstAnswer = lastEventNo == 0;
        lastEventNo = newEvents[^1].eventNo;
        int shownCount = isFirstAnswer ? MaxFirstEvents : newEvents.Count;
        foreach (EventInfoClass newEvent in newEvents.TakeLast(shownCount))
        {
            bool isOwn = newEvent.userNo == DataManager.GetUserNo();
            if (!isOwn)
                userEventList.Enqueue(newEvent);
        }
    }

    /// <summary>Shows the oldest event of the queue. An event that this version of the game doesn't know is skipped.</summary>
    public void ShowUserEvent()
    {
        EventInfoClass nextEvent = userEventList.Dequeue();
        string? text = EventTexts.GetText(nextEvent);
        if (text is not null)
            Toast.Instance.Show(eToastType.EventMessage, text, nextEvent.userNo, waitForHideTime: 0f);
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || SystemPopupManager.IsShown() || SystemUtil.Instance.IsPowerSavingMode())
            return;
        RequestEventsWhenDue();
        ShowEventWhenDue();
    }

    void RequestEventsWhenDue()
    {
        sumTime += World.DeltaTime;
        if (sumTime < DELAY_CHECK_EVENT_TIME)
            return;
        sumTime = 0f;
        if (ServerAddress.IsReachable(DataManager.URL))
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetEventList);
    }

    void ShowEventWhenDue()
    {
        if (userEventList.Count == 0)
            return;
        sumTimeForShowEventTime += World.DeltaTime;
        if (sumTimeForShowEventTime < SHOW_EVENT_TIME)
            return;
        sumTimeForShowEventTime = 0f;
        ShowUserEvent();
    }
}
