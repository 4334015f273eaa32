namespace Vellicor.Game;

// This part of the class does what the buttons of the profile are for.
public sealed partial class PlayerProfile : iWWWResult
{
    const int RespectReward = CommonDefinition.HONOR_POINT_AMOUNT_FOR_RESPECT;

    const string RespectOnlyOncePerDay = "경외심 표현은 하루에 한 번만 가능합니다.";

    public bool IsHeroPageShown() => heroPage.Object.ActiveSelf;

    public void ShowHeroPage(Hero hero)
    {
        bool areSkillsPublic = !DataManager.IsFirstMainServer;
        ShowPage(heroPage.Object);
        heroPage.Show(hero, userInfoType, showsSkills: IsOwn || areSkillsPublic);
    }

    public void CloseHeroPage() => ShowPage(profile);

    public eStageMode GetSelectedLadder() => (eStageMode)Math.Max(0, Array.FindIndex(ladderButtons, button => button.IsSelected()));

    /// <summary>The price of a practice match in jewels. It depends on the highest stage that the player has ever cleared.</summary>
    public static long GetPracticeMatchPrice() => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) switch
    {
        < 100 => 1,
        < 500 => 5,
        _ => 10,
    };

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates) && respectButton.Object.ActiveSelf)
            UpdateRespectProgress();
    }

    /// <summary>
    /// Whether a practice match can start. It can only start while the party fights on the stage ladder, because it would end any other battle.
    /// </summary>
    static bool CanStartPracticeMatch => GameManager.Instance.GetCurrentGameType() == eGameType.Stage;

    void ShowButtons()
    {
        ownButtons.Object.SetActive(IsOwn);
        otherButtons.Object.SetActive(!IsOwn);
        respectLogButton.Object.SetActive(IsOwn);
        bool isFirstOfSeason = userData!.userSaveData.GetRanking(ePvPType.Season) == 1;
        respectButton.Object.SetActive(!IsOwn && isFirstOfSeason);

        bool isButtonBesideLabel = respectLogButton.Object.ActiveSelf || respectButton.Object.ActiveSelf;
        float labelWidth = isButtonBesideLabel ? stageLabelWidthWithoutButton - RespectButtonWidth : stageLabelWidthWithoutButton;
        highestStageLabel.Size = highestStageLabel.Size with { X = labelWidth };

        UpdateRespectProgress();
        UpdateBlockButton();
        practiceMatchButton.ShowPrice(eAssetType.Jewel, GetPracticeMatchPrice(), isReady: () => CanStartPracticeMatch);
    }

    /// <summary>Enables the button when the player can show respect, and otherwise shows how much of the waiting time has passed.</summary>
    void UpdateRespectProgress()
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        respectButton.IsEnabled = player.CanRespect();
        respectProgressBar.Value = player.CanRespect() ? 1f : player.GetProgressToNextRespect();
    }

    void SelectLadder(LadderButton selectedButton)
    {
        foreach (LadderButton button in ladderButtons)
            button.SetSelected(button == selectedButton, showToolTip: true);
        UpdateHighestStage();
    }

    void OnClick_UserPortraitChange() => OpenWindow(eWindowType.SettingUserIcon);
    void OnClick_UserNicknameChange() => OpenWindow(eWindowType.SettingNicknamePay);

    void OpenWindow(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }

    void OnClick_GuildInfo()
    {
        if (userData!.userSaveData.guildNo == 0)
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.GuildDetailInfo, userData.userSaveData.guildNo);
    }

    void OnClick_Block()
    {
        SoundManager.PlayButtonClick();
        int userNo = userData!.GetUserNo();
        if (BlockListManager.Instance.IsBlocked(userNo))
            BlockListManager.Instance.Unblock(userNo);
        else
            BlockListManager.Instance.Block(userNo, userData.GetNickName(), userData.GetPortraitIndex());
        UpdateBlockButton();
    }

    void UpdateBlockButton()
    {
        bool isBlocked = BlockListManager.Instance.IsBlocked(userData!.GetUserNo());
        blockButton.Caption!.Text = Locale.Text(isBlocked ? "차단 해제" : "차단하기");
    }

    void OnClick_PracticeMatch()
    {
        SoundManager.PlayButtonClick();
        if (!CanStartPracticeMatch)
            Toast.Show("전투가 끝난 후 이용할 수 있습니다.");
        else if (!DataManager.Instance.IsEnoughAsset(eAssetType.Jewel, GetPracticeMatchPrice()))
            Toast.Show(eToastMessage.NotEnoughAsset);
        else
            StartPracticeMatch();
    }

    void StartPracticeMatch()
    {
        DataManager.Instance.otherUserData = userData;
        WindowManager.Instance.CloseAll();
        GameManager.Instance.StartPracticeMatch();
    }

    void OnClick_RespectLog() => OpenWindow(eWindowType.RespectLog);

    /// <summary>
    /// Tells the server that the player shows respect to the owner of this profile. The player gets honour points for it when the server has accepted it.
    /// </summary>
    void OnClick_RespectUser()
    {
        SoundManager.PlayButtonClick();
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        if (!player.CanRespect())
        {
            Toast.Show(RespectOnlyOncePerDay);
            return;
        }
        respectButton.IsLocked = true;
        var request = new RequestDoRespectClass { userNo = player.no, respectTargetUserNo = userData!.GetUserNo() };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.DoRespect, request.ToJson());
    }

    /// <summary>
    /// Gives the player the honour points for showing respect. It is called once for each request that the server has accepted, even if the window is closed.
    /// </summary>
    internal static bool GiveRespectReward(string? claim, object answer)
    {
        DataManager player = DataManager.Instance;
        player.userData.userSaveData.respectTime = Util.Now();
        player.UpdateAsset(eAssetType.HonorPoint, RespectReward);
        return true;
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        respectButton.IsLocked = false;
        if (result != eServerResult.OK)
        {
            if (data is Refused)
                Toast.Show(RespectOnlyOncePerDay);
            else
                Toast.Show(eToastMessage.OccurError);
            return;
        }
        Toast.ShowTranslated(Phrase.Gained(eAssetType.HonorPoint, RespectReward));
        UpdateRespectProgress();
    }
}
