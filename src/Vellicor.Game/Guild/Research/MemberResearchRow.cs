namespace Vellicor.Game;

/// <summary>
/// A row with a research of the members. In the guild's home it has buttons with which the player starts and stops the research, and sees who else takes
/// part. In the description of other guilds it only shows the level and the bonus.
/// </summary>
public sealed class MemberResearchRow : Component, iWWWResult
{
    public const float Height = 112f, Pitch = 120f;

    Label bonusLabel = null!;    // assigned by Build
    ItemCell cell = null!;
    ProgressBar progressBar = null!;
    MemberResearchInfo research = null!;

    /// <summary>The tab that contains the row; null for a row without buttons.</summary>
    GuildMenuResearch? tab;

    /// <summary>The button with which the player starts or stops the research.</summary>
    KitButton? startOrStopButton;

    /// <summary>A button with the number of members who take part in the research. It opens a list of them.</summary>
    KitButton? researchersButton;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The request that starts this research.</summary>
    string StartRequest => new RequestGuildResearchLevelUpClass
    {
        userID = DataManager.GetUserID(),
        guildNo = Guild.guildInfo.guildNo,
        researchType = eResearchType.User,
        researchIndex = (int)research.researchType,
        needResearchHour = research.baseResearchHour,
    }.ToJson();

    /// <summary>Shows a red dot on the button that starts the research, as long as the condition is met.</summary>
    public void MarkWhile(Func<bool> isUseful) => startOrStopButton!.MarkWhile(isUseful);

    /// <param name="tab">The tab that contains the row; null for a row without buttons.</param>
    public static MemberResearchRow Build(SceneObject list, float width, MemberResearchInfo research, GuildMenuResearch? tab)
    {
        const float progressHeight = 22f;

        ListRow row = Kit.Row(list, width, Height);
        MemberResearchRow researchRow = row.Object.AddComponent<MemberResearchRow>();
        researchRow.research = research;
        researchRow.tab = tab;
        researchRow.cell = row.AddCell();
        row.AddTitle(research.title);
        researchRow.bonusLabel = row.AddLine("", TextFit.WrapAndShrink);
        researchRow.bonusLabel.Style = Theme.Hint with { Size = 17f, LineHeight = 1.15f };
        researchRow.progressBar = row.AddProgressBar(progressHeight);
        if (tab is not null)
            researchRow.BuildButtons(row);
        researchRow.UpdateRow();
        return researchRow;
    }

    void BuildButtons(ListRow row)
    {
        const float buttonWidth = 120f, researchersWidth = 60f, researchersHeight = 76f;

        SceneObject column = row.AddEmptyPart(researchersWidth, researchersHeight);
        var researchersBox = new Rect(0f, 0f, researchersWidth, researchersHeight);
        researchersButton = Kit.IconButton(column, researchersBox, "team", caption: "", OnClick_Researchers);
        startOrStopButton = row.AddButton("연구 시작", StartOrStopResearch, buttonWidth);
    }

    /// <summary>Shows the current level, the progress to the next one, and whether the player researches here.</summary>
    internal void UpdateRow()
    {
        bool canResearch = research.CanResearch();
        cell.Show(new CellContent(Util.GetAtlas(eAtlasType.UIIcon), research.icon) { Count = Phrase.ShortLevel(research.GetLevel()) });
        bonusLabel.Text = research.DescribeBonusAndTime();
        progressBar.Value = canResearch ? research.GetProgress() : 0f;
        progressBar.Text = Phrase.Percent(canResearch ? research.GetProgressPercentage() : 0);
        if (tab is not null)
            UpdateButtons(canResearch, tab.IsLocked);
    }

    void UpdateButtons(bool canResearch, bool isLocked)
    {
        startOrStopButton!.Caption!.Text = Locale.Text(GetButtonCaption(canResearch));
        startOrStopButton.IsEnabled = canResearch;
        startOrStopButton.IsLocked = isLocked;

        int researcherCount = research.GetResearcherCount();
        researchersButton!.Caption!.Text = researcherCount.ToNumberFormat();
        researchersButton.IsEnabled = researcherCount > 0;
        researchersButton.Object.SetActive(canResearch);
    }

    string GetButtonCaption(bool canResearch)
    {
        if (!canResearch)
            return "연구 대기";
        return research.IsPlayerResearching() ? "연구 중단" : "연구 시작";
    }

    public void StartOrStopResearch()
    {
        SoundManager.PlayButtonClick();
        if (research.IsPlayerResearching())
        {
            string question = $"{Locale.Text("연구를 중단할까요?")}\r\n{Locale.Text("지금까지 연구한 시간은 사라집니다.")}";
            Question.Ask(question, onConfirmed: StopResearch);
            return;
        }
        bool isResearchingElsewhere = Guild.IsPlayerResearching();
        if (isResearchingElsewhere)
        {
            Toast.Show("이미 연구 중입니다.\r\n연구를 완료하거나 연구 중단 후 다시 시도해주세요.");
            return;
        }

        CheckConnectionBeforeStart();
    }

    /// <summary>Checks the connection. <see cref="OnResult"/> starts the research when the server has answered.</summary>
    void CheckConnectionBeforeStart()
    {
        tab!.IsLocked = true;
        FinishedResearchNotice.Instance.Dismiss();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
    }

    /// <summary>
    /// Handles the answers to three requests. The first one only checks the connection; if that succeeds, the second one starts the research. The third
    /// one stops it.
    /// </summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        bool isConnectionChecked = apiType == eServerAPIType.JustCheckConnect && result == eServerResult.OK;
        if (isConnectionChecked)
        {
            // The server has answered the check of the connection. The buttons stay locked until it has also answered the request that starts the research.
            RequestStart();
            return;
        }

        if (result != eServerResult.OK)
            Toast.Show(eToastMessage.OccurError);
        else if (apiType == eServerAPIType.RequestGuildResearchAbort)
            FinishStopping();
        else
            FinishStarting((GuildResearchLevelUpResultClass)data);
        tab!.IsLocked = false;
    }

    void FinishStarting(GuildResearchLevelUpResultClass answer)
    {
        if (answer.result == eResultLevelUpResult.Ok)
            research.AddPlayerToResearchers(answer.startResearchTime ?? Util.Now());
        else
            Toast.Show(eToastMessage.OccurError);
    }

    void RequestStart() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchLevelUp, StartRequest);

    void StopResearch()
    {
        tab!.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchAbort, new RequestGuildResearchAbortClass
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            researchIndex = research.index,
        }.ToJson());
    }

    /// <summary>
    /// Called when the server has stopped the player's research. If the answer to the request that had started it was lost, the game forgets that request.
    /// Otherwise, the server would take the next start for a repetition of that request, and wouldn't start the research again.
    /// </summary>
    void FinishStopping()
    {
        research.RemoveOwnLog();
        WWWManager.Instance.ForgetUncertain((apiType, request) => apiType == eServerAPIType.RequestGuildResearchLevelUp && request == StartRequest);
        FinishedResearchNotice.Instance.Dismiss();
    }

    void OnClick_Researchers()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(null, eWindowType.UserResearchLog, research);
    }
}
