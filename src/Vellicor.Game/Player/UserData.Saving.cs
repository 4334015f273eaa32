namespace Vellicor.Game;

/// <summary>Saves the player's record: first checks whether the server answers, then uploads the whole record.</summary>
public sealed partial class UserData
{
    /// <summary>The number of the latest save that was started. The first save has the number 1.</summary>
    int lastStartedSave;

    /// <summary>The number of the last save that was uploaded, or is being uploaded now.</summary>
    int lastUploadedSave;

    bool isUploading;

    /// <summary>Whether the next save has ended its check, and only waits for the end of the present upload.</summary>
    bool isNextSaveReadyToUpload;

    bool mustShowResult;

    public bool IsFinishedSave() => !HasNextSaveStarted && !isUploading;

    /// <summary>
    /// Whether a save was started whose upload hasn't begun yet. Before the upload, the game checks the connection, and waits until an earlier upload has
    /// ended.
    /// </summary>
    bool HasNextSaveStarted => lastUploadedSave < lastStartedSave;

    /// <summary>Starts a save. The record is uploaded as soon as the server has answered a check.</summary>
    /// <returns>False when the record can't be saved now: it isn't loaded, or the game hasn't begun, is paused or shows a system popup.</returns>
    public bool StartSave(bool evenDuringPause, bool showsResult, bool forceSaveToServer)
    {
        bool isReady = loadingState == eLoadingDataResult.Done && GameManager.HasGameBegun && !GameManager.Instance.IsTimeAwayUnrewarded;
        if (!isReady || SystemPopupManager.IsShown())
            return false;
        if (!evenDuringPause && GameManager.Instance.IsPause())
            return false;

        // Stays true if an earlier save, which hasn't finished yet, must tell the player whether the game was saved.
        mustShowResult |= showsResult;
        userSaveData.forceSaveToServer = forceSaveToServer;
        userSaveData.language = Language.Current.ID.ToString();
        userSaveData.useDeviceModel = DeviceModel;
        userSaveData.communityLang = ChatManager.GetSavedLanguage();
        SetRepresentationHero();
        UploadAfterConnectionCheck();
        return true;
    }

    void UploadAfterConnectionCheck()
    {
        lastStartedSave++;
        if (isUploading)
            WWWManager.Instance.HurryRunningSave();
        WWWManager.Instance.CallServerAPI(new ConnectionCheckOfSave(this, lastStartedSave), eServerAPIType.JustCheckConnect);
    }

    /// <summary>Updates the hero that represents the player. Without heroes in the party, the previous one stays.</summary>
    void SetRepresentationHero()
    {
        Hero? representationHero = GetPlacedHeadHero();
        if (representationHero is null)
            return;
        eUnitPosition positionInParty = representationHero.GetUnitPosition(Formation.InUse);
        userSaveData.representationHeroID = (int)representationHero.unitID;
        userSaveData.representationHeroIndex = (int)positionInParty;

        GuildUserInfo? guildMember = userGuildData.guildInfo.guildNo == 0 ? null : userGuildData.guildInfo.GetMemberInfo(userSaveData.no);
        if (guildMember is not null)
            guildMember.representationHeroID = representationHero.unitID;
    }

    /// <summary>
    /// Uploads the record. Called when the connection check of a save has ended. If an earlier upload is still running then, this method is called again at the
    /// end of that upload.
    /// </summary>
    void Upload(int saveNumber)
    {
        bool wasUploadedWithEarlierSave = saveNumber <= lastUploadedSave;
        if (wasUploadedWithEarlierSave)
            return;

        // While another upload is running, this one waits. With two uploads at once, the older record could reach the server last.
        isNextSaveReadyToUpload = isUploading;
        if (isUploading)
            return;

        // The record is uploaded as it is now. So this upload also counts for saves that were started later and are still checking the connection.
        lastUploadedSave = lastStartedSave;

        // Whether another record was loaded since this save was started. The upload would contain that record, so nothing is uploaded.
        bool wasOtherRecordLoaded = this != DataManager.Instance.userData;
        if (wasOtherRecordLoaded)
            return;

        // Whether the server is deleting or moving the account. It would take a save for a sign that the account is still played here.
        bool isSavingPaused = loadingState != eLoadingDataResult.Done;
        if (isSavingPaused)
        {
            SetResult(eServerResult.ERROR);
            return;
        }

        isUploading = true;
        try
        {
            UnattendedTime.Instance.WriteTo(userSaveData);
            mailData.RemoveEmptiedMails();
            DataManager.Instance.SaveReport.NoteSentReports(userSaveData);
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SaveUserData);
        }
        catch (Exception failure)
        {
            // Ends the save, because the game goes on after this error. Without this, all later saves would wait for the end of an upload that has never begun.
            FinishSaving(eServerResult.ERROR, failure);
            throw;
        }
    }

    /// <param name="answer">What the server has answered, or an empty text if there was no answer. If the record couldn't be sent, the exception.</param>
    void FinishSaving(eServerResult result, object answer)
    {
        isUploading = false;
        bool isSaved = result == eServerResult.OK;
        if (isSaved)
            DataManager.Instance.SaveReport.RemoveSentReports();

        // If another save was started during this upload, the player isn't told the result of this one, but can be told that of the other.
        if (HasNextSaveStarted)
        {
            const eServerResult notKnownYet = eServerResult.NONE;
            DataManager.Instance.lastSaveResult = notKnownYet;
            if (isNextSaveReadyToUpload)
                Upload(lastStartedSave);
            return;
        }

        if (!isSaved)
            Toast.Show(GetFailureText(answer));
        else if (mustShowResult)
            Toast.Show("게임을 저장했습니다.");
        SetResult(isSaved ? eServerResult.OK : eServerResult.ERROR);
    }

    /// <summary>Sets the result of the last save, for which other parts of the game may be waiting, and hides the loading indicator.</summary>
    void SetResult(eServerResult result)
    {
        DataManager.Instance.lastSaveResult = result;
        if (mustShowResult)
            LoadingManager.Instance.SetShowIndicator(show: false, this);
        mustShowResult = false;
    }

    /// <summary>The message that the game couldn't be saved. If the reason is known, the message also says what the player can do.</summary>
    static string GetFailureText(object answer)
    {
        bool isOwnDiskFull = answer is DiskFailure && !ServerAddress.IsSetByPlayer;
        if (isOwnDiskFull)
            return "게임을 저장하지 못했습니다.\r\n디스크에 여유 공간이 있는지 확인하세요.";
        const string noAnswer = "";
        bool isServerUnreachable = answer is noAnswer && ServerAddress.IsSetByPlayer;
        if (isServerUnreachable)
            return "게임을 저장하지 못했습니다.\r\n인터넷 연결을 확인하세요.";
        return "게임을 저장하지 못했습니다.";
    }

    /// <summary>
    /// Checks the connection to the server before a save. The save is uploaded after the check, even if the check has failed. So a save waits while the
    /// connection is bad.
    /// </summary>
    sealed class ConnectionCheckOfSave(UserData player, int number) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => player.Upload(number);
    }
}
