namespace Vellicor.Game;

/// <summary>A save first looks whether the server is there, then sends the whole state.</summary>
public sealed partial class UserData
{
    /// <summary>How often a save has looked for the server, and the last of those looks that is over.</summary>
    int checks, endedCheck;
    bool isUploading;
    bool needToShowResult;

    /// <summary>No save is on its way: the last one arrived, failed or was refused.</summary>
    public bool IsFinishedSave() => !IsChecking && !isUploading;

    bool IsChecking => endedCheck < checks;

    /// <returns>False when the record can't be saved now: not loaded, not started, paused, or behind a system popup.</returns>
    public bool SaveData(bool passCheckPause, bool needToShowResult, bool forceSaveToServer)
    {
        if (initLoadUserDataResult != eLoadingDataResult.Done || !GameManager.inited || GameManager.Instance.OwesTimeAway || SystemPopupManager.IsShow()
            || !passCheckPause && GameManager.Instance.IsPause())
            return false;
        // Whoever waits for a result gets it, also when a later save takes the place of theirs.
        this.needToShowResult |= needToShowResult;
        userSaveData.forceSaveToServer = forceSaveToServer;
        userSaveData.language = Locale.Instance.GetCurrentSupportLanguage().ToString();
        userSaveData.useDeviceModel = DeviceModel;
        userSaveData.communityLang = ChatManager.GetSavedActiveLanguage();
        SetRepresentationHero();
        WWWManager.Instance.CallServerAPI(new Check(this, ++checks), eServerAPIType.JustCheckConnect);
        return true;
    }

    /// <summary>Without a placed hero the one before stays.</summary>
    void SetRepresentationHero()
    {
        if (GetPlacedHeadHero() is not { } hero)
            return;
        userSaveData.representationHeroID = (int)hero.unitID;
        userSaveData.representationHeroIndex = (int)hero.GetUnitPosition(Formation.InUse);
        if (userGuildData.guildInfo.guildNo != 0 && userGuildData.guildInfo.GetMemberInfo(userSaveData.no) is { } member)
            member.representationHeroID = hero.unitID;
    }

    /// <summary>What is sent now is also what older looks were for. Their answers may be lost.</summary>
    void Upload(int check)
    {
        if (check <= endedCheck)
            return;
        endedCheck = check;
        // The envelope is always that of the current record. When that is a new one, it isn't this one's to send.
        if (this != DataManager.Instance.userData)
            return;
        isUploading = true;
        UnattendedTime.Instance.WriteTo(userSaveData);
        mailData.ProcessTempRemoveMail();
        DataManager.Instance.SaveReport.CountAsSent(userSaveData);
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SaveUserData);
    }

    void EndSaving(eServerResult result)
    {
        isUploading = false;
        bool isSaved = result == eServerResult.OK;
        if (isSaved)
            DataManager.Instance.SaveReport.Confirm();
        // The next save has begun already; its end is what everyone waits for.
        DataManager.Instance.savedDataResult = IsChecking ? eServerResult.NONE : isSaved ? eServerResult.OK : eServerResult.ERROR;
        if (IsChecking)
            return;
        if (!isSaved)
            Toast.Show(ServerAddress.IsSetByPlayer
                ? "게임을 저장하지 못했습니다.\r\n인터넷 연결을 확인하세요."
                : "게임을 저장하지 못했습니다.\r\n디스크에 여유 공간이 있는지 확인하세요.");
        else if (needToShowResult)
            Toast.Show("게임을 저장 했습니다.");
        if (needToShowResult)
            LoadingManager.Instance.SetShowIndicator(false, this);
        needToShowResult = false;
    }

    sealed class Check(UserData player, int number) : iWWWResult
    {
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => player.Upload(number);
    }
}
