/*
 * Draws one list row for a research of the members and, where the row has buttons, lets the player
 * start or stop it. Starting takes two requests: OnClick_Button sends a connection check, and
 * OnResult follows its success with DoResearch, whose answer comes back to OnResult. Stopping goes
 * from the question to Stop and then to OnResult. The lock on parent is set before the first
 * request and held until the last answer. UpdateLevel sets the row's content from the research
 * object, which OnResult changes.
 */
namespace Vellicor.Game;

/// <summary>A research of the members. In the guild's home they start and stop it here; elsewhere the row only shows it.</summary>
public sealed class GuildResearchUserItem : Component, iWWWResult
{
    public const float Height = 112f, Pitch = 120f;

    Label info = null!;    // bound by Build
    ItemCell icon = null!;
    ProgressBar progress = null!;
    UserGuildUserResearchInfo research = null!;
    GuildMenuResearch? parent;
    /// <summary>
    /// Both are set only together with parent, so UpdateLevel checks button alone before it uses
    /// all three.
    /// </summary>
    KitButton? button, researchers;

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => button!.MarkWhile(isDue);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <param name="parent">Null for a row that only shows.</param>
    public static GuildResearchUserItem Build(SceneObject list, float width, UserGuildUserResearchInfo research, GuildMenuResearch? parent)
    {
        const float buttonWidth = 132f, researchersWidth = 64f, researchersHeight = 76f, progressHeight = 22f;
        ListRow row = Kit.Row(list, width, Height);
        GuildResearchUserItem item = row.Object.AddComponent<GuildResearchUserItem>();
        item.research = research;
        item.parent = parent;
        item.icon = row.AddCell();
        row.AddTitle(research.title);
        item.info = row.AddLine("", TextFit.WrapAndShrink);
        item.info.Style = Theme.Hint with { Size = 17f, LineHeight = 1.15f };
        item.progress = row.AddProgressBar(progressHeight);
        if (parent is not null)
        {
            SceneObject place = row.AddPlace(researchersWidth, researchersHeight);
            item.researchers = Kit.IconButton(place, new Rect(0f, 0f, researchersWidth, researchersHeight), "team", "", item.OnClick_ResearchingUserList);
            item.button = row.AddButton("연구 시작", item.OnClick_Button, buttonWidth);
        }
        item.UpdateLevel();
        return item;
    }

    public void UpdateLevel()
    {
        bool isOpen = research.CanResearch();
        icon.Show(new CellContent(Util.GetAtlas(eAtlasType.UIIcon), research.icon) { Count = isOpen ? Phrase.ShortLevel(research.GetLevel()) : "" });
        info.Text = research.GetInfo();
        // A research that isn't open yet shows an empty bar and 0 percent, whatever progress it
        // holds.
        progress.Value = isOpen ? research.GetProgress() : 0f;
        progress.Text = Phrase.Percent(isOpen ? research.GetProgressPercentage() : 0);
        if (button is null)
            return;
        button.Caption!.Text = Locale.Text(!isOpen ? "연구 대기" : research.IsResearchingNow() ? "연구 중단" : "연구 시작");
        (button.IsEnabled, button.IsLocked) = (isOpen, parent!.IsLocked);
        researchers!.Caption!.Text = research.GetResearchingUserCount().ToNumberFormat();
        researchers.IsEnabled = research.GetResearchingUserCount() > 0;
        researchers.Object.SetActive(isOpen);
    }

    public void OnClick_Button()
    {
        SoundManager.PlayButtonClick();
        // This research is tested before the player's research in general, so that a touch on the
        // running one leads to the question and not to the toast about research already under way.
        if (research.IsResearchingNow())
            Question.Ask($"{Locale.Text("연구를 중단할까요?")}\r\n{Locale.Text("지금까지 연구한 시간은 사라집니다.")}", Stop);
        else if (Guild.ResearchingNow())
            Toast.Show("이미 연구 중입니다.\r\n연구를 완료하거나 연구 중단 후 다시 시도해주세요.");
        else
        {
            parent!.IsLocked = true;
            CompleteResearchUI.Instance.Dismiss();
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        }
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // The lock stays on here, because the start request is only now sent; its answer comes
        // through this method again and ends below.
        if (apiType == eServerAPIType.JustCheckConnect && result == eServerResult.OK)
        {
            DoResearch();
            return;
        }
        // A failed connection check ends here too. When the result is OK, the type of data tells
        // the requests apart: a level-up answer belongs to a start, anything else to a stop.
        if (result != eServerResult.OK || data is GuildResearchLevelUpResultClass { result: not eResultLevelUpResult.Ok })
            Toast.Show(eToastMessage.OccurError);
        else if (data is GuildResearchLevelUpResultClass started)
            research.SetStartResearch(started.startResearchTime ?? Util.Now());
        else
        {
            research.SetAbortResearch();
            // It may have been begun without a word from the server.
            WWWManager.Instance.ForgetUncertain((mode, request) => mode == eServerAPIType.RequestGuildResearchLevelUp && request == StartRequest);
            CompleteResearchUI.Instance.Dismiss();
        }
        parent!.IsLocked = false;
    }

    /// <summary>
    /// Built anew at each use and compared as text in OnResult, so the same research must give the
    /// same string when it is started and when it is stopped. A field that varies between calls,
    /// such as a time, would break that match.
    /// </summary>
    string StartRequest => new RequestGuildResearchLevelUpClass
    {
        userID = DataManager.GetUserID(),
        guildNo = Guild.guildInfo.guildNo,
        researchType = eResearchType.User,
        researchIndex = (int)research.researchType,
        needResearchHour = research.baseResearchHour,
    }.ToJson();

    void DoResearch() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchLevelUp, StartRequest);

    void Stop()
    {
        // Locked only after the player has confirmed, so declining the question leaves no lock
        // behind.
        parent!.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildResearchAbort, new RequestGuildResearchAbortClass
        {
            userID = DataManager.GetUserID(),
            guildNo = Guild.guildInfo.guildNo,
            researchIndex = research.index,
        }.ToJson());
    }

    void OnClick_ResearchingUserList()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.UserResearchLog, research);
    }
}
