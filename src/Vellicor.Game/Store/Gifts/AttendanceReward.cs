using Roveru77;

namespace Vellicor.Game;

/// <summary>Asks the server whether the day's attendance reward is due, and claims it: once, and in the mail box before it is shown as taken.</summary>
public sealed class AttendanceReward : SingletonMono_Destroyable<AttendanceReward>, iWWWResult, iMessageBox
{
    const float RetryDelay = 30f;

    CheckAttendanceResult? ret;
    Action<bool>? claimed;
    bool isAsking;

    /// <summary>Day of a claim whose answer was lost. The server may take it for given, and says yes once more.</summary>
    string openDate = "";

    /// <summary>A reward waits for the player.</summary>
    public bool CanGet => ret is { canGetReward: true };

    public int Jewels => DataManager.Instance.userData.GetAmountForAttendanceReward(Count);

    int Count => ret?.attendanceCount ?? 0;

    public void CheckAttendance()
    {
        if (isAsking)
            return;
        isAsking = true;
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

    public string GetRewardTitle() => Count == 1 ? Locale.Text("출석 1회 보상") : string.Format(Locale.Text("연속 출석 {0}회 보상"), Count);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.SetGetAttendanceReward)
            EndClaim(result == eServerResult.OK, wasRefused: data is Refused);
        else if (apiType == eServerAPIType.CheckAttendance)
        {
            isAsking = false;
            if (result == eServerResult.OK)
                Take((CheckAttendanceResult)data);
            else
                Delay(RetryDelay, CheckAttendance);
        }
    }

    /// <summary>The first answer opens the box by itself; on later days a card leads to it.</summary>
    void Take(CheckAttendanceResult answer)
    {
        bool isFirst = ret is null;
        answer.canGetReward |= answer.checkAttendanceDate == openDate;
        ret = answer;
        if (MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.AttendanceReward))
            MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.Need<AttendanceBox>().Show();
        else if (answer.canGetReward && isFirst)
            NoticeTurns.Instance.OpenWhenFree(Open);
        else if (answer.canGetReward)
            AttendanceUI.Instance.Show();
    }

    public void Open() => MessageBoxManager.Instance.Show(this, eMessageBoxType.AttendanceReward);

    void EndClaim(bool isMarked, bool wasRefused)
    {
        Action<bool>? told = claimed;
        claimed = null;
        openDate = isMarked || wasRefused ? "" : ret!.checkAttendanceDate;
        if (isMarked)
        {
            long gold = Util.ToLong(DataManager.Instance.userData.userGuildData.guildInfo.GetAttendanceGoldGain() * Count);
            Util.SendMail(GetRewardTitle(), [Reward.Asset(eAssetType.Jewel, Jewels), .. gold > 0 ? [Reward.Asset(eAssetType.Gold, gold)] : Array.Empty<AssetInfoClass>()]);
            ret!.canGetReward = false;
            DataManager.Instance.SaveNow();
        }
        else
        {
            Toast.Tell(eToastMessage.OccurError);
            if (wasRefused)
                CheckAttendance();    // the day has changed
        }
        told?.Invoke(isMarked);
    }

    protected override void OnFixedStep()
    {
        if (GameManager.inited && ret is not null && claimed is null && World.Every(300) && ret.checkAttendanceDate != Util.NowOnTime(0))
            CheckAttendance();
    }
}
