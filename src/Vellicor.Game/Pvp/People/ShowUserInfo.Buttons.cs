/*
 * Decides which buttons of the profile are visible and what they do. ShowButtons sets them up for
 * the own profile or for somebody else's; the click handlers open other windows, change the block
 * list, start a practice match or send a respect. A respect goes from OnClick_RespectUser to the
 * server and comes back in OnResult, which unlocks the button. Handlers that use userData need a
 * shown player, since it is null while one is being asked for.
 */
namespace Vellicor.Game;

public sealed partial class ShowUserInfo : iWWWResult
{
    const int RespectReward = CommonDefinition.HONOR_POINT_AMOUNT_FOR_RESPECT;
    const string OncePerDay = "경외심 표현은 하루에 한 번만 가능합니다.";

    /// <summary>The hero's page is open.</summary>
    public bool IsShowCharacterInfo() => characterInfo.Object.ActiveSelf;

    /// <summary>
    /// The hero's skills stay hidden only if the profile is somebody else's and the main server is
    /// 1.
    /// </summary>
    public void ShowCharacterInfo(UserCharacterInfo hero)
    {
        ShowPage(characterInfo.Object);
        characterInfo.Show(hero, userInfoType, showsSkills: IsOwn || DataManager.GetMainServer() != 1);
    }

    public void CloseCharacterInfo() => ShowPage(profile);

    /// <summary>
    /// FindIndex gives -1 if no button is chosen, which Max turns into 0, the first mode.
    /// </summary>
    public eStageMode GetSelectedStage() => (eStageMode)Math.Max(0, Array.FindIndex(selectStage, stage => stage.IsSelected()));

