namespace Vellicor.Game;

/// <summary>Requests what other players have achieved, and shows these events one after the other in the news line.</summary>
public sealed class EventManager : SingletonComponent<EventManager>, iWWWResult
{
    /// <summary>Seconds between two requests for events.</summary>
    const float RequestInterval = 30f;

    /// <summary>Seconds between two shown events.</summary>
    const float DisplayInterval = 5f;

    /// <summary>How many events of the server's first answer are shown. Most of them happened before the game was started.</summary>
    const int MaxFirstEvents = 3;

    /// <summary>The events that haven't been shown yet.</summary>
    readonly Queue<EventInfoClass> waitingEvents = new();

    float secondsSinceRequest;

    float secondsSinceShownEvent;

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
                waitingEvents.Enqueue(newEvent);
        }
    }

    /// <summary>Shows the oldest event of the queue. An event that this version of the game doesn't know is skipped.</summary>
    public void ShowNextEvent()
    {
        EventInfoClass nextEvent = waitingEvents.Dequeue();
        string? text = EventTexts.GetText(nextEvent);
        if (text is not null)
            Toast.Instance.Show(eToastType.EventMessage, text, nextEvent.userNo, waitForHideTime: 0f);
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.HasGameBegun || SystemPopupManager.IsShown() || PowerSavingManager.Instance.IsPowerSavingMode())
            return;
        RequestEventsWhenDue();
        ShowEventWhenDue();
    }

    void RequestEventsWhenDue()
    {
        secondsSinceRequest += World.DeltaTime;
        if (secondsSinceRequest < RequestInterval)
            return;
        secondsSinceRequest = 0f;
        if (ServerAddress.IsReachable(DataManager.URL))
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetEventList);
    }

    void ShowEventWhenDue()
    {
        if (waitingEvents.Count == 0)
            return;
        secondsSinceShownEvent += World.DeltaTime;
        if (secondsSinceShownEvent < DisplayInterval)
            return;
        secondsSinceShownEvent = 0f;
        ShowNextEvent();
    }
}
