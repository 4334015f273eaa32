namespace Vellicor.LocalServer;

/// <summary>The other players on the stage map.</summary>
static class StageMapModes
{
    const int Weaker = 12, Stronger = 8;

    /// <summary>Beginners see people on the way ahead. Those of their own strength would all stand on the first few steps.</summary>
    const int LeastRecord = 200;

    /// <summary>The same people for a day. A renewed list has the next draw.</summary>
    public static ArmyUserDataClass RequestOtherStageUser(Call call)
    {
        var stored = State.Read<MapList>(call);
        bool isOver = stored.chosenAt.Length == 0 || stored.chosenAt.ToDateTime().AddDays(1) <= call.Realm.Clock.Now;
        return isOver ? RequestResetOtherStageUser(call) : List(call, stored);
    }

    public static ArmyUserDataClass RequestResetOtherStageUser(Call call)
    {
        int draws = State.Read<MapList>(call).draws + 1, record = Math.Max(LeastRecord, call.Player.realMaxStageLevel);
        var list = new MapList { chosenAt = call.ServerTimeText, draws = draws };
        Citizen[] near = [.. call.People.Around(record).Where(citizen => call.Rivals.Find(citizen.UserNo) is null)
            .OrderBy(citizen => citizen.Draw(Subject.StageMap, draws).Share)];
        IEnumerable<Citizen> weaker = near.Where(citizen => citizen.RecordStage >= record * 0.6f && citizen.RecordStage <= record).Take(Weaker);
        IEnumerable<Citizen> stronger = near.Where(citizen => citizen.RecordStage > record && citizen.RecordStage <= record * 1.3f).Take(Stronger);
        IEnumerable<Citizen> anyone = call.People.Around(record);
        list.people = [.. weaker.Concat(stronger).Concat(anyone).Distinct().Take(Weaker + Stronger).Select(citizen => new MapPerson { userNo = citizen.UserNo })];
        State.Keep(call, list);
        return List(call, list);
    }

    public static ArmyUserUpdateDataClass RequestOtherStageUserUpdate(Call call) => new()
    {
        armyUserList = [.. State.Read<MapList>(call).people.Select(person => new ArmyUserUpdateInfoClass { userNo = person.userNo, stage = call.People.Find(person.userNo)!.Value.Stage })],
    };

    public static string RequestOtherStageUserClearStageUpdate(Call call, RequestArmyUserClearedStageDataClass request)
    {
        var list = State.Read<MapList>(call);
        foreach (RequestArmyUserClearedStageInfoClass counted in request.otherUsers ?? [])
            if (list.people.Find(person => person.userNo == counted.userNo) is { } person)
                person.clearedStages = counted.clearedStage;
        State.Keep(call, list);
        return "OK";
    }

    public static WorldMapBattleFriendListClass RequestWorldMapBattleFriendList(Call call, RequestWorldMapBattleFriendListClass request) => new()
    {
        userSaveDataList = [.. (request.userNoList ?? []).Select(no => PvpModes.GetUserInfo(call, new() { userNo = no }))],
    };

    static ArmyUserDataClass List(Call call, MapList list) => new()
    {
        loadedStageUserDataTime = list.chosenAt,
        armyUserList = [.. list.people.Select(person => Marker(new(call, call.People.Find(person.userNo)!.Value), person.clearedStages))],
    };

    static ArmyUserInfoClass Marker(Person person, int clearedStages) => new()
    {
        userNo = person.Who.UserNo,
        userID = "",
        nickname = person.Who.Nickname,
        portrait = person.Who.Portrait,
        badgeLevel = (int)person.Badge,
        realMaxStage = person.Who.RecordStage,
        stage = person.Who.Stage,
        clearedStageCount = clearedStages,
    };
}

/// <summary>Who stands on a player's stage map.</summary>
sealed class MapList
{
    public string chosenAt = "";
    public int draws;
    public List<MapPerson> people = [];
}

sealed class MapPerson
{
    public int userNo, clearedStages;
}
