namespace Vellicor.Game;

/// <summary>A row of the management window with a player who applies for the guild. The master accepts or denies the application.</summary>
public sealed class GuildApplicantRow : Component, iWWWResult
{
    KitButton buttonAccept = null!, buttonDenial = null!;    // assigned by Build
    GuildUserInfo userInfo = null!;
    GuildManage parent = null!;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public static GuildApplicantRow Build(ListPanel list, GuildManage parent, GuildUserInfo userInfo)
    {
        PersonRow row = list.AddPerson(userInfo);
        row.Line = $"{userInfo.GetStageText()}\n{userInfo.GetLastSeenText()}";

        GuildApplicantRow guildApplicantRow = row.Object.AddComponent<GuildApplicantRow>();
        guildApplicantRow.userInfo = userInfo;
        guildApplicantRow.parent = parent;
        guildApplicantRow.buttonDenial = row.AddButton("거부", guildApplicantRow.OnClick_Denial, width: GuildMemberRow.ButtonWidth);
        guildApplicantRow.buttonAccept = row.AddButton("승인", guildApplicantRow.OnClick_Accept, "button price", GuildMemberRow.ButtonWidth);
        KitButton[] decisionButtons = [guildApplicantRow.buttonDenial, guildApplicantRow.buttonAccept];
        foreach (KitButton button in decisionButtons)
        {
            button.IsEnabled = Guild.IsImMaster();
            button.Button.IsClickableWhenDisabled = true;
        }
        return guildApplicantRow;
    }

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

    public void OnClick_Denial()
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
        parent.RemoveApplicant(userInfo);
    }

    void SendDecision(bool accept)
    {
        SetLocked(true);
        var request = new RequestGuildRequestJoinDecisionClass { accept = accept, guildNo = Guild.guildInfo.guildNo, userNo = userInfo.userNo };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestGuildRequestJoinDecision, request.ToJson());
    }

    /// <summary>Unlocks the buttons of this row, unless the window has destroyed the row in the meantime because it has filled its list anew.</summary>
    void UnlockIfRowStillExists()
    {
        if (buttonAccept.Exists())
            SetLocked(false);
    }

    void SetLocked(bool isLocked)
    {
        buttonAccept.IsLocked = isLocked;
        buttonDenial.IsLocked = isLocked;
    }
}