    /// <summary>In jewels. Whoever is further pays more.</summary>
    public static long GetNeedAmountForTestMatch() => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) switch
    {
        < 100 => 1,
        < 500 => 5,
        _ => 10,
    };

    /// <summary>While a respect can't be shown, the button fills up.</summary>
    protected override void OnFixedStep()
    {
        // Looks only once in 60 frames, and not at all while the button is hidden.
        if (World.EveryFrames(60) && buttonRespect.Object.ActiveSelf)
            UpdateRespectProgress();
    }

    /// <summary>Any other battle would be broken off for it.</summary>
    static bool CanStartTestMatch => GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    void ShowButtons()
    {
        ownButtons.Object.SetActive(IsOwn);
        otherButtons.Object.SetActive(!IsOwn);
        buttonRespectList.Object.SetActive(IsOwn);
        // Respect is offered only to another player who ranks first in the season.
        buttonRespect.Object.SetActive(!IsOwn && userData!.userSaveData.GetRanking(ePvPType.Season) == 1);
        bool hasSideButton = buttonRespectList.Object.ActiveSelf || buttonRespect.Object.ActiveSelf;
        // Starts from stageWidth and not from the current size, so repeated calls don't shrink the
        // label further. A visible side button takes 200.
        maxClearStage.Size = maxClearStage.Size with { X = stageWidth - (hasSideButton ? SideButton : 0f) };
        UpdateRespectProgress();
        UpdateBlockButton();
        // The price is worked out now, but isReady is a function, so it can give a new answer when
        // a battle ends while the window is open.
        buttonTestMatch.ShowPrice(eAssetType.Jewel, GetNeedAmountForTestMatch(), isReady: () => CanStartTestMatch);
    }

    void UpdateRespectProgress()
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        buttonRespect.IsEnabled = player.CanRespect();
        // A full bar means that a respect can be shown; until then the save data tells how far the
        // wait has come.
        buttonRespectProgress.Value = player.CanRespect() ? 1f : player.GetRemainProgressForRespect();
    }

    /// <summary>
    /// Goes through all the buttons, so exactly the clicked one stays chosen. SetSelected returns
    /// early for the others, so only the chosen mode is stored and gets a tooltip.
    /// </summary>
    void SetSelectStage(SelectStage chosen)
    {
        foreach (SelectStage stage in selectStage)
            stage.SetSelected(stage == chosen, showToolTip: true);
        UpdateClearedStageInfo();
    }

    void OnClick_UserPortraitChange() => Open(eMessageBoxType.SettingUserIcon);
    void OnClick_UserNicknameChange() => Open(eMessageBoxType.SettingNicknamePay);

    /// <summary>
    /// Passes this window along as the owner. When a new name or picture is confirmed, the OnResult
    /// for message boxes shows the identity again.
    /// </summary>
    void Open(eMessageBoxType window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }

    void OnClick_GuildInfo()
    {
        // 0 means that the player has no guild; the click then does nothing and makes no sound.
        if (userData!.userSaveData.guildNo == 0)
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.GuildDetailInfo, userData.userSaveData.guildNo);
    }

    void OnClick_Block()
    {
        SoundManager.PlayButtonClick();
        int userNo = userData!.GetUserNo();
        if (BlockListManager.Instance.IsInBlockList(userNo))
            BlockListManager.Instance.RemoveBlockList(userNo);
        else
            BlockListManager.Instance.AddBlockList(userNo, userData.GetNickName(), userData.GetPortraitIndex());
        // Reads the list again instead of assuming that the change was made.
        UpdateBlockButton();
    }

    void UpdateBlockButton() =>
        buttonBlock.Caption!.Text = Locale.Text(BlockListManager.Instance.IsInBlockList(userData!.GetUserNo()) ? "차단 해제" : "차단 하기");

    void OnClick_TestMatch()
    {
        SoundManager.PlayButtonClick();
        // The battle is checked before the jewels, so a player who lacks both is told about the
        // battle. TryBuy is reached only when both checks pass.
        if (!CanStartTestMatch)
            Toast.Show("전투가 끝난 후 이용할 수 있습니다.");
        else if (!DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, GetNeedAmountForTestMatch()))
            Toast.Show(eToastMessage.NotEnoughAsset);
        else
            Payment.TryBuy(this, eAssetType.Jewel, GetNeedAmountForTestMatch(), give: () =>
            {
                // The shown player becomes the opponent before the windows close and the match
                // starts.
                DataManager.Instance.otherUserData = userData;
                MessageBoxManager.Instance.CloseAll();
                GameManager.Instance.StartTestMatch();
            });
    }

    void OnClick_RespectLog() => Open(eMessageBoxType.RespectLog);

    /// <summary>The server decides; only then is it paid.</summary>
    void OnClick_RespectUser()
    {
        SoundManager.PlayButtonClick();
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        if (!player.CanRespect())
        {
            Toast.Show(OncePerDay);
            return;
        }
        // Stays locked until OnResult, so that a second click can't send another request
        // meanwhile.
        buttonRespect.IsLocked = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.DoRespect,
            new RequestDoRespectClass { userNo = player.no, respectTargetUserNo = userData!.GetUserNo() }.ToJson());
    }

    /// <summary>The server has noted the respect, and pays for it once.</summary>
    internal static bool GiveRespectReward(string? claim, object answer)
    {
        // Uses neither argument: it notes the present time as that of the last respect and adds
        // the honour points to the local data.
        DataManager player = DataManager.Instance;
        player.userData.userSaveData.respectTime = Util.Now();
        player.UpdateAsset(eAssetType.HonorPoint, RespectReward);
        return true;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        // Unlocked before the result is looked at, so that the button can be used again after a
        // failure too.
        buttonRespect.IsLocked = false;
        if (result != eServerResult.OK)
        {
            // A refusal by the server gets the text about once a day, any other failure the
            // general one.
            if (data is Refused)
                Toast.Show(OncePerDay);
            else
                Toast.Show(eToastMessage.OccurError);
            return;
        }
        // Only announces the points; GiveRespectReward is what adds them.
        Toast.ShowTranslated(Phrase.Gained(eAssetType.HonorPoint, RespectReward));
        UpdateRespectProgress();
    }
}
