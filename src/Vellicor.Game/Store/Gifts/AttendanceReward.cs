namespace Vellicor.Game;

/// <summary>Requests from the server whether the player can get today's attendance reward, and claims it.</summary>
public sealed class AttendanceReward : SingletonComponent<AttendanceReward>, iWWWResult, iWindowListener
{
    /// <summary>
    /// Seconds until the game asks the server again for today's attendance reward, for example because the new day hasn't begun on the server yet.
    /// </summary>
    const float RetryDelay = 30f;

    const int FramesBetweenDayChecks = 300, FramesBetweenNotices = 60;

    /// <summary>The server's latest answer about the attendance, or null before the first one.</summary>
    CheckAttendanceResult? latestAnswer;

    /// <summary>Called when the request for the attendance reward has ended, successfully or not. Null while no such request is running.</summary>
    Action<bool>? onClaimEnded;

    DelayedCall? retry;
    bool isRequesting;

    public bool CanGet => latestAnswer is { canGetReward: true };

    /// <summary>What today's reward contains.</summary>
    public List<AssetInfoClass> Rewards => GetRewards(DaysInRow);

    /// <summary>The number of days in a row on which the player has come.</summary>
    int DaysInRow => latestAnswer?.attendanceCount ?? 0;

    /// <summary>Whether the server's latest answer is about today. A server in another time zone can begin the new day later than the game.</summary>
    bool IsLatestAnswerOfToday => latestAnswer?.checkAttendanceDate == Util.GetStartOfDay(daysFromToday: 0);

    public void CheckAttendance()
    {
        if (isRequesting)
            return;
        isRequesting = true;
        retry?.Cancel();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckAttendance);
    }

    /// <param name="onEnded">Called when the claim has ended. Its parameter tells whether the reward is in the mail.</param>
    public void Claim(Action<bool> onEnded)
    {
        bool isClaiming = onClaimEnded is not null;
        if (!CanGet || isClaiming)
            return;
        onClaimEnded = onEnded;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SetGetAttendanceReward, Json.Write(latestAnswer));
    }

    public string GetRewardTitle() => Locale.Text(GetTitleFormat(DaysInRow), DaysInRow);

    /// <summary>
    /// Sends the reward by mail. Called when the server has granted a claim, which can be long after the claim. The reward depends on the attendance at
    /// the time of the claim.
    /// </summary>
    /// <param name="claimedDayInJson">The data with which the reward was claimed.</param>
    /// <returns>Whether the player's record has changed.</returns>
    internal static bool SendClaimedReward(string? claimedDayInJson, object unusedAnswer)
    {
        CheckAttendanceResult claimedDay = Json.Read<CheckAttendanceResult>(claimedDayInJson!);
        int days = claimedDay.attendanceCount;
        Util.SendMail(string.Format(GetTitleFormat(days), days), GetRewards(days));    // The mailbox translates the title.

        CheckAttendanceResult? latestDay = Instance.latestAnswer;
        if (latestDay is not null && latestDay.checkAttendanceDate == claimedDay.checkAttendanceDate)
            latestDay.canGetReward = false;
        const bool hasChangedPlayer = true;
        return hasChangedPlayer;
    }

    /// <summary>The reward contains jewels, and also gold if the player's guild gives any.</summary>
    /// <param name="days">The number of days in a row on which the player has come.</param>
    static List<AssetInfoClass> GetRewards(int days)
    {
        UserData player = DataManager.Instance.userData;
        long gold = Util.ToLong(player.userGuildData.guildInfo.GetAttendanceGoldGain() * days);
        List<AssetInfoClass> rewards = [Reward.Asset(eAssetType.Jewel, player.GetAttendanceJewels(days))];
        if (gold > 0)
            rewards.Add(Reward.Asset(eAssetType.Gold, gold));
        return rewards;
    }

    static string GetTitleFormat(int days) => days == 1 ? "출석 1회 보상" : "연속 출석 {0}회 보상";

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.SetGetAttendanceReward)
        {
            FinishClaim(result, data);
            return;
        }
        if (apiType != eServerAPIType.CheckAttendance)
            return;

        isRequesting = false;
        if (result == eServerResult.OK)
            SetAttendance((CheckAttendanceResult)data);
        if (!IsLatestAnswerOfToday)
            retry = CallAfter(RetryDelay, CheckAttendance);
    }

    /// <summary>
    /// Stores the server's answer. After the first one, the reward's window opens by itself. On later days, a notice leads to the window. What the player
    /// hasn't taken on earlier days comes by mail.
    /// </summary>
    void SetAttendance(CheckAttendanceResult answer)
    {
        bool isFirstAnswer = latestAnswer is null;
        latestAnswer = answer;
        ClaimEarlierDays(answer.earlierDays);
        if (WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward))
            RefreshOpenWindow();
        else if (answer.canGetReward && isFirstAnswer)
            NoticeQueue.Instance.OpenWhenNothingIsOpen(Open);
    }

    static void ClaimEarlierDays(CheckAttendanceResult[] days)
    {
        foreach (CheckAttendanceResult day in days)
            WWWManager.Instance.SendUntilAnswered(eServerAPIType.SetGetAttendanceReward, Json.Write(day));
    }

    static void RefreshOpenWindow() => WindowManager.Instance.GetTopWindow()!.GetRequiredComponent<AttendanceWindow>().Show();

    public void Open()
    {
        AttendanceNotice.Instance.Hide();
        WindowManager.Instance.Show(this, eWindowType.AttendanceReward);
    }

    void FinishClaim(eServerResult result, object answer)
    {
        bool isGranted = result == eServerResult.OK;
        bool wasRefused = answer is Refused;    // The server refuses a claim if the reward of that day was already claimed.
        Action<bool>? tellCaller = onClaimEnded;
        onClaimEnded = null;
        if (!isGranted)
            Toast.Show(eToastMessage.OccurError);
        if (wasRefused)
            CheckAttendance();
        tellCaller?.Invoke(isGranted);
    }

    static bool IsWindowOpen => WindowManager.Instance.IsWindowOpen(eWindowType.AttendanceReward);

    protected override void OnFixedStep()
    {
        bool hasAnswer = latestAnswer is not null;
        bool isClaiming = onClaimEnded is not null;
        if (!GameManager.HasGameBegun || !hasAnswer || isClaiming)
            return;

        bool isRetryWaiting = retry is { IsWaiting: true };
        if (World.EveryFrames(FramesBetweenDayChecks) && !isRetryWaiting && !IsLatestAnswerOfToday)
            CheckAttendance();

        // Shows the notice again and again while the player can get the reward, also after he has closed the window without taking it.
        if (World.EveryFrames(FramesBetweenNotices) && CanGet && !IsWindowOpen)
            AttendanceNotice.Instance.Show();
    }
}
