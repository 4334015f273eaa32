namespace Vellicor.Game;

/// <summary>A row of the management window with a player who applies for the guild. The master accepts or denies the application.</summary>
public sealed class GuildApplicantRow : Component, iWWWResult
{
    KitButton acceptButton = null!, denyButton = null!;    // assigned by Build
    GuildUserInfo applicant = null!;
    GuildManage window = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public static GuildApplicantRow Build(ListPanel list, GuildManage window, GuildUserInfo applicant)
    {
        PersonRow row = list.AddPerson(applicant);
        row.Line = $"{applicant.GetStageText()}\n{applicant.GetLastSeenText()}";

        GuildApplicantRow applicantRow = row.Object.AddComponent<GuildApplicantRow>();
        applicantRow.applicant = applicant;
        applicantRow.window = window;
        applicantRow.denyButton = row.AddButton("거부", applicantRow.OnClick_Deny, width: GuildMemberRow.ButtonWidth);
        applicantRow.acceptButton = row.AddButton("승인", applicantRow.OnClick_Accept, "button price", GuildMemberRow.ButtonWidth);
        KitButton[] decisionButtons = [applicantRow.denyButton, applicantRow.acceptButton];
        foreach (KitButton button in decisionButtons)
        {
            button.IsEnabled = Guild.IsPlayerMaster();
            button.IsClickableWhenDisabled = true;
        }
        return applicantRow;
    }

    /// <summary>Shows a red dot on the button that accepts the applicant, as long as the condition is met.</summary>
    public void MarkWhile(Func<bool> isUseful) => acceptButton.MarkWhile(isUseful);

    public void OnClick_Accept()
    {
        SoundManager.PlayButtonClick();
        if (!GuildManage.RequireMaster())
            return;
        if (Guild.GetGuildMemberList().Length >= UserGuildData.MaxMembers)
            Toast.Show("길드원 정원 초과.(최대 길드원 수: {0}명)", UserGuildData.MaxMembers);
        else
            SendDecision(accept: true);
    }

    public void OnClick_Deny()
    {
        SoundManager.PlayButtonClick();
        if (GuildManage.RequireMaster())
            SendDecision(accept: false);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        var answer = data as RequestGuildRequestJoinDecisionResultClass;
        bool hasFailed = result != eServerResult.OK || answer is null || answer.result == eRequestGuildRequestJoinDecisionResult.Error;
        if (hasFailed)
        {
            Toast.Show(eToastMessage.OccurError);
            UnlockIfRowStillExists();
            return;
        }

        if (answer!.result == eRequestGuildRequestJoinDecisionResult.SuccessAccept)
            Guild.RequestGuildInfo(needToForceUpdate: true);
        window.RemoveApplicant(applicant);
    }

    void SendDecision(bool accept)
    {
        SetLocked(true);
        var request = new RequestGuildRequestJoinDecisionClass { accept = accept, guildNo = Guild.guildInfo.guildNo, userNo = applicant.userNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildRequestJoinDecision, request.ToJson());
    }

    /// <summary>Unlocks the buttons of this row, unless the window has destroyed the row in the meantime because it has filled its list anew.</summary>
    void UnlockIfRowStillExists()
    {
        if (acceptButton.Exists())
            SetLocked(false);
    }

    void SetLocked(bool isLocked)
    {
        acceptButton.IsLocked = isLocked;
        denyButton.IsLocked = isLocked;
    }
}
