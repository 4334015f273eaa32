namespace Vellicor.Game;

/// <summary>Asks the server whether the day's attendance reward is due, and claims it: once, and in the mail box before it is shown as taken.</summary>
public sealed class AttendanceReward : SingletonMono_Destroyable<AttendanceReward>, iWWWResult, iMessageBox
{
    const float RetryDelay = 30f;

    CheckAttendanceResult? ret;
    Action<bool>? claimed;
    DelayedCall? retry;
    bool isAsking;

    /// <summary>A reward waits for the player.</summary>
    public bool CanGet => ret is { canGetReward: true };

    public int Jewels => DataManager.Instance.userData.GetAmountForAttendanceReward(Count);

    int Count => ret?.attendanceCount ?? 0;

    /// <summary>Another server's day may begin later than the game's.</summary>
    bool IsOfToday => ret?.checkAttendanceDate == Util.NowOnTime(0);

    public void CheckAttendance()
    {
        if (isAsking)
            return;
        isAsking = true;
        retry?.Cancel();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckAttendance);
    }

    /// <param name="claimed">Told whether the reward is in the mail box.</param>
    public void Claim(Action<bool> claimed)
    {
        if (!CanGet || this.claimed is not null)
            return;
        this.claimed = claimed;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SetGetAttendanceReward, Json.Write(ret));
    }

    public string GetRewardTitle() => TitleOf(Count);

    /// <summary>The server has marked a day. It pays by the count with which it was claimed, however late its answer comes.</summary>
    internal static bool Give(string? claim, object answer)
    {
        CheckAttendanceResult day = Json.Read<CheckAttendanceResult>(claim!);
        UserData player = DataManager.Instance.userData;
        long gold = Util.ToLong(player.userGuildData.guildInfo.GetAttendanceGoldGain() * day.attendanceCount);
        Util.SendMail(TitleOf(day.attendanceCount),
        [
            Reward.Asset(eAssetType.Jewel, player.GetAmountForAttendanceReward(day.attendanceCount)),
            .. gold > 0 ? [Reward.Asset(eAssetType.Gold, gold)] : Array.Empty<AssetInfoClass>(),
        ]);
        if (Instance.ret is { } shown && shown.checkAttendanceDate == day.checkAttendanceDate)
            shown.canGetReward = false;
        return true;
    }

    static string TitleOf(int count) => count == 1 ? Locale.Text("출석 1회 보상") : Locale.Text("연속 출석 {0}회 보상", count);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.SetGetAttendanceReward)
            EndClaim(result == eServerResult.OK, wasRefused: data is Refused);
        else if (apiType == eServerAPIType.CheckAttendance)
        {
            isAsking = false;
            if (result == eServerResult.OK)
                Take((CheckAttendanceResult)data);
            if (!IsOfToday)
                retry = CallAfter(RetryDelay, CheckAttendance);
        }
    }

    /// <summary>The first answer opens the box by itself; on later days a card leads to it.</summary>
    void Take(CheckAttendanceResult answer)
    {
        bool isFirst = ret is null;
        ret = answer;
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.AttendanceReward))
            MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<AttendanceBox>().Show();
        else if (answer.canGetReward && isFirst)
            NoticeQueue.Instance.OpenWhenNothingIsOpen(Open);
    }

    public void Open()
    {
        AttendanceUI.Instance.Hide();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.AttendanceReward);
    }

    void EndClaim(bool isMarked, bool wasRefused)
    {
        Action<bool>? told = claimed;
        claimed = null;
        if (!isMarked)
            Toast.Show(eToastMessage.OccurError);
        if (wasRefused)
            CheckAttendance();    // the day has changed
        told?.Invoke(isMarked);
    }

    protected override void OnFixedStep()
    {
        if (!GameManager.inited || ret is null || claimed is not null)
            return;
        if (World.EveryFrames(300) && retry is not { IsWaiting: true } && !IsOfToday)
            CheckAttendance();
        // Also for whoever has closed the box without a touch on its button.
        if (World.EveryFrames(60) && CanGet && !MessageBoxManager.Instance.IsShowInAllMessageBox(eMessageBoxType.AttendanceReward))
            AttendanceUI.Instance.Show();
    }
}
