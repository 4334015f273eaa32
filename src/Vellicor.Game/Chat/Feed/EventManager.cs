namespace Vellicor.Game;

/// <summary>Tells what other players have just done. Asks the server for news, and lets one deed after the other run over the screen.</summary>
public sealed class EventManager : SingletonMono_Destroyable<EventManager>, iWWWResult
{
    const float DELAY_CHECK_EVENT_TIME = 30f, SHOW_EVENT_TIME = 5f;

    /// <summary>Of what was done before the game began only the newest deeds are told.</summary>
    const int MaxAtFirst = 3;

    readonly Queue<EventInfoClass> userEventList = new();
    float sumTime, sumTimeForShowEventTime;

    /// <summary>The server numbers all deeds in their order.</summary>
    int lastEventNo;

    [StartUp(StartStep.Game, StartOrder.News)]
    static void StartUp() => _ = Instance;

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (data is not EventDataClass { eventInfoList: { } events })
            return;
        EventInfoClass[] added = [.. events.OfType<EventInfoClass>().Where(deed => deed.eventNo > lastEventNo).OrderBy(deed => deed.eventNo)];
        foreach (EventInfoClass deed in lastEventNo == 0 ? added.TakeLast(MaxAtFirst) : added)
            if (deed.userNo != DataManager.GetUserNo())
                userEventList.Enqueue(deed);
        lastEventNo = added.LastOrDefault()?.eventNo ?? lastEventNo;
    }

    public void ShowUserEvent()
    {
        EventInfoClass deed = userEventList.Dequeue();
        if (EventTexts.GetText(deed) is { } text)
            Toast.Instance.Show(eToastType.EventMessage, text, deed.userNo, waitForHideTime: 0f);
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || SystemPopupManager.IsShow() || SystemUtil.Instance.IsPowerSavingMode())
            return;
        sumTime += World.DeltaTime;
        if (sumTime >= DELAY_CHECK_EVENT_TIME)
        {
            sumTime = 0f;
            if (ServerAddress.IsReachable(DataManager.URL))
                WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetEventList);
        }
        if (userEventList.Count == 0)
            return;
        sumTimeForShowEventTime += World.DeltaTime;
        if (sumTimeForShowEventTime < SHOW_EVENT_TIME)
            return;
        sumTimeForShowEventTime = 0f;
        ShowUserEvent();
    }
}
