using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>Tells all rooms which beginner's mission is current, and takes the news that it is done.</summary>
[NotYet]
public sealed class MissionManager : SingletonMono_Destroyable<MissionManager>
{
    /// <summary>Players who have cleared this Forest stage know PvP.</summary>
    const int StageOfSkilledPlayers = 300;

    MissionInfo? currentMission;

    /// <summary><see cref="Max"/> when there is none, also while the reward of one waits.</summary>
    public eMissionID GetCurrentMissionID() => currentMission is { completed: false } mission ? mission.missionID : Max;

    public bool CompletedAllMission() => currentMission is null;

    public void SetCompleteCurrentMission(bool showToolTip)
    {
        if (currentMission is null)
            return;
        currentMission.completed = true;
        if (showToolTip)
            Toast.Instance.Show(eToastType.NormalMessage, Locale.Text("미션을 완료했습니다. 보상을 받으세요."), userNo: 0, waitForHideTime: 2.3f);
        Delay(0.1f, UpdateInfo);
    }

    /// <summary>Looks which mission comes next, and ends it at once when its task is done already.</summary>
    public void UpdateInfo()
    {
        UserData user = DataManager.Instance.userData;
        currentMission = user.missionData.GetCurrentMission();
        bool isDone = GetCurrentMissionID() switch
        {
            FreeGameSpeedUse => true,
            HeroPromote => user.userCharacterData.GetAllCharacterList().Exists(hero => hero.grade >= 2),
            BeginnerPvP => user.GetClearedRealMaxStageLevel(eStageMode.Forest) >= StageOfSkilledPlayers,
            _ => false,
        };
        if (isDone)
            SetCompleteCurrentMission(showToolTip: GetCurrentMissionID() != FreeGameSpeedUse);
    }

    public void PassAllMission()
    {
        DataManager.Instance.userData.missionData.PassAllMission();
        currentMission = null;
    }
}
