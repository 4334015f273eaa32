using Roveru77;

namespace Vellicor.Game;

[NotYet]
public sealed class UserData
{
    public UserSaveData userSaveData = new();
    public UserGuildData userGuildData = new();
    public IslandData islandData = new();

    public int GetUserNo() => userSaveData.no;
    public SaveData GetSaveData() => new();
    public int GetCurrentStageLevel(eStageMode mode) => 1;
    public void AddMail(MailInfo mail, int day) { }
}

[NotYet]
public class UserSaveData : UserSaveDataClass;

[NotYet]
public class SaveData : SaveDataClass;

[NotYet]
public class MailInfo : MailInfoClass;
